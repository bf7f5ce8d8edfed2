// The icon of each story and the colour of its slide: that of its group, turned a little, so that two stories of one group
// do not look alike.

import { notificationKindIcon } from '#core/live/notification-icons.ts';
import { dayNumber } from '#core/model/day-number.ts';
import type { VarnuStoryKind, VarnuStoryTone } from '#core/model/enums.ts';
import type { When } from '#core/model/jalali.ts';
import { memberOf } from '#core/model/json.ts';
import type { HomeStory } from '#core/model/story.ts';
import type { IconName } from '#core/ui/icons/icon.tsx';
import { type AccentTone, makeAccentTone } from '#core/ui/theme/accent-tone.tsx';
import { colorFromHsl, hslOf } from '#core/ui/theme/color.ts';
import { type AppColors, darkColors } from '#core/ui/theme/palette.ts';
import { groupColor } from './group-looks.ts';
import { groupOf } from './ranking.ts';

/** The turn is in degrees. */
type Look = readonly [icon: IconName, turn: number];

const topics: Readonly<Record<string, Look>> = {
  'pulse.mood': ['favorite', 0],
  'pulse.safe': ['account_balance_wallet', -22],
  'today.smsImport': ['sms', 20],
  'today.unknownSenders': ['contact_phone', 34],
  'tx.uncategorized': ['category', -34],
  'today.goalBehind': ['flag', 10],
  'reminder.daily': ['alarm', -10],
  'due.chek': ['receipt_long', -14],
  'due.aghsat': ['credit_card', 0],
  'due.buildingCharge': ['apartment', 18],
  'due.hadaf': ['flag', 28],
  'due.recurring': ['autorenew', -24],
  'due.reminder': ['notifications_active', -6],
  'aghsat.month': ['task_alt', 36],
  'due.overdue': ['event_busy', -30],
  'aghsat.shortfall': ['credit_card', 0],
  'cash.forecast_short': ['trending_down', -16],
  'budget.exceeded': ['savings', 14],
  outlier: ['warning_amber', 26],
  hoshdar: ['add_alert', -8],
  announcement: ['campaign', 34],
  'security.login': ['shield', -26],
  dong: ['groups', 20],
  building: ['apartment', 8],
  'week.story': ['date_range', 0],
  digest: ['smart_toy', 26],
  'digest.monitor': ['summarize', -24],
  'moment.spendUp': ['trending_up', -18],
  'moment.spendDown': ['trending_down', 16],
  'moment.savingsRate': ['savings', 28],
  'moment.concentration': ['donut_large', -30],
  'moment.bigDay': ['today', 8],
  'moment.deficit': ['balance', -40],
  'moment.rhythm': ['stacked_line_chart', 36],
  'report.where': ['donut_small', -8],
  'report.nature': ['stacked_bar_chart', 22],
  'report.habit': ['repeat', -24],
  'report.daraei': ['pie_chart', 44],
  'month.close': ['event_note', 0],
  'hadaf.eta': ['track_changes', 0],
  'budget.pace': ['speed', -26],
  'budget.unrealistic': ['tune', -14],
  'plan.month': ['event_note', 10],
  'plan.roundup': ['toll', 18],
  'goal.off_track': ['route', -8],
  'budget.off_track': ['route', -20],
  'hadaf.price_dip': ['price_change', 24],
  'hadaf.target_jump': ['moving', -12],
  'aghsat.freedom': ['lock_open', 0],
  'hadaf.reached': ['sports_score', 24],
  'hadaf.milestone': ['outlined_flag', -20],
  praise: ['military_tech', 12],
  suggestion: ['tips_and_updates', 0],
  'recurring.suggest': ['autorenew', -22],
  'category.suggest': ['category', 22],
  'installment.detected': ['credit_card', 36],
  'cash.runway': ['local_gas_station', 0],
  'cash.critical_day': ['trending_down', -18],
  'data.completeness': ['fact_check', 20],
  'data.consistency': ['auto_fix_high', 24],
  'data.accuracy': ['verified', 28],
  'data.misc_backlog': ['inventory_2', 32],
  'category.structure': ['account_tree', 26],
  'account.stale': ['hourglass_bottom', -30],
  'cash.wrong_account': ['swap_horiz', 0],
  'cheque.incoming': ['call_received', 18],
  'dues.concentration': ['calendar_view_month', -18],
  'cheque.stress_scenario': ['flash_on', 0],
  'tx.duplicate': ['content_copy', 22],
  'balance.drift': ['account_balance', -12],
  'c2c.unlabelled': ['credit_card', 0],
  'debt.dsr': ['balance', 0],
  'debt.hidden_apr': ['sell', 22],
  'debt.payoff_order': ['format_list_numbered', -22],
  'spend.creeping': ['stairs', 0],
  'spend.price_vs_volume': ['shopping_cart', 24],
  'spend.payday_burst': ['bolt', -24],
  'habit.yearly_cost': ['local_cafe', 14],
  'fees.bank': ['account_balance', -14],
  need_vs_want: ['compare_arrows', 34],
  'spend.weekend': ['weekend', 20],
  'subs.duplicate_unused': ['subscriptions', -20],
  'income.stability': ['waves', 0],
  'income.windfall': ['card_giftcard', 24],
  'income.real_raise': ['trending_up', -18],
  'receivables.overdue': ['request_quote', 18],
  'income.concentration': ['pie_chart', -30],
  'wealth.rial_erosion': ['water_drop', 0],
  'wealth.build_rate': ['foundation', 22],
  'networth.real': ['diamond', -20],
  'assets.concentration': ['donut_large', 34],
  'emergency.fund': ['umbrella', 0],
  'rent.anniversary': ['home', 0],
  'annual.upcoming': ['event_repeat', 20],
  'season.upcoming': ['local_florist', -20],
  'installments.ending': ['link_off', 34],
  'advice.outcome': ['leaderboard', 0],
  'rank.up': ['military_tech', 0],
  streak: ['local_fire_department', 24],
};

const domains: Readonly<Record<string, Look>> = {
  transactions: ['receipt_long', 0],
  bankSms: ['sms', -30],
  bankSmsHistory: ['history', -30],
  categories: ['category', 40],
  accounts: ['account_balance_wallet', -12],
  aghsat: ['credit_card', 28],
  chek: ['receipt_long', -20],
  budget: ['savings', -38],
  hadaf: ['flag', 18],
  daraei: ['pie_chart', -24],
  reports: ['bar_chart', 10],
  story: ['auto_awesome', 34],
  askVarnu: ['auto_awesome', 46],
  reminders: ['notifications', -22],
  recurring: ['autorenew', -6],
  hoshdar: ['add_alert', 52],
  dong: ['groups', -16],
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

const helpful = 'helpful:';

function topicLook({ id, topic, dueAt, groupId }: HomeStory, today: When): Look | undefined {
  const known = (name: string) => memberOf(topics, memberOf(sameTopics, name) ?? name);
  if (dueAt !== undefined && dayNumber(dueAt) < dayNumber(today)) return known('due.overdue');
  if (id.startsWith(helpful)) return known(id.slice(helpful.length)) ?? known('suggestion');
  if (topic.startsWith('suggestion.') || topic === 'helpful.action') return known('suggestion');
  if (topic === 'moment.savingsRate' && groupId === 'karnameh') return known('praise');
  if (topic.startsWith('building.')) return known('building');
  if (topic.startsWith('dong.')) return known('dong');
  return known(topic);
}

function lookOf(story: HomeStory, today: When): Look | undefined {
  if (story.kind === 'discovery') return memberOf(domains, story.domain ?? '');
  return story.kind === 'article' ? undefined : topicLook(story, today);
}

const kindIcons: Readonly<Record<VarnuStoryKind, IconName>> = {
  insight: 'insights',
  alert: 'notifications_active',
  discovery: 'explore',
  article: 'menu_book',
  pishrafte: 'workspace_premium',
};

export function storyIcon(story: HomeStory, today: When): IconName {
  const [icon] = lookOf(story, today) ?? [];
  if (icon) return icon;
  // A notification that has no look of its own shows the icon that it has in the list.
  const event = /^evt:(.+)/.exec(story.iconKey ?? '')?.[1];
  return event ? notificationKindIcon(event) : kindIcons[story.kind];
}

const toneColors = {
  success: 'success',
  warning: 'warning',
  danger: 'danger',
} as const satisfies { readonly [tone in VarnuStoryTone]?: keyof AppColors };

const turned = (color: string, degrees: number) => {
  const { hue, ...rest } = hslOf(color);
  return colorFromHsl({ ...rest, hue: (hue + degrees + 360) % 360 });
};

/** Slides are dark in both themes. */
export function storyTone(story: HomeStory, today: When): AccentTone {
  const base = groupColor(groupOf(story), darkColors);
  const [, turn = 0] = lookOf(story, today) ?? [];
  const mark = story.tone === 'neutral' ? undefined : darkColors[toneColors[story.tone]];
  return makeAccentTone(darkColors, base, turned(makeAccentTone(darkColors, base).backdrop, turn), mark);
}
