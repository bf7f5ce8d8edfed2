/*
 * Holds the wording of the writing assistant, each entry in the order Persian, English, Arabic.
 * The order matters because callers spread a triple straight into the text function, as in
 * t(...assistText). The tables are records over enum types, so a value added to an enum fails the
 * type check until it is worded here; the reasons for absence leave out 'ready', which needs none.
 */
import type {
  AnnouncementAssistAvailability,
  AnnouncementAssistKind,
  AnnouncementLength,
  AnnouncementTone,
} from '#core/model/enums/staff.ts';
import type { TextTriple } from '#core/model/language.ts';

/**
 * The keys are the kinds that also steer placesFor in the suggestion card, so a new kind needs a
 * look there too: unless handled, it replaces the text or the selection.
 */
export const kinds: Readonly<Record<AnnouncementAssistKind, TextTriple>> = {
  draft: ['نوشتن از موضوع', 'Write from a topic', 'كتابة من موضوع'],
  rewrite: ['تغییر لحن', 'Change tone', 'تغيير النبرة'],
  polish: ['ویرایش نگارشی', 'Proofread', 'تدقيق لغوي'],
  expand: ['کامل‌تر کن', 'Expand', 'توسيع'],
  shorten: ['کوتاه‌تر کن', 'Shorten', 'اختصار'],
  title: ['پیشنهاد عنوان', 'Suggest titles', 'اقتراح عناوين'],
  summary: ['متن اعلان', 'Notification text', 'نص الإشعار'],
};

export const tones: Readonly<Record<AnnouncementTone, TextTriple>> = {
  neutral: ['روشن و خنثی', 'Neutral', 'محايدة'],
  formal: ['رسمی', 'Formal', 'رسمية'],
  friendly: ['صمیمی', 'Friendly', 'ودّية'],
  engaging: ['پرانرژی', 'Engaging', 'حماسية'],
  serious: ['جدی', 'Serious', 'جادّة'],
};

export const lengths: Readonly<Record<AnnouncementLength, TextTriple>> = {
  short: ['کوتاه', 'Short', 'قصير'],
  medium: ['متوسط', 'Medium', 'متوسط'],
  long: ['مفصل', 'Detailed', 'مفصّل'],
};

/** Why there is no help. */
export const absences: Readonly<Record<Exclude<AnnouncementAssistAvailability, 'ready'>, TextTriple>> = {
  disabled: [
    'دستیار هوشمند اطلاعیه‌ها را مدیر خاموش کرده است.',
    'The announcement assistant has been turned off by an administrator.',
    'أوقف المسؤول مساعد الإعلانات الذكي.',
  ],
  notConfigured: [
    'هنوز هیچ مدل هوش مصنوعی برای اطلاعیه‌ها تنظیم نشده است.',
    'No AI model is configured for announcements yet.',
    'لم يُضبط أي نموذج ذكاء اصطناعي للإعلانات بعد.',
  ],
  unknown: [
    'دستیار هوشمند الان در دسترس نیست؛ ویرایشگر بدون آن کامل کار می‌کند.',
    'The smart assistant isn’t available right now; the editor works fully without it.',
    'المساعد الذكي غير متاح الآن؛ يعمل المحرر بالكامل بدونه.',
  ],
};

export const assistText: TextTriple = ['دستیار هوشمند نگارش', 'Smart writing assistant', 'مساعد الكتابة الذكي'];
/**
 * The editor screen takes a different settingsText from the texts.ts one folder up, so check the
 * import path before changing either.
 */
export const settingsText: TextTriple = ['تنظیمات هوش مصنوعی', 'AI settings', 'إعدادات الذكاء الاصطناعي'];
