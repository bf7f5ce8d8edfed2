// The one sentence that says most about what is owned.
import type { Portfolio } from '#core/model/assets/holdings.ts';
import type { PortfolioChange } from '#core/model/assets/returns.ts';
import { formatPercent } from '#core/model/format.ts';
import { type AppLanguage, textsIn } from '#core/model/language.ts';
import type { MoneyWriter } from '#core/model/money-writer.ts';
import type { Completeness } from './completeness.ts';
import { type EarningHolding, earningsOf } from './earnings.ts';

/**
 * Profits keep their sign, which headlineTone reads. Every percent here is on the scale of 100,
 * and that of an incomplete headline is the part of the worth that is not covered.
 */
export type Headline =
  | { readonly kind: 'dominant'; readonly holding: EarningHolding }
  | { readonly kind: 'today' | 'overall'; readonly profit: number; readonly percent: number }
  | { readonly kind: 'concentration'; readonly name: string; readonly percent: number }
  | { readonly kind: 'incomplete'; readonly count: number; readonly percent: number };

/** One asset that made so much of all gains and losses is the news. */
const dominantShare = 0.6;
/** In percent: less is no move. */
const leastMove = 0.1;
/**
 * In percent, unlike dominantShare and leastCoverage, which are fractions of 1.
 */
const concentratedShare = 50;
/**
 * Compared with a coverage from 0 to 1; exactly 0.75 still counts as too little.
 */
const leastCoverage = 0.75;

/**
 * The checks run from the most to the least telling, and the first that holds wins, so moving one
 * changes which sentence people see. Undefined means that none of them holds.
 */
export function headlineOf(
  portfolio: Portfolio,
  { coverage, incomplete }: Completeness,
  today: PortfolioChange,
): Headline | undefined {
  // Sorted by the size of the profit whatever its sign, so the first one is the biggest mover,
  // even if it lost.
  const earnings = earningsOf(portfolio.holdings);
  const [first] = earnings;
  // Absolute sizes keep gains and losses from cancelling out: profits of 70 and -30 make 100
  // moved, of which the first has 0.7.
  const moved = earnings.reduce((sum, { profit }) => sum + Math.abs(profit), 0);
  // A single earning asset would have the full share every time, so two are needed. Where nothing
  // moved, 0 >= 0 would hold, hence the check of moved.
  if (first && earnings.length > 1 && moved > 0 && Math.abs(first.profit) >= dominantShare * moved) {
    return { kind: 'dominant', holding: first };
  }
  if (today.percent !== null && Math.abs(today.percent) >= leastMove) {
    // Relies on the change being known whenever its percent is.
    return { kind: 'today', profit: today.change!, percent: today.percent };
  }
  // Takes the first holding as the largest without sorting, so the portfolio has to arrive with
  // the most valuable one first.
  const [largest, another] = portfolio.holdings;
  // Whoever has one thing knows that it is all they have.
  const share = another && portfolio.value > 0 ? (largest!.value / portfolio.value) * 100 : 0;
  if (share >= concentratedShare) return { kind: 'concentration', name: largest!.type.name, percent: share };
  // Both are needed: gaps in lots of little worth leave the coverage high and are not worth the
  // headline. A coverage of 0.7 gives 30 percent left out.
  if (incomplete.length > 0 && coverage <= leastCoverage) {
    return { kind: 'incomplete', count: incomplete.length, percent: (1 - coverage) * 100 };
  }
  const { profit, profitPercent, realizedProfit } = portfolio;
  // What was sold earned something, too: the card of profits tells both.
  if (profit !== null && profitPercent !== null && realizedProfit === null)
    return { kind: 'overall', profit, percent: profitPercent };
}

export type HeadlineTone = 'gain' | 'loss' | 'attention';

/**
 * A profit of exactly 0 counts as a gain.
 */
export function headlineTone(headline: Headline): HeadlineTone {
  if (headline.kind === 'concentration' || headline.kind === 'incomplete') return 'attention';
  const profit = headline.kind === 'dominant' ? headline.holding.profit : headline.profit;
  return profit >= 0 ? 'gain' : 'loss';
}

export function headlineText(headline: Headline, money: MoneyWriter, language: AppLanguage): string {
  const t = textsIn[language];
  // False for the kinds that ask for attention as well; their sentences below do not use it.
  const isGain = headlineTone(headline) === 'gain';
  const amountOf = (profit: number, percent: number | null) => {
    // The sign is dropped because the sentence itself says up or down, gain or loss.
    const amount = money.ofRials(Math.abs(profit), { compact: true });
    // A dominant asset may have a known profit without a known percent; then the amount stands
    // alone.
    return percent === null ? amount : `${amount} (${formatPercent(Math.abs(percent), language, 1)})`;
  };
  switch (headline.kind) {
    case 'dominant': {
      const { type, profit, profitPercent } = headline.holding;
      const amount = amountOf(profit, profitPercent);
      return isGain
        ? t(
            `${type.name} بیشترِ سودت را ساخته: ${amount}`,
            `${type.name} drove most of your gain: ${amount}`,
            `${type.name} صنع معظم ربحك: ${amount}`,
          )
        : t(
            `${type.name} بیشترِ زیانت را ساخته: ${amount}`,
            `${type.name} drove most of your loss: ${amount}`,
            `${type.name} صنع معظم خسارتك: ${amount}`,
          );
    }
    case 'today': {
      const amount = amountOf(headline.profit, headline.percent);
      return isGain
        ? t(`امروز ${amount} جلو رفتی`, `You are up ${amount} today`, `ارتفعت اليوم ${amount}`)
        : t(`امروز ${amount} عقب رفتی`, `You are down ${amount} today`, `انخفضت اليوم ${amount}`);
    }
    case 'overall': {
      const amount = amountOf(headline.profit, headline.percent);
      return isGain
        ? t(`روی‌هم ${amount} در سودی`, `You are up ${amount} overall`, `أنت رابح إجمالًا ${amount}`)
        : t(`روی‌هم ${amount} در زیانی`, `You are down ${amount} overall`, `أنت خاسر إجمالًا ${amount}`);
    }
    case 'concentration': {
      const share = formatPercent(headline.percent, language);
      return t(
        `${share} سبدت فقط ${headline.name} است`,
        `${share} of your portfolio is just ${headline.name}`,
        `${share} من محفظتك هو ${headline.name} فقط`,
      );
    }
    case 'incomplete': {
      const { count } = headline;
      const share = formatPercent(headline.percent, language);
      return t(
        `${count} دارایی عدد ندارند؛ ${share} سبدت در محاسبه نمی‌آید`,
        `${count} assets have no figures; ${share} of the portfolio is left out`,
        `${count} أصول بلا أرقام؛ ${share} من المحفظة خارج الحساب`,
      );
    }
  }
}
