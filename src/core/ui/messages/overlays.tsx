// Bottom sheets, opened by plain functions from anywhere; each gives a promise of its one result.
import { useAtomValue } from 'jotai';
import {
  Activity,
  createContext,
  type ReactNode,
  useContext,
  useEffect,
  useRef,
  useState,
  useSyncExternalStore,
} from 'react';
import { Button } from 'react-aria-components/Button';
import { Dialog } from 'react-aria-components/Dialog';
import { Heading } from 'react-aria-components/Heading';
import { Modal, ModalOverlay } from 'react-aria-components/Modal';
import { VisuallyHidden } from 'react-aria-components/VisuallyHidden';
import { equal } from '#core/model/equal.ts';
import { onBack } from '#core/navigation/index.ts';
import { currentPageProvider, pageStacksProvider } from '#core/navigation/navigator.ts';
import { PageScope } from '#core/navigation/page.tsx';
import { allPages, type PageEntry, topPage } from '#core/navigation/page-stack.ts';
import { Signal } from '#core/platform/phone.ts';
import { appStore, useAppStore } from '#core/state/app-store.ts';
import { tr, useTexts } from '#core/state/language.ts';
import { AppButton } from '../buttons/app-button.tsx';
import { ButtonPair } from '../buttons/button-pair.tsx';
import { holdPlace } from '../buttons/stray-taps.ts';
import { Icon, type IconName } from '../icons/icon.tsx';
import { useSwipeAway } from '../lists/swipe-away.ts';
import { rememberFocus, takeLostFocus } from '../pages/lost-focus.ts';
import { showWhole } from '../pages/show-whole.ts';
import { type AccentTone, AccentToneScope, toneAround, toneColors, useAccentTone } from '../theme/accent-tone.tsx';
import { tick } from '../theme/motion.ts';
import { colorOf, tintOf } from '../theme/palette.ts';
import { holdStill } from './hold-still.ts';
import { keepClear } from './keep-clear.ts';
import { useTapOutside } from './tap-outside.ts';
import { ToastRegion } from './toast.tsx';
import { whenTopLayerIsFree } from './top-layer.ts';
import { UndoRegion } from './undo.tsx';
import { UnsavedWork } from './unsaved-work.ts';

export interface SheetOptions {
  /** When false, a tap outside and a drag do nothing; the way back still closes the sheet. */
  dismissible?: boolean;
  /** For questions that must not be overheard. */
  role?: 'dialog' | 'alertdialog';
  /** What the sheet is about may come to its end by itself, and the sheet with it. */
  until?: Promise<unknown> | undefined;
  /** Takes the whole screen, for pictures and stories; questions and messages lie above it as above any sheet. */
  fullScreen?: boolean;
}

interface OpenSheet extends Required<Omit<SheetOptions, 'until'>> {
  readonly id: number;
  readonly isOpen: boolean;
  readonly tone: AccentTone | undefined;
  /** Where it was opened. A page that opens above covers it. */
  readonly page: PageEntry | undefined;
  readonly render: () => ReactNode;
  readonly close: (result?: unknown) => void;
  readonly closed: Promise<unknown>;
  readonly work: UnsavedWork;
}

let sheets: readonly OpenSheet[] = [];
const sheetsChanged = new Signal();
let lastId = 0;

/**
 * In milliseconds; a sheet slides for 320. It leaves by itself, but not when its movement is broken off, as happens to one that
 * closes in the moment it opens: then it would lie over the page for good.
 */
const longestWayOut = 600;
/** So long after a sheet has gone, the button that opened it has the focus again, if it is still there. */
const focusReturns = 100;

function setSheets(next: readonly OpenSheet[]) {
  sheets = next;
  sheetsChanged.send();
}

/** Opens a sheet above everything that is open. Completes with what it closes with, or with nothing when dismissed. */
export function showAppSheet<R>(
  render: (close: (result?: R) => void) => ReactNode,
  { dismissible = true, role = 'dialog', fullScreen = false, until }: SheetOptions = {},
): Promise<R | undefined> {
  const id = ++lastId;
  const { promise: closed, resolve } = Promise.withResolvers<R | undefined>();
  const close = (result?: unknown) => {
    resolve(result as R | undefined);
    holdPlace(longestWayOut);
    setSheets(sheets.map((sheet) => (sheet.id === id ? { ...sheet, isOpen: false } : sheet)));
    setTimeout(() => {
      setSheets(sheets.filter((sheet) => sheet.id !== id));
      setTimeout(takeLostFocus, focusReturns);
    }, longestWayOut);
  };
  // While a sheet closes nothing has the focus, and the one below it gives the tone.
  const tone = toneAround(document.activeElement) ?? sheets.findLast((sheet) => sheet.isOpen)?.tone;
  const page = appStore().get(currentPageProvider);
  const content = { tone, page, render: () => render(close), work: new UnsavedWork() };
  setSheets([...sheets, { id, isOpen: true, dismissible, role, fullScreen, ...content, close, closed }]);
  until?.then(() => close());
  return closed;
}

/** For what nobody asked for: it never lies over somebody's work or a tour. */
export async function whenNothingIsOpen() {
  do {
    await Promise.all(sheets.map(({ closed }) => closed));
    await whenTopLayerIsFree();
  } while (sheets.some(({ isOpen }) => isOpen));
}

/** For what moves on by itself: it waits for whatever lies above it. */
export const useIsSheetOpen = () =>
  useSyncExternalStore(
    (changed) => sheetsChanged.listen(changed),
    () => sheets.some(({ isOpen }) => isOpen),
  );

const SheetContext = createContext<OpenSheet | undefined>(undefined);

/** Closes the sheet around the caller, with a result if it has one. */
export const useCloseSheet = () => useContext(SheetContext)?.close ?? nothing;
const nothing = () => {};

/** What the sheet around the caller holds; undefined on a page. */
export const useSheetWork = () => useContext(SheetContext)?.work;

/**
 * `useState` for what a form in a sheet holds. Once it was changed, a tap beside the sheet, a drag or the way back asks
 * before it closes the form.
 */
export function useFormState<T>(start: T | (() => T)) {
  const work = useContext(SheetContext)?.work;
  const [opened] = useState(start);
  const [form, setForm] = useState(opened);
  const isChanged = !equal(form, opened);
  // Each change counts anew, since the one before it may have been saved.
  // biome-ignore lint/correctness/useExhaustiveDependencies: see above
  useEffect(() => (isChanged ? work?.declare() : undefined), [form, isChanged, work]);
  return [form, setForm] as const;
}

/** The place where sheets and messages appear; stands once, beside the pages. */
export function OverlayHost() {
  const store = useAppStore();
  const open = useSyncExternalStore(
    (changed) => sheetsChanged.listen(changed),
    () => sheets,
  );
  // What was open for one person closes before the next one sees the screen.
  useEffect(() => {
    if (store) return () => sheets.forEach((sheet) => void sheet.close());
  }, [store]);
  const stacks = useAtomValue(pageStacksProvider);
  const current = topPage(stacks);
  useEffect(() => {
    const pages = allPages(stacks);
    for (const { isOpen, page, close } of sheets)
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
      <UndoRegion />
      <ToastRegion />
    </>
  );
}

function handleKey({ key }: KeyboardEvent) {
  // Messages pass quickly: the key that moves between the areas of a window leads straight to them.
  if (key === 'F6') document.querySelector<HTMLElement>('[data-react-aria-top-layer] button')?.focus();
  // Nothing has the focus once the button that had it is gone or disabled. The way out of the sheet stays.
  if (key === 'Escape' && document.activeElement === document.body) {
    const current = appStore().get(currentPageProvider)?.id;
    const sheet = sheets.findLast(({ isOpen, page }) => isOpen && page?.id === current);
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
    <div inert={!isOpen} aria-hidden={!isOpen || undefined}>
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
      className="fixed inset-x-0 top-0 z-50 h-(--visual-viewport-height) bg-scrim transition-opacity duration-220 data-entering:opacity-0 data-exiting:pointer-events-none data-exiting:opacity-0"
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

/** With large text the room belongs to the words. */
const side = 'px-[min(1.25rem,24px)]';

export interface AppSheetFrameProps {
  title?: ReactNode;
  /** Stays in sight below the scrolling body and above the keyboard. */
  footer?: ReactNode;
  /** Shows the drag handle and the close button. */
  showHandle?: boolean;
  scrollable?: boolean;
  /** What was entered is being saved: only the footer reacts. */
  busy?: boolean;
  /** Names a sheet without a title for screen readers. */
  label?: string;
  children: ReactNode;
}

/** A thin device pixel or a wish for calm and contrast speaks against a blurred background. */
const blurAllowed = () =>
  devicePixelRatio >= 2 && !matchMedia('(prefers-reduced-motion: reduce), (prefers-contrast: more)').matches;

function toneSheetStyle(tone: AccentTone) {
  const blurred = blurAllowed();
  return {
    background: blurred ? toneColors.sheetTranslucent(tone) : toneColors.sheet(tone),
    border: `1px solid ${toneColors.sheetBorder(tone)}`,
    backdropFilter: blurred ? 'blur(12px)' : undefined,
  };
}

export function AppSheetFrame({
  title,
  footer,
  showHandle = true,
  scrollable = true,
  busy = false,
  label,
  children,
}: AppSheetFrameProps) {
  const t = useTexts();
  const tone = useAccentTone();
  const close = useCloseSheet();
  const closeLabel = t('بستن', 'Close', 'إغلاق');
  return (
    <div
      ref={holdStill}
      className="capped-growth @container/screen flex max-h-[calc(var(--visual-viewport-height)*0.92)] flex-col rounded-t-24 bg-surface text-text"
      style={tone && toneSheetStyle(tone)}
    >
      {showHandle && (
        <div
          className="mx-auto mt-10 mb-4 h-4 w-40 shrink-0 rounded-full bg-divider"
          style={tone && { background: tintOf(tone.content, 35) }}
        />
      )}
      {title ? (
        <div className={`flex shrink-0 items-center gap-8 ${side} pb-4 ${showHandle ? 'pt-8' : 'pt-16'}`}>
          <Heading slot="title" className="whole-words text-title" style={{ color: tone?.content }}>
            {title}
          </Heading>
          {showHandle && (
            <Button
              aria-label={closeLabel}
              isDisabled={busy}
              onPress={() => close()}
              className="-me-10 grid size-40 shrink-0 place-items-center rounded-full text-icon-muted"
              style={{ color: tone && tintOf(tone.content, 80) }}
            >
              <Icon name="close" />
            </Button>
          )}
        </div>
      ) : (
        <VisuallyHidden>
          <Heading slot="title">{label ?? t('گزینه‌ها', 'Options', 'خيارات')}</Heading>
        </VisuallyHidden>
      )}
      <div
        ref={leaveScrolling}
        data-sheet-body=""
        inert={busy}
        className={`min-h-0 grow scroll-py-8 overscroll-contain ${side} pt-8 ${scrollable ? 'overflow-y-auto' : 'overflow-hidden'} ${footer ? 'pb-16' : 'pb-safe-16'}`}
      >
        {children}
      </div>
      {footer && (
        <div ref={keepClear} className={`shrink-0 ${side} pt-8 pb-safe-12`}>
          {footer}
        </div>
      )}
      {/* Whoever cannot see the ground around the sheet cannot tap it. */}
      {!(title && showHandle) && (
        <button className="sr-only" disabled={busy} onClick={() => close()} tabIndex={-1} type="button">
          {closeLabel}
        </button>
      )}
    </div>
  );
}

/** The finger scrolls the body when it is longer than its room; else it drags the sheet. */
function leaveScrolling(body: HTMLElement | null) {
  if (!body) return;
  let height = body.clientHeight;
  const decide = () => {
    const scrolls = body.scrollHeight > body.clientHeight;
    body.style.touchAction = scrolls ? 'pan-x pan-y' : 'none';
    // A long text without a button is scrolled by the keyboard, too.
    if (scrolls && !body.querySelector('a, button, input, textarea, [tabindex]')) body.tabIndex = 0;
    // The keyboard has come up: the field in hand stays in sight.
    const { activeElement } = document;
    if (body.clientHeight < height && body.contains(activeElement)) activeElement?.scrollIntoView({ block: 'nearest' });
    height = body.clientHeight;
  };
  const observer = new ResizeObserver(decide);
  observer.observe(body);
  for (const child of body.children) observer.observe(child);
  body.addEventListener('focusin', showWhole);
  return () => {
    body.removeEventListener('focusin', showWhole);
    observer.disconnect();
  };
}

export interface ConfirmSheetOptions {
  title: string;
  message?: ReactNode;
  confirmLabel: string;
  /** "Cancel" without it. */
  cancelLabel?: string;
  icon?: IconName;
  destructive?: boolean;
  until?: SheetOptions['until'];
}

/** The questions that wait for their answer. */
const asked = new Set<string>();

/**
 * The one question before an important step, `destructive` when it cannot be undone. True only when the person confirms.
 * What is asked again meanwhile, as by a second press on the way back, is not: the answer belongs to the first.
 */
export async function showConfirmSheet(options: ConfirmSheetOptions): Promise<boolean> {
  const { title } = options;
  if (asked.has(title)) return false;
  asked.add(title);
  try {
    return await askToConfirm(options);
  } finally {
    asked.delete(title);
  }
}

async function askToConfirm(options: ConfirmSheetOptions): Promise<boolean> {
  const { title, message, confirmLabel, icon, destructive, until } = options;
  const cancelLabel = options.cancelLabel ?? tr('انصراف', 'Cancel', 'إلغاء');
  const confirmed = await showAppSheet<boolean>(
    (close) => (
      <AppSheetFrame title={title}>
        {message && <div className="pb-20 text-body">{message}</div>}
        <ButtonPair
          first={
            <AppButton
              label={confirmLabel}
              variant={destructive ? 'danger' : 'primary'}
              icon={icon}
              fullWidth
              onPress={() => close(true)}
            />
          }
          second={<AppButton label={cancelLabel} variant="ghost" fullWidth onPress={() => close(false)} />}
        />
      </AppSheetFrame>
    ),
    { role: 'alertdialog', until },
  );
  return confirmed === true;
}

export type AppActionSheetTone = 'neutral' | 'primary' | 'info' | 'success' | 'warning' | 'danger';

export interface ChoiceOption<K extends string = string> {
  /** What the sheet gives back when this row is chosen. */
  key: K;
  label: string;
  icon?: IconName;
  tone?: AppActionSheetTone;
  subtitle?: string;
  disabled?: boolean;
  trailing?: ReactNode;
}

export interface ActionSheetOptions<K extends string> {
  title?: string;
  message?: string;
  options: readonly ChoiceOption<K>[];
  /** The key of what holds now, where one of several is chosen. */
  present?: unknown;
}

/** A list of choices; completes with the key of the chosen one. */
export const showActionSheet = <K extends string>(sheet: ActionSheetOptions<K>): Promise<K | undefined> =>
  showAppSheet<K>(() => <ActionListSheet {...sheet} />);

function ActionListSheet({ title, message, options, present }: ActionSheetOptions<string>) {
  return (
    <AppSheetFrame title={title}>
      {message && <p className="pb-8 text-caption text-text/70">{message}</p>}
      <ul>
        {options.map((option) => (
          <li key={option.key}>
            <ActionSheetRow isPresent={option.key === present} option={option} />
          </li>
        ))}
      </ul>
      {options.length === 0 && <div className="h-77" />}
    </AppSheetFrame>
  );
}

/** A row of an action sheet; choosing it closes the sheet with the option's key. */
export function ActionSheetRow({ option, isPresent = false }: { option: ChoiceOption; isPresent?: boolean }) {
  const close = useCloseSheet();
  const { key, label, icon, tone = isPresent ? 'primary' : 'neutral', subtitle, disabled, trailing } = option;
  const color = colorOf(tone === 'neutral' ? 'textSecondary' : tone);
  return (
    <Button
      aria-current={isPresent || undefined}
      isDisabled={disabled}
      onPress={() => {
        tick();
        close(key);
      }}
      className="capped-growth flex w-full items-center gap-14 rounded-12 px-4 py-12 text-start transition-colors data-disabled:opacity-45 data-hovered:bg-surface-muted data-pressed:bg-surface-muted"
    >
      {icon && (
        <span
          className="grid size-38 shrink-0 place-items-center rounded-12"
          style={{ background: tintOf(color), color }}
        >
          <Icon name={icon} size={20} />
        </span>
      )}
      <span className="whole-words">
        <span className={`block text-body-large font-semibold ${tone === 'danger' ? 'text-danger' : 'text-text'}`}>
          {label}
        </span>
        {subtitle && <span className="block text-caption text-text/70">{subtitle}</span>}
      </span>
      {trailing}
      {isPresent && <Icon className="shrink-0 text-primary" name="check_circle" size={20} />}
    </Button>
  );
}
