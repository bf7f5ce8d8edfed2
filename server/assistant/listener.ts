// Who asks, from where, and the books that answer.
import type { FactBundle } from '#core/model/entity-ref.ts';
import { addJalaliMonths } from '#core/model/jalali.ts';
import { isHomeCurrency, tomanCurrencyId } from '#core/model/money.ts';
import type { RecordType } from '#core/model/record.ts';
import { type Basis, basisFor } from '#server/features/plan/basis.ts';
import { type Household, householdOf } from '#server/people/household.ts';
import type { Person } from '#server/people/people.ts';
import type { Database } from '#server/store/database.ts';
import { membersOf } from './books/members.ts';
import type { Page } from './form.ts';
import { namesOf } from './slots/names.ts';
import type { House } from './slots/slots.ts';

export interface Listener extends House {
  readonly basis: Basis;
  readonly page: Page;
  readonly story: FactBundle | null;
}

export const nowhere: Page = { scope: '', entityId: '', label: '' };

/** Nothing changes while one question is answered, and most of it is asked for again and again. */
function readOnce(household: Household): Household {
  // Keyed by the kind alone, so a kind has to be read with the same `RecordType` throughout: a
  // second type would be handed the first one's list.
  const known = new Map<string, readonly unknown[]>();
  return {
    ...household,
    recordsOf<T>(kind: string, type: RecordType<T>) {
      // An empty list counts as found, so a kind without records is read only once too. All who
      // ask share the same array and must not change it.
      const found = (known.get(kind) as readonly T[] | undefined) ?? household.recordsOf(kind, type);
      known.set(kind, found);
      return found;
    },
  };
}

/** For one question. */
export function listenTo(
  db: Database,
  person: Person,
  { page = nowhere, story = null }: Partial<Pick<Listener, 'page' | 'story'>> = {},
): Listener {
  // The cache goes round the household before `basisFor` gets it, so whatever reads through the
  // basis shares it. `page` and `story` stand after the spread, to replace the defaults from
  // `listenFor`.
  return { ...listenFor(basisFor(readOnce(householdOf(db, person)), Date.now()), person), page, story };
}

export function listenFor(basis: Basis, person: Pick<Person, 'firstName' | 'currencyId'>): Listener {
  const { language, now } = basis;
  const members = membersOf(basis, person.firstName);
  // Toman, and any currency that is not a home one, gives ten rials to the unit; another home
  // currency gives one.
  const isToman = person.currencyId === tomanCurrencyId || !isHomeCurrency(person.currencyId);
  // The pair is one Jalali month before the next income and the date of that income, worked out
  // only when called.
  const paydays = (): readonly [Date, Date] => {
    const { date } = basis.advice.nextIncome;
    return [addJalaliMonths(date, -1), date];
  };
  return {
    ...{ basis, page: nowhere, story: null, paydays },
    ...{ language, now, homeRials: isToman ? 10 : 1, names: namesOf(basis, members.speaker) },
    ...members,
  };
}
