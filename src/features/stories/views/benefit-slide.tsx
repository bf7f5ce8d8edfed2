// What a part of the app does for the person, in a few points.
import type { HomeStory } from '#core/model/story.ts';
import { SurfaceCard } from '#core/ui/cards/accent-surfaces.tsx';
import { Icon, type IconName } from '#core/ui/icons/icon.tsx';
import { useAccentTone } from '#core/ui/theme/accent-tone.tsx';
import { tintOf } from '#core/ui/theme/palette.ts';
import type { StoryScene } from '../logic/story-scene.ts';
import { Entering, Glow, SlideBody } from './slide-parts.tsx';

/**
 * Looked up by the `key` of a step. A key that is not listed falls back to `auto_awesome`, the
 * same icon as `byItself`, so a new point still shows something.
 */
const pointIcons: Readonly<Record<string, IconName>> = {
  byItself: 'auto_awesome',
  oneTap: 'touch_app',
  onThisPhone: 'phonelink_lock',
};

/**
 * `scene` may be undefined but cannot be left out: the caller has to decide, and `icon` is
 * required beside it for the case that there is no scene.
 */
export interface BenefitSlideProps {
  story: HomeStory;
  icon: IconName;
  scene: StoryScene | undefined;
}

/**
 * The heading enters after 60 and the points follow 70 apart, at 120, 190 and 260, so a longer
 * list takes longer to be complete. A story without steps shows its heading over an empty list.
 * Step keys must differ within a story, as React tells the list items apart by them.
 */
export function BenefitSlide({ story: { title, steps = [] }, icon, scene }: BenefitSlideProps) {
  // As in `ArticleSlide`, an accent tone must be provided from above.
  const tone = useAccentTone()!;
  return (
    <SlideBody>
      <Glow icon={icon} isSmall scene={scene} />
      <Entering after={60}>
        <h2 className="text-title leading-[1.5] font-bold">{title}</h2>
      </Entering>
      <ul className="flex w-full flex-col gap-12 text-start">
        {steps.map(({ key, title: point, note }, index) => (
          <li key={key}>
            <Entering after={120 + 70 * index}>
              <SurfaceCard padding="p-12" radius={20} tint={tone.backdrop}>
                <div className="flex items-start gap-12">
                  <span
                    className="grid size-44 shrink-0 place-items-center rounded-16"
                    style={{ background: tintOf(tone.backdrop, 32) }}
                  >
                    <Icon name={pointIcons[key] ?? 'auto_awesome'} size={24} />
                  </span>
                  <p className="flex whole-words flex-col gap-2">
                    <span className="text-body font-extrabold">{point}</span>
                    <span className="text-caption text-text-muted">{note}</span>
                  </p>
                </div>
              </SurfaceCard>
            </Entering>
          </li>
        ))}
      </ul>
    </SlideBody>
  );
}
