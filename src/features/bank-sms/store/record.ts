// Turns messages into transactions, at a person's word.
import { typeOfAccount } from '#core/model/account-type.ts';
import { ExplainedError } from '#core/model/explained-error.ts';
import { newId } from '#core/model/ids.ts';
import type { Texts } from '#core/model/language.ts';
import { isHomeCurrency } from '#core/model/money.ts';
import type { HesabBanki } from '#core/model/records/hesab-banki.ts';
import type { Transaction } from '#core/model/records/transaction.ts';
import { toldTransfer } from '#core/model/statement/joined.ts';
import { isForeign } from '#core/model/statement/told-money.ts';
import { type CurrencyScale, currencyRatesProvider, currencyScaleProvider } from '#core/money/index.ts';
import { appStore } from '#core/state/app-store.ts';
import { textsProvider, tr } from '#core/state/language.ts';
import { collections } from '#core/storage/index.ts';
import { adjustBalance, bankAccountsByIdProvider, openingBalance } from '#features/accounts/index.ts';
import { categoriesProvider } from '#features/categories/index.ts';
import {
  type askOnceForEachTitle,
  checkedTransaction,
  chooseSmsCategory,
  type SmsCategory,
  type TransactionPrefill,
} from '#features/transactions/index.ts';
import type { BankMessage, TransferPair } from '../logic/message.ts';
import { isCashDrawn } from '../logic/reading/says.ts';
import type { StatedBalance } from '../logic/review.ts';
import { movementOf } from '../logic/statements.ts';
import { billIn, titleOfMessage } from '../logic/title.ts';
import {
  isHeldBack,
  moneyOfMessage,
  smsTag,
  transactionOfMessage,
  transactionOfTransfer,
} from '../logic/transactions.ts';
import { changeTransactions } from './change-transactions.ts';
import { ownRecordOf } from './inbox.ts';
import { forgetRecorded, markRecorded, recordedKeysProvider } from './marks.ts';
import { reportBalances } from './reported-balances.ts';

class CurrencyNotReadyError extends ExplainedError {
  explain(t: Texts) {
    return t(
      'ارز پیش‌فرض هنوز آماده نیست. چند لحظه صبر کنید تا داده‌ها همگام شوند و دوباره تلاش کنید.',
      'The default currency isn’t ready yet. Wait a moment for your data to sync, then try again.',
      'العملة الافتراضية ليست جاهزة بعد. انتظر لحظات حتى تتزامن بياناتك ثم حاول مرة أخرى.',
    );
  }
}

/** @throws CurrencyNotReadyError before anything is written */
function scaleOrThrow(): CurrencyScale {
  const scale = appStore().get(currencyScaleProvider);
  if (!scale) throw new CurrencyNotReadyError();
  return scale;
}

export const categoryOfMessage = (
  { body, direction, accountId, receivedAt }: BankMessage,
  ask?: ReturnType<typeof askOnceForEachTitle>,
): Promise<SmsCategory> =>
  chooseSmsCategory(
    {
      ...{ type: direction, accountId, at: new Date(receivedAt), text: body },
      title: billIn(body) ?? titleOfMessage(body, direction, tr),
    },
    appStore().get(categoriesProvider),
    ask,
  );

// Who keeps dollars in a box has one purse all the same.
const purses = () =>
  (appStore().get(collections['hesab-banki'].listProvider) ?? []).filter(
    (account) => typeOfAccount(account) === 'cash' && !isForeign(account),
  );

/** Who has several purses says once where the cash of an account goes. */
export function purseFor(accountId: string): HesabBanki | undefined {
  const [only, other] = purses();
  if (!other) return only;
  const into = new Map(purses().map((purse) => [purse.id, purse]));
  const last = appStore()
    .get(collections.transaction.listProvider)
    ?.find(
      ({ hesabBankiId, hesabBankiMaghsadId }) => hesabBankiId === accountId && into.has(hesabBankiMaghsadId ?? ''),
    );
  return into.get(last?.hesabBankiMaghsadId ?? '');
}

const transferCategoryId = () =>
  appStore()
    .get(categoriesProvider)
    .find(({ type }) => type === 'enteghal')?.id ?? null;

/** Cash that was drawn is in the purse, and not spent yet. */
export function asDrawn(told: Transaction, { says, accountId }: BankMessage): Transaction {
  const purse = says === 'cash' ? purseFor(accountId) : undefined;
  if (!purse) return told;
  const moved = { transactionType: 'enteghal', hesabBankiMaghsadId: purse.id, categoryId: transferCategoryId() };
  return { ...told, ...moved, includeInReport: false };
}

/** What the form of a new transaction begins with. Without a category it proposes one itself. */
export function prefillOf(message: BankMessage, category?: Partial<SmsCategory>): TransactionPrefill {
  const { mablagh, currencyId } = moneyOfMessage(message, appStore().get(currencyScaleProvider) ?? {});
  const isDrawn = purses().length > 0 && isCashDrawn(message.body, message.direction);
  return {
    type: isDrawn ? 'enteghal' : message.direction,
    destinationAccountId: isDrawn ? purseFor(message.accountId)?.id : undefined,
    amountText: mablagh,
    currencyId,
    categoryId: category?.categoryId,
    categoryGuessed: true,
    date: new Date(message.receivedAt),
    accountId: message.accountId,
    title: titleOfMessage(message.body, message.direction, tr),
    tags: [smsTag],
    source: 'sms',
    bankLines: freeLinesOf([message]),
    includeInReport: !isDrawn && !isHeldBack(message),
  };
}

/** One that stands in a transaction already is recorded once more, for something else. */
function freeLinesOf(messages: readonly BankMessage[]): readonly string[] | null {
  const ids = messages.flatMap(({ lineId }) => lineId ?? []);
  const all = appStore().get(collections.transaction.listProvider) ?? [];
  const isTaken = all.some(({ bankLines }) => bankLines?.some((id) => ids.includes(id)));
  return ids.length === 0 || isTaken ? null : ids;
}

/** For a pair that the person records in the form. */
export const prefillOfTransfer = ({ withdrawal, deposit }: TransferPair): TransactionPrefill => ({
  ...prefillOf(withdrawal),
  bankLines: freeLinesOf([withdrawal, deposit]),
  type: 'enteghal',
  destinationAccountId: deposit.accountId,
});

/** They stand among the transactions now, by whatever way they got there. A text that is pasted again is known by its mark. */
export function messagesRecorded(messages: readonly BankMessage[]) {
  reportBalances(messages);
  markRecorded(messages.map(({ key }) => key));
}

/** All of them, or none. */
export async function recordMessages(
  messages: readonly BankMessage[],
  categoryOf: (message: BankMessage) => string | null,
) {
  const facts = { scale: scaleOrThrow(), source: 'import', t: appStore().get(textsProvider) } as const;
  const transactions = messages.map((message) => {
    const told = transactionOfMessage(message, { ...facts, id: newId(), categoryId: categoryOf(message) });
    return checkedTransaction(asDrawn(told, message));
  });
  await collections.transaction.create(...transactions);
  messagesRecorded(messages);
}

/** By account, what a list of messages says and the person agreed to. */
type Balances = ReadonlyMap<string, StatedBalance>;

/** What the accounts held before the first message. */
export async function setOpeningBalances(balances: Balances) {
  const accounts = collections['hesab-banki'];
  const rates = appStore().get(currencyRatesProvider);
  for (const [accountId, { amount, currencyId, at }] of balances) {
    const account = await accounts.find(accountId);
    const opening = openingBalance(currencyId, amount, new Date(at).toISOString(), rates);
    if (account) await accounts.save({ ...account, ...opening });
  }
}

/** @param opId the same for every attempt */
export const setLatestBalance = (opId: string, accountId: string, { amount, currencyId, at }: StatedBalance) =>
  adjustBalance({
    opId,
    accountId,
    rials: appStore().get(currencyRatesProvider).inRials(amount, currencyId) ?? 0,
    own: isHomeCurrency(currencyId) ? undefined : amount,
    asOf: new Date(at),
  });

/** Completes with how many accounts have the balance of their latest message now; where that failed they are missing. */
export async function setLatestBalances(balances: Balances): Promise<number> {
  let count = 0;
  for (const [accountId, balance] of balances) {
    const { ok } = await setLatestBalance(newId(), accountId, balance);
    if (ok) count++;
  }
  return count;
}

/** Records both sides as one transfer. Completes with the way back. */
export async function recordTransfer(pair: TransferPair): Promise<{ undo(): Promise<void> }> {
  const store = appStore();
  const legs = [pair.withdrawal, pair.deposit];
  const made = transactionOfTransfer(pair, {
    id: newId(),
    scale: scaleOrThrow(),
    source: 'sms',
    t: store.get(textsProvider),
    categoryId: transferCategoryId(),
  });
  const lines = legs.map((message) => ({ ...movementOf(message), accountId: message.accountId }));
  const told = toldTransfer(made, lines, store.get(bankAccountsByIdProvider), store.get(currencyRatesProvider));
  const transfer = checkedTransaction(told);
  // The app may have taken the first message for an expense or an income: that is what becomes the transfer.
  const all = store.get(collections.transaction.listProvider) ?? [];
  const former = legs.flatMap((message) => ownRecordOf(message, all) ?? []);
  await changeTransactions(store, { created: [transfer], removed: former.map(({ id }) => id) });
  const recorded = store.get(recordedKeysProvider);
  const newlyRecorded = legs.map(({ key }) => key).filter((key) => !recorded.has(key));
  messagesRecorded(legs);
  return {
    async undo() {
      const again = former.map((transaction) => ({ ...transaction, id: newId() }));
      await changeTransactions(store, { removed: [transfer.id], created: again });
      forgetRecorded(newlyRecorded);
    },
  };
}
