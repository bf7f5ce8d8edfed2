// The plan for the money of a month and how it is kept, as the server answers them. Amounts are in rials.
import { PlanLineKind, PlanProgressStatus } from '../enums.ts';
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

const PlanItem = record('PlanItem', { title: anyText, amountRial: rounded });

const PlanLine = record('PlanLine', {
  key: anyText,
  kind: among(PlanLineKind, 'essential'),
  title: anyText,
  /** As proposed. */
  amountRial: lenient((value) => Math.max(roundedOrZero(value), 0)),
  approx: lenient(isTrue),
  note: anyTextOrNull,
  items: lenient((value) =>
    docsIn(value)
      .map(PlanItem.read)
      .filter(({ title }) => title),
  ),
});
export type PlanLine = ReturnType<typeof PlanLine.read>;

const isGoalKey = (key: unknown) => textOf(key).startsWith('goal:') || key === 'emergency';
/** What has no kind is known by its key. */
function readLine(sent: Doc): PlanLine {
  const isNamed = PlanLineKind.some((kind) => kind === sent.kind);
  return PlanLine.read(!isNamed && isGoalKey(sent.key) ? { ...sent, kind: 'goal' } : sent);
}

const Share = record('Share', { key: anyText, amountRial: rounded });

const SavedPlan = record('SavedPlan', {
  lines: lenient((value) =>
    docsIn(value)
      .map(Share.read)
      .filter(({ key }) => key),
  ),
  confirmed: lenient(isTrue),
});

/** Its first day and its last. */
const Cycle = record('Cycle', {
  from: anyText,
  to: anyText,
  basis: lenient((value) => textOrNull(value) ?? 'jalali_month'),
});

export const MonthAnswer = record('MonthAnswer', {
  cycle: lenient((value) => Cycle.read(docOf(value))),
  incomeRial: rounded,
  incomeBasis: lenient((value) => textOrNull(value) ?? 'none'),
  lines: lenient((value) =>
    docsIn(value)
      .map(readLine)
      .filter(({ key }) => key),
  ),
  /** What the income lacks for what has to be paid and what is needed. */
  shortfallRial: rounded,
  honesty: anyTexts,
  /** In percent. */
  dataAccuracy: roundedOrNone,
  /** Null until the person saved a division. */
  saved: lenientOne(SavedPlan.read),
});
export type MonthAnswer = ReturnType<typeof MonthAnswer.read>;

const ProgressLine = record('ProgressLine', {
  key: anyText,
  title: anyText,
  planRial: rounded,
  actualRial: rounded,
  status: among(PlanProgressStatus, 'on_track'),
});
export type ProgressLine = ReturnType<typeof ProgressLine.read>;

export const PlanProgress = record('PlanProgress', {
  /** 1 on the first day. */
  dayOfCycle: rounded,
  cycleDays: rounded,
  /** The person confirmed the plan. */
  planned: lenient(isTrue),
  lines: lenient((value) =>
    docsIn(value)
      .map(ProgressLine.read)
      .filter(({ key }) => key),
  ),
  /** An encouraging sentence. */
  positive: anyTextOrNull,
  honesty: anyTexts,
});
export type PlanProgress = ReturnType<typeof PlanProgress.read>;
