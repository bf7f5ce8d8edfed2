// One budget in one month: how full it is, how the last months went, which caps it had, and what the money was spent on.

import { useAtomValue } from 'jotai';
import { useState } from 'react';
import { permissionSetProvider } from '#core/auth/index.ts';
import { FirstFetch } from '#core/live/first-fetch-view.tsx';
import { planSupportedProvider } from '#core/live/plan-supported.ts';
import { type Budget, budgetToneOf, usedShareOf } from '#core/model/budgets/budget.ts';
import { expensesUnder, totalIn } from '#core/model/budgets/spending.ts';
import { monthOfYm, ymOf } from '#core/model/budgets/year-month.ts';
import { localizedDigits } from '#core/model/format.ts';
import { formatJalaliMonthYear, jalaliMonthName, type YearMonth } from '#core/model/jalali.ts';
import { Amount, currencyRatesProvider, useMoney } from '#core/money/index.ts';
import { pushRoute, Slot } from '#core/navigation/index.ts';
import { useLanguage, useTexts } from '#core/state/language.ts';
import { AppButton } from '#core/ui/buttons/app-button.tsx';
import { TrendChart } from '#core/ui/charts/trend-chart.tsx';
import { AppSheetFrame } from '#core/ui/messages/sheet-frame.tsx';
import { useCloseSheet } from '#core/ui/messages/sheets.ts';
import { GroupHeading } from '#core/ui/pages/headings.tsx';
import { colorOf, readableColorOf, tintOf } from '#core/ui/theme/palette.ts';
import { categoriesByIdProvider, useCategoryColor } from '#features/categories/index.ts';
import { amountInRialsProvider, DayGroup, groupTransactionsByDay } from '#features/transactions/index.ts';
import { budgetsOfMonth, currentMonthProvider, parentOfProvider } from '../store/budgets.ts';
import { capHistoryOf, type PastCap } from '../store/cap-history.ts';
import { expensesOfMonth } from '../store/expenses.ts';
import { halfYearUpTo } from '../store/month.ts';
import { BudgetJar } from './budget-jar.tsx';
import { openBudgetForm } from './open-budget.tsx';
import { categoryName, shareText, spentOfText, toneColors } from './texts.ts';

/**
 * Takes the id and not the budget itself, so that the sheet can look up the present state on each
 * render.
 */
export interface BudgetSheetProps {
  id: string;
  month: YearMonth;
}

/**
 * Finds the budget in the list of the month and hands it to the parts below. While the list is not
 * there, or once the budget has gone from it, the frame stays open with a title but without
 * content or footer.
 */
export function BudgetSheet({ id, month }: BudgetSheetProps) {
  const t = useTexts();
  const close = useCloseSheet();
  // Looked up afresh on each render, so a change to the list shows in the open sheet.
  const budget = useAtomValue(budgetsOfMonth(month)).value?.find((held) => held.id === id);
  const category = useAtomValue(categoriesByIdProvider).get(budget?.categoryId ?? '');
  const mayEdit = useAtomValue(permissionSetProvider).allows('transaction_update');
  const current = useAtomValue(currentMonthProvider);
  // Only a definite true counts; as long as the answer is unknown, the button for the recovery
  // plan stays away. That button also needs an exceeded budget and the current month.
  const hasPlan = useAtomValue(planSupportedProvider).value === true;
  // The sheet closes first, so that it does not lie over the page that opens. The budget is
  // certain to be there, as the button that calls this is drawn only when there is one; the same
  // holds for edit.
  const recover = () => {
    close();
    // URLSearchParams escapes both values, so they cannot break the address.
    void pushRoute(`/app/plan/recovery?${new URLSearchParams({ category: budget!.categoryId ?? '', budget: id })}`);
  };
  const edit = () => {
    close();
    void openBudgetForm({ month, budget: budget! });
  };
  return (
    <AppSheetFrame
      footer={
        budget &&
        mayEdit && (
          <AppButton
            fullWidth
            icon="edit"
            label={t('ویرایش بودجه', 'Edit budget', 'تعديل الميزانية')}
            onPress={edit}
            variant="tertiary"
          />
        )
      }
      title={categoryName(t, category)}
    >
      {budget && (
        <div className="flex flex-col gap-16">
          <Use budget={budget} />
          {budgetToneOf(budget) === 'exceeded' && ymOf(month) === ymOf(current) && hasPlan && (
            <AppButton
              fullWidth
              icon="route"
              label={t('برنامه‌ی برگشت', 'Recovery plan', 'خطة العودة')}
              onPress={recover}
              variant="light"
            />
          )}
          <RecentMonths budget={budget} month={month} />
          <CapHistory budget={budget} />
          <Expenses budget={budget} month={month} />
        </div>
      )}
    </AppSheetFrame>
  );
}

/**
 * Uses two colours on purpose of meaning: the jar has that of the category until it is over its
 * cap, while the frame and the percentage follow the tone of the budget.
 */
function Use({ budget }: { budget: Budget }) {
  const t = useTexts();
  const language = useLanguage();
  const money = useMoney();
  const category = useAtomValue(categoriesByIdProvider).get(budget.categoryId ?? '');
  const { amount, spentAmount, currencyId } = budget;
  const tone = toneColors[budgetToneOf(budget)];
  // Worked out once, so that the jar and the percentage beside it show the same number.
  const share = usedShareOf(budget);
  return (
    <div
      className="capped-growth flex flex-wrap items-center gap-x-12 gap-y-4 rounded-12 border p-12"
      style={{ background: tintOf(colorOf(tone), 8), borderColor: tintOf(colorOf(tone), 22) }}
    >
      <BudgetJar color={useCategoryColor(category)} share={share} />
      <span className="text-title font-black" style={{ color: readableColorOf(tone) }}>
        {shareText(share, language)}
      </span>
      <span className="whole-words basis-[6.5rem] text-caption text-text-secondary">
        {spentOfText(t, money.own(spentAmount, currencyId), money.own(amount, currencyId))}
      </span>
      <Slot name="watchedNumber" ids={[budget.id]} source="masraf_budget" />
    </div>
  );
}

/** One month alone shows no way up or down. */
const leastMonths = 2;

/**
 * Adds up the spending under this budget for the months up to the one in view and draws it as a
 * trend. The year is written only where it changes: for the months 11 and 12 of one year and 1 of
 * the next, the first and the third point carry it. The first point has none before it to compare
 * with, so it gets its year too.
 */
function RecentMonths({ budget, month }: { budget: Budget; month: YearMonth }) {
  const t = useTexts();
  const language = useLanguage();
  const money = useMoney();
  const rates = useAtomValue(currencyRatesProvider);
  const parentOf = useAtomValue(parentOfProvider);
  // Counted from 0, so the sixth point is selected at first.
  const [selected, setSelected] = useState(5);
  const { currencyId } = budget;
  // Each month is measured by the budget as handed in, with its category and currency, and not by
  // the terms that it may have had back then. So the points can be compared with each other.
  const months = useAtomValue(halfYearUpTo(month)).map(({ month: held, expenses }) => {
    // The number of expenses is kept next to their sum, because the check below asks whether there
    // was spending at all and not how much.
    const counted = expensesUnder(budget, expenses, parentOf, rates);
    return { ...held, count: counted.length, total: totalIn(currencyId, counted, rates) };
  });
  // Counts the months with at least one expense. With one such month out of six nothing is drawn;
  // with two, all six appear, the empty ones included.
  if (months.filter(({ count }) => count > 0).length < leastMonths) return null;
  return (
    <section className="flex flex-col gap-6">
      <GroupHeading>{t('روند ماه‌های اخیر', 'Recent months', 'الأشهر الأخيرة')}</GroupHeading>
      <TrendChart
        height={140}
        onSelect={setSelected}
        points={months.map(({ year, month: number, total }, index) => ({
          label: jalaliMonthName(number, language),
          value: total,
          yearLabel: year === months[index - 1]?.year ? null : localizedDigits(String(year), language),
        }))}
        selectedIndex={selected}
        valueFormatter={(total) => money.own(total, currencyId, { compact: true })}
      />
    </section>
  );
}

/**
 * Lists the caps in the reverse of the order in which they are held. toReversed makes a copy,
 * whereas reverse would turn round the array inside the shared atom. The starting month serves as
 * the key, so no two caps of a budget may start in the same month.
 */
function CapHistory({ budget: { id, currencyId } }: { budget: Budget }) {
  const t = useTexts();
  const money = useMoney();
  // Until the history is there the list counts as empty, and the section stays hidden instead of
  // showing a part of it.
  const { value: caps = [] } = useAtomValue(capHistoryOf(id));
  // A single cap is no history: its amount already stands at the top of the sheet.
  if (caps.length < 2) return null;
  return (
    <section className="flex flex-col gap-6">
      <GroupHeading>{t('تاریخچه‌ی سقف', 'Cap history', 'سجل السقف')}</GroupHeading>
      <ul className="flex flex-col gap-6">
        {caps.toReversed().map((cap) => (
          <li
            className={`flex flex-wrap items-center justify-end gap-x-8 text-caption ${cap.isCurrent ? 'font-bold' : 'text-text-muted'}`}
            key={cap.effectiveFromYm}
          >
            <span className={`size-8 shrink-0 rounded-full ${cap.isCurrent ? 'bg-primary' : 'bg-border'}`} />
            <span className="whole-words">
              <CapPeriod cap={cap} />
            </span>
            <Amount text={money.own(cap.amount, currencyId)} />
          </li>
        ))}
      </ul>
    </section>
  );
}

/**
 * Writes the span of a cap in one of three ways: open at the end, a single month, or from one
 * month to another. An inactive one gets a word after the span.
 */
function CapPeriod({ cap: { effectiveFromYm, effectiveToYm, isActive } }: { cap: PastCap }) {
  const t = useTexts();
  const language = useLanguage();
  const from = formatJalaliMonthYear(monthOfYm(effectiveFromYm), language);
  // A missing end is passed through as it is and never reaches monthOfYm; below it selects the
  // open wording.
  const to = effectiveToYm && formatJalaliMonthYear(monthOfYm(effectiveToYm), language);
  // Compares the formatted names, which include the year, so month 5 of one year and month 5 of
  // the next still make a span. A cap that starts and ends in the same month shows that month
  // once.
  const period = !to
    ? t(`${from} به بعد`, `${from} onward`, `${from} فصاعدًا`)
    : to === from
      ? from
      : t(`${from} تا ${to}`, `${from} to ${to}`, `من ${from} إلى ${to}`);
  // The word is added after the span in each of the three cases, so the months stay readable.
  return isActive ? period : `${period} · ${t('غیرفعال', 'Inactive', 'غير نشطة')}`;
}

/**
 * Lists the expenses that count towards the budget in this month, grouped by day. They are picked
 * by expensesUnder, with the same arguments as for the trend above, so the list and the point for
 * this month rest on the same rule.
 */
function Expenses({ budget, month }: { budget: Budget; month: YearMonth }) {
  const t = useTexts();
  const rates = useAtomValue(currencyRatesProvider);
  const parentOf = useAtomValue(parentOfProvider);
  const amountInRials = useAtomValue(amountInRialsProvider);
  const expenses = useAtomValue(expensesOfMonth(month));
  // Expenses that have not arrived are treated as an empty list here, so the case below covers
  // both waiting and having none.
  const counted = expensesUnder(budget, expenses ?? [], parentOf, rates);
  // The two cases are told apart by the raw value: loading is true only while there is no list. A
  // list that holds nothing for this budget shows the sentence at once.
  if (counted.length === 0) {
    return (
      <FirstFetch loading={!expenses}>
        <p className="py-12 text-center text-caption text-text-muted">
          {t('در این دسته تراکنشی نیست.', 'No transactions in this category.', 'لا توجد معاملات في هذه الفئة.')}
        </p>
      </FirstFetch>
    );
  }
  // The day serves as the key after the plus sign turns it into a number, as React wants keys that
  // are plain values.
  return (
    <div>
      {groupTransactionsByDay(counted, amountInRials).map((day) => (
        <DayGroup day={day} key={+day.day} />
      ))}
    </div>
  );
}
