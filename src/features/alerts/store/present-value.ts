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

/** By what is watched, and by the id of the record where there are several. */
export const presentValueOf = serverSnapshots<PresentValue, [source: string, id: string | null]>((manba, marjaId) => ({
  load: (client) => guardApiCall(readValue, () => client.get('/hoshdar/meghdar', { manba, marjaId: marjaId || null })),
  freshFor: 0,
}));
