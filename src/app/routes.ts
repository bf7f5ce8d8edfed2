// The pages whose address is known before any feature is here: where they are, what they are called, what the role must
// allow. The pages themselves come from the features, by the name of the route.
import { permissionOfSection } from '#core/live/sections.ts';
import { page, type Rights, type Route, type RouteDetails } from '#core/navigation/route.ts';

/** A section of the shell, open to whom its row in the catalogue allows, and the pages below it. */
const section = (root: string, name: string, more: RouteDetails = {}, children: readonly Route[] = []): Route => ({
  ...page(
    root,
    name,
    { permission: permissionOfSection(root), ...more },
    children.map((child) => ({ ...child, section: root })),
  ),
  aboveShell: false,
  section: root,
});

/**
 * Gives a piece of route details, so it can stand alone as the details of a page or be spread
 * among others, as in `{ ...allow('employment_menu'), aboveShell: false }`. The code is what
 * mayOpen in redirect.ts hands to the visitor's `allows`; where no code is found for a page,
 * mayOpen lets it open.
 */
const allow = (permission: string): Rights => ({ permission });

/**
 * Addresses outside /app. Once the session is known, redirect.ts sends `/` on to the home page or
 * to login, so `boot` stands only while the session is loading. A signed-in visitor who comes to
 * /auth/login is led to the location in `from`, or home. The invitations and the three pages after
 * `boot` match publicPages there and stay open in every session.
 */
const entrance: readonly Route[] = [
  page('/', 'boot', { standsAlone: true }),
  page('/_debug', 'debug'),
  page('/_gallery', 'gallery'),
  page('/widgets', 'first-screen'),
  page('/invite/:code', 'invite'),
  page('/unit-invite/:code', 'unit-invite'),
  page('/auth/login', 'login', { standsAlone: true }),
];

/**
 * Children are written relative to their root: `report` below /app/daraei is /app/daraei/report.
 * `section` keeps the root inside the shell but leaves the `aboveShell` of a child alone, so a
 * child that belongs inside says `aboveShell: false` itself, as `dong-detail` does. Literal
 * children such as `customize` or `new` stand before `:id`, whose pattern would fit them too.
 * /app/daraei/my-types is a section of its own, so its permission is looked up under its own root
 * and not under /app/daraei.
 */
const sections: readonly Route[] = [
  section('/app/home', 'home', { standsAlone: true }, [
    page('customize', 'home-customize'),
    page('quick-access/:instanceId', 'home-quick-access'),
    page('varnu-stories/:id', 'home-varnu-stories'),
  ]),
  section('/app/daraei', 'daraei', {}, [
    page('report', 'daraei-report', allow('daraei_portfolio')),
    page('holding/:id', 'daraei-detail'),
  ]),
  section('/app/aghsat', 'aghsat', {}, [
    page('report', 'aghsat-report', allow('aghsat_report_summary')),
    page('calendar', 'aghsat-calendar'),
    page('year-summary', 'aghsat-year-summary'),
    page('customize', 'aghsat-customize'),
    page(':id', 'aghsat-detail'),
  ]),
  section('/app/price-board', 'price-board'),
  section(
    '/app/dong',
    'dong',
    {
      // The query form of the address leads to the page of one entry: ?open=12 becomes
      // /app/dong/12. The query gives the value decoded, so it is encoded again; otherwise an id
      // with a slash, such as a/b, would split into two segments. Without `open`, or with an empty
      // one, the section itself opens.
      redirect: (query) => {
        const open = query.get('open');
        return open ? `/app/dong/${encodeURIComponent(open)}` : undefined;
      },
    },
    [page(':id', 'dong-detail', { aboveShell: false })],
  ),
  section('/app/buildings', 'buildings', {}, [
    page('my-payments', 'building-my-payments'),
    page(':id', 'building-detail', { aboveShell: false }),
  ]),
  section('/app/support', 'support'),
  section('/app/transactions', 'transactions', {}, [page('tidy', 'transactionsTidy', { aboveShell: false })]),
  section('/app/reports', 'reports', {}, [page('recap', 'reports-recap')]),
  section('/app/categories', 'categories'),
  section('/app/suggestions', 'suggestions'),
  section('/app/budgets', 'budgets'),
  section('/app/hadaf', 'hadaf', {}, [page('new', 'hadaf-new', allow('hadaf_create')), page(':id', 'hadaf-detail')]),
  section('/app/recurring', 'recurring'),
  section('/app/chek', 'chek', {}, [page(':id', 'chek-detail')]),
  section('/app/property', 'property', {}, [
    page('pick-location', 'property-location-picker'),
    page(':id', 'property-detail', {}, [page('map', 'property-map')]),
  ]),
  section('/app/payroll', 'payroll', {}, [
    page('jobs', 'payroll-jobs', { ...allow('employment_menu'), aboveShell: false }),
    page('payslip', 'payroll-payslip', allow('work_shift_menu')),
  ]),
  section('/app/daraei/my-types', 'daraei-my-types'),
  section('/app/calendar', 'calendar'),
  section('/app/hoshdar', 'hoshdar'),
  section('/app/reminders', 'reminders'),
  section('/app/kifpool', 'kifpool', {
    // Two tabs have sections of their own: ?tab=padash leads to /app/padash and ?tab=daavat to
    // /app/moaref. Without a tab the lookup finds nothing, and an undefined answer leaves the
    // visitor here.
    redirect: (query) => ({ daavat: '/app/moaref', padash: '/app/padash' })[query.get('tab') ?? ''],
  }),
  section('/app/moaref', 'moaref'),
  section('/app/padash', 'padash'),
  section('/app/talab', 'talab', {}, [page(':id', 'talab-detail')]),
];

/**
 * Built with `page` directly, so neither a section nor the permission of a catalogue row is added:
 * a right has to be named on the page itself. That is why /app/support/new stands here with
 * `support_create`, although its path lies below a section. /app/open is judged by where it leads:
 * with ?to=/app/sms-inbox, mayOpen asks for `sms_sender_menu`. Entries with `hasPage: false` only
 * lead on to another address.
 */
const pagesAbove: readonly Route[] = [
  page('/app/eshterak/karnameh', 'karnameh', {}, [page('rank', 'varnu-rank')]),
  page('/app/services', 'services', { hasPage: false, redirect: () => '/app/home' }),
  page('/app/profile', 'profile'),
  page('/app/feedback', 'feedback', allow('feedback_create')),
  page('/app/sms-settings', 'sms-settings', allow('sms_sender_menu')),
  page('/app/sms-inbox', 'sms-inbox', allow('sms_sender_menu')),
  page('/app/sms-import', 'sms-import', allow('sms_sender_menu')),
  page('/app/sms-paste-import', 'sms-paste-import', allow('sms_sender_menu')),
  page('/app/sms-permission', 'sms-permission', allow('sms_sender_menu')),
  page('/app/sms-onboarding', 'sms-onboarding', allow('sms_sender_menu')),
  page('/app/sms-link', 'sms-link', allow('sms_sender_menu')),
  page('/app/notifications', 'notifications'),
  page('/app/notification-settings', 'notification-settings'),
  page('/app/announcements', 'announcements'),
  page('/app/sessions', 'sessions'),
  page('/app/home-widget', 'home-widget'),
  page('/app/financial-facts', 'financial-facts', allow('assistant_chat')),
  page('/app/device-permissions', 'device-permissions'),
  page('/app/sync-center', 'sync-center'),
  page('/app/sync-audit', 'sync-audit'),
  page('/app/financial-hub', 'financial-hub'),
  page('/app/bank-sms', 'bank-sms', allow('sms_sender_menu')),
  page('/app/security', 'security'),
  page('/app/guide', 'guide', {}, [page(':chapterId', 'guide-chapter')]),
  page('/app/accounts/:id', 'account-detail'),
  page('/app/conversation/:id', 'conversation'),
  page('/app/support/new', 'support-new-ticket', allow('support_create')),
  page('/app/conversation/:id/compose', 'conversation-compose'),
  page('/app/pdf-preview', 'pdf-preview'),
  page('/app/checkin', 'goal-checkin'),
  page('/app/timeline', 'goal-timeline'),
  page('/app/shared-goals', 'shared-goals'),
  page('/app/plan', 'plan-month', {}, [page('recovery', 'plan-recovery')]),
  page('/app/open', 'shell-overlay'),
  page('/app/assistant', 'assistant', {
    ...allow('assistant_chat'),
    hasPage: false,
    // The whole query goes along, so nothing that was asked for is lost: ?a=1 arrives as
    // /app/assistant/chat?a=1. With no parameters a bare question mark is left at the end, which
    // changes neither the path nor the query.
    redirect: (query) => `/app/assistant/chat?${query}`,
  }),
  page('/app/assistant/chat', 'assistant-chat', allow('assistant_chat')),
];

/**
 * Also exported by itself, besides being part of `routes`. Pages below another name their right
 * again, as `admin-campaign-detail` does. The two editors take `new` in place of an id and then
 * ask for another right: /app/admin/articles/new needs `article_create`, /app/admin/articles/7
 * needs `article_menu`. `admin-map-providers` and `admin-crawl-monitor` share one code, so a role
 * that is given it gets both.
 */
export const staffPages: readonly Route[] = [
  page('/app/admin', 'admin'),
  page('/app/admin/padash-tarif', 'padash-tarif', allow('padash_tarif_menu')),
  page('/app/admin/padash-darkhast', 'padash-darkhast', allow('padash_darkhast_menu')),
  page('/app/admin/moaref-tanzimat', 'moaref-tanzimat', allow('moaref_tanzimat')),
  page('/app/admin/kifpool-tamas', 'kifpool-tamas', allow('kifpool_tamas_menu')),
  page('/app/admin/support-inbox', 'support-inbox', allow('support_inbox')),
  page('/app/admin/support-saved-replies', 'support-saved-replies', allow('ticket_manage')),
  page('/app/admin/assistant', 'admin-assistant', allow('assistant_console')),
  page('/app/admin/announcements', 'admin-announcements', allow('announcement_menu'), [
    page(':id', 'admin-announcement-editor', {
      ...allow('announcement_menu'),
      permissionWhen: { new: 'announcement_create' },
    }),
  ]),
  page('/app/admin/articles', 'admin-articles', allow('article_menu'), [
    page(':id', 'admin-article-editor', {
      ...allow('article_menu'),
      permissionWhen: { new: 'article_create' },
    }),
  ]),
  page('/app/admin/website', 'admin-website', allow('website_deploy')),
  page('/app/admin/article-writer', 'admin-article-writer', allow('article_ai_menu'), [
    page('skills/:id', 'admin-article-writer-skill', allow('article_ai_menu')),
  ]),
  page('/app/admin/currencies', 'admin-currencies', allow('currency_menu')),
  page('/app/admin/map-providers', 'admin-map-providers', allow('map_provider_menu')),
  page('/app/admin/crawl-monitor', 'admin-crawl-monitor', allow('map_provider_menu')),
  page('/app/admin/currency-rates', 'admin-currency-rates', allow('currency_rate_menu')),
  page('/app/admin/wage-policies', 'admin-wage-policies', allow('wage_policy_menu')),
  page('/app/admin/official-holidays', 'admin-official-holidays', allow('official_holiday_menu')),
  page('/app/admin/daraei-types', 'admin-daraei-types', allow('daraei_type_menu')),
  page('/app/admin/verification-codes', 'admin-verification-codes', allow('verification_code_menu')),
  page('/app/admin/roles', 'admin-roles', allow('role_menu')),
  page('/app/admin/users', 'admin-users', allow('user_menu')),
  page('/app/admin/contacts', 'admin-contacts', allow('contract_menu')),
  page('/app/admin/payment-methods', 'admin-payment-methods', allow('select_list_ravesh_pardakht_menu')),
  page('/app/admin/android-versions', 'admin-android-versions', allow('android_version_menu')),
  page('/app/admin/app-rating', 'admin-app-rating', allow('app_rating_menu')),
  page('/app/admin/monitor', 'admin-monitor', allow('monitor_view')),
  page('/app/admin/analytics', 'admin-analytics', allow('analytics_view')),
  page('/app/admin/campaigns', 'admin-campaigns', allow('campaign_list'), [
    page(':id', 'admin-campaign-detail', allow('campaign_list')),
  ]),
  page('/app/admin/audit-log', 'admin-audit-log', allow('audit_log_menu')),
  page('/app/admin/api-audit-log', 'admin-api-audit-log', allow('audit_api_log_menu')),
  page('/app/admin/api-dashboard', 'admin-api-dashboard', allow('audit_api_log_dashboard')),
  page('/app/admin/event-log', 'admin-event-log', allow('event_log_menu')),
  page('/app/admin/queue', 'admin-queue', allow('queue_menu')),
  page('/app/admin/sms-result', 'admin-sms-result', allow('sms_result_menu')),
  page('/app/admin/sms', 'admin-sms-panel', allow('sms_bulk_send')),
];

/**
 * Names must be unique across all four lists: PageContent loads and keeps the code of a page by
 * the name of its route, so two routes with one name would show the same page. A name changed here
 * has to be changed in the feature that brings the page, too, and wherever code compares it, as
 * with `shell-overlay`.
 */
export const routes: readonly Route[] = [...entrance, ...sections, ...pagesAbove, ...staffPages];
