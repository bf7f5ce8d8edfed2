// Where a notification leads that is about a moment in somebody's life with money.
import { textOf, textOrNull } from '#core/model/json.ts';
import type { Doc } from '#core/model/record.ts';

/** Some name only the moment, not the story. */
const storyOfMoment: Readonly<Record<string, string>> = {
  installment_purchase: 'debt.dsr',
  windfall: 'income.windfall',
  salary_raise: 'income.real_raise',
  rent_renewal: 'rent.anniversary',
  goal_off_track: 'goal.off_track',
};

/** To the question that the story opens with, else to the page that it names. */
export function nudgeLink({ route, storyCode, moment, refId }: Doc): string {
  const link = textOf(route);
  const story = textOrNull(storyCode) ?? storyOfMoment[textOf(moment)];
  if (link.startsWith('/app/assistant/chat') || !story) return link;
  return `/app/assistant/chat?${new URLSearchParams({ story, ...(textOf(refId) && { ref: textOf(refId) }) })}`;
}
