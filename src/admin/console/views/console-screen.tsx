// The entrance of the console: every tool that the person's role allows.
import { useAtomValue, useSetAtom, useStore } from 'jotai';
import { useEffect, useRef, useState } from 'react';
import { permissionSetProvider } from '#core/auth/index.ts';
import { servicesUsageProvider } from '#core/live/services-layout.ts';
import { normalizePersianText } from '#core/model/search-text.ts';
import { words } from '#core/model/words.ts';
import { pushRoute } from '#core/navigation/index.ts';
import { useIsRtl, useTexts } from '#core/state/language.ts';
import { StatusChip } from '#core/ui/cards/status-chip.tsx';
import { SegmentedFilter } from '#core/ui/fields/segmented-filter.tsx';
import { LoadingSkeleton } from '#core/ui/messages/loading-skeleton.tsx';
import { useIsSheetOpen } from '#core/ui/messages/sheets.ts';
import { EmptyNotice, EmptyStateView } from '#core/ui/messages/state-panels.tsx';
import { SwipeSwitcher } from '#core/ui/motion/switchers.tsx';
import { AppPinnedHeaderPage, type PageSearch } from '#core/ui/pages/pinned-header-page.tsx';
import { tick } from '#core/ui/theme/motion.ts';
import { groupsFor } from '../../common/index.ts';
import { findTools, frequentTools } from '../logic/arrange.ts';
import { attentionProvider, renewAttention } from '../store/attention.ts';
import { FoundTools, FrequentTools, ToolGroups } from './tool-groups.tsx';

/**
 * Shares its space of keys with the groups, so no group may have this key.
 */
const all = 'all';
/**
 * In ms, so the marks are asked for anew every minute and a half.
 */
const renewedEvery = 90_000;

export function ConsoleScreen() {
  const t = useTexts();
  const isRtl = useIsRtl();
  const permissions = useAtomValue(permissionSetProvider);
  const attentions = useAtomValue(attentionProvider);
  const uses = useAtomValue(servicesUsageProvider);
  const recordUse = useSetAtom(servicesUsageProvider);
  const [chosen, setChosen] = useState(all);
  const [search, setSearch] = useState('');
  const searchBox = useSearchKey();
  useRenewal();

  // Already cut down to what the role allows. The chips, the count, the search and the frequent
  // tools below all start from this list.
  const groups = groupsFor(permissions.allows);
  // In the order of the segments, because a swipe steps through this list.
  const keys = [all, ...groups.map(({ key }) => key)];
  // Counts the tools of all groups, not of the chosen one, so the chip in the header stays the
  // same while somebody filters.
  const count = groups.reduce((sum, { tools }) => sum + tools.length, 0);
  const shown = chosen === all ? groups : groups.filter(({ key }) => key === chosen);
  // Simplified in the same way as MarkedName simplifies the names; otherwise a hit could not be
  // found again there to be marked. If nothing is left after that, it counts as no search.
  const query = normalizePersianText(search);
  // Looks through the shown groups alone: with a group chosen, tools of the other groups are not
  // found.
  const found = findTools(shown, query, t);
  // The lists below all open their tools through this one function, so each opening is counted as
  // a use and can bring the tool among the frequent ones. The filter comes only from a tap on a
  // mark.
  const open = (route: string, filter?: string) => {
    tick();
    recordUse(route);
    void pushRoute(route, filter);
  };
  // Beyond either end the key is undefined and the choice stays. With [all, a, b] and b chosen, a
  // step of 1 asks for keys[3] and leaves b. The swipes below turn the sign round for languages
  // written from right to left.
  const step = (by: number) => setChosen(keys[keys.indexOf(chosen) + by] ?? chosen);
  const title = t('مدیریت', 'Admin', 'الإدارة');
  // Has to come before the look at the count: until the permissions are loaded, 0 tools proves
  // nothing, and people could be told wrongly that they have no access. The hooks stand above both
  // early returns, since React needs the same ones in each render.
  if (!permissions.loaded) {
    return (
      <AppPinnedHeaderPage title={title}>
        <LoadingSkeleton padding="none" />
      </AppPinnedHeaderPage>
    );
  }
  if (count === 0) return <NoAccess title={title} />;
  return (
    <AppPinnedHeaderPage
      onSearchChanged={setSearch}
      ref={searchBox}
      searchHint={t('جست‌وجو…', 'Search…', 'بحث…')}
      title={title}
      trailing={<StatusChip label={t(`${count} ابزار`, count === 1 ? '1 tool' : `${count} tools`, `${count} أدوات`)} />}
    >
      <SwipeSwitcher
        enabled={groups.length > 1}
        onSwipeLeft={() => step(isRtl ? -1 : 1)}
        onSwipeRight={() => step(isRtl ? 1 : -1)}
      >
        {groups.length > 1 && (
          <div className="pt-4 pb-16">
            <SegmentedFilter
              expand={false}
              onChanged={setChosen}
              segments={[
                { key: all, label: t(...words.all), icon: 'apps', count },
                ...groups.map(({ key, icon, color, title: name, tools }) => ({
                  key,
                  icon,
                  color,
                  label: t(...name),
                  count: tools.length,
                })),
              ]}
              selectedKey={chosen}
            />
          </div>
        )}
        {query === '' ? (
          <>
            {chosen === all && <FrequentTools onOpen={open} tools={frequentTools(groups, uses)} />}
            <ToolGroups attentions={attentions} groups={shown} onOpen={open} />
          </>
        ) : found.length > 0 ? (
          <FoundTools attentions={attentions} found={found} onOpen={open} query={query} />
        ) : (
          <EmptyNotice title={t('ابزاری پیدا نشد', 'No tools found', 'لم يتم العثور على أدوات')} />
        )}
      </SwipeSwitcher>
    </AppPinnedHeaderPage>
  );
}

function NoAccess({ title }: { title: string }) {
  const t = useTexts();
  return (
    <AppPinnedHeaderPage title={title}>
      <EmptyStateView
        guideLabel={t(...words.howItWorks)}
        icon="admin_panel_settings"
        message={t(
          'هیچ ابزار مدیریتی برای نقش تو فعال نیست.',
          'No management tool is enabled for your role.',
          'لا توجد أداة إدارة مفعّلة لدورك.',
        )}
        onGuide={() => void pushRoute('/app/guide')}
        title={t('دسترسی مدیریتی نداری', 'No admin access', 'لا يوجد وصول إداري')}
      />
    </AppPinnedHeaderPage>
  );
}

/** "/" leads into the search, unless somebody is writing or a sheet lies above. */
function useSearchKey() {
  // Filled by the page that gets this ref. While the skeleton or the notice about missing access
  // is shown it stays null, and the key opens nothing.
  const search = useRef<PageSearch>(null);
  const isCovered = useIsSheetOpen();
  useEffect(() => {
    // Under an open sheet there is no listener at all; the effect runs again as soon as the sheet
    // is gone.
    if (isCovered) return;
    const listen = (event: KeyboardEvent) => {
      // The target can be something other than an element, which has no closest(). Looking upwards
      // also finds an editable region around the element that has the focus.
      const isWriting = event.target instanceof Element && event.target.closest('input, textarea, [contenteditable]');
      if (event.key !== '/' || isWriting) return;
      // Otherwise the slash itself could be typed into the field that opens now.
      event.preventDefault();
      search.current?.openSearch();
    };
    addEventListener('keydown', listen);
    return () => removeEventListener('keydown', listen);
  }, [isCovered]);
  return search;
}

/** The marks stay true while the page is looked at. */
function useRenewal() {
  // The store itself is needed, as the timer reads and writes atoms outside of any render.
  const store = useStore();
  useEffect(() => {
    // A hidden page skips its turn but keeps the timer, so after a return the marks are renewed at
    // the next turn, up to 90 seconds later.
    const timer = setInterval(() => document.visibilityState === 'visible' && renewAttention(store), renewedEvery);
    return () => clearInterval(timer);
  }, [store]);
}
