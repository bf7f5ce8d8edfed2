// Finding a type of asset by what a person types.
import { type AppLanguage, textsIn } from '../language.ts';
import type { AssetType } from '../records/asset-type.ts';
import { normalizePersianText } from '../search-text.ts';
import { assetKindLabels } from './labels.ts';
import { unitLabel } from './quantity.ts';

const joined = (text: string) => text.replaceAll(' ', '');

const wordsOf = ({ name, code, symbol, category, unit }: AssetType, language: AppLanguage) => {
  const kind = textsIn[language](...assetKindLabels[category]);
  const all = normalizePersianText([name, code, symbol, kind, unitLabel(unit, language)].join('. '));
  return { all, joined: joined(all), name: normalizePersianText(name), symbol: normalizePersianText(symbol) };
};
type Words = ReturnType<typeof wordsOf>;

/** Once for each type: thousands of names take longer than the next key. */
const known: Readonly<Record<AppLanguage, WeakMap<AssetType, Words>>> = {
  fa: new WeakMap(),
  en: new WeakMap(),
  ar: new WeakMap(),
};

function knownWords(type: AssetType, language: AppLanguage): Words {
  const held = known[language].get(type) ?? wordsOf(type, language);
  known[language].set(type, held);
  return held;
}

/** By name, code, symbol, kind or unit, whichever words are written together; an empty search finds everything. */
export function assetSearch(query: string, language: AppLanguage): (type: AssetType) => boolean {
  const wanted = normalizePersianText(query);
  const together = joined(wanted);
  return (type) => {
    const words = knownWords(type, language);
    return words.all.includes(wanted) || words.joined.includes(together);
  };
}

/** Tells how well a type fits what was typed: the less the better. */
export function assetFit(query: string, language: AppLanguage): (type: AssetType) => number {
  const wanted = normalizePersianText(query);
  return (type) => {
    const { name, symbol } = knownWords(type, language);
    const fits = [
      name === wanted || symbol === wanted,
      name.startsWith(wanted),
      symbol.startsWith(wanted),
      name.includes(wanted),
      symbol.includes(wanted),
      true,
    ];
    return fits.indexOf(true);
  };
}
