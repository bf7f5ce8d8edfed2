// Where what somebody tells is filed, and from which account such a thing is paid: as this household does it.
import { startOfDay } from '#core/model/day-number.ts';
import { everydayThings, everydayWords, type FormsOf } from '#core/model/filing/everyday-things.ts';
import { matchNames, type NameMatch } from '#core/model/filing/suggest-from-names.ts';
import { tokensOf } from '#core/model/filing/tokens.ts';
import { installmentCategoryId } from '#core/model/installments/category.ts';
import { isCopyOf } from '#core/model/misc-category.ts';
import { rialsOf } from '#core/model/money.ts';
import { HesabBanki } from '#core/model/records/hesab-banki.ts';
import type { Basis } from '#server/features/plan/basis.ts';
import { transactionsBetween } from '#server/features/transactions/transactions.ts';
import type { Named, Piece } from '../household.ts';
import { arabicWords } from '../lexicon/arabic-words.ts';
import { isFiller } from '../lexicon/read.ts';
import { sameWord } from '../lexicon/same-words.ts';
import { isSlipOf } from '../likeness.ts';
import { filingOfYear, once } from '../once.ts';
import type { Question } from '../question.ts';
import { isAccount, languageOf } from '../reading.ts';
import { isAnd } from '../words/numbers.ts';
import { isWorker } from '../words/people.ts';
import { spelled, wordsOf } from '../words/spelling.ts';
import { isPresent } from './present.ts';
import { buyerOf, isManner } from './title.ts';
import { readingsOf, thingItself } from './title-runs.ts';

export type Flow = 'hazine' | 'daramad';

const forWhom = new Set(['برای', 'واسه', 'برا', 'با', 'for', 'with', 'ل', 'مع']);
const owning = new Set(['the', 'my', 'our']);
/** "Pizza with the kids" is pizza. */
const isForWhom = (words: readonly { readonly word: string }[], at: number): boolean =>
  forWhom.has(words[at - (owning.has(words[at - 1]?.word ?? '') ? 2 : 1)]?.word ?? '');

/** "بنزی": a letter less or more. Another letter makes another word. */
const slipsOf =
  (flow: Flow): FormsOf =>
  (word) =>
    [...everydayWords(flow)].filter(
      (known) => word.length !== known.length && word[0] === known[0] && isSlipOf(word, known),
    );

const sources = new Set(['از', 'from', 'to', 'إلى', 'ل'].map(spelled));
/** "شارژ سه ماه ساختمون" */
const spans = new Set(['ماه', 'هفته']);

/** For whom it is and where they went, and not what was bought: "بچه رو بردم دکتر". */
const family = new Set(['فرزند', 'بچه', 'خانه'].map(sameWord));

const ofRide =
  /^(?:کرایه(?:\u200c?ی)?\s)?(?:تاکسی|اسنپ(?!\s?\u200c?فود)|تپسی|آژانس|دربست|ماکسیم)\s(?:تا|به|واسه|برای)\s/u;
const riding = { kind: 'hazine', title: 'تاکسی' };
const giving = { kind: 'hazine', title: 'هدیه' };
const eatingOut = { kind: 'hazine', title: 'رستوران' };
const inviting = /(?<!\p{L})(?:دعوت(?:شون)? کرد|مهم[وا]ن(?:شون)? (?:کرد|من))|\b(?:took|taking) .+ out\b|\btreated\b/iu;
const atTable = /(?<!\p{L})(?:شام|ناهار|نهار|صبحانه|صبحونه)(?!\p{L})|\b(?:dinner|lunch|breakfast)\b/iu;
/** "امیر و نرگس رو شام دعوت کردم" */
const isInvited = (text: string) => inviting.test(text) && atTable.test(text);

const building = { kind: 'hazine', title: 'شارژ ساختمان' };
const ofCharge = new Set(['شارژ', 'ماه', 'عقب', 'افتاده', 'معوقه'].map(spelled));
const leastCharge = 3_000_000;
/** "شارژ رو دادم ۶۰۰": so much is paid for no phone. */
function isOfBuilding({ amounts, counts }: Question['reading'], own: readonly string[]): boolean {
  const rials = amounts[0]?.rials ?? (counts.find(({ unit }) => unit === '')?.value ?? 0) * 10_000;
  return own.includes('شارژ') && own.every((word) => ofCharge.has(word)) && rials >= leastCharge;
}

/** "Got paid", "از اداره ۲۸ میلیون اومد" */
const atWork = /\b(?:(?:got|been) paid|from work)\b|(?<!\p{L})(?:از (?:اداره|کار|سر ?کار)|من الشغل)(?!\p{L})/iu;

/** What something is done with, wherever that is filed. */
const context = new Set(['خودرو', 'خانه', 'فرزند', 'مغازه', 'مدرسه'].map(sameWord));

const isOfCard = (word = '') => /^(?:کارت|بطاقه|بطاقة|card)$/.test(word);
const isWater = (word: string) => sameWord(word) === spelled('آب');
/** "آب و آبمیوه" */
function drinks(said: readonly string[]): boolean {
  // "شیر آب" is a tap.
  const isTap = everydayThings('hazine', said, readingsOf).some(
    ({ at, length }) => length > 1 && said.slice(at, at + length).some(isWater) && !isAnd(said[at + 1]),
  );
  if (isTap) return false;
  const others = everydayThings(
    'hazine',
    said.filter((word) => !isWater(word)),
    readingsOf,
  );
  return said.some(isWater) && others.length > 0 && others.every(({ row }) => row.names.includes('خوراک'));
}

const appliance = /جارو|یخچال|فریزر|کولر|بخاری|[آا]ب\s?\u200c?گرمکن|شوفاژ|تلویزیون|شویی|پکیج|اجاق|مایکرو/u;
const craftsmen = /^(?:تعمیرکار|تعمیراتی|نصاب|برقکار|سرویسکار|لولهکش)/;
const car = /(?:ماشین(?!\s*(?:لباس|ظرف))|خودرو|موتور)/u;

/** What came in, by its first word, and the category of which that is a part. */
const earnedAs: readonly (readonly [said: RegExp, name: string])[] = [
  [/^(?:هدیه|کادو|عیدی|چشم[\s\u200c]?روشنی)/u, 'عیدی'],
  [/^(?:آموزشگاه|شرکت|اداره|کارخانه|کارخونه)(?!\p{L})/u, 'حقوق'],
  [/^(?:شاگرد|کلاس|درس|تدریس)(?!\p{L}*\s(?:مغازه|نجاری|مکانیکی))/u, 'آزاد'],
];

/** Where the household files such a thing; what it never bought goes where everybody would look for it. */
export function categoryFor(question: Question, flow: Flow, title: string): string | undefined {
  const { basis, reading } = question;
  const buyer = buyerOf(reading);
  const isHow = ({ from, to }: Piece) => to - from === 1 && isManner(reading.words[from]!.word);
  const isArabic = languageOf(reading.text, 'fa') === 'ar';
  const own = (isArabic ? arabicWords(title) : wordsOf(title)).map(({ word }) => word);
  const isDrunk = drinks(own);
  // "ماشینو بردم کارواش" was paid for washing it.
  const isTaken = reading.words.some(({ word }) => /^(?:برد|میبر)/.test(word));
  // "بچه‌ها رو بردیم پیتزا": who came along was not paid for.
  const isAlong = ({ from }: Piece) => {
    const { word } = reading.words[from]!;
    return title !== '' && family.has(sameWord(word)) && (!own.includes(word) || isTaken);
  };
  // "بطاقة البيت" is no housing, and the water beside the juice no bill.
  const pieces = question.pieces.filter(
    (piece) =>
      piece !== buyer &&
      !isHow(piece) &&
      !isAlong(piece) &&
      !(isAccount(reading, piece) && isOfCard(reading.words[piece.from - 1]?.word)) &&
      !(isDrunk && isWater(reading.words[piece.from]!.word)),
  );
  const all = [...basis.categories.values()].filter((category) => category.type === flow);
  const ids = new Set(all.map(({ id }) => id));
  const isFiled = ({ kind, id }: Named) => kind === 'category' && ids.has(id);
  const homeOf = (said: string) => (said ? filingOfYear(basis).homeOf(flow, said) : undefined);
  const home = homeOf(title);
  if (home) return home;
  const earned = flow === 'daramad' ? earnedAs.find(([said]) => said.test(title))?.[1] : undefined;
  const income = earned && all.find(({ name }) => name.split(/\s+/).includes(earned));
  if (income) return income.id;
  const presents = flow === 'hazine' && isPresent(reading, title) ? matchNames(all, giving, ['هدیه'])[0] : undefined;
  if (presents && presents.score > 2) return presents.id;
  // "تپسی تا کلاس هستی" pays for no lesson.
  const ride = flow === 'hazine' && ofRide.test(title) ? matchNames(all, riding, ['تاکسی'])[0] : undefined;
  if (ride && ride.score > 2) return ride.id;
  const meal = flow === 'hazine' && isInvited(reading.text) ? matchNames(all, eatingOut, ['رستوران'])[0] : undefined;
  if (meal && meal.score > 2) return meal.id;
  const charge = isOfBuilding(reading, own) ? matchNames(all, building, ['شارژ', 'ساختمان'])[0] : undefined;
  if (charge && charge.score > 2) return charge.id;
  const homeOfThing = homeOf(thingItself(title));
  if (homeOfThing) return homeOfThing;
  // "بستنی برای بچه‌ها" is ice cream.
  const isForSomebody = (from: number) => isForWhom(reading.words, from);
  const named = pieces
    .filter(({ from }) => !isForSomebody(from))
    .flatMap((piece) => piece.named)
    .filter(isFiled);
  // "آب و برق و گاز" are bills.
  const parents = new Set(named.map(({ id }) => basis.categories.get(id)?.parentId));
  const [parent] = parents;
  if (parent && parents.size === 1 && new Set(named.map(({ id }) => id)).size > 2) return parent;
  // "کرایه خونه" is rent, whomever it was given to.
  const whole = pieces.find(({ from, to, named: own }) => to > from + 1 && own.filter(isFiled).length === 1);
  if (whole && !isForSomebody(whole.from)) return whole.named.find(isFiled)!.id;
  // "جوراب بچه‌ها" are clothes.
  const thing = named.find(({ name }) => !family.has(sameWord(wordsOf(name)[0]?.word ?? ''))) ?? named[0];
  // "پکیج رو درست کردن" is a repair.
  const isMended = reading.words.some(({ word }) => /^(?:درست|fixed|repaired|mended)$/.test(word));
  const said = [
    ...own,
    ...(isMended ? ['تعمیر'] : []),
    // "Narges got paid"
    ...(flow === 'daramad' && atWork.test(reading.text) ? ['salary'] : []),
  ];
  const things = said.filter(
    (word) => !family.has(sameWord(word)) && !isFiller(word) && !spans.has(word) && !(isDrunk && isWater(word)),
  );
  // "از وانتی هندونه خریدم" is for melons.
  const from = reading.words.flatMap(({ word }, at) => (sources.has(reading.words[at - 1]?.word ?? '') ? [word] : []));
  const bought = things.filter((word) => !from.includes(word));
  const matchesOf = (words: readonly string[], formsOf = readingsOf) =>
    matchNames(all, { kind: flow, title }, words, formsOf);
  const isSure = ({ score }: NameMatch) => score > 2;
  // "ماشین لباسشویی خراب شد، تعمیرکار ۱ و ۴۰۰ گرفت"
  const craft = things.flatMap((word) =>
    craftsmen.test(word) ? word : /^(?:تعمیر|سرویس)$/.test(word) && appliance.test(title) ? 'تعمیر' : [],
  );
  const repaired = craft.length > 0 && matchesOf(car.test(title) ? ['تعمیر', 'خودرو'] : craft).find(isSure);
  if (repaired) return repaired.id;
  const known =
    matchesOf(bought).find(isSure) ?? matchesOf(things).find(isSure) ?? matchesOf(things, slipsOf(flow)).find(isSure);
  // "روغن و برنج و مایع ظرفشویی": where most of them belong.
  const each = everydayThings('hazine', bought, readingsOf).filter(
    ({ at }, index, every) => every.findIndex((other) => other.at === at) === index,
  );
  const shelves = each.flatMap(({ at, length }) => matchesOf(bought.slice(at, at + length)).find(isSure)?.id ?? []);
  const [fullest] = [...Map.groupBy(shelves, (id) => id)].sort(([, a], [, b]) => b.length - a.length);
  if (flow === 'hazine' && each.length > 2 && fullest && fullest[1].length * 2 > each.length) return fullest[0];
  // "دستمزد ترجمه" is filed with translations.
  const work = pieces.filter(({ from: at }) => !/^(?:دست)?مزد/.test(reading.words[at]!.word));
  const ofWork = flow === 'daramad' && work.length < pieces.length ? usualFor(question, flow, work) : undefined;
  if (ofWork) return ofWork;
  if (known && known.score > 3) return known.id;
  // "شارژ مودم" is not what else is charged: what the household has titles for must explain all of it.
  // "سرویس هستی … به راننده" is still her bus.
  const unknown = reading.unknown.filter(({ word }) => !spans.has(word) && !(isWorker(word) && !own.includes(word)));
  const isNew = unknown.length > 0;
  // "دستمزد شاگردم" is not filed with the one other wage that was ever paid.
  const isOther = unknown.some((word) => !isForWhom(reading.words, reading.words.indexOf(word)));
  const isContext = (word: string) => [word, ...readingsOf(word)].some((form) => context.has(sameWord(form)));
  const isAbout = ({ from }: Piece) => isContext(reading.words[from]!.word) || isForSomebody(from);
  const telling = isTaken ? pieces.filter((piece) => !isAbout(piece)) : pieces;
  // "خرج ماشین" is not what is paid for its loan.
  const isOnlyCar = telling.every(({ from }) => car.test(reading.words[from]!.word));
  const usual = isOther || isOnlyCar ? undefined : usualFor(question, flow, telling);
  if (known && pieces.length > 0 && pieces.every(isAbout)) return known.id;
  const [guess] = matchesOf(tokensOf(said.map(sameWord).join(' ')));
  return (isNew ? known?.id : undefined) ?? thing?.id ?? usual ?? known?.id ?? guess?.id ?? namedOf(pieces, isFiled);
}

const namedOf = (pieces: readonly Piece[], isFiled: (named: Named) => boolean) =>
  pieces.flatMap((piece) => piece.named).find(isFiled)?.id;

/** "امیر" is the name of an account, "ترجمه" what was done for the money. */
const isThing = ({ named, parts }: Piece): boolean =>
  named.some(({ kind }) => kind === 'category') || ![...named, ...parts].some(({ kind }) => kind === 'account');

/** Under what most of those are filed in whose titles it stands: "ناهار با همکاران". */
function usualFor({ basis, reading }: Question, flow: Flow, pieces: readonly Piece[]): string | undefined {
  const isForSomebody = ({ from }: Piece) => isForWhom(reading.words, from);
  const things = pieces.filter((piece) => !isForSomebody(piece) && !isAccount(reading, piece));
  const [first, ...others] = things.length > 0 ? things : pieces.filter((piece) => !isAccount(reading, piece));
  // "لاستیک ماشین" is no car.
  if (first && reading.unknown.includes(reading.words[first.from - 1]!)) return;
  const common = first?.titles.filter((title) => others.every((piece) => piece.titles.includes(title))) ?? [];
  // "روغن ماشین" is neither cooking oil nor the loan of the car.
  const isOneThing = common.length > 0;
  // "امیر ۵۰۰ هزار بهم داد": his name stands in the title of his salary, and this is none.
  const isOnlyName = flow === 'daramad' && first !== undefined && !isThing(first);
  if (isOnlyName) return;
  const titles = new Set(isOneThing ? common : first?.titles);
  if (titles.size === 0) return;
  const filed = filingOfYear(basis).transactions.filter(({ type, words }) => type === flow && titles.has(words));
  const [most, next] = [...Map.groupBy(filed, ({ categoryId }) => categoryId)].sort(
    ([, a], [, b]) => b.length - a.length,
  );
  // "شهریه هستی" goes where all fees go.
  if (!isOneThing && next) return;
  // "شارژ" is for the phone, the metro and the building.
  if (next && next[1].length * 2 > most![1].length && things.length === 1) return;
  // "ماشین گرفتم تا فرودگاه" pays no loan of the car.
  const category = basis.categories.get(most?.[0] ?? '');
  const isLoan = category !== undefined && isCopyOf(category, installmentCategoryId);
  return isLoan && !reading.heard.some(({ marks }) => marks.includes('loans')) ? undefined : category?.id;
}

const year = 365;
const quarter = 90;
const fewest = 3;
/** So near to what was paid before, it is the same payment: a salary, a rent. */
const sameAmount = 0.02;

const ofYear = once(({ db, owner, now }) => transactionsBetween(db, owner, startOfDay(now, -year), startOfDay(now, 1)));

/** What the household paid or got for such things lately; where that is little, also for what is filed beside them. */
export function paidFor(basis: Basis, flow: Flow, categoryId: string | undefined) {
  const { rates, categories } = basis;
  const lately = ofYear(basis).filter((one) => one.transactionType === flow);
  const own = lately.filter((one) => one.categoryId === categoryId);
  const parentId = categories.get(categoryId ?? '')?.parentId ?? categoryId;
  const isBeside = (id: string | null) => id !== null && (id === parentId || categories.get(id)?.parentId === parentId);
  const found = own.length >= fewest || !parentId ? own : lately.filter((one) => isBeside(one.categoryId));
  return found.map((transaction) => ({ transaction, rials: rialsOf(transaction, rates) ?? 0 }));
}

/** What a month of it costs, with all that is filed below, in rials. */
export function monthOf({ db, owner, now, rates, categories }: Basis, categoryId: string): number {
  const isBelow = (id: string | null) => id === categoryId || categories.get(id ?? '')?.parentId === categoryId;
  return (
    transactionsBetween(db, owner, startOfDay(now, -quarter), startOfDay(now, 1))
      .filter((one) => one.transactionType === 'hazine' && isBelow(one.categoryId))
      .reduce((sum, one) => sum + (rialsOf(one, rates) ?? 0), 0) / 3
  );
}

type Paid = ReturnType<typeof paidFor>;

/** The account of all but the odd one. */
function accountOfMost(paid: Paid): string | undefined {
  const accounts = [...Map.groupBy(paid, ({ transaction }) => transaction.hesabBankiId ?? '')];
  const [id, held = []] = accounts.sort(([, a], [, b]) => b.length - a.length)[0] ?? [];
  return paid.length >= fewest && held.length >= paid.length * 0.8 ? id : undefined;
}

/** From where the household always pays such a thing; undefined where that is not plain, and so is not proposed. */
export function plainAccount({ recordsOf }: Basis, paid: Paid, amount: number): HesabBanki | undefined {
  const accounts = recordsOf('hesab-banki', HesabBanki);
  if (accounts.length === 1) return accounts[0];
  // Each has their own salary.
  const same = paid.filter(({ rials }) => Math.abs(rials - amount) <= amount * sameAmount);
  const isRegular = same.length * 4 >= paid.length;
  const id = (isRegular ? accountOfMost(same) : undefined) ?? accountOfMost(paid);
  return accounts.find((account) => account.id === id);
}
