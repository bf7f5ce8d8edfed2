// What somebody had written down, before the figures of the bank took its place.
import { docOf } from '../json.ts';
import type { Transaction } from '../records/transaction.ts';

const own = [
  'mablagh',
  'currencyId',
  'karmozd',
  'rialMablagh',
  'mablaghBanki',
  'tarikh',
  'hesabBankiId',
  'hesabBankiMaghsadId',
] as const satisfies readonly (keyof Transaction)[];

/** The bank's line stands for what a person wrote down, and not for itself. */
export const isJoined = ({ asWritten }: Transaction): boolean => Boolean(asWritten);

export const withWritten = (told: Transaction, written: Transaction): Transaction => ({
  ...told,
  asWritten: JSON.stringify(Object.fromEntries(own.map((name) => [name, written[name] || null]))),
});

/** As it stood before. Empty, not absent, tells the server that a field is cleared. */
export function asWritten(transaction: Transaction): Transaction {
  if (!isJoined(transaction)) return transaction;
  const written: Partial<Transaction> = docOf(JSON.parse(transaction.asWritten!));
  const mablaghBanki = written.mablaghBanki ?? (transaction.mablaghBanki ? '' : null);
  return { ...transaction, ...written, asWritten: '', bankLines: [], mablaghBanki };
}

/**
 * What a person corrects afterwards holds, and no statement changes it again. On another account, or the other way, it is
 * something else than what the bank told.
 */
export function corrected(before: Transaction, edited: Transaction): Transaction {
  if (own.every((name) => edited[name] === before[name])) return edited;
  const { bankLines, hesabBankiId, transactionType } = before;
  // Whether it has moved there is found out anew.
  const open = { ...edited, bankState: edited.bankState && '' };
  if (!bankLines?.length) return open;
  const isIncome = (type: string) => type === 'daramad';
  const isSame = edited.hesabBankiId === hesabBankiId && isIncome(edited.transactionType) === isIncome(transactionType);
  return { ...open, source: 'manual', asWritten: before.asWritten && '', bankLines: isSame ? bankLines : [] };
}
