// What the demo family's banks wrote to its phone: a message for each movement of the last three months, made from the
// family's own records, among them a few that nobody wrote down and what banks send besides.
import { dayMs } from '#core/model/day-number.ts';
import { balanceEffectOf, readAmount } from '#core/model/money.ts';
import type { Transaction } from '#core/model/records/transaction.ts';
import { roundAway } from '#core/model/round.ts';
import { transactionsBetween } from '#server/features/transactions/transactions.ts';
import type { Change } from '#server/store/changes.ts';
import type { Database } from '#server/store/database.ts';
import { listRecords } from '#server/store/records.ts';
import type { Household } from './belongings.ts';
import type { Purse } from './habits.ts';

export interface BankSms {
  readonly address: string;
  readonly body: string;
  readonly date: string;
}

const addresses: Partial<Readonly<Record<Purse, string>>> = { home: 'MELLI', nargess: 'MELLAT', amir: '98700719' };

/** The savings account is not linked yet. */
export const bankSenders = ({ id, account }: Household): Change[] =>
  Object.entries(addresses).map(([purse, sender]) => ({
    kind: 'sms-sender',
    id: id(`sender ${purse}`),
    doc: { name: '', sender, isActive: true, hesabBankiId: account(purse as Purse) },
  }));

interface Movement {
  readonly accountId: string;
  readonly at: number;
  /** Below 0 for money that went out. */
  readonly rials: number;
  readonly balance: number;
}

const digits = (rials: number) => Math.abs(rials).toLocaleString('en-US');
/** An overdrawn account has its minus right beside the number. */
const stated = (balance: number) => `${balance < 0 ? '-' : ''}${digits(balance)}`;
const persian = (text: string) => text.replace(/\d/g, (digit) => '۰۱۲۳۴۵۶۷۸۹'[Number(digit)]!).replaceAll(',', '٬');
const clock = (at: number) => new Date(at).toTimeString().slice(0, 5);

/** Every bank has its own way. */
const layouts: readonly ((movement: Movement) => string)[] = [
  ({ rials, balance, at }) =>
    `${rials < 0 ? 'برداشت' : 'واریز'}:${digits(rials)}${rials < 0 ? '-' : '+'}\nمانده:${stated(balance)}\nساعت ${clock(at)}`,
  ({ rials, balance }) =>
    persian(
      `${rials < 0 ? 'برداشت از' : 'واریز به'} حساب شما\nمبلغ: ${digits(rials)} ریال\nمانده: ${stated(balance)} ریال`,
    ),
  ({ rials, balance }) =>
    `حساب 0107****3321\n${rials < 0 ? 'خرید' : 'واریز'} مبلغ ${digits(rials)} ریال\nموجودی ${stated(balance)} ریال`,
];

/** What stands in no record, as days before the newest one and rials. */
const forgotten = [
  [2.4, -1_857_700],
  [9.6, -4_203_300],
  [23.5, -961_100],
  [41.3, 3_502_200],
  [66.6, -2_704_400],
] as const;

const besides = [
  'با خرید بالای 5,000,000 ریال از فروشگاه 20 درصد تخفیف بگیرید',
  'تراکنش ناموفق\nبرداشت 1,200,000 ریال\nموجودی کافی نیست',
  'وام 500,000,000 ریالی با سود 4 درصد. www.bank.ir',
  'خرید\nرمز پویا: 482913\nمبلغ: 1,350,000 ریال\nاعتبار تا 18:42',
  'مشتری گرامی، سررسید قسط شما 11,300,000 ریال است',
];

export interface LinkedAccount {
  readonly id: string;
  readonly address: string;
  /** Its present balance by the records, in rials. */
  readonly balance: number;
}

/** @param transactions of the time in question, the newest first */
function bankMessagesOf(
  transactions: readonly Transaction[],
  accounts: readonly LinkedAccount[],
  { isForgetful = true } = {},
): readonly BankSms[] {
  const newest = Date.parse(transactions[0]?.tarikh ?? '');
  return accounts
    .flatMap(({ id: accountId, address, balance }, bank) => {
      const moved = transactions
        .map((transaction) => ({ at: Date.parse(transaction.tarikh!), rials: balanceEffectOf(transaction, accountId) }))
        .filter(({ rials }) => rials !== 0);
      const lost = (bank === 0 && isForgetful ? forgotten : [])
        // On a second phone they may have been written down already.
        .filter(([, rials]) => !moved.some((movement) => movement.rials === rials))
        .map(([days, rials]) => ({ at: newest - days * dayMs, rials }));
      // From the present balance back to the first movement.
      let held = lost.reduce((sum, { rials }) => sum + rials, roundAway(balance));
      const receipts = [...moved, ...lost]
        .sort((a, b) => b.at - a.at)
        .map(({ at, rials }) => {
          const message = layouts[bank % layouts.length]!({ accountId, at, rials, balance: held });
          held -= rials;
          return { address, body: message, at: at + 20_000 };
        });
      const others = besides.map((body, index) => ({ address, body, at: newest - (index * 17 + bank + 3) * dayMs }));
      return [...receipts, ...others];
    })
    .sort((a, b) => a.at - b.at)
    .map(({ at, ...message }) => ({ ...message, date: new Date(at).toISOString() }));
}

/** The last 90 days, the oldest first. */
export function messagesOfHousehold(db: Database, owner: string): readonly BankSms[] {
  const now = Date.now();
  const accounts = new Map(listRecords(db, owner, 'hesab-banki').map(({ id, doc }) => [id, readAmount(doc.mojodi)]));
  const linked = listRecords(db, owner, 'sms-sender').map(({ doc }) => ({
    id: String(doc.hesabBankiId),
    address: String(doc.sender),
    balance: accounts.get(String(doc.hesabBankiId)) ?? 0,
  }));
  return bankMessagesOf(transactionsBetween(db, owner, now - 90 * dayMs, now), linked);
}
