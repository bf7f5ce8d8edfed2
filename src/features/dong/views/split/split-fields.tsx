// Who takes part in an expense and what each bears. Stands in the form of an expense and where transactions are split.
import { sumOfShares } from '#core/model/dong/shares.ts';
import type { DongMember } from '#core/model/records/dong.ts';
import { RialField } from '#core/money/rial-field.tsx';
import { usePlainRials } from '#core/money/rials.ts';
import { useTexts } from '#core/state/language.ts';
import { AppButton } from '#core/ui/buttons/app-button.tsx';
import { ChoiceChip } from '#core/ui/fields/choice-chip.tsx';
import { Icon } from '#core/ui/icons/icon.tsx';
import { type Split, sharesOf, splitByHand, withMemberToggled } from '../../logic/split.ts';
import { useMemberName } from '../member-name.ts';

/**
 * The split is held by the parent: the components keep no copy, and each change hands a complete
 * new split to onChanged. A parent that does not pass it back as split would see its fields stay
 * as they were.
 */
export interface SplitFieldsProps {
  members: readonly DongMember[];
  split: Split;
  total: number;
  onChanged: (split: Split) => void;
}

/**
 * Shows a chip for every member, also for those who take no part, so that they can be chosen
 * again. The toggle gets members and total besides the split, as the result is a whole new split
 * and not just a changed list of ids.
 */
export function Participants({ members, split, total, onChanged }: SplitFieldsProps) {
  const t = useTexts();
  const nameOfMember = useMemberName();
  const label = t('شرکت‌کنندگان', 'Participants', 'المشاركون');
  return (
    <fieldset aria-label={label} className="flex flex-col gap-8">
      <p className="text-label font-semibold">{label}</p>
      <div className="flex flex-wrap gap-8">
        {members.map((member) => (
          <ChoiceChip
            key={member.id}
            label={nameOfMember(member)}
            onPress={() => onChanged(withMemberToggled(split, member.id, members, total))}
            selected={split.memberIds.includes(member.id)}
          />
        ))}
      </div>
    </fieldset>
  );
}

/**
 * Shows one amount field per participant, in the order of members and not in the order in which
 * they were chosen. Typing replaces just that member's text and copies the others: from a: 50, b:
 * 50, an edit of b to 30 gives a: 50, b: 30.
 */
export function SharesByHand({ members, split, total, onChanged }: SplitFieldsProps) {
  const t = useTexts();
  const nameOfMember = useMemberName();
  const rials = usePlainRials();
  // The sum is taken from sharesOf, just as in CustomSplitSheet, so the line under the fields and
  // the sheet's own condition agree about the same split.
  const sum = sumOfShares(sharesOf(split, total));
  // The comparison has no tolerance: 99,999 of 100,000 is not whole. This one flag decides the
  // colour, icon and text of the status line, and whether the button that evens out the shares is
  // there.
  const isWhole = sum === total;
  return (
    <div className="flex flex-col gap-10">
      {members
        .filter(({ id }) => split.memberIds.includes(id))
        .map((member) => {
          // The payer is marked by label only; the field works like the others. A payer who takes
          // no part has been filtered out above and gets no field.
          const name = nameOfMember(member);
          const payer = t(`${name}، پرداخت‌کننده`, `${name}, payer`, `${name}، الدافع`);
          return (
            <RialField
              key={member.id}
              label={member.id === split.payerId ? payer : name}
              onChanged={(text) => onChanged({ ...split, texts: { ...split.texts, [member.id]: text } })}
              value={split.texts?.[member.id] ?? ''}
            />
          );
        })}
      <p
        className={`flex items-center gap-6 rounded-12 px-12 py-8 text-label ${isWhole ? 'bg-success-soft text-success' : 'bg-danger-soft text-danger'}`}
        // Before an amount is given there is nothing to make up.
        hidden={total === 0 && isWhole}
        role="status"
      >
        <Icon className="shrink-0" name={isWhole ? 'check_circle_outline' : 'error_outline'} size={16} />
        {isWhole
          ? t('جمع سهم‌ها برابر مبلغ کل است', 'Shares total equals the full amount', 'مجموع الحصص يساوي المبلغ الإجمالي')
          : t(
              `جمع سهم‌ها ${rials(sum)} از ${rials(total)}`,
              `Shares total ${rials(sum)} of ${rials(total)}`,
              `مجموع الحصص ${rials(sum)} من ${rials(total)}`,
            )}
      </p>
      {!isWhole && (
        <AppButton
          icon="balance"
          label={t('مساوی کن', 'Make equal', 'بالتساوي')}
          onPress={() => onChanged(splitByHand(split, total))}
          size="sm"
          variant="ghost"
        />
      )}
    </div>
  );
}
