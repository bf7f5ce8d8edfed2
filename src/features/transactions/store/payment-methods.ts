// The ways to pay that the server knows, for the further details of a transaction.
import { atom } from 'jotai';
import { revisionOf } from '#core/live/revisions.ts';
import { plainCopy, serverSnapshot } from '#core/live/server-snapshot.ts';
import { jsonMapOf, textOf } from '#core/model/json.ts';
import { resourceApi } from '#core/network/index.ts';
import { calledByReader } from '#core/storage/index.ts';

export interface PaymentMethod {
  readonly id: string;
  readonly name: string;
}

/**
 * Reads both what the server answers and what the plain copy held, so its own output must read
 * back to the same method.
 */
function readMethod(item: unknown): PaymentMethod {
  const { id, name } = jsonMapOf(item);
  return { id: textOf(id), name: textOf(name) };
}

const methods = resourceApi('select-list/ravesh_pardakht', readMethod);

/**
 * The value passes from here through `called` to `paymentMethodsProvider`, which puts an empty
 * list where there is no value yet. A copy that is no array counts as an empty list instead of
 * failing.
 */
const snapshot = serverSnapshot<readonly PaymentMethod[]>({
  load: () => methods.fetchAll({ limit: 200 }),
  freshFor: 60_000,
  basis: revisionOf('ravesh_pardakht'),
  copy: plainCopy('transaction.paymentMethods', (value) => (Array.isArray(value) ? value.map(readMethod) : [])),
});

const called = calledByReader(
  'ravesh_pardakht',
  atom((get) => get(snapshot).value),
);

/** Empty while nobody has answered. */
export const paymentMethodsProvider = atom((get) => get(called) ?? []);
