// Keeps what was entered: the form is busy meanwhile, and goes on only once it is kept.
import { useRef, useState } from 'react';
import { useSheetWork } from './form-state.ts';
import { showSaveFailure } from './toast.tsx';

/** What a change gives that was not made although nothing failed: the form stays open without a word. */
export const notYet = Symbol('not yet');

/** Gives what has to be known afterwards. Its signal ends when the person does not want it any more. */
export type Change<R> = (signal: AbortSignal) => R | typeof notYet | Promise<R | typeof notYet>;

/** Nothing when it failed, was cancelled, or has to wait. */
async function outcomeOf<R>(change: Change<R>, signal: AbortSignal, onFailed: (error: unknown) => void) {
  try {
    const result = await change(signal);
    return signal.aborted || result === notYet ? undefined : { result };
  } catch (error) {
    if (!signal.aborted) onFailed(error);
    return undefined;
  }
}

/** In ms. What the phone itself keeps is kept before that; a spinner would only flicker. */
const unnoticed = 100;

/** @param failed what to say instead of "Save failed" */
export function useSaving(failed?: string) {
  const work = useSheetWork();
  const sent = useRef<AbortController>(undefined);
  const takeBackFailure = useRef<() => void>(undefined);
  const [busy, setBusy] = useState(false);
  const save = async <R>(change: Change<R>, onSaved: (result: R) => void) => {
    if (sent.current) return;
    const controller = new AbortController();
    sent.current = controller;
    const arrived = work?.send();
    const spinner = setTimeout(() => setBusy(true), unnoticed);
    // What was said of the last try is not true of this one.
    takeBackFailure.current?.();
    const outcome = await outcomeOf(change, controller.signal, (error) => {
      takeBackFailure.current = showSaveFailure(error, failed);
    });
    clearTimeout(spinner);
    arrived?.();
    sent.current = undefined;
    setBusy(false);
    if (!outcome) return;
    work?.settle();
    onSaved(outcome.result);
  };
  /** Ends the request and its repetitions. What has arrived all the same is shown where it belongs. */
  const cancel = () => sent.current?.abort();
  return { busy, save, cancel };
}
