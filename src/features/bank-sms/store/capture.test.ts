/*
 * Plays bank messages into a simulated phone and checks which transactions, balances, questions
 * and notices come out. A message enters through sms.deliver, the running capture works on it in
 * the background, and the tests then read the store's providers and collections. Since nothing
 * tells when that work is done, results are awaited with vi.waitFor, and that something did not
 * happen is checked after some later effect has shown up. The texts and held balances are in rials
 * while the recorded amounts are mostly in tomans, ten rials each, so 150,000 in a message is
 * 15000 in a transaction. The balances in the texts must follow from one another, because a jump
 * between two of them counts as a movement of its own.
 */
import { atom } from 'jotai';
import { beforeEach, expect, test, vi } from 'vitest';
import { incomeMiscCategoryId } from '#core/model/misc-category.ts';
import { balanceEffectOf, tomanCurrencyId } from '#core/model/money.ts';
import { Aghsat } from '#core/model/records/aghsat.ts';
import { HesabBanki } from '#core/model/records/hesab-banki.ts';
import { SmsSender } from '#core/model/records/sms-sender.ts';
import { Transaction } from '#core/model/records/transaction.ts';
import { TransactionCategory } from '#core/model/records/transaction-category.ts';
import { countsInReports } from '#core/model/totals.ts';
import { exchangeRatesProvider, hideBalanceProvider } from '#core/money/index.ts';
import { showNotification } from '#core/platform/notifications.ts';
import { phone } from '#core/platform/phone.ts';
import { sms } from '#core/platform/sms.ts';
import type { AppStore } from '#core/state/app-store.ts';
import { smsAutoCaptureProvider } from '#core/state/choices.ts';
import { collections, whenRead } from '#core/storage/index.ts';
import { showUndoMessage } from '#core/ui/messages/undo.tsx';
import { heldByAccountProvider } from '#features/accounts/index.ts';
import { captureMessages } from './capture.ts';
import { inboxMessagesProvider, phoneMessagesProvider, waitingCountProvider } from './inbox.ts';
import { ledgerNow } from './ledger.ts';
import { prefillOf } from './record.ts';
import { likelyReturnsProvider, linkReturn } from './returns.ts';
import { settleBooks } from './settle.ts';
import { phoneWithBanks } from './testing.ts';

// The permission set becomes an atom that grants whatever is asked, so no signed-in user with
// rights has to be set up. The rest of the module stays real.
vi.mock('#core/auth/index.ts', async (original) => ({
  ...(await original<object>()),
  permissionSetProvider: atom({ allows: () => true }),
}));
// A spy in place of the undo message lets a test find the notice among the recorded calls and run
// its onAction, as a tap of the person would.
vi.mock('#core/ui/messages/undo.tsx', async (original) => ({
  ...(await original<object>()),
  showUndoMessage: vi.fn(),
}));
// With a spy here the texts of the notifications can be read back, and nothing reaches a real
// notification system.
vi.mock('#core/platform/notifications.ts', async (original) => ({
  ...(await original<object>()),
  showNotification: vi.fn(),
}));

/**
 * Without an offset this is read as local time, so it means ten in the morning in whatever zone
 * the tests run.
 */
const moment = Date.parse('2026-12-30T10:00:00');
let store: AppStore;
let stop: () => void;

// The capture of the test before is stopped first, or it would go on listening beside the new one.
// Before the first test there is none yet, hence the optional call.
beforeEach(async () => {
  stop?.();
  ({ store, stop } = await phoneWithBanks(moment));
});

/** With the time that banks write. */
const deliver = (address: string, body: string, minutes = 0) =>
  sms.deliver({ address, body: `${body}\n10:${10 + minutes}`, date: moment + minutes * 60_000 });
/**
 * One short text per transaction: type, amount in its own currency, account, and an arrow to the
 * destination if it has one. The order is that of the list, so tests that expect several sort them
 * first.
 */
const transactions = () =>
  (store.get(collections.transaction.listProvider) ?? []).map(
    ({ transactionType, mablagh, hesabBankiId, hesabBankiMaghsadId }) =>
      `${transactionType} ${mablagh} ${hesabBankiId}${hesabBankiMaghsadId ? `→${hesabBankiMaghsadId}` : ''}`,
  );

test('what the bank writes stands among the transactions at once, in the person’s currency', async () => {
  deliver('bank24 a', 'برداشت 150,000 ریال مانده 2,000,000 ریال');
  // The first message takes longest.
  await vi.waitFor(() => expect(transactions()).toEqual(['hazine 15000 a']), 4000);
  // Recorded is not enough: the message must also have left the queue of those that wait for the
  // person.
  await vi.waitFor(() => expect(store.get(waitingCountProvider)).toBe(0));
  const [transaction] = store.get(collections.transaction.listProvider)!;
  expect(transaction).toMatchObject({ source: 'sms', currencyId: tomanCurrencyId, tags: ['پیامک'] });
  // The text says 10:10 and the phone received it at 10:00. The date of delivery is what the
  // transaction has to carry.
  expect(new Date(transaction!.tarikh!).getTime()).toBe(moment);
});

test('a movement of which the bank tells two phones of a household is one transaction', async () => {
  /** @param delay in ms, after which the message reaches this phone */
  const recordedIds = async (delay: number) => {
    // Same amount and same moment, but the second balance is the first less 150,000, so these are
    // two movements and not one message that came twice. Only the balance tells them apart.
    for (const balance of ['2,000,000', '1,850,000']) {
      const body = `برداشت 150,000 ریال مانده ${balance} ریال`;
      // Sent without the helper, so that the text stays the same on both phones and only the time
      // of arrival differs.
      sms.deliver({ address: 'bank24 a', body, date: moment + delay });
    }
    await vi.waitFor(() => expect(transactions()).toHaveLength(2), 4000);
    return store.get(collections.transaction.listProvider)!.map(({ id }) => id);
  };
  const his = await recordedIds(0);
  // The second phone starts with a store of its own and knows nothing of the first. Equal ids can
  // therefore only come from the messages themselves, even when they arrive 1.5 seconds later.
  // Random ids would give the household four transactions once both phones sync.
  stop();
  ({ store, stop } = await phoneWithBanks(moment));
  expect(new Set(await recordedIds(1500))).toEqual(new Set(his));
});

test('nothing is recorded twice or by mistake, and what waits can be seen', async () => {
  // 20,000 tomans are the 200,000 rials of a message further down, written by hand an hour before
  // it. That message has to find this entry and not add a second one.
  const typed = { id: 't', mablagh: '20000', currencyId: tomanCurrencyId, hesabBankiId: 'a', categoryId: 'hazine' };
  await collections.transaction.create(
    Transaction.read({ ...typed, tarikh: new Date(moment - 3_600_000).toISOString() }),
  );
  // Amounts differ from message to message, so the lists at the end show which one went where.
  // This sender belongs to no account, and its 910,000 must turn up in neither list.
  deliver('Shop24', 'برداشت 910,000 ریال مانده 2,000,000 ریال');
  deliver('Bank24-a', 'با خرید بالای 920,000 ریال تخفیف بگیرید');
  // A one-time password names an amount before anything is paid. Its 930,000 is neither recorded
  // nor left waiting.
  deliver('Bank24-a', 'خرید رمز پویا: 482913 مبلغ: 930,000 ریال');
  deliver('Bank24-a', 'خرید ناموفق مبلغ 940,000 ریال به حساب شما بازگشت');
  deliver('Bank24-a', 'برداشت 200,000 ریال مانده 2,000,000 ریال');
  // The same message arrives twice, balance included, and must give a single expense of 30,000
  // tomans. Compare the test of two phones, where a different balance makes two movements.
  deliver('Bank24-a', 'برداشت 300,000 ریال مانده 1,700,000 ریال');
  deliver('Bank24-a', 'برداشت 300,000 ریال مانده 1,700,000 ریال');
  // A withdrawal without a balance cannot be checked against the lines around it, and here it is
  // expected to wait.
  deliver('Bank24-a', 'برداشت 950,000 ریال');
  await vi.waitFor(() => expect(transactions().sort()).toEqual(['hazine 20000 a', 'hazine 30000 a']));
  // What waits is the advertisement, the failed purchase and the withdrawal without a balance.
  // These amounts are still in rials, as the bank wrote them.
  const waiting = store.get(inboxMessagesProvider)!.filter(({ isRecorded }) => !isRecorded);
  expect(waiting.map(({ amount }) => amount).sort()).toEqual([920_000, 940_000, 950_000]);
});

test('an account in dollars is told in dollars, and what somebody wrote down of it gets the bank’s figure', async () => {
  // One dollar is 150,000 tomans, so the 3,000,000 tomans typed below are about 20 dollars, near
  // enough to the 20.10 that the bank tells.
  const rate = { fromCurrencyId: 'usd', toCurrencyId: tomanCurrencyId, rate: 150_000 };
  await store.set(exchangeRatesProvider, { value: [rate] });
  await collections['hesab-banki'].create(HesabBanki.read({ id: 'd', name: 'd', currencyId: 'usd' }));
  await collections['sms-sender'].create(SmsSender.read({ id: 'd', sender: 'Bank24-d', hesabBankiId: 'd' }));
  const typed = (id: string, mablagh: string, currencyId: string, minute: number) =>
    Transaction.read({
      ...{ id, mablagh, currencyId, hesabBankiId: 'd', categoryId: 'hazine' },
      tarikh: new Date(moment + minute * 60_000).toISOString(),
    });
  await collections.transaction.create(
    typed('rounded', '40', 'usd', 1),
    typed('tomans', '3000000', tomanCurrencyId, 1),
  );
  // The balances form a chain: 1,200.75 less 39.90 is 1,160.85, and less 20.10 is 1,140.75. No gap
  // is left that would add a fourth transaction.
  deliver('Bank24-d', 'برداشت 25.50 دلار مانده 1,200.75 دلار');
  deliver('Bank24-d', 'Purchase USD 39.90\nCard 5859****1187\nBalance USD 1,160.85', 5);
  // No currency is named here and the minus stands behind the number. The amount still has to be
  // read as dollars, the currency of the account.
  deliver('Bank24-d', 'برداشت:20.10-\nمانده:1,140.75', 6);
  const told = ['hazine 20.1 d', 'hazine 25.5 d', 'hazine 39.9 d'];
  await vi.waitFor(() => expect(transactions().sort()).toEqual(told));
  // The typed 40 became 39.9 and the typed tomans became 20.1 dollars, while 25.5 is new. The cost
  // in rials keeps the person's figure: 3,000,000 tomans are 30,000,000 rials, where 20.10 dollars
  // at the rate would give 30,150,000.
  const all = store.get(collections.transaction.listProvider)!;
  expect(all.map(({ currencyId }) => currencyId)).toEqual(['usd', 'usd', 'usd']);
  // What the dollars cost is what the person said.
  expect(all.find(({ id }) => id === 'tomans')?.rialMablagh).toBe('30000000');
});

test('what a bank told weeks ago is still in the account when its message is no longer looked at', async () => {
  const day = 86_400_000;
  const held = () => store.get(heldByAccountProvider).get('a')?.amount;
  // A subscription keeps the derived balance mounted, so it is followed through all these weeks as
  // it would be on an open screen.
  const unfollow = store.sub(heldByAccountProvider, () => {});
  const write = (id: string, account: string, mablagh: string, days: number) =>
    collections.transaction.create(
      Transaction.read({
        ...{ id, mablagh, currencyId: tomanCurrencyId, hesabBankiId: account, categoryId: 'hazine' },
        tarikh: new Date(moment + days * day).toISOString(),
      }),
    );
  // It writes only of what comes in.
  const tell = (amount: string, balance: string, days: number) => {
    // The app's clock moves along with the message, otherwise it would seem to come from the
    // future.
    phone.now = moment + days * day;
    sms.deliver({ address: 'bank24 a', body: `واریز ${amount} ریال مانده ${balance} ریال\n10:00`, date: phone.now });
  };
  tell('280,000,000', '500,000,000', 0);
  await vi.waitFor(() => expect(held()).toBe(500_000_000), 4000);
  await write('rent', 'a', '15000000', 3);
  // The rent of 15,000,000 tomans is 150,000,000 rials that the bank never wrote about. It
  // explains the gap exactly: 500,000,000 less 150,000,000 plus 220,000,000 is 570,000,000.
  tell('220,000,000', '570,000,000', 30);
  await vi.waitFor(() => expect(held()).toBe(570_000_000));
  const rent = () => store.get(collections.transaction.listProvider)!.find(({ id }) => id === 'rent')!;
  // The balances only say that it was between them.
  expect(Date.parse(rent().tarikh!)).toBe(moment + 3 * day);
  tell('10,000,000', '580,000,000', 31);
  await vi.waitFor(() => expect(held()).toBe(580_000_000));
  // The books are settled day by day until the messages are more than forty days old. On no day
  // may the balance move, the rent get a bank state or a line open again; the day stands in the
  // result so that a failure names it.
  for (let days = 32; days < 75; days++) {
    phone.now = moment + days * day;
    await settleBooks(store);
    const found = [days, held(), rent().bankState ?? '', ledgerNow(store)?.open.length];
    expect(found).toEqual([days, 580_000_000, '', 0]);
  }
  unfollow();
  // The clock is shared by the module and would otherwise stay fixed for the tests that follow.
  phone.now = undefined;
});

test('from its first message on an account holds what its bank says, whatever is written down of the time before', async () => {
  const held = () => ['a', 'b'].map((id) => store.get(heldByAccountProvider).get(id)?.amount);
  const write = (id: string, mablagh: string, days: number) =>
    collections.transaction.create(
      Transaction.read({
        ...{ id, mablagh, currencyId: tomanCurrencyId, hesabBankiId: 'a', categoryId: 'hazine' },
        tarikh: new Date(moment - days * 86_400_000).toISOString(),
      }),
    );
  // 70,000 tomans are the 700,000 rials that the bank tells only with its second message. The
  // entry is a day older than the first, and the account must not lose the sum twice.
  await write('underWay', '70000', 1);
  deliver('Bank24-a', 'برداشت 150,000 ریال مانده 2,000,000 ریال');
  await vi.waitFor(() => expect(held()[0]).toBe(2_000_000));
  deliver('Bank24-a', 'برداشت 700,000 ریال مانده 1,300,000 ریال', 1);
  await vi.waitFor(() => expect(held()[0]).toBe(1_300_000));
  // Forty days before the first message, so the balance that the bank told already contains it.
  // Subtracting its 400,000 rials again would be wrong.
  await write('old', '40000', 40);
  // The first that its bank tells of the other account came from this one.
  deliver('Bank24-a', 'برداشت 300,000 ریال مانده 1,000,000 ریال', 2);
  deliver('Bank24-b', 'واریز 300,000 ریال مانده 800,000 ریال', 3);
  await vi.waitFor(() => expect(transactions()).toContain('enteghal 30000 a→b'));
  // The first balance of b already includes the 300,000 that came in. Adding the transfer on top
  // would give 1,100,000.
  await vi.waitFor(() => expect(held()).toEqual([1_000_000, 800_000]));
});

test('what is read in later of the time before moves no account that agreed with its bank', async () => {
  const held = () => store.get(heldByAccountProvider).get('a')?.amount;
  const write = (id: string, transactionType: string, mablagh: string, days: number) =>
    collections.transaction.create(
      Transaction.read({
        ...{
          id,
          transactionType,
          categoryId: transactionType,
          mablagh,
          currencyId: tomanCurrencyId,
          hesabBankiId: 'a',
        },
        tarikh: new Date(moment - days * 86_400_000).toISOString(),
      }),
    );
  await write('wage', 'daramad', '215000', 20);
  deliver('Bank24-a', 'برداشت 150,000 ریال مانده 2,000,000 ریال');
  deliver('Bank24-a', 'برداشت 700,000 ریال مانده 1,300,000 ریال', 1);
  await vi.waitFor(() => expect(transactions()).toHaveLength(3));
  await vi.waitFor(() => expect(held()).toBe(1_300_000));
  // The books are brought to rest first, so that the entry that follows is a late one against an
  // account that already agrees with its bank.
  await settleBooks(store);
  await write('forgotten', 'hazine', '40000', 10);
  await vi.waitFor(() => expect(transactions()).toHaveLength(4));
  // Not awaited on purpose: as soon as the fourth transaction is listed the balance must be right.
  // Counted against it, the 40,000 tomans would leave 900,000 rials.
  expect(held()).toBe(1_300_000);
});

test('what the person deleted does not come back with its message', async () => {
  deliver('Bank24-a', 'برداشت 150,000 ریال مانده 2,000,000 ریال');
  await vi.waitFor(() => expect(transactions()).toEqual(['hazine 15000 a']));
  await collections.transaction.remove(store.get(collections.transaction.listProvider)![0]!.id);
  // The app is closed and opened again.
  stop();
  // Forgetting the messages makes the restarted capture read them again from the phone, the
  // deleted one included.
  store.set(phoneMessagesProvider, undefined);
  stop = captureMessages(store);
  await whenRead(phoneMessagesProvider);
  // A new message gives something to wait for. Once its 17,000 tomans are there, an older one that
  // was going to return would show in the same list.
  deliver('Bank24-a', 'برداشت 170,000 ریال مانده 1,830,000 ریال', 5);
  await vi.waitFor(() => expect(transactions()).toEqual(['hazine 17000 a']));
  // The message of the deleted transaction must not turn into a question either.
  expect(store.get(waitingCountProvider)).toBe(0);
});

test('an installment that was paid by hand is no second expense, though the server has not booked the first', async () => {
  // 1,130,000 tomans are 11,300,000 rials, while the bank tells 11,305,000. The payment has to be
  // recognized in spite of the 5,000 rials more.
  const share = { id: 'paid', mablagh: '1130000', createdAt: new Date(moment - 60_000).toISOString() };
  const payment = {
    id: 'paid',
    mablagh: '1130000',
    status: 'paid',
    transactions: [{ ...share, transactionId: 'paid' }],
  };
  const loan = { id: 'loan', mablaghKol: '13560000', currencyId: tomanCurrencyId, hesabBankiId: 'a', items: [payment] };
  await collections.aghsat.create(Aghsat.read(loan));
  // No transaction exists yet for the installment, only the paid item of the loan. The second
  // message, for 300,000 rials, shows that capture has gone on past this one.
  deliver('Bank24-a', 'برداشت 11,305,000 ریال مانده 2,000,000 ریال');
  deliver('Bank24-a', 'برداشت 300,000 ریال مانده 1,700,000 ریال');
  await vi.waitFor(() => expect(transactions()).toEqual(['hazine 30000 a']));
  expect(store.get(waitingCountProvider)).toBe(0);
});

test('money between own accounts becomes one transfer at once, fee and all, and the way back leaves two movements', async () => {
  deliver('Bank24-a', 'برداشت 509,000 ریال مانده 2,000,000 ریال');
  // Awaited before the other bank writes, so the deposit finds an expense already recorded that
  // has to give way to the transfer.
  await vi.waitFor(() => expect(transactions()).toEqual(['hazine 50900 a']));
  deliver('Bank24-b', 'واریز 500,000 ریال مانده 800,000 ریال', 2);
  await vi.waitFor(() => expect(transactions()).toEqual(['enteghal 50000 a→b']));
  // What the bank took for it has left the account, too.
  const [transfer] = store.get(collections.transaction.listProvider)!;
  // In rials: 509,000 left a and 500,000 reached b. The transfer itself is 50,000 tomans, and the
  // 9,000 rials between them are its fee.
  expect([balanceEffectOf(transfer!, 'a'), balanceEffectOf(transfer!, 'b')]).toEqual([-509_000, 500_000]);
  deliver('Bank24-b', 'برداشت 10,000 ریال مانده 790,000 ریال', 3);
  await vi.waitFor(() => expect(transactions().sort()).toEqual(['enteghal 50000 a→b', 'hazine 1000 b']));
  expect(store.get(waitingCountProvider)).toBe(0);

  const said = vi.mocked(showUndoMessage).mock.calls.map(([message]) => message);
  // The last notice with this icon belongs to the transfer just made; other undo messages may have
  // been shown as well.
  said.findLast(({ icon }) => icon === 'swap_horiz')!.onAction!();
  await vi.waitFor(() => expect(transactions().sort()).toEqual(['daramad 50000 b', 'hazine 1000 b', 'hazine 50900 a']));
  // Another message makes the capture look at the recent movements again. The two that the person
  // took apart must not be joined a second time.
  deliver('Bank24-b', 'برداشت 20,000 ریال مانده 770,000 ریال', 4);
  await vi.waitFor(() => expect(transactions()).toHaveLength(4));
  expect(transactions()).toContain('daramad 50000 b');
});

test('what left a doubt when it came is recorded once the next balance goes on from there', async () => {
  // Sent without the time that the helper adds, and it waits until something confirms it.
  sms.deliver({ address: 'Bank24-a', body: 'مبلغ 620,000 ریال از حساب برداشت شد مانده 8,000,000 ریال', date: moment });
  await vi.waitFor(() => expect(store.get(waitingCountProvider)).toBe(1));
  // 8,000,000 less 150,000 is 7,850,000, so the new balance continues the one in doubt. That
  // confirms the older message, and both are recorded.
  deliver('Bank24-a', 'برداشت 150,000 ریال مانده 7,850,000 ریال', 5);
  await vi.waitFor(() => expect(transactions().sort()).toEqual(['hazine 15000 a', 'hazine 62000 a']));
  expect(store.get(waitingCountProvider)).toBe(0);
});

test('cash that was drawn is in the purse, and who has two is asked once in which', async () => {
  const purse = (id: string) => HesabBanki.read({ id, name: id, noe: 'cash' });
  // With a single cash account there is only one place the money can have gone, so the withdrawal
  // becomes a transfer without a question.
  await collections['hesab-banki'].create(purse('purse'));
  deliver('Bank24-a', 'برداشت از خودپرداز 2,000,000 ریال مانده 8,000,000 ریال');
  await vi.waitFor(() => expect(transactions()).toEqual(['enteghal 200000 a→purse']));
  await collections['hesab-banki'].create(purse('his'));
  deliver('Bank24-b', 'برداشت نقدی 3,000,000 ریال مانده 5,000,000 ریال', 5);
  await vi.waitFor(() => expect(store.get(waitingCountProvider)).toBe(1));
  expect(transactions()).toHaveLength(1);
  const [asked] = store.get(inboxMessagesProvider)!;
  // The form already knows that it is a transfer, but leaves the destination empty and does not
  // guess between the two purses.
  const { type, destinationAccountId } = prefillOf(asked!);
  expect([type, destinationAccountId]).toEqual(['enteghal', undefined]);
  const moved = { hesabBankiId: 'b', hesabBankiMaghsadId: 'his', transactionType: 'enteghal', categoryId: 'enteghal' };
  const known = { id: 'm', mablagh: '300000', currencyId: tomanCurrencyId, tarikh: new Date(moment).toISOString() };
  // The person's own entry of the same 3,000,000 rials answers the open question. It also shows
  // where cash from b goes, which the next withdrawal has to follow.
  await collections.transaction.create(Transaction.read({ ...known, ...moved }));
  deliver('Bank24-b', 'برداشت از خودپرداز 1,000,000 ریال مانده 4,000,000 ریال', 9);
  await vi.waitFor(() => expect(transactions()).toContain('enteghal 100000 b→his'));
  expect(store.get(waitingCountProvider)).toBe(0);
});

test('money between own accounts is a transfer, too, when the message of one bank was lost', async () => {
  deliver('Bank24-a', 'برداشت 10,000 ریال مانده 90,000,000 ریال');
  deliver('Bank24-b', 'برداشت 10,000 ریال مانده 5,000,000 ریال');
  await vi.waitFor(() => expect(transactions()).toHaveLength(2));
  deliver('Bank24-b', 'انتقال 30,000,000+ ریال مانده 35,000,000 ریال', 3);
  await vi.waitFor(() => expect(transactions()).toContain('daramad 3000000 b'));
  // This balance gives the lost message away: 90,000,000 less 20,000 should leave 89,980,000, so
  // 30,015,400 are missing. That is the 30,000,000 which reached b, and 15,400 on top as a fee.
  deliver('Bank24-a', 'برداشت 20,000 ریال مانده 59,964,600 ریال', 20);
  await vi.waitFor(() => expect(transactions()).toContain('enteghal 3000000 a→b'));
  // Three small expenses and the transfer. The deposit on b has been absorbed, and nothing is left
  // over for the gap.
  expect(transactions()).toHaveLength(4);
  const said = vi.mocked(showUndoMessage).mock.calls.map(([message]) => message);
  said.findLast(({ icon }) => icon === 'swap_horiz')!.onAction!();
  // Taken apart, the side of a is the whole gap, 3,001,540 tomans with the fee, and b has its
  // plain deposit back.
  const apart = ['daramad 3000000 b', 'hazine 1000 a', 'hazine 1000 b', 'hazine 2000 a', 'hazine 3001540 a'];
  await vi.waitFor(() => expect(transactions().sort()).toEqual(apart));
  deliver('Bank24-b', 'برداشت 20,000 ریال مانده 34,980,000 ریال', 30);
  await vi.waitFor(() => expect(transactions().sort()).toEqual([...apart, 'hazine 2000 b'].sort()));
});

test('an odd sum that comes back without a word is asked about, a round one is not', async () => {
  await collections['transaction-category'].create(
    TransactionCategory.read({ id: incomeMiscCategoryId, name: 'misc', type: 'daramad' }),
  );
  const moves = ['برداشت 12,345,000', 'برداشت 10,000,000', 'واریز 12,345,000', 'واریز 10,000,000'];
  const balances = ['80,000,000', '70,000,000', '82,345,000', '92,345,000'];
  // The four are five minutes apart with balances that continue one another, so only the amounts
  // can suggest that money came back.
  for (const [place, move] of moves.entries())
    deliver('Bank24-a', `${move} ریال مانده ${balances[place]} ریال`, place * 5);
  await vi.waitFor(() => expect(transactions()).toHaveLength(4));
  // Both sums come back, but 12,345,000 is too particular to be chance while 10,000,000 may well
  // be. Only the odd one is offered.
  const [asked, ...others] = store.get(likelyReturnsProvider);
  expect([asked?.back.mablagh, others]).toEqual(['1234500', []]);
  await linkReturn(store, asked!);
  expect(store.get(likelyReturnsProvider)).toEqual([]);
  const reported = store.get(collections.transaction.listProvider)!.filter(countsInReports);
  // Once linked, the odd payment and its return drop out of the reports. The round pair stays,
  // once as an expense and once as income.
  expect(reported.map(({ mablagh }) => mablagh)).toEqual(['1000000', '1000000']);
});

test('rials that became dollars on another own account were neither spent nor earned', async () => {
  const rate = { fromCurrencyId: 'usd', toCurrencyId: tomanCurrencyId, rate: 150_000 };
  await store.set(exchangeRatesProvider, { value: [rate] });
  await collections['hesab-banki'].create(HesabBanki.read({ id: 'd', name: 'd', currencyId: 'usd' }));
  await collections['sms-sender'].create(SmsSender.read({ id: 'd', sender: 'Bank24-d', hesabBankiId: 'd' }));
  // At 1,500,000 rials a dollar this is 102 dollars, against the 100 that arrive two minutes
  // later. The small difference must not keep them from being one transfer.
  deliver('Bank24-a', 'برداشت 153,000,000 ریال مانده 20,000,000 ریال');
  deliver('Bank24-d', 'واریز 100.00 دلار مانده 350.50 دلار', 2);
  await vi.waitFor(() => expect(transactions()).toEqual(['enteghal 100 a→d']));
  const held = () => ['a', 'd'].map((id) => store.get(heldByAccountProvider).get(id)?.amount);
  // Each account is counted in its own currency: rials for a, dollars for d.
  await vi.waitFor(() => expect(held()).toEqual([20_000_000, 350.5]));
  // Ten dollars more are another matter.
  deliver('Bank24-d', 'برداشت 110.00 دلار مانده 240.50 دلار', 4);
  // 110 dollars are worth 165,000,000 rials, ten percent more than what arrives here. That is too
  // far apart for a transfer, so both stay movements of their own.
  deliver('Bank24-a', 'واریز 150,000,000 ریال مانده 170,000,000 ریال', 5);
  await vi.waitFor(() => expect(transactions()).toHaveLength(3));
  await vi.waitFor(() => expect(held()).toEqual([170_000_000, 240.5]));
});

test('out of sight the phone tells what really happened, without amounts that are hidden', async () => {
  // The document reports that the app is out of view, which is when the phone's notifications have
  // to speak.
  vi.stubGlobal('document', { visibilityState: 'hidden' });
  store.set(hideBalanceProvider, true);
  deliver('Bank24-a', 'برداشت 150,000 ریال مانده 2,000,000 ریال');
  deliver('Bank24-a', 'وام 500,000,000 ریالی با سود 4 درصد. www.bank.ir');
  deliver('Newbank', 'برداشت از حساب 1234 مبلغ 150,000 مانده 2,000,000');
  const told = vi.mocked(showNotification);
  await vi.waitFor(() => expect(told).toHaveBeenCalledTimes(3));
  const bodies = told.mock.calls.map(([{ title, body }]) => `${title}\n${body}`);
  // The amount is replaced by dots while the name of the account stays readable.
  expect(bodies[0]).toMatch(/^✅ برداشت خودکار ثبت شد\n🔽 ••••••\n🏦 a\n/);
  expect(bodies[1]).toMatch(/^💰 پول به حسابت واریز شد!\n🔼 ••••••\n/);
  expect(bodies[2]).toContain('از شماره‌ی Newbank پیامکِ بانکی اومد');
});

test('without the person’s wish everything waits', async () => {
  store.set(smsAutoCaptureProvider, false);
  deliver('Bank24-a', 'برداشت 150,000 ریال');
  await vi.waitFor(() => expect(store.get(waitingCountProvider)).toBe(1));
  // Looked at only after the message is counted as waiting; before that the list would be empty in
  // any case.
  expect(transactions()).toEqual([]);
});
