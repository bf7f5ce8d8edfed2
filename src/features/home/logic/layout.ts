// How somebody arranged their home, and the form in which the server and this device keep it.
import { HomeWidgetSize } from '#core/model/enums.ts';
import { docOf } from '#core/model/json.ts';
import { type Doc, isDoc } from '#core/model/record.ts';
import type { PlacedCard } from '#core/navigation/home-card.ts';

export interface HomeLayout {
  readonly cards: readonly PlacedCard[];
  /** Kinds that the person took away: they do not come back by themselves. */
  readonly hidden: readonly string[];
  /** False for who never changed it: the usual cards stand there then. */
  readonly isOwn: boolean;
}

export const usualLayout: HomeLayout = { cards: [], hidden: [], isOwn: false };

const textsIn = (value: unknown): readonly string[] => {
  if (value !== undefined && !Array.isArray(value)) throw new TypeError('a list expected');
  return (value ?? []).filter((text: unknown) => typeof text === 'string');
};

function readCard(value: unknown): readonly PlacedCard[] {
  const { id, key, size, config } = docOf(value);
  if (typeof id !== 'string' || typeof key !== 'string' || !id || !key) return [];
  return [
    {
      id,
      key,
      size: HomeWidgetSize.find((name) => name === size) ?? 'medium',
      config: { ...docOf(config) },
    },
  ];
}

/** Throws when it is damaged: what is on the screen then stays. */
export function readHomeLayout(value: unknown): HomeLayout {
  const { hasPrefs, layout } = docOf(value);
  if (hasPrefs !== true || !isDoc(layout)) return usualLayout;
  const { version, widgets, hidden } = layout;
  // The first form held nothing but the settings of the shortcuts.
  if (version == null && !Array.isArray(widgets)) {
    return {
      cards: [{ id: 'w_quick_access', key: 'quick_access', size: 'medium', config: layout }],
      hidden: [],
      isOwn: true,
    };
  }
  if (widgets !== undefined && !Array.isArray(widgets)) throw new TypeError('a list of cards expected');
  return { cards: (widgets ?? []).flatMap(readCard), hidden: textsIn(hidden), isOwn: true };
}

export const layoutDocument = ({ cards, hidden }: HomeLayout): Doc => ({
  version: 2,
  widgets: cards.map(({ id, key, size, config }) => ({ id, key, size, config })),
  // Their order means nothing, and two phones must not differ in it.
  hidden: hidden.toSorted(),
});

/** The copy on this device, which reads like an answer of the server. */
export const layoutCopy = (layout: HomeLayout): Doc => ({ hasPrefs: layout.isOwn, layout: layoutDocument(layout) });
