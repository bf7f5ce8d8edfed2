// Saving together. All of it lives on the server: the goal is a record of its owner alone.
import { atom } from 'jotai';
import { serverSnapshot, serverSnapshots } from '#core/live/server-snapshot.ts';
import type { GoalSaver, SharedGoal } from '#core/model/goals/sharing.ts';
import { docOf } from '#core/model/json.ts';
import type { Doc } from '#core/model/record.ts';
import {
  type ApiResult,
  type Attempt,
  accepted,
  apiPath,
  guardApiCall,
  ifOffered,
  type Offered,
  post,
} from '#core/network/index.ts';
import { now } from '#core/platform/phone.ts';
import { appStore } from '#core/state/app-store.ts';
import { perKey } from '#core/state/per-key.ts';
import { changesOf, recordSyncStatesProvider } from '#core/storage/index.ts';
import { readMembers, readSharedGoals } from '../logic/shared-goals.ts';

/** By this name the server says that somebody joined, left or put something in. */
const table = 'goal_member';
const freshFor = 60_000;

export const sharedGoalsProvider = serverSnapshot<Offered<readonly SharedGoal[]>>({
  load: (client) => ifOffered(guardApiCall(readSharedGoals, () => client.get('/hadaf/shared'))),
  freshFor,
  table,
});

export const membersOfGoal = serverSnapshots<readonly GoalSaver[]>((goalId) => ({
  load: (client) => guardApiCall(readMembers, () => client.get(apiPath`/hadaf/${goalId}/members`)),
  freshFor,
  table,
  // What was put in changes the shares.
  basis: changesOf('hadaf-variz'),
}));

/** The server can tell who saves for a goal only once it knows the goal. */
export const isGoalKnownToServer = perKey((goalId) =>
  atom((get) => !get(recordSyncStatesProvider('hadaf')).has(goalId)),
);

async function send<T>(read: (answer: unknown) => T, path: string, body: Doc = {}, attempt?: Attempt) {
  const store = appStore();
  const answer = await post(read, path, body, attempt);
  // Also after a failure: the server may have done it all the same, or the goal may be gone.
  void store.set(sharedGoalsProvider, 'now');
  return answer;
}

export const answerInvitation = ({ memberId }: SharedGoal, answer: 'accept' | 'reject') =>
  send(
    accepted,
    answer === 'accept' ? apiPath`/hadaf/members/accept/${memberId}` : apiPath`/hadaf/members/reject/${memberId}`,
  );

export const leaveGoal = ({ hadafId }: SharedGoal) => send(accepted, apiPath`/hadaf/${hadafId}/members/leave`);

async function withMembers<T>(goalId: string, answer: Promise<ApiResult<T>>) {
  const result = await answer;
  void appStore().set(membersOfGoal(goalId), 'now');
  return result;
}

/**
 * Completes with whether the number has an account here; anybody else gets a text message.
 * @param attempt with the same operation id for every try, so that a lost answer invites nobody twice
 */
export const inviteMember = (goalId: string, displayName: string, mobile: string, attempt: Attempt) =>
  withMembers(
    goalId,
    send(
      (answer) => String(docOf(answer).userExists) === 'true',
      apiPath`/hadaf/${goalId}/members/invite`,
      { displayName, mobile },
      attempt,
    ),
  );

export const removeMember = (goalId: string, { id }: GoalSaver) =>
  withMembers(goalId, send(accepted, apiPath`/hadaf/${goalId}/members/remove/${id}`));

interface Share {
  /** Names the deposit: after a lost answer another amount takes the place of the first one. */
  readonly id: string;
  readonly rials: number;
  readonly note: string;
}

export const addShare = ({ hadafId }: SharedGoal, { id, rials, note }: Share, attempt: Attempt) =>
  withMembers(
    hadafId,
    send(
      accepted,
      apiPath`/hadaf/${hadafId}/members/deposit`,
      {
        id,
        amountRial: rials,
        tarikh: new Date(now()).toISOString(),
        ...(note.trim() && { description: note.trim() }),
      },
      attempt,
    ),
  );
