// "۱۰۰ دلار چند تومنه؟", "۵ گرم طلا بفروشم چقدر میشه؟", "با ۵ میلیون چقدر طلا میشه خرید؟": so much of what has a price.
import { quantityText } from '#core/model/assets/quantity.ts';
import { AssetType } from '#core/model/records/asset-type.ts';
import { tradedName } from '#core/model/traded-names.ts';
import { quoteOf } from '#server/features/market/prices.ts';
import { findType, sentType } from '#server/features/market/types.ts';
import { namesOf } from '../../household.ts';
import type { Question } from '../../question.ts';
import type { Saying } from './asked.ts';
import { heldOn } from './purse.ts';
import { type Fact, type Found, saidWith } from './thing.ts';

/** Foreign money is an amount, and what it is called stands within. */
function foreignAsset({ basis, reading: { words, amounts } }: Question): string | undefined {
  const [amount] = amounts;
  if (amount?.rials !== null) return;
  const names = namesOf(basis);
  return words
    .slice(amount.from, amount.to)
    .flatMap(({ word }) => names.pieceAt([word], 0, 1)?.named ?? [])
    .find(({ kind }) => kind === 'asset')?.id;
}

export function findQuantity(question: Question, sayings: readonly Saying[]): Found | undefined {
  const { basis, reading } = question;
  const { t, money, language, db, owner, now } = basis;
  const [count, ...counts] = reading.counts;
  const [amount, ...amounts] = reading.amounts;
  const [piece, ...pieces] = reading.pieces;
  const named = piece?.named.find(({ kind }) => kind === 'asset')?.id;
  const id = foreignAsset(question) ?? named;
  const type = id && counts.length + amounts.length + pieces.length === 0 ? findType(db, owner, id) : undefined;
  const price = type && quoteOf(type.pricing, now).currentPrice;
  const isOwned = saidWith(sayings, 'paid', 'own', 'last').length > 0;
  // "با پس‌اندازمون چند تا سکه میشه خرید"
  const held = count || amount || saidWith(sayings, 'can').length === 0 ? undefined : heldOn(question, sayings);
  if (!type || !price || !(count || amount || held) || (count && amount) || isOwned) return;
  const { name, unit } = AssetType.read(sentType(type));
  const title = tradedName(name, language);
  const ofUnit = (quantity: number) => quantityText(quantity, { unit: unit ?? '', decimals: 3 }, language);
  const rials = held?.rials ?? (amount?.rials ? (amount.unclear.at(-1) ?? amount.rials) : 0);
  const quantity = count?.value ?? amount?.figure ?? 0;
  const tell = () => {
    if (rials > 0) {
      const [sum, much] = [money.ofRials(rials), ofUnit(rials / price)];
      return t(
        `با ${sum} الان ${much} «${title}» می‌شود خرید.`,
        `${sum} buys ${much} of “${title}” now.`,
        `يشتري ${sum} الآن ${much} من «${title}».`,
      );
    }
    const [much, sum] = [ofUnit(quantity), money.ofRials(quantity * price)];
    return t(
      `${much} «${title}» الان ${sum} می‌ارزد.`,
      `${much} of “${title}” is worth ${sum} now.`,
      `${much} من «${title}» يساوي الآن ${sum}.`,
    );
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
