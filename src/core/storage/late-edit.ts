// An edit that began on an earlier state of its record: others may have changed the record while the form was open.
import { equal } from '#core/model/equal.ts';

/** The members of the second in which it differs from the first. */
export const changesBetween = <T extends object>(before: Partial<T>, after: T): Partial<T> =>
  Object.fromEntries(
    Object.entries(after).filter(([name, value]) => !equal(value, before[name as keyof T])),
  ) as Partial<T>;

/** What the person edited, on top of the record as it is by now. A record that is new or gone is taken as edited. */
export const lateEdit = <T extends object>(edited: T, before: T | undefined, now: T | undefined): T =>
  before && now ? { ...now, ...changesBetween(before, edited) } : edited;
