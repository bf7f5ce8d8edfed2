// What an open cheque adds to the dues.
import { isChequeReceived, isChequeSettled } from '#core/model/cheques.ts';
import type { DueEntry } from '#core/model/due.ts';
import { readAmount } from '#core/model/money.ts';
import type { Chek } from '#core/model/records/chek.ts';

export function duesOfCheque(cheque: Chek): readonly DueEntry[] {
  if (isChequeSettled(cheque)) return [];
  const { id, tarikhSarRasid, mablagh, currencyId, tarafHesabName } = cheque;
  return [
    {
      kind: 'chek',
      id,
      title: tarafHesabName?.trim() ?? '',
      date: tarikhSarRasid,
      amount: readAmount(mablagh),
      currencyId,
      flow: isChequeReceived(cheque) ? 'in' : 'out',
      opens: `/app/chek/${encodeURIComponent(id)}`,
    },
  ];
}
