// The roles, as the office keeps them. Nobody gives away more than they have: so nobody can raise themselves, either.
import { docOf } from '#core/model/json.ts';
import type { TextTriple } from '#core/model/language.ts';
import type { Doc } from '#core/model/record.ts';
import { Role } from '#core/model/records/role.ts';
import { addResource, missing } from '#server/api/resources.ts';
import type { Routes } from '#server/api/server.ts';
import { abilitiesIn } from '#server/features/wallet/abilities.ts';
import { forbidden, Refusal, textsFor } from '#server/http/refusal.ts';
import { may, type Person, requirePermission } from '#server/people/people.ts';
import { permissionTree } from '#server/people/permission-tree.ts';
import {
  householdPermissions,
  indispensable,
  memberRole,
  officePermissions,
  rootRole,
} from '#server/people/permissions.ts';
import { covers, roleKind } from '#server/people/roles.ts';
import type { Database } from '#server/store/database.ts';
import { everybody, findRecord } from '#server/store/records.ts';

const mustStay = new Refusal(409, (t) =>
  t(
    'این نقش باید فعال بماند و نوعش عوض نشود؛ وگرنه کسی به برنامه راه ندارد.',
    'This role has to stay active and keep its type, or people would be locked out.',
    'يجب أن يبقى هذا الدور نشطًا وبنوعه نفسه، وإلا فلن يتمكن أحد من الدخول.',
  ),
);

export const roleRoutes: Routes = (app, { db, realtime }) => {
  // Asks for one row at most; whether anybody has the role is all that matters.
  const isHeld = (id: string) => db.sql.get`SELECT 1 FROM person WHERE role = ${id} LIMIT 1` !== undefined;

  /** What the office asks for by name. */
  app.get('/basic-info', (request) => {
    const { person, query } = request;
    const t = textsFor(request);
    const { items } = docOf(query);
    if (items === 'permissions') {
      requirePermission(person, 'role_list');
      return { data: { permissions: permissionTree(t) } };
    }
    // Rewards and the rules of inviting are made of them.
    const mayCount = may(person, 'padash_tarif_list') || may(person, 'moaref_tanzimat');
    // Whoever lacks the rights, or asks for another name, gets an empty answer here, whereas the
    // permissions above are refused outright.
    return { data: items === 'capabilities' && mayCount ? { capabilities: abilitiesIn(t) } : {} };
  });

  // Listing, creating, editing and deleting roles come from addResource; the functions handed over
  // here decide what is refused, what is asked back and who hears of a change.
  addResource(app, db, {
    path: '/role',
    kind: roleKind,
    record: Role,
    permission: 'role',
    owner: everybody,
    // A role that is needed cannot be deleted. The fixed ones are known without the database, so
    // they are tested first.
    isNeeded: (_db, owner, id) =>
      isFixed(id) || findRecord(db, owner, roleKind, id)?.doc.isSystem === true || isHeld(id),
    check: (person, id, before, after) => check(db, person, id, before, after),
    problem: missing('name', 'code'),
    question: (id, before, after) => cutForMany(db, id, before, after),
    // Tells the holders who have an open line that their rights are different now. The lines are
    // gathered into a set once, so a role held by many does not search them anew for each person.
    changed(id) {
      const holders = db.sql.all`SELECT id FROM person WHERE role = ${id}`;
      const open = new Set(realtime.lines.map(({ personId }) => personId));
      for (const { id: holder } of holders) {
        if (open.has(String(holder))) realtime.tell(String(holder), 'role.permissions.changed');
      }
    },
  });
};

/** Households and those who may do everything have to get in, whatever happens. */
const isFixed = (id: string) => id === memberRole || id === rootRole;

/**
 * A role without a list of permissions counts as giving none.
 */
const codesOf = (role: Doc) => (Array.isArray(role.permissions) ? role.permissions.map(String) : []);

/** What its holders could do before and cannot any more. */
function takenBy(before: Doc, after: Doc): readonly string[] {
  // A role that is switched off gives nothing. From a, b to b, c only a is taken; switching the
  // role off takes both a and b; and one that was off before has nothing to lose.
  const left = new Set(after.enabled === false ? [] : codesOf(after));
  return before.enabled === false ? [] : codesOf(before).filter((code) => !left.has(code));
}

/** Somebody who has less than the role gives must leave it as strong as it is. */
const isWeakened = (before: Doc, after: Doc | undefined) =>
  !after ||
  after.roleType !== before.roleType ||
  (before.isSystem === true && after.isSystem !== true) ||
  takenBy(before, after).length > 0;

/**
 * An empty before means a new role, a missing after a deletion. What depends on the person's own
 * rights comes first and does not bind root; the rules after that protect the program and hold for
 * root, too.
 */
function check(db: Database, { rights, role }: Person, id: string, before: Doc, after: Doc | undefined) {
  const isNew = Object.keys(before).length === 0;
  if (rights.type !== 'root') {
    // Only root touches a role of type root or makes one, even if just the name would change.
    if (before.roleType === 'root' || after?.roleType === 'root') throw forbidden;
    // Nobody has what a role gives that is switched off. What every household may do is nothing to be given.
    const had = new Set(before.enabled === false ? [] : codesOf(before));
    // Rights that the role had already need not be the person's own. If it had a and now gets a
    // and b, only b is looked at.
    const given = (after ? codesOf(after) : []).filter((code) => !had.has(code) && !householdPermissions.has(code));
    if (given.some((code) => !rights.codes.has(code))) throw forbidden;
    // Without isNew, each new role would seem to have changed its type from nothing, and so count
    // as weakened.
    if (!isNew && isWeakened(before, after) && !covers(db, rights, id)) throw beyondOwn;
  }
  // A deletion ends here: isNeeded keeps the fixed roles from being deleted, and the rest compares
  // with what comes after.
  if (!after) return;
  // Switching a role off counts like changing its type; a role that says nothing about enabled is
  // taken as active.
  const keepsType = after.roleType === before.roleType && after.enabled !== false;
  if (isFixed(id) && !keepsType) throw mustStay;
  if (id === memberRole && codesOf(after).some((code) => officePermissions.has(code))) throw forOfficeAlone;
  if (id === memberRole && takenBy(before, after).some((code) => indispensable.includes(code))) throw appNeedsIt;
  // The root role itself is caught above. This is for another role of type root, whose holder
  // would shut themselves out of it.
  if (id === role && before.roleType === 'root' && !keepsType) throw ownRoot;
}

/**
 * From this many holders on, a cut has to be confirmed: 19 are not asked about, 20 are.
 */
const many = 20;

/**
 * Gives the question to be confirmed, in the three languages, or nothing if the change may go
 * ahead at once.
 */
function cutForMany({ sql }: Database, id: string, before: Doc, after: Doc): TextTriple | undefined {
  const holders = Number(sql.get`SELECT count(*) AS n FROM person WHERE role = ${id}`!.n);
  // Counts what is lost, not the difference in length: three rights out and two others in make 3.
  // Adding rights or renaming makes 0 and raises no question.
  const taken = takenBy(before, after).length;
  if (taken === 0 || holders < many) return;
  return [
    `${holders} نفر این نقش را دارند و از همین حالا ${taken} دسترسی کمتر خواهند داشت.`,
    `${holders} people have this role. From now on they will have ${taken} permissions fewer.`,
    `لدى ${holders} شخصًا هذا الدور، وستنقص صلاحياتهم ${taken} من الآن.`,
  ];
}

const appNeedsIt = new Refusal(409, (t) =>
  t(
    'این نقش را همه‌ی خانواده‌ها دارند و بدون تراکنش‌ها، دسته‌ها و حساب‌ها برنامه برایشان کار نمی‌کند. این دسترسی‌ها را نگه دار.',
    'Every household has this role, and without transactions, categories and accounts the app doesn’t work for them. Keep those permissions.',
    'لدى كل الأسر هذا الدور، ولا يعمل التطبيق لها من دون المعاملات والفئات والحسابات. أبقِ هذه الصلاحيات.',
  ),
);

const beyondOwn = new Refusal(403, (t) =>
  t(
    'این نقش دسترسی‌هایی دارد که خودت نداری؛ چیزی از آن نمی‌توانی کم کنی.',
    'This role has rights that you don’t have, so you can’t take any away from it.',
    'لهذا الدور صلاحيات ليست لديك، فلا يمكنك سحب شيء منها.',
  ),
);

const ownRoot = new Refusal(409, (t) =>
  t(
    'دسترسی کامل خودت را نمی‌توانی بگیری. از همکار دیگری بخواه.',
    'You can’t take away your own full access. Ask a colleague.',
    'لا يمكنك سحب وصولك الكامل بنفسك. اطلب ذلك من زميل.',
  ),
);

const forOfficeAlone = new Refusal(409, (t) =>
  t(
    'این نقش را همه‌ی خانواده‌ها دارند؛ دسترسی‌های همکاران را نمی‌شود به آن داد.',
    'Every household has this role, so it can’t be given rights of the office.',
    'هذا الدور لدى كل الأسر، فلا يمكن منحه صلاحيات الفريق.',
  ),
);
