// How long people usually wait for an answer.
import { plainCopy, serverSnapshot } from '#core/live/server-snapshot.ts';
import { docOf, roundedOrNull } from '#core/model/json.ts';
import { guardApiCall } from '#core/network/index.ts';

/**
 * Reads the server's answer, which names the number medianMinutes. The kept copy names it minutes,
 * so it needs the reader of its own below; the two can't be swapped.
 */
const minutesIn = (answer: unknown) => ({ minutes: roundedOrNull(docOf(answer).medianMinutes) });

export const responseTimeProvider = serverSnapshot({
  load: (client) => guardApiCall(minutesIn, () => client.get('/support/response-time')),
  freshFor: 3_600_000,
  copy: plainCopy('support.responseTime', (value) => ({ minutes: roundedOrNull(docOf(value).minutes) })),
});
