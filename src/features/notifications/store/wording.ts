// How a notification reads here: in the digits of the language, and without amounts while these are hidden.
import { atom } from 'jotai';
import { textOf } from '#core/model/json.ts';
import type { NotificationRecord } from '#core/model/records/notification.ts';
import { serverTextProvider } from '#core/money/index.ts';
import { localeControllerProvider } from '#core/state/language.ts';
import { withGroupedAmounts, withoutLeadingEmoji } from '../logic/wording.ts';

export const wordingProvider = atom((get) => {
  const written = get(serverTextProvider);
  const language = get(localeControllerProvider);
  const read = (text: string) => written(withGroupedAmounts(text, language));
  return ({ event, title, message, payload }: NotificationRecord) => {
    // A helpful action carries the words for its card with it.
    const own = event === 'helpful.action' ? payload : {};
    return {
      title: read(withoutLeadingEmoji(textOf(own.title) || title)),
      body: read(textOf(own.body) || message),
    };
  };
});
