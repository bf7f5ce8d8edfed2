// The people who have an account here.

import { newId } from '#core/model/ids.ts';
import { tomanCurrencyId } from '#core/model/money.ts';
import { unturned } from '#core/model/unturned.ts';
import { seedHousehold } from '#server/given/household.ts';
import { forbidden, Refusal } from '#server/http/refusal.ts';
import type { Database } from '#server/store/database.ts';
import { actForOffice, noteEdit } from '#server/store/edits.ts';
import { memberRole, officePermissions } from './permissions.ts';
import { type Rights, rightsOf } from './roles.ts';

export interface Person {
  readonly id: string;
  readonly mobile: string;
  readonly firstName: string;
  readonly lastName: string | null;
  readonly currencyId: string | null;
  /** The id of the role. */
  readonly role: string;
  /** What the role allows at the moment. */
  readonly rights: Rights;
  /** The hashed password. */
  readonly password: string | null;
  /** How the person came to know the app. */
  readonly source: string | null;
  readonly email: string | null;
  /** The office may close an account. */
  readonly enabled: boolean;
  readonly createdAt: string;
}

/** As the app sends it. */
export const isMobile = (text: string): boolean => /^09\d{9}$/.test(text);

export const unusableNumber = new Refusal(422, (t) =>
  t(
    'شماره‌ی موبایل درست نیست. نمونه: ۰۹۱۲۳۴۵۶۷۸۹',
    'The mobile number is not valid. Example: 09123456789',
    'رقم الهاتف غير صحيح. مثال: 09123456789',
  ),
);

/** What others may call the person; empty until there is more than the number. */
export const nameOf = ({ firstName, lastName }: Pick<Person, 'firstName' | 'lastName'>): string =>
  isMobile(firstName) ? '' : [firstName, lastName].filter(Boolean).join(' ');

/** A name or title that one person types and the phones of others keep. */
export const shortened = (name: string): string => unturned(name).slice(0, 100);

const withRights = (db: Database, row: unknown) =>
  row
    ? ({ ...row, enabled: Boolean((row as Person).enabled), rights: rightsOf(db, (row as Person).role) } as Person)
    : undefined;

export const findPerson = (db: Database, id: string) =>
  withRights(db, db.sql.get`SELECT * FROM person WHERE id = ${id}`);
export const findPersonByMobile = (db: Database, mobile: string) =>
  withRights(db, db.sql.get`SELECT * FROM person WHERE mobile = ${mobile}`);

export const may = ({ rights }: Person, permission: string) => rights.type === 'root' || rights.codes.has(permission);

export function requirePermission(person: Person, permission: string) {
  if (!may(person, permission)) throw forbidden;
  if (officePermissions.has(permission)) actForOffice();
}

type Newcomer = Omit<Person, 'currencyId' | 'password' | 'rights' | 'email' | 'enabled'>;

/** An account without a household, which comes with the first sign-in. False when the number has an account. */
export function register({ sql }: Database, newcomer: Newcomer): boolean {
  const { id, mobile, firstName, lastName, role, source, createdAt } = newcomer;
  const { changes } = sql.run`
    INSERT INTO person (id, mobile, firstName, lastName, currencyId, role, source, createdAt)
    VALUES (${id}, ${mobile}, ${firstName}, ${lastName}, ${tomanCurrencyId}, ${role}, ${source}, ${createdAt})
    ON CONFLICT DO NOTHING`;
  return changes > 0;
}

/** Gives the account what is needed to record the first expense, unless it ever had that. Runs inside a transaction. */
export function settleIn(db: Database, id: string) {
  const hasHousehold = db.sql.get`SELECT 1 FROM record WHERE owner = ${id} AND kind = 'transaction-category' LIMIT 1`;
  if (!hasHousehold) seedHousehold(db, id);
}

/** A new account with its household. Runs inside a transaction. */
export function addPerson(db: Database, mobile: string, role = memberRole): Person {
  const id = newId();
  const createdAt = new Date().toISOString();
  // Until the person gives a name, the number stands for it.
  register(db, { id, mobile, firstName: mobile, lastName: null, role, source: null, createdAt });
  settleIn(db, id);
  return findPerson(db, id)!;
}

export function editPerson(db: Database, id: string, edits: Partial<Omit<Person, 'id' | 'createdAt' | 'rights'>>) {
  const { sql } = db;
  const row = sql.get`SELECT * FROM person WHERE id = ${id}` as unknown as Person;
  const before = { ...row, enabled: Boolean(row.enabled) };
  const person = { ...before, ...edits };
  sql.run`
    UPDATE person SET mobile = ${person.mobile}, firstName = ${person.firstName}, lastName = ${person.lastName},
      currencyId = ${person.currencyId}, role = ${person.role}, password = ${person.password}, source = ${person.source},
      email = ${person.email}, enabled = ${Number(person.enabled)}
    WHERE id = ${id}`;
  noteEdit(db, { owner: id, kind: 'user', before, after: person });
}
