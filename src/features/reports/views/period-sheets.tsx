// What a month, or the categories of a whole period, came to: sheets that a story opens, each row one tap from its
// transactions.
import { useAtomValue } from 'jotai';
import { formatPercent } from '#core/model/format.ts';
import { formatJalaliMonthYear, type YearMonth } from '#core/model/jalali.ts';
import { Amount, useMoney } from '#core/money/index.ts';
import { appStore } from '#core/state/app-store.ts';
import { localeControllerProvider, tr, useLanguage, useTexts } from '#core/state/language.ts';
import { AppButton } from '#core/ui/buttons/app-button.tsx';
import { RankedBarRow } from '#core/ui/charts/ranked-bar-row.tsx';
import { AppSheetFrame } from '#core/ui/messages/sheet-frame.tsx';
import { showAppSheet } from '#core/ui/messages/sheets.ts';
import { PartHeading } from '#core/ui/pages/headings.tsx';
import { colorOf, readableColorOf, tintOf } from '#core/ui/theme/palette.ts';
import { CategoryIconBadge, categoriesByIdProvider, useCategoryColors } from '#features/categories/index.ts';
import type { DayRange, PeriodSummary } from '#features/transactions/index.ts';
import { periodCaption } from '../logic/period.ts';
import type { PeriodFigures } from '../logic/period-figures.ts';
import { categoryNameProvider } from '../store/figures.ts';
import { monthReport } from '../store/month.ts';
import { TransactionList } from './details/transaction-list.tsx';
import { useNetLook } from './net-look.ts';
import { daysOfMonth, type Figure, openTransactionsBehind } from './open-transactions.ts';
import { metricName } from './texts.ts';

/**
 * Reads the language straight from the store, without a hook, so that functions outside a
 * component can use it. It does not subscribe, so a title built with it does not follow a later
 * change of language by itself.
 */
const languageNow = () => appStore().get(localeControllerProvider);

/** Opens the transactions once the sheet has closed: it would take the way back with it. */
const opening = async (sheet: Promise<Figure | undefined>) => {
  // The promise gives the figure that the sheet was closed with. It gives undefined when none was
  // chosen, and then nothing is opened.
  const figure = await sheet;
  if (figure) openTransactionsBehind(figure);
};

/**
 * The sheet's own close function is passed down as onOpen, so one tap on a row both closes the
 * sheet and answers the promise with the row's figure. Only after that does opening go to the
 * transactions.
 */
export const showMonthSheet = (month: YearMonth): Promise<void> =>
  opening(
    showAppSheet<Figure>((close) => (
      <AppSheetFrame title={formatJalaliMonthYear(month, languageNow())}>
        <MonthSummary month={month} onOpen={close} />
      </AppSheetFrame>
    )),
  );

/**
 * Works from figures that were already counted, so nothing is fetched here. The same period serves
 * as caption and as range of days for the rows. It is captioned once per language, since tr is
 * handed all three texts.
 */
export const showSpendingSheet = ({ period, categoryShares }: PeriodFigures): Promise<void> =>
  opening(
    showAppSheet<Figure>((close) => (
      <AppSheetFrame
        title={tr(
          `دسته‌های خرج — ${periodCaption(period, 'fa')}`,
          `Spending categories — ${periodCaption(period, 'en')}`,
          `فئات الإنفاق — ${periodCaption(period, 'ar')}`,
        )}
      >
        <CategoryRows days={period} onOpen={close} shares={categoryShares} />
        <AllButton days={period} onOpen={close} />
      </AppSheetFrame>
    )),
  );

/**
 * Handed down from the sheet: calling it ends the sheet, so a row calls it once and does nothing
 * after it.
 */
type OnOpen = (figure: Figure) => void;

function MonthSummary({ month, onOpen }: { month: YearMonth; onOpen: OnOpen }) {
  const t = useTexts();
  // Asked for by expense, yet totals carries the income too, so this one report feeds the three
  // sums, the category rows and the largest expenses.
  const { totals, largest } = useAtomValue(monthReport('expense', month));
  // Below zero when more was spent than came in: 50 in and 62 out give -12.
  const net = totals.income - totals.expense;
  // Gives the third sum its label and tone. It is spread into Sum before rials, so the amount
  // shown is the net from here.
  const look = useNetLook(month, net);
  // Runs from day 1 to the last day of the month, also while the month is still running. The
  // category rows and the button below share it, so they open lists over the same days.
  const days = daysOfMonth(month);
  return (
    <div className="capped-growth flex flex-col gap-16">
      <div className="grid grid-cols-[repeat(auto-fit,minmax(4.75rem,1fr))] gap-8">
        <Sum label={metricName(t, 'income')} rials={totals.income} tone="success" />
        <Sum label={metricName(t, 'expense')} rials={totals.expense} tone="danger" />
        <Sum {...look} rials={net} />
      </div>
      {totals.categoryShares.length > 0 && (
        <section className="flex flex-col gap-10">
          <PartHeading>{t('خرجت کجا رفت', 'Where it went', 'أين ذهب إنفاقك')}</PartHeading>
          <CategoryRows days={days} onOpen={onOpen} shares={totals.categoryShares} />
        </section>
      )}
      {largest.length > 0 && (
        <section className="flex flex-col gap-10">
          <PartHeading>{t('بزرگ‌ترین خرج‌ها', 'Biggest expenses', 'أكبر المصروفات')}</PartHeading>
          <TransactionList transactions={largest} />
        </section>
      )}
      <AllButton days={days} onOpen={onOpen} />
    </div>
  );
}

function Sum({ label, rials, tone }: { label: string; rials: number; tone: 'success' | 'danger' | 'neutral' }) {
  const money = useMoney();
  return (
    <p className="min-w-0 rounded-12 p-10 text-caption" style={{ background: tintOf(colorOf(tone), 8) }}>
      {label}
      <span className="block font-black" style={{ color: readableColorOf(tone) }}>
        <Amount className="whitespace-normal!" text={money.ofRials(rials, { compact: true })} />
      </span>
    </p>
  );
}

interface CategoryRowsProps {
  /**
   * Shown in the order in which they come; nothing is sorted here, so that order also decides
   * which ones fall past the limit.
   */
  shares: PeriodSummary['categoryShares'];
  days: DayRange;
  onOpen: OnOpen;
}

/**
 * Shares past this number get no row and no sum of their own: of 15 categories the last 3 are left
 * out. Both sheets place AllButton below the rows, which still leads to those transactions.
 */
const mostRows = 12;

/**
 * Each row opens the expenses of its own category id alone. Without withChildren, filterOf adds no
 * categories below it. A null id is passed on as it is and stands for transactions without a
 * category. Shares are fractions, so the bar takes 0.25 as it is while the text needs it times 100
 * for 25 percent.
 */
function CategoryRows({ shares, days, onOpen }: CategoryRowsProps) {
  const language = useLanguage();
  const money = useMoney();
  const categories = useAtomValue(categoriesByIdProvider);
  const categoryName = useAtomValue(categoryNameProvider);
  const colorIn = useCategoryColors();
  return (
    <ul className="flex flex-col gap-8">
      {shares.slice(0, mostRows).map(({ categoryId, amount, share }) => {
        // May be undefined, as for transactions without a category. The bar then gets no color,
        // and the badge is handed the question mark to fall back on.
        const category = categories.get(categoryId ?? '');
        return (
          <li key={categoryId}>
            <RankedBarRow
              barColor={category && colorIn(category)}
              fraction={share}
              leading={<CategoryIconBadge category={category} fallbackIcon="help_outline" size={34} />}
              onPress={() => onOpen({ days, metric: 'expense', keys: [categoryId] })}
              title={categoryName(categoryId)}
              trailing={<span className="text-text-secondary">{formatPercent(share * 100, language)}</span>}
              valueText={money.ofRials(amount, { compact: true })}
            />
          </li>
        );
      })}
    </ul>
  );
}

/**
 * Hands over the days and nothing else. Without a metric filterOf asks for type 'all', and without
 * keys it narrows nothing, so income and expenses are listed together.
 */
function AllButton({ days, onOpen }: { days: DayRange; onOpen: OnOpen }) {
  const t = useTexts();
  return (
    <div className="pt-12">
      <AppButton
        fullWidth
        icon="receipt_long"
        label={t('همه‌ی تراکنش‌های این بازه', 'All transactions of this period', 'كل معاملات هذه الفترة')}
        onPress={() => onOpen({ days })}
        variant="ghost"
      />
    </div>
  );
}
