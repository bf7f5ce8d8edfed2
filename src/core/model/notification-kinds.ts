// Every kind of notification in one row: the group by which it is muted, its icon, where a tap leads when it brings no
// link of its own, whether home shows it, and whether it is about something to pay.
import { memberOf, textOf } from './json.ts';
import type { NotificationGroupCode } from './notification-groups.ts';
import type { Doc } from './record.ts';

/**
 * Only the group is required. A flag that is left out reads as undefined, which counts as no, and
 * a row without a place has nowhere of its own to lead.
 */
interface KindFacts {
  readonly group: NotificationGroupCode;
  /** The name of an icon; a bell without it. */
  readonly icon?: string;
  /** A location in which ":dongId" stands for that member of the payload, or what finds one. */
  readonly place?: string | ((payload: Doc) => string | undefined);
  /**
   * The type admits true alone, so a row either carries the flag or omits it; writing false does
   * not compile.
   */
  readonly atHome?: true;
  readonly isDue?: true;
}

/** Undefined when the payload lacks a member that the place needs. */
function filled(place: string, payload: Doc): string | undefined {
  // A name ends at the first character that is not a letter, digit or underscore, so
  // "/app/buildings/:buildingId?shares=:transactionId" yields buildingId and transactionId. A
  // place without a colon yields no names, passes the check below and comes back unchanged.
  const names = [...place.matchAll(/:(\w+)/g)].map(([, name]) => name!);
  // All names are checked before any is replaced, so a half-filled location never comes out. An
  // empty text counts as missing, too.
  if (names.every((name) => textOf(payload[name]))) {
    // Encoding keeps a value within its own segment: "a/b" becomes "a%2Fb" and opens no deeper
    // path. The value is inserted by a function because a replacement string would give "$"
    // sequences in it a special meaning.
    return place.replace(/:(\w+)/g, (_, name: string) => encodeURIComponent(textOf(payload[name])));
  }
}

/** With what its units say that they paid for. */
const declaredPayment = (payload: Doc) =>
  filled('/app/buildings/:buildingId?shares=:transactionId', payload) ?? filled('/app/buildings/:buildingId', payload);

/**
 * Never undefined: a payload without hadafId leads to the list of shared goals.
 */
const sharedGoal = (payload: Doc) => filled('/app/hadaf/:hadafId', payload) ?? '/app/shared-goals';

/** What falls due on a record names the kind of record, and the record by "id". */
const sectionsOfDues: Readonly<Record<string, string>> = {
  aghsat: '/app/aghsat',
  chek: '/app/chek',
  talab: '/app/talab',
  hadaf: '/app/hadaf',
  building: '/app/buildings',
};
/**
 * Finds the page of the one record that falls due, and falls back on the reminders when the kind
 * is not in the table or the id is missing. A payload of kind "building" and id "b1" gives
 * "/app/buildings/b1"; the same without an id gives "/app/reminders".
 */
function dueRecord(payload: Doc): string {
  const kind = textOf(payload.kind);
  const section = memberOf(sectionsOfDues, kind);
  // Recurring payments open as a list without an id, so they have no entry in the table. Without
  // this line they would end at the reminders.
  if (kind === 'recurring') return '/app/recurring';
  // The section is joined with ":id" first, so that filled() both checks that the id is there and
  // encodes it.
  return (section && filled(`${section}/:id`, payload)) ?? '/app/reminders';
}

/**
 * The keys are the names in the query of the recurring page, the values the payload members they
 * are taken from. Renaming a key changes the location, renaming a value changes what is read.
 */
const suggestionNames = {
  suggestCategory: 'categoryId',
  suggestTitle: 'title',
  suggestAmount: 'amountRial',
  suggestNext: 'nextExpected',
};
/**
 * Hands the suggestion over in the query, leaving out what the payload lacks: a categoryId "food"
 * and an amountRial "500000" give "/app/recurring?suggestCategory=food&suggestAmount=500000". With
 * none of the four members the query is empty.
 */
function suggestedPayment(payload: Doc): string {
  const given = Object.entries(suggestionNames).map(([name, from]) => [name, textOf(payload[from])]);
  // Pairs without a value have to go before this, since URLSearchParams would write a missing one
  // as the word "undefined". It also does the encoding, which is why filled() is not used here.
  return `/app/recurring?${new URLSearchParams(given.filter(([, value]) => value))}`;
}

/**
 * "satisfies" checks each row against KindFacts and yet keeps the keys as literals, from which
 * NotificationKind is made; a plain type annotation would widen them to string. Where a place is a
 * text with a ":name", a payload without that member leaves the notification with no place,
 * whereas sharedGoal, dueRecord and suggestedPayment always find one.
 */
export const notificationKinds = {
  'budget.exceeded': { group: 'budget', icon: 'savings', place: '/app/budgets', atHome: true },
  'budget.near_limit': { group: 'budget', icon: 'warning_amber', place: '/app/budgets', atHome: true },
  'budget.pace': { group: 'budget', icon: 'speed', place: '/app/budgets', atHome: true },
  'cash.forecast_short': { group: 'budget', icon: 'trending_down', atHome: true, isDue: true },
  'tx.uncategorized': {
    group: 'budget',
    icon: 'category',
    place: '/app/transactions?filter=uncategorized',
    atHome: true,
  },

  'aghsat.due': { group: 'aghsat', icon: 'credit_card', place: '/app/aghsat/:aghsatId', atHome: true, isDue: true },
  'aghsat.paid_off': { group: 'aghsat', icon: 'lock_open', place: '/app/aghsat/:aghsatId', atHome: true },

  'chek.due': { group: 'chek', place: '/app/chek/:chekId', atHome: true, isDue: true },
  'chek.overdue': { group: 'chek', place: '/app/chek/:chekId', atHome: true, isDue: true },

  'hadaf.milestone': { group: 'hadaf', place: '/app/hadaf/:hadafId', atHome: true },
  'hadaf.reached': { group: 'hadaf', place: '/app/hadaf/:hadafId', atHome: true },
  'hadaf.target_jump': { group: 'hadaf', place: '/app/hadaf/:hadafId', atHome: true },
  'hadaf.reminder': { group: 'hadaf', place: '/app/hadaf/:hadafId', atHome: true },
  'hadaf.price_dip': { group: 'hadaf', icon: 'price_change', place: '/app/hadaf/:hadafId', atHome: true },
  'hadaf.member_joined': { group: 'hadaf', icon: 'diversity_3', place: sharedGoal },
  'hadaf.member_deposit': { group: 'hadaf', icon: 'savings', place: sharedGoal, atHome: true },
  'hadaf.member_ended': { group: 'hadaf', icon: 'flag', place: '/app/shared-goals', atHome: true },
  'plan.payday_save': { group: 'hadaf', icon: 'savings', place: '/app/plan', atHome: true },
  'plan.roundup': { group: 'hadaf', icon: 'toll', atHome: true },
  'goal.streak': { group: 'hadaf', icon: 'local_fire_department', place: '/app/checkin', atHome: true },

  'hoshdar.triggered': { group: 'hoshdar', icon: 'notifications_active', place: '/app/hoshdar', atHome: true },

  'reminder.daily': { group: 'yadavar', icon: 'alarm', place: '/app/reminders', atHome: true },
  'reminder.custom': { group: 'yadavar', icon: 'alarm_on', place: '/app/reminders', atHome: true },
  'reminder.due': { group: 'yadavar', icon: 'event_available', place: dueRecord, atHome: true, isDue: true },

  'dong.expense': { group: 'dong', icon: 'groups', place: '/app/dong/:dongId' },
  'dong.payment': { group: 'dong', icon: 'task_alt', place: '/app/dong/:dongId' },
  'dong.ended': { group: 'dong', icon: 'groups', place: '/app/dong' },
  'dong.member_joined': { group: 'dong', icon: 'person_add_alt_1', place: '/app/dong/:dongId' },

  'building.payment': { group: 'sakhteman', icon: 'apartment', place: declaredPayment },
  'building.payment_confirmed': { group: 'sakhteman', icon: 'verified', place: '/app/buildings/:buildingId' },
  'building.payment_rejected': {
    group: 'sakhteman',
    icon: 'report_gmailerrorred',
    place: '/app/buildings/:buildingId',
  },
  'building.charge_deleted': { group: 'sakhteman', icon: 'apartment', place: '/app/buildings/:buildingId' },

  'property.estimate_ready': { group: 'melk', icon: 'home_work', place: '/app/property' },

  'assistant.digest': { group: 'pishnahad', icon: 'smart_toy', atHome: true },
  'advisor.nudge': { group: 'pishnahad', icon: 'psychology_alt', atHome: true },
  'recurring.suggest': { group: 'pishnahad', icon: 'autorenew', place: suggestedPayment, atHome: true },
  'category.suggest': { group: 'pishnahad', icon: 'auto_awesome', atHome: true },
  'helpful.action': { group: 'pishnahad', icon: 'tips_and_updates', atHome: true },
  'checkin.weekly': { group: 'pishnahad', icon: 'event_repeat', place: '/app/checkin' },
  'user.comeback': { group: 'pishnahad', icon: 'waving_hand', place: '/app', atHome: true },
  'campaign.message': { group: 'pishnahad', icon: 'campaign', place: '/app' },
  'story.ready': { group: 'pishnahad' },

  'system.announcement': { group: 'etelaie', icon: 'campaign', atHome: true },

  'support.message': { group: 'poshtibani', icon: 'support_agent', place: '/app/conversation/:conversationId' },
  'ticket.status_changed': {
    group: 'poshtibani',
    icon: 'assignment_turned_in',
    place: '/app/conversation/:conversationId',
  },
  'ticket.new': { group: 'poshtibani', icon: 'support_agent', place: '/app/conversation/:conversationId' },

  'moaref.joined': { group: 'eshterak', icon: 'group_add', place: '/app/moaref' },
  'moaref.taeed': { group: 'eshterak', icon: 'card_giftcard', place: '/app/moaref' },
  'padash.taeed': { group: 'eshterak', icon: 'emoji_events', place: '/app/padash' },
  'padash.rad': { group: 'eshterak', icon: 'report_gmailerrorred', place: '/app/padash' },
  'rank.up': { group: 'eshterak', icon: 'military_tech', place: '/app/eshterak/karnameh' },
  'rank.drop_warning': { group: 'eshterak', icon: 'hourglass_top', place: '/app/eshterak/karnameh' },
  'rank.nudge': { group: 'eshterak', icon: 'military_tech', place: '/app/eshterak/karnameh/rank' },

  'dong.member_invite': { group: 'daavat', icon: 'group_add', place: '/app/dong/:dongId' },
  'hadaf.member_invite': { group: 'daavat', icon: 'group_add', place: sharedGoal, atHome: true },
  'building.owner_invite': { group: 'daavat', icon: 'how_to_reg', place: '/unit-invite/:inviteCode' },
  'building.resident_invite': { group: 'daavat', icon: 'how_to_reg', place: '/unit-invite/:inviteCode' },

  'security.login': { group: 'amniat', icon: 'shield', place: '/app/security' },

  'monitor.alert': { group: 'system', icon: 'warning_amber', place: '/app/admin/monitor', atHome: true },
  'monitor.digest': { group: 'system', icon: 'summarize', place: '/app/admin/monitor', atHome: true },
} as const satisfies Readonly<Record<string, KindFacts>>;

/**
 * Follows the table: a new row adds a kind, and removing one makes typed code that still names it
 * fail to compile.
 */
export type NotificationKind = keyof typeof notificationKinds;

/** Undefined for a kind that this version does not know. */
export const factsOfKind = (event: string): KindFacts | undefined => memberOf<KindFacts>(notificationKinds, event);

/**
 * Takes any string, as an event may be of a kind without a row here; that gives undefined, as does
 * a row without a place, such as "plan.roundup". "dong.expense" with a dongId of "12" gives
 * "/app/dong/12".
 */
export function placeOfKind(event: string, payload: Doc): string | undefined {
  const place = factsOfKind(event)?.place;
  // A text is filled in from the payload, a function works out the location itself, and the
  // optional call covers a missing place.
  return typeof place === 'string' ? filled(place, payload) : place?.(payload);
}
