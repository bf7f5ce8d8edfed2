// For other pages: what lies in no telling category, and the way to sort it. Nothing while all is filed.
import { useAtomValue } from 'jotai';
import { tidyFindingsProvider } from '../../store/tidy.ts';
import { showGuidedTidyUp } from './guided-tidy.tsx';
import { UncategorisedQueueCard } from './uncategorised-queue-card.tsx';

export function TidyEntryCard() {
  const { queue } = useAtomValue(tidyFindingsProvider) ?? { queue: [] };
  return queue.length > 0 && <UncategorisedQueueCard onStart={() => void showGuidedTidyUp()} queue={queue} />;
}
