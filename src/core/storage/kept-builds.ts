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

/** A build that does not know the store's new form would take it for damaged: it must not open any more. */
export async function dropBuildsWithout(script: string) {
  for (const cacheName of await findBuilds()) {
    if (!(await caches.match(script, { cacheName, ignoreVary: true }))) await drop(cacheName);
  }
}
