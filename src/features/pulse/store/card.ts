// What the card on home tells.
import { atom } from 'jotai';
import { selectAtom } from 'jotai/utils';
import { upcomingDuesProvider } from '#core/live/upcoming-dues.ts';
import { isOverdue } from '#core/model/due.ts';
import { equal } from '#core/model/equal.ts';
import { adviceProvider } from '#core/money/advice.ts';
import { todayProvider } from '#core/state/today.ts';
import type { Attention } from '../logic/attention.ts';
import type { Pulse } from '../logic/pulse.ts';
import type { TodayTask } from '../logic/today-tasks.ts';
import { pulseProvider } from './pulse.ts';
import { attentionProvider, todayTasksProvider } from './today.ts';

export interface PulseCardFacts {
  /** Else nobody may say that there is nothing to do. */
  readonly areDuesKnown: boolean;
  readonly pulse: Pulse | null;
  /** The most pressing first. */
  readonly attention: readonly Attention[];
  readonly tasks: readonly TodayTask[];
  /** Else it would be wrong to say that all is well, though nothing is left to do. */
  readonly isAllWell: boolean;
  /** Something that the household has to pay. */
  readonly isAnythingLate: boolean;
}

/** Undefined while it is not known; the same object until something that it tells has changed. */
export const cardFactsProvider = selectAtom(
  atom((get): PulseCardFacts | undefined => {
    const pulse = get(pulseProvider);
    if (pulse === undefined) return;
    const [{ dues, state }, today] = [get(upcomingDuesProvider), get(todayProvider)];
    return {
      areDuesKnown: state === 'known',
      pulse,
      attention: get(attentionProvider),
      tasks: get(todayTasksProvider),
      isAllWell: get(adviceProvider)?.isAllWell ?? true,
      isAnythingLate: dues.some((due) => due.flow === 'out' && isOverdue(due, today)),
    };
  }),
  (facts) => facts,
  equal,
);
