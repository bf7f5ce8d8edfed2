// What people call by one word, and the household files under several: the car, the children, one of them, a ride.
import { recordedName } from '#core/model/given-names.ts';
import { HesabBanki } from '#core/model/records/hesab-banki.ts';
import type { Transaction } from '#core/model/records/transaction.ts';
import type { Basis } from '#server/features/plan/basis.ts';
import { meaningsOf } from '../../lexicon/same-words.ts';
import { once } from '../../once.ts';
import { isGivenName } from '../../words/people.ts';
import { spelled, wordsOf } from '../../words/spelling.ts';
import { insuranceOfCars, isOfCars, ofCategory, ofTitles, type Picked } from './pick.ts';

interface Filed {
  readonly title: string;
  readonly categoryId: string;
}

/** Under which titles was ever paid, and where each of them is filed. */
const filedIn = once(({ db, owner }): readonly Filed[] =>
  db.sql.all`
    SELECT DISTINCT doc ->> 'description' AS title, doc ->> 'categoryId' AS id FROM record
    WHERE owner = ${owner} AND kind = 'transaction' AND deletedAt IS NULL
      AND doc ->> 'transactionType' = 'hazine'`.map(({ title, id }) => ({
    title: `${title ?? ''}`,
    categoryId: `${id ?? ''}`,
  })),
);

/** Who is named there. "رستوران با هستی" was with her, and not for her alone. */
function namesIn(title: string, isWithToo: boolean): readonly string[] {
  const words = wordsOf(title).map(({ word }) => word);
  const beside = words.indexOf('با');
  return words.filter((word, at) => isGivenName(word) && (isWithToo || beside < 0 || at < beside));
}

const isAbout = ({ categories }: Basis, id: string, names: ReadonlySet<string>): boolean => {
  const category = categories.get(id);
  const above = categories.get(category?.parentId ?? '');
  return [category, above].some((one) => one && names.has(recordedName('transaction-category', one.name)));
};
const ofChildren = new Set(['فرزند']);
const ofPupils = new Set(['فرزند', 'آموزش']);

/** They have no account, and what is bought for them or what they learn bears their names. */
function childrenOf(basis: Basis): ReadonlySet<string> {
  const members = new Set(basis.recordsOf('hesab-banki', HesabBanki).flatMap(({ name }) => namesIn(name, true)));
  const named = filedIn(basis).flatMap(({ title, categoryId }) =>
    isAbout(basis, categoryId, ofPupils) ? namesIn(title, false) : [],
  );
  return new Set(named.filter((name) => !members.has(name)));
}

const school = /(?<!\p{L})مدرسه|مهد ?\u200c?کودک/u;
/** "لباس بچه", but not "رستوران با بچه‌ها" or "عیدی بچه‌های فامیل" */
const forChildren = /(?<!با )(?<!\p{L})بچه(?:[\s\u200c]?ها)?$|اطفال|کودک/u;

/**
 * Whatever bears the name of one of them, and what is filed with it where nobody else is named: the fee of the school that
 * only she goes to.
 */
function paidForThem(basis: Basis, name: string, whom: ReadonlySet<string>, isAll: boolean): Picked {
  const filed = filedIn(basis);
  const named = Map.groupBy(
    filed.filter(({ title }) => namesIn(title, false).length > 0),
    ({ categoryId }) => categoryId,
  );
  const isTheirs = (id: string) =>
    isAbout(basis, id, ofPupils) &&
    (named.get(id) ?? []).flatMap(({ title }) => namesIn(title, false)).every((one) => whom.has(one)) &&
    (named.has(id) || (isAll && isAbout(basis, id, ofChildren)));
  const own = new Set([...basis.categories.keys()].filter(isTheirs));
  const isPupil = filed.some(({ title, categoryId }) => own.has(categoryId) && school.test(title));
  const isFor = ({ title, categoryId }: Filed) =>
    own.has(categoryId) ||
    namesIn(title, true).some((one) => whom.has(one)) ||
    (isPupil && school.test(title)) ||
    (isAll && forChildren.test(title));
  const fits = ({ description, categoryId }: Transaction) =>
    isFor({ title: description ?? '', categoryId: categoryId ?? '' });
  const titles = new Set(filed.filter(isFor).map(({ title }) => title));
  const parts = [...titles].map((title): Picked => {
    const titled = ofTitles(title || name, [title]);
    return { ...titled, fits: (one) => (one.description ?? '') === title && fits(one) };
  });
  return { kind: 'category', name, parts, fits };
}

const carCategories = ['بنزین', 'سرویس و تعمیر خودرو'];
/** Its fuel and its repairs; the loan for it is asked about as such. */
function paidForCar(basis: Basis, name: string): Picked | undefined {
  const { categories, t } = basis;
  const own = [...categories.values()].filter((one) =>
    carCategories.includes(recordedName('transaction-category', one.name)),
  );
  if (own.length < carCategories.length) return;
  const insurance: Picked = {
    ...{ kind: 'title', name: t('بیمه', 'Insurance', 'التأمين') },
    fits: ({ description }) => insuranceOfCars.test(description ?? ''),
  };
  const parts = [...own.map((one) => ofCategory(basis, one)), insurance];
  return { kind: 'category', name, parts, fits: (one) => parts.some((part) => part.fits(one)) };
}

/** All that belongs to what was named, wherever it is filed: "خرج ماشین", "خرج بچه‌ها", "خرج هستی". */
export function matterOf(basis: Basis, pick: Picked, flow: string): Picked {
  if (flow !== 'hazine' || pick.kind === 'account' || pick.place || pick.parts || pick.unsaid) return pick;
  const children = childrenOf(basis);
  const category = basis.categories.get(pick.id ?? '');
  if (category && recordedName('transaction-category', category.name) === 'فرزند') {
    const name = basis.t('بچه‌ها', 'the children', 'الأولاد');
    return paidForThem(basis, name, children, true);
  }
  if (pick.kind !== 'title') return pick;
  const [whom] = meaningsOf(spelled(pick.name)).filter((one) => children.has(one));
  if (whom) return paidForThem(basis, pick.name, new Set([whom]), false);
  return (isOfCars(pick.name) && paidForCar(basis, pick.name)) || pick;
}

/** "کدوم بچه بیشتر خرج داره": each of them for itself. */
export const eachChild = (basis: Basis): readonly Picked[] =>
  [...childrenOf(basis)].map((name) => paidForThem(basis, name, new Set([name]), false));

/** "آخرین قبضی که دادیم" was for gas, and no phone card that is filed with the bills. */
export function onlyBills(basis: Basis, pick: Picked): Picked {
  const category = basis.categories.get(pick.id ?? '');
  if (!category || recordedName('transaction-category', category.name) !== 'قبض‌ها') return pick;
  const titles = filedIn(basis).flatMap(({ title }) => (/^قبض(?!\p{L})/u.test(title) ? title : []));
  return titles.length > 0 ? { ...ofTitles(pick.name, titles), isWhole: false } : pick;
}

const feast = /(?<!\p{L})(?:عید|نوروز)(?!\p{L})/u;
/** "خرید عید پارسال": what was bought for it, and not all that was paid in those weeks. */
export function boughtForFeast(basis: Basis, text: string): Picked | undefined {
  const [said] = /خرید(?:[\s\u200c]?ها|ا)?(?:ی)? (?:شب )?(?:عید|نوروز)(?!\p{L})/u.exec(text) ?? [];
  const titles = said ? filedIn(basis).flatMap(({ title }) => (feast.test(title) ? title : [])) : [];
  if (!said || titles.length === 0) return;
  return { ...ofTitles(said, titles), parts: titles.map((title) => ofTitles(title, [title])) };
}

const rides = /^(?:(?:تاکسی )?(?:اسنپ|تپسی|ماکسیم)|تاکسی (?:اینترنتی|آنلاین))$/u;
const sameThings: readonly (readonly [said: RegExp, titles: RegExp])[] = [
  // "پول اسنپ": whoever sent the car, it may be written down as "تاکسی اینترنتی".
  [/^(?:اسنپ|تپسی|ماکسیم)(?:[\s\u200c]?ها|ا)?(?:ی|م|مون)?$/u, rides],
  // "پول گوشت" went to the butcher too.
  [/^(?:گوشت|meat|اللحم|لحم)$/iu, /^(?:گوشت|قصابی)(?!\p{L})/u],
];
/** What was paid for the same thing under other titles. */
export function withSameThings(basis: Basis, pick: Picked): Picked {
  const [, same] = (pick.kind === 'title' && sameThings.find(([said]) => said.test(pick.name))) || [];
  if (!same) return pick;
  const titles = [...new Set(filedIn(basis).map(({ title }) => title))].filter((title) => same.test(title));
  return titles.length > 1
    ? { ...pick, ...ofTitles(pick.name, titles), parts: titles.map((title) => ofTitles(title, [title])) }
    : pick;
}
