// Where a notification leads that brings no link of its own, by its kind and what it is about.
import { memberOf, textOf } from '#core/model/json.ts';
import type { Doc } from '#core/model/record.ts';

const recordPage = (section: string, idName: string) => (payload: Doc) => {
  const id = textOf(payload[idName]);
  return id ? `${section}/${encodeURIComponent(id)}` : undefined;
};
const page = (location: string) => () => location;

const dong = recordPage('/app/dong', 'dongId');
const loan = recordPage('/app/aghsat', 'aghsatId');
const cheque = recordPage('/app/chek', 'chekId');
const goal = recordPage('/app/hadaf', 'hadafId');
const building = recordPage('/app/buildings', 'buildingId');
const invitation = recordPage('/unit-invite', 'inviteCode');
const conversation = recordPage('/app/conversation', 'conversationId');
const sharedGoal = (payload: Doc) => goal(payload) ?? '/app/shared-goals';

/** What falls due on a record names the kind of record, and the record by "id". */
const sectionsOfDues: Readonly<Record<string, string>> = {
  aghsat: '/app/aghsat',
  chek: '/app/chek',
  talab: '/app/talab',
  hadaf: '/app/hadaf',
  building: '/app/buildings',
};
function dueRecord(payload: Doc): string {
  const kind = textOf(payload.kind);
  const section = memberOf(sectionsOfDues, kind);
  if (kind === 'recurring') return '/app/recurring';
  return (section && recordPage(section, 'id')(payload)) ?? '/app/reminders';
}

const suggestionNames = {
  suggestCategory: 'categoryId',
  suggestTitle: 'title',
  suggestAmount: 'amountRial',
  suggestNext: 'nextExpected',
};
function suggestedPayment(payload: Doc): string {
  const given = Object.entries(suggestionNames).map(([name, from]) => [name, textOf(payload[from])]);
  return `/app/recurring?${new URLSearchParams(given.filter(([, value]) => value))}`;
}

const places: Readonly<Record<string, (payload: Doc) => string | undefined>> = {
  'dong.expense': dong,
  'dong.member_joined': dong,
  'dong.member_invite': dong,
  'dong.payment': dong,
  'aghsat.due': loan,
  'aghsat.paid_off': loan,
  'chek.due': cheque,
  'chek.overdue': cheque,
  'monitor.alert': page('/app/admin/monitor'),
  'monitor.digest': page('/app/admin/monitor'),
  'moaref.joined': page('/app/moaref'),
  'moaref.taeed': page('/app/moaref'),
  'rank.up': page('/app/eshterak/karnameh'),
  'rank.drop_warning': page('/app/eshterak/karnameh'),
  'rank.nudge': page('/app/eshterak/karnameh/rank'),
  'padash.taeed': page('/app/padash'),
  'padash.rad': page('/app/padash'),
  'reminder.daily': page('/app/reminders'),
  'reminder.custom': page('/app/reminders'),
  'reminder.due': dueRecord,
  'recurring.suggest': suggestedPayment,
  'hoshdar.triggered': page('/app/hoshdar'),
  'property.estimate_ready': page('/app/property'),
  'hadaf.milestone': goal,
  'hadaf.reached': goal,
  'hadaf.target_jump': goal,
  'hadaf.reminder': goal,
  'hadaf.price_dip': goal,
  'hadaf.member_invite': sharedGoal,
  'hadaf.member_joined': sharedGoal,
  'hadaf.member_deposit': sharedGoal,
  'plan.payday_save': page('/app/plan'),
  'checkin.weekly': page('/app/checkin'),
  'goal.streak': page('/app/checkin'),
  'building.payment': building,
  'building.payment_confirmed': building,
  'building.payment_rejected': building,
  'building.owner_invite': invitation,
  'building.resident_invite': invitation,
  'support.message': conversation,
  'ticket.status_changed': conversation,
  'ticket.new': conversation,
  'budget.exceeded': page('/app/budgets'),
  'budget.near_limit': page('/app/budgets'),
  'budget.pace': page('/app/budgets'),
  'tx.uncategorized': page('/app/transactions?filter=uncategorized'),
  'user.comeback': page('/app'),
  'campaign.message': page('/app'),
  'security.login': page('/app/security'),
};

/** A link that is a text of its own counts for nothing: some senders put a whole object there. */
const linkIn = (payload: Doc) => {
  const link = typeof payload.route === 'string' ? payload.route.trim() : '';
  return link.startsWith('{') ? '' : link;
};

/** All that a tap may open, the best first. */
export const placesOf = (event: string, payload: Doc): readonly string[] =>
  [linkIn(payload), memberOf(places, event)?.(payload)].filter((place): place is string => !!place);
