// How the types stand as a whole: what the page and its filters say of them.
import { atom } from 'jotai';
import { assetKindLabels } from '#core/model/assets/labels.ts';
import { AssetKind } from '#core/model/enums.ts';
import { docOf, roundedOrZero } from '#core/model/json.ts';
import { lenient, whole } from '#core/model/lenient-fields.ts';
import { record } from '#core/model/record.ts';
import { textsProvider } from '#core/state/language.ts';
import { countersOf } from '../../common/index.ts';
import { table } from './types.ts';

const TypeCounts = record('TypeCounts', {
  active: whole(),
  autoLive: whole(),
  /** Their source gave no price. */
  needsReview: whole(),
  byCategory: lenient(docOf),
});

/** Undefined while nothing is known. */
export const typeCountsProvider = atom((get) => {
  const { value } = get(countersOf('/admin/daraei-type/stats', table));
  return value && TypeCounts.read(value);
});

/** The kinds of which there are types, with their number; all of them while nothing is known. */
export const kindChoicesProvider = atom((get) => {
  const t = get(textsProvider);
  const { byCategory = {} } = get(typeCountsProvider) ?? {};
  const counted = AssetKind.map((kind) => ({ kind, count: roundedOrZero(byCategory[kind]) }));
  const present = counted.filter(({ count }) => count > 0);
  return (present.length > 0 ? present : counted).map(({ kind, count }) => {
    const [persian, english, arabic] = assetKindLabels[kind];
    const number = count > 0 ? ` (${count})` : '';
    return { value: kind, label: t(persian + number, english + number, arabic + number) };
  });
});
