// All that a household has given a name, for questions that use it.
import { recordedName } from '#core/model/given-names.ts';
import { Aghsat } from '#core/model/records/aghsat.ts';
import { contactName } from '#core/model/records/contract.ts';
import { Hadaf } from '#core/model/records/hadaf.ts';
import { HesabBanki } from '#core/model/records/hesab-banki.ts';
import { Talab } from '#core/model/records/talab.ts';
import { assets } from '#server/features/market/assets.ts';
import type { Basis } from '#server/features/plan/basis.ts';
import type { Named } from './names.ts';

/** What people call things of the market. */
const everydayNames: Readonly<Record<string, readonly string[]>> = {
  gold_18k: ['طلا', 'طلای ۱۸'],
  coin_emami: ['سکه'],
  usd_market: ['دلار'],
  eur_market: ['یورو'],
  btc_nobitex: ['بیت‌کوین'],
  usdt_nobitex: ['تتر'],
};

/**
 * Built once when the module loads and shared by all households, so nothing in it may depend on
 * one of them. Only the first 60 assets take part, in the order of their list. Aliases are looked
 * up by code, not by name: gold_18k gets two, and a code without an entry gets an empty list.
 */
const market: readonly Named[] = assets
  .slice(0, 60)
  .map(({ id, code, name }) => ({ kind: 'asset', id, name, aliases: everydayNames[code] ?? [] }));

/** People ask in Persian also where they read English. */
const alsoRecorded = (kind: string, name: string) => [recordedName(kind, name)];

/**
 * Reads the records anew at each call and puts the shared market entries last. Categories and
 * accounts also carry their recorded name as an alias; plans, goals and people have none. A
 * category is marked isByPart only when its type is 'hazine'. For people, flatMap drops a talab
 * without a mokhatab, and nothing merges repeats: three records with the same contact give three
 * entries with one id.
 */
export const namesOf = ({ categories, recordsOf }: Basis): readonly Named[] => [
  ...[...categories.values()].map(
    ({ id, name, type }): Named => ({
      kind: 'category',
      id,
      name,
      aliases: alsoRecorded('transaction-category', name),
      isByPart: type === 'hazine',
    }),
  ),
  ...recordsOf('hesab-banki', HesabBanki).map(
    ({ id, name }): Named => ({ kind: 'account', id, name, aliases: alsoRecorded('hesab-banki', name) }),
  ),
  ...recordsOf('aghsat', Aghsat).map(({ id, title }) => ({ kind: 'plan' as const, id, name: title })),
  ...recordsOf('hadaf', Hadaf).map(({ id, onvan }) => ({ kind: 'goal' as const, id, name: onvan })),
  ...recordsOf('talab', Talab).flatMap(({ mokhatab }) =>
    mokhatab ? { kind: 'person' as const, id: mokhatab.id, name: contactName(mokhatab) } : [],
  ),
  ...market,
];
