// "آخرین پرداخت ایشان کی بود؟", "بعدش چقدر آزاد می‌شود؟": the person or the loan that was told last, by name.
import { isMissing } from '../as-meant.ts';
import { byName } from '../named.ts';
import { givenAt, goingOnWith, isAnswered } from '../talk.ts';
import { costOf } from '../tools/cost.ts';
import { entriesOf } from '../tools/ledger/entries.ts';
import { firstOf, type Road } from './roads.ts';
import { entryTold, firstSum } from './told.ts';

/**
 * The lookarounds on \p{L} stand for word borders, as \b knows only Latin letters. Without them
 * "او" would be found inside longer words.
 */
const they = /(?<!\p{L})(?:ایشان|ایشون|او|نامبرده)(?!\p{L})/u;
const payment =
  /(?<!\p{L})(?:آخرین|اخرین)\s(?:پرداخت|واریز)\S*\s(.+?)\s(?:کی|چه (?:روز|تاریخ|زمان)\S*)\s?(?:بود|بوده)?.*$/u;

/**
 * Puts the name in place of the pronoun and asks the sentence afresh, without earlier turns.
 */
const thatPerson: Road = (talk, { text }) => {
  const told = they.test(text) ? (givenAt(talk)?.answer?.text ?? '') : '';
  // A debt carries the person in its name, other entries in `who`. Entries with neither drop out
  // through the empty list.
  const people = entriesOf(talk.listener.basis).flatMap(({ kind, who, name }) => (kind === 'debt' ? name : who) || []);
  // The set lets somebody with several entries count once; two different people in the answer
  // leave open who is meant, so nothing is returned.
  const [name, ...others] = new Set(people.filter((person) => told.includes(person)));
  if (!name || others.length > 0) return;
  // The pronoun has to be replaced first, so that `payment` can catch the name as $1: "آخرین
  // پرداخت ایشان کی بود؟" becomes "آخرین پرداخت رضا کی بود؟" and then "رضا آخرین بار کی پول داد؟".
  // A sentence of another shape only gets the name.
  const outcome = talk.askedAt([], text.replace(they, name).replace(payment, '$1 آخرین بار کی پول داد؟'));
  return isAnswered(outcome) && !isMissing(outcome) ? { ...outcome, said: [name] } : undefined;
};

const asksFreed = /(?:آزاد|ازاد|دستمون باز|دستم باز)/u;

const freedWith: Road = (talk, { text, pieces, amounts }) => {
  // A thing or an amount in the sentence would be its own subject, so the loan told last is taken
  // only when there is neither.
  const entry = asksFreed.test(text) && pieces.length + amounts.length === 0 ? entryTold(talk) : undefined;
  if (entry?.kind !== 'loan') return;
  const outcome = talk.askedAt([], `${entry.name} تموم بشه ماهی چقدر آزاد میشه؟`);
  return outcome.intent === 'ledger' ? { ...outcome, said: [entry.name] } : undefined;
};

const withThatMoney =
  /(?<!\p{L})(?:با|به)\s?(?:اون|این|همون|همین|آن|همان)\s?(?:پول|مبلغ)(?!\p{L}).*(?:تسویه|صاف|می[\s\u200c]?ش[هو]|می[\s\u200c]?رس|کافی|کفاف|بس|بد)/u;

/** "با اون پول میشه یخچال رو تسویه کرد" after what some gold would bring. */
const paidWithThat: Road = (talk, { text, pieces, amounts }, last) => {
  // An amount in the sentence rules this out, since "that money" must be the sum of the last
  // answer.
  const sum = withThatMoney.test(text) && amounts.length === 0 ? firstSum(talk, givenAt(talk)) : undefined;
  const names = new Set(pieces.flatMap(({ named, parts }) => [...named, ...parts].map(({ id }) => id)));
  // Only open entries on which money goes out can be paid off, and just one may fit, as the sum is
  // held against a single remainder.
  const [entry, ...others] = sum
    ? entriesOf(talk.listener.basis).filter(({ id, flow, isOpen }) => isOpen && flow === 'out' && names.has(id))
    : [];
  if (!sum || !entry || others.length > 0) return;
  const { t, money } = talk.listener.basis;
  // `rest` is the distance either way: 50 against 30 left means 20 remains, 30 against 50 left
  // means 20 is missing. Equal sums count as paid off.
  const [has, needed, rest] = [sum, entry.left, Math.abs(sum - entry.left)].map((rials) => money.ofRials(rials));
  const answer =
    sum >= entry.left
      ? t(
          `بله. ${needed} از «${entry.name}» مانده؛ با ${has} تسویه می‌شود و ${rest} می‌ماند.`,
          `Yes. ${needed} of “${entry.name}” is left: ${has} pays it off, and ${rest} remains.`,
          `نعم. بقي ${needed} من «${entry.name}»؛ يُسدَّد بـ${has} ويبقى ${rest}.`,
        )
      : t(
          `نه. ${needed} از «${entry.name}» مانده و ${rest} کم است.`,
          `No. ${needed} of “${entry.name}” is left, so ${rest} is missing.`,
          `لا. بقي ${needed} من «${entry.name}» وينقص ${rest}.`,
        );
  return goingOnWith(last, 'ledger', { text: answer });
};

const fromWhich =
  /^(?:(?:و|خب|حالا)\s)?(?:از|با)\s(?:کدوم|کدام|چه)\s(?:کارت|حساب)\S*\s(?:بدم|بدیم|بخرم|بخریم|بردارم|برداریم|پرداخت کنم|پرداخت کنیم|بدهم|بدهیم|بهتره)[؟?\s]*$/u;

/** "با کدوم کارت بدم" after whether something can be bought. */
const paidFromWhich: Road = (talk, { text }, last) => {
  const cost = last.turn.intent === 'afford' && fromWhich.test(text) ? costOf(last.reading) : undefined;
  if (!cost) return;
  // The new question is written in home money, so the rials are divided: 50,000,000 with homeRials
  // 10 is asked as 5,000,000.
  const sum = Math.round(cost / talk.listener.hearing.homeRials);
  const outcome = talk.askedAt([], `از کدام حساب می‌توانم ${sum} تومان بردارم؟`);
  // The question asked here holds only a sum, so `said` carries the earlier questions, in which
  // the thing to be bought stands.
  return isAnswered(outcome) ? { ...outcome, said: [...last.turn.before, last.turn.question] } : undefined;
};

const now = /^(?:(?:و|خب)\s)?(?:الان|حالا|امروز)\s(?:چق|چند|چن)\S*(?:\sمی\S+)?[؟?\s]*$/u;

/** "الان چند" after what the coins were bought for. */
const worthNow: Road = (talk, { text }, last) => {
  // That the answer was about buying is read from its wording, in each of the three languages.
  const isBought = now.test(text) && /خریدی|You bought|اشتريت/u.test(givenAt(talk)?.answer?.text ?? '');
  const thing = isBought
    ? last.reading.pieces.find(({ named }) => named.some(({ kind }) => kind === 'asset'))
    : undefined;
  const outcome = thing && talk.askedAt([], `${thing.said}ی ما الان چقدر می‌ارزد؟`);
  return outcome && isAnswered(outcome) ? { ...outcome, said: [...last.turn.before, last.turn.question] } : undefined;
};

const whenPaid =
  /^(?:(?:و|خب)\s)?(?:کی|چه روزی|چندم|چه تاریخی)(?:\s(?:بود|دادیم|دادم|پرداخت شد|پرداخت کردیم|رفت))?[؟?\s]*$/u;
/**
 * Matches just the leading yes, and only if the first line goes on to say that it was paid: "بله،
 * ۱۰ دی پرداخت شد" is told again as "۱۰ دی پرداخت شد".
 */
const paid = /^(?:بله|آره)[،.]\s(?=[^\n]*پرداخت شد)/u;

/** "کی؟" after "بله، ۱۰ دی پرداخت شد": the day that was told, and not the next one. */
const dayPaid: Road = (talk, { text }, last) => {
  const [head = ''] = whenPaid.test(text) ? (givenAt(talk)?.answer?.text ?? '').split('\n') : [];
  return paid.test(head) ? goingOnWith(last, last.turn.intent, { text: head.replace(paid, '') }) : undefined;
};

const howMuch = /^(?:و\s)?(?:چق?د(?:ر|ره|ه)?|چند|چه مبلغی|چه مقدار)(?:\s(?:بود|داد|شد))?[؟?\s]*$/u;

/** "چقد" after "رضا آخرین بار ۲۹ آذر پول داد: ۵ میلیون" */
const sumPaid: Road = (talk, { text }, last) => {
  const [head = ''] = howMuch.test(text) ? (givenAt(talk)?.answer?.text ?? '').split('\n') : [];
  // Takes what stands between the colon and the closing full stop of the first line, and relies on
  // that wording; a line that ends otherwise gives no sum.
  const [, sum] = /پول داد: ([^:]+)\.$/u.exec(head) ?? [];
  return sum ? goingOnWith(last, last.turn.intent, { text: `${sum}.` }) : undefined;
};

const eachMonth = /^(?:و\s)?(?:ماهی|ماهانه|هر ماه)\s(?:چق|چند|چه)\S*(?:\s\S+)?[؟?\s]*$/u;

/** "ماهی چند میده" after what somebody owes us */
const monthlyOfLoan: Road = (talk, { text }) => {
  const told = eachMonth.test(text) ? (givenAt(talk)?.answer?.text ?? '') : '';
  // The name must stand in guillemets, so a loan whose name merely occurs in the text is not
  // taken. Several loans give no answer.
  const [loan, ...others] = told
    ? entriesOf(talk.listener.basis).filter(
        ({ kind, isOpen, name }) => kind === 'loan' && isOpen && told.includes(`«${name}»`),
      )
    : [];
  const outcome = loan && others.length === 0 ? talk.askedAt([], `«${loan.name}» هر قسط چقدر است؟`) : undefined;
  return outcome && isAnswered(outcome) ? { ...outcome, said: [loan!.name] } : undefined;
};

const afterIt = /^(?:(?:و|خب)\s)?(?:(?:بعد|پس)\sاز\s(?:آن|اون|این)|بعدش)\s(?:چق|چند|چه|چی).*(?:مون|مان|باقی)/u;

/** "پس از آن چه مبلغی در حساب می‌ماند؟" after a cheque */
const leftAfterCheque: Road = (talk, { text }) => {
  const entry = afterIt.test(text) ? entryTold(talk) : undefined;
  // A cheque that brings money in leaves nothing to ask about what remains after paying it.
  if (entry?.kind !== 'cheque' || entry.flow !== 'out') return;
  const outcome = talk.askedAt([], `چک «${entry.name}» پولش هست؟`);
  return isAnswered(outcome) ? { ...outcome, said: [`چک ${entry.name}`] } : undefined;
};

const soonest =
  /(?:نزدیک|زود)[\s\u200c]?ترین\s(?:موعد|سررسید|تاریخ|آنها|شون)|(?:کدوم|کدام)\S*\s(?:\S+\s)?(?:نزدیک|زود)[\s\u200c]?تر/u;

/** "نزدیک‌ترین موعد کدام است؟" after what people owe us */
const dueFirst: Road = (talk, { text }, last) => {
  if (last.turn.intent !== 'who_owes' || !soonest.test(text)) return;
  const ours = /(?:به تو بدهکار|طلب داری)/u.test(givenAt(talk)?.answer?.text ?? '');
  // The list is asked for anew by a fixed question, as the last answer need not have held the
  // dates.
  const all = ours ? byName(talk.db, talk.listener, 'چه کسانی به ما بدهکارند، چقدر و تا کی؟')?.answer?.text : undefined;
  // Bullets without a comma followed by a number are passed over; the first that has them is told
  // without its dash.
  const [, first] = /^- (.+، \p{N}+ .+)$/mu.exec(all ?? '') ?? [];
  return first ? goingOnWith(last, 'ledger', { text: `${first}.` }) : undefined;
};

/**
 * The first road with an outcome wins, so a sentence that fits two of them goes to the earlier
 * one.
 */
export const thatOne = firstOf([
  dayPaid,
  sumPaid,
  monthlyOfLoan,
  leftAfterCheque,
  dueFirst,
  thatPerson,
  freedWith,
  paidWithThat,
  paidFromWhich,
  worthNow,
]);
