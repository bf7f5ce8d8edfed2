// Signing in and out: by a one-time code, a password or a fingerprint, and the renewal of an expired token.
import type { FastifyRequest } from 'fastify';
import { asStringObjectMap, textOf } from '#core/model/json.ts';
import type { Database } from '../database.ts';
import { exactTexts } from '../exact-texts.ts';
import type { CodePurpose } from '../one-time-codes.ts';
import { hashPassword, requirePassword, wrongPassword } from '../passwords.ts';
import { addPerson, editPerson, findPerson, findPersonByMobile, type Person } from '../people.ts';
import { listRecords } from '../records.ts';
import { Refusal } from '../refusal.ts';
import type { Routes } from '../server.ts';
import type { Tokens } from '../sessions.ts';

/**
 * Accepts exactly eleven digits that start with 09. Forms such as 9123456789 or +989123456789 are
 * refused with 422 instead of being rewritten, so the later lookups and codes see one spelling for
 * each number.
 */
function readMobile(body: unknown): string {
  const mobile = textOf(asStringObjectMap(body).mobile);
  if (/^09\d{9}$/.test(mobile)) return mobile;
  throw new Refusal(422, (t) =>
    t(
      'شماره‌ی موبایل درست نیست. نمونه: ۰۹۱۲۳۴۵۶۷۸۹',
      'The mobile number is not valid. Example: 09123456789',
      'رقم الهاتف غير صحيح. مثال: 09123456789',
    ),
  );
}

/**
 * Builds the reply that sign-in and token renewal share. Of the password it tells only whether
 * there is one; the hash stays on the server. Empty columns become undefined and so drop out of
 * the JSON. An account of the kind 'cash' does not count for hasHesabBanki.
 */
function sessionOf(db: Database, person: Person, tokens: Tokens) {
  const accounts = listRecords(db, person.id, 'hesab-banki');
  return {
    userId: person.id,
    firstName: person.firstName,
    lastName: person.lastName ?? undefined,
    mobile: person.mobile,
    token: tokens.access,
    refreshToken: tokens.refresh,
    expration: tokens.expiresAt,
    hasPassword: person.password !== null,
    manbaAshnaei: person.source ?? undefined,
    hasData:
      db.sql
        .get`SELECT 1 FROM record WHERE owner = ${person.id} AND kind = 'transaction' AND deletedAt IS NULL LIMIT 1` !==
      undefined,
    hasHesabBanki: accounts.some(({ doc }) => doc.noe !== 'cash'),
  };
}

export const authRoutes: Routes = (app, { db, codes, fingerprints, guesses, network, sessions }) => {
  const sendCode = (mobile: string, purpose: CodePurpose) => {
    const { code, expiresIn } = codes.issue(mobile, purpose);
    // The code leaves by the network alone; the caller of the route learns just how long it lasts.
    network.sendCode(mobile, code);
    return { expiresIn };
  };
  const signIn = (person: Person, { ip, headers }: FastifyRequest) => {
    const tokens = sessions.start(person.id, { ip, userAgent: headers['user-agent'] ?? '' });
    return { data: sessionOf(db, person, tokens) };
  };
  const knownPerson = (mobile: string) => {
    const person = findPersonByMobile(db, mobile);
    if (!person) throw unknownNumber;
    return person;
  };

  app.post('/auth/mobile/check', ({ body }) => {
    const mobile = readMobile(body);
    const person = findPersonByMobile(db, mobile);
    if (person) return { data: { exists: true, hasPassword: person.password !== null } };
    // An unknown number gets its registration code at once, without a second request. A known one
    // gets none here, as it may sign in by password.
    return { data: { exists: false, hasPassword: false, ...sendCode(mobile, 'register') } };
  });

  app.post('/auth/register/mobile/verify', (request) => {
    const mobile = readMobile(request.body);
    // The lookup runs again when the code is redeemed, because the number may have been registered
    // since the check. Such a person is signed in and not added twice.
    return codes.redeem(mobile, 'register', exactTexts(request.body, 'code').code, () =>
      signIn(findPersonByMobile(db, mobile) ?? db.transaction(() => addPerson(db, mobile)), request),
    );
  });

  app.post('/auth/login/mobile/request', ({ body }) => ({
    data: sendCode(knownPerson(readMobile(body)).mobile, 'login'),
  }));

  app.post('/auth/login/mobile/verify', (request) => {
    // An unknown number is refused before its code is looked at. The callback looks the person up
    // again at the moment of redeeming.
    const { mobile } = knownPerson(readMobile(request.body));
    return codes.redeem(mobile, 'login', exactTexts(request.body, 'code').code, () =>
      signIn(knownPerson(mobile), request),
    );
  });

  app.post('/auth/login', async (request) => {
    const person = findPersonByMobile(db, readMobile(request.body));
    // Answers as for a wrong password, so this reply does not reveal that the number has no
    // account.
    if (!person) throw wrongPassword;
    // Must be awaited: without it a session would start before the password was compared.
    await requirePassword(guesses, person, exactTexts(request.body, 'password').password);
    return signIn(person, request);
  });

  app.post('/auth/forgot-password/mobile/request', ({ body }) => ({
    data: sendCode(knownPerson(readMobile(body)).mobile, 'password'),
  }));

  app.post('/auth/forgot-password/mobile/verify', ({ body }) => {
    // Checks without redeeming, because the finishing step needs the same code again.
    codes.check(readMobile(body), 'password', exactTexts(body, 'code').code);
    return { data: {} };
  });

  app.post('/auth/forgot-password/mobile/finish', async ({ body }) => {
    const { id, mobile } = knownPerson(readMobile(body));
    const { code, password } = exactTexts(body, 'code', 'password');
    // A wrong code is refused before the costly hashing. The hash has to be ready before redeem,
    // whose callback stores it synchronously, and redeem judges the code once more because time
    // passed during the await.
    codes.check(mobile, 'password', code);
    const hashed = await hashPassword(password);
    codes.redeem(mobile, 'password', code, () => editPerson(db, id, { password: hashed }));
    return { data: {} };
  });

  app.post('/auth/biometric/challenge', ({ body }) => ({
    data: fingerprints.challenge(exactTexts(body, 'credentialId').credentialId),
  }));

  app.post('/auth/biometric/verify', (request) => {
    const { credentialId, signature } = exactTexts(request.body, 'credentialId', 'signature');
    // The person follows from the credential that was verified; the request cannot name one.
    const person = findPerson(db, fingerprints.verify(credentialId, signature));
    if (!person) throw unknownNumber;
    return signIn(person, request);
  });

  app.post('/auth/oauth2/token/refresh', ({ body }) => {
    const renewed = sessions.renew(exactTexts(body, 'refreshToken').refreshToken);
    // A token that cannot be renewed and a person who no longer exists end in the same 401. On
    // success the renewed tokens are passed on, and no new session is started.
    const person = renewed && findPerson(db, renewed.personId);
    if (!person) {
      throw new Refusal(401, (t) => t('دوباره وارد شو.', 'Please sign in again.', 'سجّل الدخول مرة أخرى.'));
    }
    return { data: sessionOf(db, person, renewed.tokens) };
  });
};

/**
 * Defined below its users, which works because they read it when a request arrives, after the
 * module has loaded.
 */
const unknownNumber = new Refusal(422, (t) =>
  t('با این شماره حسابی نداریم.', 'There is no account with this number.', 'لا يوجد حساب بهذا الرقم.'),
);
