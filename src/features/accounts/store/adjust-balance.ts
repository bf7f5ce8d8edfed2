// Sets the balance of an account to what the person says it is. Only the server can do that.
import { type ApiResult, accepted, apiPath, post } from '#core/network/index.ts';
import { isOnline } from '#core/platform/phone.ts';
import { requestSync, syncFresh } from '#core/storage/index.ts';

export interface Adjustment {
  /** The same for every attempt at one correction: when only the answer was lost, it is not made twice. */
  readonly opId: string;
  readonly accountId: string;
  readonly rials: number;
  /** The same in the currency of an account that is not counted in rials. */
  readonly own?: number;
  /** When the balance was that; without it the last correction is taken back. */
  readonly asOf?: Date;
  /** Ends with whoever cancels: then nothing is changed any more. */
  readonly signal?: AbortSignal;
}

const noNetwork = { ok: false, error: { kind: 'network' } } as const;

export async function adjustBalance({
  opId,
  accountId,
  rials,
  own,
  asOf,
  signal,
}: Adjustment): Promise<ApiResult<true>> {
  if (!isOnline()) return noNetwork;
  // What waits on the phone goes first: taken in later, it would move the corrected balance once more.
  const { pushError } = await syncFresh();
  if (pushError) return { ok: false, error: pushError };
  if (signal?.aborted) return noNetwork;
  const body = { targetBalance: rials, targetBalanceArzi: own, tarikh: asOf };
  const result = await post(accepted, apiPath`/hesab-banki/adjust-balance/${accountId}`, body, { opId, signal });
  if (result.ok) requestSync({ now: true });
  return result;
}
