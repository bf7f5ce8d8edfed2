// The ways to pay that the server knows, for the further details of a transaction.
import { atom } from 'jotai';
import { unwrap } from 'jotai/utils';
import { jsonMapOf, textOf } from '#core/model/json.ts';
import { onlineProvider, resourceApi } from '#core/network/index.ts';

const methods = resourceApi('select-list/ravesh_pardakht', (item) => {
  const { id, name } = jsonMapOf(item);
  return { value: textOf(id), label: textOf(name) };
});

/** Empty while nobody has answered. */
export const paymentMethodsProvider = unwrap(
  atom(async (get) => {
    if (!get(onlineProvider)) return [];
    const result = await methods.fetchAll({ limit: 200 });
    return result.ok ? result.value : [];
  }),
  () => [],
);
