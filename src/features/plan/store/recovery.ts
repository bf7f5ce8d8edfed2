// The ways back for one goal or one budget, and taking one of them.
import { serverSnapshots } from '#core/live/server-snapshot.ts';
import { guardApiCall, ifOffered, notOffered, type Offered } from '#core/network/index.ts';
import { changesOf } from '#core/storage/index.ts';
import { type RecoveryPlan, readRecovery } from '../logic/recovery.ts';

/** What fell behind: a goal, or a category with its budget. */
export interface RecoverySubject {
  readonly goal: string | null;
  readonly category: string | null;
  readonly budget: string | null;
}

const basis = changesOf('hadaf', 'hadaf-variz', 'transaction');

const recoveryByQuery = serverSnapshots<Offered<RecoveryPlan>>((query) => ({
  load: async (client) =>
    // A link without a goal or budget asks for nothing.
    query === ''
      ? { ok: false, error: { kind: 'notFound' } }
      : ifOffered(
          guardApiCall(
            (answer) => readRecovery(answer) ?? notOffered,
            () => client.get('/plan/recovery', Object.fromEntries(new URLSearchParams(query))),
          ),
        ),
  // Whoever comes back from the budget that a way led to has changed what is asked about.
  freshFor: 0,
  basis,
}));

export function recoveryOf(subject: RecoverySubject) {
  const asked = Object.entries(subject).filter((entry): entry is [string, string] => Boolean(entry[1]));
  return recoveryByQuery(new URLSearchParams(asked).toString());
}
