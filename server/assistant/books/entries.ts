// What came and went, for every question about it: the entries of a time that fit the names.

import { typeOfAccount } from '#core/model/account-type.ts';
import { booksBegin } from '#core/model/advice/books.ts';
import type { Movement } from '#core/model/advice/meaning.ts';
import { dayMs, startOfDay } from '#core/model/day-number.ts';
import { rialsOf } from '#core/model/money.ts';
import type { Transaction } from '#core/model/records/transaction.ts';
import type { Basis } from '#server/features/plan/basis.ts';
import { transactionsBetween } from '#server/features/transactions/transactions.ts';
import type { Answer, Asked, Mark, Row } from '../form.ts';
import { dayOf, isAnswer, joined, unknown } from '../say.ts';
import { type Period, periodAround, periodFrom } from '../slots/calendar.ts';
import { comparable } from '../slots/same-things.ts';
import { isMine, type Slots } from '../slots/slots.ts';
import { plainWords } from '../slots/time-said.ts';
import { namesIn } from './matters.ts';
import { isAllIncome, pickOf, tellingWords } from './names.ts';
import { anyOf, filedIn, narrowest, ofAccount, ofCategory, type Picked } from './picked.ts';
import { meantBy, recorded, type Stretch } from './recorded.ts';
import { accountsCalled, accountsOf, rulesOfFlow } from './usual.ts';

export type Flow = 'hazine' | 'daramad';

export const flowOf = (form: string): Flow => (/^(?:earned|t\.income)/.test(form) ? 'daramad' : 'hazine');

export interface Entry {
  readonly transaction: Transaction;
  /** What it cost or brought the household, refunds and the shares of others taken off. */
  readonly rials: number;
}

export const sumOf = (entries: readonly Entry[]): number => entries.reduce((sum, { rials }) => sum + rials, 0);

interface Query {
  readonly basis: Basis;
  readonly flow: Flow;
  readonly picks: readonly Picked[];
  readonly without: readonly Picked[];
  /** In rials. */
  readonly least: number;
  readonly most: number;
  /** Only those of the week, from Saturday as 0. */
  readonly onDays?: readonly number[] | undefined;
}

const weekdayOf = (day: string): number => (new Date(day).getDay() + 1) % 7;

function withTitles({ db, owner }: Basis, titles: readonly string[], { from, to }: Stretch): readonly Transaction[] {
  const all = new Set(titles);
  return transactionsBetween(db, owner, from, to).filter(({ description }) => all.has(description ?? ''));
}

const counted: Readonly<Record<Flow, ReadonlySet<Movement['meaning']>>> = {
  hazine: new Set(['consumption', 'spike', 'dueStream']),
  daramad: new Set(['regular', 'earned', 'unfiled']),
};

/** The newest first. Without a name it is what counts as spent or earned; of what was named, all of it. */
function search({ basis, flow, picks, without, least, most, onDays }: Query, period: Stretch): readonly Entry[] {
  const places = picks.filter(({ kind }) => kind === 'account');
  const things = picks.filter(({ kind }) => kind !== 'account');
  const titles = things.flatMap((pick) => pick.titles ?? []);
  const isTitled = things.length > 0 && things.every((pick) => pick.titles);
  const { all, movements } = isTitled ? meantBy(basis, withTitles(basis, titles, period)) : recorded(basis, period);
  const isAmong = (some: readonly Picked[], one: Transaction) =>
    some.length === 0 || some.some(({ fits }) => fits(one));
  const isNamed = things.length > 0;
  return all.flatMap((transaction) => {
    const isOther = transaction.transactionType !== flow || without.some(({ fits }) => fits(transaction));
    if (onDays && !onDays.includes(weekdayOf(transaction.tarikh!))) return [];
    const own = movements.get(transaction.id);
    if (isOther || !isAmong(places, transaction) || !isAmong(things, transaction) || !(own || isNamed)) return [];
    const isCounted = ({ meaning }: Movement) => (isNamed ? meaning !== 'passThrough' : counted[flow].has(meaning));
    const rials = own
      ? Math.abs(own.reduce((sum, movement) => (isCounted(movement) ? sum + movement.rials : sum), 0))
      : (rialsOf(transaction, basis.rates) ?? 0);
    return rials > 0 && rials >= least && rials <= most ? { transaction, rials } : [];
  });
}

export interface Found {
  readonly flow: Flow;
  /** The newest first. */
  readonly entries: readonly Entry[];
  readonly rials: number;
  readonly period: Period;
  /** " برای «نان»", " از «خرج خانه»", " بدون «اجاره»"; empty where all is meant. */
  readonly name: string;
  /** The things alone: "نان". */
  readonly things: string;
  /** A thing was named, and not only from where it was paid. */
  readonly isOfThing: boolean;
  /** "«کتونی» …": what was said and lies among others. It comes first, or the sum would be taken for that of the thing. */
  readonly note: string;
  /** All that is spent on the car, or on a child. */
  readonly isOfMatter: boolean;
  /** No time was said. */
  readonly isOpen: boolean;
  /** The latest ever. */
  readonly last: Entry | undefined;
  readonly within: (period: Stretch) => readonly Entry[];
}

function noteOf({ t }: Basis, { name, unsaid }: Picked): string {
  return unsaid && unsaid !== name
    ? t(`«${unsaid}» جداگانه ثبت نشده. `, `“${unsaid}” is not recorded by itself. `, `«${unsaid}» غير مسجل وحده. `)
    : '';
}

const ever = (now: number): Stretch => ({ from: new Date(0), to: startOfDay(now, 1) });
/** What was paid so soon before the last belongs to the same journey. */
const longestJourney = 14;

/** Whose money it was shows by the account that bears the name. */
function accountCalled(asked: Asked, { slot, said }: Mark): Picked | undefined {
  const slots = slot === 'account' ? asked.slots : asked.slots.with([]);
  const account = anyOf(said, accountsCalled({ basis: asked.basis, slots }, said).map(ofAccount));
  return account && { ...account, kind: 'account' };
}

const anyCard = /^(?:by )?(?:ال|بال)?(?:کارت|کرت|بطاقه|cards?)(?: بانکی)?$/u;

/** "با کارت" is from whichever, while "کارتم" is mine. */
function cardsIn({ basis, slots }: Asked): Picked | undefined {
  if (!slots.in('account', 'what').some(({ said }) => anyCard.test(comparable(said)))) return;
  const cards = accountsOf(basis).filter((account) => typeOfAccount(account) === 'card');
  return anyOf(basis.t('کارت‌ها', 'cards', 'البطاقات'), cards.map(ofAccount));
}

const andSuch =
  /(?<!\p{L})(?:و ?(?:اینا|غیره|این(?: جور)? ?(?:چیزا|چیزها|حرفا))|and (?:such|stuff|so on|the like|things like that)|etc|وغيرها|وهيك|وما شابه)(?!\p{L})/iu;
/** "آرایشگاه و این چیزا" is all that is filed with it. */
function withSuch({ basis, text }: Asked, flow: Flow, picks: readonly Picked[]): readonly Picked[] {
  const [only, ...others] = picks;
  if (!only || others.length > 0 || !andSuch.test(text)) return picks;
  const filed = filedIn(basis, flow).find(({ title }) => only.titles?.includes(title))?.categoryId;
  const around = basis.categories.get(filed ?? basis.categories.get(only.ids?.[0] ?? '')?.parentId ?? '');
  return around ? [ofCategory(basis, around)] : picks;
}

/** What the marked names mean, or what to say of a name that nobody bears. */
export function picksOf(asked: Asked, flow: Flow): readonly Picked[] | Answer {
  const { basis, slots } = asked;
  const query: Query = { basis, flow, picks: [], without: [], least: 0, most: Number.POSITIVE_INFINITY };
  const exists = (pick: Picked) => search({ ...query, picks: [pick] }, ever(basis.now)).length > 0;
  const cards = cardsIn(asked);
  const things = slots
    .in('what', 'what2')
    .filter(({ said }) => flow !== 'daramad' || !isAllIncome(said))
    .map((mark) => ({ ...mark, said: mark.said.replace(andSuch, '').trim() }))
    .flatMap(({ said }) => (tellingWords(said).length > 0 && !(cards && anyCard.test(comparable(said))) ? said : []));
  const accounts = slots
    .naming('who', 'who2', 'account')
    .map((mark) => ({ said: mark.said, account: accountCalled(asked, mark) }));
  const people = accounts.flatMap(({ said, account }) => (account ? [] : said));
  // "لباس" beside "پارسا" is his.
  const isChild = (one: string) => slots.isCalled('بچه', one);
  const isOfChildren = basis.language === 'en' && people.some(isChild);
  // "چند دفعه اسنپ گرفته ترانه": who stands nowhere narrows nothing.
  const strangers = things.length > 0 ? people.filter((one) => slots.titles(one).length === 0 && !isChild(one)) : [];
  const owners = people.filter((one) => !strangers.includes(one));
  const withOwner = (thing: string) => (isOfChildren ? [...owners, thing] : [thing, ...owners]).join(' ');
  const said = things.length > 0 ? things.map(withOwner) : people;
  const picked = said.map((one) => ({ one, pick: pickOf(asked, one, flow, exists) }));
  // "شیرین" is filed nowhere, whatever sweets are.
  const stranger = picked.find(({ one, pick }) => !pick || (pick.unsaid !== undefined && people.includes(one)));
  if (stranger) return unknown(basis, stranger.one);
  // "تولدم" is one of the birthdays, and nobody knows whose.
  const isOfSeveral = (titles: readonly string[] = []) => new Set(titles.flatMap(namesIn)).size > 1;
  const mine = picked.find(({ one, pick }) => flow === 'hazine' && isMine.test(one) && isOfSeveral(pick?.titles));
  const options = mine?.pick?.titles?.map((one) => ({ said: one, label: one }));
  const which = basis.t('کدام‌یک منظورت است؟', 'Which of these do you mean?', 'أيها تقصد؟');
  if (options) return { text: which, ask: { slot: 'what', options } };
  const [matter, ...more] = picked.filter(({ pick }) => pick!.isMatter);
  // "ماشین … تعمیر" are its repairs; "ماشین و رستوران" are two.
  const others = picked.filter(({ one }) => one !== matter?.one);
  const both = others.flatMap(({ one }) => {
    const found = more.length === 0 && matter ? pickOf(asked, `${one} ${matter.one}`, flow, exists) : undefined;
    return found && !found.unsaid && exists(found) ? found : [];
  });
  const isOfMatter = both.length > 0 && both.length === others.length;
  const picks = [
    ...(cards ? [{ ...cards, kind: 'account' as const }] : []),
    ...accounts.flatMap(({ account }) => account ?? []),
    ...(isOfMatter ? both : picked.map(({ pick }) => pick!)),
  ];
  const [first, ...rest] = narrowest(picks);
  return first && strangers[0]
    ? [{ ...first, unsaid: strangers[0] }, ...rest]
    : withSuch(asked, flow, narrowest(picks));
}

/** "بدون قسط" names something, where "قسطم" alone does not. */
const withoutIn = (slots: Slots): readonly string[] =>
  slots.in('without').flatMap((mark) => (slots.weekdaysIn(mark).length > 0 ? [] : mark.said));

const isIncome = ({ basis, slots }: Asked): boolean => {
  const incomes = rulesOfFlow(basis, 'daramad').map(({ id }) => id);
  return slots.all('what').some((said) => slots.named(said, 'rule').some(({ id }) => incomes.includes(id)));
};

/** The entries of which the question speaks, or what to say instead. */
export function entriesOf(asked: Asked, flow = flowOf(asked.form)): Found | Answer {
  // "راتبي" came in, though the account of that name pays for much.
  const isOfOther = /^thing/.test(asked.form) && flow === 'hazine' && isIncome(asked);
  if (isOfOther) return entriesOf(asked, 'daramad');
  const picks = picksOf(asked, flow);
  const stranger = withoutIn(asked.slots).find((said) => !pickOf(asked, said, flow, () => true));
  if (stranger) return unknown(asked.basis, stranger);
  if (!isAnswer(picks)) return entriesWith(asked, flow, picks);
  // "حقوق میره تو کدوم حساب": of one payment the name tells which way it went.
  const other = flow === 'hazine' ? 'daramad' : 'hazine';
  const turned = /^thing|^earned\.(?:last|wage)/.test(asked.form) ? picksOf(asked, other) : picks;
  if (!isAnswer(turned)) return entriesWith(asked, other, turned);
  return picks;
}

/** "بالای یک تومن" are millions: nobody asks for what costs more than a thousand. */
const leastLimit = 500_000;
function limitOf(slots: Slots, slot: 'amount' | 'most'): number | null | undefined {
  const said = slots.money(slot);
  return said?.perhaps.find((rials) => rials >= leastLimit) ?? said?.rials;
}

const beforeFeast = 6;
const isFeast = ({ said }: Mark): boolean => /\bF/.test(plainWords(said));

const saturday = Date.UTC(2000, 0, 1);
/** " در روزهای پنجشنبه و جمعه", and of most of the week those that are not meant */
function daysCalled(basis: Basis, days: readonly number[]): string {
  const { t, language } = basis;
  const format = new Intl.DateTimeFormat(language, { weekday: 'long', timeZone: 'UTC' });
  const others = [0, 1, 2, 3, 4, 5, 6].filter((day) => !days.includes(day));
  const isMost = others.length < 3;
  const names = (isMost ? others : days).map((day) => format.format(saturday + day * dayMs));
  const [fa, en, ar] = [names, names.map((name) => `${name}s`), names].map((all) => joined(basis, all));
  return isMost
    ? t(` بدون روزهای ${fa}`, ` without ${en}`, ` دون أيام ${ar}`)
    : t(` در روزهای ${fa}`, ` on ${en}`, ` في أيام ${ar}`);
}

export function entriesWith(asked: Asked, flow: Flow, picks: readonly Picked[]): Found {
  const { basis, slots } = asked;
  const { t, now, language } = basis;
  const without = withoutIn(slots).flatMap((said) => pickOf(asked, said, flow, () => true) ?? []);
  // "باید دور و بر ۱۲ تومن شده باشه" is no limit.
  const isLimited = /\.(?:list|count|largest|smallest|day)$/.test(asked.form);
  const least = (isLimited && limitOf(slots, 'amount')) || 0;
  // "Over 80 million in any month" is none of a payment.
  const most = (!asked.form.endsWith('.months') && limitOf(slots, 'most')) || Number.POSITIVE_INFINITY;
  const repeated = slots.onDays();
  const query: Query = { basis, flow, picks, without, least, most, onDays: repeated?.days };
  const time = repeated ? repeated.period : slots.period();
  // The nuts for Yalda were bought a day before it.
  const isOfFeast = picks.length > 0 && time?.kind === 'day' && slots.in('when').some(isFeast);
  const said = isOfFeast ? periodFrom(startOfDay(time.from, -beforeFeast), time.to, now, language) : time;
  const journeys = said ? [] : picks.filter(({ isJourney }) => isJourney);
  // Of two journeys each counts.
  const journey =
    journeys.length > 1 ? periodAround(now, 'year', language) : journeys.length === 1 ? lastJourney(query) : undefined;
  const period = said ?? journey ?? periodAround(now, 'month', language);
  const entries = search(query, period);
  const namesOf = (some: readonly Picked[]) =>
    joined(basis, [...new Set(some.map(({ name }) => t(`«${name}»`, `“${name}”`, `«${name}»`)))]);
  const isPlace = ({ kind }: Picked) => kind === 'account';
  const things = namesOf(picks.filter((pick) => !isPlace(pick)));
  const places = namesOf(picks.filter(isPlace));
  const others = namesOf(without);
  const isSpent = flow === 'hazine';
  return {
    ...{ flow, entries, period, rials: sumOf(entries), isOpen: !said },
    name: [
      things &&
        t(
          ` ${isSpent ? 'برای' : 'از'} ${things}`,
          ` ${isSpent ? 'on' : 'from'} ${things}`,
          ` ${isSpent ? 'على' : 'من'} ${things}`,
        ),
      places &&
        t(
          ` ${isSpent ? 'از' : 'به'} ${places}`,
          ` ${isSpent ? 'from' : 'to'} ${places}`,
          ` ${isSpent ? 'من' : 'إلى'} ${places}`,
        ),
      others && t(` بدون ${others}`, ` without ${others}`, ` دون ${others}`),
      repeated && daysCalled(basis, repeated.days),
    ].join(''),
    isOfThing: things !== '',
    isOfMatter: picks.some(({ isMatter }) => isMatter),
    things: joined(basis, [...new Set(picks.flatMap((pick) => (isPlace(pick) ? [] : pick.name)))]),
    note: picks.map((pick) => noteOf(basis, pick)).join(''),
    within: (other) => search(query, other),
    get last() {
      // The last months mostly tell.
      return search(query, { ...ever(now), from: booksBegin(now) })[0] ?? search(query, ever(now))[0];
    },
  };
}

/** "سفر شمال چقدر شد" is asked of the last one. */
function lastJourney(query: Query): Period | undefined {
  const { now, language } = query.basis;
  const [last] = search(query, ever(now));
  if (!last) return;
  const end = startOfDay(last.transaction.tarikh!, 1);
  const own = search(query, { from: startOfDay(end, -longestJourney), to: end });
  return periodFrom(startOfDay(own.at(-1)!.transaction.tarikh!), end, now, language);
}

/** More would make the address too long. */
const mostLinked = 30;

/** To the very transactions that were counted; of many to all of that time. */
export function linkTo({ t }: Basis, flow: Flow, { entries, period: { from, to } }: Pick<Found, 'entries' | 'period'>) {
  const order = new URLSearchParams({ flow: flow === 'hazine' ? 'expense' : 'income' });
  if (entries.length <= mostLinked) for (const { transaction } of entries) order.append('related', transaction.id);
  if (+from > 0) {
    order.set('from', from.toISOString());
    order.set('to', new Date(+to - 1).toISOString());
  }
  return {
    title: t('دیدن تراکنش‌ها', 'See the transactions', 'عرض المعاملات'),
    route: `/app/transactions?${order}`,
  };
}

export const titleOf = ({ t, categories }: Basis, { description, categoryId }: Transaction): string =>
  description || categories.get(categoryId ?? '')?.name || t('بی‌نام', 'Unnamed', 'بلا اسم');

export const rowOf = ({ transaction, rials }: Entry): Row => ({
  ...{ kind: 'transaction', id: transaction.id, name: transaction.description ?? '', rials },
  day: transaction.tarikh!,
});

export const lineOf = (basis: Basis, { transaction, rials }: Entry): string =>
  [titleOf(basis, transaction), basis.money.ofRials(rials), dayOf(basis, transaction.tarikh!)].join(
    basis.t('، ', ', ', '، '),
  );

/** "None in that time", and when it was the last time; where no time was said, also what it came to this year. */
export function noneThen(basis: Basis, { flow, period, name, note, last, isOpen, within }: Found): Answer {
  const { t, money, now } = basis;
  const none = t(
    `${period.name}${name} چیزی ثبت نشده.`,
    `${period.name}: nothing ${flow === 'hazine' ? 'was spent' : 'came in'}${name}.`,
    `${period.name}: لا شيء مسجل${name}.`,
  );
  // What came last tells nothing of a time to come.
  if (!last || +period.from > now) return { text: note + none, facts: { rials: 0, count: 0 } };
  const [sum, day] = [money.ofRials(last.rials), dayOf(basis, last.transaction.tarikh!)];
  const ofYear = isOpen && name ? sumOf(within({ from: startOfDay(now, -365), to: startOfDay(now, 1) })) : 0;
  const year = money.ofRials(ofYear);
  const more =
    ofYear > last.rials
      ? t(
          ` در یک سال گذشته روی هم ${year} بوده.`,
          ` In the last year it was ${year} in all.`,
          ` في السنة الأخيرة المجموع ${year}.`,
        )
      : '';
  return {
    text: `${note}${none} ${t(`آخرین بار ${day} بود: ${sum}.`, `The last was on ${day}: ${sum}.`, `آخر مرة في ${day}: ${sum}.`)}${more}`,
    facts: { rials: 0, count: 0, day: last.transaction.tarikh!, ...(isOpen && name && { rows: [rowOf(last)] }) },
  };
}
