// The form in which a person sets the cap of a category or changes one.
import { useAtomValue } from 'jotai';
import { type ReactNode, useEffect, useState } from 'react';
import type { Budget } from '#core/model/budgets/budget.ts';
import { ymOf } from '#core/model/budgets/year-month.ts';
import { newId } from '#core/model/ids.ts';
import { addMonths, formatJalaliMonthYear, type YearMonth } from '#core/model/jalali.ts';
import { inCurrency, readAmount } from '#core/model/money.ts';
import { words } from '#core/model/words.ts';
import { currencyChoicesProvider, currencyListProvider } from '#core/money/index.ts';
import { MoneyField } from '#core/money/money-field.tsx';
import { useLanguage, useTexts } from '#core/state/language.ts';
import { SegmentedFilter } from '#core/ui/fields/segmented-filter.tsx';
import { SelectField } from '#core/ui/fields/select-field.tsx';
import { SwitchRow } from '#core/ui/fields/switch-row.tsx';
import { Icon } from '#core/ui/icons/icon.tsx';
import { useFormState } from '#core/ui/messages/form-state.ts';
import { showToast } from '#core/ui/messages/toast.tsx';
import { FormSheet } from '#core/ui/pages/form-sheet.tsx';
import { PartHeading } from '#core/ui/pages/headings.tsx';
import { PeriodNavigator } from '#core/ui/pages/period-navigator.tsx';
import { setTourFieldFilled, TourTarget } from '#core/ui/pages/tour-target.tsx';
import { CategoryField } from '#features/categories/index.ts';
import {
  type BudgetForm,
  formOfBudget,
  hasEarlierMonths,
  newBudgetForm,
  startOf,
  withTermsOf,
} from '../logic/budget-form.ts';
import { currentMonthProvider, homeCurrencyProvider } from '../store/budgets.ts';
import { saveBudget } from '../store/changes.ts';
import { savedText } from './texts.ts';

/**
 * What the opener of the form passes in. Whether a budget is given decides between editing and
 * creating throughout the sheet: the title, the first values, the question of reach and the note
 * about the start.
 */
export interface BudgetFormOptions {
  /** The month in view. */
  month: YearMonth;
  /** The one to edit; without it the form makes a new one. */
  budget?: Budget;
  /** What a new one begins with. */
  categoryId?: string | null;
  /** What is proposed: in the currency of the budget, or of the person for a new one. */
  amount?: string;
}

/**
 * Holds the whole form in one object. The parts below draw from it and send back partial changes,
 * and saving hands it to saveBudget together with the budget as it was and the month in view, from
 * which the reach of a change is worked out.
 */
export function BudgetFormSheet({ month, budget, categoryId, amount }: BudgetFormOptions) {
  const t = useTexts();
  const homeCurrencyId = useAtomValue(homeCurrencyProvider);
  // An edit starts from the terms that the budget has in the month in view, a new one from the
  // person's home currency. A proposed amount is passed on in both cases.
  const [form, setForm] = useFormState(() =>
    budget ? formOfBudget(budget, month, amount) : newBudgetForm(homeCurrencyId, categoryId, amount),
  );
  // Passing the function itself lets React call it once, when the sheet opens. The id then stays
  // the same over all renders, so a second press on save after a failure carries the same id as
  // the first.
  const [attempt] = useState(newId);
  // Merges into the state held at that moment and not into the form of this render, so two changes
  // made before the next render do not undo each other.
  const change = (part: Partial<BudgetForm>) => setForm((held) => ({ ...held, ...part }));
  // The amount is kept as typed text and has to be read first. One that reads as 0 counts as
  // missing, just like a category that was not chosen.
  const hasAmount = readAmount(form.amountText) > 0;
  // Depends on the yes or no and not on the text: typing 5, 50, 500 tells the tour once that the
  // field is filled, and clearing it tells the tour again.
  useEffect(() => setTourFieldFilled('budget.form.amount', hasAmount), [hasAmount]);
  useEffect(() => setTourFieldFilled('budget.form.category', Boolean(form.categoryId)), [form.categoryId]);

  return (
    <FormSheet
      needsServer
      missing={[!hasAmount && t(...words.amount), !form.categoryId && t(...words.category)]}
      onSaved={() => showToast({ kind: 'success', title: savedText(t) })}
      save={(signal) => saveBudget(form, budget, month, attempt, signal)}
      title={
        budget ? t('ویرایش بودجه', 'Edit budget', 'تعديل الميزانية') : t('بودجه‌ی جدید', 'New budget', 'ميزانية جديدة')
      }
      tour="budget.form"
    >
      <CapFields change={change} form={form} />
      <TourTarget stepKey="budget.form.active">
        <SwitchRow
          onChanged={(isActive) => change({ isActive })}
          title={t('فعال', 'Active', 'نشطة')}
          value={form.isActive}
        />
      </TourTarget>
      {budget && hasEarlierMonths(budget, month) && (
        <ReachQuestion
          change={({ reach }) => change(reach === 'onward' ? withTermsOf(budget, form) : { reach })}
          form={form}
          month={month}
        />
      )}
      {form.reach === 'always' && (
        <EndFields change={change} form={form} month={month} start={startOf(budget, month)} />
      )}
      {!budget && <StartNote month={month} />}
    </FormSheet>
  );
}

/**
 * Shared by the parts of the form, which keep no state of their own: they show what the form holds
 * and ask for changes.
 */
interface FieldsProps {
  form: BudgetForm;
  change: (part: Partial<BudgetForm>) => void;
}

/** What a budget is for belongs to all of its months. */
function CapFields({ form, change }: FieldsProps) {
  const t = useTexts();
  const currencies = useAtomValue(currencyListProvider);
  const currencyChoices = useAtomValue(currencyChoicesProvider);
  // The reach decides what is shown. With 'always' the category and the currency can be changed
  // too; with 'onward' only the amount is left. The currency field waits until the list has
  // entries, because its handler looks the chosen id up in that list and takes for granted that it
  // is found. That handler passes the typed text through inCurrency along with the new currency
  // and merges the result into the form, instead of setting the id alone.
  const { amountText, categoryId, currencyId, reach } = form;
  return (
    <>
      <TourTarget stepKey="budget.form.amount">
        <MoneyField
          autofocus={amountText === ''}
          currencyId={currencyId}
          label={t('مبلغ بودجه', 'Budget amount', 'مبلغ الميزانية')}
          onChanged={(text) => change({ amountText: text })}
          required
          value={amountText}
        />
      </TourTarget>
      {reach === 'always' && (
        <>
          <TourTarget stepKey="budget.form.category">
            <CategoryField
              label={t('دسته‌ی هزینه', 'Expense category', 'فئة المصروف')}
              onChanged={(id) => change({ categoryId: id })}
              required
              type="hazine"
              value={categoryId}
            />
          </TourTarget>
          {currencies.length > 0 && (
            <TourTarget stepKey="budget.form.currency">
              <SelectField
                label={t('ارز', 'Currency', 'العملة')}
                onChanged={(id) => change(inCurrency(amountText, currencies.find((currency) => currency.id === id)!))}
                options={currencyChoices}
                value={currencyId}
              />
            </TourTarget>
          )}
        </>
      )}
    </>
  );
}

const Note = ({ children }: { children: ReactNode }) => <p className="text-caption text-text-muted">{children}</p>;

/**
 * Shown only for a budget that has months before the one in view, as without them both answers
 * would come to the same. The sheet listens for the reach alone, so another field sent through
 * change from here would be lost. On 'onward' it puts in what withTermsOf makes of the budget and
 * the form, since the fields for category, currency and end month then go out of sight and edits
 * to them could no longer be seen.
 */
function ReachQuestion({ form, change, month }: FieldsProps & { month: YearMonth }) {
  const t = useTexts();
  // The month in view, which need not be the current one: whoever has paged ahead changes the cap
  // from that later month.
  const from = formatJalaliMonthYear(month, useLanguage());
  return (
    <section className="flex flex-col gap-8">
      <PartHeading>
        {t('این تغییر از کِی اعمال شود؟', 'From when should this change apply?', 'متى يبدأ تطبيق هذا التغيير؟')}
      </PartHeading>
      <SegmentedFilter
        onChanged={(reach) => change({ reach })}
        segments={[
          { key: 'onward', label: t(`از ${from} به بعد`, `From ${from} onward`, `من ${from} فصاعدًا`) },
          { key: 'always', label: t('همه‌ی ماه‌ها', 'All months', 'كل الأشهر') },
        ]}
        selectedKey={form.reach}
      />
      <Note>
        {form.reach === 'onward'
          ? t(
              'ماه‌های گذشته با همان سقف قبلی باقی می‌مانند.',
              'Earlier months keep the previous cap.',
              'تحتفظ الأشهر السابقة بالسقف السابق.',
            )
          : t(
              'سقف همه‌ی ماه‌ها عوض می‌شود؛ برای مبلغی که از اول اشتباه بوده است.',
              'Changes the cap for every month; use it to correct an amount that was wrong from the start.',
              'يغيّر السقف لكل الأشهر؛ استخدمه لتصحيح مبلغ كان خاطئًا من البداية.',
            )}
      </Note>
    </section>
  );
}

/**
 * An end month of null means that the budget goes on without end. The switch has no flag of its
 * own but is read from that value, so the two cannot disagree. Switching off drops the chosen
 * month, and switching on again begins at the earliest one. The way back is open while the end
 * lies after the start: with a start in month 5, an end in 6 can go back to 5 and no further. The
 * way ahead has no limit.
 */
function EndFields({ form, change, month, start }: FieldsProps & { month: YearMonth; start: YearMonth }) {
  const t = useTexts();
  const language = useLanguage();
  const { until } = form;
  // The later of the two months is offered first. With a start in month 5 and month 8 in view that
  // is 8; with month 3 in view it is 5, as an end before the start would leave no month at all.
  // Paging back may still go below the month in view, down to the start.
  const earliest = ymOf(start) > ymOf(month) ? start : month;
  return (
    <TourTarget stepKey="budget.form.temporary">
      <div className="flex flex-col gap-8">
        <SwitchRow
          onChanged={(isTemporary) => change({ until: isTemporary ? earliest : null })}
          title={t('بودجه‌ی موقت', 'Temporary budget', 'ميزانية مؤقتة')}
          value={until !== null}
        />
        {until && (
          <>
            <p className="text-label font-semibold">{t('تا ماه', 'Until', 'حتى')}</p>
            <PeriodNavigator
              canGoPrevious={ymOf(until) > ymOf(start)}
              compact
              label={formatJalaliMonthYear(until, language)}
              onNext={() => change({ until: addMonths(until, 1) })}
              onPrevious={() => change({ until: addMonths(until, -1) })}
            />
            <Note>
              {t(
                'بعد از این ماه دیگر اعمال نمی‌شود و در ماه‌های بعد نمی‌آید.',
                'It stops applying after the end month and drops out of later months.',
                'يتوقف تطبيقها بعد شهر الانتهاء ولا تظهر في الأشهر اللاحقة.',
              )}
            </Note>
          </>
        )}
      </div>
    </TourTarget>
  );
}

/**
 * Stands only in the form for a new budget and tells that it begins in the month in view, which is
 * easy to miss after paging to another month.
 */
function StartNote({ month }: { month: YearMonth }) {
  const t = useTexts();
  const name = formatJalaliMonthYear(month, useLanguage());
  const current = useAtomValue(currentMonthProvider);
  // Compares the months by their ym values, because two month objects can mean the same month
  // without being the same object. In the current month the note would say nothing new.
  if (ymOf(month) === ymOf(current)) return null;
  return (
    <p className="flex items-center gap-8 rounded-12 bg-primary/8 px-12 py-10 text-caption">
      <Icon className="text-primary" name="calendar_month" size={18} />
      {t(`این بودجه از ${name} اعمال می‌شود.`, `This budget applies from ${name}.`, `تُطبَّق هذه الميزانية من ${name}.`)}
    </p>
  );
}
