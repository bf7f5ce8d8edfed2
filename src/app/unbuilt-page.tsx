// Says plainly that a page is still to come.
import { appSectionCatalogue } from '#core/live/sections.ts';
import type { Texts } from '#core/model/language.ts';
import { usePage } from '#core/navigation/page.tsx';
import { useTexts } from '#core/state/language.ts';
import { EmptyStateView } from '#core/ui/messages/state-panels.tsx';
import { PageTopBar } from '#core/ui/pages/page-top-bar.tsx';

/** Pages outside the sections, by the beginning of their path. */
const namesOf = (t: Texts): Readonly<Record<string, string>> => ({
  '/invite': t('دعوت‌نامه', 'Invitation', 'دعوة'),
  '/unit-invite': t('دعوت به واحد', 'Unit invitation', 'دعوة إلى وحدة'),
  '/app/home/customize': t('چیدمان خانه', 'Home layout', 'تخطيط الرئيسية'),
  '/app/home/quick-access': t('دسترسی سریع', 'Quick access', 'الوصول السريع'),
  '/app/eshterak/karnameh': t('کارنامه', 'Report card', 'بطاقة الأداء'),
  '/app/feedback': t('بازخوردهای من', 'My feedback', 'ملاحظاتي'),
  '/app/sms': t('پیامک بانکی', 'Bank SMS', 'رسائل البنك'),
  '/app/bank-sms': t('پیامک بانکی', 'Bank SMS', 'رسائل البنك'),
  '/app/notification': t('اعلان‌ها', 'Notifications', 'الإشعارات'),
  '/app/announcements': t('اطلاعیه‌ها', 'Announcements', 'الإعلانات'),
  '/app/financial': t('پروفایل مالی', 'Financial profile', 'الملف المالي'),
  '/app/device-permissions': t('دسترسی‌های دستگاه', 'Device permissions', 'أذونات الجهاز'),
  '/app/conversation': t('گفتگو', 'Conversation', 'المحادثة'),
  '/app/assistant': t('دستیار', 'Assistant', 'المساعد'),
  '/app/admin': t('کنسول مدیریت', 'Admin console', 'لوحة الإدارة'),
});

export function UnbuiltPage() {
  const t = useTexts();
  const { path } = usePage();
  const section = appSectionCatalogue(t).findLast(({ route }) => path === route || path.startsWith(`${route}/`));
  const name = Object.entries(namesOf(t)).find(([start]) => path.startsWith(start))?.[1];
  return (
    <div className="flex h-full flex-col">
      <PageTopBar padded />
      <div className="min-h-0 grow">
        <EmptyStateView
          icon="construction"
          title={name ?? section?.title ?? path}
          message={t('این بخش هنوز ساخته نشده است.', 'This part is not built yet.', 'هذا القسم لم يُبنَ بعد.')}
        />
      </div>
    </div>
  );
}
