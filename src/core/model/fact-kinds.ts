// What the assistant may know of a household: what kind of value each fact has, and how it is called.
import type { FinancialFactType } from './enums.ts';
import type { TextTriple } from './language.ts';

export interface FactKind {
  readonly type: FinancialFactType;
  readonly name: TextTriple;
  /** What can be chosen, by its value; without it the values are names of other things. */
  readonly options?: Readonly<Record<string, TextTriple>>;
  /** Several values may hold. */
  readonly isMany?: true;
}

const kind = (type: FinancialFactType, name: TextTriple, more: Omit<FactKind, 'type' | 'name'> = {}): FactKind => ({
  type,
  name,
  ...more,
});

/** A key that ends in a colon stands for one fact of each of several things. Amounts are tomans. */
export const factKinds: Readonly<Record<string, FactKind>> = {
  household_size: kind('number', ['تعداد نفرات خانوار', 'Household size', 'عدد أفراد الأسرة']),
  car_owner: kind('bool', ['ماشین دارم', 'I own a car', 'أملك سيارة']),
  'loan_principal:': kind('money', ['اصل وام', 'Loan principal', 'أصل القرض']),
  rahn_rate_monthly_pct: kind('number', [
    'نرخ تبدیل رهن به اجاره (٪ ماهانه)',
    'Rahn-to-rent rate (% monthly)',
    'معدل تحويل الرهن إلى إيجار (٪ شهريًا)',
  ]),
  rahn_amount: kind('money', ['مبلغ رهن', 'Rahn deposit', 'مبلغ الرهن']),
  ejare_amount: kind('money', ['اجاره‌ی ماهانه', 'Monthly rent', 'الإيجار الشهري']),
  business_account_ids: kind('choice', ['حساب‌های کاری', 'Business accounts', 'حسابات العمل'], { isMany: true }),
  important_categories: kind('choice', ['دسته‌های مهم', 'Important categories', 'الفئات المهمة'], { isMany: true }),
  hourly_hours_per_week: kind('number', ['ساعت کار در هفته', 'Work hours per week', 'ساعات العمل أسبوعيًا']),
  cash_price: kind('money', ['قیمت نقدی', 'Cash price', 'السعر النقدي']),
  installment_offer: kind('money', ['جمع اقساط پیشنهادی', 'Installment offer total', 'مجموع الأقساط المعروضة']),
  installment_months: kind('number', ['تعداد ماه‌های قسط', 'Installment months', 'عدد أشهر التقسيط']),
  kids_allowance: kind('money', ['توجیبی بچه‌ها', 'Kids’ allowance', 'مصروف الأطفال']),
  payday_day: kind('number', ['روزِ حقوق', 'Payday', 'يوم الراتب']),
  income_monthly: kind('money', ['درآمدِ ماهانه', 'Monthly income', 'الدخل الشهري']),
  dependants: kind('number', ['تعدادِ نان‌خورها', 'Dependants', 'عدد المُعالين']),
  housing_status: kind('choice', ['وضعیتِ خانه', 'Housing', 'السكن'], {
    options: {
      tenant: ['اجاره‌ای', 'Renting', 'إيجار'],
      owner: ['ملکِ خودم', 'I own it', 'ملكي'],
      family: ['با خانواده زندگی می‌کنم', 'Living with family', 'أعيش مع العائلة'],
      other: ['یه جورِ دیگه', 'Something else', 'شيء آخر'],
    },
  }),
  household_role: kind('choice', ['وضعیتِ خانوار', 'Household', 'الأسرة'], {
    options: {
      single: ['مجرد', 'Single', 'أعزب'],
      head: ['متأهل / سرپرستِ خانواده', 'Married / head of family', 'متزوج / معيل أسرة'],
    },
  }),
  income_source: kind('choice', ['منبعِ درآمد', 'Income source', 'مصدر الدخل'], {
    options: {
      salaried: ['حقوق‌بگیر', 'Salaried', 'موظف براتب'],
      freelancer: ['آزاد و فریلنسر', 'Self-employed / freelancer', 'عمل حر'],
      business: ['صاحب کسب‌وکار', 'Business owner', 'صاحب عمل'],
      retired: ['بازنشسته', 'Retired', 'متقاعد'],
      student_none: ['دانشجو یا فعلاً بدون درآمد', 'Student or no income for now', 'طالب أو بلا دخل حاليًا'],
      mixed: ['چند منبع', 'Several sources', 'عدة مصادر'],
    },
  }),
};

/** Undefined for a key that nobody knows. */
export function factKindOf(key: string): FactKind | undefined {
  const known = Object.hasOwn(factKinds, key) && !key.endsWith(':') ? key : key.slice(0, key.indexOf(':') + 1);
  return known !== '' && Object.hasOwn(factKinds, known) ? factKinds[known] : undefined;
}

/** What people may add by themselves: whatever an answer or a figure rests on. */
export const addableFacts = [
  'household_size',
  'ejare_amount',
  'income_monthly',
  'payday_day',
  'housing_status',
  'income_source',
];

/** Days of a month and people are counted whole, and within bounds. */
const factBounds: Readonly<Record<string, readonly [least: number, most: number]>> = {
  payday_day: [1, 31],
  household_size: [1, 30],
  dependants: [0, 30],
  hourly_hours_per_week: [0, 168],
  installment_months: [1, 600],
};

/** Null for what the fact cannot be. */
export function factNumber(key: string, typed: string): number | null {
  const number = typed.trim() === '' ? Number.NaN : Number(typed);
  const bounds = factBounds[key];
  if (!Number.isFinite(number) || number < 0) return null;
  if (!bounds) return number;
  return Number.isInteger(number) && number >= bounds[0] && number <= bounds[1] ? number : null;
}
