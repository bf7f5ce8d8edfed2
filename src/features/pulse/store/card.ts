// What the card on home tells.
import { atom } from 'jotai';
import { selectAtom } from 'jotai/utils';
import { upcomingDuesProvider } from '#core/live/upcoming-dues.ts';
import { equal } from '#core/model/equal.ts';
import { adviceProvider } from '#core/money/advice.ts';
import { overdueDebtsProvider } from '#features/debts/index.ts';
import type { Attention } from '../logic/attention.ts';
import type { Pulse } from '../logic/pulse.ts';
import type { TodayTask, Waiting } from '../logic/today-tasks.ts';
import { pulseProvider } from './pulse.ts';
import { attentionProvider, todayTasksProvider, waitingProvider } from './today.ts';

export interface PulseCardFacts {
  /** Else nobody may say that there is nothing to do. */
  readonly areDuesKnown: boolean;
  readonly pulse: Pulse | null;
  /** The most pressing first. */
  readonly attention: readonly Attention[];
  readonly tasks: readonly TodayTask[];
  /** Else it would be wrong to say that all is well, though nothing is left to do. */
  readonly isAllWell: boolean;
  readonly waiting: Waiting | null;
}

/** Undefined while it is not known; the same object until something that it tells has changed. */
export const cardFactsProvider = selectAtom(
  atom((get): PulseCardFacts | undefined => {
    const pulse = get(pulseProvider);
    if (pulse === undefined) return;
    return {
      areDuesKnown: get(upcomingDuesProvider).state === 'known' && get(overdueDebtsProvider) !== undefined,
      pulse,
      attention: get(attentionProvider),
      tasks: get(todayTasksProvider),
      isAllWell: get(adviceProvider)?.isAllWell ?? true,
      waiting: get(waitingProvider),
    };
  }),
  (facts) => facts,
  equal,
);
