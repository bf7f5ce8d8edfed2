/*
 * Holds the help text on bank accounts as one constant object, with no logic of its own. Two
 * sections explain adding an account and correcting its balance, and two problems answer
 * ready-made questions about negative balances and refused deletion. The search in find-answers.ts
 * reads the titles, the summary, `words` and the problem questions; steps, texts and answers are
 * there only to be shown. A term that people should be able to search for must therefore stand in
 * one of the searched places.
 */
import type { GuideTopic } from './topic.ts';

/**
 * Each text is a tuple in the order Persian, English, Arabic, and the search spreads it into
 * `t(...)` by position. All three are plain strings, so a swapped pair compiles and merely shows
 * up in the wrong language. In English, “card balance” scores 6 from `words` (two hits at 3), 2
 * from the summary and 2 from the section title about the balance, so 10 in all. “wallet” hits
 * only `words` and stays at 3, below the 4 that a whole topic needs.
 */
export const bankAccounts: GuideTopic = {
  title: ['حساب‌های بانکی', 'Bank accounts', 'الحسابات البنكية'],
  summary: [
    'کارت‌ها، پول نقد و پس‌اندازت، هر کدام با موجودی خودش.',
    'Your cards, cash and savings, each with its own balance.',
    'بطاقاتك ونقدك ومدخراتك، لكل منها رصيده.',
  ],
  words: 'کارت موجودی نقد کیف پول سپرده بانک مانده card balance cash bank wallet بطاقة رصيد نقد بنك',
  sections: [
    {
      title: ['افزودن حساب', 'Adding an account', 'إضافة حساب'],
      blocks: [
        {
          steps: [
            [
              'در کارت «حساب‌ها»ی خانه، «حساب جدید» را بزن.',
              'On the “Accounts” card of home, tap “New account”.',
              'في بطاقة «الحسابات» بالرئيسية اضغط «حساب جديد».',
            ],
            [
              'نام حساب و «موجودیِ امروز» را بنویس. شماره‌ی کارت اختیاری است و بانک را خودش پیدا می‌کند.',
              'Enter its name and “Today’s balance”. The card number is optional and tells the bank by itself.',
              'اكتب اسمه و«الرصيد اليوم». رقم البطاقة اختياري ويحدد البنك تلقائيًا.',
            ],
          ],
        },
      ],
    },
    {
      title: ['وقتی موجودی با بانک نمی‌خواند', 'When the balance differs from the bank', 'عندما يختلف الرصيد عن البنك'],
      blocks: [
        {
          text: [
            'حساب را باز کن، «اصلاح موجودی حساب» را بزن و موجودی درست را بنویس. تراکنش‌هایت دست نمی‌خورند.',
            'Open the account, tap “Correct account balance” and enter the right one. Your transactions stay as they are.',
            'افتح الحساب واضغط «تصحيح رصيد الحساب» واكتب الرصيد الصحيح. تبقى معاملاتك كما هي.',
          ],
        },
      ],
    },
  ],
  problems: [
    {
      question: ['چرا موجودی حسابم منفی است؟', 'Why is my balance below zero?', 'لماذا رصيدي بالسالب؟'],
      answer: [
        'شاید موجودی اولش ثبت نشده. حساب را باز کن، «اصلاح موجودی حساب» را بزن و پولی را بنویس که الان داری.',
        'Its first balance may be missing. Open the account, tap “Correct account balance” and enter what you have now.',
        'ربما لم يُسجَّل رصيده الأول. افتح الحساب واضغط «تصحيح رصيد الحساب» واكتب ما لديك الآن.',
      ],
    },
    {
      question: ['چرا حساب حذف نمی‌شود؟', 'Why can’t I delete an account?', 'لماذا لا يُحذف الحساب؟'],
      answer: [
        'تا وقتی تراکنش، قسط یا چکی به آن وصل است می‌ماند، تا گزارش‌هایت درست بمانند.',
        'It stays as long as transactions, loans or cheques belong to it, so that your reports remain true.',
        'يبقى ما دامت معاملات أو أقساط أو شيكات مرتبطة به، لتظل تقاريرك صحيحة.',
      ],
    },
  ],
};
