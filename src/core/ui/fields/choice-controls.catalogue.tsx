/*
 * Shows switches, segments, steppers, stars and a month as live examples. Each example keeps its
 * own state, and several controls in it can share one value, so that a press on one is seen on
 * another. A control without a change handler shows how it looks when it is only read.
 */
import { useState } from 'react';
import { localizedDigits } from '#core/model/format.ts';
import { useLanguage, useTexts } from '#core/state/language.ts';
import { PeriodNavigator } from '../pages/period-navigator.tsx';
import { colorOfMeaning } from '../theme/meanings.ts';
import { colorOf } from '../theme/palette.ts';
import { MonthGrid } from './month-grid.tsx';
import { NumberStepper } from './number-stepper.tsx';
import { SegmentedFilter } from './segmented-filter.tsx';
import { StarRating } from './star-rating.tsx';
import { SwitchRow } from './switch-row.tsx';

export const Switches = () => {
  const t = useTexts();
  const [on, setOn] = useState(true);
  const title = t('یادآور سررسید', 'Due date reminder', 'تذكير بتاريخ الاستحقاق');
  const subtitle = t('یک روز پیش از هر قسط', 'A day before each installment', 'قبل يوم من كل قسط');
  return (
    <div className="flex flex-col gap-4">
      <SwitchRow onChanged={setOn} subtitle={subtitle} title={title} value={on} />
      <SwitchRow onChanged={setOn} title={title} value={!on} />
      <SwitchRow busy onChanged={setOn} title={title} value />
      <SwitchRow subtitle={t('فقط نمایش', 'Only shown', 'للعرض فقط')} title={title} value={on} />
    </div>
  );
};

export const Segments = () => {
  const t = useTexts();
  // Shared by both filters. A key that only the second one has, such as `chart` or `late2`, leaves
  // the first without a match.
  const [chosen, setChosen] = useState('all');
  const segments = [
    { key: 'all', label: t('همه', 'All', 'الكل'), count: 12 },
    { key: 'late', label: t('عقب‌افتاده', 'Overdue', 'متأخر'), color: colorOf('danger'), count: 0 },
    { key: 'done', label: t('انجام‌شده', 'Done', 'منجز'), icon: 'check' },
  ] as const;
  // The second filter repeats the three segments with a 2 after their keys, since two segments
  // with one key could not be told apart. Its chart segment has an empty label, so `name` has to
  // say what it is.
  return (
    <div className="flex flex-col gap-12">
      <SegmentedFilter onChanged={setChosen} segments={segments} selectedKey={chosen} />
      <SegmentedFilter
        expand={false}
        onChanged={setChosen}
        segments={[
          ...segments,
          { key: 'chart', label: '', name: t('نمودار', 'Chart', 'مخطط'), icon: 'donut_large' },
          ...segments.map((segment) => ({ ...segment, key: `${segment.key}2` })),
        ]}
        selectedKey={chosen}
      />
    </div>
  );
};

export const Kinds = () => {
  const t = useTexts();
  const [chosen, setChosen] = useState<string | null>('expense');
  return (
    <SegmentedFilter
      onChanged={setChosen}
      segments={[
        { key: 'expense', label: t('هزینه', 'Expense', 'مصروف'), icon: 'south_west', color: colorOfMeaning('expense') },
        { key: 'income', label: t('درآمد', 'Income', 'دخل'), icon: 'north_east', color: colorOfMeaning('income') },
        {
          key: 'transfer',
          label: t('انتقال', 'Transfer', 'تحويل'),
          icon: 'swap_horiz',
          color: colorOfMeaning('transfer'),
        },
      ]}
      selectedKey={chosen}
    />
  );
};

export const Numbers = () => {
  const t = useTexts();
  // Drives both steppers, so stepping one moves the other, between 1 and 8.
  const [size, setSize] = useState(3);
  // The first row sets it and the last, without a handler, only follows. The middle row stays at 0
  // whatever is pressed, but a press there moves the other two.
  const [stars, setStars] = useState(4);
  const label = t('اندازه‌ی خانوار', 'Household size', 'حجم الأسرة');
  return (
    <div className="flex flex-col gap-12">
      <NumberStepper label={label} max={8} min={1} onChanged={setSize} value={size} />
      <NumberStepper inline label={label} max={8} min={1} onChanged={setSize} value={size} />
      <StarRating onChanged={setStars} size={40} value={stars} />
      <StarRating onChanged={setStars} size={26} value={0} />
      <StarRating size={18} value={stars} />
    </div>
  );
};

export const Months = () => {
  const language = useLanguage();
  const [day, setDay] = useState<number | null>(9);
  // Added to 1400 in the label, so 3 reads 1403. One step forward reaches 4, where `canGoNext`
  // turns false; backward there is no bound.
  const [month, setMonth] = useState(3);
  const digits = (value: number) => localizedDigits(`${value}`, language);
  // Every fifth day carries markers, one for each five: day 5 has one, 10 two, 20 four. For 25 and
  // 30 the count would be 5 and 6, but `slice` ends at the four colours there are. Other days get
  // an empty list.
  const colors = [colorOf('danger'), colorOf('info'), colorOf('warning'), colorOf('success')];
  return (
    <div className="flex flex-col gap-16">
      <PeriodNavigator
        canGoNext={month < 4}
        label={`خرداد ${digits(1400 + month)}`}
        onNext={() => setMonth(month + 1)}
        onPrevious={() => setMonth(month - 1)}
      />
      <PeriodNavigator compact label={`خرداد ${digits(1400 + month)}`} onNext={() => {}} onPrevious={() => {}} />
      <MonthGrid
        dayCount={31}
        dayLabel={digits}
        leadingBlanks={6}
        markersOf={(number) => colors.slice(0, number % 5 === 0 ? number / 5 : 0).map((color) => ({ color }))}
        onDayTap={setDay}
        selectedDay={day}
        today={15}
        weekdayLabels={['ش', 'ی', 'د', 'س', 'چ', 'پ', 'ج']}
      />
    </div>
  );
};
