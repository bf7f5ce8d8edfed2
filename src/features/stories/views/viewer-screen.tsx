// The stories over the whole screen, one after the other. A tap leads on or back, a sideways swipe to the next group, a
// pull down home; a finger that rests on a story holds it.
import { useAtomValue } from 'jotai';
import { type PointerEvent, useEffect, useEffectEvent, useRef, useState } from 'react';
import { Button } from 'react-aria-components/Button';
import { titleIdOf, usePage } from '#core/navigation/index.ts';
import { appStore } from '#core/state/app-store.ts';
import { useIsRtl, useTexts } from '#core/state/language.ts';
import { storySeenProvider } from '#core/state/seen-cards.ts';
import { useIsSheetOpen } from '#core/ui/messages/sheets.ts';
import { EmptyStateView } from '#core/ui/messages/state-panels.tsx';
import { useDrag } from '#core/ui/motion/drag.ts';
import { useDocumentTitle } from '#core/ui/pages/document-title.ts';
import { PageLoader } from '#core/ui/pages/page-loader.tsx';
import { PageTopBar } from '#core/ui/pages/page-top-bar.tsx';
import { tick, useReducesMotion } from '#core/ui/theme/motion.ts';
import type { StoryGroup } from '../logic/ranking.ts';
import { firstSight, isSlide, next, nextSubject, previous, type Sight, storyAt, turnedTo } from '../logic/sight.ts';
import { closeStories } from '../store/act.ts';
import { noteDismissed, notePassedBy, noteShown } from '../store/events.ts';
import { storyGroupsProvider } from '../store/feed.ts';
import { GroupPage } from './group-page.tsx';

/**
 * Runs the stories over the full screen. StoriesScreen keeps the first filled list of groups it
 * gets, and Viewer holds the sight: which group is open and which story each group has reached.
 * Taps, arrows, swipes, dismissals and the end of the timer go through leaveFor, which notes the
 * story left behind and then moves on or closes. Neighbouring groups are drawn beside the current
 * one so that a swipe can pull them in.
 */
export function StoriesScreen() {
  const { params } = usePage();
  const offered = useAtomValue(storyGroupsProvider);
  // Looking at a story changes the order of the groups. Here they stay as they were announced.
  const [groups, setGroups] = useState(offered);
  // Set during render, to take the list over when it arrives later than the screen. It cannot
  // loop: once groups is filled, the condition is false.
  if (!groups?.length && offered?.length) setGroups(offered);
  if (groups?.length) return <Viewer groups={groups} wanted={params.id ?? ''} />;
  // An empty list means there is nothing to tell; no list at all means it is still loading.
  return offered ? <NothingToTell /> : <PageLoader />;
}

function NothingToTell() {
  const t = useTexts();
  return (
    <div className="flex h-full flex-col">
      <PageTopBar fallbackRoute="/app/home" padded />
      <div className="min-h-0 grow">
        <EmptyStateView
          icon="auto_stories"
          message={t(
            'هر وقت چیزی برای گفتن باشد، در خانه می‌بینی‌اش.',
            'As soon as there’s something to tell, you’ll see it on Home.',
            'حين يكون هناك ما يُروى ستراه في الرئيسية.',
          )}
          title={t('الان داستانی نیست', 'No stories right now', 'لا قصص الآن')}
        />
      </div>
    </div>
  );
}

/**
 * As a share of the stage: on 400 px a slow swipe has to pass 100 px to turn the page.
 */
const farEnough = 0.25;
const fastEnough = 300;
/** In ms. A finger that rested longer wanted to read on. */
const longestTap = 400;
/**
 * In degrees, for a page a full width away; halfway it is 15.75.
 */
const tilt = 31.5;

function Viewer({ groups, wanted }: { groups: readonly StoryGroup[]; wanted: string }) {
  const t = useTexts();
  const isRtl = useIsRtl();
  const isFlat = useReducesMotion();
  const isCovered = useIsSheetOpen();
  const isVisible = useIsVisible();
  const hasKeys = useHasKeys();
  // The seen stories are read once and without subscribing. Otherwise noting a story as seen could
  // move the viewer while it is being looked at.
  const [sight, setSight] = useState(() => {
    const seen = appStore().get(storySeenProvider);
    return firstSight(groups, wanted, (id) => seen.has(id));
  });
  /** Counts the times that a story began, so that the first one can begin again. */
  const [round, setRound] = useState(0);
  const [isHeld, setHeld] = useState(false);
  const [pull, setPull] = useState(0);
  const touched = useRef({ x: 0, at: 0 });
  const stage = useRef<HTMLDivElement>(null);
  const story = storyAt(groups, sight);
  useDocumentTitle(titleIdOf(usePage()), sight.group);

  const show = useEffectEvent(() => {
    if (!isSlide(story)) noteShown(story);
  });
  // biome-ignore lint/correctness/useExhaustiveDependencies: each story is noted once
  useEffect(() => show(), [story.id]);

  // No sight to go to closes the viewer. The same sight means that the story begins again: it is
  // not noted as passed by, and only the raised round tells the page to restart. wasUsed keeps a
  // dismissed story from being noted as passed by too.
  function leaveFor(there: Sight | undefined, wasUsed = false) {
    if (!wasUsed && there !== sight && !isSlide(story)) notePassedBy(story);
    if (!there) return closeStories();
    setSight(there);
    setRound(round + 1);
  }
  const goOn = () => leaveFor(next(groups, sight));
  const goBackOne = () => leaveFor(previous(groups, sight));
  // Unlike the other moves, a swipe with no group to turn to does nothing, so it does not close
  // the viewer.
  const turnBy = (steps: number) => {
    const there = turnedTo(groups, sight, sight.group + steps);
    if (there) leaveFor(there);
  };
  function dismiss() {
    tick();
    noteDismissed(story);
    leaveFor(nextSubject(groups, sight), true);
  }

  // An effect event, so the listener added once below still sees the current sight and direction.
  const press = useEffectEvent(({ key }: KeyboardEvent) => {
    if (isCovered) return;
    if (key === 'Escape') closeStories();
    // Left leads on in right-to-left languages and back in the others: with isRtl true, ArrowLeft
    // compares true with true and calls goOn.
    if (key === 'ArrowLeft' || key === 'ArrowRight') (key === 'ArrowLeft') === isRtl ? goOn() : goBackOne();
  });
  useEffect(() => {
    const listen = (event: KeyboardEvent) => press(event);
    addEventListener('keydown', listen);
    return () => removeEventListener('keydown', listen);
  }, []);

  const drag = useDrag({
    axes: 'both',
    onMove: ({ x }) => setPull(x),
    onEnd(end) {
      // Comes first, so that the pages glide back to their places however the drag ended.
      setPull(0);
      if (!end) return;
      // Tested before the sideways swipe. Only speed counts here: a slow pull down, however long,
      // does not close.
      if (end.y > 0 && end.speedY > fastEnough) return closeStories();
      const isFar = Math.abs(end.x) > stage.current!.clientWidth * farEnough || Math.abs(end.speedX) > fastEnough;
      // Left to right, a drag of -120 on 400 px is far enough; -120 > 0 is false, as is isRtl, so
      // it turns by 1. Without a sideways part there is no direction, and nothing turns.
      if (end.x && isFar) turnBy(end.x > 0 === isRtl ? 1 : -1);
    },
    onTap() {
      const { x, at } = touched.current;
      const { left, width } = stage.current!.getBoundingClientRect();
      if (performance.now() - at > longestTap) return;
      // The comparison with the middle is made first, then matched with isRtl: the right half
      // leads on in left-to-right languages, the left half in the others.
      if (x < left + width / 2 === isRtl) goOn();
      else goBackOne();
    },
  });
  const hold = ({ clientX, target }: PointerEvent) => {
    // A press on a button neither pauses the story nor counts as the start of a tap.
    if ((target as Element).closest('button')) return;
    touched.current = { x: clientX, at: performance.now() };
    setHeld(true);
  };
  const letGo = () => setHeld(false);

  const isRunning = !isHeld && !isCovered && !hasKeys && isVisible && pull === 0;
  // On the first render the stage is not there yet; the 1 avoids a division by nothing, and pull
  // is 0 then anyway.
  const share = pull / (stage.current?.clientWidth || 1);
  // In page widths from the middle. Left to right, the next group stands at 1; pulled by -120 on
  // 400 px it comes to 0.7, which is 70% across and tilted by 22.05 degrees.
  const sideOf = (place: number) => (isRtl ? -1 : 1) * (place - sight.group) + share;
  return (
    <div className="h-full bg-black" data-theme="dark" onPointerCancel={letGo} onPointerDown={hold} onPointerUp={letGo}>
      <div className="relative size-full touch-none overflow-clip" data-touchable="" ref={stage} {...drag}>
        {groups.map((group, place) => {
          const side = sideOf(place);
          // Only the current group and its neighbours are mounted. Each page turns about the edge
          // it shares with the middle one, and the side pages are inert, so focus cannot land in
          // them.
          if (Math.abs(place - sight.group) > 1) return null;
          return (
            <div
              className={`absolute inset-0 ${pull ? '' : 'transition-transform duration-380 ease-out-cubic'}`}
              inert={place !== sight.group}
              key={group.id}
              style={{
                transform: `translateX(${side * 100}%) perspective(62rem) rotateY(${isFlat ? 0 : side * tilt}deg)`,
                transformOrigin: side > 0 ? 'left' : 'right',
              }}
            >
              <GroupPage
                group={group}
                index={sight.stories[place]!}
                isCurrent={place === sight.group}
                isRunning={isRunning && place === sight.group}
                onDismiss={dismiss}
                onEnd={goOn}
                round={round}
              />
            </div>
          );
        })}
        {/* For screen readers; the eyes have the halves of the screen, the keyboard its arrows. */}
        <div className="sr-only">
          <Button excludeFromTabOrder onPress={goBackOne}>
            {t('استوری قبلی', 'Previous story', 'القصة السابقة')}
          </Button>
          <Button excludeFromTabOrder onPress={goOn}>
            {t('استوری بعدی', 'Next story', 'القصة التالية')}
          </Button>
        </div>
      </div>
    </div>
  );
}

/** Who has the keyboard, or hears the story, turns it themselves: nobody is read to as fast as others look. */
function useHasKeys() {
  // Visible focus at the start suggests that the viewer was opened from the keyboard, before any
  // key was pressed here. Later the last input decides: a key stops the timer, a touch lets it
  // run.
  const [hasKeys, setHasKeys] = useState(() => document.activeElement?.matches(':focus-visible') === true);
  useEffect(() => {
    const [typed, touched] = [() => setHasKeys(true), () => setHasKeys(false)];
    addEventListener('keydown', typed);
    addEventListener('pointerdown', touched);
    return () => {
      removeEventListener('keydown', typed);
      removeEventListener('pointerdown', touched);
    };
  }, []);
  return hasKeys;
}

function useIsVisible() {
  const [isVisible, setVisible] = useState(true);
  useEffect(() => {
    const look = () => setVisible(document.visibilityState === 'visible');
    // The event reports only changes, so the state at mounting has to be read once by hand.
    look();
    document.addEventListener('visibilitychange', look);
    return () => document.removeEventListener('visibilitychange', look);
  }, []);
  return isVisible;
}
