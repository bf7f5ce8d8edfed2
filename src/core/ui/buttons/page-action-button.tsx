// The round button beside the bottom bar. Each page says what it does there; the shell draws it.
import { atom, useSetAtom } from 'jotai';
import { useEffect, useState } from 'react';
import { Button } from 'react-aria-components/Button';
import { usePage } from '#core/navigation/index.ts';
import { useTexts } from '#core/state/language.ts';
import { Icon, type IconName } from '../icons/icon.tsx';
import { showActionSheet } from '../messages/action-sheet.tsx';
import { type TourMark, TourTarget } from '../pages/tour-target.tsx';
import { tick } from '../theme/motion.ts';
import { ActionMenu } from './action-menu.tsx';
import { useLongPress } from './long-press.ts';
import { QuickAddAction } from './quick-add-action.tsx';

export interface FabAction {
  icon: IconName;
  label: string;
  onPress: () => void;
  /** Where the tour finds the button; counts for the primary action. */
  tourKey?: TourMark;
  color?: string;
  /** A second line in the menu. */
  description?: string;
}

export interface FabConfig {
  primary: FabAction;
  actions?: readonly FabAction[];
  /** A tap opens a menu of all actions instead of doing the first. */
  opensMenu?: boolean;
}

/**
 * Each change puts in a new Map instead of altering the old one, since jotai notices a change by
 * comparing the value's identity.
 */
const registry = atom<ReadonlyMap<string, FabConfig>>(new Map<string, FabConfig>());
/** What the button does on the pages that are shown, by their path. */
export const pageActionRegistryProvider = atom((get) => get(registry));

/** A page names its action while it is shown; another page's entry is left alone. */
export function usePageAction(config: FabConfig | undefined) {
  // The path is the key, so a page has one action at a time: a second call under the same path
  // replaces the first.
  const { path } = usePage();
  const setRegistry = useSetAtom(registry);
  useEffect(() => {
    if (!config) return;
    // `config` counts by identity, here and in the effect's dependencies. An object built anew on
    // each render would take the entry out and put it back every time, so callers do well to pass
    // a stable one.
    setRegistry((known) => new Map(known).set(path, config));
    return () =>
      setRegistry((known) =>
        known.get(path) === config ? new Map([...known].filter(([other]) => other !== path)) : known,
      );
  }, [path, config, setRegistry]);
}

export function PageActionButton({ config }: { config: FabConfig }) {
  const { primary, actions = [], opensMenu = false } = config;
  const t = useTexts();
  // Where the button lay when it was pressed. It doubles as the open state: clearing it closes the
  // menu.
  const [anchor, setAnchor] = useState<DOMRect>();
  // Further actions are reached either through a menu on tap, or through a long press and the
  // small arrow while a tap runs the primary. Without any, both flags are false, and a tap runs
  // the primary even with `opensMenu` set.
  const hasMenu = opensMenu && actions.length > 0;
  const hasMore = !opensMenu && actions.length > 0;
  const open = hasMenu && !!anchor;
  const services = t('خدمات', 'Services', 'الخدمات');
  // The primary comes last here, nearest the button, but first in the sheet of listAll. With two
  // further actions the orders run 2, 1, 0, so the primary appears first. Labels serve as React
  // keys and must differ.
  const all = [...actions, primary];

  const listAll = async () => {
    const entries = [primary, ...actions];
    // The key is the index as text. Even '0' is truthy, so the check below lets the primary
    // through, while an empty answer runs nothing.
    const options = entries.map(({ icon, label }, index) => ({ key: String(index), icon, label }));
    const chosen = await showActionSheet({ title: services, options });
    if (chosen) entries[Number(chosen)]?.onPress();
  };
  // When there is no list to show, useLongPress gets no action and returns no handlers, so the
  // spread below adds nothing to the button.
  const longPress = useLongPress(hasMore ? listAll : undefined);
  const close = () => setAnchor(undefined);

  return (
    <TourTarget stepKey={primary.tourKey}>
      <div className="relative shrink-0">
        <Button
          aria-label={primary.label}
          aria-haspopup={hasMenu ? 'dialog' : undefined}
          aria-expanded={hasMenu ? open : undefined}
          onPress={({ target }) => {
            tick('medium');
            if (hasMenu) setAnchor(target.getBoundingClientRect());
            else primary.onPress();
          }}
          className="block rounded-full transition-[scale] duration-160 ease-out data-pressed:scale-95"
          {...longPress}
        >
          <PageActionFace icon={opensMenu ? 'add' : primary.icon} turned={open} />
        </Button>
        {hasMore && (
          <Button
            aria-label={services}
            onPress={listAll}
            className="absolute -end-2 -bottom-2 grid size-16 place-items-center rounded-full border border-border bg-surface text-text-faint before:absolute before:-inset-4"
          >
            <Icon name="expand_more" size={12} />
          </Button>
        )}
        <ActionMenu
          anchor={open ? anchor : undefined}
          face={<PageActionFace icon="add" turned={open} />}
          label={services}
          onClose={close}
        >
          {(isOpen) =>
            all.map((action, index) => (
              <QuickAddAction
                key={action.label}
                open={isOpen}
                order={all.length - index - 1}
                title={action.label}
                subtitle={action.description}
                icon={action.icon}
                color={action.color}
                onPress={() => {
                  tick();
                  close();
                  action.onPress();
                }}
              />
            ))
          }
        </ActionMenu>
      </div>
    </TourTarget>
  );
}

/** The disc with its icon; a plus turns into a cross while the menu is open. */
function PageActionFace({ icon, turned = false }: { icon: IconName; turned?: boolean }) {
  // Drawn both on the button and as the face of the menu, each time with the same `open`, so the
  // two turn together.
  return (
    <span className="grid size-54 place-items-center rounded-full border-3 border-surface bg-brand text-on-primary shadow-[0_8px_18px_-4px_--alpha(var(--color-primary)/42%)]">
      <span className={`flex transition-[rotate] duration-220 ease-overshoot ${turned ? 'rotate-45' : ''}`}>
        <Icon name={icon} size={20} />
      </span>
    </span>
  );
}
