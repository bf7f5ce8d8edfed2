// What is left of all caps together, and what that means for each day to come.
import { useAtomValue } from 'jotai';
import type { ReactNode } from 'react';
import { Button } from 'react-aria-components/Button';
import { type Budget, usedShareOf } from '#core/model/budgets/budget.ts';
import {
  type BudgetPace,
  type BudgetTotals,
  budgetTotals,
  forecastOf,
  paceOf,
  safeDailySpend,
} from '#core/model/budgets/month-figures.ts';
import { daysLeft, elapsedShare, type MonthPlace, placeInMonth } from '#core/model/budgets/month-place.ts';
import { restOfBudgets } from '#core/model/budgets/rest.ts';
import type { ExplainRow } from '#core/model/explanation.ts';
import type { YearMonth } from '#core/model/jalali.ts';
import type { AppLanguage, Texts } from '#core/model/language.ts';
import { rialCurrencyId } from '#core/model/money.ts';
import { adviceProvider, recentFactsProvider } from '#core/money/advice.ts';
import { currencyRatesProvider, SumCard, useMoney } from '#core/money/index.ts';
import { useLanguage, useTexts } from '#core/state/language.ts';
import { todayProvider } from '#core/state/today.ts';
import { ProgressTrack } from '#core/ui/charts/progress-track.tsx';
import { ExplainSheetBody } from '#core/ui/messages/explain-sheet-body.tsx';
import { AppSheetFrame } from '#core/ui/messages/sheet-frame.tsx';
import { showAppSheet } from '#core/ui/messages/sheets.ts';
import { tick } from '#core/ui/theme/motion.ts';
import { colorOf, tintOf } from '#core/ui/theme/palette.ts';
import { parentOfProvider } from '../store/budgets.ts';
import { spendingOfMonth } from '../store/month.ts';
import { shareText, spentOfText } from './texts.ts';

interface SummaryProps {
  budgets: readonly Budget[];
  month: YearMonth;
}

/** What each day may cost of the budgets; never more than may be spent at all. */
function useSafeDaily(totals: BudgetTotals, place: MonthPlace): number | null {
  // The advice may be missing, or its day may not be known. In both cases the limit from the
  // budgets stands alone.
  const advice = useAtomValue(adviceProvider);
  const rates = useAtomValue(currencyRatesProvider);
  const safe = safeDailySpend(totals, place);
  // Comes out as a number only when the day is known and the rate can be found; otherwise it is
  // false, undefined or another empty value, which is why the next line asks for its type. The
  // advice is in rials and has to be brought to the currency of the totals before the two can be
  // compared.
  const free = advice?.isDayKnown && rates.convert(advice.perDay.rials, rialCurrencyId, totals.currencyId);
  // With 100 a day from the budgets and 60 from the advice the result is 60. If the advice gives
  // no number it stays 100. If the budgets give null it stays null, whatever the advice says.
  const least = safe === null || typeof free !== 'number' ? safe : Math.min(safe, free);
  // Zero becomes null too, so the callers need to check for one case only and never announce a
  // daily amount of 0.
  return least || null;
}

/**
 * The card at the top of the month. All its figures come from one set of totals, and pressing it
 * opens the details, which work the same totals out again from the same budgets.
 */
export function MonthSummary({ budgets, month }: SummaryProps) {
  const t = useTexts();
  const language = useLanguage();
  const money = useMoney();
  const place = placeInMonth(month, useAtomValue(todayProvider));
  // The parents of categories are passed along so that the totals can tell when one budget lies
  // within another.
  const totals = budgetTotals(budgets, useAtomValue(parentOfProvider));
  // The totals are in one currency. Budgets in other currencies are only counted, and the card
  // mentions them when there are any.
  const { amount, spentAmount, currencyId, otherCurrencies } = totals;
  // May be negative. With a cap of 1000 and 1200 spent it is -200; the card then shows 200 without
  // a sign, and its title says that the cap has been passed.
  const left = amount - spentAmount;
  const write = (sum: number) => money.own(sum, currencyId);
  const safeDaily = useSafeDaily(totals, place);
  // Shown only when the cap is above zero, since a share of no cap would say nothing.
  const used = shareText(usedShareOf(totals), language);
  // Used twice, as the label of the invisible button that covers the card and as the title of the
  // sheet it opens.
  const details = t('جزئیات بودجه‌ی ماه', 'The month’s budget details', 'تفاصيل ميزانية الشهر');
  return (
    <div className="relative">
      <SumCard
        sum={write(Math.abs(left))}
        title={
          left < 0
            ? t('از سقف گذشته', 'Over budget', 'تجاوز الميزانية')
            : t('مانده‌ی بودجه', 'Remaining budget', 'المتبقي من الميزانية')
        }
      >
        <span className="w-full py-8">
          <ProgressTrack
            color={colorOf('onHero')}
            marker={place.phase === 'present' ? elapsedShare(place) : undefined}
            markerColor={colorOf('onHero')}
            trackColor={tintOf(colorOf('onHero'), 24)}
            value={usedShareOf(totals)}
          />
        </span>
        {amount > 0 && <span>{t(`${used} مصرف شده`, `${used} used`, `${used} مستهلك`)}</span>}
        <span>
          {safeDaily === null
            ? spentOfText(t, write(spentAmount), write(amount))
            : t(
                `خرجِ امنِ روزانه از بودجه‌ها: ${write(safeDaily)}`,
                `Safe daily spend from the budgets: ${write(safeDaily)}`,
                `الإنفاق اليومي الآمن من الميزانيات: ${write(safeDaily)}`,
              )}
        </span>
        {otherCurrencies > 0 && (
          <span>
            {t(
              `${otherCurrencies} ارزِ دیگر جداست`,
              otherCurrencies === 1
                ? '1 other currency shown separately'
                : `${otherCurrencies} other currencies shown separately`,
              `${otherCurrencies} عملات أخرى على حدة`,
            )}
          </span>
        )}
      </SumCard>
      <Button
        aria-label={details}
        className="absolute inset-0 rounded-24 data-pressed:bg-white/8"
        onPress={() => {
          // The button lies over the whole card, so the figures below need no handling of presses
          // themselves.
          tick();
          void showAppSheet(() => <DetailsSheet budgets={budgets} month={month} title={details} />);
        }}
      />
    </div>
  );
}

/**
 * Works everything out again from the stores instead of taking finished figures, so an open sheet
 * follows changes in rates, spending or the day. The budgets themselves are those given when it
 * was opened.
 */
function DetailsSheet({ budgets, month, title }: SummaryProps & { title: string }): ReactNode {
  const t = useTexts();
  const language = useLanguage();
  const money = useMoney();
  const place = placeInMonth(month, useAtomValue(todayProvider));
  const totals = budgetTotals(budgets, useAtomValue(parentOfProvider));
  const spending = useAtomValue(spendingOfMonth(month));
  const write = (sum: number) => money.own(sum, totals.currencyId);
  const facts = useAtomValue(recentFactsProvider);
  // Null until the recent facts are there, and the pace and the forecast are then made without
  // them. Only active budgets have something still to come.
  const toCome = facts
    ? restOfBudgets(
        facts,
        budgets.filter(({ isActive }) => isActive),
        totals.currencyId,
      )
    : null;
  // Can be null, and the headline then falls back to the amount spent out of the cap.
  const pace = paceOf(totals, place, toCome);
  const forecast = forecastOf(totals, place, toCome);
  const safeDaily = useSafeDaily(totals, place);
  const isOver = totals.spentAmount > totals.amount;
  // Landing exactly on the cap does not count as passing it: with a cap of 1000 a forecast of 1000
  // stays a plain forecast, and 1001 changes the label and the colour.
  const willBeOver = forecast !== null && forecast > totals.amount;
  // A row that does not apply is left as false or undefined in its place, which keeps the order
  // readable, and is filtered out when the sheet is drawn. Days left need the present month,
  // coverage needs a total above zero to divide by, and the comparison needs a change that is not
  // null.
  const rows: readonly (ExplainRow | false | undefined)[] = [
    { label: t('خرج‌شده', 'Spent', 'المصروف'), value: write(totals.spentAmount) },
    { label: t('سقفِ کل', 'Total cap', 'السقف الكلي'), value: write(totals.amount) },
    place.phase === 'present' && {
      label: t('روزِ باقی‌مانده', 'Days left', 'الأيام المتبقية'),
      value: t(`${daysLeft(place)}`, `${daysLeft(place)}`, `${daysLeft(place)}`),
    },
    safeDaily !== null && {
      label: t('خرجِ امنِ روزانه از بودجه‌ها', 'Safe daily spend from the budgets', 'الإنفاق اليومي الآمن من الميزانيات'),
      value: write(safeDaily),
    },
    forecast !== null && {
      label: willBeOver
        ? t('با این روند از بودجه رد می‌شوی', 'At this pace you’ll exceed your budget', 'بهذه الوتيرة ستتجاوز ميزانيتك')
        : t('پیش‌بینیِ پایان ماه', 'End-of-month forecast', 'توقع نهاية الشهر'),
      value: write(forecast),
    },
    spending &&
      spending.total > 0 && {
        label: t('پوشش بودجه', 'Budget coverage', 'تغطية الميزانية'),
        value: shareText(spending.budgeted / spending.total, language),
      },
    spending != null &&
      spending.change !== null && {
        label: t('نسبت به ماهِ قبل', 'vs. last month', 'مقارنة بالشهر الماضي'),
        value: changeText(t, language, spending.change),
      },
  ];
  // The colour goes by the gravest finding first: danger once the cap is passed, warning when the
  // forecast or the pace points beyond it, success otherwise. So a month with 1200 spent of 1000
  // is red, even if its pace would only warn.
  return (
    <AppSheetFrame title={title}>
      <ExplainSheetBody
        accentColor={colorOf(isOver ? 'danger' : willBeOver || pace?.status === 'over' ? 'warning' : 'success')}
        headline={pace ? paceText(t, language, pace) : spentOfText(t, write(totals.spentAmount), write(totals.amount))}
        rows={rows.filter((row) => !!row)}
      />
    </AppSheetFrame>
  );
}

/**
 * Takes a percentage, while shareText expects a share, hence the division by 100. For -8 the size
 * is written from 0.08 and the word "less" carries the sign.
 */
function changeText(t: Texts, language: AppLanguage, percent: number): string {
  const size = shareText(Math.abs(percent) / 100, language);
  return percent >= 0
    ? t(`${size} بیشتر`, `${size} more`, `${size} أكثر`)
    : t(`${size} کمتر`, `${size} less`, `${size} أقل`);
}

/**
 * Only puts into words what paceOf has decided; the status is not derived again here from the two
 * shares.
 */
function paceText(t: Texts, language: AppLanguage, { status, spent, elapsed }: BudgetPace): string {
  // The distance is taken from the raw shares before they become text, and without its sign. With
  // 0.4 of the month gone and 0.6 of the budget spent it is 0.2, and the status says in which
  // direction. The order of the array must match that of the names on the left.
  const [gone, used, apart] = [elapsed, spent, Math.abs(spent - elapsed)].map((share) => shareText(share, language));
  if (status === 'over') {
    return t(
      `${gone} ماه گذشته ولی ${used} بودجه رفته؛ ${apart} جلوتر از ماه`,
      `${gone} of the month gone but ${used} of the budget spent; ${apart} above pace`,
      `مضى ${gone} من الشهر لكن أُنفق ${used} من الميزانية؛ ${apart} فوق الوتيرة`,
    );
  }
  if (status === 'under') {
    return t(
      `${gone} ماه گذشته و ${used} بودجه رفته؛ ${apart} عقب‌تر از ماه، دستت باز است`,
      `${gone} of the month gone and ${used} of the budget spent; ${apart} below pace`,
      `مضى ${gone} من الشهر وأُنفق ${used} من الميزانية؛ ${apart} تحت الوتيرة`,
    );
  }
  // Reached by any status other than over and under. No distance is mentioned, as spending and
  // month are taken to run together.
  return t(
    `${gone} ماه گذشته و ${used} بودجه رفته؛ دقیقاً هم‌گامِ ماه`,
    `${gone} of the month gone and ${used} of the budget spent; right on pace`,
    `مضى ${gone} من الشهر وأُنفق ${used} من الميزانية؛ على الوتيرة تمامًا`,
  );
}
