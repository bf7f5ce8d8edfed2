// Says that the connection is there again, once everything is with the server.
import { connectionStatusProvider } from '#core/live/connection-status.ts';
import type { AppEffect } from '#core/navigation/index.ts';
import { tr } from '#core/state/language.ts';
import { showToast } from '#core/ui/toast.tsx';

export const tellBackOnline: AppEffect = (store) => {
  let before = store.get(connectionStatusProvider).level;
  return store.sub(connectionStatusProvider, () => {
    const { level } = store.get(connectionStatusProvider);
    if (level === 'online' && (before === 'offline' || before === 'serverUnreachable')) {
      showToast({ kind: 'success', icon: 'cloud_done', title: tr('اتصال برقرار شد', 'Back online', 'عاد الاتصال') });
    }
    before = level;
  });
};
