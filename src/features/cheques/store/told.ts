// The bank tells of exactly the money of a cheque, from its account and about its day: then it is cleared. Until somebody said so
// it would be taken off what may be spent once more. And a customer's cheque whose money the bank takes back has bounced.
import { atom } from 'jotai';
import { permissionSetProvider } from '#core/auth/index.ts';
import { awaitedCashing, chequeName } from '#core/model/cheques.ts';
import { dayMs } from '#core/model/day-number.ts';
import { rialsOf } from '#core/model/money.ts';
import { entriesBetween } from '#core/model/newest-first.ts';
import { matchingTransactions } from '#core/model/payment-matches.ts';
import type { Chek } from '#core/model/records/chek.ts';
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
import { matchKey } from '../logic/questions.ts';
import { changeCheque, linkCheque } from './changes.ts';
import { chequesProvider } from './cheques.ts';

/**
 * Watches the bank's transactions and writes into the cheques what they prove, without asking. A
 * derived list pairs each cheque with the one transaction that settles its fate, as 'cleared' or
 * as 'bounced'. takeToldCheques subscribes to that list, writes each pair through linkCheque or
 * changeCheque and offers an undo. The undo stores the pair's key among the hidden questions,
 * which the list reads in turn, so a refused pair does not come back.
 */
interface ToldCheque {
  readonly cheque: Chek;
  readonly transaction: Transaction;
  readonly became: 'cleared' | 'bounced';
}

/** No cheque is cashed before its day, and some are brought to the bank late. */
const days = { daysBefore: 1, daysAfter: 14 } as const;

/** Where two could be it, the person is asked. */
const toldChequesProvider = unhurried(
  atom((get): readonly ToldCheque[] => {
    // Read only for the dependency: now() is no atom, so without this line the time window would
    // not move on when the day changes.
    get(todayProvider);
    const isUnclaimed = get(isUnclaimedProvider);
    if (!isUnclaimed || !get(permissionSetProvider).allows('chek_update')) return [];
    const [moment, categories, isHidden] = [now(), get(categoriesByIdProvider), get(hiddenQuestionsProvider)];
    const all = entriesBetween(get(transactionsProvider) ?? [], moment - 45 * dayMs, moment + dayMs);
    const told = all.filter((one) => isToldByBank(one) && one.bankLines?.length && isUnclaimed(one));
    // Leads from the id of a refunded transaction to the 'hazine' entry that took the money back.
    // It is built from all entries in the window, not from told, so such an entry counts even
    // where isToldByBank says no.
    const takenBack = new Map(
      all.flatMap((one) => (one.transactionType === 'hazine' && one.refundOfId ? [[one.refundOfId, one]] : [])),
    );
    return (get(chequesProvider) ?? []).flatMap((cheque): readonly ToldCheque[] => {
      const back = cheque.vaziat === 'vosul_shode' ? takenBack.get(cheque.transactionId ?? '') : undefined;
      if (back) return isHidden(matchKey(cheque, back)) ? [] : [{ cheque, transaction: back, became: 'bounced' }];
      const awaited = awaitedCashing(cheque);
      if (!awaited) return [];
      // rialMablagh is blanked in a copy, so a rial amount stored there has no part in the
      // comparison. The match below wants equal rials, not nearly equal ones.
      const rials = rialsOf({ ...cheque, rialMablagh: null });
      const [transaction, other] = matchingTransactions(
        { ...awaited, ...days },
        told.filter((one) => rialsOf(one) === rials),
        moment,
        categories,
      );
      // The second match is fetched only to see whether there is one. Two fitting transactions of
      // 5,000,000 rials for one cheque give no pair at all; a single one gives a pair unless its
      // key was hidden.
      const isIt = transaction && !other && !isHidden(matchKey(cheque, transaction));
      return isIt ? [{ cheque, transaction, became: 'cleared' }] : [];
    });
  }),
);

export function takeToldCheques(store: AppStore): () => void {
  const taken = new Set<string>();
  async function take({ cheque, transaction, became }: ToldCheque) {
    const key = matchKey(cheque, transaction);
    // The key is noted before the first await, so a run that starts while the write is under way
    // does not write the pair twice. A failed write keeps its key and is not tried again under
    // this subscription.
    if (taken.has(key)) return;
    taken.add(key);
    const isCleared = became === 'cleared';
    const undo = await (isCleared ? linkCheque(cheque, transaction) : changeCheque(cheque, { vaziat: 'bargashti' }));
    const name = chequeName(cheque);
    showUndoMessage({
      text: isCleared
        ? tr(
            `چکِ ${name} با پیامکِ بانک وصول شد`,
            `Cheque ${name} cleared, as the bank told`,
            `حُصّل شيك ${name} حسب رسالة البنك`,
          )
        : tr(`بانک چکِ ${name} را برگرداند`, `The bank returned cheque ${name}`, `أعاد البنك شيك ${name}`),
      icon: isCleared ? 'task_alt' : 'replay',
      tone: isCleared ? 'success' : 'neutral',
      async onAction() {
        // Stored before the undo, because an undone cheque fits its transaction again. The set of
        // taken keys lasts only as long as this subscription.
        await store.set(hiddenQuestionsProvider, key, 'forGood');
        await undo().catch(showSaveFailure);
      },
    });
  }
  const run = () => {
    // The writes are not awaited one after another, and each has its own catch, so one failing
    // cheque does not hold up the others.
    for (const one of store.get(toldChequesProvider)) take(one).catch((error) => reportError(error));
  };
  // Jotai calls a subscriber on changes only, so run is also called once by hand for the pairs
  // that are there already.
  const stop = store.sub(toldChequesProvider, run);
  run();
  return stop;
}
