// The pages to which answers lead: that of one record, else the list where all of its kind stand.
import type { AnswerLink } from '#core/model/assistant-cards.ts';
import type { Texts } from '#core/model/language.ts';

/**
 * Builds in-app links from one table that gives each kind of record its path segment and then its
 * title in Persian, English and Arabic. linksTo passes the titles to t in that order, so the order
 * within a row matters.
 */
const lists = {
  account: ['accounts', 'حساب‌ها', 'Accounts', 'الحسابات'],
  asset: ['daraei', 'دارایی‌ها', 'Assets', 'الأصول'],
  belonging: ['property', 'املاک', 'Property', 'العقارات'],
  budget: ['budgets', 'بودجه‌ها', 'Budgets', 'الميزانيات'],
  cheque: ['chek', 'چک‌ها', 'Cheques', 'الشيكات'],
  debt: ['talab', 'بدهی و طلب', 'Debts', 'الديون'],
  due: ['calendar', 'تقویم سررسیدها', 'Calendar of payments due', 'تقويم الاستحقاقات'],
  goal: ['hadaf', 'هدف‌های پس‌انداز', 'Savings goals', 'أهداف التوفير'],
  group: ['dong', 'دنگ', 'Shared bills', 'الفواتير المشتركة'],
  month: ['plan', 'برنامه‌ی ماه', 'Plan of the month', 'خطة الشهر'],
  plan: ['aghsat', 'اقساط', 'Installments', 'الأقساط'],
  reminder: ['reminders', 'یادآورها', 'Reminders', 'التذكيرات'],
  rule: ['recurring', 'تکرارشونده‌ها', 'Recurring', 'المتكررة'],
} as const;

/**
 * Encoding keeps the id within one path segment: the goal "a/b" becomes /app/hadaf/a%2Fb.
 */
export const routeOf = (kind: keyof typeof lists, id: string): string =>
  `/app/${lists[kind][0]}/${encodeURIComponent(id)}`;

export function linksTo(
  { t }: { readonly t: Texts },
  kind: keyof typeof lists,
  found: readonly { readonly id: string; readonly name: string }[] = [],
): readonly AnswerLink[] {
  const [page, persian, english, arabic] = lists[kind];
  const [one, ...others] = found;
  // Exactly one record leads to its own page under its own name. None or several lead to the list,
  // so a caller that passes no records gets the general link.
  return one && others.length === 0
    ? [{ title: one.name, route: routeOf(kind, one.id) }]
    : [{ title: t(persian, english, arabic), route: `/app/${page}` }];
}
