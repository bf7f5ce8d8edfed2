// Deposits that the server proposes in a notification: on payday, and from rounded-up expenses.
import { asStringObjectMap, parseIntOrNull, textOrNull } from '#core/model/json.ts';

export interface DepositDraft {
  /** Null: into the first open goal. */
  readonly goalId: string | null;
  /** In rials. */
  readonly rials: number;
  readonly fromAccount: boolean;
}

function draftOf(entry: unknown): DepositDraft | undefined {
  const { hadafId, amountRial, draft } = asStringObjectMap(entry);
  const inner = asStringObjectMap(draft);
  const goalId = textOrNull(hadafId) ?? textOrNull(inner.hadafId);
  const rials = parseIntOrNull(amountRial) ?? parseIntOrNull(inner.meghdarRial) ?? 0;
  if (!goalId || rials <= 0) return;
  return { goalId, rials, fromAccount: String(inner.azHesabKasr) !== 'false' };
}

/** What "plan.payday_save" proposes. */
export const paydayDrafts = (payload: unknown): readonly DepositDraft[] => {
  const { drafts } = asStringObjectMap(payload);
  return (Array.isArray(drafts) ? drafts : []).flatMap((entry) => draftOf(entry) ?? []);
};

/** What "plan.roundup" proposes. */
export function roundupDraft(payload: unknown): DepositDraft | undefined {
  const { hadafId, roundupRial } = asStringObjectMap(payload);
  const rials = parseIntOrNull(roundupRial) ?? 0;
  return rials > 0 ? { goalId: textOrNull(hadafId), rials, fromAccount: true } : undefined;
}
