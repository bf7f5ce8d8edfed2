// Sets the balance of an account to what the person says it is. Only the server can do that.
import { type ApiResult, accepted, apiClientProvider, apiPath, guardApiCall } from '#core/network/index.ts';
import { appStore } from '#core/state/app-store.ts';
import { requestSync, syncFresh } from '#core/storage/index.ts';

/** @param asOf when the balance was that; without it the last correction is taken back */
export async function adjustBalance(accountId: string, rials: number, asOf?: Date): Promise<ApiResult<true>> {
  // What waits on the phone goes first: taken in later, it would move the corrected balance once more.
  const { pushError } = await syncFresh();
  if (pushError) return { ok: false, error: pushError };
  const client = appStore().get(apiClientProvider);
  const result = await guardApiCall(accepted, () =>
    client.request(apiPath`/hesab-banki/adjust-balance/${accountId}`, {
      targetBalance: rials,
      ...(asOf && { tarikh: asOf.toISOString() }),
    }),
  );
  if (result.ok) requestSync({ now: true });
  return result;
}
