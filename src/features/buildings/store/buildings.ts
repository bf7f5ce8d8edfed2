// Buildings with all that belongs to them. They live on the server, since they belong to several households; the phone keeps the
// last answers, so that nobody who owes something looks settled without a network.
import { atom } from 'jotai';
import { permissionSetProvider } from '#core/auth/index.ts';
import { plainCopy, serverSnapshot, serverSnapshots } from '#core/live/server-snapshot.ts';
import { listOf } from '#core/model/lenient-fields.ts';
import type { RecordType } from '#core/model/record.ts';
import {
  Building,
  BuildingCategory,
  BuildingFund,
  BuildingTransaction,
  BuildingUnit,
  ManagerCandidate,
  OwnCharge,
  RecurringCharge,
  UnitShare,
} from '#core/model/records/building.ts';
import { type ApiClient, apiPath, guardApiCall, resourceApi } from '#core/network/index.ts';
import { appStore } from '#core/state/app-store.ts';
import { perKey } from '#core/state/per-key.ts';
import { signedInUserProvider } from '#core/state/session.ts';

export const buildingsApi = resourceApi('building', Building.read);

/** Others change buildings, too: a screen asks whenever it begins to show them, and when the server says that they changed. */
const live = { freshFor: 0, table: 'building' };

/** @param copy under which name the phone keeps the last answer, if it does */
const listAt = <T>(path: () => string, { read, toJson }: RecordType<T>, copy?: string) => ({
  ...live,
  // The path is made inside the guard: ids also come from links.
  load: (client: ApiClient) =>
    guardApiCall(
      (answer) => listOf(answer, read),
      () => client.get(path(), { limit: 500 }),
    ),
  ...(copy && {
    copy: plainCopy<readonly T[]>(
      copy,
      (value) => listOf(value, read),
      (records) => records.map(toJson),
    ),
  }),
});

export const buildingsProvider = serverSnapshot<readonly Building[]>(listAt(() => '/building', Building, 'buildings'));

/** What the person owes or paid in all buildings, the newest first. */
export const ownChargesProvider = serverSnapshot<readonly OwnCharge[]>(
  listAt(() => '/building/my-pending-payments', OwnCharge, 'buildings.ownCharges'),
);

export const unitsOf = serverSnapshots<readonly BuildingUnit[]>((id) =>
  listAt(() => apiPath`/building/${id}/unit`, BuildingUnit, `buildings.units.${id}`),
);
export const transactionsOf = serverSnapshots<readonly BuildingTransaction[]>((id) =>
  listAt(() => apiPath`/building/${id}/transaction`, BuildingTransaction, `buildings.transactions.${id}`),
);
export const categoriesOf = serverSnapshots<readonly BuildingCategory[]>((id) =>
  listAt(() => apiPath`/building/${id}/transaction-category`, BuildingCategory, `buildings.categories.${id}`),
);
export const recurringChargesOf = serverSnapshots<readonly RecurringCharge[]>((id) =>
  listAt(() => apiPath`/building/${id}/recurring-charge`, RecurringCharge, `buildings.charges.${id}`),
);
export const fundOf = serverSnapshots<BuildingFund>((id) => ({
  ...live,
  load: (client) => guardApiCall(BuildingFund.read, () => client.get(apiPath`/building/${id}/fund`)),
  copy: plainCopy(`buildings.fund.${id}`, BuildingFund.read, BuildingFund.toJson),
}));

/** What each unit owes of a transaction. */
export const sharesOf = serverSnapshots<readonly UnitShare[]>((transactionId) =>
  listAt(() => apiPath`/building/transaction/${transactionId}/units`, UnitShare),
);
export const candidatesOf = serverSnapshots<readonly ManagerCandidate[]>((id) =>
  listAt(() => apiPath`/building/${id}/manager-candidates`, ManagerCandidate),
);

export const buildingById = perKey((id) => atom((get) => get(buildingsProvider).value?.find((one) => one.id === id)));

export const isManagerOf = perKey((id) =>
  atom((get) => {
    const userId = get(signedInUserProvider)?.userId;
    return userId !== undefined && get(buildingById(id))?.managerUserId === userId;
  }),
);

/** `mayIn(id)('building_unit_create')`: what the person may change there as its manager. */
export const mayIn = perKey((id) =>
  atom((get) => {
    const [isManager, permissions] = [get(isManagerOf(id)), get(permissionSetProvider)];
    return (permission: string) => isManager && permissions.allows(permission);
  }),
);

/** Undefined until they are known. */
export const ownChargesIn = perKey((buildingId) =>
  atom((get) => get(ownChargesProvider).value?.filter(({ unit }) => unit?.building?.id === buildingId)),
);

/** Asks for everything that a change may have moved. */
export async function renewBuildings(id?: string, transactionId?: string): Promise<void> {
  const { get, set } = appStore();
  const isManager = id !== undefined && get(isManagerOf(id));
  await Promise.all([
    set(buildingsProvider, 'now'),
    set(ownChargesProvider, 'now'),
    id !== undefined && set(transactionsOf(id), 'now'),
    isManager && set(categoriesOf(id), 'now'),
    isManager && set(unitsOf(id), 'now'),
    isManager && set(recurringChargesOf(id), 'now'),
    isManager && set(fundOf(id), 'now'),
    transactionId !== undefined && set(sharesOf(transactionId), 'now'),
  ]);
}
