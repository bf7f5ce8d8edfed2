// Shortcuts to the sections that a person uses, in one row.
import { useAtomValue } from 'jotai';
import { Button } from 'react-aria-components/Button';
import { SectionDueBadge } from '#core/live/section-due-badge.tsx';
import { words } from '#core/model/words.ts';
import { goToRoute, type HomeCardProps, pushRoute } from '#core/navigation/index.ts';
import { useTexts } from '#core/state/language.ts';
import { EmptyCardRow } from '#core/ui/cards/empty-card-row.tsx';
import { tick } from '#core/ui/theme/motion.ts';
import { shortcutsOf } from '../../logic/shortcuts.ts';
import { type SectionShortcut, shortcutChoicesProvider } from '../../store/shortcuts.ts';
import { FadingRow } from './fading-row.tsx';
import { ShortcutIcon } from './shortcut-icon.tsx';

/**
 * The id is encoded so that a slash or a question mark in it stays within one part of the path.
 * `void` lets press handlers call this without waiting for the navigation.
 */
export const editShortcuts = (id: string) => void pushRoute(`/app/home/quick-access/${encodeURIComponent(id)}`);

/** Four and a half on a phone, however wide it is: the half one says that there are more. */
const tileWidth = 'w-[max(4.5rem,min(100%/4.5,6rem))] shrink-0';

export function ShortcutsCard({ card }: HomeCardProps) {
  const t = useTexts();
  // The list is worked out afresh from all choices and this card's own settings, so two such cards
  // can show different shortcuts.
  const shortcuts = shortcutsOf(useAtomValue(shortcutChoicesProvider), card.config);
  // An empty card would offer nothing to tap, so this row leads to the editor of this same card.
  if (shortcuts.length === 0) {
    return (
      <EmptyCardRow
        action={t(...words.add)}
        icon="add"
        onPress={() => editShortcuts(card.id)}
        text={t('میانبری انتخاب نشده', 'No shortcuts yet', 'لا اختصارات بعد')}
      />
    );
  }
  return (
    <FadingRow>
      {shortcuts.map((shortcut) => (
        <li className={tileWidth} key={shortcut.route}>
          <ShortcutTile shortcut={shortcut} />
        </li>
      ))}
    </FadingRow>
  );
}

/**
 * Sections are reached with `goToRoute`, other pages with `pushRoute`. Only the exact assistant
 * route gets `?new=1`, so a route that already carried a query would pass unchanged.
 */
function open({ route, isSection }: SectionShortcut) {
  tick();
  if (isSection) return goToRoute(route);
  // A tap on the assistant asks something new.
  void pushRoute(route === '/app/assistant/chat' ? `${route}?new=1` : route);
}

/**
 * `shortTitle` gives way to `title` only when it is null or undefined; an empty short title would
 * be shown as it is.
 */
const ShortcutTile = ({ shortcut }: { shortcut: SectionShortcut }) => (
  <Button
    className="flex w-full flex-col items-center gap-8 rounded-16 pt-4 data-pressed:opacity-70"
    onPress={() => open(shortcut)}
  >
    <ShortcutIcon look="size-54 rounded-16" shortcut={shortcut}>
      <span className="absolute -end-4 -top-4">
        <SectionDueBadge route={shortcut.route} />
      </span>
    </ShortcutIcon>
    <span className="line-clamp-2 text-center text-label-small font-semibold text-text-secondary">
      {shortcut.shortTitle ?? shortcut.title}
    </span>
  </Button>
);
