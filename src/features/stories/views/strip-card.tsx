// The stories of today on home: one round picture for each group.
import { useAtomValue } from 'jotai';
import { selectAtom } from 'jotai/utils';
import { useMemo, useState } from 'react';
import { Button } from 'react-aria-components/Button';
import { equal } from '#core/model/equal.ts';
import { pushRoute } from '#core/navigation/index.ts';
import { useTexts } from '#core/state/language.ts';
import { storySeenProvider } from '#core/state/seen-cards.ts';
import { Icon } from '#core/ui/icons/icon.tsx';
import { gradientCss, heroGradient, useColors } from '#core/ui/theme/accent-tone.tsx';
import { tick } from '#core/ui/theme/motion.ts';
import { groupColor, groupLooks } from '../logic/group-looks.ts';
import type { StoryGroup } from '../logic/ranking.ts';
import { isSlide } from '../logic/sight.ts';
import { storyGroupsProvider } from '../store/feed.ts';
import { StoryRing } from './story-ring.tsx';

/** Nothing changes its place under a finger, or the tap would open a neighbour. */
function useStillUnderFinger<T>(value: T) {
  // Wrapped in an object so that a held value which is itself null or undefined can be told from
  // holding nothing.
  const [held, setHeld] = useState<{ readonly value: T } | null>(null);
  function hold() {
    setHeld({ value });
    // The click comes right after the finger has gone.
    const letGo = () => setTimeout(() => setHeld(null));
    // Listened for on the window, since the finger may leave the list before it lifts. A press
    // that turns into scrolling ends with pointercancel and brings no pointerup, so both must let
    // go.
    for (const end of ['pointerup', 'pointercancel']) addEventListener(end, letGo, { once: true });
  }
  // While held, new values are passed over; the newest one shows as soon as the hold ends.
  return [held ? held.value : value, hold] as const;
}

/**
 * The hold starts in the capture phase, before the bubbles handle the press. As long as there are
 * no groups yet, four grey circles keep the place; an empty list shows none.
 */
export function StoriesCard() {
  const t = useTexts();
  const [groups, hold] = useStillUnderFinger(useAtomValue(storyGroupsProvider));
  return (
    <section aria-label={t('استوری‌ها', 'Stories', 'القصص')}>
      <ul
        className="no-scrollbar -mx-16 flex min-h-98 gap-12 overflow-x-auto overscroll-x-contain px-16"
        data-touchable=""
        onPointerDownCapture={hold}
      >
        {groups
          ? groups.map((group) => (
              <li key={group.id}>
                <StoryBubble group={group} />
              </li>
            ))
          : [0, 1, 2, 3].map((place) => (
              <li aria-hidden="true" className="w-76 px-6" key={place}>
                <div className="skeleton-bar size-64 rounded-full" />
              </li>
            ))}
      </ul>
    </section>
  );
}

/** Which of them were seen; the same list until one more was. */
function useSeen(group: StoryGroup): readonly boolean[] {
  // The derived atom must keep its identity between renders, hence the memo; a new one each time
  // would subscribe anew without end. With equal, a story seen in another group yields the old
  // array and this bubble does not render again.
  return useAtomValue(
    useMemo(() => {
      // Slides are left out, so places in the result match the filtered list that StoryBubble
      // builds, not group.stories. Both filters have to stay the same.
      const told = group.stories.filter((story) => !isSlide(story));
      return selectAtom(storySeenProvider, (seen) => told.map(({ id }) => seen.has(id)), equal);
    }, [group]),
  );
}

/**
 * Needs a group with at least one story that is not a slide, for the label reads the title of such
 * a story.
 */
function StoryBubble({ group }: { group: StoryGroup }) {
  const t = useTexts();
  const colors = useColors();
  const seen = useSeen(group);
  const { icon, name } = groupLooks[group.id];
  const title = t(...name);
  const color = groupColor(group.id, colors);
  const gradient = heroGradient(colors, color);
  const areAllSeen = seen.every(Boolean);
  const told = group.stories.filter((story) => !isSlide(story));
  // The first unseen story names the bubble: seen as [true, false, false] gives place 1. When all
  // were seen, indexOf gives -1, which is raised to 0, the first story.
  const first = told[Math.max(seen.indexOf(false), 0)]!;
  return (
    <Button
      aria-label={
        areAllSeen
          ? t(`استوری ${title}: ${first.title}`, `Story ${title}: ${first.title}`, `قصة ${title}: ${first.title}`)
          : t(
              `استوری دیده‌نشده‌ی ${title}: ${first.title}`,
              `Unseen story ${title}: ${first.title}`,
              `قصة غير مشاهدة ${title}: ${first.title}`,
            )
      }
      className={`flex w-76 flex-col items-center gap-4 rounded-12 pt-2 transition-opacity ${areAllSeen ? 'opacity-60' : ''}`}
      onPress={() => {
        tick();
        // The id is encoded so that a slash or another special character in it cannot alter the
        // path.
        void pushRoute(`/app/home/varnu-stories/${encodeURIComponent(group.id)}`);
      }}
    >
      <span className="relative grid size-64 place-items-center">
        <StoryRing color={color} seen={seen} />
        <span
          className="grid size-54 place-items-center overflow-clip rounded-full"
          style={{ background: gradientCss(gradient), color: gradient.onGradient }}
        >
          <Cover group={group} />
          <Icon className="col-start-1 row-start-1" name={icon} size={26} />
        </span>
      </span>
      <span
        className={`line-clamp-2 w-full text-center text-label-medium ${areAllSeen ? 'font-normal text-text-muted' : 'font-semibold text-text'}`}
      >
        {title}
      </span>
    </Button>
  );
}

/** Of the first article; the icon stays where it does not come. */
function Cover({ group: { id, stories } }: { group: StoryGroup }) {
  // Once the picture has failed it stays away until the bubble is mounted again.
  const [hasFailed, setFailed] = useState(false);
  // Only the group 'article' has a cover. The picture shares a grid cell with the icon and lies
  // above it, so returning null simply leaves the icon to be seen.
  const url = id === 'article' ? stories[0]?.imageUrl : undefined;
  return url && !hasFailed ? (
    <img
      alt=""
      className="z-1 col-start-1 row-start-1 size-full object-cover"
      onError={() => setFailed(true)}
      src={url}
    />
  ) : null;
}
