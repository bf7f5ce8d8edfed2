// The timeline as the server computes it, for one to five years, and what it says to "what if?".
import { serverSnapshots } from '#core/live/server-snapshot.ts';
import { type ApiResult, guardApiCall, ifOffered, notOffered, type Offered, post } from '#core/network/index.ts';
import { changesOf } from '#core/storage/index.ts';
import { readTimeline, readWhatIf, type Timeline, type WhatIf } from '../logic/timeline.ts';

const basis = changesOf('hadaf', 'hadaf-variz', 'aghsat', 'recurring-transaction', 'transaction');

/** For so many years. */
export const timelineOf = serverSnapshots<Offered<Timeline>, [number]>((years) => ({
  load: (client) =>
    ifOffered(
      guardApiCall(
        (answer) => readTimeline(answer) ?? notOffered,
        () => client.get('/timeline', { years }),
      ),
    ),
  freshFor: 600_000,
  basis,
}));

/** The range with which the page opens. */
export const usualYears = 2;

/**
 * How the goals move when each month brings so much more, or less.
 * @param goalId asks about this goal alone
 */
export const askWhatIf = (monthlyDeltaRial: number, years: number, goalId: string | null): Promise<ApiResult<WhatIf>> =>
  post(readWhatIf, '/timeline/whatif', { monthlyDeltaRial, target: goalId ? `hadaf:${goalId}` : 'goals', years });
