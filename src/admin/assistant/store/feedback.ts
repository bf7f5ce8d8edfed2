// What people thought of the answers.
import { noteChange, revisionOf } from '#core/live/revisions.ts';
import { serverSnapshots } from '#core/live/server-snapshot.ts';
import { docOf, textOf } from '#core/model/json.ts';
import { among, count, lenient, lenientTextOr, time } from '#core/model/lenient-fields.ts';
import { record } from '#core/model/record.ts';
import { accepted, apiPath, ask, post, type RequestOptions, resourceApi } from '#core/network/index.ts';
import { base } from './console.ts';

export const feedbackStatuses = ['new', 'reviewing', 'resolved', 'wontfix'] as const;
export type FeedbackStatus = (typeof feedbackStatuses)[number];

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
  status: among<FeedbackStatus>(feedbackStatuses, 'new'),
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

/** @param resolution left out, the note stays as it is */
export async function reviewAnswer(
  id: string,
  status: FeedbackStatus,
  resolution: string | undefined,
  options: RequestOptions,
) {
  const body = { status, ...(resolution !== undefined && { resolution: resolution.trim() }) };
  const answer = await post(accepted, apiPath`/assistant/console/feedback/review/${id}`, body, options);
  noteChange(feedbackTable);
  return answer;
}
