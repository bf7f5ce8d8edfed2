// What the ways of sorting assets are called: `t(...assetKindLabels[type.category])`.
import type { AssetClass, AssetKind, AssetLiquidity, AssetNature, AssetRisk } from '../enums.ts';
import type { Texts, TextTriple } from '../language.ts';

/**
 * With a union of names as Key, each name needs its texts: one that is added to the union but not
 * to its table no longer compiles, and neither does a key that the union does not know. The tables
 * are read-only in their types, as they are shared by whoever imports them.
 */
type Labels<Key extends string> = Readonly<Record<Key, TextTriple>>;

/**
 * Each triple is Persian, English, Arabic, and the place alone says which language a text is in:
 * two that are swapped still compile and are then shown to the wrong readers. A text changed here
 * changes in assetKindFormLabels too, except for tala and arz_digital, which are replaced there
 * after the spread.
 */
export const assetKindLabels: Labels<AssetKind> = {
  tala: ['طلا', 'Gold', 'ذهب'],
  arz: ['ارز', 'Currency', 'عملة'],
  sahm: ['سهام', 'Stocks', 'أسهم'],
  sandogh: ['صندوق‌های بورسی', 'Exchange-traded funds', 'صناديق المؤشرات المتداولة'],
  daramad_sabet: ['درآمد ثابت', 'Fixed income', 'دخل ثابت'],
  arz_digital: ['ارز دیجیتال', 'Crypto', 'عملة رقمية'],
  kala: ['کالا', 'Commodities', 'سلع'],
  mellk: ['ملک', 'Real estate', 'عقار'],
  khodro: ['خودرو', 'Vehicle', 'سيارة'],
  digar: ['سایر', 'Other', 'أخرى'],
};

/** Says more where somebody has to decide what belongs there. */
export const assetKindFormLabels: Labels<AssetKind> = {
  ...assetKindLabels,
  tala: ['طلا و فلزات گران‌بها', 'Gold & precious metals', 'الذهب والمعادن الثمينة'],
  arz_digital: ['رمزارز', 'Cryptocurrency', 'عملة مشفرة'],
};

/**
 * Finer than the kinds, so a text has to tell neighbours apart by itself: where the kind says just
 * "Gold", there are "Physical gold", "Gold coin", "Gold fund" and "Tokenised gold" here.
 */
export const assetClassLabels: Labels<AssetClass> = {
  cash: ['نقد', 'Cash', 'نقد'],
  bank_deposit: ['سپرده‌ی بانکی', 'Bank deposit', 'وديعة مصرفية'],
  treasury_bill: ['اسناد خزانه', 'Treasury bills', 'أذون الخزانة'],
  bond: ['اوراق بدهی (صکوک/مرابحه)', 'Debt securities (sukuk/murabaha)', 'أوراق الدين (صكوك/مرابحة)'],
  fixed_income_fund: ['صندوق درآمد ثابت', 'Fixed-income fund', 'صندوق دخل ثابت'],
  fx: ['ارز خارجی', 'Foreign currency', 'عملة أجنبية'],
  stablecoin: ['استیبل‌کوین', 'Stablecoin', 'عملة مستقرة'],
  crypto_major: ['رمزارز اصلی', 'Major cryptocurrency', 'عملة مشفرة رئيسية'],
  crypto_alt: ['آلت‌کوین', 'Altcoin', 'عملة بديلة'],
  tokenized_gold: ['طلای توکنی', 'Tokenised gold', 'ذهب مرمّز'],
  gold_physical: ['طلای فیزیکی', 'Physical gold', 'ذهب مادي'],
  gold_coin: ['سکه‌ی طلا', 'Gold coin', 'مسكوكة ذهبية'],
  silver_physical: ['نقره', 'Silver', 'فضة'],
  precious_metal_ounce: ['فلز گران‌بها (اونس جهانی)', 'Precious metal (global ounce)', 'معدن ثمين (أونصة عالمية)'],
  gold_fund: ['صندوق طلا', 'Gold fund', 'صندوق ذهب'],
  silver_fund: ['صندوق نقره', 'Silver fund', 'صندوق فضة'],
  commodity_fund: ['صندوق کالایی', 'Commodity fund', 'صندوق سلع'],
  equity_fund: ['صندوق سهامی', 'Equity fund', 'صندوق أسهم'],
  sector_fund: ['صندوق بخشی', 'Sector fund', 'صندوق قطاعي'],
  leveraged_fund: ['صندوق اهرمی', 'Leveraged fund', 'صندوق برافعة مالية'],
  mixed_fund: ['صندوق مختلط', 'Mixed fund', 'صندوق مختلط'],
  reit_fund: ['صندوق املاک و مستغلات', 'Real estate fund', 'صندوق عقاري'],
  fund_of_funds: ['صندوق در صندوق', 'Fund of funds', 'صندوق الصناديق'],
  energy_fund: ['صندوق انرژی', 'Energy fund', 'صندوق طاقة'],
  venture_fund: ['صندوق جسورانه / پروژه', 'Venture / project fund', 'صندوق رأس مال مخاطر / مشاريع'],
  stock: ['سهام بورسی', 'Listed stock', 'سهم مدرج'],
  foreign_stock: ['سهام خارجی', 'Foreign stock', 'سهم أجنبي'],
  stock_index: ['شاخص', 'Index', 'مؤشر'],
  real_estate: ['ملک', 'Real estate', 'عقار'],
  vehicle: ['خودرو', 'Vehicle', 'مركبة'],
  commodity_cert: ['گواهی سپرده‌ی کالایی', 'Commodity deposit certificate', 'شهادة إيداع سلع'],
  base_metal: ['فلز پایه (جهانی)', 'Base metal (global)', 'معدن أساسي (عالمي)'],
  energy: ['انرژی (جهانی)', 'Energy (global)', 'طاقة (عالمية)'],
  other: ['سایر', 'Other', 'أخرى'],
};

/**
 * The keys cash, fx, stablecoin and real_estate are also in assetClassLabels, with the same texts
 * written out a second time. Whoever rewords one of them there has to do so here as well, or one
 * asset is called two things.
 */
export const assetNatureLabels: Labels<AssetNature> = {
  cash: ['نقد', 'Cash', 'نقد'],
  fx: ['ارز خارجی', 'Foreign currency', 'عملة أجنبية'],
  stablecoin: ['استیبل‌کوین', 'Stablecoin', 'عملة مستقرة'],
  precious_metal: ['فلز گران‌بها', 'Precious metal', 'معدن ثمين'],
  minted_coin: ['مسکوک', 'Minted coin', 'مسكوكات'],
  commodity_backed: ['با پشتوانه‌ی کالا', 'Commodity-backed', 'مدعوم بسلع'],
  fixed_income: ['درآمد ثابت', 'Fixed income', 'دخل ثابت'],
  equity: ['سهام', 'Equity', 'أسهم'],
  leveraged_equity: ['سهام اهرمی', 'Leveraged equity', 'أسهم برافعة مالية'],
  real_estate: ['ملک', 'Real estate', 'عقار'],
  crypto: ['رمزارز', 'Crypto', 'عملة مشفرة'],
  tokenized_commodity: ['کالای توکنی', 'Tokenised commodity', 'سلعة مرمّزة'],
  physical_asset: ['دارایی فیزیکی', 'Physical asset', 'أصل مادي'],
  commodity: ['کالا', 'Commodity', 'سلعة'],
};

/**
 * The texts name the risk and not just its degree, because low, medium and high are keys of
 * assetLiquidityLabels as well. A literal "high" fits both tables, so the compiler does not notice
 * when the wrong one is read: "High risk" here is "High liquidity" there.
 */
export const assetRiskLabels: Labels<AssetRisk> = {
  risk_free: ['بدون ریسک', 'Risk-free', 'بلا مخاطر'],
  low: ['کم‌ریسک', 'Low risk', 'مخاطر منخفضة'],
  medium: ['ریسک متوسط', 'Medium risk', 'مخاطر متوسطة'],
  high: ['پرریسک', 'High risk', 'مخاطر مرتفعة'],
  very_high: ['بسیار پرریسک', 'Very high risk', 'مخاطر مرتفعة جدًا'],
};

/**
 * Listed from the best to the worst, as the risks are: there the degree rises from line to line,
 * here it falls.
 */
export const assetLiquidityLabels: Labels<AssetLiquidity> = {
  high: ['نقدشوندگی بالا', 'High liquidity', 'سيولة عالية'],
  medium: ['نقدشوندگی متوسط', 'Medium liquidity', 'سيولة متوسطة'],
  low: ['نقدشوندگی کم', 'Low liquidity', 'سيولة منخفضة'],
  illiquid: ['غیرنقدشونده', 'Illiquid', 'غير سائل'],
};

/**
 * The key is the whole name exactly as the source gives it, capitals and spaces included. A name
 * spelled differently is not found and is shown untranslated.
 */
const sourceNames: Readonly<Record<string, TextTriple>> = {
  'Varnu local market': ['بازار محلی وارنو', 'Varnu local market', 'سوق وارنو المحلية'],
};

/** Where prices come from, as its reader calls it; a name that is not known here stays as it is. */
export const sourceText = (t: Texts, source: string): string => {
  // The index type accepts whatever string comes, so a missing name has to be caught here:
  // spreading undefined into the call would throw. An unknown source reads the same in each
  // language.
  const name = sourceNames[source];
  return name ? t(...name) : source;
};
