// What one gram, coin or dollar costs today.
import { AssetType } from '#core/model/records/asset-type.ts';
import { tradedName } from '#core/model/traded-names.ts';
import { quoteOf } from '#server/features/market/prices.ts';
import { findType, sentType } from '#server/features/market/types.ts';
import type { Question } from '../question.ts';

/** Of the only one that is named; undefined without a price. */
export function pricedAsset({ basis: { db, owner, now, language }, reading }: Question) {
  // The pieces are returned as well, so that the caller knows which words named the asset.
  const pieces = reading.pieces.filter(({ named }) => named.some(({ kind }) => kind === 'asset'));
  // The set drops repeats: one asset named twice still counts as one, while two different assets
  // leave something in others and give no price.
  const [id, ...others] = new Set(
    pieces.flatMap(({ named }) => named.flatMap((one) => (one.kind === 'asset' ? one.id : []))),
  );
  const type = id !== undefined && others.length === 0 ? findType(db, owner, id) : undefined;
  // A missing type or quote becomes 0 and is turned away on the next line, so a result has a price
  // above zero.
  const rials = Number(type ? (quoteOf(type.pricing, now).currentPrice ?? 0) : 0);
  if (!type || rials <= 0) return;
  const { name, unit } = AssetType.read(sentType(type));
  return { pieces, rials, unit, name: tradedName(name, language) };
}
