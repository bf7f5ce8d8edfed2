// Who the person is and how they set up the app. At start the app asks for all of it in one call.
import type { FastifyRequest } from 'fastify';
import { dayMs } from '#core/model/day-number.ts';
import { joinedValue } from '#core/model/edits.ts';
import { equal } from '#core/model/equal.ts';
import { outdatedBy } from '#core/model/household-facts.ts';
import { docOf, textOf, textOrNull } from '#core/model/json.ts';
import { notificationGroups } from '#core/model/notification-groups.ts';
import { type Doc, isDoc } from '#core/model/record.ts';
import { NotificationChoices } from '#core/model/records/notification.ts';
import { ProfileTerms } from '#core/model/records/profile-terms.ts';
import { ReminderPref } from '#core/model/records/reminder.ts';
import type { Routes } from '#server/api/server.ts';
import { keptRank } from '#server/features/rank/kept.ts';
import { changedElsewhere, edited, saveEdit } from '#server/http/edits.ts';
import { Refusal } from '#server/http/refusal.ts';
import { factsName, factsOf } from '#server/people/facts.ts';
import { editPerson, type Person } from '#server/people/people.ts';
import { attachmentsOf } from '#server/store/attachments.ts';
import type { Database } from '#server/store/database.ts';
import { pageOf } from '#server/store/lists.ts';
import { findSetting, removeSetting, writeSetting } from '#server/store/settings.ts';

/** What the app arranges and only it understands; `table` is how other devices hear of a change. */
const documents = [
  { path: '/home-layout', section: 'homeLayout', name: 'layout', has: 'hasPrefs', table: 'home_layout_pref' },
  {
    path: '/services-layout',
    section: 'servicesLayout',
    name: 'layout',
    has: 'hasPrefs',
    table: 'services_layout_pref',
  },
  { path: '/aghsat-prefs', section: 'aghsatPrefs', name: 'prefs', has: 'hasPrefs', table: 'aghsat_pref' },
  { path: '/onboarding', section: 'onboarding', name: 'state', has: 'hasState', table: 'onboarding_state' },
] as const;
/** The app itself notes it down, so there is nothing to ask the person. */
const notedByApp = '/onboarding';

/** Choices with a value from the start; what the app sends beside them is not kept. */
const choices = [
  {
    path: '/notification/pref',
    section: 'notificationPref',
    table: 'notification_pref',
    record: NotificationChoices,
    fixed: {
      groups: notificationGroups.map(({ label: [label], description: [description], ...group }) => ({
        audience: 'user',
        inboxLocked: false,
        ...group,
        label,
        description,
      })),
    },
  },
  {
    path: '/reminder/pref',
    section: 'reminderPref',
    table: 'reminder_pref',
    record: ReminderPref,
    fixed: {},
  },
] as const;

/**
 * The last attachment in the list counts as the photo. An empty list gives undefined, which
 * `profileOf` turns into null.
 */
const photoOf = (db: Database, id: string) =>
  attachmentsOf(db, { owner: id, objectType: 'user', objectColumn: 'profile', objectId: id }).at(-1)?.id;

/** Left out until it was first worked out. */
function rankOf(db: Database, owner: string): Doc {
  const kept = keptRank(db, owner);
  return kept ? { rank: { visible: true, key: kept.rank } } : {};
}

/**
 * The password itself stays out of the answer; the app learns just whether there is one. The
 * values come from the `person` passed in, so a caller that has just edited somebody must pass the
 * edited person.
 */
const profileOf = (db: Database, person: Person) => ({
  id: person.id,
  firstName: person.firstName,
  lastName: person.lastName,
  mobile: person.mobile,
  hasPassword: person.password !== null,
  profile: { id: photoOf(db, person.id) ?? null },
  currencyId: person.currencyId,
  roleType: person.rights.type,
  permissions: [...person.rights.codes],
  ...rankOf(db, person.id),
});

/**
 * The result names its fields after the document: a home layout never saved gives `hasPrefs:
 * false`, `layout: null` and an empty `updatedAt`.
 */
function documentOf(db: Database, owner: string, { path, name, has }: (typeof documents)[number], since?: string) {
  const kept = findSetting(db, owner, path);
  // `since` must equal the stored time exactly; it is not compared as earlier or later, so any
  // other text brings the whole document. Where nothing is kept, the answer is never "unchanged",
  // even without a `since`.
  if (kept && kept.updatedAt === since) return { unchanged: true, updatedAt: since };
  return { unchanged: false, updatedAt: kept?.updatedAt ?? '', [has]: kept !== undefined, [name]: kept?.value ?? null };
}

/**
 * Reading through the record gives a full set of choices even before anything was saved, and
 * `withSent` relies on that set to know which names exist.
 */
const chosenOf = (db: Database, owner: string, { path, record }: (typeof choices)[number]): Doc =>
  record.read(docOf(findSetting(db, owner, path)?.value));

/**
 * The fixed part is spread last, so a stored value of the same name can't replace it.
 */
const choicesOf = (db: Database, owner: string, choice: (typeof choices)[number]) => ({
  ...chosenOf(db, owner, choice),
  ...choice.fixed,
});

/** Every list of the choices holds texts. */
const isAlike = (given: unknown, value: unknown) =>
  Array.isArray(value)
    ? Array.isArray(given) && given.every((item) => typeof item === 'string')
    : typeof given === typeof value && !Array.isArray(given);

/** The choices with what was sent for them, as far as that is of the right type. */
const withSent = (chosen: Doc, sent: Doc): Doc =>
  Object.fromEntries(
    Object.entries(chosen).map(([name, value]) => {
      // The loop runs over the known choices, not over what was sent: an unknown name is dropped,
      // and a missing one is undefined and leaves the value as it was.
      const given = sent[name];
      return [name, isAlike(given, value) ? given : value];
    }),
  );

/** After half a year people are asked whether it is still right. */
const factsHoldFor = 180 * dayMs;

/**
 * The routes of documents and choices come from the two tables above, and so do their sections in
 * the start call: an entry added there gets both.
 */
export const personRoutes: Routes = (app, { db, realtime }) => {
  app.get('/app/bootstrap', ({ person, query }) => {
    const since = textOf(docOf(query).homeLayoutSince);
    const sections: Record<string, { data: unknown }> = {
      profile: { data: profileOf(db, person) },
      reminderDaily: { data: pageOf(db, person.id, 'reminder_daily', {}) },
    };
    for (const document of documents) {
      // At the start the app sends a known time for the home layout alone; the other documents
      // come in full.
      const known = document.path === '/home-layout' ? since : undefined;
      sections[document.section] = { data: documentOf(db, person.id, document, known) };
    }
    for (const choice of choices) sections[choice.section] = { data: choicesOf(db, person.id, choice) };
    return { data: sections };
  });

  app.get('/profile', ({ person }) => ({ data: profileOf(db, person) }));

  // Called after the write, so that a device which asks again on hearing of it finds the new
  // state. The sender's session goes along with the message.
  const tellOtherDevices = ({ person, sessionId }: FastifyRequest, tableName: string) =>
    realtime.tell(person.id, 'notification.table', { tableName }, sessionId);

  app.post('/profile', (request) => {
    const { person } = request;
    const sent = docOf(request.body);
    // Whoever has the number can sign in with it, so it takes more than this to change it.
    if ((textOrNull(sent.mobile) ?? person.mobile) !== person.mobile) throw fixedNumber;
    // A first name or currency that reads as null keeps the held one, so neither can be cleared
    // here. With Sara Karimi held, sending the first name alone removes Karimi, while sending just
    // a currency leaves both names.
    const edits = edited(ProfileTerms, ProfileTerms.read(person), sent, (held, fields) => ({
      firstName: textOrNull(fields.firstName) ?? held.firstName,
      // The names come together: somebody who took the last name away sends the first one alone.
      lastName: 'firstName' in fields ? textOrNull(fields.lastName) : held.lastName,
      currencyId: textOrNull(fields.currencyId) ?? held.currencyId,
    }));
    editPerson(db, person.id, edits);
    tellOtherDevices(request, 'profile');
    // `person` was loaded before the edit, so the edits are laid over it for the answer.
    return { data: profileOf(db, { ...person, ...edits }) };
  });

  app.post('/profile/manba-ashnaei', ({ person, body }) => {
    const source = textOrNull(docOf(body).manba);
    // Without a readable source nothing is written, and the answer is the same.
    if (source) editPerson(db, person.id, { source });
    return { data: {} };
  });

  app.get('/assistant/facts', ({ person }) => ({
    data: Object.entries(factsOf(db, person.id)).map(([key, fact]) => {
      const told = docOf(fact);
      // Staleness is worked out at each reading and not stored. A time that can't be parsed gives
      // NaN, and the comparison then leaves the fact as not stale.
      return { key, ...told, stale: Date.now() - Date.parse(textOf(told.updatedAt)) > factsHoldFor };
    }),
  }));
  app.post('/assistant/facts', ({ person, body }) => {
    const { key, value, before } = docOf(body);
    const name = textOf(key);
    // The loose comparison catches a missing value as well as null, while 0 and false remain
    // proper answers.
    if (name === '' || value == null) throw unreadableFact;
    const told = { [name]: value };
    const held = factsOf(db, person.id);
    // Facts are stored with their time; comparing them and finding outdated ones takes the bare
    // values.
    const known = Object.fromEntries(Object.entries(held).map(([other, fact]) => [other, docOf(fact).value]));
    // A fact nobody told counts as null, which matches the `before: null` of a form that opened
    // empty.
    const present = known[name] ?? null;
    // Refused when the held answer is neither what the sender saw nor what it wants to save. With
    // 3 held, a 4 sent with `before` null is refused, a 3 passes, and so does a 4 with `before` 3.
    // Without `before` the new answer simply replaces the old one.
    if (before !== undefined && !equal(present, before) && !equal(present, value)) {
      throw changedElsewhere({ [name]: present });
    }
    const outdated: readonly string[] = outdatedBy(known, told);
    const kept = Object.entries(held).filter(([other]) => !outdated.includes(other));
    const fact = { value, updatedAt: new Date().toISOString() };
    // All facts of a person are one setting, so the rest must be written back with the new one.
    // The new fact is spread last and replaces the old one under its name.
    writeSetting(db, person.id, factsName, { ...Object.fromEntries(kept), [name]: fact });
    return { data: {} };
  });
  app.post('/assistant/facts/delete', ({ person, body }) => {
    // A key that is not held removes nothing, and the request still succeeds.
    const { [textOf(docOf(body).key)]: _, ...kept } = factsOf(db, person.id);
    writeSetting(db, person.id, factsName, kept);
    return { data: {} };
  });

  for (const document of documents) {
    const { path, name, table } = document;
    app.get(path, ({ person, query }) => ({
      data: documentOf(db, person.id, document, textOf(docOf(query).since)),
    }));
    app.post(path, (request) => {
      const { [name]: sent, before, insists } = docOf(request.body);
      if (!isDoc(sent)) throw unreadableDocument;
      const kept = findSetting(db, request.person.id, path);
      let isDisputed = false;
      // Decides for `joinedValue` between the sent and the stored value. The sent one wins if the
      // sender insists or the app noted it down itself; otherwise the stored one stays and the
      // dispute is remembered for after the write.
      const settle = <T>(mine: T, theirs: T) => {
        if (insists === true || path === notedByApp) return mine;
        isDisputed = true;
        return theirs;
      };
      // Joining needs a stored document and the one the sender started from. If either is missing,
      // what was sent replaces the whole.
      const joined = kept && isDoc(before) ? joinedValue(before[name], sent, kept.value, settle) : sent;
      writeSetting(db, request.person.id, path, joined);
      tellOtherDevices(request, table);
      // Thrown after the write on purpose of order: the parts without dispute are already saved
      // and announced, and the refusal carries the joined document so that the sender can go on
      // from it.
      if (isDisputed) throw changedElsewhere({ [name]: joined });
      // Asked for without `since`, so the sender gets the full document with its new time.
      return { data: documentOf(db, request.person.id, document) };
    });
    app.post(`${path}/reset`, (request) => {
      // The setting is removed rather than emptied, so the answer says again that there is none.
      removeSetting(db, request.person.id, path);
      tellOtherDevices(request, table);
      return { data: documentOf(db, request.person.id, document) };
    });
  }

  for (const choice of choices) {
    const { path, table } = choice;
    app.get(path, ({ person }) => ({ data: choicesOf(db, person.id, choice) }));
    app.post(path, (request) => {
      const { person, body } = request;
      // Handed to `saveEdit`, so storing the choices and telling the other devices happen
      // together.
      const save = (chosen: Doc) => {
        writeSetting(db, person.id, path, chosen);
        tellOtherDevices(request, table);
      };
      // `withSent` filters what was sent against the present choices, so a value of the wrong type
      // leaves the present one in place instead of failing the request.
      saveEdit<Doc>(choice.record, chosenOf(db, person.id, choice), docOf(body), save, withSent);
      // Read from the store again, so the answer shows what was really kept, together with the
      // fixed part.
      return { data: choicesOf(db, person.id, choice) };
    });
  }
};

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
