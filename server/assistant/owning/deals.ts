// "حلقه قدیمیمو فروختم سه گرم بود ۴۸ و نیم گرفتم": a purchase or a sale, told in any order and with whatever else was said of it.

import { dust } from '#core/model/assets/quantity.ts';
import { formatJalaliDateLong, formatJalaliDateShort } from '#core/model/jalali.ts';
import type { Basis } from '#server/features/plan/basis.ts';
import { isForeignPrice } from '../foreign-price.ts';
import type { Named } from '../household.ts';
import { isAccount, type Reading, type SpokenCount } from '../reading.ts';
import type { Answer } from '../tool.ts';
import { field, halfDay, sure } from '../tools/proposing.ts';
import { isGivenName, isRelative } from '../words/people.ts';
import type { Period } from '../words/spans.ts';
import { verbOf } from '../words/verbs.ts';
import { quantityOf, type Thing } from './estate.ts';
import { goalBehind } from './for-goal.ts';
import type { Frame } from './frame.ts';
import { nearest, spokenSums } from './sums.ts';

export interface Deal {
  readonly isSale: boolean;
  readonly thing: Thing;
  readonly quantity: number | undefined;
  /** For all of it, in rials. */
  readonly price: number | undefined;
}

const asking = new Set('howMuch quantity when opinion share list premium or'.split(' '));
/** Who says "if" or "will" has traded nothing yet. */
const binding = new Set('if future can remind alert which'.split(' '));

/** "بابت" and "جمعا" tell the whole, "گرمی" and "دونه‌ای" the price of one. */
const each = /^(?:گرمی|دون(?:ه|ها)ی?ی?|دان(?:ه|ها)ی?ی?|دونهای|دانهای|هر|هرکدوم|عددی|یکی|each|per)$/;
const whole = /^(?:جفتش|هردوش|دوتاش|سرجمعش|جمعا|سرجمع|کلا|همش|مجموعا|هم)$/;
const making = /^(?:اجرت|اجرتش|بیعانه|کارمزد|کارمزدش)$/;
/** So far from what it costs today people still buy and sell: a factor of nearly 4. */
const farthest = 1.3;
/** In rials: 5 million toman. */
const usualSum = 5e7;
const singles = new Set(['یه', 'یک', 'یکی', 'یدونه', 'a', 'one']);

/** "واسه عروسی دختر خاله‌م": it is theirs, and an expense. "کادو گرفتیم" is what one got. */
export const isGift = ({ signs }: Frame): boolean => signs.has('gift') && signs.has('bought');

/** "۱۰۰ دلار برای مادرم فرستادم" */
const isSentOff = ({ words }: Reading): boolean => words.some(({ word }) => /^فرستاد(?:م|یم)$/.test(word));

/** Who sent it, or to whom it was sent. */
function partnerIn({ signs, reading }: Frame): string | undefined {
  if (!signs.has('received')) return;
  const { words, text } = reading;
  const isOut = isSentOff(reading);
  const isLink = (at: number) => /^(?:به|برای|برا|واسه)$/.test(words[at]?.word ?? '');
  const who = words.find(
    ({ word }, at) => (isRelative(word) || isGivenName(word) || /^خانواده/.test(word)) && isLink(at - 1) === isOut,
  );
  return who && text.slice(who.from, who.to);
}

export function isDeal({ reading, signs, subjects }: Frame): 'sale' | 'purchase' | undefined {
  const { heard, text, pieces, words } = reading;
  const isBound = heard.some(({ marks }) => marks.some((mark) => binding.has(mark)));
  // "از صندوق خانوادگی وام گرفتم": whoever lends sells nothing.
  if (/(?:^|\s)وام\s(?:\S+\s){0,3}?گرفت(?:م|یم)(?!\p{L})/u.test(text)) return;
  if (subjects.length === 0 || /[؟?]/.test(text) || isBound || [...asking].some((sign) => signs.has(sign))) return;
  if (isForeignPrice(reading)) return;
  // "یه النگوم رو بخشیدم به نرگس" stays in the family.
  const isKept = pieces.some(
    ({ from, parts }) => words[from - 1]?.word === 'به' && parts.some(({ kind }) => kind === 'account'),
  );
  // "سه تا ربع رو دادم ۱۴۵ تومن نشست رو کارتم"
  const isPaid = signs.has('gotMoney') && signs.has('traded') && words.some(({ word }) => word === 'دادم');
  if (isPaid) return 'sale';
  if (['sold', 'lost', 'gaveAway'].some((sign) => signs.has(sign)))
    return signs.has('gaveAway') && isKept ? 'purchase' : 'sale';
  // "واسه ماشین لاستیک گرفتم" buys no car.
  if (/^(?:برای|واسه|برا|for)$/.test(reading.words[subjects[0]!.from - 1]?.word ?? '')) return;
  const isFigured = reading.amounts.length + reading.counts.length > 0;
  // "همسایه ملکش را فروخته، قیمت زمین ما را اصلاح کن"
  if (signs.has('trades') || (signs.has('put') && (signs.has('worth') || signs.has('price')) && signs.has('fixed')))
    return;
  if (isSentOff(reading)) return 'sale';
  // "خواهرم یه ربع سکه فرستاده، اضافه‌ش کن"
  if (signs.has('received') && !signs.has('fixed')) return 'purchase';
  const isWeighed = signs.has('counted') || !subjects.some(({ isJewel }) => isJewel);
  // "عیدی هستی یه ربع سکه گرفت"
  const isTaken = signs.has('took') && signs.has('traded') && (isFigured || signs.has('present')) && isWeighed;
  // "حلقه فیلم" is no gold.
  return (signs.has('bought') && isWeighed) || isTaken ? 'purchase' : undefined;
}

const gram = /^(?:گرم|g$|grams?$|غرام)/;

/** "یک گرم و ۲۰۰ سوت" is 1.2 of them; "دو سکه پارسیان" and "سه تا النگو" tell no weight. */
const inGrams = (counts: readonly SpokenCount[]): readonly SpokenCount[] =>
  counts.flatMap((one, index) => {
    const next = counts[index + 1];
    const rest = next?.unit.startsWith('سوت') ? next.value / 1000 : 0;
    if (gram.test(one.unit)) return { ...one, value: one.value + rest };
    const isAlone = one.unit.startsWith('سوت') && !gram.test(counts[index - 1]?.unit ?? '');
    return isAlone ? { ...one, value: one.value / 1000 } : [];
  });

function quantityIn({ reading, subjects, signs }: Frame, thing: Thing): number | undefined {
  const { amounts, words } = reading;
  const counts = thing.unit === 'gram' ? inGrams(reading.counts) : reading.counts;
  const isFree = ({ from }: { readonly from: number }) => !subjects.some((one) => from >= one.from && from < one.to);
  const figures = [
    ...amounts.filter(({ rials }) => rials === null).map(({ figure, from }) => ({ value: figure, from })),
    ...counts.filter((one) => (one.unit !== '' && isFree(one)) || subjects.some(({ from }) => from === one.to)),
  ].toSorted((one, other) => one.from - other.from);
  // "۷ گرم دادم ۸ گرم گرفتم": one more than before.
  if (signs.has('swap') && figures.length === 2) return figures[1]!.value - figures[0]!.value;
  // A correction comes last.
  const said = reading.corrected ? figures.at(-1) : figures[0];
  const tenths = reading.counts.find(
    ({ from, unit }) => unit === '' && isTenths(words, from + 1) && words[from + 1]?.word === 'دهم',
  );
  if (said) return said.value + (tenths ? tenths.value / 10 : 0);
  // "نص مثقال" is no half of what is owned.
  if (signs.has('half') && !reading.counts.some(({ unit }) => unit !== '')) return thing.quantity / 2;
  if (signs.has('all') && thing.quantity > 0) return thing.quantity;
  // "اشترينا غرام ذهب"
  if (thing.unit === 'gram' && words.some(({ word }) => word === 'غرام')) return 1;
  const isSingle = words.some(({ word }, at) => singles.has(word) && words[at + 1]?.word !== 'گرم');
  return thing.unit !== 'gram' && isSingle ? 1 : undefined;
}

export function dealIn(basis: Basis, frame: Frame, thing: Thing, isSale: boolean): Deal {
  const { reading } = frame;
  const words = reading.words.map(({ word }) => word);
  const one = thing.priceAt(basis.now) ?? thing.worth ?? 0;
  const said = quantityIn(frame, thing);
  const known = said ?? (thing.unit === 'coin' || thing.unit === 'piece' ? 1 : undefined);
  const spoken = spokenSums(frame, said);
  // "با اجرت ۱۵۸ تومن" is all of it, "اجرتش ۵ تومن" beside another sum a part.
  // "۱۰ تومن صندوق خریدم" is more than one unit of it.
  const expected = said === undefined && thing.unit === 'unit' ? Math.max(one, usualSum) : one * (known ?? 1);
  const sums = spoken.filter(({ from }) => spoken.length === 1 || !making.test(words[from - 1] ?? ''));
  const priced = sums.map(({ all, from }) => {
    const before = [words[from - 1] ?? '', words[from - 2] ?? ''];
    const [isEach, isWhole] = [before.some((word) => each.test(word)), before.some((word) => whole.test(word))];
    const total = nearest(all, expected);
    const ofOne = nearest(all, one);
    const far = (rials: number, expected: number) => Math.abs(Math.log(rials / expected));
    const isOfOne =
      // Half a gram is told with what it cost, and not with the price of a whole one.
      isEach || (!isWhole && known !== undefined && known > 1 && far(ofOne, one) < far(total, expected));
    const price = isOfOne ? ofOne * (known ?? 1) : total;
    return { price, far: far(price, expected) };
  });
  const likely = priced.filter(({ far }) => far < farthest);
  const price = (likely.length > 0 ? likely : priced).map((each_) => each_.price).toSorted((a, b) => b - a)[0];
  // "سکه فروختم ۲۸۰ میلیون" were two of them.
  const counted = said ?? (thing.unit === 'coin' ? price && Math.max(Math.round(price / one), 1) : known);
  // "۱۵ تومن صندوق زدم": as many as that buys today.
  const bought = thing.unit === 'unit' && price && one ? Math.round(price / one) : undefined;
  return { isSale, thing, quantity: said ?? (thing.unit === 'unit' ? bought : counted), price };
}

/** "۸ گرم و دو دهم": two tenths, and no tenth of the month. */
const isTenths = (words: Reading['words'], from: number): boolean =>
  [from, from - 1].some((at) => words[at - 1]?.word === 'و' && /^گرم/.test(words[at - 2]?.word ?? ''));

/** The day on which it happened; a week is none. */
function dayOf({ times, words }: Reading, now: number): Date | Period | undefined {
  // "با چک ۲۰ بهمن" is when it is paid.
  const isOfCheque = (from: number) => words.slice(Math.max(from - 3, 0), from).some(({ word }) => /^چک/.test(word));
  // "دوشنبه میاد به حساب" is still ahead.
  const isAhead = (to: number) => /^می/.test(verbOf(words[to]?.word ?? '')?.ofMe ?? '');
  // "مو اليوم، البارحة" names the day that it was not.
  const isDenied = (from: number) => /^(?:نه|مو|مش)$/.test(words[from - 1]?.word ?? '');
  const [past] = times
    .filter(
      ({ from, to }) =>
        !isAhead(to) && (times.length === 1 || !isDenied(from)) && !isTenths(words, from) && !isOfCheque(from),
    )
    .flatMap(({ period }) => (+period.from <= now ? period : []));
  if (!past || +past.to > now) return new Date(now);
  return past.kind === 'day' ? new Date(+past.from + halfDay) : past;
}

/** Where the money came from or went; "دلارای سفر" is what was sold. */
const accountIn = ({ reading, subjects }: Frame) =>
  reading.pieces
    .filter(
      (piece) =>
        isAccount(reading, piece) && !subjects.some(({ from, to }) => piece.from >= from - 1 && piece.from <= to),
    )
    .flatMap(({ named, parts }) => [...named, ...parts])
    .find(({ kind }) => kind === 'account');

interface Beside {
  readonly isSale: boolean;
  readonly goal: Named | undefined;
  /** Where it has no place of its own. */
  readonly account: Named | undefined;
}

const forThem = /^(?:نوه|عروسی|تولد|عقد|بچه|جهیز|دختر|پسر|خانم)/;

/** "برای هستی", "برا عروسی مریم": for whom it was bought. */
function whomFor({ reading: { words, text, amounts, counts } }: Frame): string {
  const isSomebody = (word = '') => isGivenName(word) || isRelative(word) || forThem.test(word);
  const from =
    words.findIndex(({ word }, at) => /^(?:برای|برا|واسه)$/.test(word) && isSomebody(words[at + 1]?.word)) + 1;
  if (from === 0) return '';
  let to = from + 1;
  const isFigure = (at: number) => [...amounts, ...counts].some((one) => at >= one.from && at < one.to);
  while (isSomebody(words[to]?.word) && !isFigure(to)) to++;
  return text.slice(words[from]!.from, words[to - 1]!.to);
}

function notesOf(basis: Basis, frame: Frame, { isSale, goal, account }: Beside): string {
  const { t, now, language } = basis;
  const partner = partnerIn(frame);
  const whom = isSale || goal ? '' : whomFor(frame);
  const cheque = frame.signs.has('cheques')
    ? frame.reading.times.map(({ period }) => period.ahead ?? period).find(({ from }) => +from > now)
    : undefined;
  return [
    account &&
      (isSale
        ? t(`واریز به ${account.name}`, `Paid into ${account.name}`, `أودع في ${account.name}`)
        : t(`پرداخت از ${account.name}`, `Paid from ${account.name}`, `دُفع من ${account.name}`)),
    cheque &&
      t(
        `با چک ${formatJalaliDateShort(cheque.from, now, language)}`,
        `By a cheque due on ${formatJalaliDateShort(cheque.from, now, language)}`,
        `بشيك يستحق في ${formatJalaliDateShort(cheque.from, now, language)}`,
      ),
    whom && t(`برای ${whom}`, `For ${whom}`, `لـ${whom}`),
    goal && t(`برای «${goal.name}»`, `For “${goal.name}”`, `لـ«${goal.name}»`),
    partner &&
      (isSale
        ? t(`برای «${partner}»`, `To “${partner}”`, `إلى «${partner}»`)
        : t(`از «${partner}»`, `From “${partner}”`, `من «${partner}»`)),
    frame.signs.has('gaveAway') && t('هدیه', 'Given away', 'هدية'),
    frame.signs.has('lost') && t('گم شد', 'Lost', 'ضاع'),
  ]
    .filter(Boolean)
    .join(t('، ', ', ', '، '));
}

/** What was bought for others, filed under presents. */
function given(basis: Basis, frame: Frame, thing: Thing, amount: number, day: Date): Answer {
  const { t, money, language, categories } = basis;
  const presents = [...categories.values()].find(({ type, name }) => type === 'hazine' && name.includes('هدیه'));
  const account = accountIn(frame);
  const description = t(`کادو: ${thing.name}`, `Present: ${thing.name}`, `هدية: ${thing.name}`);
  return sure(basis, {
    type: 'create_transaction',
    summary: money.ofRials(amount),
    payload: {
      ...{ amount, kind: 'hazine', categoryId: presents?.id, accountId: account?.id },
      ...{ dateIso: day.toISOString(), description },
    },
    fields: [
      ...field(t('بابت', 'For', 'مقابل'), description),
      ...field(t('دسته', 'Category', 'الفئة'), presents?.name),
      ...field(t('حساب', 'Account', 'الحساب'), account?.name),
      ...field(t('روز', 'Day', 'اليوم'), formatJalaliDateLong(day, language)),
    ],
  });
}

const asked = (text: string): Answer => ({ text, isAsking: true });

/** "به قیمت روز فروختم" */
const atPresent = /(?<!\p{L})به (?:قیمت|نرخ|بها)ی? (?:روز|امروز|بازار)(?!\p{L})/u;

export function propose(basis: Basis, frame: Frame, thing: Thing, isSale: boolean): Answer {
  const { t, money, language, now } = basis;
  const { quantity, price: told } = dealIn(basis, frame, thing, isSale);
  const today = atPresent.test(frame.reading.text) ? thing.priceAt(now) : undefined;
  const price = told ?? (today && quantity ? Math.round((today * quantity) / 10) * 10 : undefined);
  const { name, route } = thing;
  if (!thing.isTraded && thing.category !== 'khodro') {
    return {
      text: t(
        `خرید و فروش ملک را در صفحه‌ی خودش ثبت کن: «${name}».`,
        `Record the purchase or sale of property on its own page: “${name}”.`,
        `سجّل شراء العقار أو بيعه في صفحته: «${name}».`,
      ),
      links: [{ title: name, route }],
    };
  }
  if (!quantity)
    return asked(
      thing.unit === 'gram'
        ? t('چند گرم بود؟', 'How many grams was it?', 'كم غرامًا كان؟')
        : t('چند تا بود؟', 'How many were they?', 'كم كان عددها؟'),
    );
  const much = quantityOf(basis, thing, quantity);
  const day = dayOf(frame.reading, now);
  if (!(day instanceof Date)) return asked(t('چه روزی بود؟', 'Which day was it?', 'في أي يوم كان ذلك؟'));
  if (!isSale && price && isGift(frame)) return given(basis, frame, thing, price, day);
  const goal = isSale ? undefined : goalBehind(frame.reading);
  // Without a price no balance moves, and a cheque moves it on its day.
  const account = accountIn(frame);
  const isBooked = price !== undefined && !frame.signs.has('cheques');
  const note = notesOf(basis, frame, { isSale, goal, account: isBooked ? undefined : account });
  const proposal = sure(basis, {
    type: isSale ? 'create_asset_sale' : 'create_asset',
    summary: name,
    payload: {
      ...{ assetTypeId: thing.id, quantity, ...(price && { totalPrice: price }), dateIso: day.toISOString() },
      headline: `${much} ${name}`,
      ...(account && isBooked && { accountId: account.id }),
      ...(note && { description: note }),
    },
    fields: [
      ...field(t('مقدار', 'Quantity', 'الكمية'), much),
      ...field(
        isSale ? t('قیمت فروش', 'Sold for', 'سعر البيع') : t('قیمت خرید', 'Paid', 'سعر الشراء'),
        price && money.ofRials(price),
      ),
      ...field(t('حساب', 'Account', 'الحساب'), isBooked ? account?.name : undefined),
      ...field(t('توضیح', 'Note', 'ملاحظة'), note),
      ...field(t('روز', 'Day', 'اليوم'), formatJalaliDateLong(day, language)),
    ],
  });
  if (goal) return { ...proposal, ...alsoForGoal(basis, proposal, goal) };
  const isMissing = isSale && quantity > thing.quantity + dust;
  return isMissing ? { ...proposal, text: `${proposal.text} ${lacking(basis, thing)}` } : proposal;
}

/** A purchase is not counted for a goal by itself. */
const alsoForGoal = ({ t }: Basis, { text }: Answer, { id, name }: Named): Answer => ({
  text: t(
    `${text} برای آنکه در هدف «${name}» هم شمرده شود، در صفحه‌ی آن هم اضافه‌اش کن.`,
    `${text} To have it counted for the goal “${name}”, add it on its page, too.`,
    `${text} ليُحسب ضمن هدف «${name}» أيضًا، أضفه في صفحته.`,
  ),
  links: [{ title: name, route: `/app/hadaf/${encodeURIComponent(id)}` }],
});

/** Nobody can sell more than is written down. */
const lacking = (basis: Basis, thing: Thing): string => {
  const { t } = basis;
  const held = thing.quantity > 0 ? quantityOf(basis, thing, thing.quantity) : t('چیزی', 'nothing', 'لا شيء');
  return thing.quantity > 0
    ? t(
        `از «${thing.name}» فقط ${held} ثبت شده؛ اول خرید بقیه را ثبت کن.`,
        `Only ${held} of “${thing.name}” is recorded, so note the purchase of the rest first.`,
        `المسجل من «${thing.name}» ${held} فقط؛ سجّل شراء الباقي أولًا.`,
      )
    : t(
        `خرید «${thing.name}» هنوز ثبت نشده؛ اول آن را بگو.`,
        `No purchase of “${thing.name}” is recorded yet, so tell me of it first.`,
        `لم يُسجَّل شراء «${thing.name}» بعد؛ أخبرني به أولًا.`,
      );
};
