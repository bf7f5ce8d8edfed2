// Today, yesterday and the day before in one tap.
import { useState } from 'react';
import { dayNumber } from '#core/model/day-number.ts';
import { now } from '#core/platform/phone.ts';
import { useTexts } from '#core/state/language.ts';
import { AppButton } from '#core/ui/app-button.tsx';

export interface QuickDateChipsProps {
  date: Date;
  onDate: (date: Date) => void;
}

const dayMs = 86_400_000;

export function QuickDateChips({ date, onDate }: QuickDateChipsProps) {
  const t = useTexts();
  const [moment] = useState(now);
  const labels = [t('امروز', 'Today', 'اليوم'), t('دیروز', 'Yesterday', 'أمس'), t('پریروز', 'Day before', 'أول أمس')];
  return (
    <div className="flex flex-wrap gap-6 pt-6">
      {labels.map((label, daysAgo) => {
        const isChosen = dayNumber(moment) - dayNumber(date) === daysAgo;
        return (
          <AppButton
            id={`tx-date-chip-${daysAgo}`}
            key={label}
            label={label}
            onPress={() => onDate(new Date(now() - daysAgo * dayMs))}
            selected={isChosen}
            size="xs"
            variant={isChosen ? 'primary' : 'light'}
          />
        );
      })}
    </div>
  );
}
