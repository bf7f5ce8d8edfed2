// The tour of the budgets: the first one, then the page.

import { addNext, begin, chapterFor, currency, field, help, required, save, shown } from '#core/live/tour-steps.ts';
import type { TourBuilder } from '#core/navigation/index.ts';
import { appStore } from '#core/state/app-store.ts';
import { currentBudgetsProvider, renewBudgets } from './store/budgets.ts';

/**
 * Renews the list before it reads it, since the answer decides how the chapter is built and a list
 * from before the renewal could be out of date. It reads straight from the app's store because a
 * tour builder runs outside of any component and has no hooks.
 */
async function hasNoBudget() {
  await renewBudgets();
  // Where no list is held, the length is undefined and the comparison gives false: an unknown list
  // does not pass for an empty one.
  return appStore().get(currentBudgetsProvider).value?.length === 0;
}

/**
 * The check is awaited before chapterFor is called, so the chapter gets a settled yes or no. The
 * two step lists are constants declared further down; that works because this function runs only
 * after the whole module has loaded.
 */
export const budgetsTour: TourBuilder = async (start) =>
  chapterFor(
    {
      route: '/app/budgets',
      permission: 'transaction_create',
      invitation: () => begin('budget.fab', 'budget.cta.create'),
      form,
      page,
    },
    await hasNoBudget(),
    start,
  );

/**
 * The keys have to equal the stepKey values of the targets in the form sheet, and the steps follow
 * the order of the fields there. The two required steps are the ones whose filled state the sheet
 * reports through setTourFieldFilled; a renamed key must change in both places. The currency field
 * is drawn only when there are currencies to choose from. What save returns is spread, as it gives
 * several steps.
 */
const form = () => [
  required(
    'budget.form.amount',
    'savings',
    ['مبلغ بودجه', 'Budget amount', 'مبلغ الميزانية'],
    ['هر ماه حداکثر چقدر؟', 'How much a month at most?', 'كم شهريًا كحد أقصى؟'],
  ),
  required(
    'budget.form.category',
    'category',
    ['دسته‌ی هزینه', 'Expense category', 'فئة المصروف'],
    ['این سقف برای کدام خرج‌هاست؟', 'Which spending is it for?', 'لأي مصاريف هذا السقف؟'],
  ),
  currency('budget.form.currency'),
  field(
    'budget.form.active',
    'check_circle',
    ['فعال', 'Active', 'نشطة'],
    [
      'تا روشن است، وقتی به سقف نزدیک شوی خبرت می‌کنیم.',
      'While it’s on, we tell you when the limit is near.',
      'ما دامت مفعّلة، نخبرك عند الاقتراب من السقف.',
    ],
  ),
  field(
    'budget.form.temporary',
    'event_repeat',
    ['بودجه‌ی موقت', 'Temporary budget', 'ميزانية مؤقتة'],
    [
      'اگر فقط برای چند ماه است، مثلاً یک سفر.',
      'If it’s for a few months only, such as a trip.',
      'إن كانت لبضعة أشهر فقط، كرحلة مثلًا.',
    ],
  ),
  ...save('budget.form'),
];

/**
 * Goes through the page from the general to the single budget and ends at the button for adding
 * one, the same key with which the invitation above begins.
 */
const page = () => [
  help('budget.page.help'),
  shown(
    'budget.page.month',
    'calendar_month',
    ['ماه‌ها', 'The months', 'الأشهر'],
    [
      'ماه‌های قبل و بعد را از اینجا ببین.',
      'See earlier and later months here.',
      'اطلع على الأشهر السابقة والقادمة هنا.',
    ],
  ),
  shown(
    'budget.hero',
    'savings',
    ['چقدر مانده', 'What is left', 'كم بقي'],
    [
      'مانده‌ی همه‌ی بودجه‌ها. بزن تا پیش‌بینی پایان ماه را ببینی.',
      'What all budgets have left. Tap it for the forecast of the month.',
      'المتبقي من كل الميزانيات. اضغط لترى توقع نهاية الشهر.',
    ],
  ),
  shown(
    'budget.page.attention',
    'warning_amber',
    ['در چه حالی‌اند', 'How they stand', 'كيف حالها'],
    [
      'چندتا از سقف گذشته‌اند یا نزدیک‌اند، و چندتا در مسیرند.',
      'How many are over their limit or close to it, and how many are on track.',
      'كم منها تجاوز سقفه أو اقترب منه، وكم منها على المسار.',
    ],
  ),
  shown(
    'budget.page.composition',
    'pie_chart',
    ['پول کجا رفت', 'Where it went', 'أين ذهب المال'],
    [
      'بزرگ‌ترین خرج‌ها، و آنچه هنوز بودجه ندارد.',
      'The biggest spending, and what has no budget yet.',
      'أكبر المصاريف وما ليس له ميزانية بعد.',
    ],
  ),
  shown(
    'budget.list',
    'list_alt',
    ['بودجه‌ها', 'The budgets', 'الميزانيات'],
    ['آنچه توجه می‌خواهد بالاتر است.', 'What needs attention stands first.', 'ما يحتاج انتباهك يأتي أولًا.'],
  ),
  shown(
    'budget.suggest',
    'auto_awesome',
    ['پیشنهادها', 'Suggestions', 'اقتراحات'],
    [
      'سقف‌هایی بر پایه‌ی خرج ماه‌های گذشته‌ات.',
      'Caps that follow what you spent in past months.',
      'سقوف مبنية على إنفاقك في الأشهر الماضية.',
    ],
  ),
  addNext('budget.fab'),
];
