// What the assistant proposes about installments, once the person said yes.
import { cutOr, docOf, textOf } from '#core/model/json.ts';
import { amountText, rialCurrencyId } from '#core/model/money.ts';
import { proposedAmount, proposedDate, proposedIn, proposedText } from '#core/model/proposed.ts';
import { Aghsat } from '#core/model/records/aghsat.ts';
import { currencyRatesProvider } from '#core/money/index.ts';
import type { CarryOut, Proposal } from '#core/navigation/index.ts';
import { appStore } from '#core/state/app-store.ts';
import { collections } from '#core/storage/index.ts';
import { recordPayment } from './changes.ts';

/**
 * Turns a proposal into a stored plan or a recorded payment and answers 'done' or 'refused'. Both
 * ways check the payload first, then look for newId among what is held, and write only when it is
 * absent, so a repeated proposal is answered 'done' without a second record. A new plan is kept in
 * rials, while a payment is converted from rials to the currency of its plan.
 */
const plans = collections.aghsat;
const mostInstallments = 600;

/** Undefined for terms that no loan has. */
function termsOf(value: unknown) {
  const plan = docOf(value);
  const [count, each, first] = [
    cutOr(plan.installmentCount),
    proposedAmount(plan.installmentAmount),
    proposedDate(plan.firstDueDateIso),
  ];
  const cadence = textOf(plan.cadence) || 'mahane';
  // Only 'roozane' reads cadenceValue, with 30 when it has none; 'mahane' with a cadenceValue of
  // 10 still gets 30.
  const days = cadence === 'roozane' ? cutOr(plan.cadenceValue, 30) : 30;
  const isKnown = cadence === 'mahane' || cadence === 'roozane';
  // A count of 600 passes and 601 does not; undefined here makes create refuse the whole plan.
  if (count < 1 || count > mostInstallments || !each || !first || !isKnown || days < 1) return;
  return {
    teadadAghsat: count,
    mablahgEachAghsat: amountText(each),
    mablaghVam: amountText(proposedAmount(plan.principal) ?? 0),
    soodDarsad: amountText(proposedAmount(plan.rate) ?? 0),
    tarikhAvalinSarresid: first,
    bazPardakhtType: cadence,
    bazPardakhtValue: days,
  };
}

async function create({ payload, newId }: Proposal) {
  const [title, total] = [proposedText(payload.title), proposedAmount(payload.total)];
  const aghsatType = textOf(payload.aghsatType) || 'banki';
  // A 'shakhs' plan has no terms to check. Its empty object is truthy, so the test of terms below
  // stops only a 'banki' plan whose terms failed.
  const terms = aghsatType === 'banki' ? termsOf(payload.plan) : {};
  if (!title || !total || !terms || !['banki', 'shakhs'].includes(aghsatType)) return 'refused';
  if (await plans.find(newId)) return 'done';
  await plans.create(
    Aghsat.read({
      id: newId,
      title,
      aghsatType,
      hesabBankiId: proposedText(payload.accountId),
      mablaghKol: amountText(total),
      currencyId: rialCurrencyId,
      description: proposedText(payload.description),
      ...(aghsatType === 'banki' ? { aghsatBanki: terms } : { aghsatShakhs: terms }),
    }),
  );
  return 'done';
}

async function pay({ payload, newId, answeredAt }: Proposal) {
  const plan = await plans.find(textOf(payload.aghsatId));
  const rials = proposedAmount(payload.amount);
  const amount = plan && rials && proposedIn(rials, plan.currencyId, appStore().get(currencyRatesProvider));
  if (!amount) return 'refused';
  // newId may stand as the id of an item or of a part within its transactions, so both are
  // compared.
  const isThere = plan.items.some(
    ({ id, transactions }) => id === newId || transactions.some((part) => part.id === newId),
  );
  if (isThere) return 'done';
  const accountId = proposedText(payload.accountId);
  await recordPayment(plan.id, {
    id: newId,
    amount: Number(amount),
    paidAt: new Date(proposedDate(payload.dateIso) ?? answeredAt),
    note: proposedText(payload.description),
    // As in the sheet, the loan says whether its payments are booked, unless the person named an account.
    transaction:
      accountId || plan.syncTransaction ? { accountId: accountId ?? plan.hesabBankiId, categoryId: null } : null,
  });
  return 'done';
}

/**
 * Every type but 'create_installment' goes to pay, so a further type needs its own branch here.
 */
export const carryOut: CarryOut = (proposal) =>
  proposal.type === 'create_installment' ? create(proposal) : pay(proposal);
