// All that can be owned: what a household holds of it, what that cost and is worth, and the price of the market. Sums are in rials.
import type { Lot } from '#core/model/assets/positions.ts';
import { quantityText } from '#core/model/assets/quantity.ts';
import { formatNumber } from '#core/model/format.ts';
import { readAmount } from '#core/model/money.ts';
import { costOf, hasEstimate, worthOf } from '#core/model/property-worth.ts';
import { AssetType } from '#core/model/records/asset-type.ts';
import { Property } from '#core/model/records/property.ts';
import { tradedName } from '#core/model/traded-names.ts';
import { belongings } from '#server/features/market/portfolio.ts';
import { findType, sentType } from '#server/features/market/types.ts';
import type { Basis } from '#server/features/plan/basis.ts';
import { sumOf } from './told.ts';

export interface Thing {
  readonly id: string;
  readonly name: string;
  readonly route: string;
  /** It has a price of the market, which is asked for by itself. */
  readonly isTraded: boolean;
  /** Of it, or of its kind. */
  readonly category: string;
  readonly unit: string;
  /** 0 for what is not held. */
  readonly quantity: number;
  /** Null where nobody knows. */
  readonly worth: number | null;
  readonly cost: number | null;
  /** What one of it cost on average. */
  readonly average: number | null;
  /** Since it was bought; of the part whose cost is known. */
  readonly gain: number | null;
  readonly percent: number | null;
  /** Of what is held, since that moment or since it was bought later; undefined where a price is missing. */
  readonly gainSince: (from: number) => number | undefined;
  /** When its parts were bought, the last first. */
  readonly bought: readonly string[];
  readonly note: string | null;
  /** In square metres; 0 for what has none. */
  readonly area: number;
  readonly priceAt: (at: number) => number | undefined;
}

function ofProperty({ rates }: Basis, one: Property): Thing {
  const inRials = (amount: number) => (amount > 0 ? rates.inRials(amount, one.currencyId) : null);
  const [worth, cost] = [hasEstimate(one) ? inRials(worthOf(one)) : null, inRials(costOf(one))];
  const gain = worth !== null && cost !== null ? worth - cost : null;
  return {
    ...{ id: one.id, name: one.title || one.propertyType, route: `/app/property/${encodeURIComponent(one.id)}` },
    ...{
      isTraded: false,
      category: one.propertyType,
      unit: '',
      quantity: 1,
      worth,
      cost,
      average: null,
      gain,
      gainSince: () => undefined,
      bought: [],
    },
    percent: gain !== null && cost ? (gain / cost) * 100 : null,
    note: one.description,
    area: readAmount(one.area),
    priceAt: () => undefined,
  };
}

function gainOf(lots: readonly Lot[], from: number, now: number, priceAt: Thing['priceAt']): number | undefined {
  const present = priceAt(now);
  if (!present) return;
  return sumOf(
    lots.map(({ purchase: { tarikhKharid }, quantity, cost }) => {
      const day = Date.parse(tarikhKharid ?? '') || 0;
      const before = quantity * (priceAt(Math.max(day, from)) ?? present);
      return quantity * present - (day > from ? (cost ?? before) : before);
    }),
  );
}

/** Of the market and of what households named themselves, such as their car. */
export function thingOf(basis: Basis, id: string): Thing | undefined {
  const { db, owner, now, language, recordsOf } = basis;
  const property = recordsOf('property', Property).find((one) => one.id === id);
  if (property) return ofProperty(basis, property);
  const found = findType(db, owner, id);
  if (!found) return;
  const type = AssetType.read(sentType(found));
  const held = belongings(db, owner, now)
    .portfolioAt(now)
    .holdings.find(({ typeId, quantity }) => typeId === id && quantity > 0);
  return {
    ...{ id, name: tradedName(type.name, language), route: '/app/daraei', category: type.category },
    isTraded: type.category !== 'khodro',
    unit: type.unit ?? '',
    quantity: held?.quantity ?? 0,
    worth: held && !held.unknown ? held.value : null,
    cost: held && held.cost > 0 ? held.cost : null,
    average: held?.averageCost ?? null,
    gain: held?.profit ?? null,
    percent: held?.profitPercent ?? null,
    gainSince: (from) => held && gainOf(held.lots, from, now, found.pricing),
    bought: held?.lots.flatMap(({ purchase }) => purchase.tarikhKharid ?? []) ?? [],
    note: null,
    area: 0,
    priceAt: (at) => found.pricing(at),
  };
}

/** The worthiest first. */
export function allOwned(basis: Basis): readonly Thing[] {
  const { db, owner, now, recordsOf } = basis;
  const held = belongings(db, owner, now)
    .portfolioAt(now)
    .holdings.filter(({ quantity }) => quantity > 0)
    .map(({ typeId }) => typeId);
  const ids = [...held, ...recordsOf('property', Property).map(({ id }) => id)];
  return ids.flatMap((id) => thingOf(basis, id) ?? []).toSorted((one, other) => (other.worth ?? 0) - (one.worth ?? 0));
}

/** "۵ گرم", "۲ تا", and of dollars only how many. */
export function quantityOf(
  { language, t }: Basis,
  { unit, category }: Pick<Thing, 'unit' | 'category'>,
  quantity: number,
): string {
  const counted = formatNumber(quantity, { decimals: category === 'arz' ? 2 : 3, language });
  if (category === 'arz') return counted;
  return unit === 'coin' || unit === 'piece'
    ? t(`${counted} تا`, counted, counted)
    : quantityText(quantity, { unit, decimals: 3 }, language);
}

/** Coins are only sold whole. */
export const boughtWith = ({ unit }: Thing, quantity: number): number =>
  unit === 'coin' && quantity > 1 ? Math.floor(quantity) : quantity;

/** "۲ تا «سکه امامی»" */
export function countedName(basis: Basis, thing: Pick<Thing, 'name' | 'unit' | 'category'>, quantity: number): string {
  const { name } = thing;
  const count = quantityOf(basis, thing, quantity);
  // "٨٥٠ دولارًا أمريكيًا", and no "٨٥٠ «الدولار الأمريكي»"
  const counted = name.startsWith('ال')
    ? `${quantity.toLocaleString('en')} ${name.replace(/(?<!\p{L})ال(?=\p{L})/gu, '')}`
    : `${count} من «${name}»`;
  return basis.t(`${count} «${name}»`, `${count} “${name}”`, counted);
}

/** "کل طلایی که داریم": whether coins count as gold was not said. */
export function coinsBeside(basis: Basis, gold: Pick<Thing, 'unit' | 'worth'>): string {
  const { t, money } = basis;
  const coins =
    gold.unit === 'gram' ? allOwned(basis).filter(({ unit, quantity }) => unit === 'coin' && quantity > 0) : [];
  if (coins.length === 0) return '';
  const [own, all] = [coins, [gold, ...coins]].map((things) => money.ofRials(sumOf(things.map(({ worth }) => worth))));
  return t(
    ` سکه‌ها در آن نیست: ${own}؛ با آن‌ها روی هم ${all}.`,
    ` Coins are not counted: ${own}, ${all} with them.`,
    ` لا تشمل العملات الذهبية: ${own}، ومعها ${all}.`,
  );
}
