/*
 * Shows three kinds of movement: a strip that brings the chosen month into the middle, chapters
 * whose headings change colour as they reach the top of a scrolling box, and a text that types
 * itself. Each story holds its own state, so they do not affect one another.
 */
import { useState } from 'react';
import { useTexts } from '#core/state/language.ts';
import { AppButton } from '../buttons/app-button.tsx';
import { AppCard } from '../cards/app-card.tsx';
import { SegmentedFilter } from '../fields/segmented-filter.tsx';
import { TypingText } from '../motion/typing-text.tsx';
import { useArrivedAtTop } from '../pages/scrolled.ts';

const months = ['فروردین', 'اردیبهشت', 'خرداد', 'تیر', 'مرداد', 'شهریور', 'مهر', 'آبان', 'آذر', 'دی', 'بهمن', 'اسفند'];

/** Whatever is chosen comes into the middle, wherever the choice was made. */
export const Strips = () => {
  const t = useTexts();
  // An index into `months`, so 7 is the eighth. The filter deals in string keys, so the index
  // becomes a string on the way in and a number again on the way out.
  const [month, setMonth] = useState(7);
  return (
    <SegmentedFilter
      expand={false}
      label={t('ماه', 'Month', 'الشهر')}
      onChanged={(key) => setMonth(Number(key))}
      segments={months.map((label, index) => ({ key: `${index}`, label }))}
      selectedKey={`${month}`}
    />
  );
};

const Chapter = ({ number }: { number: number }) => {
  const t = useTexts();
  // Each chapter watches its own heading, so several can be coloured at once.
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

/** Chapters tick as they reach the top. */
export const Reading = () => (
  // biome-ignore lint/a11y/noNoninteractiveTabindex: scrolled by keyboard
  <div className="flex h-320 flex-col gap-16 overflow-y-auto rounded-16 border border-outline p-16" tabIndex={0}>
    {[1, 2, 3, 4, 5, 6].map((number) => (
      <Chapter key={number} number={number} />
    ))}
  </div>
);

export const Typing = () => {
  const t = useTexts();
  // Serves as the key of the text: a new number makes React drop the old element and mount a fresh
  // one, which starts the typing over though the words are the same.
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
