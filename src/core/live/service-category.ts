// What a page is about, as the colour that its tile has in the dark theme.
import { serviceCategoryColors } from '#core/model/enums.ts';

/**
 * Looks a route up in a small table and gives the colour of its group, or the support colour when
 * no row lists it.
 */
const { money, reports, planning, assets, debt, calendar, social, support } = serviceCategoryColors;
const rewards = '#D9AE5C';

/**
 * Each row starts with its colour, followed by the routes that get it.
 */
const colors: readonly (readonly [color: string, ...routes: string[]])[] = [
  [money, '/app/transactions', '/app/categories'],
  [reports, '/app/reports', '/app/suggestions', '/app/assistant/chat'],
  [planning, '/app/budgets', '/app/hadaf', '/app/recurring'],
  [assets, '/app/daraei', '/app/daraei/my-types', '/app/price-board', '/app/property', '/app/payroll'],
  [debt, '/app/aghsat', '/app/chek', '/app/talab'],
  [calendar, '/app/calendar', '/app/hoshdar', '/app/reminders', '/app/notifications'],
  [social, '/app/dong', '/app/buildings', '/app/announcements'],
  [rewards, '/app/kifpool', '/app/moaref', '/app/padash'],
];

/**
 * Routes must match whole: '/app/daraei/my-types' needs its own entry, and '/app/budgets/7' would
 * get the support colour.
 */
export const serviceCategoryColor = (route: string): string =>
  colors.find(([, ...routes]) => routes.includes(route))?.[0] ?? support;
