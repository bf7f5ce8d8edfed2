// The ways to a cheque from anywhere: its form, its cashing, the guided way to settle it. Their code is fetched then.
import type { Chek } from '#core/model/records/chek.ts';
import { showAppSheet } from '#core/ui/messages/sheets.ts';
import type { ChequeSide } from './cheque-sides.ts';

/** For a new cheque without one. Tells the side on which it was saved. */
export async function openChequeForm(cheque?: Chek): Promise<ChequeSide | undefined> {
  const { ChequeFormSheet } = await import('./cheque-form-sheet.tsx');
  return showAppSheet<ChequeSide>(() => <ChequeFormSheet cheque={cheque} />);
}

export async function openCashing(cheque: Chek): Promise<void> {
  const { CashingSheet } = await import('./cashing-sheet.tsx');
  return showAppSheet<void>(() => <CashingSheet cheque={cheque} />);
}

/** Asks step by step what became of a cheque whose day has passed. */
export async function settleOverdueCheque({ id }: Chek): Promise<void> {
  const { showOverdueChequeFlow } = await import('./overdue-cheque-flow.tsx');
  return showOverdueChequeFlow(id);
}
