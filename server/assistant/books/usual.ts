// How this household usually pays for such a thing, or gets it: where it is filed, from which account, and what it costs.
import { countedIn } from '#core/model/account-balance.ts';
import { guessAccountType, typeOfAccount } from '#core/model/account-type.ts';
import { dayNumber, startOfDay } from '#core/model/day-number.ts';
import {
  emptyEngine,
  type HistoryItem,
  historyItemOf,
  miscIdsOf,
  type SuggestEngine,
} from '#core/model/filing/history.ts';
import { sameTitle } from '#core/model/filing/last-choices.ts';
import { matchNames } from '#core/model/filing/suggest-from-names.ts';
import { normalizedTitle, tokensOf } from '#core/model/filing/tokens.ts';
import { defaultCategoryFor } from '#core/model/misc-category.ts';
import { rialCurrencyId } from '#core/model/money.ts';
import { HesabBanki } from '#core/model/records/hesab-banki.ts';
import { RecurringTransaction } from '#core/model/records/recurring-transaction.ts';
import { booksFor } from '#server/features/advice/advice.ts';
import type { Basis } from '#server/features/plan/basis.ts';
import { transactionsBetween } from '#server/features/transactions/transactions.ts';
import { wordOf } from '../ear/latin.ts';
import type { Asked, SlotName } from '../form.ts';
import { isSum, type Money } from '../slots/money.ts';
import { namesNothing, saysOwnAccount } from '../slots/slots.ts';
import { formsOf } from '../words/endings.ts';
import { isGivenName, isRelative } from '../words/people.ts';
import { spelled, wordsOf } from '../words/spelling.ts';
import type { Flow } from './entries.ts';
import { meantBy } from './things.ts';

type Said = Pick<Asked, 'basis' | 'slots'>;

/** What stands in the books under one title: its words, where it is mostly filed, and from which account it is mostly paid. */
interface Held {
  readonly words: ReadonlySet<string>;
  readonly categoryId: string | undefined;
  readonly accountId: string | undefined;
}

const year = 365;
const engines = new WeakMap<Basis, SuggestEngine>();

/** "مغازه‌مون" is مغازه. */
const rootsOf = (title: string): ReadonlySet<string> =>
  new Set(
    tokensOf(title)
      .filter((word) => !small.test(word))
      .map((word) => formsOf(word).at(-1)!),
  );

const mostly = (ids: readonly string[]): string | undefined =>
  [...Map.groupBy(ids, (id) => id)].sort(([, a], [, b]) => b.length - a.length)[0]?.[0];

const heldIn = (history: readonly HistoryItem[]): readonly Held[] =>
  [...Map.groupBy(history, ({ title }) => title)].map(([title, all]) => ({
    words: rootsOf(title),
    categoryId: mostly(all.flatMap(({ transaction }) => transaction.categoryId ?? [])),
    accountId: mostly(all.flatMap(({ transaction }) => transaction.hesabBankiId ?? [])),
  }));

const bearing = (root: string) => (one: Held) => one.words.has(root);

/**
 * What such things mostly are, the likeliest first, each with how likely that is: a sign tells by how much more often what bears it
 * is so than all else.
 */
function likeliest(
  held: readonly Held[],
  of: 'categoryId' | 'accountId',
  ids: readonly string[],
  signs: readonly ((one: Held) => boolean)[],
): readonly (readonly [id: string, share: number])[] {
  const signed = signs.map((bears) => held.filter(bears));
  const shares = ids.map((id) => {
    const countIn = (some: readonly Held[]) => some.filter((one) => one[of] === id).length;
    const usual = (countIn(held) + 1) / (held.length + ids.length);
    const more = signed.map((some) => (countIn(some) + usual) / (some.length + 1) / usual);
    return [id, more.reduce((share, one) => share * one, usual)] as const;
  });
  return shares.sort(([, a], [, b]) => b - a);
}

function engineOf(basis: Basis): SuggestEngine {
  const { db, owner, now } = basis;
  const known = engines.get(basis);
  if (known) return known;
  const categories = [...basis.categories.values()];
  const engine = {
    ...{ ...emptyEngine, categories, miscIds: miscIdsOf(categories), today: dayNumber(now) },
    history: transactionsBetween(db, owner, startOfDay(now, -year), startOfDay(now, 1)).map(historyItemOf),
  };
  engines.set(basis, engine);
  return engine;
}

export interface Usual {
  readonly categoryId: string | undefined;
  /** From where it was paid last, or into which account it came. */
  readonly accountId: string | undefined;
  /** From where else it may be paid, the likeliest first, with how likely that is. */
  readonly accounts: readonly (readonly [id: string, share: number])[];
  /** What it cost within a year, in rials, the least first. */
  readonly prices: readonly number[];
  /** The earlier ones, the newest first. */
  readonly before: readonly HistoryItem[];
  /** Such things are paid for, or bring money: the books or everybody know that. */
  readonly isKnown: boolean;
  /** The last ones all came to the same account. */
  readonly isSteady: boolean;
}

const fewest = 3;

/** Where the last ones were always paid from the same. */
function accountOfLast(items: readonly HistoryItem[], count: number): string | undefined {
  const last = items.flatMap(({ transaction }) => transaction.hesabBankiId ?? []).slice(0, count);
  return last.length === count && new Set(last).size === 1 ? last[0] : undefined;
}

/** "حقوق امیر" */
const isSomebodys = ({ name }: HesabBanki): boolean =>
  name.split(/['’]s\s|\s/).some((word) => isGivenName(spelled(word)));

/** "Artin" is آرتین. */
export function inPersianName(word: string): string {
  const read = /^[a-z]+$/i.test(word) ? wordOf(word.toLowerCase()) : word.replace(/^ل(?=\p{L}{3})/u, '');
  return isGivenName(spelled(read)) ? read : word;
}

/** Words of a title that name nothing. */
const small = /^(?:از|به|و|to|from|من|إلى|ابو|and|an?|the|new|نو|جدید|جديد[ةه]?)$/iu;

/** Of two accounts the other one may have paid as well. */
const doubtful = 2;
/** Who tells of it mostly paid himself. */
const mostlyOwn = 3;

/** So much likelier than the next one a category has to be. */
const clearly = 1.5;

/** A category is called so, or holds such things for sure. */
const sure = 3;

export function usualOf({ basis, slots }: Said, flow: Flow, title: string, beside = ''): Usual {
  const engine = engineOf(basis);
  const { history, categories, miscIds } = engine;
  const ofFlow = history.filter(({ transaction }) => transaction.transactionType === flow);
  const held = heldIn(ofFlow);
  const same = sameTitle(engine, title, flow);
  // "نون" was written down as "نان سنگک".
  // "کادو تولد دوست هستی" is paid for like other birthday presents.
  const isNobody = (word: string) => !(isGivenName(spelled(word)) || isRelative(spelled(word)) || small.test(word));
  // "Doctor for Artin" is «دکتر آرتین».
  const plain = title
    .replace(/ for (?=\S+$)/u, ' ')
    .split(/['’]s\s|\s/)
    .map(inPersianName);
  // Nor does "two haircuts" tell more than one.
  const bare = plain.filter((word) => isNobody(word) && !isSum(word)).join(' ');
  // Of "مصروف زينب" nothing is called so.
  const isOfThem = bare !== '' && (namesNothing(bare) || slots.titles(bare).length === 0);
  const inBooks = isOfThem ? [] : [title, plain.join(' '), bare || title];
  const titles = new Set(
    inBooks
      .map(slots.titles)
      .find(({ length }) => length > 0)
      ?.map(normalizedTitle),
  );
  // What the car's loan costs is no "خرج ماشین".
  const isOfLoan = (said: string) => /(?:^|\s)(?:قسط|اقساط|وام)(?=\s|$)/u.test(said);
  const isCalled = (item: HistoryItem) => titles.has(item.title) && isOfLoan(item.title) === isOfLoan(title);
  const alike = same.length > 0 ? same : ofFlow.filter(isCalled);
  const filedIn = (items: readonly HistoryItem[], isMisc: boolean) =>
    mostly(items.flatMap(({ transaction: { categoryId: id } }) => (id && miscIds.has(id) === isMisc ? id : [])));
  // "به مامانم" is no "مام", nor أبو حسين water, and "a colander and a whisk" no "cinema and fun".
  // Nor is «به کریم» a cream.
  const people = slots.all('who').flatMap((who) => wordsOf(who).map(({ word }) => word));
  const all = wordsOf(title).map(({ word }) => word);
  const words = all.filter((word) => !(isRelative(word) || small.test(word) || people.includes(word)));
  const namedBy = (some: readonly string[]) => matchNames(categories, { kind: flow, title }, some, meantBy(flow))[0];
  const named = namedBy(words);
  // Who weaves carpets files thread otherwise than everybody.
  const isElsewhere = (word: string) => {
    const own = ofFlow.filter((item) => item.title.split(' ').includes(word));
    return own.length >= fewest && own.every(({ transaction }) => transaction.categoryId !== named?.id);
  };
  const tellers = words.filter((word) => namedBy([word])?.id === named?.id);
  const isSure = named && named.score >= sure && !(tellers.length > 0 && tellers.every(isElsewhere));
  // For whom it was tells nothing of what it is.
  const telling = [...rootsOf(bare)].map(bearing).filter((bears) => held.some(bears));
  const ofType = categories.filter(({ type }) => type === flow).map(({ id }) => id);
  const [first, second] = telling.length > 0 ? likeliest(held, 'categoryId', ofType, telling) : [];
  const categoryId =
    // One loaf that was filed under something else tells nothing.
    filedIn(same, false) ??
    filedIn(same, true) ??
    (isSure ? named.id : undefined) ??
    filedIn(alike, false) ??
    (first && first[1] > clearly * (second?.[1] ?? 0) ? first[0] : undefined) ??
    named?.id ??
    defaultCategoryFor(categories, flow)?.id;
  const isBeside = ({ transaction }: HistoryItem) => transaction.categoryId === categoryId;
  const isTold = categoryId !== undefined && !miscIds.has(categoryId);
  const ofKind = isTold ? ofFlow.filter(isBeside) : [];
  const paid = alike.length > 0 ? alike : isTold ? ofKind : flow === 'daramad' ? ofFlow : [];
  // "گازوییل خاور" is paid from "کارت خاور": that tells as much as some titles.
  const accounts = accountsOf(basis).flatMap(({ id, name }): readonly Held[] =>
    Array(fewest).fill({ words: rootsOf(name), categoryId: undefined, accountId: id }),
  );
  const errands = [...rootsOf(beside)].filter((root) => accounts.some(bearing(root)) && !isGivenName(root));
  const signs = [...new Set([...rootsOf(title), ...errands])].map(bearing);
  const accountIds = accountsOf(basis).map(({ id }) => id);
  return {
    categoryId,
    accountId: accountOfLast(same, 1) ?? accountOfLast(ofKind, fewest),
    accounts: likeliest([...held, ...accounts], 'accountId', accountIds, [
      ...signs,
      (one) => isTold && one.categoryId === categoryId,
    ]),
    prices: paid.flatMap(({ amount }) => (amount > 0 ? amount : [])).sort((a, b) => a - b),
    before: alike,
    isSteady: accountOfLast(alike, fewest) !== undefined,
    isKnown: alike.length > 0 || (named !== undefined && named.score >= sure),
  };
}

const transfers = (basis: Basis): readonly HistoryItem[] =>
  engineOf(basis).history.filter(({ transaction }) => transaction.transactionType === 'enteghal');

/** What was moved between own accounts, in rials, the least first. */
export const movedBefore = (basis: Basis): readonly number[] =>
  transfers(basis)
    .flatMap(({ amount }) => amount)
    .sort((a, b) => a - b);

/** From where money went to this account the last times, where that was always the same. */
export function sourceBefore(basis: Basis, to: string): string | undefined {
  const found = transfers(basis).filter(({ transaction }) => transaction.hesabBankiMaghsadId === to);
  return accountOfLast(found, fewest);
}

/** From 20 on it is rather thousands of tomans than millions: "تاکسی ۹۰"; from 50 on nearly always. */
const [thousands, surelyThousands] = [200_000, 500_000];
const [near, far, farthest] = [3, 8, 12];
/** A coffee for four millions was none, and neither was one for four thousands: whoever says "۴" is asked. */
const mostDoubt = 4;

/** How many times as much or as little as was ever paid; 1 for what is usual. The odd one among many tells nothing. */
function distanceFrom(prices: readonly number[]): (rials: number) => number {
  const odd = Math.floor(prices.length / 20);
  const [least, most] = [prices[odd], prices.at(-1 - odd)];
  return (rials) => (least === undefined ? farthest : Math.max(1, least / rials, rials / most!));
}

export const isUsual = (rials: number, prices: readonly number[]): boolean => distanceFrom(prices)(rials) <= near;

/** All that "۴۲۰" or "۲ تومن" may be, by what such a thing costs; more than one where that does not tell. */
export function sizesOf({ rials, perhaps, isScaled }: Money, prices: readonly number[]): readonly number[] {
  const distance = distanceFrom(prices);
  const [first, second] = perhaps;
  if (first === undefined || second === undefined) {
    const sum = first ?? rials!;
    if (isScaled) return [sum];
    // "اجاره ۲۱۸۰۰" are thousands: as many tomans would pay for nothing.
    return [distance(sum) > far * near && distance(sum * 1000) <= near ? sum * 1000 : sum];
  }
  const doubt = (sum: number) => distance(sum) * (first >= thousands && sum !== first ? far : 1);
  const [best, next] = perhaps.toSorted((a, b) => doubt(a) - doubt(b)) as [number, number];
  // "کرایه ۸۰" is a fare, though rent was paid in millions.
  const most = first >= thousands && best !== first ? near / 2 : mostDoubt;
  if (distance(best) <= most && doubt(next) > near * doubt(best)) return [best];
  // Nobody ever paid 45 millions for fruit.
  const isFar = first >= thousands && distance(second) > near * distance(first);
  return first >= surelyThousands || isFar ? [first] : perhaps;
}

export const rulesOfFlow = ({ recordsOf }: Basis, flow: Flow): readonly RecurringTransaction[] =>
  recordsOf('recurring-transaction', RecurringTransaction).filter(
    ({ active, transactionType }) => active && transactionType === flow,
  );

/** What comes again and again and bears those names: "حقوق نرگس". */
export function rulesCalled({ basis, slots }: Said, flow: Flow): readonly RecurringTransaction[] {
  const rules = rulesOfFlow(basis, flow);
  const called = (...names: readonly SlotName[]) => {
    const ids = new Set(slots.named(slots.all(...names).join(' '), 'rule').map(({ id }) => id));
    return rules.filter(({ id }) => ids.has(id));
  };
  if (!slots.has('what', 'who')) return [];
  const both = called('what', 'who');
  return both.length > 0 ? both : called('what');
}

export const accountsOf = ({ recordsOf }: Basis): readonly HesabBanki[] => recordsOf('hesab-banki', HesabBanki);

/** Accounts that were named, also by what they are: "نقد", "سپرده", and "کارت خودش" beside a person. */
export function accountsCalled({ basis, slots }: Said, said: string): readonly HesabBanki[] {
  const accounts = accountsOf(basis);
  const called = (words: string) => {
    const ids = new Set(slots.named(words, 'account').map(({ id }) => id));
    return accounts.filter(({ id }) => ids.has(id));
  };
  const named = called(said);
  if (named.length > 0) return named;
  const type = guessAccountType(said, false);
  const ofType = type && type !== 'card' ? accounts.filter((account) => typeOfAccount(account) === type) : [];
  return ofType.length > 0 ? ofType : slots.all('who').flatMap(called);
}

/** The same whoever else was named. */
export const accountsNamed = ({ basis, slots }: Said, said: string): readonly HesabBanki[] =>
  accountsCalled({ basis, slots: slots.with([]) }, said);

/**
 * The account that was named beside what was told, if it is one: "my card" is that of who speaks.
 * @param slot "قسط یخچالو امیر داد" went from his
 */
export function accountSaid({ basis, slots }: Said, slot: 'account' | 'who' = 'account'): HesabBanki | undefined {
  const [account, ...others] = slots.in(slot).flatMap(({ said }) => accountsNamed({ basis, slots }, said));
  return others.length === 0 ? account : undefined;
}

/** "با کارت خودش" is that of whoever is named, and else of the only other one who has an account. */
export const isTheirs = (account: string): boolean =>
  /(?:خودش|حسابش|کارتش|حقوقش|حسابه|بطاقته|بطاقتها)$|^(?:his|her)(?:\s|$)/iu.test(account);

interface Likely {
  /** From where this was paid the last time. */
  readonly ofTitle?: string | undefined;
  /** From where else it may be paid. */
  readonly ranks?: Usual['accounts'];
  /** It comes into the same each month. */
  readonly isRegular?: boolean;
  /** Who speaks got it, or paid. */
  readonly isMine?: boolean;
  /** The card showed that account already when it was said. */
  readonly isShown?: boolean;
  /** Whoever is named paid it. */
  readonly isPayer?: boolean;
}

/**
 * From which account it was paid, or into which it came: as it was said, else as the form would propose. Several where nobody
 * knows, and none where the one that was said is not recorded.
 */
export function accountsFor(
  asked: Said,
  flow: Flow,
  rials: number,
  { ofTitle, ranks = [], isRegular = false, isMine = false, isShown = false, isPayer = false }: Likely = {},
): readonly HesabBanki[] {
  const { basis, slots } = asked;
  const accounts = accountsOf(basis);
  const [said] = slots.all('account');
  if (said && !isTheirs(said) && !saysOwnAccount(said)) return accountsCalled(asked, said);
  // "My card" is no name, but mine; where nobody knows whose card is whose it may be each of them.
  const mine = accountSaid(asked);
  const usual = accounts.find(({ id }) => id === ofTitle);
  // "Haircut 900k, to my card", where haircuts come to Elham's: she may have said it on his phone. So may who puts right what is so.
  const others = accounts.filter((one) => isSomebodys(one) && (isShown || (flow === 'daramad' && one === usual)));
  if (mine) return isSomebodys(mine) || mine.name === said ? [mine] : [...others, mine];
  const own = accountsNamed(asked, basis.t('من', 'me', 'أنا'));
  const isOther = slots.in('account').some((mark) => isTheirs(mark.said)) && !slots.has('who');
  const whose = isOther
    ? accounts.filter((one) => isSomebodys(one) && !own.includes(one))
    : slots.all('who').flatMap((who) => accountsNamed(asked, who));
  // "اضافه‌کاری امیر" comes to him.
  const isSaid = flow === 'daramad' || isPayer || slots.in('account').some((mark) => isTheirs(mark.said));
  // Of several that are his, the one from which such things are paid.
  const his = whose.length > 1 ? whose.filter(({ id }) => id === ofTitle) : whose;
  if ((isSaid || whose.length > 1) && his.length === 1) return his;
  const { balances } = booksFor(basis, basis.now);
  // A purse that holds less paid nothing, and whoever types tomans bought for no dollars.
  const canPay = (one: HesabBanki) =>
    countedIn(one) === rialCurrencyId &&
    (flow === 'daramad' || typeOfAccount(one) !== 'cash' || (balances.get(one.id) ?? 0) >= rials);
  const ranked = ranks.flatMap(([id, share]) => {
    const one = accounts.find((account) => account.id === id);
    return one && canPay(one) ? { one, share } : [];
  });
  const near = ranked.filter(({ share }) => share * doubtful > ranked[0]!.share).map(({ one }) => one);
  const likely = usual ? [usual] : near;
  const isOthers = (one: HesabBanki) => isSomebodys(one) && !own.includes(one);
  // Of several that are as likely it is that of who speaks, and "أنا دفعت حق البنزين", which Amir always pays, says so.
  const isOwn =
    !usual &&
    whose.length === 0 &&
    (ranked.some(({ one, share }) => own.includes(one) && share * mostlyOwn > ranked[0]!.share) ||
      (isMine && flow === 'daramad'));
  const isPaidByMe = isMine && (flow === 'hazine' || whose.length === 0) && [...whose, ...likely].some(isOthers);
  if ((isOwn || isPaidByMe) && own.length === 1) return own;
  // "امیر حساب کرد" and "برای امیر خریدم" look alike, the last bonus was his, and this one may be mine.
  const isFor = flow === 'hazine' && whose.length > 0 && !likely.some((one) => whose.includes(one));
  const isHis = flow === 'daramad' && !isRegular && whose.length === 0 && likely.length === 1 && isOthers(likely[0]!);
  const possible = [...new Set([...whose, ...likely, ...(isHis || (isFor && own.length === 1) ? own : [])])];
  return possible.length > 0 ? possible : accounts;
}
