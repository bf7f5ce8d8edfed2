// What an alert can watch: what it is called, in what it is measured, and of which records the person picks one.
import type { HoshdarPicker } from '../enums.ts';
import type { TextTriple } from '../language.ts';
import type { Hoshdar } from '../records/hoshdar.ts';
import { isRelative } from './condition.ts';

/** Rials, percent or grams of gold. */
export type AlertUnit = 'rial' | 'darsad' | 'geram';

/**
 * What the rest of the code may ask of a source without knowing which one it is. The two optional
 * marks are left out where they do not hold, so a missing one reads as no.
 */
export interface AlertSource {
  readonly label: TextTriple;
  /**
   * Empty in all three languages for a key that is not in the table, so whoever shows it has to
   * cope with an empty text.
   */
  readonly description: TextTriple;
  /**
   * Of the watched value itself. A threshold is told in it only for a fixed condition: for
   * `hesab_mojodi`, `kamtar` takes rials, but `oft` takes percent, as `thresholdUnitOf` decides.
   */
  readonly unit: AlertUnit;
  /**
   * The kind of record to choose from; `none` where the source watches everything at once and
   * there is nothing to pick.
   */
  readonly picker: HoshdarPicker;
  /** Names the watched number in a sentence. */
  readonly subject: (name: string) => TextTriple;
  /** Follows prices, which tremble around every threshold. */
  readonly trembles?: true;
  /** Begins anew with each month. */
  readonly isMonthly?: true;
}

/** In the order in which they are offered. */
const alertSources = {
  daraei_gheymat: {
    label: ['قیمت دارایی', 'Asset price', 'سعر الأصل'],
    description: [
      'قیمت لحظه‌ای طلا، دلار، سکه، رمزارز…',
      'Live price of gold, dollar, coin, crypto…',
      'السعر المباشر للذهب والدولار والمسكوكات والعملات الرقمية…',
    ],
    unit: 'rial',
    picker: 'daraeiType',
    // The name goes in unchanged, the same for all three languages; only the words around it and
    // their order differ.
    subject: (name) => [`قیمت ${name}`, `${name} price`, `سعر ${name}`],
    trembles: true,
  },
  nerkh_arz: {
    label: ['نرخ ارز', 'Currency rate', 'سعر الصرف'],
    description: ['نرخ یک ارز در برابر ریال', 'A currency’s rate against the rial', 'سعر عملة مقابل الريال'],
    unit: 'rial',
    picker: 'currency',
    subject: (name) => [`نرخ ${name}`, `${name} rate`, `سعر ${name}`],
    trembles: true,
  },
  daraei_arzesh: {
    label: ['ارزش یک دارایی من', 'One holding’s value', 'قيمة أحد أصولي'],
    description: ['ارزش امروزِ مقداری که داری', 'Today’s value of the quantity you hold', 'قيمة ما تملكه اليوم'],
    unit: 'rial',
    picker: 'daraei',
    subject: (name) => [`ارزش ${name}`, `Value of ${name}`, `ثمن ${name}`],
    trembles: true,
  },
  portfolio_arzesh: {
    label: ['ارزش کل دارایی‌ها', 'Total assets', 'إجمالي الأصول'],
    description: ['ارزش امروزِ همه‌ی دارایی‌هایت', 'Today’s value of everything you hold', 'قيمة كل ما تملكه اليوم'],
    unit: 'rial',
    picker: 'none',
    // Takes no name, as nothing is picked for this source; whatever the caller passes is ignored.
    subject: () => ['ارزش کل دارایی‌ها', 'Total assets', 'إجمالي الأصول'],
    trembles: true,
  },
  portfolio_sood: {
    label: ['سود دارایی‌ها', 'Portfolio return', 'عائد المحفظة'],
    description: [
      'سود یا زیان نسبت به پولی که داده‌ای',
      'Profit or loss against what you paid',
      'الربح أو الخسارة مقارنة بما دفعته',
    ],
    unit: 'darsad',
    picker: 'none',
    // The value is a percentage already, and `hasMoved` would take percent of that: from 20 to 22
    // is a rise of 10, not of 2. From a base of 0 it tells no move at all.
    subject: () => ['سود دارایی‌ها', 'Portfolio return', 'عائد المحفظة'],
    trembles: true,
  },
  hesab_mojodi: {
    label: ['موجودی حساب', 'Account balance', 'رصيد الحساب'],
    description: [
      'موجودی یکی از حساب‌های بانکی‌ات',
      'The balance of one of your bank accounts',
      'رصيد أحد حساباتك البنكية',
    ],
    unit: 'rial',
    picker: 'hesabBanki',
    subject: (name) => [`موجودی ${name}`, `${name} balance`, `رصيد ${name}`],
  },
  masraf_budget: {
    label: ['مصرف بودجه', 'Budget usage', 'استهلاك الميزانية'],
    description: ['چقدر از سقف این ماه خرج شده', 'How much of this month’s cap is spent', 'كم صُرف من سقف هذا الشهر'],
    unit: 'darsad',
    picker: 'budget',
    // Measured against the cap: with a cap of 5,000,000 rials, a threshold of 80 is reached at
    // 4,000,000 spent.
    subject: (name) => [`مصرف بودجه‌ی ${name}`, `${name} budget usage`, `استهلاك ميزانية ${name}`],
    isMonthly: true,
  },
  kharj_daste: {
    label: ['خرج یک دسته', 'Category spend', 'إنفاق فئة'],
    description: ['خرج این ماه در یک دسته', 'This month’s spend in one category', 'إنفاق هذا الشهر في فئة واحدة'],
    unit: 'rial',
    picker: 'category',
    // The sum starts from nothing with each month, so a `kamtar` condition with a positive
    // threshold is met at that point, though nobody has cut any spending.
    subject: (name) => [`خرج این ماه در «${name}»`, `This month’s spend on “${name}”`, `إنفاق هذا الشهر على «${name}»`],
    isMonthly: true,
  },
  hadaf_pishraft: {
    label: ['پیشرفت هدف', 'Goal progress', 'تقدّم الهدف'],
    description: ['چقدر از یک هدف پس‌انداز جمع شده', 'How much of a savings goal is saved', 'كم جُمع من هدف الادخار'],
    unit: 'darsad',
    picker: 'hadaf',
    subject: (name) => [`پیشرفت هدف «${name}»`, `Progress of “${name}”`, `تقدّم «${name}»`],
    trembles: true,
  },
  aghsat_tala: {
    label: ['بدهی وام به طلا', 'Loan debt in gold', 'دين القرض بالذهب'],
    description: [
      'مانده‌ی یک وام به گرم طلای ۱۸ عیار با قیمت امروز',
      'A loan’s remaining balance in grams of 18k gold at today’s price',
      'المتبقي من قرض بغرامات ذهب عيار ١٨ بسعر اليوم',
    ],
    unit: 'geram',
    picker: 'aghsat',
    // Moves with the price of gold even when no installment is paid: 600,000,000 rials are 10
    // grams at 60,000,000 a gram, but 8 grams at 75,000,000.
    subject: (name) => [`بدهی وام «${name}» به طلا`, `Debt of “${name}” in gold`, `دين «${name}» بالذهب`],
    trembles: true,
  },
} satisfies Readonly<Record<string, AlertSource>>;

/**
 * Taken from the table, where `satisfies` checks each entry yet keeps the keys as literals; an
 * annotation as a `Record` would widen this to `string`.
 */
export type AlertSourceKey = keyof typeof alertSources;
/**
 * `Object.keys` gives such keys in the order in which they are written, so moving an entry in the
 * table changes the order of the offer. The cast is needed because it returns plain strings.
 */
export const alertSourceKeys = Object.keys(alertSources) as readonly AlertSourceKey[];

/** One from a later version of the server is shown under its key. */
export const alertSourceOf = (key: string): AlertSource =>
  Object.hasOwn(alertSources, key)
    ? alertSources[key as AlertSourceKey]
    : {
        label: [key, key, key],
        description: ['', '', ''],
        unit: 'rial',
        picker: 'none',
        // Nothing is known of the source but the name, so that stands alone. Without the two
        // marks, such a source counts neither as trembling nor as monthly.
        subject: (name) => [name, name, name],
      };

/** In what the threshold is told. */
export const thresholdUnitOf = ({ manba, shart }: Pick<Hoshdar, 'manba' | 'shart'>): AlertUnit =>
  isRelative(shart) ? 'darsad' : alertSourceOf(manba).unit;
