/*
 * Describes saving towards a goal, from naming the amount through paying in to the forecast of the
 * months left. The forecast goes by the pace so far, so it comes after the step about adding
 * money. The tip adds the choice of keeping a goal in gold or a currency.
 */
import type { GuideTopic } from './topic.ts';

/**
 * There are no `problems`, so only the whole topic can be found. “inflation” stands in `words` and
 * gives 3, and its mention in the tip adds nothing, since blocks are not searched. “goal
 * inflation” reaches 11: 6 from `words`, 3 from the title and 2 from the section title.
 */
export const hadaf: GuideTopic = {
  title: ['هدف‌های پس‌انداز', 'Savings goals', 'أهداف التوفير'],
  summary: [
    'برای چیزی که می‌خواهی پول کنار بگذار و ببین کِی می‌رسی.',
    'Set money aside for what you want, and see when you get there.',
    'ادخر لما تريده واعرف متى تصل.',
  ],
  words: 'پس‌انداز هدف سفر خرید طلا تورم قلک goal save saving target inflation ادخار هدف توفير تضخم',
  sections: [
    {
      title: ['از هدف تا خرید', 'From goal to purchase', 'من الهدف إلى الشراء'],
      blocks: [
        {
          steps: [
            [
              'در «هدف‌های پس‌انداز» دکمه‌ی + را بزن و بگو برای چه و چقدر.',
              'On “Savings goals”, tap + and say what for and how much.',
              'في «أهداف التوفير» اضغط + وحدد لماذا وكم.',
            ],
            [
              'هر وقت پولی کنار گذاشتی، هدف را باز کن و آن را واریز کن.',
              'Whenever you set money aside, open the goal and add it.',
              'كلما جنّبت مالًا افتح الهدف وأودعه.',
            ],
            [
              '«کِی می‌رسم؟» می‌گوید با این روند چند ماه مانده است.',
              '“When do I get there?” tells how many months are left at this pace.',
              'يخبرك «متى أصل؟» كم شهرًا بقي بهذه الوتيرة.',
            ],
          ],
        },
        {
          tip: [
            'هدف می‌تواند به طلا یا ارز باشد، تا تورم آن را کوچک نکند.',
            'A goal may be kept in gold or a currency, so that inflation does not eat it.',
            'يمكن أن يكون الهدف بالذهب أو بعملة، فلا يأكله التضخم.',
          ],
        },
      ],
    },
  ],
};
