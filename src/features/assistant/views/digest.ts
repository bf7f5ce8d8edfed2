// The week in short, as the assistant tells it on Saturdays.
import { askAssistant } from '#core/live/ask-assistant.ts';
import { isAssistantOfferedProvider } from '#core/live/assistant-status.ts';
import { NotificationRecord } from '#core/model/records/notification.ts';
import { serverTextProvider } from '#core/money/index.ts';
import { appStore } from '#core/state/app-store.ts';
import { tr } from '#core/state/language.ts';
import { showExplanation } from '#core/ui/messages/explanation.tsx';

/**
 * Opens a weekly summary from a raw notice as an explanation, with a way to ask the assistant
 * about it. The notice is parsed first; its message is then shown through the server text function
 * but goes unchanged into the question. Language and settings are read once, at the time of the
 * call.
 */
export function openDigest(notice: unknown) {
  const { title, message } = NotificationRecord.read(notice);
  const { get } = appStore();
  const question = tr(
    `این خلاصه‌ی هفته‌ام است:\n${message}\n\nمهم‌ترین نکته‌اش را برایم توضیح بده و بگو هفته‌ی بعد چه کار کنم.`,
    `Here is my weekly summary:\n${message}\n\nExplain the most important point and tell me what to do next week.`,
    `هذا ملخّص أسبوعي:\n${message}\n\nاشرح لي أهم نقطة فيه وقل لي ماذا أفعل الأسبوع القادم.`,
  );
  return showExplanation(
    { text: get(serverTextProvider)(message), tone: 'neutral', rows: [] },
    {
      title,
      ...(get(isAssistantOfferedProvider) && {
        // Spreading false adds nothing, so without an offered assistant the `onAsk` key is absent
        // altogether.
        onAsk: () => askAssistant({ scope: 'notification', label: title, question }),
      }),
    },
  );
}
