// How this week goes, and that the person has looked back on it.
import { serverSnapshot } from '#core/live/server-snapshot.ts';
import type { WeeklyCheckin } from '#core/model/plan/checkin.ts';
import { guardApiCall, ifOffered, notOffered, type Offered, post } from '#core/network/index.ts';
import { appStore } from '#core/state/app-store.ts';
import { changesOf } from '#core/storage/index.ts';
import { readCheckin } from '../logic/checkin.ts';

const readOffered = (answer: unknown): Offered<WeeklyCheckin> => readCheckin(answer) ?? notOffered;

export const weeklyCheckinProvider = serverSnapshot<Offered<WeeklyCheckin>>({
  load: (client) => ifOffered(guardApiCall(readOffered, () => client.get('/checkin/week'))),
  freshFor: 60_000,
  table: 'weekly_checkin',
  basis: changesOf('hadaf', 'hadaf-variz', 'transaction', 'transaction-category'),
});

/** What the server says to it is the week from then on, whatever becomes of the next question. */
export async function markWeek(isDone: boolean) {
  const store = appStore();
  const answer = await post(readOffered, '/checkin/week', { done: isDone });
  if (answer.ok && answer.value !== notOffered) await store.set(weeklyCheckinProvider, { value: answer.value });
  return answer;
}
