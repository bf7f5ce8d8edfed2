// Offers that the app has worked out for the person, side by side; one tap turns one into a record or a setting.
import { Button } from 'react-aria-components/Button';
import { useTexts } from '#core/state/language.ts';
import { Icon, type IconName } from '../icons/icon.tsx';
import { BusySpinner } from '../messages/busy-spinner.tsx';
import { fitFigure } from '../motion/fit-text.ts';
import { tick } from '../theme/motion.ts';
import { colorOf, inkOf, tintOf } from '../theme/palette.ts';

export interface SuggestionItem {
  id: string;
  /**
   * Shown on the card, cut after two lines, and also added to the accessible name of the dismiss
   * button, so that screen readers can tell one card's close button from the next.
   */
  title: string;
  icon: IconName;
  /**
   * One colour feeds the border at 30, the background gradient at 7, the icon tile at 14 and the
   * action pill; icon, pill text and spinner take the ink derived from it.
   */
  color: string;
  detail?: string;
  /** The figure the offer is about. */
  value: string;
  actionLabel: string;
  /** The action is under way. */
  busy?: boolean;
}

export interface SuggestionRailProps {
  title: string;
  subtitle?: string;
  /**
   * Each id becomes a React key, so ids have to be unique within one rail.
   */
  items: readonly SuggestionItem[];
  onAction: (item: SuggestionItem) => void;
  /** Without it no offer can be dismissed. */
  onDismiss?: (item: SuggestionItem) => void;
}

/**
 * An empty list renders nothing at all, heading included, so callers need no check of their own.
 * Each card gets callbacks already bound to its item, and a missing onDismiss is passed on as
 * undefined instead of being wrapped, because the card decides by it whether to draw the close
 * button.
 */
export function SuggestionRail({ title, subtitle, items, onAction, onDismiss }: SuggestionRailProps) {
  if (items.length === 0) return null;
  return (
    <section className="flex flex-col gap-12">
      <RailHeader title={title} subtitle={subtitle} />
      <ul data-touchable="" className="no-scrollbar -mx-16 -mt-6 flex gap-10 overflow-x-auto px-16 pt-6 pb-24">
        {items.map((item) => (
          <li key={item.id} className="shrink-0">
            <SuggestionCard
              item={item}
              onAction={() => onAction(item)}
              onDismiss={onDismiss && (() => onDismiss(item))}
            />
          </li>
        ))}
      </ul>
    </section>
  );
}

const RailHeader = ({ title, subtitle }: { title: string; subtitle?: string }) => (
  <header className="flex items-center gap-10">
    <span className="grid size-30 shrink-0 place-items-center rounded-12 bg-primary/12 text-primary">
      <Icon name="auto_awesome" size={16} />
    </span>
    <div className="whole-words">
      <h2 className="text-body font-bold">{title}</h2>
      {subtitle && <p className="text-caption text-text-muted">{subtitle}</p>}
    </div>
  </header>
);

interface SuggestionCardProps {
  item: SuggestionItem;
  onAction: () => void;
  /**
   * Has to be passed even when undefined, so a caller can't forget it unnoticed.
   */
  onDismiss: (() => void) | undefined;
}

/**
 * The whole card is one button, and the pill inside it is only a span that looks like one. The
 * close button is a sibling laid over the corner, because buttons can't be nested and a dismissal
 * must not also run the action. The figure is keyed by its value: a new value mounts a new span,
 * which makes React call the fitFigure ref again.
 */
function SuggestionCard({ item, onAction, onDismiss }: SuggestionCardProps) {
  const t = useTexts();
  // While busy is true, isPending keeps the card focusable but stops its presses, so the action
  // can't be started twice. The close button stays usable meanwhile.
  const { title, icon, color, detail, value, actionLabel, busy = false } = item;
  const ink = inkOf(color);
  return (
    <div className="relative h-full">
      <Button
        isPending={busy}
        onPress={() => {
          tick();
          onAction();
        }}
        className="flex h-full w-162 flex-col rounded-16 border p-14 text-start shadow-raised"
        style={{
          borderColor: tintOf(color, 30),
          background: `linear-gradient(${tintOf(color, 7)}, transparent 55%) ${colorOf('surface')}`,
        }}
      >
        <span
          className="grid size-40 place-items-center rounded-12"
          style={{ background: tintOf(color, 14), color: ink }}
        >
          <Icon name={icon} size={20} />
        </span>
        <span className="mt-10 line-clamp-2 w-full text-body font-bold">{title}</span>
        {detail && (
          <span className="flex w-full items-start gap-4 pt-4 text-text-muted">
            <Icon className="mt-3 shrink-0" name="trending_up" size={12} />
            <span className="line-clamp-2 text-label-small font-normal">{detail}</span>
          </span>
        )}
        <span className="w-full grow" />
        <span className="block w-full pt-10 pb-12 text-title-medium font-black" key={value} ref={fitFigure}>
          <bdi>{value}</bdi>
        </span>
        <span
          className="flex min-h-36 w-full items-center justify-center gap-4 rounded-full text-caption font-bold"
          style={{ background: tintOf(color), color: ink }}
        >
          {busy ? (
            <BusySpinner size={16} color={ink} />
          ) : (
            <>
              <Icon name="add" size={16} />
              {actionLabel}
            </>
          )}
        </span>
      </Button>
      {onDismiss && (
        <Button
          aria-label={`${t('کنار گذاشتن', 'Dismiss', 'تجاهل')}: ${title}`}
          onPress={onDismiss}
          className="absolute -end-7 -top-7 grid size-24 place-items-center rounded-full border border-border bg-surface text-text-muted shadow-raised before:absolute before:-inset-8"
        >
          <Icon name="close" size={13} />
        </Button>
      )}
    </div>
  );
}
