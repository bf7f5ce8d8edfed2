// All that can be allowed, and the roles that come with the app: sets of permission codes; the root role needs none.

const changes = ['create', 'update', 'delete'];
const pageAndChanges = ['menu', ...changes];
const everyAction = ['menu', 'list', ...changes];
const actionsOn = (kinds: readonly string[], actions = everyAction) =>
  kinds.flatMap((kind) => actions.map((action) => `${kind}_${action}`));

/** Without these the app is empty, and what people write down is refused. */
export const indispensable = [
  ...actionsOn(['transaction', 'transaction_category']),
  ...actionsOn(['hesab_banki'], pageAndChanges),
];

const household = [
  ...indispensable,
  ...actionsOn(['sms_sender', 'aghsat', 'employment', 'work_shift', 'hadaf', 'hoshdar']),
  ...actionsOn(['chek', 'daraei', 'property', 'reminder', 'dong', 'building'], pageAndChanges),
  // Their pages are open to everybody, or are those of what they belong to. The list of all contacts is a staff page.
  ...actionsOn(
    [
      'recurring_transaction',
      'talab',
      'talab_pardakht',
      'daraei_foroush',
      'hadaf_variz',
      'dong_member',
      'dong_transaction',
      'building_unit',
      'building_transaction',
      'building_transaction_category',
      'contract',
    ],
    changes,
  ),
  'aghsat_pardakht',
  'aghsat_pref',
  'aghsat_report_summary',
  'assistant_chat',
  'building_change_manager',
  'building_transaction_unit_confirm',
  'building_transaction_unit_pay',
  'daraei_portfolio',
  'dong_transaction_pay',
  'eshterak_vaziat',
  'feedback_create',
  'hadaf_status',
  'moaref_sabt',
  'moaref_vaziat',
  'padash_vaziat',
  'reminder_active',
  'support_create',
];

/** Each with a page of its own. */
const officeLists = [
  'android_version',
  'announcement',
  'article',
  'currency',
  'currency_rate',
  'daraei_type',
  'kifpool_tamas',
  'map_provider',
  'official_holiday',
  'padash_tarif',
  'role',
  'user',
  'wage_policy',
];

const office = [
  ...actionsOn(officeLists),
  ...actionsOn(['app_rating'], ['menu', 'list', 'update']),
  ...actionsOn(['campaign'], ['list', ...changes]),
  ...actionsOn(['select_list_ravesh_pardakht'], pageAndChanges),
  ...actionsOn(['verification_code'], ['menu', 'list', 'delete']),
  'analytics_view',
  'announcement_ai_assist',
  'announcement_ai_setting',
  'announcement_publish',
  'article_ai_generate',
  'article_ai_keyword',
  'article_ai_link',
  'article_ai_menu',
  'article_ai_setting',
  'article_ai_skill',
  'article_publish',
  'assistant_console',
  'assistant_prompt',
  'audit_api_log_dashboard',
  'audit_api_log_menu',
  'audit_log_menu',
  'contract_menu',
  'currency_rate_fetch',
  'daraei_type_fetch_price',
  'daraei_type_price_history',
  'daraei_type_set_price',
  'event_log_menu',
  'moaref_tanzimat',
  'monitor_manage',
  'monitor_purge_logs',
  'monitor_view',
  'monitor_view_pii',
  'notification_announce',
  'padash_darkhast_menu',
  'padash_darkhast_rad',
  'padash_darkhast_taeed',
  'queue_list',
  'queue_menu',
  'sms_bulk_send',
  'sms_result_menu',
  'sms_tanzimat',
  'support_inbox',
  'ticket_manage',
  'user_enable',
  'website_deploy',
];

/** What opens a page of the office, and what can be changed there. A new text or campaign is begun from other pages, too. */
const pages: readonly (readonly [openedBy: readonly string[], changes: readonly string[]])[] = [
  ...officeLists.map((list) => [[`${list}_menu`], actionsOn([list], changes)] as const),
  [
    ['announcement_menu', 'announcement_create'],
    [
      ...actionsOn(['announcement'], changes),
      'announcement_ai_assist',
      'announcement_ai_setting',
      'announcement_publish',
      'notification_announce',
    ],
  ],
  [
    ['article_menu', 'article_create'],
    [...actionsOn(['article'], changes), 'article_publish'],
  ],
  [['campaign_list', 'campaign_create'], actionsOn(['campaign'], changes)],
  [['app_rating_menu'], ['app_rating_update']],
  [['select_list_ravesh_pardakht_menu'], actionsOn(['select_list_ravesh_pardakht'], changes)],
  [['verification_code_menu'], ['verification_code_delete']],
  [['article_ai_menu'], actionsOn(['article_ai'], ['generate', 'keyword', 'link', 'setting', 'skill'])],
  [['assistant_console'], ['assistant_prompt']],
  [['currency_rate_menu'], ['currency_rate_fetch']],
  [['daraei_type_menu'], ['daraei_type_fetch_price', 'daraei_type_set_price']],
  [['monitor_view'], ['monitor_manage', 'monitor_purge_logs']],
  [['padash_darkhast_menu'], ['padash_darkhast_rad', 'padash_darkhast_taeed']],
  [['sms_bulk_send'], ['sms_tanzimat']],
  [['user_menu'], ['user_enable']],
];
/** By what changes something, the rights of which one opens its page. */
export const openedBy: ReadonlyMap<string, readonly string[]> = new Map(
  pages.flatMap(([rights, codes]) => codes.map((code) => [code, rights])),
);

/**
 * Those of a role that count. Whoever may not open the page on which something is changed cannot change it by another way
 * either: the right sleeps until the page may be opened.
 */
export const usable = (codes: readonly string[]): readonly string[] =>
  codes.filter((code) => openedBy.get(code)?.some((right) => codes.includes(right)) ?? true);

/** What the helpers of the office leave to others. */
const forFew: ReadonlySet<string> = new Set(['monitor_purge_logs', 'monitor_view_pii']);

export const everyPermission: readonly string[] = [...household, ...office];
/** What every household may do, as the app comes. */
export const householdPermissions: ReadonlySet<string> = new Set(household);
/** What no household may ever do. */
export const officePermissions: ReadonlySet<string> = new Set(office);
export const memberRole = 'member';
export const rootRole = 'root';

/** The roles that come with the app. A person has the role of this id. */
export const systemRoles = [
  { id: memberRole, name: 'کاربر', code: 'member', roleType: 'user', permissions: household },
  {
    id: 'staff',
    name: 'پشتیبان',
    code: 'staff',
    roleType: 'admin',
    permissions: everyPermission.filter((code) => !forFew.has(code)),
  },
  { id: rootRole, name: 'مدیر سامانه', code: 'root', roleType: 'root', permissions: [] },
] as const;
