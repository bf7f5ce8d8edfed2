// The weekly look back as the server answers it. Amounts are in rials.
import { CheckinGoalStatus, CheckinTone } from '../enums.ts';
import { docOf, docsIn, isTrue, roundedOrNull, roundedOrZero, textListOf, textOf, textOrNull } from '../json.ts';
import { among, lenient, lenientOne } from '../lenient-fields.ts';
import { type Doc, record } from '../record.ts';

const words = lenient(textOf);
const wordsOrNull = lenient(textOrNull);
const whole = lenient(roundedOrZero);

const WeekNumber = record('WeekNumber', {
  label: words,
  valueRial: whole,
  /** Below 1: there is no usual week yet. */
  usualRial: whole,
  /** In percent, with its sign. */
  deltaPct: lenient(roundedOrNull),
  tone: among(CheckinTone, 'neutral'),
  text: words,
});
export type WeekNumber = ReturnType<typeof WeekNumber.read>;

const WeekGoal = record('WeekGoal', {
  hadafId: words,
  title: words,
  /** From 0 to 100: how far the goal is. */
  pct: lenient((value) => Math.min(Math.max(roundedOrZero(value), 0), 100)),
  weekDepositRial: whole,
  /** Below 1: it has no weekly plan. */
  planWeekRial: whole,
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
  code: words,
  title: words,
  text: words,
  route: wordsOrNull,
  /** What it is about: the goal, for a deposit. */
  refId: wordsOrNull,
});
export type WeekAction = ReturnType<typeof WeekAction.read>;

/** How the month's plan is kept. */
const Adherence = record('Adherence', { planned: lenient(isTrue), pct: whole, text: words });
export type Adherence = ReturnType<typeof Adherence.read>;

/** Transactions without a telling category. */
const Untidy = record('Untidy', {
  uncategorized: whole,
  misc: whole,
  route: lenient((value) => textOrNull(value) ?? '/app/transactions?filter=uncategorized'),
});

/** Its first day and its last. */
const Week = record('Week', { from: words, to: words });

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
  doneAt: wordsOrNull,
  /** In a row. */
  streakWeeks: whole,
  honesty: lenient((value): readonly string[] => textListOf(value)),
});
export type WeeklyCheckin = ReturnType<typeof WeeklyCheckin.read>;
