// What a day may cost, in the words and with the figure of home; a tap tells how it comes about.
import { useAtomValue } from 'jotai';
import { spendingAnswer } from '#core/model/advice/may-spend.ts';
import { AppCard } from '#core/ui/cards/app-card.tsx';
import { Icon } from '#core/ui/icons/icon.tsx';
import { wordingProvider } from '#features/reports/index.ts';
import { pulseProvider } from '../store/pulse.ts';
import { showPulseExplanation } from './explain.ts';

export function DayAllowance() {
  const pulse = useAtomValue(pulseProvider);
  const wording = useAtomValue(wordingProvider);
  const answer = pulse && spendingAnswer(pulse, wording);
  if (!answer) return null;
  return (
    <AppCard onPress={showPulseExplanation} padding="px-14 py-12">
      <span className="flex items-center gap-10 text-body font-semibold">
        <Icon className="shrink-0 text-primary" name="monitor_heart" size={18} />
        <span className="whole-words">{(answer.day ?? answer.month).text}</span>
        <Icon className="shrink-0 text-icon-muted" name="chevron_right" size={18} />
      </span>
    </AppCard>
  );
}
