// Who the person is and how they set up the app. At start the app asks for all of it in one call.
import type { FastifyRequest } from 'fastify';
import { asStringObjectMap, textOf, textOrNull } from '#core/model/json.ts';
import { type Doc, isDoc } from '#core/model/record.ts';
import type { Database } from '../database.ts';
import { pageOf } from '../lists.ts';
import { editPerson, type Person } from '../people.ts';
import { permissionsOf } from '../permissions.ts';
import { Refusal } from '../refusal.ts';
import type { Routes } from '../server.ts';
import { findSetting, removeSetting, writeSetting } from '../settings.ts';

/** Documents that the app saves whole and that only it understands; `table` is how other devices hear of a change. */
const documents = [
  { path: '/home-layout', section: 'homeLayout', name: 'layout', has: 'hasPrefs', table: 'home_layout_pref' },
  { path: '/services-layout', section: 'servicesLayout', name: 'layout', has: 'hasPrefs' },
  { path: '/aghsat-prefs', section: 'aghsatPrefs', name: 'prefs', has: 'hasPrefs' },
  { path: '/onboarding', section: 'onboarding', name: 'state', has: 'hasState' },
] as const;

/** Choices with a value from the start; what the app sends beside them is not kept. */
const choices = [
  {
    path: '/notification/pref',
    section: 'notificationPref',
    defaults: { pushEnabled: true, mutedPush: [], mutedInbox: [], quietFrom: '', quietTo: '' },
    fixed: {
      groups: [
        group('budget', 'بودجه', 'وقتی به سقف بودجه نزدیک می‌شوی یا از آن رد می‌شوی', 'budget.near', 'budget.exceeded'),
        group('aghsat', 'قسط‌ها', 'سررسید قسط‌ها و قسط‌های عقب‌افتاده', 'aghsat.due', 'aghsat.overdue'),
        group('chek', 'چک‌ها', 'سررسید چک‌های پرداختی و دریافتی', 'chek.due', 'chek.overdue'),
        group('hadaf', 'هدف‌ها', 'پیشرفت هدف‌های پس‌انداز', 'hadaf.progress', 'hadaf.done'),
        group('hoshdar', 'هشدارها', 'قیمت‌ها و موجودی‌هایی که زیر نظر گرفته‌ای', 'hoshdar.fired'),
        group('yadavar', 'یادآورها', 'یادآورهایی که خودت گذاشته‌ای', 'reminder.due'),
        group('dong', 'دنگ', 'خرج‌ها و تسویه‌های گروه‌ها', 'dong.expense', 'dong.paid'),
      ],
    },
  },
  {
    path: '/reminder/pref',
    section: 'reminderPref',
    defaults: { dueDaysBefore: 3, dialogActive: true, dialogDays: 7, digestActive: true },
    fixed: {},
  },
] as const;

/**
 * Has to stay a function declaration: `choices` above calls it while the module loads, when a
 * `const` would not be set yet. The codes after the description are gathered into `events`, so a
 * group may cover one event or several.
 */
function group(code: string, label: string, description: string, ...events: string[]) {
  return { code, label, description, audience: 'user', inboxLocked: false, events };
}

/**
 * The permissions are worked out from the role at each call and not stored with the person.
 * Bootstrap, the profile route and the answer to an edit all use this, so they have the same
 * shape.
 */
const profileOf = (person: Person) => ({
  id: person.id,
  firstName: person.firstName,
  lastName: person.lastName,
  mobile: person.mobile,
  profile: { id: person.id },
  currencyId: person.currencyId,
  roleType: person.role,
  permissions: permissionsOf(person.role),
  rank: { visible: false },
});

/**
 * The path of a document is also the name under which its setting is kept, so changing a path
 * would lose sight of what people have saved.
 */
function documentOf(db: Database, owner: string, { path, name, has }: (typeof documents)[number], since?: string) {
  const kept = findSetting(db, owner, path);
  // The stamps are compared for equality, not for age: any other stamp, older or newer, brings the
  // whole document. Without a kept document this is never reached, so a reset is reported even to
  // a device that still holds an old stamp.
  if (kept && kept.updatedAt === since) return { unchanged: true, updatedAt: since };
  // The names of two fields come from the table: onboarding answers with `hasState` and `state`,
  // the home layout with `hasPrefs` and `layout`. When nothing is kept they are false and null,
  // with an empty `updatedAt`.
  return { unchanged: false, updatedAt: kept?.updatedAt ?? '', [has]: kept !== undefined, [name]: kept?.value ?? null };
}

/**
 * What is kept lies over the defaults, so a default added later also reaches people whose saved
 * choices do not have it yet.
 */
const chosenOf = (db: Database, owner: string, { path, defaults }: (typeof choices)[number]): Doc => ({
  ...defaults,
  ...asStringObjectMap(findSetting(db, owner, path)?.value),
});

/**
 * The fixed part comes last and wins over a kept field of the same name. It is left out of
 * `chosenOf` because that result is what gets saved, and the groups are not to be stored with each
 * person.
 */
const choicesOf = (db: Database, owner: string, choice: (typeof choices)[number]) => ({
  ...chosenOf(db, owner, choice),
  ...choice.fixed,
});

/** The choices with what was sent for them, as far as that is of the right type. */
const withSent = (chosen: Doc, sent: Doc): Doc =>
  Object.fromEntries(
    Object.entries(chosen).map(([name, value]) => {
      // The walk goes over the known names, so a name that is not among them is dropped and one
      // that was not sent keeps its value. With `dueDaysBefore` at 3, a sent 5 is taken and a sent
      // "5" leaves the 3. Arrays need their own test, since `typeof` calls them objects too.
      const given = sent[name];
      return [name, typeof given === typeof value && Array.isArray(given) === Array.isArray(value) ? given : value];
    }),
  );

/**
 * All facts of a person lie in one setting under this name. It has no leading slash, unlike the
 * paths that name the other settings here, so they can't collide.
 */
const factsName = 'facts';
/** What the person told about the household, by the key of the question. */
const factsOf = (db: Database, owner: string) => asStringObjectMap(findSetting(db, owner, factsName)?.value);

export const personRoutes: Routes = (app, { db, realtime }) => {
  app.get('/app/bootstrap', ({ person, query }) => {
    const since = textOf(asStringObjectMap(query).homeLayoutSince);
    const sections: Record<string, { data: unknown }> = {
      profile: { data: profileOf(person) },
      reminderDaily: { data: pageOf(db, person.id, 'reminder_daily', {}) },
    };
    for (const document of documents) {
      // The app sends a stamp for the home layout alone. The other documents get undefined, which
      // equals no stamp, and so come whole at every start.
      const known = document.path === '/home-layout' ? since : undefined;
      sections[document.section] = { data: documentOf(db, person.id, document, known) };
    }
    for (const choice of choices) sections[choice.section] = { data: choicesOf(db, person.id, choice) };
    return { data: sections };
  });

  app.get('/profile', ({ person }) => ({ data: profileOf(person) }));

  app.post('/profile', ({ person, body }) => {
    const sent = asStringObjectMap(body);
    // Whoever has the number can sign in with it, so it takes more than this to change it.
    if ((textOrNull(sent.mobile) ?? person.mobile) !== person.mobile) throw fixedNumber;
    // A first name or currency that is missing keeps its old value, but the last name can become
    // null: a body with only `firstName` clears it, a body with only `currencyId` leaves it.
    const edits = {
      firstName: textOrNull(sent.firstName) ?? person.firstName,
      // The names come together: somebody who took the last name away sends the first one alone.
      lastName: 'firstName' in sent ? textOrNull(sent.lastName) : person.lastName,
      currencyId: textOrNull(sent.currencyId) ?? person.currencyId,
    };
    editPerson(db, person.id, edits);
    // `person` was read before the edit, so the edits are laid over it to answer with the new
    // values.
    return { data: profileOf({ ...person, ...edits }) };
  });

  app.post('/profile/manba-ashnaei', ({ person, body }) => {
    const source = textOrNull(asStringObjectMap(body).manba);
    // Without a readable source nothing is written, and the app gets the same answer either way.
    if (source) editPerson(db, person.id, { source });
    return { data: {} };
  });

  app.get('/assistant/facts', ({ person }) => ({
    data: Object.entries(factsOf(db, person.id)).map(([key, fact]) => ({ key, ...asStringObjectMap(fact) })),
  }));
  app.post('/assistant/facts', ({ person, body }) => {
    const { key, value } = asStringObjectMap(body);
    // The loose comparison refuses null and a missing value, while 0, false and an empty text
    // count as answers.
    if (textOf(key) === '' || value == null) throw unreadableFact;
    const fact = { value, updatedAt: new Date().toISOString(), stale: false };
    // The setting is written whole, so the earlier facts have to be read and spread in first, or
    // they would be lost. A second answer to the same question replaces the first.
    writeSetting(db, person.id, factsName, { ...factsOf(db, person.id), [textOf(key)]: fact });
    return { data: {} };
  });

  for (const document of documents) {
    const { path, name } = document;
    // Only an entry with a `table` sends news, which is the home layout alone. The session goes
    // along to tell which device the change came from.
    const tellOtherDevices = ({ person, sessionId }: FastifyRequest) => {
      if ('table' in document) realtime.tell(person.id, 'notification.table', { tableName: document.table }, sessionId);
    };
    // Here the stamp counts for each document, not just for the home layout as in the bootstrap.
    app.get(path, ({ person, query }) => ({
      data: documentOf(db, person.id, document, textOf(asStringObjectMap(query).since)),
    }));
    app.post(path, (request) => {
      const sent = asStringObjectMap(request.body)[name];
      if (!isDoc(sent)) throw unreadableDocument;
      writeSetting(db, request.person.id, path, sent);
      tellOtherDevices(request);
      // Read back without a stamp, so the answer has the whole document and the new `updatedAt`,
      // which the app can send as `since` next time.
      return { data: documentOf(db, request.person.id, document) };
    });
    app.post(`${path}/reset`, (request) => {
      // With the setting gone, the answer below says that nothing is kept, and the value is null.
      removeSetting(db, request.person.id, path);
      tellOtherDevices(request);
      return { data: documentOf(db, request.person.id, document) };
    });
  }

  for (const choice of choices) {
    const { path } = choice;
    app.get(path, ({ person }) => ({ data: choicesOf(db, person.id, choice) }));
    app.post(path, ({ person, body }) => {
      // What was sent is laid over the present choices, not over the defaults, so a body with only
      // `dialogDays` leaves the other three reminder choices as they were. The full set is then
      // saved, after which a changed default no longer reaches this person.
      writeSetting(db, person.id, path, withSent(chosenOf(db, person.id, choice), asStringObjectMap(body)));
      return { data: choicesOf(db, person.id, choice) };
    });
  }
};

/**
 * The refusals stand below the routes that throw them; that works because the handlers run only
 * after the module has loaded.
 */
const fixedNumber = new Refusal(422, (t) =>
  t(
    'شماره‌ی موبایل حساب را نمی‌شود عوض کرد.',
    'The mobile number of an account can’t be changed.',
    'لا يمكن تغيير رقم هاتف الحساب.',
  ),
);
const unreadableFact = new Refusal(422, (t) =>
  t('این پاسخ را نمی‌شود ذخیره کرد.', 'This answer can’t be saved.', 'لا يمكن حفظ هذه الإجابة.'),
);
const unreadableDocument = new Refusal(422, (t) =>
  t('این تنظیمات را نمی‌شود ذخیره کرد.', 'These settings can’t be saved.', 'لا يمكن حفظ هذه الإعدادات.'),
);
