import type { GuideTopic } from './topic.ts';

export const reminders: GuideTopic = {
  title: ['یادآورها', 'Reminders', 'التذكيرات'],
  summary: [
    'ثبت خرج‌ها و سررسیدها را به موقع یادت می‌آوریم.',
    'Reminds you in time of what to record and what to pay.',
    'يذكّرك في الوقت المناسب بما تسجله وما تدفعه.',
  ],
  words: 'نوتیفیکیشن یادآوری ساعت اعلان زنگ سررسید reminder notification alarm due تذكير إشعار استحقاق',
  sections: [
    {
      title: ['تنظیم یادآور', 'Setting reminders', 'ضبط التذكيرات'],
      blocks: [
        {
          points: [
            [
              'روی ساعت هر یادآور بزن تا عوضش کنی.',
              'Tap the time of a reminder to change it.',
              'اضغط على وقت التذكير لتغييره.',
            ],
            [
              'با «چند روز قبل از سررسید» بگو چقدر زودتر خبرت کنیم.',
              '“Days before due” says how early you hear of a payment.',
              'يحدد «عدد الأيام قبل الاستحقاق» كم نذكّرك مبكرًا.',
            ],
            [
              'برای کاری در یک روز معین، «افزودن یادآوری تاریخ‌دار» را بزن.',
              'For something on a certain day, tap “Add dated reminder”.',
              'لأمر في يوم محدد اضغط «إضافة تذكير مؤرَّخ».',
            ],
          ],
        },
      ],
    },
  ],
  problems: [
    {
      question: ['یادآوری نمی‌آید', 'No reminder arrives', 'لا يصل أي تذكير'],
      answer: [
        'گوشی باید به وارنو اجازه‌ی اعلان بدهد. اگر نداده باشد، بالای «یادآورها» می‌توانی اجازه بدهی.',
        'Your phone must allow Varnu to notify you. If it doesn’t, you can allow it at the top of “Reminders”.',
        'يجب أن يسمح هاتفك لوارنو بالإشعارات. إن لم يسمح فيمكنك ذلك أعلى «التذكيرات».',
      ],
    },
  ],
};
