// The tour of the sync centre.

import { shown, told } from '#core/live/tour-steps.ts';
import type { TourBuilder } from '#core/navigation/index.ts';

/**
 * The feature's index passes start in, but this builder takes no argument: route and steps are the
 * same wherever the tour begins. Each text is a triple in the order Persian, English, Arabic, and
 * that order has to be kept. The two shown steps put an id before their icon; the closing told
 * step has none.
 */
export const syncCentreTour: TourBuilder = async () => ({
  route: '/app/sync-center',
  steps: [
    shown(
      'sync.status',
      'wifi',
      ['وضعیت اتصال', 'Connection', 'الاتصال'],
      [
        'آنلاین هستی یا نه، و چند تغییر منتظر ارسال است.',
        'Whether you’re online, and how many changes are waiting to be sent.',
        'هل أنت متصل، وكم تغييرًا ينتظر الإرسال.',
      ],
    ),
    shown(
      'sync.queue',
      'build',
      ['ابزارها', 'Tools', 'الأدوات'],
      [
        'اگر چیزی روی دستگاه دیگرت نیست، از اینجا شروع کن.',
        'If something is missing on another device, start here.',
        'إن كان شيء ناقصًا في جهاز آخر، فابدأ من هنا.',
      ],
    ),
    told(
      'cloud_done',
      ['خیالت راحت', 'Rest assured', 'كن مطمئنًا'],
      [
        'هر چه بدون اینترنت ثبت کنی می‌ماند و خودش فرستاده می‌شود. پیش از عوض کردن گوشی ببین چیزی منتظر نباشد.',
        'What you record offline is kept and sent automatically. Before you change phones, check that nothing is waiting.',
        'ما تسجله دون إنترنت يُحفظ ويُرسل تلقائيًا. قبل تغيير هاتفك تأكد أن لا شيء ينتظر.',
      ],
    ),
  ],
});
