// The first page of the form: who the money is owed to, and how much of it.
import { planPaid } from '#core/model/installments/plan.ts';
import type { Aghsat } from '#core/model/records/aghsat.ts';
import { words } from '#core/model/words.ts';
import { CurrencyField } from '#core/money/currency-field.tsx';
import { usePlainMoney } from '#core/money/index.ts';
import { MoneyField } from '#core/money/money-field.tsx';
import { useTexts } from '#core/state/language.ts';
import { AppTextField } from '#core/ui/fields/app-text-field.tsx';
import { SegmentedFilter } from '#core/ui/fields/segmented-filter.tsx';
import { TourTarget } from '#core/ui/pages/tour-target.tsx';
import { colorOfMeaning } from '#core/ui/theme/meanings.ts';
import { AccountPickerField } from '#features/accounts/index.ts';
import { estimateOf, isBelowPaid, type PlanForm } from '../../logic/plan-form.ts';
import { bankAccountText, parties, totalText } from '../../logic/texts.ts';
import { InterestCalculator } from './interest-calculator.tsx';
import type { FormPageProps } from './plan-form-sheet.tsx';

/**
 * Holds no state of its own: a field reports its change as a partial form through onChanged, and
 * the new form comes back as props. The party filter sends party and isLoan together so that the
 * two can't disagree: 'banki' gives true, another key false. The direction filter tests isLoan ===
 * false strictly, because null means that no type is chosen yet, and then neither it nor the
 * calculator appears.
 */
export function AmountPage({ form, opened, onChanged, hasAccounts }: FormPageProps & { hasAccounts: boolean }) {
  const t = useTexts();
  // A non-null estimate means the total is a computed value. Its field then turns read-only, so
  // that a typed total can't drift away from the principal, rate and count it came from.
  const isCalculated = estimateOf(form) !== null;
  // The order sets the priority: a total below what is already paid is reported even when it was
  // calculated. When neither case holds the expression is false, which becomes undefined before it
  // reaches MoneyField.
  const note = isBelowPaid(form, opened)
    ? t(
        'مبلغ کل نمی‌تواند کمتر از مبلغی باشد که تا الان پرداخت شده',
        'The total can’t be less than what has already been paid',
        'لا يمكن أن يقل المبلغ الكلي عمّا سُدّد حتى الآن',
      )
    : isCalculated &&
      t(
        'خودکار از «محاسبه از روی نرخ سود» پر شد',
        'Filled automatically by “Calculate from the interest rate”',
        'مُلئ تلقائيًا من «الحساب من نسبة الفائدة»',
      );
  // The calculator needs both isLoan and isMonthly, so choosing the daily rhythm on the next page
  // hides it here. CurrencyField reports the currency and the amount text together, and both go
  // into one change, so the form doesn't pass through a state with the new currency and the old
  // text. Going back to the stored currency removes the notice about payments.
  return (
    <div className="flex flex-col gap-14">
      <TourTarget stepKey="aghsat.form.type">
        <SegmentedFilter
          label={t('قسط به کی؟', 'Who is it owed to?', 'لمن القسط؟')}
          onChanged={(party) => onChanged({ party, isLoan: party === 'banki' })}
          segments={parties(t)}
          selectedKey={form.party}
        />
      </TourTarget>
      {form.isLoan === false && (
        <SegmentedFilter
          onChanged={(jahat) => onChanged({ jahat })}
          segments={[
            {
              key: 'bedehi',
              label: t('من بدهکارم', 'I owe', 'أنا مدين'),
              icon: 'south_west',
              color: colorOfMeaning('expense'),
            },
            {
              key: 'talab',
              label: t('به من بدهکارند', 'They owe me', 'مدينون لي'),
              icon: 'north_east',
              color: colorOfMeaning('income'),
            },
          ]}
          selectedKey={form.jahat}
        />
      )}
      <TourTarget stepKey="aghsat.form.title">
        <AppTextField
          label={t(...words.title)}
          onChanged={(title) => onChanged({ title })}
          prefixIcon="title"
          required
          value={form.title}
        />
      </TourTarget>
      <TourTarget stepKey="aghsat.form.totalAmount">
        <MoneyField
          currencyId={form.currencyId}
          label={totalText(t)}
          note={note || undefined}
          onChanged={(totalText) => onChanged({ totalText })}
          readOnly={isCalculated}
          required
          value={form.totalText}
        />
      </TourTarget>
      {form.isLoan && form.isMonthly && <InterestCalculator form={form} onChanged={onChanged} opened={opened} />}
      {hasAccounts && (
        <TourTarget stepKey="aghsat.form.account">
          <AccountPickerField
            label={bankAccountText(t)}
            onChanged={(accountId) => onChanged({ accountId })}
            required={form.isLoan === true}
            value={form.accountId}
          />
        </TourTarget>
      )}
      <TourTarget stepKey="aghsat.form.currency">
        <CurrencyField
          amountText={form.totalText}
          onChanged={({ currencyId, amountText }) => onChanged({ currencyId, totalText: amountText })}
          value={form.currencyId}
        />
      </TourTarget>
      {opened && form.currencyId !== opened.currencyId && planPaid(opened) > 0 && (
        <PaidInCurrency form={form} opened={opened} />
      )}
    </div>
  );
}

/** Payments keep their numbers, too. */
function PaidInCurrency({ form, opened }: { form: PlanForm; opened: Aghsat }) {
  const t = useTexts();
  // The sum comes from the stored plan but is labelled with the currency now chosen in the form,
  // without conversion: 300 paid in the old currency is shown as 300 in the new one.
  const paid = usePlainMoney().own(planPaid(opened), form.currencyId);
  return (
    <p className="px-14 text-caption text-warning">
      {t(
        `پرداخت‌های ثبت‌شده هم با همین ارز حساب می‌شوند: ${paid}`,
        `What is paid so far counts in this currency, too: ${paid}`,
        `تُحسب الدفعات المسجلة بهذه العملة أيضًا: ${paid}`,
      )}
    </p>
  );
}
