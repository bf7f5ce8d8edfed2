// The copies of the app itself that the service worker keeps on the phone. Records come first.

const findBuilds = async () => ((await globalThis.caches?.keys()) ?? []).filter((name) => name.startsWith('build-'));

/** Emptied first: a cache that something still reads from would go on taking its room. */
async function drop(name: string) {
  const build = await caches.open(name);
  for (const file of await build.keys()) await build.delete(file);
  await caches.delete(name);
}

/** Makes room for records; gives false when no copy is left that could go. */
export async function dropOldestBuild(): Promise<boolean> {
  const [oldest] = await findBuilds();
  if (oldest) await drop(oldest);
  return oldest !== undefined;
}

/**
 * Before the store moves up. The app that would open without a network has to know the new form: an earlier one would take
 * the store for damaged, and may not open any more.
 */
export async function dropBuildsBefore(script: string) {
  const builds = await findBuilds();
  const find = (path: string, cacheName: string) => caches.match(path, { cacheName, ignoreVary: true });
  const entrances = await Promise.all(builds.map((name) => find('/', name)));
  const newest = builds[entrances.findLastIndex(Boolean)];
  if (!newest || (await find(script, newest))) return;
  for (const name of builds) await drop(name);
}
