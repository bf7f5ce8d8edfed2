// What the answers to questions about dues say: not now, never again, and "it was this one".
import { dayMs } from '#core/model/day-number.ts';
import { now } from '#core/platform/phone.ts';
import { appStore } from '#core/state/app-store.ts';
import { hiddenQuestionsProvider } from '#core/state/hidden-questions.ts';
import { tr } from '#core/state/language.ts';
import { showSaveFailure, showToast } from '#core/ui/messages/toast.tsx';
import { showUndoMessage } from '#core/ui/messages/undo.tsx';
import { type DueRecord, putOff } from './put-off.ts';

const week = 7 * dayMs;

/** "Not yet": it stays due, and the question comes back. */
export async function askInAWeek(due: DueRecord) {
  try {
    await putOff(due, now() + week);
    showToast({
      kind: 'success',
      icon: 'schedule',
      title: tr('باشه، یک هفته‌ی دیگر دوباره می‌پرسیم', 'OK, we’ll ask again in a week', 'حسنًا، سنسأل مجددًا بعد أسبوع'),
    });
  } catch (error) {
    showSaveFailure(error);
  }
}

/** "No" or "No thanks": the question stays away unless it is taken back at once. */
export function stopAsking(question: string) {
  const store = appStore();
  void store.set(hiddenQuestionsProvider, question, 'forGood');
  showUndoMessage({
    text: tr('باشه، دیگر نمی‌پرسیم', 'OK, we won’t ask again', 'حسنًا، لن نسأل مجددًا'),
    icon: 'visibility_off',
    tone: 'neutral',
    onAction: () => void store.set(hiddenQuestionsProvider, question, 'no'),
  });
}
