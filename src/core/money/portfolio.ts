// What the household owns, at live prices. Every sum is in rials; `money.ofRials` writes it.
import { atom } from 'jotai';
import { type Holding, holdingOf, portfolioOf } from '#core/model/assets/holdings.ts';
import { type Position, positionsOf } from '#core/model/assets/positions.ts';
import { type AssetType, typeOfCopy } from '#core/model/records/asset-type.ts';
import type { DaraeiForoush, DaraeiKarbari } from '#core/model/records/daraei.ts';
import { perKey } from '#core/state/per-key.ts';
import { collections } from '#core/storage/index.ts';
import { pendingDeletionIdsProvider } from '#core/ui/messages/undo.tsx';
import { assetTypeProvider, typesByIdProvider } from './asset-types.ts';
import { inRialsProvider } from './rates.ts';

export interface Deals {
  readonly purchases: readonly DaraeiKarbari[];
  readonly sales: readonly DaraeiForoush[];
}

/** Everything that was ever bought and sold, without what is being deleted; undefined until the device has read it. */
export const dealsProvider = atom((get): Deals | undefined => {
  const [bought, sold] = [get(collections.daraei.listProvider), get(collections['daraei-foroush'].listProvider)];
  const deleted = get(pendingDeletionIdsProvider);
  const stays = ({ id, daraeiTypeId }: DaraeiKarbari | DaraeiForoush) => !deleted.has(id) && !deleted.has(daraeiTypeId);
  return bought && sold && { purchases: bought.filter(stays), sales: sold.filter(stays) };
});

/** The same by type. Prices do not change it. */
export const positionsProvider = atom((get): readonly Position[] | undefined => {
  const deals = get(dealsProvider);
  return deals && positionsOf(deals.purchases, deals.sales, get(inRialsProvider));
});

const positionsByKeyProvider = atom((get) => new Map(get(positionsProvider)?.map((held) => [held.key, held])));

/** A type that is not known here is as its newest purchase remembers it. */
const rememberedType = ({ typeId, lots }: Position): AssetType =>
  typeOfCopy(typeId, lots.find(({ purchase }) => purchase.daraeiType)?.purchase.daraeiType ?? null);

/** What is held of one type, by the key of its position. Only its own price redraws what shows it. */
export const holdingProvider = perKey((key) =>
  atom((get): Holding | undefined => {
    const position = get(positionsByKeyProvider).get(key);
    if (!position) return;
    const type = get(assetTypeProvider(position.typeId)) ?? rememberedType(position);
    return holdingOf(position, type, get(inRialsProvider));
  }),
);

/** The holding to which a purchase belongs; undefined when nothing of it is left. */
export const holdingOfPurchaseProvider = perKey((purchaseId) =>
  atom((get) => {
    const position = get(positionsProvider)?.find(({ lots }) =>
      lots.some(({ purchase }) => purchase.id === purchaseId),
    );
    return position && get(holdingProvider(position.key));
  }),
);

/** The whole; undefined until the device has read what is owned. */
export const portfolioProvider = atom((get) => {
  const positions = get(positionsProvider);
  return positions && portfolioOf(positions, ({ key }) => get(holdingProvider(key))!);
});

/**
 * The same at the prices of the last board, which stand for minutes: what is arranged by worth follows these, so that a
 * tick moves nothing away from under the finger.
 */
export const steadyPortfolioProvider = atom((get) => {
  const positions = get(positionsProvider);
  const types = get(typesByIdProvider);
  return (
    positions &&
    portfolioOf(positions, (position) =>
      holdingOf(position, types.get(position.typeId) ?? rememberedType(position), get(inRialsProvider)),
    )
  );
});
