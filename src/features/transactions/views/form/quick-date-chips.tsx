// Today, yesterday and the day before in one tap.
import { useAtomValue } from 'jotai';
import { dayNumber } from '#core/model/day-number.ts';
import { words } from '#core/model/words.ts';
import { now } from '#core/platform/phone.ts';
import { useTexts } from '#core/state/language.ts';
import { todayProvider } from '#core/state/today.ts';
import { ChoiceChip } from '#core/ui/fields/choice-chip.tsx';

export interface QuickDateChipsProps {
  date: Date;
  onDate: (date: Date) => void;
}

/** The present time of day, so many days ago. */
function momentAgo(days: number): Date {
  // Date carries a day below 1 over into the month before: two days before 1 March of a common
  // year is day -1, which becomes 27 February. The hours and minutes stay those of now.
  const moment = new Date(now());
  moment.setDate(moment.getDate() - days);
  return moment;
}

export function QuickDateChips({ date, onDate }: QuickDateChipsProps) {
  const t = useTexts();
  const today = useAtomValue(todayProvider);
  // The position in this list is the number of days ago, used below for the date, the selection
  // and the id. The order must stay.
  const labels = [t(...words.today), t(...words.yesterday), t('پریروز', 'Day before', 'أول أمس')];
  return (
    <div className="flex flex-wrap gap-6 pt-6">
      {labels.map((label, daysAgo) => {
        // Tomorrow gives -1 and last week 7, so no chip is selected for them.
        const isChosen = dayNumber(today) - dayNumber(date) === daysAgo;
        return (
          <ChoiceChip
            id={`tx-date-chip-${daysAgo}`}
            key={label}
            label={label}
            onPress={() => onDate(momentAgo(daysAgo))}
            selected={isChosen}
          />
        );
      })}
    </div>
  );
}
