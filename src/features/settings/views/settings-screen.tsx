// The person's own page: who they are on top, below it everything that can be set up, and a search through it.
import { useAtomValue } from 'jotai';
import { Suspense, useState } from 'react';
import { appEnvironmentProvider } from '#core/state/environment.ts';
import { useTexts } from '#core/state/language.ts';
import { GroupedListCard } from '#core/ui/lists/grouped-list-card.tsx';
import { SkeletonBar } from '#core/ui/messages/loading-skeleton.tsx';
import { guideToolbarAction } from '#core/ui/pages/header-actions.tsx';
import { AppPinnedHeaderPage } from '#core/ui/pages/pinned-header-page.tsx';
import { TourTarget } from '#core/ui/pages/tour-target.tsx';
import { ReportCardEntryCard } from '#features/report-card/index.ts';
import { ProfileWallet } from '#features/wallet/index.ts';
import { findRows } from '../logic/search.ts';
import { type SettingsSection, useSettingsSections } from './catalogue.tsx';
import { ProfileHeader } from './profile-header.tsx';
import { SettingsRowTile } from './settings-row-tile.tsx';

/**
 * One list serves both uses of the page: without a query it shows all sections below the profile,
 * and with one the same sections shrink to the rows that match.
 */
export function SettingsScreen() {
  const t = useTexts();
  const [query, setQuery] = useState('');
  // Spaces alone do not count as a search, so they leave the full page standing. findRows receives
  // the query as typed, not trimmed.
  const isSearching = query.trim() !== '';
  const all = useSettingsSections();
  // A search puts the matching rows into a copy of the section and leaves the original untouched,
  // so clearing the query brings everything back. Sections left without rows are dropped, or their
  // headings would stand over nothing: with 2, 0 and 1 matches in three sections, two are shown.
  // Only when none is left does the message about no match appear.
  const found = all
    .map((section) => (isSearching ? { ...section, rows: findRows(section.rows, query) } : section))
    .filter(({ rows }) => rows.length > 0);
  // Profile, wallet, report card and version line make way during a search, so the matches stand
  // at the top. Wallet and report card each have their own Suspense, so a slow one holds back
  // neither the other nor the settings; the heights of their placeholders should follow the cards
  // when those change.
  return (
    <AppPinnedHeaderPage
      actions={[guideToolbarAction(t, 'profile-security')]}
      maxVisibleActions={2}
      onSearchChanged={setQuery}
      searchHint={t('جست‌وجو در تنظیمات', 'Search settings', 'البحث في الإعدادات')}
      title={t('پروفایل', 'Profile', 'الملف الشخصي')}
    >
      {!isSearching && (
        <>
          <ProfileHeader />
          <Suspense fallback={<ComingCard height={128} />}>
            <ProfileWallet />
          </Suspense>
          <Suspense fallback={<ComingCard height={96} />}>
            <div className="pt-16">
              <ReportCardEntryCard />
            </div>
          </Suspense>
        </>
      )}
      {found.map((section) => (
        <Section key={section.id} section={section} />
      ))}
      {found.length === 0 && (
        <p className="py-40 text-center text-body text-text-muted" role="status">
          {t('تنظیمی با این نام پیدا نشد', 'No setting matches that', 'لا يوجد إعداد بهذا الاسم')}
        </p>
      )}
      {!isSearching && <VersionLine />}
    </AppPinnedHeaderPage>
  );
}

/** Keeps the room, so that the settings below do not move away from under a finger. */
const ComingCard = ({ height }: { height: number }) => (
  <div className="pt-16">
    <SkeletonBar height={height} radius={20} />
  </div>
);

/**
 * A section may have no title, and then it gets no heading. Each row is wrapped in a TourTarget
 * with its own tourKey, so a tour can point at a single setting; the row's id serves as the key,
 * which must be unique within the section.
 */
const Section = ({ section: { title, rows } }: { section: SettingsSection }) => (
  <section className="pt-24">
    {title && <h2 className="px-12 pb-8 font-bold text-label text-text-muted">{title}</h2>}
    <GroupedListCard>
      {rows.map((row) => (
        <TourTarget key={row.id} stepKey={row.tourKey}>
          <SettingsRowTile row={row} />
        </TourTarget>
      ))}
    </GroupedListCard>
  </section>
);

/**
 * The name is translated, but version and flavor are the same in each language. The bdi keeps them
 * together as one run, so in a right-to-left line the “v”, the number and the flavor do not change
 * places with the name.
 */
function VersionLine() {
  const t = useTexts();
  const { appVersion, flavor } = useAtomValue(appEnvironmentProvider);
  return (
    <p className="pt-20 pb-8 text-center text-label-medium text-text-muted">
      {t('وارنو', 'VARNU', 'وارنو')}{' '}
      <bdi>
        v{appVersion} • {flavor}
      </bdi>
    </p>
  );
}
