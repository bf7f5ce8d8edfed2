// The weekly look back as the server tells it. Amounts are in rials.
import type { CheckinGoalStatus, CheckinTone } from '#core/model/enums.ts';
import {
  docOf,
  isTrue,
  jsonMapOf,
  listIn,
  memberOf,
  parseDateOnly,
  roundedOrNull,
  roundedOrZero,
  textListOf,
  textOf,
  textOrNull,
} from '#core/model/json.ts';

export interface WeekNumber {
  readonly label: string;
  readonly spent: number;
  /** Below 1: there is no usual week yet. */
  readonly usual: number;
  /** In percent, with its sign. */
  readonly change: number | null;
  readonly tone: CheckinTone;
  readonly text: string;
}

export interface WeekGoal {
  readonly goalId: string;
  readonly title: string;
  /** From 0 to 100: how far the goal is. */
  readonly percent: number;
  readonly deposited: number;
  /** Below 1: it has no weekly plan. */
  readonly planned: number;
  readonly status: CheckinGoalStatus;
}

/** The one thing that would help most. */
export interface WeekAction {
  readonly code: string;
  readonly title: string;
  readonly text: string;
  readonly route: string | null;
  /** What it is about: the goal, for a deposit. */
  readonly refId: string | null;
}

export interface WeeklyCheckin {
  readonly from: Date | null;
  readonly to: Date | null;
  readonly number: WeekNumber;
  readonly goals: readonly WeekGoal[];
  readonly action: WeekAction | null;
  /** Transactions without a telling category. */
  readonly tidy: { readonly uncategorized: number; readonly misc: number; readonly route: string };
  /** How the month's plan is kept. */
  readonly adherence: string | null;
  readonly isDone: boolean;
  /** In a row. */
  readonly streak: number;
  readonly honesty: readonly string[];
}

const tones: Readonly<Record<string, CheckinTone>> = { good: 'good', watch: 'watch' };
const goalStatuses: Readonly<Record<string, CheckinGoalStatus>> = {
  on_track: 'onTrack',
  behind: 'behind',
  reached: 'reached',
  no_plan: 'noPlan',
};

function readNumber(value: unknown): WeekNumber {
  const sent = docOf(value);
  return {
    label: textOf(sent.label),
    spent: roundedOrZero(sent.valueRial),
    usual: roundedOrZero(sent.usualRial),
    change: roundedOrNull(sent.deltaPct),
    tone: memberOf(tones, textOf(sent.tone)) ?? 'neutral',
    text: textOf(sent.text),
  };
}

function readGoal(entry: unknown): WeekGoal | never[] {
  const sent = docOf(entry);
  const goalId = textOrNull(sent.hadafId);
  if (!goalId) return [];
  return {
    goalId,
    title: textOf(sent.title),
    percent: Math.min(Math.max(roundedOrZero(sent.pct), 0), 100),
    deposited: roundedOrZero(sent.weekDepositRial),
    planned: roundedOrZero(sent.planWeekRial),
    status: memberOf(goalStatuses, textOf(sent.status)) ?? (isTrue(sent.onTrack) ? 'onTrack' : 'noPlan'),
  };
}

function readAction(value: unknown): WeekAction | null {
  const sent = docOf(value);
  const code = textOrNull(sent.code);
  if (!code) return null;
  const [title, text] = [sent.title, sent.text].map(textOf) as [string, string];
  return { code, title, text, route: textOrNull(sent.route), refId: textOrNull(sent.refId) };
}

/** Undefined for an answer without a week: it comes from a server that looks back on none yet. */
export function readCheckin(answer: unknown): WeeklyCheckin | undefined {
  const sent = jsonMapOf(answer, 'week');
  const week = docOf(sent.week);
  if (Object.keys(week).length === 0 && !('goals' in sent)) return;
  const tidy = docOf(sent.tidy);
  return {
    from: parseDateOnly(week.from),
    to: parseDateOnly(week.to),
    number: readNumber(sent.number),
    goals: listIn(sent.goals).flatMap(readGoal),
    action: readAction(sent.action),
    tidy: {
      uncategorized: roundedOrZero(tidy.uncategorized),
      misc: roundedOrZero(tidy.misc),
      route: textOrNull(tidy.route) ?? '/app/transactions?filter=uncategorized',
    },
    adherence: textOrNull(docOf(sent.adherence).text),
    isDone: isTrue(sent.done),
    streak: roundedOrZero(sent.streakWeeks),
    honesty: textListOf(sent.honesty),
  };
}

/** What is still missing of the week's share of a goal. */
export const missingOf = ({ planned, deposited }: WeekGoal): number => Math.max(planned - deposited, 0);

export const isKept = ({ status }: WeekGoal): boolean => status === 'onTrack' || status === 'reached';
