// Payments of charges: the payer declares them, with a receipt if there is one, and the manager confirms or rejects them. Saying
// the same twice does no harm.
import { fetchedFiles, sendPicture } from '#core/live/pictures.ts';
import { newId } from '#core/model/ids.ts';
import type { UnitShare } from '#core/model/records/building.ts';
import { type ApiError, type ApiResult, accepted, apiPath, dataOrThrow, post } from '#core/network/index.ts';
import type { PickedPhoto } from '#core/ui/pictures/pick-photo.ts';
import { renewBuildings } from './buildings.ts';

/** What is paid now, of one building or of several. */
export interface DeclaredShare extends Pick<UnitShare, 'id' | 'mablagh'> {
  readonly buildingId: string;
  /** Where the shares of a transaction are in view. */
  readonly transactionId?: string;
}

interface Declared {
  /** Those that could not be recorded, and why. */
  readonly left: readonly DeclaredShare[];
  readonly error?: ApiError;
}

async function declare({ id: objectId }: DeclaredShare, photo: PickedPhoto | undefined, signal: AbortSignal) {
  const place = { objectType: 'building_transaction_unit', objectColumn: 'receipt', objectId };
  const sent: ApiResult<true> = photo ? await sendPicture(place, photo, signal) : { ok: true, value: true };
  if (!sent.ok) return sent;
  return post(accepted, apiPath`/building/transaction-unit/pay/${objectId}`, {}, { opId: newId(), signal });
}

export async function declarePayments(
  shares: readonly DeclaredShare[],
  photo: PickedPhoto | undefined,
  signal: AbortSignal,
): Promise<Declared> {
  const left: DeclaredShare[] = [];
  let error: ApiError | undefined;
  for (const share of shares) {
    // Each try without a network takes its time; the next one would fare no better.
    const isHopeless = signal.aborted || error?.kind === 'network';
    const answer = isHopeless ? undefined : await declare(share, photo, signal);
    if (answer?.ok) continue;
    left.push(share);
    error = answer?.error ?? error;
  }
  // Also after a failure: one of them may have arrived all the same.
  await Promise.all(
    [...new Map(shares.map((share) => [share.buildingId, share])).values()].map(({ buildingId, transactionId }) =>
      renewBuildings(buildingId, transactionId),
    ),
  );
  return { left, ...(error && { error }) };
}

export interface Reviewed {
  readonly buildingId: string;
  readonly transactionId: string;
}

/** Gives how many were confirmed. Throws the last failure when none was. */
export async function confirmPayments(shares: readonly UnitShare[], { buildingId, transactionId }: Reviewed) {
  let confirmed = 0;
  let last: ApiResult<true> | undefined;
  for (const { id } of shares) {
    last = await post(accepted, apiPath`/building/transaction-unit/confirm/${id}`, {}, newId());
    if (last.ok) confirmed++;
    else if (last.error.kind === 'network') break;
  }
  await renewBuildings(buildingId, transactionId);
  if (confirmed === 0 && last) dataOrThrow(last);
  return confirmed;
}

export async function rejectPayment({ id }: UnitShare, reason: string, of: Reviewed, signal: AbortSignal) {
  const path = apiPath`/building/transaction-unit/reject/${id}`;
  const answer = await post(accepted, path, { reason }, { opId: newId(), signal });
  await renewBuildings(of.buildingId, of.transactionId);
  return dataOrThrow(answer);
}

/** By share and receipt: a payer who was rejected sends another one. */
const { load } = fetchedFiles(async (client, name) => {
  const [shareId = ''] = name.split(' ');
  const path = apiPath`/building/transaction-unit/${shareId}/receipt`;
  return (await client.get(path, undefined, { asBlob: true })).body as Blob;
});

export const loadReceipt = ({ id, receiptId }: Pick<UnitShare, 'id' | 'receiptId'>) => load(`${id} ${receiptId}`);
