// What people do with the app that can be counted, for rewards and for the first steps of an invited friend.
import { addMonths, jalaliMonthStart, type YearMonth } from '#core/model/jalali.ts';
import type { Texts, TextTriple } from '#core/model/language.ts';
import type { Database } from '#server/store/database.ts';

const titles = {
  transaction: ['ثبت تراکنش', 'Record transactions', 'تسجيل المعاملات'],
  hadaf: ['ساختن هدف پس‌انداز', 'Set savings goals', 'إنشاء أهداف ادخار'],
} as const satisfies Record<string, TextTriple>;

/** The name is the kind of record that comes from it. */
export type Ability = keyof typeof titles;

/** So many times somebody has to do it. */
export interface Condition {
  readonly ability: Ability;
  readonly count: number;
}

export const isAbility = (name: string | null): name is Ability => name !== null && Object.hasOwn(titles, name);

/** Who has done it so often. */
export const peopleWith = ({ sql }: Database, { ability, count }: Condition): readonly string[] =>
  sql.all`
    SELECT owner FROM record WHERE owner <> '' AND kind = ${ability} AND deletedAt IS NULL
    GROUP BY owner HAVING count(*) >= ${count}`.map(({ owner }) => String(owner));

/** For the office, which makes conditions of them. */
export const abilitiesIn = (t: Texts) =>
  Object.entries<TextTriple>(titles).map(([key, title]) => ({
    key,
    title: t(...title),
    description: '',
    kind: 'shomaresh',
  }));

export const titleOf = (ability: Ability): TextTriple => titles[ability];

/** What counts of it: what belongs to the days of a month, or what was recorded since that time. */
export interface Counted {
  readonly month?: YearMonth | undefined;
  readonly since?: number;
}

export function countOf(
  { sql }: Database,
  owner: string,
  ability: Ability,
  { month, since = 0 }: Counted = {},
): number {
  if (!month) {
    return Number(
      sql.get`
        SELECT count(*) AS count FROM record WHERE owner = ${owner} AND kind = ${ability} AND deletedAt IS NULL
          AND coalesce(madeAt, '') >= ${since === 0 ? '' : new Date(since).toISOString()}`!.count,
    );
  }
  const [start, end] = [month, addMonths(month, 1)].map((begun) => jalaliMonthStart(begun).toISOString());
  return Number(
    sql.get`
      SELECT count(*) AS count FROM record WHERE owner = ${owner} AND kind = ${ability} AND deletedAt IS NULL
        AND doc ->> 'tarikh' >= ${start!} AND doc ->> 'tarikh' < ${end!}`!.count,
  );
}
