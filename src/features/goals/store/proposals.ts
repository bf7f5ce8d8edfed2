// What the assistant proposes about savings goals, once the person said yes.
import { currencyOfUnit, isMoneyUnit } from '#core/model/goals/units.ts';
import { textOf } from '#core/model/json.ts';
import { tomanCurrencyId } from '#core/model/money.ts';
import { proposedAmount, proposedDate, proposedIn, proposedParts, proposedText } from '#core/model/proposed.ts';
import { Hadaf } from '#core/model/records/hadaf.ts';
import { currencyRatesProvider } from '#core/money/index.ts';
import type { CarryOut, Proposal } from '#core/navigation/index.ts';
import { appStore } from '#core/state/app-store.ts';
import { tr } from '#core/state/language.ts';
import { collections } from '#core/storage/index.ts';
import { deleteWithUndo } from '#core/ui/messages/undo.tsx';
import { usualCurrencyProvider } from '#features/transactions/index.ts';
import { newDepositForm } from '../logic/deposit-form.ts';
import { changeGoal, goalRemoval, saveDeposit } from './changes.ts';

const goals = collections.hadaf;

async function create({ payload, newId }: Proposal) {
  const [title, rials] = [proposedText(payload.title), proposedAmount(payload.amount)];
  if (!title || !rials) return 'refused';
  // The id comes with the proposal, so carrying it out a second time finds the goal and adds no
  // other.
  if (await goals.find(newId)) return 'done';
  const isToman = appStore().get(usualCurrencyProvider) === tomanCurrencyId;
  // Amounts are in rials here, and a toman is ten of them: 1,234,567 rials become "123457" for a
  // toman goal. The unit must match the vahedType set below.
  const inUnit = (amount: number) => String(isToman ? Math.round(amount / 10) : amount);
  const monthly = proposedAmount(payload.monthly);
  await goals.create(
    Hadaf.read({
      id: newId,
      onvan: title,
      description: proposedText(payload.description),
      vahedType: isToman ? 'toman' : 'rial',
      meghdar: inUnit(rials),
      mahaneBarname: monthly && inUnit(monthly),
      tarikhHadaf: proposedDate(payload.dateIso),
    }),
  );
  return 'done';
}

async function deposit({ payload, newId, answeredAt }: Proposal) {
  const goal = await goals.find(textOf(payload.hadafId));
  const rials = proposedAmount(payload.amount);
  if (!goal || !rials) return 'refused';
  // This has to come before saveDeposit, which without an opened deposit creates one, and may book
  // a transaction with it.
  if (await collections['hadaf-variz'].find(newId)) return 'done';
  // Without a usable date the deposit counts from the moment of the answer.
  const at = new Date(proposedDate(payload.dateIso) ?? answeredAt);
  const accountId = proposedText(payload.accountId);
  const booking = accountId ? { accountId, categoryId: null } : null;
  const form = { ...newDepositForm(goal, { rials }, at), booking };
  await saveDeposit(goal, form, newId, undefined);
  return 'done';
}

async function edit(opened: Hadaf, { payload }: Proposal) {
  const rials = proposedAmount(payload.amount);
  // Ten grams of gold are no amount of money.
  const meghdar =
    rials && isMoneyUnit(opened)
      ? proposedIn(rials, currencyOfUnit(opened), appStore().get(currencyRatesProvider))
      : null;
  // Asking for the key tells an amount that was left out from one that cannot be used. A new title
  // alone passes with meghdar null; a title together with an amount for a goal in gold is refused
  // whole, before anything is saved.
  if ('amount' in payload && !meghdar) return 'refused';
  await changeGoal(
    opened,
    proposedParts<Hadaf>(payload, {
      // A title or deadline that cannot be read leaves the present one in place; the description
      // has no such fallback.
      title: (value) => ({ onvan: proposedText(value) ?? opened.onvan }),
      // The cast holds because a payload with an amount but no meghdar was refused above.
      amount: () => ({ meghdar: meghdar as string }),
      dateIso: (value) => ({ tarikhHadaf: proposedDate(value) ?? opened.tarikhHadaf }),
      description: (value) => ({ description: proposedText(value) }),
    }),
  );
  return 'done';
}

/**
 * Both creating types are handled first, as they do not need the goal that payload.id names.
 * Whatever is neither of them nor an edit ends in the deletion, so another type needs its own
 * branch before that.
 */
export const carryOut: CarryOut = async (proposal) => {
  if (proposal.type === 'create_savings_goal') return create(proposal);
  if (proposal.type === 'create_goal_contribution') return deposit(proposal);
  const id = textOf(proposal.payload.id);
  const opened = await goals.find(id);
  if (!opened) return 'refused';
  if (proposal.type === 'edit_savings_goal') return edit(opened, proposal);
  // This is not awaited: the answer names the record and its id while the deletion can still be
  // undone.
  deleteWithUndo({
    ids: [id],
    message: tr('هدف حذف شد', 'Goal deleted', 'تم حذف الهدف'),
    commit: goalRemoval(opened),
  });
  return { deleted: 'hadaf', id };
};
