// An edit that began on an earlier state of its record: others may have changed the record while the form was open.
import { equal } from '#core/model/equal.ts';

/** Whoever changes one of these means it together with the others as they see them: 500 tomans are not 500 rials. */
const money = ['mablagh', 'karmozd', 'currencyId'];

/** The members of the second in which it differs from the first. */
export function changesBetween<T extends object>(before: Partial<T>, after: T): Partial<T> {
  const differs = (name: string) => !equal(after[name as keyof T], before[name as keyof T]);
  const hasOtherMoney = money.some(differs);
  return Object.fromEntries(
    Object.entries(after).filter(([name]) => differs(name) || (hasOtherMoney && money.includes(name))),
  ) as Partial<T>;
}

/** What the person edited, on top of the record as it is by now. A record that is new or gone is taken as edited. */
export const lateEdit = <T extends object>(edited: T, before: T | undefined, now: T | undefined): T =>
  before && now ? { ...now, ...changesBetween(before, edited) } : edited;
