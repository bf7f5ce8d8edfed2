// The cards of home that stand on the phone's first screen, each summed up by its own feature.
import { type Atom, atom, type Getter } from 'jotai';
import { firstFetchProvider } from '#core/live/first-fetch.ts';
import { type CardGlance, type GlanceRecord, glanceRecord } from '#core/model/glance.ts';
import { hideBalanceProvider } from '#core/money/index.ts';
import { type GlanceOf, registeredFeatures } from '#core/navigation/index.ts';
import { resumed } from '#core/platform/phone.ts';
import { textsProvider } from '#core/state/language.ts';
import { type GlanceCard, loadGlanceCards } from '#features/home/index.ts';
import { placedProvider } from './placed.ts';

interface Sources {
  readonly cards: Atom<readonly GlanceCard[] | undefined>;
  /** By the kind of card. */
  readonly glances: ReadonlyMap<string, GlanceOf>;
}

async function loadSources(): Promise<Sources> {
  const kinds = registeredFeatures().flatMap(({ homeCards = [] }) => homeCards);
  const [cards, ...glances] = await Promise.all([
    loadGlanceCards(),
    ...kinds.flatMap(({ key, glance }) => (glance ? [glance().then((tell) => [key, tell] as const)] : [])),
  ]);
  return { cards, glances: new Map(glances) };
}

const sourcesProvider = atom<Sources | undefined>(undefined);
sourcesProvider.onMount = (set) => {
  const load = () =>
    void loadSources().then(
      (sources) => {
        stop();
        set(sources);
      },
      // Without the network their code may be missing; the app's next return tries again.
      () => {},
    );
  const stop = resumed.listen(load);
  load();
  return stop;
};

/** Undefined while it is not known what stands on home. */
export const glanceCardsProvider = atom((get) => {
  const sources = get(sourcesProvider);
  return sources && get(sources.cards);
});

/** Undefined while it is being read; null for a card that has nothing to tell. */
function glanceOfCard(get: Getter, { card }: GlanceCard): CardGlance | null | undefined {
  const sources = get(sourcesProvider);
  if (!sources) return;
  try {
    return sources.glances.get(card.key)!(get, card);
  } catch (error) {
    // A card that fails leaves the others alone.
    reportError(new Error(`glance ${card.key}/${card.id}`, { cause: error }));
    return null;
  }
}

/** As the phone is told it. */
export interface ToldGlances {
  readonly v: 1;
  /** The amounts are covered already. */
  readonly hidden: boolean;
  /** By the id of the card. */
  readonly items: Readonly<Record<string, GlanceRecord>>;
}

/** Undefined while one of them is being read: what the phone shows until then is better than nothing. */
export function toldGlancesOf(get: Getter, ids: readonly string[]): ToldGlances | undefined {
  const cards = get(glanceCardsProvider);
  if (!cards || get(firstFetchProvider) !== 'done') return;
  const items: Record<string, GlanceRecord> = {};
  for (const shown of cards) {
    const { id, key } = shown.card;
    if (!ids.includes(id)) continue;
    const glance = glanceOfCard(get, shown);
    if (glance === undefined) return;
    // A card with nothing to tell still has its name.
    const unfilled = { title: get(textsProvider)(...shown.kind.title), section: 'home' };
    items[id] = glanceRecord(id, key, glance ?? unfilled);
  }
  return { v: 1, hidden: get(hideBalanceProvider), items };
}

/** Only of the cards that stand there: nothing else leaves the app. */
export const toldGlancesProvider = atom((get) => {
  const ids = get(placedProvider).flatMap(({ instanceId }) => instanceId ?? []);
  return toldGlancesOf(get, ids);
});
