// A few questions one after another, each on a coloured screen of its own.
import type { ReactNode } from 'react';
import { Button } from 'react-aria-components/Button';
import { Heading } from 'react-aria-components/Heading';
import { words } from '#core/model/words.ts';
import { useIsRtl, useTexts } from '#core/state/language.ts';
import { AppButton } from '../buttons/app-button.tsx';
import { Icon, type IconName } from '../icons/icon.tsx';
import { keepClear } from '../messages/keep-clear.ts';
import { showAppSheet } from '../messages/sheets.ts';
import {
  AccentToneScope,
  gradientCss,
  heroGradient,
  makeAccentTone,
  toneColors,
  useAccentTone,
  useColors,
} from '../theme/accent-tone.tsx';
import { tick } from '../theme/motion.ts';
import { tintOf } from '../theme/palette.ts';
import { StepProgressBar } from './step-progress-bar.tsx';

/** Covers the screen with a flow until it closes; what it draws is a `GuidedFlowFrame`. */
export const showGuidedFlow = (render: (close: () => void) => ReactNode): Promise<void> =>
  showAppSheet<void>(render, { dismissible: false });

export interface GuidedFlowFrameProps {
  /** As #rrggbb; the tone of everything inside comes from it. */
  color: string;
  stepCount: number;
  /** Counted from 0. */
  stepIndex: number;
  /** Another one brings in a new page. */
  pageKey: string;
  /** Without it the flow has no close button. */
  onClose?: () => void;
  /** Takes the place of the close button. */
  trailing?: ReactNode;
  children: ReactNode;
}

export function GuidedFlowFrame({
  color,
  stepCount,
  stepIndex,
  pageKey,
  onClose,
  trailing,
  children,
}: GuidedFlowFrameProps) {
  const t = useTexts();
  const colors = useColors();
  const isRtl = useIsRtl();
  const gradient = heroGradient(colors, color);
  return (
    <AccentToneScope tone={makeAccentTone(colors, color)}>
      <div
        className="relative flex h-[var(--visual-viewport-height,100dvh)] flex-col"
        style={{ background: gradient.from, color: gradient.onGradient }}
      >
        <div className="absolute inset-0 animate-appear" key={color} style={{ background: gradientCss(gradient) }} />
        <header
          className={`relative flex items-center gap-8 pt-safe-12 ps-20 pb-4 ${onClose || trailing ? 'pe-12' : 'pe-20'}`}
        >
          <div className="flex min-h-44 min-w-0 grow items-center">
            {stepCount > 1 && <StepProgressBar count={stepCount} current={Math.min(stepIndex, stepCount - 1)} />}
          </div>
          {onClose && <AppButton icon="close" iconOnly label={t(...words.close)} onPress={onClose} variant="ghost" />}
          {trailing}
        </header>
        <div
          className={`relative min-h-0 grow overflow-y-auto [container-type:size] ${isRtl ? 'animate-from-left' : 'animate-from-right'}`}
          key={pageKey}
        >
          {children}
        </div>
      </div>
    </AccentToneScope>
  );
}

/** The pressed button went with its page: the keyboard and a screen reader go on at the top of the next one. */
const takeLostFocus = (page: HTMLElement | null) => {
  if (document.activeElement === document.body) page?.focus({ preventScroll: true });
};

export interface FlowPageProps {
  /** A large badge or picture above the title. */
  hero: ReactNode;
  title: string;
  body?: string;
  /** The buttons at the foot. */
  footer?: ReactNode;
  children?: ReactNode;
}

/** The question scrolls where it is long, and the way on stays in sight; where there is little room all of it scrolls. */
export const FlowPage = ({ hero, title, body, footer, children }: FlowPageProps) => (
  <section
    aria-description={body}
    aria-label={title}
    className="flex min-h-full flex-col outline-none [@container_(min-height:26rem)]:h-full"
    data-page-top=""
    ref={takeLostFocus}
    tabIndex={-1}
  >
    <div className="flex grow scroll-py-8 flex-col px-[min(1.25rem,24px)] [@container_(min-height:26rem)]:min-h-0 [@container_(min-height:26rem)]:overflow-y-auto">
      <div className="flex shrink-0 grow flex-col items-center justify-center gap-12 py-16 text-center">
        {hero}
        <Heading className="pt-12 text-headline font-extrabold" level={1} slot="title">
          {title}
        </Heading>
        {body && <p className="max-w-320 text-body opacity-80">{body}</p>}
        {children && <div className="flex w-full flex-col gap-12 pt-16">{children}</div>}
      </div>
    </div>
    <div ref={keepClear} className="shrink-0 px-[min(1.25rem,24px)] pt-8 pb-safe-20">
      {footer}
    </div>
  </section>
);

/** Why the main button of a question waits. Who sees the page sees it. */
export function AnswerFirst({ id }: { id: string }) {
  const t = useTexts();
  return (
    <p hidden id={id}>
      {t('اول به این سؤال جواب بده.', 'Answer the question first.', 'أجب عن السؤال أولًا.')}
    </p>
  );
}

export interface FlowChoiceTileProps {
  icon: IconName;
  label: string;
  /** Stands below the label. */
  detail?: string;
  selected?: boolean;
  onPress: () => void;
  id?: string;
}

/** A large answer, one of a few side by side. */
export function FlowChoiceTile({ icon, label, detail, selected = false, onPress, id }: FlowChoiceTileProps) {
  const tone = useAccentTone()!;
  return (
    <Button
      aria-pressed={selected}
      className="flex min-h-96 min-w-0 flex-1 flex-col items-center justify-center gap-8 rounded-20 border-[1.4px] p-12 text-body-large font-bold transition-[background,scale] data-pressed:scale-96"
      id={id}
      onPress={() => {
        tick();
        onPress();
      }}
      style={{
        background: selected ? tone.content : toneColors.surface(tone),
        borderColor: tintOf(tone.content, selected ? 100 : 22),
        color: selected ? tone.onContent : tone.content,
      }}
    >
      <Icon name={icon} size={28} />
      {label}
      {detail && <span className="text-body font-semibold">{detail}</span>}
    </Button>
  );
}
