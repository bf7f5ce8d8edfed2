// What home tells of notifications: in which group, in which words, and how much each matters.
import type { VarnuStoryGroupId, VarnuStoryTone } from '#core/model/enums.ts';
import { numberOrNull, textOf } from '#core/model/json.ts';
import type { TextTriple } from '#core/model/language.ts';
import type { Doc } from '#core/model/record.ts';

/**
 * The look that home gives to one kind of notification. Fields left out stay undefined in what
 * noticeLookOf returns; no default is filled in for tone or priority.
 */
interface NoticeLook {
  readonly group: VarnuStoryGroupId;
  readonly kicker: TextTriple;
  readonly tone?: VarnuStoryTone;
  readonly priority?: number;
  readonly important?: true;
}

const kickers = {
  due: ['سررسید', 'Due', 'الاستحقاق'],
  suggestion: ['پیشنهاد', 'Suggestion', 'اقتراح'],
  win: ['کارنامه', 'Win', 'إنجاز'],
  goal: ['هدف', 'Goal', 'الهدف'],
  cash: ['پول نقد', 'Cash', 'النقد'],
  budget: ['بودجه', 'Budget', 'الميزانية'],
  news: ['اطلاعیه', 'News', 'إعلان'],
  digest: ['خلاصه', 'Digest', 'ملخص'],
  reminder: ['یادآوری', 'Reminder', 'تذكير'],
} as const satisfies Readonly<Record<string, TextTriple>>;

const due: NoticeLook = { group: 'due', kicker: kickers.due };
const suggestion: NoticeLook = { group: 'suggestion', kicker: kickers.suggestion };
const win: NoticeLook = { group: 'karnameh', kicker: kickers.win };
const goal: NoticeLook = { group: 'goal', kicker: kickers.goal };
const today: NoticeLook = { group: 'today', kicker: kickers.reminder };
const digest: NoticeLook = { group: 'week', kicker: kickers.digest };
const budget: NoticeLook = { group: 'goal', kicker: kickers.budget };

/**
 * Keyed by the exact event name. Where a shared look is spread, it comes first so that the fields
 * after it win: budget.exceeded keeps the kicker of budget but moves from the group goal to alert.
 */
const looks: Readonly<Record<string, NoticeLook>> = {
  'reminder.due': { ...due, tone: 'warning', priority: 70 },
  'aghsat.due': due,
  'chek.due': due,
  'chek.overdue': due,
  'hadaf.reminder': due,
  'reminder.daily': today,
  'tx.uncategorized': today,
  'assistant.digest': digest,
  'monitor.digest': digest,
  'budget.pace': { ...budget, tone: 'warning', priority: 60 },
  'budget.near_limit': budget,
  'budget.exceeded': { ...budget, group: 'alert', tone: 'danger', priority: 85, important: true },
  'cash.forecast_short': { group: 'alert', kicker: kickers.cash, tone: 'danger', priority: 90, important: true },
  'hadaf.price_dip': goal,
  'hadaf.target_jump': goal,
  'hadaf.member_invite': goal,
  'plan.payday_save': goal,
  'plan.roundup': goal,
  'hadaf.reached': win,
  'hadaf.milestone': win,
  'hadaf.member_deposit': win,
  'goal.streak': win,
  'aghsat.paid_off': win,
  'recurring.suggest': suggestion,
  'category.suggest': suggestion,
  'helpful.action': suggestion,
  'advisor.nudge': suggestion,
  'hoshdar.triggered': { group: 'alert', kicker: kickers.reminder, tone: 'warning', priority: 60 },
  'system.announcement': { group: 'alert', kicker: kickers.news, priority: 40 },
};
const other: NoticeLook = { group: 'alert', kicker: kickers.reminder };

/**
 * The hasOwn test keeps a kind such as 'toString' from finding an inherited member of the object.
 * A kind that is not listed gets other, so callers need no check for undefined.
 */
export const noticeLookOf = (kind: string): NoticeLook => (Object.hasOwn(looks, kind) && looks[kind]) || other;

/** Other features tell the same with the same key. */
export function dedupeKeyOf(kind: string, payload: Doc): string | undefined {
  if (kind === 'tx.uncategorized') return kind;
  // Kinds that start with 'budget.' share one name, so the pace, the near limit and the excess of
  // one budget give the same key: budgetId 'food' gives 'budget.pace:food'. An empty budgetId
  // falls through to the other spelling.
  const [name, id] = kind.startsWith('budget.')
    ? ['budget.pace', textOf(payload.budgetId) || textOf(payload.budget_id)]
    : ['helpful', kind === 'helpful.action' ? textOf(payload.id) : ''];
  // Other kinds arrive here with an empty id and get no key. A bare 'budget.pace:' would make
  // notices that name no budget count as the same one.
  return id ? `${name}:${id}` : undefined;
}

/**
 * Highest first, because progressOf takes the first step that is reached; in rising order 80
 * percent would stop at 25.
 */
const milestones = [100, 75, 50, 25];
const weeksOfYear = 52;

/** How far something has come that is celebrated, from 0 to 1. */
export function progressOf(kind: string, payload: Doc): number | undefined {
  // The first name that holds a number wins, and a 0 counts as found because the test is against
  // null. Undefined means that none of them held one.
  const number = (...names: readonly string[]) =>
    names.map((name) => numberOrNull(payload[name])).find((value) => value !== null);
  if (kind === 'hadaf.reached' || kind === 'aghsat.paid_off') return 1;
  if (kind === 'hadaf.milestone') {
    const percent = number('milestone', 'pct', 'percent') ?? 0;
    // 80 percent reaches 75 and gives 0.75. Below 25, or without a number, there is no step and
    // the result is undefined.
    const step = milestones.find((milestone) => percent >= milestone);
    return step && step / 100;
  }
  // For a budget 120 gives 1.2, without a cap; 0 stays 0 and a missing pct stays undefined, as &&
  // passes both on.
  const percent = number('pct');
  // More may be spent than a budget had.
  if (kind.startsWith('budget.')) return percent && percent / 100;
  if (kind === 'hadaf.member_deposit') {
    return percent === undefined ? undefined : Math.min(Math.max(percent / 100, 0), 1);
  }
  const weeks = kind === 'goal.streak' ? (number('weeks') ?? 0) : 0;
  // One week would be 1/52, about 0.02, and is raised to 0.08; 26 weeks give 0.5, and from 52 on
  // it stays 1. Kinds without a streak come here with 0 weeks and get undefined.
  return weeks > 0 ? Math.min(Math.max(weeks / weeksOfYear, 0.08), 1) : undefined;
}
