// Says that the connection is there again, once everything is with the server. That it was lost is seen in a small mark, and
// said aloud.
import { connectionStatusProvider } from '#core/live/connection-status.ts';
import type { AppEffect } from '#core/navigation/index.ts';
import { tr } from '#core/state/language.ts';
import { storeOwnershipProvider } from '#core/storage/index.ts';
import { say } from '#core/ui/messages/say.tsx';
import { showToastInSilence } from '#core/ui/messages/toast.tsx';

export const tellBackOnline: AppEffect = (store) => {
  let wasCutOff = false;
  const follow = () => {
    // While another tab holds the store, this one asks the server nothing.
    if (store.get(storeOwnershipProvider) === 'elsewhere') return;
    const { level } = store.get(connectionStatusProvider);
    if (level === 'offline' || level === 'serverUnreachable') {
      if (!wasCutOff) say(tr('اتصال قطع شد', 'Connection lost', 'انقطع الاتصال'));
      wasCutOff = true;
    }
    // What waited meanwhile is sent first.
    if (level !== 'online' || !wasCutOff) return;
    wasCutOff = false;
    const title = tr('اتصال برقرار شد', 'Back online', 'عاد الاتصال');
    // A change that was refused on the way is the more important news.
    showToastInSilence({ kind: 'success', icon: 'cloud_done', title });
  };
  follow();
  return store.sub(connectionStatusProvider, follow);
};
