// What people may be after, and how well the assistant tells it.
import { noteChange, revisionOf } from '#core/live/revisions.ts';
import { serverSnapshot } from '#core/live/server-snapshot.ts';
import { docOf, numberOrNull, textListOf, textOf, wholeOrZero } from '#core/model/json.ts';
import { listOf } from '#core/model/lenient-fields.ts';
import type { Doc } from '#core/model/record.ts';
import { AssistantIntent } from '#core/model/records/assistant-intent.ts';
import { accepted, apiPath, ask, post, type RequestOptions } from '#core/network/index.ts';
import { longCall, path } from './console.ts';

/**
 * The name under which changes to intents are noted. The store of learnt words notes it too,
 * because what happens to words also concerns the intents.
 */
export const intentTable = 'assistant-intent';

export const intentsProvider = serverSnapshot<readonly AssistantIntent[]>({
  // The list lies under data in the reply, unlike the gaps and the learnt words, where the reply
  // is itself the list.
  load: () => ask((told) => listOf(docOf(told).data, AssistantIntent.read), `${path}/intents`),
  freshFor: 0,
  basis: revisionOf(intentTable),
});

export async function enableIntent(id: string, enabled: boolean) {
  const answer = await post(accepted, apiPath`/assistant/console/intents/enable/${id}`, { enabled });
  // Noted without looking at the answer, which goes back to the caller to judge.
  noteChange(intentTable);
  return answer;
}

export interface Score {
  readonly key: string;
  readonly tool: string;
  /** From 0 to 1. */
  readonly score: number;
}

export interface Excluded {
  readonly key: string;
  /**
   * A list of word groups, each a list of its own, so it is read one level deeper than forbidden.
   */
  readonly missingRequire: readonly (readonly string[])[];
  readonly forbidden: readonly string[];
  readonly needsName: boolean;
  readonly needsAmount: boolean;
}

export interface MatchTest {
  /**
   * Undefined when the server named no match; scores may still hold candidates.
   */
  readonly matched: Score | undefined;
  readonly confident: boolean;
  readonly ambiguous: boolean;
  readonly scores: readonly Score[];
  readonly excluded: readonly Excluded[];
  /** Words that nobody could use. */
  readonly left: readonly string[];
  readonly answer: string;
}

/**
 * A score that is missing or no number becomes 0, so it cannot be told from a real 0.
 */
const readScore = ({ key, tool, score }: Doc): Score => ({
  key: textOf(key),
  tool: textOf(tool),
  score: numberOrNull(score) ?? 0,
});

/**
 * Flags count only when they are exactly true; the text 'true' or the number 1 reads as false. The
 * excluded intents come from inside lexical and are lifted to the top level here.
 */
function readTest(told: unknown): MatchTest {
  const { matched, confident, ambiguous, scores, lexical, left, answer } = docOf(told);
  return {
    matched: matched ? readScore(docOf(matched)) : undefined,
    confident: confident === true,
    ambiguous: ambiguous === true,
    scores: listOf(scores, readScore),
    excluded: listOf(docOf(lexical).excluded, ({ key, missingRequire, forbidden, needsName, needsAmount }) => ({
      key: textOf(key),
      missingRequire: Array.isArray(missingRequire) ? missingRequire.map(textListOf) : [],
      forbidden: textListOf(forbidden),
      needsName: needsName === true,
      needsAmount: needsAmount === true,
    })),
    left: textListOf(left),
    answer: textOf(answer),
  };
}

/**
 * longCall is spread last, so its 90 seconds win over any timeout among the caller's options.
 */
export const testMatch = (question: string, options: RequestOptions) =>
  post(readTest, `${path}/intents/test`, { question }, { ...options, ...longCall });

export interface Evaluation {
  /** From 0 to 1. */
  readonly accuracy: number;
  readonly misrouted: number;
  readonly missed: number;
}

/**
 * Asks without a query, hence the undefined before the options. The longer timeout wins here too.
 */
export const evaluateRouting = (options: RequestOptions) =>
  ask(
    (told): Evaluation => {
      // Figures that are left out read as 0, so an accuracy of 0 may also mean that none was sent.
      const { accuracy, misrouted, missed } = docOf(told);
      return {
        accuracy: numberOrNull(accuracy) ?? 0,
        misrouted: wholeOrZero(misrouted),
        missed: wholeOrZero(missed),
      };
    },
    `${path}/intents/eval`,
    undefined,
    { ...options, ...longCall },
  );
