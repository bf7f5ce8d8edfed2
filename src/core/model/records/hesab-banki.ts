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
    /** The opening balance, in rials. */
    mojodiAvaliye: amount,
    /** The present balance in rials; the server computes it. */
    mojodi: amount,
    /** When the balance was what the person last corrected it to; only the server sets it. */
    mojodiEslahTarikh: date,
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
