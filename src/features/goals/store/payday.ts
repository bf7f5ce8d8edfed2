// On which day of the month the household gets its money, as it told the app.
import { atom } from 'jotai';
import { plainCopy, serverSnapshot } from '#core/live/server-snapshot.ts';
import { docOf, roundedOrNull } from '#core/model/json.ts';
import { guardApiCall } from '#core/network/index.ts';

function readPayday(facts: unknown): number | null {
  const told = (Array.isArray(facts) ? facts : []).map(docOf).find(({ key }) => key === 'payday_day');
  return roundedOrNull(told?.value);
}

const snapshot = serverSnapshot<number | null>({
  load: (client) => guardApiCall(readPayday, () => client.get('/assistant/facts')),
  freshFor: 3_600_000,
  copy: plainCopy('hadaf.payday', roundedOrNull),
});

/** Null while nobody knows. */
export const paydayProvider = atom((get) => get(snapshot).value ?? null);
