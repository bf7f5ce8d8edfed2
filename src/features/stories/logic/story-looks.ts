// The icon of each story and the colour of its slide: that of its group, turned a little, so that two stories of one group
// do not look alike.

import { notificationKindIcon } from '#core/live/notification-icons.ts';
import { dayNumber } from '#core/model/day-number.ts';
import type { VarnuStoryKind, VarnuStoryTone } from '#core/model/enums.ts';
import type { When } from '#core/model/jalali.ts';
import { memberOf } from '#core/model/json.ts';
import type { HomeStory } from '#core/model/story.ts';
import type { IconName } from '#core/ui/icons/icon.tsx';
import type { SceneName } from '#core/ui/scenes/scenes.ts';
import { type AccentTone, makeAccentTone } from '#core/ui/theme/accent-tone.tsx';
import { turnedHue } from '#core/ui/theme/color.ts';
import { type AppColors, darkColors } from '#core/ui/theme/palette.ts';
import { groupColor } from './group-looks.ts';
import { groupOf } from './ranking.ts';

/** The turn is in degrees. Without a scene of its own it shows the icon. */
type Look = readonly [icon: IconName, turn: number, scene?: SceneName];

/**
 * The keys are plain strings, so the compiler does not notice a topic that is missing or misspelt;
 * such a story gets a fallback icon, no scene and the unturned colour. `topicLook` names
 * `due.overdue`, `suggestion`, `praise`, `building` and `dong` directly, so these have to stay.
 */
const topics: Readonly<Record<string, Look>> = {
  'pulse.mood': ['favorite', 0, 'mood'],
  'pulse.safe': ['account_balance_wallet', -22, 'safeWallet'],
  'today.smsImport': ['sms', 20, 'smsInbox'],
  'today.unknownSenders': ['contact_phone', 34, 'unknownSenders'],
  'tx.uncategorized': ['category', -34, 'untagged'],
  'today.goalBehind': ['flag', 10, 'goalBehind'],
  'reminder.daily': ['alarm', -10, 'alarmNote'],
  'due.chek': ['receipt_long', -14, 'cheque'],
  'due.aghsat': ['credit_card', 0, 'installment'],
  'due.buildingCharge': ['apartment', 18, 'building'],
  'due.hadaf': ['flag', 28, 'hadafDue'],
  'due.recurring': ['autorenew', -24, 'recurringDue'],
  'due.reminder': ['notifications_active', -6, 'reminderDue'],
  'aghsat.month': ['task_alt', 36, 'covered'],
  'due.overdue': ['event_busy', -30, 'overdue'],
  'aghsat.shortfall': ['credit_card', 0],
  'cash.forecast_short': ['trending_down', -16, 'cashShort'],
  'budget.exceeded': ['savings', 14, 'overflowJar'],
  outlier: ['warning_amber', 26, 'outlier'],
  hoshdar: ['add_alert', -8, 'hoshdar'],
  announcement: ['campaign', 34, 'announcement'],
  'security.login': ['shield', -26, 'security'],
  dong: ['groups', 20, 'dong'],
  building: ['apartment', 8, 'building'],
  'week.story': ['date_range', 0, 'weekFlow'],
  digest: ['smart_toy', 26, 'digest'],
  'digest.monitor': ['summarize', -24, 'monitorDigest'],
  'moment.spendUp': ['trending_up', -18, 'spendUp'],
  'moment.spendDown': ['trending_down', 16, 'spendDown'],
  'moment.savingsRate': ['savings', 28, 'savingsJar'],
  'moment.concentration': ['donut_large', -30, 'concentration'],
  'moment.bigDay': ['today', 8, 'bigDay'],
  'moment.deficit': ['balance', -40, 'deficit'],
  'moment.rhythm': ['stacked_line_chart', 36],
  'report.where': ['donut_small', -8, 'whereWent'],
  'report.nature': ['stacked_bar_chart', 22, 'natureMix'],
  'report.habit': ['repeat', -24, 'habitRow'],
  'report.daraei': ['pie_chart', 44, 'netWorth'],
  'month.close': ['event_note', 0, 'monthClose'],
  'hadaf.eta': ['track_changes', 0, 'goalRing'],
  'budget.pace': ['speed', -26, 'budgetPace'],
  'budget.unrealistic': ['tune', -14, 'budgetPace'],
  'plan.month': ['event_note', 10, 'planSplit'],
  'plan.roundup': ['toll', 18, 'savingsJar'],
  'goal.off_track': ['route', -8, 'goalBehind'],
  'budget.off_track': ['route', -20, 'budgetPace'],
  'hadaf.price_dip': ['price_change', 24, 'priceDip'],
  'hadaf.target_jump': ['moving', -12, 'targetJump'],
  'aghsat.freedom': ['lock_open', 0, 'loanFree'],
  'hadaf.reached': ['sports_score', 24, 'goalReached'],
  'hadaf.milestone': ['outlined_flag', -20, 'milestone'],
  praise: ['military_tech', 12, 'medal'],
  suggestion: ['tips_and_updates', 0, 'idea'],
  'recurring.suggest': ['autorenew', -22, 'recurringSuggest'],
  'category.suggest': ['category', 22, 'categorySuggest'],
  'installment.detected': ['credit_card', 36, 'installmentDetected'],
  'cash.runway': ['local_gas_station', 0, 'runway'],
  'cash.critical_day': ['trending_down', -18, 'criticalDay'],
  'data.completeness': ['fact_check', 20, 'dataGaps'],
  'data.consistency': ['auto_fix_high', 24, 'dataGaps'],
  'data.accuracy': ['verified', 28, 'dataGaps'],
  'data.misc_backlog': ['inventory_2', 32, 'dataGaps'],
  'category.structure': ['account_tree', 26, 'categorySuggest'],
  'account.stale': ['hourglass_bottom', -30, 'staleAccount'],
  'cash.wrong_account': ['swap_horiz', 0, 'wrongAccount'],
  'cheque.incoming': ['call_received', 18, 'chequeIncoming'],
  'dues.concentration': ['calendar_view_month', -18, 'duesHeat'],
  'cheque.stress_scenario': ['flash_on', 0, 'chequeClash'],
  'tx.duplicate': ['content_copy', 22, 'duplicateTx'],
  'balance.drift': ['account_balance', -12, 'balanceDrift'],
  'c2c.unlabelled': ['credit_card', 0, 'c2cUnknown'],
  'debt.dsr': ['balance', 0, 'dsrScale'],
  'debt.hidden_apr': ['sell', 22, 'hiddenApr'],
  'debt.payoff_order': ['format_list_numbered', -22, 'payoffOrder'],
  'spend.creeping': ['stairs', 0, 'creeping'],
  'spend.price_vs_volume': ['shopping_cart', 24, 'priceVolume'],
  'spend.payday_burst': ['bolt', -24, 'paydayBurst'],
  'habit.yearly_cost': ['repeat', 14, 'yearlyHabit'],
  'fees.bank': ['account_balance', -14, 'bankFees'],
  need_vs_want: ['compare_arrows', 34, 'needWant'],
  'spend.weekend': ['weekend', 20, 'weekend'],
  'subs.duplicate_unused': ['subscriptions', -20, 'dupSubs'],
  'income.stability': ['waves', 0, 'incomeWave'],
  'income.windfall': ['card_giftcard', 24, 'windfall'],
  'income.real_raise': ['trending_up', -18, 'realRaise'],
  'receivables.overdue': ['request_quote', 18, 'receivables'],
  'income.concentration': ['pie_chart', -30, 'incomeSources'],
  'wealth.rial_erosion': ['water_drop', 0, 'meltingCoin'],
  'wealth.build_rate': ['foundation', 22, 'buildRate'],
  'networth.real': ['diamond', -20, 'realNetWorth'],
  'assets.concentration': ['donut_large', 34, 'assetDonut'],
  'emergency.fund': ['umbrella', 0, 'emergencyJar'],
  'rent.anniversary': ['home', 0, 'rentHouse'],
  'annual.upcoming': ['event_repeat', 20, 'annualUpcoming'],
  'season.upcoming': ['local_florist', -20, 'seasonUpcoming'],
  'installments.ending': ['link_off', 34, 'lastLink'],
  'advice.outcome': ['leaderboard', 0, 'adviceOutcome'],
  'rank.up': ['military_tech', 0, 'rankUp'],
  streak: ['local_fire_department', 24, 'streak'],
};

/**
 * Looks of discoveries, found by the domain of the story and not by its topic. Entries may share a
 * scene, as the two for bank messages do.
 */
const domains: Readonly<Record<string, Look>> = {
  transactions: ['receipt_long', 0, 'receipt'],
  bankSms: ['sms', -30, 'smsToRows'],
  bankSmsHistory: ['history', -30, 'smsToRows'],
  categories: ['category', 40, 'sortedChips'],
  accounts: ['account_balance_wallet', -12, 'cards'],
  aghsat: ['credit_card', 28, 'calendarBell'],
  chek: ['receipt_long', -20, 'chequeBook'],
  budget: ['savings', -38, 'jar'],
  hadaf: ['flag', 18, 'arrowInTarget'],
  daraei: ['pie_chart', -24, 'coins'],
  reports: ['bar_chart', 10, 'barsPanel'],
  story: ['auto_awesome', 34, 'book'],
  askVarnu: ['auto_awesome', 46, 'chat'],
  reminders: ['notifications', 22, 'bellClock'],
  recurring: ['autorenew', -6, 'cycle'],
  hoshdar: ['add_alert', 52, 'gauge'],
  dong: ['groups', -16, 'split'],
};

/** What notifications and the server call differently. */
const sameTopics: Readonly<Record<string, string>> = {
  'reminder.due': 'due.reminder',
  'aghsat.due': 'due.aghsat',
  'chek.due': 'due.chek',
  'chek.overdue': 'due.overdue',
  'hadaf.reminder': 'due.hadaf',
  'today.uncategorized': 'tx.uncategorized',
  'budget.near_limit': 'budget.pace',
  'plan.payday_save': 'plan.month',
  'checkin.weekly': 'streak',
  'goal.streak': 'streak',
  'aghsat.paid_off': 'aghsat.freedom',
  'advisor.nudge': 'suggestion',
  'hadaf.member_invite': 'dong',
  'hadaf.member_joined': 'dong',
  'hadaf.member_deposit': 'plan.roundup',
  'hoshdar.triggered': 'hoshdar',
  'monitor.alert': 'outlier',
  'system.announcement': 'announcement',
  'assistant.digest': 'digest',
  'monitor.digest': 'digest.monitor',
  'cash.short': 'cash.forecast_short',
  'sender.unknown': 'today.unknownSenders',
  'salary.arrived': 'pulse.safe',
  'aghsat.affordability': 'debt.dsr',
  'spend.up': 'moment.spendUp',
  'spend.down': 'moment.spendDown',
  'spend.outlier': 'outlier',
  'savings.rate': 'moment.savingsRate',
  'week.summary': 'week.story',
  'macro.inflation_vs_income': 'income.real_raise',
  'cash.idle': 'wealth.rial_erosion',
};

/**
 * Ids that begin with this carry the topic behind it, and that topic is used for the look in place
 * of the story's own.
 */
const helpful = 'helpful:';

/**
 * The checks run from the most specific to the plain lookup, and the first that fits returns.
 * Undefined means that the topic has no look, and the callers then fall back.
 */
function topicLook({ id, topic, dueAt, groupId }: HomeStory, today: When): Look | undefined {
  // Another name is translated once and then looked up: `spend.up` becomes `moment.spendUp` and
  // gets its icon. The translation is not repeated, so the right side of `sameTopics` has to be a
  // key of `topics`.
  const known = (name: string) => memberOf(topics, memberOf(sameTopics, name) ?? name);
  // Goes before everything else, so a cheque from yesterday shows the look for overdue things and
  // not that of a cheque. What is due today is not late yet, as the comparison is strict.
  if (dueAt !== undefined && dayNumber(dueAt) < dayNumber(today)) return known('due.overdue');
  // With the id `helpful:debt.dsr` the look is that of `debt.dsr`; a rest that is not in the table
  // gets the look of a suggestion.
  if (id.startsWith(helpful)) return known(id.slice(helpful.length)) ?? known('suggestion');
  // The dot belongs to the prefix. The bare topic `suggestion` needs no rule, since the last line
  // finds it in the table.
  if (topic.startsWith('suggestion.') || topic === 'helpful.action') return known('suggestion');
  // The same topic has two looks: among the achievements it gets the medal, elsewhere the savings
  // jar. It has to stand before the plain lookup, which would find the jar.
  if (topic === 'moment.savingsRate' && groupId === 'karnameh') return known('praise');
  // All topics below `building.` share one look, so a new one needs no entry, but an entry of its
  // own would not be reached from here.
  if (topic.startsWith('building.')) return known('building');
  if (topic.startsWith('dong.')) return known('dong');
  // Also the way for topics that have another name in `sameTopics`, since `known` translates them.
  return known(topic);
}

/**
 * The one place that decides between the tables; icon, scene and colour all come through here, so
 * they agree as long as they are given the same story and day.
 */
function lookOf(story: HomeStory, today: When): Look | undefined {
  // A discovery without a domain is looked up by the empty text, which is no key of the table.
  if (story.kind === 'discovery') return memberOf(domains, story.domain ?? '');
  // Articles have no look: they take the icon of their kind unless an `iconKey` names an event,
  // show no scene, and keep the colour of their group unturned.
  return story.kind === 'article' ? undefined : topicLook(story, today);
}

/**
 * The last resort for an icon, complete over the kinds, so `storyIcon` has one to return for any
 * story.
 */
const kindIcons: Readonly<Record<VarnuStoryKind, IconName>> = {
  insight: 'insights',
  alert: 'notifications_active',
  discovery: 'explore',
  article: 'menu_book',
  pishrafte: 'workspace_premium',
};

/**
 * Tries three sources in turn: the look, the event named in `iconKey`, and the kind.
 */
export function storyIcon(story: HomeStory, today: When): IconName {
  // The empty list lets a story without a look be taken apart like any other; its icon is then
  // undefined.
  const [icon] = lookOf(story, today) ?? [];
  if (icon) return icon;
  // A notification that has no look of its own shows the icon that it has in the list.
  const event = /^evt:(.+)/.exec(story.iconKey ?? '')?.[1];
  // The pattern needs at least one character after `evt:`, so a bare prefix counts as no event and
  // the icon of the kind is used.
  return event ? notificationKindIcon(event) : kindIcons[story.kind];
}

/**
 * Undefined in two cases: there is no look at all, or the look has just an icon and a turn, as
 * `moment.rhythm` does.
 */
export const sceneNameOf = (story: HomeStory, today: When): SceneName | undefined => lookOf(story, today)?.[2];

/**
 * Neutral has no entry on purpose of the types: `satisfies` keeps the exact keys, so reading a
 * colour for it does not compile and callers have to handle it first.
 */
const toneColors = {
  success: 'success',
  warning: 'warning',
  danger: 'danger',
} as const satisfies { readonly [tone in VarnuStoryTone]?: keyof AppColors };

/** Slides are dark in both themes. */
export function storyTone(story: HomeStory, today: When): AccentTone {
  // The group comes from `groupOf` and not from the story's own field, so a warning filed under
  // `karnameh` has the colour of alerts.
  const base = groupColor(groupOf(story), darkColors);
  // The leading comma passes over the icon. Without a look the turn is 0 degrees.
  const [, turn = 0] = lookOf(story, today) ?? [];
  // A neutral story has no mark of its own, and `makeAccentTone` is given undefined.
  const mark = story.tone === 'neutral' ? undefined : darkColors[toneColors[story.tone]];
  // The tone is made twice: first to learn which backdrop belongs to the group colour, then again
  // with that backdrop turned. The base goes in unturned both times, so it is the backdrop that
  // sets two stories of one group apart, for example with turns of -14 and 28 degrees.
  return makeAccentTone(darkColors, base, turnedHue(makeAccentTone(darkColors, base).backdrop, turn), mark);
}
