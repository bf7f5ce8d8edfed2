// What the server knows of the answers, and the policy by which it lets the app ask.
import { serverSnapshot, serverSnapshots } from '#core/live/server-snapshot.ts';
import { docOf, wholeOrZero } from '#core/model/json.ts';
import { anyNumber, anyText, anyTextOrNull, count, lenient, listOf, time } from '#core/model/lenient-fields.ts';
import { RatingSettings, readRatingPolicy } from '#core/model/rating.ts';
import { type Doc, record } from '#core/model/record.ts';
import { type Attempt, guardApiCall, post, sendEdit } from '#core/network/index.ts';
import { appStore } from '#core/state/app-store.ts';
import { revisionOf } from '../../common/index.ts';

/**
 * Makes a record field out of a reader for one entry, so the nested lists below are declared like
 * plain fields.
 */
const each = <T>(read: (entry: Doc) => T) => lenient((value) => listOf(value, read));

const StarCount = record('StarCount', { setare: count, tedad: count });
const StoreCount = record('StoreCount', { dargah: anyText, tedad: count, miangin: anyNumber });
const DayCount = record('DayCount', { ruz: time, tedad: count, miangin: anyNumber });
export type DayCount = ReturnType<typeof DayCount.read>;

/**
 * A threshold that reads as 0 becomes 4 through `||`, so a zero does not make the screen ask for
 * answers with at most -1 stars.
 */
const SurveyCounts = record('SurveyCounts', {
  porside: count,
  pasokhDade: count,
  miangin: anyNumber,
  beForushgahRaft: count,
  digarNapors: count,
  baMatn: count,
  tozi: each(StarCount.read),
  dargahha: each(StoreCount.read),
  ravand: each(DayCount.read),
  astaneMosbat: lenient((value) => wholeOrZero(value) || 4),
});
export type SurveyCounts = ReturnType<typeof SurveyCounts.read>;

const SurveyAnswer = record('SurveyAnswer', {
  id: anyText,
  userName: anyText,
  setare: count,
  nazar: anyText,
  conversationId: anyTextOrNull,
  dargah: anyText,
  appVersion: anyText,
  answeredAt: time,
  storeOpenedAt: anyText,
});
export type SurveyAnswer = ReturnType<typeof SurveyAnswer.read>;

export interface SurveyPolicy {
  readonly settings: RatingSettings;
  /** The office has changed something. */
  readonly isCustom: boolean;
}

const path = '/admin/app-rating';
/**
 * Spread into all three snapshots below, so they go stale by the same rule and follow the same
 * revision.
 */
const shared = { freshFor: 60_000, basis: revisionOf('app-rating') };

export const surveyCountsProvider = serverSnapshot({
  load: (client) => guardApiCall(SurveyCounts.read, () => client.get(`${path}/stats`)),
  ...shared,
});

/** With at most so many stars. */
export const surveyAnswersProvider = serverSnapshots((most: number) => ({
  // Asks for the first 25 answers and no further page. From 5 stars on the filter is left out,
  // since spreading `false` adds no key: most = 3 sends maxSetare 3, most = 5 sends page and limit
  // alone.
  load: (client) =>
    guardApiCall(
      (answer) => listOf(docOf(answer).data, SurveyAnswer.read),
      () => client.get(path, { page: 1, limit: 25, ...(most < 5 && { maxSetare: most }) }),
    ),
  ...shared,
}));

/**
 * Reads the answers of load, save and reset alike. Asking counts as on unless faal is exactly
 * false, while isCustom needs exactly true, so a missing field means on and not custom.
 */
function readPolicy(answer: unknown): SurveyPolicy {
  const { faal, siasat, isCustom } = docOf(answer);
  return { settings: { faal: faal !== false, ...readRatingPolicy(siasat) }, isCustom: isCustom === true };
}

export const surveyPolicyProvider = serverSnapshot({
  load: (client) => guardApiCall(readPolicy, () => client.get(`${path}/config`)),
  ...shared,
});

/**
 * Puts the policy the server answered with into the snapshot, so a save or reset shows without a
 * second read.
 */
const hold = (value: SurveyPolicy) => void appStore().set(surveyPolicyProvider, { value });

/**
 * Both states become request bodies before sendEdit compares them, and what it hands back is
 * posted. A failed answer leaves the snapshot alone and goes to the caller.
 */
export async function savePolicy(opened: RatingSettings, edited: RatingSettings, attempt: Attempt) {
  const [before, after] = [RatingSettings.body(opened), RatingSettings.body(edited)];
  const answer = await sendEdit(opened, before, after, (body) => post(readPolicy, `${path}/config`, body, attempt));
  if (answer.ok) hold(answer.value);
  return answer;
}

export async function resetPolicy(attempt: Attempt) {
  const answer = await post(readPolicy, `${path}/config/reset`, {}, attempt);
  if (answer.ok) hold(answer.value);
  return answer;
}
