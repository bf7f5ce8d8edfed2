// Why the store refused a call. The errors cross from the worker to the page by their names.
import { ExplainedError } from '#core/model/explained-error.ts';
import type { Texts } from '#core/model/language.ts';

/**
 * Each reason holds a function instead of a finished text, so the language is chosen when the
 * error is shown, not when it is thrown.
 */
const reasons = {
  /** Nothing of the change was written. */
  full: (t: Texts) =>
    t(
      'حافظه‌ی دستگاه پر است؛ چیزی ذخیره نشد. کمی جا باز کن و دوباره تلاش کن.',
      'The device’s storage is full, so nothing was saved. Free some space and try again.',
      'ذاكرة الجهاز ممتلئة؛ لم يُحفظ شيء. حرّر بعض المساحة وحاول مرة أخرى.',
    ),
  damaged: (t: Texts) =>
    t(
      'فایل داده‌های برنامه آسیب دیده بود و از نو ساخته شد؛ دوباره تلاش کن.',
      'The app’s data file was damaged and has been rebuilt. Please try again.',
      'كان ملف بيانات التطبيق تالفًا وأُعيد إنشاؤه. حاول مرة أخرى.',
    ),
  elsewhere: (t: Texts) =>
    t(
      'برنامه در برگه‌ی دیگری باز است؛ اینجا چیزی ذخیره نشد.',
      'The app is open in another tab, so nothing was saved here.',
      'التطبيق مفتوح في علامة تبويب أخرى؛ لم يُحفظ شيء هنا.',
    ),
  unavailable: (t: Texts) =>
    t(
      'حافظه‌ی برنامه در این مرورگر باز نشد.',
      'The app’s storage could not be opened in this browser.',
      'تعذّر فتح ذاكرة التطبيق في هذا المتصفح.',
    ),
  signedOut: (t: Texts) => t('نیاز به ورود مجدد است.', 'You need to sign in again.', 'يجب تسجيل الدخول مرة أخرى.'),
} as const;

/**
 * Taken from the table above, so a new reason cannot be used before it has its texts, and
 * `explain` finds an entry for each.
 */
export type StoreRefusal = keyof typeof reasons;

export class StoreError extends ExplainedError {
  /**
   * Written out as a literal, so it stays the same when a build shortens class names.
   */
  override readonly name = 'StoreError';
  readonly reason: StoreRefusal;

  /**
   * The message is for logs: 'full' with the detail 'x' ends in "full (x)", while an empty detail
   * adds no brackets.
   */
  constructor(reason: StoreRefusal, detail = '') {
    super(`the local store refused a call: ${reason}${detail && ` (${detail})`}`);
    this.reason = reason;
  }

  /**
   * An arrow function keeps its `this` when it is handed on alone. The detail is left out of what
   * the person reads.
   */
  explain = (t: Texts) => reasons[this.reason](t);
}
