// How the device stands with its server: in one word, in figures, and with the button that brings them together.
import { useAtomValue } from 'jotai';
import { type ConnectionLevel, connectionStatusProvider } from '#core/live/connection-status.ts';
import { errorMessageOf } from '#core/model/api-error.ts';
import { formatNumber } from '#core/model/format.ts';
import { formatJalaliDateTime } from '#core/model/jalali.ts';
import type { AppLanguage, Texts } from '#core/model/language.ts';
import { words } from '#core/model/words.ts';
import { useLanguage, useTexts } from '#core/state/language.ts';
import { queueProvider, requestSync, type SyncOverview, syncStatusProvider } from '#core/storage/index.ts';
import { AppButton } from '#core/ui/buttons/app-button.tsx';
import { HeroCard } from '#core/ui/cards/accent-surfaces.tsx';
import { Icon, type IconName } from '#core/ui/icons/icon.tsx';
import { BusySpinner } from '#core/ui/messages/busy-spinner.tsx';
import { useColors } from '#core/ui/theme/accent-tone.tsx';
import type { ColorToken } from '#core/ui/theme/palette.ts';

/**
 * Turns the connection level into one card. The level picks an entry of looks, which gives the
 * colour, the icon and the two texts, and the texts are filled in from the sync status. The counts
 * and the time of the last sync come from that status too and do not depend on the level. The
 * button only asks for a sync; its progress comes back through the same subscribed stores, which
 * redraw the card.
 */
interface Look {
  readonly color: ColorToken;
  /** Without one the card shows that it is at work. */
  readonly icon?: IconName;
  title(t: Texts, status: SyncOverview): string;
  message(t: Texts, status: SyncOverview): string;
}

/**
 * Typed as a Record over ConnectionLevel, so a new level without an entry does not compile. Only
 * syncing leaves out the icon, and that is what brings up the spinner.
 */
const looks: Readonly<Record<ConnectionLevel, Look>> = {
  offline: {
    color: 'textMuted',
    icon: 'cloud_off',
    title: (t) => t('آفلاین', 'Offline', 'غير متصل'),
    message: (t) =>
      t(
        'دستگاه آفلاین است؛ برای همگام‌سازی به اینترنت متصل شوید.',
        'Your device is offline. Connect to the internet to sync.',
        'جهازك غير متصل. اتصل بالإنترنت للمزامنة.',
      ),
  },
  serverUnreachable: {
    color: 'danger',
    icon: 'cloud_off',
    title: (t) => t('بدون اتصال به سرور', 'No server connection', 'لا اتصال بالخادم'),
    // No error at all, or one of kind 'network', gets the general advice to check the connection.
    // Any other kind is explained by its own message, since that advice would mislead there.
    message: (t, { error }) =>
      error && error.kind !== 'network'
        ? errorMessageOf(t, error)
        : t(
            'اتصال به سرور برقرار نشد. اینترنت خود را بررسی کنید و دوباره تلاش کنید.',
            'Couldn’t reach the server. Check your internet connection and try again.',
            'تعذّر الوصول إلى الخادم. تحقق من اتصالك بالإنترنت وحاول مجددًا.',
          ),
  },
  syncing: {
    color: 'success',
    title: (t) => t('در حال همگام‌سازی…', 'Syncing…', 'جارٍ المزامنة…'),
    message: (t) => t('در حال همگام‌سازی با سرور…', 'Syncing with the server…', 'جارٍ المزامنة مع الخادم…'),
  },
  pending: {
    color: 'textMuted',
    icon: 'cloud_upload',
    // Failed changes are counted in with the waiting ones: 2 pending and 1 failed give “Queued
    // (3)”.
    title: (t, { pending, failed }) => {
      const count = pending + failed;
      return t(`در صف (${count})`, `Queued (${count})`, `في الطابور (${count})`);
    },
    // Waiting changes come first: with 2 pending and 1 failed the text speaks of waiting, and the
    // failed one shows only in the tiles. The second text needs pending to be 0.
    message: (t, { pending }) =>
      pending > 0
        ? t(
            'تغییراتی در انتظار همگام‌سازی است.',
            'Some changes are waiting to sync.',
            'هناك تغييرات في انتظار المزامنة.',
          )
        : t(
            'تغییراتی همگام نشد؛ پایین همین صفحه می‌بینی‌شان.',
            'Some changes couldn’t be synced. You’ll find them below.',
            'تعذّرت مزامنة بعض التغييرات؛ تجدها في أسفل الصفحة.',
          ),
  },
  online: {
    color: 'success',
    icon: 'cloud_done',
    title: (t) => t('آنلاین', 'Online', 'متصل'),
    message: (t) =>
      t(
        'به سرور متصل هستید و اطلاعات همگام است.',
        'You’re connected and your data is up to date.',
        'أنت متصل والبيانات محدثة.',
      ),
  },
};

const lastSyncedText = (t: Texts, language: AppLanguage, lastSynced: number) => {
  const time = formatJalaliDateTime(lastSynced, language);
  return t(`آخرین همگام‌سازی: ${time}`, `Last synced: ${time}`, `آخر مزامنة: ${time}`);
};

/**
 * The tiles appear as soon as either count is above 0, and then both are drawn, even one that
 * stands at 0. The line under them has three states: the time of the last sync, “Not synced yet”
 * once the queue has been read, and before that a no-break space, which keeps the line's height so
 * that the card does not jump.
 */
export function StatusCard() {
  const t = useTexts();
  const language = useLanguage();
  const { level } = useAtomValue(connectionStatusProvider);
  const status = useAtomValue(syncStatusProvider);
  // An empty queue is defined as well, so this says only that the reading is over. It keeps “Not
  // synced yet” from flashing up before the local state is known.
  const isRead = useAtomValue(queueProvider) !== undefined;
  const colors = useColors();
  const { color, icon, title, message } = looks[level];
  // Counts syncing as in step, so a run started from online keeps the label “Sync now” and its
  // icon instead of switching to “Retry”. The levels offline, serverUnreachable and pending get
  // “Retry”.
  const isInStep = level === 'online' || level === 'syncing';
  return (
    <HeroCard seedColor={colors[color]}>
      <div className="capped-growth flex items-center gap-12" role="status">
        {icon ? <Icon name={icon} size={28} /> : <BusySpinner color="currentColor" size={22} />}
        <div className="whole-words">
          <h2 className="text-title">{title(t, status)}</h2>
          <p className="text-body">{message(t, status)}</p>
        </div>
      </div>
      {status.pending + status.failed > 0 && (
        <dl className="grid grid-cols-2 gap-10 pt-14">
          <CountTile count={status.pending} label={t('در انتظار', 'Pending', 'معلّق')} />
          <CountTile count={status.failed} label={t('ناموفق', 'Failed', 'فشل')} />
        </dl>
      )}
      <p className="py-12 text-caption">
        {status.lastSynced
          ? lastSyncedText(t, language, status.lastSynced)
          : isRead
            ? t('هنوز همگام‌سازی نشده', 'Not synced yet', 'لم تتم المزامنة بعد')
            : '\u00a0'}
      </p>
      <AppButton
        fullWidth
        icon={isInStep ? 'sync' : 'refresh'}
        label={isInStep ? t('همگام‌سازی اکنون', 'Sync now', 'زامن الآن') : t(...words.retry)}
        loading={level === 'syncing'}
        onPress={() => requestSync({ now: true })}
        variant="light"
      />
    </HeroCard>
  );
}

/**
 * The label precedes the figure in the markup, as a description list wants it, and
 * flex-col-reverse puts the figure on top on the screen. It calls a hook, so it has to be rendered
 * as a component and not called as a plain function.
 */
const CountTile = ({ count, label }: { count: number; label: string }) => (
  <div className="flex flex-col-reverse justify-end rounded-12 bg-white/16 px-12 py-8">
    <dt className="text-caption">{label}</dt>
    <dd className="text-title font-bold">{formatNumber(count, { language: useLanguage() })}</dd>
  </div>
);
