/*
 * Holds the guide text for getting around the app as plain data, without logic. The sections
 * explain the navigation and then how home is arranged, and the problems answer single questions
 * about language, dark mode, support, the assistant and text size. Those answers stand alone, so
 * the way to a setting is spelled out again in each one that needs it: language and dark theme
 * both start from the profile.
 */
import type { GuideTopic } from './topic.ts';

/**
 * Every title, summary, point, step, tip, question and answer is a triple of Persian, English and
 * Arabic, also where it fits on one line; swapping two entries would show a reader the wrong
 * language. Steps are meant to be followed in order, since the cards can be moved after the full
 * layout is open, while points can be read in any order. The words string covers terms that
 * readers may use but the text does not, such as "ticket", "AI" and "widget". The answer on text
 * size holds as long as the app follows the size set in the phone or browser.
 */
export const appTour: GuideTopic = {
  title: ['آشنایی با محیط اپ', 'Finding your way', 'التعرف على التطبيق'],
  summary: [
    'هر چیز کجاست و خانه را چطور به میل خودت می‌چینی.',
    'Where things are, and how to arrange home your way.',
    'أين تجد كل شيء وكيف ترتب الرئيسية كما تحب.',
  ],
  words:
    'حالت تاریک شب تیکت گفت‌وگو هوش مصنوعی ticket chat AI محادثة منو خانه ویجت کارت چیدمان تم تیره زبان menu home widget layout dark theme language قائمة بطاقة مظهر لغة',
  sections: [
    {
      title: ['بخش‌های برنامه', 'The parts of the app', 'أقسام التطبيق'],
      blocks: [
        {
          points: [
            [
              'نوار پایین، «خانه» و چند بخش پرکاربرد را نشان می‌دهد.',
              'The bar at the bottom shows “Home” and the sections used most.',
              'يعرض الشريط السفلي «الرئيسية» والأقسام الأكثر استخدامًا.',
            ],
            ['بقیه‌ی بخش‌ها زیر «بیشتر» هستند.', 'All other sections are under “More”.', 'بقية الأقسام تحت «المزيد».'],
            [
              'دکمه‌ی گرد + در هر صفحه، چیزی تازه در همان بخش ثبت می‌کند.',
              'The round + button records something new on the page you are on.',
              'الزر الدائري + يسجل شيئًا جديدًا في الصفحة التي أنت فيها.',
            ],
          ],
        },
      ],
    },
    {
      title: ['خانه به میل تو', 'Home your way', 'الرئيسية كما تحب'],
      blocks: [
        {
          steps: [
            [
              'پایین خانه، «چیدمان کامل» را باز کن.',
              'At the end of home, open “Full layout”.',
              'في أسفل الرئيسية افتح «التخطيط الكامل».',
            ],
            [
              'کارت‌ها را جابه‌جا کن، بردار یا کارت تازه بگذار.',
              'Move cards, take them away or add new ones.',
              'انقل البطاقات أو أزلها أو أضف بطاقات جديدة.',
            ],
          ],
        },
        {
          tip: [
            'کنار دیگران هستی؟ با «پنهان کردن مبلغ» هیچ عددی از پولت دیده نمی‌شود.',
            'Not alone? “Hide amounts” covers every figure of your money.',
            'لست وحدك؟ «إخفاء المبالغ» يغطي كل أرقام أموالك.',
          ],
        },
      ],
    },
  ],
  problems: [
    {
      question: ['زبان برنامه را چطور عوض کنم؟', 'How do I change the language?', 'كيف أغير لغة التطبيق؟'],
      answer: ['در «پروفایل»، «زبان» را باز کن.', 'In “Profile”, open “Language”.', 'في «الملف الشخصي» افتح «اللغة».'],
    },
    {
      question: ['صفحه را چطور تیره کنم؟', 'How do I change to dark mode?', 'كيف أغير إلى الوضع الداكن؟'],
      answer: [
        'در «پروفایل»، «تم تیره» را روشن کن.',
        'In “Profile”, switch on “Dark theme”.',
        'في «الملف الشخصي» شغّل «المظهر الداكن».',
      ],
    },
    {
      question: ['چطور به پشتیبانی پیام بدهم؟', 'How do I write to support?', 'كيف أراسل الدعم؟'],
      answer: [
        'در خانه، دکمه‌ی کنار صفحه را بزن و «پشتیبانی» را باز کن. جواب هم همان‌جا می‌آید.',
        'On the home page, tap the button at the edge and open “Support”. The answer comes there, too.',
        'في الصفحة الرئيسية اضغط الزر عند الحافة وافتح «الدعم». يأتي الجواب هناك أيضًا.',
      ],
    },
    {
      question: ['دستیار به چه کار می‌آید؟', 'What is the assistant for?', 'بماذا يفيد المساعد؟'],
      answer: [
        'در «دستیار مالی» هر چه درباره‌ی پولت می‌خواهی بپرس. از روی داده‌های خودت جواب می‌دهد.',
        'Ask the “Money assistant” whatever you want to know about your money. It answers from your own records.',
        'اسأل «المساعد المالي» عما تريد معرفته عن مالك. يجيب من سجلاتك أنت.',
      ],
    },
    {
      question: ['خط را چطور درشت کنم؟', 'How do I make the text bigger?', 'كيف أكبر حجم الخط؟'],
      answer: [
        'در تنظیمات گوشی یا مرورگر، خط درشت‌تری انتخاب کن؛ وارنو هم درشت می‌شود.',
        'Choose a larger text size in the settings of your phone or browser. Varnu follows.',
        'اختر خطًا أكبر في إعدادات الهاتف أو المتصفح، ويتبعه وارنو.',
      ],
    },
  ],
};
