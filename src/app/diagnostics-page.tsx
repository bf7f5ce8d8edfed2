// For developers: what this build talks to, and whether it can be reached.
import { useAtomValue, useSetAtom, useStore } from 'jotai';
import { useState, useSyncExternalStore } from 'react';
import { docOf } from '#core/model/json.ts';
import { appLanguages, languageOptions } from '#core/model/language.ts';
import {
  apiClientProvider,
  errorMessageOf,
  guardApiCall,
  onlineProvider,
  realtimeClientProvider,
} from '#core/network/index.ts';
import { appEnvironmentProvider } from '#core/state/environment.ts';
import { localeControllerProvider, useTexts } from '#core/state/language.ts';
import { AppButton } from '#core/ui/buttons/app-button.tsx';
import { PageTopBar } from '#core/ui/pages/page-top-bar.tsx';
import { Section } from './developer-section.tsx';
import { PhoneMessages } from './phone-messages.tsx';

/**
 * Shows the settings of this build and lets a developer try its connections by hand. The page
 * itself reads only the environment and the online state; the sections below it keep their own
 * subscriptions, so a change in one does not render the others. The buttons act on the running app
 * and not on a copy: a language chosen here applies to the app, and connecting or disconnecting
 * works on the client that the realtime provider holds. The layout stays left to right in every
 * language.
 */
export function DiagnosticsPage() {
  const { flavor, apiBaseUrl, wsBaseUrl, enableLogging } = useAtomValue(appEnvironmentProvider);
  const online = useAtomValue(onlineProvider);
  return (
    <div className="px-16 pb-safe-24" dir="ltr">
      <PageTopBar title="Debug" showBack />
      <Section title="Environment">
        <Row label="flavor" value={flavor} />
        <Row label="apiBaseUrl" value={apiBaseUrl} />
        <Row label="wsBaseUrl" value={wsBaseUrl} />
        <Row label="logging" value={String(enableLogging)} />
      </Section>
      <Section title="Language (live)">
        <Languages />
      </Section>
      <Section title="Connectivity">
        <Row label="online" value={String(online)} />
      </Section>
      <Section title="Realtime WebSocket">
        <Realtime />
      </Section>
      <Section title="Text messages">
        <PhoneMessages />
      </Section>
      <Section title="Protected fetch (/profile)">
        <ProfileProbe />
      </Section>
    </div>
  );
}

/**
 * Takes text only, because React renders nothing for a bare true or false; callers convert those
 * with String. Long addresses may break at any character, so they do not widen the page.
 */
const Row = ({ label, value }: { label: string; value: string }) => (
  <p className="text-body wrap-anywhere">
    <b>{label}</b> {value}
  </p>
);

/**
 * Reads and writes the same provider, so the filled button follows the choice without any state
 * here.
 */
function Languages() {
  const current = useAtomValue(localeControllerProvider);
  const choose = useSetAtom(localeControllerProvider);
  return (
    <div className="flex flex-wrap gap-8">
      {appLanguages.map((language) => (
        <AppButton
          key={language}
          size="sm"
          variant={language === current ? 'primary' : 'outline'}
          label={languageOptions[language].nativeName}
          onPress={() => choose(language)}
        />
      ))}
    </div>
  );
}

function Realtime() {
  const client = useAtomValue(realtimeClientProvider);
  // The client keeps its status outside React. Each change it announces makes React read the
  // status again and render if it differs, so the row also follows changes that the buttons below
  // did not cause.
  const status = useSyncExternalStore(
    (changed) => client.statusChanges.listen(changed),
    () => client.status,
  );
  return (
    <>
      <Row label="status" value={status} />
      <div className="mt-8 flex gap-8">
        <AppButton size="sm" label="Connect" onPress={() => client.resume()} />
        <AppButton size="sm" variant="outline" label="Disconnect" onPress={() => client.close()} />
      </div>
    </>
  );
}

function ProfileProbe() {
  const t = useTexts();
  // The store is at hand for the moment of the press, so the API client is looked up then and this
  // component does not subscribe to it.
  const store = useStore();
  const [busy, setBusy] = useState(false);
  const [answer, setAnswer] = useState('');
  const fetchProfile = async () => {
    // Disables the button until the answer is in, so requests cannot overlap and a late answer
    // cannot replace a newer one. The previous answer stays on view meanwhile.
    setBusy(true);
    const result = await guardApiCall(docOf, () => store.get(apiClientProvider).get('/profile'));
    setBusy(false);
    // Shows at most five field names and none of the values: an answer with the fields a to f
    // gives "OK: a, b, c, d, e". A failure is put into words in the person's language.
    setAnswer(
      result.ok
        ? `OK: ${Object.keys(result.value).slice(0, 5).join(', ')}`
        : `Fail: ${errorMessageOf(t, result.error)}`,
    );
  };
  return (
    <>
      <AppButton size="sm" label={busy ? '…' : 'Fetch /profile'} disabled={busy} onPress={fetchProfile} />
      {answer && <p className="mt-8 text-body">{answer}</p>}
    </>
  );
}
