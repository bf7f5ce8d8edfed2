// The tour of the transactions: the first one, then the page.

import { addNext, begin, chapterFor, field, hasNone, required, save, shown } from '#core/live/tour-steps.ts';
import { words } from '#core/model/words.ts';
import type { TourBuilder } from '#core/navigation/index.ts';

/**
 * The answer of hasNone is awaited before chapterFor is called, so the chapter is built knowing
 * whether any transaction exists. The three lists of steps are handed over as functions and cost
 * nothing until one is called.
 */
export const transactionsTour: TourBuilder = async (start) =>
  chapterFor(
    {
      route: '/app/transactions',
      permission: 'transaction_create',
      // It points at the same button as the last step of the page, so the key 'txn.fab' has to
      // change in both places together.
      invitation: () => begin('txn.fab', 'transaction.cta.create'),
      form,
      first,
      page,
    },
    await hasNone('transaction'),
    start,
  );

/**
 * Shared by the first transaction and the full form, so that both explain the field in the same
 * words. Texts stand in the order Persian, English, Arabic, here and in every step below.
 */
const title = () =>
  field('transaction.form.description', 'notes', words.title, [
    'مثلاً «نان». وارنو دسته را از همین حدس می‌زند.',
    'Such as “bread”. Varnu guesses the category from it.',
    'مثل «خبز». ومنه يخمّن وارنو الفئة.',
  ]);

/**
 * Built with required rather than field, unlike the title, because a transaction needs its amount.
 */
const amount = () =>
  required('transaction.form.amount', 'payments', words.amount, ['چقدر بود؟', 'How much was it?', 'كم كان؟']);

/**
 * The short way through the form: title, amount, save. It has no step for the category, so the
 * text of its own save step tells what to do when none was guessed; the shared save steps are
 * therefore not used. The const assertion keeps waitsFor a literal type, where the spread object
 * would otherwise widen it to string.
 */
const first = () => [
  title(),
  amount(),
  {
    ...shown(
      'transaction.form.save',
      'save',
      ['ذخیره کن', 'Save it', 'احفظ'],
      [
        'اگر دسته‌ای حدس زده نشد، یکی انتخاب کن و بعد ذخیره کن.',
        'If no category was guessed, choose one, then save.',
        'إن لم تُخمَّن فئة، فاختر واحدة ثم احفظ.',
      ],
    ),
    waitsFor: 'transaction.form.saved' as const,
  },
];

/**
 * The full way, one step for each field. The helper save gives a list of steps, not a single one,
 * which is why it is spread at the end.
 */
const form = () => [
  field(
    'transaction.form.type',
    'swap_horiz',
    ['نوع تراکنش', 'Transaction type', 'نوع المعاملة'],
    [
      'خرج بوده، درآمد، یا پولی که بین حساب‌هایت جابه‌جا شده؟',
      'Was it an expense, income, or money moved between your accounts?',
      'هل كان مصروفًا أم دخلًا أم نقلًا بين حساباتك؟',
    ],
  ),
  title(),
  amount(),
  required('transaction.form.category', 'category', words.category, [
    'دسته‌ای انتخاب کن تا گزارش‌ها و بودجه‌هایت درست باشند.',
    'Choose one, so that reports and budgets add up.',
    'اختر فئة لتكون تقاريرك وميزانياتك صحيحة.',
  ]),
  required('transaction.form.account', 'account_balance_wallet', words.bankAccount, [
    'پول از کدام حساب رفت یا به کدام آمد؟',
    'Which account did the money leave or reach?',
    'من أي حساب خرج المال أو إلى أيها دخل؟',
  ]),
  field('transaction.form.date', 'calendar_month', words.date, [
    'اگر امروز نبود، روزش را عوض کن.',
    'Change it if it wasn’t today.',
    'غيّره إن لم يكن اليوم.',
  ]),
  ...save('transaction.form'),
];

/**
 * The keys 'txn.daygroup' and 'transaction.page.row' are put on the screen by DayGroup, on the
 * first day and its first row. A key renamed here but not there would leave its step without a
 * target.
 */
const page = () => [
  shown(
    'txn.search',
    'search',
    ['جست‌وجو و فیلتر', 'Search and filter', 'البحث والتصفية'],
    [
      'با چند حرف یا یک فیلتر، هر تراکنشی را پیدا کن.',
      'A few letters or a filter find any transaction.',
      'بضعة أحرف أو تصفية تجد أي معاملة.',
    ],
  ),
  shown(
    'txn.daygroup',
    'event_note',
    ['روز به روز', 'Day by day', 'يومًا بيوم'],
    ['بالای هر روز، جمع همان روز است.', 'Above each day stands its sum.', 'فوق كل يوم مجموعه.'],
  ),
  shown(
    'transaction.page.row',
    'receipt_long',
    ['هر تراکنش', 'Each transaction', 'كل معاملة'],
    [
      'بزن تا ویرایش کنی، بکش تا حذف شود، نگه دار تا چند تا را انتخاب کنی.',
      'Tap to edit, swipe to delete, hold to choose several.',
      'اضغط للتعديل، واسحب للحذف، واضغط مطولًا لاختيار عدة معاملات.',
    ],
  ),
  addNext('txn.fab'),
];
