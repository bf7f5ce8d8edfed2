// "پارسال این موقع چند بود؟" after a bill, "نصب ۴۰۰" after tyres: what is asked or told of the purchase that was just written down.
import type { Reading } from '../reading.ts';
import { isAnswered, type Outcome, type Spoken, type Talk } from '../talk.ts';
import { openForm } from './open-form.ts';
import { firstOf } from './roads.ts';
import { has, typed } from './told.ts';

/**
 * Answers a remark that follows a purchase whose form is still open. Both roads start from the
 * proposed transaction, which counts only if it is not income: costThen asks what the same thing
 * cost at another time, and serviceOfIt turns the cost of delivery, fitting or the like into a
 * second proposal under the purchase's category. Neither changes the open proposal, and each gives
 * undefined when the words do not fit.
 */
function boughtNow(talk: Talk) {
  const { action } = openForm(talk)?.answer ?? {};
  return action?.type === 'create_transaction' && action.payload.kind !== 'daramad' ? action : undefined;
}

const asSame = /(?<!\p{L})همین\s?\u200c?(?:قدر|قد)?\s?(?:بود|شد|می\S+)/u;

/**
 * Puts the purchase's description and the one time that was named into a new price question, and
 * takes its answer only if it proposes no action.
 */
function costThen(talk: Talk, reading: Reading, last: Spoken): Outcome | undefined {
  const { pieces, amounts, counts, unknown, heard } = reading;
  const [time, ...others] = reading.times;
  const isAsked =
    asSame.test(reading.text) ||
    (has(reading, 'sum') && heard.every(({ marks }) => marks.some((mark) => ['sum', 'paid'].includes(mark))));
  // Anything named besides the single time makes it a question of its own.
  const isMore = pieces.length + amounts.length + counts.length + unknown.length + others.length > 0;
  const bought = isAsked && time && !isMore ? boughtNow(talk) : undefined;
  const name = String(bought?.payload.description ?? '');
  const outcome = name && time ? talk.askedAt([], `${name} ${typed(reading, time)} چند بود`) : undefined;
  // The earlier questions stay in what was said, so the purchase is still there for the next turn.
  return outcome && isAnswered(outcome) && !outcome.answer?.action
    ? { ...outcome, said: [...last.turn.before, last.turn.question] }
    : undefined;
}

const service =
  /(?<!\p{L})(اجرت|نصب|دستمزد|مزد|کرایه(?:\sحمل)?|حمل|ارسال|پست|پیک|انعام|بسته\s?بندی)(?:ش|م|شم|\sهم)?(?!\p{L})/u;

/** What comes with a purchase is filed with it. */
function serviceOfIt(talk: Talk, { text, pieces, times }: Reading): Outcome | undefined {
  const [, work] = service.exec(text) ?? [];
  const bought = work && times.length === 0 ? boughtNow(talk) : undefined;
  const outcome = bought && talk.askedAt([], text);
  const { answer } = outcome ?? {};
  const { action } = answer ?? {};
  // A category named by words other than the service itself means a separate purchase, which must
  // keep its own category.
  const isOwnThing = pieces.some(
    ({ said, named }) => !said.includes(work ?? '') && named.some(({ kind }) => kind === 'category'),
  );
  if (!bought || !answer || action?.type !== 'create_transaction' || isOwnThing) return;
  const { categoryId, description: thing } = bought.payload;
  const before = String(action.payload.description);
  const description = `${work} ${String(thing)}`;
  // The category field is known only by its place, the second in the form; the order of the fields
  // matters here.
  const category = bought.fields?.find(({ value }, at) => at === 1 && value);
  // Fields are shown beside the payload, so both have to change together. The description is
  // matched by its old value before the place is looked at.
  const fields = action.fields?.map((field, at) =>
    field.value === before ? { ...field, value: description } : at === 1 && category ? category : field,
  );
  const payload = { ...action.payload, categoryId, description };
  return { ...outcome!, answer: { ...answer, action: { ...action, payload, ...(fields && { fields }) } }, said: [] };
}

export const afterNews = firstOf([costThen, serviceOfIt]);
