// The cards on home that can also stand on the phone's first screen.
import { atom } from 'jotai';
import type { HomeCard, PlacedCard } from '#core/navigation/index.ts';
import { arrangedCardsProvider } from './cards.ts';
import { allKindsProvider, kindsProvider } from './kinds.ts';
import { homeLayout } from './layout.ts';

export interface GlanceCard {
  readonly card: PlacedCard;
  readonly kind: HomeCard;
}

/** Undefined while it is not known what stands on home. */
export const glanceCardsProvider = atom((get): readonly GlanceCard[] | undefined => {
  const { value, error } = get(homeLayout.provider);
  if (!get(allKindsProvider) || (!value && !error)) return;
  const kinds = get(kindsProvider);
  return get(arrangedCardsProvider)
    .map((card) => ({ card, kind: kinds.get(card.key)! }))
    .filter(({ kind }) => kind.glance);
});
