// How people come to know the app. Only "other" comes with words of the person's own.
import type { Texts } from '#core/model/language.ts';
import type { IconName } from '#core/ui/icons/icon.tsx';

/**
 * An answer as the views show it, with its label already in one language.
 */
export interface SourceOption {
  /**
   * Stays the same in each language, unlike the label, so it is the part to store or compare.
   */
  readonly key: string;
  readonly icon: IconName;
  readonly label: string;
}

/**
 * A function and not a constant, because the labels depend on t; calling it again after a change
 * of language gives new labels under the same keys. The order is that of the array, with the
 * catch-all 'other' at the end.
 */
export const acquisitionSources = (t: Texts): readonly SourceOption[] => [
  { key: 'google', icon: 'travel_explore', label: t('جست‌وجوی گوگل', 'Google search', 'بحث جوجل') },
  { key: 'instagram', icon: 'photo_camera', label: t('اینستاگرام', 'Instagram', 'إنستغرام') },
  { key: 'telegram', icon: 'send', label: t('تلگرام', 'Telegram', 'تيليغرام') },
  { key: 'video', icon: 'play_circle', label: t('یوتیوب یا آپارات', 'YouTube or Aparat', 'يوتيوب أو أبارات') },
  {
    key: 'friend',
    icon: 'group',
    label: t('معرفیِ دوست یا خانواده', 'A friend or family member', 'صديق أو أحد أفراد العائلة'),
  },
  {
    key: 'store',
    icon: 'storefront',
    label: t('فروشگاهِ برنامه‌ها (بازار و…)', 'An app store (Bazaar, …)', 'متجر تطبيقات (بازار، …)'),
  },
  { key: 'ads', icon: 'campaign', label: t('تبلیغات', 'Advertising', 'إعلانات') },
  {
    key: 'web',
    icon: 'article',
    label: t('سایت، مقاله یا وبلاگ', 'A website, article or blog', 'موقع أو مقال أو مدوّنة'),
  },
  { key: 'other', icon: 'more_horiz', label: t('جای دیگری', 'Somewhere else', 'مكان آخر') },
];
