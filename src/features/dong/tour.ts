// The tour of the shared expenses.

import { shown, told } from '#core/live/tour-steps.ts';
import type { TourBuilder } from '#core/navigation/index.ts';

/**
 * Describes the tour for /app/dong in four steps: the totals of all groups, joining by code,
 * splitting and settling, and starting a group. The first and last are built with shown and carry
 * a key, 'dong.hero' and 'dong.fab', before the icon; the two between use told, which takes just
 * an icon and texts. Texts come as heading, then explanation, each in Persian, English and Arabic.
 */
export const dongTour: TourBuilder = async () => ({
  route: '/app/dong',
  steps: [
    shown(
      'dong.hero',
      'account_balance_wallet',
      ['همه‌ی گروه‌ها', 'All groups', 'كل المجموعات'],
      ['چقدر باید بگیری و چقدر باید بدهی.', 'What you’ll get back, and what you owe.', 'ما ستسترده وما عليك.'],
    ),
    told(
      'group_add',
      ['پیوستن با کد', 'Join with code', 'الانضمام برمز'],
      [
        'دعوت‌نامه گرفته‌ای؟ نشانش بالای صفحه است.',
        'Got an invitation? Its icon is at the top of the page.',
        'وصلتك دعوة؟ أيقونتها في أعلى الصفحة.',
      ],
    ),
    told(
      'call_split',
      ['تقسیم و تسویه', 'Split and settle', 'التقسيم والتسوية'],
      [
        'در هر گروه خرج‌ها را بنویس؛ سهم هر نفر خودش حساب می‌شود.',
        'Enter expenses in a group; everybody’s share is worked out for you.',
        'سجّل المصاريف في كل مجموعة؛ وتُحسب حصة كل شخص تلقائيًا.',
      ],
    ),
    shown(
      'dong.fab',
      'groups',
      ['گروه تازه', 'A new group', 'مجموعة جديدة'],
      [
        'دیگران لازم نیست وارنو داشته باشند؛ نامشان کافی است.',
        'The others don’t need Varnu; their names are enough.',
        'لا يحتاج الآخرون إلى وارنو؛ أسماؤهم تكفي.',
      ],
    ),
  ],
});
