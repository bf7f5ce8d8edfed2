// The open line to the server lives as long as the signed-in period. It also brings the news that the person's role
// changed: what they may do is then read again, with their consent, since pages may close.
import { reloadProfileProvider } from '#core/auth/index.ts';
import type { AppEffect } from '#core/navigation/index.ts';
import { realtimeClientProvider } from '#core/network/index.ts';
import { useTexts } from '#core/state/language.ts';
import { AppButton } from '#core/ui/app-button.tsx';
import { Icon } from '#core/ui/icon.tsx';
import { AppSheetFrame, showAppSheet } from '#core/ui/overlays.tsx';

export const keepRealtimeSession: AppEffect = (store) => {
  const client = store.get(realtimeClientProvider);
  // True while the sheet is open. Further changes of the role that arrive meanwhile are dropped,
  // so that sheets do not pile up: the open one stands for them.
  let asking = false;
  const askToRefresh = async () => {
    if (asking) return;
    asking = true;
    // Resolves with what the sheet hands to `close`: true for "Refresh now", false for "Later". It
    // cannot be dismissed, so that the choice is made with a button.
    const accepted = await showAppSheet<boolean>((close) => <SecurityUpdate onClose={close} />, {
      dismissible: false,
      role: 'alertdialog',
    });
    asking = false;
    // After "Later" the profile stays as it was read. The next such event asks again, since
    // `asking` is already back to false.
    if (accepted) store.set(reloadProfileProvider);
  };
  const unlisten = client.events.listen((event) => {
    // The client gives this message no kind of its own, so it is recognised by its raw type. The
    // listener does not wait for the answer.
    if (event.kind === 'unknown' && event.type === 'role.permissions.changed') void askToRefresh();
  });
  // Listening starts before the line is resumed, so that an event arriving right after it opens is
  // not missed.
  client.resume();
  return () => {
    // Unlistened first, so that nothing the closing line still reports can open a sheet.
    unlisten();
    client.close();
  };
};

function SecurityUpdate({ onClose }: { onClose: (accepted: boolean) => void }) {
  const t = useTexts();
  const title = t('تغییرات امنیتی', 'Security update', 'تحديث أمني');
  return (
    <AppSheetFrame showHandle={false} label={title}>
      <div className="flex flex-col items-center gap-8 pt-8 text-center">
        <span className="grid size-64 place-items-center rounded-full bg-warning-soft text-warning">
          <Icon name="shield" size={32} />
        </span>
        <h2 className="mt-8 text-title font-bold">{title}</h2>
        <p className="text-body text-text-muted">
          {t(
            'دسترسی‌های شما تغییر کرد. برای اعمال تغییرات، صفحه باید به‌روزرسانی شود.',
            'Your permissions changed. The page needs to refresh to apply the changes.',
            'تغيّرت صلاحياتك. يجب تحديث الصفحة لتطبيق التغييرات.',
          )}
        </p>
        <div className="mt-16 flex w-full flex-col gap-8">
          <AppButton
            fullWidth
            icon="refresh"
            label={t('به‌روزرسانی الان', 'Refresh now', 'تحديث الآن')}
            onPress={() => onClose(true)}
          />
          <AppButton fullWidth variant="ghost" label={t('بعداً', 'Later', 'لاحقاً')} onPress={() => onClose(false)} />
        </div>
      </div>
    </AppSheetFrame>
  );
}
