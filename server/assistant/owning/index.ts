// Whoever asks about gold, coins, dollars, a car or a home gets an answer, whatever else they tell beside it.

import type { Basis } from '#server/features/plan/basis.ts';
import { together } from '../follow-up.ts';
import { isAccount, type Reading } from '../reading.ts';
import type { Answer } from '../tool.ts';
import { watchIn } from '../tools/deeds/watch.ts';
import { isAskedIn } from '../words/asking.ts';
import { chart, hindsight, instead, inUnit, ranked, ratio } from './compared.ts';
import { isDeal, propose } from './deals.ts';
import { type Thing, thingOf } from './estate.ts';
import { isPricedForGoal } from './for-goal.ts';
import { type Frame, frameOf, goingOn } from './frame.ts';
import { history } from './history.ts';
import { contract, rent } from './letting.ts';
import {
  buys,
  change,
  distance,
  grows,
  mithqal,
  opinion,
  peak,
  premium,
  price,
  priceTime,
  wageBuys,
} from './market.ts';
import { affords, brings, covers, liquid, value } from './selling.ts';
import { shifted } from './supposed.ts';
import type { Tell } from './told.ts';
import { earlier, lasts, total, withCash } from './totals.ts';
import { unrecorded } from './unrecorded.ts';
import { upkeepOf } from './upkeep.ts';
import { area, cost, fees, gain, heldThen, list, soldGain, swapped, whenBought, worth, writeWorth } from './worth.ts';

/** Who tells it, and as which intent the office counts it. */
const tells: Readonly<Record<string, readonly [tell: Tell, intent: string]>> = {
  area: [area, 'thing'],
  contract: [contract, 'thing'],
  rent: [rent, 'thing'],
  opinion: [opinion, 'thing'],
  covers: [covers, 'thing'],
  brings: [brings, 'thing'],
  soldGain: [soldGain, 'thing'],
  change: [change, 'thing'],
  gain: [gain, 'thing'],
  fees: [fees, 'holding'],
  setWorth: [writeWorth, 'edit_record'],
  premium: [premium, 'price_of'],
  buys: [buys, 'thing'],
  priceTime: [priceTime, 'price_of'],
  lasts: [lasts, 'reserve'],
  shifted: [shifted, 'thing'],
  inUnit: [inUnit, 'everything'],
  chart: [chart, 'price_of'],
  history: [history, 'thing'],
  ratio: [ratio, 'price_of'],
  distance: [distance, 'price_of'],
  peak: [peak, 'price_of'],
  wageBuys: [wageBuys, 'thing'],
  dearer: [worth, 'holding'],
  heldThen: [heldThen, 'holding'],
  mithqal: [mithqal, 'price_of'],
  grows: [grows, 'thing'],
  liquid: [liquid, 'assets'],
  hindsight: [hindsight, 'price_of'],
  swapped: [swapped, 'sell_asset'],
  affords: [affords, 'thing'],
  value: [value, 'thing'],
  ranked: [ranked, 'best_asset'],
  whenCost: [whenBought, 'thing'],
  cost: [cost, 'thing'],
  total: [total, 'everything'],
  earlier: [earlier, 'net_worth'],
  withCash: [withCash, 'everything'],
  listed: [list, 'assets'],
  shares: [worth, 'holding'],
  instead: [instead, 'price_of'],
  worth: [worth, 'holding'],
  price: [price, 'price_of'],
};
/** Where nothing else is told beside them, others know the same. */
const plain = new Set(['whenCost', 'cost', 'total', 'earlier', 'worth', 'price', 'value']);

/** Nothing of it is about what is owned. */
const ofOthers = new Set('spending income budget remind alert note goal delete withdrawn'.split(' '));
const isOfOthers = ({ heard }: Reading) => heard.some(({ marks }) => marks.some((mark) => ofOthers.has(mark)));

const kindOf = (basis: Basis) => (id: string) => {
  const thing = thingOf(basis, id);
  return thing && (thing.isTraded ? 'traded' : thing.category === 'khodro' ? 'car' : 'fixed');
};

export interface Owning {
  /** Undefined where another intent knows it, once it is told in plain words. */
  readonly answer?: Answer;
  readonly plainly?: string;
  readonly intent: string;
  /** Nobody else knows it better. */
  readonly isSure: boolean;
  /** It goes on with what was said before. */
  readonly isFurther?: boolean;
  readonly isPlain?: boolean;
}

/** What was said last in this conversation, the oldest first, and as what it was understood. */
export interface Before {
  readonly before: readonly Reading[];
  readonly intent: string;
}

/** Foreign money tells how much was traded, and its price takes no place of that. */
function corrected(first: Reading, next: Reading, now: number, language: Basis['language']): Reading {
  const both = together(first, next, now, language);
  const isForeign = ({ rials }: Reading['amounts'][number]) => rials === null;
  const isLost = next.amounts.length > 0 && !next.amounts.some(isForeign);
  return isLost ? { ...both, amounts: [...first.amounts.filter(isForeign), ...both.amounts] } : both;
}

const mostWords = 8;
const deals = new Set(['buy_asset', 'sell_asset']);

function dealOf(basis: Basis, frame: Frame): Omit<Owning, 'isSure'> | undefined {
  const deal = isDeal(frame);
  const [subject] = frame.subjects;
  const thing = deal && thingOf(basis, subject?.ids[0] ?? '');
  const isSale = deal === 'sale';
  return thing && { answer: propose(basis, frame, thing, isSale), intent: isSale ? 'sell_asset' : 'buy_asset' };
}

/** "نه ببخشید ۳۵۰ تا بود", "از کارت خونه دادم" */
const isAdjusting = (reading: Reading): boolean =>
  reading.words.length <= mostWords &&
  !isAskedIn(reading.text) &&
  !isOfOthers(reading) &&
  reading.pieces.every((piece) => isAccount(reading, piece));

/** Intents whose questions go on here. */
const ofOwned = new Set(
  'thing price_of prices holding belonging_worth assets best_asset everything net_worth buy_asset sell_asset'.split(
    ' ',
  ),
);
/** Who says them speaks of another thing than a price, and means it. */
const anew = ['own', 'price', 'rose', 'sell', 'covers', 'opinion', 'gain', 'half'];

/** "از پارسال چقدر خرج طلا کردیم" is about what was spent. */
const ofPrices = new Set(['worth', 'price', 'value', 'buys', 'total', 'listed', 'cost', 'change']);
const asks =
  'howMuch asked gain rose when worth price quantity covers own sell half list opinion share now spending'.split(' ');
/** How something is done in the app, and what stays as it is. */
const others = ['howTo', 'alerts', 'untouched', 'pawned'];
const besides = ['loans', 'debts', 'service'];
const deeds = ['sold', 'bought', 'took'];

/** "دو سکه‌ای که داریم": those of which there are two. */
function countedIn({ counts }: Frame, all: readonly Thing[]): readonly Thing[] {
  const [count, ...others] = counts.filter(({ unit }) => unit === '' || unit === 'تا');
  const counted = others.length === 0 ? all.filter(({ quantity }) => quantity === count?.value) : [];
  return counted.length === 1 ? counted : all;
}

export function answerOwning(basis: Basis, reading: Reading, said: Before): Owning | undefined {
  const known = answerKnown(basis, reading, said);
  if (known) return known;
  const answer = unrecorded(basis, frameOf(basis, reading, kindOf(basis)));
  return answer && { answer, intent: 'thing', isSure: false };
}

function answerKnown(basis: Basis, reading: Reading, { before, intent }: Before): Owning | undefined {
  const { now, language } = basis;
  const frameFor = (one: Reading) => frameOf(basis, one, kindOf(basis));
  const own = frameFor(reading);
  // Other languages are heard word by word elsewhere, and here only where that was in vain.
  const isSure = reading.language === 'fa';
  // "إذا صعد الدولار فوق 160 خبرني" waits for a price.
  if (others.some((sign) => own.signs.has(sign)) || watchIn(reading)) return;
  const deal = dealOf(basis, own);
  if (deal) return { ...deal, isSure: isSure || deal.answer?.action !== undefined };
  const isOfDeal = deals.has(intent) && !own.want && !deeds.some((sign) => own.signs.has(sign));
  if (isOfDeal && isAdjusting(reading)) {
    const both = dealOf(
      basis,
      frameFor([...before, reading].reduce((all, next) => corrected(all, next, now, language))),
    );
    if (both) return { ...both, isFurther: true, isSure: isSure || both.answer?.action !== undefined };
  }
  // What was sold second-hand stands nowhere among the belongings: "لپ‌تاپو گذاشتم دیوار رفت ۱۴ م".
  if (own.want === 'paidByTenant') return { plainly: reading.text, intent: 'record_income', isSure };
  if (own.want === 'soldOther')
    return { plainly: reading.text.replace(/گذاشتی?م/u, 'فروختم'), intent: 'record_income', isSure };
  const isOpen = before.length > 0 && ofOwned.has(intent) && !own.signs.has('wealth');
  // "دیگه هدفشم ببند" asks for nothing of it.
  const isAsking = own.subjects.length + reading.times.length > 0 || asks.some((sign) => own.signs.has(sign));
  const isFurther =
    isOpen && isAsking && reading.words.length <= mostWords && (own.want === undefined || own.subjects.length === 0);
  const frame = isFurther ? before.map(frameFor).reduceRight(goingOn, own) : own;
  const { want = '', subjects } = frame;
  if (want === 'upkeep') {
    const found = upkeepOf(basis, frame);
    return found && ('plainly' in found ? { ...found, isSure: true } : { answer: found, intent: 'spent', isSure });
  }
  const [tell, key] = tells[want] ?? [];
  // "سوپرمارکت از ماه پیش جلو زده؟"
  const isOfAll = reading.pieces.length === 0 && !isOfOthers(reading);
  if (want === 'earlier' && !frame.signs.has('wealth') && !isOfAll) return;
  // "ماشین هنوز چند قسط داره", "ماشین چقد تعمیر برده"
  const isOther = isOfOthers(reading) || (want !== 'total' && besides.some((sign) => own.signs.has(sign)));
  if (!tell || !key || (isOther && ofPrices.has(want) && !own.signs.has('wealth'))) return;
  const ids = [...new Set(subjects.flatMap((one) => one.ids))];
  const all = ids.flatMap((id) => thingOf(basis, id) ?? []);
  const answer = tell({ basis, frame, things: want === 'worth' ? countedIn(frame, all) : all });
  if (!answer) return;
  // "متری چنده" and "چند متره" are told elsewhere, too.
  const isAnew = anew.some((sign) => own.signs.has(sign)) || (want === 'value' && reading.pieces.length === 0);
  return {
    answer,
    intent: key,
    isFurther,
    // "چند خریدیم و الان چنده" asks for two figures.
    isPlain:
      !isFurther &&
      !answer.isAsking &&
      plain.has(want) &&
      // "داراییام منهای بدهیام"
      !(want === 'total' && ['wealth', 'minus', 'debts'].every((sign) => frame.signs.has(sign))) &&
      !own.signs.has('fifth') &&
      !isPricedForGoal(reading) &&
      // "سکه‌ها رو کی خریدیم" is about all kinds of them.
      !(ids.length > 1 && (want === 'whenCost' || want === 'cost')) &&
      !(want === 'cost' && own.signs.has('now')),
    isSure: isSure && (!isFurther || isAnew),
  };
}
