/*
 * Runs the client behind apiClientProvider against a scripted fetch and checks what goes out, what
 * comes back and what becomes of the tokens. A test sets `server`, which maps a recorded request
 * to an answer, asks through client(), and then looks at `sent`, `tokens` or
 * sessionRefusal.handle. This shared state and the store are set up afresh before each test. Time
 * is faked, so pauses and timeouts pass only when a test advances the timers, which outcome() does
 * for most requests. Tests about streams, files and slow bodies put their own fetch in place, and
 * `sent` records nothing there.
 */
import { afterEach, beforeEach, expect, test, vi } from 'vitest';
import { loadKeyValueStore } from '#core/platform/key-value-store.ts';
import { appStore, override, renewAppStore, startAppStore } from '#core/state/app-store.ts';
import { appEnvironmentProvider, buildEnvironment } from '#core/state/environment.ts';
import { kvStoreProvider } from '#core/state/preferences.ts';
import { SignedIn, sessionControllerProvider } from '#core/state/session.ts';
import { apiClientProvider, sessionRefusal } from './api-client.ts';
import { TokenStore, tokenStoreProvider } from './token-store.ts';

/**
 * A bare number is a status with an empty JSON object as its body, 'silence' makes fetch itself
 * reject, and an object without a status means 200. A string body goes out as it is, anything else
 * as JSON.
 */
type Answer = number | 'silence' | { status?: number; body?: unknown; headers?: Record<string, string> };
interface Sent {
  path: string;
  headers: Headers;
  body: unknown;
}

const refreshPath = '/auth/oauth2/token/refresh';
/**
 * What a renewal hands out. Its tokens differ from the 'old' and 'refresh-1' that every test
 * starts with, so an assertion can tell which pair is in use.
 */
const session = { userId: 'u', firstName: 'سارا', mobile: '09120000000', token: 'new', refreshToken: 'refresh-2' };

/**
 * Every request in the order it went out, repeats included, so its length counts the tries.
 */
let sent: Sent[];
let server: (request: Sent) => Answer;
let tokens: TokenStore;
/** What lies on the device. */
let kept: Record<string, string>;
const sentTo = (path: string) => sent.filter((request) => request.path === path);
/**
 * Looked up at each call, since the store is started only in beforeEach and some tests replace it
 * midway.
 */
const client = () => appStore().get(apiClientProvider);

beforeEach(() => {
  vi.useFakeTimers();
  sent = [];
  server = () => 200;
  // The object is shared by the whole module, so a new mock is needed for its count of calls to
  // start at zero.
  sessionRefusal.handle = vi.fn(async () => {});
  kept = {};
  // Reads look into `kept` at the moment of the call, so a test can assign it later and play
  // another tab. Writes are dropped: a renewal changes `tokens` but never `kept`.
  tokens = new TokenStore({ read: async (name) => kept[name], write: async () => {} });
  tokens.accessToken = 'old';
  tokens.refreshToken = 'refresh-1';
  vi.stubGlobal('fetch', async (url: string, init: RequestInit) => {
    const request = {
      path: url.replace('http://varnu.test/api/v1', ''),
      headers: new Headers(init.headers),
      body: init.body && JSON.parse(String(init.body)),
    };
    // Recorded before `server` is asked, so an answer may depend on the count: sent.length is 1
    // during the first request.
    sent.push(request);
    const answer = server(request);
    if (answer === 'silence') throw new TypeError('fetch failed');
    const { status = 200, body = {}, headers = {} } = typeof answer === 'number' ? { status: answer } : answer;
    return new Response(typeof body === 'string' ? body : JSON.stringify(body), { status, headers });
  });
  startAppStore([
    override(appEnvironmentProvider, buildEnvironment('http://varnu.test')),
    override(kvStoreProvider, loadKeyValueStore({ length: 0 } as Storage)),
    override(tokenStoreProvider, tokens),
  ]);
});
afterEach(() => {
  vi.useRealTimers();
  vi.unstubAllGlobals();
});

/**
 * Handlers are attached before the timers run, so a rejection in between does not count as
 * unhandled. A failure becomes the status of its response, such as 401, or its kind, such as
 * 'timeout', when there was no response.
 */
async function outcome(request: Promise<{ status: number }>) {
  const settled = request.then(
    (response) => response.status,
    (error) => error.response?.status ?? error.kind,
  );
  await vi.runAllTimersAsync();
  return settled;
}

const expired = ({ path, headers }: Sent): Answer => {
  if (path === refreshPath) return { body: { data: session } };
  return headers.get('authorization') === 'Bearer new' ? 200 : 401;
};

// Both requests go out with 'old' and get 401, yet one renewal is expected, and without an
// authorization header. The second try of '/b' must still carry its body.
test('requests that meet an expired token share one renewal and go out again', async () => {
  server = expired;
  const answers = await Promise.all([outcome(client().get('/a')), outcome(client().request('/b', { amount: '5' }))]);
  expect(answers).toEqual([200, 200]);
  expect(sentTo(refreshPath).map(({ headers, body }) => [headers.get('authorization'), body])).toEqual([
    [null, { refreshToken: 'refresh-1' }],
  ]);
  expect(sentTo('/b').at(-1)?.body).toEqual({ amount: '5' });
  expect(tokens.refreshToken).toBe('refresh-2');
});

// In the first row the device holds 'new', which the server accepts, so no renewal is sent and
// 'refresh-7' stays. In the second it holds 'older', which the server refuses like 'old', so one
// renewal follows and leaves 'refresh-2'.
test.each([
  ['is taken over', 'new', 0, 'refresh-7'],
  ['is renewed when it has expired since', 'older', 1, 'refresh-2'],
])('the token that another tab got meanwhile %s', async (_, accessToken, renewals, refreshToken) => {
  server = expired;
  appStore().set(sessionControllerProvider, SignedIn({ ...session, lastName: null, hasPassword: false }));
  kept = { 'auth.accessToken': accessToken, 'auth.refreshToken': 'refresh-7', 'auth.userId': session.userId };
  expect(await outcome(client().get('/a'))).toBe(200);
  expect(sentTo(refreshPath)).toHaveLength(renewals);
  expect(tokens.refreshToken).toBe(refreshToken);
});

test.each<[string, Answer, boolean]>([
  ['no answer', 'silence', false],
  ['an overloaded server', 503, false],
  ['too many requests', 429, false],
  ['a page of the network instead of the server', { body: '<html>Please log in</html>' }, false],
  ['a refusal', 401, true],
  ['an answer without a session', { body: { data: { token: 'x' } } }, true],
])('a renewal that meets %s ends the session only when that is a refusal', async (_, answer, ends) => {
  server = ({ path }) => (path === refreshPath ? answer : 401);
  expect(await outcome(client().get('/a'))).toBe(401);
  expect(sessionRefusal.handle).toHaveBeenCalledTimes(ends ? 1 : 0);
  // Holds in the rows that end the session too, because the mocked handler clears nothing.
  expect(tokens.refreshToken).toBe('refresh-1');
});

// The last column counts the sends: 4 is the first try and three repeats. Each request is wrapped
// in a function because the table is built while the file loads, before there is a store.
test.each<[string, () => Promise<{ status: number }>, Answer, number]>([
  ['reading after silence', () => client().get('/a'), 'silence', 4],
  ['a write after silence, which may have arrived', () => client().request('/a', {}), 'silence', 1],
  ['a write that the server recognises', () => client().request('/a', {}, {}, { repeatable: true }), 'silence', 4],
  ['a change under an id of its own', () => client().request('/a', {}, {}, { opId: 'o1' }), 'silence', 4],
  ['a write that was turned away', () => client().request('/transaction-category/move', {}), 429, 4],
  ['asking for a code too often', () => client().request('/auth/login/mobile/request', {}), 429, 1],
  ['what must go once', () => client().get('/a', {}, { skipRetry: true }), 'silence', 1],
  ['a broken server', () => client().get('/a'), 500, 1],
])('%s: sent as often as is safe', async (_, ask, answer, times) => {
  server = () => answer;
  await outcome(ask());
  expect(sent).toHaveLength(times);
});

test('a request that nobody waits for any more ends, also between two tries', async () => {
  const ended = new AbortController();
  server = () => 'silence';
  const asked = client().get('/a', {}, { signal: ended.signal });
  // Fetch rejects at once, so by now the client is in the pause before its next try. The timer of
  // that pause must be gone after the abort.
  await vi.advanceTimersByTimeAsync(100);
  ended.abort();
  await expect(asked).rejects.toMatchObject({ kind: 'cancelled' });
  expect(vi.getTimerCount()).toBe(0);
});

test('who gives up does not wait for a new token, and takes it from nobody else', async () => {
  server = expired;
  const ended = new AbortController();
  const [left, stays] = [
    outcome(client().request('/left', {}, {}, { signal: ended.signal, opId: 'o1' })),
    outcome(client().get('/stays')),
  ];
  vi.stubGlobal('navigator', {
    locks: {
      // Gives up at the moment when the renewal asks for its lock, then lets the work run. The
      // renewal must still finish for '/stays', while '/left' ends as cancelled.
      async request(_name: string, work: () => unknown) {
        ended.abort();
        return work();
      },
    },
  });
  expect(await Promise.all([left, stays])).toEqual(['cancelled', 200]);
});

/** An answer of which the server sends one piece after the other. */
function answerInPieces(pieces: readonly string[], end: 'closes' | 'breaks', type = 'text/event-stream') {
  const left = [...pieces];
  const cancelled = vi.fn();
  const body = new ReadableStream<Uint8Array>(
    {
      // With a highWaterMark of 0 this runs only when the reader asks for more. Nothing is fetched
      // ahead, so a reader that stops early leaves an open stream whose cancel can be observed.
      pull(rest) {
        const piece = left.shift();
        if (piece !== undefined) rest.enqueue(new TextEncoder().encode(piece));
        else if (end === 'closes') rest.close();
        else rest.error(new TypeError('terminated'));
      },
      cancel: cancelled,
    },
    { highWaterMark: 0 },
  );
  const fetch = vi.fn(async () => new Response(body, { headers: { 'content-type': type } }));
  vi.stubGlobal('fetch', fetch);
  return { fetch, cancelled };
}

/**
 * Cut at awkward places: the blank line that ends the first event comes with the second piece, and
 * the word of the second event is split between two pieces.
 */
const story = ['event: meta\ndata: {"id":1}\n', '\ndata: سل', 'ام\n\n', 'data: again\n\n'];

test('an answer in pieces is given as it comes; one that breaks off says so and is not asked for again', async () => {
  const heard: (string | undefined)[][] = [];
  const { fetch } = answerInPieces(story, 'breaks');
  const listening = (async () => {
    for await (const { event, data } of client().stream('/chat', {}, { opId: 'o1' })) heard.push([event, data]);
  })();
  await expect(listening).rejects.toMatchObject({ kind: 'connectionError' });
  expect(heard).toEqual([
    ['meta', '{"id":1}'],
    [undefined, 'سلام'],
    [undefined, 'again'],
  ]);
  // Holds although the request has an opId, which would allow repeats after silence: events
  // already heard would come twice.
  expect(fetch).toHaveBeenCalledTimes(1);
  answerInPieces(['<html>Please log in</html>'], 'closes', 'text/html');
  await expect(client().stream('/chat').next()).rejects.toMatchObject({ kind: 'badResponse' });
});

test('who has heard enough ends the request', async () => {
  const { fetch, cancelled } = answerInPieces(Array(50).fill('data: more\n\n'), 'closes');
  const events = client().stream('/chat');
  // The page would draw first if it left later.
  expect(fetch).toHaveBeenCalledOnce();
  // Leaving the loop calls the iterator's return(), and that has to reach the body as a cancel.
  for await (const _event of events) break;
  await vi.waitFor(() => expect(cancelled).toHaveBeenCalled());
  expect(vi.getTimerCount()).toBe(0);
});

test('a file is sent as it is, and its way may take longer than an answer', async () => {
  const sending = vi.fn(async (_url: string, { signal, body, headers }: RequestInit) => {
    // The answer takes a minute, and an abort by the client would reject it, so this passes only
    // if the time limit leaves room for a million bytes.
    await new Promise((resolve, reject) => {
      setTimeout(resolve, 60_000);
      signal!.addEventListener('abort', reject);
    });
    return Response.json({ type: new Headers(headers).get('content-type'), size: (body as Blob).size });
  });
  vi.stubGlobal('fetch', sending);
  const sent = client().request('/chunk/1', new Blob([new Uint8Array(1_000_000)]));
  await vi.runAllTimersAsync();
  expect((await sent).body).toEqual({ type: 'application/octet-stream', size: 1_000_000 });
});

// Both requests share `pieces`. The first gets one every 15 seconds and closes after 60; the
// second finds none left, so its body never delivers anything and never closes.
test('an answer may take long while it goes on arriving; a silent one ends', async () => {
  const pieces = ['{"da', 'ta":', '"whole"}'];
  const answer = (isComplete: boolean) =>
    new ReadableStream({
      async pull(rest) {
        const piece = pieces.shift();
        await new Promise((resolve) => setTimeout(resolve, 15_000));
        if (piece) rest.enqueue(new TextEncoder().encode(piece));
        else if (isComplete) rest.close();
        else await new Promise(() => {});
      },
    });
  vi.stubGlobal('fetch', async (_url: string, { signal }: RequestInit) => {
    const body = answer(pieces.length > 0);
    // Piping with the signal lets an abort break off the body, as with a real fetch; a bare
    // Response would not notice it.
    return new Response(body.pipeThrough(new TransformStream(), { signal: signal! }));
  });
  expect(await outcome(client().request('/long', {}))).toBe(200);
  expect(await outcome(client().request('/silent', {}))).toBe('timeout');
});

// Blanks around the number are ignored, so ' 7 ' means a pause of 7000 ms and then a second try.
// For 600 seconds the client does not wait at all and gives the 429 back at once.
test.each([
  [' 7 ', 200, 7000],
  ['600', 429, 0],
])('when the server asks for %s seconds the answer is %i after %i ms', async (seconds, answer, wait) => {
  const start = Date.now();
  server = () => (sent.length === 1 ? { status: 429, headers: { 'retry-after': seconds } } : 200);
  expect(await outcome(client().get('/a'))).toBe(answer);
  expect(Date.now() - start).toBe(wait);
});

test('a question asked while the store is being set up is answered', async () => {
  server = expired;
  let answer: Promise<unknown> | undefined;
  startAppStore([
    override(appEnvironmentProvider, buildEnvironment('http://varnu.test')),
    override(kvStoreProvider, loadKeyValueStore({ length: 0 } as Storage)),
    override(tokenStoreProvider, tokens),
    (store) => {
      // The token is still 'old' here, so the question also needs a renewal while the store is
      // being set up.
      answer ??= outcome(store.get(apiClientProvider).get('/profile'));
    },
  ]);
  expect(await answer).toBe(200);
});

test('after a sign-out nothing of the last person is answered or sent again', async () => {
  server = ({ path }) => {
    if (path === '/lost') return 'silence';
    // The store is replaced while '/a' is being answered and '/lost' waits for its next try. The
    // 200 must not reach the one who asked, and a third entry in `sent` would be a repeat of
    // '/lost'.
    renewAppStore();
    return 200;
  };
  const asked = [outcome(client().get('/lost')), outcome(client().get('/a'))];
  expect(await Promise.all(asked)).not.toContain(200);
  expect(sent).toHaveLength(2);
});

test('one call answers the settings that a start asks for, but never what was saved meanwhile', async () => {
  tokens.accessToken = 'new';
  // One section of each sort: a usable one, one that a write overtakes, and one that failed. Only
  // the first may answer its reader; the other two paths are asked on their own.
  const sections = { profile: { data: { id: 'u' } }, homeLayout: { data: 'before' }, onboarding: { error: 'broken' } };
  server = ({ path }) => (path === '/app/bootstrap' ? { body: { data: sections } } : { body: { data: `own ${path}` } });
  const ask = (path: string) =>
    client()
      .get(path)
      .then(({ body }) => (body as { data: unknown }).data);
  const answers = Promise.all([ask('/profile'), ask('/home-layout'), ask('/onboarding')]);
  // Goes out before the shared call has answered, so 'before' may be out of date by the time it
  // arrives.
  void client().request('/home-layout', { layout: 'after' });
  await vi.runAllTimersAsync();
  expect(await answers).toEqual([{ id: 'u' }, 'own /home-layout', 'own /onboarding']);
  // The shared answer serves a path once; a later read goes to the server itself.
  expect(await ask('/profile')).toBe('own /profile');
  expect(sentTo('/app/bootstrap')).toHaveLength(1);
});
