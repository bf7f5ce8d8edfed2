// Every section that the person may open: the most used first, then all. Edited, the sheet arranges them and chooses
// those of the bottom bar.
import { useAtomValue, useSetAtom } from 'jotai';
import { useState } from 'react';
import { Button } from 'react-aria-components/Button';
import { permissionSetProvider } from '#core/auth/index.ts';
import {
  type AppSection,
  appSectionCatalogue,
  choosePinnedSections,
  orderedAllowedSections,
} from '#core/live/sections.ts';
import {
  resetServicesLayout,
  servicesLayout,
  servicesLayoutProvider,
  servicesUsageProvider,
} from '#core/live/services-layout.ts';
import { words } from '#core/model/words.ts';
import { goToRoute } from '#core/navigation/index.ts';
import { tr, useTexts } from '#core/state/language.ts';
import { AppButton } from '#core/ui/buttons/app-button.tsx';
import { Icon, type IconName } from '#core/ui/icons/icon.tsx';
import { showConfirmSheet } from '#core/ui/messages/confirm-sheet.tsx';
import { LoadingSkeleton } from '#core/ui/messages/loading-skeleton.tsx';
import { AppSheetFrame } from '#core/ui/messages/sheet-frame.tsx';
import { showAppSheet, useCloseSheet } from '#core/ui/messages/sheets.ts';
import { showFailureToast } from '#core/ui/messages/toast.tsx';
import type { Arrangement } from '../logic/arrangement.ts';
import { frequentlyUsed } from '../logic/frequently-used.ts';
import { ArrangingGrid } from './arranging-grid.tsx';
import { SectionLabel, ServiceGrid } from './service-tile.tsx';

/**
 * Hands over a function that makes the element, so `ServicesSheet` gets its hooks and state inside
 * the shown sheet and not in the caller.
 */
export const showServicesSheet = () => showAppSheet(() => <ServicesSheet />);

/** The heights of the sheet's body: half the screen at first, nearly all of it once the person reads on. */
const tall = 'calc(var(--visual-viewport-height) * 0.92 - 2rem)';
/**
 * The floor of 20rem keeps small screens usable, and the outer `min` keeps half from ever
 * exceeding `tall`. With 16px to the rem, a height of 800px gives max(320, 400) = 400px under a
 * `tall` of 704px; 500px gives the floor, 320px; at 360px `tall` is only 299.2px and wins over the
 * floor.
 */
const half = `min(${tall}, max(20rem, var(--visual-viewport-height) * 0.5))`;

/** Four tiles share the width of a phone: they grow with large text only a little. */
const narrowGrowth = 'capped-growth [--text-label-small:min(0.6875rem,3.8vw,16px)]';

/**
 * Shows the sections in one of three states: a skeleton while the layout has neither value nor
 * error, the arranging grid while editing, otherwise the two grids and the rows below them. The
 * frame is told not to scroll, because the inner box scrolls itself and needs its own scroll event
 * to grow.
 */
function ServicesSheet() {
  const t = useTexts();
  const close = useCloseSheet();
  const permissions = useAtomValue(permissionSetProvider);
  // The snapshot itself is read beside the derived `layout` because only it tells whether a layout
  // has arrived or failed. After a failure without a value the grids still appear, arranged by
  // `layout`, while Edit stays disabled.
  const known = useAtomValue(servicesLayout.provider);
  const layout = useAtomValue(servicesLayoutProvider);
  const uses = useAtomValue(servicesUsageProvider);
  // Writes to the same atom that `uses` reads, so what is recorded here decides the frequently
  // used row.
  const recordUse = useSetAtom(servicesUsageProvider);
  const [isEditing, setEditing] = useState(false);
  // Nothing sets this back to false: after the first scroll the sheet stays tall until it is
  // closed. Editing makes it tall by itself, so someone who edits and presses Done without having
  // scrolled returns to the half height.
  const [isTall, setTall] = useState(false);

  // Built from the present language on each render and used twice, for the grids and for the
  // pinned sections of the arranging grid. Both must get the same catalogue, permissions and
  // layout, or the bar could show a section that the grid below lacks.
  const catalogue = appSectionCatalogue(t);
  // `allows` is passed on by itself, detached from the permission set, so it has to work without
  // `this`.
  const sections = orderedAllowedSections(catalogue, permissions.allows, layout);
  // Closes the sheet before the route changes. The profile and admin rows call this directly, so
  // opening them is not counted as a use.
  const open = (route: string) => {
    close();
    goToRoute(route);
  };
  // The way in from both grids. It records the route before leaving; a tile opened from the full
  // grid therefore counts just as much towards the frequently used row as one opened from that
  // row.
  const openSection = ({ route }: AppSection) => {
    recordUse(route);
    open(route);
  };
  // Drives the height and the hint at the lower edge together, so that the hint fades exactly when
  // the sheet grows.
  const isHalfOpen = !isTall && !isEditing;
  return (
    <AppSheetFrame label={t('خدمات', 'Services', 'الخدمات')} scrollable={false}>
      <div
        className={`${narrowGrowth} -mx-20 -mb-16 touch-pan-y overflow-y-auto overscroll-contain px-20 transition-[height] duration-220 ease-out-cubic`}
        data-sheet-body=""
        onScroll={() => setTall(true)}
        style={{ height: isHalfOpen ? half : tall }}
      >
        <Header
          canEdit={known.value !== undefined}
          isEditing={isEditing}
          onDone={() => setEditing(false)}
          onEdit={() => setEditing(true)}
        />
        {!known.value && !known.error ? (
          <LoadingSkeleton blocks={1} padding="none" rowsPerBlock={4} />
        ) : isEditing ? (
          <ArrangingGrid
            bar={choosePinnedSections(catalogue, permissions.allows, layout)}
            onArranged={save}
            sections={sections}
          />
        ) : (
          <>
            <SectionLabel>{t('پرکاربرد', 'Frequently used', 'الأكثر استخدامًا')}</SectionLabel>
            <ServiceGrid onOpen={openSection} sections={frequentlyUsed(sections, uses)} />
            <hr className="my-8 border-divider" />
            <SectionLabel>{t('همه‌ی خدمات', 'All services', 'كل الخدمات')}</SectionLabel>
            <ServiceGrid onOpen={openSection} sections={sections} />
            <div className="pt-12">
              <LinkRow
                icon="settings"
                label={t('پروفایل و تنظیمات', 'Profile and settings', 'الملف الشخصي والإعدادات')}
                onPress={() => open('/app/profile')}
              />
              {permissions.isRoot && (
                <LinkRow
                  icon="admin_panel_settings"
                  label={t('مدیریت', 'Admin', 'الإدارة')}
                  onPress={() => open('/app/admin')}
                />
              )}
            </div>
          </>
        )}
        <div className="h-24" />
        <MoreBelow isShown={isHalfOpen} />
      </div>
    </AppSheetFrame>
  );
}

/**
 * Stores a finished arrangement. The callback ignores the layout that was there before, so `bar`
 * and `order` must both be complete; a part left out would be lost rather than kept. Nothing is
 * put back here on failure, the person only sees a toast.
 */
async function save({ bar, order }: Arrangement) {
  if (!(await servicesLayout.change(() => ({ order, nav: bar }))).ok) showFailureToast();
}

async function reset() {
  // The texts come from `tr` because this runs on a press, outside rendering, where the hook
  // `useTexts` may not be called.
  const confirmed = await showConfirmSheet({
    title: tr('بازگشت به چیدمان پیش‌فرض؟', 'Reset to default layout?', 'العودة إلى التخطيط الافتراضي؟'),
    message: tr(
      'همه‌ی تغییرات چیدمان صفحه‌ی خدمات حذف می‌شود.',
      'All your services layout changes will be removed.',
      'ستتم إزالة جميع تغييرات تخطيط الخدمات.',
    ),
    confirmLabel: tr(...words.reset),
    cancelLabel: tr(...words.cancel),
  });
  // The reset runs only after a yes. Cancelling ends quietly, and the toast is kept for a
  // confirmed reset that failed.
  if (confirmed && !(await resetServicesLayout()).ok) showFailureToast();
}

interface HeaderProps {
  /**
   * True once the stored layout is known, so nobody arranges, and then saves, on top of a layout
   * that has not arrived.
   */
  canEdit: boolean;
  isEditing: boolean;
  onEdit: () => void;
  onDone: () => void;
}

/**
 * Keeps no state: `ServicesSheet` owns the editing flag and hands down both ways to change it.
 * Reset appears only while editing and does not end it; only Done does.
 */
function Header({ canEdit, isEditing, onEdit, onDone }: HeaderProps) {
  const t = useTexts();
  return (
    <div className="pb-4">
      <div className="flex min-h-44 flex-wrap items-center gap-8">
        <Icon className="text-primary" name="grid_view" size={22} />
        <h2 className="grow text-title">{t('خدمات', 'Services', 'الخدمات')}</h2>
        {isEditing ? (
          <span className="flex shrink-0 gap-8">
            <AppButton label={t(...words.reset)} onPress={reset} size="sm" variant="ghost" />
            <AppButton icon="check" label={t('تمام', 'Done', 'تم')} onPress={onDone} size="sm" />
          </span>
        ) : (
          <AppButton
            disabled={!canEdit}
            icon="edit"
            label={t(...words.edit)}
            onPress={onEdit}
            size="sm"
            variant="ghost"
          />
        )}
      </div>
      {isEditing && (
        <p className="flex items-center gap-8 text-caption text-text-secondary">
          <Icon name="touch_app" size={18} />
          {t(
            'برای جابه‌جایی نگه دارید؛ برای گذاشتن در نوار پایین، روی ردیف بالا رها کنید',
            'Hold to reorder; drop on the top row to put it on the bottom bar',
            'اضغط مطولًا لإعادة الترتيب؛ أفلِت على الصف العلوي لوضعه في الشريط السفلي',
          )}
        </p>
      )}
    </div>
  );
}

/** What is no section of the app. */
function LinkRow({ icon, label, onPress }: { icon: IconName; label: string; onPress: () => void }) {
  // The label grows to fill the row, which pushes the chevron to the far end in either writing
  // direction.
  return (
    <Button
      className="flex w-full items-center gap-12 rounded-12 px-4 py-12 text-body font-bold data-pressed:bg-surface-muted"
      onPress={onPress}
    >
      <Icon className="text-icon" name={icon} size={22} />
      <span className="grow text-start">{label}</span>
      <Icon className="text-icon-muted" name="chevron_right" size={20} />
    </Button>
  );
}

/** Hides the cut edge of the half-open sheet and says that there is more. */
function MoreBelow({ isShown }: { isShown: boolean }) {
  // Stays mounted and changes only its opacity, so that it can fade. The negative top margin
  // equals the height, 56 against 56, so it lies over the content and adds no length to the
  // scroll, and it lets touches through to the tiles beneath.
  const t = useTexts();
  return (
    <div
      className={`pointer-events-none sticky -inset-x-20 bottom-0 -mx-20 -mt-56 grid h-56 place-items-center bg-linear-to-t from-surface to-transparent transition-opacity duration-200 ${isShown ? '' : 'opacity-0'}`}
    >
      <span aria-label={t('برای دیدن بقیه، بالا بکش', 'Swipe up to see more', 'اسحب للأعلى لرؤية المزيد')} role="img">
        <Icon className="animate-bounce text-icon-muted" name="keyboard_double_arrow_down" size={22} />
      </span>
    </div>
  );
}
