// A household as the clock's sources see it: its records, what it wants to hear and when, and how to write to it.
import { CurrencyFormatter } from '#core/model/currency-format.ts';
import { calledIn } from '#core/model/given-names.ts';
import { docOf } from '#core/model/json.ts';
import { type AppLanguage, type Texts, textsIn } from '#core/model/language.ts';
import { CurrencyRates } from '#core/model/money.ts';
import { type MoneyWriter, moneyWriter } from '#core/model/money-writer.ts';
import type { RecordType } from '#core/model/record.ts';
import { Currency } from '#core/model/records/currency.ts';
import { ReminderPref } from '#core/model/records/reminder.ts';
import type { Database } from '#server/store/database.ts';
import { entityOf, everybody, listRecords } from '#server/store/records.ts';
import { findSetting } from '#server/store/settings.ts';
import { languageOfPerson } from './language.ts';
import type { Person } from './people.ts';

export interface Household {
  readonly db: Database;
  readonly owner: string;
  /** To write about: what every household is given is called as in its language. */
  recordsOf<T>(kind: string, type: RecordType<T>): readonly T[];
  settingOf(name: string): unknown;
  /** How many days ahead dues are announced that have no days of their own. */
  readonly dueDaysBefore: number;
  readonly language: AppLanguage;
  readonly t: Texts;
  readonly money: MoneyWriter;
  readonly currency: CurrencyFormatter;
}

/** @param language their own, unless something is written for later in all of them */
export function householdOf(
  db: Database,
  { id, currencyId }: Pick<Person, 'id' | 'currencyId'>,
  language = languageOfPerson(db, id),
): Household {
  const recordsIn = <T>(owner: string, kind: string, type: RecordType<T>) =>
    listRecords(db, owner, kind).map((stored) => type.read(calledIn(language, kind, entityOf(stored))));
  return {
    db,
    owner: id,
    recordsOf: (kind, type) => recordsIn(id, kind, type),
    settingOf: (name) => findSetting(db, id, name)?.value,
    get dueDaysBefore() {
      return ReminderPref.read(docOf(this.settingOf('/reminder/pref'))).dueDaysBefore;
    },
    language,
    t: textsIn[language],
    get currency() {
      return new CurrencyFormatter(currencyId, recordsIn(everybody, 'currency', Currency), language);
    },
    get money() {
      return moneyWriter(this.currency, new CurrencyRates(currencyId));
    },
  };
}
