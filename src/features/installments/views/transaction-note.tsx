// What the form of a recorded transaction says when a payment of a plan made it.
import { useAtomValue } from 'jotai';
import type { Transaction } from '#core/model/records/transaction.ts';
import { useTexts } from '#core/state/language.ts';
import { RecordNote } from '#core/ui/cards/record-note.tsx';
import { untitledText } from '../logic/texts.ts';
import { planOfTransactionProvider } from '../store/plans.ts';

/**
 * Just the id is used: planOfTransactionProvider maps transaction ids to the plan payment behind
 * them, so a transaction that no plan claims gets no note at all.
 */
export function TransactionNote({ transaction: { id } }: { transaction: Transaction }) {
  const t = useTexts();
  const paid = useAtomValue(planOfTransactionProvider).get(id);
  if (!paid) return null;
  // An empty title falls back too, which ?? would let through.
  const title = paid.plan.title || untitledText(t);
  // isOwn picks the promise: for an own plan the installment follows a new amount as well as a
  // deletion, otherwise the note speaks of deletion alone.
  return (
    <RecordNote icon="receipt_long">
      {paid.isOwn
        ? t(
            `پرداختِ قسطِ «${title}». اگر مبلغش را عوض کنی یا حذفش کنی، آن قسط هم تغییر می‌کند.`,
            `Payment of “${title}”. If you change its amount or delete it, the installment follows.`,
            `دفعة قسط «${title}». إن غيّرت مبلغها أو حذفتها يتغيّر القسط معها.`,
          )
        : t(
            `پرداختِ قسطِ «${title}». اگر حذفش کنی، آن قسط دوباره پرداخت‌نشده می‌شود.`,
            `Payment of “${title}”. If you delete it, the installment is unpaid again.`,
            `دفعة قسط «${title}». إن حذفتها عاد القسط غير مدفوع.`,
          )}
    </RecordNote>
  );
}
