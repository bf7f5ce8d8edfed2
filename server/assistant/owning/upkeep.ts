// What a car or a garden costs to keep.
import { formatJalaliMonthYear, yearMonthOf } from '#core/model/jalali.ts';
import type { Basis } from '#server/features/plan/basis.ts';
import { transactionsBetween } from '#server/features/transactions/transactions.ts';
import { sameWord } from '../lexicon/same-words.ts';
import { wordsOf } from '../words/spelling.ts';
import { thingOf } from './estate.ts';
import type { Frame } from './frame.ts';
import { sumOf, type Told, told } from './told.ts';

/** Known elsewhere, once it is asked in plain words. */
export interface Plainly {
  /**
   * A Persian sentence to be understood in place of the one that was said, under the intent beside
   * it.
   */
  readonly plainly: string;
  readonly intent: string;
}

/** In all the time of the books unless another was named. */
export function upkeepOf(basis: Basis, { reading, subjects, signs }: Frame): Plainly | Told | undefined {
  const { db, owner, now, t, money } = basis;
  const { text, words, times } = reading;
  const [time] = times;
  // A single day that has already begun sets no limit here: it is treated as if no time had been
  // named.
  const isEver = !time || (+time.period.from <= now && time.period.kind === 'day');
  const first = db.sql.get`
    SELECT min(doc ->> 'tarikh') AS at FROM record
    WHERE owner = ${owner} AND kind = 'transaction' AND deletedAt IS NULL`;
  const begun = String(first?.at ?? now);
  if (signs.has('car')) {
    // "خرج ماشین با قسطش", and "بدون بنزین" is asked of each part.
    const has = (...marks: readonly string[]) =>
      reading.heard.some((one) => one.marks.some((mark) => marks.includes(mark)));
    // Undefined, because the plain sentences below have no room for such conditions and would lose
    // them.
    if (has('without', 'omit', 'above', 'below', 'share')) return;
    // "از پارسال بیشتر شده؟" asks for two sums.
    if (time && has('more', 'less', 'compare')) return;
    // An average is asked for without any period, even if one was named.
    if (signs.has('mean') || signs.has('aMonth'))
      return { plainly: `خرج ماشین${has('loans') ? ' و قسطش' : ''} به طور میانگین ماهی چقدره`, intent: 'trend' };
    const loan = has('loans') ? ' و قسطش' : '';
    // Written with Persian month names whatever the user's language, since the sentence around it
    // is Persian.
    const since = `از ${formatJalaliMonthYear(yearMonthOf(begun), 'fa')} تا حالا`;
    // The time is cut out of the question as it was said. The end of the span is exclusive, hence
    // the last word at to - 1.
    const said = time ? text.slice(words[time.from]!.from, words[time.to - 1]!.to) : '';
    return { plainly: `خرج ماشین${loan} ${isEver ? since : said}`, intent: 'spent' };
  }
  // Anything but a car is looked up by the first id of the first subject, and without a thing
  // there is no answer.
  const thing = thingOf(basis, subjects[0]?.ids[0] ?? '');
  if (!thing) return;
  const own = wordsOf(thing.name).map(({ word }) => sameWord(word));
  // The first word of a longer name is dropped: "باغ فردیس" is sought by "فردیس" alone, or
  // spending on any other garden would count too. A name of one word is kept whole.
  const telling = own.slice(own.length > 1 ? 1 : 0);
  const [from, to] = isEver ? [new Date(begun), new Date(now)] : [time.period.from, time.period.to];
  // One telling word in the description is enough, and a transaction counts once however many
  // match. One without a description never matches.
  const spent = transactionsBetween(db, owner, from, to).filter(
    ({ transactionType, description }) =>
      transactionType === 'hazine' && wordsOf(description ?? '').some(({ word }) => telling.includes(sameWord(word))),
  );
  const sum = money.ofRials(
    sumOf(spent.map(({ mablagh, currencyId }) => basis.rates.inRials(Number(mablagh), currencyId))),
  );
  // The choice hangs on the records found and not on their sum, which may be 0 where no rate is
  // known.
  return told(
    spent.length > 0
      ? t(
          `برای «${thing.name}» ${sum} خرج ثبت شده است.`,
          `${sum} is recorded as spent on “${thing.name}”.`,
          `سُجّل إنفاق ${sum} على «${thing.name}».`,
        )
      : t(
          `خرجی به نام «${thing.name}» ثبت نشده است.`,
          `No spending on “${thing.name}” is recorded.`,
          `لا إنفاق مسجل على «${thing.name}».`,
        ),
    [thing],
    'find_transactions',
  );
}
