// The second page of the form: when how much is due.
import { askForNotifications } from '#core/live/phone-notifications.ts';
import { dayNumber } from '#core/model/day-number.ts';
import { formatNumber } from '#core/model/format.ts';
import { dueDateOfNumber } from '#core/model/installments/due-dates.ts';
import { formatJalaliDateLong } from '#core/model/jalali.ts';
import { readAmount } from '#core/model/money.ts';
import { MoneyField } from '#core/money/money-field.tsx';
import { now } from '#core/platform/phone.ts';
import { useLanguage, useTexts } from '#core/state/language.ts';
import { AmountField } from '#core/ui/fields/amount-field.tsx';
import { DateField } from '#core/ui/fields/date-field.tsx';
import { SegmentedFilter } from '#core/ui/fields/segmented-filter.tsx';
import { SwitchRow } from '#core/ui/fields/switch-row.tsx';
import { Icon } from '#core/ui/icons/icon.tsx';
import { TourTarget } from '#core/ui/pages/tour-target.tsx';
import { ContactPickerField } from '#features/contacts/index.ts';
import { countOf, eachOf, isMismatch } from '../../logic/plan-form.ts';
import { eachText, installmentUnit, intervalText, noDateText } from '../../logic/texts.ts';
import { InstallmentCountField } from './count-field.tsx';
import type { FormPageProps } from './plan-form-sheet.tsx';

/**
 * A type not chosen yet is null and falls to PurchaseTerms, which asks for no count, amount or
 * interval.
 */
export const TermsPage = (page: FormPageProps) =>
  page.form.isLoan ? <LoanTerms {...page} /> : <PurchaseTerms {...page} />;

function ReminderSwitch({ form, onChanged }: FormPageProps) {
  const t = useTexts();
  return (
    <SwitchRow
      onChanged={(remind) => {
        // The form changes first and the request below is not awaited, so the switch responds at
        // once and stays on whatever the answer is.
        onChanged({ remind });
        // Permission is asked for at the moment a reminder is wanted; turning the switch off asks
        // nothing.
        if (remind) void askForNotifications();
      }}
      title={t('یادآور سررسید', 'Due date reminder', 'تذكير الاستحقاق')}
      value={form.remind}
    />
  );
}

/**
 * There is no schedule here, just a contact and at most one reminder date. Switching the reminder
 * off hides the date field but sends remind alone, so this component doesn't clear reminderDate.
 */
function PurchaseTerms(page: FormPageProps) {
  const { form, onChanged } = page;
  const t = useTexts();
  return (
    <div className="flex flex-col gap-14">
      <ContactPickerField
        label={t('مخاطب', 'Contact', 'جهة الاتصال')}
        onChanged={(contactId) => onChanged({ contactId })}
        value={form.contactId}
      />
      <ReminderSwitch {...page} />
      {form.remind && (
        <DateField
          label={t('تاریخ یادآوری', 'Reminder date', 'تاريخ التذكير')}
          onChanged={(reminderDate) => onChanged({ reminderDate })}
          value={form.reminderDate}
        />
      )}
    </div>
  );
}

/**
 * The interval is asked for with the daily rhythm alone. Installments already paid are asked for
 * while the plan is new; an opened plan carries its own count of them. NextDueNote reads the same
 * form, so edits to the count, first date, rhythm, interval or paid number show in it at once.
 */
function LoanTerms(page: FormPageProps) {
  const { form, opened, onChanged } = page;
  const t = useTexts();
  return (
    <div className="flex flex-col gap-14">
      <TourTarget stepKey="aghsat.form.installmentCount">
        <InstallmentCountField {...page} />
      </TourTarget>
      <TourTarget stepKey="aghsat.form.eachInstallment">
        <EachField {...page} />
      </TourTarget>
      <TourTarget stepKey="aghsat.form.firstDueDate">
        <DateField
          label={t('تاریخ اولین سررسید', 'First due date', 'تاريخ أول استحقاق')}
          onChanged={(firstDue) => onChanged({ firstDue })}
          value={form.firstDue}
        />
      </TourTarget>
      <NextDueNote {...page} />
      <SegmentedFilter
        label={t('فاصله‌ی اقساط', 'How often', 'فترة الأقساط')}
        onChanged={(rhythm) => onChanged({ isMonthly: rhythm === 'mahane' })}
        segments={[
          { key: 'mahane', label: t('ماهانه', 'Monthly', 'شهري') },
          { key: 'roozane', label: t('روزانه', 'Daily', 'يومي') },
        ]}
        selectedKey={form.isMonthly ? 'mahane' : 'roozane'}
      />
      {!form.isMonthly && (
        <AmountField
          label={intervalText(t)}
          onChanged={(intervalText) => onChanged({ intervalText })}
          required
          unit={t('روز', 'days', 'يوم')}
          value={form.intervalText}
        />
      )}
      {!opened && (
        <TourTarget stepKey="aghsat.form.paidBefore">
          <AmountField
            label={t('تعداد اقساط پرداخت‌شده', 'Installments already paid', 'عدد الأقساط المدفوعة')}
            note={t(
              'اگر این وام را قبلاً شروع کرده‌ای، بگو تا الان چند قسطش پرداخت شده تا همان‌ها ثبت شوند (و اگر «ثبت خودکار تراکنش» روشن باشد، تراکنششان هم). موجودیِ حساب‌ها تغییر نمی‌کند.',
              'If you already started this loan, enter how many installments you’ve paid so far so payment records (and, when “auto-create transaction” is on, transactions) are created for them. Account balances stay as they are.',
              'إن كنت قد بدأت هذا القرض، فأدخل عدد الأقساط التي دفعتها لتُنشأ لها سجلات دفع (ومعاملات عند تفعيل «إنشاء معاملة تلقائيًا»). أرصدة الحسابات تبقى كما هي.',
            )}
            onChanged={(paidBeforeText) => onChanged({ paidBeforeText })}
            unit={installmentUnit(t)}
            value={form.paidBeforeText}
          />
        </TourTarget>
      )}
      <TourTarget stepKey="aghsat.form.dueReminder">
        <ReminderSwitch {...page} />
      </TourTarget>
    </div>
  );
}

/**
 * An empty field stands for an automatic amount: eachOf(form) is shown as the placeholder while
 * the value stays empty, so a computed figure isn't taken for one typed by hand.
 */
function EachField({ form, onChanged }: FormPageProps) {
  const t = useTexts();
  const language = useLanguage();
  const isWrong = isMismatch(form);
  // The mismatch comes first, because an amount that doesn't fit can also be above zero and would
  // otherwise get the ordinary note for manual amounts. After that an amount above zero counts as
  // manual, and 0 as automatic.
  const note = isWrong
    ? t(
        'با مبلغ کل و تعداد اقساط هم‌خوانی ندارد',
        'Does not match the total amount and installment count',
        'لا يتوافق مع المبلغ الكلي وعدد الأقساط',
      )
    : readAmount(form.eachText) > 0
      ? t(
          'مبلغ دستی؛ ته‌مانده روی قسط آخر می‌نشیند',
          'Manual amount: the remainder lands on the last installment',
          'مبلغ يدوي؛ يُضاف الباقي إلى القسط الأخير',
        )
      : t('محاسبه‌ی خودکار', 'Auto-calculated', 'حساب تلقائي');
  return (
    <MoneyField
      currencyId={form.currencyId}
      label={eachText(t)}
      note={note}
      onChanged={(eachText) => onChanged({ eachText })}
      placeholder={formatNumber(eachOf(form), { language })}
      tone={isWrong ? 'expense' : 'neutral'}
      value={form.eachText}
    />
  );
}

/** The first due date is that of the first installment, also where many are paid. */
function NextDueNote({ form, opened }: FormPageProps) {
  const t = useTexts();
  const language = useLanguage();
  // An opened plan uses its recorded count, since the field for installments already paid isn't
  // shown there; a new one uses what was typed.
  const paid = opened ? opened.tedadAghsatPardakhtShode : readAmount(form.paidBeforeText);
  // With nothing paid, the next installment is the first, and its date is already in the field
  // above. The negated test also stops at NaN. It has to stay below the hooks, which React needs
  // called in the same order at each render.
  if (!(paid > 0)) return null;
  // Numbers count from 0, so the count of paid installments is itself the number of the next one:
  // with 3 of 12 paid, installments 1 to 3 are numbers 0 to 2, and number 3 is the fourth. With 12
  // of 12 paid the left side is false, no date is worked out and the text for no date is shown.
  const next = paid < countOf(form) && dueDateOfNumber(rhythmOf(form), paid);
  const date = next ? formatJalaliDateLong(next, language) : noDateText(t);
  // If installments of a new loan are already paid, a first due date of today or later suggests
  // that the next date was entered instead, so the note takes the warning colour. Comparing day
  // numbers leaves out the time of day, so today counts as ahead.
  const isFirstAhead = !opened && dayNumber(form.firstDue) >= dayNumber(now());
  return (
    <p className={`flex gap-8 text-caption ${isFirstAhead ? 'text-warning' : 'text-text-secondary'}`}>
      <Icon className={isFirstAhead ? 'text-warning' : 'text-info'} name="info_outline" size={16} />
      <span>
        {opened
          ? t(
              `${paid} قسط پرداخت‌شده برای این وام ثبت شده است؛ «اولین سررسید» سررسیدِ قسطِ ۱ است، پس با این تاریخ سررسیدِ قسطِ بعدی ${date} می‌شود.`,
              `${paid} installments are already recorded as paid. “First due date” is installment 1’s due date, so with this date the next installment falls on ${date}.`,
              `تم تسجيل ${paid} قسط مدفوع لهذا القرض؛ «أول موعد استحقاق» هو موعد القسط الأول، لذا مع هذا التاريخ يصبح موعد القسط التالي ${date}.`,
            )
          : t(
              `«اولین سررسید» سررسیدِ قسطِ ۱ است، نه قسطِ بعدی؛ با این تاریخ سررسیدِ قسطِ بعدی ${date} می‌شود.`,
              `“First due date” is installment 1’s due date, not the next one’s; with this date the next installment falls on ${date}.`,
              `«أول موعد استحقاق» هو موعد القسط الأول لا التالي؛ مع هذا التاريخ يصبح موعد القسط التالي ${date}.`,
            )}
      </span>
    </p>
  );
}

/**
 * Shapes the form into what dueDateOfNumber reads. toISOString throws on an invalid date and
 * writes the instant in UTC: midnight of 2 May at UTC+3:30 becomes 20:30 on 1 May, so the text has
 * to be parsed back into a date, not cut after the day. The interval is passed for monthly plans
 * too, where its field is hidden.
 */
const rhythmOf = ({ firstDue, isMonthly, intervalText }: FormPageProps['form']) => ({
  tarikhAvalinSarresid: firstDue.toISOString(),
  bazPardakhtType: isMonthly ? 'mahane' : 'roozane',
  bazPardakhtValue: readAmount(intervalText),
});
