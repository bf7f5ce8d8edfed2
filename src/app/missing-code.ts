// Parts of the app that could not be fetched when they were needed: there is no network, or the server has a newer build
// in which they go by other names.
import { keepApp } from './service-worker-registration.ts';

const failures = new WeakSet<Error>();

addEventListener('vite:preloadError', ({ payload }) => failures.add(payload));

export const isMissingCode = (error: unknown) => error instanceof Error && failures.has(error);

/** Whether starting the app afresh brings what is missing; the newer build is fetched for it. */
export async function isBuildReplaced(): Promise<boolean> {
  const { ok } = await fetch('/files.json', { cache: 'no-store' }).catch(() => ({ ok: false }));
  if (ok) await keepApp();
  return ok;
}

const lastRenewal = 'varnu.renewedAt';
const rest = 60_000;

/** Starts afresh at the page that is shown; false when that would not help, or did not a moment ago. */
async function restart(doesHelp: () => Promise<boolean>): Promise<boolean> {
  if (Math.abs(Date.now() - Number(sessionStorage.getItem(lastRenewal))) < rest || !(await doesHelp())) return false;
  sessionStorage.setItem(lastRenewal, String(Date.now()));
  location.reload();
  return true;
}

export const renewApp = () => restart(isBuildReplaced);

/** A newer version of the app has changed the store: it lies on the phone, or comes from the server. */
export const giveWayToNewer = () => restart(async () => !!(await caches.match('/')) || isBuildReplaced());
