// "الان دادم بهش", "یه تومنشو ریخت به کارت امیر": what was paid of the debt of which one speaks.
import { asTold } from '../as-told.ts';
import type { Piece } from '../household.ts';
import { isAccount, type Reading } from '../reading.ts';
import { givenAt, goingOnWith, leadsToForm, type Outcome, outcomeOf, type Spoken, type Talk } from '../talk.ts';
import { clausesOf } from '../tools/deeds/clauses.ts';
import { cameBy } from '../tools/deeds/people.ts';
import { entriesOf } from '../tools/ledger/entries.ts';
import { factOf } from '../tools/ledger/one.ts';
import { sayingsIn } from '../tools/ledger/said.ts';
import { type OpenDebt, openDebts } from '../tools/open-debts.ts';
import { linkTo, saidWith } from '../tools/things/thing.ts';
import { readFor, understand } from '../understand.ts';
import { isAskedIn } from '../words/asking.ts';
import { wordSet } from '../words/spelling.ts';
import { entryTold, has } from './told.ts';

/**
 * In `paidNow` these words do two things: they let a sentence with unknown words through, and they
 * turn a named member of the household into the one who paid.
 */
const pointing = wordSet('بهش بهشون براش براشون برایش برایشان واسش واسشون ازش ازشون ایشان ایشون او');
/** "پولشو", "همشو", "یه تومنشو" */
const ofThat = /^(?:پول|نصف|هم|همه|کل|بدهی|قرض|قسط)(?:ش|شو|شون|شونو)$/;
/**
 * The ending is required: "تومنشو" speaks of a part of something known, "تومن" is merely an
 * amount.
 */
export const isPartOfDebt = (word: string): boolean => /^.*(?:تومن|تومان|میلیون|هزار)(?:ش|شو|شون|شونو)$/.test(word);

/** "پس بزن دادم" */
const orders = /(?<!\p{L})(?:پس\s)?(?:بزن|بنویس|ثبت کن|ثبتش کن)(?!\p{L})/u;

const isPerson = ({ named, parts }: Piece) => [...named, ...parts].some(({ kind }) => kind === 'person');

/** The one debt whose owner or creditor the last answer named. */
function debtTold(talk: Talk, people: readonly Piece[], isOwn: boolean): OpenDebt | undefined {
  const last = givenAt(talk);
  // After a form or an action nothing is taken from the text, so no debt is found.
  const text = last && !leadsToForm(last) && !last.answer?.action ? (last.answer?.text ?? '') : '';
  // With nobody named this stays empty, and then any person's debt may fit.
  const ids = new Set(people.flatMap(({ named, parts }) => [...named, ...parts].map(({ id }) => id)));
  const isMeant = (debt: OpenDebt) =>
    debt.isOwn === isOwn && debt.who && text.includes(debt.who) && (ids.size === 0 || ids.has(debt.personId));
  const [debt, ...others] = text ? openDebts(talk.listener.basis).filter(isMeant) : [];
  // Two debts that fit give none, as a payment must not be put down to a guessed one.
  return others.length === 0 ? debt : undefined;
}

/** "پس بزن دادم" after "قسط ماشین رو دادیم این ماه؟" */
function installmentPaid(talk: Talk, { text }: Reading): Outcome | undefined {
  const told = givenAt(talk)?.answer;
  const plans =
    told && !told.action
      ? entriesOf(talk.listener.basis).filter(({ kind, flow }) => kind === 'loan' && flow === 'out')
      : [];
  // The guillemets belong to the search: a loan called "ماشین" is not found in "«ماشین لباسشویی»".
  // If there was no answer `plans` is empty, so `told` is never read here.
  const [plan, ...others] = plans.filter(({ name }) => told!.text.includes(`«${name}»`));
  if (!plan || others.length > 0) return;
  const said = `قسط ${plan.name}`;
  // The order to write it down is cut out and the loan put in front: "پس بزن دادم" becomes "قسط
  // ماشین رو دادم" for a loan named "ماشین".
  const outcome = outcomeOf(talk, understand(talk.db, talk.listener, `${said} رو ${text.replace(orders, '').trim()}`));
  return outcome.answer?.action?.type === 'create_installment_payment' ? { ...outcome, said: [said] } : undefined;
}

/** "موعد پرداخت باقی‌ماندهٔ آن چه روزی است؟", "کی باید بده" after a debt. */
export function dueWhen(talk: Talk, reading: Reading, last: Spoken): Outcome | undefined {
  const { pieces, times, amounts } = reading;
  const sayings = sayingsIn(reading, talk.listener.basis);
  // Asking when is not enough; a word of duty or of dues must come with it.
  const isAsked =
    saidWith(sayings, 'when', 'whenIs').length > 0 && saidWith(sayings, 'must', 'may', 'planned', 'dues').length > 0;
  if (
    !isAsked ||
    pieces.length + times.length + amounts.length > 0 ||
    saidWith(sayings, 'loans', 'cheques', 'last').length > 0
  )
    return;
  const text = givenAt(talk)?.answer?.text ?? '';
  // The debt is known only by its name in the last answer. If that names two open debts, no date
  // is told.
  const named = entriesOf(talk.listener.basis).filter(
    ({ kind, isOpen, name }) => kind === 'debt' && isOpen && name && text.includes(name),
  );
  const [debt, ...others] = named;
  const due = debt && others.length === 0 ? factOf(debt, 'when') : undefined;
  return due ? goingOnWith(last, 'thing', { text: due, links: [linkTo(debt!.thing)] }) : undefined;
}

/**
 * These read the assistant's own answer, in its three languages, to learn which side it spoke of.
 */
const [weOwe, theyOwe] = [/(?:بدهکاری|You owe|عليك)(?!\p{L})/u, /(?:بدهکار است|owes you|مدين لك)/u];
const asTheirs =
  /(?<!\p{L})(?:اون|او|خودش|ایشون|ایشان)(?:م|\sهم)?(?!\p{L}).*(?:باید (?:پس )?(?:بده|بدهد|بدهند)|بدهکار(?:ه|ن|ند|\s?است|\s?هستند)?)(?!\p{L})/u;
const asOurs =
  /(?<!\p{L})(?:ما|من|خودمون|خودم)(?!\p{L}).*(?:باید (?:پس )?(?:بدیم|بدهیم|بدم|بدهم)|بدهکار(?:یم|م))(?!\p{L})/u;

/** "طلب" after "بدهی مینا" */
const [owedAlone, owingAlone] = [
  /^(?:و\s)?طلب(?:مون|م)?(?:\sچی)?[؟?.\s]*$/u,
  /^(?:و\s)?بدهی(?:مون|م)?(?:\sچی)?[؟?.\s]*$/u,
];

/**
 * The backslashes are doubled because this is a string that goes into `new RegExp`.
 */
const whoElse = '(?:کی|کیا|چه کسی|چه کسانی)(?:\\sچی|\\sچطور)?[؟?\\s]*$';
/** "ما به کی؟" after "کی به ما بدهکاره", and the other way round */
const turned = [
  [new RegExp(`^(?:و\\s|خب\\s)?(?:خود)?(?:ما|مون|من)\\s(?:چی\\s)?به\\s${whoElse}`, 'u'), 'ما به کی بدهکاریم؟'],
  [/^(?:و\s|خب\s)?(?:کی|کیا|چه کسی|چه کسانی)\sبه\s(?:ما|من)(?:\sچی|\sچطور)?[؟?\s]*$/u, 'کی به ما بدهکاره؟'],
] as const;
const ofDebts = new Set(['who_owes', 'debts', 'ledger', 'with_person']);

/** "خودش چی، اون چقد باید بده" after what we owe somebody. */
export function otherSide(
  talk: Talk,
  { text, pieces, times, amounts }: Reading,
  { turn }: Spoken,
): Outcome | undefined {
  // A question turned round as a whole, "ما به کی؟", needs no name from the answer, so it is
  // settled before all that follows.
  const [, all] = (ofDebts.has(turn.intent ?? '') && turned.find(([said]) => said.test(text))) || [];
  if (all) return { ...talk.askedAt([], all), said: [all] };
  const isTheirs = asTheirs.test(text) || owedAlone.test(text);
  const isOurs = asOurs.test(text) || owingAlone.test(text);
  if (pieces.length + times.length + amounts.length > 0 || !(isTheirs || isOurs)) return;
  const told = givenAt(talk)?.answer?.text ?? '';
  // Somebody with several open debts appears in the list several times; the set makes that one
  // name, so only a second person stops the search.
  const [name, ...others] = new Set(
    openDebts(talk.listener.basis).flatMap(({ who }) => (who && told.includes(who) ? who : [])),
  );
  // The other side is asked for only if the answer told the opposite one. After "you owe Mina",
  // "اون چقد باید بده" becomes "مینا چقدر به ما بدهکاره؟".
  const isTurned = isTheirs ? weOwe.test(told) : theyOwe.test(told);
  if (!name || others.length > 0 || !isTurned) return;
  const outcome = talk.askedAt([], isTheirs ? `${name} چقدر به ما بدهکاره؟` : `چقدر به ${name} بدهکاریم؟`);
  return outcome.answer && { ...outcome, said: [name] };
}

const ofRest = new Set('left sum list owing owed own total'.split(' '));

/** "How much has she got left?" after whether she paid. */
export function restOf(talk: Talk, reading: Reading, last: Spoken): Outcome | undefined {
  const { pieces, times, amounts, counts, unknown, heard } = reading;
  const isMore = pieces.length + times.length + amounts.length + counts.length + unknown.length > 0;
  // Each part that was understood must belong to such a question, so one that asks for something
  // further is not cut down to the rest of the debt.
  const isPlain = heard.every(({ marks }) => marks.some((mark) => ofRest.has(mark) || mark === 'got'));
  const entry = !isMore && isPlain && has(reading, 'left') ? entryTold(talk) : undefined;
  // For a cheque `given` stays undefined, which ends in no answer below.
  const given = entry?.kind === 'cheque' ? undefined : givenAt(talk);
  // "۴۶ میلیون مانده؛ بعد از آن ۴۲۳ میلیون دستت می‌ماند" told what is left of the money, too.
  if (/دستت می‌ماند/u.test(given?.answer?.text ?? '')) return;
  const text = entry && given && !given.answer?.action && !leadsToForm(given) ? factOf(entry, 'left') : undefined;
  return text ? goingOnWith(last, 'thing', { text, links: [linkTo(entry!.thing)] }) : undefined;
}

const settledBy =
  /(?<!\p{L})(?:(?:لطفاً?|آن را|این را|اون رو|اینو)\s)*(?:پرداخت|واریز|تسویه)[\s\u200c](?:شده (?:ثبت|وارد) (?:کنید|کن|بفرمایید|نمایید)|شد|گردید)(?!\p{L})/u;

/** "پرداخت شد، از حساب خودم": who says so paid it. */
export function paidNow(talk: Talk, typed: Reading): Outcome | undefined {
  // The passive names nobody who paid, so it is put in the first person and read again: "پرداخت
  // شد، از حساب خودم" becomes "پرداخت کردم، از حساب خودم".
  const reading = settledBy.test(typed.text)
    ? readFor(talk.listener, typed.text.replace(settledBy, 'پرداخت کردم'))
    : typed;
  const { text, pieces, unknown, words } = reading;
  // "امیر نقد داد بهش": who lives here pays the debt of all.
  const isOfUs = ({ said }: Piece) =>
    talk.listener.members.includes(said) && words.some(({ word }) => pointing.has(word));
  // Accounts and the paying member are set aside. What remains must be people, or nothing at all;
  // a payment for any other thing is not taken for one of a debt.
  const things = pieces.filter((piece) => !isAccount(reading, piece) && !isOfUs(piece));
  if (isAskedIn(text) || !things.every(isPerson)) return;
  const isOrdered = orders.test(text);
  const isPointing =
    isOrdered || words.some(({ word }) => pointing.has(word) || ofThat.test(word) || isPartOfDebt(word));
  // Unknown words are put up with only if something in the sentence points back or orders it
  // written down.
  if (unknown.length > 0 && !isPointing) return;
  // False is an answer here, that the money went out, so the search and the check after it compare
  // with undefined.
  const came = clausesOf(reading)
    .map(cameBy)
    .find((one) => one !== undefined);
  if (came === undefined) return;
  const isByUs = pieces.some(isOfUs);
  // Money that went out, or that a member of the household handed over, is sought among the debts
  // we owe; money that came in among those owed to us.
  const debt = debtTold(talk, things, isByUs || !came);
  // An installment is tried only when money went out and no other person was named.
  if (!debt) return came || things.length > 0 ? undefined : installmentPaid(talk, reading);
  const said = debt.isOwn ? `بابت بدهی به ${debt.who}` : `بابت بدهی ${debt.who}`;
  const outcome = outcomeOf(talk, understand(talk.db, talk.listener, `${said}، ${text}`));
  if (leadsToForm(outcome)) return { ...outcome, said: [said] };
  const account = pieces.find((piece) => isAccount(reading, piece))?.said;
  const place = account ? ` از «${account}»` : '';
  // If the first sentence led to no form, a repayment to the creditor is tried, from the account
  // that was named. This holds for our own debts only; for one owed to us nothing is returned.
  const paid = debt.isOwn ? asTold(talk.db, talk.listener, `ثبت بازپرداخت به «${debt.who}»${place}`) : undefined;
  return paid && leadsToForm(paid) ? { ...paid, said: [said] } : undefined;
}
