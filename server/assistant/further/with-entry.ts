// "چند روز از موعدش گذشته؟", "از طلبمون کم کنیم چی میمونه؟", "به اندازه‌اش پول هست؟": of the one debt, person or cheque that was told.
import { dayNumber } from '#core/model/day-number.ts';
import { monthNumber } from '#core/model/installments/due-months.ts';
import { formatJalaliDateShort, toJalali } from '#core/model/jalali.ts';
import { dayAhead } from '../days-left.ts';
import { byName } from '../named.ts';
import type { Reading } from '../reading.ts';
import { givenAt, goingOnWith, isAnswered, type Outcome, type Spoken, type Talk } from '../talk.ts';
import { entriesOf } from '../tools/ledger/entries.ts';
import { factOf } from '../tools/ledger/one.ts';
import { linkTo } from '../tools/things/thing.ts';
import { isAskedIn } from '../words/asking.ts';
import { openForm } from './open-form.ts';
import { firstOf } from './roads.ts';
import { entryTold } from './told.ts';

/**
 * A sentence that brings no name, time or sum of its own can only be understood from what was told
 * before it.
 */
const isPlain = ({ pieces, times, amounts }: Reading) => pieces.length + times.length + amounts.length === 0;

/** With whom one stands: whoever the last answer or the question before it named. */
function personTold(talk: Talk, last: Spoken): string | undefined {
  const told = givenAt(talk)?.answer?.text ?? '';
  // Open debts alone supply the names, so a person without one is not found, even if the last
  // answer spoke of them.
  const people = entriesOf(talk.listener.basis).flatMap(({ kind, isOpen, name }) =>
    kind === 'debt' && isOpen && name ? name : [],
  );
  const asked = last.reading.pieces.flatMap(({ named, parts }) =>
    [...named, ...parts].flatMap(({ kind, name }) => (kind === 'person' ? name : [])),
  );
  // The set joins several debts of one person into one name. Two different people leave others
  // filled, and then nobody is returned, since the follow-up could mean either.
  const [one, ...others] = new Set(people.filter((name) => told.includes(name) || asked.includes(name)));
  return others.length === 0 ? one : undefined;
}

/**
 * Turns a follow-up into a full question that names its subject, and asks that without earlier
 * turns. The lookup by name goes first, and the general way is taken when it gives nothing. An
 * outcome that is no answer becomes undefined. Otherwise the earlier questions are put into said,
 * the last one at its end.
 */
const asNamed = (talk: Talk, last: Spoken, question: string): Outcome | undefined => {
  const outcome = byName(talk.db, talk.listener, question) ?? talk.askedAt([], question);
  return isAnswered(outcome) ? { ...outcome, said: [...last.turn.before, last.turn.question] } : undefined;
};

const howLate = /چند\s?روز.*(?:موعد|سررسید|وقت|مهلت|عقب|گذشته|دیر|رد شد)/u;

function daysLate(talk: Talk, reading: Reading, last: Spoken): Outcome | undefined {
  // Names alone are refused here, unlike in isPlain: a time or an amount in the sentence does not
  // stop it.
  const name = howLate.test(reading.text) && reading.pieces.length === 0 ? personTold(talk, last) : undefined;
  return name ? asNamed(talk, last, `بدهی ${name} چند روزه عقبه؟`) : undefined;
}

const howLong = /چند\s?روز(?:\s(?:دیگه|دیگر))?\s?(?:مونده|مانده|وقت|فرصت|مهلت)/u;

/** "چند روز مونده؟" after a day to come, "برای چک مدرسه چند روز وقت داریم؟" of what was told or is named. */
function daysUntil(talk: Talk, reading: Reading, last: Spoken): Outcome | undefined {
  const { text, pieces, times, amounts } = reading;
  // A time or sum of its own makes it another question. With names in the sentence, a new question
  // asks when that thing is, and the day is read from its answer; without them the last answer is
  // read.
  if (!howLong.test(text) || times.length + amounts.length > 0) return;
  const outcome =
    pieces.length > 0 ? talk.askedAt([], `${pieces.map(({ said }) => said).join(' ')} کیه؟`) : givenAt(talk);
  const told = outcome?.answer?.text ?? '';
  const { t, now, language } = talk.listener.basis;
  const day = dayAhead(talk.listener, told);
  if (!day) return;
  // The days are counted as a difference of day numbers, not of moments: day number 20 less day
  // number 17 gives 3, whatever the hour is now.
  const [count, date] = [dayNumber(day) - dayNumber(now), formatJalaliDateShort(day, now, language)];
  return goingOnWith(last, last.turn.intent, {
    text: t(
      `${count} روز مانده است، تا ${date}.`,
      `${count} days are left, until ${date}.`,
      `بقي ${count} يومًا، حتى ${date}.`,
    ),
  });
}

const setOff =
  /(?:طلب|بدهی|قرض)\S*\s(?:.*\s)?(?:کم|کسر|منها)(?!\p{L})|سر\s?به\s?سر|تهاتر|کم کن\S* (?:ازش|از هم)|از هم کم کن/u;

function setOffAgainst(talk: Talk, reading: Reading, last: Spoken): Outcome | undefined {
  const name = isPlain(reading) && setOff.test(reading.text) ? personTold(talk, last) : undefined;
  // Nothing is subtracted here. The question about the whole account with that person is asked
  // instead, and its answer has to give the balance.
  return name ? asNamed(talk, last, `با «${name}» چه حسابی داریم؟`) : undefined;
}

const oweThem =
  /(?:به|ب)\s?(?:ش|شون|ایشان|ایشون|او|اون)(?!\p{L}).*بدهکار\s?\u200c?(?:یم|م|ی|نیستیم|نیستم|هستیم|هستم)(?!\p{L})/u;

/** "ما خودمان چیزی به ایشان بدهکار نیستیم؟" */
function owedToThem(talk: Talk, reading: Reading, last: Spoken): Outcome | undefined {
  const name = isPlain(reading) && oweThem.test(reading.text) ? personTold(talk, last) : undefined;
  return name ? asNamed(talk, last, `به «${name}» چقدر بدهکاریم؟`) : undefined;
}

const asksCover = /(?:پول|موجودی)\S*.*(?:هست|داریم|دارم|جور|کافی|کاف|برسه|می\s?\u200c?رس)|به انداز/u;

/** A cheque is taken from its own account, whatever lies elsewhere. */
function chequeCovered(talk: Talk, reading: Reading, last: Spoken): Outcome | undefined {
  const { text, times, amounts } = reading;
  // Only an answer of these intents can have told of a cheque, so «پولش هست؟» after anything else
  // is left alone.
  const isOfCheque = /^(?:cheques|thing|ledger)$/.test(last.turn.intent ?? '');
  if (
    !isOfCheque ||
    !asksCover.test(text) ||
    !(isAskedIn(text) || /جور/u.test(text)) ||
    times.length + amounts.length > 0
  )
    return;
  const told = givenAt(talk)?.answer?.text ?? '';
  // The name is looked for with its quotation marks, so a cheque called «مدرسه» is not found
  // inside a longer quoted name. Just open cheques that go out count, and exactly one must be
  // told.
  const [cheque, ...others] = entriesOf(talk.listener.basis).filter(
    ({ kind, flow, isOpen, name }) => kind === 'cheque' && flow === 'out' && isOpen && told.includes(`«${name}»`),
  );
  return cheque && others.length === 0 ? asNamed(talk, last, `چک «${cheque.name}» پولش هست؟`) : undefined;
}

const fromWhere = /کد(?:و|ا)م\s(?:حساب|کارت|بانک).*(?:می\s?\u200c?ر(?:ه|ود)|کم می|برداشت|میدیم|می\u200cدهیم)/u;

/** "از کدوم حساب میره؟" after the next instalment. */
function accountOfLoan(talk: Talk, reading: Reading, last: Spoken): Outcome | undefined {
  // Only the first line of the last answer is searched, so loans listed further down do not count.
  // If the sentence does not fit, head stays empty and no quoted name can be found in it.
  const [head = ''] =
    isPlain(reading) && fromWhere.test(reading.text) ? (givenAt(talk)?.answer?.text ?? '').split('\n') : [];
  const [loan, ...others] = entriesOf(talk.listener.basis).filter(
    ({ kind, isOpen, name }) => kind === 'loan' && isOpen && head.includes(`«${name}»`),
  );
  return loan && others.length === 0 ? asNamed(talk, last, `قسط ${loan.name} از کدوم حساب میره؟`) : undefined;
}

/** What is asked of the one loan that was told, in the plain words that name it. */
const ofLoan: readonly (readonly [asked: RegExp, plain: (name: string) => string])[] = [
  [
    /(?:کی|چه (?:تاریخ|روز|ماه)\S*|تا (?:کی|چه)).*(?:تم[او]م|تسویه|صاف|می\s?\u200c?پرداز|بپرداز|بدیم)/u,
    (name) => `«${name}» آخرین قسط کی است؟`,
  ],
  [/قسط\S*\s.*این ماه.*(?:داد|پرداخت)/u, (name) => `این ماه «${name}» قسط را دادیم؟`],
];

function moreOfLoan(talk: Talk, { text, pieces, amounts }: Reading, last: Spoken): Outcome | undefined {
  // The first pattern that fits decides the wording. Without a fit, plain is undefined and the
  // entry is not even looked up, which is what makes the assertion in the return hold.
  const [, plain] = ofLoan.find(([asked]) => asked.test(text)) ?? [];
  // Times are let through, because the second pattern itself asks for «این ماه».
  const entry = plain && pieces.length + amounts.length === 0 ? entryTold(talk) : undefined;
  return entry?.kind === 'loan' ? asNamed(talk, last, plain!(entry.name)) : undefined;
}

const howManyMonths = /چند\s?ماه.*(?:تم[او]م|مونده|مانده|طول|صاف)/u;

/** "یعنی چند ماه دیگر تمام می‌شود؟" after an instalment. */
function monthsLeft(talk: Talk, reading: Reading, last: Spoken): Outcome | undefined {
  const isAsked = howManyMonths.test(reading.text) && reading.pieces.length + reading.amounts.length === 0;
  const entry = isAsked ? entryTold(talk) : undefined;
  // The last of the dues gives the end, so this relies on their standing in order of date. A loan
  // without dues has no end and is not answered.
  const end = entry?.kind === 'loan' ? entry.dues.at(-1)?.date : undefined;
  const ends = entry && factOf(entry, 'ends', 'when');
  if (!end || !ends) return;
  const { t, now } = talk.listener.basis;
  // Whole Jalali months are counted and the day within the month is ignored: from the 30th of
  // month 5 to the 1st of month 7 is 2. When the end falls in this month or earlier, the count is
  // left out and only the sentence about the end is told.
  const count = monthNumber(toJalali(new Date(end))) - monthNumber(toJalali(now));
  const months = t(`${count} ماه دیگر.`, `In ${count} months.`, `بعد ${count} أشهر.`);
  return goingOnWith(last, 'ledger', { text: count > 0 ? `${months} ${ends}` : ends, links: [linkTo(entry.thing)] });
}

const nextOne = /^(?:و\s|خب\s)?(?:بعدی|بعدیش)(?:\s(?:کی|چند|چی)\S*)?[؟?.\s]*$/u;

/** "بعدی" after an instalment that was just paid: the one that follows it. */
function afterThisOne(talk: Talk, { text }: Reading, last: Spoken): Outcome | undefined {
  // The empty object stands in when the sentence does not fit or no form is open, so that action
  // is simply undefined and no loan is found.
  const { action } = (nextOne.test(text) && openForm(talk)?.answer) || {};
  const loan = entriesOf(talk.listener.basis).find(({ id }) => id === action?.payload.aghsatId);
  // The first due is passed over as the one that the open form pays, and the second is told. A
  // loan with fewer than two has no next instalment to name.
  const [, due] = loan?.dues ?? [];
  if (!loan || !due) return;
  const { t, now, language } = talk.listener.basis;
  const date = formatJalaliDateShort(due.date, now, language);
  return goingOnWith(last, 'ledger', {
    text: t(
      `قسط بعدی «${loan.name}» ${date} است.`,
      `The next instalment of “${loan.name}” is due on ${date}.`,
      `القسط التالي من «${loan.name}» في ${date}.`,
    ),
    links: [linkTo(loan.thing)],
  });
}

/**
 * The order counts: «چند روز وقت داریم؟» fits both howLate and howLong. daysLate takes it when one
 * person with an open debt was told, and otherwise returns nothing, which leaves it to daysUntil.
 */
export const withEntry = firstOf([
  afterThisOne,
  monthsLeft,
  moreOfLoan,
  daysLate,
  daysUntil,
  setOffAgainst,
  owedToThem,
  chequeCovered,
  accountOfLoan,
]);
