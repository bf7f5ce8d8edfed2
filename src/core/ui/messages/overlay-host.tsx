// Draws whatever sheets are open, and lets nobody lose what they entered by a slip.
import { useAtomValue } from 'jotai';
import { Activity, useEffect, useRef } from 'react';
import { Dialog } from 'react-aria-components/Dialog';
import { Modal, ModalOverlay } from 'react-aria-components/Modal';
import { onBack } from '#core/navigation/index.ts';
import { currentPageProvider, pageStacksProvider } from '#core/navigation/navigator.ts';
import { PageScope } from '#core/navigation/page.tsx';
import { allPages, topPage } from '#core/navigation/page-stack.ts';
import { appStore, useAppStore } from '#core/state/app-store.ts';
import { tr } from '#core/state/language.ts';
import { useSwipeAway } from '../lists/swipe-away.ts';
import { rememberFocus } from '../pages/lost-focus.ts';
import { AccentToneScope } from '../theme/accent-tone.tsx';
import { showConfirmSheet } from './confirm-sheet.tsx';
import { keepClear } from './keep-clear.ts';
import { MessagePlace } from './message-place.tsx';
import { SpokenRegion } from './say.tsx';
import { type OpenSheet, openSheets, SheetContext, useOpenSheets } from './sheets.ts';
import { useTapOutside } from './tap-outside.ts';
import { ToastRegion } from './toast.tsx';
import { UndoRegion } from './undo.tsx';

/** The place where sheets and messages appear; stands once, beside the pages. */
export function OverlayHost() {
  const store = useAppStore();
  const open = useOpenSheets();
  // What was open for one person closes before the next one sees the screen.
  useEffect(() => {
    if (store) return () => openSheets().forEach((sheet) => void sheet.close());
  }, [store]);
  const stacks = useAtomValue(pageStacksProvider);
  const current = topPage(stacks);
  useEffect(() => {
    const pages = allPages(stacks);
    for (const { isOpen, page, close } of openSheets())
      if (isOpen && page && !pages.some(({ id }) => id === page.id)) close();
  }, [stacks]);
  useEffect(() => {
    addEventListener('keydown', handleKey);
    addEventListener('focusin', rememberFocus);
    return () => {
      removeEventListener('keydown', handleKey);
      removeEventListener('focusin', rememberFocus);
    };
  }, []);
  return (
    <>
      {open.map((sheet) => (
        <Activity key={sheet.id} mode={sheet.isOpen && sheet.page?.id !== current?.id ? 'hidden' : 'visible'}>
          {sheet.fullScreen ? <FullScreenFrame sheet={sheet} /> : <SheetFrame sheet={sheet} />}
        </Activity>
      ))}
      <MessagePlace>
        <ToastRegion />
        <UndoRegion />
        <SpokenRegion />
      </MessagePlace>
    </>
  );
}

function handleKey({ key }: KeyboardEvent) {
  // Messages pass quickly: the key that moves between the areas of a window leads straight to them.
  if (key === 'F6') document.querySelector<HTMLElement>('[data-messages] button')?.focus();
  // Nothing has the focus once the button that had it is gone or disabled. The way out of the sheet stays.
  if (key === 'Escape' && document.activeElement === document.body) {
    const current = appStore().get(currentPageProvider)?.id;
    const sheet = openSheets().findLast(({ isOpen, page }) => isOpen && page?.id === current);
    if (sheet) void slipAway(sheet);
  }
}

/** A tap beside the sheet, a drag, the way back: what was entered is not lost by a slip. */
async function slipAway({ work, close, closed }: OpenSheet) {
  if (work.isOnItsWay) return;
  const mayClose =
    !work.isThere ||
    (await showConfirmSheet({
      title: tr('بدون ذخیره بسته شود؟', 'Close without saving?', 'الإغلاق دون حفظ؟'),
      message: tr(
        'آنچه وارد کرده‌ای هنوز ذخیره نشده است.',
        'What you entered is not saved yet.',
        'ما أدخلته لم يُحفظ بعد.',
      ),
      confirmLabel: tr('بستن بدون ذخیره', 'Close without saving', 'إغلاق دون حفظ'),
      cancelLabel: tr('ادامه', 'Continue', 'متابعة'),
      destructive: true,
      until: closed,
    }));
  if (mayClose) close();
}

function useWayBack(sheet: OpenSheet) {
  useEffect(() => {
    if (!sheet.isOpen) return;
    return onBack(() => {
      void slipAway(sheet);
      return true;
    });
  }, [sheet]);
}

const keptInReach = 'data-react-aria-top-layer';

/**
 * Each sheet takes whatever lies around it out of reach. Of those that come back together with their page, the upper ones
 * stay in reach until it is their turn to do so.
 */
function useReturn() {
  const overlay = useRef<HTMLDivElement>(null);
  useEffect(() => {
    const element = overlay.current;
    element?.removeAttribute(keptInReach);
    return () => element?.setAttribute(keptInReach, '');
  }, []);
  return overlay;
}

function FullScreenFrame({ sheet }: { sheet: OpenSheet }) {
  const { isOpen, role, work } = sheet;
  useWayBack(sheet);
  const overlay = useReturn();
  return (
    <ModalOverlay
      ref={overlay}
      isOpen={isOpen}
      onOpenChange={(stays) => !stays && void slipAway(sheet)}
      className="fixed inset-0 z-50 transition-[opacity,scale] duration-220 ease-out-cubic data-entering:scale-94 data-entering:opacity-0 data-exiting:pointer-events-none data-exiting:scale-94 data-exiting:opacity-0"
    >
      <Modal className="@container/screen size-full">
        <Dialog className="size-full outline-none" inert={!isOpen} ref={work.watch} role={role}>
          <SheetContent sheet={sheet} />
        </Dialog>
      </Modal>
    </ModalOverlay>
  );
}

const SheetContent = ({ sheet }: { sheet: OpenSheet }) => (
  <SheetContext value={sheet}>
    {sheet.page ? <PageScope entry={sheet.page}>{sheet.render()}</PageScope> : sheet.render()}
  </SheetContext>
);

function SheetFrame({ sheet }: { sheet: OpenSheet }) {
  const { isOpen, dismissible, role, tone, work } = sheet;
  useWayBack(sheet);
  const overlay = useReturn();

  const tapOutside = useTapOutside(() => dismissible && void slipAway(sheet));
  const { offset, handlers } = useSwipeAway({
    down: true,
    onAway: () => void slipAway(sheet),
    ignores: isBusyWithTouch,
  });
  const isDragged = offset.y > 0 && isOpen;
  // A sheet on its way out takes no more taps, and nobody hears it. Those go to what lies below.
  const content = (
    <div inert={!isOpen} aria-hidden={!isOpen || undefined} ref={isOpen ? keepClear : undefined}>
      <Dialog role={role} ref={work.watch} className="outline-none">
        <SheetContent sheet={sheet} />
      </Dialog>
    </div>
  );
  return (
    <ModalOverlay
      ref={overlay}
      isOpen={isOpen}
      // The Escape key is the keyboard's way back, which also closes what a tap outside may not.
      onOpenChange={(stays) => !stays && void slipAway(sheet)}
      {...tapOutside}
      className="fixed inset-x-0 top-0 z-50 h-(--visual-viewport-height) [container:stage/size] bg-scrim transition-opacity duration-220 data-entering:opacity-0 data-exiting:pointer-events-none data-exiting:opacity-0"
    >
      <Modal
        className={`absolute inset-x-0 bottom-0 mx-auto max-w-560 touch-none transition-[translate] ease-out-cubic data-entering:translate-y-full data-exiting:translate-y-full ${isDragged ? 'duration-0' : 'duration-320'}`}
        style={isDragged ? { translate: `0 ${offset.y}px` } : undefined}
        {...(dismissible ? handlers : undefined)}
      >
        {tone ? <AccentToneScope tone={tone}>{content}</AccentToneScope> : content}
      </Modal>
    </ModalOverlay>
  );
}

/** A touch on what scrolls or is moved itself does not drag the sheet. */
function isBusyWithTouch(target: Element) {
  const body = target.closest('[data-sheet-body]');
  return (
    (!!body && body.scrollHeight > body.clientHeight) || !!target.closest('input, textarea, canvas, [data-touchable]')
  );
}
