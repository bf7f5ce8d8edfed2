// How prices came to be what they are.
import { serverSnapshots } from '#core/live/server-snapshot.ts';
import { numberOrNull, textOf } from '#core/model/json.ts';
import { isDoc, isoText } from '#core/model/record.ts';
import { type ApiClient, type ApiResult, apiPath, guardApiCall } from '#core/network/index.ts';

export interface PricePoint {
  readonly date: Date;
  readonly price: number;
}

const listIn = (answer: unknown) => {
  if (!Array.isArray(answer)) throw new TypeError('a list of prices expected');
  return answer.filter(isDoc);
};

/** The oldest first; a point without a time or a price is left out. */
const readHistory = (answer: unknown): readonly PricePoint[] =>
  listIn(answer)
    .flatMap(({ fetchedAt, price }) => {
      const [time, value] = [isoText(textOf(fetchedAt)), numberOrNull(price)];
      return time && value !== null ? [{ date: new Date(time), price: value }] : [];
    })
    .sort((a, b) => +a.date - +b.date);

/** A snapshot of the prices of the last days or hours, in the currency of the type's price. */
export const priceHistoryOf = serverSnapshots((typeId: string, unit: 'days' | 'hours', count: number) => {
  const query = unit === 'hours' ? { granularity: 'hour', hours: count } : { days: count };
  return {
    load: (client) =>
      guardApiCall(readHistory, () => client.get(apiPath`/daraei/price-board/history/${typeId}`, query)),
    freshFor: 300_000,
  };
});

/** Small histories are asked for row by row and fetched together. */
const gatherMs = 150;
const mostAtOnce = 60;

type Sparks = ApiResult<ReadonlyMap<string, readonly number[]>>;
let gathering: { readonly client: ApiClient; readonly ids: Set<string>; readonly answer: Promise<Sparks> } | undefined;

const readSparks = (answer: unknown) =>
  new Map(
    listIn(isDoc(answer) ? answer.items : answer).map(({ id, spark }) => [
      textOf(id),
      Array.isArray(spark) ? spark.filter((price) => typeof price === 'number') : [],
    ]),
  );

function sparksWith(client: ApiClient, id: string): Promise<Sparks> {
  if (gathering?.client !== client || gathering.ids.size >= mostAtOnce) {
    const ids = new Set<string>();
    const answer = new Promise<void>((resolve) => setTimeout(resolve, gatherMs)).then(() => {
      if (gathering?.ids === ids) gathering = undefined;
      return guardApiCall(readSparks, () => client.get('/daraei/price-board/spark', { ids: [...ids].join(',') }));
    });
    gathering = { client, ids, answer };
  }
  gathering.ids.add(id);
  return gathering.answer;
}

/** A snapshot of a week of prices for a small chart; the last 24 are those of today, hour by hour. */
export const priceSparkOf = serverSnapshots((id) => ({
  async load(client) {
    const answer = await sparksWith(client, id);
    return answer.ok ? { ok: true, value: answer.value.get(id) ?? [] } : answer;
  },
  freshFor: 1_800_000,
}));
