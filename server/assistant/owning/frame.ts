// What a sentence about gold, a car or a home is after, as one frame: of what it speaks, what it wants to know, and when. A later
// sentence fills in what it names anew, and the rest stays.

import type { Basis } from '#server/features/plan/basis.ts';
import { isAccount, type Reading, type SpokenCount } from '../reading.ts';
import { dayMeant } from '../tools/things/earlier-prices.ts';
import type { SpokenAmount } from '../words/amounts.ts';
import { isAskedIn } from '../words/asking.ts';
import type { Period } from '../words/spans.ts';
import { allOwned, thingOf } from './estate.ts';
import { type Heard, type Sign, signsIn } from './signs.ts';
import { type Subject, subjectsIn } from './subjects.ts';
import { shiftIn } from './supposed.ts';

/** The first row wins whose signs are all there. "a/b" is one of them, "!a" none. */
const table = `
  upkeep    | fixed spending howMuch/list/mean/came !opinion !or !lastTime
  upkeep    | fixed spending !car !amount !more !most !rose !share !why !opinion !or !sell !worth !price
  upkeep    | fixed spending time !car !amount !asked !more !most !rose !share !why !opinion !or
  paidByTenant | tenant came amount !howMuch !asked !own
  paidByTenant | fixed rent/deposit came amount !howMuch !asked !own
  soldOther | listing amount !howMuch !asked !subject
  setWorth  | fixed price/worth put amount !howMuch
  swapped   | barter fixed !howMuch
  shifted   | traded shift howMuch/gain/own
  hindsight | traded instead howMuch pastTime/against/amount !sell
  hindsight | traded bought if howMuch pastTime
  instead   | traded bought if bank !sell !pastTime
  priceTime | subject price priceTime
  affords   | traded covers account !sell !opinion !gain
  affords   | traded quantity account/bank !own !amount !sell !sold !bought !gain
  distance  | traded amount left toLevel !sell !bought
  distance  | traded amount reached asked !sell !bought !buy !opinion
  peak      | traded most price/rose/howMuch !gain !ours
  wageBuys  | traded wage quantity/howMuch/buy !bought !sold !spending
  heldThen  | traded own/ours pastTime howMuch/worth/quantity !bought !sold !gain !rose !sell !most !since
  dearer    | subject several worth/price more !gain !ratio
  mithqal   | traded mithqal howMuch/price
  grows     | traded buy aMonth counted quantity
  liquid    | sell/sold own list !subject
  fees      | fee traded !loans
  contract  | contract/tenant ends/when !rent !deposit !sell
  contract  | contract/rent ends subject !amount !deposit !sell !came !howMuch
  rent      | deposit subject/tenant howMuch/own !amount !sell
  rent      | rent came subject/tenant !howMuch !amount !opinion !sell
  rent      | rent subject/tenant howMuch/came/list !opinion !sell
  rent      | rent share subject !sell
  lasts     | subject months covers/spending
  inUnit    | inOther wealth/subject howMuch/worth/all/brings
  chart     | chart subject
  history   | subject trades !price
  history   | traded lastTime bought/sold !unit
  history   | traded sold when/howMuch/list/quantity
  history   | subject list bought/sold !price
  history   | subject bought sold howMuch/own/when/list
  ratio     | traded several ratio
  area      | fixed area !howMuch
  area      | fixed area !worth !price !unit
  ranked    | gain traded several which !sell !buy
  opinion   | subject opinion sell/buy/or !covers !against
  opinion   | subject opinion !howMuch !sell !price
  covers    | sell subject covers
  covers    | traded covers against/cheques/debts !account !buy
  ranked    | gain traded several which/more
  ranked    | traded bank was
  ranked    | traded bank gain/rose more
  cost      | subject bought unit !gain !since !sell
  opinion   | subject sell/buy or !howMuch !amount !gain
  change    | traded rose pastTime !sell !buy
  opinion   | subject rises
  opinion   | subject buy asked !howMuch !amount !quantity !when !since !gain !sold !bought !covers
  brings    | fixed loans takeOff !sell !amount
  covers    | sell subject against/debts/loans/cheques
  covers    | sell subject left/lacks/bought/buy amount
  brings    | sell subject howMuch/brings/worth !gain
  total     | wealth sell howMuch/all
  buys      | amount traded quantity !gain !sell !sold !bought !counted
  buys      | amount traded buy/howMuch !or !if !gain !sell !sold !bought !counted
  value     | traded fifth howMuch !sold !bought
  value     | traded counted howMuch/price/worth !own !bought !sold !gain
  brings    | subject brings !traded howMuch !time !bought !lastTime
  premium   | premium subject
  soldGain  | fixed amount gain/cameAs
  change    | traded rose time !since !bought
  gain      | subject gain !sell !if
  gain      | subject since rose
  gain      | fixed since bought price/worth
  gain      | subject since share
  gain      | subject ours/fixed rose !bought
  ranked    | which gain/rose !subject wealth/own
  shares    | shares fund howMuch/worth/price !unit !bought !sold !gain !rose !amount
  whenCost  | subject when bought
  whenCost  | subject when own !traded !gain
  whenCost  | subject bought or time
  cost      | subject bought howMuch/mean/unit/price !sell
  change    | subject rose traded
  change    | subject time share traded
  earlier   | ahead pastTime !subject !spending !gain !howMuch
  earlier   | wealth rose why/howMuch !which !debts !price
  total     | wealth debts/loans/cheques/minus
  total     | debts minus left/howMuch !subject !against !credits
  earlier   | wealth pastTime !which
  earlier   | own pastTime ahead !subject
  total     | wealth howMuch/all/worth !gain !rose
  total     | wealth more or
  withCash  | subject cash howMuch/all
  listed    | own list price/worth
  listed    | wealth list
  worth     | fixed worth !sell !gain
  price     | many traded price/aPiece !ours !own !all !fixed !quantity !worth !gain !amount !counted
  worth     | subject many/ours/fixed howMuch/price/worth/all/put !cash !amount
  worth     | subject own howMuch/quantity/worth
  worth     | subject quantity !amount
  worth     | traded still
  worth     | traded left howMuch !amount !toLevel
  price     | subject traded howMuch/price/unit/worth !if
  price     | subject traded howMuch/price/unit/worth !amount
  worth     | subject fixed price/worth/put !amount
`;

/**
 * One group from the right-hand column of the table. It holds when at least one of its signs is
 * there; with isMissing, only when none of them is, so "!a/b" would rule out both.
 */
interface Need {
  readonly any: readonly string[];
  readonly isMissing: boolean;
}
/**
 * The table is read once, when the module loads. The order of its lines is kept because wantOf
 * stops at the first row that fits, so a narrow row has to stand above a broader one that would
 * also match.
 */
const rows = table
  .trim()
  .split('\n')
  .map((line) => {
    const [want = '', needs = ''] = line.split('|').map((part) => part.trim());
    return {
      want,
      needs: needs
        .split(/\s+/)
        .map((need): Need => ({ any: need.replace('!', '').split('/'), isMissing: need.startsWith('!') })),
    };
  });

/**
 * What frameOf makes of one sentence, and what goingOn makes of two. After goingOn, subjects,
 * amounts, counts and time may stem from the earlier sentence while reading is the later one, so
 * their word positions need not point into reading.words.
 */
export interface Frame {
  readonly reading: Reading;
  /**
   * Undefined where no row fits, or where something was left out and the whole wealth was not
   * named. goingOn then fills it from the earlier sentence.
   */
  readonly want: string | undefined;
  readonly subjects: readonly Subject[];
  /** "بدون طلا", "دلار رو حساب نکن" */
  readonly excluded: readonly Subject[];
  /** In what it should be told: "به دلار". */
  readonly unitIds: readonly string[];
  /**
   * As signsIn gave them, with their positions. The corrections are made in signs alone: a past
   * "sell" is still "sell" here and "sold" there.
   */
  readonly heard: readonly Heard[];
  /**
   * Both what was heard and what frameOf works out from subjects, figures and times, such as
   * "traded", "several" or "pastTime". The rows of the table make no difference between the two.
   */
  readonly signs: ReadonlySet<Sign>;
  /** Other than now. */
  readonly time: Period | undefined;
  readonly amounts: readonly SpokenAmount[];
  readonly counts: readonly SpokenCount[];
}

/** What was done is told, and what one might do asked about. */
const deeds: Readonly<Record<Sign, Sign>> = { sell: 'sold', buy: 'bought', got: 'took' };

/**
 * With one of these a vague word for a home may be taken as something they own; without them
 * frameOf drops it.
 */
const ofWorth = ['sell', 'sold', 'worth', 'price', 'gain', 'contract', 'tenant'];

/**
 * One of these turns a general word for coins into every kind of coin that is held, unless a
 * figure was told with it.
 */
const ofHoldings = ['all', 'own', 'gain', 'share', 'wealth', 'months', 'trades'];

const without = new Set(['بدون', 'جز', 'بجز', 'منهای', 'غیر', 'سوای', 'without', 'except']);
const notCounted = /^(?:نکن|نکنی|نکنیم|نیار|نذار|نشمار|بیخیال)$/;

/** Before it, or up to four words behind it and what is named beside it. */
const isExcluded = (words: Reading['words'], from: number, to: number): boolean =>
  [from - 1, from - 2].some((at) => without.has(words[at]?.word ?? '')) ||
  words.slice(to, to + 4).some(({ word }) => notCounted.test(word));

/**
 * Right before a word for wealth, these make it the place where something is written down, and no
 * question about the total.
 */
const inside = new Set(['تو', 'توی', 'در', 'جزو', 'جزء', 'بین', 'به']);

/** "دلار چنده و سکه چنده" */
const aPiece = /(?<!\p{L})(?:چنده|چند (?:شد|شده|است)|بكم|بيش|بیش)(?!\p{L})/u;

/**
 * The end is exclusive. Only a day that holds this moment is dropped: a month that has begun and
 * still runs stays a time of its own, and later counts as "pastTime".
 */
const isPresent = ({ kind, from, to }: Period, now: number) =>
  +from === 0 || (kind === 'day' && +from <= now && +to > now);

/**
 * The word for now must come after a punctuation mark, and "تا" before it ("until now") does not
 * count. isOnlyTold also looks for a question word ahead of that mark: if there is one, the
 * earlier time was itself asked about and is kept.
 */
const nowAsked = /[،,؛.].*(?<!(?:\p{L}|تا ))(?:الان|حالا|امروز|الآن|now)(?!\p{L})/u;
/** "پارسال دلار ارزون‌تر بود، دلارهامون الان چقدر می‌ارزه": that time was only told of. */
const isOnlyTold = (text: string, timeEnds: number): boolean =>
  nowAsked.test(text.slice(timeEnds)) && !/چند|چقد|كم|how/u.test(text.slice(0, text.search(nowAsked)));

/**
 * The steps depend on their order. Signs are heard and corrected first, since the choice of
 * subjects reads them; units and exclusions are then taken out of the subjects; signs are derived
 * from what is left; and wantOf comes last, because its rows test those derived signs as well.
 * categoryOf tells "traded", "fixed" or "car" for an id.
 */
export function frameOf(basis: Basis, reading: Reading, categoryOf: (id: string) => string | undefined): Frame {
  const { words, times, amounts, counts, pieces, text } = reading;
  const heard = signsIn(words.map(({ word }) => word));
  const signs = new Set<Sign>();
  const isArabic = reading.language === 'ar';
  // Arabic puts the verb after "if" in the past tense, so below, a past form in such a sentence
  // keeps its plain sign.
  const isWish = words.some(({ word }) => /^(?:اذا|لو)$/.test(word));
  for (const { sign, isPast, isNot } of heard) {
    // Only selling, buying and getting have a name for the finished deed. A past "sell" becomes
    // "sold", a denied past one adds nothing at all, and a past form of any other sign is added as
    // it is.
    const deed = isPast ? deeds[sign] : undefined;
    // "إذا بعنا" has sold nothing yet.
    if (!(deed && isNot)) signs.add(deed && !(isArabic && isWish) ? deed : sign);
  }
  const isOver = times.some(({ period }) => +period.to <= basis.now);
  // The noun "فروش" has no tense, so a period that is over and a past verb decide. delete tells
  // whether the sign was there, so "sold" only ever replaces "sell" here and is not added out of
  // nothing; the next corrections work alike.
  if (isOver && /(?<!\p{L})فروش \S+ چ\S+ (?:شد|بود)(?!\p{L})/u.test(text) && signs.delete('sell')) signs.add('sold');
  // "آخرین خرید طلا چند گرم بود"
  if (/(?<!\p{L})آخرین خرید(?!\p{L})/u.test(text) && signs.delete('buy')) signs.add('bought');
  // "۸۵۰ دلار خرید چند بوده", "میانگین خرید طلا"
  if (/(?:میانگین|متوسط) خرید|(?<!\p{L})خرید\S* چند بود/u.test(text) && signs.delete('buy')) signs.add('bought');
  // "از فروش طلا چقدر گیرشون اومد"
  if (/(?<!\p{L})از فروش .*(?:[او]مد|گرفت|شد|در[اآ]ورد)(?:ن|یم|ه)?(?!\p{L})/u.test(text) && signs.delete('sell'))
    signs.add('sold');
  // "خونه" is mostly where they live, and seldom the flat that they own.
  const isOfWorth = ofWorth.some((sign) => signs.has(sign));
  // Read after the corrections above, so that "sold" and "bought" are final. Something that
  // belongs to a goal is a subject only once it was really traded.
  const isTraded = signs.has('sold') || signs.has('bought');
  const found = subjectsIn(basis, reading).filter(({ isOfGoal }) => !isOfGoal || isTraded);
  const isOnly = found.every(({ isVague }) => isVague);
  // "ارزش خانه و ماشین"
  const isBeside = (one: Subject) =>
    found.some(
      ({ from, to }) =>
        (from === one.to + 1 && words[one.to]?.word === 'و') || (to === one.from - 1 && words[to]?.word === 'و'),
    );
  // A vague word needs a sign of worth, and must either stand among vague ones only or be joined
  // by "و" to another subject.
  const all = found.filter((one) => !one.isVague || (isOfWorth && (isOnly || isBeside(one))));
  // "دلار و طلا رو حساب نکن" leaves out both.
  const endOf = ({ to }: Subject) =>
    (words[to]?.word === 'و' ? all.find(({ from }) => from === to + 1)?.to : undefined) ?? to;
  // "کل داراییمون به دلار"
  // "همه داراییمون چند گرم طلا میشه"
  const isCountOf = (from: number) =>
    signs.has('wealth') && words[from - 1]?.word === 'گرم' && words[from - 2]?.word === 'چند';
  // Exactly one id is asked for, since a total can be told in dollars but not in a word that
  // stands for several things. That also makes own[0] certain to exist.
  const isUnit = ({ from, ids: own }: Subject) =>
    (words[from - 1]?.word === 'به' || isCountOf(from)) && own.length === 1 && categoryOf(own[0]!) === 'traded';
  const units = signs.has('howMuch') || signs.has('worth') || signs.has('wealth') ? all.filter(isUnit) : [];
  // In "دلار و طلا رو حساب نکن" the dollar ends at word 1, and the four words from there do not
  // reach "نکن". endOf moves the start behind gold, to word 3, and "رو حساب نکن" is found.
  const excluded = all.filter((one) => isExcluded(words, one.from, endOf(one)));
  // "سهم طلا و سکه" is that of all coins, "دوتا سکه" these two.
  // "سکه رو بفروشیم": whatever they have of it.
  const isTheirs = ({ isAnyCoin, from, to }: Subject) =>
    isAnyCoin && /^(?:رو|را)$/.test(words[to]?.word ?? '') && !/^(?:یه|یک)$/.test(words[from - 1]?.word ?? '');
  const isOfAll = ofHoldings.some((sign) => signs.has(sign)) || (signs.has('sell') && all.some(isTheirs));
  // Holdings are looked up only if the sentence is about all coins. With none held the list is
  // empty, and a general word for coins keeps the ids it came with.
  const coins = isOfAll ? allOwned(basis).filter(({ unit }) => unit === 'coin') : [];
  // Either a count directly before this subject or an amount anywhere in the sentence is enough.
  const isCounted = ({ from }: Subject) => counts.some(({ to }) => to === from) || amounts.length > 0;
  // excluded and units hold the same objects as all, so includes can compare them. The ids are
  // widened last because that makes new objects, which would no longer be found in those lists.
  const subjects = all
    .filter((one) => !excluded.includes(one) && !units.includes(one))
    // "یه آپارتمان ۴ میلیاردی" is what they want to buy.
    .filter(({ to }) => !(signs.has('sell') && amounts.some(({ from, rials }) => from === to && rials !== null)))
    .map((one) =>
      one.isAnyCoin && coins.length > 0 && !isCounted(one) ? { ...one, ids: coins.map(({ id }) => id) } : one,
    );
  // It adds and does not remove: a sign that was already heard stays, even if the condition here
  // is false.
  const add = (sign: Sign, is: boolean) => {
    if (is) signs.add(sign);
  };
  // "ماشینو تو دارایی‌ها چند نوشتیم": there it stands, and nobody asks for all.
  const isPlace = ({ sign, from }: Heard) => sign === 'wealth' && inside.has(words[from - 1]?.word ?? '');
  // This waits until units and coins are settled, as both still read "wealth", and comes before
  // wantOf, where the sign would lead to a row for the total. Without a subject the wealth itself
  // is meant, and the sign stays.
  if (subjects.length > 0 && heard.some(isPlace)) signs.delete('wealth');
  const ids = subjects.flatMap((one) => one.ids);
  const kinds = ids.map(categoryOf);
  const isInSubject = (from: number) => subjects.some((one) => from >= one.from && from < one.to);
  const { now } = basis;
  // The first time that is left wins. isOnlyTold needs the position in the sentence, so it runs
  // before the periods are taken out; isPresent judges the period that dayMeant returns.
  const [time] = times
    .filter(({ to }) => !isOnlyTold(text, words[to - 1]!.to))
    .map(({ period }) => dayMeant(period, text, basis.language))
    .filter((period) => !isPresent(period, now));
  add('subject', subjects.length > 0);
  add(
    'car',
    subjects.some(({ ids: own }) => own.some((id) => categoryOf(id) === 'car')),
  );
  // "many" counts ids and "several" the subjects named: one general word for coins can be many
  // without being several.
  add('many', ids.length > 1);
  add('several', subjects.length > 1);
  add('inOther', units.length > 0);
  // "۲ امامی الان چند"
  const isOfCoins = ({ unit, to }: SpokenCount) => unit === '' && subjects.some(({ from }) => from === to);
  // A figure that is no money, a count with a unit, or a bare number right before a subject.
  add(
    'counted',
    amounts.some(({ rials }) => rials === null) || counts.some((one) => one.unit !== '' || isOfCoins(one)),
  );
  add('shift', shiftIn(reading) !== undefined);
  add(
    'account',
    pieces.some((piece) => isAccount(reading, piece)),
  );
  add(
    'ours',
    subjects.some(
      ({ isOurs, to }) =>
        isOurs || /^(?:ما|من|خودم|خودمون|خودمان|خانه|خونه|خانواده|البیت|بیتنا|our|my)$/.test(words[to]?.word ?? ''),
    ) || signs.has('own'),
  );
  add(
    'fund',
    ids.some((id) => thingOf(basis, id)?.category === 'sandogh'),
  );
  add('traded', kinds.includes('traded'));
  // A car is "fixed" too, so a row that means homes only has to say "!car".
  add('fixed', kinds.includes('fixed') || kinds.includes('car'));
  // "time" is there for any time that was spoken, even today; "pastTime" only if the one chosen
  // above began before now.
  add('time', times.length > 0);
  add('pastTime', time !== undefined && +time.from < now);
  // Here "لو" counts only as the first word, while isWish takes it anywhere.
  add(
    'if',
    words.some(({ word }, at) => /^(?:اگه|اگر|کاش|if)$/.test(word) || (word === 'لو' && at === 0)),
  );
  add('asked', isAskedIn(text));
  add('aPiece', aPiece.test(text));
  // "آخرین باری که ماشین رو بردیم تعمیرگاه چقدر شد"
  add(
    'lastTime',
    reading.heard.some(({ marks }) => marks.includes('last')),
  );
  // "۸ گرم طلا چند درمیاد" asks for a sum, and not whether it is enough.
  if (signs.has('comesTo')) signs.delete('covers');
  // "کم" is little in Persian.
  add('howMuch', isArabic && words.some(({ word }) => word === 'کم'));
  // Words for less set this sign as well as those for more.
  add('more', /بیشتر|کمتر|أكثر|أقل/u.test(text));
  add(
    'or',
    words.some(({ word }) => word === 'یا' || word === 'ولا' || word === 'or'),
  );
  // A bare number from 10 up passes for a sum even if no currency was said, while "۲" or "۹" does
  // not. Right before a subject such a number is "counted" as well.
  add(
    'amount',
    amounts.some(({ rials }) => rials !== null) || counts.some(({ unit, value }) => unit === '' && value > 9),
  );
  // Something planned, due or personal that is named outside the subjects, against which a holding
  // may be weighed. Accounts have their own sign and are left out.
  add(
    'against',
    pieces.some(
      (piece) =>
        !isInSubject(piece.from) &&
        !isAccount(reading, piece) &&
        [...piece.named, ...piece.parts].some(({ kind }) => ['cheque', 'plan', 'person', 'goal'].includes(kind)),
    ),
  );
  return {
    reading,
    want: excluded.length > 0 && !signs.has('wealth') ? undefined : wantOf(signs),
    subjects,
    excluded,
    unitIds: units.flatMap((one) => one.ids),
    heard,
    signs,
    time,
    amounts,
    counts,
  };
}

/**
 * With "wealth" and "howMuch" alone, the rows lead to "total"; with "pastTime" besides, a row
 * further up fits first and gives "earlier". Undefined if no row fits.
 */
const wantOf = (signs: ReadonlySet<Sign>): string | undefined =>
  rows.find(({ needs }) => needs.every(({ any, isMissing }) => any.some((sign) => signs.has(sign)) !== isMissing))
    ?.want;

/** "با یکیش چک مبل درمیاد؟" after two coins. */
const isOfOne = ({ reading: { words } }: Frame) => words.some(({ word }) => /^یکیش/.test(word));
/**
 * It was not spoken as a count, so its range is empty and covers no word.
 */
const oneOfThem: SpokenCount = { value: 1, unit: 'تا', from: 0, to: 0 };

/** How the things of which one speaks are called among the signs. */
const ofSubjects = ['subject', 'traded', 'fixed', 'many', 'car', 'counted'];

/** "الان چی، چند نوشتیم براش" asks anew of the same thing, "دلار چی" the same of another. */
export function goingOn(later: Frame, earlier: Frame): Frame {
  const isOther = later.subjects.length > 0;
  // Where the later sentence names nothing new, it inherits just the signs that describe the
  // subject. After a question how far gold rose, a bare "howMuch" becomes "subject", "traded" and
  // "howMuch", which gives "price"; "rose" is not carried along.
  const signs = new Set([...later.signs, ...(isOther ? [] : ofSubjects.filter((sign) => earlier.signs.has(sign)))]);
  // Another subject is not matched anew: the later sentence keeps its own want or takes over the
  // earlier one.
  const want = isOther ? undefined : wantOf(signs);
  // If the merged signs gave a want, the other earlier signs and the earlier time are dropped, as
  // they belonged to the old question. Otherwise that question goes on with its signs, and with
  // its time unless a new one was said. What is not listed here, such as excluded and unitIds,
  // comes from the later sentence alone.
  return {
    ...later,
    signs: want ? signs : new Set([...earlier.signs, ...signs]),
    want: later.want ?? want ?? earlier.want,
    subjects: isOther ? later.subjects : earlier.subjects,
    amounts: later.amounts.length > 0 ? later.amounts : earlier.amounts,
    counts: later.counts.length > 0 ? later.counts : isOfOne(later) ? [oneOfThem] : earlier.counts,
    time: later.reading.times.length > 0 || want ? later.time : earlier.time,
  };
}
