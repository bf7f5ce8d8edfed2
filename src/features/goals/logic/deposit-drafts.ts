// Deposits that the server proposes in a notification: on payday, and from rounded-up expenses.
import { docOf, listIn, roundedOrNull, textOrNull } from '#core/model/json.ts';

export interface DepositDraft {
  /** Null: into the first open goal. */
  readonly goalId: string | null;
  /** In rials. */
  readonly rials: number;
  readonly fromAccount: boolean;
}

function draftOf(entry: unknown): DepositDraft | undefined {
  const { hadafId, amountRial, draft } = docOf(entry);
  const inner = docOf(draft);
  const goalId = textOrNull(hadafId) ?? textOrNull(inner.hadafId);
  const rials = roundedOrNull(amountRial) ?? roundedOrNull(inner.meghdarRial) ?? 0;
  if (!goalId || rials <= 0) return;
  return { goalId, rials, fromAccount: String(inner.azHesabKasr) !== 'false' };
}

/** What "plan.payday_save" proposes. */
export const paydayDrafts = (payload: unknown): readonly DepositDraft[] => {
  const { drafts } = docOf(payload);
  return listIn(drafts).flatMap((entry) => draftOf(entry) ?? []);
};

/** What "plan.roundup" proposes. */
export function roundupDraft(payload: unknown): DepositDraft | undefined {
  const { hadafId, roundupRial } = docOf(payload);
  const rials = roundedOrNull(roundupRial) ?? 0;
  return rials > 0 ? { goalId: textOrNull(hadafId), rials, fromAccount: true } : undefined;
}
