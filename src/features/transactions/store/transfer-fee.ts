// Asks the server what the bank takes for a transfer.
import { jsonMapOf, numberOrNull, textOrNull } from '#core/model/json.ts';
import { ask } from '#core/network/index.ts';

export type TransferMethod = 'card' | 'paya' | 'satna';

export interface FeeQuestion {
  readonly amountText: string;
  readonly currencyId: string;
  readonly method: TransferMethod;
}

/** Plain text as amounts are held; undefined when nobody can say. */
export async function fetchTransferFee({ amountText, currencyId, method }: FeeQuestion): Promise<string | undefined> {
  const readFee = (answer: unknown) => textOrNull(jsonMapOf(answer, 'karmozd').karmozd);
  const result = await ask(readFee, '/transaction/karmozd', { mablagh: amountText, currencyId, ravesh: method });
  return result.ok && numberOrNull(result.value) !== null ? result.value! : undefined;
}
