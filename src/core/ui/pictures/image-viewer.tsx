// Pictures on the whole screen: a swipe leads to the next one, two fingers or two taps bring it nearer, a pull up or down
// closes the viewer. A keyboard reaches all of it.
import { useEffect, useEffectEvent, useRef, useState } from 'react';
import { Heading } from 'react-aria-components/Heading';
import { VisuallyHidden } from 'react-aria-components/VisuallyHidden';
import { languageOptions } from '#core/model/language.ts';
import { words } from '#core/model/words.ts';
import { useLanguage, useTexts } from '#core/state/language.ts';
import { clamp, type Point } from '../charts/drawing.ts';
import { useLoadedPictures } from './use-loaded-pictures.ts';
import { useZoom } from './use-zoom.ts';
import { Thumbnail, ViewerPage } from './viewer-page.tsx';
import { GradientScrim, OverlayIconButton, type OverlayIconButtonProps, onPicture } from './viewer-parts.tsx';
import { unzoomed } from './zoom.ts';

export interface ViewerItem {
  /**
   * Must differ within one list: loaded pictures, quarter turns and React's keys all go by it.
   */
  readonly id: string;
  readonly load: () => Promise<Blob>;
  /** A short text that is shown with the picture. */
  readonly note?: string | undefined;
}

export interface ImageViewerProps {
  /**
   * Taken over once, when the viewer opens; a list given later is not looked at. It must not be
   * empty, since there is always a current item.
   */
  items: readonly ViewerItem[];
  /** The place of the one that is shown first. */
  start?: number;
  /** Gives true when the picture is gone, or on its way out. Whoever takes that back calls `restore`. */
  onDelete?: (item: ViewerItem, restore: () => void) => Promise<boolean>;
  /**
   * Without it there is no button. It gets the picture as it was loaded; turns made in the viewer
   * are not in it.
   */
  onSave?: (item: ViewerItem, picture: Blob) => Promise<void>;
  onShare?: (item: ViewerItem, picture: Blob) => Promise<void>;
  /**
   * Called by the close button, by a pull that went far or fast enough, and when the last picture
   * was deleted.
   */
  onClose: () => void;
}

/** In ms. A finger that taps a small picture twice means to open it, and not to hide the buttons here. */
const openingTime = 700;
/**
 * In px, for a pull up or down that closes the viewer.
 */
const farEnough = 110;
/**
 * A pull this fast closes at any distance; sideways half of it is enough for the next picture.
 */
const fastEnough = 900;
/**
 * One object for every rest, so setting it where nothing was pulled changes no state.
 */
const atRest: Point = { x: 0, y: 0 };

export function ImageViewer({ items: given, start = 0, onDelete, onSave, onShare, onClose }: ImageViewerProps) {
  const t = useTexts();
  const isRtl = languageOptions[useLanguage()].rightToLeft;
  // A list of its own, so that a deleted picture can leave, and come back, without the caller
  // giving a new one.
  const [items, setItems] = useState(given);
  const [index, setIndex] = useState(clamp(start, 0, given.length - 1));
  // Quarter turns by id and not by place, so that the picture which moves up after a deletion does
  // not take over the turns of the one before.
  const [turns, setTurns] = useState<Readonly<Record<string, number>>>({});
  const [areControlsWanted, setControlsWanted] = useState(true);
  const [isBusy, setBusy] = useState(false);
  const [isDeleting, setDeleting] = useState(false);
  const [pull, setPull] = useState(atRest);
  const [openedAt] = useState(() => performance.now());
  const stage = useRef<HTMLDivElement>(null);
  const { pictureOf, retry } = useLoadedPictures(items);
  const { zoom, isZoomed, isHeld, reset, toggle, zoomBy, handlers } = useZoom({
    onTap: () => performance.now() - openedAt > openingTime && setControlsWanted((wanted) => !wanted),
    // The first way that the finger takes decides between the next picture and the way out.
    onDrag: ({ x, y }) =>
      setPull((held) => (held.x || (!held.y && Math.abs(x) > Math.abs(y)) ? { x, y: 0 } : { x: 0, y })),
    // Without a way or a speed the picture only goes back to rest. `pull` is still the value of
    // its render here, so the direction can be read after the reset.
    onDragEnd(way, speed) {
      setPull(atRest);
      if (!way || !speed) return;
      if (pull.y) {
        if (!isDeleting && (Math.abs(way.y) > farEnough || Math.abs(speed.y) > fastEnough)) onClose();
        return;
      }
      // On a stage 390 px wide, more than 130 px will do.
      const isFar = Math.abs(way.x) > stage.current!.clientWidth / 3 || Math.abs(speed.x) > fastEnough / 2;
      // The comparison with 0 comes first. A swipe to the left gives 1, the next picture, where
      // one reads from left to right, and -1 where one reads from right to left.
      if (isFar) goBy(way.x < 0 === isRtl ? -1 : 1);
    },
  });
  // The index stays within the list: `goBy` clamps it, and `remove` lowers it together with the
  // list, or closes and leaves both as they are.
  const item = items[index]!;
  const picture = pictureOf(item.id);
  const ready = picture instanceof Blob ? picture : undefined;

  // Stops at both ends instead of going round, and there it returns before the reset, so the zoom
  // stays. The small pictures use it for longer ways: from place 1 to place 4 is 3.
  function goBy(delta: number) {
    const next = clamp(index + delta, 0, items.length - 1);
    if (next === index) return;
    reset();
    setIndex(next);
  }

  // Shared by saving and sharing, so one waits for the other. Item and picture are those of the
  // press, even if one swipes on meanwhile; `finally` frees the buttons after a failure too.
  async function run(action: ImageViewerProps['onSave']) {
    if (isBusy || !ready || !action) return;
    setBusy(true);
    await action(item, ready).finally(() => setBusy(false));
  }

  async function remove() {
    if (isDeleting || !onDelete) return;
    setDeleting(true);
    // The way back puts in the whole list and the place as they were at the press, so the picture
    // returns to where it stood.
    const isGone = await onDelete(item, () => {
      reset();
      setItems(items);
      setIndex(index);
    });
    setDeleting(false);
    if (!isGone) return;
    const left = items.filter((other) => other !== item);
    // An empty list would leave no current item to draw, so the viewer closes instead.
    if (left.length === 0) return onClose();
    reset();
    setItems(left);
    // The next picture moves up into the place of the deleted one. Of three, deleting the last at
    // index 2 leaves two and shows index 1.
    setIndex(Math.min(index, left.length - 1));
  }

  // Arrows follow the screen, not the reading direction: where one reads from right to left, the
  // next picture lies to the left.
  const keys: Readonly<Record<string, () => void>> = {
    ArrowLeft: () => goBy(isRtl ? 1 : -1),
    ArrowRight: () => goBy(isRtl ? -1 : 1),
    '+': () => zoomBy(1.5, stage.current!),
    '=': () => zoomBy(1.5, stage.current!),
    '-': () => zoomBy(2 / 3, stage.current!),
    '0': reset,
  };
  // Sees the state of the latest render, though the listener below is added only once. Keys held
  // with Ctrl, Meta or Alt stay with the browser, such as its own zoom.
  const press = useEffectEvent((event: KeyboardEvent) => {
    if (event.ctrlKey || event.metaKey || event.altKey || !Object.hasOwn(keys, event.key)) return;
    event.preventDefault();
    keys[event.key]!();
  });
  useEffect(() => {
    // Until somebody reaches for a button the dialog around the viewer has the focus; a question above it takes it away.
    const dialog = stage.current!.closest<HTMLElement>('[role=dialog]')!;
    // Kept in a constant, because removing a listener needs the same function that was added.
    const listen = (event: KeyboardEvent) => press(event);
    dialog.addEventListener('keydown', listen);
    return () => dialog.removeEventListener('keydown', listen);
  }, []);

  const count = items.length;
  const counter = (place: number) =>
    t(`${place + 1} از ${count}`, `${place + 1} of ${count}`, `${place + 1} من ${count}`);
  // Tools without a callback are falsy entries, which are skipped when drawn. Both zoom icons give
  // the same key there, so the button stays the same element, and keeps the focus, when its icon
  // changes.
  const tools: readonly (OverlayIconButtonProps | undefined | false)[] = [
    {
      icon: isZoomed ? 'zoom_out' : 'zoom_in',
      label: isZoomed ? t('کوچک‌نمایی', 'Zoom out', 'تصغير') : t('بزرگ‌نمایی', 'Zoom in', 'تكبير'),
      onPress: () => toggle(stage.current!),
    },
    {
      icon: 'rotate_right',
      label: t('چرخاندن', 'Rotate', 'تدوير'),
      onPress() {
        // The zoom goes back first, so a turned picture starts whole.
        reset();
        setTurns({ ...turns, [item.id]: (turns[item.id] ?? 0) + 1 });
      },
    },
    onSave && {
      icon: 'download',
      label: t('دانلود', 'Download', 'تنزيل'),
      disabled: isBusy || !ready,
      onPress: () => void run(onSave),
    },
    onShare && {
      icon: 'share',
      label: t(...words.share),
      disabled: isBusy || !ready,
      onPress: () => void run(onShare),
    },
    onDelete && {
      icon: 'delete_outline',
      label: t(...words.delete),
      disabled: isDeleting,
      onPress: () => void remove(),
    },
  ];
  // Drives the look of a pull: at 110 px the backdrop has an opacity of 0.725 and the picture a
  // scale of 0.945. They stop at 0.25 and 0.92.
  const fall = Math.abs(pull.y);
  // A pull hides the buttons only while it lasts; what was wanted before holds again afterwards.
  const areControlsShown = areControlsWanted && fall === 0;
  // Only the current page and its neighbours are drawn, the neighbours inert. The strip moves by
  // whole widths plus the pull: at index 2, 400 px wide and pulled by -50, it stands at -850 px,
  // or at 750 px from right to left.
  return (
    <div className="relative size-full overflow-clip">
      <VisuallyHidden>
        <Heading slot="title">{t('عکس‌ها', 'Photos', 'الصور')}</Heading>
      </VisuallyHidden>
      <div className="absolute inset-0 bg-[#0b0d10]" style={{ opacity: clamp(1 - fall / 400, 0.25, 1) }} />
      {/* Fingers are measured against what stays in its place. */}
      <div className="absolute inset-0 touch-none" ref={stage} {...handlers}>
        <div
          className={`absolute inset-0 ${isHeld ? '' : 'transition-[translate,scale] duration-180 ease-out'}`}
          style={{ translate: `0 ${pull.y}px`, scale: 1 - clamp(fall / 2000, 0, 0.08) }}
        >
          <div
            className={`absolute inset-0 ease-out-cubic ${isHeld ? '' : 'transition-[translate] duration-240'}`}
            style={{ translate: `calc(${isRtl ? index : -index} * 100% + ${pull.x}px)` }}
          >
            {items.map(
              ({ id }, place) =>
                Math.abs(place - index) <= 1 && (
                  <div
                    inert={place !== index}
                    className={`absolute inset-y-0 w-full ${fall > 0 && place !== index ? 'invisible' : ''}`}
                    key={id}
                    style={{ insetInlineStart: `${place * 100}%` }}
                  >
                    <ViewerPage
                      isHeld={isHeld}
                      label={counter(place)}
                      onRetry={() => retry(id)}
                      picture={pictureOf(id)}
                      quarterTurns={turns[id] ?? 0}
                      zoom={place === index ? zoom : unzoomed}
                    />
                  </div>
                ),
            )}
          </div>
        </div>
      </div>
      <GradientScrim edge="top" visible={areControlsShown}>
        <div className="px-8 pt-[calc(env(safe-area-inset-top)+8px)] pb-24 text-white">
          <div className="capped-growth flex flex-wrap items-center">
            <OverlayIconButton icon="close" label={t(...words.close)} onPress={onClose} />
            <p aria-live="polite" className="min-w-max grow text-center text-label font-bold">
              {items.length > 1 && <span className={`px-8 py-4 ${onPicture}`}>{counter(index)}</span>}
            </p>
            <div className="ms-auto flex">
              {tools.map(
                (tool) => tool && <OverlayIconButton key={tool.icon.replace('zoom_out', 'zoom_in')} {...tool} />,
              )}
            </div>
          </div>
          <p aria-live="polite" className="px-8 text-center text-caption">
            {item.note && <span className={`box-decoration-clone px-8 py-4 ${onPicture}`}>{item.note}</span>}
          </p>
        </div>
      </GradientScrim>
      {items.length > 1 && (
        <GradientScrim edge="bottom" visible={areControlsShown}>
          <ul className="capped-growth flex gap-8 overflow-x-auto px-16 pt-16 pb-safe-12">
            {items.map(({ id }, place) => (
              <li key={id}>
                <Thumbnail
                  isCurrent={place === index}
                  label={counter(place)}
                  onPress={() => goBy(place - index)}
                  picture={pictureOf(id)}
                />
              </li>
            ))}
          </ul>
        </GradientScrim>
      )}
    </div>
  );
}
