/*
 * Plays clients against the sign-in and security routes over HTTP, reading the codes from the
 * server's network where a person would read them from a phone. The tests share one server, and
 * with it the people, sessions and counted guesses, so each test keeps to mobile numbers of its
 * own. Only the test of the limit on codes builds a separate app, because it lifts the limits.
 * Waiting is played by moving the clock, which is put back after each test.
 */
import { generateKeyPairSync, sign } from 'node:crypto';
import { afterAll, afterEach, beforeAll, expect, test, vi } from 'vitest';
import { buildApp } from '#server/app.ts';
import { startServer } from '#server/testing.ts';

let world: Awaited<ReturnType<typeof startServer>>;
beforeAll(async () => {
  world = await startServer();
});
afterAll(() => world.app.close());
afterEach(() => vi.useRealTimers());

/**
 * Fakes Date alone, so real timers and pending requests go on working. The clock then stands still
 * at the new time: later(2) puts it 120,000 milliseconds ahead.
 */
const later = (minutes: number) => vi.useFakeTimers({ toFake: ['Date'], now: Date.now() + minutes * 60_000 });
const english = { lang: 'en' };

test('a code works once, for its own number and purpose, and for two minutes', async () => {
  const mobile = '09121110011';
  // Left out, the number and scope are those the code was made for, so each call below shows what
  // it changes.
  const verify = (code: string | undefined, number = mobile, scope = 'register') =>
    world.call(`/auth/${scope}/mobile/verify`, { mobile: number, code }, english);
  expect((await world.call('/auth/mobile/check', { mobile })).data).toMatchObject({ exists: false, expiresIn: 120 });
  const code = world.server.network.lastCode(mobile)!;
  expect(code).toMatch(/^\d{6}$/);

  expect(await verify('000000')).toMatchObject({ status: 422, message: expect.stringContaining('wrong') });
  // A failed attempt does not use the code up: the same code still registers the number two lines
  // below.
  expect((await verify(code, '09121110012')).status).toBe(422);
  expect((await verify(code, mobile, 'login')).status).toBe(422);
  expect((await verify(code)).data).toMatchObject({ mobile, hasPassword: false, refreshToken: expect.any(String) });
  expect(await verify(code)).toMatchObject({ status: 422, message: expect.stringContaining('no longer valid') });

  // The number has an account by now, so a login code can be asked for.
  await world.call('/auth/login/mobile/request', { mobile });
  const late = world.server.network.lastCode(mobile);
  // 120 seconds on, which is the expiresIn that the first answer gave for a code.
  later(2);
  expect((await verify(late, mobile, 'login')).message).toContain('no longer valid');
});

test('ten wrong guesses keep the guesser out for ten minutes, and nobody else', async () => {
  const mobile = '09121110013';
  // Sent with inject because the answer's set-cookie header is needed.
  const asked = await world.app.inject({ method: 'POST', url: '/api/v1/auth/mobile/check', payload: { mobile } });
  // Keeps the part before the first semicolon, the name and value, and drops attributes that a
  // client does not send back.
  const owner = { cookie: String(asked.headers['set-cookie']).split(';')[0]! };
  const verify = async (code?: string, headers = {}) =>
    (await world.call('/auth/register/mobile/verify', { mobile, code }, headers)).status;
  // Each guess brings a different made-up cookie, and still all ten are counted for one guesser.
  for (let guess = 0; guess < 10; guess++) await verify('000000', { cookie: `varnu-visitor=invented${guess}` });
  // A function, because the last code is a new one after the second request below.
  const code = () => world.server.network.lastCode(mobile);
  // The code is right, but a caller without the cookie counts as the guesser and is kept out.
  expect(await verify(code())).toBe(429);
  // The cookie from the first answer sets the owner apart, so the guesses of others do not count
  // against them.
  expect(await verify(code(), owner)).toBe(200);
  later(10);
  // The owner has registered with the first code, so the second try needs a new one, this time for
  // login.
  await world.call('/auth/login/mobile/request', { mobile });
  expect((await world.call('/auth/login/mobile/verify', { mobile, code: code() })).status).toBe(200);
});

test('a hundred wrong guesses end a code, from wherever they come', async () => {
  const mobile = '09121110019';
  await world.call('/auth/mobile/check', { mobile });
  // Uses inject to choose the address that a guess comes from.
  const verify = (remoteAddress: string, code = '000000') =>
    world.app.inject({
      method: 'POST',
      url: '/api/v1/auth/register/mobile/verify',
      payload: { mobile, code },
      remoteAddress,
    });
  // Spreads the guesses over ten addresses, ten from each: guess 37 comes from the one ending in
  // 7. None goes over the ten guesses that a single guesser has, so all hundred reach the code.
  for (let guess = 0; guess < 100; guess++) await verify(`10.0.0.${guess % 10}`);
  // The right code from an address that has not guessed yet. A 422 and not a 429 shows that the
  // code has ended, not that the caller is kept out.
  expect((await verify('10.0.0.99', world.server.network.lastCode(mobile))).statusCode).toBe(422);
});

test('a number gets ten codes in ten minutes, unless the limit is lifted', async () => {
  // An app of its own, so that lifting the limits does not reach the other tests.
  const { app, server } = await buildApp();
  const ask = async () =>
    (await app.inject({ method: 'POST', url: '/api/v1/auth/mobile/check', payload: { mobile: '09121110020' } }))
      .statusCode;
  const statuses = [];
  // The number has no account, so each check sends a code: ten go out and the eleventh is refused.
  for (let message = 0; message < 11; message++) statuses.push(await ask());
  expect(statuses).toEqual([...Array(10).fill(200), 429]);
  await app.inject({ method: 'POST', url: '/__local/lift-limits' });
  // The request is awaited first, as the array is filled from left to right; only then is the last
  // code read.
  expect([await ask(), server.network.lastCode('09121110020')]).toEqual([200, expect.any(String)]);
  await app.close();
});

test('a session survives a lost answer to its renewal, and ends when a used token comes back', async () => {
  const session = await world.register('09121110014');
  const renew = (refreshToken: string) => world.call('/auth/oauth2/token/refresh', { refreshToken });
  const profile = (token: string) => world.call('/profile', undefined, { authorization: `Bearer ${token}` });
  // An hour and a minute on, the access token has expired while the refresh token still works.
  later(61);
  expect((await profile(session.token)).status).toBe(401);
  // The answer is dropped as if it had been lost, so the client comes again with the same refresh
  // token.
  await renew(session.refreshToken);
  const { data: renewed } = await renew(session.refreshToken);
  expect((await profile(renewed.token)).data).toMatchObject({ id: session.userId });
  // Using the renewed token shows that its answer arrived. From here on the first refresh token
  // counts as used.
  const { data: next } = await renew(renewed.refreshToken);

  expect((await renew(session.refreshToken)).status).toBe(401);
  // The old token is not merely refused: its return ends the session, so even the newest access
  // token stops working.
  expect((await profile(next.token)).status).toBe(401);
});

test('without a session nothing is told or taken', async () => {
  for (const [path, body] of [['/profile'], ['/sync/push', { ops: [] }], ['/transaction']] as const) {
    expect((await world.call(path, body)).status).toBe(401);
  }
  const { token } = await world.register('09121110015');
  const headers = { authorization: `Bearer ${token}` };
  expect((await world.call('/auth/logout', {}, headers)).status).toBe(200);
  // The same token that worked for the logout is refused as soon as its session has ended.
  expect((await world.call('/profile', undefined, headers)).status).toBe(401);
});

test('a password is set once, changed with the present one, and renewed with a code, which ends the other sessions', async () => {
  const mobile = '09121110016';
  const device = await world.device(mobile);
  const login = (password: string) => world.call('/auth/login', { mobile, password }, english);
  const twice = (password: string) => ({ password, confirmPassword: password });
  // No password has been set yet, so there is nothing to sign in with.
  expect((await login('')).status).toBe(422);
  expect((await device.send('/profile/set-password', twice('weak'))).message).toContain('at least 8');
  await device.send('/profile/set-password', twice('Bread&Salt1'));
  // The new password is good enough in itself; it is refused because the account already has one.
  expect((await device.send('/profile/set-password', twice('Other&Salt1'))).status).toBe(422);
  // Only the case of the first letter differs.
  expect((await login('bread&Salt1')).message).toContain('wrong');
  expect((await login('Bread&Salt1')).data).toMatchObject({ mobile, hasPassword: true });

  // The new password is the same each time, so only the present one decides the outcome.
  const change = (currentPassword: string) =>
    device.send('/profile/change-password', { currentPassword, ...twice('Honey&Tea22') });
  expect((await change('Bread&Salt2')).status).toBe(422);
  expect((await change('Bread&Salt1')).status).toBe(200);

  await world.call('/auth/forgot-password/mobile/request', { mobile });
  const code = world.server.network.lastCode(mobile);
  const finish = (password: string, headers = {}) =>
    world.call('/auth/forgot-password/mobile/finish', { mobile, code, password }, headers);
  // Verifying leaves the code usable for the finishing request.
  expect((await world.call('/auth/forgot-password/mobile/verify', { mobile, code })).status).toBe(200);
  // Ten minutes on, the code still renews the password, so one for this purpose lasts longer than
  // the two minutes of a login code.
  later(10);
  // The refusal of a weak password must not cost the code, which is used again below.
  expect((await finish('weak')).status).toBe(422);
  const { token } = (await login('Honey&Tea22')).data;
  // Finishes from a signed-in session, to show that this one stays while the first device is
  // signed out.
  expect((await finish('Plum&Cheese3', { authorization: `Bearer ${token}` })).status).toBe(200);
  expect((await device.send('/profile')).status).toBe(401);
  expect((await world.call('/profile', undefined, { authorization: `Bearer ${token}` })).status).toBe(200);
  // Nobody saw the answer.
  expect((await finish('Plum&Cheese3')).status).toBe(200);
  // The same code with another password is no repeat: it is refused, and the password set before
  // stays, as the last line shows.
  expect((await finish('Plum&Cheese4')).status).toBe(422);
  expect((await login('Honey&Tea22')).status).toBe(422);
  expect((await login('Plum&Cheese3')).status).toBe(200);
});

test('many guesses at a password sent at once are counted like one after the other', async () => {
  const mobile = '09121110018';
  const password = 'Bread&Salt1';
  const device = await world.device(mobile);
  await device.send('/profile/set-password', { password, confirmPassword: password });
  const login = async (guess: string) => (await world.call('/auth/login', { mobile, password: guess })).status;
  expect(await login(password)).toBe(200);
  // All fifteen are under way before the first is answered. If a guess were counted only after its
  // slow comparison, all of them would get through.
  const answers = await Promise.all(Array.from({ length: 15 }, () => login('wrong')));
  // Ten guesses are compared and found wrong; the other five are turned away without being
  // compared.
  expect(answers.filter((status) => status === 422)).toHaveLength(10);
  // Even the right password has to wait now, although it worked before the guesses.
  expect(await login(password)).toBe(429);
});

test('a fingerprint signs in only with the registered key and a fresh challenge', async () => {
  const device = await world.device('09121110017');
  const keys = generateKeyPairSync('ec', { namedCurve: 'P-256' });
  // The public key travels as SPKI in DER form, written as base64url.
  const publicKey = keys.publicKey.export({ type: 'spki', format: 'der' }).toString('base64url');
  const credentialId = 'phone-1';
  const registration = { credentialId, publicKey, algorithm: 'ES256', deviceName: 'Phone', platform: 'android' };
  // A text that is not a key is refused at registration, not only at the first sign-in.
  expect((await device.send('/auth/biometric/register', { ...registration, publicKey: 'AAAA' })).status).toBe(422);
  expect((await device.send('/auth/biometric/register', registration)).status).toBe(200);

  const { privateKey: strange } = generateKeyPairSync('ec', { namedCurve: 'P-256' });
  const verify = async (nonce: string, key = keys.privateKey) => {
    // Node signs with ECDSA in DER form unless told otherwise; ieee-p1363 gives the two numbers
    // one after the other at a fixed length.
    const signature = sign('sha256', Buffer.from(nonce), { key, dsaEncoding: 'ieee-p1363' }).toString('base64url');
    // The nonce is not sent along: the server has to remember which challenge it gave to this
    // credential.
    return world.call('/auth/biometric/verify', { credentialId, signature });
  };
  const challenge = async () => (await world.call('/auth/biometric/challenge', { credentialId })).data.nonce;
  const nonce = await challenge();
  expect((await verify(nonce)).data).toMatchObject({ mobile: '09121110017' });
  // The signature is made with the right key, but its challenge has been used.
  expect((await verify(nonce)).status).toBe(422);
  // Here the challenge is fresh, so the foreign key is the only reason for the refusal.
  expect((await verify(await challenge(), strange)).status).toBe(422);

  const { data: credentials } = await device.send('/auth/biometric/credentials');
  expect(credentials).toMatchObject([{ credentialId, deviceName: 'Phone', lastUsedAt: expect.any(String) }]);
});

test('a device that the account has not seen is told of everywhere, but not its next version', async () => {
  const mobile = '09121110029';
  const signIn = async (browser: string) => {
    await world.call('/auth/login/mobile/request', { mobile });
    const code = world.server.network.lastCode(mobile);
    await world.call('/auth/login/mobile/verify', { mobile, code }, { 'user-agent': browser });
  };
  const { send } = await world.device(mobile);
  const windows = (version: number) => `Mozilla/5.0 (Windows NT 10.0; Win64; x64) Firefox/${version}.0`;
  // The first sign-in from this browser is told of. The next differs only in its version and is
  // not, while the one on Android is: three sign-ins, two events.
  await signIn(windows(140));
  await signIn(windows(141));
  await signIn('Mozilla/5.0 (Linux; Android 14) Chrome/140.0.0.0 Mobile Safari/537.36');
  const { data } = (await send('/notification')).data;
  // Takes the name of the device out of the curly quotes in the message.
  const events = data.map(({ event, message }: { event: string; message: string }) => [
    event,
    /“(.+)”/.exec(message)?.[1],
  ]);
  expect(events).toContainEqual(['security.login', 'Chrome · Android']);
  expect(events).toHaveLength(2);
});
