// What the bank told and nobody wrote down becomes a transaction of its own.
import { countedIn } from '#core/model/account-balance.ts';
import { idFromName, newId } from '#core/model/ids.ts';
import { docOf } from '#core/model/json.ts';
import { defaultCategoryFor } from '#core/model/misc-category.ts';
import { Transaction } from '#core/model/records/transaction.ts';
import type { BookedLine } from '#core/model/statement/books.ts';
import type { Ledger } from '#core/model/statement/ledger.ts';
import { isForeign, withTold } from '#core/model/statement/told-money.ts';
import { currencyRatesProvider, currencyScaleProvider } from '#core/money/index.ts';
import type { AppStore } from '#core/state/app-store.ts';
import { textsProvider, tr } from '#core/state/language.ts';
import { json, prefAtom } from '#core/state/preferences.ts';
import { bankAccountsByIdProvider } from '#features/accounts/index.ts';
import { categoriesProvider } from '#features/categories/index.ts';
import { checkedTransaction } from '#features/transactions/index.ts';
import type { BankMessage } from '../logic/message.ts';
import { transactionOfMessage } from '../logic/transactions.ts';
import { changeTransactions } from './change-transactions.ts';
import { bankMessagesProvider } from './inbox.ts';
import { recordedKeysProvider } from './marks.ts';
import { asDrawn, categoryOfMessage } from './record.ts';

const lineIds = '5b0f7a52-6c1e-4f0e-9d57-2f4f6f1f8a3c';
/** The same on each phone to which the bank writes, and whenever it is tried again. */
export const idOfLine = (line: string): Promise<string> => idFromName(lineIds, line);

/** As its message tells, or as much as the balances before and after it; undefined while a category or the currency is missing. */
export async function transactionOfLine(
  store: AppStore,
  line: BookedLine,
  message: BankMessage | undefined,
  id: string,
) {
  const scale = store.get(currencyScaleProvider);
  const account = store.get(bankAccountsByIdProvider).get(line.accountId);
  const type = line.amount < 0 ? 'hazine' : 'daramad';
  const known = message && (await categoryOfMessage(message));
  const categoryId = known?.categoryId ?? defaultCategoryFor(store.get(categoriesProvider), type)?.id;
  if (!scale || !account || !categoryId) return;
  const told = message
    ? transactionOfMessage(message, { id, categoryId, scale, source: 'sms', t: store.get(textsProvider) })
    : Transaction.read({
        ...{ id, categoryId, transactionType: type, hesabBankiId: line.accountId, source: 'sms' },
        currencyId: isForeign(account) ? countedIn(account) : scale.currencyId,
        description: tr('پیامکش نرسید', 'No message arrived', 'لم تصل رسالتها'),
      });
  const exact = withTold(told, account, Math.abs(line.amount), store.get(currencyRatesProvider));
  const moved = message ? asDrawn(exact, message) : exact;
  return checkedTransaction({ ...moved, tarikh: new Date(line.at).toISOString(), bankLines: [line.id] });
}

const mostKept = 300;
/** Lines that got their names from what somebody wrote down. When that is deleted, the bank's money has moved all the same. */
const namedProvider = prefAtom<Readonly<Record<string, true>>>(
  'sms.namedLines',
  json(
    (value) => Object.fromEntries(Object.keys(docOf(value)).map((line) => [line, true as const])),
    (lines) => Object.fromEntries(Object.entries(lines).slice(-mostKept)),
  ),
  {},
);

/**
 * Fresh messages are recorded as they come, and others wait for the person. This is about the rest: what a gap between two
 * balances shows, once the message behind it is recorded; what is left of a line of which somebody took a part; and what lost
 * the entry that had named it.
 */
export async function bookOpenLines(store: AppStore, { open, freed, holders, books }: Ledger): Promise<void> {
  const [named, recorded] = [store.get(namedProvider), store.get(recordedKeysProvider)];
  const messages = new Map(store.get(bankMessagesProvider)?.map((message) => [message.lineId, message]));
  const isShown = (gap: BookedLine) => {
    const next = books.lines.find(
      ({ accountId, message, at }) => message && accountId === gap.accountId && at >= gap.at,
    );
    return next !== undefined && holders.has(next.id);
  };
  const booked: Transaction[] = [];
  const returned: Transaction[] = [];
  for (const line of open) {
    const hasLostName = line.id in named || freed.has(line.id);
    if (!hasLostName && !line.id.endsWith('|rest') && (line.message || !isShown(line))) continue;
    const message = messages.get(line.id.replace(/\|rest$/, ''));
    // Who took a payment back is asked anew what the message was.
    if (message && !recorded.has(message.key)) continue;
    const made = await transactionOfLine(store, line, message, hasLostName ? newId() : await idOfLine(line.id));
    if (made) (hasLostName ? returned : booked).push(made);
  }
  await changeTransactions(store, { created: returned, createdUnlessKnown: booked });
  const now = books.lines.filter(({ entryIds }) => entryIds.length > 0).map(({ id }) => id);
  if (now.join() !== Object.keys(named).join())
    store.set(namedProvider, Object.fromEntries(now.map((id) => [id, true as const])));
}
