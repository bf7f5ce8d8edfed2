// What several parts of a building's finance say in the same words.
import type { Texts, TextTriple } from '#core/model/language.ts';
import type { BuildingTransaction, SplitMethod } from '#core/model/records/building.ts';
import type { IconName } from '#core/ui/icons/icon.tsx';
import { ownerText, tenantText } from '../../logic/texts.ts';

/**
 * Holds wording and choices that the finance views share, so that they read the same wherever they
 * appear. The functions take t from the caller, which ties their text to the language the
 * component renders in. The split looks keep plain triples instead, to be spread into t by whoever
 * shows them. Nothing here has state or depends on an order of calls.
 */
export const transactionsFailedText = (t: Texts) =>
  t(
    'دریافت تراکنش‌ها ناموفق بود (نیازمند اتصال).',
    'Failed to load transactions (connection required).',
    'فشل تحميل المعاملات (يتطلب اتصالًا).',
  );
export const payerText = (t: Texts) => t('پرداخت بر عهده', 'Payer responsibility', 'مسؤولية الدفع');
/**
 * `as const` keeps the values as literals and `satisfies` checks them against the payer type
 * without widening them, so a misspelled value fails to compile and callers still get the exact
 * union.
 */
export const payerOptions = (t: Texts) =>
  [
    { value: 'owner', label: ownerText(t), icon: 'person_pin' },
    { value: 'tenant', label: tenantText(t), icon: 'key' },
  ] as const satisfies readonly { value: BuildingTransaction['payerType']; label: string; icon: IconName }[];

/**
 * Each triple is in the order Persian, English, Arabic, the same order in which t takes its
 * arguments.
 */
interface SplitLook {
  readonly icon: IconName;
  readonly title: TextTriple;
  readonly detail: TextTriple;
}

/**
 * Keyed by every split method, so a method added to SplitMethod does not compile until it has a
 * look here.
 */
export const splitLooks: Readonly<Record<SplitMethod, SplitLook>> = {
  equal: {
    icon: 'balance',
    title: ['مساوی', 'Equal', 'بالتساوي'],
    detail: ['سهمِ همه‌ی واحدها برابر است', 'Every unit pays the same share', 'كل وحدة تدفع الحصة نفسها'],
  },
  area: {
    icon: 'square_foot',
    title: ['بر اساس متراژ', 'By area', 'حسب المساحة'],
    detail: [
      'واحدِ بزرگ‌تر، سهمِ بیشتر (بر پایه‌ی متراژ)',
      'Bigger unit pays more (based on area)',
      'الوحدة الأكبر تدفع أكثر (حسب المساحة)',
    ],
  },
  occupants: {
    icon: 'groups',
    title: ['بر اساس نفرات', 'By occupants', 'حسب عدد الأفراد'],
    detail: [
      'هرچه ساکنانِ واحد بیشتر، سهمِ بیشتر',
      'More residents means a bigger share',
      'كلما زاد عدد السكان زادت الحصة',
    ],
  },
  custom: {
    icon: 'tune',
    title: ['دستی', 'Custom', 'يدوي'],
    detail: ['مبلغِ هر واحد را خودتان وارد کنید', 'Enter each unit’s amount yourself', 'أدخل مبلغ كل وحدة بنفسك'],
  },
};

export const newTransactionText = (t: Texts) => t('تراکنش ساختمان', 'Building transaction', 'معاملة المبنى');
export const newCategoryText = (t: Texts) => t('دسته‌ی جدید', 'New category', 'فئة جديدة');
export const newRecurringText = (t: Texts) => t('شارژِ دوره‌ای جدید', 'New recurring charge', 'رسوم دورية جديدة');
