// Three wheels of the Persian calendar.
import { useState } from 'react';
import { type JalaliDate, jalaliMonthLength, jalaliMonthNames } from '#core/model/jalali.ts';
import { useLanguage, useTexts } from '#core/state/language.ts';
import { AppButton } from '../buttons/app-button.tsx';
import { AppSheetFrame } from '../messages/sheet-frame.tsx';
import { PickerWheel } from './picker-wheel.tsx';

export type Day = Pick<JalaliDate, 'year' | 'month' | 'day'>;

/**
 * The usual span of the year wheel. An initial date outside it widens the wheel on that side, so
 * these two are not limits on what can be returned.
 */
const firstYear = 1380;
const lastYear = 1430;

interface Props {
  initialDate: Day;
  title?: string | undefined;
  onPicked: (date: Day) => void;
}

export function JalaliDateSheet({ initialDate, title, onPicked }: Props) {
  const t = useTexts();
  const language = useLanguage();
  const [date, setDate] = useState<Day>(initialDate);
  // Merges one wheel's change into the date and then cuts the day to the length of the resulting
  // month. Day 31 moved into a month of 30 days becomes 30, so the day wheel's index never points
  // past its last row.
  const choose = (change: Partial<Day>) => {
    const next = { ...date, ...change };
    setDate({ ...next, day: Math.min(next.day, jalaliMonthLength(next.year, next.month)) });
  };
  // A day outside the usual years keeps its year on the wheel, or OK would change it unasked.
  const from = Math.min(firstYear, initialDate.year);
  // An initial year of 1375 gives the rows 1375 to 1430, and the wheel's index is the year less
  // `from`. Both ends come from the initial date, not the chosen one, so the rows stay put while
  // the wheels turn.
  const years = numbers(from, Math.max(lastYear, initialDate.year));
  const days = numbers(1, jalaliMonthLength(date.year, date.month));
  const pick = () => onPicked(date);
  return (
    <AppSheetFrame
      footer={<AppButton fullWidth glow label={t('تأیید', 'OK', 'موافق')} onPress={pick} size="md" variant="primary" />}
      title={title ?? t('انتخاب تاریخ', 'Select date', 'اختر التاريخ')}
    >
      <div className="grid h-200 grid-cols-[1fr_2fr_1fr] grid-rows-1 gap-8">
        <PickerWheel
          index={date.day - 1}
          label={t('روز', 'Day', 'اليوم')}
          labels={days}
          onChanged={(index) => choose({ day: index + 1 })}
          autofocus
          onSubmitted={pick}
        />
        <PickerWheel
          index={date.month - 1}
          label={t('ماه', 'Month', 'الشهر')}
          labels={jalaliMonthNames[language]}
          onChanged={(index) => choose({ month: index + 1 })}
          onSubmitted={pick}
        />
        <PickerWheel
          index={date.year - from}
          label={t('سال', 'Year', 'السنة')}
          labels={years}
          onChanged={(index) => choose({ year: from + index })}
          onSubmitted={pick}
        />
      </div>
    </AppSheetFrame>
  );
}

/**
 * Both ends are included: `numbers(1, 3)` gives '1', '2', '3'. The digits stay Latin here because
 * the wheel localizes its labels when it draws them.
 */
const numbers = (from: number, to: number) => Array.from({ length: to - from + 1 }, (_, index) => `${from + index}`);
