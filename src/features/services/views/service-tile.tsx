// A section as a tile, the grid in which such tiles stand four to a row, and its heading.
import { useAtomValue } from 'jotai';
import type { ReactNode } from 'react';
import { Button } from 'react-aria-components/Button';
import { SectionDueBadge } from '#core/live/section-due-badge.tsx';
import type { AppSection } from '#core/live/sections.ts';
import { themeControllerProvider, useTexts } from '#core/state/language.ts';
import { Icon, type IconName } from '#core/ui/icons/icon.tsx';
import { fitWords } from '#core/ui/motion/fit-text.ts';
import { GroupHeading } from '#core/ui/pages/headings.tsx';
import { colorOf, tintOf } from '#core/ui/theme/palette.ts';

interface ServiceTileProps {
  section: AppSection;
  /** It stands on the bottom bar. */
  pinned?: boolean;
  /** It hangs on the finger. */
  lifted?: boolean;
  /** It marks the place that a lifted tile left. */
  placeholder?: boolean;
}

/**
 * Picks the section's colour for the theme and leaves the drawing to `TileFace`. The icon's ground
 * is a little stronger in the dark, 18 percent against 14. The badge finds what is due by the
 * section's route.
 */
export function ServiceTile({ section, pinned, lifted, placeholder }: ServiceTileProps) {
  const isDark = useAtomValue(themeControllerProvider) === 'dark';
  const color = isDark ? section.darkColor : section.color;
  // Lifted wins over placeholder if both are set.
  const look = lifted ? 'scale-108 bg-surface shadow-message' : placeholder ? 'opacity-35' : '';
  return (
    <TileFace
      color={color}
      badge={<SectionDueBadge route={section.route} />}
      icon={section.icon}
      label={section.shortTitle ?? section.title}
      look={look}
      pinned={pinned}
      tint={isDark ? 18 : 14}
    />
  );
}

/** Always first on the bar, and never moved. */
export function HomeServiceTile() {
  // Home is drawn without an `AppSection`, so its name and colour are given here and it carries no
  // badge.
  const t = useTexts();
  const label = t('خانه', 'Home', 'الرئيسية');
  return <TileFace color={colorOf('primary')} icon="home" label={label} look="opacity-85" pinned tint={14} />;
}

interface TileFaceProps {
  icon: IconName;
  label: string;
  color: string;
  /** In percent. */
  tint: number;
  pinned?: boolean;
  /**
   * Classes added to the outermost element, or an empty string for none.
   */
  look: string;
  /** Sits on the corner of the icon. */
  badge?: ReactNode;
}

/**
 * Draws each kind of tile. A pinned one gets a ground of 8 percent over its whole face, weaker
 * than the one behind the icon, so the icon still stands out. The label is keyed by its own text:
 * a new wording mounts a new element, and so `fitWords` runs again for it.
 */
const TileFace = ({ icon, label, color, tint, pinned, look, badge }: TileFaceProps) => (
  <span
    className={`flex min-h-88 flex-col items-center gap-6 rounded-16 pt-8 text-center dark:min-h-96 ${look}`}
    style={pinned ? { background: tintOf(color, 8) } : undefined}
  >
    <span
      className="relative grid size-44 shrink-0 place-items-center rounded-12"
      style={{ background: tintOf(color, tint), color }}
    >
      <Icon name={icon} size={22} />
      <span className="absolute -end-8 -top-6">{badge}</span>
    </span>
    <span className="w-full text-label-small leading-tight text-text">
      <span className="mx-auto line-clamp-2" key={label} ref={fitWords}>
        {label}
      </span>
    </span>
  </span>
);

/**
 * Shared with the arranging grid, which sets one above each of its two rows.
 */
export const SectionLabel = ({ children }: { children: ReactNode }) => (
  <div className="pt-8 pb-10">
    <GroupHeading>{children}</GroupHeading>
  </div>
);

/**
 * Sections appear in the order given, and each needs a route of its own, which is its key.
 */
interface ServiceGridProps {
  sections: readonly AppSection[];
  onOpen: (section: AppSection) => void;
}

/**
 * The tiles at rest, where a press opens a section. Four to a row is written into the classes
 * here, apart from the `columns` that the arranging grid counts with, so the two have to be
 * changed together. In a container of up to 16rem the grid falls to two columns and caps the
 * label's size by the window's width.
 */
export const ServiceGrid = ({ sections, onOpen }: ServiceGridProps) => (
  <ul className="grid grid-cols-4 gap-x-10 gap-y-8 @max-[16rem]:grid-cols-2 @max-[16rem]:[--text-label-small:min(0.6875rem,6vw)] dark:gap-y-12">
    {sections.map((section) => (
      <li key={section.route}>
        <Button className="block w-full rounded-16 data-pressed:bg-surface-muted" onPress={() => onOpen(section)}>
          <ServiceTile section={section} />
        </Button>
      </li>
    ))}
  </ul>
);
