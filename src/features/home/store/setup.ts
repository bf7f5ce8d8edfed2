// How far the person has come with their first steps.
import { type Atom, atom } from 'jotai';
import { biometricLogin, permissionSetProvider } from '#core/auth/index.ts';
import { firstFetchProvider } from '#core/live/first-fetch.ts';
import { isHintDue, onboardingState } from '#core/live/onboarding-state.ts';
import { dayNumber } from '#core/model/day-number.ts';
import { adviceProvider } from '#core/money/advice.ts';
import { smsReading } from '#core/platform/sms-inbox.ts';
import { appStore } from '#core/state/app-store.ts';
import { smsOnboardedProvider } from '#core/state/choices.ts';
import { booleans, prefAtom } from '#core/state/preferences.ts';
import { todayProvider } from '#core/state/today.ts';
import { collections } from '#core/storage/index.ts';
import { bankAccountsProvider } from '#features/accounts/index.ts';
import { isInstallOfferedProvider } from '#features/onboarding/index.ts';
import { tourHint } from '#features/tour/index.ts';
import { recentTransactionsProvider } from '#features/transactions/index.ts';
import { type SetupFacts, setupTasks, stageOf } from '../logic/setup.ts';
import { homeLayout } from './layout.ts';

const enrolled = atom<boolean | undefined>(undefined);
/** Asked again whenever home comes into sight. */
export const hasFingerprintProvider = atom(
  (get) => get(enrolled),
  async (_get, set) => set(enrolled, biometricLogin.isSupported() ? await biometricLogin.checkEnrollment() : undefined),
);
hasFingerprintProvider.onMount = (ask) => void ask();

/** "Hide for now": until the next start. */
const putAsideProvider = atom(false);
/** Who hides it once more means it. */
export const wasPutAsideProvider = prefAtom('setup.putAside', booleans, false);

/** What else somebody may begin with. */
const others: readonly Atom<readonly unknown[] | undefined>[] = (
  ['chek', 'aghsat', 'talab', 'daraei', 'hadaf', 'recurring-transaction'] as const
).map((kind) => collections[kind].listProvider);

const factsProvider = atom((get): SetupFacts => {
  const permissions = get(permissionSetProvider);
  const accounts = get(bankAccountsProvider);
  const isPurse = ({ noe }: (typeof accounts)[number]) => noe === 'cash';
  const filled = accounts.filter((account) => !isPurse(account) || Number(account.mojodi) !== 0).length;
  const transactions = get(recentTransactionsProvider)?.length ?? 0;
  return {
    allows: (code) => !permissions.loaded || permissions.allows(code),
    readsMessages: smsReading().isSupported
      ? get(smsOnboardedProvider) || (get(collections['sms-sender'].listProvider)?.length ?? 0) > 0
      : undefined,
    accounts: filled,
    hasOwnAccount: accounts.length > 1 || !accounts.every(isPurse),
    transactions,
    // Nobody else has to read them all for this.
    hasOthers: filled + transactions === 0 && others.some((list) => (get(list)?.length ?? 0) > 0),
    hasFingerprint: get(hasFingerprintProvider),
    hasOwnLayout: get(homeLayout.provider).value?.isOwn,
    isInstallOffered: get(isInstallOfferedProvider),
    isDismissed: get(putAsideProvider) || (get(onboardingState.provider).value?.cardDismissed ?? false),
  };
});

/** Whether what is missing here is missing everywhere. */
export const isDataKnownProvider = atom((get) => {
  const transactions = get(recentTransactionsProvider);
  return transactions !== undefined && (transactions.length > 0 || get(firstFetchProvider) === 'done');
});

export const setupStageProvider = atom((get) => (get(isDataKnownProvider) ? stageOf(get(factsProvider)) : 'starting'));

/** Before there is anything to show the cards have nothing to say, and who knows the app needs no tour. */
export const isTourDueProvider = atom(
  (get) => get(setupStageProvider) === 'starting' && get(isHintDue(tourHint('app-tour'))),
);

export const setupTasksProvider = atom((get) => setupTasks(get(factsProvider)));

/** Open steps were seen in this run: whoever does the last one is congratulated. */
export const wasSetupOpenProvider = atom(false);

/** In days. Who leaves a step open for longer does without it. */
const firstSteps = 21;

const isLongHereProvider = atom((get) => {
  const advice = get(adviceProvider);
  return !!advice && dayNumber(get(todayProvider)) - advice.diary.first > firstSteps;
});

/** Whether the list of first steps has its place on home. */
export const isSetupShownProvider = atom((get) => {
  const tasks = get(setupTasksProvider);
  if (!get(isDataKnownProvider) || get(factsProvider).isDismissed || tasks.length < 2) return false;
  if (get(isLongHereProvider)) return false;
  return get(wasSetupOpenProvider) || tasks.some(({ isDone }) => !isDone);
});

export function putSetupAside() {
  const store = appStore();
  if (store.get(wasPutAsideProvider)) return dismissSetup();
  store.set(wasPutAsideProvider, true);
  store.set(putAsideProvider, true);
}

export function dismissSetup() {
  // A server that cannot be told now must not hold the card on the screen.
  appStore().set(putAsideProvider, true);
  return onboardingState.change((held) => ({ ...held, cardDismissed: true }));
}
