/*
 * Keeps labels as triples in the order Persian, English, Arabic; a view spreads one into `t`, as
 * the settings sheet does with `settingsText` for its title.
 */
import type { TextTriple } from '#core/model/language.ts';

export const publishedText: TextTriple = ['منتشرشده', 'Published', 'منشور'];
export const draftText: TextTriple = ['پیش‌نویس', 'Draft', 'مسودة'];
export const publishText: TextTriple = ['انتشار', 'Publish', 'نشر'];
export const takeBackText: TextTriple = ['لغو انتشار', 'Unpublish', 'إلغاء النشر'];
export const applyText: TextTriple = ['اعمال تغییرات', 'Apply changes', 'تطبيق التغييرات'];
export const settingsText: TextTriple = ['تنظیمات اطلاعیه', 'Announcement settings', 'إعدادات الإعلان'];
