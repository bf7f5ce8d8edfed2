// The tiles while they are arranged: held a moment they hang on the finger and are put down elsewhere, on the bottom bar
// too; the arrow keys move them as well.
import { type KeyboardEvent, type PointerEvent, useEffect, useRef, useState } from 'react';
import type { AppSection } from '#core/live/sections.ts';
import { equal } from '#core/model/equal.ts';
import { useIsRtl, useTexts } from '#core/state/language.ts';
import { tick } from '#core/ui/theme/motion.ts';
import { type Arrangement, arranged, columns, type Place, placeBeside, type Row } from '../logic/arrangement.ts';
import { HomeServiceTile, SectionLabel, ServiceTile } from './service-tile.tsx';
import './arranging-grid.css';

/** In ms; a shorter touch scrolls the sheet. */
const holdTime = 150;
/**
 * In pixels. A finger that strays further before the hold is over cancels it: 6 across and 6 down
 * make about 8.5, which is too far.
 */
const slack = 8;

/**
 * Exists only from the end of the hold until the tile is put down. A route can stand in both rows,
 * so `from` tells which of its two tiles was taken, and with it which rule `arranged` applies.
 */
interface Held {
  readonly route: string;
  readonly from: Row;
  /** Where the finger is, from the corner of the grid. */
  readonly x: number;
  readonly y: number;
  /** Undefined until it has moved. */
  readonly over?: Place;
}

interface ArrangingGridProps {
  /** All of them, in their order. */
  sections: readonly AppSection[];
  /**
   * Each of these must be among `sections` too, since a tile looks its section up there by route.
   */
  bar: readonly AppSection[];
  /**
   * Called only when the result differs from what was given.
   */
  onArranged: (next: Arrangement) => void;
}

const routesOf = (sections: readonly AppSection[]) => sections.map(({ route }) => route);

/**
 * A press starts a timer, the timer sets `held`, each move sets the place under the finger, and
 * letting go hands the result to `onArranged`. The arrangement itself is not kept here: unless the
 * parent passes the new one back, the tiles return to their old places.
 */
export function ArrangingGrid({ sections, bar, onArranged }: ArrangingGridProps) {
  const t = useTexts();
  const isRtl = useIsRtl();
  const area = useRef<HTMLFieldSetElement>(null);
  const touch = useRef<{ readonly timer: number; readonly x: number; readonly y: number }>(undefined);
  // A ref beside `held`, because the touch listener is added once and would go on seeing the state
  // of the first render.
  const isHolding = useRef(false);
  const [held, setHeld] = useState<Held>();
  const before: Arrangement = { bar: routesOf(bar), order: routesOf(sections) };
  // The preview is worked out from `before` each time and not from the last preview, so passing
  // over many places leaves no trace.
  const now = held?.over ? arranged(before, held.route, held.from, held.over) : before;

  // The browser would scroll the sheet with the tile on the finger.
  useEffect(() => {
    const element = area.current!;
    const stay = (event: TouchEvent) => isHolding.current && event.preventDefault();
    // `preventDefault` has no effect in a passive listener, hence the option. Until a tile is held
    // the listener lets the touch through and the sheet scrolls.
    element.addEventListener('touchmove', stay, { passive: false });
    return () => element.removeEventListener('touchmove', stay);
  }, []);

  // Compared by value, as `arranged` can build new arrays even when nothing has moved.
  const change = (next: Arrangement) => {
    if (!equal(next, before)) onArranged(next);
  };
  const pickUp = (route: string, from: Row, { pointerId, clientX: x, clientY: y }: PointerEvent) => {
    const timer = window.setTimeout(() => {
      isHolding.current = true;
      // From here on the grid gets the moves and the release, even when the finger leaves it.
      area.current?.setPointerCapture(pointerId);
      tick('medium');
      setHeld({ route, from, ...pointIn(area.current!, x, y) });
    }, holdTime);
    touch.current = { timer, x, y };
  };
  const move = ({ clientX: x, clientY: y }: PointerEvent) => {
    const { current } = touch;
    if (held) {
      const over = placeAt(area.current!, x, y, isRtl, before);
      setHeld({ ...held, ...pointIn(area.current!, x, y), over });
      scrollNearEdge(area.current!, y);
    } else if (current && Math.hypot(x - current.x, y - current.y) > slack) clearTimeout(current.timer);
  };
  // Also ends a short touch, by stopping its timer before a tile is taken. A tile held but not yet
  // moved has no `over`, so `now` equals `before` and nothing is reported. A cancelled pointer
  // ends here too and keeps the last preview.
  const putDown = () => {
    clearTimeout(touch.current?.timer);
    isHolding.current = false;
    if (!held) return;
    setHeld(undefined);
    change(now);
  };
  const moveByKey = (event: KeyboardEvent, route: string, place: Place) => {
    // Places count from the start of the line, so in a right-to-left language the right arrow goes
    // one back.
    const forward = isRtl ? -1 : 1;
    const step = { ArrowRight: [forward, 0], ArrowLeft: [-forward, 0], ArrowUp: [0, -1], ArrowDown: [0, 1] }[event.key];
    if (!step) return;
    event.preventDefault();
    const next = placeBeside(place, step[0]!, step[1]!);
    // A step out of the row is dropped: left from place 0 gives -1 and changes nothing. The length
    // checked is that of the row arrived at, which may be the bar.
    if (next.index >= 0 && next.index < before[next.row].length) change(arranged(before, route, place.row, next));
  };

  const tileOf = (route: string, row: Row) => {
    const section = sections.find((other) => other.route === route)!;
    // The place comes from the preview while the list is rendered in its old order, so a tile
    // glides through its style alone. On the bar it is shifted by one, past the home tile.
    const index = now[row].indexOf(route);
    const name = section.shortTitle ?? section.title;
    return (
      <li
        className="absolute transition-[top,inset-inline-start] duration-220 ease-out-cubic"
        key={route}
        style={placeStyle(row === 'bar' ? index + 1 : index)}
      >
        <button
          aria-label={t(
            `جابه‌جایی ${name} با کلیدهای جهت`,
            `Move ${name} with the arrow keys`,
            `تحريك ${name} بمفاتيح الأسهم`,
          )}
          className="block w-full animate-[tile-rocks_300ms_ease-in-out_infinite_alternate] rounded-16"
          onKeyDown={(event) => moveByKey(event, route, { row, index })}
          onPointerDown={(event) => pickUp(route, row, event)}
          style={{ animationDelay: `${index * -130}ms` }}
          type="button"
        >
          <ServiceTile
            pinned={row === 'bar'}
            placeholder={held?.route === route && held.from === row}
            section={section}
          />
        </button>
      </li>
    );
  };
  // In the page they keep their order until the tile is put down: an element that is moved there would jump.
  const barTiles = now.bar.every((route) => before.bar.includes(route)) ? before.bar : now.bar;
  // `placeAt` finds the rows by the order of the two `ul` elements, the bar first, so no other
  // list may come before or between them. The context menu is held back because a long press would
  // open it.
  return (
    <fieldset
      className="relative select-none [--tile-row:--spacing(96)] [-webkit-touch-callout:none] dark:[--tile-row:--spacing(108)]"
      data-touchable=""
      onContextMenu={(event) => event.preventDefault()}
      onPointerCancel={putDown}
      onPointerMove={move}
      onPointerUp={putDown}
      ref={area}
    >
      <SectionLabel>{t('در نوار پایین', 'On the bottom bar', 'في الشريط السفلي')}</SectionLabel>
      <ul className="relative" style={{ height: heightOf(1) }}>
        <li className="absolute" style={placeStyle(0)}>
          <HomeServiceTile />
        </li>
        {barTiles.map((route) => tileOf(route, 'bar'))}
      </ul>
      <hr className="mb-8 border-divider" />
      <SectionLabel>{t('همه‌ی خدمات', 'All services', 'كل الخدمات')}</SectionLabel>
      <ul className="relative" style={{ height: heightOf(Math.ceil(sections.length / columns)) }}>
        {before.order.map((route) => tileOf(route, 'order'))}
      </ul>
      {held && (
        <div className="pointer-events-none absolute z-10 w-1/4 -translate-1/2" style={{ left: held.x, top: held.y }}>
          <ServiceTile lifted section={sections.find(({ route }) => route === held.route)!} />
        </div>
      )}
    </fieldset>
  );
}

const heightOf = (rows: number) => `calc(var(--tile-row) * ${rows})`;

/**
 * Four tiles with gaps of 10px: in a width of 350 a step is 360 / 4 = 90 and a tile 80, so the
 * last runs from 270 to 350. Index 6 stands in row 1, column 2, both counted from 0. The inline
 * start mirrors this for right-to-left.
 */
const placeStyle = (index: number) => ({
  top: heightOf(Math.floor(index / columns)),
  insetInlineStart: `calc((100% + 10px) / ${columns} * ${index % columns})`,
  width: `calc((100% + 10px) / ${columns} - 10px)`,
});

/**
 * Measured at each call, since scrolling the sheet moves the grid under the finger.
 */
function pointIn(area: HTMLElement, x: number, y: number) {
  const { left, top } = area.getBoundingClientRect();
  return { x: x - left, y: y - top };
}

/**
 * Holds a number between 0 and `last`; for an empty row `last` is -1 and the result 0.
 */
const within = (number: number, last: number) => Math.min(Math.max(0, last), Math.max(0, number));

/**
 * Turns a point of the window into a place. With the bar 350 wide, 200 from its left is column 2,
 * or column 1 when mirrored. On the bar, column 2 means index 1, and the home column falls back to
 * 0.
 */
function placeAt(area: HTMLElement, x: number, y: number, isRtl: boolean, { bar, order }: Arrangement): Place {
  const [barRow, all] = Array.from(area.querySelectorAll('ul'), (row) => row.getBoundingClientRect());
  const fromLeft = within(Math.floor(((x - barRow!.left) / barRow!.width) * columns), columns - 1);
  const column = isRtl ? columns - 1 - fromLeft : fromLeft;
  // The bar begins with a tile that stays.
  if (y < barRow!.bottom) return { row: 'bar', index: within(column - 1, bar.length - 1) };
  // The bar is one row high and so serves as the measure: 250 down with rows of 96 is row 2, and
  // column 2 there gives index 10. The next line caps this at the last section.
  const row = within(Math.floor((y - all!.top) / barRow!.height), order.length);
  return { row: 'order', index: within(column + row * columns, order.length - 1) };
}

/**
 * In pixels from the top or bottom of the sheet's body; each scroll step is a quarter of it, 12.
 */
const edge = 48;

/**
 * Runs once per move of a held tile. The grid has to stand inside an element with
 * `data-sheet-body`, or there is nothing to measure and this throws.
 */
function scrollNearEdge(area: HTMLElement, y: number) {
  const body = area.closest('[data-sheet-body]')!;
  const { top, bottom } = body.getBoundingClientRect();
  if (y < top + edge) body.scrollBy(0, -edge / 4);
  if (y > bottom - edge) body.scrollBy(0, edge / 4);
}
