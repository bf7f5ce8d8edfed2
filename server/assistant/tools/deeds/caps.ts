// What a category may cost in a month: "رستوران بیشتر از ۳ تومن نشه تو ماه", "بودجه هدیه رو از ماه بعد بکن ۶ تومن".
import { ymOf } from '#core/model/budgets/year-month.ts';
import { recordedName } from '#core/model/given-names.ts';
import { formatJalaliMonthYear, type YearMonth, yearMonthOf } from '#core/model/jalali.ts';
import { words } from '#core/model/words.ts';
import { budgetsInMonth } from '#server/features/budgets/budgets.ts';
import type { Basis } from '#server/features/plan/basis.ts';
import type { Named } from '../../household.ts';
import { sameWord } from '../../lexicon/same-words.ts';
import type { Reading } from '../../reading.ts';
import type { Answer } from '../../tool.ts';
import { isAskedIn } from '../../words/asking.ts';
import { spelled, wordsOf } from '../../words/spelling.ts';
import { deedOf } from '../../words/verbs.ts';
import { field, sure } from '../proposing.ts';

const listed = (text: string): ReadonlySet<string> => new Set(text.trim().split(/\s+/).map(spelled));

/**
 * The first two forms need "than" or "above" before the sum; the others find the word behind it
 * and want a space after that, because a verb is still to come, as in "۳ تومن بیشتر نشه". It shows
 * only that a line is named, so isCapped also asks for a forbidding verb.
 */
const beyond =
  /(?:بیشتر|بیش|بالاتر) از|بالای|(?:تومن|تومان|میلیون|هزار|[\d۰-۹]) (?:بیشتر|بالاتر)(?=\s)|از .* (?:بیشتر|بالاتر|رد|تجاوز|اونور\S*)(?=\s)/u;
/** "حداکثر ماهی ۳ تومن", "محدودش کن به ۳ تومن" */
const atMost = listed('حداکثر نهایت نهایتا ماکسیمم محدود محدودش کافیه بسه بسشه');
/**
 * English and Arabic patterns carry their own negation or limit, so isCapped needs no verb from
 * deedOf for them, only some mention of a month.
 */
const abroad =
  /\b(?:no more than|at most|not (?:go )?(?:over|above)|(?:don t|don'?t|never) (?:let|want|spend)\b.*\b(?:over|above|more|exceed|past))\b|\blimit\b.*\bto\b|(?:ما|لا|ألا|الا|بدون ما)\s.*(?:أكثر|اكثر|أزيد|يتجاوز|تتجاوز|نتجاوز|يزيد|تزيد)|حد أقصى|كحد اقصى|بالكثير/iu;

/**
 * One of these words turns "put" into putting money aside, so isAllowance refuses the sentence.
 */
const savedFor = listed('کنار پسانداز انداز جمع ذخیره هدف قلک تا');

/** "واسه لباس ماهی ۳ تومن بذار": what is bought again and again is nothing to save for. */
export function isAllowance({ words: said, pieces, heard }: Reading): boolean {
  const isOrdered = said.some(({ word }) => {
    const deed = deedOf(word);
    return deed?.verb === 'گذاشت' && deed.tense === 'wish' && deed.who === 'you' && !deed.isNot;
  });
  // A piece counts by what it names and, failing that, by its parts without transactions. A
  // transaction kind further down can therefore come only from a name that was matched, not from a
  // loose part.
  const named = pieces.flatMap((piece) =>
    piece.named.length > 0 ? piece.named : piece.parts.filter(({ kind }) => kind !== 'transaction'),
  );
  return (
    isOrdered &&
    heard.some(({ marks }) => marks.includes('aMonth')) &&
    named.some(({ kind }) => kind === 'category' || kind === 'transaction') &&
    !named.some(({ kind }) => kind === 'goal') &&
    !said.some(({ word }) => savedFor.has(word))
  );
}

/** Somebody sets a limit to what is spent, whether or not they call it a budget. */
export function isCapped(reading: Reading): boolean {
  // The tests run from the strongest sign to the weakest. Without any figure, or in a question,
  // nothing is a limit, whatever words follow.
  const { text, words: said, amounts, counts, heard } = reading;
  if (amounts.length + counts.length === 0 || isAskedIn(text)) return false;
  if (isAllowance(reading)) return true;
  const isOfMonths = heard.some(({ marks }) => marks.includes('aMonth')) || /ماه|شهر|month/iu.test(text);
  if (abroad.test(text)) return isOfMonths;
  const deeds = said.flatMap(({ word }) => deedOf(word) ?? []);
  const isPercent = said.some(({ word }) => word === 'درصد');
  // "بودجه خوراکی‌ها کمه، ببرش بالا بشه ۲۸"
  const isBudget = heard.some(({ marks }) => marks.includes('budget'));
  // A percentage is no amount that could be set as the limit, so it does not pass by this way.
  if (isBudget && !isPercent && deeds.some(({ tense, isNot }) => tense === 'wish' && !isNot)) return true;
  // "بیشتر از ۳ تومن نشه", "نمیخوام بیشتر از ۵۰۰ بره"
  const isForbidden = deeds.some(({ isNot, tense }) => isNot && tense !== 'then');
  // A past negative tells what did not happen and forbids nothing.
  if (beyond.test(text) && isForbidden) return true;
  const isOrdered = deeds.some(({ tense, who }) => tense === 'wish' && who !== 'he');
  // "حداکثر ماهی ۳ تومن" has no verb and still is a limit; the other words of atMost need a wish
  // that is not about a third person.
  return (
    isOfMonths && said.some(({ word }) => atMost.has(word)) && (isOrdered || said.some(({ word }) => word === 'حداکثر'))
  );
}

interface Months {
  readonly from: YearMonth;
  /** "فقط دی", "برای بهمن": and no later one. */
  readonly isOnly: boolean;
}

const since = new Set(['از', 'from', 'since', 'starting', 'من'].map(spelled));
const eachMonth = /^(?:تو|توی|در|در هر|هر) ماه$/u;
const onwards = /به بعد|onwards?\b|وطالع|فصاعد/u;

/**
 * Finds the first month that was named and decides whether the limit ends with it. "فقط دی" gives
 * Dey with isOnly true, "از بهمن" gives Bahman with isOnly false, and "تو ماه" gives the current
 * month and goes on.
 */
export function monthsOf({ times, words: said, text }: Reading, { now }: Basis): Months {
  const time = times.find(({ period }) => (period.ahead ?? period).kind === 'month');
  const period = time?.period.ahead ?? time?.period;
  // "بیشتر از ۶ تومن تو ماه"
  const isEach =
    time &&
    eachMonth.test(
      said
        .slice(time.from, time.to)
        .map(({ word }) => word)
        .join(' '),
    );
  // A month that is already over cannot get a limit any more, so it counts like none at all: from
  // the current month on.
  if (!time || !period || isEach || +period.to <= now) return { from: yearMonthOf(now), isOnly: false };
  // The "from" may be the first word of the time itself or the word just before it, so both places
  // are looked at.
  const isSince = since.has(said[time.from]!.word) || since.has(said[time.from - 1]?.word ?? '') || onwards.test(text);
  return { from: yearMonthOf(period.from), isOnly: !isSince };
}

interface Held extends Pick<Named, 'id' | 'name'> {
  readonly rials: number;
}

const wordsIn = (name: string) => wordsOf(recordedName('transaction-category', name)).map(({ word }) => sameWord(word));

/** "بودجه رستوران" is that of «بیرون‌بر و رستوران», where there is none of restaurants alone. */
export function capFor(basis: Basis, { id, name }: Pick<Named, 'id' | 'name'>): Held | undefined {
  // A budget of the very category wins. Otherwise each word of the category must occur in the
  // budget's name, and exactly one budget may fit; with two candidates the result is undefined,
  // and the caller goes on with the category as it was said.
  const { db, owner, now, categories, rates } = basis;
  const all = budgetsInMonth(db, owner, yearMonthOf(now)).flatMap((budget): readonly Held[] => {
    const category = categories.get(budget.categoryId ?? '');
    const rials = rates.inRials(budget.amount, budget.currencyId);
    // Budgets that are inactive, have no known category or come to no rials are passed over.
    return budget.isActive && category && rials ? [{ id: category.id, name: category.name, rials }] : [];
  });
  const own = all.find((held) => held.id === id);
  const said = wordsIn(categories.get(id)?.name ?? name);
  const [called, ...others] = all.filter((held) => said.every((word) => wordsIn(held.name).includes(word)));
  return own ?? (others.length === 0 ? called : undefined);
}

interface Cap {
  readonly category: Pick<Named, 'id' | 'name'>;
  readonly rials: number;
  /** Of a week, where that was said. */
  readonly weekly?: number | undefined;
}

export function proposeCap(basis: Basis, reading: Reading, { category, rials, weekly }: Cap): Answer {
  const { t, money, language, now } = basis;
  const held = capFor(basis, category);
  // With a wider budget already held, the draft goes to the category of that budget and not to the
  // one that was said.
  const { id, name } = held ?? category;
  const { from, isOnly } = monthsOf(reading, basis);
  const [month, isNow] = [formatJalaliMonthYear(from, language), ymOf(from) === ymOf(yearMonthOf(now))];
  // A budget that goes on has one limit for all months from there.
  const isOnce = isOnly && !held;
  const period = isOnce
    ? t(`فقط ${month}`, `Only ${month}`, `${month} فقط`)
    : isNow
      ? t('هر ماه، از این ماه', 'Every month, from this one on', 'كل شهر، من هذا الشهر')
      : t(`هر ماه، از ${month}`, `Every month, from ${month} on`, `كل شهر، من ${month}`);
  // The starting month is sent only if it is not the current one. A single month sends the same
  // value as start and end, even if it is the current one: "فقط دی" said in Dey gives Dey twice,
  // while "از بهمن" sends Bahman as the start and no end.
  const answer = sure(basis, {
    type: 'create_budget',
    summary: name,
    payload: {
      ...{ categoryId: id, amount: rials, ...(weekly && { weeklyAmount: weekly }) },
      ...(!isNow && { effectiveFromYm: ymOf(from) }),
      ...(isOnce && { effectiveFromYm: ymOf(from), effectiveToYm: ymOf(from) }),
    },
    fields: [
      ...field(t(...words.category), name),
      ...field(t('قبلاً', 'Before', 'سابقًا'), held?.rials && money.ofRials(held.rials)),
      ...field(t('دوره', 'Period', 'الفترة'), period),
    ],
  });
  // One month was asked for, but the budget already exists and goes on, so the answer has to say
  // that the new limit stays.
  if (!isOnly || isOnce) return answer;
  return {
    ...answer,
    text: `${answer.text} ${t(
      'ماه‌های بعدش هم همین می‌ماند تا دوباره عوضش کنی.',
      'It stays so for the months after, until you change it again.',
      'ويبقى كذلك في الأشهر التالية حتى تغيّره ثانية.',
    )}`,
  };
}
