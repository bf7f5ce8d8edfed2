// Where a conversation scrolls: it begins at the newest message, keeps its place when older ones come in above, and asks
// for them when somebody gets near.
import {
  memo,
  type ReactNode,
  type Ref,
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
import { blocksOf, oneStep, type Span, spanBetween } from './blocks.ts';

export interface ChatRow {
  readonly id: string;
}

export interface ChatPlace {
  /** @param isAtOnce for what comes next: a long way there would end somewhere else */
  toLatest(isAtOnce?: boolean): void;
  /** Brings a row into the middle of the screen; false when it is not among the rows. */
  reveal(id: string): boolean;
  /** What came since that row may be longer than the screen: it is read from there, unless somebody reads elsewhere. */
  readFrom(id: string): void;
}

export interface ChatScrollerProps<T extends ChatRow> {
  /** The oldest first. A row that stays the same object is not drawn anew. */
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
/** So near one still looks at the newest message, in px. */
const atLatest = 40;
/** So near to the oldest one the next are asked for. */
const nearOldest = 320;

/** Drawn before it comes into sight, in px. */
const ahead = 900;
/** What a row is likely to need until it was drawn once, in px. */
const usualHeight = 76;

interface Drawn extends Span {
  /** How much room the others take, in px. */
  readonly above: number;
  readonly below: number;
}
const firstSight: Drawn = { from: 0, to: 5, above: 0, below: 0 };

export function ChatScroller<T extends ChatRow>(props: ChatScrollerProps<T>) {
  const { rows, children, after, onOlder, isLoadingOlder = false, ref } = props;
  const scroller = useRef<HTMLDivElement>(null);
  const [leftAt, setLeftAt] = useState<string>();
  const [sought, setSought] = useState<string>();
  const [drawn, setDrawn] = useState(firstSight);
  /** By the first row of the block. */
  const heights = useRef(new Map<string, number>());
  const newest = rows.at(-1)?.id;
  const blocks = blocksOf(rows);

  const drawNear = (element: HTMLElement) => {
    for (const part of element.querySelectorAll<HTMLElement>('[data-block]')) {
      heights.current.set(part.dataset.block!, part.offsetHeight);
    }
    const known = blocks.map((block) => heights.current.get(block[0]!.id) ?? block.length * usualHeight).reverse();
    const foot = -element.scrollTop;
    const wanted = spanBetween(known, foot - ahead, foot + element.clientHeight + ahead);
    const next = oneStep(drawn, wanted);
    if (next.from === drawn.from && next.to === drawn.to && drawn !== firstSight) return;
    const sum = (part: readonly number[]) => part.reduce((total, height) => total + height, 0);
    setDrawn({ ...next, below: sum(known.slice(0, next.from)), above: sum(known.slice(next.to)) });
  };
  const look = useEffectEvent(() => {
    const element = scroller.current;
    // A page that lies hidden has no size.
    if (!element?.clientHeight) return;
    const { scrollTop, scrollHeight, clientHeight } = element;
    // From the foot upwards the distance is negative.
    const isFar = -scrollTop > farFromLatest;
    if (isFar !== (leftAt !== undefined)) setLeftAt(isFar ? newest : undefined);
    if (scrollHeight - clientHeight + scrollTop < nearOldest) onOlder?.();
    drawNear(element);
  });
  // biome-ignore lint/correctness/useExhaustiveDependencies: what was drawn may still not fill the screen
  useEffect(() => {
    const frame = requestAnimationFrame(() => look());
    return () => cancelAnimationFrame(frame);
  }, [rows, drawn]);

  useLayoutEffect(() => {
    if (!sought) return;
    scroller.current
      ?.querySelector(`[data-message="${CSS.escape(sought)}"]`)
      ?.scrollIntoView({ block: 'center', behavior: 'instant' });
    setSought(undefined);
  }, [sought]);

  const toLatest = (isAtOnce = reducesMotion()) =>
    scroller.current?.scrollTo({ top: 0, behavior: isAtOnce ? 'instant' : 'smooth' });
  useImperativeHandle(ref, () => ({
    toLatest,
    reveal(id) {
      const place = blocks.findIndex((block) => block.some((row) => row.id === id));
      if (place < 0) return false;
      const from = blocks.length - 1 - place;
      const room = (part: typeof blocks) =>
        part.reduce((sum, block) => sum + (heights.current.get(block[0]!.id) ?? block.length * usualHeight), 0);
      setDrawn({ from, to: from + 1, below: room(blocks.slice(place + 1)), above: room(blocks.slice(0, place)) });
      setSought(id);
      return true;
    },
    readFrom(id) {
      const element = scroller.current;
      const row = element?.querySelector(`[data-message="${CSS.escape(id)}"]`);
      if (!element || !row || -element.scrollTop > atLatest) return;
      const hidden = element.getBoundingClientRect().top - row.getBoundingClientRect().top;
      if (hidden > 0) element.scrollBy({ top: -hidden, behavior: 'instant' });
    },
  }));

  const missed = leftAt === undefined ? 0 : rows.length - 1 - rows.findLastIndex(({ id }) => id === leftAt);
  return (
    <div className="relative flex min-h-0 grow flex-col">
      {/* Turned around, it begins at its end, and what comes in above moves nothing. */}
      <div
        className="flex grow flex-col-reverse overflow-y-auto overscroll-contain"
        data-chat
        onScroll={() => look()}
        ref={scroller}
        // biome-ignore lint/a11y/noNoninteractiveTabindex: without it the arrow keys reach no older message
        tabIndex={0}
      >
        <div className="px-14 py-12">
          {isLoadingOlder && (
            <div className="flex justify-center py-12">
              <BusySpinner size={22} />
            </div>
          )}
          <div style={{ height: drawn.above }} />
          {blocks.slice(Math.max(blocks.length - drawn.to, 0), blocks.length - drawn.from).map((block) => (
            <Block key={block[0]!.id} rows={block} show={children as (row: ChatRow) => ReactNode} />
          ))}
          <div style={{ height: drawn.below }} />
          {after}
        </div>
      </div>
      <ToLatest missed={missed} onPress={() => toLatest()} shown={leftAt !== undefined} />
    </div>
  );
}

interface BlockProps {
  rows: readonly ChatRow[];
  show: (row: ChatRow) => ReactNode;
}

/** What is new elsewhere in the conversation leaves it alone. */
const Block = memo(
  ({ rows, show }: BlockProps) => (
    // The space around the rows belongs to the block, or nobody could tell its height.
    <div className="flow-root" data-block={rows[0]!.id}>
      {rows.map((row) => (
        <div data-message={row.id} key={row.id}>
          {show(row)}
        </div>
      ))}
    </div>
  ),
  (one, next) =>
    one.show === next.show &&
    one.rows.length === next.rows.length &&
    one.rows.every((row, index) => row === next.rows[index]),
);

function ToLatest({ shown, missed, onPress }: { shown: boolean; missed: number; onPress: () => void }) {
  const t = useTexts();
  return (
    <div
      className={`absolute end-14 bottom-12 transition-[opacity,scale] duration-160 ease-out ${shown ? '' : 'pointer-events-none scale-60 opacity-0'}`}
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
