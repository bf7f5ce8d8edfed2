// Provinces, cities and districts by their names.
import { serverSnapshots } from '#core/live/server-snapshot.ts';
import { guardApiCall } from '#core/network/index.ts';
import { readPlaces } from '../logic/places.ts';

/**
 * A single letter gets an empty list as a successful answer, without a request. The length is that
 * of the words as given, spaces included.
 */
export const fewestLetters = 2;

export const placesNamed = serverSnapshots((words) => ({
  load: async (client) =>
    words.length < fewestLetters
      ? { ok: true, value: [] }
      : guardApiCall(readPlaces, () => client.get('/geo/search', { q: words, limit: 12 })),
  freshFor: 3_600_000,
}));
