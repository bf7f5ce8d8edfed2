// The sections of the app, each in one row: where it is, what it is called, which role sees it, and its colours. They stand
// here and not in the features, since the first frame needs them, before any feature is there.
import { serviceCategoryColors } from '#core/model/enums.ts';
import type { Texts, TextTriple } from '#core/model/language.ts';
import { words } from '#core/model/words.ts';

/**
 * These serve as the rows' dark-theme colours, so rows of one category look alike there:
 * installments, debts and cheques all take `debt`. The light `color` is written out in the row
 * itself.
 */
const { money, reports, planning, assets, debt, calendar, social, support } = serviceCategoryColors;
/**
 * Shared by the wallet, invitation and rewards rows as their dark colour, which is not taken from
 * the categories above.
 */
const rewards = '#D9AE5C';

/** In catalogue order. The names are triples, chosen by the language in use. */
const catalogue = [
  {
    route: '/app/daraei',
    icon: 'pie_chart',
    color: '#9E77ED',
    darkColor: assets,
    title: ['دارایی', 'Assets', 'الأصول'],
  },
  {
    route: '/app/aghsat',
    icon: 'credit_card',
    color: '#3E63DD',
    darkColor: debt,
    title: ['اقساط', 'Installments', 'الأقساط'],
  },
  {
    route: '/app/price-board',
    icon: 'candlestick_chart',
    color: '#0BA66B',
    darkColor: assets,
    title: ['نمای بازار', 'Market view', 'أسعار السوق'],
  },
  {
    route: '/app/dong',
    icon: 'groups',
    color: '#7A5AF8',
    darkColor: social,
    permission: 'dong_menu',
    title: ['دنگ', 'Dong', 'دونغ'],
  },
  {
    route: '/app/buildings',
    icon: 'apartment',
    color: '#2E90FA',
    darkColor: social,
    permission: 'building_menu',
    title: ['ساختمان‌ها', 'Buildings', 'المباني'],
  },
  {
    route: '/app/support',
    icon: 'support_agent',
    color: '#EF6820',
    darkColor: support,
    permission: 'support_create',
    title: ['پشتیبانی', 'Support', 'الدعم'],
  },
  {
    route: '/app/transactions',
    icon: 'receipt_long',
    color: '#3E63DD',
    darkColor: money,
    permission: 'transaction_menu',
    title: words.transactions,
  },
  {
    route: '/app/reports',
    icon: 'bar_chart',
    color: '#0BA66B',
    darkColor: reports,
    permission: 'transaction_menu',
    title: ['گزارش‌ها', 'Reports', 'التقارير'],
  },
  {
    route: '/app/categories',
    icon: 'category',
    color: '#F79009',
    darkColor: money,
    permission: 'transaction_category_menu',
    title: words.categories,
  },
  {
    route: '/app/suggestions',
    icon: 'auto_awesome',
    color: '#7C3AED',
    darkColor: reports,
    permission: 'assistant_chat',
    title: ['پیشنهادهای وارنو', 'Varnu suggestions', 'اقتراحات وارنو'],
    shortTitle: ['پیشنهادها', 'Suggestions', 'الاقتراحات'],
  },
  {
    route: '/app/budgets',
    icon: 'savings',
    color: '#F79009',
    darkColor: planning,
    permission: 'transaction_menu',
    title: ['بودجه‌ها', 'Budgets', 'الميزانيات'],
  },
  {
    route: '/app/hadaf',
    icon: 'flag',
    color: '#F63D68',
    darkColor: planning,
    permission: 'hadaf_menu',
    title: ['هدف‌های پس‌انداز', 'Savings goals', 'أهداف التوفير'],
    shortTitle: ['پس‌انداز', 'Savings', 'الادخار'],
  },
  {
    route: '/app/recurring',
    icon: 'autorenew',
    color: '#06AED4',
    darkColor: planning,
    title: ['تراکنش‌های تکرارشونده', 'Recurring payments', 'المدفوعات المتكررة'],
    shortTitle: ['تکرارشونده‌ها', 'Recurring', 'المتكررة'],
  },
  {
    route: '/app/talab',
    icon: 'handshake',
    color: '#EF8C2B',
    darkColor: debt,
    title: ['طلب و بدهی', 'Debts & credits', 'الديون والمستحقات'],
    shortTitle: ['طلب و بدهی', 'Debts', 'الديون'],
  },
  {
    route: '/app/chek',
    icon: 'receipt_long',
    color: '#6172F3',
    darkColor: debt,
    permission: 'chek_menu',
    title: ['مدیریت چک', 'Cheque management', 'إدارة الشيكات'],
    shortTitle: ['مدیریت چک', 'Cheques', 'الشيكات'],
  },
  {
    route: '/app/property',
    icon: 'business',
    color: '#16B364',
    darkColor: assets,
    title: ['املاک', 'Property', 'العقارات'],
  },
  {
    route: '/app/payroll',
    icon: 'work_history',
    color: '#E0A235',
    darkColor: assets,
    permission: 'work_shift_menu',
    title: ['حقوق و دستمزد', 'Payroll', 'الرواتب'],
    shortTitle: ['حقوق', 'Payroll', 'الرواتب'],
  },
  {
    route: '/app/daraei/my-types',
    icon: 'category',
    color: '#7A5AF8',
    darkColor: assets,
    permission: 'daraei_create',
    title: ['انواع دارایی من', 'My Asset Types', 'أنواع أصولي'],
    shortTitle: ['انواع دارایی', 'Asset types', 'أنواع الأصول'],
  },
  {
    route: '/app/calendar',
    icon: 'calendar_month',
    color: '#15B79E',
    darkColor: calendar,
    title: ['تقویم', 'Due Calendar', 'تقويم الاستحقاقات'],
    shortTitle: ['تقویم', 'Calendar', 'التقويم'],
  },
  {
    route: '/app/hoshdar',
    icon: 'add_alert',
    color: '#F79009',
    darkColor: calendar,
    permission: 'hoshdar_menu',
    title: ['هشدارها', 'Alerts', 'التنبيهات'],
  },
  {
    route: '/app/reminders',
    icon: 'notifications',
    color: '#EE46BC',
    darkColor: calendar,
    permission: 'reminder_menu',
    title: ['یادآورها', 'Reminders', 'التذكيرات'],
  },
  {
    route: '/app/kifpool',
    icon: 'account_balance_wallet',
    color: '#D97706',
    darkColor: rewards,
    permission: 'eshterak_vaziat',
    title: ['کیف پول من', 'My wallet', 'محفظتي'],
  },
  {
    route: '/app/moaref',
    icon: 'card_giftcard',
    color: '#7A5AF8',
    darkColor: rewards,
    permission: 'moaref_vaziat',
    title: ['دعوت از دوستان', 'Invite friends', 'دعوة الأصدقاء'],
    shortTitle: ['دعوت دوستان', 'Invite', 'دعوة الأصدقاء'],
  },
  {
    route: '/app/padash',
    icon: 'emoji_events',
    color: '#12B76A',
    darkColor: rewards,
    permission: 'padash_vaziat',
    title: ['پاداش‌ها', 'Rewards', 'المكافآت'],
  },
] as const satisfies readonly {
  /**
   * Rows are found again by this exact path, both for their permission and in the layouts that
   * people have saved. Changing a route makes saved layouts skip that entry, and its section falls
   * back among those not named.
   */
  route: string;
  icon: string;
  color: string;
  darkColor: string;
  /**
   * Left out where no role is asked for anything. Several rows may share a code: without
   * `transaction_menu`, transactions, reports and budgets all disappear together.
   */
  permission?: string;
  title: TextTriple;
  shortTitle?: TextTriple;
}[];

/**
 * The union of the rows' literal types. `as const satisfies` checks the shape of a row without
 * widening it, so the icon names stay exact and a row lacking an optional key has no such key in
 * its type.
 */
type Entry = (typeof catalogue)[number];

/**
 * A row with its texts already in one language. It holds plain strings, so a list of these does
 * not follow a later change of language.
 */
export interface AppSection {
  readonly route: string;
  /**
   * One of the icon names used in the catalogue; a name that no row has does not compile here.
   */
  readonly icon: Entry['icon'];
  readonly color: string;
  /** In the dark theme. */
  readonly darkColor: string;
  readonly title: string;
  /** For narrow places; absent means the title serves. */
  readonly shortTitle?: string;
  /**
   * Carried along so that the filter by role needs nothing but the section itself. Undefined means
   * open to whoever is signed in with any role.
   */
  readonly permission?: string;
}

/** What the role must allow for the section at this path and for its pages. */
export const permissionOfSection = (path: string): string | undefined =>
  (catalogue as readonly { route: string; permission?: string }[]).find(({ route }) => route === path)?.permission;

/** How the person arranged the sections. */
export interface ServicesLayout {
  /**
   * Routes, first to last. Empty stands for the default order. It need not be complete: sections
   * it leaves out follow after those it names, and routes without a section are passed over.
   */
  readonly order: readonly string[];
  /** Those wanted on the bottom bar. */
  readonly nav: readonly string[];
}

/**
 * Says whether the role has this permission code. It is not asked about sections that need none.
 */
type Allows = (code: string) => boolean;

/**
 * None of these three needs a permission, so the filter by role does not remove them. They also
 * open the catalogue, so a person without an arrangement sees plain catalogue order.
 */
const defaultOrder = ['/app/daraei', '/app/aghsat', '/app/price-board'];
/**
 * Upper limit of the bar. With `nav` naming just `/app/dong` and no order saved, a person allowed
 * to see it gets dong, daraei and aghsat; with five routes in `nav`, the last two are cut off.
 */
const pinnedCount = 3;

/**
 * Resolves the whole catalogue for the language behind `t` and keeps its order, which later
 * decides where sections stand that the person did not place. Call it again with the new `t` when
 * the language changes.
 */
export function appSectionCatalogue(t: Texts): readonly AppSection[] {
  const textOf = ([persian, english, arabic]: TextTriple) => t(persian, english, arabic);
  // The optional keys are tested with `in` because rows without them lack the property in their
  // type, and reading it directly would not compile. Both come out as undefined when absent.
  return catalogue.map((entry) => ({
    route: entry.route,
    icon: entry.icon,
    color: entry.color,
    darkColor: entry.darkColor,
    title: textOf(entry.title),
    shortTitle: 'shortTitle' in entry ? textOf(entry.shortTitle) : undefined,
    permission: 'permission' in entry ? entry.permission : undefined,
  }));
}

/** The sections that the person may open, in the order they gave them. */
export function orderedAllowedSections(
  sections: readonly AppSection[],
  allows: Allows,
  { order }: Pick<ServicesLayout, 'order'>,
): readonly AppSection[] {
  // Roles are applied before the order, so a saved layout cannot bring back a section that the
  // role no longer allows: its route simply finds nothing in the list that follows.
  const allowed = sections.filter(({ permission }) => !permission || allows(permission));
  // The default applies only to an empty order; a single saved route is enough to replace it. With
  // `['/app/chek']` saved and allowed, chek comes first and the rest keep the order of `sections`.
  return inOrderOf(order.length > 0 ? order : defaultOrder, allowed);
}

/** The sections on the bottom bar: the person's own choice, filled up to three. */
export const choosePinnedSections = (
  sections: readonly AppSection[],
  allows: Allows,
  layout: ServicesLayout,
): readonly AppSection[] =>
  inOrderOf(layout.nav, orderedAllowedSections(sections, allows, layout)).slice(0, pinnedCount);

/** Those named first, each once, then the others as they stood. */
function inOrderOf(routes: readonly string[], sections: readonly AppSection[]): readonly AppSection[] {
  // The set drops repeated routes and keeps the first place of each. An unknown or forbidden route
  // yields an empty array, which `flatMap` removes, so no gap is left. For `['/app/dong',
  // '/app/gone', '/app/dong']` the result is dong alone.
  const named = [...new Set(routes)].flatMap((route) => sections.find((section) => section.route === route) ?? []);
  // `includes` compares objects, which works because `named` holds the very objects found in
  // `sections`. Nothing passed in is lost, so a section new to the catalogue shows up behind a
  // saved order without that order being touched.
  return [...named, ...sections.filter((section) => !named.includes(section))];
}
