// Money that was spent, came in, came back or was moved, as a card to confirm.

import { countedIn } from '#core/model/account-balance.ts';
import { typeOfAccount } from '#core/model/account-type.ts';
import { readBooks } from '#core/model/advice/figures.ts';
import { ymOf } from '#core/model/budgets/year-month.ts';
import { dayNumber } from '#core/model/day-number.ts';
import { everydayThings, everydayWords } from '#core/model/filing/everyday-things.ts';
import { toJalali } from '#core/model/jalali.ts';
import { rialCurrencyId } from '#core/model/money.ts';
import { expectedAmount } from '#core/model/occurrences.ts';
import type { HesabBanki } from '#core/model/records/hesab-banki.ts';
import { words } from '#core/model/words.ts';
import { booksFor } from '#server/features/advice/advice.ts';
import { type Flow, flowOf } from '../books/entries.ts';
import { openWith, openWithPeople } from '../books/people.ts';
import {
  accountSaid,
  accountsCalled,
  accountsFor,
  accountsNamed,
  accountsOf,
  inPersianName,
  isTheirs as isTheirsSaid,
  isUsual,
  movedBefore,
  rulesCalled,
  rulesOfFlow,
  sizesOf,
  sourceBefore,
  type Usual,
  usualOf,
} from '../books/usual.ts';
import { strangeWords } from '../ear/hear.ts';
import { type Answer, type Asked, inSlot, type Mark, markOf, type SlotName, type Tell, textBefore } from '../form.ts';
import { isSlipOf, lacksLetterOf } from '../likeness.ts';
import { dayOf, joined, missing } from '../say.ts';
import { isCurrency, isMeasure, isOfSum, nearestSum, percentOf, readCount, shareOf } from '../slots/money.ts';
import { isThing } from '../slots/same-things.ts';
import { namesNothing, type Slots } from '../slots/slots.ts';
import { plainWords } from '../slots/time-said.ts';
import { formsOf } from '../words/endings.ts';
import { isGivenName } from '../words/people.ts';
import { spelled } from '../words/spelling.ts';
import {
  ask,
  asking,
  cardForms,
  dayField,
  eachWithSum,
  field,
  howMuch,
  ifWritten,
  isChosen,
  isPerson,
  momentOf,
  nameOf,
  onlyOnce,
  prepared,
  sumOf,
  sumSaid,
  theAccount,
  whichSum,
  withNext,
} from './card.ts';
import {
  hasCome,
  isGiven,
  isGivenToMe,
  isMyIncome,
  isPaidBy,
  isPaidByMe,
  isPaidByThem,
  isUnpaid,
  isWanted,
  isWired,
} from './direction.ts';
import { isFurther, isNew, ownWords, paidByI, withoutAnd, withoutToo } from './marks.ts';
import { withoutReason } from './small-words.ts';

const ofPayment: readonly SlotName[] = ['what', 'what2', 'amount', 'each', 'count'];
/** "نص كيلو" is how much of it, and no share. */
const isShare = ({ slot, said }: Mark) =>
  (slot === 'amount' || (slot === 'count' && readCount(said).grams === undefined)) && shareOf(said) !== undefined;
const isPercent = ({ slot, said }: Mark) => slot === 'amount' && percentOf(said) !== undefined;
const isPrice = (mark: Mark) => (mark.slot === 'amount' || mark.slot === 'each') && !isShare(mark) && !isPercent(mark);
const isOfThing = ({ slot }: Mark) => slot === 'what';
const isPart = ({ slot, said }: Mark) => slot === 'amount' && isOfSum(said);

/** "نون ۴۵ و میوه ۳۰۰": where a thing or a price comes again, the next payment begins. Day and account hold for all. */
export function paymentsIn(slots: Slots): readonly (readonly Mark[])[] {
  const own = inSlot(slots.in(...ofPayment), 'what2', 'what');
  const [first, ...others] = own.filter(isPrice);
  if (!first || others.length === 0) return [slots.marks];
  const shared = slots.marks.filter(({ slot }) => !ofPayment.includes(slot));
  const groups: Mark[][] = [[]];
  // "بردمش دامپزشک، ۱۲۰۰ ویزیت ۴۵۰ دارو": each thing stands behind its price.
  const isBehind = isOfThing(own.at(-1)!) && own.filter(isOfThing).length > own.filter(isPrice).length;
  for (const mark of own) {
    const last = groups.at(-1)!;
    const isNext = isBehind ? isPrice(mark) : last.some(isOfThing) && !isShare(mark);
    if (last.some(isPrice) && isNext) groups.push([mark]);
    else last.push(mark);
  }
  // "دیروز ۱۴۰ بستنی، پریروز ۲۳۰ پیتزا": each has its own day.
  const days = shared.filter(({ slot }) => slot === 'when');
  const isElsewhere = (mark: Mark, at: number) =>
    days.length === groups.length && days.includes(mark) && days[at] !== mark;
  return groups.map((group, at) => [...group, ...shared.filter((mark) => !isElsewhere(mark, at))]);
}

const endings = /^(?:ها)?(?:ه?ای?|یی)?(?:م|مون|ش|شون)?(?:م|و|رو)?$/u;

/** "برقو" is called "برق", "داروهام" is "دارو", and "بنزی" was to be "بنزین". */
function titled(flow: Flow, said: string): string {
  const isKnown = (word: string) => everydayThings(flow, [word]).length > 0 || isThing(word) || isNamed(word);
  const [last = '', ...before] = said
    .replace(/^(?:بال|عال)(?=\p{L}{3})|^پول\s(?!پیش|گم|تو\s?جیب)|\s(?:و|and|an?)$|:\s*\p{N}+$|ًا?(?=\s|$)|(?<=ا)ً/gu, '')
    .replace(/^(?:لل|وال(?!د))(?=\p{L}{3})/u, 'ال')
    // "لپتاپ قدیمیو فروختم", "بیعانه‌ش"
    .replace(/(?<=\s\p{L}{2,}ی)و$|\u200c(?:ش|م)(?:ون|و)?$/u, '')
    .split(' ')
    // "وقهوة ٦٠" comes beside something else.
    .map((word, at) => (at === 0 ? withoutAnd(word) : word))
    .reverse();
  const isMistyped = (known: string) =>
    known[0] === last[0] && known.length !== last.length && (isSlipOf(last, known) || lacksLetterOf(last, known));
  const isBare = (form: string) => last.startsWith(form) && endings.test(last.slice(form.length).replace('\u200c', ''));
  const bare = isKnown(last)
    ? last
    : (formsOf(last).find((form) => isBare(form) && isKnown(form)) ??
      (before.length === 0 && strangeWords(last).length > 0 ? [...everydayWords(flow)].find(isMistyped) : undefined));
  return [bare ?? withoutToo(last), ...before]
    .reverse()
    .join(' ')
    .replace(/\u200c$/, '');
}

/** A cake for Amir he need not have paid himself, nor the doctor to whom he was taken. */
const isFor = (text: string, who: string): boolean =>
  /(?:^|\s)(?:(?:for|برای?|واسه)\s+(?:(?:خودم|me|myself)\s(?:و|and)\s+)?|ل)$/iu.test(textBefore(text, who)) ||
  /^\s(?:رو|را)\s(?:برد|رسوند)/u.test(text.split(who)[1] ?? '');

const isNamed = (said: string): boolean => isGivenName(spelled(inPersianName(said)));

/** What it was for, with whose it was: "کفش پارسا". Of who only gave or got it, that alone. */
function titleOf({ basis, slots, text }: Asked, flow: Flow): string {
  const { t } = basis;
  const whose = slots.all('who').map((said) => said.replace(/['’]s$/u, ''));
  const [somebody, others] = [true, false].map((is) =>
    whose.filter((said) => (isPerson(said) || isNamed(said)) === is),
  );
  // "مصروف علاوي": an allowance names nothing but whose it is.
  const called = slots.all('what', 'what2');
  const all = [...new Set(called.length > 0 ? called : slots.in('what').map(({ said }) => said))];
  // "A bag" may be all that was bought.
  const named = all.length > 1 ? all.filter((said) => !isMeasure(said)) : all;
  // "رستوران ۲ میلیون شد" was paid there.
  const things = (named.length > 0 ? named : others!).map((said) => titled(flow, said));
  const [who] = somebody!.map((one) => nameOf(basis, one));
  // "Elham made 3 million today" came from nobody known.
  if (things.length === 0 && who && flow === 'daramad' && accountsNamed({ basis, slots }, who).length > 0) return '';
  if (things.length === 0 && who)
    return flow === 'hazine' ? t(`به ${who}`, `To ${who}`, `إلى ${who}`) : t(`از ${who}`, `From ${who}`, `من ${who}`);
  const title = joined(basis, things);
  if (who && flow === 'daramad' && accountsCalled({ basis, slots }, who).length === 0)
    return t(`${title} از ${who}`, `${title} from ${who}`, `${title} من ${who}`);
  // Lunch "with Mina" is not hers.
  const isWith = /(?:^|\s)(?:with|با|مع)\s+$/iu.test(textBefore(text, who ?? ''));
  const isTheirs = who !== undefined && isNamed(who) && !title.includes(who) && !isWith;
  // Where somebody else paid, it was for whoever has an account, too.
  const theirs = isTheirs ? accountsCalled({ basis, slots }, who) : [];
  const from = slots.all('account').flatMap((said) => accountsCalled({ basis, slots }, said));
  const isPayer = theirs.some((one) => from.length === 0 || from.includes(one)) && !isFor(text, who!);
  return isTheirs && !isPayer ? t(`${title} ${who}`, `${title} for ${who}`, `${title} ${who}`) : title;
}

/** What comes or is paid each month and may be meant. */
function regularsCalled(asked: Asked, flow: Flow, isAny = !asked.slots.has('what', 'who') && flow === 'daramad') {
  const { basis } = asked;
  const { payments } = readBooks(booksFor(basis, basis.now));
  return (isAny ? rulesOfFlow(basis, flow) : rulesCalled(asked, flow)).flatMap((rule) => {
    const paid = payments.get(rule.id) ?? [];
    const { amount, currencyId } = expectedAmount(rule, paid);
    const rials = basis.rates.inRials(amount, currencyId);
    const accountId = paid[0]?.hesabBankiId ?? rule.hesabBankiId;
    return rials === null ? [] : { title: rule.title ?? '', rials, lastDay: paid[0]?.tarikh, accountId };
  });
}

type Regular = ReturnType<typeof regularsCalled>[number];

/** "اجاره رو دادم" says the sum, too. "شارژ ۵۰ تومن" is none for the building. */
function regularsOf(asked: Asked, flow: Flow, called: readonly Regular[]): readonly Regular[] {
  const { slots } = asked;
  const said = slots.money();
  const isExact = ({ rials }: Regular) => said?.rials && Math.abs(said.rials / rials - 1) < sameSum;
  // Of two salaries the sum tells which one came, also where each may say "my wages".
  const isNamed = slots.all('what', 'who').some((one) => one.split(' ').some((word) => isGivenName(spelled(word))));
  const isOpen = flow === 'daramad' && called.length === 1 && !isNamed && !called.some(isExact);
  const other = isOpen ? regularsCalled(asked, flow, true).filter(isExact) : [];
  const all = other.length === 1 ? other : called;
  const exact = all.filter(isExact);
  if (exact.length === 1 || !slots.has('what', 'who')) return exact.slice(0, 1);
  return all.filter(({ rials }) => !said || sizesOf(said, [rials]).some((sum) => isUsual(sum, [rials])));
}
const sameSum = 0.02;

/** In rials: whoever says "۵۰" hardly speaks of millions. */
const leastClear = 500_000;

/** Pistachios are sold by the kilo, and saffron by the gram. */
const mostGrams = 50;

/** How many of what the price of one is for: "۳۰۰ گرم پسته", "نیم‌کیلو پسته". */
function piecesIn(slots: Slots): number | undefined {
  const inName = slots.all('what').flatMap((said) => (readCount(said).grams ? readCount(said) : []))[0];
  const count = slots.count() ?? inName?.value;
  const grams = slots.grams() ?? inName?.grams;
  return count === grams && grams !== undefined && grams > mostGrams ? grams / 1000 : count;
}

/** "انعام ۳۰", "parking 45": nobody pays millions for these. */
const small =
  /انعام|صدق|پارکینگ|عوارض|(?<!\p{L})(?:tip|tipped|parking|toll|alms|bus)(?!\p{L})|بقشيش|[إا]كرامية|باركن|موا?قف/iu;
const smallPrices = [200_000, 3_000_000];

function amountOf(asked: Asked, { prices: paid, isKnown }: Usual, regular: Regular | undefined): number {
  const { basis, slots } = asked;
  const isSmall = paid.length === 0 && small.test([asked.text, ...slots.all('what')].join(' '));
  const prices = isSmall ? smallPrices : paid;
  const { t, money } = basis;
  const [whole, each, count] = [slots.money(), slots.money('each'), piecesIn(slots)];
  const said = whole ?? each;
  if (!said) return regular?.rials ?? ask(howMuch(basis));
  // "موتور ۴۵ تومن": nobody knows what such a thing costs.
  const isStrange = !regular && !isKnown && prices.length === 0 && (said.perhaps[0] ?? leastClear) < leastClear;
  if (isStrange) ask(whichSum(basis, said.perhaps));
  const size = sumSaid(asked, regular ? [regular.rials] : prices, whole ? 'amount' : 'each', whole ? 1 : count)!;
  // "بلیط‌ها ۴ تا ۱۲۰" may be the price of one.
  const isBeside = slots.marks.some(({ slot }, at) => slot === 'count' && slots.marks[at + 1]?.slot === 'amount');
  // So may "دو تا", said of the card before.
  const isNew = asked.text === '' && slots.marks.at(-1)?.slot === 'count';
  const isMany = (isBeside || isNew) && !slots.grams() && count !== undefined && count > 1;
  const isOfOne = isMany && (isNew || isUsual(size * count, prices));
  if (whole && isOfOne && !isChosen(slots)) ask(whichSum(basis, [size, size * count]));
  if (whole || count) return size;
  // "گوشت کیلویی ۹۰۰": how much of it?
  return ask({
    text: t('روی هم چقدر شد؟', 'How much was it in all?', 'كم كان المجموع؟'),
    ask: { slot: 'amount', options: [{ said: `${size} ریال`, label: money.ofRials(size) }] },
  });
}

const monthOf = (day: string | Date | number) => ymOf(toJalali(day));

/** The same was written down before: what comes once a month in that month, all else on that day. */
function writtenBefore({ before }: Usual, regular: Regular | undefined, rials: number, at: Date): string | undefined {
  if (regular?.lastDay && monthOf(regular.lastDay) === monthOf(at)) return regular.lastDay;
  return before.find(({ amount, day }) => amount === rials && day === dayNumber(at))?.transaction.tarikh ?? undefined;
}

/** Nothing comes in from an account of one's own. */
const comesFrom = (text: string, account: string): boolean =>
  /(?:^|\s)(?:from|از|من)\s+(?:the\s+|my\s+)?$/iu.test(textBefore(text, account));

const takes = /(?<!\p{L})(?:گرفت|took|got|charged|made|و?[أا]خ[ذد]ت?|و?قبضت?)(?!\p{L})/iu;
/** A hairdresser pays for her own hair now and then. */
const farMore = 10;
const otherWay: Readonly<Record<Flow, Flow>> = { hazine: 'daramad', daramad: 'hazine' };

/** Between people who owe each other, money may as well settle that: "Paid Mina 2 million of the gift money". */
function settledBy({ basis, slots }: Asked, flow: Flow): Pick<Answer, 'rather' | 'isEither'> {
  const open = openWithPeople(basis).filter(({ kind, rials }) => kind === 'debt' && rials > 0 === (flow === 'daramad'));
  // "Sent Dr Azadi 15 million" may name him as what was paid.
  const isParty = (said: string) => open.some(({ name }) => slots.isCalled(name, said));
  const [people, things] = [slots.all('who'), slots.all('what', 'what2').filter((said) => !isParty(said))];
  const all = [...people, ...slots.all('what').filter(isParty)].flatMap((who) => openWith(slots, open, who));
  // What was bought for somebody settles nothing.
  const debt = all.find(({ why }) => things.every((thing) => slots.isCalled(why, thing)));
  return debt ? { rather: debt.rials > 0 ? 't.got_back' : 't.paid_back', isEither: true } : {};
}

/** "No, 42.6" after Amir's wage is still his, and comes to the same account. */
const shownIn = ({ basis, slots }: Asked, title: string, account: HesabBanki | undefined): readonly Mark[] => [
  ...markOf('what', slots.has('what', 'who') ? '' : title),
  ...markOf('account', account && accountsNamed({ basis, slots }, account.name).length === 1 ? account.name : ''),
];

/** None where the household has no account at all. */
const accountOf = (asked: Asked, flow: Flow, found: readonly HesabBanki[]): HesabBanki | undefined =>
  accountsOf(asked.basis).length > 0 ? theAccount(asked, found, 'account', { isInto: flow === 'daramad' }) : undefined;

/** What goes on with one errand is paid like what was told just before: the medicine after the doctor. */
const accountBefore = ({ basis, form, slots, text, last }: Asked): string | undefined => {
  const isNext = last?.form === form && (text === '' || isFurther(text, slots.marks));
  const said = isNext ? last.facts.shown?.find(({ slot }) => slot === 'account')?.said : undefined;
  return said && accountsNamed({ basis, slots }, said)[0]?.id;
};

/** "یه کتاب خریدم برای مغازه": what it was for may say which account pays, but where one went does not. */
const errandIn = ({ text }: Asked): string =>
  text.replace(/(?<!\p{L})(?:از|تا|به|تو|توی|from|to|at|in|من|إلى|الى)\s+(?:the\s)?\S+/giu, '');

interface Payment {
  readonly flow: Flow;
  readonly title: string;
  readonly rials: number;
  readonly categoryId: string | undefined;
  readonly account: HesabBanki | undefined;
}

/** @param refund what was bought, where its money came back */
function cardOf(
  asked: Asked,
  { flow, title, rials, categoryId, account }: Payment,
  { bought, refundOfId }: { readonly bought?: string | undefined; readonly refundOfId?: string | undefined },
  ...beside: readonly string[]
): Answer {
  const { basis, slots } = asked;
  const { t, money, now, categories } = basis;
  const moment = momentOf(slots, now);
  return prepared(
    basis,
    {
      type: 'create_transaction',
      summary: money.ofRials(rials),
      payload: {
        ...{ amount: rials, kind: flow, categoryId, accountId: account?.id },
        ...{ dateIso: moment.at.toISOString(), description: title, ...(refundOfId && { refundOfId }) },
      },
      fields: [
        ...field(t('بابت', 'For', 'مقابل'), title),
        ...field(t('خرید', 'Purchase', 'الشراء'), bought),
        ...field(t(...words.category), categories.get(categoryId ?? '')?.name),
        ...field(t('حساب', 'Account', 'الحساب'), account?.name),
        ...dayField(basis, moment),
      ],
    },
    { rials, day: moment.at, shown: shownIn(asked, title, account), ...(refundOfId && { yes: true }) },
    ...beside,
  );
}

const onePayment = asking((asked) => {
  const { basis, form, slots } = asked;
  const { t, now, categories } = basis;
  const flow = flowOf(form);
  const called = regularsCalled(asked, flow);
  const regulars = regularsOf(asked, flow, called);
  const regular = regulars.length === 1 ? regulars[0] : undefined;
  const title = regular?.title ?? titleOf(asked, flow);
  const usual = usualOf(asked, flow, title, errandIn(asked));
  const rials = amountOf(asked, usual, regular);
  if (!title && flow === 'hazine') return missing(t('بابت چه بود؟', 'What was it for?', 'مقابل ماذا كان؟'), 'what');
  const isCash = accountsOf(basis).some((one) => one.id === usual.accountId && typeOfAccount(one) === 'cash');
  const beside = slots.with(slots.marks.filter(({ slot, said }) => slot !== 'who' || !isFor(asked.text, said)));
  const beforeThat = accountBefore(asked);
  const likely = accountsFor({ basis, slots: beside }, flow, rials, {
    // "عیدی رو ریختن" came to no purse.
    ofTitle: isCash && isWired(asked.text) ? undefined : (beforeThat ?? usual.accountId),
    ranks: usual.accounts,
    isRegular: !title || regular !== undefined || usual.isSteady || beforeThat !== undefined,
    isShown: asked.text === '' && beforeThat === accountSaid(asked)?.id,
    isMine: flow === 'daramad' ? isMyIncome(asked.text) : paidByI(asked.text),
    isPayer: slots.all('who').some((who) => isPaidBy(asked.text, who)),
  });
  // "Two haircuts today", where such things only ever brought money
  const income = usualOf(asked, 'daramad', title);
  const isTrade =
    flow === 'hazine' &&
    income.isSteady &&
    income.before.length > farMore * usual.before.length &&
    !(isPaidByMe(asked.text) || isNew.test(asked.text));
  const isOurs = (who: string) => accountsNamed({ basis, slots }, who).length > 0;
  const account = isTrade ? likely[0] : accountOf(asked, flow, likely);
  // "بذار زیر مهمونی"
  const filed = slots.all('to').flatMap((said) => slots.named(said, 'category'));
  const categoryId = filed.find(({ id }) => categories.get(id)?.type === flow)?.id ?? usual.categoryId;
  const moment = momentOf(slots, now);
  const before = writtenBefore(usual, regular, rials, moment.at);
  // "کافه ۲۵۰" was heard as income: from people anything may come, and the rent of a flat from its tenant.
  const givers = slots.all('what', 'who');
  const isIn = hasCome(withoutReason(asked.text)) || givers.some((said) => comesFrom(asked.text, said));
  const isOtherWay =
    asked.text !== '' &&
    !(flow === 'hazine' && (small.test(title) || isPaidByMe(asked.text))) &&
    !slots.all('who').some(isPerson) &&
    !(flow === 'daramad' && isIn) &&
    !usual.isKnown &&
    usualOf(asked, otherWay[flow], title).isKnown;
  const card = cardOf(asked, { flow, title, rials, categoryId, account }, {}, ...ifWritten(basis, before));
  if (isTrade) return { ...card, rather: 't.income', isEither: true };
  if (flow === 'hazine' && isWanted(asked.text)) {
    const ratherMarks = [...slots.marks, ...markOf('due', slots.nextDayIn(asked.text))];
    return { ...card, rather: 'd.remind', ratherMarks, isEither: true };
  }
  if (isUnpaid(asked.text)) return { ...card, rather: flow === 'hazine' ? 't.borrowed' : 'd.remind', isEither: true };
  // "Our neighbour paid her share" may be heard without the neighbour.
  const people = [...slots.all('who'), ...ownWords(asked.text).filter(isPerson)];
  const others = people.filter((who) => !isOurs(who));
  // "Lunch with the team, 2.4 million, boss paid"
  const isTreated = others.length === people.length && isPaidByThem(asked.text);
  if (flow === 'hazine' && (isTreated || others.some((who) => isPaidBy(asked.text, who))))
    return { ...card, rather: 't.nothing', isEither: true };
  if (!isOtherWay) return { ...card, ...settledBy(asked, flow) };
  const rather = flow === 'hazine' ? 't.income' : 't.expense';
  return { ...card, rather, ...(isMyIncome(asked.text) && { isEither: true }) };
});

/** "نصفشو مامانم داد", "plus 10% tip": what one paid may be less than was said, or more. */
function inParts(asked: Asked): Answer {
  const { basis, slots } = asked;
  const part = slots.marks.find((mark) => isPercent(mark) || isShare(mark));
  if (!part) return onePayment(asked);
  const whole = inParts({ ...asked, slots: slots.with(slots.marks.filter((mark) => mark !== part)) });
  const rials = whole.action && whole.facts?.rials;
  if (!rials || isChosen(slots)) return whole;
  const percent = percentOf(part.said);
  const [more, less] = [1, -1].map((sign) => rials * (1 + sign * (percent ?? 0)));
  return whichSum(basis, percent ? [rials, more!, less!] : [rials * shareOf(part.said)!, rials]);
}

/** "امیر ۳ تومن داد": between those who keep these books money only moves. */
function movedBy({ basis, form, slots, text }: Asked): readonly Mark[] | undefined {
  const isFor = slots.has('what', 'what2') && !isGivenToMe(text);
  const said = slots.all('who');
  const isEarned = said.some((who) => text.includes(who)) && !isGiven(text);
  if (form !== 't.income' || isFor || !slots.has('amount') || isEarned) return;
  // Of "my wife sent me 2 million" she may have been passed over.
  const named = ownWords(text).filter(isPerson);
  const people = said.length > 0 || !isGivenToMe(text) ? said : named;
  const givers = new Set(people.flatMap((who) => accountsNamed({ basis, slots }, who)));
  const into = accountSaid({ basis, slots });
  if (givers.size !== 1 || (into && givers.has(into))) return;
  const who = markOf('who', said.length > 0 ? '' : people[0]);
  return [...slots.marks.filter(({ slot }) => slot !== 'what' && slot !== 'what2'), ...who];
}

/** Whoever gives is where it comes from. */
const asMoved = (marks: readonly Mark[]) => inSlot(inSlot(marks, 'account', 'to'), 'who', 'account');

/** "رفت ۴۲۰ و برگشت ۳۸۰" are paid together, while "3.2m minus 300k" is less. */
function withAll(sums: readonly number[]): readonly number[] {
  const [most = 0, less = 0] = sums;
  const rest = sums.length === 2 && less < most / 2 ? [most - less] : [];
  return [...sums, ...rest, sums.reduce((sum, one) => sum + one, 0)];
}

/** "۹۰۰ شد ۱۰۰ تخفیف خوردم ۸۰۰ دادم", "۳۲۰ شد ۵۰۰ دادم ۱۸۰ پس داد": what was paid in the end. */
function restOf([first = 0, second = 0, third = 0, ...others]: readonly number[]): number | undefined {
  if (!third || others.length > 0) return;
  if (first - second === third) return third;
  return second - third === first ? first : undefined;
}

/** One payment after the other, also where all were told at once. */
const paid: Tell = (asked) => {
  const { basis, form, slots } = asked;
  const own = movedBy(asked);
  if (own) return { ...moved({ ...asked, slots: slots.with(asMoved(own)) }), own };
  // "Sent Amir 2 million", "he took 2 million out of the drawer": he keeps these books, too.
  const isHis = isPaidByMe(asked.text) || (slots.has('account') && takes.test(asked.text));
  const isTarget = ({ slot, said }: Mark) =>
    (slot === 'to' || (slot === 'who' && isHis)) && accountsNamed(asked, said).length === 1;
  const isGift = form === 't.expense' && !slots.has('what', 'what2') && slots.has('amount');
  const given = slots.marks.map((mark): Mark => (isTarget(mark) ? { ...mark, slot: 'to' } : mark));
  if (isGift && slots.marks.some(isTarget)) return { ...moved({ ...asked, slots: slots.with(given) }), own: given };
  const [first, ...others] = paymentsIn(slots);
  const isOne = (marks: readonly Mark[]) => marks.filter(isPrice).length < 2;
  // "Dentist 3.2m, insurance covers 1m"
  const names = others.flatMap((marks) => marks.filter(isOfThing)).flatMap(({ said }) => [said, ...said.split(' ')]);
  const isTheirs = names.some((one) => isPaidBy(asked.text, one));
  if (!isTheirs && isOne(first!) && others.every((marks) => marks.some(isOfThing) && isOne(marks))) {
    const answer = inParts({ ...asked, slots: slots.with(first!) });
    const { own = [], shared = [] } = Object.groupBy(new Set(others.flat()), ({ slot }) =>
      ofPayment.includes(slot) ? 'own' : 'shared',
    );
    return own.length > 0 ? { ...withNext(form, answer, [...own, ...shared]), own: first! } : answer;
  }
  const [of, rest = []] = eachWithSum(slots, 'account') ?? [];
  if (of) return withNext(form, onePayment({ ...asked, slots: slots.with(of) }), rest);
  const prices = inSlot(slots.marks.filter(isPrice), 'each', 'amount');
  const said = prices.flatMap((mark) => slots.with([mark]).money() ?? []);
  // Of 40 million "۱۵ تومنشو" are no thousands.
  const usual = usualOf(asked, flowOf(form), titleOf(asked, flowOf(form)));
  const sizes = said.map((one) => sizesOf(one, usual.prices));
  const sure = sizes.filter(({ length }) => length === 1);
  const most = Math.max(...(sure.length > 0 ? sure : sizes).map((all) => all.at(-1) ?? 0));
  const sums = said.map((one) => (one.rials ? nearestSum(one, most) : 0));
  if (slots.marks.some(isPart)) return whichSum(basis, sums);
  const inTheEnd = restOf(sums);
  if (inTheEnd !== undefined) {
    const beside = slots.marks.filter((mark) => !isPrice(mark));
    return onePayment({ ...asked, slots: slots.with([...beside, { slot: 'amount', said: `${inTheEnd} ریال` }]) });
  }
  return whichSum(basis, withAll(sums));
};

/** Whatever account its money comes from, it comes as cash. */
const machine =
  /عابر|(?<!\p{L})(?:ال)?ما?كي?ن[ةه](?!\p{L})|خود ?پرداز|\batm\b|\bcash ?(?:machine|point)|(?<!\p{L})(?:ال)?صراف(?!\p{L})/iu;

/** Money that goes from one of the own accounts to another. */
const moved = asking((asked) => {
  const { basis, form, slots, text } = asked;
  const { t, money, now } = basis;
  const accounts = accountsOf(basis);
  const called = (slot: 'account' | 'to' | 'who'): readonly HesabBanki[] => {
    const found = slots.in(slot).flatMap(({ said }) => {
      // "مادرم از کارتش داد"
      if (isTheirsSaid(said) && slots.has('who')) return called('who');
      // "For the trip" are no dollars that were put aside for it.
      const isAny = slot !== 'to' || said.split(' ').some(isCurrency);
      const all = accountsCalled(asked, said).filter((one) => isAny || countedIn(one) === rialCurrencyId);
      return namesNothing(said) && all.length !== 1 ? [] : all;
    });
    return [...new Set(found)];
  };
  // "into the Kish trip" is no account.
  const towards = slots.all('to', 'what').filter((said) => accountsNamed({ basis, slots }, said).length === 0);
  const aside = slots.marks.map((mark): Mark => (towards.includes(mark.said) ? { ...mark, slot: 'to' } : mark));
  if (towards.some((said) => slots.named(said, 'goal').length === 1)) return asked.answerAs('t.put_aside', aside);
  // "To my mother's account" is no move between our own.
  const towardsOther = called('to').length === 0 ? slots.all('to').join(' ') : '';
  const receiver = towardsOther.split(/[\s'’]+/u).find(isPerson);
  const others = slots.marks.filter(({ slot }) => slot !== 'to');
  if (receiver) return asked.answerAs('t.expense', [...markOf('who', receiver), ...others]);
  const rials = sumOf(asked, movedBefore(basis));
  const purses = accounts.filter((one) => typeOfAccount(one) === 'cash' && countedIn(one) === rialCurrencyId);
  // "امیر ۴ میلیون جابه‌جا کرد" does not say where it went.
  const isCash = !slots.has('to') && (machine.test(text) || (called('account').length === 0 && !slots.has('who')));
  // "امیر ۳ تومن ریخت به خرج خونه"
  const givers = called(slots.has('account') ? 'account' : 'who');
  const except = (one: HesabBanki | undefined) => accounts.filter((account) => account !== one);
  // "And 2 million to my card", after money left it, is said by the other one.
  const into = called('to').filter((one) => asked.last?.form !== form || !givers.includes(one));
  // "جلال ۹ تومن ریخت برام"
  const mine = into[0] || !(isGivenToMe(text) && isWired(text)) ? into : accountsNamed(asked, t('من', 'me', 'أنا'));
  const target = theAccount(asked, isCash ? purses : mine, 'to', { others: except(givers[0]) });
  const named = givers.filter((one) => one !== target);
  const isSaid = named.length > 0 || slots.all('account').length > 0;
  const before = accounts.filter(({ id }) => id === sourceBefore(basis, target.id));
  const source = theAccount(asked, isSaid ? named : before, 'account', { others: except(target) });
  const moment = momentOf(slots, now);
  // "هر ماه", "كل خميس", but not "every penny"
  const isRepeated = /\bevery [a-zW]/.test(plainWords(text));
  return prepared(
    basis,
    {
      ...{ type: 'create_transfer', summary: money.ofRials(rials) },
      payload: { amount: rials, accountId: source.id, toAccountId: target.id, dateIso: moment.at.toISOString() },
      fields: [
        ...field(t(...words.amount), money.ofRials(rials)),
        ...field(t('از', 'From', 'من'), source.name),
        ...field(t('به', 'To', 'إلى'), target.name),
        ...dayField(basis, moment),
      ],
    },
    {
      ...{ rials, day: moment.at, rows: [source, target].map(({ id, name }) => ({ kind: 'account', id, name })) },
      shown: [...markOf('account', source.name), ...markOf('to', target.name)],
    },
    ...(isRepeated ? [onlyOnce(basis)] : []),
  );
});

/** In days: what cost another sum long ago is not what was taken back. */
const longestReturn = 60;

/** What was paid, and came back in whole or in part: it lowers that expense, and is no income. */
const refunded: Tell = (asked) => {
  const { basis, slots } = asked;
  const { t, now } = basis;
  const thing = titleOf(asked, 'hazine');
  if (!thing) return missing(t('پول چه چیزی؟', 'For what?', 'مقابل ماذا؟'), 'what');
  // The change is no refund, and of several sums nobody knows which one came back.
  const sums = slots.in('amount').flatMap((mark) => slots.with([mark]).money()?.rials ?? []);
  if (sums.length > 1) return restOf(sums) === undefined ? whichSum(basis, sums) : asked.answerAs('t.expense');
  const { before: paid, prices, accounts: ranks } = usualOf(asked, 'hazine', thing);
  const said = sumSaid(asked, prices);
  // What was told just before is not written down yet.
  const isJustTold = asked.last?.form === 't.expense' && !asked.last.isSaved && asked.last.facts.rials! >= said!;
  const before = isJustTold ? [] : paid;
  const purchase =
    before.find(({ amount }) => said === undefined || amount === said) ??
    before.find(({ amount, day }) => amount > said! && dayNumber(now) - (day ?? 0) < longestReturn);
  const rials = said ?? purchase?.amount ?? ask(howMuch(basis));
  const ofTitle = (purchase ?? before[0])?.transaction.hesabBankiId ?? undefined;
  const account = accountOf(asked, 'daramad', accountsFor(asked, 'hazine', 0, { ofTitle, ranks }));
  const description = t(`برگشت پول ${thing}`, `Refund for ${thing}`, `استرداد ثمن ${thing}`);
  const bought =
    purchase &&
    `${purchase.transaction.description}${t('، ', ', ', '، ')}${dayOf(basis, purchase.transaction.tarikh!)}`;
  const { categoryId } = usualOf(asked, 'daramad', '');
  const none = t('چنین خریدی ثبت نشده؛ درآمد است.', 'No such purchase: this is income.', 'لا شراء كهذا: هذا دخل.');
  const refund = { flow: 'daramad', title: description, rials, categoryId, account } as const;
  return cardOf(asked, refund, { bought, refundOfId: purchase?.transaction.id }, ...(purchase ? [] : [none]));
};

const understood: Tell = ({ basis: { t } }) => ({
  text: t('باشه، چیزی ثبت نمی‌کنم.', 'All right, I write nothing down.', 'حسنًا، لن أسجّل شيئًا.'),
  facts: {},
});

export const moneyForms = {
  ...cardForms(
    { uses: [], source: 'draft_transaction' },
    { 't.nothing': [understood, 'record_expense', 'چیزی ثبت نشود', 'Write nothing down', 'لا تسجيل'] },
  ),
  ...cardForms(
    { uses: ['account', 'to', 'when', 'amount'], source: 'draft_transaction' },
    { 't.transfer': [moved, 'transfer', 'جابه‌جایی بین حساب‌ها', 'Write down a transfer', 'تسجيل تحويل بين الحسابات'] },
  ),
  ...cardForms(
    { uses: ['what', 'who', 'account', 'when', 'amount'], source: 'draft_transaction' },
    {
      't.expense': [paid, 'record_expense', 'خرجی ثبت شود', 'Write down an expense', 'تسجيل مصروف'],
      't.income': [paid, 'record_income', 'درآمدی ثبت شود', 'Write down an income', 'تسجيل دخل'],
      't.refund': [refunded, 'record_income', 'پولی که برگشت ثبت شود', 'Write down a refund', 'تسجيل مال مسترد'],
    },
  ),
};
