// All announcements of the office, the newest first.
import { useAtomValue } from 'jotai';
import { RecordsPage, type StaffRecords } from '#admin/common/index.ts';
import { openBroadcast } from '#admin/messages/index.ts';
import { permissionSetProvider } from '#core/auth/index.ts';
import { excerptOf, isExpired, isPublished } from '#core/model/announcements.ts';
import { Announcement } from '#core/model/records/announcement.ts';
import { words } from '#core/model/words.ts';
import { pushRoute } from '#core/navigation/index.ts';
import { now } from '#core/platform/phone.ts';
import { useTexts } from '#core/state/language.ts';
import { IconTile } from '#core/ui/cards/icon-tile.tsx';
import type { StatusChipProps } from '#core/ui/cards/status-chip.tsx';
import { announcementTone } from '#core/ui/text/announcement-text.tsx';
import { table } from '../store/announcements.ts';
import { settingsText } from './assist/texts.ts';
import { openModels } from './models/open-models.tsx';
import { askToPublish, unpublish } from './publishing.tsx';
import { draftText, publishedText, publishText, takeBackText } from './texts.ts';

/**
 * Describes announcements to the shared records page. It stands outside the component, so the page
 * gets the same object on each render; whatever depends on language comes in through t or as a
 * triple.
 */
const announcements: StaffRecords<Announcement> = {
  path: 'admin/announcement',
  right: 'announcement',
  table,
  record: Announcement,
  // The chips keep this order: state, expiry, pin. Expiry is looked at only for published ones, so
  // a draft whose end has passed shows just "Draft". A title of blanks counts as none and gets the
  // word for untitled.
  row: (announcement, t) => {
    const { title, type, pinned } = announcement;
    const isOut = isPublished(announcement);
    const chips: readonly (StatusChipProps | false)[] = [
      isOut ? { label: t(...publishedText), variant: 'success' } : { label: t(...draftText) },
      isOut &&
        isExpired(announcement, now()) && {
          label: t('منقضی', 'Expired', 'منتهي'),
          variant: 'warning',
          icon: 'event_busy',
        },
      pinned && { label: t('سنجاق‌شده', 'Pinned', 'مثبّت'), icon: 'push_pin' },
    ];
    // The two invisible characters around the excerpt belong together: U+2068 opens a stretch that
    // takes its direction from its own first strong letter, and U+2069 closes it. Keep or remove
    // them as a pair.
    return {
      face: { view: <IconTile icon="campaign" size={36} tone={announcementTone(type)} /> },
      title: title.trim() || t(...words.untitled),
      // Its full stop stands at the end of the words also where the console speaks another language.
      detail: `\u2068${excerptOf(announcement)}\u2069`,
      chips: chips.filter((chip) => chip !== false),
    };
  },
  empty: {
    icon: 'campaign',
    title: ['اطلاعیه‌ای نیست', 'No announcements', 'لا توجد إعلانات'],
    message: [
      'هنوز اطلاعیه‌ای ساخته نشده؛ با دکمه‌ی + اولین اطلاعیه را بساز.',
      'No announcements yet; create the first one with the + button.',
      'لا توجد إعلانات بعد؛ أنشئ أول إعلان بزر +.',
    ],
  },
  deleting: { done: ['اطلاعیه حذف شد', 'Announcement deleted', 'تم حذف الإعلان'] },
};

/**
 * The id 'new' takes the same route as a real one; the editor screen reads it as an announcement
 * that is not stored yet.
 */
const open = (id: string) => void pushRoute(`/app/admin/announcements/${id}`);

export function ListScreen() {
  const t = useTexts();
  const { allows } = useAtomValue(permissionSetProvider);
  // Without the right to publish a row has no actions; otherwise it has exactly one, the opposite
  // of its present state. A published announcement that has expired still offers "take back", as
  // only isPublished is asked.
  const actions = (announcement: Announcement) => {
    if (!allows('announcement_publish')) return [];
    return isPublished(announcement)
      ? [
          {
            key: 'takeBack',
            label: t(...takeBackText),
            icon: 'pause',
            color: 'warning',
            run: () => unpublish(announcement),
          } as const,
        ]
      : [
          {
            key: 'publish',
            label: t(...publishText),
            icon: 'send',
            color: 'primary',
            // No second argument is passed here, unlike in the editor, where MainButton hands over
            // a function that saves the open text before publishing. In the list there is no open
            // text to save.
            run: () => askToPublish(announcement),
          } as const,
        ];
  };
  // Each tool hangs on its own right, apart from the right to publish, so a user may see both, one
  // or none. The false entries are filtered out where the list is handed to the page.
  const tools = [
    allows('notification_announce') && {
      icon: 'send' as const,
      label: t('اعلان سریع', 'Quick broadcast', 'بث سريع'),
      onPress: () => void openBroadcast(),
    },
    allows('announcement_ai_setting') && {
      icon: 'auto_awesome' as const,
      label: t(...settingsText),
      // Opens the same model settings that helpWith opens when the assistant's sheet answers
      // 'settings'.
      onPress: () => void openModels(),
    },
  ];
  return (
    <RecordsPage
      actions={actions}
      add={{ label: ['اطلاعیه‌ی جدید', 'New announcement', 'إعلان جديد'], run: () => open('new') }}
      onPress={({ id }) => open(id)}
      query={{ sort: '-createdAt' }}
      records={announcements}
      tools={tools.filter((tool) => tool !== false)}
    />
  );
}
