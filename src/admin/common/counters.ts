// The counters of the office: what a page says of its list, and what the console finds worth a look.

import { revisionOf } from '#core/live/revisions.ts';
import { serverSnapshots } from '#core/live/server-snapshot.ts';
import { docOf } from '#core/model/json.ts';
import { guardApiCall } from '#core/network/index.ts';

/** By their path on the server and the table that they count. */
export const countersOf = serverSnapshots((path: string, table: string) => ({
  load: (client) => guardApiCall(docOf, () => client.get(path)),
  freshFor: 60_000,
  basis: revisionOf(table),
}));
