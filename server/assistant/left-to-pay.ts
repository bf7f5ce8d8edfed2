// "گوشت گرفتم ۹۰۰، پولشو آخر ماه میدم", "نصفشو امروز دادم نصفش ماه بعد": of what was bought, only what was paid is an expense.
import { everydayThings } from '#core/model/filing/everyday-things.ts';
import type { Basis } from '#server/features/plan/basis.ts';
import type { Reading } from './reading.ts';
import { type Figure, figuresIn, nearest } from './tools/deeds/figures.ts';
import { readingsOf, shop } from './tools/title-runs.ts';
import { endsIn, placeNamed } from './where-to.ts';
import { whomIn } from './who-owes.ts';
import { isGivenName, isTitle } from './words/people.ts';
import { type Deed, deedOf } from './words/verbs.ts';

interface Left {
  /** In rials; none where nothing was paid. */
  readonly paid: number;
  readonly owed: number;
  /** A cheque was given for the rest. */
  readonly isCheque?: boolean;
}

const onCredit = /^(?:نسیه|قرضی|دفتری)$/;
const rest = /^(?:بقی[هش]|مابقی|باقی|الباقی|نصف|مونده$|موند$|میمونه$)/;
const half = /^نصف/;
const getting = /^(?:خرید|گرفت|برداشت|اورد|برد|سفارش|کرد)$/;
const giving = /^(?:داد|پرداخت|ریخت|زد|فرستاد|کشید)$/;
/** "حساب میکنم", "تسویه نکردم" */
const settling = /^(?:حساب|پرداخت|تسویه|صاف|واریز)$/;
const itsPrice = /^پول(?:ش|شو|شون|شونو)$/;
const later = /^(?:بعدا?|هنوز)$/;
/** "خانم محمدی ۳۰۰ نسیه برد" bought from us. */
const sold = /(?<!\p{L})نسیه\s(?:برد|گرفت|خرید|برداشت)(?:ن|ند)?(?!\p{L})/u;
const noMoney = /(?<!\p{L})پول(?:ش|شو|م)?\s(?:همرا(?:م|هم)\s)?ن(?:بود|داشتم|دارم)(?!\p{L})/u;
const leftOver = /^(?:موند|مونده|میمونه|بدهکار(?:م|یم)?|نسیه|قرضی|قسطی|چک)$/;
const atOnce = /^(?:نقد|نقدی|پیش|بیعانه)$/;
/** "زدم به حساب", "نوشت به حسابم": onto the account that the shop keeps. */
const ontoTab = /(?<!\p{L})(?:زد|زدم|نوشت|نوشتم|گذاشت|گذاشتم)\s(?:به|تو|توی|پای)\s(?:حساب|دفتر)(?:م|مون|ش)?[.\s]*$/u;
/** "بقیه ماه بعد" is no rest of a month. */
const next = /(?<!\p{L})(?:ماه|هفته|برج)\s(?:بعدی?|دیگه|دیگر|[آا]ینده)(?!\p{L})|(?<!\p{L})سر\s(?:برج|ماه)(?!\p{L})/u;
const trade = /^(?:بقال|قصاب|نونوا|نانوا|عطار|لبنیاتی)$|.فروش$/;
const isSeller = (word: string) => shop.test(word) || trade.test(word);
const usualPurchase = 10_000_000;

/** "سفارش دادم" gives nothing yet. */
const notPaid = /^(?:سفارش|تحویل|قول|جواب|انجام)$/;

interface Done extends Deed {
  readonly at: number;
  readonly isPaying: boolean;
  readonly isGetting: boolean;
}

const deedsIn = ({ words }: Reading): readonly Done[] =>
  words.flatMap(({ word }, at) => {
    const deed = deedOf(word);
    if (deed?.who !== 'me') return [];
    const noun = words[at - 1]?.word ?? '';
    const isPaying =
      deed.verb === 'کرد'
        ? settling.test(noun)
        : giving.test(deed.verb) && !(deed.tense === 'then' && notPaid.test(noun));
    return [{ ...deed, at, isPaying, isGetting: getting.test(deed.verb) || noun === 'سفارش' }];
  });

const isThen = ({ tense, isNot }: Deed) => tense === 'then' && !isNot;
const typed = ({ text, words }: Reading, from: number, to: number) => text.slice(words[from]!.from, words[to - 1]!.to);

/** "از اکبر آقا", "از سوپری" */
function sellerIn(reading: Reading): string | undefined {
  const { words } = reading;
  const isName = (at: number) => {
    const { word = '' } = words[at] ?? {};
    return isSeller(word) || isGivenName(word) || isTitle(word) || /^[اآ]قا$/.test(word);
  };
  const behind = words.findIndex(({ word }, at) => word === 'از' && isName(at + 1)) + 1;
  const from = behind > 0 ? behind : words.findIndex(({ word }) => isSeller(word));
  if (from < 0) return;
  let to = from + 1;
  while (isName(to)) to++;
  return typed(reading, from, to);
}

/** "پنیر و ماست" */
function thingIn(reading: Reading): string | undefined {
  const said = reading.words.map(({ word }) => word);
  const [first, ...others] = everydayThings('hazine', said, readingsOf).filter(
    ({ at }) => !isSeller(said[at]!) && !leftOver.test(said[at]!),
  );
  if (!first) return said.includes('جنس') ? 'جنس' : undefined;
  const end = others.reduce(
    (to, { at, length }) => (at === to || (at === to + 1 && said[to] === 'و') ? at + length : to),
    first.at + first.length,
  );
  return typed(reading, first.at, end).replace(/\sو$/u, '');
}

/** "ماه بعد", "آخر ماه" */
function dueIn(reading: Reading, now: number): string | undefined {
  const ahead = reading.times.findLast(({ from, period }) => {
    const { kind, from: begins, to: ends } = period.ahead ?? period;
    return +begins > now || (kind !== 'day' && +ends > now && !/^(?:این|همین)$/.test(reading.words[from]!.word));
  });
  return ahead ? typed(reading, ahead.from, ahead.to) : next.exec(reading.text)?.[0];
}

/** "امیر از بقالی ۴۰ بستنی نسیه گرفته": whoever of the house fetched it. The shop alone may be one's own. */
const isFetched = ({ words }: Reading): boolean =>
  words.some(({ word }) => onCredit.test(word)) &&
  words.some(
    ({ word }, at) => word === 'از' && isSeller(words[at + 1]?.word ?? '') && words[at + 1]!.word !== 'مغازه',
  ) &&
  words.some(({ word }) => getting.test(deedOf(word)?.verb ?? ''));

/** Which of the sums was paid: "۳ تومنشو دادم بقیش ماه بعد". */
function paidOf(figures: readonly Figure[], deeds: readonly Done[], { words }: Reading, cost: number): number {
  const isPaid = ({ to }: Figure) =>
    deeds.some((deed) => isThen(deed) && deed.isPaying && deed.at >= to && deed.at - to < 3) ||
    atOnce.test(words[to]?.word ?? '');
  return Math.max(0, ...(figures.findLast(isPaid)?.meant ?? []).filter((rials) => rials < cost));
}

/** "قسط بدم" pays for something else. */
const isOwing = ({ words, times, text }: Reading, deeds: readonly Done[]): boolean =>
  noMoney.test(text) ||
  deeds.some(
    (deed) =>
      deed.isPaying &&
      !isThen(deed) &&
      (deed.verb === 'کرد' ||
        words.slice(0, deed.at).some(({ word }) => itsPrice.test(word)) ||
        times.some(({ to }) => to === deed.at) ||
        [deed.at - 1, deed.at + 1].some((at) => later.test(words[at]?.word ?? ''))),
  );

function leftOf(reading: Reading, total: number, isDue: boolean): Left | undefined {
  const { words, text } = reading;
  const deeds = deedsIn(reading);
  const figures = figuresIn(reading, { from: 0, to: words.length });
  const [figure] = figures;
  const cost = total || (figure ? nearest(figure, usualPurchase) : 0);
  const isBought =
    deeds.some((deed) => isThen(deed) && deed.isGetting) ||
    isFetched(reading) ||
    words.some(({ word }) => word === 'خرید');
  if (!cost || !(isBought || total > 0)) return;
  const restAt = words.findLastIndex(({ word }) => rest.test(word));
  // "فرش ۶ تومن، ۲ تومن بیعانه دادم"
  const deposit = restAt < 0 && figures.length === 2 && words.some(({ word }) => word === 'بیعانه');
  if (deposit) {
    const paid = paidOf(figures, deeds, reading, cost);
    return paid > 0 ? { paid, owed: cost - paid } : undefined;
  }
  if (restAt >= 0) {
    // "بقیشم دیروز دادم"
    const isAllPaid = deeds.some((deed) => deed.at > restAt && isThen(deed) && deed.isPaying);
    const isLeft = isDue || isOwing(reading, deeds) || words.slice(restAt).some(({ word }) => leftOver.test(word));
    const isCheque = words.slice(restAt).some(({ word }) => word === 'چک');
    if ((isAllPaid && !isCheque) || !isLeft) return;
    const halfAt = words.findIndex(({ word }) => half.test(word));
    const isHalf = halfAt >= 0 && halfAt < restAt;
    // "۳۰۰ بیعانه دادم بقیشو ماه بعد میدم" does not say how much that will be.
    if (!isHalf && figures.length < 2) return;
    // "نصف اجاره رو دادم ۴ تومن": so much is the half.
    if (isHalf && figure && figure.from > halfAt && figure.from < restAt) return { paid: cost, owed: cost };
    const paid = isHalf ? cost / 2 : paidOf(figures, deeds, reading, cost);
    return paid > 0 ? { paid, owed: cost - paid, isCheque } : undefined;
  }
  const isTab = isBought && ontoTab.test(text);
  const isPaid = deeds.some((deed) => isThen(deed) && deed.isPaying) && !isTab;
  const isOnCredit = isTab || words.some(({ word }) => onCredit.test(word));
  // "۹۰۰ هفته بعد میدم" counts no weeks.
  return figures.length < 2 && !isPaid && (isOnCredit || isOwing(reading, deeds)) ? { paid: 0, owed: cost } : undefined;
}

const besideThing = /(?<!\p{L})(?:نسیه|قرضی|دفتری|نصف\S*)(?!\p{L})/gu;

/**
 * The same in plain words, where something is still owed for it.
 * @param prepared what it was taken for
 */
export function leftToPay(
  reading: Reading,
  { now, money }: Pick<Basis, 'now' | 'money'>,
  prepared: { readonly kind: string; readonly rials: number; readonly thing: string },
): string | undefined {
  const due = dueIn(reading, now);
  const customer =
    prepared.kind === 'talab' && sold.test(reading.text) && !isFetched(reading) ? whomIn(reading) : undefined;
  if (customer)
    return `${money.ofRials(prepared.rials)} نسیه «${thingIn(reading) ?? 'خرید'}» به «${customer}»${due ? ` تا ${due}` : ''}`;
  const isExpense = prepared.kind === 'hazine';
  const left = leftOf(reading, isExpense ? prepared.rials : 0, due !== undefined);
  const [seller, thing] = [sellerIn(reading), thingIn(reading)];
  const isOfShop = seller?.split(' ').some(isSeller);
  // "از خواهرم ۵ تومن قرضی گرفتم" is money.
  if (!left || !(isExpense || thing || isOfShop)) return;
  const title = isExpense && !seller ? prepared.thing.replace(besideThing, '').trim() : '';
  const what = `«${title || (thing ?? 'خرید')}»`;
  const owed = left.isCheque
    ? [money.ofRials(left.owed), 'چک', what, `به «${seller ?? 'فروشنده'}»`, due]
    : [money.ofRials(left.owed), 'نسیه', what, seller && `از «${seller}»`, due && `تا ${due}`];
  // "خرید سوپری" tells what for, too.
  const bought = title || thing || !seller ? what : `«خرید ${seller}»`;
  const place = endsIn(reading).from ?? placeNamed(reading);
  const paid = left.paid > 0 ? [money.ofRials(left.paid), 'خرج', bought, place && `از «${place}»`] : [];
  return [paid, owed]
    .map((parts) => parts.filter(Boolean).join(' '))
    .filter(Boolean)
    .join('، ');
}
