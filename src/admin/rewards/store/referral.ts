/*
 * Loads the settings of the invitation programme and sends edits of them. A save turns the opened
 * and the edited settings into bodies, posts through sendEdit inside beingSure, and puts the
 * answer into the same snapshot the screen reads, so the screen shows the new values without
 * loading again.
 */
import { serverSnapshot } from '#core/live/server-snapshot.ts';
import { ReferralSettings } from '#core/model/records/referral-rules.ts';
import { ask, post, type RequestOptions, sendEdit } from '#core/network/index.ts';
import { appStore } from '#core/state/app-store.ts';
import { notYet } from '#core/ui/messages/use-saving.ts';
import { beingSure } from '../../common/index.ts';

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
  // attempt is spread last, so its fields win over those of the same name in options.
  const answer = await beingSure((options) =>
    sendEdit(opened, { ...before }, { ...after }, (body) =>
      post(ReferralSettings.read, path, body, { ...options, ...attempt }),
    ),
  );
  // notYet is no answer and has no ok to look at, so it is handed on before that check; the
  // snapshot is left as it was.
  if (answer === notYet) return notYet;
  if (answer.ok) await appStore().set(referralSettingsProvider, { value: answer.value });
  return answer;
}
