// The one way to ask for a time of day: two wheels in a sheet.
import { useState } from 'react';
import { useTexts } from '#core/state/language.ts';
import { AppButton } from '../buttons/app-button.tsx';
import { AppSheetFrame } from '../messages/sheet-frame.tsx';
import { showAppSheet } from '../messages/sheets.ts';
import { PickerWheel } from './picker-wheel.tsx';

const twoDigits = (value: number) => String(value).padStart(2, '0');
const hours = Array.from({ length: 24 }, (_, hour) => twoDigits(hour));
const minutesBy = (step: number) => Array.from({ length: 60 / step }, (_, index) => twoDigits(index * step));

/** Takes and gives a time as records hold it, such as "07:30"; gives nothing when the sheet is left without a choice. */
export const showTimeOfDayPicker = (initial: string, exact = false) =>
  showAppSheet<string>((close) => (
    <TimeOfDaySheet initial={initial} onPicked={close} steps={minutesBy(exact ? 1 : 5)} />
  ));

interface TimeOfDaySheetProps {
  initial: string;
  steps: readonly string[];
  onPicked: (time: string) => void;
}

function TimeOfDaySheet({ initial, steps, onPicked }: TimeOfDaySheetProps) {
  const t = useTexts();
  const [, firstHour = '09', firstMinute = '00'] = /^([01]\d|2[0-3]):([0-5]\d)$/.exec(initial) ?? [];
  const [hour, setHour] = useState(firstHour);
  const [minute, setMinute] = useState(firstMinute);
  // A minute between the steps keeps its place on the wheel, or OK would change it unasked.
  const minutes = steps.includes(firstMinute) ? steps : [...steps, firstMinute].sort();
  const pick = () => onPicked(`${hour}:${minute}`);
  return (
    <AppSheetFrame
      footer={<AppButton fullWidth glow label={t('تأیید', 'OK', 'موافق')} onPress={pick} />}
      title={t('انتخابِ ساعت', 'Choose time', 'اختيار الوقت')}
    >
      {/* Hours stand left of the minutes in every language. */}
      <div className="grid h-200 grid-cols-2 grid-rows-1 gap-8" dir="ltr">
        <PickerWheel
          index={hours.indexOf(hour)}
          label={t('ساعت', 'Hour', 'الساعة')}
          labels={hours}
          onChanged={(index) => setHour(hours[index]!)}
          autofocus
          onSubmitted={pick}
        />
        <PickerWheel
          index={minutes.indexOf(minute)}
          label={t('دقیقه', 'Minute', 'الدقيقة')}
          labels={minutes}
          onChanged={(index) => setMinute(minutes[index]!)}
          onSubmitted={pick}
        />
      </div>
    </AppSheetFrame>
  );
}
