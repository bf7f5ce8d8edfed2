// Changes in buildings go to the server at once: only there it shows whether they still fit with what the others did. Each is
// named by its caller, so that one whose answer was lost is not made twice when the person tries again.
import type { Doc, RecordType } from '#core/model/record.ts';
import {
  Building,
  type BuildingPart,
  type BuildingPartKind,
  type BuildingTransaction,
  buildingParts,
  type RecurringCharge,
  type UnitRole,
} from '#core/model/records/building.ts';
import {
  type ApiResult,
  type Attempt,
  accepted,
  apiPath,
  changeThenRenew,
  post,
  resourceApi,
} from '#core/network/index.ts';
import { deletionOnServer } from '#core/storage/index.ts';
import { buildingsApi, renewBuildings } from './buildings.ts';

const change = <T>(answer: Promise<ApiResult<T>>, buildingId?: string, transactionId?: string): Promise<T> =>
  changeThenRenew(answer, () => renewBuildings(buildingId, transactionId));

export const saveBuilding = (entered: Building, attempt: Attempt, opened?: Building) =>
  change(
    opened
      ? buildingsApi.update(opened, Building.body(opened), Building.body(entered), attempt)
      : buildingsApi.create({ id: entered.id, ...Building.body(entered) }, attempt),
    opened?.id,
  );

const partsApi = (kind: BuildingPartKind) => resourceApi(`building/${kind}`, accepted);

/** @param opened as it was when the person began; a new one without it */
export function savePart<K extends BuildingPartKind>(
  kind: K,
  buildingId: string,
  entered: BuildingPart<K>,
  attempt: Attempt,
  opened?: BuildingPart<K>,
) {
  const { body } = buildingParts[kind] as unknown as RecordType<BuildingPart<K>>;
  return change(
    opened
      ? partsApi(kind).update(opened, body(opened), body(entered), attempt)
      : buildingsApi.action(buildingId, kind, { id: entered.id, ...body(entered) }, attempt),
    buildingId,
    kind === 'transaction' ? entered.id : undefined,
  );
}

const deletionOf = (path: string, id: string, carryOut: () => Promise<unknown>, body?: Doc) =>
  deletionOnServer({ collection: 'building', entityId: id, path, ...(body && { body }) }, carryOut);

export const buildingDeletion = ({ id }: Building) =>
  deletionOf(apiPath`/building/delete/${id}`, id, () => change(buildingsApi.delete(id)));

export const partDeletion = (kind: Exclude<BuildingPartKind, 'transaction'>, buildingId: string, id: string) =>
  deletionOf(apiPath`/building/${kind}/delete/${id}`, id, () => change(partsApi(kind).delete(id), buildingId));

/** Takes along what was paid for it, as far as the manager has read of it. */
export function transactionDeletion(buildingId: string, { id, payments }: BuildingTransaction) {
  const path = apiPath`/building/transaction/delete/${id}`;
  const body = { paymentIds: payments.map((payment) => payment.id) };
  return deletionOf(path, id, () => change(post(accepted, path, body), buildingId), body);
}

/** Makes the transaction of this month. */
export const issueCharge = (buildingId: string, { id }: RecurringCharge, opId: string) =>
  change(partsApi('recurring-charge').action(id, 'issue', {}, opId), buildingId);

export const leaveBuilding = (id: string) => change(post(accepted, apiPath`/building/leave/${id}`));

export const changeManager = (id: string, managerUserId: string) =>
  change(post(accepted, apiPath`/building/change-manager/${id}`, { managerUserId }), id);

export const removePerson = (buildingId: string, unitId: string, role: UnitRole) =>
  change(
    post(
      accepted,
      role === 'owner'
        ? apiPath`/building/unit/remove-owner/${unitId}`
        : apiPath`/building/unit/remove-resident/${unitId}`,
    ),
    buildingId,
  );
