// "پنچرگیری ثبت شده؟", "پیتزا دو بار ثبت شده؟": whether a thing stands in the books, and whether it stands there twice.
import { dayNumber, startOfDay } from '#core/model/day-number.ts';
import type { Basis } from '#server/features/plan/basis.ts';
import type { Question } from '../../question.ts';
import type { Answer } from '../../tool.ts';
import { lineOf } from './lists.ts';
import { linkTo } from './naming.ts';
import { type Entry, entriesOf, ever, type Query, queryOf } from './query.ts';

/**
 * Both "دو بار" and "دوبار" count, but not the number written as a digit.
 */
export const asksIfTwice = (text: string): boolean => /دو ?بار/u.test(text);
/** Who wonders means one of these days. */
const days = 30;

/** Of one name and one amount, a day apart at most. */
const isSame =
  (one: Entry) =>
  ({ rials, transaction: { description, tarikh } }: Entry): boolean =>
    rials === one.rials &&
    description === one.transaction.description &&
    Math.abs(dayNumber(tarikh!) - dayNumber(one.transaction.tarikh!)) <= 1;

/** @param entries of one thing, the newest first */
export function whetherTwice(basis: Basis, entries: readonly Entry[], query: Query): Answer {
  const { t } = basis;
  // Each entry is held only against those after it, so none is its own double. With the newest
  // first, the one found is the older of the pair: of two equal payments on days 10 and 9, day 9
  // is shown. Days 10 and 8 would be no pair.
  const [again] = entries.flatMap((one, at) => entries.slice(at + 1).find(isSame(one)) ?? []);
  const shown = again ?? entries[0];
  const head = again
    ? t('بله، به نظر دو بار ثبت شده است:', 'Yes, it seems to be recorded twice:', 'نعم، يبدو أنه مسجّل مرتين:')
    : query.picks.length > 0
      ? t('نه، دو بار ثبت نشده است. آخرین بار:', 'No, not twice. The last one:', 'لا، ليس مرتين. آخر مرة:')
      : t('نه، چیزی دو بار ثبت نشده است.', 'No, nothing is recorded twice.', 'لا، لا شيء مسجّل مرتين.');
  // Where no name was picked and nothing is doubled, the newest entry would be an arbitrary
  // payment, so the head stands alone.
  const isShown = shown && (again || query.picks.length > 0);
  return {
    text: isShown ? `${head} ${lineOf(basis, shown)}` : head,
    ...(isShown && { about: [shown.transaction.id], links: [linkTo(query, ever(basis), [shown])] }),
  };
}

/** Undefined where something was said that is no name. */
export function isRecordedByName(question: Question): Answer | undefined {
  const { basis, reading, text } = question;
  const { t, now } = basis;
  const { words, unknown } = reading;
  // Pieces and unknown words both become spans of word positions whose end is exclusive.
  const places = [
    ...reading.pieces,
    ...unknown.map((word) => ({ from: words.indexOf(word), to: words.indexOf(word) + 1 })),
  ];
  // The name runs from the first place to the last, with whatever stands between them. A single
  // word at position 2 gives from 2 and to 3, hence words[to - 1] below. Without places these are
  // infinite, so the length is checked before they are used.
  const [from, to] = [Math.min(...places.map((one) => one.from)), Math.max(...places.map((one) => one.to))];
  const name = places.length > 0 ? text.slice(words[from]!.from, words[to - 1]!.to) : '';
  const isTwice = asksIfTwice(text);
  if (!name && !isTwice) return;
  // One unknown word is enough to drop the query: the answer is then that nothing has this name,
  // rather than a find for only half of it.
  const query = unknown.length > 0 ? undefined : queryOf(question, 'hazine');
  const lately = question.period ?? { from: startOfDay(now, -days), to: startOfDay(now, 1) };
  const own = query ? entriesOf(query, lately) : [];
  // All time is searched only for a picked name that these days lack. That own stays empty then
  // tells below that the last one is older.
  const [last] = own.length > 0 || !query?.picks.length ? own : entriesOf(query, ever(basis));
  // Must stay after the only return of undefined, which leaves the question's words untaken.
  question.takeAll();
  // An older find goes in alone, so it cannot be called doubled and is shown as the last one.
  if (query && isTwice && (last || !name)) return whetherTwice(basis, own.length > 0 || !last ? own : [last], query);
  if (!query || !last)
    return {
      text: t(
        `نه، چیزی با نام «${name}» ثبت نشده است.`,
        `No, nothing is recorded as “${name}”.`,
        `لا، لا شيء مسجّل باسم «${name}».`,
      ),
    };
  const head =
    own.length > 0
      ? t('بله، ثبت شده است:', 'Yes, it is recorded:', 'نعم، مسجّل:')
      : t('نه، ثبت نشده است. آخرین بار:', 'No, it is not. The last one:', 'لا، غير مسجّل. آخر مرة:');
  return {
    text: `${head} ${lineOf(basis, last)}`,
    about: [last.transaction.id],
    links: [linkTo(query, ever(basis), [last])],
  };
}
