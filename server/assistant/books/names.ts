// What a name means among entries: as it is called in the books, else where everybody files such a thing.
import { everydayThings } from '#core/model/filing/everyday-things.ts';
import { matchNames } from '#core/model/filing/suggest-from-names.ts';
import { givenName, recordedName } from '#core/model/given-names.ts';
import { appLanguages, type TextTriple } from '#core/model/language.ts';
import type { Asked } from '../form.ts';
import { isSlipOf } from '../likeness.ts';
import { joined } from '../say.ts';
import type { Named } from '../slots/names.ts';
import { comparable, isThing, phraseKey, sameThings as samePhrases } from '../slots/same-things.ts';
import { onlyThat } from '../telling.ts';
import { isLatin } from '../words/consonants.ts';
import { formsOf } from '../words/endings.ts';
import { isGivenName, isRelative } from '../words/people.ts';
import { spelled, wordSet, wordsOf } from '../words/spelling.ts';
import type { Flow } from './entries.ts';
import { isBill, isOfLoan, matterOf, namesIn, paidForLoans } from './matters.ts';
import { anyOf, bothOf, type Filed, filedIn, ofAccount, ofCategory, ofTitles, type Picked } from './picked.ts';

type Asking = Pick<Asked, 'basis' | 'form' | 'slots'> & Partial<Pick<Asked, 'text'>>;

/** Of one kind, whatever stands on the bill, and what that is called where it is more than was said. */
const sameThings: readonly (readonly [said: RegExp, titles: RegExp, called?: TextTriple])[] = [
  [
    /^(?:اسنپ|تپسی|ماکسیم|uber|snapp)(?:ها|ا)?$/u,
    /^(?:تاکسی )?(?:اسنپ|تپسی|ماکسیم)(?!\u200c|\s?(?:فود|مارکت|باکس|شاپ|پی)(?!\p{L}))|^تاکسی (?:اینترنتی|آنلاین)/u,
    ['تاکسی‌های اینترنتی مثل اسنپ', 'online taxis such as Snapp', 'سيارات الأجرة مثل اسنب'],
  ],
  [/^(?:گوشت|لحم|اللحم|meat)$/u, /^(?:گوشت|قصابی)(?!\p{L})/u],
];

const saysNothing = wordSet(
  'مين مواد جدید جدیدم نو new جديد جديدة الجديد الجديدة من ما herself himself myself ourselves themselves معمولا معمولاً usually عادة خودم خودمون براش براشون برام برامون دراومد دراومده درمیاد خرج خرجای خرجهای هزینه هزینههای پول پولی خرید خریدهای خریدای قیمت مبلغ بابت برای واسه برا از کل همه انواع رو را و و the of a an for to إلى الى في على عن my our all expense expenses cost costs payment payments purchase purchases spending thing things نگهداری نگهداشتن چیز چیزی چیزها چیزای فرق فرقی تفاوت تفاوتی فقط تنها تنهایی alone only just فلوس مصاري قروش نقود مصاريف مصروف مصاريفنا مصروفنا مصاريفي مصروفي خرجمون خرجامون خرجم هزینههامون آخر آخری آخرین آخرمون رفتن خریدن گرفتن زدن کردن دادن بردن going buying خانواده خانوار family household العائلة عائلتنا عائلتي مصارف مصارفمان مصرف نفقات نفقاتنا outgoings expenditure outlay stuff fee fees consumption usage visit visits حق مال تبع بزرگ گنده گرون گران سنگین big large expensive major كبيرة كبير between بین هزینهها مخارج مخارجمون خرجهامون خرجا order ordered buy bought shopping gig gigs هم همین این اون that this those too also كمان هاي هذا هذه هذي هاد حيت عشان علشان مجمل المجمل',
);

const isIncome = wordSet(
  'درآمد درآمدم درآمدمون income incomes earnings revenue دخل دخلي دخلنا الدخل إيرادات الإيرادات إيراداتنا المداخيل مدخول مدخولي عواید کارم کارمون شغلم شغلي شغلنا',
);

/** Where everybody files such a thing that the household never wrote down: "کتونی" are clothes. */
function filedAs(
  { basis, form, slots }: Asking,
  said: string,
  words: readonly string[],
  flow: Flow,
): Picked | undefined {
  // Nor is "مراتي" a mattress.
  if (words.every(isRelative)) return;
  const [match] = matchNames([...basis.categories.values()], { kind: flow, title: said }, words, formsOf);
  const category = match && match.score >= 3 ? basis.categories.get(match.id)! : undefined;
  // All that it costs to get about tells nothing of a fine.
  const isWide = [...basis.categories.values()].some(({ parentId }) => parentId === category?.id);
  if (!category || isWide) return;
  // "حقوق بازنشستگی" is filed with other incomes, and has not come when those did.
  const isOther = flow === 'daramad' && isSingle(form) && !words.some((word) => slots.isCalled(category.name, word));
  const isCalled = !isOther && words.every((word) => isCalledSo(category.name, word, flow));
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

function categoryCalled(asking: Asking, said: string, flow: Flow): Picked | undefined {
  const { basis, slots } = asking;
  const all = slots.named(said, 'category').filter(({ id }) => basis.categories.get(id)?.type === flow);
  // Who only ever had the car repaired speaks of no other repairs.
  const filed = new Set(filedIn(basis, flow).map(({ categoryId }) => categoryId));
  const isUsed = (one: Pick<Named, 'id' | 'name'>) => ofCategory(basis, one).ids!.some((id) => filed.has(id));
  const ofFlow = [...basis.categories.values()].filter(({ type }) => type === flow);
  const alike = all.some(isUsed) ? [] : ofFlow.filter((one) => isUsed(one) && slots.isCalled(one.name, said));
  const named = all.length > 0 && alike.length === 1 ? alike : all;
  // "تفریح" is the whole branch, and none of its twigs.
  const exact = named.filter(({ name }) => formsOf(spelled(said)).includes(spelled(name)));
  const roots =
    exact.length > 0
      ? exact
      : named.filter(({ id }) => !named.some((one) => one.id === basis.categories.get(id)?.parentId));
  const [one, ...others] = roots.map((root) => ofCategory(basis, root));
  return one && others.length === 0 ? halfOf(asking, one, said, flow) : anyOf(said, one ? [one, ...others] : []);
}

/** As everybody calls it: "بطاطا" are "سیب‌زمینی". */
const known = (said: string) => samePhrases.get(comparable(said))?.[0] ?? comparable(said);
const isVegetable = wordSet('سیبزمینی پیاز گوجه خیار هویج کاهو کلم بادمجون کدو اسفناج قارچ فلفل سیر');

const betweenHalves = /\s+(?:و|and)\s+|\s+و(?=\S)/u;

/** "میوه" is all of «میوه و سبزی» but the herbs, and what the fruiterer got that was filed elsewhere. */
function halfOf({ basis, form, slots }: Asking, whole: Picked, said: string, flow: Flow): Picked {
  const halves = whole.name.split(betweenHalves);
  const isSaid = (half: string) => wordsOf(said).every(({ word }) => slots.isCalled(half, word));
  const [own, ...more] = halves.filter(isSaid);
  // "میوه و سبزی": the fruiterer is paid for both, wherever that is filed, but nobody is for "شیرینی و میوه".
  const isOfBoth = !own && betweenHalves.test(said) && halves.length === 2 && halves.every((half) => !/\s/.test(half));
  const isSuch = (title: string) => halves.some((half) => slots.isCalled(half, title.split(' ', 1)[0]!));
  if (isOfBoth) return anyOf(whole.name, [whole, ofTitles('', halves.flatMap(slots.titles).filter(isSuch))])!;
  const other = halves.find((half) => half !== own);
  if (halves.length !== 2 || !own || !other || more.length > 0) return whole;
  // Potatoes are no fruit, though they lie there.
  const all = filedIn(basis, flow);
  const isOne = (title: string) => isVegetable.has(known(title.split(' ', 1)[0]!));
  const vegetables = all.flatMap((one) => (whole.ids?.includes(one.categoryId) && isOne(one.title) ? one.title : []));
  const called = (half: string) => [...slots.titles(half), ...(known(half) === 'سبزی' ? vegetables : [])];
  const its = new Set([...slots.titles(said), ...called(own)]);
  const others = new Set(called(other).filter((title) => !its.has(title)));
  // What has neither name lies with the first: the butcher's bill is for meat. The funfair is fun, and no cinema.
  if (its.size > 0 && (isAnyFun.has(spelled(other)) || (others.size > 0 && own !== halves[0])))
    return ofTitles(own, [...its]);
  const [, same] = sameThings.find(([pattern]) => pattern.test(spelled(said))) ?? [];
  // Chicken is meat, too, but tells nothing of its price.
  if (others.size === 0 || (same && !isSingle(form))) return whole;
  // Fish is no meat, though it lies there: it is named.
  const isBeside = (title: string) => !its.has(title) && !others.has(title) && !same?.test(title) && isThing(title);
  const beside = all.flatMap(({ title, categoryId }) =>
    whole.ids?.includes(categoryId) && isBeside(title) ? title : [],
  );
  return {
    ...{ kind: 'category', name: joined(basis, [own, ...new Set(beside)]) },
    fits: (one) => its.has(one.description ?? '') || (whole.fits(one) && !others.has(one.description ?? '')),
  };
}

const isAnyFun = wordSet('سرگرمی تفریح fun entertainment ترفيه تسلية');
const mostNamed = 2;

/** Titles that hold all the words, and those of the same kind. */
function titledAs({ basis, form, slots, text = '' }: Asking, said: string, flow: Flow): Picked | undefined {
  const all = new Set(slots.titles(said));
  // "Only Snapp" is no other taxi.
  const isAlone = all.size > 0 && onlyThat.test(text);
  const [, same, called] =
    sameThings.find(([pattern, , wider]) => !(wider && isAlone) && pattern.test(spelled(said))) ?? [];
  // "تعمیر هایدلبرگ" is whatever was repaired of it: its new roller, too.
  const [head = '', ...owner] = said.split(' ');
  const its = isSingle(form) || all.size === 0 ? [] : slots.titles(owner.join(' '));
  const isIts = ({ title, categoryId }: Filed) =>
    its.includes(title) && slots.isCalled(basis.categories.get(categoryId)?.name ?? '', head);
  const isSaid = (title: string) => all.has(title) || same?.test(title) || spelled(title) === spelled(said);
  const found = filedIn(basis, flow).filter((one) => isSaid(one.title) || isIts(one));
  const titles = [...new Set(found.map(({ title }) => title))];
  const isMore = called && titles.some((title) => !all.has(title));
  // "تولدم" may be two birthdays, and none of them mine.
  const isFew = titles.length <= mostNamed && !titles.some((title) => spelled(title) === spelled(said));
  const name = isFew ? joined(basis, titles) : isMore ? basis.t(...called) : said;
  return titles.length > 0 ? ofTitles(name, titles) : undefined;
}

/** "لباسشوی" lacks a letter of «لباسشویی», where somebody wrote that down. */
export function asFiled(basis: Asked['basis'], said: string, flow: Flow): string {
  const written = new Set(filedIn(basis, flow).flatMap(({ title }) => title.split(' ')));
  const isKnown = (word: string) => word.length < 6 || written.has(word) || samePhrases.has(comparable(word));
  return said.replace(/[^\s]+/gu, (word) =>
    isKnown(word) ? word : ([...written].find((one) => one.length > word.length && isSlipOf(word, one)) ?? word),
  );
}

/** As it is called in the books. */
function recordedFor(asking: Asking, said: string, flow: Flow): Picked | undefined {
  const { basis, form, slots } = asking;
  // "قهوه" is all that a café is paid, whichever title has the word.
  const kind = flow === 'hazine' && !isSingle(form) ? filedAs(asking, said, [said], flow) : undefined;
  const category = categoryCalled(asking, said, flow) ?? (kind?.unsaid ? undefined : kind);
  const titled = titledAs(asking, said, flow);
  const isCalled = (word: string) =>
    category !== undefined && (slots.isCalled(category.name, word) || isCalledSo(category.name, word, flow));
  const called = wordsOf(said).map(({ word }) => isCalled(word));
  // "ناهار" is only one of the things of a restaurant.
  const isMeal = /^(?:ناهار|شام|صبحانه)$/u.test(samePhrases.get(comparable(said))?.[0] ?? '');
  // "Dinner last night" may have been pizza.
  if (titled && isMeal && (isSingle(form) || slots.told('when')?.period?.kind !== 'day')) return titled;
  // "Home internet" is «اینترنت خانه», word by word.
  const isIn = (title: string) => /\s/.test(said) && spelled(title).includes(spelled(said));
  const isWhole =
    // Of "bread" and "sangak", both filed under bread, all is bread. "واحد اجاره‌ای" is no rent, where titles name that flat.
    (spelled(category?.name ?? '') !== spelled(said) &&
      titled?.titles?.some((title) => spelled(title) === spelled(said) || isIn(title))) ||
    (titled !== undefined && slots.isWritten(said));
  // Of a single payment the title tells most, of a sum the category.
  const isOfCategory = isSingle(form) ? called.every(Boolean) : called.some(Boolean) || category?.ids !== undefined;
  if (isWhole || !isOfCategory || !category) return titled ?? category;
  // The service of the car is not the one to school, but "سود" may be that of shares, too.
  const isExact = /\s/.test(category.name) && (flow === 'hazine' || asking.text?.includes(category.name));
  if (isSingle(form) || !category.ids || isExact) return category;
  // «لباس بچه» are clothes, though filed with what the children cost.
  const isSuch = (title: string) => titled?.titles?.includes(title) && slots.isCalled(title.split(' ', 1)[0]!, said);
  const such = filedIn(basis, flow).filter(({ title }) => isSuch(title));
  const own = such.flatMap(({ title, categoryId }) => (category.ids!.includes(categoryId) ? title : []));
  const beside = new Set(such.flatMap(({ title }) => (own.includes(title) ? [] : title)));
  const titles = such.map(({ title }) => title);
  const all = anyOf(joined(basis, [category.name, ...beside]), [category, ofTitles(said, titles)])!;
  return { ...all, ids: category.ids };
}

export const tellingWords = (said: string) =>
  wordsOf(said).filter(
    ({ word }) => !saysNothing.has(word) && !saysNothing.has(word.replace(/^(?:و?ب|ل)?(?:ال)?/, '')),
  );

/** "درآمد" is all that comes in. */
export const isAllIncome = (said: string): boolean =>
  wordsOf(said.replace(/^و(?=ال)/u, '')).every(({ word }) => isIncome.has(word));

export const joining = /\s+(?:و|and)\s+|\s+و(?=ال)|\s*[،,]\s*/u;
const atHome = wordSet('flat apartment آپارتمان شقة شقتنا خانه خونه خونمون خانهمان منزل home بيت البيت');

/** "آب برق گاز" are three bills. */
function listIn({ basis, slots }: Asking, said: string): readonly string[] {
  const words = said.split(' ').filter((word) => !isBill(word));
  const each = words.map((word) => slots.named(word, 'category'));
  const ids = new Set(each.flat().map(({ id }) => id));
  const [parent, ...others] = new Set([...ids].map((id) => basis.categories.get(id)?.parentId));
  const isList = each.every(({ length }) => length === 1) && ids.size === words.length;
  return isList && parent && others.length === 0 ? words : [];
}

/** "کلاس هستی و پارسا" are the lessons of both. */
function withOwner(parts: readonly string[]): readonly string[] {
  const [, thing = '', name = ''] = /^(.+) (\S+)$/u.exec(parts[0]!) ?? [];
  return isGivenName(name) ? parts.map((part, at) => (at > 0 && isGivenName(part) ? `${thing} ${part}` : part)) : parts;
}

/** Of petrol and cigarettes only the petrol is recorded by itself: all of the supermarket would be far more. */
function allOf({ basis }: Asking, said: string, each: readonly Picked[]): Picked | undefined {
  const known = each.filter(({ unsaid }) => unsaid === undefined);
  const lost = joined(basis, [...new Set(each.flatMap(({ unsaid }) => unsaid ?? []))]);
  if (!lost) return anyOf(said, each);
  const some = known.length > 0 ? known : each;
  const all = anyOf(joined(basis, [...new Set(some.map(({ name }) => name))]), some);
  return all && { ...all, unsaid: lost };
}

/** "الباص" is short for "باص المدرسة", where only that is written down. */
export function inFull({ titles }: Asking['slots'], said: string): string | undefined {
  const word = phraseKey(comparable(said).split(' '));
  const names = [...samePhrases].flatMap(([one, meant]) =>
    (isLatin(word) ? one.endsWith(` ${word}`) : one.startsWith(`${word} `)) && titles(meant.join(' ')).length > 0
      ? meant.join(' ')
      : [],
  );
  const [full, ...others] = new Set(names);
  return others.length === 0 ? full : undefined;
}

/** Birthdays of others tell nothing of his, but the alimony for Aylin, whom he named, does. */
const isOfOthers = ({ titles = [] }: Picked, said: readonly string[]): boolean =>
  titles.length > 0 && titles.every((title) => namesIn(title).some((name) => !said.includes(name)));

/** @param exists whether anything was ever paid for it */
export function pickOf(
  asking: Asking,
  typed: string,
  flow: Flow,
  exists: (pick: Picked) => boolean,
): Picked | undefined {
  // "خرید اینترنتی" stands in the books word by word, whatever else is done online.
  const all = wordsOf(typed);
  const telling = asking.slots.isWritten(typed) || isThing(typed) ? all : tellingWords(typed);
  // "Freelance income" is what freelancing brought, and no other income.
  const ofIncome = flow === 'daramad' ? telling.filter(({ word }) => !isIncome.has(word)) : telling;
  const words = ofIncome.length > 0 ? ofIncome : telling;
  const [first, last] = [words[0], words.at(-1)];
  if (!first || !last) return;
  const isChild = (word: string) => asking.slots.isCalled('بچه', word);
  // "والماء" and "هالماء" are the water.
  const said = typed.slice(first.from, last.to).replace(/^[وه](?=ال)/u, '');
  const own = words.map(({ word }) => word);
  // "eat out", "ایاب و ذهاب": one thing in several words.
  const phrase = own.length > 1 ? samePhrases.get(comparable(said)) : undefined;
  const same = phrase && phrase.join(' ') !== comparable(said) && pickOf(asking, phrase.join(' '), flow, exists);
  if (same) return same.kind === 'category' ? same : { ...same, name: typed };
  const [loan, ...loans] = own.length > 1 && own.some(isOfLoan) ? asking.slots.named(said, 'plan') : [];
  if (loan && loans.length === 0 && flow === 'hazine') return paidForLoans(asking.basis, loan);
  const isSum = flow === 'hazine' && !isSingle(asking.form);
  const isOfMatter = isSum || (flow === 'hazine' && own.length === 1);
  const parts = withOwner(said.split(joining));
  const whole = (isOfMatter ? matterOf(asking.basis, own) : undefined) ?? recordedFor(asking, said, flow);
  // "مدرسه‌ی هستی" is more than the one title that has both words.
  const isExact = whole?.titles?.some((title) => spelled(title) === spelled(said)) !== false;
  // The bus to school is not all that the children's school costs.
  const isOfChildren = whole?.titles?.length === 1 && isChild(last.word);
  const isPart = isSum && !isExact && own.length > 1 && (isGivenName(last.word) || isOfChildren);
  // "گوشت و مرغ" is one category, "دارو و دکتر" are two.
  if (whole && !isPart && (parts.length === 1 || own.every((word) => asking.slots.isCalled(whole.name, word))))
    return whole;
  const pick = (part: string) => pickOf(asking, part, flow, exists);
  // "آب خانه" is the water bill, whatever else the home costs.
  if (own.length > 1 && atHome.has(last.word)) return pick(typed.slice(first.from, words.at(-2)!.to));
  // "آپارتمان صفائیه" is whatever was paid there.
  if (!whole && own.length > 1 && atHome.has(first.word)) return pick(typed.slice(words[1]!.from, last.to));
  // "لباس و کفش بچه‌ها": both are theirs. "بچه‌ها و ماشین" are two.
  const [before, tail] = [typed.slice(first.from, words.at(-2)?.to ?? first.from), typed.slice(last.from, last.to)];
  const isListed = /(?:^|\s)(?:و|and)\s+$|[،,]\s*$/u.test(typed.slice(0, last.from));
  const owner = before && !isListed && flow === 'hazine' ? matterOf(asking.basis, [last.word]) : undefined;
  // What is theirs may be filed with the clothes, or with them.
  const things = before
    .split(joining)
    .map((part) => ({ part, own: [categoryCalled, titledAs].flatMap((of) => of(asking, part, flow) ?? []) }));
  const written = things.flatMap(({ own }) => own);
  const together = anyOf(before, written);
  // "کتاب و دفتر بچه‌ها", where only the books are written down
  const lost = things.find(({ own }) => own.length === 0)?.part;
  const thing = owner && (together ? { ...together, ...(lost && { unsaid: lost }) } : pick(before));
  if (thing) {
    // Where their skates are only among their fun, that is said.
    const name = thing.unsaid ? thing.name : before;
    const called = asking.basis.language === 'en' ? `${tail} ${name}` : thing.unsaid ? `${name} ${tail}` : said;
    const both = { ...bothOf(called, thing, owner), ...(thing.unsaid && { unsaid: thing.unsaid }) };
    if (exists(both) || whole) return exists(both) ? both : whole;
    // "کادوی تولد هستی", where only "تولد هستی" is written down
    if (isOfOthers(thing, own)) return own.length > 2 ? pick(typed.slice(words[1]!.from, last.to)) : undefined;
    return { ...thing, unsaid: thing.unsaid ? said : tail };
  }
  if (whole && isPart) return whole;
  const listed = parts.length > 1 ? parts : whole || own.length === 1 ? [] : listIn(asking, said);
  const each = listed.flatMap((part) => pick(part) ?? []);
  if (each.length > 0 && each.length === listed.length) return allOf(asking, said, each);
  // "My mother's Yalda dinner" is «Yalda with my mother»: of three words two tell enough.
  const without = (lost: string) => own.filter((word) => word !== lost).join(' ');
  const near = own.length > 2 ? own.find((lost) => asking.slots.titles(without(lost)).length > 0) : undefined;
  const nearest = near && titledAs(asking, without(near), flow);
  if (nearest && !isOfOthers(nearest, own)) return { ...nearest, unsaid: near };
  // "تعمیر ماشین", "بیمه‌ی عمر": the one among the other; else what stands behind a thing is written nowhere.
  for (let at = words.length - 1; at > 0; at--) {
    const [head, rest] = [typed.slice(first.from, words[at - 1]!.to), typed.slice(words[at]!.from, last.to)];
    // What it cost the last time is not what such things cost, but the jacket of a child may be written down as clothes.
    const isOfPerson = own.slice(at).every(isGivenName);
    const isOther = isSingle(asking.form) && !isOfPerson;
    const found =
      recordedFor(asking, head, flow) ?? (isOther ? undefined : filedAs(asking, head, own.slice(0, at), flow));
    // "روغن ماشین" is among what the car costs.
    const matter = found && flow === 'hazine' && !isOfPerson ? matterOf(asking.basis, own.slice(at)) : undefined;
    const among = matter?.isMatter ? matter : found && recordedFor(asking, rest, flow);
    // "تعمیر وانت" lies with the repairs of cars, and not with those of the home.
    const alike = [...asking.basis.categories.values()].flatMap((one) =>
      one.type === flow && asking.slots.isCalled(one.name, head) ? ofCategory(asking.basis, one) : [],
    );
    const both = among && [found!, ...alike].map((one) => bothOf(said, one, among)).find(exists);
    if (both) return both;
    // "اشتراک مدرسه" is no other subscription.
    if (among && isOther) return;
    // Nor is "غذای گربه" all food, where the cat has things of its own.
    if (among && !isOfPerson) return { ...among, unsaid: said };
    if (among || (found && isOfPerson && !isOfOthers(found, own)))
      return { ...found!, unsaid: found?.unsaid ? said : rest };
  }
  const account = asking.slots.named(said, 'account');
  if (account.length === 1) return ofAccount(account[0]!);
  const filed = filedAs(asking, said, own, flow);
  return isSingle(asking.form) && filed?.unsaid ? undefined : filed;
}
