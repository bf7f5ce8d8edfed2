// What the person has seen and dismissed in their first days, remembered for all their devices.
import { atom } from 'jotai';
import { docOf, textListOf } from '#core/model/json.ts';
import { perKey } from '#core/state/per-key.ts';
import { serverDocument } from './server-document.ts';

export interface OnboardingState {
  /** The list of first steps on home was done or sent away for good. */
  readonly cardDismissed: boolean;
  /** Hints that are shown only once, by their names. */
  readonly seenHints: readonly string[];
}

function readState(value: unknown): OnboardingState {
  const { cardDismissed, seenHints } = docOf(value);
  return { cardDismissed: cardDismissed === true, seenHints: textListOf(seenHints) };
}

export const onboardingState = serverDocument<OnboardingState>({
  key: 'onboarding.state',
  path: '/onboarding',
  table: 'onboarding_state',
  read: readState,
  readAnswer: (value) => readState(docOf(value).state),
  toBody: (state) => ({ state: { version: 1, ...state } }),
});

/** Whether a hint that is shown only once, on whatever device, is still to come; false while that is not known. */
export const isHintDue = perKey((hint) =>
  atom((get) => get(onboardingState.provider).value?.seenHints.includes(hint) === false),
);

export const noteHintSeen = (hint: string) =>
  onboardingState.change((held) => ({ ...held, seenHints: [...new Set([...held.seenHints, hint])] }));
