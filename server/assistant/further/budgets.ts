// "بودجه‌شو بذار ۳ تومن", "تا آخر ماه کفایت می‌کند؟": the budget of what was spoken of.
import { isAccount, type Reading } from '../reading.ts';
import { givenAt, isAnswered, type Outcome, type Spoken, type Talk } from '../talk.ts';
import { isAskedIn } from '../words/asking.ts';
import { firstOf } from './roads.ts';
import { has, typed } from './told.ts';

/** "بودجه‌اش چقدر بود؟" after what was spent on something. */
function budgetOf(talk: Talk, reading: Reading, last: Spoken): Outcome | undefined {
  const { pieces, times, amounts } = reading;
  // A question about what is left, or whether it is enough, names the budget as well. Those marks
  // are shut out here, so only a plain "how much" is answered with the amount.
  const isAsked = has(reading, 'budget') && has(reading, 'sum') && !has(reading, 'left', 'set', 'enough');
  // An account named in the earlier sentence says where the money came from, not what it went on,
  // so it is no candidate. Exactly one other piece may remain.
  const [thing, ...others] = last.reading.pieces.filter((piece) => !isAccount(last.reading, piece));
  if (!isAsked || !thing || pieces.length + times.length + amounts.length + others.length > 0) return;
  // No earlier turns are handed over, so the new sentence has to name the thing itself.
  const outcome = talk.askedAt([], `بودجه ${thing.said} چقدره`);
  return outcome.answer && !outcome.answer.action ? { ...outcome, said: [`بودجه ${thing.said}`] } : undefined;
}

/** "بودجه‌شو بذار ۳ تومن" after what was spent on clothes. */
function budgetSet(talk: Talk, reading: Reading, last: Spoken): Outcome | undefined {
  const { pieces, times, amounts } = reading;
  const [amount, ...others] = amounts;
  const isSet = has(reading, 'budget') && has(reading, 'set', 'edit', 'do') && !isAskedIn(reading.text);
  if (!amount || !isSet || others.length + pieces.length + times.length > 0) return;
  const [thing, ...more] = last.reading.pieces.filter((piece) => !isAccount(last.reading, piece));
  // Several pieces pass as one thing only if they adjoin, each starting where the one before
  // ended: 2–3 and 3–5 do, 2–3 and 4–5 do not. The first of the rest is held against `thing`.
  const isOne = more.every(({ from }, at) => from === (more[at - 1] ?? thing!).to);
  const outcome = thing && isOne && talk.askedAt([], `${thing.said} بودجه بذار ماهی ${typed(reading, amount)}`);
  // Whatever the sentence was understood as, only the making of a budget gets through.
  return outcome && outcome.answer?.action?.type === 'create_budget' ? { ...outcome, said: [thing!.said] } : undefined;
}

const ofOne = /(?:بودجه‌ی|ميزانية(?: لديك لـ)?|budget for|برای) ?[«“]([^»”]+)[»”]/u;
/**
 * The letter checks on both sides keep this from matching inside a longer word; `\b` knows only
 * Latin letters and would not do that for Persian.
 */
const making = /(?<!\p{L})(?:بساز|بذار|بزار|بگذار)(?:ش|شو)?(?!\p{L})/u;

/**
 * In rials, so 100,000 toman. An amount below it gives way to the last of its other readings, if
 * it has one.
 */
const leastBudget = 1_000_000;

/** "سويلها وحدة بمليون ونص" after there was no budget for gifts, "بذارش ۷ میلیون" after one that is used up. */
function budgetMade(talk: Talk, { text, pieces, times, amounts }: Reading, last: Spoken): Outcome | undefined {
  const [amount, ...others] = amounts;
  // A missing amount and one of zero both end here.
  if (!amount?.rials || others.length + pieces.length + times.length > 0 || !making.test(text)) return;
  const told = last.turn.intent === 'budgets' ? (givenAt(talk)?.answer?.text ?? '') : '';
  const [, name] = ofOne.exec(told) ?? [];
  // "بذار ۳ تومن": nobody plans for three thousand a month.
  const rials = amount.rials < leastBudget ? (amount.unclear.at(-1) ?? amount.rials) : amount.rials;
  // Amounts are held in rials and the sentence speaks of toman, hence the tenth: 70,000,000 rials
  // are asked for as 7,000,000 toman.
  const outcome = name ? talk.askedAt([], `برای «${name}» ماهی ${rials / 10} تومان بودجه بذار`) : undefined;
  return outcome?.answer?.action?.type === 'create_budget' ? { ...outcome, said: [name!] } : undefined;
}

const untilEnd = /تا (?:آخر|پایان|ته) (?:ماه|برج)/u;
const changed = /(?<!\p{L})(?:اضافه|بیشتر|کم(?:تر)?)(?!\p{L})/u;

/** "تا آخر ماه کفایت می‌کند؟" and "یک میلیون به آن اضافه کنید" after a budget. */
function ofBudget(talk: Talk, reading: Reading, last: Spoken): Outcome | undefined {
  const { text, pieces, amounts } = reading;
  if (pieces.length > 0 || !/^(?:thing|budgets)$/.test(last.turn.intent ?? '')) return;
  // The answer stands first, so a budget named there wins over one from the earlier texts.
  const told = [givenAt(talk)?.answer?.text ?? '', ...last.turn.before].join('\n');
  // The name stands either in guillemets or alone on a line after the word for budget. That second
  // form takes no digits, so a line with a figure in it is not mistaken for a name.
  const [, quoted, said] = /بودجه‌ی «([^»]+)»|^بودجه (\P{N}+)$/mu.exec(told) ?? [];
  const name = quoted ?? said;
  const [amount, ...others] = amounts;
  const isChanged = amount && others.length === 0 && changed.test(text) && has(reading, 'do', 'set', 'edit', 'record');
  const change = /کم/u.test(text) ? 'از بودجه' : 'به بودجه';
  // The sentence is put together before it is known whether a name was found; the check of `name`
  // below keeps one without a name from being asked.
  const anew = isChanged
    ? `${change} ${name} ${typed(reading, amount)} ${/کم/u.test(text) ? 'کم' : 'اضافه'} کن`
    : !amount && has(reading, 'enough') && untilEnd.test(text)
      ? `بودجه ${name} تا آخر ماه میرسه؟`
      : undefined;
  const outcome = name && anew ? talk.askedAt([], anew) : undefined;
  return outcome && isAnswered(outcome) ? { ...outcome, said: [`بودجه ${name}`] } : undefined;
}

const howMuch = /^(?:و\s)?(?:چقد\S*|چه\s?قدر|چند)(?:\s(?:رد|زیاد|بیشتر)\s?(?:شده|شد|کرده)?)?[؟?.\s]*$/u;

/** "چقدر؟" after which budget is used up. */
function overBy(talk: Talk, { text }: Reading, last: Spoken): Outcome | undefined {
  const told = last.turn.intent === 'budgets' && howMuch.test(text) ? (givenAt(talk)?.answer?.text ?? '') : '';
  // Without the `g` flag only the first such line counts: if two budgets are used up, "how much?"
  // is about the one listed first.
  const [, name] = /^- رد شده: «([^»]+)»/mu.exec(told) ?? [];
  const outcome = name ? talk.askedAt([], `بودجه ${name} چقدر رد شده`) : undefined;
  return outcome?.answer && { ...outcome, said: [`بودجه ${name}`] };
}

/**
 * `budgetOf` takes no amount, while `budgetSet` and `budgetMade` want exactly one. Those two
 * differ in where the name comes from: the former needs the thing in the last question, the latter
 * a quoted name in the last answer.
 */
export const ofBudgets = firstOf([overBy, budgetOf, budgetSet, budgetMade, ofBudget]);
