/*
 * Shows how the website stands and lets staff publish it. The status snapshot feeds State, which
 * looks its phase up in a table for the chip and the text, and decides from the phase whether
 * publishing is possible. Publishing runs from a confirmation through the request to a toast, and
 * then reads the status anew, so the phase on screen comes from the server and is not assumed
 * locally. The last finished build is shown below, with its log if it failed.
 */
import { useAtom } from 'jotai';
import { useState } from 'react';
import { StaffPage } from '#admin/common/index.ts';
import { AnswerView } from '#core/live/answer-view.tsx';
import type { TextTriple } from '#core/model/language.ts';
import { relativeTimeText } from '#core/model/relative-time.ts';
import { openOutside } from '#core/navigation/index.ts';
import { now } from '#core/platform/phone.ts';
import { tr, useLanguage, useTexts } from '#core/state/language.ts';
import { AppButton } from '#core/ui/buttons/app-button.tsx';
import { AppCard } from '#core/ui/cards/app-card.tsx';
import { FactList } from '#core/ui/cards/fact-list.tsx';
import { StatusChip, type StatusChipProps } from '#core/ui/cards/status-chip.tsx';
import { TitledCard } from '#core/ui/cards/titled-card.tsx';
import { PullToRefresh } from '#core/ui/lists/pull-to-refresh.tsx';
import { showConfirmSheet } from '#core/ui/messages/confirm-sheet.tsx';
import { showErrorToast, showToast } from '#core/ui/messages/toast.tsx';
import { type Build, type Phase, publishSite, type Website, websiteProvider } from '../store/website.ts';

export function WebsiteScreen() {
  const t = useTexts();
  // The same renewal serves pulling down, the retry button and the end of a publish.
  const [website, renew] = useAtom(websiteProvider);
  return (
    <StaffPage>
      <PullToRefresh onRefresh={() => renew('now')}>
        <div className="flex flex-col gap-16 pt-8">
          <AnswerView
            notOfferedText={t('وب‌سایتی نیست', 'No website', 'لا يوجد موقع')}
            onRetry={() => void renew('now')}
            snapshot={website}
          >
            {(value) => <State onChanged={() => renew('now')} website={value} />}
          </AnswerView>
        </div>
      </PullToRefresh>
    </StaffPage>
  );
}

/**
 * Required makes icon and variant mandatory in each entry, so State can spread them into the chip
 * without a fallback.
 */
interface Look extends Required<Pick<StatusChipProps, 'icon' | 'variant'>> {
  readonly label: TextTriple;
  readonly text: TextTriple;
}

/**
 * Shared by the two phases in which the service cannot be used. It is only the fallback there: a
 * message from the server takes its place.
 */
const silent: TextTriple = [
  'سرویس انتشار سرور جواب نمی‌دهد. تا برنگردد این دکمه کاری نمی‌کند.',
  'The deploy service on the server is not answering. Until it is back, this button does nothing.',
  'خدمة النشر على الخادم لا تستجيب. حتى تعود، لا يفعل هذا الزر شيئًا.',
];

/**
 * Keyed by Phase, so a phase added to the store does not compile until it has a look here.
 */
const looks: Readonly<Record<Phase, Look>> = {
  notConfigured: {
    label: ['تنظیم نشده', 'Not configured', 'غير مهيأ'],
    variant: 'danger',
    icon: 'cloud_off',
    text: silent,
  },
  unreachable: { label: ['بی‌پاسخ', 'No response', 'لا استجابة'], variant: 'danger', icon: 'cloud_off', text: silent },
  building: {
    label: ['در حال ساخت', 'Building', 'جارٍ البناء'],
    variant: 'primary',
    icon: 'sync',
    text: ['سایت دارد چیده می‌شود.', 'The site is being laid out.', 'يُجهَّز الموقع الآن.'],
  },
  queued: {
    label: ['در صف', 'Queued', 'في الانتظار'],
    variant: 'warning',
    icon: 'hourglass_empty',
    text: [
      'ساختی در جریان است و درخواست بعدی پشت آن منتظر است.',
      'A build is running and the next request is queued behind it.',
      'بناء جارٍ والطلب التالي ينتظر خلفه.',
    ],
  },
  scheduled: {
    label: ['زمان‌بندی‌شده', 'Scheduled', 'مجدول'],
    variant: 'warning',
    icon: 'schedule',
    text: [
      'مقاله‌ای عوض شده و سایت تا چند ثانیه‌ی دیگر به‌روز می‌شود.',
      'An article changed; the site is updated in a few seconds.',
      'تغيّرت مقالة؛ يُحدَّث الموقع خلال ثوانٍ.',
    ],
  },
  failed: {
    label: ['به‌روز نیست', 'Not up to date', 'غير محدّث'],
    variant: 'warning',
    icon: 'error_outline',
    text: [
      'آخرین ساخت ناموفق بود و خواننده‌ها نسخه‌ی قبلی را می‌بینند.',
      'The last build failed, and readers see the version before it.',
      'فشل آخر بناء، ويرى القراء النسخة السابقة.',
    ],
  },
  idle: {
    label: ['آماده', 'Ready', 'جاهز'],
    variant: 'success',
    icon: 'check_circle',
    text: ['سایت منتشر شده و به‌روز است.', 'The site is published and up to date.', 'الموقع منشور ومحدّث.'],
  },
};

/**
 * Falsy facts are passed on as such and not as text: with no builds counted the row gets false,
 * not a "0", and without a start time there is nothing to format.
 */
function State({ website, onChanged }: { website: Website; onChanged: () => Promise<void> }) {
  const { phase, message, release, builds, startedAt, siteUrl, last } = website;
  const t = useTexts();
  const language = useLanguage();
  // Covers the time from sending until the answer, when the phase is still the old one. The button
  // shows its loading state for this or for a build the server reports.
  const [isSending, setSending] = useState(false);
  // Label and text are taken out because they are triples still to be translated; what remains in
  // `look` is the icon and variant the chip takes directly.
  const { label, text, ...look } = looks[phase];
  // Publishing is also open while an update is scheduled or after a failed build; a running or
  // queued build and a service that is out of reach disable the button. The same flag picks the
  // text: in these three phases the table's text is shown even if the server sent a message, in
  // the other four the message comes first.
  const mayPublish = phase === 'idle' || phase === 'scheduled' || phase === 'failed';
  // Asks first, then sends, reports and renews. The renewal comes last so that it reads the state
  // the request has left behind.
  const publish = async () => {
    const isSure = await showConfirmSheet({
      title: tr('سایت منتشر شود؟', 'Publish the site?', 'نشر الموقع؟'),
      message: tr(...explanation),
      confirmLabel: tr(...publishText),
      icon: 'rocket_launch',
    });
    // Declining ends here: nothing is sent, no toast appears and the status is not read again.
    if (!isSure) return;
    setSending(true);
    const answer = await publishSite();
    // Cleared before looking at the answer, so a failed call frees the button just as a successful
    // one does.
    setSending(false);
    // Three outcomes: the call itself failed, the server took the request, or it answered but
    // declined. The last has ok set, so testing ok alone would report it as a success.
    if (!answer.ok) showErrorToast(answer.error);
    else if (answer.value.isAccepted) {
      // The server's own wording wins; the fixed title is used only when its message is empty.
      const title = answer.value.message || t('سایت منتشر شد', 'The site is published', 'نُشر الموقع');
      showToast({ kind: 'success', icon: 'rocket_launch', title });
    } else {
      // Here the message is the reason, so it goes below a fixed title that says what did not
      // happen.
      const title = t('سایت منتشر نشد', 'The site was not published', 'لم يُنشر الموقع');
      showToast({ kind: 'danger', title, subtitle: answer.value.message });
    }
    // Runs after a failure or a refusal too, since either may mean that the phase on screen is out
    // of date.
    await onChanged();
  };
  return (
    <>
      <AppCard padding="flex flex-col gap-12 p-14" raised={false}>
        <div>
          <StatusChip {...look} label={t(...label)} />
        </div>
        <p className="text-body">{(mayPublish ? '' : message) || t(...text)}</p>
        <FactList
          rows={[
            [t('نسخه‌ی زنده', 'Live release', 'الإصدار الحي'), release && t(release, release, release)],
            [
              t('ساخت از شروع سرور', 'Builds since last restart', 'عمليات البناء منذ آخر تشغيل'),
              builds > 0 && t(`${builds}`, `${builds}`, `${builds}`),
            ],
            [t('شروع', 'Started', 'البداية'), startedAt && relativeTimeText(startedAt, language, now())],
          ]}
        />
      </AppCard>
      <AppButton
        disabled={!mayPublish}
        fullWidth
        icon="rocket_launch"
        label={t(...publishText)}
        loading={isSending || phase === 'building'}
        onPress={() => void publish()}
        size="lg"
      />
      <p className="text-center text-caption text-text-muted">{t(...explanation)}</p>
      {siteUrl && (
        <AppButton
          icon="open_in_new"
          label={t('باز کردن سایت', 'Open the site', 'فتح الموقع')}
          onPress={() => void openOutside(siteUrl)}
          variant="ghost"
        />
      )}
      <LastBuild build={last} />
    </>
  );
}

/**
 * These two constants stand below State but are read only when it renders or publishes, after the
 * module has been evaluated. Using them in `looks` above would throw as the module loads, because
 * a const cannot be read before its declaration has run.
 */
const publishText: TextTriple = ['انتشار سایت', 'Publish site', 'نشر الموقع'];
const explanation: TextTriple = [
  'مقاله‌های منتشرشده از نو چیده می‌شوند؛ تا تمام نشود، خواننده‌ها نسخه‌ی قبلی را می‌بینند.',
  'The published articles are laid out anew; readers keep the last version until that is done.',
  'تُرتَّب المقالات المنشورة من جديد؛ ويبقى القراء على النسخة السابقة حتى يتم ذلك.',
];

/**
 * A successful build shows only its chip and time. A failed one adds the exit code, a note that
 * the previous release stays up, and the log if there is one. The log is fixed to left-to-right,
 * so that a right-to-left page does not reorder its lines, and it scrolls sideways instead of
 * wrapping.
 */
function LastBuild({ build }: { build: Build | undefined }) {
  const t = useTexts();
  const language = useLanguage();
  // Returning early here narrows the type, so the fields can be taken apart below without checks.
  if (!build) {
    return (
      <p className="text-center text-caption text-text-muted">
        {t('هنوز ساختی انجام نشده', 'No build has run yet', 'لم يُجرَ أي بناء بعد')}
      </p>
    );
  }
  const { ok, exitCode, log, finishedAt } = build;
  return (
    <TitledCard icon="history" title={t('آخرین ساخت', 'Last build', 'آخر بناء')}>
      <div className="flex flex-col gap-10">
        <div>
          {ok ? (
            <StatusChip icon="check" label={t('موفق', 'Succeeded', 'نجح')} variant="success" />
          ) : (
            <StatusChip
              icon="error_outline"
              label={t(`ناموفق (${exitCode})`, `Failed (${exitCode})`, `فشل (${exitCode})`)}
              variant="danger"
            />
          )}
        </div>
        <FactList rows={[[t('پایان', 'Finished', 'الانتهاء'), relativeTimeText(finishedAt, language, now())]]} />
        {!ok && (
          <p className="text-caption text-text-muted">
            {t(
              'سایت روی نسخه‌ی قبلی مانده؛ ساخت ناموفق هیچ‌وقت منتشر نمی‌شود.',
              'The site is still on the previous release; a failed build is never published.',
              'بقي الموقع على الإصدار السابق؛ لا يُنشر بناء فاشل أبدًا.',
            )}
          </p>
        )}
        {!ok && log && (
          <pre className="overflow-x-auto text-left text-caption select-text" dir="ltr">
            {log}
          </pre>
        )}
      </div>
    </TitledCard>
  );
}
