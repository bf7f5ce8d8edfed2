// Weeks in which the banks tell of every movement, and people write half of them down as well: before the message comes or
// after it, here or on another phone, in tomans and in dollars, as plain expenses, cheques, rents, debts and transfers.
// Whoever told first, each evening the accounts hold what the banks say.
import { atom } from 'jotai';
import { afterEach, expect, test, vi } from 'vitest';
import { effectOn } from '#core/model/account-balance.ts';
import { idBeside } from '#core/model/ids.ts';
import { amountText, rialCurrencyId, tomanCurrencyId } from '#core/model/money.ts';
import { Chek } from '#core/model/records/chek.ts';
import { HesabBanki } from '#core/model/records/hesab-banki.ts';
import { RecurringTransaction } from '#core/model/records/recurring-transaction.ts';
import { SmsSender } from '#core/model/records/sms-sender.ts';
import { Talab } from '#core/model/records/talab.ts';
import { Transaction } from '#core/model/records/transaction.ts';
import { currencyRatesProvider } from '#core/money/index.ts';
import { phone } from '#core/platform/phone.ts';
import { sms } from '#core/platform/sms.ts';
import { collections, takeServerRecords, whenRead } from '#core/storage/index.ts';
import { clearCheque } from '#features/cheques/store/changes.ts';
import { savePayment } from '#features/debts/store/changes.ts';
import { recordOccurrence } from '#features/recurring/store/changes.ts';
import { createTransaction, unclaimedTransactionsProvider } from '#features/transactions/index.ts';
import type { Direction } from '../logic/message.ts';
import { inboxMessagesProvider, phoneMessagesProvider, transferPairsProvider } from './inbox.ts';
import { recordTransfer } from './record.ts';
import { phoneWithBanks } from './testing.ts';

// Plays four seeded weeks on a simulated phone and compares, each evening, the balances summed
// from the app's transactions with totals that the test keeps itself. Only tell changes held, and
// it delivers the matching message; the write functions make records before or after it and leave
// held alone, so a movement counted twice or missed shows as a difference. Steps are awaited one
// by one, because they share the store, phone.now and the random sequence. Vitest hoists this mock
// above the imports, and its permission set allows everything.
vi.mock('#core/auth/index.ts', async (original) => ({
  ...(await original<object>()),
  permissionSetProvider: atom({ allows: () => true }),
}));

const minute = 60_000;
const day = 1440 * minute;
const dollarRials = 1_490_000;
/**
 * Without a zone the string is read as local time, and tell writes the local hour and minute into
 * the message, so the two agree wherever the test runs.
 */
const monday = Date.parse('2026-12-21T07:00:00');

/** The same numbers from 0 to 1 for the same seed. */
function chances(seed: number) {
  // The product may exceed 32 bits, but the shift and the XOR take only its low 32. The `>>> 0`
  // below keeps the state from going negative, so dividing by 2 ** 32 gives 0 or more and less
  // than 1.
  let state = seed * 2_654_435_761;
  return () => {
    state = (Math.imul(state ^ (state >>> 15), 2_246_822_519) + 3_266_489_917) >>> 0;
    return state / 2 ** 32;
  };
}

const written = (count: number) => count.toLocaleString('en-US');

async function householdOf(seed: number) {
  const random = chances(seed);
  // Includes low and leaves out high: between(3, 7) gives 3, 4, 5 or 6. That is why oneOf can pass
  // the length of its list and still get a valid index.
  const between = (low: number, high: number) => Math.floor(low + random() * (high - low));
  const oneOf = <T>(list: readonly T[]) => list[between(0, list.length)]!;
  const rates = [{ fromCurrencyId: 'usd', toCurrencyId: rialCurrencyId, rate: dollarRials }];
  const { store, stop } = await phoneWithBanks(monday, rates);
  // Jotai keeps an atom mounted while something subscribes to it. The empty listeners hold these
  // three mounted from message to message, as a screen would.
  const follow = [currencyRatesProvider, unclaimedTransactionsProvider, transferPairsProvider].map((provider) =>
    store.sub(provider as never, () => {}),
  );
  const dollars = HesabBanki.read({ id: 'dollars', name: 'dollars', currencyId: 'usd' });
  await collections['hesab-banki'].create(dollars);
  await collections['sms-sender'].create(
    SmsSender.read({ id: 'd', sender: 'Bank24-dollars', hesabBankiId: 'dollars' }),
  );
  // Amounts further down are worked out from dollarRials directly, so the store must know the same
  // rate before the first movement.
  expect(store.get(currencyRatesProvider).inRials(1, 'usd')).toBe(dollarRials);
  await whenRead(unclaimedTransactionsProvider);

  /** In rials, and in cents. */
  const held: Record<string, number> = { a: 0, b: 0, dollars: 0 };
  // Time of the latest message of each account, which balances uses as its cutoff.
  const toldAt: Record<string, number> = {};
  let last = 0;
  /**
   * The bank tells of it, in one of its ways. Resolves once the phone has dealt with it.
   * @param moved in rials, or in cents
   */
  async function tell(account: string, direction: Direction, moved: number, at: number) {
    toldAt[account] = at;
    // Comes before the text is put together, because the bank states the balance after the
    // movement.
    held[account]! += direction === 'hazine' ? -moved : moved;
    const isForeign = account === 'dollars';
    // Cents become dollars with two decimals: 123456 gives 1,234 and the last two digits 56, so
    // 1,234.56. Rials stay whole.
    const figure = (count: number) =>
      isForeign ? `${written(Math.trunc(count / 100))}.${`${count}`.slice(-2)}` : written(count);
    const [amount, balance] = [figure(moved), figure(held[account]!)];
    const unit = isForeign ? 'دلار' : 'ریال';
    const time = new Date(at).toTimeString().slice(0, 5);
    const isOut = direction === 'hazine';
    // The direction shows in a word and a sign, in a word alone, or in a sentence. Only the last
    // form names the unit.
    const body = oneOf([
      `${isOut ? 'برداشت' : 'واریز'}:${amount}${isOut ? '-' : '+'}\nمانده:${balance}\n${time}`,
      `${isOut ? 'بدهکار' : 'بستانکار'} ${amount}\nحساب 12345678\nمانده ${balance}\n${time}`,
      `${amount} ${unit} ${isOut ? 'از حساب شما کسر شد' : 'به حساب شما نشست'}. مانده ${balance} ${unit} ${time}`,
    ]);
    // The app's clock has to stand at the time of the message before it arrives.
    phone.now = at;
    sms.deliver({ address: `Bank24-${account}`, body, date: at });
    last++;
    await vi.waitFor(() => expect(store.get(phoneMessagesProvider)).toHaveLength(last), { interval: 1 });
    await vi.waitFor(
      () => {
        // The message is found by its time alone, so no two may share one. That is why both halves
        // of a transfer, and the opening deposits, lie a minute apart.
        const told = store.get(inboxMessagesProvider)!.find(({ receivedAt }) => receivedAt === at)!;
        const isHalf = store.get(transferPairsProvider).some(({ deposit }) => deposit.key === told.key);
        // Only a deposit may stay unrecorded, and only as half of a pair that waits for
        // confirmTransfers. A withdrawal must be recorded by now.
        expect(told.isRecorded || isHalf, body).toBe(true);
      },
      { interval: 1 },
    );
  }

  /** What a person writes down of it; the amounts are in the money of the form. */
  type Write = (account: string, direction: Direction, toman: number, id: string, at: Date) => Promise<unknown>;
  /** Sometimes on another phone, of which this one hears a moment later. */
  async function plain(more: object) {
    const transaction = Transaction.read({ source: 'manual', ...more });
    if (random() < 0.7) return createTransaction(transaction);
    await takeServerRecords('transaction', [{ ...Transaction.toJson(transaction), updatedAt: transaction.tarikh }]);
    await new Promise((resolve) => setTimeout(resolve, 760));
  }
  // The dollar entry has to stay second: live compares with ways[1] to decide whether the bank's
  // amount may differ from the written one.
  const ways: readonly Write[] = [
    (hesabBankiId, transactionType, toman, id, at) =>
      plain({
        ...{ id, mablagh: `${toman}`, currencyId: tomanCurrencyId, transactionType, hesabBankiId },
        ...{ categoryId: transactionType, tarikh: at.toISOString() },
      }),
    (hesabBankiId, transactionType, toman, id, at) =>
      plain({
        // At the app's rate, not at that of the bank.
        ...{ id, mablagh: amountText((toman * 10) / dollarRials), currencyId: 'usd', transactionType, hesabBankiId },
        ...{ categoryId: transactionType, tarikh: at.toISOString() },
      }),
    async (hesabBankiId, direction, toman, id, at) => {
      const chekType = direction === 'hazine' ? 'pardakhti' : 'daryafti';
      const known = { id, chekType, mablagh: `${toman}`, currencyId: tomanCurrencyId, hesabBankiId };
      const cheque = Chek.read({ ...known, tarikhSarRasid: at.toISOString() });
      await collections.chek.create(cheque);
      // balances adds up transactions only, so clearing the cheque has to bring one along; the
      // recurring payment and the debt ask for the same.
      return clearCheque(cheque, { clearedAt: at, withTransaction: true });
    },
    async (hesabBankiId, transactionType, toman, id, at) => {
      // Start and next run both fall on the moment of payment, so what is recorded below is the
      // occurrence that is due.
      const due = at.toISOString();
      const known = { id, transactionType, mablagh: `${toman}`, currencyId: tomanCurrencyId, hesabBankiId };
      const rule = RecurringTransaction.read({ ...known, startDate: due, nextRunAt: due, confirmMode: 'manual' });
      await collections['recurring-transaction'].create(rule);
      const paid = { amountText: rule.mablagh, date: at, accountId: hesabBankiId, note: null, withTransaction: true };
      return recordOccurrence(rule, paid);
    },
    async (accountId, direction, toman, id, at) => {
      const no = direction === 'hazine' ? 'bedehi' : 'talab';
      // The debt is three times the payment, so it stays partly open: 25,000 tomans are paid on
      // 75,000.
      const debt = Talab.read({ id, no, mablagh: `${toman * 3}`, currencyId: tomanCurrencyId, mokhatabId: 'reza' });
      await collections.talab.create(debt);
      const paid = { amountText: `${toman}`, date: at, accountId, categoryId: null, notes: '', nextDueDate: null };
      return savePayment(debt, { ...paid, withTransaction: true }, idBeside(id, 7), undefined);
    },
  ];

  // A timer of 0 lets promise callbacks that are already queued run before the next step.
  const settled = () => new Promise((resolve) => setTimeout(resolve, 0));
  /** Half of the movements are only told by the bank. */
  async function live(at: number) {
    const [account, other] = random() < 0.5 ? ['a', 'b'] : ['b', 'a'];
    // Below the limit money only comes in. A single expense stays under 9.3 million rials, even at
    // the bank's dearest dollar rate, so spending from more than 50 million cannot take the
    // account below zero.
    const direction: Direction = held[account]! > 50_000_000 && random() < 0.75 ? 'hazine' : 'daramad';
    // The same price comes again and again, as that of a bus or a loaf does.
    const toman = oneOf([25_000, 25_000, 80_000, between(10_000, 900_000)]);
    const way = oneOf(ways);
    const id = crypto.randomUUID();
    const who = random();
    const isForeign = way === ways[1];
    // In dollars the bank has its own rate.
    const rials = isForeign ? Math.round((toman * (97 + random() * 6)) / 100) * 10 : toman * 10;
    // A transfer ignores the direction and the way drawn above: toman * 10 leaves account and
    // reaches other, and a person writes it as one record that names both.
    const isTransfer = random() < 0.15 && held[account]! > rials;
    const write = async (when: number) => {
      phone.now = when;
      const tarikh = new Date(when);
      if (!isTransfer) await way(account, direction, toman, id, tarikh);
      else {
        const known = { id, mablagh: `${toman}`, currencyId: tomanCurrencyId, transactionType: 'enteghal' };
        const accounts = { hesabBankiId: account, hesabBankiMaghsadId: other, categoryId: 'enteghal' };
        await plain({ ...known, ...accounts, tarikh: tarikh.toISOString() });
      }
      await settled();
    };
    // The one draw of who settles the order: below 0.25 the person writes first, above 0.75 after
    // the bank, and in between not at all.
    if (who < 0.25) await write(at - between(1, 90) * minute);
    if (isTransfer) {
      await tell(account, 'hazine', toman * 10, at);
      await tell(other, 'daramad', toman * 10, at + minute);
    } else await tell(account, direction, rials, at);
    if (who > 0.75) await write(at + between(2, 120) * minute);
  }

  /** People write down what they paid in round dollars, or in the tomans that it was worth. */
  async function liveInDollars(at: number) {
    // Spending starts above 100,000 cents and takes less than 40,000 at a time, so the dollars
    // cannot go below zero here.
    const direction = held.dollars! > 100_000 && random() < 0.8 ? 'hazine' : 'daramad';
    const cents = between(1000, 40_000);
    const who = random();
    const write = async (when: number) => {
      phone.now = when;
      // Cents times rials per dollar, divided by 1000, gives tomans. 12,345 cents become 123
      // dollars, or 18,394,050 tomans before the shift of up to 2%. Neither has to equal what the
      // bank tells.
      const [usd, toman] = [
        Math.round(cents / 100),
        Math.round((cents * dollarRials * (0.98 + random() * 0.04)) / 1000),
      ];
      const told =
        random() < 0.5
          ? { mablagh: `${usd}`, currencyId: 'usd' }
          : { mablagh: `${toman}`, currencyId: tomanCurrencyId };
      const known = {
        id: crypto.randomUUID(),
        transactionType: direction,
        hesabBankiId: 'dollars',
        categoryId: direction,
      };
      await plain({ ...known, ...told, tarikh: new Date(when).toISOString() });
      await settled();
    };
    if (who < 0.25) await write(at - between(1, 50) * minute);
    await tell('dollars', direction, cents, at);
    if (who > 0.75) await write(at + between(2, 60) * minute);
  }

  /** What left the one account in rials reached the other in dollars, at the rate of the bank or of the street. */
  async function exchangeMoney(at: number) {
    const cents = between(5000, 15_000);
    const rials = Math.round((cents * dollarRials * (0.98 + random() * 0.04)) / 1000) * 10;
    // Dollars are bought only if account a can pay for them. If it can, too few dollars for a sale
    // force the purchase; otherwise six in ten are purchases.
    const isBought = held.a! > rials && (held.dollars! < cents || random() < 0.6);
    // Neither side can pay, so this evening passes without an exchange.
    if (!isBought && held.dollars! < cents) return;
    const who = random();
    const write = async (when: number) => {
      phone.now = when;
      const [hesabBankiId, hesabBankiMaghsadId] = isBought ? ['a', 'dollars'] : ['dollars', 'a'];
      const known = { id: crypto.randomUUID(), transactionType: 'enteghal', categoryId: 'enteghal' };
      // The dollar form rounds the cents away, 7,460 cents becoming 75 dollars, and therefore
      // carries the exact rials beside it.
      const told =
        random() < 0.5
          ? { mablagh: `${rials / 10}`, currencyId: tomanCurrencyId }
          : {
              mablagh: `${Math.round(cents / 100)}`,
              currencyId: 'usd',
              rialMablagh: `${rials}`,
              mablaghBanki: `${rials}`,
            };
      await plain({ ...known, ...told, hesabBankiId, hesabBankiMaghsadId, tarikh: new Date(when).toISOString() });
      await settled();
    };
    // Exchanges are written down more often than other movements: 40% before the message, 40%
    // after it, and a fifth not at all.
    if (who < 0.4) await write(at - between(1, 50) * minute);
    if (isBought) {
      await tell('a', 'hazine', rials, at);
      await tell('dollars', 'daramad', cents, at + minute);
    } else {
      await tell('dollars', 'hazine', cents, at);
      await tell('a', 'daramad', rials, at + minute);
    }
    if (who > 0.6) await write(at + between(2, 60) * minute);
  }

  /** At the moment of the last message: whatever the bank knows of has happened by then. */
  const balances = () => {
    const rates = store.get(currencyRatesProvider);
    const all = store.get(collections.transaction.listProvider)!;
    // Each account has its own cutoff, since their last messages come at different times. A
    // transfer can thus already count for one account and not yet for the other.
    const sumOf = (id: string) =>
      all
        .filter(({ tarikh }) => Date.parse(tarikh!) <= toldAt[id]!)
        .reduce(
          (sum, transaction) =>
            sum + effectOn(id === 'dollars' ? dollars : { id, currencyId: null }, transaction, rates),
          0,
        );
    // Dollars are summed as decimals, where 0.1 + 0.2 is not exactly 0.3. Rounding to whole cents
    // makes an exact comparison with held possible.
    return { a: sumOf('a'), b: sumOf('b'), dollars: Math.round(sumOf('dollars') * 100) };
  };
  return {
    between,
    live,
    liveInDollars,
    exchangeMoney,
    tell,
    held,
    balances,
    /** What the app asks about in the evening. */
    async confirmTransfers() {
      // Goes through the pairs as they stood at the start, each recorded before the next begins.
      for (const pair of store.get(transferPairsProvider)) await recordTransfer(pair);
    },
    stop() {
      for (const unfollow of follow) unfollow();
      stop();
    },
  };
}

// phone is shared by the whole module, so the clock of one week must not carry over into the next.
afterEach(() => {
  phone.now = undefined;
});

test.each([1, 2, 3, 4])(
  'week %i',
  async (seed) => {
    const { live, liveInDollars, exchangeMoney, tell, between, held, balances, confirmTransfers, stop } =
      await householdOf(seed);
    // Opening balances, without which nothing could be spent. 150,000 cents lie above the limit in
    // liveInDollars, so dollars can be spent from the first evening.
    await tell('a', 'daramad', 300_000_000, monday);
    await tell('b', 'daramad', 200_000_000, monday + minute);
    await tell('dollars', 'daramad', 150_000, monday + 2 * minute);
    for (let days = 0; days < 7; days++) {
      // Each day begins at 9:00. Six movements at most 179 minutes apart end at 2:54 at the
      // latest, the exchange follows at 4:59 and a late note on it by 5:58. The earliest note of
      // the next day is at 7:31, so the days do not overlap.
      let at = monday + days * day + 120 * minute;
      for (let count = between(3, 7); count > 0; count--) {
        await live(at);
        // A note that follows its message comes at most 119 minutes later, so it is written before
        // the next message arrives.
        at += between(125, 180) * minute;
      }
      await liveInDollars(at);
      await exchangeMoney(at + 125 * minute);
      await confirmTransfers();
      // Has to follow confirmTransfers, since a deposit that still waits in a pair is missing from
      // the transactions. Records may settle a little later, hence up to three seconds of retries.
      await vi.waitFor(() => expect(balances(), `evening ${days}`).toEqual(held), 3000);
    }
    stop();
  },
  60_000,
);
