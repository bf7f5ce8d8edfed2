// What floats at the foot of a page: its own action, and on the root pages the bottom bar beside it.
import { useAtom, useAtomValue, useSetAtom } from 'jotai';
import { useEffect } from 'react';
import { permissionSetProvider } from '#core/auth/index.ts';
import { servicesUsageProvider } from '#core/live/services-layout.ts';
import { bottomBarHiddenProvider } from '#core/navigation/bottom-bar.ts';
import { currentPageProvider, goToSection, pageStacksProvider } from '#core/navigation/navigator.ts';
import { homeLocation } from '#core/navigation/page-stack.ts';
import { useTexts } from '#core/state/language.ts';
import { type FabConfig, PageActionButton, pageActionRegistryProvider } from '#core/ui/buttons/page-action-button.tsx';
import homeIcons from '#core/ui/icons/home-icons.ts';
import { addIcons } from '#core/ui/icons/icon.tsx';
import { keepClear } from '#core/ui/messages/keep-clear.ts';
import { showServicesSheet } from '#features/services/index.ts';
import { openTransactionForm } from '#features/transactions/index.ts';
import { BottomNavBar } from './bottom-nav-bar.tsx';
import { pinnedSectionsProvider, rootRoutesProvider } from './pinned-sections.ts';

addIcons(homeIcons);

/** Five places share the width of a phone: they grow with large text only a little. */
const narrowGrowth = 'capped-growth [--text-label-small:min(0.6875rem,max(11px,3.2vw),13px)]';

export function BottomArea() {
  const { section, above } = useAtomValue(pageStacksProvider);
  const path = useAtomValue(currentPageProvider)?.path ?? '';
  const pinned = useAtomValue(pinnedSectionsProvider);
  const hasBar = useAtomValue(rootRoutesProvider).has(section) && above.length === 0;
  const own = useAtomValue(pageActionRegistryProvider).get(path);
  const usual = useNewTransaction();
  const recordUse = useSetAtom(servicesUsageProvider);
  const [hidden, setHidden] = useAtom(bottomBarHiddenProvider);
  // biome-ignore lint/correctness/useExhaustiveDependencies: each page begins with it in sight
  useEffect(() => setHidden(false), [path, setHidden]);

  const action = own ?? (hasBar ? usual : undefined);
  if (!action && !hasBar) return null;
  return (
    // A screen reader's cursor scrolls the page, too: what is out of sight stays in reach, and comes back once it is reached.
    // biome-ignore lint/a11y/noStaticElementInteractions: see above
    <div
      ref={keepClear}
      data-page-action=""
      data-away={hidden || undefined}
      onFocus={() => setHidden(false)}
      className={`${narrowGrowth} pointer-events-none absolute inset-x-16 bottom-0 flex items-center gap-8 pb-safe-12 transition-[translate,opacity] duration-220 ease-out *:pointer-events-auto ${
        hasBar ? 'mx-auto max-w-560' : ''
      } ${hidden ? 'translate-y-[140%] opacity-0' : ''}`}
    >
      {action && <PageActionButton key={path} config={action} />}
      {hasBar && (
        <BottomNavBar
          homeSelected={section === homeLocation}
          pinnedSections={pinned}
          currentRootLocation={section}
          onHome={() => goToSection(homeLocation)}
          onSection={({ route }) => {
            recordUse(route);
            goToSection(route);
          }}
          onMore={showServicesSheet}
        />
      )}
    </div>
  );
}

/** What the button does on root pages that do not say otherwise. */
function useNewTransaction(): FabConfig | undefined {
  const t = useTexts();
  const label = t('تراکنش جدید', 'New transaction', 'معاملة جديدة');
  const mayCreate = useAtomValue(permissionSetProvider).allows('transaction_create');
  return mayCreate ? { primary: { icon: 'add', label, onPress: () => openTransactionForm() } } : undefined;
}
