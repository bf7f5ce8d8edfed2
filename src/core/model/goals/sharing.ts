// Goals that people save for together, as the server answers them.
import { MemberStatus } from '../enums.ts';
import { isTrue, roundedOrZero, textOf, textOrNull, wholeOrZero } from '../json.ts';
import { among, lenient } from '../lenient-fields.ts';
import { record } from '../record.ts';

const words = lenient(textOf);
const rials = lenient(roundedOrZero);
const status = among(MemberStatus, 'other');

const endings = ['deleted', 'cancelled', 'reached'] as const;
export type Ending = (typeof endings)[number];

/** A goal of somebody else, with the person's own membership in it. */
export const SharedGoal = record('SharedGoal', {
  hadafId: words,
  memberId: words,
  onvan: words,
  icon: words,
  ownerName: words,
  status,
  targetRial: rials,
  savedRial: rials,
  /** From 0 to 100. */
  pct: lenient((value) => Math.min(Math.max(roundedOrZero(value), 0), 100)),
  myContributionRial: rials,
  /** How its owner ended it; null while it runs. */
  ended: lenient((value): Ending | null => endings.find((ending) => ending === value) ?? null),
  deadline: lenient(textOrNull),
});
export type SharedGoal = ReturnType<typeof SharedGoal.read>;

/** Who saves for a goal, and what they put in. */
export const GoalSaver = record('GoalSaver', {
  id: words,
  displayName: words,
  role: among(['owner', 'member'], 'member'),
  isMe: lenient(isTrue),
  status,
  contributionRial: rials,
  count: lenient(wholeOrZero),
});
export type GoalSaver = ReturnType<typeof GoalSaver.read>;
