// A recurring payment that records itself waits until its phone has heard from the others. Advice counts it as recorded: who
// is offline on payday has their salary all the same.
import { balanceEffectOf } from '../money.ts';
import { sortNewestFirst } from '../newest-first.ts';
import { dueOccurrences, nextOccurrence, transactionOfOccurrence } from '../occurrences.ts';
import { recordsItself } from '../recurring.ts';
import type { Books } from './books.ts';

export function recordedByNow(books: Books, today: Date): Books {
  const balances = new Map(books.balances);
  const recorded = books.rules.filter(recordsItself).flatMap((rule) =>
    dueOccurrences(rule, today).map((due) => ({
      rule,
      next: nextOccurrence(rule, due).toISOString(),
      transaction: transactionOfOccurrence(rule, `${rule.id} ${due.toISOString()}`, due),
    })),
  );
  if (recorded.length === 0) return books;
  for (const { transaction } of recorded) {
    const { hesabBankiId, hesabBankiMaghsadId } = transaction;
    for (const id of [hesabBankiId, hesabBankiMaghsadId]) {
      if (id) balances.set(id, (balances.get(id) ?? 0) + balanceEffectOf(transaction, id, books.rates));
    }
  }
  const nextOf = new Map(recorded.map(({ rule, next }) => [rule.id, next]));
  return {
    ...books,
    balances,
    transactions: sortNewestFirst([...recorded.map(({ transaction }) => transaction), ...books.transactions]),
    rules: books.rules.map((rule) => ({ ...rule, nextRunAt: nextOf.get(rule.id) ?? rule.nextRunAt })),
  };
}
