// Words that the assistant did not know, though people said what they meant.
import { noteChange, revisionOf } from '#core/live/revisions.ts';
import { serverSnapshots } from '#core/live/server-snapshot.ts';
import { docOf, textOf, wholeOrZero } from '#core/model/json.ts';
import { listOf } from '#core/model/lenient-fields.ts';
import { LearntWord } from '#core/model/records/learnt-word.ts';
import { accepted, apiPath, ask, post } from '#core/network/index.ts';
import { longCall, path } from './console.ts';
import { intentTable } from './intents.ts';

/**
 * The list of words follows this name, and every change in this file notes it.
 */
const table = 'assistant-word';

/** Those with this status; all with an empty one. */
export const wordsProvider = serverSnapshots((status: string) => ({
  // The reply is itself the list. An empty status is left out of the query instead of being sent
  // as an empty text.
  load: () => ask((told) => listOf(told, LearntWord.read), `${path}/distill/proposals`, status ? { status } : {}),
  freshFor: 0,
  basis: revisionOf(table),
}));

/**
 * The one way in which this file changes anything: it posts with the longer timeout, then notes
 * the change and returns what read made of the reply.
 */
async function change<T>(read: (told: unknown) => T, address: string, body: object = {}) {
  const answer = await post(read, address, body, longCall);
  // Intents are noted along with the words, so that their list does not stay behind after an
  // approval or a rollback.
  for (const name of [table, intentTable]) noteChange(name);
  return answer;
}

/**
 * The server sends the proposals themselves, but only their number is kept: a list of three gives
 * 3, and anything but a list gives 0.
 */
const readRun = (told: unknown) => {
  const { traces, grouped, proposals } = docOf(told);
  return {
    traces: wholeOrZero(traces),
    grouped: wholeOrZero(grouped),
    proposals: Array.isArray(proposals) ? proposals.length : 0,
  };
};
export const findWords = (minUsers: number) => change(readRun, `${path}/distill/run`, { minUsers });

/**
 * Besides the decision, this tells how many questions went astray before and after, and which
 * intents were confused, so a refusal can be explained.
 */
export interface Approval {
  readonly approved: boolean;
  readonly misroutedBefore: number;
  readonly misroutedAfter: number;
  readonly confusionPairs: readonly { readonly want: string; readonly other: string; readonly count: number }[];
}

/**
 * wantKey and otherKey become want and other; approved needs an exact true.
 */
const readApproval = (told: unknown): Approval => {
  const { approved, misroutedBefore, misroutedAfter, confusionPairs } = docOf(told);
  return {
    approved: approved === true,
    misroutedBefore: wholeOrZero(misroutedBefore),
    misroutedAfter: wholeOrZero(misroutedAfter),
    confusionPairs: listOf(confusionPairs, ({ wantKey, otherKey, count }) => ({
      want: textOf(wantKey),
      other: textOf(otherKey),
      count: wholeOrZero(count),
    })),
  };
};
export const approveWord = (id: string) =>
  change(readApproval, apiPath`/assistant/console/distill/proposals/${id}/approve`);
export const rejectWord = (id: string) => change(accepted, apiPath`/assistant/console/distill/proposals/${id}/reject`);
/**
 * Takes the id of a run, not of a word, and gives the number that was rolled back.
 */
export const rollBack = (runId: string) =>
  change((told) => wholeOrZero(docOf(told).rolledBack), apiPath`/assistant/console/distill/runs/${runId}/rollback`);
