// What a name means among entries: a category with those below it, an account, titles under which was paid, or what people
// call by one word and file under several: the car, the children, a journey.
import { dayNumber, startOfDay } from '#core/model/day-number.ts';
import { everydayThings } from '#core/model/filing/everyday-things.ts';
import { matchNames } from '#core/model/filing/suggest-from-names.ts';
import { givenName, recordedName } from '#core/model/given-names.ts';
import { installmentCategoryId } from '#core/model/installments/category.ts';
import { appLanguages } from '#core/model/language.ts';
import { isCopyOf } from '#core/model/misc-category.ts';
import { HesabBanki } from '#core/model/records/hesab-banki.ts';
import type { Transaction } from '#core/model/records/transaction.ts';
import { booksFor } from '#server/features/advice/advice.ts';
import type { Basis } from '#server/features/plan/basis.ts';
import { transactionsBetween } from '#server/features/transactions/transactions.ts';
import type { Asked } from '../form.ts';
import type { Named } from '../slots/names.ts';
import { formsOf } from '../words/endings.ts';
import { isGivenName } from '../words/people.ts';
import { spelled, wordSet, wordsOf } from '../words/spelling.ts';
import type { Flow } from './entries.ts';

export interface Picked {
  readonly kind: 'category' | 'account' | 'title';
  readonly name: string;
  readonly fits: (transaction: Transaction) => boolean;
  /** The category with all below it. */
  readonly ids?: readonly string[];
  /** Only these have to be looked through. */
  readonly titles?: readonly string[];
  /** It was said, and nobody wrote it down: for whom something was, or a thing that lies among others. */
  readonly unsaid?: string;
  /** Of a journey the whole is meant, whenever it was. */
  readonly isJourney?: true;
}

type Asking = Pick<Asked, 'basis' | 'form' | 'slots'>;

const recordedAs = ({ categories }: Basis, id: string | null | undefined): string =>
  recordedName('transaction-category', categories.get(id ?? '')?.name ?? '');

export function ofCategory({ categories }: Basis, { id, name }: Pick<Named, 'id' | 'name'>): Picked {
  const branch = new Set([id, ...[...categories.values()].flatMap((one) => (one.parentId === id ? one.id : []))]);
  return { kind: 'category', name, ids: [...branch], fits: ({ categoryId }) => branch.has(categoryId ?? '') };
}

export const ofAccount = ({ id, name }: Pick<Named, 'id' | 'name'>): Picked => ({
  ...{ kind: 'account', name },
  fits: ({ hesabBankiId }) => hesabBankiId === id,
});

export function ofTitles(name: string, titles: readonly string[]): Picked {
  const all = new Set(titles);
  return { kind: 'title', name, titles, fits: ({ description }) => all.has(description ?? '') };
}

/** Whatever is one of them. */
export const anyOf = (name: string, [first, ...others]: readonly Picked[]): Picked | undefined => {
  if (!first || others.length === 0) return first;
  const all = [first, ...others];
  const titles = all.every((pick) => pick.titles) ? { titles: all.flatMap((pick) => pick.titles!) } : {};
  const ids = all.every((pick) => pick.ids) ? { ids: all.flatMap((pick) => pick.ids!) } : {};
  return { kind: 'category', name, ...titles, ...ids, fits: (one) => all.some(({ fits }) => fits(one)) };
};

/** Whatever is both. */
const bothOf = (name: string, one: Picked, other: Picked): Picked => {
  const titles = one.titles ?? other.titles;
  return { kind: 'title', name, ...(titles && { titles }), fits: (each) => one.fits(each) && other.fits(each) };
};

interface Filed {
  readonly title: string;
  readonly categoryId: string;
}

const known = new WeakMap<Basis, ReadonlyMap<string, readonly Filed[]>>();

/** Under which titles was ever paid, or came in, and where each of them is filed. */
function filedIn(basis: Basis, flow: Flow): readonly Filed[] {
  const { db, owner, now } = basis;
  const held = known.get(basis);
  if (held) return held.get(flow) ?? [];
  const all = new Map<string, Filed & { readonly flow: string }>();
  for (const one of transactionsBetween(db, owner, new Date(0), startOfDay(now, 1))) {
    const { description, categoryId, transactionType } = one;
    const filed = { title: description ?? '', categoryId: categoryId ?? '', flow: transactionType };
    all.set(`${transactionType} ${filed.categoryId} ${filed.title}`, filed);
  }
  const found = Map.groupBy(all.values(), (filed) => filed.flow);
  known.set(basis, found);
  return found.get(flow) ?? [];
}

/** "رستوران با هستی" was with her, and not for her. */
const namesIn = (title: string): readonly string[] => {
  const words = wordsOf(title).map(({ word }) => word);
  const beside = words.indexOf('با');
  return words.filter((word, at) => isGivenName(word) && (beside < 0 || at < beside));
};

const [ofChildren, ofPupils] = [['فرزند'], ['فرزند', 'آموزش']];

const isAbout = (basis: Basis, id: string, names: readonly string[]): boolean =>
  [id, basis.categories.get(id)?.parentId].some((one) => one && names.includes(recordedAs(basis, one)));

/** They have no account, and what is bought for them or what they learn bears their names. */
function childrenOf(basis: Basis): ReadonlySet<string> {
  const members = new Set(
    basis.recordsOf('hesab-banki', HesabBanki).flatMap(({ name }) => wordsOf(name).map(({ word }) => word)),
  );
  const named = filedIn(basis, 'hazine').flatMap(({ title, categoryId }) =>
    isAbout(basis, categoryId, ofPupils) ? namesIn(title) : [],
  );
  return new Set(named.filter((name) => !members.has(name)));
}

const school = /(?<!\p{L})مدرسه|مهد ?\u200c?کودک/u;
/** "لباس بچه", but not "رستوران با بچه‌ها" or "عیدی بچه‌های فامیل" */
const forChildren = /(?<!با )(?<!\p{L})بچه(?:[\s\u200c]?ها)?$|اطفال|کودک/u;

/**
 * What bears the name of one of them, and what is filed with it where nobody else is named: the fee of the school to which
 * only she goes.
 */
function paidForChildren(basis: Basis, name: string, whom: ReadonlySet<string>, isAll: boolean): Picked {
  const filed = filedIn(basis, 'hazine');
  const named = Map.groupBy(
    filed.filter(({ title }) => namesIn(title).length > 0),
    ({ categoryId }) => categoryId,
  );
  const isTheirs = (id: string) =>
    isAbout(basis, id, ofPupils) &&
    (named.get(id) ?? []).flatMap(({ title }) => namesIn(title)).every((one) => whom.has(one)) &&
    (named.has(id) || (isAll && isAbout(basis, id, ofChildren)));
  const own = new Set([...basis.categories.keys()].filter(isTheirs));
  const isPupil = filed.some(({ title, categoryId }) => own.has(categoryId) && school.test(title));
  const isNamed = (title: string) => wordsOf(title).some(({ word }) => whom.has(word));
  const theirs = new Set(
    filed.flatMap(({ title }) =>
      isNamed(title) || (isPupil && school.test(title)) || (isAll && forChildren.test(title)) ? title : [],
    ),
  );
  return {
    ...{ kind: 'category', name },
    fits: ({ description, categoryId }) => own.has(categoryId ?? '') || theirs.has(description ?? ''),
  };
}

const ofCar = ['بنزین', 'سرویس و تعمیر خودرو'];
const insuranceOfCar = /شخص.?ثالث|بیمه.* (?:خودرو|ماشین|بدنه)/u;
/** Fuel, repairs and insurance; the loan for it is asked about as such. */
function paidForCar(basis: Basis): Picked | undefined {
  const own = [...basis.categories.values()].filter(({ id }) => ofCar.includes(recordedAs(basis, id)));
  const insurance = filedIn(basis, 'hazine').flatMap(({ title }) => (insuranceOfCar.test(title) ? title : []));
  const parts = own.map((one) => ofCategory(basis, one));
  return anyOf(basis.t('خودرو', 'the car', 'السيارة'), [...parts, ofTitles('', insurance)]);
}

/** As their installments, or under the category of such. */
function paidForLoans(basis: Basis): Picked {
  const shares = booksFor(basis, basis.now).plans.flatMap(({ items }) => items.flatMap((item) => item.transactions));
  const paid = new Set(shares.map(({ transactionId }) => transactionId));
  const own = [...basis.categories.values()].find((category) => isCopyOf(category, installmentCategoryId))?.id;
  return {
    ...{ kind: 'category', name: basis.t('قسط‌ها', 'installments', 'الأقساط') },
    fits: ({ id, categoryId }) => paid.has(id) || (own !== undefined && categoryId === own),
  };
}

const days = 7;

/** What was paid on the way within a week is one journey. "شمال" ends "ویلای شمال": all that was paid while they were there. */
function journeysTo(basis: Basis, place: string): Picked | undefined {
  const travel = [...basis.categories.values()].find(({ id }) => recordedAs(basis, id) === 'سفر');
  if (!travel) return;
  const { fits } = ofCategory(basis, travel);
  const isThere = ({ title }: Filed) => place === '' || wordsOf(title).at(-1)?.word === place;
  if (!filedIn(basis, 'hazine').some((one) => one.categoryId === travel.id && isThere(one))) return;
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
  const isMeant = (journey: readonly Transaction[]) =>
    journey.some(({ description, categoryId }) => isThere({ title: description ?? '', categoryId: categoryId ?? '' }));
  const own = paid.filter(during(journeys.filter(isMeant)));
  // "شام در نقش جهان" is filed with the restaurants, and was only ever paid on a journey.
  const beside = new Set(own.map(({ description }) => description));
  const isOnJourney = during(journeys);
  const atHome = new Set(
    paid.flatMap((one) => (beside.has(one.description) && !isOnJourney(one) ? one.description : [])),
  );
  const times = Map.groupBy(
    paid.filter((one) => beside.has(one.description)),
    ({ description }) => description,
  );
  const isOnlyThere = ({ description }: Transaction) => !atHome.has(description) && times.get(description)!.length > 1;
  const ids = new Set(own.flatMap((one) => (fits(one) || isOnlyThere(one) ? one.id : [])));
  return { kind: 'category', name: place || travel.name, isJourney: true, fits: ({ id }) => ids.has(id) };
}

/** Of one kind, whatever stands on the bill. */
const sameThings: readonly (readonly [said: RegExp, titles: RegExp])[] = [
  [
    /^(?:اسنپ|تپسی|ماکسیم|uber|snapp)/u,
    /^(?:تاکسی )?(?:اسنپ|تپسی|ماکسیم)(?!\s?\u200c?فود)|^تاکسی (?:اینترنتی|آنلاین)/u,
  ],
  [/^(?:حقوق )?بازنشستگی|^مستمری/u, /بازنشستگی|مستمری/u],
  [/^(?:گوشت|لحم|اللحم|meat)$/u, /^(?:گوشت|قصابی)(?!\p{L})/u],
];

const saysNothing = wordSet(
  'خرج خرجای خرجهای هزینه هزینههای پول پولی خرید خریدهای خریدای قیمت مبلغ بابت برای واسه برا از کل همه انواع رو را و و the of for my our all فلوس مصاريف مصروف رفتن خریدن گرفتن زدن کردن دادن بردن going buying',
);
const things = {
  car: wordSet('خودرو ماشین car سيارة السيارة سيارتنا'),
  children: wordSet('بچه فرزند کودک children kids child أولاد الأولاد أطفال الأطفال جهال'),
  trip: wordSet('سفر مسافرت trip travel journey رحلة الرحلة السفر'),
  loans: wordSet('قسط اقساط وام loan loans installment installments instalments قرض أقساط الأقساط القروض'),
};
const isOne = (set: ReadonlySet<string>, word: string): boolean => formsOf(word).some((form) => set.has(form));

/** What everybody calls by one word, and the household files under several. */
function matterOf({ basis }: Asking, words: readonly string[]): Picked | undefined {
  const [first = '', ...others] = words;
  if (isOne(things.trip, first) && others.length < 2) return journeysTo(basis, others[0] ?? '');
  if (others.length > 0) return;
  if (isOne(things.car, first)) return paidForCar(basis);
  if (isOne(things.loans, first)) return paidForLoans(basis);
  const children = childrenOf(basis);
  if (isOne(things.children, first))
    return paidForChildren(basis, basis.t('بچه‌ها', 'the children', 'الأولاد'), children, true);
  const child = formsOf(first).find((form) => children.has(form));
  return child ? paidForChildren(basis, child, new Set([child]), false) : journeysTo(basis, first);
}

/** Where everybody files such a thing that the household never wrote down: "کتونی" are clothes. */
function filedAs({ basis }: Asking, said: string, words: readonly string[], flow: Flow): Picked | undefined {
  const [match] = matchNames([...basis.categories.values()], { kind: flow, title: said }, words, formsOf);
  const category = match && match.score >= 3 ? basis.categories.get(match.id)! : undefined;
  // All that it costs to get about tells nothing of a fine.
  const isWide = [...basis.categories.values()].some(({ parentId }) => parentId === category?.id);
  if (!category || isWide) return;
  const isCalled = words.every((word) => isCalledSo(category.name, word, flow));
  return { ...ofCategory(basis, category), ...(!isCalled && { unsaid: said }) };
}

const isSingle = (form: string) => /^thing\.|^earned\.(?:last|came|when)$/.test(form);

/** "دکتر" is what people call a physician, "سوپر" the supermarket; "ناهار" is only one of the things of a restaurant. */
function isCalledSo(name: string, word: string, flow: Flow): boolean {
  // "نون"
  const forms = [...formsOf(word), word.replace('ون', 'ان')];
  const recorded = recordedName('transaction-category', name);
  const called = [name, ...appLanguages.map((language) => givenName('transaction-category', recorded, language))];
  const own = wordsOf(called.join(' ')).map((one) => one.word);
  const isPart = own.some((one) => forms.some((form) => one === form || (form.length > 3 && one.startsWith(form))));
  const rows = everydayThings(flow, [word], formsOf).map(({ row }) => row.names);
  return (
    isPart || rows.some((names) => forms.some((form) => names.includes(form)) && own.some((one) => names.includes(one)))
  );
}

function categoryCalled({ basis, slots }: Asking, said: string, flow: Flow): Picked | undefined {
  const named = slots.named(said, 'category').filter(({ id }) => basis.categories.get(id)?.type === flow);
  // "تفریح" is the whole branch, and none of its twigs.
  const roots = named.filter(({ id }) => !named.some((one) => one.id === basis.categories.get(id)?.parentId));
  return anyOf(
    said,
    roots.map((one) => ofCategory(basis, one)),
  );
}

/** As it is called in the books. */
function recordedFor(asking: Asking, said: string, flow: Flow): Picked | undefined {
  const { basis, form, slots } = asking;
  const category = categoryCalled(asking, said, flow);
  const all = new Set(slots.titles(said));
  const [, same] = sameThings.find(([pattern]) => pattern.test(spelled(said))) ?? [];
  const titles = [...new Set(filedIn(basis, flow).map(({ title }) => title))].filter(
    (title) => all.has(title) || same?.test(title) || spelled(title) === spelled(said),
  );
  const titled = titles.length > 0 ? ofTitles(titles.length === 1 ? titles[0]! : said, titles) : undefined;
  const isWhole = titles.some((title) => spelled(title) === spelled(said));
  const isCalled = (word: string) =>
    category !== undefined && (slots.isCalled(category.name, word) || isCalledSo(category.name, word, flow));
  const called = wordsOf(said).map(({ word }) => isCalled(word));
  // Of a single payment the title tells most, of a sum the category.
  const isOfCategory = isSingle(form) ? called.every(Boolean) : called.some(Boolean);
  return isWhole || !isOfCategory ? (titled ?? category) : category;
}

export const tellingWords = (said: string) => wordsOf(said).filter(({ word }) => !saysNothing.has(word));

/** A name that has all the words in it. */
function holdsAll(name: string, words: readonly string[]): boolean {
  const own = new Set(wordsOf(name).flatMap(({ word }) => formsOf(word)));
  return words.every((word) => formsOf(word).some((form) => own.has(form)));
}

const joining = /\s+(?:و|and)\s+|\s*[،,]\s*/u;
const atHome = wordSet('خانه خونه خونمون خانهمان منزل home بيت البيت');

/** "قبض‌ها: آب، برق، گاز" are these three. */
export const narrowest = (picks: readonly Picked[]): readonly Picked[] =>
  picks.filter(
    ({ ids: all }) =>
      !picks.some(({ ids }) => all && ids && ids.length < all.length && ids.every((id) => all.includes(id))),
  );

/** @param exists whether anything was ever paid for it */
export function pickOf(
  asking: Asking,
  typed: string,
  flow: Flow,
  exists: (pick: Picked) => boolean,
): Picked | undefined {
  const words = tellingWords(typed);
  const [first, last] = [words[0], words.at(-1)];
  if (!first || !last) return;
  const said = typed.slice(first.from, last.to);
  const own = words.map(({ word }) => word);
  const isSum = flow === 'hazine' && !isSingle(asking.form);
  const parts = said.split(joining);
  const whole = (isSum ? matterOf(asking, own) : undefined) ?? recordedFor(asking, said, flow);
  // "مدرسه‌ی هستی" is more than the one title that has both words.
  const isExact = whole?.titles?.some((title) => spelled(title) === spelled(said)) !== false;
  const isPart = isSum && !isExact && own.length > 1 && isGivenName(last.word);
  // "گوشت و مرغ" is one category, "دارو و دکتر" are two.
  if (whole && !isPart && (parts.length === 1 || holdsAll(whole.name, own))) return whole;
  const pick = (part: string) => pickOf(asking, part, flow, exists);
  // "آب خانه" is the water bill, whatever else the home costs.
  if (own.length > 1 && atHome.has(last.word)) return pick(typed.slice(first.from, words.at(-2)!.to));
  // "لباس و کفش بچه‌ها": both are theirs. "بچه‌ها و ماشین" are two.
  const [before, tail] = [typed.slice(first.from, words.at(-2)?.to ?? first.from), typed.slice(last.from, last.to)];
  const isListed = /(?:^|\s)(?:و|and)\s+$|[،,]\s*$/u.test(typed.slice(0, last.from));
  const owner = before && !isListed && flow === 'hazine' ? matterOf(asking, [last.word]) : undefined;
  const thing = owner && pick(before);
  if (thing) {
    const both = bothOf(said, thing, owner);
    return exists(both) ? both : (whole ?? { ...thing, unsaid: tail });
  }
  if (whole && isPart) return whole;
  const listed = parts.length > 1 ? parts : own.length > 1 ? own : [];
  const each = listed.map((part) => (parts.length > 1 ? pick(part) : categoryCalled(asking, part, flow)));
  if (each.length > 0 && each.every((one) => one !== undefined)) return anyOf(said, each);
  // "تعمیر ماشین", "بیمه‌ی عمر": the one among the other; else what stands behind a thing is written nowhere.
  for (let at = words.length - 1; at > 0; at--) {
    const [head, rest] = [typed.slice(first.from, words[at - 1]!.to), typed.slice(words[at]!.from, last.to)];
    const found = recordedFor(asking, head, flow) ?? filedAs(asking, head, own.slice(0, at), flow);
    const among = found && recordedFor(asking, rest, flow);
    const both = among && bothOf(said, found, among);
    if (both && exists(both)) return both;
    if (among || (found && own.slice(at).every(isGivenName))) return { ...found!, unsaid: rest };
  }
  const account = asking.slots.named(said, 'account');
  if (account.length === 1) return ofAccount(account[0]!);
  // What it cost the last time is not what such things cost.
  return isSingle(asking.form) ? undefined : filedAs(asking, said, own, flow);
}
