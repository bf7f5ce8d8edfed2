// What stands around the pages: at the foot of the screen the bottom bar of the root pages.
import { useAtomValue } from 'jotai';
import type { ReactNode } from 'react';
import { goToSection, pageStacksProvider } from '#core/navigation/navigator.ts';
import { homeLocation } from '#core/navigation/page-stack.ts';
import { showAllSections } from './all-sections-sheet.tsx';
import { BottomNavBar } from './bottom-nav-bar.tsx';
import { pinnedSectionsProvider, rootRoutesProvider } from './pinned-sections.ts';

/**
 * Draws the page and, after it, a bar laid absolutely over the foot of the screen. Whether the bar
 * appears is decided from the navigation state and the set of root routes, both read from shared
 * atoms. Its buttons only call the navigator or open the sheet of all sections; nothing is kept
 * here.
 */
export function TabShell({ children }: { children: ReactNode }) {
  return (
    <>
      {children}
      <BottomArea />
    </>
  );
}

function BottomArea() {
  const { section, above, sections } = useAtomValue(pageStacksProvider);
  const pinned = useAtomValue(pinnedSectionsProvider);
  const roots = useAtomValue(rootRoutesProvider);
  // A page above the sections hides the bar, and so does a section whose stack is absent or empty,
  // or one that is no root route.
  if (above.length > 0 || !sections[section]?.length || !roots.has(section)) return null;
  return (
    <div className="absolute inset-x-16 bottom-0 flex items-center pb-safe-12">
      <BottomNavBar
        homeSelected={section === homeLocation}
        pinnedSections={pinned}
        currentRootLocation={section}
        onHome={() => goToSection(homeLocation)}
        onSection={({ route }) => goToSection(route)}
        onMore={showAllSections}
      />
    </div>
  );
}
