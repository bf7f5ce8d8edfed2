// The ways to pay that the server knows, for the further details of a transaction.
import { atom } from 'jotai';
import { serverSnapshot } from '#core/live/server-snapshot.ts';
import { jsonMapOf, textOf } from '#core/model/json.ts';
import { resourceApi } from '#core/network/index.ts';
import { json } from '#core/state/preferences.ts';

export interface PaymentMethod {
  readonly id: string;
  readonly name: string;
}

function readMethod(item: unknown): PaymentMethod {
  const { id, name } = jsonMapOf(item);
  return { id: textOf(id), name: textOf(name) };
}

const methods = resourceApi('select-list/ravesh_pardakht', readMethod);
const copy = json((value): readonly PaymentMethod[] => (Array.isArray(value) ? value.map(readMethod) : []));
const key = 'transaction.paymentMethods';

const snapshot = serverSnapshot<readonly PaymentMethod[]>({
  read(preferences) {
    const value = copy.read(preferences, key);
    return value && { value, at: 0 };
  },
  write: (preferences, value) => copy.write(preferences, key, value),
  load: () => methods.fetchAll({ limit: 200 }),
  freshFor: 3_600_000,
});

/** Empty while nobody has answered. */
export const paymentMethodsProvider = atom((get) => get(snapshot).value ?? []);
