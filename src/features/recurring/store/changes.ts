// What a person does with a recurring payment: sets it up, pauses it, pays what is due or links it to a transaction.

import { lateEdit } from '#core/model/edits.ts';
import type { RecurringPayResult } from '#core/model/enums.ts';
import { nextOccurrence, transactionOfOccurrence } from '#core/model/occurrences.ts';
import { RecurringTransaction } from '#core/model/records/recurring-transaction.ts';
import type { Transaction } from '#core/model/records/transaction.ts';
import { now } from '#core/platform/phone.ts';
import { appStore } from '#core/state/app-store.ts';
import { changeTogether, collections } from '#core/storage/index.ts';
import { checkedTransaction, namedBy } from '#features/transactions/index.ts';
import { fromTodayOn, occurrenceKey } from '../logic/occurrences.ts';
import { formOfRule, type RuleForm, recordOfRule, ruleOfMonthDay } from '../logic/rule-form.ts';

const kind = 'recurring-transaction';
const rules = collections[kind];

/** The payment as it is by now: it may have been changed or paid elsewhere since the page was opened. */
const present = async (rule: RecurringTransaction) => (await rules.find(rule.id)) ?? rule;

/**
 * @param opened the payment that the form was opened with; undefined for a new one
 * @param isGuess the form was filled in from the past, not by the person
 */
export async function saveRule(form: RuleForm, opened: RecurringTransaction | undefined, isGuess: boolean) {
  const recordOf = (entered: RuleForm, held = opened) => recordOfRule(entered, held, isGuess, new Date(now()));
  const edited = recordOf(form);
  if (!opened) {
    await rules.create(edited);
    return edited;
  }
  const held = await present(opened);
  const merged = lateEdit(RecurringTransaction, edited, recordOf(formOfRule(opened)), held);
  const rule = recordOf(formOfRule(merged), held);
  await rules.save(rule);
  return rule;
}

/** A new payment that two phones may tell of at once: it stands once, as it was told last. */
export async function saveToldRule(form: RuleForm, day: number, id: string) {
  const rule = { ...ruleOfMonthDay(form, day, new Date(now())), id };
  await changeTogether([(await rules.find(id)) ? 'save' : 'createUnlessPresent', kind, [rule]]);
}

/** The record without that one change of it; none when it was deleted elsewhere in the meantime. */
const takenBack = <T extends object>(before: T, after: T, present: T | undefined): readonly T[] =>
  present ? [lateEdit(RecurringTransaction, before, after, present)] : [];

/** Completes with the way to undo it. */
export async function setRuleActive(rule: RecurringTransaction, active: boolean) {
  const held = await present(rule);
  const changed = active ? fromTodayOn({ ...held, active }, new Date(now())) : { ...held, active };
  await rules.save(changed);
  return async () => rules.save(...takenBack(held, changed, await rules.find(rule.id)));
}

/** The payment once the occurrence that fell due then is settled; it is never settled twice. */
const settled = (rule: RecurringTransaction, due: string, paidAt: string): RecurringTransaction =>
  Date.parse(rule.nextRunAt) === Date.parse(due)
    ? { ...rule, nextRunAt: nextOccurrence(rule, new Date(due)).toISOString(), lastRunAt: paidAt }
    : rule;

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
  const held = await present(rule);
  const isRecorded = (await collections.transaction.find(id)) !== undefined || isLinked(held, due);
  const next = settled(held, rule.nextRunAt, paidAt);
  if (isRecorded || !withTransaction) {
    await rules.save(next);
    return isRecorded ? 'alreadyExists' : 'skipped';
  }
  const expected = transactionOfOccurrence(rule, id, due);
  const paid = checkedTransaction({
    ...expected,
    mablagh: amountText,
    tarikh: paidAt,
    hesabBankiId: accountId ?? expected.hesabBankiId,
    description: note ?? expected.description,
  });
  await changeTogether(['createUnlessPresent', 'transaction', [paid]], ['save', kind, [next]]);
  return 'created';
}

/** A transaction was taken as that payment, perhaps on another phone while the form was open here. */
const isLinked = ({ id, nextRunAt }: RecurringTransaction, due: Date): boolean =>
  Date.parse(nextRunAt) > +due &&
  (appStore().get(collections.transaction.listProvider) ?? []).some(
    ({ recurringTransactionId, recurringDueAt }) =>
      recurringTransactionId === id && Date.parse(recurringDueAt ?? '') === +due,
  );

/**
 * Takes a recorded transaction as the payment that is due. Completes with the way to undo it; who says with that that it was
 * another payment has written it down, and no phone takes it for this one again.
 */
export async function linkOccurrence(rule: RecurringTransaction, transaction: Transaction) {
  const linked = {
    ...namedBy({ categoryId: rule.categoryId, description: rule.title }, transaction),
    recurringTransactionId: rule.id,
    recurringDueAt: rule.nextRunAt,
  };
  const paidAt = transaction.tarikh ?? new Date(now()).toISOString();
  const held = await present(rule);
  const next = settled(held, rule.nextRunAt, paidAt);
  await changeTogether(['save', 'transaction', [linked]], ['save', kind, [next]]);
  return async (isAnother = false) => {
    const before = isAnother ? { ...transaction, source: 'manual' } : transaction;
    await changeTogether(
      ['save', 'transaction', takenBack(before, linked, await collections.transaction.find(linked.id))],
      ['save', kind, takenBack(held, next, await rules.find(rule.id))],
    );
  };
}
