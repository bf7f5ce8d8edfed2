// Puts money into a goal or takes some out, and changes what was put in.
import { useAtomValue } from 'jotai';
import { useState } from 'react';
import { currencyOfUnit, isSameUnit, type Unit } from '#core/model/goals/units.ts';
import { signOf } from '#core/model/goals/value.ts';
import { newId } from '#core/model/ids.ts';
import { readAmount } from '#core/model/money.ts';
import type { Hadaf, HadafVariz } from '#core/model/records/hadaf.ts';
import { words } from '#core/model/words.ts';
import { now } from '#core/platform/phone.ts';
import { useTexts } from '#core/state/language.ts';
import { AmountField } from '#core/ui/fields/amount-field.tsx';
import { AppTextField } from '#core/ui/fields/app-text-field.tsx';
import { DateField } from '#core/ui/fields/date-field.tsx';
import { SegmentedFilter } from '#core/ui/fields/segmented-filter.tsx';
import { Icon } from '#core/ui/icons/icon.tsx';
import { useFormState } from '#core/ui/messages/form-state.ts';
import { FormSheet } from '#core/ui/pages/form-sheet.tsx';
import { colorOfMeaning } from '#core/ui/theme/meanings.ts';
import { AccountSection, lacksAccount, useBooking } from '#features/transactions/index.ts';
import {
  type DepositForm,
  type DepositWishes,
  exceedsGoal,
  formOfDeposit,
  missingInDeposit,
  newDepositForm,
  withDirection,
} from '../../logic/deposit-form.ts';
import { fittingAmount } from '../../logic/goal-form.ts';
import { saveDeposit } from '../../store/changes.ts';
import { goalValueOf } from '../../store/goals.ts';
import { usePlainQuantities } from '../../store/quantities.ts';
import { UnitField } from '../form/unit-field.tsx';
import { amountLabel, depositText, notesLabel, pricedUnitText, unitFieldLabel, withdrawText } from '../texts.ts';

/**
 * One sheet serves deposits and withdrawals, both new and edited. What the person enters is held
 * in a single form state, and the fields change it through change, takeUnit or withDirection. Each
 * render derives the booking, the missing fields and the amount available from that state. The
 * derived form, not the raw state, is what the checks look at and what saveDeposit receives.
 */
interface DepositSheetProps {
  goal: Hadaf;
  /** The one to edit. */
  deposit?: HadafVariz;
  /**
   * Used to fill a new form, and again by withDirection when the person switches sides. An edited
   * deposit starts from its own values instead.
   */
  wishes?: DepositWishes;
}

/**
 * The account section shows only for a new entry whose unit is a currency, so editing a deposit
 * offers no booking. Its key changes with the direction, which mounts it afresh: anything it holds
 * itself for a deposit does not carry over to a withdrawal.
 */
export function DepositSheet({ goal, deposit, wishes = {} }: DepositSheetProps) {
  const t = useTexts();
  // Decides the decimals and the unit shown with the amount, and writes what the goal holds in the
  // goal's own unit, even when another unit is chosen for this entry.
  const quantities = usePlainQuantities();
  // One id for every try: what an earlier one kept is not kept twice.
  const [id] = useState(() => deposit?.id ?? newId());
  // An existing deposit fills the form from its own record. Only a new one looks at the goal, the
  // wishes and the present time.
  const [entered, setForm] = useFormState(() =>
    deposit ? formOfDeposit(deposit) : newDepositForm(goal, wishes, new Date(now())),
  );
  // Merges into the form as held at that moment, not as last rendered, so two changes in quick
  // succession both survive.
  const change = (part: Partial<DepositForm>) => setForm((held) => ({ ...held, ...part }));
  // Unit and amount text change in one update, so no render pairs the new unit with a text made
  // for the old one.
  const takeUnit = (next: Unit) =>
    setForm((held) => {
      // A unit may allow fewer decimals than the one before it, so the text is refitted to what
      // the new one takes.
      const amountText = fittingAmount(held.amountText, quantities.decimalsOf(next));
      return { ...held, unit: next, amountText };
    });
  const { isWithdrawal, unit, amountText } = entered;
  // The type is seen from the account, not from the goal: a deposit is deducted from the account
  // and gets 'hazine', a withdrawal returns to it and gets 'daramad'. The currency is null for a
  // unit that is not a currency, and then no account is asked for.
  const [currencyId, type] = [currencyOfUnit(unit), isWithdrawal ? 'daramad' : 'hazine'] as const;
  // The booking is worked out on each render from the current type, amount and currency, and is
  // not written back to the state. Code below must read form.booking, as entered.booking holds
  // only what was put in.
  const form = { ...entered, booking: useBooking(entered.booking, { type, amountText, currencyId }) };
  const missing = missingInDeposit(form);
  const { saved } = useAtomValue(goalValueOf(goal.id));
  // What this withdrawal took is there again while it is being changed.
  const available = saved + (deposit && signOf(deposit) < 0 ? readAmount(deposit.meghdar) : 0);
  // With 300 saved and an earlier withdrawal of 100 open for editing, 400 is available; an edited
  // deposit adds nothing, so it stays 300. Too much puts the amount on the missing list, just as
  // missing.amount does, and shows what the goal holds.
  const isTooMuch = exceedsGoal(form, goal, available);
  return (
    <FormSheet
      missing={[
        (missing.amount || isTooMuch) && amountLabel(t),
        missing.unit && unitFieldLabel(t),
        currencyId !== null && lacksAccount(form.booking) && t(...words.bankAccount),
      ]}
      save={() => saveDeposit(goal, form, id, deposit)}
      title={
        isWithdrawal
          ? t('برداشت از هدف', 'Withdraw from goal', 'سحب من الهدف')
          : t('واریز به هدف', 'Add to goal', 'إيداع في الهدف')
      }
    >
      <SegmentedFilter
        onChanged={(side) => setForm((held) => withDirection(held, side === 'bardasht', wishes))}
        segments={[
          { key: 'variz', label: depositText(t), icon: 'north_east', color: colorOfMeaning('income') },
          { key: 'bardasht', label: withdrawText(t), icon: 'south_west', color: colorOfMeaning('expense') },
        ]}
        selectedKey={isWithdrawal ? 'bardasht' : 'variz'}
      />
      <AmountField
        decimal={quantities.decimalsOf(unit) > 0}
        label={amountLabel(t)}
        onChanged={(amountText) => change({ amountText })}
        required
        tone={isWithdrawal ? 'expense' : 'income'}
        unit={quantities.unitOf(unit)}
        value={form.amountText}
      />
      {isTooMuch && (
        <p className="text-caption text-danger">
          {t(
            `در این هدف ${quantities.write(available, goal)} هست.`,
            `This goal holds ${quantities.write(available, goal)}.`,
            `في هذا الهدف ${quantities.write(available, goal)}.`,
          )}
        </p>
      )}
      <UnitField onChanged={takeUnit} value={unit} />
      {!isSameUnit(unit, goal) && (
        <p className="flex items-center gap-8 text-caption text-text-muted">
          <Icon className="shrink-0" name="info_outline" size={16} />
          {pricedUnitText(t)}
        </p>
      )}
      <DateField label={t(...words.date)} onChanged={(date) => change({ date })} value={form.date} />
      {!deposit && currencyId && (
        <AccountSection
          key={String(isWithdrawal)}
          money={{ amountText, currencyId }}
          onChanged={(booking) => change({ booking })}
          subtitle={t(
            'اختیاری؛ یک تراکنش هم ثبت می‌شه',
            'Optional; also records a transaction',
            'اختياري؛ تُسجَّل معاملة أيضًا',
          )}
          title={
            isWithdrawal
              ? t('به حساب برگردد', 'Return to an account', 'يُعاد إلى حساب')
              : t('از حساب کسر شود', 'Deduct from an account', 'يُخصم من حساب')
          }
          type={type}
          value={form.booking}
        />
      )}
      <AppTextField label={notesLabel(t)} onChanged={(notes) => change({ notes })} value={form.notes} />
    </FormSheet>
  );
}
