// Questions that nothing could answer.
import { noteChange, revisionOf } from '#core/live/revisions.ts';
import { serverSnapshots } from '#core/live/server-snapshot.ts';
import { docOf, textListOf, wholeOrZero } from '#core/model/json.ts';
import { count, lenient, lenientTextOr, listOf, time } from '#core/model/lenient-fields.ts';
import { record } from '#core/model/record.ts';
import { ask, post } from '#core/network/index.ts';
import { path } from './console.ts';

const list = lenient(textListOf);

const Gap = record('AssistantGap', {
  /** As it was asked first. */
  question: lenientTextOr(''),
  /** In other words. */
  variants: list,
  count: count,
  users: count,
  firstAskedAt: time,
  lastAskedAt: time,
  /** What would have helped. */
  bucket: lenientTextOr(''),
  ids: list,
});
export type Gap = ReturnType<typeof Gap.read>;

const table = 'assistant-gap';

/** By how many days they go back. */
export const gapsProvider = serverSnapshots((days: number) => ({
  load: () => ask((told) => listOf(told, Gap.read), `${path}/gaps`, { days }),
  freshFor: 0,
  basis: revisionOf(table),
}));

export async function dismissGap({ ids }: Gap) {
  const answer = await post((told) => wholeOrZero(docOf(told).dismissed), `${path}/gaps/dismiss`, { ids });
  noteChange(table);
  return answer;
}
