/*
 * Wordings for the notification views, each a function of t so that the language is chosen at the
 * moment of rendering, not at import.
 */
import type { Texts } from '#core/model/language.ts';

export const notificationsTitle = (t: Texts) => t('اعلان‌ها', 'Notifications', 'الإشعارات');
export const settingsTitle = (t: Texts) => t('مدیریت اعلان‌ها', 'Notification settings', 'إدارة الإشعارات');
export const alwaysListedText = (t: Texts) =>
  t('همیشه در لیست ثبت می‌شود', 'Always recorded in the list', 'تُسجَّل دائمًا في القائمة');
export const stopCampaignsText = (t: Texts) =>
  t('دیگه از این پیام‌ها نفرست', 'Don’t send me these again', 'لا ترسل لي هذه الرسائل مجددًا');
