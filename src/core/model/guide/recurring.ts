/*
 * Shows how to set up a payment or income that repeats, and points to the suggestions at the top
 * of the page. The third step depends on the choice made in the second: it applies only to entries
 * that ask for confirmation, not to automatic ones.
 */
import type { GuideTopic } from './topic.ts';

/**
 * matches accepts a word inside a longer one, so the Arabic for “rent” is also found in the
 * summary, where it carries the article. Without problems, matches falls back to an empty list.
 */
export const recurring: GuideTopic = {
  title: ['تراکنش‌های تکرارشونده', 'Recurring transactions', 'المعاملات المتكررة'],
  summary: [
    'اجاره، حقوق و اشتراک‌ها؛ یک بار بساز، هر بار ثبت می‌شود.',
    'Rent, salary, subscriptions: set up once, recorded each time.',
    'الإيجار والراتب والاشتراكات: أعدّها مرة لتُسجَّل كل مرة.',
  ],
  words: 'اجاره حقوق اشتراک قبض ماهانه تکراری rent salary subscription bill monthly إيجار راتب اشتراك فاتورة',
  sections: [
    {
      title: ['ساختن یکی', 'Setting one up', 'إنشاء واحدة'],
      blocks: [
        {
          steps: [
            [
              'دکمه‌ی + را بزن؛ عنوان، مبلغ و «تناوب» را بنویس.',
              'Tap + and enter title, amount and how often it “Repeats”.',
              'اضغط + واكتب العنوان والمبلغ و«التكرار».',
            ],
            [
              'انتخاب کن «ثبت خودکار» باشد یا «با تأیید من».',
              'Choose “Auto”, or “Confirm first” to be asked each time.',
              'اختر «تسجيل تلقائي» أو «بتأكيدي».',
            ],
            [
              'اگر با تأیید است، هر بار «پرداخت شد» یا «واریز شد» را بزن.',
              'If you are asked, tap “Paid” or “Received” each time.',
              'إن كانت بتأكيدك فاضغط كل مرة «تم الدفع» أو «تم الاستلام».',
            ],
          ],
        },
        {
          tip: [
            'بالای صفحه، پرداخت‌هایی که در تراکنش‌هایت تکرار شده‌اند پیشنهاد می‌شوند.',
            'At the top you find payments that repeat among your transactions.',
            'في الأعلى تجد دفعات تتكرر في معاملاتك.',
          ],
        },
      ],
    },
  ],
};
