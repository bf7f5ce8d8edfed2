// Taking a payment back. Only the latest one can be: the installments after an earlier one would move.
import { words } from '#core/model/words.ts';
import { tr } from '#core/state/language.ts';
import { showConfirmSheet } from '#core/ui/messages/confirm-sheet.tsx';
import { showSaveFailure, showToast } from '#core/ui/messages/toast.tsx';
import type { PlanView } from '../../logic/plan-view.ts';
import { takeBackPayment } from '../../store/changes.ts';

/** The latest payment, when this installment is part of it. */
export const takenBackWith = ({ latest }: PlanView, itemId: string | null) =>
  latest && itemId !== null && latest.itemIds.includes(itemId) ? latest : undefined;

/**
 * Asks first, then deletes, then reports. A failed deletion ends in a message here and not in a
 * rejected promise, so callers can start this with void.
 */
export async function askToTakeBack({ plan, latest }: PlanView): Promise<void> {
  if (!latest) return;
  // The message depends on how many installments the payment covered. With three ids in itemIds it
  // names the 3 and says that all of them lose the payment; with one it uses the shorter sentence.
  const isSure = await showConfirmSheet({
    title: tr('حذف شود؟', 'Delete this?', 'هل تريد الحذف؟'),
    message:
      latest.itemIds.length > 1
        ? tr(
            `این پرداخت ${latest.itemIds.length} قسط را پوشش داده و از همه‌ی آن‌ها برداشته می‌شود؛ تراکنشی که ساخته هم حذف می‌شود.`,
            `This payment covered ${latest.itemIds.length} installments and is taken back from all of them, with the transaction it made.`,
            `هذه الدفعة عن ${latest.itemIds.length} أقساط وستُسحب منها كلها مع المعاملة التي أنشأتها.`,
          )
        : tr(
            'این پرداخت با تراکنشی که ساخته حذف می‌شود.',
            'This payment is deleted with the transaction it made.',
            'تُحذف هذه الدفعة مع المعاملة التي أنشأتها.',
          ),
    confirmLabel: tr(...words.delete),
    icon: 'delete_outline',
    destructive: true,
  });
  if (!isSure) return;
  try {
    // The await has to stay inside the try. Without it a rejection would miss the catch, and the
    // success toast would appear before the deletion had finished.
    await takeBackPayment(plan.id, latest.id);
    showToast({ kind: 'success', title: tr('پرداخت حذف شد', 'Payment deleted', 'تم حذف الدفعة') });
  } catch (error) {
    showSaveFailure(error);
  }
}
