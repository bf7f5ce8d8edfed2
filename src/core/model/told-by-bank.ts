import type { Transaction } from './records/transaction.ts';

/** Money out, money in. */
export type Direction = 'hazine' | 'daramad';

/** Made from the message of a bank, and the person has not said yet what it was. */
export const isToldByBank = ({ source }: Transaction): boolean => source === 'sms' || source === 'import';
