// Asks the server what a change of the monthly saving would do, once the slider has come to rest.
import { useEffect, useState } from 'react';
import type { ApiError } from '#core/network/index.ts';
import { tr } from '#core/state/language.ts';
import type { Timeline, WhatIf } from '../logic/timeline.ts';
import { askWhatIf } from '../store/timeline.ts';

export interface WhatIfState {
  readonly answer?: WhatIf;
  readonly error?: string;
  readonly isBusy?: boolean;
}

const atRest: WhatIfState = {};
const quiet = 350;

/** A new timeline is asked anew: the earlier answer moved other dates. */
export function useWhatIf(timeline: Timeline, change: number, goalId: string | null): WhatIfState {
  const [state, setState] = useState(atRest);
  useEffect(() => {
    if (change === 0) {
      setState(atRest);
      return;
    }
    let isWanted = true;
    const timer = setTimeout(async () => {
      setState((held) => ({ ...held, isBusy: true }));
      const answer = await askWhatIf(change, timeline.years, goalId);
      if (isWanted) setState(answer.ok ? { answer: answer.value } : { error: failureText(answer.error) });
    }, quiet);
    return () => {
      isWanted = false;
      clearTimeout(timer);
    };
  }, [timeline, change, goalId]);
  return change === 0 ? atRest : state;
}

const failureText = (error: ApiError): string =>
  ('message' in error && error.message?.trim()) ||
  tr('محاسبه نشد؛ دوباره امتحان کن', 'Could not calculate; try again', 'تعذر الحساب؛ حاول مجددًا');
