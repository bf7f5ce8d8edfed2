/*
 * Runs the real sign-in flow against a stubbed `fetch` and checks what it leaves in the store. A
 * test fills `answers` by request path, calls the flow's functions as the page would, then reads
 * the flow state, the open registration and the signed-in user; `asked` keeps the order of the
 * requests. `submitMobile` comes first in each test, because the later calls take the number and
 * the kind of code from the state. A fresh store before each test keeps one sign-in from leaking
 * into the next.
 */
import { beforeEach, expect, test, vi } from 'vitest';
import { registrationProvider } from '#core/auth/index.ts';
import { textsIn } from '#core/model/language.ts';
import { errorMessageOf } from '#core/network/index.ts';
import { TokenStore, tokenStoreProvider } from '#core/network/token-store.ts';
import { biometric } from '#core/platform/biometric.ts';
import { loadKeyValueStore } from '#core/platform/key-value-store.ts';
import { phone } from '#core/platform/phone.ts';
import { appStore, override, startAppStore } from '#core/state/app-store.ts';
import { appEnvironmentProvider, buildEnvironment } from '#core/state/environment.ts';
import { kvStoreProvider } from '#core/state/preferences.ts';
import { signedInUserProvider } from '#core/state/session.ts';
import { authControllerProvider, resendCode, submitMobile, verifyCode } from './sign-in-flow.ts';

const mobile = '09120000000';
/**
 * The first name is the number itself, which the flow takes for no name. `manbaAshnaei` is absent,
 * so online this session leads to the registration questions.
 */
const session = { userId: 'u', firstName: mobile, mobile, token: 't' };
/**
 * Keyed by the path after `auth/`. `'silence'` stands for a request that gets no answer at all.
 */
let answers: Record<string, { status?: number; body?: unknown } | 'silence'>;
let asked: string[];
const flow = () => appStore().get(authControllerProvider);

beforeEach(() => {
  answers = {};
  asked = [];
  // Keeps the fingerprint offer out of these runs, where nobody could answer its sheet.
  biometric.isSupported = false;
  vi.stubGlobal('fetch', async (url: string) => {
    const path = url.replace('http://varnu.test/api/v1/auth/', '');
    asked.push(path);
    // A path without an entry answers 500, so a request the test did not plan for shows up as a
    // server error.
    const answer = answers[path] ?? { status: 500 };
    // `fetch` itself rejects with a TypeError when the network fails.
    if (answer === 'silence') throw new TypeError('fetch failed');
    const { status = 200, body = {} } = answer;
    // Strings go out as they are, which lets a case send HTML where JSON is expected.
    return new Response(typeof body === 'string' ? body : JSON.stringify(body), { status });
  });
  startAppStore([
    override(appEnvironmentProvider, buildEnvironment('http://varnu.test')),
    override(kvStoreProvider, loadKeyValueStore({ length: 0, setItem() {}, removeItem() {} } as unknown as Storage)),
    override(tokenStoreProvider, new TokenStore({ read: async () => undefined, write: async () => {} })),
  ]);
});

// The last two cases differ in the wait: a given 0 is kept for a new number, and only a missing
// `expiresIn` becomes 120. In the second case the 90 comes from the login code request, not from
// the check.
test.each([
  [{ exists: true, hasPassword: true }, { step: 'password' }],
  [{ exists: true }, { step: 'otp', scope: 'login', resendSeconds: 90 }],
  [
    { exists: false, expiresIn: 0 },
    { step: 'otp', scope: 'register', resendSeconds: 0 },
  ],
  [{}, { step: 'otp', scope: 'register', resendSeconds: 120 }],
])('the server knows of the number: %j', async (check, next) => {
  answers = {
    'mobile/check': { body: { data: check } },
    'login/mobile/request': { body: { data: { expiresIn: 90 } } },
  };
  await submitMobile(mobile);
  expect(flow()).toMatchObject({ ...next, busy: false, error: undefined });
});

test.each<[string, (typeof answers)[string], string]>([
  ['a wrong code', { status: 422, body: { message: 'That code is wrong.' } }, 'That code is wrong.'],
  ['a server that is down', 'silence', 'No internet connection. Please check your network.'],
  ['a broken server', { status: 502, body: '<html>' }, 'Server error. Please try again shortly.'],
  ['a page instead of an answer', { body: '<html>' }, 'Server error. Please try again shortly.'],
  ['an answer without a session', { body: { data: {} } }, 'An unknown error occurred.'],
])('%s leaves the step open with a clear sentence', async (_, answer, sentence) => {
  answers = { 'mobile/check': {}, 'register/mobile/verify': answer };
  await submitMobile(mobile);
  await verifyCode('111111');
  // The same failure again must count again. This call also proves that the first one released
  // `busy`, since otherwise it would return at once and the count would stay at 1.
  await verifyCode('111111');
  const { step, busy, errorCount, error } = flow();
  expect({ step, busy, errorCount }).toEqual({ step: 'otp', busy: false, errorCount: 2 });
  expect(errorMessageOf(textsIn.en, error!)).toBe(sentence);
});

test('a code that comes twice is verified once, and the new person is asked for a name', async () => {
  answers = { 'mobile/check': {}, 'register/mobile/verify': { body: { data: session } } };
  await submitMobile(mobile);
  await resendCode();
  // Both calls start before any answer is in. The first sets `busy` before it awaits, so the
  // second returns without a request.
  await Promise.all([verifyCode('111111'), verifyCode('111111')]);
  // The second check is the resend: a new number gets another code by being checked again.
  expect(asked).toEqual(['mobile/check', 'mobile/check', 'register/mobile/verify']);
  expect(appStore().get(registrationProvider)).toMatchObject({ needsName: true, needsSource: true, step: 'name' });
  expect(appStore().get(signedInUserProvider)?.userId).toBe('u');
});

test('a new account whose answer was lost gets a code that signs in', async () => {
  answers = { 'mobile/check': {}, 'register/mobile/verify': 'silence', 'login/mobile/request': {} };
  await submitMobile(mobile);
  await verifyCode('111111');
  // Answers are looked up at each request, so this changes what the resend hears. It finds the
  // account, switches the scope from register to login and asks for a login code.
  answers['mobile/check'] = { body: { data: { exists: true } } };
  expect(await resendCode()).toBe(true);
  answers['login/mobile/verify'] = { body: { data: session } };
  await verifyCode('222222');
  expect(asked.slice(-2)).toEqual(['login/mobile/request', 'login/mobile/verify']);
  expect(appStore().get(signedInUserProvider)?.userId).toBe('u');
});

// Two ways past the questions: the session already holds the answer, or the phone is offline. Both
// greet first and then sign in.
test.each([
  ['was asked before', { ...session, manbaAshnaei: 'friend' }, true],
  ['lost the network', session, false],
])('who %s is signed in without questions', async (_, answer, online) => {
  answers = { 'mobile/check': {}, 'register/mobile/verify': { body: { data: answer } } };
  await submitMobile(mobile);
  // Only `isOnline()` sees this; the stubbed `fetch` goes on answering.
  phone.online = online;
  await verifyCode('111111');
  // `phone` lives outside the store, so `beforeEach` would not reset it.
  phone.online = undefined;
  expect(appStore().get(registrationProvider)).toBeNull();
  expect(flow()).toMatchObject({ success: true, justRegistered: true, welcomeName: undefined });
  expect(appStore().get(signedInUserProvider)?.userId).toBe('u');
});
