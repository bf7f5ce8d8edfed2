// A request that takes so long that people want to see the seconds, and to end it.
import { useContext, useEffect, useRef, useState } from 'react';
import type { ApiError, ApiResult, RequestOptions } from '#core/network/index.ts';
import { now } from '#core/platform/phone.ts';
import { SheetContext } from '#core/ui/messages/sheets.ts';

interface Progress<T> {
  /** Since when it is under way, in epoch milliseconds. */
  readonly since?: number;
  readonly value?: T;
  readonly error?: ApiError;
}

export interface LongRequest<T> extends Progress<T> {
  /** Ends the one before it. It is sent once and never repeated. */
  run(send: (options: RequestOptions) => Promise<ApiResult<T>>): Promise<T | undefined>;
  /** An answer that comes later changes nothing. */
  cancel(): void;
}

/** It ends with the sheet around it. A page that only covers the sheet does not end it. */
export function useLongRequest<T>(): LongRequest<T> {
  const [progress, setProgress] = useState<Progress<T>>({});
  const underWay = useRef<AbortController>(undefined);
  const closed = useContext(SheetContext)?.closed;
  return {
    ...progress,
    async run(send) {
      underWay.current?.abort();
      const own = new AbortController();
      underWay.current = own;
      void closed?.then(() => own.abort());
      setProgress({ since: now() });
      const answer = await send({ signal: own.signal, skipRetry: true });
      if (own.signal.aborted) return;
      setProgress(answer.ok ? { value: answer.value } : { error: answer.error });
      return answer.ok ? answer.value : undefined;
    },
    cancel() {
      underWay.current?.abort();
      setProgress({});
    },
  };
}

/** Whole seconds by the clock: a page in the background has slow timers. */
export function useSecondsSince(since: number): number {
  const [at, setAt] = useState(now);
  useEffect(() => {
    const timer = setInterval(() => setAt(now()), 1000);
    return () => clearInterval(timer);
  }, []);
  return Math.max(0, Math.floor((at - since) / 1000));
}
