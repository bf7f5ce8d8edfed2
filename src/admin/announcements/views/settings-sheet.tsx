// What belongs to an announcement besides its words. Each change is in the draft at once.
import { useAtomValue } from 'jotai';
import { rolesProvider } from '#admin/people/index.ts';
import { announcementTypes } from '#core/model/announcements.ts';
import { localizedDigits } from '#core/model/format.ts';
import type { Announcement } from '#core/model/records/announcement.ts';
import { words } from '#core/model/words.ts';
import { useLanguage, useTexts } from '#core/state/language.ts';
import { AppTextField } from '#core/ui/fields/app-text-field.tsx';
import { ChoiceChip } from '#core/ui/fields/choice-chip.tsx';
import { DateField } from '#core/ui/fields/date-field.tsx';
import { SwitchRow } from '#core/ui/fields/switch-row.tsx';
import { AppSheetFrame } from '#core/ui/messages/sheet-frame.tsx';
import { NotificationPreview } from './notification-preview.tsx';
import { settingsText } from './texts.ts';

/** So long the text of a notification may be, and so long it is read in full. */
const [longest, comfortable] = [600, 300];

export interface SettingsSheetProps {
  announcement: Announcement;
  /**
   * Takes just the fields that change; the caller merges them and passes the new announcement back
   * in.
   */
  change: (changes: Partial<Announcement>) => void;
}

/**
 * Keeps no state of its own. Every control shows what stands in `announcement` and reports through
 * `change`, so chips, switch and preview move only when the caller hands down the changed
 * announcement.
 */
export function SettingsSheet({ announcement, change }: SettingsSheetProps) {
  const { type, roleId, pinned, summary } = announcement;
  const t = useTexts();
  const language = useLanguage();
  // Until the roles arrive the list is empty, and "All users" is the one recipient on offer.
  const { value: roles = [] } = useAtomValue(rolesProvider);
  // The entry with a null id stands for no role. Selection compares `roleId === id`, so an
  // announcement whose roleId is null marks this chip, and pressing it writes null back.
  const audiences = [{ id: null, name: t('همه‌ی کاربران', 'All users', 'جميع المستخدمين') }, ...roles];
  // Counts code points, not UTF-16 units: "👍" counts as 1, where its `length` is 2. The field cuts
  // its input the same way, so the cut cannot split such a character. Passing 300 blocks nothing:
  // 420 characters are kept and read 420/300, while a text of 650 is cut to its first 600. An
  // emptied field gives an empty string, not null.
  const length = Array.from(summary ?? '').length;
  return (
    <AppSheetFrame title={t(...settingsText)}>
      <div className="flex flex-col gap-14">
        <Choices title={t(...words.type)}>
          {Object.entries(announcementTypes).map(([key, name]) => (
            <ChoiceChip key={key} label={t(...name)} onPress={() => change({ type: key })} selected={type === key} />
          ))}
        </Choices>
        <Choices title={t('گیرندگان', 'Recipients', 'المستلمون')}>
          {audiences.map(({ id, name }) => (
            <ChoiceChip key={id} label={name} onPress={() => change({ roleId: id })} selected={roleId === id} />
          ))}
        </Choices>
        <SwitchRow
          onChanged={(value) => change({ pinned: value })}
          subtitle={t(
            'اطلاعیه‌های سنجاق‌شده همیشه اول فهرست کاربران دیده می‌شوند.',
            'Pinned announcements always appear first in users’ lists.',
            'تظهر الإعلانات المثبتة دائمًا في أعلى قائمة المستخدمين.',
          )}
          title={t('سنجاق در بالای فهرست', 'Pin to top', 'تثبيت في الأعلى')}
          value={pinned}
        />
        <Expiry announcement={announcement} change={change} />
        <AppTextField
          helperText={`${t(
            'خالی بگذار تا از ابتدای متن ساخته شود.',
            'Leave empty to use the start of the text.',
            'اتركه فارغًا ليُؤخذ من بداية النص.',
          )} ${localizedDigits(`${length}/${comfortable}`, language)}`}
          label={t('متن کوتاه اعلان', 'Notification text', 'نص الإشعار القصير')}
          maxLines={3}
          onChanged={(text) => change({ summary: Array.from(text).slice(0, longest).join('') })}
          value={summary ?? ''}
        />
        <NotificationPreview announcement={announcement} />
      </div>
    </AppSheetFrame>
  );
}

const Choices = ({ title, children }: { title: string; children: React.ReactNode }) => (
  <div>
    <h3 className="pb-8 text-label text-text-secondary">{title}</h3>
    <div className="flex flex-wrap gap-8">{children}</div>
  </div>
);

/**
 * Turns the picked day into its last second in the phone's own time zone, then stores it in UTC.
 * At UTC+3:30, 1 March becomes 23:59:59 local and is stored as 20:29:59.000Z. `setHours` changes
 * the date it is called on and returns milliseconds, hence the new Date around it. Clearing stores
 * null, which the field shows as its "Never" hint.
 */
function Expiry({ announcement: { expiresAt }, change }: SettingsSheetProps) {
  const t = useTexts();
  return (
    <DateField
      hint={t('بدون انقضا', 'Never', 'بلا انتهاء')}
      label={t('تاریخ انقضا', 'Expires', 'تاريخ الانتهاء')}
      // It is seen for the whole of its last day.
      onChanged={(day) => change({ expiresAt: new Date(day.setHours(23, 59, 59, 0)).toISOString() })}
      onClear={() => change({ expiresAt: null })}
      value={expiresAt ? new Date(expiresAt) : null}
    />
  );
}
