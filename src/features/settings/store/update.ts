// A newer Android app that the office offers. A browser cannot install it, so that even a required one never stands in
// anybody's way: it is told, told once more a week later, and waits in the settings.
import { registrationProvider } from '#core/auth/index.ts';
import { serverSnapshot } from '#core/live/server-snapshot.ts';
import { docOf, textListOf, textOf, wholeOrZero } from '#core/model/json.ts';
import { listOf } from '#core/model/lenient-fields.ts';
import { linkKindOf, type OfferedRelease } from '#core/model/releases.ts';
import type { AppEffect } from '#core/navigation/index.ts';
import { guardApiCall } from '#core/network/index.ts';
import { now } from '#core/platform/phone.ts';
import { type AppStore, appStore } from '#core/state/app-store.ts';
import { appEnvironmentProvider } from '#core/state/environment.ts';
import { numbersByName, prefAtom } from '#core/state/preferences.ts';
import { promptInTurn } from '#core/ui/messages/prompt-queue.ts';
import { nextTelling } from '../logic/telling.ts';

function readRelease(answer: unknown): OfferedRelease | null {
  const { id, version, description, changeLog, forceUpdate, links } = docOf(answer);
  const offered = listOf(links, ({ kind, label, url, size }) => ({
    kind: linkKindOf(kind),
    label: textOf(label),
    url: textOf(url),
    size: wholeOrZero(size),
  }));
  const release = {
    id: textOf(id),
    version: textOf(version),
    description: textOf(description),
    changeLog: textListOf(changeLog),
    forceUpdate: forceUpdate === true,
    links: offered.flatMap(({ kind, ...link }) => (kind && link.url ? [{ kind, ...link }] : [])),
  };
  return release.version && release.links.length > 0 ? release : null;
}

/** Null when there is none. */
export const updateProvider = serverSnapshot<OfferedRelease | null>({
  load(client) {
    const version = appStore().get(appEnvironmentProvider).appVersion.split('.', 3).join('.');
    return guardApiCall(readRelease, () => client.get('/android-version/latest', { version, channel: 'direct' }));
  },
  freshFor: 6 * 3_600_000,
  table: 'android-version',
});

const toldProvider = prefAtom('update.toldAt', numbersByName, new Map());

function takeTurn(store: AppStore, id: string): boolean {
  const next = nextTelling(store.get(toldProvider).get(id), now());
  if (next !== undefined) store.set(toldProvider, new Map([[id, next]]));
  return next !== undefined;
}

/** Offers it once the app has started. What the office releases later would come between people and what they write. */
export const offerUpdate: AppEffect = (store) => {
  // Whoever has just begun has other things to learn.
  if (store.get(registrationProvider)) return;
  const offer = () => {
    const { value: release, error } = store.get(updateProvider);
    if (release === undefined && !error) return;
    stop();
    if (!release || !takeTurn(store, release.id)) return;
    void promptInTurn(async () => (await import('../views/update-sheet.tsx')).showUpdateSheet(release));
  };
  const stop = store.sub(updateProvider, offer);
  offer();
  return stop;
};
