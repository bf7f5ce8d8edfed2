// Goals that people save for together, as the server answers them.
import { MemberStatus } from '../enums.ts';
import { isTrue, roundedOrZero } from '../json.ts';
import { among, anyText, anyTextOrNull, count, lenient, rounded } from '../lenient-fields.ts';
import { record } from '../record.ts';

const status = among(MemberStatus, 'other');

const endings = ['deleted', 'cancelled', 'reached'] as const;
export type Ending = (typeof endings)[number];

/** A goal of somebody else, with the person's own membership in it. */
export const SharedGoal = record('SharedGoal', {
  hadafId: anyText,
  memberId: anyText,
  onvan: anyText,
  icon: anyText,
  ownerName: anyText,
  status,
  targetRial: rounded,
  savedRial: rounded,
  /** From 0 to 100. */
  pct: lenient((value) => Math.min(Math.max(roundedOrZero(value), 0), 100)),
  myContributionRial: rounded,
  /** How its owner ended it; null while it runs. */
  ended: lenient((value): Ending | null => endings.find((ending) => ending === value) ?? null),
  deadline: anyTextOrNull,
});
export type SharedGoal = ReturnType<typeof SharedGoal.read>;

/** Who saves for a goal, and what they put in. */
export const GoalSaver = record('GoalSaver', {
  id: anyText,
  displayName: anyText,
  role: among(['owner', 'member'], 'member'),
  isMe: lenient(isTrue),
  status,
  contributionRial: rounded,
  count: count,
});
export type GoalSaver = ReturnType<typeof GoalSaver.read>;
