// Keeps the built app on the phone, so that it opens at once, whatever the network does. Each build has a cache of its
// own, named after its list of files. The newest whole one is the app; what the server has next is fetched beside it and
// opens with the next start.
const list = '/files.json';
const entrance = '/';
const alongside = ['/icon.svg', '/icon-192.png', '/manifest.webmanifest'];
const notKept = /^\/(?:api|ws|blog|__local|download)(?:\/|$)/;
// What stands in these lists begins the name of a source or a bundle; the build fails when none is called so any more.
/** Kept from their first opening on, with what only they need: many a household never opens them. */
const oncePeopleUseIt = [
  'src/features/export/pdf/',
  'src/features/export/files/workbook',
  'src/features/export/views/export-preview-screen',
  'src/features/support/views/compose/',
  'src/features/property/views/map/',
  'node_modules/pdfjs-dist/',
];
/** The staff's console does nothing without the network. */
const onlyOnline = ['src/admin/', 'src/app/staff-areas'];
/** Every start reads these, or many a day: they lie as they are, and the browser keeps them compiled. */
const readDaily = [
  'assets/index-',
  'assets/sign-in-',
  'assets/home-',
  'assets/features-',
  'assets/store-worker-',
  'assets/store-answers-',
  'assets/more-icons-',
  'assets/reports-screen-',
  'assets/installments-screen-',
  'assets/portfolio-screen-',
  'assets/market-screen-',
];
const isAmong = (names, path) => names.some((name) => path.startsWith(name));
/** In bytes: scripts from this size on lie packed, in a third of their room. */
const worthPacking = 5_000;
/** So many files are fetched at once. */
const stride = 24;
/** In bytes: what stays free for the household's records. */
const roomForRecords = 3_000_000;
let keeping;

addEventListener('install', () => skipWaiting());
// The app asks at each start, on return and with each new network, and is told whether the server's build is whole here.
// What is here already is not fetched again, so a build that came only in part becomes whole in the end.
addEventListener('message', (event) => {
  keeping ??= keepBuild()
    // Until then the open pages ask the network themselves, and wait for nothing that is being fetched here.
    .then(() => clients.claim())
    .then(() => true)
    .catch((error) => console.warn('The newest build is not on the phone yet.', error))
    .finally(() => {
      keeping = undefined;
    });
  event.waitUntil(keeping.then((isWhole) => event.ports[0]?.postMessage(isWhole === true)));
});

addEventListener('fetch', (event) => {
  const { request } = event;
  const url = new URL(request.url);
  // Whoever wants nothing stored asks the server itself, such as whether it has another build.
  const isForServer = request.method !== 'GET' || request.cache === 'no-store' || notKept.test(url.pathname);
  if (isForServer || url.origin !== location.origin) return;
  const isPage = request.mode === 'navigate' && !url.pathname.includes('.');
  event.respondWith(isPage ? openPage(event) : loadFile(event));
});

/** From the oldest to the newest. */
const findBuilds = async () => (await caches.keys()).filter((name) => name.startsWith('build-'));
const findKept = (path, cacheName) => caches.match(path, { cacheName, ignoreVary: true });
const readList = async (build) => unpacked(await findKept(list, build))?.json();

async function packed(path, answer) {
  if (isAmong(readDaily, path.slice(1)) || !/\.js(?:on)?$/.test(path)) return answer;
  const content = await answer.clone().blob();
  if (content.size < worthPacking) return answer;
  const headers = { 'content-type': content.type, packed: 'gzip' };
  return new Response(content.stream().pipeThrough(new CompressionStream('gzip')), { headers });
}

function unpacked(kept) {
  if (!kept?.headers.has('packed')) return kept;
  const headers = { 'content-type': kept.headers.get('content-type') };
  return new Response(kept.body.pipeThrough(new DecompressionStream('gzip')), { headers });
}

/** The newest whole one. The entrance is kept last: with it a build is whole. */
async function findWhole(builds) {
  for (const name of builds.toReversed()) if (await findKept(entrance, name)) return name;
}

async function openPage(event) {
  const builds = await findBuilds();
  const app = await findWhole(builds);
  const page = app && (await findKept(entrance, app));
  if (!page) return fetch(event.request);
  const earlier = builds.slice(0, builds.indexOf(app));
  if (earlier.length > 0) event.waitUntil(dropUnused(earlier));
  return page;
}

/** Pages that are still open from an earlier build go on loading its parts. */
async function dropUnused(builds) {
  const open = await clients.matchAll({ type: 'window', includeUncontrolled: true });
  if (open.length === 0) await dropBuilds(builds);
}

/** Emptied first: a cache that something still reads from would go on taking its room. */
async function dropBuilds(names) {
  for (const name of names) {
    const cache = await caches.open(name);
    for (const file of await cache.keys()) await cache.delete(file);
    await caches.delete(name);
  }
}

async function loadFile(event) {
  const kept = await findKept(event.request);
  if (kept) return unpacked(kept);
  const answer = await fetch(event.request);
  const { pathname } = new URL(event.request.url);
  if (answer.ok && pathname.startsWith('/assets/')) event.waitUntil(keepOpened(pathname, answer.clone()));
  return answer;
}

/** A part that is used for the first time stays with its build. */
async function keepOpened(path, answer) {
  for (const name of await findBuilds()) {
    const modules = await readList(name);
    if (!modules || !filesOf(modules, (source) => isAmong(onlyOnline, source)).has(path)) continue;
    if (await hasRoom()) await (await caches.open(name)).put(path, await packed(path, answer));
    return;
  }
}

/** All that the entrance leads to, but for what is reached only through the sources that are left out. */
function filesOf(modules, isLeftOut) {
  const names = new Map(Object.entries(modules).map(([name, { file }]) => [`/${file}`, name]));
  const files = new Set();
  const ahead = ['index.html'];
  for (const name of ahead) {
    const { file, src = name, css = [], assets = [], imports = [], dynamicImports = [] } = modules[name];
    if (files.has(`/${file}`) || isLeftOut(src)) continue;
    files.add(`/${file}`);
    ahead.push(...imports, ...dynamicImports);
    for (const path of [...css, ...assets].map((other) => `/${other}`)) {
      if (names.has(path)) ahead.push(names.get(path));
      else files.add(path);
    }
  }
  return files;
}

async function keepBuild() {
  const answer = await fetch(list, { cache: 'no-cache' });
  if (!answer.ok) throw new Error(`the list of files was answered with status ${answer.status}`);
  const text = await answer.text();
  const modules = JSON.parse(text);
  const name = `build-${await fingerprint(text)}`;
  const builds = await findBuilds();
  const others = builds.filter((other) => other !== name);
  if (await findKept(entrance, name)) {
    // The server may have gone back to an earlier build.
    return dropBuilds(builds.slice(builds.indexOf(name) + 1));
  }
  const fullToday = `full-${new Date().toISOString().slice(0, 10)}`;
  const full = (await caches.keys()).filter((other) => other.startsWith('full-'));
  if (full.includes(fullToday)) throw new Error('there was no room for it today');
  const before = await findWhole(others);
  const used = before ? await findUsed(before) : new Set();
  const wanted = filesOf(
    modules,
    (source) => isAmong(onlyOnline, source) || (isAmong(oncePeopleUseIt, source) && !used.has(source)),
  );
  const cache = await caches.open(name);
  const kept = new Set((await cache.keys()).map(({ url }) => new URL(url).pathname));
  const missing = [list, ...wanted, ...alongside].filter((path) => !kept.has(path));
  try {
    while (missing.length > 0) {
      if (!(await hasRoom())) throw new DOMException('The rest is for records.', 'QuotaExceededError');
      await Promise.all(missing.splice(0, stride).map((path) => keepFile(cache, path)));
    }
    await cache.add(new Request(entrance, { cache: 'no-store' }));
  } catch (error) {
    if (error.name !== 'QuotaExceededError') throw error;
    // The new build is worth more than the one before, and records are worth more than both.
    if (others.length > 0) {
      await dropBuilds(others);
      return keepBuild();
    }
    await dropBuilds([name, ...full]);
    await caches.open(fullToday);
    throw error;
  }
  await dropBuilds([...full, ...others.filter((other) => other !== before)]);
}

async function hasRoom() {
  const { quota, usage } = await navigator.storage.estimate();
  return quota - usage > roomForRecords;
}

/** A file whose name changes with its content may be here already, from the build before. */
async function keepFile(cache, path) {
  const known = path.startsWith('/assets/') && (await findKept(path));
  if (known) return cache.put(path, known);
  const answer = await fetch(path);
  if (!answer.ok) throw new Error(`${path} was answered with status ${answer.status}`);
  await cache.put(path, await packed(path, answer));
}

/** The sources of what people have used of those parts that a build keeps only then. */
async function findUsed(build) {
  const used = new Set();
  const modules = (await readList(build)) ?? {};
  for (const [name, { file, src = name }] of Object.entries(modules)) {
    if (isAmong(oncePeopleUseIt, src) && (await findKept(`/${file}`, build))) used.add(src);
  }
  return used;
}

// A tap on a notification goes to the open app, or opens it at the right place. What is put off disturbs nobody.
addEventListener('notificationclick', (event) => {
  event.notification.close();
  event.waitUntil(answerTap(event.notification.data, event.action === '' ? undefined : Number(event.action)));
});

async function answerTap(tapped, button) {
  const link = button === undefined ? tapped.link : tapped.buttons[button].link;
  const [page] = await clients.matchAll({ type: 'window' });
  if (page) {
    page.postMessage({ tapped, button });
    if (link) await page.focus();
  } else if (link) await clients.openWindow(`/?${new URLSearchParams({ link })}`);
  else {
    // The app takes it from there when it is next opened.
    const kept = await caches.open('put-off');
    const putOff = { notification: tapped, since: Date.now() };
    await kept.put(`/put-off/${encodeURIComponent(tapped.id)}`, new Response(JSON.stringify(putOff)));
  }
}

async function fingerprint(text) {
  const digest = await crypto.subtle.digest('SHA-256', new TextEncoder().encode(text));
  return Array.from(new Uint8Array(digest, 0, 8), (byte) => byte.toString(16).padStart(2, '0')).join('');
}
