// What the form of a recorded transaction says when it paid a debt back.
import { useAtomValue } from 'jotai';
import { ownTransactionOf } from '#core/model/recorded-with.ts';
import type { Transaction } from '#core/model/records/transaction.ts';
import { useTexts } from '#core/state/language.ts';
import { collections } from '#core/storage/index.ts';
import { RecordNote } from '#core/ui/cards/record-note.tsx';
import { debtorNameProvider } from '../store/debts.ts';

/**
 * Follows the transaction's id to the debt payment that carries it, then to that payment's debt
 * and the debtor's name. The note has two wordings, chosen by `ownTransactionOf`: one says that
 * changes and deletion both reach the payment, the other speaks of deletion alone.
 */
export function TransactionNote({ transaction: { id } }: { transaction: Transaction }) {
  const t = useTexts();
  const payment = useAtomValue(collections['talab-pardakht'].listProvider)?.find(
    ({ transactionId }) => transactionId === id,
  );
  // Without a payment this compares ids with undefined and finds no debt, so the hook can run
  // unconditionally.
  const debt = useAtomValue(collections.talab.listProvider)?.find((held) => held.id === payment?.talabId);
  const nameOf = useAtomValue(debtorNameProvider);
  // Stays below all hooks, since React needs the same hooks in each render. It also covers lists
  // that are still undefined.
  if (!payment || !debt) return null;
  const name = nameOf(debt) || t('بدون نام', 'unnamed', 'بلا اسم');
  return (
    <RecordNote icon="handshake">
      {ownTransactionOf(payment)
        ? t(
            `پرداختِ حساب با «${name}». اگر عوضش کنی یا حذفش کنی، آن پرداخت هم تغییر می‌کند.`,
            `Payment between you and “${name}”. If you change or delete it, the payment follows.`,
            `دفعة بينك وبين «${name}». إن غيّرتها أو حذفتها تغيّرت الدفعة معها.`,
          )
        : t(
            `پرداختِ حساب با «${name}». اگر حذفش کنی، آن پرداخت هم حذف می‌شود.`,
            `Payment between you and “${name}”. If you delete it, the payment goes, too.`,
            `دفعة بينك وبين «${name}». إن حذفتها حُذفت الدفعة معها.`,
          )}
    </RecordNote>
  );
}
