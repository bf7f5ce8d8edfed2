// A bank account, card or wallet.
import { amount, date, flag, id, record, text, textOr } from '../record.ts';

export const HesabBanki = record(
  'HesabBanki',
  {
    id,
    name: textOr(''),
    /** The bank's code. */
    bank: textOr(''),
    shomareCard: text,
    /** The opening balance. */
    mojodiAvaliye: amount,
    /** The present balance in rials; the server computes it. */
    mojodi: amount,
    lastTransactionAt: text,
    updatedAt: text,
    /** Record transactions from one-time-password messages, for banks that send only those. */
    parseOtpSms: flag(),
    rang: text,
    mojodiAvaliyeTarikh: date,
    /** card, cash, deposit or credit */
    noe: text,
    currencyId: text,
  },
  [
    'name',
    'shomareCard',
    'bank',
    'mojodiAvaliye',
    'parseOtpSms',
    'rang',
    'mojodiAvaliyeTarikh?',
    'noe?',
    'currencyId?',
  ],
  (body, account) => {
    body.rang = account.rang ?? '';
  },
);
export type HesabBanki = ReturnType<typeof HesabBanki.read>;
