/*
 * Sample pages for AssetIcon: many keys at one size, a few faces at several sizes, and the icons
 * of the kinds beside their labels.
 */
import { assetKindLabels } from '#core/model/assets/labels.ts';
import { AssetKind } from '#core/model/enums.ts';
import { useTexts } from '#core/state/language.ts';
import { AssetIcon } from './asset-icon.tsx';

/**
 * "aed" has neither a drawing nor a sign, so it shows its letters.
 */
const drawn = ['gold', 'silver', 'coin', 'gold_fund', 'index', 'bank_deposit', 'usd', 'eur', 'gbp', 'aed'];
/**
 * Codes up to four letters stay whole, longer ones keep three: "usdt" gives USDT, "render" gives
 * REN.
 */
const coded = ['btc', 'eth', 'usdt', 'bnb', 'algo', 'render', 'steel', 'bank', 'a'];

export const Faces = () => (
  <div className="flex flex-wrap gap-8">
    {[...drawn, ...coded].map((iconKey) => (
      <AssetIcon iconKey={iconKey} key={iconKey} kind="digar" size={40} />
    ))}
  </div>
);

/**
 * A kind's icon has corners of 0.3 of its size, at most 12: 22 gives 6.6, 56 stops at 12.
 */
export const Sizes = () => (
  <div className="flex flex-wrap items-center gap-8">
    {[22, 28, 36, 56].flatMap((size) => [
      <AssetIcon iconKey="gold" key={`gold ${size}`} kind="tala" size={size} />,
      <AssetIcon iconKey="usdt" key={`usdt ${size}`} kind="arz_digital" size={size} />,
      <AssetIcon iconKey="" key={`car ${size}`} kind="khodro" size={size} />,
    ])}
  </div>
);

export const Kinds = () => {
  const t = useTexts();
  return (
    <ul className="grid grid-cols-2 gap-8">
      {AssetKind.map((kind) => (
        <li className="flex items-center gap-8" key={kind}>
          <AssetIcon iconKey="" kind={kind} size={36} /> {t(...assetKindLabels[kind])}
        </li>
      ))}
    </ul>
  );
};
