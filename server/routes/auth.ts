// Signing in and out: by a one-time code, by password, and the renewal of an expired token.
import { asStringObjectMap, textOf } from '#core/model/json.ts';
import type { Database } from '../database.ts';
import type { CodePurpose } from '../one-time-codes.ts';
import { addPerson, findPerson, findPersonByMobile, type Person } from '../people.ts';
import { listRecords } from '../records.ts';
import { Refusal } from '../refusal.ts';
import type { Routes } from '../server.ts';
import type { Tokens } from '../sessions.ts';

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

const readCode = (body: unknown) => textOf(asStringObjectMap(body).code);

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

export const authRoutes: Routes = (app, { db, codes, network, sessions }) => {
  const sendCode = (mobile: string, purpose: CodePurpose) => {
    const { code, expiresIn } = codes.issue(mobile, purpose);
    network.sendCode(mobile, code);
    return { expiresIn };
  };
  const signIn = (person: Person) => ({ data: sessionOf(db, person, sessions.start(person.id)) });

  app.post('/auth/mobile/check', ({ body }) => {
    const mobile = readMobile(body);
    const person = findPersonByMobile(db, mobile);
    if (person) return { data: { exists: true, hasPassword: person.password !== null } };
    return { data: { exists: false, hasPassword: false, ...sendCode(mobile, 'register') } };
  });

  app.post('/auth/register/mobile/verify', ({ body }) => {
    const mobile = readMobile(body);
    return codes.redeem(mobile, 'register', readCode(body), () =>
      signIn(findPersonByMobile(db, mobile) ?? db.transaction(() => addPerson(db, mobile))),
    );
  });

  app.post('/auth/login/mobile/request', ({ body }) => {
    const mobile = readMobile(body);
    if (!findPersonByMobile(db, mobile)) throw unknownNumber;
    return { data: sendCode(mobile, 'login') };
  });

  app.post('/auth/login/mobile/verify', ({ body }) => {
    const mobile = readMobile(body);
    return codes.redeem(mobile, 'login', readCode(body), () => {
      const person = findPersonByMobile(db, mobile);
      if (!person) throw unknownNumber;
      return signIn(person);
    });
  });

  app.post('/auth/oauth2/token/refresh', ({ body }) => {
    const renewed = sessions.renew(textOf(asStringObjectMap(body).refreshToken));
    const person = renewed && findPerson(db, renewed.personId);
    if (!person) {
      throw new Refusal(401, (t) => t('دوباره وارد شو.', 'Please sign in again.', 'سجّل الدخول مرة أخرى.'));
    }
    return { data: sessionOf(db, person, renewed.tokens) };
  });
};

/** What only a signed-in person can ask. */
export const accountRoutes: Routes = (app, { sessions }) => {
  app.post('/auth/logout', ({ sessionId }) => {
    sessions.end(sessionId);
    return { data: {} };
  });
};

const unknownNumber = new Refusal(422, (t) =>
  t('با این شماره حسابی نداریم.', 'There is no account with this number.', 'لا يوجد حساب بهذا الرقم.'),
);
