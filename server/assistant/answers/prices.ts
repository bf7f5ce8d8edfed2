// What things of the market cost: now, at another time, and how far that moved.
import { quantityText } from '#core/model/assets/quantity.ts';
import { dayNumber, startOfDay } from '#core/model/day-number.ts';
import { formatPercent } from '#core/model/format.ts';
import type { AppLanguage } from '#core/model/language.ts';
import { assets as market } from '#server/features/market/assets.ts';
import { quoteOf } from '#server/features/market/prices.ts';
import { findType } from '#server/features/market/types.ts';
import { typeName } from '../books/owned.ts';
import { formRows, type Tell } from '../form.ts';
import { dayOf, listed, unknown, yesOrNo } from '../say.ts';
import { type Period, periodAround } from '../slots/calendar.ts';
import { nearestSum } from '../slots/money.ts';
import { soldOf } from './assets.ts';

/**
 * Priced when the question names nothing. Their order matters: the first one that has a price also
 * supplies the answer's facts.
 */
const usual = ['usd_market', 'eur_market', 'gold_18k', 'coin_emami'];
/**
 * Looked up only when a question is answered, so a code absent from the market list would throw
 * then, not at load.
 */
const idOf = (code: string) => market.find((one) => one.code === code)!.id;

/**
 * How many times the unit price a lone sum must exceed to be converted instead of held against the
 * price: at a price of 100, 501 is converted and 500 is not.
 */
const farAbove = 5;

const howMany = /چند|چن(?=\s?تا)|how m(?:any|uch)|(?<!\p{L})[وب]?كم(?!\p{L})|شكد|قديش/iu;
/**
 * Overrules `howMany`: a question with both kinds of word is about a price being reached.
 */
const reaches = /(?<!\p{L})(?:رس(?:ید|ه)\p{L}*|می\u200c?رس\p{L}*|reach\p{L}*|hit|وصل\p{L}*)(?!\p{L})/iu;

/** In percent, as far as it is shown. */
const least = 0.05;

/** "پارسال دلار چند بود": on this day of last year. */
function dayLike({ kind, from, to, day }: Period, now: number, language: AppLanguage): number {
  // A feast has the weeks before it, too.
  if (kind === 'span' || kind === 'day') return +(day ?? from);
  // Days gone by in the current period of the same kind. On the 20th of a month that is 19, which
  // leads to the 20th of the month asked about.
  const passed = dayNumber(now) - dayNumber(periodAround(now, kind, language).from);
  // `to` is the first day after the period, so a shorter one stops at its last day: 30 days passed
  // in a 30-day month would otherwise land in the next.
  return Math.min(+startOfDay(from, passed), +startOfDay(to, -1));
}

const price: Tell = (asked) => {
  const { basis, form, slots } = asked;
  const { t, money, language, now, db, owner } = basis;
  const sold = soldOf(asked);
  if (sold) return sold;
  // "How much are 850 dollars?"
  const { foreign } = slots.money() ?? {};
  const said = foreign ? [foreign.called] : slots.all('what', 'what2');
  const named = said.flatMap((one) => slots.named(one, 'asset').map(({ id }) => id));
  // Words that name no known asset leave this empty, so they end in `unknown` and not in the usual
  // prices.
  const ids = said.length > 0 ? [...new Set(named)] : usual.map(idOf);
  const links = [{ title: t('نمای بازار', 'Market view', 'عرض السوق'), route: '/app/price-board' }];
  const period = slots.period() ?? slots.period('when2');
  // A period still running is measured from its start; one yet to come fails the next check and is
  // told as now.
  const then = period && (+period.to <= now ? dayLike(period, now, language) : +period.from);
  const isThen = then !== undefined && dayNumber(then) < dayNumber(now);
  const rows = ids.flatMap((id) => {
    const type = findType(db, owner, id);
    const { currentPrice: rials, change24hPct = 0 } = type ? quoteOf(type.pricing, now) : {};
    if (!type || !rials) return [];
    // No price is asked for from before the type had one; the answer then names this later day,
    // not the one asked about.
    const since = isThen ? Math.max(then, type.pricedSince) : undefined;
    const before = since && type.pricing(since);
    // From 100 to 120 gives 20. Without an earlier price the change of the last 24 hours stands
    // in.
    const change = before ? (rials / before - 1) * 100 : change24hPct;
    return { id, name: typeName(basis, id), rials, before, since, change };
  });
  const [first, ...others] = rows;
  // "فروش طلا چند شد" is no price, but what came in.
  const earned = first ? undefined : asked.answerAs('earned.sum');
  if (earned?.facts?.rials) return earned;
  if (!first) return { ...unknown(basis, said.join(' ')), links };
  // One count multiplies each row, and the first row's sum in the facts.
  const count = slots.grams() ?? slots.count() ?? foreign?.count ?? 1;
  const percentOf = (change: number) => formatPercent(Math.abs(change), language, 1);
  const lines = rows.map(({ name, rials, before, change, since }) => {
    // Shadows the timestamp `now`: within this callback it is the price as text.
    const now = money.ofRials(rials * count);
    const moved =
      Math.abs(change) < least
        ? ''
        : change > 0
          ? t(`${percentOf(change)} گران‌تر`, `up ${percentOf(change)}`, `ارتفع ${percentOf(change)}`)
          : t(`${percentOf(change)} ارزان‌تر`, `down ${percentOf(change)}`, `انخفض ${percentOf(change)}`);
    const many = slots.grams() ? quantityText(count, { unit: 'gram', decimals: 4 }, language) : count;
    const of = count === 1 ? name : `${t(`${many} ${name}`, `${many} × ${name}`, `${many} ${name}`)}`;
    if (before && since) {
      const [at, day] = [money.ofRials(before * count), dayOf(basis, new Date(since))];
      return t(
        `${of}: ${day} ${at} بود، الان ${now}${moved && `؛ ${moved}`}`,
        `${of}: ${at} on ${day}, now ${now}${moved && `, ${moved}`}`,
        `${of}: كان ${at} في ${day}، والآن ${now}${moved && `؛ ${moved}`}`,
      );
    }
    const since24 = moved && t(` (از دیروز ${moved})`, ` (${moved} since yesterday)`, ` (${moved} منذ أمس)`);
    return `${of}: ${now}${since24}`;
  });
  // "به ۱۶۰ رسید؟"
  const wanted = slots.money();
  const sum = wanted?.rials ? nearestSum(wanted, first.rials) : undefined;
  // "What are 15 million in euros?", "how many grams for 20 million?" ask for no price that was reached.
  const isOfCount = howMany.test(asked.text) && !reaches.test(asked.text);
  // Size alone decides only when a single asset is priced; a "how many" wording converts whatever
  // the size, by the first asset.
  if (sum && (isOfCount || (sum > farAbove * first.rials && others.length === 0))) {
    // `it.in` answers as a follow-up and carries the facts of the previous answer. Dropping the
    // flag and replacing the facts makes this a question of its own.
    const { isReckoned: _, ...converted } = asked.answerAs('it.in', slots.marks);
    return { ...converted, facts: { rials: sum }, links };
  }
  // Held against the price of one unit, whatever the count; undefined means no sum was named, and
  // then no yes or no is said.
  const reached = sum === undefined ? undefined : sum <= first.rials;
  const head = reached === undefined ? '' : `${yesOrNo(basis, reached)}. `;
  return {
    text: others.length === 0 ? `${head}${lines[0]}.` : listed(lines),
    facts: {
      rials: ((form === 'price.then' && first.before) || first.rials) * count,
      yes: reached ?? first.change > 0,
      rows: rows.map(({ id, name, rials }) => ({ kind: 'asset', id, name, rials })),
    },
    links,
  };
};

export const priceForms = formRows('price.now price.then price.change', {
  ...{ tell: price, key: 'price_of', uses: ['what'], source: 'get_market_prices' },
  label: ['قیمت‌های بازار', 'Market prices', 'أسعار السوق'],
});
