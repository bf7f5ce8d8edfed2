// A month as it is lived: banks take fees and penalties, one of them writes of two accounts from one number, and every eighth
// message is lost. People write down what they remember, mostly without the fee. Each evening the accounts hold what the banks
// say, and at the end the spending is that of the paper book.
import { atom } from 'jotai';
import { afterEach, expect, test, vi } from 'vitest';
import { balanceEffectOf, rialsOf, tomanCurrencyId } from '#core/model/money.ts';
import { HesabBanki } from '#core/model/records/hesab-banki.ts';
import { SmsSender } from '#core/model/records/sms-sender.ts';
import { Transaction } from '#core/model/records/transaction.ts';
import { countsInReports } from '#core/model/totals.ts';
import { usualFee } from '#core/model/transfer-fees.ts';
import { phone } from '#core/platform/phone.ts';
import { sms } from '#core/platform/sms.ts';
import { collections } from '#core/storage/index.ts';
import { heldByAccountProvider } from '#features/accounts/index.ts';
import { createTransaction } from '#features/transactions/index.ts';
import { phoneMessagesProvider, waitingCountProvider } from './inbox.ts';
import { phoneWithBanks } from './testing.ts';

vi.mock('#core/auth/index.ts', async (original) => ({
  ...(await original<object>()),
  permissionSetProvider: atom({ allows: () => true }),
}));

const minute = 60_000;
const day = 1440 * minute;
const begin = Date.parse('2026-12-21T06:00:00');
/** Two of them get their messages from one number. */
const cards: Readonly<Record<string, string>> = { a: '7710', b: '4402', card: '3321', deposit: '9015' };

/** The same numbers from 0 to 1 for the same seed. */
function chances(seed: number) {
  let state = seed * 2_654_435_761;
  return () => {
    state = (Math.imul(state ^ (state >>> 15), 2_246_822_519) + 3_266_489_917) >>> 0;
    return state / 2 ** 32;
  };
}

afterEach(() => {
  phone.now = undefined;
});

test.each([1, 8])(
  'month %i',
  async (seed) => {
    const random = chances(seed);
    const between = (low: number, high: number) => Math.floor(low + random() * (high - low));
    const { store, stop } = await phoneWithBanks(begin);
    const unfollow = store.sub(heldByAccountProvider, () => {});
    await collections['hesab-banki'].create(...['card', 'deposit'].map((id) => HesabBanki.read({ id, name: id })));
    await collections['sms-sender'].create(
      ...['card', 'deposit'].map((id) =>
        SmsSender.read({ id, sender: 'Bank24-twin', hesabBankiId: id, marks: [cards[id]] }),
      ),
    );

    const held: Record<string, number> = { a: 310_000_000, b: 90_000_000, card: 45_000_000, deposit: 2_000_000_000 };
    let [arrived, spent] = [0, 0];
    const settled = () => new Promise((resolve) => setTimeout(resolve, 0));
    /** @param rials below 0 what left the account */
    async function move(account: string, rials: number, at: number, isLost = false) {
      held[account]! += rials;
      if (isLost) return;
      const [amount, balance] = [Math.abs(rials), held[account]!].map((sum) => sum.toLocaleString('en-US'));
      const what = rials < 0 ? 'برداشت' : 'واریز';
      const body = `${what}:${amount}${rials < 0 ? '-' : '+'}\nکارت ${cards[account]}\nمانده:${balance}`;
      phone.now = at;
      const address = account in { card: 1, deposit: 1 } ? 'Bank24-twin' : `Bank24-${account}`;
      sms.deliver({ address, body, date: at });
      arrived++;
      await vi.waitFor(() => expect(store.get(phoneMessagesProvider)).toHaveLength(arrived), { interval: 1 });
      await vi.waitFor(() => expect(store.get(waitingCountProvider), body).toBe(0), { interval: 1, timeout: 3000 });
    }
    async function write(at: number, rials: number, more: Partial<Transaction>) {
      phone.now = at;
      const known = {
        id: crypto.randomUUID(),
        source: 'manual',
        currencyId: tomanCurrencyId,
        mablagh: `${rials / 10}`,
      };
      await createTransaction(Transaction.read({ ...known, tarikh: new Date(at).toISOString(), ...more }));
      await settled();
    }

    /** What was lost shows in the next balance; before the first one nobody could know. */
    async function tellOfAll(at: number) {
      for (const [place, account] of Object.keys(held).entries()) {
        const rials = (1000 + place) * 10;
        spent += rials;
        await move(account, -rials, at + place * 5 * minute);
      }
    }

    const expense = (hesabBankiId: string) => ({ transactionType: 'hazine', categoryId: 'hazine', hesabBankiId });
    await tellOfAll(begin);
    for (let days = 0; days < 30; days++) {
      let at = begin + days * day + 120 * minute;
      for (let count = between(2, 5); count > 0; count--, at += between(100, 170) * minute) {
        const [account, other] = random() < 0.5 ? (['a', 'b'] as const) : (['card', 'a'] as const);
        const who = random();
        const rials = between(20, 900) * 10_000;
        if (held[account]! < rials * 3) {
          await move(account, 200_000_000, at);
        } else if (random() < 0.2) {
          // Between own accounts: the bank takes its fee from who sends.
          const moved = {
            transactionType: 'enteghal',
            categoryId: 'enteghal',
            hesabBankiId: account,
            hesabBankiMaghsadId: other,
          };
          if (who < 0.3) await write(at - 9 * minute, rials, { ...moved, includeInReport: false });
          await move(account, -rials - usualFee(rials), at);
          await move(other, rials, at + minute);
          if (who > 0.7) await write(at + 9 * minute, rials, { ...moved, includeInReport: false });
        } else {
          // Sent by card, a fee comes on top of what people remember.
          const fee = random() < 0.4 ? usualFee(rials) : 0;
          spent += rials + fee;
          if (who < 0.3) await write(at - 9 * minute, rials, expense(account));
          await move(account, -rials - fee, at, random() < 0.125);
          if (who > 0.7) await write(at + 9 * minute, rials, expense(account));
        }
      }
      await tellOfAll(at);
      const balances = () =>
        Object.fromEntries([...store.get(heldByAccountProvider)].map(([id, { amount }]) => [id, amount]));
      await vi.waitFor(() => expect(balances(), `evening ${days}`).toEqual(held), 4000);
    }

    const all = store.get(collections.transaction.listProvider)!;
    const counted = all.filter((one) => countsInReports(one) && one.transactionType === 'hazine');
    expect(counted.reduce((sum, one) => sum + rialsOf(one)!, 0)).toBe(spent);
    expect(all.every((one) => !one.bankState || balanceEffectOf(one) === 0)).toBe(true);
    unfollow();
    stop();
  },
  120_000,
);
