// The tour of the categories.

import { shown, told } from '#core/live/tour-steps.ts';
import type { TourBuilder } from '#core/navigation/index.ts';

/**
 * The keys 'cat.tabs' and 'cat.fab' are the ones that the categories screen puts on its tabs and
 * its add button, so a key must be changed in both places. The step made with `told` names no
 * place on the page. Texts come in the order Persian, English, Arabic.
 */
export const categoriesTour: TourBuilder = async () => ({
  route: '/app/categories',
  steps: [
    shown(
      'cat.tabs',
      'swap_horiz',
      ['هزینه و درآمد', 'Expense and income', 'المصروف والدخل'],
      ['هر کدام دسته‌های خودش را دارد.', 'Each has categories of its own.', 'لكل منهما فئاته.'],
    ),
    told(
      'delete_outline',
      ['چیزی گم نمی‌شود', 'Nothing gets lost', 'لا يضيع شيء'],
      [
        'وقتی دسته‌ای را حذف می‌کنی، تراکنش‌هایش به دسته‌ای می‌روند که خودت می‌گویی.',
        'When you delete a category, its transactions move to the one you choose.',
        'عند حذف فئة، تنتقل معاملاتها إلى الفئة التي تختارها.',
      ],
    ),
    shown(
      'cat.fab',
      'add',
      ['دسته‌ی تازه', 'A new category', 'فئة جديدة'],
      ['نام، آیکن و رنگش با تو.', 'Its name, icon and colour are yours to choose.', 'اختر اسمها وأيقونتها ولونها.'],
    ),
  ],
});
