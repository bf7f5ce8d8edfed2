// The coloured top of a record's page, in the record's colour. Its first line stays: the way back, the title, the actions.
// The key figures below it scroll away, and a summary card can lie across their lower edge. Stands directly in the page.
import type { CSSProperties, ReactNode } from 'react';
import { titleIdOf, usePage } from '#core/navigation/index.ts';
import { heroGradient, useColors } from '../theme/accent-tone.tsx';
import { useDocumentTitle } from './document-title.ts';
import { BackButton } from './page-top-bar.tsx';

export interface HeroHeaderProps {
  /** The record's colour as #rrggbb; the brand colour without it. */
  accent?: string;
  title?: ReactNode;
  /** Where the way back leads when there is nothing to return to. */
  fallbackRoute?: string;
  /** `IconActionButton`s in `currentColor`. */
  actions?: ReactNode;
  /** Lies half on the header and half on the page. */
  overlap?: ReactNode;
  children?: ReactNode;
}

export function HeroHeader({ accent, title, fallbackRoute, actions, overlap, children }: HeroHeaderProps) {
  const colors = useColors();
  const titleId = titleIdOf(usePage());
  useDocumentTitle(titleId, title);
  const { from, to, onGradient } = heroGradient(colors, accent ?? colors.primary);
  const ink = { color: onGradient, '--color-focus-ring': onGradient } as CSSProperties;
  return (
    <>
      <header className="capped-growth sticky top-0 z-20 px-20 pt-safe-8 pb-4" style={{ ...ink, background: from }}>
        <div className="flex min-h-44 items-center gap-4">
          <BackButton color="currentColor" fallbackRoute={fallbackRoute} />
          {title ? (
            <h1 className="line-clamp-2 min-w-0 grow page-title" id={titleId}>
              {title}
            </h1>
          ) : (
            <span className="grow" />
          )}
          {actions && <div className="-me-9 flex shrink-0">{actions}</div>}
        </div>
      </header>
      <div className={`relative ${overlap ? 'mb-24' : ''}`}>
        <div
          className={`rounded-b-28 px-20 ${overlap ? 'pb-44' : 'pb-24'}`}
          style={{ ...ink, background: `linear-gradient(${from}, ${to})` }}
        >
          {children}
        </div>
        {overlap && (
          <div className="absolute inset-x-20 -bottom-24">
            <LiftedPanel>{overlap}</LiftedPanel>
          </div>
        )}
      </div>
    </>
  );
}

export const LiftedPanel = ({ children }: { children: ReactNode }) => (
  <div className="rounded-16 bg-surface px-12 py-10 shadow-[0_8px_24px_var(--color-shadow)]">{children}</div>
);
