// Edits of one record that began on the same state of it: in a form that was open for long, or on two phones.
import { equal } from '#core/model/equal.ts';

/** Whoever changes one of these means it together with the others as they see them: 500 tomans are not 500 rials. */
const together: readonly (readonly string[])[] = [
  ['mablagh', 'karmozd', 'currencyId', 'rialMablagh'],
  ['mablaghKol', 'currencyId'],
  ['meghdar', 'mablaghKharid', 'kharidCurrencyId'],
  ['meghdar', 'mablaghForoush', 'foroushCurrencyId'],
  ['meghdar', 'vahedType', 'vahedId'],
  ['mahaneBarname', 'vahedType'],
  ['mojodiAvaliye', 'mojodiAvaliyeTarikh'],
  ['transactionType', 'hesabBankiId', 'hesabBankiMaghsadId'],
  ['manba', 'marjaId', 'shart', 'astane'],
];

/** The members of the second in which it differs from the first. */
export function changesBetween<T extends object>(before: Partial<T>, after: T): Partial<T> {
  const differs = (name: string) => !equal(after[name as keyof T], before[name as keyof T]);
  const changed = new Set(together.filter((names) => names.some(differs)).flat());
  return Object.fromEntries(Object.entries(after).filter(([name]) => changed.has(name) || differs(name))) as Partial<T>;
}

/** What the person edited, on top of the record as it is by now. A record that is new or gone is taken as edited. */
export const lateEdit = <T extends object>(edited: T, before: T | undefined, now: T | undefined): T =>
  before && now ? { ...now, ...changesBetween(before, edited) } : edited;

/** These only ever move on, by themselves or with a payment, which is nobody's word about the record. */
export const advancing: ReadonlySet<string> = new Set(['nextRunAt', 'lastRunAt']);

/** Where a record stands among others: the later arrangement holds, and nobody needs to be asked. */
const arranged: ReadonlySet<string> = new Set(['sortOrder']);

/** What somebody changed of their own will. */
export const meantChanges = <T extends object>(before: Partial<T>, after: T): Partial<T> =>
  Object.fromEntries(
    Object.entries(changesBetween(before, after)).filter(([name]) => !advancing.has(name)),
  ) as Partial<T>;

/**
 * What is left to change in `theirs` when both edits began with `before`; undefined when they say different things about
 * the same.
 */
export function mergedChanges<T extends object>(before: Partial<T>, mine: T, theirs: T): Partial<T> | undefined {
  const others: Partial<T> = changesBetween(before, theirs);
  const left: [string, unknown][] = [];
  for (const [name, value] of Object.entries(changesBetween(before, mine))) {
    const other = others[name as keyof T];
    if (name in others && equal(value, other)) continue;
    const isLast = arranged.has(name) || (advancing.has(name) && isLater(value, other));
    if (!(name in others) || isLast) left.push([name, value]);
    else if (!advancing.has(name)) return;
  }
  return Object.fromEntries(left) as Partial<T>;
}

const isLater = (a: unknown, b: unknown) => Date.parse(String(a)) > Date.parse(String(b));
