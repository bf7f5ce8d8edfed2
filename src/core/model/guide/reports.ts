/*
 * Describes the two views of the reports, one that tells a period as a story and one with the
 * charts of a single month, and how to export the month. The two entries under terms become dashed
 * lines with a bold name. The problem explains why an expense may be absent: it is excluded by its
 * own setting, or it was a transfer.
 */
import type { GuideTopic } from './topic.ts';

/**
 * The rule that transfers are no spending is also stated in the tip of the transactions topic, so
 * the two texts must change together. File formats such as “excel” are named only in words, which
 * makes that entry the one way for matches to find them here.
 */
export const reports: GuideTopic = {
  title: ['گزارش‌ها', 'Reports', 'التقارير'],
  summary: [
    'پولت کجا رفت، چه ماند و نسبت به قبل چطور بود.',
    'Where your money went, what was left, and how it compares.',
    'أين ذهب مالك وما بقي منه وكيف يقارن بما سبق.',
  ],
  words: 'نمودار گزارش ماهانه خروجی اکسل pdf excel chart report export رسم تقرير شهري تصدير',
  sections: [
    {
      title: ['دو نگاه', 'Two views', 'نظرتان'],
      blocks: [
        {
          terms: [
            [
              ['روایت', 'Story', 'الحكاية'],
              [
                'یک بازه را برایت تعریف می‌کند: خرج‌های بزرگ، عادت‌ها و قدم بعدی.',
                'Tells you a period: big expenses, habits and what to do next.',
                'يروي لك فترة: المصاريف الكبيرة والعادات والخطوة التالية.',
              ],
            ],
            [
              ['جزئیات', 'Details', 'التفاصيل'],
              [
                'نمودار و عددهای یک ماه؛ روی هر بخش بزن تا تراکنش‌هایش را ببینی.',
                'Charts and figures of one month; tap a part to see its transactions.',
                'رسوم وأرقام شهر واحد؛ اضغط على أي جزء لترى معاملاته.',
              ],
            ],
          ],
        },
        {
          tip: [
            'با «خروجی گزارش» از منوی «بیشتر»، گزارش ماه را نگه‌دار یا بفرست.',
            'Use “Export report” under “More” to keep the month or send it.',
            'استخدم «تصدير التقرير» من «المزيد» لحفظ تقرير الشهر أو إرساله.',
          ],
        },
      ],
    },
  ],
  problems: [
    {
      question: ['چرا یک خرج در گزارش نیست؟', 'Why is an expense missing here?', 'لماذا لا يظهر مصروف هنا؟'],
      answer: [
        'تراکنش را باز کن و در «گزینه‌های پیشرفته»، «لحاظ در گزارش‌ها» را ببین. انتقال بین حساب‌های خودت هم خرج نیست.',
        'Open it and look at “Include in reports” under “Advanced options”. Transfers between your own accounts are no spending either.',
        'افتح المعاملة وراجع «التضمين في التقارير» ضمن «خيارات متقدمة». والتحويل بين حساباتك ليس إنفاقًا.',
      ],
    },
  ],
};
