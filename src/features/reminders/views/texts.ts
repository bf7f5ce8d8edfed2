/*
 * Holds the wording of the reminder views in Persian, English and Arabic. Each text is a function
 * of t and not a ready string, so the language is chosen at the call and a view that renders again
 * after a change of language gets the new one.
 */
import type { Texts } from '#core/model/language.ts';
import { words } from '#core/model/words.ts';
import { showToast } from '#core/ui/messages/toast.tsx';

export const remindersTitle = (t: Texts) => t('یادآورها', 'Reminders', 'التذكيرات');
export const addDailyText = (t: Texts) => t('افزودن یادآوری روزانه', 'Add daily reminder', 'إضافة تذكير يومي');
export const addDatedText = (t: Texts) => t('افزودن یادآوری تاریخ‌دار', 'Add dated reminder', 'إضافة تذكير مؤرَّخ');
export const editText = (t: Texts) => t('ویرایش یادآور', 'Edit reminder', 'تعديل التذكير');
export const deletedText = (t: Texts) => t('یادآور حذف شد', 'Reminder deleted', 'تم حذف التذكير');
/**
 * Spreads a shared triple from words, so the three languages must stand there in the order t takes
 * them.
 */
export const titleLabel = (t: Texts) => t(...words.title);
export const timeLabel = (t: Texts) => t('ساعت', 'Time', 'الوقت');
export const activeLabel = (t: Texts) => t('فعال', 'Active', 'نشط');

/**
 * Shows the message itself, unlike the others here, which only return text.
 */
export const saySaved = (t: Texts) => showToast({ kind: 'success', title: t('ذخیره شد', 'Saved', 'تم الحفظ') });
