// What people thought of the answers.
import { noteChange, revisionOf } from '#core/live/revisions.ts';
import { serverSnapshots } from '#core/live/server-snapshot.ts';
import { docOf, textOf } from '#core/model/json.ts';
import { count, lenient, lenientTextOr, time } from '#core/model/lenient-fields.ts';
import { record } from '#core/model/record.ts';
import { type AnswerReview, reviewStatus } from '#core/model/records/answer-review.ts';
import { accepted, apiPath, ask, post, type RequestOptions, resourceApi, sendEdit } from '#core/network/index.ts';
import { base } from './console.ts';

const parts = lenient((value): readonly string[] =>
  textOf(value)
    .split(',')
    .map((part) => part.trim())
    .filter(Boolean),
);
const words = lenientTextOr('');

const Rated = record('RatedAnswer', {
  id: words,
  /** Above 0 for a thumb up. */
  rating: count,
  reasons: parts,
  comment: words,
  /** Both empty where the person handed nothing over. */
  question: words,
  answer: words,
  tools: parts,
  status: reviewStatus,
  resolution: words,
  createdAt: time,
});
export type Rated = ReturnType<typeof Rated.read>;

export const feedbackTable = 'assistant-feedback';
export const feedbackApi = resourceApi(`${base}/feedback`, Rated.read);

export interface RatedInDetail extends Rated {
  readonly userMobile: string;
  /** The question of the office's own answer that was given. */
  readonly source: string;
  readonly telemetry: readonly (readonly [name: string, value: string])[];
}

function readDetail(told: unknown): RatedInDetail {
  const { userMobile, knowledge, telemetry } = docOf(told);
  return {
    ...Rated.read(docOf(told)),
    userMobile: textOf(userMobile),
    source: textOf(docOf(knowledge).question),
    telemetry: Object.entries(docOf(telemetry)).map(([name, value]) => [name, textOf(value)] as const),
  };
}

export const ratedProvider = serverSnapshots((id: string) => ({
  load: () => ask(readDetail, apiPath`/assistant/console/feedback/${id}`),
  freshFor: 0,
  basis: revisionOf(feedbackTable),
}));

/**
 * @param rated the answer as it was opened
 * @param before what the person saw, and `review` what they made of it
 */
export async function reviewAnswer(rated: Rated, before: AnswerReview, review: AnswerReview, options: RequestOptions) {
  const edited = { ...review, resolution: review.resolution.trim() };
  const answer = await sendEdit(rated, before, edited, (body) =>
    post(accepted, apiPath`/assistant/console/feedback/review/${rated.id}`, body, options),
  );
  noteChange(feedbackTable);
  return answer;
}
