// What the button of an insight does: it leads to the record or the page that it speaks of.
import type { VarnuInsightCta } from '#core/model/enums.ts';
import type { Insight } from '#core/model/insights/insight.ts';
import { textOf } from '#core/model/json.ts';
import type { Texts } from '#core/model/language.ts';
import type { StoryAction } from '#core/model/story.ts';

/** The id of the record of that kind in which it was found. */
export const evidenceOf = ({ evidence = [] }: Insight, kind: string): string | undefined =>
  evidence.map((line) => (line.startsWith(`${kind}:`) ? line.slice(kind.length + 1) : '')).find(Boolean);

/**
 * A line such as 'budget:42' gives '42', and that wins over the parameter. evidenceOf drops empty
 * matches and yields undefined, so the ?? falls through to budgetId when no usable line is there.
 */
export const budgetIdOf = (insight: Insight): string =>
  evidenceOf(insight, 'budget') ?? textOf(insight.params.budgetId);

/**
 * Undefined is a regular answer: it says that this insight gives nothing to open, so each caller
 * has to cope with a missing action.
 */
type Way = (insight: Insight, t: Texts) => StoryAction | undefined;

/**
 * The insight is ignored, since the target is the same for all of them. Labels are passed in the
 * order Persian, English, Arabic, which is also the order in which t takes them; swapping two
 * would compile and show the wrong language.
 */
const to =
  (kind: string, persian: string, english: string, arabic: string): Way =>
  (_, t) => ({ label: t(persian, english, arabic), kind });

/** Leads to the record, as long as it is known which one it is. */
const toRecord =
  (path: string, named: (insight: Insight) => string | undefined, ...label: Parameters<Texts>): Way =>
  (insight, t) => {
    // Looked up when the way is asked for, not when the table is built, because the id differs
    // from insight to insight.
    const id = named(insight);
    // The id is put straight behind the path, so the path has to end where an id may follow, as in
    // '/app/aghsat/' or '/app/budgets?open='. Encoding keeps an id from breaking the address:
    // 'a&b' becomes 'a%26b'.
    return id ? { label: t(...label), kind: path + encodeURIComponent(id) } : undefined;
  };

/**
 * Kept apart from the table because it is also the fallback when a single installment can't be
 * named.
 */
const installments = to('/app/aghsat', 'برو به اقساط', 'Go to installments', 'اذهب إلى الأقساط');
const installment = toRecord(
  '/app/aghsat/',
  (insight) => evidenceOf(insight, 'aghsat'),
  'برو به قسط',
  'Go to installment',
  'اذهب إلى القسط',
);

/**
 * Also what recovery falls back to when it knows neither goal nor category.
 */
const plan = to('/app/plan', 'ببین برنامه', 'See the plan', 'اعرض الخطة');

/**
 * Needs a goal or a category to plan for. The parameters are asked first and the evidence second,
 * with || so that an empty text counts as missing too.
 */
const recovery: Way = (insight, t) => {
  const { hadafId, categoryId } = insight.params;
  const goal = textOf(hadafId) || evidenceOf(insight, 'hadaf');
  const category = textOf(categoryId) || evidenceOf(insight, 'category');
  if (!goal && !category) return plan(insight, t);
  // A goal wins when both are known, and the category is then left out of the address. The ! holds
  // because the line above has already returned when both are missing.
  const query = new URLSearchParams(goal ? { goal } : { category: category! });
  return { label: t('برنامه‌ی برگشت', 'Recovery plan', 'خطة العودة'), kind: `/app/plan/recovery?${query}` };
};

/**
 * Being a Record over the whole enum, this table must have an entry for each value, so a new value
 * in VarnuInsightCta won't compile until it gets a way here.
 */
const ways: Readonly<Record<VarnuInsightCta, Way>> = {
  // Has no page of its own; wayOf can still give it one when the insight carries a route that the
  // app knows.
  explain: () => undefined,
  account: toRecord(
    '/app/accounts/',
    (insight) => evidenceOf(insight, 'account'),
    'برو به حساب',
    'Open the account',
    'افتح الحساب',
  ),
  cheque: toRecord(
    '/app/chek/',
    (insight) => evidenceOf(insight, 'chek'),
    'برو به چک',
    'Go to cheque',
    'اذهب إلى الشيك',
  ),
  // toRecord gives undefined without an 'aghsat:' line, and the button then opens the list instead
  // of vanishing.
  installment: (insight, t) => installment(insight, t) ?? installments(insight, t),
  installments,
  assets: to('/app/daraei', 'برو به دارایی‌ها', 'Go to assets', 'اذهب إلى الأصول'),
  budget: toRecord('/app/budgets?open=', budgetIdOf, 'برو به بودجه', 'Go to budget', 'اذهب إلى الميزانية'),
  uncategorized: to('/app/transactions?filter=uncategorized', 'جزئیات', 'Details', 'التفاصيل'),
  narrativeMonth: to('/app/reports?tab=narrative&range=month', 'روایت این ماه', 'This month’s story', 'قصة هذا الشهر'),
  narrativeWeek: to('/app/reports?tab=narrative&range=week', 'روایت هفته', 'Week’s story', 'قصة الأسبوع'),
  bankSms: to('/app/bank-sms', 'ثبتِ پیامک‌های بانکی', 'Import bank SMS', 'استيراد رسائل البنك'),
  talab: to('/app/talab', 'برو به طلب‌ها', 'Open receivables', 'افتح المستحقات'),
  profile: to('sheet:profile', 'پروفایل مالی من', 'My financial profile', 'ملفي المالي'),
  // Opens a sheet rather than a page, and hands it the destination as payload. Without a
  // destination there is nothing to ask about, hence no button.
  c2c: ({ params }, t) => {
    const payload = textOf(params.destination);
    const label = t('بگو چی بوده', 'Tell us what it was', 'أخبرنا ما كان');
    return payload ? { label, kind: 'sheet:c2c', payload } : undefined;
  },
  karnameh: to('/app/eshterak/karnameh', 'کارنامه‌ی وارنو', 'Varnu’s report card', 'حصيلة وارنو'),
  tidy: to('/app/transactions/tidy', '۲ دقیقه مرتب‌سازی', '2-minute tidy-up', 'ترتيب في دقيقتين'),
  categories: to('/app/categories', 'جزئیات', 'Details', 'التفاصيل'),
  recovery,
};

/** The list of those in which it was found. */
export const toTransactions: Way = ({ evidence = [] }, t) => {
  // The empty array makes flatMap drop lines of other kinds: 'transaction:7' and 'budget:2'
  // together leave just '7'.
  const payload = evidence.flatMap((line) =>
    line.startsWith('transaction:') ? line.slice('transaction:'.length) : [],
  );
  const label = t('ببین تراکنش‌ها', 'See the transactions', 'اعرض المعاملات');
  return payload.length > 0 ? { label, kind: 'list:transactions', payload } : undefined;
};

/**
 * Undefined where nothing can be opened.
 * @param pageOf the location that a route of the server means, when the app has such a page
 */
export function wayOf(
  insight: Insight,
  way: VarnuInsightCta,
  t: Texts,
  pageOf: (route: string) => string | undefined,
): StoryAction | undefined {
  // An insight may come without an action; the empty object then leaves both names undefined.
  const { kind, route } = insight.action ?? {};
  // A page that the server names goes before the table, but with the general label. Recovery is
  // exempt because its address carries the goal or category, which it builds itself. If pageOf
  // knows no page for the route, the table decides.
  const page = way !== 'recovery' && kind === 'route' && route ? pageOf(route) : undefined;
  return page ? { label: t('جزئیات', 'Details', 'التفاصيل'), kind: page } : ways[way](insight, t);
}
