// Goals that people save for together. What lacks its ids is left out.
import { GoalSaver, SharedGoal } from '#core/model/goals/sharing.ts';
import { docOf, docsIn } from '#core/model/json.ts';

export const readSharedGoals = (answer: unknown): readonly SharedGoal[] =>
  docsIn(docOf(answer).items)
    .map(SharedGoal.read)
    .filter(({ hadafId, memberId }) => hadafId && memberId);

export const readMembers = (answer: unknown): readonly GoalSaver[] =>
  docsIn(docOf(answer).members)
    .map(GoalSaver.read)
    .filter(({ id }) => id);

/** Those who save now. */
export const activeMembers = (members: readonly GoalSaver[]): readonly GoalSaver[] =>
  members.filter(({ role, status }) => role === 'owner' || status === 'accepted');

export const pendingMembers = (members: readonly GoalSaver[]): readonly GoalSaver[] =>
  members.filter(({ role, status }) => role === 'member' && status === 'pending');

/** Each one's part of what all put in together, from 0 to 1; empty while that is nothing. */
export function sharesOf(members: readonly GoalSaver[]): ReadonlyMap<string, number> {
  const active = activeMembers(members);
  const total = active.reduce((sum, { contributionRial }) => sum + contributionRial, 0);
  return new Map(total > 0 ? active.map(({ id, contributionRial }) => [id, contributionRial / total]) : []);
}
