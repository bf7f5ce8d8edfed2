// Asks the server what the bank takes for a transfer.
import { jsonMapOf, numberOrNull, textOrNull } from '#core/model/json.ts';
import { apiClientProvider, guardApiCall } from '#core/network/index.ts';
import { appStore } from '#core/state/app-store.ts';

export type TransferMethod = 'card' | 'paya' | 'satna';

export interface FeeQuestion {
  readonly amountText: string;
  readonly currencyId: string;
  readonly method: TransferMethod;
}

/** Plain text as amounts are held; undefined when nobody can say. */
export async function fetchTransferFee({ amountText, currencyId, method }: FeeQuestion): Promise<string | undefined> {
  const client = appStore().get(apiClientProvider);
  const result = await guardApiCall(
    (value) => textOrNull(jsonMapOf(value, 'karmozd').karmozd),
    () => client.get('/transaction/karmozd', { mablagh: amountText, currencyId, ravesh: method }),
  );
  return result.ok && numberOrNull(result.value) !== null ? result.value! : undefined;
}
