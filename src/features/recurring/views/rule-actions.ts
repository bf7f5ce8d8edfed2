// What a link or a notification may ask to do with one recurring payment.
import { putOff } from '#core/live/put-off.ts';
import type { RecurringTransaction } from '#core/model/records/recurring-transaction.ts';
import { now } from '#core/platform/phone.ts';
import { tr } from '#core/state/language.ts';
import { showConfirmSheet } from '#core/ui/overlays.tsx';
import { showSaveFailure, showToast } from '#core/ui/toast.tsx';
import { setRuleActive } from '../store/changes.ts';
import { recordRecurringPayment } from './open-record-payment.tsx';

const week = 7 * 86_400_000;

export async function askLater(rule: RecurringTransaction) {
  try {
    await putOff({ kind: 'recurring', id: rule.id, due: rule.nextRunAt }, now() + week);
    showToast({
      kind: 'success',
      title: tr('باشه، یک هفته‌ی دیگر دوباره می‌پرسیم', "OK, we'll ask again in a week", 'حسنًا، سنسأل مجددًا بعد أسبوع'),
    });
  } catch (error) {
    showSaveFailure(error);
  }
}

async function pauseIfSure(rule: RecurringTransaction) {
  const isSure = await showConfirmSheet({
    title: tr('این قالب مکث شود؟', 'Pause this recurring item?', 'إيقاف هذا البند مؤقتًا؟'),
    message: tr(
      'تا وقتی دوباره روشنش نکنی سررسیدی نمی‌سازد و در پیش‌بینی‌ها نمی‌آید.',
      "It won't create dues or count in forecasts until you turn it back on.",
      'لن ينشئ مستحقات ولن يُحتسب في التوقعات حتى تعيد تشغيله.',
    ),
    confirmLabel: tr('مکث', 'Pause', 'إيقاف مؤقت'),
    cancelLabel: 'لغو',
    icon: 'pause_circle_outline',
  });
  if (isSure) await setRuleActive(rule, false).catch(showSaveFailure);
}

/** By the names that links use; any other does nothing. */
export const ruleActions: Readonly<Record<string, (rule: RecurringTransaction) => unknown>> = {
  paid: recordRecurringPayment,
  not_yet: askLater,
  paused: pauseIfSure,
};
