// The present price of one unit of an asset, in the currency in which it is quoted.
import { useAtomValue } from 'jotai';
import { Amount } from './amount.tsx';
import { assetTypeProvider } from './asset-types.ts';
import { useMoney, usePlainMoney } from './writer.ts';

/** Nothing without a price. Only a change of this price draws it anew. */
export function AssetPrice({ typeId, className }: { typeId: string; className?: string }) {
  const type = useAtomValue(assetTypeProvider(typeId));
  const covering = useMoney();
  const plain = usePlainMoney();
  if (!type?.currentPrice) return null;
  // What gold costs is no secret; what the person's own car is worth may be one.
  const money = type.isPublic ? plain : covering;
  return (
    <Amount
      className={className}
      isPublic={type.isPublic}
      text={money.own(type.currentPrice, type.currentPriceCurrencyId)}
    />
  );
}
