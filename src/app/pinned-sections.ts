// Which sections stand on the bottom bar, and so which pages are roots without a way back.
import { atom } from 'jotai';
import { permissionSetProvider } from '#core/auth/index.ts';
import { appSectionCatalogue, choosePinnedSections } from '#core/live/sections.ts';
import { servicesLayoutProvider } from '#core/live/services-layout.ts';
import { homeLocation } from '#core/navigation/page-stack.ts';
import { textsProvider } from '#core/state/language.ts';

export const pinnedSectionsProvider = atom((get) =>
  choosePinnedSections(
    appSectionCatalogue(get(textsProvider)),
    get(permissionSetProvider).allows,
    get(servicesLayoutProvider),
  ),
);

export const rootRoutesProvider = atom(
  (get): ReadonlySet<string> => new Set([homeLocation, ...get(pinnedSectionsProvider).map(({ route }) => route)]),
);
