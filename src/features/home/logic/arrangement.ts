// From the layout that somebody keeps to the cards that they see, and what an edit makes of it.
import type { SetupStage } from '#core/model/enums.ts';
import type { HomeCard, PlacedCard } from '#core/navigation/home-card.ts';
import type { HomeLayout } from './layout.ts';

/** The only thing that home knows about the cards: their order. A kind that is missing here comes last. */
const order = [
  'varnu_stories',
  'ticker',
  // How much there is, and what can be done with it;
  'balance',
  'pulse',
  // what waits for an answer;
  'sms',
  'due_soon',
  'chek_due',
  // and then whatever one comes for.
  'accounts',
  'quick_access',
  'category_report',
  'category_watch',
  'hadaf',
  'cashflow',
  'portfolio',
  'aghsat',
  'dong',
  'buildings',
  'budget',
  'need_want',
  'quick_add',
  'hoshdar',
  'transactions',
];
export const allKeys: readonly string[] = order;

const placeOf = ({ key }: { readonly key: string }) => (order.includes(key) ? order.indexOf(key) : order.length);

export const inCatalogueOrder = (kinds: readonly HomeCard[]): readonly HomeCard[] =>
  kinds.toSorted((one, other) => placeOf(one) - placeOf(other));

/** What decides, besides the layout, which cards there are. */
export interface Situation {
  /** In catalogue order. */
  readonly kinds: readonly HomeCard[];
  readonly stage: SetupStage;
  /** True for everything while the role is not known yet. */
  readonly allows: (permission: string) => boolean;
  readonly hasAccounts: boolean;
}

const stages: readonly SetupStage[] = ['blank', 'starting', 'established'];

const isPermitted = ({ permission }: HomeCard, { allows }: Situation) => !permission || allows(permission);

const isOffered = (kind: HomeCard, situation: Situation) =>
  isPermitted(kind, situation) && stages.indexOf(situation.stage) >= stages.indexOf(kind.firstStage ?? 'blank');

export const usualCard = ({ key, usualSize }: HomeCard): PlacedCard => ({
  id: `w_${key}`,
  key,
  size: usualSize,
  config: {},
});

/** The stored cards as far as they can be shown, each in a size that it has. */
function storedCards({ cards }: HomeLayout, situation: Situation): readonly PlacedCard[] {
  const shown: PlacedCard[] = [];
  for (const card of cards) {
    const kind = situation.kinds.find(({ key }) => key === card.key);
    const isDouble = shown.some(({ id, key }) => id === card.id || (key === card.key && !kind?.repeats));
    if (!kind || isDouble || !isPermitted(kind, situation)) continue;
    shown.push(kind.sizes.includes(card.size) ? card : { ...card, size: kind.usualSize });
  }
  return shown;
}

/** Behind the nearest card that comes before it in the catalogue; without one at the end, but for what belongs on top. */
function withUsual(cards: readonly PlacedCard[], kind: HomeCard): readonly PlacedCard[] {
  const place = placeOf(kind);
  const isOnTop = place <= placeOf({ key: 'ticker' });
  const nearest = Math.max(...cards.map(placeOf).filter((other) => other < place));
  const behind = cards.findLastIndex((card) => placeOf(card) === nearest);
  return cards.toSpliced(behind >= 0 || isOnTop ? behind + 1 : cards.length, 0, usualCard(kind));
}

/** The shortcuts stand above the accounts as soon as there are any. */
function withShortcutsFirst(cards: readonly PlacedCard[]): readonly PlacedCard[] {
  const accounts = cards.findIndex(({ key }) => key === 'accounts');
  const shortcuts = cards.findIndex(({ key }) => key === 'quick_access');
  if (accounts < 0 || shortcuts < accounts) return cards;
  return cards.toSpliced(shortcuts, 1).toSpliced(accounts, 0, cards[shortcuts]!);
}

/** All cards on home, also those that hide while they are empty. */
export function cardsOf(layout: HomeLayout, situation: Situation): readonly PlacedCard[] {
  let cards = storedCards(layout, situation);
  for (const kind of situation.kinds) {
    const isMissing = !layout.hidden.includes(kind.key) && !cards.some(({ key }) => key === kind.key);
    if (kind.isUsual && isMissing && isOffered(kind, situation)) cards = withUsual(cards, kind);
  }
  return !layout.isOwn && situation.hasAccounts ? withShortcutsFirst(cards) : cards;
}

/** The layout with everything said that goes without saying: every edit begins with it. */
export function spelledOut(layout: HomeLayout, situation: Situation): HomeLayout {
  const cards = cardsOf(layout, situation);
  // They come back with the right to see them.
  const withheld = layout.cards.filter(({ key }) =>
    situation.kinds.some((kind) => kind.key === key && !isPermitted(kind, situation)),
  );
  return {
    cards: [...cards, ...withheld],
    hidden: layout.hidden.filter((hidden) => !cards.some(({ key }) => key === hidden)),
    isOwn: true,
  };
}

/** The kinds that can still be added. */
export function addableKinds(layout: HomeLayout, situation: Situation): readonly HomeCard[] {
  const placed = cardsOf(layout, situation);
  return situation.kinds.filter(
    (kind) => isOffered(kind, situation) && (kind.repeats || !placed.some(({ key }) => key === kind.key)),
  );
}

export const withCard = (layout: HomeLayout, card: PlacedCard): HomeLayout => ({
  ...layout,
  cards: [...layout.cards, card],
  hidden: layout.hidden.filter((key) => key !== card.key),
});

export function withoutCard(layout: HomeLayout, id: string): HomeLayout {
  const cards = layout.cards.filter((card) => card.id !== id);
  const gone = layout.cards.filter((card) => card.id === id && !cards.some(({ key }) => key === card.key));
  return { ...layout, cards, hidden: [...new Set([...layout.hidden, ...gone.map(({ key }) => key)])] };
}

export const withChange = (layout: HomeLayout, id: string, change: Partial<PlacedCard>): HomeLayout => ({
  ...layout,
  cards: layout.cards.map((card) => (card.id === id ? { ...card, ...change } : card)),
});

/** The named cards in that order; others that another phone has added meanwhile stay behind them. */
export const inOrder = (layout: HomeLayout, ids: readonly string[]): HomeLayout => ({
  ...layout,
  cards: [
    ...ids.flatMap((id) => layout.cards.find((card) => card.id === id) ?? []),
    ...layout.cards.filter(({ id }) => !ids.includes(id)),
  ],
});

export const isHiddenWhileEmpty = ({ hidesWhenEmpty = false }: HomeCard, { config }: PlacedCard): boolean =>
  typeof config.hideWhenEmpty === 'boolean' ? config.hideWhenEmpty : hidesWhenEmpty;

/** Two small cards that follow each other share a row. */
export function rowsOf(cards: readonly PlacedCard[]): readonly (readonly PlacedCard[])[] {
  const rows: PlacedCard[][] = [];
  for (const card of cards) {
    const last = rows.at(-1);
    if (card.size === 'small' && last?.length === 1 && last[0]!.size === 'small') last.push(card);
    else rows.push([card]);
  }
  return rows;
}
