// "قسط یخچالو زدم الان", "قسط ماشین دو ماه عقب بود، جفتشو با هم دادم": an installment was paid, whatever is told around it.

import { planRemaining } from '#core/model/installments/plan.ts';
import { Aghsat } from '#core/model/records/aghsat.ts';
import type { Named } from '../../household.ts';
import type { Question } from '../../question.ts';
import type { Answer } from '../../tool.ts';
import { accountNamed } from '../debt-drafts.ts';
import { inRialsOf } from '../due-query.ts';
import { payerOf } from '../payer.ts';
import { payInstallment } from '../plan-drafts.ts';
import { field, sure } from '../proposing.ts';
import { type Clause, clausesOf, isIn, onlyOf, withNext } from './clauses.ts';
import { heldAs, heldBy } from './held.ts';
import { cameBy } from './people.ts';

/**
 * Tested from the start of a word, so endings may follow the stem. The lookahead refuses قسط with
 * ی right after it: "قسطشو" passes and "قسطی" does not.
 */
const ofLoan = /^(?:قسط(?!ی)|اقساط|وام)/;
/** "یکجا تسویه کردم" */
const wholly = /یکجا|یک‌جا|تسویه|کامل/u;

/** "سه تا قسط رو یکجا دادم" */
const several = /(?:[\d۰-۹]+|دو|سه|چهار|پنج)\s(?:تا\s)?قسط/u;

/** "امروز پرداخت شد" */
const isPaid = ({ deed }: Clause) =>
  deed?.tense === 'then' &&
  !deed.isNot &&
  ((deed.verb === 'شد' && /^(?:پرداخت|واریز|کسر|تسویه)$/.test(deed.noun)) ||
    (deed.verb === 'کرد' && deed.who === 'me' && deed.noun === 'تسویه'));

/** "قسط یخچالو امیر داد": one of the household. */
const isPaidBy = ({ deed }: Clause, payer: Named | undefined) =>
  payer !== undefined && deed?.tense === 'then' && !deed.isNot && deed.who !== 'me' && deed.verb === 'داد';

/** All that is left of a loan. */
function paidOff({ basis, reading }: Question): Answer | undefined {
  const { t, money, recordsOf } = basis;
  const words = reading.words.map(({ word }) => word);
  // The rest after the first hit is kept only to be counted: two plans that fit the words are
  // ambiguous, and the check below then gives up.
  const [held, ...others] = heldAs(
    heldBy(basis).filter(({ kind }) => kind === 'plan'),
    words,
  );
  const plan = recordsOf('aghsat', Aghsat).find(({ id }) => id === held?.id);
  const amount = plan && inRialsOf(basis)(planRemaining(plan), plan.currencyId);
  // Giving up here is no failure, for installmentPaid goes on to payInstallment. That covers no
  // plan found, a remainder of zero, more than one plan, and a sum that was told, since a told sum
  // would contradict paying all that is left.
  if (!plan || !amount || others.length > 0 || reading.amounts.length > 0) return;
  return sure(basis, {
    type: 'create_installment_payment',
    summary: plan.title,
    payload: { aghsatId: plan.id, amount, dateIso: new Date(basis.now).toISOString() },
    fields: [
      ...field(t('قسط', 'Installment', 'القسط'), plan.title),
      ...field(t('همه‌ی مانده', 'All that is left', 'كل المتبقي'), money.ofRials(amount)),
    ],
  });
}

/**
 * Looks for a clause that names the loan and one that tells of paying, then hands on only the
 * clauses that matter, so that sums and days from the rest of the message stay out.
 */
export function installmentPaid(question: Question): Answer | undefined {
  const { reading } = question;
  const clauses = clausesOf(reading);
  const speaksOfIt = ({ from, to }: Clause) => reading.words.slice(from, to).some(({ word }) => ofLoan.test(word));
  const about = clauses.find(speaksOfIt);
  const payer = payerOf(reading);
  // The strict false matters: cameBy gives undefined where a clause tells of no money, and that
  // must not count as paying.
  const isPaying = (clause: Clause) =>
    (cameBy(clause) === false && clause.deed?.who === 'me') || isPaid(clause) || isPaidBy(clause, payer);
  const paid = clauses.find(isPaying);
  // The loan has to be named in the paying clause or before it. Named in clause 0 and paid in
  // clause 2 goes through; the reverse is left alone.
  if (!about || !paid || clauses.indexOf(about) > clauses.indexOf(paid)) return;
  const told = withNext(clauses, paid);
  // "سه تا قسط رو یکجا دادم" matches both patterns, so it stays a payment of some installments and
  // does not close the loan.
  const whole = wholly.test(reading.text) && !several.test(reading.text) ? paidOff(question) : undefined;
  if (whole) return whole;
  // "قسط ماشین رو دادم", and then "دیروز دادم"
  const isDated = ({ from, to }: Clause) => reading.times.some((time) => time.from >= from && time.to <= to);
  const again = clauses.findLast((clause) => clause !== paid && isPaying(clause) && isDated(clause));
  // A later dated clause counts only if it begins after the told one ends, the told one has no day
  // of its own, and no piece of the reading belongs to it.
  const isSaidLater = again && again.from >= told.to && !isDated(told) && !reading.pieces.some(isIn(again));
  const all = [...(about === paid ? [] : [about]), told, ...(isSaidLater ? [again] : [])];
  // The account is looked up in the whole question, because the narrowed one may have lost the
  // clause that names it. A payer who was named goes first.
  return payInstallment(question.within(onlyOf(reading, all)), payer ?? accountNamed(question));
}
