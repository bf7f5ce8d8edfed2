// A section of the story: its number on the line that runs down the page, its title, and what it tells.
import { type ReactNode, useId } from 'react';
import { Button } from 'react-aria-components/Button';
import type { AppLanguage } from '#core/model/language.ts';
import { useLanguage } from '#core/state/language.ts';
import { ActsOn, useDescription } from '#core/ui/buttons/acts-on.ts';
import { DashedConnector } from '#core/ui/charts/dashed-line.tsx';
import { Icon } from '#core/ui/icons/icon.tsx';
import { useArrivedAtTop } from '#core/ui/pages/scrolled.ts';
import { colorOf } from '#core/ui/theme/palette.ts';
import { scaled } from '#core/ui/theme/scaled.ts';

/**
 * Gives the story's sections their common frame: a dashed piece of line, a numbered badge, a title
 * and the content. No number is passed in; each section raises a CSS counter and the badge prints
 * it, so numbers follow what is rendered and a section that returns null leaves no gap. The
 * title's id is handed down through ActsOn, so that a SectionLink at the end of the line can be
 * described by the title it belongs to.
 */
export const Rail = ({ height }: { height: number }) => (
  <div aria-hidden="true" style={{ height: scaled(height) }}>
    <DashedConnector color={colorOf('border')} />
  </div>
);

/**
 * The third section reads ۳, 3 or ٣. The class names are written out whole because Tailwind finds
 * them by scanning the source, and a name put together at run time would get no style.
 */
const numbers: Readonly<Record<AppLanguage, string>> = {
  fa: 'before:content-[counter(section,persian)]',
  en: 'before:content-[counter(section)]',
  ar: 'before:content-[counter(section,arabic-indic)]',
};

export interface SectionProps {
  title: string;
  /** Stands at the end of the title's line. */
  trailing?: ReactNode;
  children: ReactNode;
}

export function Section({ title, trailing, children }: SectionProps) {
  const language = useLanguage();
  const titleId = useId();
  // The first value is the ref that goes on the header; the second deepens the badge's background
  // once the header has arrived at the top.
  const [watch, hasArrived] = useArrivedAtTop();
  return (
    <section className="[counter-increment:section]">
      <Rail height={34} />
      <header className="flex items-center gap-10 pb-12" ref={watch}>
        <span
          aria-hidden="true"
          className={`grid size-26 shrink-0 place-items-center rounded-full border border-primary/35 text-caption font-black transition-colors ${hasArrived ? 'bg-primary/24' : 'bg-primary/12'} text-primary ${numbers[language]}`}
        />
        <h2 className="text-title-medium font-black" id={titleId}>
          {title}
        </h2>
        <span aria-hidden="true" className="h-px min-w-8 grow bg-border" />
        <ActsOn value={titleId}>{trailing}</ActsOn>
      </header>
      {children}
    </section>
  );
}

/** Leads to the whole list behind a section. */
export const SectionLink = ({ label, onPress }: { label: string; onPress: () => void }) => (
  <Button
    aria-describedby={useDescription()}
    className="relative flex items-center gap-2 text-caption font-bold text-primary after:absolute after:-inset-10 data-pressed:opacity-60"
    onPress={onPress}
  >
    {label}
    <Icon name="chevron_right" size={16} />
  </Button>
);
