// Asks the server what the bank takes for a transfer.
import { jsonMapOf, numberOrNull, textOrNull } from '#core/model/json.ts';
import { apiClientProvider, guardApiCall } from '#core/network/index.ts';
import { appStore } from '#core/state/app-store.ts';

/** card, paya or satna */
export type TransferMethod = 'card' | 'paya' | 'satna';

/** Plain text as amounts are held; undefined when nobody can say. */
export async function fetchTransferFee(amountText: string, method: TransferMethod): Promise<string | undefined> {
  const client = appStore().get(apiClientProvider);
  const result = await guardApiCall(
    (value) => textOrNull(jsonMapOf(value, 'karmozd').karmozd),
    () => client.get('/transaction/karmozd', { mablagh: amountText, ravesh: method }),
  );
  return result.ok && numberOrNull(result.value) !== null ? result.value! : undefined;
}
