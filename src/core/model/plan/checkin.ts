// The weekly look back as the server answers it. Amounts are in rials.
import { CheckinGoalStatus, CheckinTone } from '../enums.ts';
import { docOf, docsIn, isTrue, roundedOrZero, textOf, textOrNull } from '../json.ts';
import {
  among,
  anyText,
  anyTextOrNull,
  anyTexts,
  lenient,
  lenientOne,
  rounded,
  roundedOrNone,
} from '../lenient-fields.ts';
import { type Doc, record } from '../record.ts';

const WeekNumber = record('WeekNumber', {
  label: anyText,
  valueRial: rounded,
  /** Below 1: there is no usual week yet. */
  usualRial: rounded,
  /** In percent, with its sign. */
  deltaPct: roundedOrNone,
  tone: among(CheckinTone, 'neutral'),
  text: anyText,
});
export type WeekNumber = ReturnType<typeof WeekNumber.read>;

const WeekGoal = record('WeekGoal', {
  hadafId: anyText,
  title: anyText,
  /** From 0 to 100: how far the goal is. */
  pct: lenient((value) => Math.min(Math.max(roundedOrZero(value), 0), 100)),
  weekDepositRial: rounded,
  /** Below 1: it has no weekly plan. */
  planWeekRial: rounded,
  status: among(CheckinGoalStatus, 'no_plan'),
});
export type WeekGoal = ReturnType<typeof WeekGoal.read>;

/** Where the status is none of these, a flag may still say that the goal is on its way. */
const readGoal = (sent: Doc): WeekGoal => {
  const isKnown = CheckinGoalStatus.some((status) => status === sent.status);
  return WeekGoal.read(!isKnown && isTrue(sent.onTrack) ? { ...sent, status: 'on_track' } : sent);
};

/** The one thing that would help most. */
const WeekAction = record('WeekAction', {
  code: anyText,
  title: anyText,
  text: anyText,
  route: anyTextOrNull,
  /** What it is about: the goal, for a deposit. */
  refId: anyTextOrNull,
});
export type WeekAction = ReturnType<typeof WeekAction.read>;

/** How the month's plan is kept. */
const Adherence = record('Adherence', { planned: lenient(isTrue), pct: rounded, text: anyText });
export type Adherence = ReturnType<typeof Adherence.read>;

/** Transactions without a telling category. */
const Untidy = record('Untidy', {
  uncategorized: rounded,
  misc: rounded,
  route: lenient((value) => textOrNull(value) ?? '/app/transactions?filter=uncategorized'),
});

/** Its first day and its last. */
const Week = record('Week', { from: anyText, to: anyText });

export const WeeklyCheckin = record('WeeklyCheckin', {
  week: lenient((value) => Week.read(docOf(value))),
  number: lenient((value) => WeekNumber.read(docOf(value))),
  goals: lenient((value): readonly WeekGoal[] =>
    docsIn(value)
      .map(readGoal)
      .filter(({ hadafId }) => hadafId),
  ),
  action: lenientOne((value) => (textOf(value.code) ? WeekAction.read(value) : null)),
  tidy: lenient((value) => Untidy.read(docOf(value))),
  adherence: lenientOne(Adherence.read),
  done: lenient(isTrue),
  doneAt: anyTextOrNull,
  /** In a row. */
  streakWeeks: rounded,
  honesty: anyTexts,
});
export type WeeklyCheckin = ReturnType<typeof WeeklyCheckin.read>;
