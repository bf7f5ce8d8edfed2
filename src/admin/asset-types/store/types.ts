// Asset types on their way to the server and back.

import { atom } from 'jotai';
import { serverSnapshots } from '#core/live/server-snapshot.ts';
import { numberOrNull, textOf } from '#core/model/json.ts';
import type { AppLanguage } from '#core/model/language.ts';
import { type Doc, isoText } from '#core/model/record.ts';
import { type OfficeAssetType, PriceSource } from '#core/model/records/office-asset-type.ts';
import { accepted, apiPath, post, resourceApi } from '#core/network/index.ts';
import { localeControllerProvider } from '#core/state/language.ts';
import { afterChange, beingSure, revisionOf } from '../../common/index.ts';

/** The name by which the server tells of changes. */
export const table = 'daraei-type';
export const path = 'admin/daraei-type';

/** The server names them in the language of the reader. */
const sourcesIn = serverSnapshots((_language: AppLanguage) => ({
  load: () => resourceApi(`${path}/fetcher-providers`, PriceSource.read).fetchAll(),
  freshFor: 600_000,
}));

/** The places that prices can come from. */
export const priceSourcesProvider = atom(
  (get) => get(sourcesIn(get(localeControllerProvider))),
  (get, set, change: 'now') => set(sourcesIn(get(localeControllerProvider)), change),
);

export interface PricePoint {
  readonly at: string;
  readonly price: number;
}

const pointOf = (told: unknown): PricePoint | undefined => {
  const { fetchedAt, price } = told as Doc;
  const [at, amount] = [isoText(textOf(fetchedAt)), numberOrNull(price)];
  return at && amount !== null ? { at, price: amount } : undefined;
};

/** A price a day, the oldest first; renewed with each price that is fetched or set. */
export const dailyPricesOf = serverSnapshots((id: string, days: number) => ({
  load: async () => {
    const answer = await resourceApi(`${path}/price-history-daily/${id}`, pointOf).fetchAll({ days });
    if (!answer.ok) return answer;
    const points = answer.value.filter((point) => point !== undefined);
    return { ok: true, value: points.toSorted((a, b) => Date.parse(a.at) - Date.parse(b.at)) } as const;
  },
  freshFor: 600_000,
  basis: revisionOf(table),
}));

export const fetchPrice = ({ id }: OfficeAssetType) =>
  afterChange(table, post(accepted, apiPath`/admin/daraei-type/fetch-price/${id}`));

interface StatedPrice {
  readonly currencyId: string;
  readonly price: string;
}

export const statePrice = ({ id }: OfficeAssetType, body: StatedPrice, opId: string, signal: AbortSignal) =>
  beingSure((options) =>
    post(accepted, apiPath`/admin/daraei-type/set-price/${id}`, body, { ...options, opId, signal }),
  );
