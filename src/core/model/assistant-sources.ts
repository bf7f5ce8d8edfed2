// On what an answer of the assistant rests, as people read it. Devices keep these names.
import type { TextTriple } from './language.ts';
import { words } from './words.ts';

/**
 * Persian, English, Arabic, in that order, as in each row below. It is held once because
 * remembering and forgetting a fact show people the same label.
 */
const notes: TextTriple = ['یادداشت درباره‌ی تو', 'Notes about you', 'ملاحظات عنك'];

/**
 * Gives back the very object it is handed; its work is done by the type checker. Name is inferred
 * from the keys, so each row is checked as a TextTriple while the exact keys stay known. Annotated
 * as a Record of string, the table would lose them, and SourceName would be any string.
 */
const table = <Name extends string>(rows: Readonly<Record<Name, TextTriple>>) => rows;

/**
 * A key is matched letter for letter by isSource, so a name kept under a key that is later renamed
 * is no longer recognised.
 */
export const sourceNames = table({
  get_day_report: ['گزارشِ روز', 'Daily report', 'تقرير اليوم'],
  get_month_report: ['گزارشِ ماه', 'Monthly report', 'تقرير الشهر'],
  compare_months: ['مقایسه‌ی ماه‌ها', 'Month comparison', 'مقارنة الأشهر'],
  get_category_breakdown: ['تفکیک دسته‌ها', 'Category breakdown', 'تفصيل الفئات'],
  find_transactions: words.transactions,
  list_categories: words.categories,
  list_accounts: ['حساب‌ها', 'Accounts', 'الحسابات'],
  list_budgets: ['بودجه‌ها', 'Budgets', 'الميزانيات'],
  list_installments: ['اقساط', 'Installments', 'الأقساط'],
  list_cheques: ['چک‌ها', 'Cheques', 'الشيكات'],
  list_recurring: ['تکرارشونده‌ها', 'Recurring', 'المتكررة'],
  list_upcoming_dues: ['سررسیدها', 'Due dates', 'الاستحقاقات'],
  get_market_prices: ['نمای بازار', 'Market view', 'أسعار السوق'],
  remember_fact: notes,
  forget_fact: notes,
  list_assets: ['دارایی‌ها', 'Assets', 'الأصول'],
  list_properties: ['املاک', 'Properties', 'العقارات'],
  get_net_worth: ['خالص دارایی', 'Net worth', 'صافي الثروة'],
  list_savings_goals: ['اهدافِ پس‌انداز', 'Savings goals', 'أهداف الادّخار'],
  list_dong_balances: ['دنگ', 'Shared expenses', 'المصاريف المشتركة'],
  analyze_spending_trends: ['روند خرج', 'Spending trend', 'اتجاه الإنفاق'],
  analyze_anomalies: ['موارد غیرعادی', 'Unusual items', 'عناصر غير معتادة'],
  analyze_budget_health: ['سلامت بودجه', 'Budget pace', 'وتيرة الميزانية'],
  analyze_cashflow_forecast: ['پیش‌بینی نقدینگی', 'Cash-flow forecast', 'توقع السيولة'],
  analyze_savings_capacity: ['ظرفیت پس‌انداز', 'Saving capacity', 'القدرة على الادخار'],
  analyze_goal_eta: ['زمان رسیدن به هدف', 'Goal ETA', 'موعد بلوغ الهدف'],
  analyze_debt_plan: ['برنامه بدهی', 'Debt plan', 'خطة الديون'],
  get_financial_health: ['نمره سلامت مالی', 'Financial health', 'الصحة المالية'],
  draft_transaction: ['آماده‌کردن تراکنش', 'Preparing a transaction', 'تحضير معاملة'],
  draft_cheque: ['آماده‌کردن چک', 'Preparing a cheque', 'تحضير شيك'],
  draft_goal_contribution: ['آماده‌کردن واریز به هدف', 'Preparing a goal deposit', 'تحضير إيداع للهدف'],
  draft_installment_payment: ['آماده‌کردن پرداخت قسط', 'Preparing an instalment payment', 'تحضير دفعة قسط'],
  draft_asset: ['پیش‌نویس خرید دارایی', 'Asset purchase draft', 'مسودة شراء أصل'],
  draft_savings_goal: ['پیش‌نویس هدف پس‌انداز', 'Savings goal draft', 'مسودة هدف ادخار'],
  explain_feature: ['راهنمای برنامه', 'App guide', 'دليل التطبيق'],
  search_memories: ['حافظه‌ی دستیار', 'Assistant memory', 'ذاكرة المساعد'],
});

/**
 * Follows the keys of the table: a new row widens this type without a second list to keep in step.
 */
export type SourceName = keyof typeof sourceNames;

/**
 * Looks only at the table's own keys. With the in operator, inherited names such as toString would
 * pass too, and a lookup would then give a function instead of three texts. After a true answer
 * the name can index sourceNames.
 */
export const isSource = (name: string): name is SourceName => Object.hasOwn(sourceNames, name);
