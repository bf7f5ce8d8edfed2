// A transaction: an expense, an income or a transfer between two accounts.
import { nilId } from '../ids.ts';
import {
  amount,
  byServer,
  date,
  day,
  flag,
  id,
  int,
  record,
  text,
  textOr,
  texts,
  textsOrNull,
  unlessEmpty,
} from '../record.ts';

export const Transaction = record(
  'Transaction',
  {
    id,
    mablagh: amount,
    currencyId: text,
    /** What a foreign amount is worth in rials: as `mablaghBanki` says, else at the rate of its own day. */
    rialMablagh: byServer(text),
    /** How many rials really moved for a foreign amount, where the bank or the person told; none for rials and tomans. */
    mablaghBanki: unlessEmpty(text),
    /** hazine (expense), daramad (income) or enteghal (transfer) */
    transactionType: textOr('hazine'),
    tarikh: date,
    categoryId: text,
    /** The account moved from, or into for an income. */
    hesabBankiId: text,
    /** Where a transfer goes. */
    hesabBankiMaghsadId: text,
    raveshPardakhtId: text,
    description: text,
    tags: texts(),
    dongTransactionId: byServer(text),
    includeInReport: flag(true),
    recurringTransactionId: text,
    recurringDueAt: day,
    /** manual, sms, import or assistant */
    source: unlessEmpty(text),
    /** The fee; part of no sum, and of a balance only where the bank told that it took it for a transfer. */
    karmozd: amount,
    rasidCount: byServer(int()),
    /** The transaction that this one refunds; empty when that link was taken away. */
    refundOfId: unlessEmpty(text),
    /** The lines of the bank's statement that it stands for: one, or one on each account of a transfer. */
    bankLines: unlessEmpty(textsOrNull),
    /** Those of which a person said that they were something else. */
    notBankLines: unlessEmpty(textsOrNull),
    /** Not moved yet (waits) or written down twice (twice), as the bank's balance proves: then it counts in nothing. */
    bankState: unlessEmpty(text),
    /** What was written down before the bank's figures took its place, as JSON. */
    asWritten: unlessEmpty(text),
  },
  {
    together: [
      ['mablagh', 'karmozd', 'currencyId', 'rialMablagh', 'mablaghBanki', 'asWritten'],
      ['transactionType', 'hesabBankiId', 'hesabBankiMaghsadId'],
    ],
    finish: (body, transaction) => {
      if (transaction.refundOfId === '') body.refundOfId = nilId;
      body.contracts = [];
    },
  },
);
export type Transaction = ReturnType<typeof Transaction.read>;
