// What people call by one word, and the household files under several: the car, the children, loans, a journey.
import { dayNumber, startOfDay } from '#core/model/day-number.ts';
import { installmentCategoryId } from '#core/model/installments/category.ts';
import { isCopyOf } from '#core/model/misc-category.ts';
import { HesabBanki } from '#core/model/records/hesab-banki.ts';
import type { Transaction } from '#core/model/records/transaction.ts';
import { booksFor } from '#server/features/advice/advice.ts';
import type { Basis } from '#server/features/plan/basis.ts';
import { transactionsBetween } from '#server/features/transactions/transactions.ts';
import type { Named } from '../slots/names.ts';
import { comparable, phraseKey, sameThings as samePhrases } from '../slots/same-things.ts';
import { heardAs, isLatin, soundsOf } from '../words/consonants.ts';
import { formsOf } from '../words/endings.ts';
import { isGivenName, isRelative } from '../words/people.ts';
import { spelled, wordsOf } from '../words/spelling.ts';
import { anyOf, type Filed, filedIn, ofCategory, ofTitles, type Picked, recordedAs } from './picked.ts';

export const namesIn = (title: string): readonly string[] =>
  wordsOf(title.replace(/['’]s(?!\p{L})/gu, '')).flatMap(
    ({ word }) => [word, word.replace(/^ل/u, '')].find(isGivenName) ?? [],
  );

const [ofChildren, ofPupils] = [['فرزند'], ['فرزند', 'آموزش']];

const isAbout = (basis: Basis, id: string, names: readonly string[]): boolean =>
  [id, basis.categories.get(id)?.parentId].some((one) => one && names.includes(recordedAs(basis, one)));

/** What is bought for them, or what they learn while they have no account, bears their names. */
export function childrenOf(basis: Basis): ReadonlySet<string> {
  const members = new Set(basis.recordsOf('hesab-banki', HesabBanki).flatMap(({ name }) => namesIn(name)));
  const named = filedIn(basis, 'hazine').flatMap(({ title, categoryId }) =>
    isAbout(basis, categoryId, ofPupils)
      ? namesIn(title).filter((name) => !members.has(name) || isAbout(basis, categoryId, ofChildren))
      : [],
  );
  return new Set(named);
}

const school = /(?<!\p{L})مدرسه|مهد ?\u200c?کودک/u;
/** "لباس بچه", but not "رستوران با بچه‌ها" or "عیدی بچه‌های فامیل" */
const forChildren =
  /(?<!با )(?<!\p{L})بچه(?:[\s\u200c]?ها)?$|اطفال|کودک|for (?:the )?(?:kids|children)$|ل?ل(?:جهال|أطفال|أولاد)$/u;

/**
 * What bears the name of one of them, and what is filed with it where nobody else is named: the fee of the school to which
 * only she goes.
 */
function paidForChildren(basis: Basis, name: string, whom: ReadonlySet<string>, isAll: boolean): Picked {
  const filed = filedIn(basis, 'hazine');
  const isTheirs = (id: string) => {
    const names = filed.flatMap(({ title, categoryId }) => (categoryId === id ? namesIn(title) : []));
    return names.every((name) => whom.has(name)) && (names.length > 0 || (isAll && isAbout(basis, id, ofChildren)));
  };
  const isNamed = (title: string) => namesIn(title).some((one) => whom.has(one));
  // All that is paid for "babysitter Zohreh" is her wage.
  const isChild = isAll || filed.filter(({ title }) => isNamed(title)).length > 1;
  const ofThem = [...basis.categories.keys()].filter((id) => isChild && isAbout(basis, id, ofPupils));
  const own = new Set(ofThem.filter(isTheirs));
  const isPupil = filed.some(({ title, categoryId }) => own.has(categoryId) && school.test(title));
  const theirs = new Set(
    filed.flatMap(({ title }) =>
      isNamed(title) || (isPupil && school.test(title)) || (isAll && forChildren.test(title)) ? title : [],
    ),
  );
  return {
    ...{ kind: 'category', name, isMatter: true },
    fits: ({ description, categoryId }) => own.has(categoryId ?? '') || theirs.has(description ?? ''),
  };
}

const ofCar = ['بنزین', 'سرویس و تعمیر خودرو'];
const insuranceOfCar = /شخص.?ثالث|بیمه.* (?:خودرو|ماشین|بدنه)|car insurance|تأمين (?:ال)?سيار/iu;
/** What bears the name of "نیسان", where that is the car: its repairs do, and all fuel that bears any name. */
function ofCarCalled(basis: Basis, word: string): readonly string[] {
  const named = filedIn(basis, 'hazine').filter(({ title }) => /\s/.test(title));
  const own = named.filter(({ title }) => formsOf(word).includes(wordsOf(title).at(-1)?.word ?? ''));
  const [fuel = [], repairs = []] = ofCar.map((of) => named.filter((one) => recordedAs(basis, one.categoryId) === of));
  const isCar = fuel.length > 0 && fuel.every((one) => own.includes(one)) && repairs.some((one) => own.includes(one));
  return isCar ? own.map(({ title }) => title) : [];
}

/** Fuel, repairs and insurance; the loan for it is asked about as such. */
function paidForCar(basis: Basis, named: readonly string[]): Picked | undefined {
  const own = [...basis.categories.values()].filter(({ id }) => ofCar.includes(recordedAs(basis, id)));
  const insurance = filedIn(basis, 'hazine').flatMap(({ title }) => (insuranceOfCar.test(title) ? title : []));
  const parts = own.map((one) => ofCategory(basis, one));
  const car = anyOf(basis.t('خودرو', 'the car', 'السيارة'), [...parts, ofTitles('', [...insurance, ...named])]);
  return car && { ...car, isMatter: true };
}

/** As their installments, or under the category of such. "قسط ماشین" is paid for that one loan, and not for the car. */
export function paidForLoans(basis: Basis, one?: Pick<Named, 'id' | 'name'>): Picked {
  const plans = booksFor(basis, basis.now).plans.filter(({ id }) => !one || id === one.id);
  const shares = plans.flatMap(({ items }) => items.flatMap((item) => item.transactions));
  const paid = new Set(shares.map(({ transactionId }) => transactionId));
  const all = [...basis.categories.values()].find((category) => isCopyOf(category, installmentCategoryId))?.id;
  const isCalled = ({ categoryId, description }: Transaction) =>
    one ? (description ?? '').endsWith(one.name) : all !== undefined && categoryId === all;
  return {
    ...{ kind: 'category', name: one?.name ?? basis.t('قسط‌ها', 'installments', 'الأقساط') },
    fits: (each) => paid.has(each.id) || isCalled(each),
  };
}

const days = 7;

/** "بارسا" and "Parsa" are پارسا, and "Kish" is کیش. */
const isHeard = (form: string, name: string) =>
  heardAs(form) === heardAs(name) || (isLatin(form) && !isLatin(name) && soundsOf(form) === soundsOf(name));
const called = (word: string) => samePhrases.get(phraseKey([word]))?.[0] ?? word;

/** What was paid on the way within a week is one journey. "شمال" ends "ویلای شمال": all that was paid while they were there. */
function journeysTo(basis: Basis, place: string): Picked | undefined {
  const travel = [...basis.categories.values()].find(({ id }) => recordedAs(basis, id) === 'سفر');
  if (!travel) return;
  const { fits } = ofCategory(basis, travel);
  // "هدايا ببيروت"
  const isThere = ({ title }: Pick<Filed, 'title'>) =>
    place === '' || formsOf(wordsOf(title).at(-1)?.word ?? '').some((form) => isHeard(called(place), called(form)));
  const there = filedIn(basis, 'hazine').filter((one) => one.categoryId === travel.id && isThere(one));
  const [name] = there.map(({ title }) => title.split(' ').at(-1)!).toSorted((a, b) => a.length - b.length);
  if (name === undefined) return;
  const { db, owner, now } = basis;
  const all = transactionsBetween(db, owner, new Date(0), startOfDay(now, 1));
  const paid = all.filter((one) => one.transactionType === 'hazine' && one.tarikh);
  const journeys: Transaction[][] = [];
  for (const one of paid.filter(fits)) {
    const last = journeys.at(-1);
    if (last && dayNumber(last.at(-1)!.tarikh!) - dayNumber(one.tarikh!) <= days) last.push(one);
    else journeys.push([one]);
  }
  const during = (some: readonly (readonly Transaction[])[]) => {
    const stretches = some.map((journey) => ({
      from: startOfDay(journey.at(-1)!.tarikh!).toISOString(),
      to: startOfDay(journey[0]!.tarikh!, 1).toISOString(),
    }));
    return ({ tarikh }: Transaction) => stretches.some(({ from, to }) => tarikh! >= from && tarikh! < to);
  };
  const meant = journeys.filter((journey) => journey.some(({ description }) => isThere({ title: description ?? '' })));
  const isThen = during(meant);
  // "شام در نقش جهان" is filed with the restaurants, and was only ever paid on a journey.
  const isOnJourney = during(journeys);
  const times = Map.groupBy(paid, ({ description }) => description);
  const isOnlyThere = ({ description }: Transaction) =>
    times.get(description)!.length > 1 && times.get(description)!.every(isOnJourney);
  // "The suit for the wedding" was bought weeks before, "کباب شمال" is eaten every week.
  const isForIt = ({ description }: Transaction) =>
    place !== '' && times.get(description)!.length <= meant.length && isThere({ title: description ?? '' });
  const isOf = (one: Transaction) => isForIt(one) || (isThen(one) && (fits(one) || isOnlyThere(one)));
  const ids = new Set(paid.filter(isOf).map(({ id }) => id));
  return {
    kind: 'category',
    name: place ? name : travel.name,
    isJourney: true,
    fits: ({ id }) => ids.has(id),
  };
}

/** "The motor" is the car, and "the weans" are the children. */
const isOne = (things: string, word: string): boolean =>
  formsOf(comparable(word)).some((form) => things.split(' ').includes(samePhrases.get(form)?.join(' ') ?? form));

/** "قبض", "bills" */
export const isBill = (word: string): boolean => isOne('قبض', word);
export const isOfLoan = (word: string): boolean => isOne('قسط اقساط وام قروض', word);
/** "Our travels" are all that is filed so. */
export const isJourney = (word: string): boolean => isOne('سفر', word);

/** "آرتین", which is compared as "ارتین" */
const asWritten = (basis: Basis, name: string): string =>
  filedIn(basis, 'hazine')
    .flatMap(({ title }) => title.split(/['’]s\s|\s/))
    .find((word) => spelled(word) === name) ?? name;

/** What everybody calls by one word, and the household files under several. */
export function matterOf(basis: Basis, words: readonly string[]): Picked | undefined {
  const [first = '', ...others] = words;
  // "The north trip" is "سفر شمال".
  const [trip, place = ''] = others.length === 1 && isJourney(others[0]!) ? [others[0]!, first] : words;
  if (isJourney(trip ?? '') && others.length < 2) return journeysTo(basis, place);
  if (others.length > 0) return;
  const ofCarNamed = ofCarCalled(basis, first);
  if (isOne('خودرو', first) || ofCarNamed.length > 0) return paidForCar(basis, ofCarNamed);
  if (isOfLoan(first)) return paidForLoans(basis);
  const children = childrenOf(basis);
  if (isOne('بچه', first)) return paidForChildren(basis, basis.t('بچه‌ها', 'the children', 'الأولاد'), children, true);
  const child = [...children].find((name) => formsOf(first).some((form) => isHeard(form, name)));
  if (child) return paidForChildren(basis, asWritten(basis, child), new Set([child]), false);
  // "بلیت شیراز برای منصور" leads to no such place.
  return isGivenName(first) || isRelative(first) ? undefined : journeysTo(basis, first);
}
