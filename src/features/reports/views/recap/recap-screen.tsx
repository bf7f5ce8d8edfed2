// A month at a glance: what it brought and cost, how that compares, and where most of it went.
import { useAtomValue } from 'jotai';
import { useState } from 'react';
import { FirstFetch } from '#core/live/first-fetch-view.tsx';
import { ymOf } from '#core/model/budgets/year-month.ts';
import type { ReportMetric } from '#core/model/enums.ts';
import { formatPercent } from '#core/model/format.ts';
import { addMonths, formatJalaliMonthYear, type YearMonth, yearMonthOf } from '#core/model/jalali.ts';
import { KeyFigure, useMoney } from '#core/money/index.ts';
import { goToRoute, usePage } from '#core/navigation/index.ts';
import { useLanguage, useTexts } from '#core/state/language.ts';
import { todayProvider } from '#core/state/today.ts';
import { AppButton } from '#core/ui/buttons/app-button.tsx';
import { AppCard } from '#core/ui/cards/app-card.tsx';
import { IconTile } from '#core/ui/cards/icon-tile.tsx';
import { TitledCard } from '#core/ui/cards/titled-card.tsx';
import { RankedBarRow } from '#core/ui/charts/ranked-bar-row.tsx';
import { Icon } from '#core/ui/icons/icon.tsx';
import { PeriodNavigator } from '#core/ui/pages/period-navigator.tsx';
import { AppPinnedHeaderPage } from '#core/ui/pages/pinned-header-page.tsx';
import { readableColorOf } from '#core/ui/theme/palette.ts';
import { shownGroups } from '../../logic/breakdown-groups.ts';
import { categoryGroupingProvider } from '../../store/choices.ts';
import { periodFiguresOf } from '../../store/figures.ts';
import { categoryBreakdown, monthReport } from '../../store/month.ts';
import { toldTransactionsProvider } from '../../store/transactions.ts';
import { useGroupLook } from '../details/group-looks.ts';
import { HighlightLine } from '../highlight-line.tsx';
import { NoReports } from '../no-reports.tsx';
import { daysOfMonth, openTransactionsBehind } from '../open-transactions.ts';
import { metricColors, metricName, noTransactionsText, recapTitle } from '../texts.ts';
import { detailsLink } from './recap-link.ts';

export function RecapScreen() {
  const t = useTexts();
  // The month to start from. It counts only until another one is chosen, since the month shown is
  // chosen ?? asked.
  const asked = useMonthOfAddress();
  // Empty until the navigator is used. Paging is kept here and not written to the address, so a
  // reload returns to the month that the address names.
  const [chosen, setChosen] = useState<YearMonth>();
  // Undefined while the records are still on their way, which is a different state from an empty
  // list: the first keeps FirstFetch loading, and only the second means that there is nothing to
  // report.
  const transactions = useAtomValue(toldTransactionsProvider);
  return (
    <AppPinnedHeaderPage fallbackRoute="/app/reports" title={recapTitle(t)}>
      <FirstFetch loading={!transactions}>
        {transactions?.length ? <Recap month={chosen ?? asked} onMonth={setChosen} /> : <NoReports />}
      </FirstFetch>
    </AppPinnedHeaderPage>
  );
}

/** The running one where the address names none, or one that has not begun. */
function useMonthOfAddress(): YearMonth {
  const { query } = usePage();
  const current = yearMonthOf(useAtomValue(todayProvider));
  // A missing part becomes 0, because Number(null) is 0, and text that is no number becomes NaN.
  // Both fail the checks below, so neither needs a case of its own.
  const asked = { year: Number(query.get('year')), month: Number(query.get('month')) };
  // Checks the year and the bounds of the month; whether the month is a whole number is checked in
  // the next line. An address with year=1403 and month=13 fails here, one with month=7.5 fails
  // there, and both lead to the running month.
  const isMonth = Number.isInteger(asked.year) && asked.year >= 1300 && asked.month >= 1 && asked.month <= 12;
  return isMonth && Number.isInteger(asked.month) && ymOf(asked) <= ymOf(current) ? asked : current;
}

function Recap({ month, onMonth }: { month: YearMonth; onMonth: (month: YearMonth) => void }) {
  const t = useTexts();
  const language = useLanguage();
  // The upper limit of the navigator: next is offered only while the month shown lies before this
  // one. As useMonthOfAddress keeps to the same limit, no month after the running one is reached
  // from either side.
  const current = yearMonthOf(useAtomValue(todayProvider));
  // Income and expense together decide what is shown. A month with income alone still gets its
  // cards. When both are 0 a line of text takes their place, while the navigator and the button to
  // the details stay, so that one can move on from an empty month.
  const { totals } = useAtomValue(monthReport('expense', month));
  return (
    <div className="capped-growth flex flex-col gap-16">
      <PeriodNavigator
        canGoNext={ymOf(month) < ymOf(current)}
        compact
        label={formatJalaliMonthYear(month, language)}
        onNext={() => onMonth(addMonths(month, 1))}
        onPrevious={() => onMonth(addMonths(month, -1))}
      />
      {totals.income + totals.expense > 0 ? (
        <>
          <div className="grid grid-cols-[repeat(auto-fit,minmax(min(100%,8.5rem),1fr))] gap-12">
            <Sum metric="expense" month={month} rials={totals.expense} />
            <Sum metric="income" month={month} rials={totals.income} />
          </div>
          <BesideLastMonth month={month} />
          <LargestCategories month={month} />
        </>
      ) : (
        <p className="py-24 text-center text-text-secondary">{noTransactionsText(t)}</p>
      )}
      <AppButton
        fullWidth
        icon="bar_chart"
        label={t('جزئیات ماه', 'The month in detail', 'تفاصيل الشهر')}
        onPress={() => goToRoute(detailsLink(month))}
        variant="light"
      />
    </div>
  );
}

/**
 * Opens the transactions of its own metric over the whole month, with no keys, so income and
 * expense each lead to their own side of the list.
 */
function Sum({ metric, month, rials }: { metric: ReportMetric; month: YearMonth; rials: number }) {
  const t = useTexts();
  const money = useMoney();
  return (
    <AppCard onPress={() => openTransactionsBehind({ days: daysOfMonth(month), metric })}>
      <h2 className="flex items-center gap-6 pb-6 text-caption font-semibold text-text-secondary">
        <Icon
          color={readableColorOf(metricColors[metric])}
          name={metric === 'income' ? 'arrow_upward' : 'arrow_downward'}
          size={16}
        />
        {metricName(t, metric)}
      </h2>
      <KeyFigure of="card" text={money.ofRials(rials)} />
    </AppCard>
  );
}

/** Everyday life beside that of the month before, up to the same day while the month runs. */
function BesideLastMonth({ month }: { month: YearMonth }) {
  const t = useTexts();
  const language = useLanguage();
  const money = useMoney();
  const current = yearMonthOf(useAtomValue(todayProvider));
  // The distance in months from the running one, 0 or below, in the form that a choice of kind
  // 'month' takes. Seen from 1403/2, the month 1402/11 gives (1402 - 1403) * 12 + 11 - 2 = -3.
  const offset = ymOf(month) === ymOf(current) ? 0 : (month.year - current.year) * 12 + month.month - current.month;
  // The figures may not be there yet, and a period may have nothing to be compared with. In both
  // cases change is undefined and the line is left out, while the rest of the recap stands.
  const says = useAtomValue(periodFiguresOf({ kind: 'month', offset }))?.says;
  const change = says?.compared;
  if (!change) return null;
  // The sign is dropped because the title says the direction in words: a share of -0.18 becomes 18
  // percent "down".
  const percent = formatPercent(Math.abs(change.share) * 100, language);
  // The order of the list matters, as the names are taken by position: first this month, then the
  // one before.
  const [now, before] = [change.now, change.before].map((rials) => money.ofRials(rials, { compact: true }));
  // The running day has hardly begun.
  const sums =
    offset === 0
      ? t(
          `تا دیروز ${now}؛ ماه پیش تا همان روز ${before}`,
          `${now} up to yesterday; ${before} by the same day last month`,
          `حتى أمس ${now}؛ وحتى اليوم نفسه من الشهر الماضي ${before}`,
        )
      : t(`${now}؛ ماه پیش از آن ${before}`, `${now}; ${before} the month before`, `${now}؛ الشهر الذي قبله ${before}`);
  // Rounded to whole percents before it is compared, so that a change too small to show is not
  // announced as "up 0%". A share of 0.004 rounds to 0 and reads as the same; 0.006 rounds to 1
  // and reads as up. A small fall works alike, since -0 === 0 holds.
  const title =
    Math.round(change.share * 100) === 0
      ? t('خرج روزمره مثل ماه قبلش', 'Everyday spending as the month before', 'الإنفاق اليومي كالشهر الذي قبله')
      : change.share > 0
        ? t(`خرج روزمره ${percent} بیشتر`, `Everyday spending up ${percent}`, `الإنفاق اليومي أكثر بـ${percent}`)
        : t(`خرج روزمره ${percent} کمتر`, `Everyday spending down ${percent}`, `الإنفاق اليومي أقل بـ${percent}`);
  // The tone comes from the judgement in says, not from the sign of the change. Spending can
  // therefore be drawn as rising and still stay neutral when says calls it neither more nor less.
  return (
    <HighlightLine
      icon={change.share > 0 ? 'trending_up' : 'trending_down'}
      text={sums}
      title={title}
      tone={says.more ? 'warning' : says.less ? 'success' : 'neutral'}
    />
  );
}

/**
 * Handed to shownGroups as its limit; a group that gathers the remainder is taken out afterwards.
 */
const mostCategories = 3;

function LargestCategories({ month }: { month: YearMonth }) {
  const t = useTexts();
  const language = useLanguage();
  const money = useMoney();
  const breakdown = useAtomValue(categoryBreakdown('expense', month));
  // Has to go along with the keys of a tapped row. When categories were counted with those below
  // them, filterOf must add these children to the filter, or the list would come to less than the
  // amount on the row.
  const withChildren = useAtomValue(categoryGroupingProvider) === 'parentsOnly';
  const lookOf = useGroupLook('category');
  // The group of the remainder is no category that one could rank, so it is dropped. The shares
  // shown therefore need not add up to 100 percent.
  const groups = shownGroups(breakdown, mostCategories).filter(({ isRest }) => !isRest);
  // Without a group there is no card at all, rather than a title over an empty list. The hooks
  // stand above this return because they have to run on every render.
  if (groups.length === 0) return null;
  return (
    <TitledCard title={t('بیشترین هزینه‌ها', 'Where most of it went', 'أكبر المصروفات')}>
      <ul className="flex flex-col gap-10">
        {groups.map((group) => {
          // The color, icon and name of the group, resolved once for the bar, the tile and the
          // title.
          const look = lookOf(group);
          return (
            <li key={group.keys[0]}>
              <RankedBarRow
                barColor={look.color}
                fraction={group.share}
                leading={<IconTile color={look.color} icon={look.icon} size={36} />}
                onPress={() =>
                  openTransactionsBehind({
                    days: daysOfMonth(month),
                    metric: 'expense',
                    keys: group.keys,
                    withChildren,
                  })
                }
                title={look.name}
                trailing={<span className="text-text-secondary">{formatPercent(group.share * 100, language)}</span>}
                valueText={money.ofRials(group.amount)}
              />
            </li>
          );
        })}
      </ul>
    </TitledCard>
  );
}
