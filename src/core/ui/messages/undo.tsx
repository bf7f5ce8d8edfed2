// The dark card that announces a change and offers to take it back for five seconds; and
// deletions that wait for it.
import { atom } from 'jotai';
import { useEffect, useSyncExternalStore } from 'react';
import { Button } from 'react-aria-components/Button';
import type { UndoTone } from '#core/model/enums.ts';
import { Signal } from '#core/platform/phone.ts';
import { appStore } from '#core/state/app-store.ts';
import { useTexts } from '#core/state/language.ts';
import { Icon, type IconName } from '../icons/icon.tsx';
import { focusNextRow } from '../lists/next-row.ts';
import { swipedCard, useSwipeAway } from '../lists/swipe-away.ts';
import { Countdown, useAttention } from '../motion/countdown.tsx';
import { takeLostFocus } from '../pages/lost-focus.ts';
import { tick } from '../theme/motion.ts';
import { colorOf, darkColors } from '../theme/palette.ts';
import { useIsSeen } from './message-place.tsx';
import { noteMessage, say } from './say.tsx';
import { showErrorToast, showToast } from './toast.tsx';

export interface UndoMessage {
  text: string;
  detail?: string;
  /** Without it the button says "Undo". */
  actionLabel?: string;
  icon: IconName;
  tone: UndoTone;
  /** The message went away without its action: time ran out, it was swiped away or replaced. */
  onDismissed?: () => unknown;
  onAction?: () => unknown;
}

const undoTime = 5000;

let shown: { readonly message: UndoMessage; readonly id: number } | undefined;
let lastId = 0;
const shownChanged = new Signal();

/** Takes the message off the screen; whoever gets it settles it, and nobody gets it twice. */
function takeMessage(id = shown?.id): UndoMessage | undefined {
  if (!shown || shown.id !== id) return;
  const { message } = shown;
  shown = undefined;
  shownChanged.send();
  return message;
}

export function showUndoMessage(message: UndoMessage) {
  takeMessage()?.onDismissed?.();
  shown = { message, id: ++lastId };
  noteMessage();
  shownChanged.send();
}

/** Lets what waits for its undo happen now; resolves when it is done. */
export const settleUndoMessage = async () => takeMessage()?.onDismissed?.();

const pendingIds = atom<ReadonlySet<string>>(new Set<string>());
/** Records whose deletion waits for its undo or is under way; lists leave them out. */
export const pendingDeletionIdsProvider = atom((get) => get(pendingIds));

/** A deletion that is remembered outside the page, so that it happens also when the app is closed before its time. */
export interface RememberedDeletion {
  hold(message: string): void;
  carryOut(): Promise<unknown>;
  takeBack(): Promise<unknown>;
}

export interface DeletionOptions {
  ids: readonly string[];
  /** Names what was deleted: "Transaction deleted". */
  message: string;
  detail?: string;
  /** Does it. Must not lean on the screen that asked, which may be gone by then. */
  commit: RememberedDeletion | (() => Promise<unknown>);
  /** When false, the deletion happens at once and cannot be taken back. */
  showUndo?: boolean;
}

/** Hides the records at once and deletes them when the time for an undo has passed. */
export function deleteWithUndo({ ids, message, detail, commit, showUndo = true }: DeletionOptions) {
  const remembered = typeof commit === 'function' ? undefined : commit;
  const carryOut = typeof commit === 'function' ? commit : commit.carryOut;
  tick('medium');
  focusNextRow(ids);
  const release = hide(ids);
  const run = async () => {
    try {
      await carryOut();
      if (!showUndo) showToast({ kind: 'success', title: message });
    } catch (error) {
      showErrorToast(error);
    } finally {
      release();
    }
  };
  if (!showUndo) {
    void run();
    return;
  }
  remembered?.hold(message);
  showUndoMessage({
    text: message,
    detail,
    icon: 'delete_outline',
    tone: 'danger',
    onDismissed: run,
    onAction() {
      remembered?.takeBack().catch(showErrorToast);
      release();
    },
  });
}

/** Leaves records out of the lists until the returned function is called. */
function hide(ids: readonly string[]) {
  const store = appStore();
  store.set(pendingIds, new Set([...store.get(pendingIds), ...ids]));
  return () => store.set(pendingIds, new Set([...store.get(pendingIds)].filter((id) => !ids.includes(id))));
}

export function UndoRegion() {
  const t = useTexts();
  // A message belongs to the person who sees it and goes with them. What was remembered waits for their return.
  useEffect(() => () => void takeMessage(), []);
  const undo = useSyncExternalStore(
    (changed) => shownChanged.listen(changed),
    () => shown,
  );
  return (
    <section aria-label={t('بازگرداندن', 'Undo', 'تراجع')} aria-live="polite">
      {undo && <UndoMessageView key={undo.id} message={undo.message} take={() => takeMessage(undo.id)} />}
    </section>
  );
}

interface UndoMessageViewProps {
  message: UndoMessage;
  take: () => UndoMessage | undefined;
}

function UndoMessageView({ message, take }: UndoMessageViewProps) {
  const t = useTexts();
  const { isWatched, attention } = useAttention();
  const isSeen = useIsSeen();
  const dismiss = () => take()?.onDismissed?.();
  const swipe = useSwipeAway({ sideways: true, down: true, onAway: dismiss });
  // The card is dark in both themes, and the light theme's neutral would hardly be read on it.
  const accent = message.tone === 'neutral' ? darkColors.neutral : colorOf(message.tone);
  return (
    <div {...attention}>
      <div
        role="status"
        className={`capped-growth touch-none overflow-hidden rounded-16 bg-inverse-surface text-on-inverse shadow-message dark:border dark:border-border ${isSeen ? 'pointer-events-auto' : ''}`}
        style={swipedCard(swipe.offset)}
        {...swipe.handlers}
      >
        <div className="flex items-center gap-12 ps-16 pe-8 pt-12 pb-12">
          <Icon name={message.icon} size={22} color={accent} />
          <div className="whole-words">
            <p className="text-body font-semibold">{message.text}</p>
            {message.detail && <p className="text-label-medium font-normal opacity-70">{message.detail}</p>}
          </div>
          <Button
            onPress={() => {
              take()?.onAction?.();
              if (!message.actionLabel) say(t('بازگردانده شد', 'Undone', 'تم التراجع'));
              // The message takes its button with it.
              requestAnimationFrame(() => takeLostFocus());
            }}
            className="min-h-44 shrink-0 rounded-12 px-12 text-label font-bold data-pressed:bg-white/10"
            style={{ color: accent }}
          >
            {message.actionLabel ?? t('بازگرداندن', 'Undo', 'تراجع')}
          </Button>
        </div>
        <Countdown duration={undoTime} paused={isWatched} onEnd={dismiss} className="h-3" color={accent} />
      </div>
    </div>
  );
}
