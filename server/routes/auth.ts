// Signing in and out: by a one-time code, a password or a fingerprint, and the renewal of an expired token.
import type { FastifyRequest } from 'fastify';
import { asStringObjectMap, textOf } from '#core/model/json.ts';
import type { Database } from '../database.ts';
import type { CodePurpose } from '../one-time-codes.ts';
import { hashPassword, isPassword } from '../passwords.ts';
import { addPerson, editPerson, findPerson, findPersonByMobile, type Person } from '../people.ts';
import { listRecords } from '../records.ts';
import { Refusal } from '../refusal.ts';
import type { Routes } from '../server.ts';
import type { Tokens } from '../sessions.ts';

/** The texts of the body with these names; what is missing or no text is empty. */
const textsOf = <N extends string>(body: unknown, ...names: N[]) => {
  const sent = asStringObjectMap(body);
  return Object.fromEntries(names.map((name) => [name, typeof sent[name] === 'string' ? sent[name] : ''])) as Record<
    N,
    string
  >;
};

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
    hasData: db.sql.get`SELECT 1 FROM record WHERE owner = ${person.id} AND kind = 'transaction' LIMIT 1` !== undefined,
    hasHesabBanki: accounts.some(({ doc }) => doc.noe !== 'cash'),
  };
}

export const authRoutes: Routes = (app, { db, codes, fingerprints, guesses, network, sessions }) => {
  const sendCode = (mobile: string, purpose: CodePurpose) => {
    const { code, expiresIn } = codes.issue(mobile, purpose);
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
    return { data: { exists: false, hasPassword: false, ...sendCode(mobile, 'register') } };
  });

  app.post('/auth/register/mobile/verify', (request) => {
    const mobile = readMobile(request.body);
    return codes.redeem(mobile, 'register', textsOf(request.body, 'code').code, () =>
      signIn(findPersonByMobile(db, mobile) ?? db.transaction(() => addPerson(db, mobile)), request),
    );
  });

  app.post('/auth/login/mobile/request', ({ body }) => ({
    data: sendCode(knownPerson(readMobile(body)).mobile, 'login'),
  }));

  app.post('/auth/login/mobile/verify', (request) => {
    const { mobile } = knownPerson(readMobile(request.body));
    return codes.redeem(mobile, 'login', textsOf(request.body, 'code').code, () =>
      signIn(knownPerson(mobile), request),
    );
  });

  app.post('/auth/login', async (request) => {
    const person = findPersonByMobile(db, readMobile(request.body));
    if (!person?.password) throw wrongPassword;
    guesses.check(person.mobile);
    if (!(await isPassword(textsOf(request.body, 'password').password, person.password))) {
      guesses.wrong(person.mobile);
      throw wrongPassword;
    }
    return signIn(person, request);
  });

  app.post('/auth/forgot-password/mobile/request', ({ body }) => ({
    data: sendCode(knownPerson(readMobile(body)).mobile, 'password'),
  }));

  app.post('/auth/forgot-password/mobile/verify', ({ body }) => {
    codes.check(readMobile(body), 'password', textsOf(body, 'code').code);
    return { data: {} };
  });

  app.post('/auth/forgot-password/mobile/finish', async ({ body }) => {
    const { id, mobile } = knownPerson(readMobile(body));
    const { code, password } = textsOf(body, 'code', 'password');
    codes.check(mobile, 'password', code);
    const hashed = await hashPassword(password);
    codes.redeem(mobile, 'password', code, () => editPerson(db, id, { password: hashed }));
    return { data: {} };
  });

  app.post('/auth/biometric/challenge', ({ body }) => ({
    data: fingerprints.challenge(textsOf(body, 'credentialId').credentialId),
  }));

  app.post('/auth/biometric/verify', (request) => {
    const { credentialId, signature } = textsOf(request.body, 'credentialId', 'signature');
    const person = findPerson(db, fingerprints.verify(credentialId, signature));
    if (!person) throw unknownNumber;
    return signIn(person, request);
  });

  app.post('/auth/oauth2/token/refresh', ({ body }) => {
    const renewed = sessions.renew(textsOf(body, 'refreshToken').refreshToken);
    const person = renewed && findPerson(db, renewed.personId);
    if (!person) {
      throw new Refusal(401, (t) => t('دوباره وارد شو.', 'Please sign in again.', 'سجّل الدخول مرة أخرى.'));
    }
    return { data: sessionOf(db, person, renewed.tokens) };
  });
};

/** What only a signed-in person can ask about their own account. */
export const accountRoutes: Routes = (app, { db, fingerprints, guesses, realtime, sessions }) => {
  const end = (sessionId: string) => {
    sessions.end(sessionId);
    realtime.hangUp(sessionId);
  };
  const readNewPassword = (body: unknown) => {
    const { password, confirmPassword } = textsOf(body, 'password', 'confirmPassword');
    if (password !== confirmPassword) throw unequalPasswords;
    return hashPassword(password);
  };

  app.post('/auth/logout', ({ sessionId }) => {
    end(sessionId);
    return { data: {} };
  });

  app.post('/auth/biometric/register', ({ person, body }) => {
    fingerprints.register(person.id, textsOf(body, 'credentialId', 'publicKey', 'deviceName', 'platform'));
    return { data: {} };
  });
  app.get('/auth/biometric/credentials', ({ person }) => ({ data: fingerprints.list(person.id) }));
  app.delete<{ Params: { id: string } }>('/auth/biometric/credentials/:id', ({ person, params }) => {
    fingerprints.remove(person.id, params.id);
    return { data: {} };
  });

  app.post('/profile/set-password', async ({ person, body }) => {
    if (person.password) throw hasPasswordAlready;
    editPerson(db, person.id, { password: await readNewPassword(body) });
    return { data: {} };
  });
  app.post('/profile/change-password', async ({ person, body }) => {
    guesses.check(person.mobile);
    const { currentPassword } = textsOf(body, 'currentPassword');
    if (!person.password || !(await isPassword(currentPassword, person.password))) {
      guesses.wrong(person.mobile);
      throw wrongPassword;
    }
    editPerson(db, person.id, { password: await readNewPassword(body) });
    return { data: {} };
  });

  app.get('/profile/sessions', ({ person, sessionId }) => ({
    data: sessions.list(person.id).map((session) => ({ ...session, isCurrent: session.id === sessionId })),
  }));
  app.delete('/profile/sessions/revoke-all', ({ person, sessionId }) => {
    for (const { id } of sessions.list(person.id)) if (id !== sessionId) end(id as string);
    return { data: {} };
  });
};

const unknownNumber = new Refusal(422, (t) =>
  t('با این شماره حسابی نداریم.', 'There is no account with this number.', 'لا يوجد حساب بهذا الرقم.'),
);
const wrongPassword = new Refusal(422, (t) => t('رمز درست نیست.', 'The password is wrong.', 'كلمة المرور غير صحيحة.'));
const unequalPasswords = new Refusal(422, (t) =>
  t('رمز و تکرار آن یکی نیستند.', 'The two passwords are not the same.', 'كلمتا المرور غير متطابقتين.'),
);
const hasPasswordAlready = new Refusal(422, (t) =>
  t(
    'حسابت رمز دارد. آن را از بخش امنیت عوض کن.',
    'Your account has a password. Change it under security.',
    'لحسابك كلمة مرور. غيّرها من قسم الأمان.',
  ),
);
