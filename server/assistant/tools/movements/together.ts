// Two names beside each other that mean one thing: "سفر اصفهان", "لباس بچه", "دکتر پارسا".
import { everydayThings } from '#core/model/filing/everyday-things.ts';
import { recordedName } from '#core/model/given-names.ts';
import type { Transaction } from '#core/model/records/transaction.ts';
import type { Basis } from '#server/features/plan/basis.ts';
import type { Piece } from '../../household.ts';
import { isFiller } from '../../lexicon/read.ts';
import { meaningsOf, sameWord } from '../../lexicon/same-words.ts';
import type { Question } from '../../question.ts';
import { isAccount } from '../../reading.ts';
import { isLatin, soundsOf } from '../../words/consonants.ts';
import { isGivenName } from '../../words/people.ts';
import { spelled, wordsOf } from '../../words/spelling.ts';
import { matterOf } from './matters.ts';
import { categoryOfBoth, isCar, ofCars, ofTitles, ownerOf, type Picked, titlesOf } from './pick.ts';
import type { Entry } from './query.ts';

export interface Named {
  readonly piece: Piece;
  readonly pick: Picked;
}

/** Whatever fits both. */
function common(one: Picked, other: Picked): Picked {
  if (one.kind === 'account' || other.kind === 'account') {
    const [account, matter] = one.kind === 'account' ? [one, other] : [other, one];
    return {
      ...matter,
      place: account.name,
      fits: (each) => matter.fits(each) && account.fits(each),
    };
  }
  // "آموزش هستی": what else was paid for it bears no name.
  const isOfHer = one.kind === 'category' && other.kind === 'title' && isGivenName(spelled(other.name));
  const titles = (one.titles ?? other.titles) && [...new Set([...(one.titles ?? []), ...(other.titles ?? [])])];
  return {
    kind: titles ? 'title' : 'category',
    name: `${one.name} ${other.name}`,
    fits: (each) => one.fits(each) && other.fits(each),
    ...(titles && { titles }),
    ...(isOfHer && { wider: one }),
  };
}

const isNamedAs = ({ categories }: Basis, { id }: Picked, name: string) =>
  recordedName('transaction-category', categories.get(id ?? '')?.name ?? '') === name;

/** Also as the name is written in other languages: "نرجس", "Narges". */
export function endsWithName(title: string, name: string): boolean {
  const last = wordsOf(title).at(-1)?.word ?? '';
  return (
    spelled(title).endsWith(name) ||
    sameWord(last) === sameWord(name) ||
    (isLatin(name) && isGivenName(last) && soundsOf(name) === soundsOf(last))
  );
}

/** "تولد هستی", "کلاس زبان هستی": who ends several titles, and can be bought nowhere. */
function isSomebody({ said, named, titles }: Piece): boolean {
  const own = titles.filter((title) => endsWithName(title, spelled(said)) && spelled(title) !== spelled(said));
  return named.length === 0 && own.length > 1 && everydayThings('hazine', [spelled(said)]).length === 0;
}

/** "حقوق نرگس یا امیر": what stands before the first name belongs to the second, too. */
export function sharing(
  { basis, reading: { words } }: Question,
  flow: 'hazine' | 'daramad',
  before: Named,
  piece: Piece,
): Picked | undefined {
  // "برای هستی و برای پارسا" are two of them.
  const isOfOne = before.piece.to - before.piece.from === 1 && isGivenName(words[before.piece.from]!.word);
  if (piece.named.length > 0 || piece.isKind || isOfOne) return;
  const last = before.piece.to - (before.piece.to - before.piece.from > 1 ? 1 : 0);
  // "گوشت و مرغ و میوه" share no "و".
  const whole = words.slice(before.piece.from, last).flatMap(({ word }) => (isFiller(word) ? [] : word));
  const own = titlesOf(basis, piece.titles, flow);
  // "کادوی تولد امیر", and then "مال هستی", whose birthday is recorded without a present.
  for (const [skipped] of whole.entries()) {
    const head = whole.slice(skipped);
    const titles = own.filter((title) => {
      const said = wordsOf(title).flatMap(({ word }) => meaningsOf(word));
      return head.every((word) => meaningsOf(word).some((meaning) => said.includes(meaning)));
    });
    if (titles.length > 0) return ofTitles(titles.length === 1 ? titles[0]! : [...head, piece.said].join(' '), titles);
  }
}

const parentOf = ({ categories }: Basis, { id }: Picked) => categories.get(categories.get(id ?? '')?.parentId ?? '');

const isBill = (basis: Basis, pick: Picked) =>
  recordedName('transaction-category', parentOf(basis, pick)?.name ?? '') === 'قبض‌ها';

const areSiblings = (basis: Basis, { parts: [one] = [], ...whole }: Picked, other: Picked): boolean =>
  one
    ? areSiblings(basis, one, other)
    : whole.id !== other.id &&
      parentOf(basis, whole) !== undefined &&
      parentOf(basis, whole) === parentOf(basis, other);

const either = (one: Picked, other: Picked): Picked => ({
  kind: 'category',
  name: `${one.name}»، «${other.name}`,
  parts: [...(one.parts ?? [one]), other],
  fits: (each) => one.fits(each) || other.fits(each),
});

const holds = ({ parts }: Picked, { id }: Picked) =>
  parts?.some((part) => part.id !== undefined && part.id === id) === true;

/** @param found what was ever paid or earned for it */
export function together(
  question: Question,
  flow: 'hazine' | 'daramad',
  one: Named,
  other: Named,
  found: (pick: Picked) => readonly Entry[],
): Picked | undefined {
  const pick = inOne(question, flow, one, other, (each) => found(each).length > 0);
  const isJoined = pick?.name === `${one.pick.name} ${other.pick.name}` && !pick.journey;
  const titles = new Set(isJoined ? found(pick).map(({ transaction }) => transaction.description) : []);
  const [title] = titles;
  // "واسه بچه‌ها … لباس" is called "لباس بچه", as it is written down.
  if (!pick || titles.size !== 1 || !title) return pick;
  // "شارژ موبایل" is a "شارژ سیم‌کارت", wherever that was filed.
  const isOfAccount = [one, other].some((named) => named.pick.kind === 'account');
  return isOfAccount ? { ...pick, name: title } : ofTitles(title, [title]);
}

/**
 * "سلمانی امیر و پارسا", "کلاس هستی و پارسا": one thing for two people. Where it is written down for one of them only,
 * that is meant, and where for nobody, all of it.
 */
export function ofEither(one: Picked, other: Picked | undefined): readonly Picked[] {
  if (!other || other.isNever) return [one];
  if (one.isNever) return [other];
  if (!one.unsaid && !other.unsaid) return [one, other];
  const [untold, told] = one.unsaid ? [one, other] : [other, one];
  return told.unsaid || told.place ? [untold] : [told];
}

/** "لباس و کفش بچه‌ها": both are theirs. */
export function ofEach(
  question: Question,
  flow: 'hazine' | 'daramad',
  picks: readonly Picked[],
  pieceOf: ReadonlyMap<Picked, Piece>,
  whose: Named,
  found: (pick: Picked) => readonly Entry[],
): readonly Picked[] {
  if (!isNamedAs(question.basis, whose.pick, 'فرزند')) return picks;
  return picks.map((pick) => {
    const piece = pieceOf.get(pick);
    return (piece && together(question, flow, { piece, pick }, whose, found)) ?? pick;
  });
}

function inOne(
  question: Question,
  flow: 'hazine' | 'daramad',
  one: Named,
  other: Named,
  exists: (pick: Picked) => boolean,
): Picked | undefined {
  const { basis } = question;
  // "ویزیت پزشک" says the same twice.
  if (one.pick.id && one.pick.id === other.pick.id) return one.pick;
  // "قبض‌ها … آب و برق": the bill for water.
  const [above, below] = [one.pick.id, parentOf(basis, other.pick)?.id];
  if (above && above === below && isBill(basis, other.pick)) return other.pick;
  const plain = common(one.pick, other.pick);
  const placed = [one, other].find(({ piece, pick }) => pick.kind === 'account' && isAccount(question.reading, piece));
  const ofPlace = placed === one ? other : one;
  // "از کارت امیر چقدر واسه بچه‌ها رفته", also where that was nothing
  // "امیر چقدر خرج کرده از حقوقش"
  const isOwner =
    placed !== undefined && isGivenName(spelled(ofPlace.piece.said)) && ownerOf(ofPlace.piece) !== undefined;
  if (placed && isOwner) return placed.pick;
  if (placed && ofPlace.pick.kind !== 'account') return common(matterOf(basis, ofPlace.pick, flow), placed.pick);
  // "سفر اصفهان" is all that was paid on those days, and not the hotel alone.
  const travel = [one, other].find(({ pick }) => pick.kind === 'category' && isNamedAs(basis, pick, 'سفر'));
  if (exists(plain)) return travel && plain.titles ? { ...plain, journey: travel.pick } : plain;
  // "کرایه تاکسی" is no rent.
  const hired = [one, other].find(({ piece }) => spelled(piece.said) === 'کرایه');
  if (hired) return hired === one ? other.pick : one.pick;
  // "لوازم شوینده" are the "مواد شوینده", and no "لوازم‌تحریر".
  const isGeneral = /^(?:لوازم|وسایل|مواد|اقلام)$/.test(spelled(one.piece.said)) && other.piece.from === one.piece.to;
  if (isGeneral && !isCar(other.pick) && !isNamedAs(basis, other.pick, 'خانه')) return other.pick;
  // "فروش ترجمه" is what translations brought, and no gold that was sold.
  const sale = flow === 'daramad' && one.piece.from + 1 === other.piece.from && spelled(one.piece.said) === 'فروش';
  if (sale) return other.pick;
  // "شهریه‌ی کلاس زبان" is what the class cost, and not the school.
  const fee = [one, other].find(({ piece }) => /^شهریه/.test(piece.said));
  const taught = fee === one ? other : one;
  if (fee && taught.pick.kind !== 'account' && !isSomebody(taught.piece) && !isGivenName(spelled(taught.piece.said)))
    return taught.pick;
  // "ماشین … تعویض روغن": a whole title says enough by itself.
  const whole = [one.pick, other.pick].find(({ isWhole }) => isWhole);
  if (whole) {
    // "آزمایش خون امیر": whose it was stands nowhere.
    const { said } = (whole === one.pick ? other : one).piece;
    return isGivenName(spelled(said)) ? { ...whole, unsaid: said } : whole;
  }
  const insurance = [one, other].find(({ pick }) => isNamedAs(basis, pick, 'بیمه'));
  if (insurance && [one, other].some(({ pick }) => isCar(pick)))
    return ofCars(insurance.pick, `${one.pick.name} ${other.pick.name}`);
  // "خرج ماشین، بنزین و اینا" begins with the whole, "بنزین ماشین" is a part of it.
  const [first, second] = [one, other].map(({ pick }) => matterOf(basis, pick, flow));
  if (holds(first!, other.pick)) return first;
  if (holds(second!, one.pick)) return one.pick;
  // "روغن ماشین" is no oil for the kitchen.
  for (const [whole, { pick }] of [
    [first!, other],
    [second!, one],
  ] as const) {
    const part = whole.parts && pick.kind === 'title' ? common(pick, whole) : undefined;
    if (part && exists(part)) return { ...part, name: pick.name };
  }
  const category = categoryOfBoth(question, one.piece, other.piece, flow);
  if (category) return category;
  const bills = [one, other].find(({ pick }) => isNamedAs(basis, pick, 'قبض‌ها'));
  // "فواتير البيت" are all bills.
  if (bills && [one, other].some(({ pick }) => isNamedAs(basis, pick, 'خانه'))) return bills.pick;
  // The home owns nothing.
  for (const [whose, matter] of [
    [other, one],
    [one, other],
  ] as const) {
    const isOwner = whose === other ? whose.piece.named.length === 0 : isGivenName(spelled(whose.piece.said));
    const owner = isOwner ? ownerOf(whose.piece) : undefined;
    const owned = owner && common(matter.pick, owner);
    if (owned && exists(owned)) return owned;
  }
  // "بچه‌ها … لباس" are categories, and together they are titles such as "لباس بچه".
  const name = `${one.pick.name} ${other.pick.name}`;
  const [own, others] = [one, other].map(({ piece, pick }) => pick.titles ?? titlesOf(basis, piece.titles, flow));
  const both = own!.filter((title) => others!.includes(title));
  const readings = [
    both.length > 0 && ofTitles(both.length === 1 ? both[0]! : name, both),
    own!.length > 0 && common(ofTitles(one.pick.name, own!), other.pick),
    others!.length > 0 && common(one.pick, ofTitles(other.pick.name, others!)),
  ];
  const found = readings.find((pick) => pick && exists(pick));
  // "لباس بچه‌ها" of a time without any under that name: all clothes, and that is said.
  const child = [one, other].find(({ pick }) => isNamedAs(basis, pick, 'فرزند'));
  const thing = child === one ? other.pick : one.pick;
  const instead = child && thing.kind === 'category' ? { ...thing, unsaid: child.piece.said } : undefined;
  if (found) return { ...found, ...(instead && { instead }) };
  // "آب خانه" is the water bill, whatever else the home costs.
  const home = [one, other].find(({ pick }) => isNamedAs(basis, pick, 'خانه'));
  const atHome = home === one ? other : one;
  if (home && isBill(basis, atHome.pick)) return atHome.pick;
  // "دوا دکتر"
  const [former, latter] = [one, other].map(({ pick }) => pick.wider ?? pick);
  if (areSiblings(basis, former!, latter!)) return either(former!, latter!);
  // "Restaurant bills" are no electricity.
  if (bills) return bills === one ? other.pick : one.pick;
  // "دکتر پارسا": nobody wrote down for whom it was, and that is said.
  const someone = [one, other].find(({ piece, pick }) => isSomebody(piece) || isNamedAs(basis, pick, 'فرزند'));
  // "کتابای مدرسه‌ی هستی": what stands behind a thing tells whose it is.
  const { words } = question.reading;
  const isBehind = other.piece.from === one.piece.to && other.piece.to - other.piece.from > 1;
  if (!someone && isBehind && isGivenName(words[other.piece.to - 1]!.word))
    return { ...one.pick, unsaid: other.piece.said };
  const matter = someone === one ? other : one;
  // "تولد پارسا": all that is recorded were birthdays of others.
  const whom = spelled(someone?.piece.said ?? '');
  const ofOthers = (title: string) => wordsOf(title).some(({ word }) => isGivenName(word) && word !== whom);
  if (isGivenName(whom) && matter.pick.titles?.every(ofOthers)) return { ...ofTitles(name, []), isNever: true };
  // "شهریه‌ی هستی", "آموزش بچه‌ها": nobody else of them goes to school.
  const theirs = someone && matterOf(basis, someone.pick, flow);
  const ofNobodyElse = { ...matter.pick, fits: (each: Transaction) => matter.pick.fits(each) && !theirs?.fits(each) };
  if (theirs?.parts && !exists(ofNobodyElse)) return matter.pick;
  if (someone) return isSomebody(matter.piece) ? undefined : { ...matter.pick, unsaid: someone.piece.said };
  // "برق مغازه": what stands behind a thing tells which one, and that is written nowhere.
  return !home && other.piece.from === one.piece.to ? { ...one.pick, unsaid: other.piece.said } : undefined;
}
