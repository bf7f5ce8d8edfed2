/*
 * Explains sharing costs in a group, from making the group through entering expenses to settling
 * up. The steps build on each other: an expense needs a group, a split needs an expense, and a
 * settlement needs a share that is owed. People who were invited start elsewhere, with a code,
 * which is why the tip stands apart from the steps. The problem applies the same procedure to
 * families, where everybody keeps an account of their own.
 */
import type { GuideTopic } from './topic.ts';

/**
 * A typed word counts once for each field, however many entries it resembles: “share” is like both
 * “shared” and “share” in `words` but adds 3, not 6. “share expenses” thus gives a base of 6, and
 * the problem's question, which has both words, rises to 6 + 3 × 2 = 12. The topic itself, at 6,
 * still reaches half of the best score, but it is dropped because only the first result of a topic
 * is kept.
 */
export const dong: GuideTopic = {
  title: ['دنگ', 'Dong', 'دونغ'],
  summary: [
    'خرج سفر و دورهمی را تقسیم کن و ببین چه کسی چقدر باید بدهد.',
    'Split the cost of trips and evenings, and see who owes what.',
    'قسّم مصاريف الرحلات واللقاءات واعرف من عليه كم.',
  ],
  words:
    'تقسیم هزینه سفر دوست همخانه سهم shared expenses split share friends trip عائلة مصاريف مشتركة تقسيم رحلة أصدقاء حصة',
  needs: ['online'],
  sections: [
    {
      title: ['از گروه تا تسویه', 'From group to settlement', 'من المجموعة إلى التسوية'],
      blocks: [
        {
          steps: [
            [
              'در «دنگ» دکمه‌ی + را بزن، گروه را بساز و دیگران را دعوت کن.',
              'On “Dong”, tap +, make a group and invite the others.',
              'في «دونغ» اضغط + وأنشئ مجموعة وادعُ الآخرين.',
            ],
            [
              'گروه را باز کن، با + هزینه را بنویس و بگو چه کسی پرداخته است.',
              'Open the group, enter an expense with + and say who paid.',
              'افتح المجموعة وأضف مصروفًا بزر + وحدد من دفع.',
            ],
            [
              '«تقسیم مساوی» را بگذار بماند، یا با «تقسیم دستی» سهم هر نفر را بنویس.',
              'Keep “Equal split”, or give everybody their share with “Custom split”.',
              'اترك «تقسيم متساوٍ» أو حدد حصة كل شخص بـ«تقسيم يدوي».',
            ],
            [
              'هر کس سهمش را به تو داد، در «تسویه» با «گرفتم» بنویس چقدر؛ بخشی از آن هم می‌شود.',
              'When somebody pays you back, say how much under “Settle” with “Got it”; a part will do, too.',
              'عندما يردّ لك أحدهم حصته، اكتب المبلغ في «تسوية» بزر «استلمت»؛ ويكفي جزء منها.',
            ],
          ],
        },
        {
          tip: [
            'دعوت‌نامه گرفته‌ای؟ در «دنگ»، «پیوستن با کد» را بزن.',
            'Got an invitation? Tap “Join with code” on “Dong”.',
            'وصلتك دعوة؟ اضغط «الانضمام برمز» في «دونغ».',
          ],
        },
      ],
    },
  ],
  problems: [
    {
      question: [
        'با خانواده یا همسرم چطور خرج مشترک بنویسم؟',
        'How do I share expenses with my family or spouse?',
        'كيف أشارك المصاريف مع عائلتي أو زوجي؟',
      ],
      answer: [
        'هر نفر حساب خودش را دارد. در «دنگ» گروهی بساز و دعوتشان کن؛ هر کس خرج‌هایی را که داده می‌نویسد.',
        'Everybody has an account of their own. Make a group on “Dong” and invite them; each enters what they paid.',
        'لكل شخص حسابه. أنشئ مجموعة في «دونغ» وادعهم، ويكتب كل واحد ما دفعه.',
      ],
    },
  ],
};
