// The one control for choosing one of a few: a view, a kind, a filter. A row of pills.
import { type ReactNode, type RefObject, useEffect, useRef } from 'react';
import { ToggleButton } from 'react-aria-components/ToggleButton';
import { ToggleButtonGroup } from 'react-aria-components/ToggleButtonGroup';
import { localizedDigits } from '#core/model/format.ts';
import { useLanguage } from '#core/state/language.ts';
import { Icon, type IconName } from '../icons/icon.tsx';
import { inMiddle } from '../lists/sideways-strip.tsx';
import { type TourMark, TourTarget } from '../pages/tour-target.tsx';
import { useAccentTone } from '../theme/accent-tone.tsx';
import { tick } from '../theme/motion.ts';
import { colorOf, inkOf, type ReadableColor, readableColorOf } from '../theme/palette.ts';
import { chosenLook, pill } from './chosen-look.ts';

export interface SegmentOption<K extends string = string> {
  key: K;
  /** Empty for a segment that is only an icon, which then has a name. */
  label: string;
  name?: string;
  icon?: IconName | null;
  count?: number | string | null;
  /** Of the count, where it warns of something. */
  countTone?: ReadableColor | undefined;
  /** Its own accent instead of the app's. */
  color?: string | null;
}

export interface SegmentedFilterProps<K extends string> {
  segments: readonly SegmentOption<K>[];
  selectedKey: K | null;
  /** Also runs for a tap on the segment that is selected already. */
  onChanged: (key: K) => void;
  /** True shares the full width; false lets the segments keep their width and scroll. */
  expand?: boolean;
  tourKeys?: Readonly<Partial<Record<K, TourMark>>>;
  /** Says to screen readers what is chosen here; without it they hear the choices. */
  label?: string;
}

export function SegmentedFilter<K extends string>(props: SegmentedFilterProps<K>) {
  const { segments, selectedKey, onChanged, expand = true, tourKeys, label } = props;
  const lastKey = useLastKey();
  return (
    <ToggleButtonGroup
      aria-label={label ?? segments.map((segment) => segment.name ?? segment.label).join(' / ')}
      className={`flex items-center gap-8 ${expand ? 'w-full flex-wrap' : 'no-scrollbar -my-4 overflow-x-auto overscroll-x-contain px-4 py-4'}`}
      disallowEmptySelection
      selectedKeys={selectedKey === null ? [] : [selectedKey]}
      selectionMode="single"
    >
      {segments.map((segment, index) => (
        <TourTarget key={segment.key} stepKey={tourKeys?.[segment.key]}>
          <SegmentChip
            expand={expand}
            lastKey={lastKey}
            onChanged={onChanged}
            segment={segment}
            selected={segment.key === selectedKey}
            skipped={selectedKey === null ? index > 0 : segment.key !== selectedKey}
          />
        </TourTarget>
      ))}
    </ToggleButtonGroup>
  );
}

/** Before Tab leaves the group, the focus goes to its last segment. That chooses nothing. */
function useLastKey() {
  const lastKey = useRef('');
  useEffect(() => {
    const note = ({ key }: KeyboardEvent) => {
      lastKey.current = key;
    };
    addEventListener('keydown', note, { capture: true });
    return () => removeEventListener('keydown', note, { capture: true });
  }, []);
  return lastKey;
}

const countBackground = (tone: ReadableColor | undefined, selected: boolean, color: string) =>
  tone ? readableColorOf(tone) : selected ? inkOf(color) : readableColorOf('iconMuted');

interface SegmentChipProps<K extends string> {
  segment: SegmentOption<K>;
  selected: boolean;
  /** Tab leads to the chosen segment, or else to the first, the arrow keys to the others. */
  skipped: boolean;
  expand: boolean;
  lastKey: RefObject<string>;
  onChanged: (key: K) => void;
}

function SegmentChip<K extends string>(props: SegmentChipProps<K>): ReactNode {
  const { segment, selected, skipped, expand, lastKey, onChanged } = props;
  const color = segment.color ?? colorOf('primary');
  const tone = useAccentTone();
  const language = useLanguage();
  return (
    <ToggleButton
      aria-label={segment.name}
      className={`${pill} ${expand ? 'min-w-fit max-w-full flex-1' : 'shrink-0'}`}
      excludeFromTabOrder={skipped}
      id={segment.key}
      // The arrow keys choose, as they do in every group of radio buttons.
      onFocus={({ target }) => {
        if (!selected && lastKey.current.startsWith('Arrow') && target.matches(':focus-visible'))
          onChanged(segment.key);
      }}
      onPress={() => {
        tick();
        onChanged(segment.key);
      }}
      ref={selected && !expand ? inMiddle : undefined}
      style={chosenLook(selected, color, tone)}
    >
      {segment.icon && <Icon name={segment.icon} size={16} />}
      {segment.label && <span className="line-clamp-2 min-w-0">{segment.label}</span>}
      {segment.count != null && (
        <span
          className="rounded-full px-6 py-1 text-[0.6875rem] font-bold leading-normal text-surface"
          style={{ background: countBackground(segment.countTone, selected, color) }}
        >
          {localizedDigits(String(segment.count), language)}
        </span>
      )}
    </ToggleButton>
  );
}
