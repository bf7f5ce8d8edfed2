// One story: its picture, the figure below it and the sentence. Some have a page of their own kind.
import { useAtomValue } from 'jotai';
import type { HomeStory } from '#core/model/story.ts';
import { useLanguage, useTexts } from '#core/state/language.ts';
import { todayProvider } from '#core/state/today.ts';
import { RangeBar } from '#core/ui/charts/range-bar.tsx';
import { fitFigure } from '#core/ui/motion/fit-text.ts';
import { useAccentTone } from '#core/ui/theme/accent-tone.tsx';
import { tintOf } from '#core/ui/theme/palette.ts';
import { slideFacts } from '../logic/slide-facts.ts';
import { storyIcon } from '../logic/story-looks.ts';
import { storyScene } from '../logic/story-scene.ts';
import { ArticleSlide } from './article-slide.tsx';
import { BenefitSlide } from './benefit-slide.tsx';
import { PlanSlide } from './plan-slide.tsx';
import { ShortfallSlide } from './shortfall-slide.tsx';
import { Entering, Glow, SlideBody, SlideLabel } from './slide-parts.tsx';
import { WhySlide } from './why-slide.tsx';

/**
 * Chooses the page for a story and draws the common one itself. The tests run from the most
 * particular to the general, and the first that fits wins: an article is an article whatever its
 * frame says. A frame whose list is empty falls through, so it ends as a pictured slide rather
 * than as a page without content. PicturedSlide takes figure, caption and chips from slideFacts
 * and gives the picture less room when there are any.
 */
export function StorySlide({ story }: { story: HomeStory }) {
  const today = useAtomValue(todayProvider);
  const { kind, frame, topic, reasons = [], steps = [], series = [], seriesLabels = [], dueAt } = story;
  if (kind === 'article') return <ArticleSlide story={story} />;
  if (frame === 'why' && reasons.length > 0) return <WhySlide story={story} />;
  if (frame === 'plan' && steps.length > 0) return <PlanSlide story={story} />;
  if (frame === 'benefit') {
    return <BenefitSlide icon={storyIcon(story, today)} scene={storyScene(story, today)} story={story} />;
  }
  // ShortfallSlide unpacks exactly two numbers and three labels and asserts that they and dueAt
  // exist, so loosening this test would break it there. The defaults above let the lengths be read
  // when a story has neither list.
  const isShortfall = topic === 'aghsat.shortfall' && series.length === 2 && seriesLabels.length === 3;
  return isShortfall && dueAt !== undefined ? <ShortfallSlide story={story} /> : <PicturedSlide story={story} />;
}

/**
 * Enters from top to bottom: label at once, facts after 120 ms, sentence after 180 ms. The figure
 * has its own text as key, so a new figure mounts a new span and fitFigure gets to work on it
 * again.
 */
function PicturedSlide({ story }: { story: HomeStory }) {
  const t = useTexts();
  const language = useLanguage();
  const today = useAtomValue(todayProvider);
  const { heading, kicker, title, badge, body, lowConfidence, range } = story;
  const icon = storyIcon(story, today);
  const { figure, caption, chips } = slideFacts(story, language, today);
  // Decides on the whole block: caption, the note on low confidence and the range bar appear only
  // beside a figure or a chip, even if the story has them. The figure is compared with undefined,
  // so an empty text would still count as one.
  const hasFacts = figure !== undefined || chips.length > 0;
  return (
    <SlideBody>
      <Entering>
        <SlideLabel icon={icon} text={heading ?? kicker} />
      </Entering>
      <Glow icon={icon} isSmall={hasFacts} scene={storyScene(story, today)} />
      {hasFacts && (
        <Entering after={120}>
          {figure !== undefined && (
            <p className="w-full text-display-small font-black">
              <span className="mx-auto block" key={figure} ref={fitFigure}>
                {figure}
              </span>
            </p>
          )}
          {caption && <p className="text-body text-text-muted">{caption}</p>}
          {chips.length > 0 && (
            <p className="flex flex-wrap justify-center gap-x-8 gap-y-4 pt-8">
              {chips.map((chip) => (
                <Chip key={chip} text={chip} />
              ))}
            </p>
          )}
          {lowConfidence && (
            <p className="pt-4 text-caption text-text-muted">
              {t('اگه همه رو ثبت کرده باشی', 'If you’ve recorded everything', 'إن كنت سجّلت كل شيء')}
            </p>
          )}
          {range && <RangeBar range={range} />}
        </Entering>
      )}
      <Entering after={180}>
        <p className="text-title leading-[1.6] font-bold">
          {title}
          {badge && ` ${badge}`}
        </p>
        {body && <p className="line-clamp-3 pt-8 text-body leading-[1.7] text-text-secondary">{body}</p>}
      </Entering>
    </SlideBody>
  );
}

/**
 * The text is also the key of the chip in its list, so chips of one story have to differ. The bdi
 * keeps numbers and Latin names from disturbing the order of the text around them.
 */
function Chip({ text }: { text: string }) {
  const tone = useAccentTone()!;
  return (
    <span
      className="flex items-center gap-8 rounded-full border px-12 py-4 text-caption font-bold"
      style={{ background: tintOf(tone.backdrop, 16), borderColor: tintOf(tone.backdrop, 55) }}
    >
      <span className="size-7 shrink-0 rounded-full" style={{ background: tone.emphasis }} />
      <bdi>{text}</bdi>
    </span>
  );
}
