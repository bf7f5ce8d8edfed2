// How a sheet looks: its title, its scrolling body, and what stays in sight below it.
import type { ReactNode } from 'react';
import { Button } from 'react-aria-components/Button';
import { Heading } from 'react-aria-components/Heading';
import { VisuallyHidden } from 'react-aria-components/VisuallyHidden';
import { words } from '#core/model/words.ts';
import { useTexts } from '#core/state/language.ts';
import { Icon } from '../icons/icon.tsx';
import { showWhole } from '../pages/show-whole.ts';
import { type AccentTone, toneColors, useAccentTone } from '../theme/accent-tone.tsx';
import { tintOf } from '../theme/palette.ts';
import { holdStill } from './hold-still.ts';
import { keepClear } from './keep-clear.ts';
import { useCloseSheet } from './sheets.ts';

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
  /** Has from the start the height that it needs once hints come, so that nothing moves while one types. */
  steady?: boolean;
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
  steady = false,
  label,
  children,
}: AppSheetFrameProps) {
  const t = useTexts();
  const tone = useAccentTone();
  const close = useCloseSheet();
  const closeLabel = t(...words.close);
  return (
    <div
      ref={holdStill}
      className={`capped-growth @container/screen flex max-h-[calc(var(--visual-viewport-height)*0.92)] flex-col rounded-t-24 bg-surface text-text ${steady ? 'min-h-[min(50rem,calc(var(--visual-viewport-height)*0.92))]' : ''}`}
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
              data-way-out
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
