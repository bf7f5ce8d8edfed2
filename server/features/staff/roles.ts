// The roles, as the office keeps them. Nobody gives away more than they have: so nobody can raise themselves, either.
import { docOf } from '#core/model/json.ts';
import type { Doc } from '#core/model/record.ts';
import { Role } from '#core/model/records/role.ts';
import { addResource, missing } from '#server/api/resources.ts';
import type { Routes } from '#server/api/server.ts';
import { forbidden, Refusal, textsFor } from '#server/http/refusal.ts';
import { type Person, requirePermission } from '#server/people/people.ts';
import { permissionTree } from '#server/people/permission-tree.ts';
import { memberRole, officePermissions, rootRole } from '#server/people/permissions.ts';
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
  const isHeld = (id: string) => db.sql.get`SELECT 1 FROM person WHERE role = ${id} LIMIT 1` !== undefined;

  /** What the app asks for by name. */
  app.get('/basic-info', (request) => {
    const { items } = docOf(request.query);
    if (items !== 'permissions') return { data: {} };
    requirePermission(request.person, 'role_list');
    return { data: { permissions: permissionTree(textsFor(request)) } };
  });

  addResource(app, db, {
    path: '/role',
    kind: roleKind,
    record: Role,
    permission: 'role',
    owner: everybody,
    isNeeded: (_db, owner, id) =>
      isFixed(id) || findRecord(db, owner, roleKind, id)?.doc.isSystem === true || isHeld(id),
    check: (person, id, before, after) => check(db, person, id, before, after),
    problem: missing('name', 'code'),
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

const codesOf = (role: Doc) => (Array.isArray(role.permissions) ? role.permissions.map(String) : []);

/** Its holders can do less than before. */
function isCutDown(before: Doc, after: Doc): boolean {
  const left = new Set(codesOf(after));
  const isSwitchedOff = before.enabled !== false && after.enabled === false;
  return isSwitchedOff || after.roleType !== before.roleType || codesOf(before).some((code) => !left.has(code));
}

function check(db: Database, { rights, role }: Person, id: string, before: Doc, after: Doc) {
  if (rights.type !== 'root') {
    if (before.roleType === 'root' || after.roleType === 'root') throw forbidden;
    // Nobody has what a role gives that is switched off.
    const had = new Set(before.enabled === false ? [] : codesOf(before));
    if (codesOf(after).some((code) => !had.has(code) && !rights.codes.has(code))) throw forbidden;
    if (isCutDown(before, after) && !covers(db, rights, id)) throw beyondOwn;
  }
  const keepsType = after.roleType === before.roleType && after.enabled !== false;
  if (isFixed(id) && !keepsType) throw mustStay;
  if (id === memberRole && codesOf(after).some((code) => officePermissions.has(code))) throw forOfficeAlone;
  if (id === role && before.roleType === 'root' && !keepsType) throw ownRoot;
}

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
