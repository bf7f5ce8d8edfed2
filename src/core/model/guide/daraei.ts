/*
 * Covers assets from purchase to sale, with a section of its own for houses and land, which are
 * entered on another screen. What the reader types in is type, quantity and price paid, or size
 * and place for property; today's worth is then worked out. The problem handles the remaining
 * case, an asset that is not listed, where the user also has to enter the price.
 */
import type { GuideTopic } from './topic.ts';

/**
 * Words of three letters match only when they are equal, since the search compares parts of words
 * from four letters on. “car” therefore scores 3 from `words` and 1 from the summary and just
 * reaches 4, while “cars” matches neither. Land gets its place in a section title as well: “land”
 * has 3 from `words` and 2 from that title, so 5.
 */
export const daraei: GuideTopic = {
  title: ['دارایی', 'Assets', 'الأصول'],
  summary: [
    'طلا، ارز، خودرو و هر چه داری، به قیمت روز.',
    'Gold, currency, a car and all you own, at today’s price.',
    'الذهب والعملات والسيارة وكل ما تملك بسعر اليوم.',
  ],
  words:
    'طلا سکه دلار ارز سهام بورس رمزارز بیت‌کوین خودرو سرمایه gold coin dollar stock crypto car invest ذهب عملة أسهم سيارة استثمار خانه آپارتمان زمین ملک house flat land property منزل شقة أرض عقار',
  sections: [
    {
      title: ['خرید و فروش', 'Buying and selling', 'الشراء والبيع'],
      blocks: [
        {
          steps: [
            [
              'در «دارایی» دکمه‌ی + را بزن و «خرید یا افزودن دارایی» را انتخاب کن.',
              'On “Assets”, tap + and choose “Buy or add an asset”.',
              'في «الأصول» اضغط + واختر «شراء أو إضافة أصل».',
            ],
            [
              'نوع، مقدار و قیمت خرید را بنویس. ارزش امروز خودش حساب می‌شود.',
              'Enter type, quantity and what you paid. Its worth today is worked out for you.',
              'اكتب النوع والمقدار وسعر الشراء. وتُحسب قيمته اليوم تلقائيًا.',
            ],
            [
              'وقتی فروختی، از همان دکمه «فروش دارایی» را بزن.',
              'When you sell, the same button offers “Sell an asset”.',
              'عند البيع اختر «بيع أصل» من الزر نفسه.',
            ],
          ],
        },
      ],
    },
    {
      title: ['خانه و زمین', 'Houses and land', 'البيوت والأراضي'],
      blocks: [
        {
          text: [
            'در «املاک» دکمه‌ی + را بزن و متراژ و جایش را بگو تا «ارزش تخمینی» امروزش را ببینی.',
            'On “Property”, tap + and say how large it is and where, and see its “Estimated value” today.',
            'في «العقارات» اضغط + وحدد المساحة والمكان لترى «القيمة التقديرية» اليوم.',
          ],
        },
      ],
    },
  ],
  problems: [
    {
      question: ['دارایی من در فهرست نیست', 'What I own is not in the list', 'ما أملكه ليس في القائمة'],
      answer: [
        'در «انواع دارایی من» آن را بساز و قیمتش را خودت بنویس.',
        'Add it under “My Asset Types” and enter its price yourself.',
        'أنشئه في «أنواع أصولي» واكتب سعره بنفسك.',
      ],
    },
  ],
};
