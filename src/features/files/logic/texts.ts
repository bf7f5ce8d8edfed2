// How photos are spoken of, by what they belong to.
import type { TextTriple } from '#core/model/language.ts';
import { type PhotoSubject, photoSubjects } from '#core/model/photo-subjects.ts';
import { words } from '#core/model/words.ts';

/**
 * Each text is a triple in the order Persian, English, Arabic, which callers spread into `tr`; a
 * changed order would show the wrong language.
 */
export interface ReceiptTexts {
  readonly title: TextTriple;
  readonly add: TextTriple;
  /** The button that puts a photo to a record which is still being entered. */
  readonly attach: TextTriple;
  readonly beforeSaving: TextTriple;
  /**
   * Speaks of a single photo, while `beforeSaving` speaks of them all.
   */
  readonly waitsForSaving: TextTriple;
  /**
   * The wording promises an undo for a few seconds, so it has to change if that does.
   */
  readonly deleteQuestion: TextTriple;
  readonly deleted: TextTriple;
}

/**
 * Shared by payments and general records. `Pick` makes the compiler ask for exactly these three,
 * and the sets that spread them must supply the rest.
 */
const photo: Pick<ReceiptTexts, 'attach' | 'deleteQuestion' | 'deleted'> = {
  attach: words.add,
  deleteQuestion: [
    'این تصویر حذف شود؟ تا چند ثانیه بعد از حذف می‌توانی برش گردانی.',
    'Delete this photo? You can undo it for a few seconds.',
    'حذف هذه الصورة؟ يمكنك التراجع خلال بضع ثوانٍ.',
  ],
  deleted: ['تصویر حذف شد', 'Photo deleted', 'تم حذف الصورة'],
};

/**
 * The spread stands first, so a text written below it would win over the shared one.
 */
const ofPayment: ReceiptTexts = {
  ...photo,
  title: ['رسیدهای این پرداخت', 'Receipts for this payment', 'إيصالات هذه الدفعة'],
  add: ['افزودن عکس رسید', 'Add receipt photo', 'إضافة صورة إيصال'],
  beforeSaving: [
    'عکس‌ها بعد از ثبت پرداخت آپلود می‌شوند.',
    'Photos upload after the payment is saved.',
    'تُرفع الصور بعد حفظ الدفعة.',
  ],
  waitsForSaving: [
    'هنوز آپلود نشده؛ با ثبت پرداخت آپلود می‌شود',
    'Not uploaded yet; it will upload when the payment is saved',
    'لم تُرفع بعد؛ ستُرفع عند حفظ الدفعة',
  ],
};

/**
 * Names no kind of record, so the same words fit different subjects.
 */
const ofRecord: ReceiptTexts = {
  ...photo,
  title: ['مدارک و رسیدها', 'Documents & receipts', 'المستندات والإيصالات'],
  add: ['افزودن تصویر مدرک', 'Add document photo', 'إضافة صورة مستند'],
  beforeSaving: ['تصویرها پس از ذخیره آپلود می‌شوند.', 'Photos are uploaded after you save.', 'تُرفع الصور بعد الحفظ.'],
  waitsForSaving: [
    'هنوز آپلود نشده؛ با ذخیره آپلود می‌شود',
    'Not uploaded yet; it will upload when you save',
    'لم تُرفع بعد؛ ستُرفع عند الحفظ',
  ],
};

/**
 * The keys are what `words` in `photoSubjects` refers to. `satisfies` checks that every set is
 * complete yet keeps the exact keys, so a lookup by a key that is not here fails to compile.
 * Transactions spread nothing: all seven of their texts are their own.
 */
const texts = {
  transaction: {
    title: ['رسیدها', 'Receipts', 'الإيصالات'],
    add: ['افزودن تصویر رسید', 'Add receipt image', 'إضافة صورة إيصال'],
    attach: ['افزودن به تراکنش', 'Attach to transaction', 'إرفاق بالمعاملة'],
    beforeSaving: [
      'تصویرها پس از ذخیره‌ی تراکنش آپلود می‌شوند.',
      'Images are uploaded after the transaction is saved.',
      'تُرفع الصور بعد حفظ العملية.',
    ],
    waitsForSaving: [
      'هنوز آپلود نشده؛ با ذخیره‌ی تراکنش آپلود می‌شود',
      'Not uploaded yet; uploads when you save',
      'لم يُرفع بعد؛ سيُرفع عند حفظ المعاملة',
    ],
    deleteQuestion: [
      'این رسید حذف شود؟ تا چند ثانیه بعد از حذف می‌توانی برش گردانی.',
      'Delete this receipt? You can undo it for a few seconds afterwards.',
      'هل تريد حذف هذا الإيصال؟ يمكنك التراجع لبضع ثوانٍ بعد الحذف.',
    ],
    deleted: ['رسید حذف شد', 'Receipt deleted', 'تم حذف الإيصال'],
  },
  record: ofRecord,
  payment: ofPayment,
} satisfies Readonly<Record<string, ReceiptTexts>>;

/**
 * Goes by way of the subject's `words`, so several subjects can share one set, and a new subject
 * needs no texts of its own if it names an existing key.
 */
export const receiptTextsOf = (subject: PhotoSubject): ReceiptTexts => texts[photoSubjects[subject].words];
