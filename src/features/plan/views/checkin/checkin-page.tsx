// One page of the weekly look back, under the name of its week.
import type { ReactNode } from 'react';
import { formatJalaliDayMonth } from '#core/model/jalali.ts';
import { parseDateOnly } from '#core/model/json.ts';
import type { WeeklyCheckin } from '#core/model/plan/checkin.ts';
import { words } from '#core/model/words.ts';
import { goBack } from '#core/navigation/index.ts';
import { useLanguage, useTexts } from '#core/state/language.ts';
import { AppButton } from '#core/ui/buttons/app-button.tsx';
import { FlowPage, type FlowPageProps } from '#core/ui/pages/guided-flow.tsx';
import { checkinTitle } from '../texts.ts';

/**
 * Shared by the pages, so that the screen can render whichever one is current in the same way.
 */
export interface StepProps {
  checkin: WeeklyCheckin;
  onNext: () => void;
}

export const closeCheckin = () => goBack('/app/home');

/**
 * The hero is taken out of the other props because it has to sit below the line with the title and
 * the week; everything else goes to FlowPage unchanged.
 */
export function CheckinPage({ checkin: { week }, hero, ...page }: { checkin: WeeklyCheckin } & FlowPageProps) {
  const t = useTexts();
  const language = useLanguage();
  // Each end becomes text on its own, and one that cannot be read stays null. The range is shown
  // only when both are there, so half a range never appears.
  const [start, end] = [week.from, week.to].map((day) => {
    const date = parseDateOnly(day);
    return date && formatJalaliDayMonth(date, language);
  });
  return (
    <FlowPage
      {...page}
      hero={
        <>
          <span className="text-caption font-bold opacity-85">
            {checkinTitle(t)}
            {start && end && ` • ${t(`${start} تا ${end}`, `${start} to ${end}`, `${start} إلى ${end}`)}`}
          </span>
          {hero}
        </>
      }
    />
  );
}

interface NextButtonProps {
  label?: string;
  onPress: () => void;
}

/**
 * Without a label of its own the button shows the common word for going on.
 */
export const NextButton = ({ label, onPress }: NextButtonProps): ReactNode => {
  const t = useTexts();
  return (
    <AppButton
      fullWidth
      id="checkin.next"
      label={label ?? t(...words.next)}
      onPress={onPress}
      trailingIcon="arrow_forward"
    />
  );
};
