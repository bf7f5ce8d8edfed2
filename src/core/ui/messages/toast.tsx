// Short feedback: saved, failed, copied. The newest message replaces the one shown; notices wait
// until it was read.
import { useEffect, useEffectEvent, useState, useSyncExternalStore } from 'react';
import { Button } from 'react-aria-components/Button';
import { apiErrorOf, errorMessageOf } from '#core/model/api-error.ts';
import { ExplainedError } from '#core/model/explained-error.ts';
import { words } from '#core/model/words.ts';
import { Signal } from '#core/platform/phone.ts';
import { tr, useTexts } from '#core/state/language.ts';
import { Icon, type IconName } from '../icons/icon.tsx';
import { swipedCard, useSwipeAway } from '../lists/swipe-away.ts';
import { Countdown, useAttention } from '../motion/countdown.tsx';
import { type AccentTone, AccentToneScope, toneColors } from '../theme/accent-tone.tsx';
import { withAlpha } from '../theme/color.ts';
import { reducesMotion, tick } from '../theme/motion.ts';
import { colorOf, tintOf } from '../theme/palette.ts';
import { useIsSeen } from './message-place.tsx';
import { noteMessage } from './say.tsx';

export type AppToastTone = 'success' | 'info' | 'warning' | 'danger';

export interface ToastMessage {
  kind: AppToastTone;
  title: string;
  subtitle?: string;
  icon?: IconName;
  /** The shortest time on screen, in ms; long texts stay longer. */
  duration?: number;
  /** A tap on the card does this. */
  onPress?: () => void;
  actionLabel?: string;
  accentTone?: AccentTone;
}

const usualIcons: Readonly<Record<AppToastTone, IconName>> = {
  success: 'check',
  info: 'info_outline',
  warning: 'warning_amber',
  danger: 'error_outline',
};

let shown: { readonly message: ToastMessage; readonly id: number } | undefined;
let lastId = 0;
const shownChanged = new Signal();

export function showToast(message: ToastMessage) {
  shown = { message, id: ++lastId };
  noteMessage();
  shownChanged.send();
}

/** For what nobody waits to hear: it does not push away what is being said. */
export function showToastInSilence(message: ToastMessage) {
  if (!shown) showToast(message);
}

let waiting: readonly ToastMessage[] = [];
/** What comes on top of these is read in the list of notifications. */
const mostWaiting = 3;

/** For notices: several may come in the same moment, and each is shown. */
export function showToastInTurn(message: ToastMessage) {
  if (!shown) showToast(message);
  else if (waiting.length < mostWaiting) waiting = [...waiting, message];
}

/** A newer message may stand there already; it stays. */
function removeToast(id: number) {
  if (shown?.id !== id) return;
  shown = undefined;
  shownChanged.send();
  const [next, ...later] = waiting;
  waiting = later;
  if (next) showToast(next);
}

/** For whoever is about to show something in its place. */
export const endToast = () => shown && removeToast(shown.id);

function removeAllToasts() {
  waiting = [];
  if (shown) removeToast(shown.id);
}

export const showFailureToast = () =>
  showToast({ kind: 'danger', title: tr('انجام نشد', 'Something went wrong', 'حدث خطأ ما') });

/** Says what went wrong, in the server's own words when it sent some. */
export const showErrorToast = (error: unknown) =>
  showToast({ kind: 'danger', title: errorMessageOf(tr, apiErrorOf(error)) });

/** What a form says when it stays open because nothing was saved. Gives the way to take it back. */
export function showSaveFailure(thrown: unknown, title = tr('ذخیره ناموفق بود', 'Save failed', 'فشل الحفظ')) {
  const error = apiErrorOf(thrown);
  const isExplained = error.kind !== 'unknown' || error.cause instanceof ExplainedError;
  showToast({
    kind: 'danger',
    title,
    subtitle: isExplained ? errorMessageOf(tr, error) : undefined,
  });
  const id = lastId;
  return () => removeToast(id);
}

const longest = 12_000;
const stayOf = ({ title, subtitle = '', duration = 3600 }: ToastMessage) =>
  Math.max(duration, Math.min(longest, 2000 + 60 * (title.length + subtitle.length)));

/** Stands at all times, so that screen readers notice what appears in it. */
export function ToastRegion() {
  const t = useTexts();
  // What it says is for the person who is signed in, and goes with them.
  useEffect(() => removeAllToasts, []);
  const toast = useSyncExternalStore(
    (changed) => shownChanged.listen(changed),
    () => shown,
  );
  return (
    <section aria-label={t('پیام‌ها', 'Messages', 'الرسائل')} aria-live="polite">
      {toast && <ToastView key={toast.id} message={toast.message} onGone={() => removeToast(toast.id)} />}
    </section>
  );
}

const motion = 320;

function ToastView({ message, onGone }: { message: ToastMessage; onGone: () => void }) {
  const { kind, title, subtitle, icon = usualIcons[kind], onPress, actionLabel, accentTone } = message;
  const t = useTexts();
  const [leaving, setLeaving] = useState(false);
  const { isWatched, attention } = useAttention();
  const isSeen = useIsSeen();
  const gone = useEffectEvent(onGone);
  useEffect(() => tick('light'), []);
  useEffect(() => {
    if (!leaving) return;
    const timer = setTimeout(() => gone(), reducesMotion() ? 0 : motion);
    return () => clearTimeout(timer);
  }, [leaving]);

  const leave = () => setLeaving(true);
  const activate = () => {
    if (leaving) return;
    onPress?.();
    leave();
  };
  const swipe = useSwipeAway({
    sideways: true,
    onTap: activate,
    onAway() {
      tick();
      onGone();
    },
  });
  const accent = accentTone?.content ?? colorOf(kind);

  const card = (
    <div
      role={kind === 'danger' ? 'alert' : 'status'}
      className={`capped-growth relative flex cursor-pointer touch-pan-y items-start rounded-16 border border-border bg-surface py-12 ps-14 pe-12 text-text shadow-message ${isSeen ? 'pointer-events-auto' : ''}`}
      style={{
        ...swipedCard(swipe.offset),
        ...(accentTone && {
          background: toneColors.sheet(accentTone),
          borderColor: toneColors.sheetBorder(accentTone),
          boxShadow: `0 8px 24px ${withAlpha(accentTone.onContent, 0.35)}`,
        }),
      }}
      {...swipe.handlers}
    >
      <span
        className="grid size-40 shrink-0 place-items-center rounded-full"
        style={{ background: tintOf(accent, 14), color: accent }}
      >
        <Icon name={icon} size={22} />
      </span>
      {/* Large texts send the action to a line of its own. */}
      <div className="ms-12 flex whole-words flex-wrap items-center gap-x-4">
        <div className="flex max-h-[40dvh] min-h-40 whole-words basis-[7rem] flex-col justify-center-safe overflow-y-auto py-2">
          <p className="text-body font-bold">{title}</p>
          {subtitle && <p className="pt-2 text-caption text-text-secondary">{subtitle}</p>}
        </div>
        {onPress && <ToastAction accent={accent} label={actionLabel} onPress={activate} />}
      </div>
      <Button
        aria-label={t(...words.close)}
        onPress={leave}
        className="-my-2 grid size-44 shrink-0 place-items-center rounded-full text-icon-muted"
        style={{ color: accentTone && tintOf(accentTone.content, 80) }}
      >
        <Icon name="close" size={18} />
      </Button>
      <Countdown
        duration={stayOf(message)}
        paused={isWatched || leaving}
        onEnd={leave}
        className="absolute inset-x-12 bottom-4 h-2.5"
        color={tintOf(accent, 45)}
      />
    </div>
  );
  return (
    <div
      {...attention}
      className={`transition-[opacity,translate] duration-320 ease-out-cubic starting:translate-y-[35%] starting:opacity-0 ${leaving ? 'translate-y-[35%] opacity-0' : ''}`}
    >
      {accentTone ? <AccentToneScope tone={accentTone}>{card}</AccentToneScope> : card}
    </div>
  );
}

function ToastAction({ accent, label, onPress }: { accent: string; label?: string | undefined; onPress: () => void }) {
  const t = useTexts();
  return (
    <Button
      aria-label={label ? undefined : t('باز کردن', 'Open', 'فتح')}
      onPress={onPress}
      className="flex min-h-40 shrink-0 items-center rounded-8"
    >
      {label ? (
        <span
          className="rounded-8 px-10 py-6 text-label-medium font-bold"
          style={{ background: tintOf(accent, 14), color: accent }}
        >
          {label}
        </span>
      ) : (
        <Icon name="chevron_right" size={20} className="text-icon-muted" />
      )}
    </Button>
  );
}
