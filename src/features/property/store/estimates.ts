// What the server says that properties would bring: one that is being written down, and one that is kept.
import { serverSnapshots } from '#core/live/server-snapshot.ts';
import { apiPath, guardApiCall, post } from '#core/network/index.ts';
import { requestSync, syncFresh } from '#core/storage/index.ts';
import { readEstimate } from '../logic/estimate.ts';

/** For what stands in the form. */
export const estimateFor = serverSnapshots(
  (
    latitude: number,
    longitude: number,
    area: string,
    yearBuilt: number | null,
    propertyType: string,
    currencyId: string | null,
  ) => ({
    load: (client) =>
      guardApiCall(readEstimate, () =>
        client.request(
          '/property/estimate',
          { latitude, longitude, area, yearBuilt, propertyType, currencyId },
          undefined,
          { repeatable: true },
        ),
      ),
    freshFor: 300_000,
  }),
);

/** The server judges the property as it knows it: what was changed here goes first. */
export async function estimateAnew(id: string) {
  await syncFresh();
  const answer = await post(readEstimate, apiPath`/property/re-estimate/${id}`);
  if (answer.ok) requestSync({ now: true });
  return answer;
}
