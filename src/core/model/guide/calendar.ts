/*
 * Tells how to read the calendar of due payments: what a dot means, how the chips filter it and
 * how to return to the current month. The hints are `points` rather than `steps`, because they do
 * not depend on each other and need no order.
 */
import type { GuideTopic } from './topic.ts';

/**
 * Without `problems` the search falls back to an empty list, so this topic can only be offered as
 * a whole and needs a base of 4. “calendar” reaches 8 in English: 3 from the title, 3 from `words`
 * and 2 from the section title.
 */
export const calendar: GuideTopic = {
  title: ['تقویم', 'Due calendar', 'تقويم الاستحقاقات'],
  summary: ['همه‌ی پرداخت‌های پیشِ‌رو در یک ماه.', 'Everything that falls due, month by month.', 'كل ما يستحق، شهرًا بشهر.'],
  words: 'سررسید قسط چک شارژ ماه روز due date month calendar استحقاق شهر يوم',
  sections: [
    {
      title: ['خواندن تقویم', 'Reading the calendar', 'قراءة التقويم'],
      blocks: [
        {
          points: [
            [
              'هر نقطه زیر یک روز یعنی چیزی آن روز سررسید می‌شود. روی روز بزن تا ببینی چیست.',
              'A dot below a day means that something is due. Tap the day to see what.',
              'نقطة تحت اليوم تعني استحقاقًا. اضغط على اليوم لتراه.',
            ],
            [
              'با برچسب‌های بالا بگو کدام نوع را ببینی: قسط، چک، هدف یا یادآور.',
              'The chips above choose what is shown: installments, cheques, goals or reminders.',
              'تحدد الأزرار أعلاه ما يظهر: أقساط أو شيكات أو أهداف أو تذكيرات.',
            ],
            [
              'دکمه‌ی «امروز» تو را به همین ماه برمی‌گرداند.',
              '“Today” leads back to this month.',
              'يعيدك «اليوم» إلى هذا الشهر.',
            ],
          ],
        },
      ],
    },
  ],
};
