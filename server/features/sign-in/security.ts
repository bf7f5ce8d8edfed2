// How a signed-in person keeps their account safe: password, fingerprints and the devices that are signed in.

import type { ById, Routes } from '#server/api/server.ts';
import { Refusal } from '#server/http/refusal.ts';
import { hashPassword, requirePassword } from '#server/people/passwords.ts';
import { editPerson, findPerson } from '#server/people/people.ts';
import { exactTexts } from '#server/store/exact-texts.ts';

export const securityRoutes: Routes = (app, { db, fingerprints, limits, realtime, sessions, visitors }) => {
  // Compares the two entries before hashing, so a typing mistake costs no hash. The result is a
  // promise that fails if hashPassword refuses the password.
  const readNewPassword = (body: unknown) => {
    const { password, confirmPassword } = exactTexts(body, 'password', 'confirmPassword');
    if (password !== confirmPassword) throw unequalPasswords;
    return hashPassword(password);
  };

  app.post('/auth/logout', ({ sessionId }) => {
    sessions.end(sessionId);
    return { data: {} };
  });

  app.post('/auth/biometric/register', ({ person, body }) => {
    // Picks out the four texts by name; other fields in the body, such as an algorithm, do no
    // harm.
    fingerprints.register(person.id, exactTexts(body, 'credentialId', 'publicKey', 'deviceName', 'platform'));
    return { data: {} };
  });
  app.get('/auth/biometric/credentials', ({ person }) => ({ data: fingerprints.list(person.id) }));
  app.delete<ById>('/auth/biometric/credentials/:id', ({ person, params }) => {
    fingerprints.remove(person.id, params.id);
    return { data: {} };
  });

  app.post('/profile/set-password', async ({ person, body, sessionId }) => {
    const password = await readNewPassword(body);
    // Asked last: another device may have set one in the meantime.
    if (findPerson(db, person.id)?.password) throw hasPasswordAlready;
    // Nothing is awaited between the check above and this write. Of two requests at the same time,
    // the later one therefore finds the password of the first and is refused.
    editPerson(db, person.id, { password });
    realtime.tell(person.id, 'notification.table', { tableName: 'profile' }, sessionId);
    return { data: {} };
  });
  app.post('/profile/change-password', async (request) => {
    const { person, body } = request;
    const { currentPassword } = exactTexts(body, 'currentPassword');
    // The present password comes first: a wrong one counts as a guess and stops the request before
    // the new one is read.
    await requirePassword(limits.wrongGuesses, visitors.nameOf(request, person.mobile), person, currentPassword);
    // The argument is awaited before editPerson is called, so unequal or weak entries leave the
    // old password in place.
    editPerson(db, person.id, { password: await readNewPassword(body) });
    return { data: {} };
  });

  // The session that asks is marked, so that the client can tell it from the others in the list.
  app.get('/profile/sessions', ({ person, sessionId }) => ({
    data: sessions.list(person.id).map((session) => ({ ...session, isCurrent: session.id === sessionId })),
  }));
  app.delete('/profile/sessions/revoke-all', ({ person, sessionId }) => {
    // The session that asks is passed along to be spared; the person stays signed in here.
    sessions.endAll(person.id, sessionId);
    return { data: {} };
  });
};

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
