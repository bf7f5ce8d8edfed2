// Where a conversation scrolls: it begins at the newest message, keeps its place when older ones come in above, and asks
// for them when somebody gets near.
import {
  type ReactNode,
  type Ref,
  startTransition,
  useEffect,
  useEffectEvent,
  useImperativeHandle,
  useLayoutEffect,
  useRef,
  useState,
} from 'react';
import { Button } from 'react-aria-components/Button';
import { useTexts } from '#core/state/language.ts';
import { CountBadge } from '../cards/count-badge.tsx';
import { Icon } from '../icons/icon.tsx';
import { BusySpinner } from '../messages/busy-spinner.tsx';
import { reducesMotion } from '../theme/motion.ts';
import { blocksOf } from './blocks.ts';

export interface ChatRow {
  readonly id: string;
}

export interface ChatPlace {
  toLatest(): void;
  /** Brings a row into the middle of the screen; false when it is not among the rows. */
  reveal(id: string): boolean;
}

export interface ChatScrollerProps<T extends ChatRow> {
  /** The oldest first. */
  rows: readonly T[];
  children: (row: T) => ReactNode;
  /** Stands below the newest row. */
  after?: ReactNode;
  /** Runs when somebody comes near the oldest row. */
  onOlder?: (() => void) | undefined;
  isLoadingOlder?: boolean;
  ref?: Ref<ChatPlace>;
}

/** So far from the newest message there is a button that leads back, in px. */
const farFromLatest = 360;
/** So near to the oldest one the next are asked for. */
const nearOldest = 320;

const behavior = () => (reducesMotion() ? 'instant' : 'smooth');

export function ChatScroller<T extends ChatRow>(props: ChatScrollerProps<T>) {
  const { rows, children, after, onOlder, isLoadingOlder = false, ref } = props;
  const scroller = useRef<HTMLDivElement>(null);
  const [leftAt, setLeftAt] = useState<string>();
  const [sought, setSought] = useState<string>();
  const newest = rows.at(-1)?.id;

  const look = useEffectEvent(() => {
    const { scrollTop, scrollHeight, clientHeight } = scroller.current!;
    if (clientHeight === 0) return;
    // From the foot upwards the distance is negative.
    const isFar = -scrollTop > farFromLatest;
    if (isFar !== (leftAt !== undefined)) setLeftAt(isFar ? newest : undefined);
    if (scrollHeight - clientHeight + scrollTop < nearOldest) onOlder?.();
  });
  // biome-ignore lint/correctness/useExhaustiveDependencies: new rows may still not fill the screen
  useEffect(() => look(), [rows]);

  useLayoutEffect(() => {
    if (!sought) return;
    scroller.current
      ?.querySelector(`[data-message="${CSS.escape(sought)}"]`)
      ?.scrollIntoView({ block: 'center', behavior: behavior() });
    setSought(undefined);
  }, [sought]);

  const toLatest = () => scroller.current?.scrollTo({ top: 0, behavior: behavior() });
  useImperativeHandle(ref, () => ({
    toLatest,
    reveal(id) {
      const isThere = rows.some((row) => row.id === id);
      if (isThere) setSought(id);
      return isThere;
    },
  }));

  const blocks = blocksOf(rows);
  const missed = leftAt === undefined ? 0 : rows.length - 1 - rows.findLastIndex(({ id }) => id === leftAt);
  return (
    <div className="relative flex min-h-0 grow flex-col">
      {/* Turned around, it begins at its end, and what comes in above moves nothing. */}
      <div
        className="flex grow flex-col-reverse overflow-y-auto overscroll-contain"
        data-chat
        onScroll={() => look()}
        ref={scroller}
      >
        <div className="flex flex-col px-14 py-12">
          {isLoadingOlder && (
            <div className="flex justify-center py-12">
              <BusySpinner size={22} />
            </div>
          )}
          {blocks.map((block, place) => (
            <Block
              isFirstSight={place >= blocks.length - firstSight}
              isSought={block.some(({ id }) => id === sought)}
              key={block[0]!.id}
              rows={block.length}
            >
              {() =>
                block.map((row) => (
                  <div data-message={row.id} key={row.id}>
                    {children(row)}
                  </div>
                ))
              }
            </Block>
          ))}
          {after}
        </div>
      </div>
      <ToLatest missed={missed} onPress={toLatest} shown={leftAt !== undefined} />
    </div>
  );
}

/** Drawn before it comes into sight, in px. */
const ahead = 1200;
/** What a row is likely to need until it was drawn once, in px. */
const usualHeight = 76;

/** So many blocks fill the first screen. */
const firstSight = 4;

interface BlockProps {
  rows: number;
  isFirstSight: boolean;
  isSought: boolean;
  children: () => ReactNode;
}

function Block({ rows, isFirstSight, isSought, children }: BlockProps) {
  const place = useRef<HTMLDivElement>(null);
  const [height, setHeight] = useState<number>();
  const [isNear, setNear] = useState(isFirstSight);
  useEffect(() => {
    const observer = new IntersectionObserver(
      ([entry]) => {
        const { isIntersecting, boundingClientRect, rootBounds } = entry!;
        // A page that lies hidden has no size, and its rows no place.
        if (!rootBounds?.height) return;
        if (!isIntersecting) setHeight(boundingClientRect.height);
        // However many come near at once, the scrolling goes on.
        startTransition(() => setNear(isIntersecting));
      },
      { root: place.current!.closest('[data-chat]'), rootMargin: `${ahead}px 0px` },
    );
    observer.observe(place.current!);
    return () => observer.disconnect();
  }, []);
  const isDrawn = isNear || isSought;
  return (
    <div ref={place} style={isDrawn ? undefined : { height: height ?? rows * usualHeight }}>
      {isDrawn && children()}
    </div>
  );
}

function ToLatest({ shown, missed, onPress }: { shown: boolean; missed: number; onPress: () => void }) {
  const t = useTexts();
  return (
    <div
      className={`absolute right-14 bottom-12 transition-[opacity,scale] duration-160 ease-out ${shown ? '' : 'pointer-events-none scale-60 opacity-0'}`}
      inert={!shown}
    >
      <Button
        aria-label={t('آخرین پیام', 'Latest message', 'آخر رسالة')}
        className="relative grid size-44 place-items-center rounded-full border border-divider bg-surface text-text shadow-raised"
        onPress={onPress}
      >
        <Icon name="arrow_downward" size={22} />
        {missed > 0 && (
          <span className="absolute inset-x-0 -top-9 flex justify-center">
            <CountBadge count={missed} />
          </span>
        )}
      </Button>
    </div>
  );
}
