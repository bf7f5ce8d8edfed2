// What the codes of keywords, links and jobs are called.
import { memberOf } from '#core/model/json.ts';
import type { Texts, TextTriple } from '#core/model/language.ts';
import type { JobStage, JobStatus, KeywordStatus, LinkKind, ScoreReason } from '#core/model/records/article-writing.ts';
import type { AppBadgeVariant } from '#core/ui/cards/status-chip.tsx';

/**
 * Keyed by plain strings, since a code may arrive that has no name here; clusterName then falls
 * back on the code.
 */
const clusters: Readonly<Record<string, TextTriple>> = {
  'expense-management': ['مدیریت هزینه', 'Expense management', 'إدارة المصروفات'],
  budgeting: ['بودجه‌بندی', 'Budgeting', 'إعداد الميزانية'],
  saving: ['پس‌انداز', 'Saving', 'الادخار'],
  'personal-accounting': ['حسابداری شخصی', 'Personal accounting', 'المحاسبة الشخصية'],
  'bank-sms': ['پیامک بانک', 'Bank SMS', 'رسائل البنك'],
  reports: ['گزارش‌ها', 'Reports', 'التقارير'],
  loans: ['وام و قسط', 'Loans', 'القروض'],
  assets: ['دارایی‌ها', 'Assets', 'الأصول'],
  dong: ['دنگ', 'Dong split', 'تقسيم المصاريف'],
  building: ['ساختمان', 'Building', 'المبنى'],
  'salary-tools': ['ابزارهای حقوق', 'Salary tools', 'أدوات الراتب'],
  'banking-tools': ['ابزارهای بانکی', 'Banking tools', 'أدوات مصرفية'],
  goals: ['هدف‌ها', 'Goals', 'الأهداف'],
  'ai-assistant': ['دستیار هوشمند', 'AI assistant', 'المساعد الذكي'],
  'investing-basics': ['الفبای سرمایه‌گذاری', 'Investing basics', 'أساسيات الاستثمار'],
  'crypto-personal': ['رمزارز شخصی', 'Personal crypto', 'العملات الرقمية الشخصية'],
  'inflation-protection': ['حفظ ارزش پول', 'Inflation protection', 'الحماية من التضخم'],
  'tax-personal': ['مالیات شخصی', 'Personal tax', 'الضرائب الشخصية'],
};

/**
 * A known code gives its name, such as "Loans" for `loans`; an unknown one is shown as it is, so a
 * new cluster stays readable before it gets a text here.
 */
export const clusterName = (code: string, t: Texts): string => {
  const name = memberOf(clusters, code);
  return name ? t(...name) : code;
};

/**
 * Unlike the clusters, this table is keyed by a closed type, so a status added to KeywordStatus
 * has to be named here before the code compiles.
 */
export const keywordStatusTexts: Readonly<Record<KeywordStatus, TextTriple>> = {
  idea: ['ایده', 'Idea', 'فكرة'],
  planned: ['برنامه‌ریزی‌شده', 'Planned', 'مخطط لها'],
  covered: ['پوشش‌داده‌شده', 'Covered', 'مغطاة'],
  skip: ['کنارگذاشته', 'Skipped', 'متجاوزة'],
};

export const linkKindTexts: Readonly<Record<LinkKind, TextTriple>> = {
  home: ['صفحه‌ی اصلی', 'Homepage', 'الصفحة الرئيسية'],
  page: ['صفحه', 'Page', 'صفحة'],
  feature: ['ویژگی', 'Feature', 'ميزة'],
  guide: ['راهنما', 'Guide', 'دليل'],
  tool: ['ابزار', 'Tool', 'أداة'],
  price: ['قیمت', 'Price', 'السعر'],
  trust: ['اعتماد', 'Trust', 'الثقة'],
  article: ['مقاله', 'Article', 'مقالة'],
  other: ['سایر', 'Other', 'أخرى'],
};

/**
 * The texts are beginnings, which reasonText completes with a slug, a value and points. That is
 * why the one for `cannibalization` ends in "with": the slug of the other article follows it.
 */
const reasons: Readonly<Record<string, TextTriple>> = {
  volume: ['حجم جست‌وجو', 'Search volume', 'حجم البحث'],
  kd: ['سختی کلمه', 'Keyword difficulty', 'صعوبة الكلمة'],
  kd_unknown: ['سختی نامعلوم', 'Unknown difficulty', 'صعوبة غير معروفة'],
  tier: ['اولویت', 'Tier', 'الأولوية'],
  intent: ['هدف جست‌وجو', 'Search intent', 'نية البحث'],
  no_data: ['بدون داده', 'No data', 'لا بيانات'],
  question: ['سؤال', 'Question', 'سؤال'],
  definition: ['تعریف', 'Definition', 'تعريف'],
  comparison: ['مقایسه', 'Comparison', 'مقارنة'],
  howto: ['راهنمای انجام', 'How to', 'كيفية'],
  cluster_gap: ['جای خالی در موضوع', 'Cluster gap', 'فجوة في المجال'],
  cannibalization: ['هم‌پوشانی با', 'Overlaps with', 'تداخل مع'],
};

/** "Search volume 1200 (+31)" */
export function reasonText({ code, value, points, slug }: ScoreReason, t: Texts): string {
  // Builds the parts in reading order and joins those that exist. For `cannibalization` with the
  // slug `my-budget`, no value and -20 points, the English text is "Overlaps with my-budget
  // (-20)".
  const name = memberOf(reasons, code);
  // The value is made into text before the filter below sees it, so a value of 0 is still shown;
  // only null leaves it out.
  const parts = [name ? t(...name) : code, slug, value === null ? undefined : t(`${value}`, `${value}`, `${value}`)];
  // Only the plus has to be added, as a negative number brings its own minus.
  const sign = points > 0 ? '+' : '';
  // A reason worth 0 points gets no brackets at all.
  if (points !== 0) parts.push(t(`(${sign}${points})`, `(${sign}${points})`, `(${sign}${points})`));
  // Drops an absent slug or value, so no double spaces are left between the parts.
  return parts.filter(Boolean).join(' ');
}

/**
 * Both bounds belong to the better tone: 70 is success, 69 and 40 are warning, 39 is neutral.
 */
export const scoreTone = (score: number): AppBadgeVariant =>
  score >= 70 ? 'success' : score >= 40 ? 'warning' : 'neutral';

/**
 * Label and colour stand together so a status cannot get one without the other. A conflict has the
 * warning tone, apart from the danger of a failure.
 */
export const jobStatusLooks: Readonly<
  Record<JobStatus, { readonly label: TextTriple; readonly variant: AppBadgeVariant }>
> = {
  queued: { label: ['در صف', 'Queued', 'في الانتظار'], variant: 'info' },
  running: { label: ['در حال نوشتن', 'Writing', 'جارٍ الكتابة'], variant: 'info' },
  conflict: {
    label: ['با مقاله‌ای موجود تداخل دارد', 'Conflicts with an existing article', 'يتعارض مع مقالة موجودة'],
    variant: 'warning',
  },
  succeeded: { label: ['آماده', 'Ready', 'جاهزة'], variant: 'success' },
  canceled: { label: ['لغوشده', 'Cancelled', 'ملغاة'], variant: 'neutral' },
  failed: { label: ['ناموفق', 'Failed', 'فشلت'], variant: 'danger' },
};

/**
 * Names the step that a job is in. The text for `write` is the same as that of the `running`
 * status above, so a view that shows both would repeat itself in that step.
 */
export const stageTexts: Readonly<Record<JobStage, TextTriple>> = {
  plan: ['برنامه‌ریزی', 'Planning', 'التخطيط'],
  write: ['در حال نوشتن', 'Writing', 'جارٍ الكتابة'],
  validate: ['بازبینی', 'Reviewing', 'المراجعة'],
  images: ['ساختن تصویرها', 'Generating images', 'إنشاء الصور'],
  save: ['ذخیره', 'Saving', 'الحفظ'],
};
