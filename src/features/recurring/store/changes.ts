// What a person does with a recurring payment: sets it up, pauses it, pays what is due or links it to a transaction.
import type { RecurringPayResult } from '#core/model/enums.ts';
import type { RecurringTransaction } from '#core/model/records/recurring-transaction.ts';
import type { Transaction } from '#core/model/records/transaction.ts';
import { now } from '#core/platform/phone.ts';
import { changeTogether, collections } from '#core/storage/index.ts';
import { checkedTransaction } from '#features/transactions/index.ts';
import { fromTodayOn, nextOccurrence, occurrenceKey, transactionOfOccurrence } from '../logic/occurrences.ts';
import { type RuleForm, recordOfRule } from '../logic/rule-form.ts';

const kind = 'recurring-transaction';
const rules = collections[kind];

/**
 * @param opened the payment that the form was opened with; undefined for a new one
 * @param isGuess the form was filled in from the past, not by the person
 */
export async function saveRule(form: RuleForm, opened: RecurringTransaction | undefined, isGuess: boolean) {
  // What was paid elsewhere while the form was open stays paid.
  const held = opened && ((await rules.find(opened.id)) ?? opened);
  const rule = recordOfRule(form, held, isGuess, new Date(now()));
  await (held ? rules.save(rule) : rules.create(rule));
  return rule;
}

export const setRuleActive = (rule: RecurringTransaction, active: boolean): Promise<void> =>
  rules.save(active ? fromTodayOn({ ...rule, active }, new Date(now())) : { ...rule, active });

/** The payment once its due occurrence is settled. */
const settled = (rule: RecurringTransaction, paidAt: string): RecurringTransaction => ({
  ...rule,
  nextRunAt: nextOccurrence(rule, new Date(rule.nextRunAt)).toISOString(),
  lastRunAt: paidAt,
});

export interface OccurrencePayment {
  readonly amountText: string;
  readonly date: Date;
  readonly accountId: string | null;
  readonly note: string | null;
  /** False when the person recorded it already or paid it in another way. */
  readonly withTransaction: boolean;
}

export async function recordOccurrence(
  rule: RecurringTransaction,
  { amountText, date, accountId, note, withTransaction }: OccurrencePayment,
): Promise<RecurringPayResult> {
  const due = new Date(rule.nextRunAt);
  const paidAt = date.toISOString();
  const id = await occurrenceKey(rule.id, due);
  const isRecorded = (await collections.transaction.find(id)) !== undefined;
  if (isRecorded || !withTransaction) {
    await rules.save(settled(rule, paidAt));
    return isRecorded ? 'alreadyExists' : 'skipped';
  }
  const expected = transactionOfOccurrence(rule, id, due);
  const transaction = checkedTransaction({
    ...expected,
    mablagh: amountText,
    tarikh: paidAt,
    hesabBankiId: accountId ?? expected.hesabBankiId,
    description: note ?? expected.description,
  });
  await changeTogether(['create', 'transaction', [transaction]], ['save', kind, [settled(rule, paidAt)]]);
  return 'created';
}

/** Takes a recorded transaction as the payment that is due. Completes with the way to undo it. */
export async function linkOccurrence(rule: RecurringTransaction, transaction: Transaction) {
  const linked = { ...transaction, recurringTransactionId: rule.id, recurringDueAt: rule.nextRunAt };
  const paidAt = transaction.tarikh ?? new Date(now()).toISOString();
  await changeTogether(['save', 'transaction', [linked]], ['save', kind, [settled(rule, paidAt)]]);
  return () => changeTogether(['save', 'transaction', [transaction]], ['save', kind, [rule]]);
}
