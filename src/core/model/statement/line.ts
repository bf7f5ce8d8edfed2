// What the banks tell and what people write down, as a statement compares them. All sums are in the smallest unit of their
// account: rials, or cents. Below 0 stands what left it.

/** What the words of a message say that the money was, where they do. */
export type Says = 'transfer' | 'refund' | 'bounced' | 'blocked' | 'released' | 'cash' | 'cheque' | 'due' | null;

export interface Message {
  readonly id: string;
  readonly amount: number;
  /** Named beside the amount. */
  readonly fee: number;
  readonly balance: number | null;
  /** In epoch milliseconds, as all times here. */
  readonly at: number;
  /** The end of the card or of the number that it names. */
  readonly mark: string | null;
  readonly says: Says;
  /** Only a word says which way the money went; the balance knows it better. */
  readonly mayTurn?: boolean;
}

/** One movement on one account: told by a message, or by the balances before and after it. */
export interface Line {
  /** The same on all phones to which the bank writes. */
  readonly id: string;
  readonly accountId: string;
  readonly amount: number;
  /** The part of the amount that the bank took for itself. */
  readonly fee: number;
  /** It happened between these two. */
  readonly from: number;
  readonly at: number;
  readonly says: Says;
  /** None where only the balances tell of it. */
  readonly message: Message | null;
  /** The balance before it proves it, to the rial. */
  readonly isProven: boolean;
  /** Only the newest balance tells of it, and it is much: it waits for the next message, unless somebody wrote it down. */
  readonly isDoubted?: true;
  /** Under what a person filed what was recorded of it. */
  readonly categoryId?: string | null;
}

/** What an entry settles: its sum is only planned, and its day is that of the tap. */
export type Due = 'rule' | 'instalment' | 'cheque' | 'invoice';

/** What it does to one account. A transfer has two sides, and the banks write of both. */
export interface Side {
  readonly accountId: string;
  readonly amount: number;
  /** It was written in another money, and the app's rate is never that of the bank. */
  readonly isConverted?: boolean;
}

/** What somebody wrote down, or a recurring payment did. */
export interface Entry {
  readonly id: string;
  readonly sides: readonly Side[];
  readonly at: number;
  readonly isTransfer: boolean;
  /** It recorded itself, and only foresees. */
  readonly isForeseen: boolean;
  readonly due?: Due | undefined;
  readonly categoryId?: string | null;
}

/** Names one side of an entry. */
export const sideKey = (entryId: string, accountId: string): string => `${entryId}>${accountId}`;
