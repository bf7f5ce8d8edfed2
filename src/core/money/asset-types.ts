// Every type of asset that can be owned, with its price: all of them from the price board, then single prices as the open
// line tells them. The device keeps the last board, so that what is owned has a worth without a network, too.
import { atom } from 'jotai';
import { plainCopy, serverSnapshot } from '#core/live/server-snapshot.ts';
import { docOf, textOf } from '#core/model/json.ts';
import { isDoc } from '#core/model/record.ts';
import { type AssetType, afterNews, type PriceNews } from '#core/model/records/asset-type.ts';
import { PriceBoard, packBoard, unpackBoard } from '#core/model/records/price-board.ts';
import { tradedName } from '#core/model/traded-names.ts';
import { guardApiCall, realtimeClientProvider } from '#core/network/index.ts';
import { now } from '#core/platform/phone.ts';
import { appStore } from '#core/state/app-store.ts';
import { localeControllerProvider } from '#core/state/language.ts';
import { perKey } from '#core/state/per-key.ts';

/** Without a value until the server has once answered on this device. */
export const priceBoardProvider = serverSnapshot({
  load: (client) => guardApiCall(PriceBoard.read, () => client.get('/daraei/price-board', { light: 1 })),
  freshFor: 600_000,
  copy: plainCopy('money.priceBoard', unpackBoard, packBoard),
  table: 'daraei_type',
});

interface Line {
  readonly told: Map<string, PriceNews>;
  /** Whose price is on the screen: one tick names thousands of types. */
  readonly shown: Set<string>;
  heardAt: number | undefined;
}
const lineProvider = atom((): Line => ({ told: new Map(), shown: new Set(), heardAt: undefined }));
/** After a longer silence the board is read again: the line only tells what moves. */
const longestSilence = 60_000;
const newsOf = perKey((_id) => atom<PriceNews | undefined>(undefined));

const priceLine = atom(null, (get, set, items: unknown) => {
  const line = get(lineProvider);
  const { told, shown } = line;
  line.heardAt = now();
  for (const item of Array.isArray(items) ? items.filter(isDoc) : []) {
    const id = textOf(item.id);
    const news = afterNews(told.get(id) ?? {}, item);
    told.set(id, news);
    if (shown.has(id)) set(newsOf(id), news);
  }
});
priceLine.onMount = (take) => {
  const app = appStore();
  const client = app.get(realtimeClientProvider);
  const stops = [
    client.events.listen((event) => {
      if (event.kind !== 'unknown') return;
      if (event.type === 'price-board.batch') take(docOf(event.payload).items);
      if (event.type === 'price-board.update') take([event.payload]);
    }),
    client.subscribe({
      subscribe: { type: 'price-board.subscribe', payload: { batch: true } },
      unsubscribe: { type: 'price-board.unsubscribe' },
      onConnected() {
        const { heardAt } = app.get(lineProvider);
        if (heardAt && now() - heardAt > longestSilence) void app.set(priceBoardProvider, 'now');
      },
    }),
  ];
  return () => {
    for (const stop of stops) stop();
  };
};

const livePriceOf = perKey((id) => {
  const provider = atom(
    (get) => {
      get(priceLine);
      return get(newsOf(id));
    },
    (get, set) => {
      const { told, shown } = get(lineProvider);
      shown.add(id);
      set(newsOf(id), told.get(id));
      return () => void shown.delete(id);
    },
  );
  provider.onMount = (show) => show();
  return provider;
});

const noTypes: readonly AssetType[] = [];

/** All types, those of the person last. Their prices are those of the last board; a row takes the live one. */
export const assetTypesProvider = atom((get) => {
  const { value } = get(priceBoardProvider);
  const language = get(localeControllerProvider);
  if (!value) return noTypes;
  const traded =
    language === 'fa' ? value.items : value.items.map((type) => ({ ...type, name: tradedName(type.name, language) }));
  return [...traded, ...value.myTypes];
});
/** By id, at the prices of the last board. */
export const typesByIdProvider = atom((get) => new Map(get(assetTypesProvider).map((type) => [type.id, type])));

/** One type with its live price; undefined for one that is not known here. Only its own price redraws what shows it. */
export const assetTypeProvider = perKey((id) =>
  atom((get) => {
    const type = get(typesByIdProvider).get(id);
    const news = get(livePriceOf(id));
    return type && news ? afterNews(type, news) : type;
  }),
);
