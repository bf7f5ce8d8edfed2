/*
 * Explains the figures shown for a user’s assets and what to check when one looks wrong. Its
 * section is a small glossary, in which each entry pairs a term with its meaning, both in three
 * languages. The problem below adds a question that the search can match.
 */
import type { GuideTopic } from './topic.ts';

/**
 * The id is portfolio_arzesh, unlike the name of this constant, and guideTopics joins the two. In
 * terms, the term must come before its meaning, as blockText sets the first in bold: “- **On
 * paper**: Profit or loss of what you have not sold.”
 */
export const portfolioWorth: GuideTopic = {
  title: ['ارزش و روند سبد', 'Worth of your assets', 'قيمة أصولك واتجاهها'],
  summary: [
    'ارزش دارایی‌هایت در گذر زمان، و اینکه چطور حساب می‌شود.',
    'What your assets were worth over time, and how it is worked out.',
    'قيمة أصولك عبر الزمن وكيف تُحسب.',
  ],
  words: 'سود زیان نمودار پرتفوی سبد تورم profit loss trend portfolio chart ربح خسارة محفظة اتجاه',
  needs: ['online'],
  sections: [
    {
      title: ['عددها یعنی چه', 'What the figures mean', 'ماذا تعني الأرقام'],
      blocks: [
        {
          terms: [
            [
              ['ارزش', 'Worth', 'القيمة'],
              ['مقدار هر دارایی ضرب در قیمت روز.', 'How much you hold, at today’s price.', 'ما تملكه بسعر اليوم.'],
            ],
            [
              ['روی کاغذ', 'On paper', 'على الورق'],
              [
                'سود یا زیان چیزی که هنوز نفروخته‌ای.',
                'Profit or loss of what you have not sold.',
                'ربح أو خسارة ما لم تبعه بعد.',
              ],
            ],
            [
              ['محقق‌شده', 'Realised', 'محقق'],
              ['سود یا زیان آنچه فروخته‌ای.', 'Profit or loss of what you sold.', 'ربح أو خسارة ما بعته.'],
            ],
          ],
        },
      ],
    },
  ],
  problems: [
    {
      question: ['عدد درست به نظر نمی‌رسد', 'The figure looks wrong', 'يبدو الرقم خاطئًا'],
      answer: [
        'در «دارایی» روی نشان کنار «ارزش کل سبد» بزن: می‌گوید قیمت‌ها چقدر تازه‌اند و اطلاعات کدام دارایی کم است.',
        'On “Assets”, tap the mark beside “Portfolio value”: it says how fresh the prices are and which asset lacks data.',
        'في «الأصول» اضغط العلامة بجانب «قيمة المحفظة»: تبيّن حداثة الأسعار وأي أصل تنقصه بيانات.',
      ],
    },
  ],
};
