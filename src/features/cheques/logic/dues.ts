// What an open cheque adds to the dues.
import type { DueEntry } from '#core/model/due.ts';
import { dueOfCheque } from '#core/model/dues.ts';
import type { Chek } from '#core/model/records/chek.ts';

export function duesOfCheque(cheque: Chek): readonly DueEntry[] {
  const due = dueOfCheque(cheque);
  return due ? [{ ...due, opens: `/app/chek/${encodeURIComponent(cheque.id)}` }] : [];
}
