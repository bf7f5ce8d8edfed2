// A month on one page: what it cost and left, and what stood out.
import { useAtomValue } from 'jotai';
import { FirstFetch } from '#core/live/first-fetch-view.tsx';
import { ymOf } from '#core/model/budgets/year-month.ts';
import { formatNumber, formatPercent } from '#core/model/format.ts';
import {
  formatJalaliDayMonth,
  formatJalaliMonthYear,
  jalaliToDate,
  toJalali,
  type When,
  type YearMonth,
  yearMonthOf,
} from '#core/model/jalali.ts';
import { words } from '#core/model/words.ts';
import { Amount, SumCard, useMoney } from '#core/money/index.ts';
import { usePage } from '#core/navigation/index.ts';
import { useLanguage, useTexts } from '#core/state/language.ts';
import { todayProvider } from '#core/state/today.ts';
import { Icon, type IconName } from '#core/ui/icons/icon.tsx';
import { fitFigure } from '#core/ui/motion/fit-text.ts';
import { AppPinnedHeaderPage } from '#core/ui/pages/pinned-header-page.tsx';
import { type ReadableColor, readableColorOf } from '#core/ui/theme/palette.ts';
import { CategoryIconBadge, categoriesByIdProvider } from '#features/categories/index.ts';
import { amountInRialsProvider, transactionsOfMonth } from '#features/transactions/index.ts';
import { biggestDayOf, noSpendDaysOf } from '../../logic/month-report.ts';
import { periodFiguresOf } from '../../store/figures.ts';
import { monthReport } from '../../store/month.ts';
import { toldTransactionsProvider } from '../../store/transactions.ts';
import { HighlightLine } from '../highlight-line.tsx';
import { NoReports } from '../no-reports.tsx';
import { daysOfMonth, openTransactionsBehind } from '../open-transactions.ts';
import { metricName, recapTitle } from '../texts.ts';

export function RecapScreen() {
  const t = useTexts();
  const month = useMonthOfAddress();
  const transactions = useAtomValue(toldTransactionsProvider);
  return (
    <AppPinnedHeaderPage fallbackRoute="/app/reports" title={recapTitle(t)}>
      <FirstFetch loading={!transactions}>{transactions?.length ? <Recap month={month} /> : <NoReports />}</FirstFetch>
    </AppPinnedHeaderPage>
  );
}

/** The running one where the address names none, or one that has not begun. */
function useMonthOfAddress(): YearMonth {
  const { query } = usePage();
  const current = yearMonthOf(useAtomValue(todayProvider));
  const asked = { year: Number(query.get('year')), month: Number(query.get('month')) };
  const isMonth = Number.isInteger(asked.year) && asked.year >= 1300 && asked.month >= 1 && asked.month <= 12;
  return isMonth && Number.isInteger(asked.month) && ymOf(asked) <= ymOf(current) ? asked : current;
}

function Recap({ month }: { month: YearMonth }) {
  const t = useTexts();
  const language = useLanguage();
  const money = useMoney();
  const { totals, isIncomeAwaited } = useAtomValue(monthReport('expense', month));
  const count = transactionsOfMonth(useAtomValue(toldTransactionsProvider) ?? [], month).length;
  const net = totals.income - totals.expense;
  return (
    <div className="capped-growth flex flex-col gap-12">
      <SumCard
        sum={money.ofRials(totals.expense)}
        title={`${metricName(t, 'expense')} · ${formatJalaliMonthYear(month, language)}`}
      />
      <div className="grid grid-cols-[repeat(auto-fit,minmax(min(100%,8.5rem),1fr))] gap-12">
        <Tile
          icon="account_balance_wallet"
          label={metricName(t, 'income')}
          tone="success"
          value={money.ofRials(totals.income)}
        />
        <Tile
          icon={net < 0 ? 'trending_down' : 'trending_up'}
          label={t('خالص', 'Net', 'الصافي')}
          tone={net < 0 ? 'danger' : 'primary'}
          value={money.ofRials(net)}
        />
        {totals.income > 0 && !isIncomeAwaited && (
          <Tile
            icon="savings"
            label={t('نرخ پس‌انداز', 'Savings rate', 'معدل الادخار')}
            tone={net < 0 ? 'danger' : 'success'}
            value={formatPercent((net / totals.income) * 100, language)}
          />
        )}
        <Tile
          icon="receipt_long"
          label={t(...words.transactions)}
          tone="info"
          value={formatNumber(count, { language })}
        />
      </div>
      <Findings month={month} />
    </div>
  );
}

interface TileProps {
  icon: IconName;
  label: string;
  value: string;
  tone: ReadableColor;
}

const Tile = ({ icon, label, value, tone }: TileProps) => (
  <section className="min-w-0 rounded-16 border border-border bg-surface p-14">
    <h2 className="flex items-center gap-8 pb-8 text-caption font-semibold text-text-secondary">
      <Icon color={readableColorOf(tone)} name={icon} size={18} />
      {label}
    </h2>
    <p className="text-title-medium font-black" style={{ color: readableColorOf(tone) }}>
      <span className="block" key={value} ref={fitFigure}>
        <Amount text={value} />
      </span>
    </p>
  </section>
);

/** Below 0 for a month that is over. */
function monthsBetween(today: When, month: YearMonth): number {
  const now = toJalali(today);
  return (month.year - now.year) * 12 + month.month - now.month;
}

function Findings({ month }: { month: YearMonth }) {
  const t = useTexts();
  const language = useLanguage();
  const money = useMoney();
  const amountOf = useAtomValue(amountInRialsProvider);
  const categories = useAtomValue(categoriesByIdProvider);
  const today = useAtomValue(todayProvider);
  const report = useAtomValue(monthReport('expense', month));
  const transactions = useAtomValue(toldTransactionsProvider) ?? [];
  const [top] = report.totals.categoryShares;
  const category = categories.get(top?.categoryId ?? '');
  const biggest = biggestDayOf(report.days);
  const judged = useAtomValue(periodFiguresOf({ kind: 'month', offset: monthsBetween(today, month) }));
  // Everyday life beside that of the month before; nobody is praised in a month in which something went wrong.
  const found = judged?.change?.share ?? 0;
  const change = found < 0 && !judged?.mayPraise ? 0 : found;
  const quietDays = noSpendDaysOf(transactions, amountOf, month, today);
  const percent = formatPercent(Math.abs(change) * 100, language);
  const sameDay = report.isRunning ? t('؛ تا همین روز', ', up to the same day', '، حتى اليوم نفسه') : '';
  return (
    <>
      {top && category && (
        <HighlightLine
          figure={formatPercent(top.share * 100, language)}
          icon="category"
          leading={<CategoryIconBadge category={category} size={36} />}
          onPress={() => openTransactionsBehind({ days: daysOfMonth(month), metric: 'expense', keys: [category.id] })}
          text={t('بیشترین هزینه', 'Top expense', 'أعلى مصروف')}
          title={category.name}
          tone="primary"
        />
      )}
      {biggest && (
        <HighlightLine
          figure={money.ofRials(biggest[1], { compact: true })}
          icon="local_fire_department"
          onPress={() => {
            const day = { ...month, day: biggest[0] };
            openTransactionsBehind({ days: { start: day, end: day }, metric: 'expense' });
          }}
          text={t('پرخرج‌ترین روز', 'Biggest spending day', 'أكثر يوم إنفاقًا')}
          title={formatJalaliDayMonth(jalaliToDate(month.year, month.month, biggest[0]), language)}
          tone="warning"
        />
      )}
      {Math.round(change * 100) !== 0 && (
        <HighlightLine
          icon={change > 0 ? 'trending_up' : 'trending_down'}
          text={
            change > 0
              ? t('هزینه‌ها بالا رفته', 'Expenses have risen', 'ارتفعت المصروفات') + sameDay
              : t('آفرین، کمتر خرج کردی', 'Well done, you spent less', 'أحسنت، أنفقت أقل') + sameDay
          }
          title={percent}
          tone={change > 0 ? 'danger' : 'success'}
        />
      )}
      {quietDays > 0 && (
        <HighlightLine
          icon="event_available"
          text={t('روزهای بدون هزینه', 'Days with no spending', 'أيام بلا إنفاق')}
          title={t(
            `${quietDays} روز بدونِ خرج`,
            quietDays === 1 ? '1 no-spend day' : `${quietDays} no-spend days`,
            `${quietDays} يوم بلا إنفاق`,
          )}
          tone="success"
        />
      )}
    </>
  );
}
