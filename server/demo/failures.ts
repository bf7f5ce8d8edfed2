// Why those calls of the demo's people failed that did.
import { type Failure, keepFailure } from '#server/features/monitor/errors.ts';
import type { Call } from '#server/http/calls.ts';
import type { Database } from '#server/store/database.ts';

/**
 * By route. A route that is not listed here is explained as a timeout.
 */
const reasons: Readonly<Record<string, readonly [kind: string, message: string]>> = {
  '/sync/push': ['Error', 'database is locked'],
  '/daraei/price-board': ['TypeError', "Cannot read properties of undefined (reading 'price')"],
};

/**
 * Takes the person, time, route and status from the call itself, so the failure agrees with the
 * call it explains.
 */
export function explainFailure(db: Database, { at, personId, method, route, status, platform, version }: Call) {
  const [kind, message] = reasons[route] ?? ['TimeoutError', 'The operation was aborted due to timeout'];
  const failure: Failure = { source: 'panic', kind, message, at, personId, method, route, status, platform, version };
  // The stack is composed from the route: `/sync/push` gives `server/features/sync/push.ts`.
  keepFailure(db, { ...failure, stack: `${kind}: ${message}\n    at answer (server/features${route}.ts)` });
}
