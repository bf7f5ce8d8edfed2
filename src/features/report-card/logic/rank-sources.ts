// What gives points for the rank: what it is called, what one can do for it, and where.
import { memberOf } from '#core/model/json.ts';
import type { Texts, TextTriple } from '#core/model/language.ts';
import type { RankStep } from '#core/model/rank.ts';
import type { IconName } from '#core/ui/icons/icon.tsx';

/**
 * What the app itself knows about one source of points. Whatever is optional here has a fallback
 * in the functions below, so an entry may leave it out.
 */
interface Source {
  readonly icon: IconName;
  readonly label: TextTriple;
  /**
   * Without one, as for goal_milestone, sourceHint falls back to the server's text.
   */
  readonly hint?: TextTriple;
  /** What is said while its goal or budget has still to be made. */
  readonly setup?: TextTriple;
  /**
   * Without one, RouteRow shows a plain row that cannot be pressed, unless the step brings its own
   * route.
   */
  readonly route?: string;
}

/**
 * Keyed by plain strings because the codes come from the server and may include some that are not
 * listed. For that reason lookups go through memberOf and expect undefined; adding a source here
 * is enough to give it an icon, label, hint and route in the cards.
 */
const sources: Readonly<Record<string, Source>> = {
  logged_day: {
    icon: 'edit_calendar',
    label: ['ثبتِ روزانه', 'Daily logging', 'التسجيل اليومي'],
    hint: ['هر روز تراکنش‌هات رو ثبت کن', 'Log your transactions every day', 'سجّل معاملاتك كل يوم'],
    route: '/app/transactions',
  },
  categorised_tx: {
    icon: 'category',
    label: ['دسته‌بندیِ تراکنش', 'Categorising transactions', 'تصنيف المعاملات'],
    hint: ['برای تراکنش‌هات دسته انتخاب کن', 'Pick a category for your transactions', 'اختر فئة لمعاملاتك'],
    route: '/app/transactions',
  },
  month_under_budget: {
    icon: 'pie_chart',
    label: ['پایبندی به بودجه', 'Staying under budget', 'الالتزام بالميزانية'],
    hint: ['ماه رو زیرِ بودجه تموم کن', 'Finish the month under budget', 'أنهِ الشهر ضمن الميزانية'],
    setup: ['برای این ماه بودجه تنظیم کن', 'Set a budget for this month', 'حدّد ميزانية لهذا الشهر'],
    route: '/app/budgets',
  },
  goal_deposit: {
    icon: 'flag',
    label: ['واریز به هدف', 'Goal deposits', 'الإيداع في الأهداف'],
    hint: ['به هدف‌هات واریز کن', 'Deposit into your goals', 'أودِع في أهدافك'],
    setup: [
      'یک هدف بساز تا بتونی بهش واریز کنی',
      'Create a goal so you can deposit into it',
      'أنشئ هدفًا لتتمكن من الإيداع فيه',
    ],
    route: '/app/hadaf',
  },
  goal_milestone: {
    icon: 'outlined_flag',
    label: ['مرحله‌ی هدفِ تأییدشده', 'Verified goal milestone', 'مرحلة هدف مؤكدة'],
    route: '/app/hadaf',
  },
  emergency_fund: {
    icon: 'shield',
    label: ['صندوقِ اضطراری', 'Emergency fund', 'صندوق الطوارئ'],
    hint: [
      'صندوقِ اضطراری‌ات رو به ۱، ۳ و ۶ ماه خرج برسون',
      'Grow your emergency fund to 1, 3 and 6 months of spending',
      'نمِّ صندوق الطوارئ إلى 1 و3 و6 أشهر من الإنفاق',
    ],
    route: '/app/hadaf',
  },
  due_on_time: {
    icon: 'event_available',
    label: ['پرداختِ به‌موقع', 'Paying on time', 'الدفع في الموعد'],
    hint: [
      'قسط‌ها و سررسیدها رو به‌موقع پرداخت کن',
      'Pay installments and dues on time',
      'ادفع الأقساط والمستحقات في موعدها',
    ],
    route: '/app/calendar',
  },
  clean_reconciliation: {
    icon: 'account_balance',
    label: ['هماهنگیِ حساب', 'Account reconciliation', 'مطابقة الحساب'],
    hint: [
      'موجودیِ حساب‌هات رو با بانک هماهنگ نگه دار',
      'Keep your account balances in sync with the bank',
      'حافظ على تطابق أرصدة حساباتك مع البنك',
    ],
  },
  advice_outcome: {
    icon: 'tips_and_updates',
    label: ['انجامِ پیشنهاد', 'Following suggestions', 'تنفيذ الاقتراحات'],
    hint: ['یکی از پیشنهادهای وارنو رو انجام بده', 'Act on one of Varnu’s suggestions', 'نفّذ أحد اقتراحات وارنو'],
    route: '/app/suggestions',
  },
  monthly_review: {
    icon: 'auto_graph',
    label: ['مرورِ ماهانه', 'Monthly review', 'المراجعة الشهرية'],
    hint: [
      'مرورِ ماهانه با دستیارِ وارنو رو انجام بده',
      'Do the monthly review with the Varnu assistant',
      'أجرِ المراجعة الشهرية مع مساعد وارنو',
    ],
  },
  referral: {
    icon: 'group_add',
    label: ['دعوتِ دوستان', 'Inviting friends', 'دعوة الأصدقاء'],
    hint: ['دوستانت رو به وارنو دعوت کن', 'Invite your friends to Varnu', 'ادعُ أصدقاءك إلى وارنو'],
    route: '/app/moaref',
  },
};

/**
 * How often a step can be done, keyed by the server's code. A code not listed here is replaced in
 * stepPace by the server's whenText.
 */
const whens: Readonly<Record<string, TextTriple>> = {
  daily: ['هر روز', 'Daily', 'يوميًا'],
  weekly: ['هر هفته', 'Weekly', 'أسبوعيًا'],
  month_end: ['پایانِ ماه', 'End of month', 'نهاية الشهر'],
  after_outcome: ['پس از انجام', 'After you act', 'بعد التنفيذ'],
  once: ['یک‌بار', 'One time', 'مرة واحدة'],
};

/**
 * Lets undefined pass through instead of calling t, so that callers can chain the next choice with
 * ??.
 */
const translated = (t: Texts, triple: TextTriple | undefined) => triple && t(...triple);

/**
 * A source that is not in the table still gets an icon, so rows keep the same shape.
 */
export const sourceIcon = (source: string): IconName => memberOf(sources, source)?.icon ?? 'star';
/**
 * Undefined stands both for an unknown source and for a known one without a page; RouteRow treats
 * the two alike.
 */
export const sourceRoute = (source: string): string | undefined => memberOf(sources, source)?.route;

/** What is not known here is said in the server's own words. */
export const sourceLabel = (t: Texts, source: string, own: string | null): string =>
  translated(t, memberOf(sources, source)?.label) ?? own ?? '';

/**
 * Tries the app's own hint, then the server's text, then an empty string, so the result is always
 * a string that can be rendered.
 */
export const sourceHint = (t: Texts, source: string, own: string | null): string =>
  translated(t, memberOf(sources, source)?.hint) ?? own ?? '';

/**
 * The setup text wins only for a step of kind "setup" whose source has one. For month_under_budget
 * that gives "Set a budget for this month", while any other kind gives "Finish the month under
 * budget". A setup step of a source without such a text, as logged_day, falls through to
 * sourceHint and from there to the step's own text.
 */
export function stepText(t: Texts, { source, kind, text }: RankStep): string {
  // Looked up only for the setup kind, so that a step whose goal or budget already exists is not
  // told to make one.
  const setup = kind === 'setup' ? memberOf(sources, source)?.setup : undefined;
  return translated(t, setup) ?? sourceHint(t, source, text);
}

/** How often it can be done, and how far the week is with it. */
export function stepPace(t: Texts, { when, whenText, weekCount, weekTarget }: RankStep): string {
  // The table comes first, then the server's wording; the empty string at the end is dropped by
  // the filter below.
  const often = translated(t, memberOf(whens, when)) ?? whenText ?? '';
  // False when there is no weekly target, so that no "0 of 0" is shown.
  const week =
    weekTarget > 0 &&
    t(
      `${weekCount} از ${weekTarget} این هفته`,
      `${weekCount} of ${weekTarget} this week`,
      `${weekCount} من ${weekTarget} هذا الأسبوع`,
    );
  // Drops the parts that are empty or false, so the dot stands only between two real ones:
  // "weekly" with 2 of 3 gives "Weekly · 2 of 3 this week", and without a target just "Weekly".
  // With neither part the result is empty, and StepRow leaves the line out.
  return [often, week].filter(Boolean).join(' · ');
}
