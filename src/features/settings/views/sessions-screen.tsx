// Every device on which the account is signed in, and the way to end all but this one.
import { useAtom } from 'jotai';
import { deviceName } from '#core/model/device-name.ts';
import { formatJalaliDateTime } from '#core/model/jalali.ts';
import { ApiException } from '#core/network/index.ts';
import { tr, useLanguage, useTexts } from '#core/state/language.ts';
import { AppButton } from '#core/ui/buttons/app-button.tsx';
import { AppCard } from '#core/ui/cards/app-card.tsx';
import { StatusChip } from '#core/ui/cards/status-chip.tsx';
import { Icon } from '#core/ui/icons/icon.tsx';
import { showConfirmSheet } from '#core/ui/messages/confirm-sheet.tsx';
import { LoadingSkeleton } from '#core/ui/messages/loading-skeleton.tsx';
import { NoAnswer } from '#core/ui/messages/state-panels.tsx';
import { showErrorToast, showToast } from '#core/ui/messages/toast.tsx';
import { PageTopBar } from '#core/ui/pages/page-top-bar.tsx';
import { readableColorOf } from '#core/ui/theme/palette.ts';
import { endOtherSessions, type LoginSession, sessionsProvider } from '../store/sessions.ts';

/**
 * The parts below are chosen independently: the skeleton needs neither list nor error, the error
 * panel needs only an error, and the cards need only a list. If the atom keeps its list beside an
 * error, both are shown, the error on top. An empty list still counts as loaded, so it gives no
 * skeleton, no cards and no button.
 */
export function SessionsScreen() {
  const t = useTexts();
  const [{ value: sessions, error }, renew] = useAtom(sessionsProvider);
  // Runs in a fixed order: ask, end the sessions, renew the list, then report.
  const endOthers = async () => {
    // Anything but a yes stops here, before a request is made.
    if (!(await confirmEnding())) return;
    const ended = await endOtherSessions();
    // Renewed before the outcome is looked at, so after a failure too the list is fetched afresh
    // and does not rest on what was assumed. Awaiting it puts the toast after the renewal.
    await renew('now');
    // The failure comes back as a value and not as an exception, so it is wrapped here for the
    // error toast; returning keeps the success message from following it.
    if (!ended.ok) return showErrorToast(new ApiException(ended.error));
    const title = tr('از دستگاه‌های دیگر خارج شدید', 'Signed out of other devices', 'تم الخروج من الأجهزة الأخرى');
    showToast({ kind: 'success', icon: 'logout', title });
  };
  return (
    <div className="flex min-h-full flex-col px-16 pb-safe-24">
      <PageTopBar title={t('جلسه‌های فعال', 'Active sessions', 'الجلسات النشطة')} />
      {!sessions && !error && <LoadingSkeleton blocks={1} padding="none" rowsPerBlock={4} />}
      {error && (
        <div className="grid grow place-items-center">
          <NoAnswer
            error={error}
            offline={{
              message: t(
                'دریافت جلسه‌ها ناموفق بود. اتصال اینترنت لازم است.',
                'Failed to load sessions. An internet connection is required.',
                'فشل تحميل الجلسات. يلزم الاتصال بالإنترنت.',
              ),
            }}
            onRetry={() => void renew('now')}
          />
        </div>
      )}
      {sessions && (
        <div className="flex flex-col gap-10">
          {sessions.map((session) => (
            <SessionCard key={session.id} session={session} />
          ))}
          {sessions.some(isOpenElsewhere) && (
            <AppButton
              color={readableColorOf('danger')}
              fullWidth
              icon="logout"
              label={t('خروج از همه‌ی دستگاه‌های دیگر', 'Sign out of all other devices', 'الخروج من كل الأجهزة الأخرى')}
              onPress={endOthers}
              size="md"
              variant="outline"
            />
          )}
        </div>
      )}
    </div>
  );
}

/**
 * Decides whether the button for ending the others is worth showing. This device plus a revoked
 * one gives no button; one more session that is neither revoked nor expired brings it back.
 */
const isOpenElsewhere = ({ isCurrent, isRevoked, isExpired }: LoginSession) => !(isCurrent || isRevoked || isExpired);

/**
 * At most one chip is shown, and the order of the tests decides which: this device comes before
 * revoked, and revoked before expired, so a session that is both reads “Revoked”. One that is
 * still open on another device gets no chip.
 */
function SessionCard({ session }: { session: LoginSession }) {
  const t = useTexts();
  const language = useLanguage();
  // Without createdAt the second line ends after the dot. The address stands in a bdi, so its
  // digits and dots keep their order within Persian and Arabic text.
  const { ip, userAgent, createdAt, isCurrent, isRevoked, isExpired } = session;
  // The name falls back with `||`, so an empty string from deviceName also becomes “Unknown
  // device”. It is set left to right because device names are mostly Latin, and pushed to the
  // right edge in right-to-left languages.
  return (
    <AppCard>
      <div className="capped-growth flex flex-wrap items-center gap-x-12 gap-y-8">
        <Icon
          className={isCurrent ? 'text-primary' : 'text-icon-muted'}
          name={isCurrent ? 'smartphone' : 'devices'}
          size={24}
        />
        <div className="min-w-0 grow basis-160">
          <p className="truncate text-body font-semibold rtl:text-end" dir="ltr">
            {deviceName(userAgent) || t('دستگاه ناشناس', 'Unknown device', 'جهاز غير معروف')}
          </p>
          <p className="text-caption text-text-muted">
            <bdi>{ip}</bdi> • {createdAt && formatJalaliDateTime(createdAt, language)}
          </p>
        </div>
        {isCurrent ? (
          <StatusChip label={t('این دستگاه', 'This device', 'هذا الجهاز')} variant="success" />
        ) : isRevoked ? (
          <StatusChip label={t('لغوشده', 'Revoked', 'ملغاة')} />
        ) : (
          isExpired && <StatusChip label={t('منقضی', 'Expired', 'منتهية')} />
        )}
      </div>
    </AppCard>
  );
}

/**
 * Stands outside the component, where the hook behind `t` cannot be called, hence `tr`. It hands
 * back the promise of the sheet, which endOthers awaits.
 */
const confirmEnding = () =>
  showConfirmSheet({
    title: tr('خروج از همه‌ی دستگاه‌های دیگر؟', 'Sign out of all other devices?', 'الخروج من كل الأجهزة الأخرى؟'),
    confirmLabel: tr('خروج همه', 'Sign out all', 'خروج الكل'),
    icon: 'logout',
    destructive: true,
  });
