// The ways to installments from anywhere: a plan's form, the recording of a payment, the questions that complete a plan.
// Their code is fetched then.
import { newId } from '#core/model/ids.ts';
import { Aghsat, AghsatShakhs } from '#core/model/records/aghsat.ts';
import { showAppSheet } from '#core/ui/messages/sheets.ts';

const showForm = async (plan: Aghsat, isNew: boolean) => {
  const { PlanFormSheet } = await import('./form/plan-form-sheet.tsx');
  return showAppSheet<void>(() => <PlanFormSheet isNew={isNew} plan={plan} />);
};

export const editPlanInForm = (plan: Aghsat): Promise<void> => showForm(plan, false);

/** @param known what is certain of it already */
export const openPlanForm = (known: Partial<Aghsat> = {}): Promise<void> =>
  showForm({ ...Aghsat.read({ id: newId() }), ...known }, true);

/** Money that somebody else pays back in parts. */
export const openReceivableForm = () =>
  openPlanForm({ aghsatType: 'shakhs', jahat: 'talab', tarafNoe: 'shakhs', aghsatShakhs: AghsatShakhs.read({}) });

export async function openPaymentSheet(plan: Aghsat): Promise<void> {
  const { PaymentSheet } = await import('./payments/payment-sheet.tsx');
  return showAppSheet<void>(() => <PaymentSheet plan={plan} />);
}

/** Asks for what is missing before the plan can be followed by itself. */
export async function completePlan(plan: Aghsat): Promise<void> {
  const { showInstallmentSetupFlow } = await import('./setup-flow.tsx');
  return showInstallmentSetupFlow(plan);
}

/** Lets the person choose what debts are measured in. From the card of a debt, the card can be put away there, too. */
export async function openUnitsSheet(fromCard = false): Promise<void> {
  const { UnitsSheet } = await import('./analysis/units-sheet.tsx');
  return showAppSheet<void>(() => <UnitsSheet fromCard={fromCard} />);
}
