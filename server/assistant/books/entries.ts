// What came and went, for every question about it: the entries of a time that fit the names.

import { typeOfAccount } from '#core/model/account-type.ts';
import { booksBegin } from '#core/model/advice/books.ts';
import { isUnfiled, type Movement } from '#core/model/advice/meaning.ts';
import { dayMs, dayNumber, startOfDay } from '#core/model/day-number.ts';
import { rialsOf } from '#core/model/money.ts';
import type { Transaction } from '#core/model/records/transaction.ts';
import type { Basis } from '#server/features/plan/basis.ts';
import { transactionsBetween } from '#server/features/transactions/transactions.ts';
import { type Answer, type Asked, type Facts, type Mark, type Row, type Tell, unmarked } from '../form.ts';
import { isOfQuestion } from '../referring-words.ts';
import { dayOf, isAnswer, joined, listed, unknown } from '../say.ts';
import { type Period, periodAround, periodFrom } from '../slots/calendar.ts';
import { comparable, isThing as isThingSaid } from '../slots/same-things.ts';
import { isMine, namesNothing, type Slots, saysOwnAccount } from '../slots/slots.ts';
import { plainWords } from '../slots/time-said.ts';
import { tellsTime } from '../slots/when.ts';
import { speaksOfEarning, speaksOfSpending } from '../telling.ts';
import { isLatin } from '../words/consonants.ts';
import { isSelf } from '../words/people.ts';
import { wordsOf } from '../words/spelling.ts';
import { isBill, isJourney, matterOf } from './matters.ts';
import { asFiled, inFull, isAllIncome, joining, pickOf, tellingWords } from './names.ts';
import { anyOf, bothOf, filedIn, narrowest, ofAccount, ofCategory, ofTitles, type Picked } from './picked.ts';
import { meantBy, recorded, type Stretch } from './recorded.ts';
import { accountsCalled, accountsOf } from './usual.ts';

export type Flow = 'hazine' | 'daramad';
/** Between the own accounts, where all that counts is named. */
const moving = 'enteghal' as Flow;

export const flowOf = (form: string): Flow => (/^(?:earned|t\.income)/.test(form) ? 'daramad' : 'hazine');
/** "روز کاری", "my best day", "which day did I work most?" */
const atWork =
  /(?<!\p{L})(?:روز(?:های)? کار(?:ی|م|مون)?|working days?|بهترین روز\p{L}*|best day|(?:[أا]حسن|[أا]فضل) يوم|پرکارترین\p{L}*|روز[^.؟]* (?:کار (?:کرد|می)|در ?[آا]ورد)[\p{L}\u200c]*|(?:how much|what|most)(?: [\p{L}’']+){0,4} (?:ma[dk]e(?! (?:an?|it|sure|sense))|(?:br[io]\p{L}+|t[ao]ke?) home|g[eo]t for)|(?:does|do|did) (?:the|our|my) (?:[\p{L}’']+ )?(?:take|sell)|day[^.?]* (?:work(?:ed)?|ma[dk]e(?! (?:an?|it|sure|sense)))|يوم[^.؟]* (?:[اأ]?شتغل|حصّ?ل|ربح|كسب)\p{L}*|گیر(?:م|مون|ش) (?:می|نمی|اوم)[\p{L}\u200c]*|پول[^.؟]* (?:اومد|آمد|رسید)\p{L}*|came in|we (?:got|received))(?!\p{L})/iu;
/** "What was my biggest income?", whatever the form is called. */
export const flowAsked = ({ form, text }: Pick<Asked, 'form' | 'text'>): Flow =>
  form.startsWith('spent.') && (speaksOfEarning(text) || atWork.test(text)) ? 'daramad' : flowOf(form);

export interface Entry {
  readonly transaction: Transaction;
  /** What it cost or brought the household, refunds and the shares of others taken off. */
  readonly rials: number;
}

export const sumOf = (entries: readonly Entry[]): number => entries.reduce((sum, { rials }) => sum + rials, 0);
export const daysOf = (entries: readonly Entry[]): ReadonlySet<number> =>
  new Set(entries.map(({ transaction }) => dayNumber(transaction.tarikh!)));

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

export const weekdayOf = (day: string): number => (new Date(day).getDay() + 1) % 7;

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
  // "دارو و آزمایش، ویزیت رو حساب نکن": the tests are filed with the visits, and were named.
  const named = things.length > 1 ? things.filter((pick) => pick.titles) : [];
  const isLeftOut = (one: Transaction) =>
    without.some(({ fits, ids }) => fits(one) && !(ids && named.some((pick) => pick.fits(one))));
  return all.flatMap((transaction) => {
    const isOther = transaction.transactionType !== flow || isLeftOut(transaction);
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
  readonly picks: readonly Picked[];
  /** The newest first. */
  readonly entries: readonly Entry[];
  readonly rials: number;
  readonly period: Period;
  /** " برای «نان»", " از «خرج خانه»", " بدون «اجاره»"; empty where all is meant. */
  readonly name: string;
  /** A thing was named, and not only from where it was paid. */
  readonly isOfThing: boolean;
  /** "«کتونی» …": what was said and lies among others. It comes first, or the sum would be taken for that of the thing. */
  readonly note: string;
  /** All that is spent on the car, or on a child. */
  readonly isOfMatter: boolean;
  /** No time was said. */
  readonly isOpen: boolean;
  /** "Was spent", or "came in" */
  readonly went: string;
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
const longestJourney = 30;

/** "چقدر برای امیر خرج کردم" is no money of his. */
const isForThem = ({ form, text }: Asked, said: string): boolean =>
  /^(?:spent|thing)\./.test(form) &&
  /(?<!\p{L})(?:برای|برا|واسه|به|for|on|to|على|ع)\s+$/iu.test(text.slice(0, Math.max(0, text.indexOf(said))));

/** Whose money it was shows by the account that bears the name. */
export function accountCalled(asked: Asked, { slot, said }: Mark): Picked | undefined {
  if (slot !== 'account' && isForThem(asked, said)) return;
  const slots = slot === 'account' ? asked.slots : asked.slots.with([]);
  const accounts = accountsCalled({ basis: asked.basis, slots }, said).map(ofAccount);
  const names = accounts.map(({ name }) => name);
  const account = anyOf(joined(asked.basis, names), accounts);
  const member = slot === 'account' ? undefined : slots.memberCalled(said);
  // "حقوق مریم" is hers, on whichever account it came.
  const whose = ({ transactionType, description }: Transaction) =>
    transactionType === 'daramad' ? slots.members.find((name) => description?.split(' ').includes(name)) : undefined;
  const fits = (one: Transaction) => (member && whose(one) ? whose(one) === member : account!.fits(one));
  return account && { ...account, kind: 'account', fits };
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
  const around = ({ titles, ids }: Picked) =>
    filedIn(basis, flow).find(({ title }) => titles?.includes(title))?.categoryId ??
    basis.categories.get(ids?.[0] ?? '')?.parentId;
  const [id, ...others] = andSuch.test(text) ? new Set(picks.map(around)) : [];
  const all = others.length > 0 || isUnfiled(id ?? null, basis.categories) ? undefined : basis.categories.get(id ?? '');
  return all ? [ofCategory(basis, all)] : picks;
}

/** Whether anything was ever paid for it. */
const wasPaid =
  ({ basis }: Pick<Asked, 'basis'>, flow: Flow) =>
  (pick: Picked): boolean => {
    const query = { basis, flow, picks: [pick], without: [], least: 0, most: Number.POSITIVE_INFINITY };
    return search(query, ever(basis.now)).length > 0;
  };

/** The accounts that were named, and the people who have none. */
function payersIn(asked: Asked): { readonly accounts: Picked[]; readonly people: readonly string[] } {
  const { slots } = asked;
  const places = slots.all('account').flatMap((said) => accountCalled(asked, { slot: 'account', said })?.name ?? []);
  // "زوجي نقدا": whose cash it was nobody wrote down.
  const isElsewhere = (mark: Mark) =>
    mark.slot === 'who' &&
    places.length > 0 &&
    slots.isMember(mark.said) &&
    !places.includes(accountCalled(asked, mark)?.name ?? '');
  // "من و امیر آذر چقدر خرج کردیم" is asked of both.
  const me: Mark = { slot: 'who', said: asked.basis.t('من', 'me', 'أنا') };
  const isWithMe = ({ slot, said }: Mark) => {
    const both = `(?:من|me|أنا) (?:و ?|and )${said}|${said} (?:و|and) (?:من|me|i)|(?:با|مع) ${said} (?:روی هم|سوا)`;
    return slot === 'who' && new RegExp(String.raw`(?<!\p{L})(?:${both})(?!\p{L})`, 'iu').test(asked.text);
  };
  const all = slots
    .with(slots.marks.filter((mark) => !isElsewhere(mark)).flatMap((mark) => (isWithMe(mark) ? [mark, me] : mark)))
    .in('who', 'who2', 'account')
    .filter(({ said }) => !namesNothing(said) || saysOwnAccount(said))
    .map((mark) => ({ said: mark.said, account: accountCalled(asked, mark) }));
  return {
    accounts: all.flatMap(({ account }) => account ?? []),
    people: all.flatMap(({ said, account }) => (account ? [] : said)),
  };
}

interface Meant {
  readonly said: string;
  readonly pick: Picked;
}

/** "ماشین … تعمیر" are its repairs; of the car, its petrol and its repairs all belongs to it; "ماشین و رستوران" are two. */
function withinMatter(asked: Asked, flow: Flow, all: readonly Meant[]): readonly Picked[] {
  const [matter, ...more] = all.filter(({ pick }) => pick.isMatter);
  const others = matter && more.length === 0 ? all.filter((one) => one !== matter) : [];
  const exists = wasPaid(asked, flow);
  const parts = others.flatMap(({ said }) => {
    const found = pickOf(asked, `${said} ${matter!.said}`, flow, exists);
    return found && !found.unsaid && exists(found) ? found : [];
  });
  if (parts.length === 0) return all.map(({ pick }) => pick);
  return parts.length < others.length ? [matter!.pick] : parts;
}

/** "شب یلدا خرج آجیل" names one thing, "آجیل و شیرینی" names two. */
function areSeveral({ slots, text }: Asked): boolean {
  const [first = 0, ...others] = slots.in('what', 'what2').map(({ said }) => text.indexOf(said));
  const [from, to] = [Math.min(first, ...others), Math.max(first, ...others)];
  return slots.has('what2') && (from < 0 || joining.test(text.slice(from, to)));
}

const pointing = /(?<!\p{L})(?:اون|آن|همون|همین|این|that|this|the|هذه|هاي|تلك)(?: whole| entire| کل)?\s+$/iu;
const wholeOf = /(?<!\p{L})(?:whole|entire|کل (?:اون|آن|این|همون)) (\p{L}+)/iu;
/** "کل اون سفر", after the villa there; "با سرویسش چی", after what the school cost */
function ofThat({ basis, slots, text, last }: Asked, said: string): string | undefined {
  const [first = '', ...more] = wordsOf(last?.facts.rows?.[0]?.name ?? '').map(({ word }) => word);
  const own = said.replace(/ش$/u, '');
  const its = [own, ...more].join(' ');
  if (text.includes(`${own}ش`) && more.length > 0 && slots.titles(its).length > 0) return its;
  // "The whole trip, with the food"
  const all = [...said.split(' '), wholeOf.exec(text)?.[1] ?? ''];
  const [trip, place] = [all.find(isJourney), more.at(-1) ?? first];
  const isMeant = trip && place && pointing.test(text.slice(0, text.indexOf(trip)));
  return isMeant && matterOf(basis, [trip, place]) ? `${trip} ${place}` : undefined;
}

/** "خرج تعمیر همین لباسشویی", "پارسا رو کی بردیم دکتر", where only the half of it was heard. */
function withOtherHalf(asked: Asked, typed: string, flow: Flow): string {
  const { basis, form, slots, text } = asked;
  const said = asFiled(basis, typed, flow);
  const isTheirs = form.startsWith('thing.') && matterOf(basis, said.split(' '))?.isMatter;
  const exists = wasPaid(asked, flow);
  const isOther = (word: string) => {
    // "می‌شود" names no wine.
    if (/^ن?می$/.test(word) || !isThingSaid(word) || slots.isCalled('خانه', word)) return false;
    const [all, both] = [said, `${said} ${word}`].map((one) => slots.titles(one).length) as [number, number];
    // "وانت امسال چقدر خرج تعمیر داشته": its repairs are filed so, whatever they are called.
    const part = all > 0 && both === 0 ? pickOf(asked, `${word} ${said}`, flow, exists) : undefined;
    if (part) return part.kind === 'title' && !part.unsaid && exists(part);
    // "گوشی رو چند تعمیر کردم"
    return isTheirs || (both > 0 && both < all) || (!slots.isWritten(said) && slots.isWritten(`${word} ${said}`));
  };
  const [other, ...more] = restOf(text, slots.marks).filter(isOther);
  if (!other || !text.includes(typed)) return said;
  // "پول قبضا چقدر شده، آب برق گاز"; of "هندبال، کفش و اردو" all counts that bears its name.
  if (more.length > 0) return isBill(said) ? [other, ...more].join(' ') : said;
  return `${other} ${said}`;
}

const andAll = /(?<!\p{L})(?:and (?:everything|all)|و همه[ \u200c]?چی\p{L}*|وكل ?شي)(?!\p{L})/iu;
/** "What did the dog cost since summer, food and everything?" names all that bears its name, and the rest only as examples. */
function allAbout({ basis, slots, text }: Asked): Picked | undefined {
  const words = tellingWords(unmarked(text, slots.in('when'))).flatMap(({ word }) => (word.length > 2 ? word : []));
  // Of a journey all counts anyway.
  if (!andAll.test(text) || words.some(isJourney)) return;
  const each = words.map((word) => matterOf(basis, [word]) ?? ofTitles(word, slots.titles(word)));
  return each.find(({ isMatter, titles = [] }) => isMatter || titles.length > 1);
}

/** The words that tell something and that no mark holds, as they were typed. */
export function restOf(text: string, marks: readonly Mark[]): readonly string[] {
  const rest = unmarked(text, marks);
  return tellingWords(rest).map(({ from, to }) => rest.slice(from, to));
}

/** "بهترین روز فروش کارتخوان", "چند درصد درآمد تاکسیم": from what money came, where the ear marked nothing. */
export function sourcesIn({ basis, slots, text }: Asked, flow: Flow = 'daramad'): readonly string[] {
  const came = filedIn(basis, flow).map(({ title }) => title);
  // "چند" and "ماه" stand in titles, too.
  const isOfAny = (said: string) => isAllIncome(said) || isOfQuestion(said) || tellsTime(said);
  const isSource = (said: string) => !isOfAny(said) && slots.titles(said).some((one) => came.includes(one));
  const words = restOf(text, slots.marks).filter(isSource);
  const whole = words.join(' ');
  return words.length > 1 && isSource(whole) ? [whole] : words;
}

/** "غذا و خاک گربه", "با شیرین رفتم کافه": said once, and meant of each of which the books say it, too. */
function inCommon(asked: Asked, [first = '', ...more]: readonly string[], said: string, flow: Flow): string {
  const { slots, text } = asked;
  const company = slots.marks.flatMap((mark) => (mark.slot === 'to' ? mark.said : []));
  const behind = text.split(first).at(-1)!.trim();
  const isJoined = /^(?:[،,]|و|and\s)/iu.test(behind) || behind.startsWith(more[0] ?? '');
  // What belongs to the car, a child or a journey is known otherwise.
  const subject = isJoined || matterOf(asked.basis, first.split(' ')) ? [] : [first];
  const tail = more.at(-1)?.split(' ').slice(1).slice(-1) ?? [];
  const exists = wasPaid(asked, flow);
  const whose = [...company, ...tail, ...subject].find((word) => {
    const found = slots.isCalled(said, word) ? undefined : pickOf(asked, `${said} ${word}`, flow, exists);
    return found && !found.unsaid && exists(found);
  });
  if (whose && company.includes(whose)) slots.in('to');
  return whose ? `${said} ${whose}` : said;
}

/** Accounts that bear nobody's name, and through which such money goes: that of a shop, and its till. */
function ofWork({ basis, slots }: Asked, flow: Flow): readonly Picked[] {
  const isSomebodys = (name: string) => isMine.test(name) || slots.members.some((one) => slots.isCalled(name, one));
  const accounts = accountsOf(basis).filter(({ name }) => !isSomebodys(name));
  return accounts.map(ofAccount).filter(wasPaid({ basis }, flow));
}

/** "درآمد چاپخانه", "what does the shop take?": all that came to the accounts called so, but no wage to that for wages. */
function shopsIn(asked: Asked): readonly Picked[] {
  const { basis, slots } = asked;
  const said = slots.in('what', 'what2', 'who').flatMap((mark) => tellingWords(mark.said));
  const [shop, ...others] = said.flatMap(({ word }) => (slots.isMember(word) ? [] : word));
  const isCalled = (name: string) => shop !== undefined && slots.isCalled(name, shop);
  const isFiled = [...basis.categories.values()].some(({ name, type }) => type === 'daramad' && isCalled(name));
  // «اجاره آپارتمان» is what came in, whatever else came to «حساب اجاره‌ها».
  const isSource = filedIn(basis, 'daramad').some(({ title }) => isCalled(title.split(' ', 1)[0]!));
  if (isFiled || isSource || isCalled('خانه') || others.length > 0 || slots.has('account')) return [];
  return ofWork(asked, 'daramad').filter(({ name }) => isCalled(name.split(' ').at(-1)!));
}

/** What the marked names mean, or what to say of a name that nobody bears. */
export function picksOf(asked: Asked, flow: Flow): readonly Picked[] | Answer {
  const { basis, slots } = asked;
  const about = flow === 'hazine' ? allAbout(asked) : undefined;
  if (about && slots.in('what', 'what2')) return [about];
  const shops = flow === 'daramad' ? shopsIn(asked) : [];
  if (shops.length > 0) return shops;
  const cards = cardsIn(asked);
  const source = flow === 'daramad' && !slots.has('what') ? sourcesIn(asked) : [];
  if (source.length === 1)
    return picksOf({ ...asked, slots: slots.with([...slots.marks, { slot: 'what', said: source[0]! }]) }, flow);
  const isThing = (said: string) =>
    tellingWords(said).length > 0 &&
    !(flow === 'daramad' && isAllIncome(said)) &&
    !(cards && anyCard.test(comparable(said)));
  const each = slots
    .in('what', 'what2')
    .toSorted((one, other) => asked.text.indexOf(one.said) - asked.text.indexOf(other.said))
    // "Hasti's school" is the school of Hasti.
    .map(({ said }) =>
      said
        .replace(andSuch, '')
        .replace(/^ماه (?=\S)|\s(?:با|with|مع|می\u200c?د(?:ین|یم|م|ه))$/gu, '')
        .replace(/^(\p{L}+)(?:['’]s|(?<=s)['’]) (.+)$/u, '$2 $1')
        .trim(),
    )
    .map((said, _, all) => ofThat(asked, said) ?? (all.length > 1 ? said : withOtherHalf(asked, said, flow)))
    // «حقوقم» is no «کارت حقوق», to which other money comes, too.
    .map((said) => (flow === 'daramad' && /^(?:حقوق(?:م|مو|مون)|راتبي)$/u.test(said) ? 'حقوق' : said))
    .filter(isThing);
  // "این ماشین لباسشویی چند بار تعمیر شده": what stands together on one bill is one thing.
  const whole = each.join(' ');
  const all = !areSeveral(asked) && slots.titles(whole).length > 0 ? [whole] : each;
  const things = all.map((said) => inCommon(asked, all, said, flow));
  const { accounts, people } = payersIn(asked);
  const exists = wasPaid(asked, flow);
  const meant: Meant[] = [];
  for (const said of things.length > 0 ? things.map((thing) => [thing, people.join(' و ')].join(' ').trim()) : people) {
    const short = pickOf(asked, said, flow, exists);
    // Who never took a bus speaks of the one to school.
    const full = short && exists(short) ? undefined : inFull(asked.slots, said);
    const called = full ? pickOf(asked, full, flow, exists) : short;
    // Whose rent it is may stand nowhere, or only whom the money was for.
    const who = people.filter((one) => asked.text.includes(one)).join(' ');
    const known =
      who && slots.titles(who).length > 0 ? who : things.find((one) => said !== one && said.startsWith(one));
    const alone = called || !known ? undefined : pickOf(asked, known, flow, exists);
    const pick = alone && who && known !== who ? { ...alone, unsaid: who } : (alone ?? called);
    // "خرج مامان از کارت مادرم": her card tells it.
    if (!pick && things.length === 0 && accounts.length > 0) continue;
    // "شیرین" is filed nowhere, whatever sweets are.
    if (!pick || (pick.unsaid !== undefined && people.includes(said))) return unknown(basis, said);
    // "ناهارای امیر" are those that he paid for.
    const { unsaid = '', ...paid } = pick;
    const payer = slots.isMember(unsaid) ? accountCalled(asked, { slot: 'who', said: unsaid }) : undefined;
    const isTheirs = payer && exists(bothOf('', paid, payer));
    if (isTheirs) accounts.push(payer);
    meant.push({ said, pick: isTheirs ? paid : pick });
  }
  const cardsToo = cards ? [{ ...cards, kind: 'account' as const }] : [];
  // What nobody else ever got is theirs in cash, too.
  const members = slots.members.flatMap((said) => accountCalled(asked, { slot: 'who', said }) ?? []);
  const others = members.filter(({ name }) => accounts.every((account) => account.name !== name));
  const got = (some: readonly Picked[]) => meant.some(({ pick }) => some.some((one) => exists(bothOf('', pick, one))));
  // "چند تا ایمپلنت داشتم": what never came to my card came to that of the practice.
  const isMineAlone = slots.in('who').every(({ said }) => isSelf(said)) && !got(accounts);
  const isTheirs = flow === 'daramad' && meant.length > 0 && !slots.has('account') && (isMineAlone || !got(others));
  const places = isTheirs ? cardsToo : [...cardsToo, ...accounts];
  return withSuch(asked, flow, narrowest([...places, ...withinMatter(asked, flow, meant)]));
}

/** "بدون قسط" names something, where "قسطم" alone does not. */
function withoutIn(slots: Slots): readonly string[] {
  const all = slots.in('without').flatMap((mark) => (slots.weekdaysIn(mark).length > 0 ? [] : mark.said));
  // "Without that rent"
  const telling = all.filter((said) => tellingWords(said).length > 0);
  return telling.length > 0 ? telling : all;
}

/** Of "rent and loans" both. */
function leftOutBy(asked: Asked, said: string, flow: Flow): readonly Picked[] {
  const { slots } = asked;
  // "بدون کارت امیر", "به جز خرجای امیر": what he paid, and no present for him.
  const words = tellingWords(said.replace(/['’]s?$/u, '')).map(({ word }) => word);
  const bare = words.join(' ');
  const isPayer = /(?<!\p{L})(?:کارت|حساب|card|account|بطاق|كرت)/iu.test(said) || slots.isMember(bare);
  const account = isPayer ? accountCalled(asked, { slot: 'account', said: bare }) : undefined;
  if (account) return [account];
  const things = slots.in('what').flatMap((mark) => mark.said.split(' '));
  // "المدرسة بدون الباص" is without the bus to school.
  const within = (one: string) => {
    const both = things.flatMap((thing) => [`${one} ${thing}`, `${thing} ${one}`]);
    return one.includes(' ') && slots.titles(one).length > 0
      ? one
      : (both.find((said) => slots.titles(said).length > 0) ?? one);
  };
  const pick = (one: string) => pickOf(asked, within(one), flow, wasPaid(asked, flow));
  const each = said.split(joining).map(pick);
  return (each.includes(undefined) ? [pick(said)] : each).flatMap((one) => one ?? []);
}

/** "How much since we got back from Pune?" speaks of no income. */
function flowIn({ form, slots, text }: Asked): Flow {
  const company = slots.marks.filter(({ slot }) => slot === 'to');
  return flowAsked({ form, text: unmarked(text, company) });
}

export const ofPaying =
  /(?<!\p{L})(?:رفت(?:م|یم|ه)|went|go(?!\p{L})|رح(?:ت|نا)|داد(?:م|یم|ی|ه)|پرداخ|خرید|pa(?:y|id)|b[ou][uy]|دفع|[اإ]?شتر)/iu;
/** "سهم من از اجاره", "خرجی خونه": what is moved between the own accounts, where only that is called so. */
export function movedAs(asked: Asked): Found | undefined {
  const { basis, slots, text } = asked;
  const wordsIn = (flow: Flow) => filedIn(basis, flow).flatMap(({ title }) => wordsOf(title).map(({ word }) => word));
  const paid = new Set([...wordsIn('hazine'), ...wordsIn('daramad')]);
  const others = slots.marks.filter(({ slot }) => /^(?:when|per|account)/.test(slot));
  // "کی واریز کردم" names nothing.
  const rest = unmarked(text, others).replace(/\p{L}+ (?:می\u200c?)?(?:ک[نر]|ش[دهو])\p{L}*|برداشت\p{L}*/gu, ' , ');
  const all = tellingWords(rest).flatMap(({ word }) => {
    if (paid.has(word) || isThingSaid(word) || ofPaying.test(word) || tellsTime(word)) return [];
    const called = filedIn(basis, moving).flatMap(({ title }) =>
      wordsOf(title).at(isLatin(word) ? -1 : 0)?.word === word ? title : [],
    );
    // "چه خرجی داشتیم" is any spending.
    return !namesNothing(word) || called.some((title) => text.includes(title)) ? called : [];
  });
  const whose = slots.in('who', 'who2', 'what').flatMap(({ said }) => slots.memberCalled(said) ?? []);
  const own = all.filter((title) => whose.some((name) => slots.isCalled(title, name)));
  const titles = own.length > 0 ? own : all;
  const found = titles.length > 0 && entriesWith(asked, moving, [ofTitles(joined(basis, titles), titles)]);
  return found ? { ...found, went: basis.t('جابه‌جا شد', 'was moved', 'نُقل') } : undefined;
}

/** The entries of which the question speaks, or what to say instead. */
export function entriesOf(asked: Asked, flow = flowIn(asked)): Found | Answer {
  const moved = /^(?:spent|earned|thing)\./.test(asked.form) ? movedAs(asked) : undefined;
  if (moved) return moved;
  const picks = picksOf(asked, flow);
  // Before anything is said to be written nowhere, it may have gone the other way.
  const brought = (): Found | undefined => {
    const other = flow === 'hazine' ? 'daramad' : 'hazine';
    const turned = picksOf(asked, other);
    // What was paid to Akbar bears his name.
    const isTheirs = ({ titles = [] }: Picked) =>
      asked.slots.all('who').every((who) => titles.some((title) => asked.slots.titles(who).includes(title)));
    if (isAnswer(turned) || turned.some(({ unsaid }) => unsaid)) return;
    // Nor is all that was paid from the till what it took.
    const isOfThing = turned.some(({ kind }) => kind !== 'account') && turned.every(isTheirs);
    if (flow === 'daramad' && !isOfThing) return;
    return entriesWith(asked, other, turned);
  };
  const stranger = withoutIn(asked.slots).find((said) => leftOutBy(asked, said, flow).length === 0);
  if (stranger) return unknown(asked.basis, stranger);
  if (isAnswer(picks)) return brought() ?? picks;
  const found = entriesWith(asked, flow, picks);
  const elsewhere = throughWork(asked, found);
  if (elsewhere) return elsewhere;
  const isToldSo = !asked.form.startsWith('thing') && (speaksOfSpending(asked.text) || ofPaying.test(asked.text));
  // "چند تا بار برد", "روزی چقدر کارتخوان می‌کشیم": what brings money is called so, and paid is only the parking of the load.
  const titles = asked.slots.titles(asked.slots.all('what').join(' '));
  const countOf = (of: Flow) => filedIn(asked.basis, of).filter(({ title }) => titles.includes(title)).length;
  const isOpen = flow === 'hazine' && !isToldSo && !picks.some(({ ids }) => ids);
  const isLikelier = isOpen && countOf('daramad') > countOf('hazine');
  const turned = isLikelier || (found.isOfThing && (!found.last || found.note)) ? brought() : undefined;
  return turned?.last ? turned : found;
}

/** What Elnaz sells comes to the account of her shop, and nothing to her card. */
function throughWork(asked: Asked, found: Found): Found | undefined {
  const { flow, picks, entries, isOpen } = found;
  const isMembers = (name: string) => asked.slots.members.some((one) => asked.slots.isCalled(name, one));
  const own = picks.find(({ kind, name }) => kind === 'account' && isMembers(name));
  if (!own || asked.slots.has('account') || entries.length > 0 || (isOpen && found.last)) return;
  const withOther = (other: Picked) => picks.map((pick) => (pick === own ? other : pick));
  const all = ofWork(asked, flow).map((one) => entriesWith(asked, flow, withOther(one)));
  const [most] = all.toSorted((one, other) => other.rials - one.rials);
  return most?.rials ? { ...most, note: `${noneThen(asked.basis, found).text} ` } : undefined;
}

/** An answer about the entries of which the question speaks. */
export const ofEntries =
  (tell: (asked: Asked, found: Found) => Answer, flow?: Flow): Tell =>
  (asked) => {
    const found = entriesOf(asked, flow);
    return isAnswer(found) ? found : tell(asked, found);
  };

const beforeFeast = 6;
export const isFeast = ({ said }: Mark): boolean => /\bF/.test(plainWords(said));

export function dayNames({ language }: Basis, days: readonly number[]): readonly string[] {
  const format = new Intl.DateTimeFormat(language, { weekday: 'long', timeZone: 'UTC' });
  // The first day of 2000 was a Saturday.
  return days.map((day) => format.format(Date.UTC(2000, 0, 1) + day * dayMs));
}

/** " در روزهای پنجشنبه و جمعه", and of most of the week those that are not meant */
function daysCalled(basis: Basis, days: readonly number[]): string {
  const isMost = days.length > 4;
  const names = dayNames(basis, isMost ? [0, 1, 2, 3, 4, 5, 6].filter((day) => !days.includes(day)) : days);
  const [all, many] = [names, names.map((name) => `${name}s`)].map((some) => joined(basis, some));
  return isMost
    ? basis.t(` بدون روزهای ${all}`, ` without ${many}`, ` دون أيام ${all}`)
    : basis.t(` در روزهای ${all}`, ` on ${many}`, ` في أيام ${all}`);
}

/** A sum of the large ones alone is no sum of all. */
function limitsCalled({ basis: { t, money } }: Asked, least: number, most: number): string {
  const [from, to] = [least, most].map((rials) => money.ofRials(rials));
  const above = least > 0 ? t(` در مبلغ‌های بالای ${from}`, ` in sums above ${from}`, ` في مبالغ فوق ${from}`) : '';
  const below = Number.isFinite(most) ? t(` در مبلغ‌های زیر ${to}`, ` in sums below ${to}`, ` في مبالغ تحت ${to}`) : '';
  return above + below;
}

export function entriesWith(asked: Asked, flow: Flow, picks: readonly Picked[]): Found {
  const { basis, slots } = asked;
  const { t, now, language } = basis;
  const without = withoutIn(slots).flatMap((said) => leftOutBy(asked, said, flow));
  // "باید دور و بر ۱۲ تومن شده باشه" is no limit.
  const isLimited = /\.(?:list|count|largest|smallest|day)$/.test(asked.form);
  // "Over 80 million in any month" is none of a payment.
  const isOfMonths = asked.form.endsWith('.months');
  const least = (!isOfMonths && (slots.limit('least') ?? (isLimited && slots.limit('amount')))) || 0;
  const most = (!isOfMonths && slots.limit('most')) || Number.POSITIVE_INFINITY;
  const repeated = slots.onDays();
  const query: Query = { basis, flow, picks, without, least, most, onDays: repeated?.days };
  const time = repeated ? repeated.period : slots.period();
  // The nuts for Yalda were bought a day before it, and the tickets of the summer's journey in spring.
  const isOfFeast = picks.length > 0 && time?.kind === 'day' && slots.in('when').some(isFeast);
  const isTrip = ({ name, isJourney }: Picked) => isJourney && !slots.isCalled('سفر', name);
  const sooner = time?.kind === 'span' && picks.some(isTrip) ? startOfDay(time.from, -longestJourney) : undefined;
  const [own, all] = [time?.from, sooner].map((from) =>
    from && time ? search(query, { from, to: time.to }).length : 0,
  );
  const isOfTrip = own! > 0 && all! > own!;
  const early = isOfTrip ? longestJourney : beforeFeast;
  const around = (one: Stretch): Stretch =>
    isOfTrip || (isOfFeast && +one.to - +one.from <= dayMs) ? { from: startOfDay(one.from, -early), to: one.to } : one;
  const isLonger = time && (isOfFeast || isOfTrip);
  const said = isLonger ? periodFrom(around(time).from, time.to, now, language) : (termOf(query, slots) ?? time);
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
  const [isSpent, from] = [flow !== 'daramad', t('از', 'from', 'من')];
  return {
    ...{ flow, picks, entries, period, rials: sumOf(entries), isOpen: !said },
    name: [
      things && ` ${isSpent ? t('برای', 'on', 'على') : from} ${things}`,
      places && ` ${isSpent ? from : t('به', 'to', 'إلى')} ${places}`,
      others && t(` بدون ${others}`, ` without ${others}`, ` دون ${others}`),
      repeated && daysCalled(basis, repeated.days),
      limitsCalled(asked, least, most),
    ].join(''),
    went: isSpent ? t('خرج شد', 'was spent', 'صُرف') : t('درآمد بود', 'came in', 'دخل'),
    isOfThing: things !== '',
    isOfMatter: picks.some(({ isMatter }) => isMatter),
    note: picks.map((pick) => noteOf(basis, pick)).join(''),
    within: (other) => search(query, around(other)),
    get last() {
      // The last months mostly tell.
      return search(query, { ...ever(now), from: booksBegin(now) })[0] ?? search(query, ever(now))[0];
    },
  };
}

/** "این ترم" of a class that is paid every three months begins with its last payment, and "ترم پیش" with the one before. */
function termOf(query: Query, slots: Slots): Period | undefined {
  const { now, language } = query.basis;
  const [said] = slots.in('when').map((mark) => plainWords(mark.said));
  const ago = ['this term', 'past term', 'term ago', 'term past', 'term before'].indexOf(said ?? '');
  if (ago < 0 || query.picks.length === 0) return;
  const paid = search(query, { from: startOfDay(now, -500), to: startOfDay(now, 1) });
  const days = paid.map(({ transaction }) => startOfDay(transaction.tarikh!));
  if (days.length < 2) return;
  return periodFrom(days[ago && 1]!, ago ? days[0]! : startOfDay(now, 1), now, language);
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
  const order = new URLSearchParams({ flow: { hazine: 'expense', daramad: 'income' }[flow] ?? 'transfer' });
  if (entries.length <= mostLinked) for (const { transaction } of entries) order.append('related', transaction.id);
  if (+from > 0) {
    order.set('from', from.toISOString());
    order.set('to', new Date(+to - 1).toISOString());
  }
  return { title: t('دیدن تراکنش‌ها', 'See the transactions', 'عرض المعاملات'), route: `/app/transactions?${order}` };
}

export const titleOf = ({ t, categories }: Basis, { description, categoryId }: Transaction): string =>
  description || categories.get(categoryId ?? '')?.name || t('بی‌نام', 'Unnamed', 'بلا اسم');

export const rowOf = ({ transaction, rials }: Entry): Row => ({
  ...{ kind: 'transaction', id: transaction.id, name: transaction.description ?? '', rials },
  day: transaction.tarikh!,
});

/** What a part of them came to: of a category, a person or a month. */
export interface Part {
  readonly name: string;
  readonly rials: number;
}
export const rowOfSum = ({ name, rials }: Part): Row => ({ kind: 'category', id: name, name, rials });
export const sumsListed = ({ money }: Basis, parts: readonly Part[]): string =>
  listed(parts.map(({ name, rials }) => `${name}: ${money.ofRials(rials)}`));

export const lineOf = (basis: Basis, { transaction, rials }: Entry): string =>
  [titleOf(basis, transaction), basis.money.ofRials(rials), dayOf(basis, transaction.tarikh!)].join(
    basis.t('، ', ', ', '، '),
  );

/** What is told of some of them, with what it claims and the way to see them. */
export function toldOf(basis: Basis, found: Found, text: string, entries = found.entries, facts: Facts = {}): Answer {
  const day = entries[0] && { day: entries[0].transaction.tarikh! };
  const counted = { rials: sumOf(entries), count: entries.length, rows: entries.map(rowOf), ...day };
  const links = [linkTo(basis, found.flow, { ...found, entries })];
  return { text: found.note + text, facts: { ...counted, ...facts }, links };
}

/** "None in that time", and when it was the last time; where no time was said, also what it came to this year. */
export function noneThen(basis: Basis, { picks, went, period, name, note, last, isOpen, within }: Found): Answer {
  const { t, money, now } = basis;
  const then = period.name;
  const none = t(`${then}${name} چیزی ثبت نشده.`, `${then}: nothing ${went}${name}.`, `${then}: لا شيء مسجل${name}.`);
  // What was last repaired tells nothing of a steam cleaner that only may be filed there.
  if (isOpen && picks.some(({ unsaid, titles }) => unsaid && !titles))
    return { text: note.trim(), facts: { rials: 0, count: 0 } };
  // What came last tells nothing of a time to come.
  if (!last || +period.from > now) return { text: note + none, facts: { rials: 0, count: 0 } };
  const [sum, day] = [money.ofRials(last.rials), dayOf(basis, last.transaction.tarikh!)];
  const ofYear = isOpen && name ? sumOf(within({ from: startOfDay(now, -365), to: startOfDay(now, 1) })) : 0;
  const year = money.ofRials(ofYear);
  const more =
    ofYear > last.rials
      ? t(` در یک سال گذشته روی هم ${year}.`, ` In the last year ${year} in all.`, ` في السنة الأخيرة المجموع ${year}.`)
      : '';
  // Who names no time wants to hear what it cost, and not that it was nothing this month.
  const isOfAnyTime = isOpen && name !== '';
  const latest = isOfAnyTime
    ? t(
        `آخرین بار ${day} ${sum}${name} ${went}.`,
        `${sum} ${went}${name} the last time, on ${day}.`,
        `آخر مرة في ${day} ${went} ${sum}${name}.`,
      )
    : `${none} ${t(`آخرین بار ${day} بود: ${sum}.`, `The last was on ${day}: ${sum}.`, `آخر مرة في ${day}: ${sum}.`)}`;
  const facts = { count: 0, day: last.transaction.tarikh! };
  const told = isOfAnyTime ? { ...facts, rials: last.rials, rows: [rowOf(last)] } : { ...facts, rials: 0 };
  return { text: `${note}${latest}${more}`, facts: told };
}
