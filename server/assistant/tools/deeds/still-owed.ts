// "خشکشویی ۳۵۰ مونده، هنوز ندادم", "از ناشر ۶ تومن طلب دارم": what was bought or done is still to be paid for.
import { isFiller } from '../../lexicon/read.ts';
import type { Question } from '../../question.ts';
import { isUnpaid } from '../../told.ts';
import type { Answer } from '../../tool.ts';
import { deedOf } from '../../words/verbs.ts';
import { accountSaid, boughtOnCredit, debtForm } from '../debt-drafts.ts';
import { owedFor } from '../owed-for.ts';
import { figuresIn, nearest } from './figures.ts';
import { dueIn } from './people.ts';

/**
 * The lookarounds on \p{L} stand in for \b, which in JavaScript knows only Latin letters, digits
 * and the underscore. The branch with "مونده" accepts any distance to the verb of giving behind
 * it, negated or not.
 */
const ours =
  /(?<!\p{L})(?:بدهی (?:دارم|داریم)|بدهکار(?:م|یم)|نسیه (?:گرفت|خرید|برداشت|[آا]ورد)(?:م|یم)|هنوز (?:پول\S*\s)?(?:رو\s|را\s)?نداد(?:م|یم|ه\S*)|(?:مونده|مانده)(?!\p{L}).*(?<!\p{L})(?:ن?داد(?:م|یم)|نداده\S*|ب(?:دم|دیم|دهم|دهیم)|می\s?\u200c?(?:دم|دیم|دهم|دهیم)))(?!\p{L})/u;
/**
 * Narrower than ours: "بدهی دارم" matches ours but fails here, as nothing is said to be left.
 */
export const isLeftToPay = (text: string): boolean =>
  /(?<!\p{L})(?:مونده|مانده)(?!\p{L})/u.test(text) && ours.test(text);
/** "یه تومن از قرض فتحی مونده بود دادم" */
const paidSince = /(?<!\p{L})(?:مونده|مانده) بود\S*\s(?:.*\s)?(?:داد|ریخت|زد|پرداخت کرد)(?:م|یم)(?!\p{L})/u;
/**
 * Asked only where ours has failed; a sentence that fits both is a debt of one's own.
 */
const theirs = /(?<!\p{L})طلب(?:کارم|کاریم| دارم| داریم)(?!\p{L})/u;
/** These say what kind of money it is, and not whose. */
const ofDebt = /^(?:بدهی|بدهکار|طلب|نسیه|مونده|مانده|هنوز|قول|حساب|پول|رو|را|تا|از|به|که|و|کلا|جمعا|فعلا)/;
const sources = /^(?:از|به)$/;
const usualDebt = 20_000_000;

/** "از ناشر", "به قصابی"; else the first that was named. */
function whoseIn({ reading }: Question): string {
  const { words, text, times, amounts, counts } = reading;
  // Words of times and figures are no names, so "از ناشر ۶ تومن طلب دارم" gives "ناشر" and stops
  // at the amount.
  const isSaid = (at: number) => [...times, ...amounts, ...counts].some(({ from, to }) => at >= from && at < to);
  const isName = (at: number) => {
    const word = words[at]?.word ?? '';
    // The empty word past the end is no name, which also ends the loop that extends the name
    // below.
    return word !== '' && !isSaid(at) && !ofDebt.test(word) && !isFiller(word) && deedOf(word) === undefined;
  };
  const behind = words.findIndex(({ word }, at) => sources.test(word) && isName(at + 1));
  // "فرش رو دادیم قالیشویی"
  const given = words.findIndex(({ word }, at) => /^داد(?:م|یم)$/.test(word) && isName(at + 1));
  // A name behind "از" or "به" goes before one behind "دادم", and only without either is the first
  // possible word taken.
  const named = behind < 0 ? given : behind;
  const from = named < 0 ? words.findIndex((_, at) => isName(at)) : named + 1;
  if (from < 0) return '';
  // Here to is the last word of the name itself, not the one after it, hence words[to] in the
  // slice.
  let to = from;
  while (isName(to + 1)) to++;
  return text.slice(words[from]!.from, words[to]!.to);
}

export function stillOwed(question: Question): Answer | undefined {
  const { reading, basis } = question;
  const { text, words } = reading;
  const isOwn = ours.test(text);
  // Checked before any figure is read: a sentence that tells of paying the rest since, "مونده بود
  // دادم", opens no new debt.
  if ((!isOwn && !theirs.test(text)) || isUnpaid(text) || paidSince.test(text)) return;
  const [figure, ...others] = figuresIn(reading, { from: 0, to: words.length });
  const name = whoseIn(question);
  // Two figures leave open which one is owed, so exactly one is required.
  if (!figure || others.length > 0 || !name) return;
  // The name fills one place only: as the thing bought it leaves who empty, otherwise it is who
  // and thing stays undefined.
  const thing = boughtOnCredit(question, name) ? name : undefined;
  const who = thing ? '' : name;
  const rials = nearest(figure, usualDebt);
  const due = dueIn(question, reading);
  return debtForm(basis, {
    ...{ isOwn, isLent: false, rials, person: undefined, who, due, account: accountSaid(question) },
    why: owedFor(reading) ?? thing,
  });
}
