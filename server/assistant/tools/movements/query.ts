// One query for all questions about what came and went: its kind, its names, its limits and its time.
import { booksBegin } from '#core/model/advice/books.ts';
import type { Movement } from '#core/model/advice/meaning.ts';
import { startOfDay } from '#core/model/day-number.ts';
import { recordedName } from '#core/model/given-names.ts';
import { rialsOf } from '#core/model/money.ts';
import { sortNewestFirst } from '#core/model/newest-first.ts';
import { Transaction } from '#core/model/records/transaction.ts';
import type { Basis } from '#server/features/plan/basis.ts';
import { fromRow } from '#server/store/records.ts';
import { meantBy, recorded, type Stretch } from '../../books/recorded.ts';
import type { Piece } from '../../household.ts';
import type { Question } from '../../question.ts';
import type { Heard, SpokenCount } from '../../reading.ts';
import { isForExample } from '../../words/and-such.ts';
import { isGivenName } from '../../words/people.ts';
import type { Period } from '../../words/spans.ts';
import { thisMonth } from '../../words/times.ts';
import { isExample } from './examples.ts';
import { filedAs } from './filed-as.ts';
import { boughtForFeast, matterOf, withSameThings } from './matters.ts';
import { cardsOf, isCar, isOfCars, judged, numbered, type Picked, paidForLoans, pickOf, purseOf } from './pick.ts';
import { type Named, ofEach, ofEither, sharing, together } from './together.ts';

export type Flow = 'hazine' | 'daramad';

export interface Entry {
  readonly transaction: Transaction;
  /** What it cost or brought the household, refunds and the shares of others taken off. */
  readonly rials: number;
  /** It stands in no report, such as the purchase of gold. */
  readonly isOutside: boolean;
}

export interface Query {
  readonly basis: Basis;
  readonly flow: Flow;
  readonly picks: readonly Picked[];
  readonly without: readonly Picked[];
  /** Where things are filed that nobody wrote down by name: no part of the sum of what else was named. */
  readonly beside?: readonly Picked[];
  readonly least: number;
  readonly most: number;
}

const spent: ReadonlySet<Movement['meaning']> = new Set(['consumption', 'spike', 'dueStream']);
/** The reports count what has no category yet, too. */
const earned: ReadonlySet<Movement['meaning']> = new Set(['regular', 'earned', 'unfiled']);

function titled({ db, owner }: Basis, titles: readonly string[], { from, to }: Stretch): readonly Transaction[] {
  const rows = db.sql.all`
    SELECT * FROM record WHERE owner = ${owner} AND kind = 'transaction' AND deletedAt IS NULL
      AND doc ->> 'description' IN (SELECT value FROM json_each(${JSON.stringify(titles)}))
      AND doc ->> 'tarikh' >= ${from.toISOString()} AND doc ->> 'tarikh' < ${to.toISOString()}`;
  return sortNewestFirst(rows.map(fromRow).map(({ id, doc }) => Transaction.read({ ...doc, id })));
}

/** The newest first. Without names it is what counts as spent or earned; what is asked for by name, all of it. */
export function entriesOf({ basis, flow, picks, without, least, most }: Query, period: Stretch): readonly Entry[] {
  const titles =
    picks.length > 0 && picks.every((pick) => pick.titles) ? picks.flatMap((pick) => pick.titles!) : undefined;
  const { all, movements } = titles ? meantBy(basis, titled(basis, titles, period)) : recorded(basis, period);
  const counted = flow === 'hazine' ? spent : earned;
  const [byPlace, byMatter] = [
    picks.filter(({ kind }) => kind === 'account'),
    picks.filter(({ kind }) => kind !== 'account'),
  ];
  const isNamed = byMatter.length > 0;
  // "دارو و آزمایش بدون ویزیت": the tests are filed with the doctors.
  const isAskedApart = (pick: Picked, transaction: Transaction) =>
    pick.kind === 'category' && byMatter.some((one) => one.kind === 'title' && one.fits(transaction));
  const fits = (transaction: Transaction) =>
    (byPlace.length === 0 || byPlace.some((pick) => pick.fits(transaction))) &&
    (!isNamed || byMatter.some((pick) => pick.fits(transaction))) &&
    !without.some((pick) => pick.fits(transaction) && !isAskedApart(pick, transaction));
  const isCounted = ({ meaning }: Movement) => (isNamed ? meaning !== 'passThrough' : counted.has(meaning));
  const entries: Entry[] = [];
  for (const transaction of all) {
    if (transaction.transactionType !== flow || !fits(transaction)) continue;
    const own = movements.get(transaction.id);
    if (!own && !isNamed) continue;
    const rials = own
      ? Math.abs(own.reduce((sum, movement) => (isCounted(movement) ? sum + movement.rials : sum), 0))
      : (rialsOf(transaction, basis.rates) ?? 0);
    if (rials >= least && rials <= most && rials > 0) entries.push({ transaction, rials, isOutside: !own });
  }
  return entries;
}

export const sumOf = (entries: readonly Entry[]): number => entries.reduce((sum, { rials }) => sum + rials, 0);

export const ever = ({ now, t }: Basis): Period => ({
  kind: 'span',
  from: new Date(0),
  to: startOfDay(now, 1),
  name: t('تا امروز', 'So far', 'حتى اليوم'),
});

/** Whenever that was; the last months mostly tell. */
export function latestOf(query: Query): readonly Entry[] {
  const { basis } = query;
  const recent = entriesOf(query, { from: booksBegin(basis.now), to: startOfDay(basis.now, 1) });
  return recent.length > 0 ? recent : entriesOf(query, ever(basis));
}

const ofLoan = ({ wider: _, ...pick }: Picked, paid: Picked): Picked => ({
  ...pick,
  fits: (one) => pick.fits(one) && paid.fits(one),
});

const asksFor = ({ marks }: Heard) => marks.some((mark) => mark === 'list' || mark === 'where');

const farBehind = 7;
const after = new Set(['بعد', 'after', 'غیر']);
/** "بیشترین خرجمون بعد اجاره": the place of the word before the name that is passed over. */
function rankedAfter({ words, heard, pieces }: Question['reading']): number | undefined {
  const isRanked = heard.some(({ marks }) => marks.some((mark) => ['most', 'least', 'where'].includes(mark)));
  const at = words.findIndex(({ word }) => after.has(word));
  const isNamed = pieces.some(({ from }) => from === at + 1 || (from === at + 2 && words[at + 1]!.word === 'از'));
  return isRanked && at >= 0 && isNamed ? at : undefined;
}

const wishes = new Set(['میشه', 'میشود', 'میتونم', 'میتونیم', 'can']);
const asksWhich = ({ marks }: Heard) => marks.some((mark) => mark === 'list' || mark === 'where' || mark === 'when');

/** "دیروز ۲ تومن از کارتم کم شده، چی بوده" */
const isTakenOff = ({ text }: Question['reading']) => /(?:کم|کسر) (?:شد|کرد)/u.test(text);
/** "دویست و خورده‌ای" */
const oddly = /خو?رده?\s?\u200c?ای|و اندی/u;
const thousand = 10_000;
/** "یک میلیون و خورده‌ای" is less than two, "دویست و خورده‌ای" less than three hundred. */
const nextAbove = (rials: number) => rials + 10 ** (/0*$/.exec(String(rials))?.[0].length ?? 0) - 1;
/** "۳۵۰ دادم، یادم نیست برا چی": thousands, as people say them. */
function rememberedIn({ counts, amounts, heard, times }: Question['reading']): SpokenCount | undefined {
  const [count, ...others] = counts.filter(({ unit, value }) => unit === '' && value >= 20 && value < 1000);
  const isMeant = count && others.length + amounts.length === 0 && times.length > 0 && heard.some(asksFor);
  return isMeant ? count : undefined;
}

const usualRials = 10_000_000;
const fromUsual = (rials: number) => Math.abs(Math.log(rials / usualRials));

const million = 10_000_000;
/** "۲ تومن" was rounded to whole millions, "۲ و ۳۸۰" was not. */
const roughly = (rials: number) => Math.max(rials * 0.1, rials % million === 0 ? million * 0.4 : 0);

/** "دسته‌ی فرزند": what is filed there, and nothing else. */
const byCategory = /(?<!\p{L})دسته(?!\p{L})/u;

/** Reads names, limits and exceptions; undefined where a name has nothing to do with money that came or went. */
export function queryOf(question: Question, flow: Flow): Query | undefined {
  const { basis, reading } = question;
  const exceptAt = reading.heard.find(({ marks }) => marks.includes('without'))?.from ?? Number.POSITIVE_INFINITY;
  const nextAt =
    reading.heard.find(({ from, marks }) => from > exceptAt && !marks.includes('loans'))?.from ??
    Number.POSITIVE_INFINITY;
  // "اجاره رو حساب نکن" names first what it leaves out.
  const omits = reading.heard.filter(({ marks }) => marks.includes('omit'));
  const isOmitted = (from: number) =>
    omits.some(
      (omit) =>
        from < omit.from &&
        omit.from - from < farBehind &&
        !reading.times.some((time) => time.from > from && time.from < omit.from) &&
        // "سوپر رو هم حساب نکن" asks for no total.
        !reading.heard.some(
          ({ from: at, marks }) => at > from && at < omit.from && !marks.includes('loans') && !marks.includes('total'),
        ),
    );
  const afterAt = rankedAfter(reading);
  const isExcept = (from: number) =>
    (from > exceptAt && from < nextAt) || isOmitted(from) || (afterAt !== undefined && from > afterAt);
  const [picks, without]: [Picked[], Picked[]] = [[], []];
  const { addedAt = 0, insteadAt = Number.POSITIVE_INFINITY } = reading;
  // "تاکسی از بنزین بیشتر شده؟"
  const isHeld = reading.heard.some(({ marks }) => marks.some((mark) => ['compare', 'more', 'less'].includes(mark)));
  let last: { readonly piece: Piece; readonly all: Picked[]; readonly thing?: Named | undefined } | undefined;
  const everything = { basis, flow, without: [], least: 0, most: Number.POSITIVE_INFINITY };
  const pieceOf = new Map<Picked, Piece>();
  const paidFor = (pick: Picked) => latestOf({ ...everything, picks: [pick] });
  const isEver = (pick: Picked) => paidFor(pick).length > 0;
  for (const piece of question.pieces) {
    if (isExample(question, piece, flow)) {
      question.take(piece);
      continue;
    }
    const pick = pickOf(question, piece, flow);
    if (!pick) return;
    // "دلار و طلا رو حساب نکن" speaks of what one owns.
    if (isOmitted(piece.from) && [...piece.named, ...piece.parts].some(({ kind }) => kind === 'asset')) return;
    question.take(piece);
    const all = isExcept(piece.from) ? without : picks;
    // "سفر اصفهان" is one thing, "کافه و رستوران" are two.
    const isOne =
      last?.all === all &&
      !(last.piece.from < addedAt && piece.from >= addedAt) &&
      piece.from < insteadAt &&
      !(isPayer(reading, last.piece) && isPayer(reading, piece)) &&
      !(isPerson(reading, last.piece) && isPerson(reading, piece)) &&
      !omits.some((omit) => omit.from >= last!.piece.to && omit.from < piece.from) &&
      !reading.words
        .slice(last.piece.to, piece.from)
        .some(
          ({ word }) => joins.has(word) || (isHeld && word === 'از') || (adds.has(word) && !isWith(reading, piece)),
        ) &&
      !isParted(reading, last.piece, piece) &&
      !isListedOff(reading, piece);
    const shared =
      last?.all === all && !isOne
        ? sharing(question, flow, { piece: last.piece, pick: all.at(-1)! }, piece)
        : undefined;
    // "حقوق من و نرگس" are all wages.
    if (shared && all.at(-1)!.kind === 'category') continue;
    // "سلمانی امیر و پارسا" is the barber of either, and not all that was paid for the second.
    const thing = last?.all === all && !isOne && !shared && isNextPerson(reading, last.piece, piece) && last.thing;
    if (thing && piece.from < insteadAt) {
      const other = together(question, flow, thing, { piece, pick }, paidFor);
      const either = ofEither(all.pop()!, other);
      for (const one of either) pieceOf.set(one, thing.piece);
      all.push(...either);
      last = { piece, all, thing };
      continue;
    }
    const isInstead = piece.from >= insteadAt;
    const before = isOne || isInstead ? all.pop() : undefined;
    const meant = isInstead
      ? (shared ?? pick)
      : before
        ? together(question, flow, { piece: last!.piece, pick: before }, { piece, pick }, paidFor)
        : (shared ?? pick);
    if (!meant) return;
    const own = before ? (pieceOf.get(before) ?? piece) : piece;
    if (before) all.splice(0, all.length, ...ofEach(question, flow, all, pieceOf, { piece, pick }, paidFor));
    pieceOf.set(meant, own);
    all.push(meant);
    const isOwned = isOne && isPerson(reading, piece);
    last = {
      piece,
      all,
      thing: isOwned ? { piece: last!.piece, pick: before! } : isOfPerson(reading, piece) ? { piece, pick } : undefined,
    };
  }
  picks.splice(0, picks.length, ...ofHers(question, flow, picks, pieceOf, paidFor));
  const filed = filedAs(question, flow);
  // "کاپشن هستی" is a jacket, and not all that was paid for her.
  const isOnlyWhose = question.pieces.every(
    ({ from, to }) => to - from === 1 && isGivenName(reading.words[from]!.word),
  );
  // "ماشین کی رفت تعمیرگاه": the repairs of cars, and not its loan.
  const isRepeated = picks.length === 1 && isCar(picks[0]!) && filed.some(({ name }) => name.split(' ').some(isOfCars));
  if (filed.length > 0 && (isOnlyWhose || isRepeated)) picks.splice(0);
  // "تولد و عروسی و اینا" names only examples.
  const isNamedToo = !isHeld && !isForExample(reading.text) && picks.some(({ kind }) => kind !== 'account');
  const beside = isNamedToo ? filed.filter(({ isListed }) => isListed) : [];
  picks.push(...filed.filter((pick) => !beside.includes(pick)));
  // "به پس‌انداز ریختیم" went into it, and not out of it.
  const isPoured = reading.words.some(({ word }) => word.startsWith('ریخت'));
  const isInto = ({ from }: Piece) => {
    const before = reading.words[from - 1]?.word;
    return (before === 'به' || (isPoured && before !== 'از')) && question.has('paid');
  };
  if (flow === 'hazine' && picks.some(({ kind }) => kind === 'account') && question.pieces.some(isInto)) return;
  const forFeast = flow === 'hazine' && reading.times.length > 0 ? boughtForFeast(basis, reading.text) : undefined;
  if (forFeast && !picks.some(({ titles = [] }) => titles.some((title) => forFeast.titles!.includes(title))))
    picks.push(forFeast);
  const purse = picks.some(({ kind, place }) => kind === 'account' || place)
    ? undefined
    : (purseOf(question) ?? cardsOf(question));
  if (purse) picks.push(purse);
  const [number] = reading.counts.filter(({ value, unit }) => unit === '' && value >= 1000);
  const ofNumber = number && numbered(basis, number.value);
  if (ofNumber) {
    question.take(number);
    question.has('transfers', 'account', 'last');
    picks.push(ofNumber);
  }
  const loans = reading.heard.find(({ marks }) => marks.includes('loans'));
  const isNamedLoan = picks.some(({ kind }) => kind === 'title');
  /** "خرج ماشین با بنزین و قسطش" */
  let besideLoan: Picked | undefined;
  if (loans && question.has('loans')) {
    const paid = paidForLoans(basis);
    // "اجاره و قسط" are two things.
    const isBeside =
      (addedAt > 0 && loans.from >= addedAt) ||
      [loans.from - 1, loans.to].some((at) => joins.has(reading.words[at]?.word ?? ''));
    // "قسط ماشین" is what was paid for that loan, and not all that the car cost.
    const lent = isNamedLoan ? picks.findIndex((pick) => pieceOf.get(pick)?.from === loans.to) : -1;
    // "قسط ماشین و اجاره": the rent is none.
    if (lent >= 0 && !isExcept(loans.from)) picks[lent] = ofLoan(picks[lent]!, paid);
    else if (isNamedLoan && !isBeside && !isExcept(loans.from))
      picks.splice(0, picks.length, ...picks.map((pick) => ofLoan(pick, paid)));
    else if (isExcept(loans.from) || !isBeside) (isExcept(loans.from) ? without : picks).push(paid);
    else besideLoan = [...picks.filter(isCar).map((pick) => ofLoan(pick, paid)), paid].find(isEver);
  }
  if (question.has('needs')) picks.push(judged(basis, true));
  if (question.has('wants')) picks.push(judged(basis, false));
  if (afterAt !== undefined && without.length > 0)
    for (const word of reading.unknown) if (reading.words.indexOf(word) === afterAt) question.take(word);
  if (omits.length > 0 && (without.length === 0 || !question.has('omit'))) return;
  // "اگه اجاره رو حساب نکنیم"
  if (omits.length > 0) question.has('if');
  if (exceptAt < Number.POSITIVE_INFINITY && (without.length === 0 || !question.has('without'))) return;
  const remembered = rememberedIn(reading);
  const hasAmount = reading.amounts.length > 0 || remembered !== undefined;
  // "More than a million" is a limit, "more than last month" is none.
  // "۱۲ تومن بیشتر از دیروزه" is a difference.
  const isBefore = (mark: string) =>
    reading.heard.some(
      ({ marks, to }) => marks.includes(mark) && reading.amounts.some(({ from }) => from >= to && from < to + 3),
    );
  // "گرون‌تر از ماه قبل" names no sum.
  const isAbove = (hasAmount && question.has('above')) || (isBefore('more') && question.has('more'));
  const isBelow = (hasAmount && question.has('below')) || (isBefore('less') && question.has('less'));
  // "۳۴۰ تومن برای چی دادم" asks for that payment.
  const isExact =
    hasAmount &&
    !reading.words.some(({ word }) => wishes.has(word)) &&
    !isAbove &&
    !isBelow &&
    reading.heard.some(asksWhich) &&
    (question.has('paid', 'bought', 'spending', 'transaction') || (isTakenOff(reading) && question.has('compare')));
  const [said] =
    isAbove || isBelow || isExact
      ? [...question.amounts, ...(remembered ? [question.take(remembered).value * thousand] : [])]
      : [];
  // "بالای یک تومن" is a million, "زیر صد تومن" a hundred thousand.
  const [limit] = said
    ? [said, ...(reading.amounts[0]?.unclear ?? [])].sort((a, b) => fromUsual(a) - fromUsual(b))
    : [];
  if ((isAbove || isBelow) && !limit) return;
  const isOfLoan = loans !== undefined && !besideLoan && !isExcept(loans.from);
  // "خرج ماشین، بنزین و تعمیر و بیمه" names all that belongs to it.
  if (picks.length > 2 && isCar(picks[0]!) && matterOf(basis, picks[0]!, flow) !== picks[0]) picks.splice(1);
  // "نان و میوه": beside another thing each counts whole. "مهمانی و هدیه" are one category.
  const seen = new Set<string>();
  const latest = new Map<string, string[]>();
  /** "آجیل و هندوانه" were one payment each time: counted twice they would double it. */
  const isNew = (pick: Picked) => {
    if (picks.length < 2 || pick.kind !== 'title') return true;
    const key = latestOf({ ...everything, picks: [pick] })
      .map(({ transaction }) => transaction.id)
      .join(' ');
    const same = latest.get(key);
    if (same) same.push(pick.name);
    else latest.set(key, [pick.name]);
    return same === undefined;
  };
  /** "پنیر و ماست و شیر": the milk is in the cheese's record, and named with it. */
  const withSame = (pick: Picked): Picked => {
    const names = [...new Set([...latest.values()].find(([name]) => name === pick.name) ?? [pick.name])];
    return names.length > 1 ? { ...pick, name: names.join(basis.t(' و ', ' and ', ' و')) } : pick;
  };
  /** "ترجمه یا ویرایش": what holds both is neither of them. */
  const wholeOf = (pick: Picked): Picked => {
    const { wider } = pick;
    const isOfBoth = picks.some((one) => {
      const [latest] = one === pick || !wider ? [] : latestOf({ ...everything, picks: [one] });
      return latest !== undefined && wider!.fits(latest.transaction);
    });
    return isOfBoth ? pick : (wider ?? pick);
  };
  const distinct = picks
    .filter(isNew)
    .map(withSame)
    // "قسط ماشین" is no part of what the car costs otherwise.
    .map((pick) => {
      if (isOfLoan && picks.length === 1) return pick;
      // "خرج ماشین بیشتره یا خوراک": all that it costs.
      const isWhole = picks.length === 1 || isHeld || !loans || !isCar(pick);
      const matter = isWhole && !byCategory.test(reading.text) ? matterOf(basis, pick, flow) : pick;
      if (matter !== pick) return matter;
      // "گوشت گرون شده؟": the butcher's bill is no price of it.
      return picks.length > 1
        ? wholeOf(pick)
        : /گر[وا]ن|ارز[وا]ن|dearer|cheaper|[أا]غلى|[أا]رخص/iu.test(reading.text)
          ? pick
          : withSameThings(basis, pick);
    })
    .filter(({ id }) => id === undefined || (!seen.has(id) && seen.add(id)));
  const isOdd = oddly.test(reading.text);
  const loanName = basis.t('قسط‌ها', 'installments', 'الأقساط');
  // "پوشک دیگه نمی‌خریم، خرج پارسا کمتر شده؟"
  const isPartOf = ({ kind, titles = [] }: Picked, { parts = [] }: Picked) =>
    kind === 'title' && titles.every((title) => parts.some((part) => part.titles?.includes(title)));
  const whole =
    isHeld && reading.times.length > 0
      ? distinct.filter((pick) => !distinct.some((one) => one !== pick && isPartOf(pick, one)))
      : distinct;
  return {
    basis,
    flow,
    picks: [...withoutParents(question, whole), ...(besideLoan ? [{ ...besideLoan, name: loanName }] : [])],
    without: without.map((pick) => (isCar(pick) ? pick : matterOf(basis, pick, flow))),
    beside,
    // Whoever remembers an amount remembers it roughly.
    least: isAbove ? limit! : isExact ? limit! - (isOdd ? 0 : roughly(limit!)) : 0,
    most: isBelow
      ? limit!
      : isExact
        ? isOdd
          ? nextAbove(limit!)
          : limit! + roughly(limit!)
        : Number.POSITIVE_INFINITY,
  };
}

/**
 * "ماشین" is the loan for the car and its repairs: where the titles with a word and the category with it have nothing in
 * common, both are meant. What was never bought under such a title is looked for in the category.
 */
export function withCategory(query: Query, said: Stretch | undefined): Query {
  const [pick, ...others] = query.picks;
  if (pick?.instead && said && others.length === 0) {
    const ofAll = { ...query, picks: [pick.instead] };
    return entriesOf(query, said).length === 0 && entriesOf(ofAll, said).length > 0 ? ofAll : query;
  }
  if (!pick?.wider || others.length > 0) return query;
  const { wider } = pick;
  const period = said ?? ever(query.basis);
  const found = entriesOf(query, period);
  // "این ماه چقدر گوشت خریدیم؟" was none, and not the chicken that is filed with it.
  if (found.length === 0) return said ? query : { ...query, picks: [wider] };
  if (found.some(({ transaction }) => wider.fits(transaction))) return query;
  const { titles: _, wider: __, ...own } = pick;
  return { ...query, picks: [{ ...own, fits: (one) => pick.fits(one) || wider.fits(one) }] };
}

/** "نرگس چقد خرج کرد؟ امیر چی؟": two people are never one name. */
const isPayer = ({ words }: Question['reading'], { from, to, parts }: Piece): boolean =>
  to - from === 1 && isGivenName(words[from]!.word) && parts.some(({ kind }) => kind === 'account');

/** "پارسا با هستی" */
const isPerson = ({ words }: Question['reading'], { from, to }: Piece): boolean =>
  to - from === 1 && isGivenName(words[from]!.word);

/** "کلاس هستی" */
const isOfPerson = ({ words }: Question['reading'], { from, to, parts }: Piece): boolean =>
  to - from > 1 && isGivenName(words[to - 1]!.word) && !parts.some(({ kind }) => kind === 'account');

/** "هستی با مدرسه و کلاس زبان": what is listed is hers, and nothing else that was paid for her is meant. */
function ofHers(
  question: Question,
  flow: Flow,
  picks: readonly Picked[],
  pieceOf: ReadonlyMap<Picked, Piece>,
  found: (pick: Picked) => readonly Entry[],
): readonly Picked[] {
  const { reading } = question;
  const [whose, ...listed] = picks;
  const piece = whose && pieceOf.get(whose);
  const isList = listed.length > 1 && piece && reading.words[piece.to]?.word === 'با';
  if (!isList || whose.kind === 'account' || !isPerson(reading, piece)) return picks;
  return listed.map((pick) => {
    const own = pieceOf.get(pick);
    return (own && together(question, flow, { piece: own, pick }, { piece, pick: whose }, found)) ?? pick;
  });
}

const links = new Set(['و', 'یا', 'and', 'or']);
/** "… امیر و پارسا" */
const isNextPerson = (reading: Question['reading'], before: Piece, piece: Piece): boolean =>
  piece.from === before.to + 1 && links.has(reading.words[before.to]!.word) && isPerson(reading, piece);

const joins = new Set([
  'و',
  'یا',
  'and',
  'or',
  'vs',
  'versus',
  'compared',
  'than',
  'او',
  'ام',
  'مقابل',
  'مقارنه',
  'اکثر',
  'اقل',
]);
const adds = new Set(['با', 'بعلاوه', 'with', 'plus', 'مع']);
/** "رستوران با بچه‌ها" was with them, "با کارت امیر" from there; "لباس با اسباب‌بازی" are two things. */
const isWith = ({ words }: Question['reading'], { from, named, parts }: Piece): boolean =>
  isGivenName(words[from]!.word) ||
  [...named, ...parts].some(
    ({ kind, name }) => kind === 'account' || recordedName('transaction-category', name) === 'فرزند',
  );
/** "بستنی کافه اینا" are several things. */
const isListedOff = ({ words }: Question['reading'], { to }: Piece) => /^(?:اینا|اینها)$/.test(words[to]?.word ?? '');
/** "آب، برق و گاز" */
const isParted = ({ words, text }: Question['reading'], { to }: Piece, { from }: Piece) =>
  /[،,&+]/.test(text.slice(words[to - 1]!.to, words[from]!.from));

/** "Repairs of the home" are its repairs, not all that it costs. */
function withoutParents({ basis: { categories }, reading }: Question, picks: readonly Picked[]): readonly Picked[] {
  const parents = new Set(picks.map(({ id }) => categories.get(id ?? '')?.parentId));
  const { words, pieces } = reading;
  // "قبض و شارژ و اینترنت" names all bills, too.
  const isListed = (id: string) =>
    pieces.some(
      ({ from, to, named, parts }) =>
        [...named, ...parts].some((one) => one.id === id) &&
        (joins.has(words[to]?.word ?? '') || joins.has(words[from - 1]?.word ?? '')),
    );
  return picks.filter(({ id }) => id === undefined || !parents.has(id) || isListed(id));
}

/** Of what nobody gave a time: a title that was paid now and then counts ever, all else this month. */
export const usualPeriod = ({ basis, picks }: Query): Period =>
  picks.length > 0 && picks.every(({ kind }) => kind === 'title') ? ever(basis) : thisMonth(basis.now, basis.language);
