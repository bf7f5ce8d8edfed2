// The form in which a person sets up a recurring payment or changes one. Its labels are Persian in every language.
import { useAtomValue } from 'jotai';
import { type ReactNode, useEffect, useState } from 'react';
import { dayNumber } from '#core/model/day-number.ts';
import { inCurrency, readAmount } from '#core/model/money.ts';
import type { RecurringTransaction } from '#core/model/records/recurring-transaction.ts';
import { currencyFormatterProvider, currencyListProvider } from '#core/money/index.ts';
import { now } from '#core/platform/phone.ts';
import { useTexts } from '#core/state/language.ts';
import { AmountField } from '#core/ui/amount-field.tsx';
import { AppButton } from '#core/ui/app-button.tsx';
import { AppTextField } from '#core/ui/app-text-field.tsx';
import { SaveCancelBar } from '#core/ui/button-pair.tsx';
import { DateField } from '#core/ui/date-field.tsx';
import { Icon } from '#core/ui/icon.tsx';
import { IconChoiceRow } from '#core/ui/icon-choice-row.tsx';
import { NumberStepper } from '#core/ui/number-stepper.tsx';
import { AppSheetFrame, useCloseSheet } from '#core/ui/overlays.tsx';
import { SelectField } from '#core/ui/select-field.tsx';
import { showSaveFailure } from '#core/ui/toast.tsx';
import { bumpReloadSignal, setTourFieldFilled, TourTarget } from '#core/ui/tour-target.tsx';
import { AccountPickerField } from '#features/accounts/index.ts';
import { CategoryField } from '#features/categories/index.ts';
import { usualCurrencyProvider } from '#features/transactions/index.ts';
import { canSaveRule, formOfRule, newRuleForm, type RuleForm, withAmountMode, withType } from '../logic/rule-form.ts';
import { periodLabel } from '../logic/schedule.ts';
import { saveRule } from '../store/changes.ts';

export interface RuleFormOptions {
  /** The one to edit; without it the form makes a new one. */
  rule?: RecurringTransaction;
  /** Guessed from the past, which the form says. */
  prefill?: Partial<RuleForm>;
}

const intervals = ['roozane', 'haftegi', 'mahane', 'salane'] as const;
const yearMs = 365 * 86_400_000;

export function RuleFormSheet({ rule, prefill }: RuleFormOptions) {
  const close = useCloseSheet();
  const usualCurrencyId = useAtomValue(usualCurrencyProvider);
  const [form, setForm] = useState(() =>
    rule ? formOfRule(rule) : newRuleForm(new Date(now()), usualCurrencyId, prefill),
  );
  const [saving, setSaving] = useState(false);
  const change = (part: Partial<RuleForm>) => setForm((held) => ({ ...held, ...part }));
  const isAuto = form.confirmMode === 'auto';
  useTourSignals(form);

  const save = async () => {
    setSaving(true);
    try {
      const saved = await saveRule(form, rule, prefill !== undefined);
      bumpReloadSignal('recurring.form.saved');
      close(saved);
    } catch (error) {
      setSaving(false);
      showSaveFailure(error);
    }
  };

  return (
    <AppSheetFrame
      footer={
        <TourTarget stepKey="recurring.form.save">
          <SaveCancelBar
            onCancel={() => close()}
            onSave={() => void save()}
            saveEnabled={canSaveRule(form)}
            saving={saving}
          />
        </TourTarget>
      }
      title={rule ? 'ویرایشِ تراکنشِ تکرارشونده' : 'تراکنشِ تکرارشونده'}
    >
      <div className="flex flex-col gap-14">
        {prefill && <TemplateHint />}
        <Field name="type">
          <IconChoiceRow
            choices={[
              { key: 'hazine', label: 'هزینه', icon: 'south_west', tone: 'expense' },
              { key: 'daramad', label: 'درآمد', icon: 'north_east', tone: 'income' },
            ]}
            onChanged={(type) => change(withType(form, type))}
            selectedKey={form.type}
          />
        </Field>
        <Field name="name">
          <AppTextField
            label="عنوان (مثلاً اجاره‌ی خانه)"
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
            label="حساب"
            onChanged={(accountId) => change({ accountId })}
            required={isAuto}
            value={form.accountId}
          />
        </Field>
        <Field name="description">
          <AppTextField label="بابت" onChanged={(description) => change({ description })} value={form.description} />
        </Field>
        <Field name="confirmMode">
          <ConfirmMode form={form} onChanged={(confirmMode) => change({ confirmMode })} />
        </Field>
      </div>
    </AppSheetFrame>
  );
}

interface FieldsProps {
  form: RuleForm;
  change: (part: Partial<RuleForm>) => void;
}

function AmountFields({ form, change }: FieldsProps) {
  const currencies = useAtomValue(currencyListProvider);
  const formatter = useAtomValue(currencyFormatterProvider);
  const isVariable = form.amountMode === 'variable';
  return (
    <>
      <Field name="amountMode">
        <IconChoiceRow
          choices={[
            { key: 'fixed', label: 'مبلغ ثابت', icon: 'push_pin' },
            { key: 'variable', label: 'مبلغ متغیر', icon: 'show_chart' },
          ]}
          onChanged={(amountMode) => change(withAmountMode(form, amountMode))}
          selectedKey={form.amountMode}
        />
      </Field>
      <Field name="amount">
        <AmountField
          decimal={formatter.decimalPlacesOf(form.currencyId) > 0}
          label={isVariable ? 'مبلغ تقریبی (اختیاری)' : 'مبلغ'}
          onChanged={(amountText) => change({ amountText })}
          required={!isVariable}
          tone={form.type === 'hazine' ? 'expense' : 'income'}
          unit={formatter.symbolOf(form.currencyId)}
          value={form.amountText}
        />
      </Field>
      {currencies.length > 0 && (
        <Field name="currency">
          <SelectField
            label="ارز"
            onChanged={(chosen) => change(inCurrency(form.amountText, currencies.find(({ id }) => id === chosen)!))}
            options={currencies.map(({ id, name }) => ({ value: id, label: name }))}
            value={form.currencyId}
          />
        </Field>
      )}
    </>
  );
}

function ScheduleFields({ form, change }: FieldsProps) {
  return (
    <>
      <Field name="interval">
        <div className="flex items-end gap-10">
          <div className="min-w-0 flex-3">
            <SelectField
              label="تناوب"
              onChanged={(interval) => change({ interval })}
              options={intervals.map((interval) => ({ value: interval, label: periodLabel(interval) }))}
              value={form.interval}
            />
          </div>
          <div className="min-w-0 flex-2">
            <NumberStepper
              label="هر"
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
          label="شروع از"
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

const Field = ({ name, children }: { name: string; children: ReactNode }) => (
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

interface EndDateProps {
  value: Date | null;
  startDate: Date;
  onChanged: (date: Date | null) => void;
}

function EndDate({ value, startDate, onChanged }: EndDateProps) {
  if (!value) {
    return (
      <div>
        <AppButton
          icon="event_busy"
          label="افزودنِ تاریخِ پایان"
          onPress={() => onChanged(new Date(+startDate + yearMs))}
          size="sm"
          variant="light"
        />
      </div>
    );
  }
  return (
    <div>
      <DateField label="پایان در" onChanged={onChanged} value={value} />
      <div className="flex justify-end pt-4">
        <AppButton icon="close" label="بدونِ تاریخِ پایان" onPress={() => onChanged(null)} size="xs" variant="ghost" />
      </div>
    </div>
  );
}

function ConfirmMode({ form, onChanged }: { form: RuleForm; onChanged: (confirmMode: string) => void }) {
  const t = useTexts();
  const isVariable = form.amountMode === 'variable';
  return (
    <div className="flex flex-col gap-8">
      <div className={isVariable ? 'opacity-50' : ''} inert={isVariable}>
        <IconChoiceRow
          choices={[
            { key: 'auto', label: t('ثبت خودکار', 'Auto', 'تسجيل تلقائي'), icon: 'bolt' },
            { key: 'manual', label: t('با تأیید من', 'Confirm first', 'بتأكيدي'), icon: 'touch_app' },
          ]}
          onChanged={onChanged}
          selectedKey={form.confirmMode}
        />
      </div>
      <p className="text-caption text-text-muted">
        {isVariable
          ? 'مبلغِ متغیر یعنی هر بار موقعِ پرداخت مبلغ را می‌پرسیم؛ پس خودکار ثبت نمی‌شود'
          : t(
              'خودکار: سر موعد خودش ثبت می‌شود، با تأیید: تا «پرداخت شد» نزنی چیزی ثبت نمی‌شود',
              'Auto: recorded on the due date by itself, Confirm: nothing is recorded until you tap “Paid”',
              'تلقائي: يُسجَّل في موعده تلقائياً، بتأكيد: لا يُسجَّل شيء حتى تضغط «تم الدفع»',
            )}
      </p>
    </div>
  );
}

function useTourSignals({ amountMode, amountText, confirmMode, categoryId, accountId }: RuleForm) {
  const hasAmount = amountMode === 'variable' || readAmount(amountText) > 0;
  const hasCategory = confirmMode !== 'auto' || Boolean(categoryId);
  const hasAccount = confirmMode !== 'auto' || Boolean(accountId);
  useEffect(() => setTourFieldFilled('recurring.form.amount', hasAmount), [hasAmount]);
  useEffect(() => setTourFieldFilled('recurring.form.category', hasCategory), [hasCategory]);
  useEffect(() => setTourFieldFilled('recurring.form.account', hasAccount), [hasAccount]);
}
