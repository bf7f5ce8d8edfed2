// "اونوقت چقد میمونه؟", "روی هم چقد شد؟", "باشه ثبتش کن": what was just proposed, as if it were written down already.
import { wealthOf } from '#core/model/advice/figures.ts';
import { chequeInRials, isOpenIssuedCheque } from '#core/model/cheques.ts';
import { Chek } from '#core/model/records/chek.ts';
import { booksFor } from '#server/features/advice/advice.ts';
import { isAccount, type Reading } from '../reading.ts';
import { givenAt, goingOnWith, isAnswered, type Outcome, type Spoken, type Talk } from '../talk.ts';
import type { Answer } from '../tool.ts';
import { costOf } from '../tools/cost.ts';
import { isAskedIn } from '../words/asking.ts';
import { openForm } from './open-form.ts';
import { firstOf } from './roads.ts';
import { firstSum, has } from './told.ts';

/**
 * Counts have to be absent too: a bare number in the sentence would be a figure of its own, and
 * not a question about the proposal.
 */
const isPlain = ({ pieces, times, amounts, counts }: Reading) =>
  pieces.length + times.length + amounts.length + counts.length === 0;

const howMuch = /(?<!\p{L})(?:چقد\S*|چند\S*)(?!\p{L})/u;

/** "اونوقت چقد میمونه؟" after money for a goal. */
function goalWithIt(talk: Talk, reading: Reading, last: Spoken): Outcome | undefined {
  // Words for a month, a time or a number ask how long it takes and not how much is left, so they
  // are left to others.
  const isAsked = isPlain(reading) && howMuch.test(reading.text) && !has(reading, 'aMonth', 'when', 'count');
  const { type, payload, summary } = (isAsked ? openForm(talk)?.answer.action : undefined) ?? {};
  if (type !== 'create_goal_contribution' || !summary) return;
  // The amount of the form is divided by the rials in one home unit before it goes into the
  // sentence: with homeRials at 10, 50,000,000 becomes 5,000,000.
  const sum = Math.round(Number(payload?.amount) / talk.listener.hearing.homeRials);
  const outcome = talk.askedAt([], `اگه ${sum} تومن بذارم رو ${summary} چقدر میمونه`);
  // The goal has to be what answered. Any other intent means that the sentence was understood
  // differently, and its answer is dropped.
  return outcome.intent === 'thing' && isAnswered(outcome)
    ? { ...outcome, said: [...last.turn.before, last.turn.question] }
    : undefined;
}

const together = /(?<!\p{L})(?:روی?\s?هم|با\s?هم|جمعا?|جمعش\S*|سر\s?جمع|مجموع\S*|کل\S{0,2}|هر\s?دو\S*)(?!\p{L})/u;
/**
 * Whatever is not marked as daramad counts as spending, also when the kind is not given.
 */
const paidFor = ({ action }: Answer) =>
  action?.type === 'create_transaction' && action.payload.kind !== 'daramad' ? action : undefined;

/** "روی هم چقد شد؟" after one thing was told, and then another. */
function allTold(talk: Talk, reading: Reading, last: Spoken): Outcome | undefined {
  // Turns stand newest first. The newest must itself have proposed a spending, or else the
  // question does not follow such a row at all.
  const [newest] = talk.turns;
  const isAsked = together.test(reading.text) && howMuch.test(reading.text);
  if (!isPlain(reading) || !(isAsked || /^(?:جمع|کل|مجموع)[؟?.\s]*$/u.test(reading.text))) return;
  if (!newest || !paidFor(givenAt(talk)?.answer ?? { text: '' })) return;
  const told: { readonly name: string; readonly rials: number }[] = [];
  // Holds the question that the newer turn went on with, so that a corrected entry is not added a
  // second time.
  let next: string | undefined;
  for (const turn of talk.turns) {
    const action = paidFor(givenAt(talk, turn)?.answer ?? { text: '' });
    // Only an unbroken row is summed: the first turn without a proposed spending ends it, even if
    // older ones had some.
    if (!action) break;
    // What a correction goes on with is told already.
    if (next !== turn.question)
      told.unshift({ name: String(action.payload.description), rials: Number(action.payload.amount) });
    // Set for skipped turns as well, so a chain of corrections counts once. If the third turn
    // corrects the second and the second the first, both older ones are passed over and only the
    // newest sum is told.
    next = turn.before.at(-1);
  }
  // One entry has no total. This is also what remains when the whole row was corrections of a
  // single thing.
  if (told.length < 2) return;
  const { t, money } = talk.listener.basis;
  const total = money.ofRials(told.reduce((sum, { rials }) => sum + rials, 0));
  const parts = told.map(({ name, rials }) => `${name} ${money.ofRials(rials)}`);
  const text = t(
    `روی هم ${total}: ${parts.join('، ')}.`,
    `${total} altogether: ${parts.join(', ')}.`,
    `${total} إجمالًا: ${parts.join('، ')}.`,
  );
  return goingOnWith(last, 'spent', { text });
}

const taken = /(?<!\p{L})(?:اگه|اگر|با).*(?:بردار|برداشت|بکش|خرج کن|کم کن|کم ش)/u;

/** "اگه ده تومن بردارم چقد میمونه؟" after what lies on an account. */
function restIfTaken(talk: Talk, reading: Reading, last: Spoken): Outcome | undefined {
  const { text, pieces, times } = reading;
  const isAsked = last.turn.intent === 'balances' && taken.test(text) && howMuch.test(text);
  // Amounts and counts are not refused, since costOf has to read the sum from them.
  const cost = isAsked && pieces.length + times.length === 0 ? costOf(reading) : undefined;
  const held = cost ? firstSum(talk, givenAt(talk)) : undefined;
  // A sum larger than what is held would leave less than nothing, so it is not answered here.
  // Taking exactly all of it is answered, with a rest of 0.
  if (!cost || !held || held < cost) return;
  const { t, money } = talk.listener.basis;
  const [rest, all] = [money.ofRials(held - cost), money.ofRials(held)];
  return goingOnWith(last, 'balances', {
    text: t(`${rest} از ${all} می‌ماند.`, `${rest} of ${all} is left.`, `يبقى ${rest} من ${all}.`),
  });
}

const debtsOff = /(?<!\p{L})(?:(?:بدهی|چک).*(?:کم کن|کسر کن|منها)|منهای (?:بدهی|چک))/u;

/** "بدهی و چک‌ها رو کم کنیم چی می‌مونه؟" after what lies on all accounts. */
function restWithoutDebts(talk: Talk, reading: Reading, last: Spoken): Outcome | undefined {
  const { text, pieces, times, amounts } = reading;
  // The earlier question must have named nothing, because the answer below speaks of all accounts
  // together.
  const isAsked = last.turn.intent === 'balances' && debtsOff.test(text) && last.reading.pieces.length === 0;
  const held =
    isAsked && pieces.length + times.length + amounts.length === 0 ? firstSum(talk, givenAt(talk)) : undefined;
  if (!held) return;
  const { basis } = talk.listener;
  const { t, money, now, rates, recordsOf } = basis;
  const cheques = /چک/u.test(text) ? recordsOf('chek', Chek).filter(isOpenIssuedCheque) : [];
  // Each part is taken off only if its word was said: the debts are the starting value and the
  // cheques are added to it. With debts of 30 and cheques of 40, naming both gives 70, and naming
  // cheques alone gives 40.
  const owed = cheques.reduce(
    (sum, cheque) => sum + chequeInRials(cheque, rates.inRials),
    /بدهی/u.test(text) ? wealthOf(booksFor(basis, now)).debts : 0,
  );
  // The rest loses its sign here, and the comparison below puts it back in words: 50 held against
  // 70 owed is told as 20 missing.
  const [all, off, rest] = [held, owed, Math.abs(held - owed)].map((rials) => money.ofRials(rials));
  return goingOnWith(last, 'everything', {
    text:
      held >= owed
        ? t(
            `${rest} می‌ماند: ${all} در حساب‌هایت داری و ${off} باید بدهی.`,
            `${rest} is left: your accounts hold ${all} and you have to pay ${off}.`,
            `يبقى ${rest}: في حساباتك ${all} وعليك دفع ${off}.`,
          )
        : t(
            `${rest} کم است: ${all} در حساب‌هایت داری و ${off} باید بدهی.`,
            `${rest} is missing: your accounts hold ${all} and you have to pay ${off}.`,
            `ينقص ${rest}: في حساباتك ${all} وعليك دفع ${off}.`,
          ),
  });
}

/**
 * Any number of words of agreement may lead, but the order to write it down must end the sentence.
 * Something added behind it, such as another sum, keeps it from matching.
 */
const confirmed =
  /^(?:(?:باشه|باشد|خب|خوبه?|آره|بله|پس|اوکی|درسته|عالیه?|لطفاً?|همین(?:و|\sرو|\sرا)?|همون(?:و|\sرو)?)[،.\s]*)*(?:ثبت(?:ش)?\s(?:کن(?:ید)?|بفرمایید|شود)|بزن(?:ش|ید)?(?:\s(?:پرداخت|داده)\s?(?:شد|شده|کردم))?|بنویس(?:ش|ید)?|تایید(?:ه|\sمی\S+)?)[.!\s]*$/u;

/** "باشه ثبتش کن" after something was asked about what was proposed. */
function shownAgain(talk: Talk, { text }: Reading): Outcome | undefined {
  const form = confirmed.test(text) && !isAskedIn(text) ? openForm(talk) : undefined;
  const given = form && givenAt(talk, form.turn);
  // Nothing is written down here: the proposal is given once more, and replaces names the turn
  // whose form it takes over.
  return given && { ...given, said: [...form.turn.before, form.turn.question], replaces: form.turn.id };
}

const ofPaying = new Set('paid gave account'.split(' '));

/** "پرداخت کردم، از خرج خانه" after a bill that is written down already. */
function paidFrom(talk: Talk, reading: Reading): Outcome | undefined {
  const { text, pieces, times, amounts, counts, unknown, heard } = reading;
  const isMore = times.length + amounts.length + counts.length + unknown.length > 0;
  // Each word that was understood must have to do with paying. One with another meaning shows that
  // more was said than where the money came from.
  const isTold = has(reading, 'paid') && heard.every(({ marks }) => marks.some((mark) => ofPaying.has(mark)));
  const [account, ...others] = pieces;
  if (isMore || !isTold || !account || others.length > 0 || !isAccount(reading, account) || isAskedIn(text)) return;
  const form = openForm(talk);
  if (!form || !paidFor(form.answer)) return;
  // Turns stand newest first, so the slice lets go of whatever was talked about after the form and
  // goes on with the bill itself. indexOf compares by identity, so form.turn has to be one of
  // these very objects.
  const outcome = talk.askedAt(talk.turns.slice(talk.turns.indexOf(form.turn)), `از ${account.said} دادم`);
  // Without a new proposal there is nothing to put in the place of the old form, which then stays
  // as it was.
  return outcome.answer?.action ? { ...outcome, replaces: form.turn.id } : undefined;
}

const whoPaid = /^(?:(?:نه|خب)\s)?(\p{L}+)\s(?:داد|کشید|حساب کرد|پرداخت کرد)[.!\s]*$/u;

/** "نرگس داد" after something was bought: it went from her account. */
function paidBy(talk: Talk, { text, pieces }: Reading): Outcome | undefined {
  const [, name] = whoPaid.exec(text) ?? [];
  // The name alone is not enough: the same word must have been read as a piece with an account
  // among its parts. «نرگس داد» for somebody without one is not taken up.
  const isOwner = pieces.some(({ said, parts }) => said === name && parts.some(({ kind }) => kind === 'account'));
  const form = isOwner ? openForm(talk) : undefined;
  if (!form || !paidFor(form.answer)) return;
  const outcome = talk.askedAt(talk.turns.slice(talk.turns.indexOf(form.turn)), `از کارت ${name} دادم`);
  return outcome.answer?.action ? { ...outcome, replaces: form.turn.id } : undefined;
}

/**
 * The two that change the account of a form stand first, and the bare confirmation comes last,
 * after the questions about sums.
 */
export const withForm = firstOf([paidBy, paidFrom, goalWithIt, allTold, restIfTaken, restWithoutDebts, shownAgain]);
