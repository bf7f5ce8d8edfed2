// The registration questions that a new account still has to answer, and where they were left when the app was closed
// in the middle of them.
import { flag, record, textMust } from '#core/model/record.ts';
import { json, prefAtom } from '#core/state/preferences.ts';

const OnboardingResume = record('OnboardingResume', {
  needsName: flag(),
  needsPassword: flag(),
  needsSource: flag(),
  step: textMust,
});
export type OnboardingResume = ReturnType<typeof OnboardingResume.read>;

export const onboardingResumeKey = 'onboarding.resume';
const kept = json(OnboardingResume.read);

/** While it holds something, the person is signed in but does not see the app yet. */
export const registrationProvider = prefAtom<OnboardingResume | null>(
  onboardingResumeKey,
  {
    read(store, key) {
      const resume = kept.read(store, key);
      return resume?.step ? resume : undefined;
    },
    write: (store, key, resume) => (resume ? kept.write(store, key, resume) : store.remove(key)),
  },
  null,
);
