/*
 * Describes how records made without a connection reach other devices, what not to do while some
 * still wait, and where to look when a change is missing. The section feeds sectionText, while the
 * question under problems also serves the search.
 */
import type { GuideTopic } from './topic.ts';

/**
 * Each block carries one kind of content. blockText returns at the first key it knows, so a block
 * with both text and warning would lose its warning; that is why the two stand apart here.
 */
export const offlineSync: GuideTopic = {
  title: ['کار بدون اینترنت', 'Working offline', 'العمل دون إنترنت'],
  summary: [
    'همه‌چیز روی گوشی ثبت می‌شود و بعداً به دستگاه‌های دیگرت می‌رسد.',
    'All is kept on your phone and reaches your other devices later.',
    'يُحفظ كل شيء في هاتفك ويصل إلى أجهزتك الأخرى لاحقًا.',
  ],
  words: 'آفلاین اینترنت قطع همگام‌سازی سینک پشتیبان سرور offline sync internet backup server مزامنة إنترنت نسخة خادم',
  sections: [
    {
      title: ['بدون اینترنت چه می‌شود', 'What happens offline', 'ماذا يحدث دون اتصال'],
      blocks: [
        {
          text: [
            'مثل همیشه ثبت کن. وقتی اینترنت وصل شد، تغییرها خودشان فرستاده می‌شوند.',
            'Record as always. Once you are online again, your changes are sent by themselves.',
            'سجّل كالمعتاد. وعند عودة الاتصال تُرسل تغييراتك تلقائيًا.',
          ],
        },
        {
          warning: [
            'تا وقتی چیزی در صف مانده، از حساب خارج نشو و داده‌های مرورگر را پاک نکن.',
            'While something waits to be sent, don’t log out or clear the browser’s data.',
            'ما دام هناك ما ينتظر الإرسال، لا تسجّل الخروج ولا تمسح بيانات المتصفح.',
          ],
        },
      ],
    },
  ],
  problems: [
    {
      question: [
        'چیزی روی گوشی دیگرم دیده نمی‌شود',
        'My other phone doesn’t show a change',
        'لا يظهر تغيير في هاتفي الآخر',
      ],
      answer: [
        'در «پروفایل»، «همگام‌سازی» را باز کن، ببین چیزی منتظر مانده است یا نه، و «همگام‌سازی اکنون» را بزن.',
        'In “Profile”, open “Sync”, see whether something is waiting, and tap “Sync now”.',
        'في «الملف الشخصي» افتح «المزامنة» وتحقق مما ينتظر واضغط «زامن الآن».',
      ],
    },
  ],
};
