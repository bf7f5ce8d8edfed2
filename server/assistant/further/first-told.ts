// "چه روزی بود؟", "از کدوم کارت رفت؟" after the largest payments: asked of the one that the answer named first.
import type { Piece } from '../household.ts';
import { givenAt, goingOnWith, isAnswered, type Spoken } from '../talk.ts';
import type { Road } from './roads.ts';
import { listTold } from './told.ts';

/**
 * Both patterns are anchored at either end, so a sentence that goes on to name something else fits
 * neither. "کی دادیم" is a question for the day here, while "کی داد" is left to asksPayer.
 */
const [asksDay, asksAccount] = [
  /^(?:(?:و|خب)\s)?(?:(?:در|تو|توی|مربوط به|مال)\s)?(?:کدوم|کدام|چه)\s(?:روز|تاریخ)\S*(?:\s(?:بود|بوده|شد|خریدیم|خریدم|دادیم|پرداخت شد\S*|است))?[؟?\s]*$|^(?:(?:و|خب)\s)?کی\s(?:بود|بوده|خریدیم\S*|خریدم\S*|دادیم\S*|پرداخت شد\S*)[؟?\s]*$/u,
  /^(?:(?:و|خب)\s)?(?:از|با)\s(?:کدوم|کدام|چه)\s(?:کارت|حساب)\S*(?:\s\S+){0,2}[؟?\s]*$/u,
];
/** "- شام بیرون: ۲٬۲۱۰٬۰۰۰ تومان، ۹ مهر" */
const line = /^- (.+?): (\p{N}\S* \P{N}+?)[،,] (\p{N}+ .+)$/mu;

/**
 * Anchored at the start only: whatever follows "گران" or "بیشتر" is let through.
 */
const asksDearest = /^(?:(?:و|خب)\s)?(?:کدوم|کدام)\s\S+\s(?:از همه\s)?(?:گرو?ا?ن|بیشتر|پرهزینه)/u;

/**
 * A piece that matched nothing known is compared by its own words, so two unknown ones are the
 * same only if said alike.
 */
const idOf = ({ named, said }: Piece) => named[0]?.id ?? said;
const idsOf = ({ reading }: Spoken) => new Set(reading.pieces.map(idOf));

/** "کدام سفر گران‌تر بود؟" after what the journeys of a year cost, one by one. */
export const dearestTold: Road = (talk, { text, times, pieces }, last) => {
  // A time in the sentence would ask for other sums than those told, and a shared piece shows that
  // the same things are meant.
  const isSame = times.length === 0 && asksDearest.test(text) && pieces.some((piece) => idsOf(last).has(idOf(piece)));
  const lines = isSame && /^spent/.test(last.turn.intent ?? '') ? (listTold(talk)?.lines ?? []) : [];
  // The sort is stable, so of two equal sums the one told first wins. An empty list leaves top
  // undefined, and the sentence goes on to the next road.
  const [top] = lines.toSorted((one, other) => other.rials - one.rials);
  const { t } = talk.listener.basis;
  return (
    top &&
    goingOnWith(last, last.turn.intent, {
      text: t(`${top.text}؛ از همه بیشتر.`, `${top.text}, the most.`, `${top.text}، الأكثر.`),
    })
  );
};

const asksPayer = /^(?:و\s)?(?:کی|چه کسی)\s(?:پول\S*\s)?(?:رو\s|را\s)?(?:داد|داده|حساب کرد|پرداخت کرد|کشید)[؟?\s]*$/u;

/** "کی داد؟" after what was bought: from whose account it went. */
export const paidByWhom: Road = (talk, { text }, last) => {
  if (!asksPayer.test(text) || !/^(?:spent|find|largest|paid_to)/.test(last.turn.intent ?? '')) return;
  // The earlier turns go along here, because this question names no payment itself.
  const outcome = talk.askedAt(talk.turns, 'از کدوم حساب رفت');
  return isAnswered(outcome) && !/^(?:earned|most_used)/.test(outcome.intent ?? '') ? outcome : undefined;
};

export const ofFirstTold: Road = (talk, { text }, last) => {
  const isOfDay = asksDay.test(text);
  if (!/^(?:largest|find)$/.test(last.turn.intent ?? '') || !(isOfDay || asksAccount.test(text))) return;
  const told = givenAt(talk)?.answer?.text ?? '';
  // Takes the first line that fits: "- شام بیرون: ۲٬۲۱۰٬۰۰۰ تومان، ۹ مهر" gives the name "شام
  // بیرون", the sum "۲٬۲۱۰٬۰۰۰ تومان" and the day "۹ مهر". Under another heading nothing is read,
  // and the empty name ends the road.
  const [, name = '', sum = '', day = ''] = /^(?:بزرگ‌ترین|Largest|أكبر|The largest)/u.test(told)
    ? (line.exec(told) ?? [])
    : [];
  if (!name) return;
  const { t } = talk.listener.basis;
  if (isOfDay)
    return goingOnWith(last, 'largest', {
      text: t(`«${name}» ${day} بود: ${sum}.`, `“${name}” was on ${day}: ${sum}.`, `«${name}» كان في ${day}: ${sum}.`),
    });
  // Day and name together point at the one payment, so the question is asked without earlier
  // turns.
  const outcome = talk.askedAt([], `${day} «${name}» از کدام حساب پرداخت شد؟`);
  return isAnswered(outcome) ? { ...outcome, said: [name] } : undefined;
};
