// The accounts as the office looks after them. Nobody has a hand in the account of somebody who may do more than they.
import type { FastifyRequest } from 'fastify';
import { startOfDay } from '#core/model/day-number.ts';
import { isoDateText } from '#core/model/jalali.ts';
import { docOf, textOf } from '#core/model/json.ts';
import { isValidIranianMobile, normalizeIranianPhone } from '#core/model/mobile-number.ts';
import type { Doc } from '#core/model/record.ts';
import { Account } from '#core/model/records/account.ts';
import type { ById, Routes, Server } from '#server/api/server.ts';
import { edited } from '#server/http/edits.ts';
import { forbidden, notFound, Refusal } from '#server/http/refusal.ts';
import { hashPassword } from '#server/people/passwords.ts';
import {
  addPerson,
  editPerson,
  findPerson,
  findPersonByMobile,
  may,
  type Person,
  requirePermission,
  unusableNumber,
} from '#server/people/people.ts';
import { covers, roleKind } from '#server/people/roles.ts';
import type { Database } from '#server/store/database.ts';
import { asker, noteEdit } from '#server/store/edits.ts';
import { pageIn } from '#server/store/lists.ts';
import { everybody, findRecord, listRecords } from '#server/store/records.ts';

type Named = FastifyRequest<ById>;

/**
 * Each route asks for its own right first. Where the id names an account, wardOf then decides
 * whether this person may touch it. Changes are written before anybody is told, so whoever reloads
 * on the news finds them.
 */
export const userRoutes: Routes = (app, server) => {
  const { db, fingerprints, realtime, sessions, sentCodes } = server;

  /** Somebody whose account this person may change. */
  const wardOf = ({ rights }: Person, id: string) => {
    const found = findPerson(db, id);
    if (!found) throw notFound;
    // Having the right to edit is not enough: the asker's rights must also cover the role of the
    // account, so staff with 'user_update' still can't change a root.
    if (!covers(db, rights, found.role)) throw forbidden;
    return found;
  };

  /** A password takes a moment to be hashed, in which a colleague may have taken these rights away. */
  const stillWith = ({ person: { id } }: FastifyRequest, right: string) => {
    // Read afresh, since request.person dates from before the hashing. Callers must go on with the
    // person returned here, or later checks would use the old rights.
    const person = findPerson(db, id);
    if (!person?.enabled) throw forbidden;
    requirePermission(person, right);
    return person;
  };

  app.get('/user', ({ person, query }) => {
    requirePermission(person, 'user_list');
    // Query values are text, so only the exact word 'true' narrows the list.
    const isAbsent = docOf(query).neverLoggedIn === 'true';
    // Narrowed before paging, so that the page's total counts only these accounts.
    const accounts = accountsIn(db).filter(({ lastSeenAt }) => !isAbsent || lastSeenAt === null);
    // The query is spread last, so a sort of its own replaces the newest-first default.
    return { data: pageIn(accounts, { sort: '-createdAt', ...docOf(query) }) };
  });

  app.get('/user/stats', ({ person }) => {
    requirePermission(person, 'user_list');
    return { data: countsOf(db) };
  });

  app.post('/user', async (request) => {
    // Asked before hashing, to spare that work for somebody without the right, and again by
    // stillWith afterwards.
    requirePermission(request.person, 'user_create');
    const password = await newPasswordIn(request.body);
    if (!password) throw passwordMissing;
    const person = stillWith(request, 'user_create');
    // Starts from an empty account, so whoever already holds the number counts as somebody else
    // and the request is refused.
    const account = { ...readAccount(db, person, Account.read({}), request.body), password };
    // The person, the details and the note stand or fall together. addPerson takes only the number
    // and the role; editPerson brings the rest, the hashed password included.
    const id = db.transaction(() => {
      // What comes with an account is nobody's work.
      const added = asker.exit(() => addPerson(db, account.mobile, account.role));
      asker.exit(() => editPerson(db, added.id, account));
      noteEdit(db, { owner: added.id, kind: 'user', before: undefined, after: account });
      return added.id;
    });
    tellOffice(server);
    // Read back instead of echoed, so the answer has the same form as an edited account and leaves
    // the password out.
    return { data: accountOf(db, id) };
  });

  app.post('/user/edit/:id', async (request: Named) => {
    requirePermission(request.person, 'user_update');
    const password = await newPasswordIn(request.body);
    const person = stillWith(request, 'user_update');
    // Must stay after the hashing. If a colleague turns staff into member meanwhile, this reads
    // 'member', and the edit below writes that instead of the old role.
    const before = wardOf(person, request.params.id);
    const account = readAccount(db, person, accountOf(db, before.id), request.body);
    // Concerns only a root who changes their own role. Such a person may still edit their own
    // name, number or password.
    const isLeaving = before.id === person.id && before.rights.type === 'root' && before.role !== account.role;
    if (isLeaving) throw ownAccount;
    // Without a new password the key is left out altogether, so the edit doesn't touch the old
    // one.
    editPerson(db, before.id, { ...account, ...(password && { password }) });
    if (password) {
      // Whoever needs a new one may have lost the old one to somebody.
      sessions.endAll(before.id, request.sessionId);
      fingerprints.removeAll(before.id);
    }
    // Compares with the role read before the write; a body that repeats the present role sends
    // nothing.
    if (before.role !== account.role) realtime.tell(before.id, 'role.permissions.changed');
    realtime.tell(before.id, 'notification.table', { tableName: 'profile' }, request.sessionId);
    tellOffice(server);
    return { data: accountOf(db, before.id) };
  });

  app.post('/user/delete/:id', (request: Named) => {
    // Nothing is awaited between the checks and the write, so unlike in the edit no other request
    // can come in between, and request.person will do.
    requirePermission(request.person, 'user_delete');
    const { id } = wardOf(request.person, request.params.id);
    if (id === request.person.id) throw ownAccount;
    // The row stays and is only switched off, which is what lets the enable route bring the
    // account back.
    editPerson(db, id, { enabled: false });
    sessions.endAll(id);
    tellOffice(server);
    return { data: {} };
  });

  app.post('/user/enable/:id', (request: Named) => {
    requirePermission(request.person, 'user_enable');
    editPerson(db, wardOf(request.person, request.params.id).id, { enabled: true });
    tellOffice(server);
    return { data: {} };
  });

  /** The codes of those whose account the person may not touch would open it. */
  const codesFor = ({ rights }: Person) =>
    sentCodes.list().filter(({ receiver }) => {
      const owner = findPersonByMobile(db, receiver);
      // A number without an account has nobody to protect, so its code is shown to whoever may
      // list codes.
      return !owner || covers(db, rights, owner.role);
    });

  app.get('/admin/verification-code', ({ person, query }) => {
    requirePermission(person, 'verification_code_list');
    return { data: pageIn(codesFor(person), query) };
  });

  app.post('/admin/verification-code/delete/:id', ({ person, params }: Named) => {
    requirePermission(person, 'verification_code_delete');
    // Looks only among the codes this person may see. One that is hidden from them gets the same
    // answer as one that doesn't exist.
    if (!codesFor(person).some(({ id }) => id === params.id)) throw notFound;
    sentCodes.forget(params.id);
    return { data: {} };
  });
};

/** Ready to be kept. That takes a moment in which colleagues go on: the account itself is read only after it. */
async function newPasswordIn(body: unknown): Promise<string | undefined> {
  const { password } = Account.read(docOf(body));
  // An empty password counts as none: an edit then leaves the old one, and opening an account is
  // refused.
  return password ? hashPassword(password) : undefined;
}

/** What becomes of an account, ready to be written down. */
function readAccount(db: Database, { rights }: Person, now: Account, body: unknown) {
  const { firstName, lastName, mobile: typed, email, roleId } = edited(Account, now, docOf(body));
  // Done before the check and the lookup, so '۰۹۱۲۱۱۱۰۰۵۵' and '09121110055' meet the same owner.
  const mobile = normalizeIranianPhone(typed);
  if (!firstName.trim()) throw nameMissing;
  if (!isValidIranianMobile(mobile)) throw unusableNumber;
  const owner = findPersonByMobile(db, mobile);
  // An account that keeps its number finds itself here, which is no conflict.
  if (owner && owner.id !== now.id) throw numberInUse;
  if (!roleId || !findRecord(db, everybody, roleKind, roleId)) throw roleMissing;
  // The other half of the rule in wardOf, which judges the role an account has. This judges the
  // role it gets; without it staff could make a member root.
  if (!covers(db, rights, roleId)) throw forbidden;
  const name = { firstName: firstName.trim(), lastName: lastName?.trim() || null };
  // The role's id goes by roleId in an Account but by role in what is written, so the key changes
  // here.
  return { ...name, mobile, email: email?.trim() || null, role: roleId };
}

/**
 * Reads every account on each call; callers filter, page and count in memory. The newest visit
 * gives lastSeenAt, and null there is what counts as never logged in.
 */
function accountsIn(db: Database): readonly Doc[] {
  const roleNames = new Map(listRecords(db, everybody, roleKind).map(({ id, doc }) => [id, textOf(doc.name)]));
  const rows = db.sql.all`
    SELECT id, firstName, lastName, mobile, email, role, source, enabled, createdAt,
      (SELECT lastAt FROM visit WHERE personId = person.id ORDER BY day DESC, hour DESC LIMIT 1) AS lastSeenAt
    FROM person`;
  // The column role holds an id, which moves to roleId and leaves role for an object with the
  // name. enabled is stored as a number and becomes a boolean here.
  return rows.map(({ role, source, enabled, ...account }) => ({
    ...account,
    roleId: role,
    role: { name: roleNames.get(String(role)) },
    manbaAshnaei: source,
    enabled: enabled === 1,
  }));
}

/**
 * Goes through all accounts for one, so that both have the same form. Callers pass an id they have
 * just found or added.
 */
const accountOf = (db: Database, id: string) => Account.read(accountsIn(db).find((account) => account.id === id));

function countsOf(db: Database): Doc {
  // Thirty days with today, as in the reports.
  const since = startOfDay(Date.now(), -29);
  const accounts = accountsIn(db);
  const count = (fits: (account: Doc) => boolean) => accounts.filter(fits).length;
  // Somebody can have many visits, by day and hour, but counts once.
  const seen = db.sql.get`SELECT count(DISTINCT personId) AS people FROM visit WHERE day >= ${isoDateText(since)}`;
  const byRole = Map.groupBy(accounts, ({ role }) => textOf(docOf(role).name));
  // With since 29 days back, the 30th of a month counts from the start of the 1st. New accounts
  // are compared by instant, visits by day.
  return {
    total: accounts.length,
    active: count(({ enabled }) => enabled === true),
    disabled: count(({ enabled }) => enabled === false),
    newLast30: count(({ createdAt }) => Date.parse(textOf(createdAt)) >= +since),
    activeLast30: seen!.people,
    neverLoggedIn: count(({ lastSeenAt }) => lastSeenAt === null),
    byRole: Object.fromEntries([...byRole].map(([name, { length }]) => [name, length])),
  };
}

/** Lists of accounts that are open elsewhere follow. */
const tellOffice = ({ realtime }: Server) =>
  realtime.publish('notification', 'notification.table', (reader) =>
    may(reader, 'user_list') ? { tableName: 'user' } : undefined,
  );

/**
 * Of these refusals, 422 is for a body that needs mending and 409 for a clash with what already
 * stands: a number in use, or one's own access.
 */
const nameMissing = new Refusal(422, (t) => t('نام خالی است.', 'The first name is missing.', 'الاسم الأول ناقص.'));
const passwordMissing = new Refusal(422, (t) =>
  t('برای حساب تازه یک رمز لازم است.', 'A new account needs a password.', 'يحتاج الحساب الجديد إلى كلمة مرور.'),
);
const roleMissing = new Refusal(422, (t) =>
  t('این نقش دیگر وجود ندارد.', 'This role doesn’t exist any more.', 'لم يعد هذا الدور موجودًا.'),
);
const numberInUse = new Refusal(409, (t) =>
  t('حساب دیگری همین شماره را دارد.', 'Another account has this number.', 'يوجد حساب آخر بهذا الرقم.'),
);
const ownAccount = new Refusal(409, (t) =>
  t(
    'دسترسی خودت را نمی‌توانی بگیری. از همکار دیگری بخواه.',
    'You can’t take away your own access. Ask a colleague.',
    'لا يمكنك سحب صلاحيتك بنفسك. اطلب ذلك من زميل.',
  ),
);
