// The areas and modules of the app as the reports name them. Whatever has a section of its own is called as that is.
import type { TextTriple } from '#core/model/language.ts';
import { words } from '#core/model/words.ts';
import type { IconName } from '#core/ui/icons/icon.tsx';

export interface Area {
  readonly icon: IconName;
  /**
   * In the order Persian, English, Arabic, as in every triple here.
   */
  readonly name: TextTriple;
}

/**
 * Keys are compared as they arrive, so renaming one here makes its area fall back to the bare key.
 * The table below takes some of its names from this one while the module loads, so this has to
 * stand above it, and removing a key that is read there throws at import.
 */
const areas: Readonly<Record<string, Area>> = {
  transaction: { icon: 'swap_vert', name: words.transactions },
  budget: { icon: 'pie_chart', name: ['بودجه‌ها', 'Budgets', 'الميزانيات'] },
  category: { icon: 'label_outline', name: words.categories },
  recurring: { icon: 'repeat', name: ['تراکنش‌های تکرارشونده', 'Recurring transactions', 'المعاملات المتكررة'] },
  bank_account: { icon: 'account_balance', name: ['حساب‌های بانکی', 'Bank accounts', 'الحسابات البنكية'] },
  aghsat: { icon: 'credit_score', name: ['اقساط', 'Installments', 'الأقساط'] },
  chek: { icon: 'receipt_long', name: ['چک‌ها', 'Cheques', 'الشيكات'] },
  hadaf: { icon: 'flag', name: ['هدف‌های پس‌انداز', 'Savings goals', 'أهداف الادخار'] },
  daraei: { icon: 'diamond', name: ['دارایی‌ها', 'Assets', 'الأصول'] },
  daraei_sell: { icon: 'sell', name: ['فروش دارایی', 'Asset sales', 'بيع الأصول'] },
  dong: { icon: 'groups', name: ['دنگ', 'Dong', 'دونغ'] },
  building: { icon: 'apartment', name: ['ساختمان‌ها', 'Buildings', 'المباني'] },
  property: { icon: 'home_work', name: ['املاک', 'Property', 'العقارات'] },
  payroll: { icon: 'schedule', name: ['روزهای کاری', 'Work days', 'أيام العمل'] },
  payroll_job: { icon: 'badge', name: ['شغل‌ها', 'Jobs', 'الوظائف'] },
  contract: { icon: 'contacts', name: ['مخاطبین', 'Contacts', 'جهات الاتصال'] },
};

/** One that nobody described yet is called by its key. */
export const areaOf = (key: string): Area =>
  Object.hasOwn(areas, key) ? areas[key]! : { icon: 'apps', name: [key, key, key] };

/**
 * Modules are counted under keys of their own, often a plural or a wider notion: goals here is
 * hadaf above, and payroll means the pay as a whole, where the area of that key means work days.
 */
const modules: Readonly<Record<string, TextTriple>> = {
  transactions: words.transactions,
  bank_sms: ['پیامک بانک', 'Bank SMS', 'رسائل البنك'],
  budgets: areas.budget!.name,
  goals: areas.hadaf!.name,
  aghsat: areas.aghsat!.name,
  chek: areas.chek!.name,
  daraei: areas.daraei!.name,
  dong: areas.dong!.name,
  building: areas.building!.name,
  payroll: ['حقوق و دستمزد', 'Payroll', 'الرواتب'],
  recurring: ['تکرارشونده‌ها', 'Recurring', 'المتكررة'],
  reports: ['گزارش‌ها', 'Reports', 'التقارير'],
  stories: ['روایت‌ها', 'Stories', 'القصص'],
  assistant: ['دستیار', 'Assistant', 'المساعد'],
  hoshdar: ['هشدارها', 'Alerts', 'التنبيهات'],
  price_board: ['نمای بازار', 'Market view', 'أسعار السوق'],
  guide: ['راهنما', 'Guide', 'الدليل'],
  calendar: ['تقویم', 'Calendar', 'التقويم'],
  talab: ['طلب و بدهی', 'Debts', 'الديون'],
  property: areas.property!.name,
  reminders: ['یادآورها', 'Reminders', 'التذكيرات'],
  suggestions: ['پیشنهادها', 'Suggestions', 'الاقتراحات'],
  categories: words.categories,
};

/**
 * An unknown key is shown as it is in all three languages, so a new module still appears in the
 * reports. Asking for own keys matters: a key such as toString would otherwise find an inherited
 * function instead of a name.
 */
export const moduleName = (key: string): TextTriple => (Object.hasOwn(modules, key) ? modules[key]! : [key, key, key]);
