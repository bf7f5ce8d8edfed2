// What this device remembers about the chat itself.
import { atom } from 'jotai';
import { booleans, prefAtom } from '#core/state/preferences.ts';
import { collections } from '#core/storage/index.ts';

export const noticeSeenProvider = prefAtom('assistant.chat.noticeSeen', booleans, false);

export const walkDoneProvider = prefAtom('assistant.walkthrough.done', booleans, false);

/** Questions about one's own records make sense only when there are some. */
export const hasRecordsProvider = atom((get) => (get(collections.transaction.listProvider)?.length ?? 0) > 0);
