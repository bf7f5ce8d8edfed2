// The ways to a cheque from anywhere: its form, its cashing, the guided way to settle it. Their code is fetched then.
import type { Chek } from '#core/model/records/chek.ts';
import { showAppSheet } from '#core/ui/messages/sheets.ts';

/** For a new cheque without one. */
export async function openChequeForm(cheque?: Chek): Promise<void> {
  const { ChequeFormSheet } = await import('./cheque-form-sheet.tsx');
  return showAppSheet<void>(() => <ChequeFormSheet cheque={cheque} />);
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
