// A list row that uncovers its actions when it is pushed to the left. The same actions open as a list by a long touch,
// the right mouse button, the menu key, or the button that the keyboard finds after the row.
import { type ReactNode, useId, useRef, useState } from 'react';
import { Button } from 'react-aria-components/Button';
import { useTexts } from '#core/state/language.ts';
import { useLongPress } from '../buttons/long-press.ts';
import { Icon, type IconName } from '../icons/icon.tsx';
import { useDrag } from '../motion/drag.ts';
import { tick } from '../theme/motion.ts';
import { readableColorOf } from '../theme/palette.ts';

export type SwipeColor = 'danger' | 'primary' | 'success' | 'warning' | 'neutral';

export interface SwipeAction {
  key: string;
  label: string;
  icon: IconName;
  color?: SwipeColor;
}

export interface SwipeActionRowProps {
  /** From left to right, in every language. */
  actions: readonly SwipeAction[];
  onAction: (key: string) => void;
  onPress?: () => void;
  /** Opens the list of all actions, unless `onMenu` does. */
  onLongPress?: () => void;
  /** For the button that the keyboard finds after the row, where a long touch means something else. */
  onMenu?: () => void;
  radius?: number;
  /** The id of its record: after its deletion the focus goes to the next row. */
  rowId?: string;
  /** Ids of what names the row to screen readers, when the whole of its content would be too long to hear. */
  labelledBy?: string;
  children: ReactNode;
}

const actionWidth = 76;
/** Past this the only action of a row happens by itself. */
const firesAt = 0.6 * actionWidth;

/** One row at a time shows its actions: who pushes the next one has done with it. */
let closeOpenRow = () => {};

export function SwipeActionRow({
  actions,
  onAction,
  onPress,
  onLongPress,
  onMenu = onLongPress,
  radius = 16,
  rowId,
  labelledBy,
  children,
}: SwipeActionRowProps) {
  const t = useTexts();
  const contentId = useId();
  const [resting, setResting] = useState(0);
  const [dragged, setDragged] = useState<number>();
  /** Most rows are never pushed: their actions are drawn with the first push. */
  const [wasPushed, setWasPushed] = useState(false);
  const hasTicked = useRef(false);
  const fullReveal = actions.length * actionWidth;
  const only = actions.length === 1 ? actions[0] : undefined;
  const revealed = dragged ?? resting;

  const drag = useDrag({
    axes: 'x',
    onMove({ x }) {
      const next = Math.min(fullReveal, Math.max(0, resting - x));
      if (only && next > firesAt && !hasTicked.current) {
        hasTicked.current = true;
        tick('medium');
      }
      setDragged(next);
      setWasPushed(true);
    },
    onEnd(end) {
      hasTicked.current = false;
      const fires = end && only && revealed > firesAt;
      const staysOpen = !fires && revealed > fullReveal / 2;
      if (staysOpen && resting === 0) {
        closeOpenRow();
        closeOpenRow = () => setResting(0);
      }
      setResting(staysOpen ? fullReveal : 0);
      setDragged(undefined);
      if (fires) onAction(only.key);
    },
  });
  const longPress = useLongPress(onLongPress);

  return (
    <div className="relative overflow-hidden" data-row={rowId} style={{ borderRadius: radius }}>
      <div
        className={`absolute inset-y-0 right-0 flex transition-[visibility] ${revealed ? '' : 'invisible'}`}
        dir="ltr"
        inert={revealed === 0}
      >
        {(wasPushed ? actions : []).map(({ key, label, icon, color = 'neutral' }) => (
          <Button
            key={key}
            onPress={() => {
              tick();
              setResting(0);
              onAction(key);
            }}
            className="flex flex-col items-center justify-center gap-4 text-label-medium text-on-primary"
            style={{ width: actionWidth, background: readableColorOf(color) }}
          >
            <Icon name={icon} size={20} />
            {label}
          </Button>
        ))}
      </div>
      <div
        className={`relative min-h-46 touch-pan-y bg-surface ${dragged === undefined ? 'transition-[translate] ease-out' : ''}`}
        // A row at rest needs no layer of its own: long lists scroll more easily.
        style={{ translate: revealed ? `${-revealed}px` : undefined, borderRadius: radius }}
        {...drag}
        {...(onPress ? undefined : longPress)}
      >
        {onPress && (
          <Button
            aria-labelledby={labelledBy ?? contentId}
            onPress={() => (resting ? setResting(0) : onPress())}
            // The row hides whatever stands out of it, such as a ring around the button.
            className="absolute inset-0 rounded-[inherit] -outline-offset-3 data-pressed:bg-surface-muted"
            {...longPress}
          />
        )}
        <div id={contentId} className={`relative ${onPress ? 'stretched-button-content' : ''}`}>
          {children}
        </div>
        {onMenu && (
          <Button
            aria-label={t('کارهای بیشتر', 'More actions', 'إجراءات أخرى')}
            aria-describedby={labelledBy ?? contentId}
            onPress={onMenu}
            className="sr-only rounded-full bg-surface text-icon shadow-raised focus-visible:not-sr-only focus-visible:absolute focus-visible:inset-y-0 focus-visible:end-8 focus-visible:my-auto focus-visible:grid focus-visible:size-36 focus-visible:place-items-center"
          >
            <Icon name="more_vert" size={20} />
          </Button>
        )}
      </div>
    </div>
  );
}
