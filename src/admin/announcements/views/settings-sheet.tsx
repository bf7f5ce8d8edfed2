// What belongs to an announcement besides its words. Each change is in the draft at once.
import { useAtomValue } from 'jotai';
import { rolesProvider } from '#admin/people/index.ts';
import { localizedDigits } from '#core/model/format.ts';
import { formatJalaliDateLong } from '#core/model/jalali.ts';
import type { TextTriple } from '#core/model/language.ts';
import type { Announcement } from '#core/model/records/announcement.ts';
import { useLanguage, useTexts } from '#core/state/language.ts';
import { IconActionButton } from '#core/ui/buttons/icon-label-button.tsx';
import { AppCard } from '#core/ui/cards/app-card.tsx';
import { AppTextField } from '#core/ui/fields/app-text-field.tsx';
import { ChoiceChip } from '#core/ui/fields/choice-chip.tsx';
import { showJalaliDatePicker } from '#core/ui/fields/jalali-date-picker.tsx';
import { SwitchRow } from '#core/ui/fields/switch-row.tsx';
import { Icon } from '#core/ui/icons/icon.tsx';
import { AppSheetFrame } from '#core/ui/messages/overlays.tsx';
import { NotificationPreview } from './notification-preview.tsx';
import { settingsText } from './texts.ts';

const types: Readonly<Record<string, TextTriple>> = {
  info: ['اطلاع‌رسانی', 'Info', 'معلومة'],
  success: ['موفقیت', 'Success', 'نجاح'],
  warning: ['هشدار', 'Warning', 'تحذير'],
  error: ['بحرانی', 'Critical', 'حرج'],
};

/** So long the text of a notification may be, and so long it is read in full. */
const [longest, comfortable] = [600, 300];

export interface SettingsSheetProps {
  announcement: Announcement;
  change: (changes: Partial<Announcement>) => void;
}

export function SettingsSheet({ announcement, change }: SettingsSheetProps) {
  const { type, roleId, pinned, summary } = announcement;
  const t = useTexts();
  const language = useLanguage();
  const { value: roles = [] } = useAtomValue(rolesProvider);
  const audiences = [{ id: null, name: t('همه‌ی کاربران', 'All users', 'جميع المستخدمين') }, ...roles];
  const length = Array.from(summary ?? '').length;
  return (
    <AppSheetFrame title={t(...settingsText)}>
      <div className="flex flex-col gap-14">
        <Choices title={t('نوع', 'Type', 'النوع')}>
          {Object.entries(types).map(([key, name]) => (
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
            "Pinned announcements always appear first in users' lists.",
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

function Expiry({ announcement: { expiresAt }, change }: SettingsSheetProps) {
  const t = useTexts();
  const language = useLanguage();
  const choose = async () => {
    const day = await showJalaliDatePicker(expiresAt ? new Date(expiresAt) : undefined);
    // It is seen for the whole of its last day.
    if (day) change({ expiresAt: new Date(day.setHours(23, 59, 59, 0)).toISOString() });
  };
  return (
    <AppCard onPress={() => void choose()} padding="flex items-center gap-10 px-14 py-10" raised={false} variant="soft">
      <Icon className="text-icon-muted" name="event_busy" />
      <div className="grow">
        <p className="text-caption text-text-muted">{t('تاریخ انقضا', 'Expires', 'تاريخ الانتهاء')}</p>
        <p className="font-semibold">
          {expiresAt ? formatJalaliDateLong(expiresAt, language) : t('بدون انقضا', 'Never', 'بلا انتهاء')}
        </p>
      </div>
      {expiresAt && (
        <IconActionButton
          icon="close"
          label={t('حذف تاریخ انقضا', 'Remove expiry', 'إزالة تاريخ الانتهاء')}
          onPress={() => change({ expiresAt: null })}
        />
      )}
    </AppCard>
  );
}
