/*
 * Explains alerts in the order in which they are set up: what to watch, at which limit, and how
 * often to be told. The problem deals with delivery instead, and names two places to look, the
 * permission on the phone and the quiet hours in the app.
 */
import type { GuideTopic } from './topic.ts';

/**
 * Some keywords are shared with the topic on assets, so one question can bring up both. “dollar
 * price” scores 6 here from `words`; assets gets 3 for “dollar” and 1 for “price” in its summary,
 * so 4. That is above half of 6, and both are offered with alerts first. New keywords here can
 * thus push other topics down or below that half.
 */
export const hoshdar: GuideTopic = {
  title: ['هشدارها', 'Alerts', 'التنبيهات'],
  summary: [
    'بگو چه چیزی مهم است تا همان وقت خبرت کنیم.',
    'Say what matters, and get told when it happens.',
    'حدد ما يهمك ليصلك الخبر فور حدوثه.',
  ],
  words: 'خبر قیمت دلار طلا موجودی کم alert notify price dollar gold balance تنبيه سعر دولار ذهب رصيد',
  sections: [
    {
      title: ['گذاشتن هشدار', 'Setting an alert', 'وضع تنبيه'],
      blocks: [
        {
          steps: [
            [
              'در «هشدارها» دکمه‌ی + را بزن و بگو چه چیزی را زیر نظر بگیریم: قیمت، حساب، بودجه یا هدف.',
              'On “Alerts”, tap + and say what to watch: a price, an account, a budget or a goal.',
              'في «التنبيهات» اضغط + وحدد ما نراقبه: سعر أو حساب أو ميزانية أو هدف.',
            ],
            [
              'حد را بنویس؛ مثلاً وقتی موجودی از آن کمتر شد.',
              'Enter the limit, such as a balance not to fall below.',
              'اكتب الحد، كرصيد لا تريد أن تنزل دونه.',
            ],
            [
              'انتخاب کن «فقط یک بار»، «هر بار» یا «روزانه» خبرت کنیم.',
              'Choose “Once only”, “Every time” or “Daily”.',
              'اختر «مرة واحدة فقط» أو «كل مرة» أو «يوميًا».',
            ],
          ],
        },
      ],
    },
  ],
  problems: [
    {
      question: ['هشدار به گوشی‌ام نمی‌رسد', 'No alert reaches my phone', 'لا يصل التنبيه إلى هاتفي'],
      answer: [
        'اجازه‌ی اعلان را در گوشی بده و در «مدیریت اعلان‌ها» ساعت‌های سکوت را ببین.',
        'Allow notifications on your phone, and look at the quiet hours in “Notification settings”.',
        'اسمح بالإشعارات في هاتفك وراجع ساعات الهدوء في «إدارة الإشعارات».',
      ],
    },
  ],
};
