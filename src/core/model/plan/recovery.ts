// The ways back when a goal or a budget fell behind, as the server answers them. Amounts are in rials.
import { RecoveryKind } from '../enums.ts';
import { docOf, docsIn, textOrNull } from '../json.ts';
import { among, anyText, anyTextOrNull, anyTexts, lenient, rounded, roundedOrNone } from '../lenient-fields.ts';
import { record } from '../record.ts';

const RecoveryOption = record('RecoveryOption', {
  kind: among(RecoveryKind, 'other'),
  title: anyText,
  text: anyText,
  /** What it costs. */
  tradeOff: anyTextOrNull,
  effectRial: roundedOrNone,
  /** The new monthly amount. */
  monthlyRial: roundedOrNone,
  /** A day. */
  deadline: anyTextOrNull,
  /** What taking it does: a patch for a goal, a draft of a budget, or nothing in the app. */
  confirm: lenient(docOf),
});
export type RecoveryOption = ReturnType<typeof RecoveryOption.read>;

const Subject = record('Subject', {
  kind: lenient((value) => textOrNull(value) ?? 'goal'),
  id: anyTextOrNull,
  title: anyText,
  /** How much the goal lacks, or the category costs too much. */
  behindRial: rounded,
});

export const Recovery = record('Recovery', {
  subject: lenient((value) => Subject.read(docOf(value))),
  options: lenient((value) =>
    docsIn(value)
      .map(RecoveryOption.read)
      .filter(({ title }) => title),
  ),
  honesty: anyTexts,
});
export type Recovery = ReturnType<typeof Recovery.read>;
