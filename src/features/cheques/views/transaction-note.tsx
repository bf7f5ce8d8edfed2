// What the form of a recorded transaction says when it is the money of a cheque.
import { useAtomValue } from 'jotai';
import { chequeName } from '#core/model/cheques.ts';
import { ownTransactionOf } from '#core/model/recorded-with.ts';
import type { Transaction } from '#core/model/records/transaction.ts';
import { useTexts } from '#core/state/language.ts';
import { RecordNote } from '#core/ui/cards/record-note.tsx';
import { chequesProvider } from '../store/cheques.ts';

/**
 * Finds the cheque from the transaction's side: the link is the transactionId kept on the cheque,
 * so the cheques are searched for this id.
 */
export function TransactionNote({ transaction: { id } }: { transaction: Transaction }) {
  const t = useTexts();
  // Gives undefined both while the cheques are not read yet and when none carries this id; in
  // either case no note is shown.
  const cheque = useAtomValue(chequesProvider)?.find(({ transactionId }) => transactionId === id);
  if (!cheque) return null;
  const name = chequeName(cheque) || t('بدون نام', 'unnamed', 'بلا اسم');
  // Both wordings say that deleting opens the cheque again. That a new amount carries over to the
  // cheque is said only if ownTransactionOf finds the transaction to be the cheque's own.
  return (
    <RecordNote icon="receipt_long">
      {ownTransactionOf(cheque)
        ? t(
            `وصولِ چکِ «${name}». اگر مبلغش را عوض کنی چک هم تغییر می‌کند، و اگر حذفش کنی چک دوباره باز می‌شود.`,
            `Clearing of the cheque “${name}”. If you change its amount the cheque follows, and if you delete it the cheque is open again.`,
            `تحصيل الشيك «${name}». إن غيّرت مبلغها تغيّر الشيك معها، وإن حذفتها عاد الشيك مفتوحًا.`,
          )
        : t(
            `وصولِ چکِ «${name}». اگر حذفش کنی چک دوباره باز می‌شود.`,
            `Clearing of the cheque “${name}”. If you delete it the cheque is open again.`,
            `تحصيل الشيك «${name}». إن حذفتها عاد الشيك مفتوحًا.`,
          )}
    </RecordNote>
  );
}
