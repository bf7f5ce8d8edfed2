// The household's transactions once the statements of its accounts are known: each line of the bank stands in one of them, and
// what the bank does not know of counts in nothing.
import { countedIn } from '../account-balance.ts';
import { dayMs } from '../day-number.ts';
import { equal } from '../equal.ts';
import { type CurrencyRates, readAmount } from '../money.ts';
import type { HesabBanki } from '../records/hesab-banki.ts';
import type { Transaction } from '../records/transaction.ts';
import { asWritten, isJoined } from './as-written.ts';
import { type BookedLine, type SettledBooks, settle } from './books.ts';
import { joinedWith, sharesOf } from './joined.ts';
import { type Due, type Entry, type Line, sideKey } from './line.ts';
import { type OwnRecord, ownRecords } from './own-records.ts';
import type { ToldBalance } from './statement.ts';
import { sumOn } from './sum-on.ts';
import { isForeign, withTold } from './told-money.ts';

export interface LedgerBasis {
  readonly now: number;
  /** Of the last weeks. */
  readonly transactions: readonly Transaction[];
  /** Of the accounts whose banks write to this phone. */
  readonly lines: readonly Line[];
  readonly told: ReadonlyMap<string, ToldBalance>;
  /** Lines before it were recorded in another way, and stay as they are. */
  readonly since: number;
  readonly accounts: ReadonlyMap<string, HesabBanki>;
  readonly rates: CurrencyRates;
  /** Within so many minutes a withdrawal and a like deposit are a transfer. */
  readonly minutes: number;
  /** Pairs of lines that are no transfer, as "line|line". */
  readonly apart: ReadonlySet<string>;
  /** Only balances told of it, and no message. */
  readonly isGap: (transaction: Transaction) => boolean;
  /** Nobody has done anything with it since the app recorded it from a message. */
  readonly isUntouched: (transaction: Transaction) => boolean;
  /** What it settles, where its sum and its day are only planned. */
  readonly dueOf: (transaction: Transaction) => Due | undefined;
  readonly isForeseen: (transaction: Transaction) => boolean;
  /** The server has yet to make it. */
  readonly isAwaited: (transaction: Transaction) => boolean;
  /** It stands in a category that says what it was. */
  readonly isFiled: (categoryId: string | null) => boolean;
}

/** An entry that tells of money which the app had recorded from a message: that record goes. */
export interface Union {
  readonly written: Transaction;
  readonly joined: Transaction;
  readonly replaced: readonly Transaction[];
}

export interface Ledger {
  /** Those that change, and the ids of those that go. */
  readonly saved: readonly Transaction[];
  readonly removed: readonly string[];
  readonly unions: readonly Union[];
  /** Lines that stand in no transaction. */
  readonly open: readonly BookedLine[];
  /** Those of them that stood in one until now. */
  readonly freed: ReadonlySet<string>;
  /** By the id of the line, the transaction in which it stands. */
  readonly holders: ReadonlyMap<string, string>;
  readonly books: SettledBooks;
}

/** How long before it was told something may have been written down. */
const earliest = 13 * dayMs;

export function ledgerOf(basis: LedgerBasis): Ledger {
  const { told, since, accounts, rates, minutes, now, isUntouched, isFiled } = basis;
  /** When the statement of each account begins. */
  const begins = new Map<string, number>();
  for (const { accountId, from } of basis.lines) begins.set(accountId, Math.min(from, begins.get(accountId) ?? from));
  const from = Math.min(now, ...begins.values()) - earliest;
  const near = basis.transactions.filter(({ tarikh }) => tarikh && Date.parse(tarikh) >= from);

  // What was recorded of a line itself, and not by somebody who wrote down the same. Another phone takes care of its accounts.
  const isTold = (one: Transaction) => Boolean(one.bankLines?.length);
  const isElsewhere = ({ hesabBankiId }: Transaction) => !begins.has(hesabBankiId ?? '');
  const [elsewhere, here] = [true, false].map((is) => near.filter((one) => isTold(one) && isElsewhere(one) === is));
  const own = here!.filter((one) => !isJoined(one));
  const records = ownRecords(
    basis.lines,
    own.flatMap((one) => ownRecordOf(one, basis)).filter(({ accountId, at }) => at >= (begins.get(accountId) ?? now)),
  );
  const held = [...records.lines, ...elsewhere!.filter(isUntouched).flatMap((one) => lineOf(one, basis))];
  const taken = new Set([...records.ofLine].flatMap(([id, { transaction }]) => (isUntouched(transaction) ? [] : id)));
  const lines = held.flatMap((line): readonly Line[] => {
    const holder = records.ofLine.get(line.id)?.transaction;
    if (!holder) return [line];
    if (taken.has(line.id)) return [line, ...restOf(line, holder, accounts.get(line.accountId), rates)];
    const isNamed = holder.transactionType !== 'enteghal' && isFiled(holder.categoryId);
    return [{ ...line, categoryId: isNamed ? holder.categoryId : null }];
  });
  const read = new Set(lines.map(({ accountId }) => accountId));
  const settled = new Set([...own, ...elsewhere!].map(({ id }) => id));
  const entries = near.filter(({ id }) => !settled.has(id));
  const written = entries.flatMap((one) => entryOf(asWritten(one), read, basis));
  const worthOn = (accountId: string) => worthOfUnit(accounts.get(accountId), rates);
  const books = settle(lines, written, { now, told, minutes, worthOn, taken, ...lastTime(near, basis.apart) });
  const shares = sharesOf(books.lines, written);

  const byId = new Map(books.lines.map((line) => [line.id, line]));
  const holders = new Map([...records.ofLine].map(([line, { transaction }]) => [line, transaction.id]));
  for (const { id, bankLines } of elsewhere!) for (const line of bankLines!) holders.set(line, id);
  const saved: Transaction[] = [];
  const unions: Union[] = [];
  for (const entry of entries) {
    const before = asWritten(entry);
    const accountIds = [before.hesabBankiId, before.hesabBankiMaghsadId].filter((id) => id !== null);
    const sides = accountIds.map((id) => sideKey(entry.id, id));
    const found = sides.flatMap((key) => books.links.get(key) ?? []).map((id) => byId.get(id)!);
    const isSettled = basis.isAwaited(entry) || found.some(({ at }) => at < since);
    if (isSettled) for (const { id } of found) holders.set(id, entry.id);
    if (isSettled) continue;
    if (found.length === 0) {
      const states = sides.flatMap((key) => books.states.get(key) ?? []);
      const at = Date.parse(before.tarikh!);
      const isJudged = [entry.hesabBankiId, entry.hesabBankiMaghsadId].some(
        (id) => at >= (begins.get(id ?? '') ?? now),
      );
      if (states.length > 0 && isJudged && at >= since)
        saved.push(withState(before, states.includes('counts') ? '' : states[0]!));
      continue;
    }
    const replaced = [...new Set(found.flatMap(({ id }) => holderIn(id, records.ofLine, elsewhere!) ?? []))];
    const joined = joinedWith(before, found, basis, { amount: shares.get(entry.id), former: replaced[0] });
    for (const { id } of found) holders.set(id, entry.id);
    saved.push(joined);
    if (replaced.length > 0) unions.push({ written: before, joined, replaced });
  }
  const replaced = new Set(unions.flatMap((union) => union.replaced));
  // Half of what was taken for a transfer turned out to be something else.
  const freed = new Set(
    [...replaced].flatMap(({ id, bankLines }) => bankLines!.filter((line) => holders.get(line) === id)),
  );
  for (const line of freed) holders.delete(line);
  for (const [id, { transaction, amount }] of records.ofLine) {
    const line = byId.get(id);
    const isOne = transaction.bankLines!.length === 1 && !replaced.has(transaction);
    if (!line || !isOne || line.at < since || !isUntouched(transaction)) continue;
    const isSame = line.amount === amount && transaction.bankLines![0] === id;
    const account = accounts.get(line.accountId)!;
    if (!isSame) saved.push(withTold({ ...transaction, bankLines: [id] }, account, Math.abs(line.amount), rates));
  }
  const present = new Map(near.map((one) => [one.id, one]));
  const gone = new Set([...records.unfounded, ...replaced]);
  for (const [line, record] of records.ofLine)
    if (record.isGap && !byId.has(line) && isUntouched(record.transaction)) gone.add(record.transaction);
  return {
    saved: saved.filter((one) => !equal(one, present.get(one.id))),
    removed: [...gone].map(({ id }) => id),
    unions,
    open: books.lines.filter(({ id, at }) => !holders.has(id) && at >= since),
    freed,
    holders,
    books,
  };
}

/** NaN where nobody knows a rate: that equals nothing. */
const worthOfUnit = (account: HesabBanki | undefined, rates: CurrencyRates) =>
  account && isForeign(account) ? (rates.inRials(1, countedIn(account)) ?? Number.NaN) / 100 : 1;

const holderIn = (
  line: string,
  ofLine: ReadonlyMap<string, OwnRecord>,
  elsewhere: readonly Transaction[],
): Transaction | undefined =>
  ofLine.get(line)?.transaction ?? elsewhere.find(({ bankLines }) => bankLines!.includes(line));

function ownRecordOf(transaction: Transaction, { accounts, rates, isGap, isUntouched }: LedgerBasis): OwnRecord[] {
  const account = accounts.get(transaction.hesabBankiId ?? '');
  if (!account) return [];
  const at = Date.parse(transaction.tarikh!);
  const amount = sumOn(account, transaction, rates);
  const is = { isGap: isGap(transaction), isUntouched: isUntouched(transaction) };
  return [{ transaction, accountId: account.id, amount, at, ...is }];
}

/** The message of another phone, as far as its record tells. */
function lineOf(recorded: Transaction, basis: LedgerBasis): Line[] {
  return ownRecordOf(recorded, basis).map(({ accountId, amount, at }) => ({
    ...{ id: recorded.bankLines![0]!, accountId, amount, from: at, at, isProven: false },
    ...{ fee: 0, says: null, message: null },
  }));
}

const withState = (transaction: Transaction, state: string): Transaction =>
  (transaction.bankState ?? '') === state ? transaction : { ...transaction, bankState: state };

/** What is left of a line of which somebody took a part for what it was: half of a bill, for example. */
function restOf(
  line: Line,
  holder: Transaction,
  account: HesabBanki | undefined,
  rates: CurrencyRates,
): readonly Line[] {
  const isAlone = holder.bankLines!.length === 1 && holder.transactionType !== 'enteghal';
  const left = account && isAlone && line.isProven ? line.amount - sumOn(account, holder, rates) : 0;
  const isPart = left * line.amount > 0 && Math.abs(left) < Math.abs(line.amount);
  return isPart ? [{ ...line, id: `${line.id}|rest`, amount: left, fee: 0 }] : [];
}

function entryOf(transaction: Transaction, read: ReadonlySet<string>, basis: LedgerBasis): Entry[] {
  const { id, transactionType, hesabBankiId, hesabBankiMaghsadId, currencyId, mablaghBanki, categoryId } = transaction;
  const counted = { ...transaction, bankState: null };
  const sides = [hesabBankiId, transactionType === 'enteghal' ? hesabBankiMaghsadId : null].flatMap((accountId) => {
    const account = basis.accounts.get(accountId ?? '');
    if (!account || !read.has(account.id)) return [];
    const isOther = isForeign(account) ? currencyId !== countedIn(account) : isForeign({ currencyId });
    const isConverted = isOther && !(readAmount(mablaghBanki) > 0);
    return { accountId: account.id, amount: sumOn(account, counted, basis.rates), isConverted };
  });
  if (sides.every(({ amount }) => amount === 0)) return [];
  return [
    {
      id,
      sides,
      at: Date.parse(transaction.tarikh!),
      isTransfer: transactionType === 'enteghal',
      isForeseen: basis.isForeseen(transaction),
      due: basis.dueOf(transaction),
      categoryId: transactionType !== 'enteghal' && basis.isFiled(categoryId) ? categoryId : null,
    },
  ];
}

/** What stood before, and what a person took apart. */
function lastTime(transactions: readonly Transaction[], pairs: ReadonlySet<string>) {
  const before = new Map<string, string>();
  const apart = new Set(pairs);
  for (const transaction of transactions) {
    const { id, bankLines, notBankLines } = transaction;
    const { hesabBankiId, hesabBankiMaghsadId } = asWritten(transaction);
    const [first, second] = bankLines ?? [];
    if (first) before.set(sideKey(id, hesabBankiId ?? ''), first);
    if (second && hesabBankiMaghsadId) before.set(sideKey(id, hesabBankiMaghsadId), second);
    for (const not of notBankLines ?? []) {
      apart.add(`${id}|${not}`);
      if (first) apart.add(`${first}|${not}`).add(`${not}|${first}`);
    }
  }
  return { before, apart };
}
