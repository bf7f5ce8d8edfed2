// Keeps the built app on the phone, so that it opens without a network. Each build has a cache of its own, named after
// its list of files; the one before it stays for pages that are still open from it.
const filesAddress = '/files.json';
const entrance = '/';
const alongside = ['/icon.svg', '/icon-192.png', '/manifest.webmanifest'];
const notKept = /^\/(?:api|ws|__local|download)(?:\/|$)/;
const patienceMs = 3000;
/** So many files are fetched at once. */
const stride = 24;
let keeping;

addEventListener('install', () => skipWaiting());
// The app asks at each start, on return and with each new network. What is here already is not fetched again, so a
// build that came only in part becomes whole in the end.
addEventListener('message', (event) => {
  keeping ??= keepBuild()
    // Until then the open pages ask the network themselves, and wait for nothing that is being fetched here.
    .then(() => clients.claim())
    .catch((error) => console.warn('The app will not open offline yet.', error))
    .finally(() => {
      keeping = undefined;
    });
  event.waitUntil(keeping);
});

addEventListener('fetch', (event) => {
  const { request } = event;
  const url = new URL(request.url);
  if (request.method !== 'GET' || url.origin !== location.origin || notKept.test(url.pathname)) return;
  event.respondWith(request.mode === 'navigate' ? openPage(request) : loadFile(request));
});

/** A network that is there but silent, or a server in trouble, keeps nobody out of an app that is on the phone. */
async function openPage(request) {
  const answer = fetch(request);
  const patience = new Promise((resolve) => setTimeout(resolve, patienceMs));
  const page = await Promise.race([answer, patience]).catch(() => {});
  return page?.status < 500 ? page : ((await findKeptPage()) ?? answer);
}

async function findKeptPage() {
  for (const name of (await caches.keys()).reverse()) {
    const page = await (await caches.open(name)).match(entrance);
    if (page) return page;
  }
}

const loadFile = async (request) => (await caches.match(request, { ignoreVary: true })) ?? fetch(request);

async function keepBuild() {
  const answer = await fetch(filesAddress, { cache: 'no-store' });
  if (!answer.ok) throw new Error(`the list of files was answered with status ${answer.status}`);
  const list = await answer.text();
  const files = Object.values(JSON.parse(list)).flatMap(({ file, css = [], assets = [] }) => [file, ...css, ...assets]);
  const name = `build-${await fingerprint(list)}`;
  const cache = await caches.open(name);
  if (await cache.match(entrance)) return;
  const kept = new Set((await cache.keys()).map(({ url }) => new URL(url).pathname));
  const wanted = new Set([...files.map((file) => `/${file}`), ...alongside]);
  const missing = [...wanted].filter((path) => !kept.has(path));
  while (missing.length > 0) await cache.addAll(missing.splice(0, stride));
  // The page that leads to them comes last: with it the build is whole.
  await cache.add(new Request(entrance, { cache: 'no-store' }));
  const old = (await caches.keys()).filter((key) => key.startsWith('build-') && key !== name).slice(0, -1);
  await Promise.all(old.map((key) => caches.delete(key)));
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
