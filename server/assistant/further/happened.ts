// "دادمش با کارت خونه" after a bill, "پنج میلیون داد" after a loan that was only thought of: what was spoken of has happened.
import { asTold } from '../as-told.ts';
import { isAccount, type Reading } from '../reading.ts';
import { givenAt, type Outcome, type Spoken, type Talk } from '../talk.ts';
import { entriesOf } from '../tools/ledger/entries.ts';
import { readFor } from '../understand.ts';
import { isAskedIn } from '../words/asking.ts';
import { openForm } from './open-form.ts';
import { isForm, typed } from './told.ts';

/** "دادمش", "پرداختش کردم", "همونو دادم" */
const paidIt =
  /(?<!\p{L})(?:(?:داد|پرداخت|زد|ریخت|خرید|گرفت)(?:م|یم)ش|(?:پرداخت|واریز)ش\s?کرد(?:م|یم)|(?:همون|همین|اون)(?:و|\sرو)\s(?:داد|پرداخت)(?:م|یم))(?!\p{L})/u;

/**
 * A bare number such as "۷۸۰" is read as a count without a unit, but may well be a price; "۳ کیلو"
 * has a unit and is left out.
 */
const figuresOf = ({ amounts, counts }: Reading) => [...amounts, ...counts.filter(({ unit }) => unit === '')];

/** "دادمش با کارت خونه" after "قبض گاز اومده ۷۸۰ زیاد نیست؟" */
function billPaid(talk: Talk, reading: Reading, last: Spoken): Outcome | undefined {
  const { text, pieces, amounts, counts } = reading;
  // Only an account may be named along with "دادمش": a figure or another thing would make it a
  // payment of its own.
  const isOther = amounts.length + counts.length > 0 || !pieces.every((piece) => isAccount(reading, piece));
  if (isOther || !paidIt.test(text) || isAskedIn(text) || openForm(talk)) return;
  // "یه کفش دیدم ۱ و ۸۰۰، بخرم؟" may have been asked further of.
  const told = [last.turn.question, ...last.turn.before.toReversed()].map((one) => readFor(talk.listener, one));
  // Looks from the last question back to older ones, and stops at the first that names a thing and
  // has exactly one figure. With two figures it would be unclear which was paid.
  const before = told.find((one) => one.pieces.some((piece) => !isAccount(one, piece)) && figuresOf(one).length === 1);
  const thing = before?.pieces.find((piece) => !isAccount(before, piece));
  if (!before || !thing) return;
  const [figure] = figuresOf(before);
  const said = `${typed(before, thing)} ${typed(before, figure!)}`;
  // The verb loses its "it", since the thing now stands in front: "قبض گاز ۷۸۰" and "دادمش با کارت
  // خونه" become "قبض گاز ۷۸۰ دادم با کارت خونه".
  const outcome = talk.askedAt([], `${said} ${text.replace(paidIt, 'دادم')}`);
  return outcome.answer?.action?.type === 'create_transaction' ? { ...outcome, said: [said] } : undefined;
}

/**
 * From "امیر میخواد به برادرش قرض بده" the first group takes "امیر" and the second "برادرش". The
 * giver may be absent, the taker may not.
 */
const lendsTo = /(?<!\p{L})(?:(\S+)\s)?(?:می\s?\u200c?خوا\S+\s)?(?:.*\s)?به\s(\S+)\s(?:.*\s)?قرض(?!\p{L})/u;
const gave = /(?<!\p{L})داد(?:م|یم)?(?!\p{L})/u;

/** "پنج میلیون داد، قرار است آخر بهمن پس بدهد" after "امیر میخواد به برادرش قرض بده" */
function lentNow(talk: Talk, reading: Reading, last: Spoken): Outcome | undefined {
  const { text, amounts, pieces } = reading;
  // One sum and at most accounts beside it: another name could be a different taker.
  const isPlain = amounts.length === 1 && pieces.every((piece) => isAccount(reading, piece));
  // A sentence that says "قرض" itself needs nothing filled in from the question before.
  if (!isPlain || !gave.test(text) || isAskedIn(text) || /قرض/u.test(text) || openForm(talk)) return;
  const [, giver = '', taker] = lendsTo.exec(last.turn.question) ?? [];
  if (!taker) return;
  // Puts the taker before the verb and the giver at the front: "پنج میلیون داد" becomes "امیر پنج
  // میلیون به برادرش قرض داد". What follows, such as the day of paying back, stays as it was said.
  const outcome = talk.askedAt([], text.replace(gave, (verb) => `به ${taker} قرض ${verb}`).replace(/^/u, `${giver} `));
  return isForm(outcome) ? { ...outcome, said: [last.turn.question] } : undefined;
}

const asMuch = /(?<!\p{L})(?:همین|همون|همان)\s?\u200c?(?:مبلغ|قدر|قد|اندازه|هزینه|کرایه)(?!\p{L})/u;
const wayBack = /(?<!\p{L})برگشت(?:م|ن|نی|ش|شم)?(?!\p{L})/u;

/** "همین مبلغ هم در برگشت" after a ride. */
function backForAsMuch(talk: Talk, reading: Reading): Outcome | undefined {
  const { text, amounts, counts } = reading;
  // Both the "same sum" and the "way back" have to be said, and no number, as the sum is taken
  // over from the last answer.
  if (!asMuch.test(text) || !wayBack.test(text) || amounts.length + counts.length > 0 || isAskedIn(text)) return;
  const given = givenAt(talk);
  const { action } = given?.answer ?? {};
  // There has to be a transaction proposed by the last answer to copy, and one of kind "daramad"
  // has no way back.
  if (!given?.answer || action?.type !== 'create_transaction' || action.payload.kind === 'daramad') return;
  const { t } = talk.listener.basis;
  const before = String(action.payload.description);
  const description = t(`${before} (برگشت)`, `${before} (way back)`, `${before} (العودة)`);
  // The description may also stand among the shown fields; the one equal to the old text is
  // changed too, so that form and payload agree.
  const fields = action.fields?.map((field) => (field.value === before ? { ...field, value: description } : field));
  const payload = { ...action.payload, description };
  // Builds new objects around the given answer instead of changing it. Sum and account carry over,
  // and fields is set only if the action had any.
  return { ...given, answer: { ...given.answer, action: { ...action, payload, ...(fields && { fields }) } }, said: [] };
}

const cashed = /(?<!\p{L})(?:وصول|پاس|نقد)(?:ش)?\s?(?:شد|کرد|بزن|کن)/u;

/** "آره وصول شد، ثبتش کن" after an answer that named a cheque. */
function chequeCashed(talk: Talk, reading: Reading): Outcome | undefined {
  const { text, amounts, times } = reading;
  const [time, ...more] = times;
  // With two times it would be unclear which is the day of cashing.
  if (!cashed.test(text) || isAskedIn(text) || more.length > 0) return;
  const told = givenAt(talk)?.answer?.text ?? '';
  const cheques = /چک|cheque|شيك/iu.test(told) ? entriesOf(talk.listener.basis) : [];
  // The cheque is found by its name inside the answer's text. Just one open cheque may fit; an
  // entry without a name is skipped, since every text includes an empty one.
  const [cheque, ...others] = cheques.filter(
    ({ kind, isOpen, name }) => kind === 'cheque' && isOpen && name && told.includes(name),
  );
  // "هشت میلیون آمده، پس همان است"
  const isOfSum = amounts.every(({ rials, unclear }) => cheque?.sums.some((sum) => [rials, ...unclear].includes(sum)));
  // "چک مینا هم وصول شد" is another one.
  const isNamed = ({ named, parts }: Reading['pieces'][number]) =>
    [...named, ...parts].some(({ id, name }) => id === cheque?.id || name === cheque?.name);
  const isOther = reading.pieces.some((piece) => !isAccount(reading, piece) && !isNamed(piece));
  // A sentence without a sum passes, as every holds for an empty list; a sum that was said has to
  // be one of the cheque's own.
  if (!cheque || others.length > 0 || isOther || !isOfSum) return;
  const account = reading.pieces.find((piece) => isAccount(reading, piece));
  const place = account ? ` به «${typed(reading, account)}»` : '';
  const day = time ? ` ${typed(reading, time)}` : '';
  // Account and day are added only if they were said, so the shortest form is "ثبت وصول «مینا»".
  const outcome = asTold(talk.db, talk.listener, `ثبت وصول «${cheque.name}»${place}${day}`);
  return outcome?.answer && { ...outcome, said: [`چک ${cheque.name}`] };
}

/**
 * The first that answers wins, so the order counts if a sentence could fit two.
 */
const roads = [billPaid, lentNow, backForAsMuch, chequeCashed];

export function happened(talk: Talk, reading: Reading, last: Spoken): Outcome | undefined {
  for (const road of roads) {
    const outcome = road(talk, reading, last);
    if (outcome) return outcome;
  }
}
