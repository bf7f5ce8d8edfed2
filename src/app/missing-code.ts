// Parts of the app that could not be fetched when they were needed: there is no network, or the server has a newer build
// in which they go by other names.
const failures = new WeakSet<Error>();

addEventListener('vite:preloadError', ({ payload }) => failures.add(payload));

export const isMissingCode = (error: unknown) => error instanceof Error && failures.has(error);

/** Whether starting the app afresh brings what is missing. */
export const isBuildReplaced = () =>
  fetch('/files.json', { cache: 'no-store' }).then(
    ({ ok }) => ok,
    () => false,
  );

const lastRenewal = 'varnu.renewedAt';
const rest = 60_000;

/** Starts afresh at the page that is shown; false when that would not help, or did not a moment ago. */
export async function renewApp(): Promise<boolean> {
  if (Math.abs(Date.now() - Number(sessionStorage.getItem(lastRenewal))) < rest || !(await isBuildReplaced()))
    return false;
  sessionStorage.setItem(lastRenewal, String(Date.now()));
  location.reload();
  return true;
}
