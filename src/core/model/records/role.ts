// What the office allows a group of people.
import { collected, flag, id, record, textOr, texts } from '../record.ts';

export const Role = record('Role', {
  id,
  name: textOr(''),
  code: textOr(''),
  /** "root" may do everything, "admin" belongs to the office, everybody else is a "user". */
  roleType: textOr('user'),
  enabled: flag(true),
  /** Came with the app and cannot be deleted. */
  isSystem: flag(),
  permissions: collected(texts()),
});
export type Role = ReturnType<typeof Role.read>;
