// The tour of the reports, on the tab with the figures of a month.

import { shown, told } from '#core/live/tour-steps.ts';
import type { TourBuilder } from '#core/navigation/index.ts';

/**
 * Builds the tour of the reports page: the route to open and its three steps, in the order they
 * are told. Choosing the month comes first because the breakdown after it follows that month.
 * Texts are triples in Persian, English and Arabic, so a new step needs its words in that same
 * order.
 */
export const reportsTour: TourBuilder = async () => ({
  route: '/app/reports?tab=details',
  steps: [
    shown(
      'reports.period',
      'calendar_month',
      ['اول ماه را انتخاب کن', 'Choose the month first', 'اختر الشهر أولًا'],
      ['بقیه‌ی صفحه از همین ماه می‌گوید.', 'The rest of the page tells of it.', 'بقية الصفحة تتحدث عنه.'],
    ),
    shown(
      'reports.breakdown',
      'donut_large',
      ['دسته به دسته', 'Category by category', 'فئة بفئة'],
      [
        'روی هر کدام بزن تا تراکنش‌هایش را ببینی.',
        'Tap one to see its transactions.',
        'اضغط على أي فئة لترى معاملاتها.',
      ],
    ),
    told(
      'download',
      ['خروجی گزارش', 'Export report', 'تصدير التقرير'],
      [
        'در منوی بالای صفحه؛ برای نگه داشتن یا فرستادن.',
        'In the menu at the top, to keep the month or send it.',
        'في القائمة أعلى الصفحة، لحفظ التقرير أو إرساله.',
      ],
    ),
  ],
});
