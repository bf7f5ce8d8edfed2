// What the console offers, in its groups. The right to each tool is that of its page.
import type { TextTriple } from '#core/model/language.ts';
import { matchRoute } from '#core/navigation/navigator.ts';
import { permissionOf } from '#core/navigation/route.ts';
import { addIcons, type IconName } from '#core/ui/icons/icon.tsx';
import staffIcons from '#core/ui/icons/staff-icons.ts';

// Runs when this module is first loaded, so the staff icons are registered before a component that
// imports the tools can draw one.
addIcons(staffIcons);

/**
 * The same shape serves the overview of the console, its search and the header of each page.
 */
export interface Tool {
  /**
   * The full path, and the identity of a tool: its permission is looked up by it, an open page is
   * matched against it, and the counts of use are stored under it. Changing one detaches the
   * counts kept under the old path.
   */
  readonly route: string;
  readonly icon: IconName;
  readonly title: TextTriple;
}

/**
 * `groupsFor` hands out copies with fewer tools, so two objects with the same `key` may differ in
 * `tools`.
 */
export interface ToolGroup {
  readonly key: string;
  readonly icon: IconName;
  /**
   * Belongs to the group, not to the tool; `toolAt` adds it to the tool that it finds.
   */
  readonly color: string;
  readonly title: TextTriple;
  /**
   * Their order is kept when the tools are filtered by rights.
   */
  readonly tools: readonly Tool[];
}

/**
 * `page` begins with a slash, as it is joined on directly: '/roles' becomes '/app/admin/roles'.
 * The titles follow in the order Persian, English, Arabic.
 */
const tool = (page: string, icon: IconName, ...title: TextTriple): Tool => ({
  route: `/app/admin${page}`,
  icon,
  title,
});

/**
 * The full list, whatever the role. Each route here must lead to a registered page that has a
 * permission: `groupsFor` takes the last match of the route and asks for its right without
 * allowing for either to be absent. The order of the groups matters too, since `columnsOf` deals
 * them out one after another.
 */
const toolGroups: readonly ToolGroup[] = [
  {
    key: 'reference',
    icon: 'tune',
    color: '#0BA66B',
    title: ['اطلاعات پایه', 'Reference data', 'البيانات المرجعية'],
    tools: [
      tool('/padash-tarif', 'emoji_events', 'تعریف پاداش‌ها', 'Define Rewards', 'تعريف المكافآت'),
      tool(
        '/padash-darkhast',
        'rule_folder',
        'بررسی درخواست‌های پاداش',
        'Review Reward Claims',
        'مراجعة طلبات المكافآت',
      ),
      tool('/moaref-tanzimat', 'card_giftcard', 'تنظیمات معرفی', 'Referral settings', 'إعدادات الإحالة'),
      tool('/kifpool-tamas', 'support_agent', 'شماره‌های تماس شارژ', 'Top-up contact numbers', 'أرقام التواصل للشحن'),
      tool('/currencies', 'paid', 'ارزها', 'Currencies', 'العملات'),
      tool('/currency-rates', 'currency_exchange', 'نرخ‌های ارز', 'Currency rates', 'أسعار الصرف'),
      tool('/daraei-types', 'diamond', 'انواع دارایی', 'Asset types', 'أنواع الأصول'),
      tool('/payment-methods', 'receipt_long', 'روش‌های پرداخت', 'Payment methods', 'طرق الدفع'),
      tool('/map-providers', 'map', 'ارائه‌دهنده‌ی نقشه', 'Map providers', 'مزودو الخرائط'),
      tool('/wage-policies', 'account_balance_wallet', 'سیاست حقوق و دستمزد', 'Wage policies', 'سياسات الأجور'),
      tool('/official-holidays', 'event_busy', 'تقویم تعطیلات رسمی', 'Public holidays', 'العطل الرسمية'),
    ],
  },
  {
    key: 'access',
    icon: 'verified_user',
    color: '#3E63DD',
    title: ['کاربران و دسترسی', 'Users & access', 'المستخدمون والصلاحيات'],
    tools: [
      tool('/users', 'group', 'کاربران', 'Users', 'المستخدمون'),
      tool('/roles', 'shield', 'نقش‌ها', 'Roles', 'الأدوار'),
      tool('/verification-codes', 'password', 'کدهای تأیید', 'Verification codes', 'رموز التحقق'),
      tool('/contacts', 'contacts', 'مخاطبین', 'Contacts', 'جهات الاتصال'),
    ],
  },
  {
    key: 'system',
    icon: 'rocket_launch',
    color: '#9E77ED',
    title: ['سامانه و انتشار', 'System & releases', 'النظام والإصدارات'],
    tools: [
      tool('/android-versions', 'android', 'نسخه‌های اندروید', 'Android versions', 'إصدارات أندرويد'),
      tool('/app-rating', 'star_half', 'نظرسنجی رضایت', 'Satisfaction survey', 'استبيان الرضا'),
      tool('/announcements', 'campaign', 'مدیریت اطلاعیه‌ها', 'Manage announcements', 'إدارة الإعلانات'),
      tool('/articles', 'article', 'مقاله‌ها', 'Articles', 'المقالات'),
      tool('/website', 'rocket_launch', 'وب‌سایت', 'Website', 'الموقع'),
      tool('/article-writer', 'auto_stories', 'نویسنده‌ی هوشمند مقاله', 'Smart article writer', 'كاتب المقالات الذكي'),
      tool('/crawl-monitor', 'travel_explore', 'پایش کراول املاک', 'Property crawl monitoring', 'مراقبة جمع العقارات'),
      tool('/assistant', 'auto_awesome', 'مدیریت دستیار', 'Assistant admin', 'إدارة المساعد'),
    ],
  },
  {
    key: 'observability',
    icon: 'query_stats',
    color: '#06AED4',
    title: ['گزارش‌ها و پایش', 'Logs & monitoring', 'السجلات والمراقبة'],
    tools: [
      tool('/analytics', 'stacked_line_chart', 'گزارش‌های مدیریتی', 'Management reports', 'التقارير الإدارية'),
      tool('/campaigns', 'campaign', 'کمپین‌های بازگشت', 'Re-engagement campaigns', 'حملات إعادة التفاعل'),
      tool('/monitor', 'monitor_heart', 'مانیتورینگ', 'Monitoring', 'المراقبة'),
      tool('/api-dashboard', 'insights', 'داشبورد گزارش API', 'API report dashboard', 'لوحة تقارير API'),
      tool('/audit-log', 'fact_check', 'گزارش تغییرات', 'Change log', 'سجل التغييرات'),
      tool('/api-audit-log', 'api', 'گزارش API', 'API log', 'سجل API'),
      tool('/event-log', 'event_note', 'گزارش رویدادها', 'Event log', 'سجل الأحداث'),
      tool('/queue', 'schedule', 'صف کارها', 'Job queue', 'قائمة المهام'),
      tool('/sms-result', 'sms', 'نتایج پیامک', 'SMS results', 'نتائج الرسائل'),
      tool('/sms', 'send_to_mobile', 'پنل پیامک', 'SMS Panel', 'لوحة الرسائل'),
    ],
  },
];

/** The groups with the tools that a role allows; without those in which none is left. */
export const groupsFor = (allows: (code: string) => boolean): readonly ToolGroup[] =>
  toolGroups
    .map((group) => ({
      ...group,
      tools: group.tools.filter(({ route }) => allows(permissionOf(matchRoute(route).at(-1)!)!)),
    }))
    .filter(({ tools }) => tools.length > 0);

/** The tool to which a page belongs, and the colour of its group. */
export function toolAt(path: string): (Tool & Pick<ToolGroup, 'color'>) | undefined {
  // Searches the full list and not that of a role, so the name and colour of a page do not depend
  // on rights.
  for (const { color, tools } of toolGroups) {
    // The slash keeps apart routes that begin alike: '/app/admin/sms/5' belongs to
    // '/app/admin/sms', but '/app/admin/sms-result' does not. Without it the order of the list
    // would decide.
    const found = tools.find(({ route }) => path === route || path.startsWith(`${route}/`));
    // A copy, so the shared entry stays as it is. When no group has a match the loop ends and the
    // result is undefined, as for '/app/admin' itself; `StaffPage` counts on a match.
    if (found) return { ...found, color };
  }
}
