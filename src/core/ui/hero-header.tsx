// The coloured top of a record's page: a gradient in the record's colour with the way back, the title, the actions and
// the key figures. A summary card can lie across its lower edge.
import type { ReactNode } from 'react';
import { goBack } from '#core/navigation/index.ts';
import { useTexts } from '#core/state/language.ts';
import { IconLabelButton } from './icon-label-button.tsx';
import { glowGradient, gradientCss, tintedGradient, useColors } from './theme/accent-tone.tsx';

export interface HeroHeaderProps {
  /** The record's colour as #rrggbb; the brand colour without it. */
  accent?: string;
  /** Takes the deeper of the two gradients. */
  vivid?: boolean;
  title?: ReactNode;
  onBack?: () => void;
  /** `IconActionButton`s in `currentColor`. */
  actions?: ReactNode;
  /** Lies half on the header and half on the page. */
  overlap?: ReactNode;
  children?: ReactNode;
}

export function HeroHeader({
  accent,
  vivid = false,
  title,
  onBack = () => goBack(),
  actions,
  overlap,
  children,
}: HeroHeaderProps) {
  const t = useTexts();
  const colors = useColors();
  const gradient = (vivid ? glowGradient : tintedGradient)(colors, accent ?? colors.primary);
  return (
    <header className={`relative ${overlap ? 'mb-24' : ''}`}>
      <div
        className={`rounded-b-28 px-20 pt-safe-8 ${overlap ? 'pb-44' : 'pb-24'}`}
        style={{ background: gradientCss(gradient), color: gradient.onGradient }}
      >
        <div className="capped-growth flex min-h-44 items-center gap-4">
          <IconLabelButton icon="arrow_back" label={t('بازگشت', 'Back', 'رجوع')} onPress={onBack} />
          {title ? <h1 className="min-w-0 grow truncate text-body opacity-80">{title}</h1> : <span className="grow" />}
          {actions && <div className="-me-9 flex shrink-0">{actions}</div>}
        </div>
        {children}
      </div>
      {overlap && (
        <div className="absolute inset-x-20 -bottom-24">
          <LiftedPanel>{overlap}</LiftedPanel>
        </div>
      )}
    </header>
  );
}

export const LiftedPanel = ({ children }: { children: ReactNode }) => (
  <div className="rounded-16 bg-surface px-12 py-10 shadow-[0_8px_24px_var(--color-shadow)]">{children}</div>
);
