import { useState } from 'react';
import { useTexts } from '#core/state/language.ts';
import { AppButton } from '../buttons/app-button.tsx';
import { AppCard } from '../cards/app-card.tsx';
import { Grain } from '../charts/grain.tsx';
import { SegmentedFilter } from '../fields/segmented-filter.tsx';
import { SlideAwayOnHide } from '../motion/decorations.tsx';
import { TypingText } from '../motion/typing-text.tsx';
import { useArrivedAtTop, useHiddenWhileReading } from '../pages/scrolled.ts';
import { colorOf } from '../theme/palette.ts';
import { TabStrip } from './sideways-strip.tsx';

const months = ['فروردین', 'اردیبهشت', 'خرداد', 'تیر', 'مرداد', 'شهریور', 'مهر', 'آبان', 'آذر', 'دی', 'بهمن', 'اسفند'];

/** Whatever is chosen comes into the middle, wherever the choice was made. */
export const Strips = () => {
  const t = useTexts();
  const [month, setMonth] = useState(7);
  return (
    <div className="flex flex-col gap-12">
      <TabStrip selectedIndex={month}>
        {months.map((name, index) => (
          <button
            aria-pressed={index === month}
            className="w-full border-b-2 border-transparent py-8 text-label-small aria-pressed:border-primary aria-pressed:font-bold"
            key={name}
            onClick={() => setMonth(index)}
            type="button"
          >
            {name}
          </button>
        ))}
      </TabStrip>
      <SegmentedFilter
        expand={false}
        label={t('ماه', 'Month', 'الشهر')}
        onChanged={(key) => setMonth(Number(key))}
        segments={months.map((label, index) => ({ key: `${index}`, label }))}
        selectedKey={`${month}`}
      />
    </div>
  );
};

const Chapter = ({ number }: { number: number }) => {
  const t = useTexts();
  const [watch, hasArrived] = useArrivedAtTop();
  return (
    <section className="flex flex-col gap-8">
      <h3 className={`text-title-small transition-colors ${hasArrived ? 'text-primary' : ''}`} ref={watch}>
        {t('فصل', 'Chapter', 'فصل')} {number}
      </h3>
      <AppCard>
        <div className="h-80" />
      </AppCard>
    </section>
  );
};

/** The bar goes while one reads on and comes back when one turns back; chapters tick as they reach the top. */
export const Reading = () => {
  const t = useTexts();
  const [watch, isHidden] = useHiddenWhileReading();
  return (
    <div className="relative h-320 overflow-hidden rounded-16 border border-outline">
      <Grain color={colorOf('textFaint')} />
      {/* biome-ignore lint/a11y/noNoninteractiveTabindex: scrolled by keyboard */}
      <div className="h-full overflow-y-auto p-16" tabIndex={0}>
        <div className="flex flex-col gap-16" ref={watch}>
          {[1, 2, 3, 4, 5, 6].map((number) => (
            <Chapter key={number} number={number} />
          ))}
        </div>
      </div>
      <div className="absolute inset-x-16 bottom-12">
        <SlideAwayOnHide hidden={isHidden}>
          <AppButton fullWidth glow label={t('ثبت', 'Record', 'تسجيل')} onPress={() => {}} />
        </SlideAwayOnHide>
      </div>
    </div>
  );
};

export const Typing = () => {
  const t = useTexts();
  const [round, setRound] = useState(0);
  return (
    <div className="flex flex-col items-start gap-8">
      <TypingText
        key={round}
        text={t(
          'این ماه کمتر از ماه پیش خرج کردی و سهم پس‌اندازت بیشتر شد.',
          'You spent less than last month and saved more.',
          'أنفقت أقل من الشهر الماضي وادخرت أكثر.',
        )}
      />
      <AppButton
        label={t('دوباره', 'Again', 'مرة أخرى')}
        onPress={() => setRound(round + 1)}
        size="sm"
        variant="light"
      />
    </div>
  );
};
