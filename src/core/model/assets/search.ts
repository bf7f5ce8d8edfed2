// Finding a type of asset by what a person types.
import { type AppLanguage, textsIn } from '../language.ts';
import type { AssetType } from '../records/asset-type.ts';
import { normalizePersianText } from '../search-text.ts';
import { assetKindLabels } from './labels.ts';
import { unitLabel } from './quantity.ts';

const joined = (text: string) => text.replaceAll(' ', '');

/** By name, code, symbol, kind or unit, whichever words are written together; an empty search finds everything. */
export function assetSearch(query: string, language: AppLanguage): (type: AssetType) => boolean {
  const wanted = normalizePersianText(query);
  return ({ name, code, symbol, category, unit }) => {
    const kind = textsIn[language](...assetKindLabels[category]);
    const words = normalizePersianText([name, code, symbol, kind, unitLabel(unit, language)].join('. '));
    return words.includes(wanted) || joined(words).includes(joined(wanted));
  };
}

/** How well a type fits what was typed: the less the better. */
export function fitOf({ name, symbol }: AssetType, query: string): number {
  const wanted = normalizePersianText(query);
  const [ofName, ofSymbol] = [normalizePersianText(name), normalizePersianText(symbol)];
  const fits = [
    ofName === wanted || ofSymbol === wanted,
    ofName.startsWith(wanted),
    ofSymbol.startsWith(wanted),
    ofName.includes(wanted),
    ofSymbol.includes(wanted),
    true,
  ];
  return fits.indexOf(true);
}
