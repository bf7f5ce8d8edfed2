// The bank tells of exactly the money that a payment waits for, from its account and on its days, or a person writes it down
// under its category: then it is paid. Until somebody said so the rent would be asked for once more, and missing from what may
// be spent.
import { atom } from 'jotai';
import { permissionSetProvider } from '#core/auth/index.ts';
import { isUnfiled } from '#core/model/advice/meaning.ts';
import { dayMs } from '#core/model/day-number.ts';
import { amountForCurrencyScale, readAmount } from '#core/model/money.ts';
import { entriesBetween } from '#core/model/newest-first.ts';
import { matchingTransactions } from '#core/model/payment-matches.ts';
import type { CategoriesById } from '#core/model/plan/spending.ts';
import type { RecurringTransaction } from '#core/model/records/recurring-transaction.ts';
import type { Transaction } from '#core/model/records/transaction.ts';
import { isToldByBank } from '#core/model/told-by-bank.ts';
import { now } from '#core/platform/phone.ts';
import type { AppStore } from '#core/state/app-store.ts';
import { hiddenQuestionsProvider } from '#core/state/hidden-questions.ts';
import { tr } from '#core/state/language.ts';
import { todayProvider } from '#core/state/today.ts';
import { unhurried } from '#core/state/unhurried.ts';
import { showSaveFailure } from '#core/ui/messages/toast.tsx';
import { showUndoMessage } from '#core/ui/messages/undo.tsx';
import { categoriesByIdProvider } from '#features/categories/index.ts';
import { isUnclaimedProvider, transactionsProvider } from '#features/transactions/index.ts';
import { awaitedPayment, matchKey, unpaidOccurrenceCount } from '../logic/questions.ts';
import { linkOccurrence } from './changes.ts';
import { recurringRulesProvider } from './rules.ts';

interface ToldPayment {
  readonly rule: RecurringTransaction;
  readonly transaction: Transaction;
}

/** What is due on a holiday moves by days. */
const days = { daysBefore: 3, daysAfter: 4 } as const;
const nearby = 6 * dayMs;

/** Who said that it was another payment has made it their own word, and is not contradicted. */
const mayBeTaken = (transaction: Transaction, rule: RecurringTransaction, categories: CategoriesById) =>
  isToldByBank(transaction) ||
  (transaction.source !== 'manual' &&
    transaction.categoryId === rule.categoryId &&
    !isUnfiled(rule.categoryId, categories));

const inRials = ({ mablagh, currencyId }: RecurringTransaction | Transaction) =>
  amountForCurrencyScale(readAmount(mablagh), currencyId);

/** Where two could be it, or nobody knows whether it is still paid, the person is asked. */
const toldPaymentsProvider = unhurried(
  atom((get): readonly ToldPayment[] => {
    get(todayProvider);
    const isUnclaimed = get(isUnclaimedProvider);
    if (!isUnclaimed || !get(permissionSetProvider).allows('transaction_update')) return [];
    const [transactions, categories] = [get(transactionsProvider) ?? [], get(categoriesByIdProvider)];
    const isHidden = get(hiddenQuestionsProvider);
    const moment = new Date(now());
    return get(recurringRulesProvider).flatMap((rule) => {
      const awaited = rule.hesabBankiId ? awaitedPayment(rule, moment) : undefined;
      if (!awaited || unpaidOccurrenceCount(rule, moment) > 1) return [];
      const due = Date.parse(rule.nextRunAt);
      const told = entriesBetween(transactions, due - nearby, due + nearby).filter(
        (one) => mayBeTaken(one, rule, categories) && inRials(one) === inRials(rule) && isUnclaimed(one),
      );
      const [transaction, other] = matchingTransactions({ ...awaited, ...days }, told, moment, categories);
      return transaction && !other && !isHidden(matchKey(rule, transaction)) ? { rule, transaction } : [];
    });
  }),
);

export function takeToldPayments(store: AppStore): () => void {
  const taken = new Set<string>();
  async function take({ rule, transaction }: ToldPayment) {
    const key = matchKey(rule, transaction);
    if (taken.has(key)) return;
    taken.add(key);
    const undo = await linkOccurrence(rule, transaction);
    const name = rule.title?.trim() || transaction.description?.trim() || '';
    showUndoMessage({
      text: isToldByBank(transaction)
        ? tr(
            `«${name}» با پیامکِ بانک ثبت شد`,
            `“${name}” was recorded from the bank’s message`,
            `سُجّل «${name}» من رسالة البنك`,
          )
        : tr(
            `این تراکنش نوبتِ «${name}» حساب شد`,
            `This transaction counts as the “${name}” payment`,
            `احتُسبت هذه المعاملة دفعةَ «${name}»`,
          ),
      icon: 'event_available',
      tone: 'success',
      async onAction() {
        // It is another payment, and is not taken for this one again.
        await store.set(hiddenQuestionsProvider, key, 'forGood');
        await undo(true).catch(showSaveFailure);
      },
    });
  }
  const run = () => {
    for (const payment of store.get(toldPaymentsProvider)) take(payment).catch((error) => reportError(error));
  };
  const stop = store.sub(toldPaymentsProvider, run);
  run();
  return stop;
}
