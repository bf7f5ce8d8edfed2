// A bank account, card or wallet.
import { amount, byServer, date, flag, id, record, text, textOr, unlessEmpty } from '../record.ts';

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
    mojodi: byServer(amount),
    /** When the balance was what the person last corrected it to; only the server sets it. */
    mojodiEslahTarikh: byServer(date),
    lastTransactionAt: byServer(text),
    updatedAt: byServer(text),
    /** Record transactions from one-time-password messages, for banks that send only those. */
    parseOtpSms: flag(),
    rang: text,
    mojodiAvaliyeTarikh: unlessEmpty(date),
    /** card, cash, deposit or credit */
    noe: unlessEmpty(text),
    currencyId: unlessEmpty(text),
  },
  {
    together: [['mojodiAvaliye', 'mojodiAvaliyeTarikh']],
    finish: (body, account) => {
      body.rang = account.rang ?? '';
    },
  },
);
export type HesabBanki = ReturnType<typeof HesabBanki.read>;
