// Where a chapter goes next, apart from how it is drawn.
import type { TourStep } from '#core/navigation/index.ts';
import type { TourKey } from '#core/navigation/tour-keys.ts';

/**
 * How long a control is waited for, in milliseconds. A page or form that just opened often fills late; what is missing once
 * it has shown something will hardly come, and the steps after it need not be waited for again. Nor need those on the way
 * back, which were seen before.
 */
export function patienceFor(steps: readonly TourStep[], index: number, lastSeen: number, hasShown: boolean): number {
  if (index < lastSeen || index > lastSeen + 1) return 0;
  // The button of a first record is surely there, as soon as a slow phone has brought its page.
  if (!hasShown && steps[index]?.waitsFor) return 15_000;
  return hasShown && !steps[index - 1]?.waitsFor ? 700 : 3000;
}

export type Way = number | 'skipped' | 'over';

/** The control of a step is not there. */
export function withoutTarget(steps: readonly TourStep[], index: number, direction: 1 | -1, from: number): Way {
  const { waitsFor, opensPage, isOptional } = steps[index]!;
  if (direction === -1) return index > 0 ? index - 1 : from;
  if (!isOptional && (waitsFor || opensPage)) return 'skipped';
  return index + 1 < steps.length ? index + 1 : 'over';
}

/** The step that waits for this, now or later: people fill in a form and save it without reading along. */
export const stepDoneBy = (steps: readonly TourStep[], index: number, event: TourKey) =>
  steps.findIndex(({ waitsFor }, at) => at >= index && waitsFor === event);

/** Whether an earlier step led into a page that the tour has not left since. */
export const isInsidePage = (steps: readonly TourStep[], index: number) =>
  steps.slice(0, index).findLast(({ opensPage, returnsBack }) => opensPage || returnsBack)?.opensPage === true;
