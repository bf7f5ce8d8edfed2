// What somebody paid for others in the group, and how it is divided.
import { useAtomValue } from 'jotai';
import { useState } from 'react';
import { sumOfShares } from '#core/model/dong/shares.ts';
import { newId } from '#core/model/ids.ts';
import { amountText, readAmount } from '#core/model/money.ts';
import type { DongExpense, DongMember } from '#core/model/records/dong.ts';
import { words } from '#core/model/words.ts';
import { RialField } from '#core/money/rial-field.tsx';
import { usePlainRials } from '#core/money/rials.ts';
import { useTexts } from '#core/state/language.ts';
import { AppTextField } from '#core/ui/fields/app-text-field.tsx';
import { SegmentedFilter } from '#core/ui/fields/segmented-filter.tsx';
import { useFormState } from '#core/ui/messages/form-state.ts';
import { useAttempt } from '#core/ui/messages/use-attempt.ts';
import { FormSheet } from '#core/ui/pages/form-sheet.tsx';
import {
  type Split,
  sharesOf,
  splitAmongAll,
  splitByHand,
  splitOfExpense,
  withPayer,
  withTotal,
} from '../../logic/split.ts';
import { addExpense, editExpense } from '../../store/changes.ts';
import { ownMemberOf } from '../../store/groups.ts';
import { useMemberName } from '../member-name.ts';
import { Participants, SharesByHand } from '../split/split-fields.tsx';
import { customSplitText, equalSplitText, sharePerPersonText } from '../texts.ts';

/**
 * What the person has entered so far. The amount is kept as typed and read as a number on each
 * render, so a half-typed amount stays as it is. In split, texts is null for an equal split and
 * holds the entries of a split by hand.
 */
interface ExpenseForm {
  readonly title: string;
  readonly amountText: string;
  readonly split: Split;
}

/**
 * The total matters together with expense: the form opens with it as the amount, so whoever passes
 * an expense has to pass its total too, or the amount starts from 0. A new expense ignores it.
 */
interface ExpenseFormSheetProps {
  groupId: string;
  /** Those who can be given a share. */
  members: readonly DongMember[];
  /** The one to change; a new one without it. */
  expense?: DongExpense;
  /** What it came to by now. */
  total?: number;
}

/**
 * Rebuilds the split from the stored shares, which belong to the old amount, and then carries it
 * over to the new total. An expense of 300,000 whose transactions come to 360,000 by now opens
 * with 360,000 in the amount field.
 */
function formOf(expense: DongExpense, members: readonly DongMember[], total: number): ExpenseForm {
  const split = withTotal(splitOfExpense(expense, members), expense.mablagh, total);
  return { title: expense.title, amountText: amountText(total), split };
}

/**
 * One form for both adding and changing. The state holds the entries alone; total, shares and the
 * list of what is missing are worked out from them on each render, so they can't disagree with the
 * fields.
 */
export function ExpenseFormSheet({ groupId, members, expense, total: opened = 0 }: ExpenseFormSheetProps) {
  const t = useTexts();
  const nameOfMember = useMemberName();
  const rials = usePlainRials();
  const own = useAtomValue(ownMemberOf(groupId));
  // A new expense starts with all members sharing and the person as payer. While their own member
  // is unknown the first of members stands in, so members must not be empty then.
  const [form, setForm] = useFormState<ExpenseForm>(() =>
    expense
      ? formOf(expense, members, opened)
      : { title: '', amountText: '', split: splitAmongAll(members, (own ?? members[0]!).id) },
  );
  // Passing newId itself lets React call it once, on the first render. Saving a new expense a
  // second time from the same form therefore sends the same id.
  const [id] = useState(newId);
  const opId = useAttempt(form);
  const { title, split } = form;
  const total = readAmount(form.amountText);
  // These are what gets saved. The amount per person shown below an equal split is a plain
  // division for reading: 100 among three is 33.33… there, while the saved shares have to make up
  // 100.
  const shares = sharesOf(split, total);
  // For changes that leave the amount alone. The amount field sets its text and the split in one
  // update instead, since withTotal needs the total before and after the change.
  const setSplit = (next: Split) => setForm((held) => ({ ...held, split: next }));
  const [titleLabel, amountLabel] = [t(...words.title), t('مبلغ کل', 'Total amount', 'المبلغ الإجمالي')];
  // Each entry is false or the name of what is lacking. The sum is compared once there is an
  // amount, so an empty one is named a single time. By hand, 60,000 and 30,000 of 100,000 make
  // 90,000, and the shares are listed as missing.
  const missing = [
    !title.trim() && titleLabel,
    total <= 0 && amountLabel,
    split.memberIds.length < 2 && t('حداقل ۲ شرکت‌کننده', 'At least 2 participants', 'مشاركان على الأقل'),
    total > 0 &&
      sumOfShares(shares) !== total &&
      t('سهم‌هایی برابر مبلغ کل', 'Shares that make up the total', 'حصص تساوي المبلغ الإجمالي'),
  ];

  // Both ways send the same entry. A change hands over the expense as it was opened, a new one the
  // group and the id made above.
  const write = (signal: AbortSignal) => {
    const entry = { title: title.trim(), payerId: split.payerId, shares, total };
    const attempt = { opId, signal };
    return expense ? editExpense(expense, entry, attempt) : addExpense(groupId, id, entry, attempt);
  };
  return (
    <FormSheet
      needsServer
      missing={missing}
      save={write}
      title={
        expense ? t('ویرایش هزینه', 'Edit expense', 'تعديل المصروف') : t('هزینه‌ی جدید', 'New expense', 'نفقة جديدة')
      }
    >
      <AppTextField
        autofocus={title === ''}
        label={titleLabel}
        onChanged={(next) => setForm((held) => ({ ...held, title: next }))}
        required
        value={title}
      />
      <RialField
        label={amountLabel}
        onChanged={(next) =>
          setForm((held) => ({
            ...held,
            amountText: next,
            split: withTotal(held.split, readAmount(held.amountText), readAmount(next)),
          }))
        }
        required
        value={form.amountText}
      />
      <div className="flex flex-col gap-8">
        <p className="text-label font-semibold">{t('پرداخت‌کننده', 'Payer', 'الدافع')}</p>
        <SegmentedFilter
          label={t('پرداخت‌کننده', 'Payer', 'الدافع')}
          onChanged={(payerId) => setSplit(withPayer(split, payerId, members, total))}
          segments={members.map((member) => ({ key: member.id, label: nameOfMember(member) }))}
          selectedKey={split.payerId}
        />
      </div>
      <Participants members={members} onChanged={setSplit} split={split} total={total} />
      <SegmentedFilter
        onChanged={(kind) => setSplit(kind === 'custom' ? splitByHand(split, total) : { ...split, texts: null })}
        segments={[
          { key: 'equal', label: equalSplitText(t), icon: 'balance' },
          { key: 'custom', label: customSplitText(t), icon: 'tune' },
        ]}
        selectedKey={split.texts ? 'custom' : 'equal'}
      />
      {split.texts ? (
        <SharesByHand members={members} onChanged={setSplit} split={split} total={total} />
      ) : (
        total > 0 &&
        split.memberIds.length >= 2 && (
          <p className="text-body text-text-muted">{sharePerPersonText(t, rials(total / split.memberIds.length))}</p>
        )
      )}
    </FormSheet>
  );
}
