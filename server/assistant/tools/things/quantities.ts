// "۱۰۰ دلار چند تومنه؟", "۵ گرم طلا بفروشم چقدر میشه؟", "با ۵ میلیون چقدر طلا میشه خرید؟": so much of what has a price.
import { quantityText } from '#core/model/assets/quantity.ts';
import { costOf } from '#core/model/property-worth.ts';
import { AssetType } from '#core/model/records/asset-type.ts';
import { Property } from '#core/model/records/property.ts';
import { tradedName } from '#core/model/traded-names.ts';
import { belongings } from '#server/features/market/portfolio.ts';
import { quoteOf } from '#server/features/market/prices.ts';
import { findType, sentType } from '#server/features/market/types.ts';
import { namesOf } from '../../household.ts';
import { countedName } from '../../owning/estate.ts';
import type { Question } from '../../question.ts';
import { levelOf } from '../price-reached.ts';
import type { Saying } from './asked.ts';
import { heldOn } from './purse.ts';
import { type Fact, type Found, namedHere, saidWith } from './thing.ts';

/** Foreign money is an amount, and what it is called stands within. */
function foreignAsset({ basis, reading: { words, amounts } }: Question): string | undefined {
  const [amount] = amounts;
  // Goes on only for an amount whose rials are null, which is how foreign money arrives here.
  // Without any amount the comparison is with undefined, and it returns as well.
  if (amount?.rials !== null) return;
  const names = namesOf(basis);
  // Each word inside the amount is looked up by itself, and the first one that names an asset
  // decides.
  return words
    .slice(amount.from, amount.to)
    .flatMap(({ word }) => names.pieceAt([word], 0, 1)?.named ?? [])
    .find(({ kind }) => kind === 'asset')?.id;
}

/** "اگه طلا بشه گرمی ۱۵ میلیون طلاهامون چقدر میشه": what is held at another price. */
export function findAtPrice(question: Question, sayings: readonly Saying[]): Found | undefined {
  const { basis, reading } = question;
  const { t, money, language, db, owner, now } = basis;
  const [amount, ...others] = reading.amounts;
  const { ids, pieces } = namedHere(question, 'asset');
  // A question that also speaks of having bought is about the past, so it isn't taken as a
  // supposed price.
  const isIf = saidWith(sayings, 'if', 'arrives').length > 0 && saidWith(sayings, 'bought').length === 0;
  // "دلار بشه ۱۶۰": thousands of a dollar, and millions of a coin.
  const [bare, ...counts] = reading.counts;
  // A full amount comes first; otherwise a bare number without a unit will do, but not 1, which is
  // no price.
  const figure = amount ?? (bare?.unit === '' && bare.value > 1 ? bare : undefined);
  // There must be a single number. With an amount and a count together it would be unclear which
  // of them is the price.
  const isOne = others.length + counts.length === 0 && !(amount && bare);
  if (!figure || !isOne || !isIf || ids.size === 0) return;
  // Exactly one holding may match, since one price can't be applied to two kinds of things.
  const [held, ...more] = belongings(db, owner, now)
    .portfolioAt(now)
    .holdings.filter(({ typeId, quantity }) => ids.has(typeId) && quantity > 0);
  const type = held && more.length === 0 ? findType(db, owner, held.typeId) : undefined;
  if (!held || !type) return;
  const { name, unit } = AssetType.read(sentType(type));
  const title = tradedName(name, language);
  // Today's price of one unit goes along as the measure by which a bare number can be read.
  const price = levelOf(figure, held.value / held.quantity);
  if (!price) return;
  // The gain is measured against today's value and not against the cost: 4 units worth 400 now, at
  // a price of 130 each, come to 520, a gain of 120.
  const [much, sum, gain] = [
    quantityText(held.quantity, { unit: unit ?? '', decimals: 3 }, language),
    money.ofRials(held.quantity * price),
    money.ofRials(held.quantity * price - held.value, { signed: true }),
  ];
  const tell = () =>
    t(
      `${much} «${title}» آن وقت ${sum} می‌ارزد (${gain}).`,
      `${much} of “${title}” would then be worth ${sum} (${gain}).`,
      `${much} من «${title}» سيساوي عندها ${sum} (${gain}).`,
    );
  return {
    things: [
      {
        title,
        route: '/app/daraei',
        facts: [['sum/worthIt/profit ?if ?arrives ?perUnit ?sum ?worthIt ?profit ?own ?price ?came ?may', tell]],
      },
    ],
    source: 'list_assets',
    said: [figure, ...pieces],
  };
}

/** "ماشینو ۴۵۰ بفروشم سود کردم؟": held against what it cost. */
export function findSoldAt(question: Question): Found | undefined {
  const { basis, reading } = question;
  const { t, money, recordsOf, rates, db, owner, now } = basis;
  const { ids, pieces } = namedHere(question, 'belonging');
  const [amount, ...amounts] = reading.amounts;
  const [count, ...counts] = reading.counts;
  // Nobody sells a car for 500 thousand.
  const rials = amount ? (amount.unclear.at(-1) ?? amount.rials) : count?.unit === '' ? count.value * 1e7 : null;
  // Zero is rejected together with a missing price, and so are a second number and anything but
  // one belonging. A bare 450 has become 4.5 billion rials by now.
  if (!rials || ids.size !== 1 || amounts.length + counts.length > 0 || (amount && count)) return;
  const property = recordsOf('property', Property).find(({ id }) => ids.has(id));
  const holding = belongings(db, owner, now)
    .portfolioAt(now)
    .holdings.find(({ typeId }) => ids.has(typeId));
  // A property's cost is kept in its own currency and has to be converted first, while the cost of
  // a holding is used as it is. The property wins if both are found.
  const cost = property ? rates.inRials(costOf(property), property.currencyId) : holding?.cost;
  // With no known cost there is nothing to compare with, and a cost of 0 is treated the same way.
  if (!cost) return;
  // The difference is absolute, as the sentence says whether it is more or less: 450 against a
  // cost of 400 gives 50 more. An equal price counts as "more", by zero.
  const [sum, paid, gain] = [rials, cost, Math.abs(rials - cost)].map((one) => money.ofRials(one));
  const tell = () =>
    rials >= cost
      ? t(
          `با ${sum}، ${gain} بیشتر از قیمت خرید (${paid}) می‌گیری.`,
          `At ${sum} you get ${gain} more than you paid (${paid}).`,
          `بسعر ${sum} تحصل على ${gain} أكثر مما دفعت (${paid}).`,
        )
      : t(
          `با ${sum}، ${gain} کمتر از قیمت خرید (${paid}) می‌گیری.`,
          `At ${sum} you get ${gain} less than you paid (${paid}).`,
          `بسعر ${sum} تحصل على ${gain} أقل مما دفعت (${paid}).`,
        );
  return {
    things: [
      {
        title: property?.title ?? pieces[0]?.said ?? '',
        route: property ? `/app/property/${encodeURIComponent(property.id)}` : '/app/daraei',
        facts: [['profit ?if ?may ?sold ?sum ?can ?profit', tell]],
      },
    ],
    source: 'list_assets',
    said: [...reading.amounts, ...reading.counts, ...pieces],
  };
}

/**
 * Answers in either direction: what a quantity is worth at the current price, or how much a sum of
 * money buys. The sum may be stated in the question or come from heldOn when only an account,
 * savings or a sale is mentioned.
 */
export function findQuantity(question: Question, sayings: readonly Saying[]): Found | undefined {
  const { basis, reading } = question;
  const { t, money, language, db, owner, now } = basis;
  const [count, ...counts] = reading.counts;
  const [amount, ...amounts] = reading.amounts;
  const [piece, ...pieces] = reading.pieces;
  const named = piece?.named.find(({ kind }) => kind === 'asset')?.id;
  // The currency inside the amount goes first, because in "100 dollars" the asset is part of the
  // amount and needn't be a piece of its own.
  const id = foreignAsset(question) ?? named;
  // More than one count, amount or piece leaves the type undefined, which ends the search at the
  // check below.
  const type = id && counts.length + amounts.length + pieces.length === 0 ? findType(db, owner, id) : undefined;
  const price = type && quoteOf(type.pricing, now).currentPrice;
  // "۸۵۰ دلار چند خریده بودیم" asks what was paid for them.
  const isOver = /(?<!\p{L})خرید(?:یم|م|ی|ه)(?!\p{L})|(?<!\p{L})خرید\S* چند بود/u.test(reading.text);
  const isOwned = isOver || saidWith(sayings, 'paid', 'own', 'last').length > 0;
  // "با پس‌اندازمون چند تا سکه میشه خرید"
  const held = count || amount || saidWith(sayings, 'can').length === 0 ? undefined : heldOn(question, sayings);
  // Needs a type with a price and one figure to start from. A count and an amount together are
  // turned away, and so is a question about what is owned or was paid, because today's price
  // doesn't answer that.
  if (!type || !price || !(count || amount || held) || (count && amount) || isOwned) return;
  const { name, unit, category } = AssetType.read(sentType(type));
  const title = tradedName(name, language);
  const ofType = { name: title, unit: unit ?? '', category };
  // "۸۵۰ دلار آمریکا" is called so by everybody.
  const counted = (quantity: number) => {
    const text = countedName(basis, ofType, quantity);
    return category === 'arz' ? text.replace(/[«»“”]/g, '') : text;
  };
  // Money that is held goes first, then the last of the unclear readings of the amount, then its
  // plain value. Foreign money has no rials and gives 0, which sends it to the other branch of
  // `tell`.
  const rials = held?.rials ?? (amount?.rials ? (amount.unclear.at(-1) ?? amount.rials) : 0);
  // For foreign money the figure of the amount is the quantity: in "100 dollars" it is 100.
  const quantity = count?.value ?? amount?.figure ?? 0;
  const tell = () => {
    // At a price of 50, a sum of 1000 buys 20 units; without a sum, 3 units are worth 150. The
    // price was checked above, so it can't be zero in the division.
    if (rials > 0) {
      const [sum, much] = [money.ofRials(rials), counted(rials / price)];
      return t(`با ${sum} الان ${much} می‌شود خرید.`, `${sum} buys ${much} now.`, `يشتري ${sum} الآن ${much}.`);
    }
    const [much, sum] = [counted(quantity), money.ofRials(quantity * price)];
    return t(`${much} الان ${sum} می‌ارزد.`, `${much} is worth ${sum} now.`, `${much} يساوي الآن ${sum}.`);
  };
  const facts: readonly Fact[] = [
    [
      'sum/price/worthIt/howMany/amount ?sum ?price ?worthIt ?if ?can ?may ?sold ?arrives ?came ?got ?bought ?howMany ?amount ?took !when',
      tell,
    ],
  ];
  return {
    things: [{ title, route: '/app/price-board', facts }],
    source: 'get_market_prices',
    said: [...reading.counts, ...reading.amounts, ...reading.pieces, ...(held?.said ?? [])],
  };
}
