/*
 * Explains monthly spending limits: how to set one, how to make it temporary, and what to do after
 * going over it. The steps follow the order of the form, from category to amount to the optional
 * switch. The names in quotation marks are copies of labels on the screen, written out here, so
 * they do not follow when a label is renamed elsewhere.
 */
import type { GuideTopic } from './topic.ts';

/**
 * The title's own word need not be repeated in `words`. The Persian word for budget scores 3 from
 * the title and 2 from the section title, which makes 5 and is enough for the topic. `words` is
 * for other terms that people may type: “monthly limit” gets 6 there and 2 from the summary, so 8.
 */
export const budgets: GuideTopic = {
  title: ['بودجه‌ها', 'Budgets', 'الميزانيات'],
  summary: [
    'سقف ماهانه برای خرج‌ها، و آنچه هر روز می‌توانی خرج کنی.',
    'A monthly limit for what you spend, and what is safe to spend a day.',
    'سقف شهري لمصاريفك وما يمكنك إنفاقه يوميًا.',
  ],
  words: 'سقف خرج ماهانه صرفه‌جویی برنامه cap limit spend save monthly سقف حد إنفاق توفير',
  sections: [
    {
      title: ['گذاشتن بودجه', 'Setting a budget', 'وضع ميزانية'],
      blocks: [
        {
          steps: [
            [
              'در «بودجه‌ها» دکمه‌ی + را بزن و «دسته‌ی هزینه» را انتخاب کن.',
              'On “Budgets”, tap + and choose the “Expense category”.',
              'في «الميزانيات» اضغط + واختر «فئة المصروف».',
            ],
            [
              '«مبلغ بودجه» را بنویس. این سقف هر ماه از نو شروع می‌شود.',
              'Enter the “Budget amount”. The limit starts afresh each month.',
              'اكتب «مبلغ الميزانية». يبدأ السقف من جديد كل شهر.',
            ],
            [
              'فقط برای مدتی کوتاه است؟ «بودجه‌ی موقت» را روشن کن.',
              'Only for a while? Turn on “Temporary budget”.',
              'لفترة قصيرة فقط؟ شغّل «ميزانية مؤقتة».',
            ],
          ],
        },
        {
          tip: [
            'نمی‌دانی چقدر بگذاری؟ «پیشنهاد بر اساس خرج تو» از ماه‌های گذشته‌ات می‌آید.',
            'Not sure how much? “Suggested from your spending” comes from your past months.',
            'لا تعرف كم؟ «اقتراحات بناءً على إنفاقك» مأخوذة من أشهرك الماضية.',
          ],
        },
      ],
    },
  ],
  problems: [
    {
      question: ['از سقف گذشتم؛ حالا چه؟', 'I went over the limit. What now?', 'تجاوزت السقف؛ ماذا الآن؟'],
      answer: [
        'روی بودجه بزن: می‌بینی پول کجا رفته و چطور تا آخر ماه جبران می‌شود.',
        'Tap the budget: it shows where the money went, and the way back until the month ends.',
        'اضغط على الميزانية: ترى أين ذهب المال وكيف تعوّض حتى نهاية الشهر.',
      ],
    },
  ],
};
