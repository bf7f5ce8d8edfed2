import { serverSnapshot } from '#core/live/server-snapshot.ts';
import { ReferralSettings } from '#core/model/records/referral-rules.ts';
import { ask, post, type RequestOptions, sendEdit } from '#core/network/index.ts';
import { appStore } from '#core/state/app-store.ts';

const path = '/admin/moaref/tanzimat';

export const referralSettingsProvider = serverSnapshot<ReferralSettings>({
  load: () => ask(ReferralSettings.read, path),
  freshFor: 10_000,
  table: 'kifpool',
});

/** The answer is what holds from now on. */
export async function saveReferralSettings(
  opened: ReferralSettings,
  edited: ReferralSettings,
  attempt: RequestOptions,
) {
  const [before, after] = [opened, edited].map(ReferralSettings.body) as [object, object];
  const answer = await sendEdit(opened, { ...before }, { ...after }, (body) =>
    post(ReferralSettings.read, path, body, attempt),
  );
  if (answer.ok) await appStore().set(referralSettingsProvider, { value: answer.value });
  return answer;
}
