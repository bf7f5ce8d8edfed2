// The tour of the savings goals: the first one, the page, and a goal's own page.
import type { TourBuilder } from '#core/navigation/index.ts';
import { addNext, backToList, chapterFor, goIn, shown } from '#features/tour/index.ts';

export const goalsTour: TourBuilder = (start) =>
  chapterFor(
    { route: '/app/hadaf', isSection: true, records: 'hadaf', permission: 'hadaf_create', first, page },
    start,
  );

const first = () => [
  shown(
    'hadaf.fab',
    'flag',
    ['اولین هدف', 'The first goal', 'الهدف الأول'],
    [
      'با این دکمه بگو برای چه پول کنار می‌گذاری.',
      'Tap this button and say what you save for.',
      'اضغط هذا الزر وحدد لماذا تدخر.',
    ],
  ),
];

const page = () => [
  shown(
    'hadaf.page.suggestions',
    'auto_awesome',
    ['پیشنهادها', 'Suggestions', 'اقتراحات'],
    [
      'هدف‌هایی که با درآمد و خرج تو جور درمی‌آیند.',
      'Goals that fit what you earn and spend.',
      'أهداف تناسب دخلك وإنفاقك.',
    ],
  ),
  shown(
    'hadaf.page.item',
    'flag',
    ['هر هدف', 'Each goal', 'كل هدف'],
    ['چقدر جمع شده و چقدر مانده.', 'What is saved, and what is left.', 'ما جُمع وما بقي.'],
  ),
  addNext('hadaf.fab'),
  goIn('hadaf.page.item', 'hadaf.page.rowTapped'),
  shown(
    'hadaf.detail.header',
    'donut_large',
    ['راه تا هدف', 'The way there', 'الطريق إلى الهدف'],
    ['مانده و درصد پیشرفت.', 'What is left, and how far you are.', 'المتبقي ونسبة التقدم.'],
  ),
  shown(
    'hadaf.detail.pay',
    'add',
    ['واریز', 'Deposit', 'الإيداع'],
    ['هر وقت پولی کنار گذاشتی، اینجا ثبتش کن.', 'Record here whatever you set aside.', 'سجّل هنا كل ما تجنّبه.'],
  ),
  backToList(),
];
