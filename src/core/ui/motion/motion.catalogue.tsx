/*
 * Renders small samples of the motion components with fixed data, each export standing alone and
 * taking no props. Tabs and Entrances hold local state and pass it down, so a press or swipe
 * changes the state and the new props set off the motion. The others pass constant values and
 * leave any state to the component they show.
 */
import { useState } from 'react';
import { useTexts } from '#core/state/language.ts';
import { AppButton } from '../buttons/app-button.tsx';
import { AppCard } from '../cards/app-card.tsx';
import { SegmentedFilter } from '../fields/segmented-filter.tsx';
import { PageLoader } from '../pages/page-loader.tsx';
import { burstConfetti } from './confetti.ts';
import { SlideAwayOnHide } from './decorations.tsx';
import { MoodBackdrop } from './mood-backdrop.tsx';
import { StaggeredEntrance } from './staggered-entrance.tsx';
import { DirectionalSwitcher, PageCarousel, SwipeSwitcher } from './switchers.tsx';

/** A swipe over the body moves to the neighbouring tab, as a tap on its segment does. */
export const Tabs = () => {
  const t = useTexts();
  const tabs = [t('خلاصه', 'Summary', 'ملخص'), t('جدول', 'Schedule', 'جدول'), t('تحلیل', 'Analysis', 'تحليل')];
  // The one source for both the selected segment and the slide direction. Segment keys are
  // strings, hence the conversion back with Number. The body shows index + 1 labels, so its height
  // changes from tab to tab.
  const [index, setIndex] = useState(0);
  // Clamps at both ends instead of wrapping: from index 2 a step of 1 gives min(2, 3) = 2, so the
  // state stays and nothing slides.
  const move = (step: number) => setIndex(Math.min(tabs.length - 1, Math.max(0, index + step)));
  return (
    <div className="flex flex-col gap-12">
      <SegmentedFilter
        onChanged={(key) => setIndex(Number(key))}
        segments={tabs.map((label, key) => ({ key: `${key}`, label }))}
        selectedKey={`${index}`}
      />
      <SwipeSwitcher onSwipeLeft={() => move(-1)} onSwipeRight={() => move(1)}>
        <DirectionalSwitcher index={index}>
          <AppCard raised={false}>
            {tabs.slice(0, index + 1).map((tab) => (
              <p key={tab}>{tab}</p>
            ))}
          </AppCard>
        </DirectionalSwitcher>
      </SwipeSwitcher>
    </div>
  );
};

/**
 * Cards of one, two and three lines show how pages of unequal height share one carousel, which
 * needs at least two children to draw its dots.
 */
export const Carousel = () => {
  const t = useTexts();
  return (
    <PageCarousel>
      {[1, 2, 3].map((lines) => (
        <AppCard key={lines} raised={false}>
          {Array.from({ length: lines }, (_, line) => (
            // biome-ignore lint/suspicious/noArrayIndexKey: lines of a sample
            <p key={line}>{t('قسط', 'Installment', 'قسط')}</p>
          ))}
        </AppCard>
      ))}
    </PageCarousel>
  );
};

export const Entrances = () => {
  const t = useTexts();
  // Serves as the key of the outer div: a new number remounts everything inside, which drops the
  // animationName that playOnce set to none, so the cards enter again after 0, 28 and 56 ms.
  const [round, setRound] = useState(0);
  // Kept above the keyed div, so a replay does not reset it.
  const [hidden, setHidden] = useState(false);
  return (
    <div className="flex flex-col gap-8" key={round}>
      {[0, 1, 2].map((index) => (
        <StaggeredEntrance index={index} key={index}>
          <AppCard padding="px-16 py-10">{t('کارت', 'Card', 'بطاقة')}</AppCard>
        </StaggeredEntrance>
      ))}
      <div className="flex flex-wrap gap-10">
        <AppButton label="again" onPress={() => setRound(round + 1)} size="sm" variant="light" />
        <AppButton label="confetti" onPress={() => void burstConfetti()} size="sm" variant="light" />
        <AppButton label="hide" onPress={() => setHidden(!hidden)} size="sm" variant="light" />
      </div>
      <SlideAwayOnHide hidden={hidden}>
        <AppCard variant="soft">{t('پایین صفحه', 'Bottom area', 'أسفل الصفحة')}</AppCard>
      </SlideAwayOnHide>
    </div>
  );
};

export const Moods = () => (
  <div className="flex gap-8">
    {[1, -1].map((mood) => (
      <div className="relative h-160 flex-1 overflow-clip rounded-16" key={mood}>
        <MoodBackdrop mood={mood} />
      </div>
    ))}
  </div>
);

export const Loader = () => <PageLoader />;
