// The transactions that messages stand for.
import type { Texts } from '#core/model/language.ts';
import { amountText } from '#core/model/money.ts';
import { Transaction } from '#core/model/records/transaction.ts';
import type { BankMessage, TransferPair } from './message.ts';
import { titleOfMessage } from './title.ts';

/** The home currency in which the person thinks. */
interface Scale {
  readonly currencyId: string;
  readonly factor: number;
}

/** By this tag a household finds what came from its banks. */
export const smsTag = 'پیامک';

/** Banks write in rials, and each of them counts. What they write in the foreign money of the account stays in that. */
export const moneyOfMessage = ({ amount, foreign }: BankMessage, { factor, currencyId }: Partial<Scale>) =>
  foreign
    ? { mablagh: amountText(foreign.amount), currencyId: foreign.currencyId }
    : { mablagh: amountText(amount / (factor ?? 1)), currencyId };

/** Money that the bank blocks, or lets go, was neither spent nor earned. */
export const isHeldBack = ({ says }: BankMessage): boolean => says === 'blocked' || says === 'released';

export interface TransactionFacts {
  readonly id: string;
  readonly categoryId: string | null;
  /** "sms", or "import" for what was brought in from the past. */
  readonly source: 'sms' | 'import';
  readonly scale: Scale;
  readonly t: Texts;
}

export const transactionOfMessage = (message: BankMessage, { t, scale, ...facts }: TransactionFacts): Transaction =>
  Transaction.read({
    ...facts,
    ...moneyOfMessage(message, scale),
    transactionType: message.direction,
    tarikh: new Date(message.receivedAt).toISOString(),
    hesabBankiId: message.accountId,
    description: titleOfMessage(message.body, message.direction, t),
    tags: [smsTag],
    includeInReport: !isHeldBack(message),
    bankLines: message.lineId ? [message.lineId] : null,
  });

/** Money that only moved counts in no report. */
export const transactionOfTransfer = ({ withdrawal, deposit }: TransferPair, facts: TransactionFacts): Transaction => ({
  ...transactionOfMessage(withdrawal, facts),
  transactionType: 'enteghal',
  hesabBankiMaghsadId: deposit.accountId,
  includeInReport: false,
  bankLines: [withdrawal, deposit].flatMap(({ lineId }) => lineId ?? []),
});
