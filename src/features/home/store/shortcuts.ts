// The sections to which a card of shortcuts can lead this person.
import { atom } from 'jotai';
import { permissionSetProvider } from '#core/auth/index.ts';
import { isAssistantOffProvider } from '#core/live/assistant-status.ts';
import { type AppSection, appSectionCatalogue } from '#core/live/sections.ts';
import { serviceCategoryColors } from '#core/model/enums.ts';
import { textsProvider } from '#core/state/language.ts';
import type { IconName } from '#core/ui/icons/icon.tsx';
import type { Shortcut } from '../logic/shortcuts.ts';

/**
 * The permission is left out of the type because the choices below are already filtered by it, so
 * whoever draws a shortcut has nothing left to check. The icon is declared anew to narrow it to a
 * known icon name.
 */
export interface SectionShortcut extends Shortcut, Omit<AppSection, 'icon' | 'permission'> {
  readonly icon: IconName;
  /** Opens in the place of what is shown, like every section; the others lie above it. */
  readonly isSection: boolean;
}

/** These come first, in this order. */
const first = [
  '/app/transactions',
  '/app/dong',
  '/app/reports',
  '/app/budgets',
  '/app/chek',
  '/app/calendar',
  '/app/payroll',
  '/app/buildings',
  '/app/price-board',
  '/app/categories',
  '/app/aghsat',
  '/app/hadaf',
  '/app/reminders',
];
/**
 * The first nine, from transactions to the price board. The remaining four of the list lead the
 * order too but do not count as usual, so moving an entry across the ninth place changes both.
 */
const usual = first.slice(0, 9);

/**
 * A route outside the list gets 13, the length of the list, and so sorts behind the listed ones.
 * The bare -1 of indexOf would put it in front of them. Sorting is stable, so unlisted sections
 * keep the order of the catalogue among themselves.
 */
const placeOf = ({ route }: AppSection) => (first.includes(route) ? first.indexOf(route) : first.length);

export const shortcutChoicesProvider = atom((get): readonly SectionShortcut[] => {
  const t = get(textsProvider);
  const { loaded, allows } = get(permissionSetProvider);
  // Until the permissions have loaded everything may be opened, so the list can shrink once they
  // arrive but does not start out empty.
  const mayOpen = (permission: string) => !loaded || allows(permission);
  const sections = appSectionCatalogue(t)
    .filter(({ permission }) => !permission || mayOpen(permission))
    .toSorted((one, other) => placeOf(one) - placeOf(other));
  const assistant: SectionShortcut = {
    route: '/app/assistant/chat',
    icon: 'auto_awesome',
    color: '#5B6CF9',
    darkColor: serviceCategoryColors.reports,
    title: t('دستیار مالی', 'Assistant', 'المساعد المالي'),
    isUsual: true,
    isSection: false,
  };
  // The order is fixed: the assistant if it may be shown, then the sorted sections, then three
  // entries that need no permission.
  return [
    // As long as nobody said otherwise: the others would move under the finger when it comes.
    ...(mayOpen('assistant_chat') && !get(isAssistantOffProvider) ? [assistant] : []),
    ...sections.map((section) => ({ ...section, isUsual: usual.includes(section.route), isSection: true })),
    {
      route: '/app/notifications',
      icon: 'notifications_none',
      color: '#F79009',
      darkColor: serviceCategoryColors.calendar,
      title: t('اعلان‌ها', 'Notifications', 'الإشعارات'),
      isUsual: false,
      isSection: false,
    },
    {
      route: '/app/announcements',
      icon: 'campaign',
      color: '#7A5AF8',
      darkColor: serviceCategoryColors.social,
      title: t('اطلاعیه‌ها', 'Announcements', 'الإعلانات'),
      shortTitle: t('اطلاعیه‌ها', 'News', 'الإعلانات'),
      isUsual: false,
      isSection: false,
    },
    {
      route: '/app/guide',
      icon: 'menu_book',
      color: '#16B364',
      darkColor: serviceCategoryColors.support,
      title: t('راهنما', 'Guide', 'الدليل'),
      isUsual: false,
      isSection: false,
    },
  ];
});
