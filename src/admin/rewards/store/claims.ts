// Claims on their way to the server and back.
import { serverSnapshots } from '#core/live/server-snapshot.ts';
import type { RewardClaim } from '#core/model/records/reward-claim.ts';
import { RewardClaim as Claim } from '#core/model/records/reward-claim.ts';
import {
  apiPath,
  guardApiCall,
  ifOffered,
  type Offered,
  type RequestOptions,
  resourceApi,
} from '#core/network/index.ts';
import { afterChange } from '../../common/index.ts';

export const path = 'admin/padash/daryaft';
export const table = 'padash-daryaft';

const api = resourceApi(path, Claim.read);

export const approve = ({ id }: RewardClaim) => afterChange(table, api.action(id, 'taeed'));
export const reject = ({ id }: RewardClaim, dalil: string, attempt: RequestOptions) =>
  afterChange(table, api.action(id, 'rad', { dalil }, attempt));

/** The photo that shows it. It travels after the claim, so that there being none is asked again each time. */
export const photoOf = serverSnapshots((id: string) => ({
  load: (client) =>
    ifOffered(
      guardApiCall(
        (picture) => picture as Offered<Blob>,
        () => client.get(apiPath`/admin/padash/daryaft/${id}/madrak-tasvir`, undefined, { asBlob: true }),
      ),
    ),
  freshFor: 0,
}));
