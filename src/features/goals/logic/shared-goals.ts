// Goals that people save for together, as the server tells of them. Every amount is in rials.
import { MemberStatus } from '#core/model/enums.ts';
import { docOf, roundedOrZero, textOf, textOrNull, wholeOrZero } from '#core/model/json.ts';

export interface SharedGoal {
  readonly goalId: string;
  /** The person's own membership. */
  readonly memberId: string;
  readonly title: string;
  readonly icon: string;
  readonly ownerName: string;
  readonly status: MemberStatus;
  readonly target: number;
  readonly saved: number;
  /** From 0 to 100. */
  readonly percent: number;
  readonly mine: number;
  /** How its owner ended it; null while it runs. */
  readonly ended: Ending | null;
}

const endings = ['deleted', 'cancelled', 'reached'] as const;
export type Ending = (typeof endings)[number];

export interface GoalMember {
  readonly id: string;
  readonly name: string;
  readonly isOwner: boolean;
  readonly isMe: boolean;
  readonly status: MemberStatus;
  readonly contribution: number;
  readonly count: number;
}

const statusOf = (value: unknown): MemberStatus => MemberStatus.find((status) => status === value) ?? 'other';
const listIn = (value: unknown): readonly unknown[] => (Array.isArray(value) ? value : []);

export const readSharedGoals = (answer: unknown): readonly SharedGoal[] =>
  listIn(docOf(answer).items).flatMap((entry) => {
    const item = docOf(entry);
    const [goalId, memberId] = [textOrNull(item.hadafId), textOrNull(item.memberId)];
    if (!goalId || !memberId) return [];
    return {
      goalId,
      memberId,
      title: textOf(item.onvan),
      icon: textOf(item.icon),
      ownerName: textOf(item.ownerName),
      status: statusOf(item.status),
      target: roundedOrZero(item.targetRial),
      saved: roundedOrZero(item.savedRial),
      percent: Math.min(Math.max(roundedOrZero(item.pct), 0), 100),
      mine: roundedOrZero(item.myContributionRial),
      ended: endings.find((ending) => ending === item.ended) ?? null,
    };
  });

export const readMembers = (answer: unknown): readonly GoalMember[] =>
  listIn(docOf(answer).members).flatMap((entry) => {
    const member = docOf(entry);
    const id = textOrNull(member.id);
    if (!id) return [];
    return {
      id,
      name: textOf(member.displayName),
      isOwner: member.role === 'owner',
      isMe: member.isMe === true || member.isMe === 'true',
      status: statusOf(member.status),
      contribution: roundedOrZero(member.contributionRial),
      count: wholeOrZero(member.count),
    };
  });

/** Those who save now. */
export const activeMembers = (members: readonly GoalMember[]): readonly GoalMember[] =>
  members.filter(({ isOwner, status }) => isOwner || status === 'accepted');

export const pendingMembers = (members: readonly GoalMember[]): readonly GoalMember[] =>
  members.filter(({ isOwner, status }) => !isOwner && status === 'pending');

/** Each one's part of what all put in together, from 0 to 1; empty while that is nothing. */
export function sharesOf(members: readonly GoalMember[]): ReadonlyMap<string, number> {
  const active = activeMembers(members);
  const total = active.reduce((sum, { contribution }) => sum + contribution, 0);
  return new Map(total > 0 ? active.map(({ id, contribution }) => [id, contribution / total]) : []);
}
