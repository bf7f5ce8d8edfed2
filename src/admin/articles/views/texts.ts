/*
 * Holds fixed wording for the article views, and for each article status a label, an icon and a
 * colour variant. Every text is a triple in the order Persian, English, Arabic. Nothing is
 * translated here: the settings sheet, for one, spreads its triple into the translator, so the
 * order inside a triple must stay.
 */
import type { TextTriple } from '#core/model/language.ts';
import type { ArticleStatus } from '#core/model/records/article.ts';
import type { StatusChipProps } from '#core/ui/cards/status-chip.tsx';

/**
 * Required makes icon and variant compulsory here, even where the chip itself would accept their
 * absence.
 */
type Look = Required<Pick<StatusChipProps, 'icon' | 'variant'>> & { readonly label: TextTriple };

/**
 * Keyed by the full status type, so a new status without a look fails to compile.
 */
export const statusLooks: Readonly<Record<ArticleStatus, Look>> = {
  draft: { label: ['پیش‌نویس', 'Draft', 'مسودة'], icon: 'edit_note', variant: 'neutral' },
  scheduled: { label: ['زمان‌بندی‌شده', 'Scheduled', 'مجدولة'], icon: 'schedule', variant: 'info' },
  published: { label: ['منتشرشده', 'Published', 'منشورة'], icon: 'public', variant: 'success' },
};

export const settingsText: TextTriple = ['تنظیمات مقاله', 'Article settings', 'إعدادات المقالة'];
export const picturesText: TextTriple = ['تصویرهای مقاله', 'Article images', 'صور المقالة'];
export const assistText: TextTriple = ['دستیار نگارش', 'Writing assistant', 'مساعد الكتابة'];
export const byMachine: TextTriple = ['تولید هوشمند', 'AI generated', 'توليد ذكي'];
export const writeFirst: TextTriple = [
  'اول عنوان و چند خط متن بنویس',
  'Write a title and a few lines first',
  'اكتب عنوانًا وبضعة أسطر أولًا',
];
export const altHelp: TextTriple = [
  'بگو چه نشان می‌دهد؛ برای کسی که نمی‌بیندش و برای گوگل',
  'Describe what it shows, for readers who can’t see it and for Google',
  'صف ما تعرضه، لمن لا يراها ولغوغل',
];
