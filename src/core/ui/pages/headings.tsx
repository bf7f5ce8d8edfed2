// The headings of a page: above one of its sections, at the top of a card, and two small ones for what stands within.
import { type ReactNode, useId } from 'react';
import { ActsOn } from '../buttons/acts-on.ts';
import { AllLink } from '../buttons/small-links.tsx';
import { IconTile } from '../cards/icon-tile.tsx';
import type { IconName } from '../icons/icon.tsx';

export interface HeadingProps {
  title: ReactNode;
  /** A line below the title. */
  detail?: ReactNode;
  icon?: IconName | undefined;
  /** 3 for what is a part of another section. */
  level?: 2 | 3;
  /** Leads to all of what is shown below. */
  onAll?: (() => void) | undefined;
  /** Stands at the end. */
  trailing?: ReactNode;
}

interface HeadingLook {
  readonly row: string;
  readonly title: string;
}

const looks = {
  section: { row: 'pt-8 pb-10', title: 'text-title' },
  card: { row: 'pb-12', title: 'text-title-medium' },
} as const satisfies Record<string, HeadingLook>;

interface AnyHeadingProps extends HeadingProps {
  look: HeadingLook;
  iconTone: 'primary' | 'neutral';
}

const Heading = ({ title, detail, icon, level = 2, onAll, trailing, look, iconTone }: AnyHeadingProps) => {
  const Level = `h${level}` as const;
  const titleId = useId();
  return (
    <header className={`capped-growth flex flex-wrap items-center gap-x-12 gap-y-4 ${look.row}`}>
      {icon && <IconTile icon={icon} size={36} tone={iconTone} />}
      <div className="whole-words basis-[4.5rem]">
        <Level className={look.title} id={titleId}>
          {title}
        </Level>
        {detail && <p className="text-caption text-text-muted">{detail}</p>}
      </div>
      <ActsOn value={titleId}>
        {trailing}
        {onAll && <AllLink onPress={onAll} />}
      </ActsOn>
    </header>
  );
};

interface SmallHeadingProps {
  children: ReactNode;
  /** 2 where it stands in no other section. */
  level?: 2 | 3;
}

/** Above a part of a form, a sheet or a card. */
export const PartHeading = ({ children, level = 3 }: SmallHeadingProps) => {
  const Level = `h${level}` as const;
  return <Level className="flex items-center gap-6 text-body font-bold">{children}</Level>;
};

/** Above some of the rows or choices of one list, as those of a day. */
export const GroupHeading = ({ children, level = 3 }: SmallHeadingProps) => {
  const Level = `h${level}` as const;
  return <Level className="flex items-center gap-6 text-label font-bold text-text-secondary">{children}</Level>;
};

/** Above the records of one day: its name, and what they come to. */
export const DayHeading = ({ children }: { children: ReactNode }) => (
  <h2 className="flex flex-wrap items-baseline justify-between gap-x-8 px-4 pt-14 pb-8 text-caption font-semibold text-text-muted">
    {children}
  </h2>
);

export const SectionHeading = (props: HeadingProps) => <Heading {...props} iconTone="primary" look={looks.section} />;

export interface CardHeadingProps extends HeadingProps {
  /** Draws the icon in the brand colour instead of grey. */
  accentIcon?: boolean;
}

export const CardHeading = ({ accentIcon = false, ...props }: CardHeadingProps) => (
  <Heading {...props} iconTone={accentIcon ? 'primary' : 'neutral'} look={looks.card} />
);
