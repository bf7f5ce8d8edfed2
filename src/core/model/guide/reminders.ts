/*
 * Explains how to set the time of reminders, how early a payment is announced, and how to add one
 * for a certain date. The problem at the end gives the two conditions for a timely reminder: the
 * app is open, and the phone lets it notify.
 */
import type { GuideTopic } from './topic.ts';

/**
 * The phone’s leave to notify is not declared under needs, because “permission” there means a
 * right that not everybody has. It is told in the answer instead. As answers lie outside what
 * matches reads, “notification” and “alarm” are in words so that people find the topic by them.
 */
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
        'یادآورها تا وقتی وارنو باز است به‌موقع می‌آیند؛ اگر بسته باشد، دفعه‌ی بعد که بازش کنی می‌بینی‌شان. گوشی هم باید به وارنو اجازه‌ی اعلان بدهد؛ اگر نداده باشد، بالای «یادآورها» می‌توانی اجازه بدهی.',
        'Reminders come on time while Varnu is open; if it was closed, you see them when you next open it. Your phone must also allow Varnu to notify you: if it doesn’t, you can allow it at the top of “Reminders”.',
        'تصل التذكيرات في وقتها ما دام وارنو مفتوحًا؛ وإن كان مغلقًا رأيتها حين تفتحه. ويجب أيضًا أن يسمح هاتفك لوارنو بالإشعارات؛ إن لم يسمح فيمكنك ذلك أعلى «التذكيرات».',
      ],
    },
  ],
};
