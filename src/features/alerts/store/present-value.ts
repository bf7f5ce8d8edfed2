// How a watched number stands now, told by the server, which will judge it.
import { serverSnapshots } from '#core/live/server-snapshot.ts';
import { cutOr, docOf, numberOrNull } from '#core/model/json.ts';
import { guardApiCall } from '#core/network/index.ts';

export interface PresentValue {
  /** In rials, percent or grams; null while nobody can say. */
  readonly value: number | null;
  /** Its threshold may need a fraction, too. */
  readonly hasFraction: boolean;
}

function readValue(answer: unknown): PresentValue {
  const { ok, meghdar, precision } = docOf(answer);
  return { value: ok === true ? numberOrNull(meghdar) : null, hasFraction: cutOr(precision) > 0 };
}

const values = serverSnapshots<PresentValue, `${string} ${string}`>((key) => ({
  load(client) {
    const [manba, marjaId] = key.split(' ');
    return guardApiCall(readValue, () =>
      client.get('/hoshdar/meghdar', { manba: manba!, ...(marjaId && { marjaId }) }),
    );
  },
  freshFor: 0,
}));

/** @param id names the watched record where there are several */
export const presentValueOf = (source: string, id: string | null) => values(`${source} ${id ?? ''}`);
