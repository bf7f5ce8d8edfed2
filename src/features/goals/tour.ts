// The tour of the savings goals: one of the person's own, the page, and a goal's own page.

import {
  addNext,
  backToList,
  chapterFor,
  field,
  goIn,
  hasNone,
  help,
  note,
  required,
  save,
  shown,
} from '#core/live/tour-steps.ts';
import type { TourBuilder } from '#core/navigation/index.ts';

/**
 * Builds the tour's chapter from three sets of steps: the invitation to the add button, the form,
 * and the page with a goal's own page behind it. Whether the person has goals yet, and whether the
 * form is already open, decides which sets hold any steps. The sets are handed over as functions,
 * and chapterFor makes the chapter from them. The step keys tie each text to a place on screen, so
 * they must stay equal to the keys that the views use.
 */
export const goalsTour: TourBuilder = async (start) => {
  // Awaited first, because the choice of steps and chapterFor both need the answer. With no goals
  // and a closed form, the form and page sets are empty and the invitation is what remains; with
  // no goals but an open form, the form steps are kept.
  const isEmpty = await hasNone('hadaf');
  // The button leads to ready-made goals, which explain themselves; a form comes only for one of the person's own.
  const asksToBegin = isEmpty && !start.isFormOpen;
  // The three step functions are constants declared further down. That works because this body
  // runs only when the tour is built, after the whole module has been evaluated.
  return chapterFor(
    {
      route: '/app/hadaf',
      isSection: true,
      permission: 'hadaf_create',
      invitation,
      form: asksToBegin ? () => [] : form,
      page: asksToBegin ? () => [] : page,
    },
    isEmpty,
    start,
  );
};

/**
 * Points at the same button as the addNext step of the page set. Its texts, like those of the
 * other steps, come in the order Persian, English, Arabic.
 */
const invitation = () =>
  shown(
    'hadaf.fab',
    'flag',
    ['اولین هدف', 'The first goal', 'الهدف الأول'],
    [
      'با این دکمه بگو برای چه پول کنار می‌گذاری.',
      'Tap this button and say what you save for.',
      'اضغط هذا الزر وحدد لماذا تدخر.',
    ],
  );

/**
 * The unit step is built by hand: it takes a shown step and adds waitsFor, which names the signal
 * for a chosen unit. The const assertion keeps that name a literal type. Save gives several steps
 * and is therefore spread, while the other helpers give one each.
 */
const form = () => [
  required(
    'hadaf.form.onvan',
    'flag',
    ['هدف چیست؟', 'What is the goal?', 'ما هو الهدف؟'],
    ['مثلاً «سفر شمال» یا «گوشی جدید».', 'Such as “North trip” or “New phone”.', 'مثل «رحلة الشمال» أو «هاتف جديد».'],
  ),
  field(
    'hadaf.form.icon',
    'outlined_flag',
    ['نشان', 'Icon', 'رمز'],
    ['تا در فهرست زودتر پیدایش کنی.', 'So that you spot it in the list.', 'لتميّزه في القائمة.'],
  ),
  required(
    'hadaf.form.meghdar',
    'tag',
    ['مقدار', 'Amount', 'المقدار'],
    ['همه‌ی آنچه باید جمع شود.', 'The whole amount you want to save.', 'كل ما يجب جمعه.'],
  ),
  {
    ...shown(
      'hadaf.form.unit',
      'currency_exchange',
      ['واحد هدف', 'Goal unit', 'وحدة الهدف'],
      [
        'پول، یا طلا و ارز تا با گرانی عقب نمانی. یکی را انتخاب کن.',
        'Money, or gold or a currency to keep pace with prices. Choose one.',
        'مال، أو ذهب أو عملة لتواكب الأسعار. اختر واحدة.',
      ],
    ),
    waitsFor: 'hadaf.form.unitSelected',
  } as const,
  field(
    'hadaf.form.date',
    'calendar_month',
    ['مهلت', 'Deadline', 'الموعد النهائي'],
    [
      'با آن حساب می‌کنیم ماهی چقدر کنار بگذاری.',
      'It tells how much to set aside each month.',
      'به نحسب كم تدّخر كل شهر.',
    ],
  ),
  note('hadaf.form.description'),
  field(
    'hadaf.form.reminder',
    'notifications',
    ['یادآوری واریز', 'Contribution reminders', 'تذكير الإيداع'],
    ['کدام روزهای ماه یادت بیندازیم؟', 'On which days of the month do we remind you?', 'في أي أيام الشهر نذكّرك؟'],
  ),
  ...save('hadaf.form'),
];

/**
 * The order follows the screens: steps on the list come before goIn, those on a goal's own page
 * after it, and backToList closes the round. A step moved across goIn would point at a target on
 * the other screen. The deposit target is there only for an open goal that is not yet reached, and
 * only with the permission to add deposits.
 */
const page = () => [
  help('hadaf.page.help'),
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
    'hadaf.page.tabs',
    'swap_horiz',
    ['در جریان و بسته‌شده', 'In progress and closed', 'الجارية والمغلقة'],
    ['هدف‌های تمام‌شده جدا می‌مانند.', 'Goals that are over stand apart.', 'الأهداف المنتهية في قسم مستقل.'],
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
    'hadaf.detail.ledger',
    'receipt_long',
    ['واریزها', 'Deposits', 'الإيداعات'],
    ['هر چه تا امروز کنار گذاشته‌ای.', 'All you have set aside so far.', 'كل ما جنّبته حتى اليوم.'],
  ),
  shown(
    'hadaf.detail.pay',
    'add',
    ['واریز', 'Deposit', 'الإيداع'],
    ['هر وقت پولی کنار گذاشتی، اینجا ثبتش کن.', 'Record here whatever you set aside.', 'سجّل هنا كل ما تجنّبه.'],
  ),
  shown(
    'hadaf.detail.menu',
    'more_vert',
    ['کارهای دیگر', 'More', 'المزيد'],
    ['ویرایش هدف و تغییر وضعیتش.', 'Edit the goal or change its status.', 'تعديل الهدف أو تغيير حالته.'],
  ),
  backToList(),
];
