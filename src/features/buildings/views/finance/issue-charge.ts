// Charges all units for this month.

import { newId } from '#core/model/ids.ts';
import type { RecurringCharge } from '#core/model/records/building.ts';
import { tr } from '#core/state/language.ts';
import { showConfirmSheet } from '#core/ui/messages/confirm-sheet.tsx';
import { showErrorToast, showToast } from '#core/ui/messages/toast.tsx';
import { tick } from '#core/ui/theme/motion.ts';
import { issueCharge } from '../../store/changes.ts';

/**
 * Runs from a press and not during rendering, so it takes its texts from tr, as the hook useTexts
 * can't be called here. Once the user has agreed, a failure to issue ends in an error toast and is
 * not thrown on, so the caller can drop the promise.
 */
export async function askToIssue(buildingId: string, charge: RecurringCharge) {
  const isSure = await showConfirmSheet({
    title: tr('صدور شارژ', 'Issue charge', 'إصدار الرسوم'),
    message: tr(
      'یک تراکنش برای این دوره ساخته و بین واحدها تقسیم می‌شود.',
      'A transaction will be created for this period and split among the units.',
      'سيتم إنشاء معاملة لهذه الفترة وتقسيمها بين الوحدات.',
    ),
    confirmLabel: tr('صدور این ماه', 'Issue this month', 'إصدار هذا الشهر'),
    icon: 'send',
  });
  // Closing the sheet without agreeing ends here, before an id is made or anything is sent.
  if (!isSure) return;
  try {
    // Awaited so that the tick and the success message come only after the charge has gone
    // through; if it fails, both are skipped.
    await issueCharge(buildingId, charge, newId());
    tick('medium');
    showToast({
      kind: 'success',
      icon: 'check',
      title: tr(
        'شارژ صادر شد و بین واحدها تقسیم شد.',
        'Charge issued and split among the units.',
        'تم إصدار الرسوم وتقسيمها بين الوحدات.',
      ),
    });
  } catch (error) {
    showErrorToast(error);
  }
}
