/*
 * Teaches the basics of transactions: recording one, then finding, editing and selecting them.
 * These are two sections, and sectionText formats one section at a time. The problems cover taking
 * back a deletion and adding a photo of a receipt, and their questions are searched along with the
 * titles. Unlike the other topics here, this one takes its title from the shared words, so a
 * change there also changes the heading and what the search finds by it.
 */
import { words } from '../words.ts';
import type { GuideTopic } from './topic.ts';

/**
 * The shared title must hold three texts in the order Persian, English, Arabic, as TextTriple is
 * spread into t and the search joins all of them. The Persian query for “receipt photo”, which a
 * test expects to lead here, matches through the question about receipts, since words does not
 * list either term. Keep both in that question when rewording it. The tip on transfers states the
 * same rule as the answer in the reports topic.
 */
export const transactions: GuideTopic = {
  title: words.transactions,
  summary: [
    'ثبت، پیدا کردن و اصلاح خرج و درآمد.',
    'Record, find and correct what you spend and earn.',
    'سجّل مصروفك ودخلك واعثر عليه وصححه.',
  ],
  words: 'خرج هزینه درآمد خرید انتقال کارت به کارت ثبت expense income spend transfer مصروف دخل شراء تحويل',
  sections: [
    {
      title: ['ثبت تراکنش', 'Recording one', 'تسجيل معاملة'],
      blocks: [
        {
          steps: [
            [
              'دکمه‌ی + را بزن و بگو «هزینه»، «درآمد» یا «انتقال» است.',
              'Tap + and say whether it is an “Expense”, “Income” or a “Transfer”.',
              'اضغط + وحدد هل هي «مصروف» أم «دخل» أم «تحويل».',
            ],
            [
              'مبلغ و عنوان را بنویس. وارنو دسته را پیشنهاد می‌دهد و می‌توانی عوضش کنی.',
              'Enter amount and title. Varnu suggests the category, and you can change it.',
              'اكتب المبلغ والعنوان. يقترح وارنو الفئة ويمكنك تغييرها.',
            ],
            ['حساب را انتخاب کن و «ذخیره» را بزن.', 'Choose the account and tap “Save”.', 'اختر الحساب واضغط «حفظ».'],
          ],
        },
        {
          tip: [
            'جابه‌جایی پول بین حساب‌های خودت «انتقال» است و خرج حساب نمی‌شود.',
            'Money moved between your own accounts is a “Transfer” and does not count as spending.',
            'نقل المال بين حساباتك «تحويل» ولا يُحسب مصروفًا.',
          ],
        },
      ],
    },
    {
      title: ['پیدا کردن و مرتب کردن', 'Finding and tidying up', 'البحث والترتيب'],
      blocks: [
        {
          points: [
            [
              'با جست‌وجو و «فیلترها» دنبال عنوان، مبلغ، دسته یا حساب بگرد.',
              'Search, or use “Filters”, by title, amount, category or account.',
              'ابحث أو استخدم «عوامل التصفية» حسب العنوان أو المبلغ أو الفئة أو الحساب.',
            ],
            [
              'روی تراکنش بزن تا ویرایشش کنی؛ انگشتت را نگه دار تا چند تا را با هم انتخاب کنی.',
              'Tap a transaction to edit it; hold it to choose several at once.',
              'اضغط على معاملة لتعديلها، واضغط مطولًا لاختيار عدة معاملات.',
            ],
          ],
        },
      ],
    },
  ],
  problems: [
    {
      question: ['تراکنشی را اشتباهی حذف کردم', 'I deleted one by mistake', 'حذفت معاملة بالخطأ'],
      answer: [
        'چند لحظه فرصت داری: در پیامی که پایین می‌آید، آن را برگردان.',
        'You have a few moments: take it back in the message that appears.',
        'لديك لحظات: استرجعها من الرسالة التي تظهر.',
      ],
    },
    {
      question: ['عکس رسید را کجا بگذارم؟', 'Where do I add a photo of the receipt?', 'أين أضيف صورة الإيصال؟'],
      answer: [
        'در فرم تراکنش، «گزینه‌های پیشرفته» را باز کن و «افزودن عکس رسید» را بزن.',
        'In the form of the transaction, open “Advanced options” and tap “Add receipt photo”.',
        'في نموذج المعاملة افتح «خيارات متقدمة» واضغط «إضافة صورة إيصال».',
      ],
    },
  ],
};
