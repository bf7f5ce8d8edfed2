// Roles are records of everybody. What a person may do follows from theirs as it is at the moment.
import { equal } from '#core/model/equal.ts';
import { Role } from '#core/model/records/role.ts';
import type { Database } from '#server/store/database.ts';
import { everybody, findRecord, writeRecord } from '#server/store/records.ts';
import { findSetting, writeSetting } from '#server/store/settings.ts';
import { everyPermission, memberRole, officePermissions, systemRoles, usable } from './permissions.ts';

export interface Rights {
  /** As the app is told it; "root" may do everything. */
  readonly type: string;
  readonly codes: ReadonlySet<string>;
}

export const roleKind = 'role';

/** By database, so that a list of two hundred codes is not read anew with each request. */
const known = new WeakMap<Database, Map<string, { readonly version: string; readonly rights: Rights }>>();

/**
 * Who has a role that is gone or switched off may do what every household may. So may whoever works for the office, beside
 * their work: nobody's own accounts go out of sight because they were let in there.
 */
export function rightsOf(db: Database, roleId: string): Rights {
  const version = `${versionOf(db, roleId)} ${versionOf(db, memberRole)}`;
  const held = known.get(db) ?? new Map();
  known.set(db, held);
  const last = held.get(roleId);
  if (last && last.version === version) return last.rights;
  const found = findRecord(db, everybody, roleKind, roleId);
  const role = found && Role.read({ ...found.doc, id: roleId });
  if (roleId !== memberRole && !role?.enabled) return rightsOf(db, memberRole);
  const own = role?.permissions ?? [];
  const isOfOffice = roleId !== memberRole && own.some((code) => officePermissions.has(code));
  const usual = isOfOffice ? rightsOf(db, memberRole).codes : [];
  const rights = { type: role?.roleType ?? 'user', codes: new Set([...usable(own), ...usual]) };
  held.set(roleId, { version, rights });
  return rights;
}

const versionOf = ({ sql }: Database, roleId: string) =>
  sql.get`SELECT updatedAt FROM record WHERE owner = ${everybody} AND kind = ${roleKind} AND id = ${roleId}`?.updatedAt;

/**
 * Whether somebody may give this role, or look after who has it: never more than they have themselves. What every household
 * may do is nothing to be given; and a role that is switched off may be switched on again.
 */
export function covers(db: Database, { type, codes }: Rights, roleId: string): boolean {
  if (type === 'root') return true;
  const role = Role.read({ ...findRecord(db, everybody, roleKind, roleId)?.doc, id: roleId });
  const usual = rightsOf(db, memberRole).codes;
  return role.roleType !== 'root' && role.permissions.every((code) => codes.has(code) || usual.has(code));
}

const setting = 'permissions';

/**
 * Provides the roles that come with the app. The office may have changed them since: only what this version brings for the
 * first time is added. Runs inside a transaction.
 */
export function provideRoles(db: Database) {
  const earlier = findSetting(db, everybody, setting)?.value;
  if (equal(earlier, everyPermission)) return;
  const isNew = (code: string) => !Array.isArray(earlier) || !earlier.includes(code);
  for (const { id, ...shipped } of systemRoles) {
    const doc = findRecord(db, everybody, roleKind, id)?.doc ?? {
      ...shipped,
      enabled: true,
      isSystem: true,
      permissions: [],
    };
    const kept = (doc.permissions as string[]).filter((code) => everyPermission.includes(code));
    const permissions = [...new Set([...kept, ...shipped.permissions.filter(isNew)])];
    writeRecord(db, everybody, roleKind, id, { doc: { ...doc, permissions } });
  }
  writeSetting(db, everybody, setting, everyPermission);
}
