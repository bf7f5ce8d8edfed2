// What a link or a notification may ask to do with one recurring payment.
import { askInAWeek } from '#core/live/due-answers.ts';
import { dayNumber } from '#core/model/day-number.ts';
import { memberOf } from '#core/model/json.ts';
import type { RecurringTransaction } from '#core/model/records/recurring-transaction.ts';
import { words } from '#core/model/words.ts';
import { tr } from '#core/state/language.ts';
import { showConfirmSheet } from '#core/ui/messages/confirm-sheet.tsx';
import { showSaveFailure, showToast } from '#core/ui/messages/toast.tsx';
import { setRuleActive } from '../store/changes.ts';
import { recordRecurringPayment } from './open-record-payment.tsx';

export const askLater = ({ id, nextRunAt: due }: RecurringTransaction) => askInAWeek({ kind: 'recurring', id, due });

async function pauseIfSure(rule: RecurringTransaction) {
  const isSure = await showConfirmSheet({
    title: tr('این قالب مکث شود؟', 'Pause this recurring item?', 'إيقاف هذا البند مؤقتًا؟'),
    message: tr(
      'تا وقتی دوباره روشنش نکنی سررسیدی نمی‌سازد و در پیش‌بینی‌ها نمی‌آید.',
      'It won’t create dues or count in forecasts until you turn it back on.',
      'لن ينشئ مستحقات ولن يُحتسب في التوقعات حتى تعيد تشغيله.',
    ),
    confirmLabel: tr('مکث', 'Pause', 'إيقاف مؤقت'),
    cancelLabel: tr(...words.cancel),
    icon: 'pause_circle_outline',
  });
  if (isSure) await setRuleActive(rule, false).catch(showSaveFailure);
}

/** By the names that links use; any other does nothing. */
const ruleActions: Readonly<Record<string, (rule: RecurringTransaction) => unknown>> = {
  paid: recordRecurringPayment,
  not_yet: askLater,
  paused: pauseIfSure,
};

/** @param due the day that the link speaks of; an old one must not record the next payment */
export function answerForRule(rule: RecurringTransaction, answer: string | null, due: string | null): unknown {
  if (!rule.active) return;
  if (due && dayNumber(rule.nextRunAt) > dayNumber(due)) {
    return showToast({ kind: 'info', title: tr('قبلاً ثبت شده', 'Already recorded', 'مسجَّل مسبقًا') });
  }
  return memberOf(ruleActions, answer ?? '')?.(rule);
}
