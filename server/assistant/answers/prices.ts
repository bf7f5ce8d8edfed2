// What things of the market cost: now, at another time, and how far that moved.
import { quantityText } from '#core/model/assets/quantity.ts';
import { dayNumber, startOfDay } from '#core/model/day-number.ts';
import { formatPercent } from '#core/model/format.ts';
import type { AppLanguage } from '#core/model/language.ts';
import { assets as market } from '#server/features/market/assets.ts';
import { quoteOf } from '#server/features/market/prices.ts';
import { findType } from '#server/features/market/types.ts';
import { typeName } from '../books/owned.ts';
import { formRows, type SlotName, type Tell } from '../form.ts';
import { dayOf, listed, unknown, yesOrNo } from '../say.ts';
import { type Period, periodAround } from '../slots/calendar.ts';
import { nearestSum } from '../slots/money.ts';

const usual = ['usd_market', 'eur_market', 'gold_18k', 'coin_emami'];
const idOf = (code: string) => market.find((one) => one.code === code)!.id;

const farAbove = 5;

/** In percent, as far as it is shown. */
const least = 0.05;

/** "پارسال دلار چند بود": on this day of last year. */
function dayLike({ kind, from, to, day }: Period, now: number, language: AppLanguage): number {
  // A feast has the weeks before it, too.
  if (kind === 'span' || kind === 'day') return +(day ?? from);
  const passed = dayNumber(now) - dayNumber(periodAround(now, kind, language).from);
  return Math.min(+startOfDay(from, passed), +startOfDay(to, -1));
}

const price: Tell = (asked) => {
  const { basis, form, slots } = asked;
  const { t, money, language, now, db, owner } = basis;
  // "How much are 850 dollars?"
  const { foreign } = slots.money() ?? {};
  const said = foreign ? [foreign.called] : slots.all('what', 'what2');
  const ids =
    said.length > 0
      ? [...new Set(said.flatMap((one) => slots.named(one, 'asset').map(({ id }) => id)))]
      : usual.map(idOf);
  const links = [{ title: t('نمای بازار', 'Market view', 'عرض السوق'), route: '/app/price-board' }];
  const period = slots.period() ?? slots.period('when2');
  const then = period && (+period.to <= now ? dayLike(period, now, language) : +period.from);
  const isThen = then !== undefined && dayNumber(then) < dayNumber(now);
  const rows = ids.flatMap((id) => {
    const type = findType(db, owner, id);
    const { currentPrice, change24hPct = 0 } = type ? quoteOf(type.pricing, now) : {};
    if (!type || !currentPrice) return [];
    const before = isThen ? type.pricing(Math.max(then, type.pricedSince)) : undefined;
    const change = before ? (currentPrice / before - 1) * 100 : change24hPct;
    return {
      id,
      name: typeName(basis, id),
      rials: currentPrice,
      before,
      change,
      since: isThen && then < type.pricedSince ? type.pricedSince : then,
    };
  });
  const [first, ...others] = rows;
  if (!first) return { ...unknown(basis, said.join(' ')), links };
  const count = slots.grams() ?? slots.count() ?? foreign?.count ?? 1;
  const percentOf = (change: number) => formatPercent(Math.abs(change), language, 1);
  const lines = rows.map(({ name, rials, before, change, since }) => {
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
  // "What are 15 million in euros?" asks for no price that was reached.
  if (sum && sum > farAbove * first.rials && others.length === 0) {
    const { isReckoned: _, ...converted } = asked.answerAs('it.in', slots.marks);
    return { ...converted, facts: { rials: sum }, links };
  }
  const reached = sum === undefined ? undefined : sum <= first.rials;
  const head = reached === undefined ? '' : `${yesOrNo(basis, reached)}. `;
  const isPast = form === 'price.then' && first.before !== undefined;
  return {
    text: others.length === 0 ? `${head}${lines[0]}.` : listed(lines),
    facts: {
      ...{
        rials: (isPast ? first.before! : first.rials) * count,
        ...(reached !== undefined ? { yes: reached } : { yes: first.change > 0 }),
      },
      rows: rows.map(({ id, name, rials }) => ({ kind: 'asset', id, name, rials })),
    },
    links,
  };
};

const uses: readonly SlotName[] = ['what'];

export const priceForms = formRows('price.now price.then price.change', {
  ...{ tell: price, key: 'price_of', uses, source: 'get_market_prices' },
  label: ['قیمت‌های بازار', 'Market prices', 'أسعار السوق'],
});
