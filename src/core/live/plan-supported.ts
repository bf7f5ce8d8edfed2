// Whether the server offers the monthly plan. Only then is anything said of it, on the plan's own page as elsewhere.
import { guardApiCall, ifOffered, notOffered } from '#core/network/index.ts';
import { type SnapshotCopy, serverSnapshot } from './server-snapshot.ts';

const key = 'plan.supported';
const halfADay = 43_200_000;

/** "1:" or "0:" with the time at which the server said so. */
const datedFlag: SnapshotCopy<boolean> = {
  read(preferences) {
    const [flag, at] = (preferences.getString(key) ?? '').split(':');
    return flag ? { value: flag === '1', at: Number(at) || 0 } : undefined;
  },
  write: (preferences, isOffered, at) => preferences.setString(key, `${isOffered ? 1 : 0}:${at}`),
};

/** A snapshot; whoever learned it from another call sets `{ value }`. */
export const planSupportedProvider = serverSnapshot<boolean>({
  async load(client) {
    const answer = await ifOffered(guardApiCall(Boolean, () => client.get('/plan/month/progress')));
    return answer.ok ? { ok: true, value: answer.value !== notOffered } : answer;
  },
  freshFor: halfADay,
  copy: datedFlag,
});
