// What the office decides about a problem.
import { accepted, post } from '#core/network/index.ts';
import { appStore } from '#core/state/app-store.ts';
import { problemDecidedProvider } from './reports.ts';

export type Decision = 'resolved' | 'ignored' | 'open';

/**
 * The fingerprint is encoded to stay one segment of the path. Only an accepted decision makes the
 * problem reports outdated; a failed one just returns its answer.
 */
export async function decideProblem(fingerprint: string, status: Decision) {
  const answer = await post(accepted, `/monitor/error-groups/${encodeURIComponent(fingerprint)}/status`, { status });
  if (answer.ok) appStore().set(problemDecidedProvider);
  return answer;
}
