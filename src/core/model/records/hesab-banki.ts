// A bank account, card or wallet.
import { isHomeCurrency } from '../money.ts';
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
    /** The opening balance in the account's own currency, when that is a foreign one; null while nobody has said it. */
    mojodiAvaliyeArzi: unlessEmpty(text),
    /** What is taken for it until then: the rials at the rate of their day. */
    mojodiAvaliyeHads: byServer(text),
    /** The present balance in that currency. */
    mojodiArzi: byServer(text),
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
    together: [['mojodiAvaliye', 'mojodiAvaliyeArzi', 'mojodiAvaliyeTarikh', 'currencyId']],
    finish: (body, account) => {
      body.rang = account.rang ?? '';
      if (account.currencyId && !isHomeCurrency(account.currencyId)) body.mojodiAvaliyeArzi = account.mojodiAvaliyeArzi;
    },
  },
);
export type HesabBanki = ReturnType<typeof HesabBanki.read>;
