// The household's transactions beside the statements of its banks, as this phone knows them.
import { isUnfiled } from '#core/model/advice/meaning.ts';
import { dayMs } from '#core/model/day-number.ts';
import { idBeside } from '#core/model/ids.ts';
import { entriesBetween } from '#core/model/newest-first.ts';
import type { Transaction } from '#core/model/records/transaction.ts';
import { recordsItself } from '#core/model/recurring.ts';
import { type Ledger, ledgerOf } from '#core/model/statement/ledger.ts';
import type { Due, Line } from '#core/model/statement/line.ts';
import type { Statement } from '#core/model/statement/statement.ts';
import { isToldByBank } from '#core/model/told-by-bank.ts';
import { currencyRatesProvider } from '#core/money/index.ts';
import { now } from '#core/platform/phone.ts';
import type { AppStore } from '#core/state/app-store.ts';
import { smsTransferWindowProvider } from '#core/state/choices.ts';
import { type Codec, prefAtom } from '#core/state/preferences.ts';
import { collections, queueProvider } from '#core/storage/index.ts';
import { bankAccountsByIdProvider } from '#features/accounts/index.ts';
import { categoriesByIdProvider } from '#features/categories/index.ts';
import { isUnclaimedProvider } from '#features/transactions/index.ts';
import { awaitedTransactions } from '../logic/awaited-transactions.ts';
import { type BankMessage, lineOfGap } from '../logic/message.ts';
import { readStatements } from '../logic/statements.ts';
import { smsTag } from '../logic/transactions.ts';
import { bankMessagesProvider, statementsProvider } from './inbox.ts';
import { separatePairsProvider } from './marks.ts';

/**
 * A text that is missing, no number or 0 reads as undefined, never as NaN, which would spoil every
 * comparison of times.
 */
const moment: Codec<number> = {
  read: (store, key) => Number.parseInt(store.getString(key) ?? '', 10) || undefined,
  write: (store, key, value) => store.setString(key, String(value)),
};
/** When the statements began to count, in epoch milliseconds: what came before was recorded in another way. 0: not yet. */
export const statementsSinceProvider = prefAtom('sms.statementsSince', moment, 0);

/** So far back something may still change. */
const reach = 35 * dayMs;
/**
 * A transaction may be dated some days off its line, so those on both sides of the lines are
 * looked at too.
 */
const mostLate = 15 * dayMs;

/** What only two balances tell of needs both messages: else the first one’s money would seem to lie between them. */
function linesSince(lines: readonly Line[], from: number): readonly Line[] {
  // Counts on lines that run from the oldest to the newest: everything from the first match on is
  // kept.
  const first = lines.findIndex(({ at }) => at >= from);
  if (first < 0) return [];
  // With lines of days 1, 3 and 5 and a start at day 2, the first match is day 3; if that one has
  // no message, day 1 is kept too. At index 0 there is nothing before it, and a slice from -1
  // would leave only the last line.
  return lines.slice(first > 0 && !lines[first]!.message ? first - 1 : first);
}

/** What each of them settles, by its id. */
function duesIn(store: AppStore): (transaction: Transaction) => Due | undefined {
  // A later entry replaces an earlier one of the same id, so an instalment wins over a cheque or
  // an invoice.
  const dues = new Map<string, Due>();
  const add = (id: string | null, due: Due) => id && dues.set(id, due);
  // A cheque that names no transaction is looked up under the id derived from its own.
  for (const { id, transactionId } of store.get(collections.chek.listProvider) ?? [])
    add(transactionId ?? idBeside(id, 1), 'cheque');
  for (const { transactionId } of store.get(collections['talab-pardakht'].listProvider) ?? [])
    add(transactionId, 'cheque');
  for (const { id } of store.get(collections['daraei-foroush'].listProvider) ?? []) add(idBeside(id, 1), 'invoice');
  for (const { items } of store.get(collections.aghsat.listProvider) ?? []) {
    for (const { transactions } of items)
      for (const { transactionId } of transactions) add(transactionId, 'instalment');
  }
  // The recurring rule is named only where none of the records above claims the transaction.
  return ({ id, recurringTransactionId }) => dues.get(id) ?? (recurringTransactionId ? 'rule' : undefined);
}

/** Pairs of messages, by the lines that they are. */
function pairsKeptApart(store: AppStore): ReadonlySet<string> {
  // The marks keep pairs by message keys, while the ledger compares lines, so each half is
  // translated here.
  const lineOf = new Map(store.get(bankMessagesProvider)?.map(({ key, lineId }) => [key, lineId]));
  const pairs = [...store.get(separatePairsProvider)].map((pair) => {
    // The first part is passed over. From "x|7|12|9|30" come the message keys "7|12" and "9|30".
    const [, account, message, otherAccount, otherMessage] = pair.split('|');
    const [line, other] = [
      [account, message],
      [otherAccount, otherMessage],
    ].map(([of, id = '']) => lineOf.get(`${of}|${id}`) ?? lineOfGap(id));
    // The order of the two halves stays that of the pair.
    return `${line}|${other}`;
  });
  return new Set(pairs);
}

/**
 * Undefined until everything is here that decides over a transaction.
 * @param since lines before it are only compared
 */
function ledgerBetween(
  store: AppStore,
  statements: Iterable<readonly [accountId: string, statement: Statement]>,
  from: number,
  since: number,
): Ledger | undefined {
  // Without the list or the check for claims, a recorded line could pass for an open one, so there
  // is no ledger rather than a wrong one.
  const all = store.get(collections.transaction.listProvider);
  const isUnclaimed = store.get(isUnclaimedProvider);
  if (!all || !isUnclaimed) return;
  const categories = store.get(categoriesByIdProvider);
  const rules = new Map(store.get(collections['recurring-transaction'].listProvider)?.map((rule) => [rule.id, rule]));
  // False as well when the rule is gone or the rules are not read yet.
  const isForeseen = ({ recurringTransactionId }: Transaction) => {
    const rule = rules.get(recurringTransactionId ?? '');
    return rule !== undefined && recordsItself(rule);
  };
  // They stand in no list yet; put beside the others, they let a line find its payment instead of
  // seeming unrecorded.
  const awaited = awaitedOf(store, all);
  const lines = [...statements].flatMap(([, statement]) => linesSince(statement.lines, from));
  // A line may span a time that starts before the window, so transactions are fetched from the
  // earliest start. Without lines it is the window's own start.
  const begin = Math.min(from, ...lines.map((line) => line.from));
  return ledgerOf({
    now: now(),
    transactions: [...entriesBetween(all, begin - mostLate, now() + mostLate), ...awaited],
    lines,
    told: new Map([...statements].flatMap(([id, { told }]) => (told && told.at >= since ? [[id, told]] : []))),
    since,
    accounts: store.get(bankAccountsByIdProvider),
    rates: store.get(currencyRatesProvider),
    minutes: store.get(smsTransferWindowProvider),
    apart: pairsKeptApart(store),
    // Source and tag together decide: an 'sms' transaction that carries the tag is not a gap.
    isGap: ({ source, tags }) => source === 'sms' && !tags.includes(smsTag),
    // All three must hold; one receipt or one claim is enough to make it touched.
    isUntouched: (one) => isToldByBank(one) && one.rasidCount === 0 && isUnclaimed(one),
    dueOf: duesIn(store),
    isForeseen,
    // Compares the objects themselves, so it holds only for those put among the transactions
    // above, not for copies.
    isAwaited: (one) => awaited.includes(one),
    isFiled: (categoryId) => !isUnfiled(categoryId, categories),
  });
}

/** Payments of installments that the server has yet to record. */
function awaitedOf(store: AppStore, all: readonly Transaction[]): readonly Transaction[] {
  // A payment drops out of the awaited ones once the list shows its id, else it would count twice.
  const known = new Set(all.map(({ id }) => id));
  // The queued payload tells which account a payment is for; where several entries share an id,
  // the last one counts.
  const queued = new Map(store.get(queueProvider)?.map(({ entityId, payload }) => [entityId, payload]));
  return awaitedTransactions(
    store.get(collections.aghsat.listProvider) ?? [],
    (id) => known.has(id),
    (id) => queued.get(id)?.hesabBankiId,
  );
}

/**
 * Undefined until the statements are read and their counting has begun. Lines go back 35 days, but
 * those that count start at least a day later: if counting began 100 days ago, they start 34 days
 * back; if 10 days ago, they start there. The oldest day thus serves only for comparison.
 */
export function ledgerNow(store: AppStore): Ledger | undefined {
  const statements = store.get(statementsProvider);
  const since = store.get(statementsSinceProvider);
  const from = now() - reach;
  return statements && since ? ledgerBetween(store, statements, from, Math.max(since, from + dayMs)) : undefined;
}

/** The keys of those of which a transaction tells already. */
export function coveredKeys(store: AppStore, messages: readonly BankMessage[]): ReadonlySet<string> {
  // For no messages this is Infinity, so the length is checked before a ledger is made. With
  // Infinity as the other bound, no line counts as new and no told balance is passed on: the
  // ledger only compares.
  const from = Math.min(...messages.map(({ receivedAt }) => receivedAt));
  const ledger =
    messages.length > 0 && ledgerBetween(store, readStatements(messages).statements, from, Number.POSITIVE_INFINITY);
  // Without a ledger nothing is covered, and the history then offers messages that a transaction
  // may tell of already.
  const told = ledger ? ledger.books.lines.filter(({ id }) => ledger.holders.has(id)) : [];
  // A line that only two balances tell of has no message and adds nothing.
  return new Set(told.flatMap(({ message }) => message?.id ?? []));
}
