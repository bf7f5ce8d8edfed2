// Leads to the tidy-up as long as transactions lie in no telling category.
import { useAtomValue } from 'jotai';
import { useTexts } from '#core/state/language.ts';
import { AppCard } from '#core/ui/cards/app-card.tsx';
import { Icon } from '#core/ui/icons/icon.tsx';
import { miscTransactionCountProvider } from '../../store/tidy.ts';
import { openGuidedTidyUp } from './open-guided-tidy.ts';

/**
 * Starts the flow through openGuidedTidyUp, which imports the guided pages on demand, so showing
 * the banner doesn't load them. The returned number of sorted transactions is ignored.
 */
export function TidyBanner() {
  const t = useTexts();
  const count = useAtomValue(miscTransactionCountProvider);
  // Stands after both hooks because React needs them called in the same order on every render;
  // returning before them would break that once the count changes to or from 0.
  if (count === 0) return null;
  return (
    <AppCard
      id="tidy-guided-hint"
      onPress={() => void openGuidedTidyUp()}
      padding="capped-growth flex flex-wrap items-center gap-10 px-14 py-12"
      raised={false}
      variant="warning"
    >
      <Icon className="text-warning" name="auto_fix_high" size={20} />
      <span className="whole-words text-caption font-semibold">
        {t(
          `${count} تراکنشِ متفرقه در یک سال گذشته؛ مرتبشان کن`,
          `${count} transactions of the last year have no clear category: tidy them up`,
          `${count} معاملة في السنة الماضية بلا فئة واضحة؛ رتّبها`,
        )}
      </span>
      <Icon className="text-icon-muted" name="chevron_right" size={20} />
    </AppCard>
  );
}
