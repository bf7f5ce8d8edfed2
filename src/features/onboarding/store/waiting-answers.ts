// Answers of the first run that the server has not got yet. They wait on the device and go out at the next chance.
import { looksUnnamed, registrationProvider } from '#core/auth/index.ts';
import { pendingCurrencyProvider } from '#core/money/index.ts';
import { saveCurrency, saveName } from '#core/money/own-profile.ts';
import type { AppEffect } from '#core/navigation/index.ts';
import { accepted, post } from '#core/network/index.ts';
import { onlineChanged } from '#core/platform/phone.ts';
import { appStore } from '#core/state/app-store.ts';
import { kvStoreProvider } from '#core/state/preferences.ts';
import { signedInUserProvider } from '#core/state/session.ts';

const waitingSource = 'onboarding.pendingSource';
/** First and last name, one a line. */
const waitingName = 'onboarding.pendingName';

export const keepName = (firstName: string, lastName: string) =>
  appStore().get(kvStoreProvider).setString(waitingName, `${firstName}\n${lastName}`);

const sendSource = (manba: string, tozih: string) =>
  post(accepted, '/profile/manba-ashnaei', { manba, tozih: tozih || null });

/** False when it has to wait. */
export async function saveSource(source: string, detail: string): Promise<boolean> {
  const period = appStore();
  const sent = await sendSource(source, detail);
  // After a sign-out it would go out in the name of whoever comes next.
  if (!sent.ok && period === appStore()) {
    await period.get(kvStoreProvider).setString(waitingSource, `${source}|${detail}`);
  }
  return sent.ok;
}

export const sendWaitingAnswers: AppEffect = (store) => {
  const send = async () => {
    if (store.get(registrationProvider)) return;
    const preferences = store.get(kvStoreProvider);
    const [source, ...detail] = (preferences.getString(waitingSource) ?? '').split('|');
    if (source && (await sendSource(source, detail.join('|'))).ok) await preferences.remove(waitingSource);
    const [firstName, lastName] = (preferences.getString(waitingName) ?? '').split('\n');
    // Who has given a name elsewhere since keeps that one.
    const isNamed = !looksUnnamed(store.get(signedInUserProvider)?.firstName ?? '');
    if (firstName && (isNamed || (await saveName(firstName, lastName || null)).ok)) {
      await preferences.remove(waitingName);
    }
    const currency = store.get(pendingCurrencyProvider);
    // Before the profile is known the choice cannot say what it replaces. A refusal tells it, and then the choice holds.
    if (currency && !(await saveCurrency(currency)).ok) await saveCurrency(currency);
  };
  void send();
  const stops = [
    store.sub(registrationProvider, () => void send()),
    onlineChanged.listen((online) => online && void send()),
  ];
  return () => {
    for (const stop of stops) stop();
  };
};
