// The people of the office.
import { addPerson, editPerson, findPersonByMobile, type Person } from '#server/people/people.ts';
import type { Database } from '#server/store/database.ts';
import { findSetting, writeSetting } from '#server/store/settings.ts';

const staff = [
  { mobile: '09120000002', role: 'staff', firstName: 'سمانه', lastName: 'پشتیبان' },
  { mobile: '09120000003', role: 'root', firstName: 'مدیر', lastName: 'سامانه' },
] as const;

/** Once: what the office makes of them afterwards stays. Runs inside a transaction. */
function hire(db: Database, { mobile, role, ...name }: (typeof staff)[number]): Person {
  const { id } = findPersonByMobile(db, mobile) ?? addPerson(db, mobile);
  if (!findSetting(db, id, 'hired')) {
    editPerson(db, id, { ...name, role, source: 'other' });
    writeSetting(db, id, 'hired', true);
  }
  return findPersonByMobile(db, mobile)!;
}

/** Who answers the tickets. Runs inside a transaction. */
export const hireHelper = (db: Database): Person => hire(db, staff[0]);

/** Gives their mobile numbers, the one who may do everything last. */
export const provideStaff = (db: Database): string[] =>
  staff.map((person) => db.transaction(() => hire(db, person)).mobile);
