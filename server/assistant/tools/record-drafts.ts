// What the assistant proposes to write down of cheques, goals and loans.

import { isChequeReceived, isChequeSettled } from '#core/model/cheques.ts';
import { formatNumber } from '#core/model/format.ts';
import { addMonths, formatJalaliDateLong, jalaliMonthStart, yearMonthOf } from '#core/model/jalali.ts';
import type { TextTriple } from '#core/model/language.ts';
import { Chek } from '#core/model/records/chek.ts';
import type { Basis } from '#server/features/plan/basis.ts';
import type { Named } from '../household.ts';
import { type Question, Unclear } from '../question.ts';
import { isAccount, languageOf } from '../reading.ts';
import { type Answer, tool } from '../tool.ts';
import { isGivenName } from '../words/people.ts';
import { spelled } from '../words/spelling.ts';
import { timesIn } from '../words/times.ts';
import { accountNamed } from './debt-drafts.ts';
import { goalWanted } from './deeds/plans.ts';
import { depositOf } from './deposited.ts';
import {
  dayAhead,
  field,
  halfDay,
  howMuch,
  inForeignMoney,
  preparing,
  saidAmount,
  sure,
  usually,
} from './proposing.ts';
import { cashingLink, clearingOf, movedFor } from './things/clearing.ts';
import { titleOf } from './title.ts';
import { cameIn } from './which-way.ts';

/**
 * Turns sentences about cheques, goals and loans into drafts to be confirmed. The handlers read
 * what they need from the `Question`, call `takeAll` before they draft, and return a draft, a
 * question for what is missing, or for a cleared cheque a link for recording it. Where a sentence
 * can be read in two ways, an `Unclear` is thrown and the choice comes back in `chosen`.
 * `recordDrafts` at the end ties the handlers to their tools.
 */
const ask = ({ basis: { t } }: Question, ...text: TextTriple): Answer => ({ text: t(...text), isAsking: true });

const giver = new Set(['از', 'from', 'من'].map(spelled));
const receiver = new Set(['به', 'to', 'واسه', 'برای', 'برا', 'for'].map(spelled));
const reasons = new Set(['بابت', 'واسه', 'برای', 'برا', 'for'].map(spelled));
/** "مبل فروشی" is whom the cheque was given to, "فرش" what for. */
const isSomebody = /فروش|مغازه|شرکت|آقا|اقا|خانم|دکتر|مهندس|مدرسه|دبستان|بنگاه|صاحب/;

/** "به مبلغ", "به تاریخ", "به من" */
const notWhom = /^(?:$|من|ما|حساب|کارت|مبلغ|تاریخ|نام|اسم|عنوان|شماره|سررسید)/;

/** Whether others wrote the cheque. */
function isReceived(question: Question): boolean {
  const { basis, reading, chosen } = question;
  const { t } = basis;
  if (chosen?.kind === 'flow') return chosen.id === 'daramad';
  const words = reading.words.map(({ word }) => word);
  const isToMe = question.has('toMe');
  const from = words.some((word) => giver.has(word));
  // "برای ۲۵ بهمن" names nobody.
  const isDay = (at: number) => reading.times.some(({ from: start }) => start === at);
  // "چک دادن به نجار": whoever of the household gave it.
  const isToOther =
    words.some((word) => /^داد(?:م|ن|ه)?$/.test(word)) &&
    words.some((word, at) => word === 'به' && !notWhom.test(words[at + 1] ?? ''));
  // "از حسینی چک گرفتن": who speaks of the household was not asked for one.
  const isFromOther =
    words.some((word) => /^گرفت(?:ن|ند)?$/.test(word)) &&
    words.some((word, at) => word === 'از' && !notWhom.test(words[at + 1] ?? '') && !isDay(at + 1));
  // The order decides: "to me" and "got it from somebody" win over words for issuing, and `cameIn`
  // is asked last. "چک دادن به نجار" has به with a name behind it and no از, so it is false: the
  // household wrote it.
  const told = isToMe || isFromOther ? true : question.has('issued') || (isToOther && !from) ? false : cameIn(question);
  // With no verdict, a "from" means received, and a "to" or "for" before anything but a date means
  // written. With neither, the person is asked.
  if (told !== undefined || from || words.some((word, at) => receiver.has(word) && !isDay(at + 1))) return told ?? from;
  throw new Unclear({
    prompt: t('این چک را دادی یا گرفتی؟', 'Did you write this cheque, or get it?', 'هل حررت هذا الشيك أم استلمته؟'),
    options: [
      { kind: 'flow', id: 'hazine', label: t('دادم', 'I wrote it', 'حررته') },
      { kind: 'flow', id: 'daramad', label: t('گرفتم', 'I got it', 'استلمته') },
    ],
  });
}

/** "كتبت صك لورشة السيارة" */
const isForSomebody = /(?:كتب|عط|حرر|سو|سلم)\S*\s(?:صك|شيك|چك|جك)\sل(?!ل)/u;

/**
 * In rials, so 10 million toman: the yardstick for a short amount while no cheque is on record.
 */
const usualCheque = 100_000_000;

function newCheque(question: Question): Answer | undefined {
  const { basis } = question;
  const { recordsOf, rates } = basis;
  // Sums in other currencies are compared in rials. One without a rate becomes 0, which `usually`
  // leaves out.
  const before = recordsOf('chek', Chek).map(
    ({ mablagh, currencyId }) => rates.inRials(Number(mablagh), currencyId) ?? 0,
  );
  const amount = saidAmount(question, usually(before, usualCheque));
  if (amount === null) return inForeignMoney(basis);
  if (!amount) return howMuch(question);
  // `dayAhead` gives noon of the day, so the ISO date in the draft stays on it across time zones
  // less than twelve hours away.
  const day = dayAhead(question);
  const { words, text } = question.reading;
  const accounts = question.pieces.filter((piece) => isAccount(question.reading, piece));
  const account = accountNamed(question);
  const isOfAccount = (at: number) => accounts.some(({ from, to }) => at >= from && at < to);
  const named = titleOf(question, isOfAccount, []);
  // In "كتبت صك لورشة السيارة" the ل means "to" and is cut, leaving "ورشة السيارة". It stays where
  // the first word is a given name, which may itself begin with that letter, and where fewer than
  // three letters follow.
  const title =
    isForSomebody.test(text) && !isGivenName(spelled(named.split(' ')[0]!))
      ? named.replace(/^ل(?=\p{L}{3})/u, '')
      : named;
  const isIn = isReceived(question);
  question.takeAll();
  if (!day) return ask(question, 'سررسید چک چه روزی است؟', 'On which day is the cheque due?', 'في أي يوم يستحق الشيك؟');
  // An empty title is found at 0 and would match the first word, hence the guard. Not found gives
  // -1, and the word looked up before it is then undefined.
  const at = words.findIndex(({ from }) => title !== '' && from === text.indexOf(title));
  // A title behind a word for "for" is the reason, as in "بابت فرش", unless it looks like a shop
  // or a person.
  const isReason =
    reasons.has(words[at - 1]?.word ?? '') && !isSomebody.test(title) && question.named('person') === undefined;
  // "اجاره به صاحبخونه"
  const [, of = '', to = ''] = /^(.+?)\s+(?:به|از)\s+(.+)$/u.exec(title) ?? [];
  // "کابینتی بابت کمد"
  const [, payee, reason = ''] = /^(.+?)\s+بابت\s+(.+)$/u.exec(title) ?? [];
  // The payee is sought in this order: before بابت, behind به or از, then in the whole title.
  // "اجاره به صاحبخونه" gives صاحبخونه as payee and اجاره as reason. A lone "new" before به
  // describes the cheque, so it is no reason.
  const [who, why] = payee
    ? [payee, reason]
    : to
      ? [to, /^(?:جدید|تازه|نو)$/.test(of) ? '' : of]
      : isReason
        ? ['', title]
        : [title, ''];
  return chequeDraft(basis, { amount, day, isIn, who, why, account });
}

/**
 * What is known of a cheque before it is drafted. The amount is in rials, and `who` or `why` is
 * empty where it was not told.
 */
interface NewCheque {
  readonly amount: number;
  readonly day: Date;
  readonly isIn: boolean;
  readonly who: string;
  readonly why: string;
  /** From which it will be paid, or where it will be cashed. */
  readonly account: Pick<Named, 'id' | 'name'> | undefined;
}

export function chequeDraft(basis: Basis, { amount, day, isIn, who, why, account }: NewCheque): Answer {
  const { t, language } = basis;
  // An empty reason or account is left out of the payload, and `field` keeps empty parts off the
  // card. The counterparty is sent even when empty.
  return sure(basis, {
    type: 'create_cheque',
    summary: who || why,
    payload: {
      ...{ amount, dateIso: day.toISOString(), kind: isIn ? 'daryafti' : 'pardakhti', counterparty: who },
      ...(why && { description: why }),
      ...(account && { accountId: account.id }),
    },
    fields: [
      ...field(
        t('چک', 'Cheque', 'الشيك'),
        isIn ? t('دریافتی', 'Received', 'مستلم') : t('پرداختی', 'Written by you', 'صادر منك'),
      ),
      ...field(isIn ? t('از', 'From', 'من') : t('به', 'To', 'إلى'), who),
      ...field(t('بابت', 'For', 'مقابل'), why),
      ...field(t('حساب', 'Account', 'الحساب'), account?.name),
      ...field(t('سررسید', 'Due', 'الاستحقاق'), formatJalaliDateLong(day, language)),
    ],
  });
}

/** "چک مدرسه پاس شد ۲۴ تومن": its page records from which account it went. */
function clearedCheque(question: Question): Answer | undefined {
  // Narrows the cheques down to a single open one: first by those named, then by amount. Without a
  // name all of them are candidates.
  const { basis } = question;
  const { t, recordsOf, rates } = basis;
  const named = question.pieces
    .flatMap(({ named: own, parts }) => [...own, ...parts])
    .filter(({ kind }) => kind === 'cheque');
  const meant = recordsOf('chek', Chek).filter(
    (cheque) => named.length === 0 || named.some(({ id }) => id === cheque.id),
  );
  const open = meant
    .filter((cheque) => !isChequeSettled(cheque))
    .map((cheque) => ({ cheque, rials: rates.inRials(Number(cheque.mablagh), cheque.currencyId) ?? 0 }));
  // The open cheques themselves are the yardstick, so a short figure is read by the range that
  // their sums span.
  const amount = saidAmount(question, usually(open.map(({ rials }) => rials)));
  // The sum must match to the rial. Without one, all open cheques remain, and with two of them
  // there is no telling which is meant.
  const [found, ...others] = open.filter(({ rials }) => !amount || rials === amount);
  if (named.length > 0 && open.length === 0 && meant.length > 0) {
    question.takeAll();
    return { text: t('وصول آن ثبت شده است.', 'It is recorded as cleared.', 'تحصيله مسجل.') };
  }
  if (!found || others.length > 0) return;
  const account = accountNamed(question);
  const deposit = depositOf(question, found.cheque);
  question.takeAll();
  if (deposit) return deposit;
  // "چک رضا پاس شد" may ask, "بزن پاس شد" and "امروز پاس شد" tell.
  const isOrdered = question.reading.words.some(({ word }) => /^(?:بزن|بزنش|ثبت|ثبتش|بنویس|بنویسش)$/.test(word));
  const isDay = question.reading.times.some(({ period }) => period.kind === 'day');
  // Doubt remains where the sentence ends in شد without an order, a day or an amount: "چک رضا پاس
  // شد" is unsure, "چک رضا امروز پاس شد" is sure.
  const isSure = isOrdered || isDay || amount !== undefined || !/(?:شد)\s*\.?$/u.test(question.reading.text);
  return clearedAs(basis, found, account, isSure);
}

interface Found {
  readonly cheque: Chek;
  readonly rials: number;
}

/** @param isSure it is told, and not asked */
export function clearedAs(
  basis: Basis,
  { cheque, rials }: Found,
  account: Pick<Named, 'id'> | undefined,
  isSure: boolean,
): Answer {
  const { t, money } = basis;
  const sum = money.ofRials(rials);
  const who = cheque.tarafHesabName ? `«${cheque.tarafHesabName}»` : '';
  // Looked up where the clearing is told as a fact; otherwise the answer gives the state of the
  // cheque.
  const moved = isSure ? movedFor(basis, cheque) : undefined;
  // An account named in the sentence skips this shortcut and goes into the link at the end.
  const told = moved && !account ? clearingOf(basis, cheque, true) : undefined;
  if (told) return { text: told, links: [cashingLink(basis, cheque, moved?.hesabBankiId ?? undefined)] };
  return {
    text: !isSure
      ? (clearingOf(basis, cheque) ??
        t(
          `چک ${sum} ${who} هنوز وصول‌نشده ثبت است. اگر وصول شده، ثبتش کن.`,
          `The cheque of ${sum} ${who} is still recorded as open. If it was cleared, record that.`,
          `شيك ${sum} ${who} ما زال مسجلًا كغير محصَّل. إن حُصّل فسجّله.`,
        ))
      : isChequeReceived(cheque)
        ? t(
            `چک ${sum} از ${who} وصول شده است. ثبتش کن تا در حسابت بنشیند.`,
            `The cheque of ${sum} from ${who} was cleared. Record it, so that your account shows the money.`,
            `حُصّل شيك ${sum} من ${who}. سجّله ليظهر المال في حسابك.`,
          )
        : t(
            `چک ${sum} به ${who} پاس شده است. ثبتش کن تا از حسابت کم شود.`,
            `Your cheque of ${sum} to ${who} was cleared. Record it, so that it leaves your account.`,
            `صُرف شيكك ${sum} إلى ${who}. سجّله ليُخصم من حسابك.`,
          ),
    links: [cashingLink(basis, cheque, account?.id)],
  };
}

function newGoal(question: Question): Answer | undefined {
  const { basis } = question;
  const wanted = goalWanted(question);
  // `goalWanted` has three results: an answer is passed on, null ends without one, and undefined
  // lets a new goal be drafted.
  if (wanted !== undefined) return wanted ?? undefined;
  const { t, language } = basis;
  // No habits are given to go by. A bare 90 becomes 900,000 rials, while a bare figure below 20
  // that can mean two sums makes `saidAmount` ask.
  const amount = saidAmount(question);
  if (amount === null) return inForeignMoney(basis);
  if (!amount) return;
  const day = dayAhead(question);
  // "برای خرید موتور" is for buying it.
  const title = titleOf(question, () => false, ['bought']);
  question.takeAll();
  if (!title) return ask(question, 'هدف برای چیست؟', 'What is the goal for?', 'ما الغرض من الهدف؟');
  return sure(basis, {
    type: 'create_savings_goal',
    summary: title,
    payload: { title, amount, ...(day && { dateIso: day.toISOString() }) },
    fields: [
      ...field(t('هدف', 'Goal', 'الهدف'), title),
      ...field(t('تا', 'By', 'حتى'), day && formatJalaliDateLong(day, language)),
    ],
  });
}

/** "وام ۱۰۰ میلیونی گرفتم، ۲۴ قسط ۵ میلیونی": the first installment is due in a month unless a day was named. */
function newLoan(question: Question): Answer | undefined {
  const { basis } = question;
  const { t } = basis;
  const rials = question.amounts;
  if (rials.includes(null)) return inForeignMoney(basis);
  const [count] = question.counts;
  // Null is ruled out above, so the cast holds. The largest sum is the loan and the smallest the
  // installment, in whatever order they were said: 100 and 5 million toman give 1,000,000,000 and
  // 50,000,000 rials. A lone sum could be either, so it leads to the question below.
  const sums = (rials as readonly number[]).toSorted((a, b) => b - a);
  const each = sums.length > 1 ? sums.at(-1)! : undefined;
  const [principal] = sums;
  question.takeAll();
  if (!principal || !count || !each) {
    return ask(
      question,
      'بگو چند قسط است و هر قسط چقدر، مثلاً «وام ۱۰۰ میلیونی گرفتم با ۲۴ قسط ۵ میلیونی».',
      'Say how many installments there are and how much each is, such as “I took a loan of 100 million with 24 installments of 5 million”.',
      'قل كم عدد الأقساط ومبلغ كل قسط، مثل «أخذت قرضًا بـ ١٠٠ مليون مع ٢٤ قسطًا كل منها ٥ ملايين».',
    );
  }
  return loanDraft(question, { title: t('وام', 'Loan', 'قرض'), count: count.value, each, principal });
}

/**
 * Sums are in rials. `each` times `count` is what is paid in all, which may exceed `principal`.
 */
interface NewLoan {
  readonly title: string;
  readonly count: number;
  readonly each: number;
  /** Undefined for what is bought by installments. */
  readonly principal: number | undefined;
}

const since = /^(?:از|من|from|since)$/;

/** "20 installments from 10 Bahman": in a question that would be the last one that has been. */
function beginsOn({ basis: { now, language }, reading: { text, words, times } }: Question): Date | undefined {
  // The time is read again without its "from", so that a named day can also give the one still
  // ahead. Without such a day, `loanDraft` looks further.
  const said = times.find(({ from }) => since.test(words[from]!.word));
  const [day] = said ? timesIn(words.slice(said.from + 1, said.to), now, languageOf(text, language)) : [];
  return day?.period.ahead && new Date(+day.period.ahead.to - halfDay);
}

export function loanDraft(question: Question, { title, count, each, principal }: NewLoan): Answer {
  const { basis } = question;
  const { t, money, language, now } = basis;
  // Noon on the first of the next Jalali month serves when neither a "from" nor another day ahead
  // was said.
  const next = jalaliMonthStart(addMonths(yearMonthOf(now), 1));
  const first = beginsOn(question) ?? dayAhead(question) ?? new Date(+next + halfDay);
  // 24 installments of 50,000,000 rials total 1,200,000,000, though the headline names the loan of
  // 1,000,000,000. What is bought by installments has no principal and shows that total.
  const sum = money.ofRials(principal ?? each * count);
  return sure(basis, {
    type: 'create_installment',
    summary: title,
    payload: {
      title,
      headline: t(`وام ${sum}`, `Loan of ${sum}`, `قرض ${sum}`),
      total: each * count,
      plan: {
        installmentCount: count,
        installmentAmount: each,
        firstDueDateIso: first.toISOString(),
        ...(principal && { principal }),
      },
    },
    fields: [
      ...field(t('قسط‌ها', 'Installments', 'الأقساط'), `${formatNumber(count, { language })} × ${money.ofRials(each)}`),
      ...field(t('اولین قسط', 'First one', 'القسط الأول'), formatJalaliDateLong(first, language)),
    ],
  });
}

const drafts = true;

export const recordDrafts = {
  draft_cheque: tool(preparing, ['draft_cheque'], newCheque, { drafts }),
  draft_cleared_cheque: tool(preparing, ['draft_cheque'], clearedCheque, { drafts }),
  draft_new_goal: tool(preparing, ['draft_savings_goal'], newGoal, { drafts }),
  draft_loan: tool(preparing, ['list_installments'], newLoan, { drafts }),
};
