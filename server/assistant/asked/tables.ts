// Some 2,900 sentences of people who never saw the code, by what they speak of.
import type { AppLanguage } from '#core/model/language.ts';
import type { Books } from './books.ts';
import type { Checked } from './checked.ts';
import { conditionsInArabic, conditionsInEnglish, conditionsInPersian } from './conditions.ts';
import { debts } from './debts.ts';
import { deeds } from './deeds.ts';
import { driver } from './driver.ts';
import { inTheShop, ofTheTailor, ofTheTeacher, onTheFarm } from './elsewhere.ts';
import { formal } from './formal.ts';
import { goingOn } from './going-on.ts';
import { happened } from './happened.ts';
import type { HouseholdName } from './households/index.ts';
import { narrowed } from './narrowed.ts';
import { arabic, english } from './other-languages.ts';
import { owned, ownedInPlainWords } from './owned.ts';
import { plans } from './plans.ts';
import { questions } from './questions.ts';
import { singles } from './single.ts';
import { spending } from './spending.ts';
import { statements } from './statements.ts';
import { strangersInArabic, strangersInEnglish, strangersInPersian } from './strangers.ts';
import { things } from './things.ts';
import { told } from './told.ts';

/**
 * Joins a list of sentences to the language and the household they are asked in. The names under
 * which tables are kept below are those that testTables takes, and an unknown one fails there as
 * soon as its household is read.
 */
export interface Table {
  /**
   * Noted for the person by scoreOf before the first question, so a table holds sentences of one
   * language.
   */
  readonly language: AppLanguage;
  /**
   * Takes the books because many wanted figures are worked out from them, so it has to be called
   * with those of the person who asks. Fixed lists are wrapped in a function to fit. The order of
   * rows counts, since a "+" row goes on with the one above, even across lists that are spread
   * together.
   */
  readonly checkedBy: (books: Books) => readonly Checked[];
  /** Asked by another household than the demo's. */
  readonly household?: HouseholdName;
}

/**
 * Leaves the household unset, by which testTables falls back to the demo's person. Tables of other
 * households spread this result and add their name.
 */
const table = (checkedBy: Table['checkedBy'], language: AppLanguage = 'fa'): Table => ({ language, checkedBy });

/** One after another they take minutes. */
export const tables: Readonly<Record<string, Table>> = {
  questions: table(questions),
  goingOn: table((books) => [...goingOn(books), ...narrowed]),
  things: table(things),
  spending: table(spending),
  singles: table(singles),
  plans: table(plans),
  formal: table(() => formal),
  told: table(() => [...statements, ...told, ...happened, ...deeds]),
  owned: table(() => [...debts, ...owned, ...ownedInPlainWords]),
  conditions: table(() => conditionsInPersian),
  arabic: table((books) => [...arabic(books), ...conditionsInArabic], 'ar'),
  english: table((books) => [...english(books), ...conditionsInEnglish], 'en'),
  strangers: table(strangersInPersian),
  strangersInArabic: table(strangersInArabic, 'ar'),
  strangersInEnglish: table(strangersInEnglish, 'en'),
  driver: { ...table(driver), household: 'driver' },
  shop: { ...table(() => inTheShop), household: 'shop' },
  farmer: { ...table(() => onTheFarm), household: 'farmer' },
  teacher: { ...table(() => ofTheTeacher, 'en'), household: 'teacher' },
  tailor: { ...table(() => ofTheTailor, 'ar'), household: 'tailor' },
};
