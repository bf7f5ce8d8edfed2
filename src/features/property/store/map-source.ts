// Where the pictures of the map come from.
import { atom } from 'jotai';
import { serverSnapshot } from '#core/live/server-snapshot.ts';
import { guardApiCall } from '#core/network/index.ts';
import { localeControllerProvider } from '#core/state/language.ts';
import { readMapSource, usualMapSource } from '../logic/map-source.ts';

const fetched = serverSnapshot({
  load: (client) => guardApiCall(readMapSource, () => client.get('/config/map')),
  freshFor: 60_000,
  table: 'map-provider',
  // The names on the map are in the language of the person.
  basis: localeControllerProvider,
});

export const mapSourceProvider = atom((get) => get(fetched).value ?? usualMapSource(get(localeControllerProvider)));
