// What a card of assets on home shows, and why its figure is what it is.
import type { Holding } from '#core/model/assets/holdings.ts';
import { costInRials, proceedsInRials } from '#core/model/assets/positions.ts';
import type { Explanation } from '#core/model/explanation.ts';
import { formatRoughPercent, withSign } from '#core/model/format.ts';
import { addMonths, type When, type YearMonth, yearMonthOf } from '#core/model/jalali.ts';
import { textListOf } from '#core/model/json.ts';
import { type AppLanguage, textsIn } from '#core/model/language.ts';
import { readAmount } from '#core/model/money.ts';
import type { MoneyWriter } from '#core/model/money-writer.ts';
import type { Doc } from '#core/model/record.ts';
import type { DaraeiForoush, DaraeiKarbari } from '#core/model/records/daraei.ts';
import type { PortfolioMonth } from '#core/model/records/portfolio-report.ts';
import type { Deals } from '#core/money/assets.ts';

export type CardView = 'categories' | 'holdings';

export interface CardSettings {
  /** Empty for all types. */
  readonly typeIds: ReadonlySet<string>;
  readonly view: CardView;
}

/**
 * Any view other than 'holdings', also a missing one, becomes 'categories', so a card without
 * settings still opens.
 */
export const settingsOf = ({ typeIds, view }: Doc): CardSettings => ({
  typeIds: new Set(textListOf(typeIds)),
  view: view === 'holdings' ? 'holdings' : 'categories',
});

/**
 * Other fields of the config are kept. The set is written as a list, the form in which settingsOf
 * reads it back.
 */
export const withSettings = (config: Doc, { typeIds, view }: CardSettings): Doc => ({
  ...config,
  typeIds: [...typeIds],
  view,
});

export const holdingsOnCard = (holdings: readonly Holding[], { typeIds }: CardSettings): readonly Holding[] =>
  typeIds.size === 0 ? holdings : holdings.filter(({ typeId }) => typeIds.has(typeId));

type InRials = (amount: number, currencyId: string | null) => number | null;

/**
 * A deal without a date belongs to no month, so it never enters the sum of what was added.
 */
const isIn = ({ year, month }: YearMonth, date: string | null) => {
  if (!date) return false;
  const at = yearMonthOf(date);
  return at.year === year && at.month === month;
};

/** What was put into assets in a month, less what was taken out, in rials: neither is a gain or a loss. */
function addedIn(month: YearMonth, { deals: { purchases, sales }, inRials, priceOf }: MonthFacts): number {
  // What was given or given away without an amount was worth something all the same, on its day.
  const worthOf = ({ daraeiTypeId, meghdar, arzeshRooz }: DaraeiKarbari | DaraeiForoush, rials: number | null) =>
    rials ?? (arzeshRooz === null ? readAmount(meghdar) * priceOf(daraeiTypeId) : readAmount(arzeshRooz));
  const sum = (amounts: readonly number[]) => amounts.reduce((total, amount) => total + amount, 0);
  // Where costInRials gives null, worthOf takes the recorded arzeshRooz, and without that the
  // quantity times today's price: 2 pieces at 50 count as 100.
  const bought = purchases
    .filter(({ tarikhKharid }) => isIn(month, tarikhKharid))
    .map((purchase) => worthOf(purchase, costInRials(purchase, inRials)));
  const sold = sales
    .filter(({ tarikhForoush }) => isIn(month, tarikhForoush))
    .map((sale) => worthOf(sale, proceedsInRials(sale, inRials)));
  // Negative when more was taken out than put in.
  return sum(bought) - sum(sold);
}

export interface MonthFacts {
  readonly now: number;
  readonly history: readonly PortfolioMonth[];
  readonly deals: Deals;
  readonly today: When;
  readonly inRials: InRials;
  /** Today's price of one of a type, in rials; 0 when nobody knows. */
  priceOf(typeId: string): number;
}

/** How this month went, against the end of the last one. */
export function explainMonth(facts: MonthFacts, money: MoneyWriter, language: AppLanguage): Explanation | undefined {
  const { now, history, today, inRials } = facts;
  // Without any worth today there is nothing to explain, and the caller gets undefined.
  if (now <= 0) return;
  const t = textsIn[language];
  const month = yearMonthOf(today);
  // In the first month of a year this is the last month of the year before, which is why the
  // search compares the year, too.
  const before = addMonths(month, -1);
  const last = history.find(
    ({ shamsiYear, shamsiMonth }) => shamsiYear === before.year && shamsiMonth === before.month,
  );
  // A missing report and a total that cannot be converted both become 0, and so lead to the answer
  // without a comparison.
  const then = last ? (inRials(last.totalValue, last.currencyId) ?? 0) : 0;
  const worth = { label: t('ارزش کل', 'Total value', 'القيمة الإجمالية'), value: money.ofRials(now) };
  // Also keeps the division by then further down from a zero.
  if (then <= 0) {
    return {
      text: t(
        'از ماه بعد، سودِ این ماه اینجا دیده می‌شود',
        'From next month, this month’s gain shows up here',
        'ابتداءً من الشهر القادم، سيظهر ربح هذا الشهر هنا',
      ),
      tone: 'neutral',
      emoji: '💼',
      rows: [worth],
    };
  }
  const added = addedIn(month, facts);
  // From 100 to 130 with 20 added is a change of 10, so 10 percent: the 20 is money moved, not
  // earned.
  const change = now - then - added;
  const percent = (change / then) * 100;
  // Rounded to one decimal, as in 0.04 to 0. Text, sign and emoji all ask this rounded figure
  // whether anything changed, so they cannot contradict each other.
  const whole = Math.round(percent * 10) / 10;
  const size = formatRoughPercent(whole, language);
  // The sign is put before the size here, so a rounded 0 carries none.
  const signed = whole === 0 ? size : withSign((whole > 0 ? '+' : '-') + size);
  const amount = money.ofRials(Math.abs(change));
  const text =
    whole === 0
      ? t(
          'ارزش دارایی‌هایت این ماه تغییری نکرده',
          'Your assets’ value is unchanged this month',
          'لم تتغير قيمة أصولك هذا الشهر',
        )
      : change > 0
        ? t(
            `دارایی‌هایت این ماه ${amount} سود کرده‌اند (${signed})`,
            `Your assets gained ${amount} (${signed}) this month`,
            `ربحت أصولك هذا الشهر ${amount} (${signed})`,
          )
        : t(
            `دارایی‌هایت این ماه ${amount} ضرر کرده‌اند (${signed})`,
            `Your assets lost ${amount} (${signed}) this month`,
            `خسرت أصولك هذا الشهر ${amount} (${signed})`,
          );
  // Shown below only when it is not 0, since it explains why the change differs from the plain
  // difference of the two totals.
  const bought = {
    label: t('خرید منهای فروش', 'Bought less sold', 'المشتريات ناقص المبيعات'),
    value: money.ofRials(added),
  };
  // The tone uses the unrounded percent: exactly -5 is still neutral, anything lower is 'watch',
  // and 0 is 'ok'.
  return {
    text,
    tone: percent < -5 ? 'watch' : percent >= 0 ? 'ok' : 'neutral',
    emoji: whole === 0 ? '💼' : change > 0 ? '📈' : '📉',
    rows: [
      worth,
      { label: t('ماه قبل', 'Last month', 'الشهر الماضي'), value: money.ofRials(then) },
      ...(added === 0 ? [] : [bought]),
      { label: t('تغییر', 'Change', 'التغيّر'), value: signed },
    ],
  };
}
