// The floating bar at the foot of a root page: home, the sections that the person pinned, and everything else.
import type { ReactNode } from 'react';
import { Button } from 'react-aria-components/Button';
import { SectionDueBadge } from '#core/live/section-due-badge.tsx';
import type { AppSection } from '#core/live/sections.ts';
import { words } from '#core/model/words.ts';
import { useTexts } from '#core/state/language.ts';
import { Icon, type IconName } from '#core/ui/icons/icon.tsx';
import { fitText } from '#core/ui/motion/fit-text.ts';
import { tick } from '#core/ui/theme/motion.ts';

/**
 * Draws a row of buttons purely from its props and reports each press through a callback: it
 * neither navigates nor remembers what is selected. BottomNavBar lays out the items, and
 * BottomNavItem gives them one look and one way of being pressed. The caller has to pass
 * currentRootLocation in the same form as a section's route, because the two are compared as plain
 * strings; if none matches, no pinned section is marked.
 */
export interface BottomNavBarProps {
  homeSelected: boolean;
  pinnedSections: readonly AppSection[];
  currentRootLocation?: string;
  onHome: () => void;
  onSection: (section: AppSection) => void;
  onMore: () => void;
}

/**
 * Pinned sections stand between home and the last button in the order they are given, and their
 * routes must differ, as they serve as keys. The last button opens a choice and is no place
 * itself, so it is never marked as selected.
 */
export function BottomNavBar(props: BottomNavBarProps) {
  const { homeSelected, pinnedSections, currentRootLocation, onHome, onSection, onMore } = props;
  const t = useTexts();
  return (
    <nav
      aria-label={t('بخش‌های اصلی', 'Main sections', 'الأقسام الرئيسية')}
      className="flex h-64 min-w-0 grow items-center rounded-full bg-surface-overlay px-4 shadow-card dark:backdrop-blur-md"
    >
      <BottomNavItem icon="home" label={t('خانه', 'Home', 'الرئيسية')} selected={homeSelected} onTap={onHome} />
      {pinnedSections.map((section) => (
        <BottomNavItem
          key={section.route}
          badge={<SectionDueBadge route={section.route} />}
          icon={section.icon}
          label={section.shortTitle ?? section.title}
          selected={section.route === currentRootLocation}
          onTap={() => onSection(section)}
        />
      ))}
      <BottomNavItem icon="grid_view" label={t(...words.more)} selected={false} onTap={onMore} />
    </nav>
  );
}

interface BottomNavItemProps {
  icon: IconName;
  label: string;
  selected: boolean;
  onTap: () => void;
  /** Sits on the corner of the icon. */
  badge?: ReactNode;
}

/**
 * An item is never narrower than 44 pixels or a fifth of the row, whichever is less: in a row of
 * 200 pixels that is 40, so five items still fit. The label is keyed by its own text, so a new
 * text mounts a new element and fitText is called with it again.
 */
function BottomNavItem({ icon, label, selected, onTap, badge }: BottomNavItemProps) {
  return (
    <Button
      aria-current={selected ? 'page' : undefined}
      onPress={() => {
        // Comes before onTap, so that it does not wait for the work that the press sets off.
        tick();
        onTap();
      }}
      // A long name gets the room that short ones leave.
      className={`flex min-w-[min(44px,20%)] flex-auto flex-col items-center gap-2 rounded-16 px-2 py-4 ${
        selected ? 'text-primary' : 'text-text-muted'
      }`}
    >
      <span
        className={`relative grid size-32 place-items-center rounded-full transition-colors duration-220 ease-out ${
          selected ? 'bg-primary-soft' : ''
        }`}
      >
        <Icon name={icon} size={22} />
        <span className="absolute -end-6 -top-4">{badge}</span>
      </span>
      <span className={`w-full text-center text-label-small tracking-tight ${selected ? 'font-bold' : ''}`}>
        <span className="mx-auto block" key={label} ref={fitText}>
          {label}
        </span>
      </span>
    </Button>
  );
}
