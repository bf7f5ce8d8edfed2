// The tinted square in which a section shows its icon.
import { useAtomValue } from 'jotai';
import type { ReactNode } from 'react';
import { themeControllerProvider } from '#core/state/language.ts';
import { Icon } from '#core/ui/icons/icon.tsx';
import { tintOf } from '#core/ui/theme/palette.ts';
import type { SectionShortcut } from '../../store/shortcuts.ts';

interface ShortcutIconProps {
  shortcut: SectionShortcut;
  /**
   * Classes for the size and the rounding, which differ between the card, the editor and the
   * sheet.
   */
  look: string;
  /** Sits on its corner. */
  children?: ReactNode;
}

export function ShortcutIcon({ shortcut, look, children }: ShortcutIconProps) {
  // A theme value other than 'dark' counts as light here.
  const isDark = useAtomValue(themeControllerProvider) === 'dark';
  // One color serves both the content and the tinted background, with a tint of 18 in the dark and
  // 12 otherwise. The span is `relative` so that a child can be placed on its corner.
  const color = isDark ? shortcut.darkColor : shortcut.color;
  return (
    <span
      className={`relative grid shrink-0 place-items-center ${look}`}
      style={{ background: tintOf(color, isDark ? 18 : 12), color }}
    >
      <Icon name={shortcut.icon} size={24} />
      {children}
    </span>
  );
}
