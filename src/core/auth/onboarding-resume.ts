// Where the registration questions were left when the app was closed in the middle of them.
import { flag, id, record } from '#core/model/record.ts';
import type { KeyValueStore } from '#core/platform/key-value-store.ts';

export const onboardingResumeKey = 'onboarding.resume';

export const OnboardingResume = record('OnboardingResume', {
  needsName: flag(),
  needsPassword: flag(),
  needsSource: flag(),
  step: id,
});
export type OnboardingResume = ReturnType<typeof OnboardingResume.read>;

export function readOnboardingResume(preferences: KeyValueStore): OnboardingResume | undefined {
  try {
    const resume = OnboardingResume.read(JSON.parse(preferences.getString(onboardingResumeKey) ?? ''));
    return resume.step ? resume : undefined;
  } catch {}
}
