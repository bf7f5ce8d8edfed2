/*
 * Leads a new user through the first account, the first transaction and the first budget. The
 * order matters: the account's balance of today is the starting point, and the tip builds on it by
 * saying that older entries are not needed. The problem about toman and rial sits here because the
 * currency is something people meet right at the start.
 */
import type { GuideTopic } from './topic.ts';

/**
 * “first account” scores 7 in English: 3 from `words`, 2 from the summary and 2 from the section
 * title. “toman rial” finds nothing in those places, yet its two hits in the problem's question
 * are enough for that answer, with a score of 6. The asterisks around a phrase in the tip occur in
 * all three languages and should stay in pairs; the search does not read blocks, so they have no
 * effect on matching.
 */
export const gettingStarted: GuideTopic = {
  title: ['شروع به کار', 'Getting started', 'البداية'],
  summary: [
    'از اولین حساب تا اولین بودجه، در پنج دقیقه.',
    'From the first account to the first budget, in five minutes.',
    'من أول حساب إلى أول ميزانية في خمس دقائق.',
  ],
  words: 'واحد پول آموزش نصب ثبت‌نام شروع اول کمک currency start begin help first setup بدء تسجيل مساعدة إعداد',
  sections: [
    {
      title: ['سه قدم اول', 'The first three steps', 'الخطوات الثلاث الأولى'],
      blocks: [
        {
          steps: [
            [
              'در «خانه»، روی «حساب جدید» بزن و نام و موجودی امروز حسابت را بنویس.',
              'On “Home”, tap “New account” and enter the name and today’s balance of your account.',
              'في «الرئيسية» اضغط «حساب جديد» واكتب اسم حسابك ورصيده اليوم.',
            ],
            [
              'با دکمه‌ی + اولین خرج یا درآمدت را ثبت کن.',
              'Tap + to record your first expense or income.',
              'اضغط + لتسجيل أول مصروف أو دخل لك.',
            ],
            [
              'در «بیشتر»، به «بودجه‌ها» برو و برای خرج‌های مهم سقف بگذار.',
              'Under “More”, open “Budgets” and set a limit for what you spend most on.',
              'من «المزيد» افتح «الميزانيات» وضع سقفًا لأهم مصاريفك.',
            ],
          ],
        },
        {
          tip: [
            'لازم نیست گذشته را وارد کنی. از **موجودی امروز** شروع کن.',
            'You need not enter the past. Start from **today’s balance**.',
            'لا حاجة إلى إدخال الماضي. ابدأ من **رصيد اليوم**.',
          ],
        },
      ],
    },
  ],
  problems: [
    {
      question: [
        'مبلغ‌ها به تومان است و من ریال می‌خواهم',
        'Amounts are in toman and I want rial',
        'المبالغ بالتومان وأريدها بالريال',
      ],
      answer: [
        'در «پروفایل»، «ارز پیش‌فرض» را عوض کن. مبلغ‌های ثبت‌شده همان می‌مانند.',
        'In “Profile”, change “Default currency”. What you recorded keeps its worth.',
        'في «الملف الشخصي» غيّر «العملة الافتراضية». وتبقى قيمة ما سجلته كما هي.',
      ],
    },
  ],
};
