// What the app recorded of a line itself, and how the two stay in step when a late message or a better reading changes the
// statement.
import type { Transaction } from '../records/transaction.ts';
import type { Line } from './line.ts';

export interface OwnRecord {
  readonly transaction: Transaction;
  readonly accountId: string;
  readonly amount: number;
  readonly at: number;
  /** Only balances told of it. */
  readonly isGap: boolean;
  readonly isUntouched: boolean;
}

export interface OwnRecords {
  /** Without what the records explain of which the phone has no message any more. */
  readonly lines: readonly Line[];
  /** By the id of the line. */
  readonly ofLine: ReadonlyMap<string, OwnRecord>;
  /** Gaps that turned out to be none, and what stands there twice. */
  readonly unfounded: readonly Transaction[];
}

const minute = 60_000;

export function ownRecords(lines: readonly Line[], records: readonly OwnRecord[]): OwnRecords {
  const byId = new Map(lines.map((line) => [line.id, line]));
  const ofLine = new Map<string, OwnRecord>();
  const lost: OwnRecord[] = [];
  const unfounded: Transaction[] = [];
  // Two phones, or a person and the app, may have recorded a line at the same moment: the word of a person holds, then a transfer.
  const weight = ({ isUntouched, transaction }: OwnRecord) => (isUntouched ? 0 : 10) + transaction.bankLines!.length;
  for (const record of records.toSorted((a, b) => weight(b) - weight(a))) {
    const known = record.transaction.bankLines!.filter((id) => byId.has(id.replace(/\|rest$/, '')));
    const isTwice = record.isUntouched && known.length > 0 && known.every((id) => ofLine.has(id));
    if (isTwice) unfounded.push(record.transaction);
    else for (const id of known) ofLine.set(id, record);
    if (known.length === 0) lost.push(record);
  }
  // A line may get another name, such as when the bank turns out to have taken a fee.
  const explaining: OwnRecord[] = [];
  for (const record of lost) {
    const { accountId, amount, at, isGap, transaction } = record;
    const same = lines.find(
      (line) =>
        !ofLine.has(line.id) &&
        line.accountId === accountId &&
        Math.abs(line.amount - amount) <= Math.abs(amount) / 100 &&
        Math.abs(line.at - at) <= minute,
    );
    if (same) ofLine.set(same.id, record);
    else if (isGap) unfounded.push(transaction);
    else explaining.push(record);
  }
  const left = lines.flatMap((line): readonly Line[] => {
    if (line.message || ofLine.has(line.id)) return [line];
    const meanwhile = explaining.filter(
      ({ accountId, at }) => accountId === line.accountId && at >= line.from - minute && at <= line.at + minute,
    );
    const amount = meanwhile.reduce((sum, record) => sum - record.amount, line.amount);
    return amount === 0 ? [] : [{ ...line, amount }];
  });
  return { lines: left, ofLine, unfounded };
}
