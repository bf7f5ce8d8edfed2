// The form in which a person sets up a recurring payment or changes one.

import { useAtomValue } from 'jotai';
import { type ReactNode, useEffect } from 'react';
import { dayMs, dayNumber } from '#core/model/day-number.ts';
import { readAmount } from '#core/model/money.ts';
import type { RecurringTransaction } from '#core/model/records/recurring-transaction.ts';
import { words } from '#core/model/words.ts';
import { CurrencyField } from '#core/money/currency-field.tsx';
import { MoneyField } from '#core/money/money-field.tsx';
import type { TourNames } from '#core/navigation/tour-keys.ts';
import { now } from '#core/platform/phone.ts';
import { useTexts } from '#core/state/language.ts';
import { AppButton } from '#core/ui/buttons/app-button.tsx';
import { AppTextField } from '#core/ui/fields/app-text-field.tsx';
import { DateField } from '#core/ui/fields/date-field.tsx';
import { NumberStepper } from '#core/ui/fields/number-stepper.tsx';
import { SegmentedFilter } from '#core/ui/fields/segmented-filter.tsx';
import { SelectField } from '#core/ui/fields/select-field.tsx';
import { Icon } from '#core/ui/icons/icon.tsx';
import { useFormState } from '#core/ui/messages/form-state.ts';
import { FormSheet } from '#core/ui/pages/form-sheet.tsx';
import { setTourFieldFilled, TourTarget } from '#core/ui/pages/tour-target.tsx';
import { colorOfMeaning } from '#core/ui/theme/meanings.ts';
import { AccountPickerField } from '#features/accounts/index.ts';
import { CategoryField } from '#features/categories/index.ts';
import { usualCurrencyProvider } from '#features/transactions/index.ts';
import { formOfRule, missingInRule, newRuleForm, type RuleForm, withAmountMode, withType } from '../logic/rule-form.ts';
import { periodLabel } from '../logic/schedule.ts';
import { saveRule } from '../store/changes.ts';
import { recurringOne } from './texts.ts';

/**
 * Edits a recurring payment as one RuleForm and hands it to saveRule, together with the rule it
 * came from, if any, and whether it was a guess. RuleFormSheet owns that state; the field groups
 * below it hold no copies, but show what they are given and send back the parts that change. What
 * is still missing is worked out again on every render and named to the form sheet. The tour is
 * told separately which required fields are filled.
 */
export interface RuleFormOptions {
  /** The one to edit; without it the form makes a new one. */
  rule?: RecurringTransaction;
  /**
   * Starting values for a new rule only; a given rule is read instead. Its mere presence marks the
   * form as a guess unless isTold is set.
   */
  prefill?: Partial<RuleForm>;
  /** The person told what stands there. Else it was guessed from the past, which the form says. */
  isTold?: boolean;
}

/**
 * The order here is the order of the options in the select field. These are the stored values; the
 * words a person sees come from periodLabel.
 */
const intervals = ['roozane', 'haftegi', 'mahane', 'salane'] as const;
/**
 * A fixed 365 days, used only for the first end date offered. Across a leap day it lands one
 * calendar day earlier: from 1 January 2024 it gives 31 December 2024.
 */
const yearMs = 365 * dayMs;

/**
 * Every field goes through the one form state, so missing, the required marks and the tour signals
 * always describe the same values. The type is changed with withType rather than by setting the
 * type alone, so whatever else has to follow from it is settled in the form logic and not here.
 */
export function RuleFormSheet({ rule, prefill, isTold = false }: RuleFormOptions) {
  const t = useTexts();
  const usualCurrencyId = useAtomValue(usualCurrencyProvider);
  // Makes the starting form. The rule wins over the prefill, and the current time and the usual
  // currency matter only for a new one.
  const [form, setForm] = useFormState(() =>
    rule ? formOfRule(rule) : newRuleForm(new Date(now()), usualCurrencyId, prefill),
  );
  // Merges into the form held at that moment, not the one of this render, so two changes in a row
  // do not undo each other.
  const change = (part: Partial<RuleForm>) => setForm((held) => ({ ...held, ...part }));
  // Marks the category and the account as required, since an automatic payment is recorded with
  // nobody there to ask for them. Whether the save is blocked depends on missingInRule, so the two
  // conditions have to agree.
  const isAuto = form.confirmMode === 'auto';
  const missing = missingInRule(form);
  // Shows the hint and is passed on to saveRule. A card from the suggestion rail brings a prefill
  // and nothing more, so it is a guess; a link that names an interval sets isTold, so it is not;
  // the plain add button brings no prefill, so it is not either.
  const isGuess = prefill !== undefined && !isTold;
  useTourSignals(form);

  return (
    <FormSheet
      missing={[
        missing.amount && t(...words.amount),
        missing.category && t(...words.category),
        missing.account && t('حساب', 'Account', 'الحساب'),
      ]}
      save={() => saveRule(form, rule, isGuess)}
      title={
        rule ? t('ویرایشِ تراکنشِ تکرارشونده', 'Edit recurring transaction', 'تعديل المعاملة المتكررة') : recurringOne(t)
      }
      tour="recurring.form"
    >
      {isGuess && <TemplateHint />}
      <Field name="type">
        <SegmentedFilter
          segments={[
            {
              key: 'hazine',
              label: t(...words.expense),
              icon: 'south_west',
              color: colorOfMeaning('expense'),
            },
            {
              key: 'daramad',
              label: t(...words.income),
              icon: 'north_east',
              color: colorOfMeaning('income'),
            },
          ]}
          onChanged={(type) => change(withType(form, type))}
          selectedKey={form.type}
        />
      </Field>
      <Field name="name">
        <AppTextField
          label={t('عنوان (مثلاً اجاره‌ی خانه)', 'Title (e.g. rent)', 'العنوان (مثلًا إيجار المنزل)')}
          onChanged={(title) => change({ title })}
          prefixIcon="label_outline"
          value={form.title}
        />
      </Field>
      <AmountFields change={change} form={form} />
      <ScheduleFields change={change} form={form} />
      <Field name="category">
        <CategoryField
          onChanged={(categoryId) => change({ categoryId })}
          required={isAuto}
          type={form.type}
          value={form.categoryId}
        />
      </Field>
      <Field name="account">
        <AccountPickerField
          label={t('حساب', 'Account', 'الحساب')}
          onChanged={(accountId) => change({ accountId })}
          required={isAuto}
          value={form.accountId}
        />
      </Field>
      <Field name="description">
        <AppTextField
          label={t('بابت', 'For', 'البيان')}
          onChanged={(description) => change({ description })}
          value={form.description}
        />
      </Field>
      <Field name="confirmMode">
        <ConfirmMode form={form} onChanged={(confirmMode) => change({ confirmMode })} />
      </Field>
    </FormSheet>
  );
}

/**
 * Shared by the groups that show several fields: change takes only the fields that differ, and the
 * rest of the form stays as it was.
 */
interface FieldsProps {
  form: RuleForm;
  change: (part: Partial<RuleForm>) => void;
}

/**
 * With a variable amount the figure becomes an optional estimate, and the label and the required
 * mark follow. CurrencyField is given change itself, so whatever it reports is merged straight
 * into the form and has to use the field names of RuleForm.
 */
function AmountFields({ form, change }: FieldsProps) {
  const t = useTexts();
  // The mode is changed through withAmountMode, because it bears on more than the amount: a
  // variable amount also rules out automatic recording.
  const isVariable = form.amountMode === 'variable';
  return (
    <>
      <Field name="amountMode">
        <SegmentedFilter
          segments={[
            { key: 'fixed', label: t('مبلغ ثابت', 'Fixed amount', 'مبلغ ثابت'), icon: 'push_pin' },
            { key: 'variable', label: t('مبلغ متغیر', 'Variable amount', 'مبلغ متغير'), icon: 'show_chart' },
          ]}
          onChanged={(amountMode) => change(withAmountMode(form, amountMode))}
          selectedKey={form.amountMode}
        />
      </Field>
      <Field name="amount">
        <MoneyField
          currencyId={form.currencyId}
          label={
            isVariable
              ? t('مبلغ تقریبی (اختیاری)', 'Estimated amount (optional)', 'مبلغ تقريبي (اختياري)')
              : t(...words.amount)
          }
          onChanged={(amountText) => change({ amountText })}
          required={!isVariable}
          tone={form.type === 'hazine' ? 'expense' : 'income'}
          value={form.amountText}
        />
      </Field>
      <Field name="currency">
        <CurrencyField amountText={form.amountText} onChanged={change} value={form.currencyId} />
      </Field>
    </>
  );
}

/**
 * The interval and its count together set the pace, with the count kept from 1 to 99 because a
 * repeat of zero would never move on. The start date is replaced only when the day differs: if the
 * form holds the 5th at 10:15 and the 5th is picked again, the day numbers match and the held time
 * stays.
 */
function ScheduleFields({ form, change }: FieldsProps) {
  const t = useTexts();
  return (
    <>
      <Field name="interval">
        <div className="flex flex-wrap items-end gap-10">
          <div className="min-w-0 flex-3 basis-[8rem]">
            <SelectField
              label={t('تناوب', 'Repeats', 'التكرار')}
              onChanged={(interval) => change({ interval })}
              options={intervals.map((interval) => ({ value: interval, label: periodLabel(t, interval) }))}
              value={form.interval}
            />
          </div>
          <div className="min-w-0 flex-2 basis-[7rem]">
            <NumberStepper
              label={t('هر', 'Every', 'كل')}
              max={99}
              min={1}
              onChanged={(intervalCount) => change({ intervalCount })}
              value={form.intervalCount}
            />
          </div>
        </div>
      </Field>
      <Field name="startDate">
        <DateField
          label={t('شروع از', 'Starts on', 'يبدأ من')}
          onChanged={(day) => {
            // The same day chosen again is no new schedule.
            if (dayNumber(day) !== dayNumber(form.startDate)) change({ startDate: day });
          }}
          required
          value={form.startDate}
        />
      </Field>
      <Field name="endDate">
        <EndDate onChanged={(endDate) => change({ endDate })} startDate={form.startDate} value={form.endDate} />
      </Field>
    </>
  );
}

/**
 * Ties a field to its tour step. The name is typed by the tour's own keys, so a misspelt one does
 * not compile, and "amount" gives recurring.form.amount, the same key that useTourSignals reports
 * on.
 */
const Field = ({ name, children }: { name: TourNames<'recurring.form'>; children: ReactNode }) => (
  <TourTarget stepKey={`recurring.form.${name}`}>{children}</TourTarget>
);

function TemplateHint() {
  const t = useTexts();
  return (
    <p className="flex items-center gap-8 rounded-12 bg-primary/8 px-12 py-10 text-caption">
      <Icon className="text-primary" name="autorenew" size={18} />
      <span className="min-w-0">
        {t(
          'این قالب بر اساسِ چند تراکنشِ مشابهِ قبلی پیشنهاد شده؛ قبل از ذخیره بازبینی‌اش کن.',
          'This template is suggested from a few similar past transactions; review it before saving.',
          'هذا القالب مقترَح بناءً على معاملات مشابهة سابقة؛ راجعه قبل الحفظ.',
        )}
      </span>
    </p>
  );
}

/**
 * A null value means that the rule runs without an end, and sending null back removes the end
 * date.
 */
interface EndDateProps {
  value: Date | null;
  startDate: Date;
  onChanged: (date: Date | null) => void;
}

/**
 * Has two faces, chosen by the value alone: a button while there is no end date, and a date field
 * with a way to clear it once there is one.
 */
function EndDate({ value, startDate, onChanged }: EndDateProps) {
  const t = useTexts();
  // The first date offered is counted from the start date, not from today, so it comes after the
  // start even when the rule begins far ahead.
  if (!value) {
    return (
      <div>
        <AppButton
          icon="event_busy"
          label={t('افزودنِ تاریخِ پایان', 'Add an end date', 'إضافة تاريخ انتهاء')}
          onPress={() => onChanged(new Date(+startDate + yearMs))}
          size="sm"
          variant="light"
        />
      </div>
    );
  }
  // Clearing sends null up, and the next render brings the button back; the removed date is not
  // remembered, so adding one again starts from the yearly offer.
  return (
    <div>
      <DateField label={t('پایان در', 'Ends on', 'ينتهي في')} onChanged={onChanged} value={value} />
      <div className="flex justify-end pt-4">
        <AppButton
          icon="close"
          label={t('بدونِ تاریخِ پایان', 'No end date', 'بلا تاريخ انتهاء')}
          onPress={() => onChanged(null)}
          size="xs"
          variant="ghost"
        />
      </div>
    </div>
  );
}

/**
 * Lets a person choose between automatic and confirmed recording, and explains the choice in the
 * line below. With a variable amount the choice is dimmed and inert, as there is no set figure to
 * record without asking.
 */
function ConfirmMode({ form, onChanged }: { form: RuleForm; onChanged: (confirmMode: string) => void }) {
  const t = useTexts();
  // Only blocks the control and changes the text; the mode itself is not touched here. The segment
  // shown as selected is whatever the form holds, so the form has to bring the mode in line when
  // the amount becomes variable.
  const isVariable = form.amountMode === 'variable';
  return (
    <div className="flex flex-col gap-8">
      <div className={isVariable ? 'opacity-50' : ''} inert={isVariable}>
        <SegmentedFilter
          segments={[
            { key: 'auto', label: t('ثبت خودکار', 'Auto', 'تسجيل تلقائي'), icon: 'bolt' },
            { key: 'manual', label: t('با تأیید من', 'Confirm first', 'بتأكيدي'), icon: 'touch_app' },
          ]}
          onChanged={onChanged}
          selectedKey={form.confirmMode}
        />
      </div>
      <p className="text-caption text-text-muted">
        {isVariable
          ? t(
              'مبلغِ متغیر یعنی هر بار موقعِ پرداخت مبلغ را می‌پرسیم؛ پس خودکار ثبت نمی‌شود',
              'With a variable amount we ask for it at each payment, so nothing is recorded by itself',
              'المبلغ المتغير يعني أننا نسألك عنه عند كل دفعة؛ لذا لا يُسجَّل تلقائيًا',
            )
          : t(
              'خودکار: سر موعد خودش ثبت می‌شود، با تأیید: تا «پرداخت شد» نزنی چیزی ثبت نمی‌شود',
              'Auto: recorded on the due date by itself, Confirm: nothing is recorded until you tap “Paid”',
              'تلقائي: يُسجَّل في موعده تلقائيًا، بتأكيد: لا يُسجَّل شيء حتى تضغط «تم الدفع»',
            )}
      </p>
    </div>
  );
}

/**
 * Tells the tour whether each field it may wait at is settled, which also covers fields that are
 * not needed. A variable amount counts as filled even when empty, and so do the category and the
 * account unless the mode is 'auto'. Switching an automatic rule without a category to
 * confirmation therefore turns that signal from false to true.
 */
function useTourSignals({ amountMode, amountText, confirmMode, categoryId, accountId }: RuleForm) {
  const hasAmount = amountMode === 'variable' || readAmount(amountText) > 0;
  const hasCategory = confirmMode !== 'auto' || Boolean(categoryId);
  const hasAccount = confirmMode !== 'auto' || Boolean(accountId);
  // Each effect hangs on its own yes or no rather than on the text, so typing "5" and then "50"
  // signals once, and a change of account does not signal the amount again.
  useEffect(() => setTourFieldFilled('recurring.form.amount', hasAmount), [hasAmount]);
  useEffect(() => setTourFieldFilled('recurring.form.category', hasCategory), [hasCategory]);
  useEffect(() => setTourFieldFilled('recurring.form.account', hasAccount), [hasAccount]);
}
