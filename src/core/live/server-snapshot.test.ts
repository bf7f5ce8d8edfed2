/*
 * Runs one snapshot atom in a real store, with a clock that stands still and answers that the
 * tests give by hand. Each question leaves its resolver in the shared `answers`, so the length of
 * that array counts the questions and an index picks the one to answer. Subscribing mounts the
 * atom, which is what makes it look at the age of its copy. The clock stands at 100 hours and an
 * answer stays fresh for six, so a copy stamped 90 is too old and one stamped 95 is within the
 * limit.
 */
import { atom } from 'jotai';
import { afterEach, beforeEach, expect, test, vi } from 'vitest';
import { type ApiResult, realtimeClientProvider, type TokenStore, tokenStoreProvider } from '#core/network/index.ts';
import { loadKeyValueStore } from '#core/platform/key-value-store.ts';
import { phone } from '#core/platform/phone.ts';
import { appStore, renewAppStore } from '#core/state/app-store.ts';
import { appEnvironmentProvider, buildEnvironment } from '#core/state/environment.ts';
import { kvStoreProvider } from '#core/state/preferences.ts';
import { SignedIn, SignedOut, sessionControllerProvider } from '#core/state/session.ts';
import { serverSnapshot } from './server-snapshot.ts';

const hour = 3_600_000;
const answers: ((answer: ApiResult<string>) => void)[] = [];
/**
 * A timer runs after the promise callbacks already waiting, so what follows an answer, up to
 * holding and writing it, is through before the expectations.
 */
const settle = () => new Promise((resolve) => setTimeout(resolve));

/** Whatever the server computes the answer from. */
const basis = atom(0);

function open(stored?: string) {
  const kept = new Map(stored ? [['varnu.kvcopy', JSON.stringify(stored)]] : []);
  const preferences = loadKeyValueStore({
    length: kept.size,
    key: (index: number) => [...kept.keys()][index] ?? null,
    getItem: (key: string) => kept.get(key) ?? null,
    setItem: (key: string, value: string) => kept.set(key, value),
  } as unknown as Storage);
  // The atom subscribes to session, day and basis through `appStore()` when it mounts, so the test
  // has to use that same store; in a separate one it would miss those changes.
  renewAppStore();
  const store = appStore();
  store.set(kvStoreProvider, preferences);
  store.set(appEnvironmentProvider, buildEnvironment('http://localhost'));
  store.set(tokenStoreProvider, {} as TokenStore);
  // Without a signed-in user, a request to renew returns before it reaches `load`.
  store.set(sessionControllerProvider, SignedIn({ userId: 'sara' } as never));
  const provider = serverSnapshot<string>({
    copy: {
      read(from) {
        // The copy is text such as "old@324000000", the value and then its time in milliseconds,
        // here 90 hours.
        const [value, at] = from.getString('copy')?.split('@') ?? [];
        return value ? { value, at: Number(at) } : undefined;
      },
      write: (to, value, at) => to.setString('copy', `${value}@${at}`),
    },
    // Stays pending until a test calls the resolver, which lets questions overlap in a chosen
    // order.
    load: () => new Promise((resolve) => answers.push(resolve)),
    freshFor: 6 * hour,
    table: 'building',
    basis,
  });
  return { store, provider, preferences, value: () => store.get(provider).value };
}

beforeEach(() => {
  answers.length = 0;
  phone.now = 100 * hour;
});
afterEach(() => {
  phone.now = undefined;
});

test('an old copy is shown at once, then replaced and kept', async () => {
  const { store, provider, preferences, value } = open(`old@${90 * hour}`);
  store.sub(provider, () => {});
  expect(value()).toBe('old');
  answers[0]?.({ ok: true, value: 'new' });
  await settle();
  expect(value()).toBe('new');
  expect(preferences.getString('copy')).toBe(`new@${100 * hour}`);
});

test('a fresh copy asks nothing until it is told to', async () => {
  const { store, provider } = open(`fresh@${95 * hour}`);
  store.sub(provider, () => {});
  expect(answers).toHaveLength(0);
  void store.set(provider, 'now');
  // The second call finds a question under way and only queues a follow-up behind it, so one
  // question has gone out so far.
  void store.set(provider, 'now');
  expect(answers).toHaveLength(1);
});

test('an answer that was asked for before the news is followed by one more, however often there was news', async () => {
  const { store, provider, value } = open();
  store.sub(provider, () => {});
  // Mounting has already asked once. Both calls come during that question and share a single
  // follow-up, hence two questions in the end and not three.
  const told = Promise.all([store.set(provider, 'now'), store.set(provider, 'now')]);
  answers[0]!({ ok: true, value: 'before' });
  await settle();
  expect(answers).toHaveLength(2);
  answers[1]!({ ok: true, value: 'after' });
  await told;
  expect([value(), answers.length]).toEqual(['after', 2]);
});

test('a page that stays open asks again when the person comes back to it after a while', () => {
  const { store, provider } = open(`fresh@${95 * hour}`);
  const close = store.sub(provider, () => {});
  phone.resume();
  expect(answers).toHaveLength(0);
  // The copy is now seven hours old. Assigning the clock alone tells nobody; `resume` makes the
  // mounted atom look again.
  phone.now = 102 * hour;
  phone.resume();
  expect(answers).toHaveLength(1);
  close();
  phone.resume();
  expect(answers).toHaveLength(1);
});

test('a page that stays open over midnight asks again, however young its answer is', async () => {
  phone.now = Date.parse('2027-03-20T23:59');
  const { store, provider, value } = open(`yesterday@${phone.now}`);
  store.sub(provider, () => {});
  expect(answers).toHaveLength(0);
  phone.setNow(Date.parse('2027-03-21T00:01'));
  // Answers however many questions the new day raised, since their number is not the point here.
  for (const answer of answers) answer({ ok: true, value: 'today' });
  await settle();
  expect(value()).toBe('today');
});

test('what changed while the live line was cut is asked for once it is back', () => {
  const { store, provider } = open(`young@${99 * hour}`);
  store.sub(provider, () => {});
  const { statusChanges } = store.get(realtimeClientProvider);
  statusChanges.send('connected');
  // A first connection is no return, so nothing was missed. Only a connection after a cut asks,
  // and it does so although the copy is just one hour old.
  expect(answers).toHaveLength(0);
  for (const status of ['disconnected', 'connecting', 'connected'] as const) statusChanges.send(status);
  expect(answers).toHaveLength(1);
});

test('a copy from the time of a clock that ran ahead is renewed', () => {
  // The stamp lies 8900 hours ahead. Age is compared without its sign, so this is as far outside
  // the six hours as a stamp equally long past.
  const { store, provider } = open(`old@${9000 * hour}`);
  store.sub(provider, () => {});
  expect(answers).toHaveLength(1);
});

test('nothing is asked while nobody is signed in, and at once when somebody is', () => {
  const { store, provider } = open();
  store.set(sessionControllerProvider, SignedOut);
  store.sub(provider, () => {});
  expect(answers).toHaveLength(0);
  store.set(sessionControllerProvider, SignedIn({ userId: 'sara' } as never));
  expect(answers).toHaveLength(1);
});

test('an answer is asked for anew when what it is computed from has changed', () => {
  const { store, provider } = open(`fresh@${95 * hour}`);
  store.sub(provider, () => {});
  store.set(basis, 1);
  expect(answers).toHaveLength(1);
});

test('an answer that became outdated while no screen showed it is asked for anew, however young it is', async () => {
  const { store, provider } = open();
  const close = store.sub(provider, () => {});
  answers[0]!({ ok: true, value: 'before' });
  await settle();
  close();
  // Mounts and leaves at once: the answer is young and its basis is still 0, so no question is
  // added.
  store.sub(provider, () => {})();
  expect(answers).toHaveLength(1);
  // With nothing mounted, no subscription hears this. The next mount notices it by comparing the
  // basis of the last question, 0, with the present 1.
  store.set(basis, 1);
  store.sub(provider, () => {});
  expect(answers).toHaveLength(2);
});

test('what the person changed meanwhile is not overwritten by the answer to an earlier question', async () => {
  const { store, provider, value } = open();
  store.sub(provider, () => {});
  // A change by hand raises the counter that the pending question remembered, so its answer is
  // dropped on arrival.
  await store.set(provider, { value: 'mine' });
  answers[0]?.({ ok: true, value: 'theirs' });
  await settle();
  expect(value()).toBe('mine');
});

test('a failure shows only while there is nothing else, and the next screen asks again', async () => {
  const failure: ApiResult<string> = { ok: false, error: { kind: 'network' } };
  const empty = open();
  const close = empty.store.sub(empty.provider, () => {});
  answers[0]?.(failure);
  await settle();
  expect(empty.store.get(empty.provider).error).toEqual({ kind: 'network' });
  close();
  // A failure is held without a usable age, so the next mount cannot take it for a fresh answer.
  empty.store.sub(empty.provider, () => {});
  expect(answers).toHaveLength(2);

  const filled = open(`old@${90 * hour}`);
  filled.store.sub(filled.provider, () => {});
  // `open` does not empty `answers`; the two questions of the first store come before this one.
  answers[2]?.(failure);
  await settle();
  expect(filled.store.get(filled.provider)).toEqual({ value: 'old', error: undefined });
});

test('a server that stays silent is told of after a while, and its late answer still counts', async () => {
  vi.useFakeTimers();
  const { store, provider, value } = open();
  store.sub(provider, () => {});
  // The limit for silence falls between 11 and 13 seconds: no error yet here, one after the next
  // step.
  await vi.advanceTimersByTimeAsync(11_000);
  expect(store.get(provider)).toMatchObject({ value: undefined, error: undefined });
  await vi.advanceTimersByTimeAsync(2000);
  expect(store.get(provider).error).toEqual({ kind: 'network' });

  // "Retry" does not wait for the end of the first question.
  void store.set(provider, 'now');
  // Giving up has ended the wait, though not the first request, so the retry asks directly and
  // clears the error meanwhile.
  expect([store.get(provider).error, answers.length]).toEqual([undefined, 2]);
  // No newer question has been answered and nothing was changed by hand, so the first answer is
  // still accepted.
  answers[0]!({ ok: true, value: 'late' });
  // `settle` would hang here, because its timer is a fake one too.
  await vi.advanceTimersByTimeAsync(0);
  expect(value()).toBe('late');
  vi.useRealTimers();
});
