// The tour of the budgets' page.
import type { TourBuilder } from '#core/navigation/index.ts';
import { addNext, shown } from '#features/tour/index.ts';

export const budgetsTour: TourBuilder = async () => ({
  route: '/app/budgets',
  steps: [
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
  ],
});
