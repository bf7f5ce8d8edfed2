// Asks about a transaction that has come back again and again whether it is a recurring payment.
import { useAtomValue } from 'jotai';
import type { Transaction } from '#core/model/records/transaction.ts';
import { normalizePatternTitle } from '#core/model/search-text.ts';
import { useTexts } from '#core/state/language.ts';
import { AppCard } from '#core/ui/cards/app-card.tsx';
import { Icon } from '#core/ui/icons/icon.tsx';
import { openRecurringPatternReview, recurringCandidatesProvider } from '#features/recurring/index.ts';

/**
 * Shows nothing unless the transaction fits one of the recurring candidates. Pressing the card
 * opens the review with that one pattern alone, not with all candidates.
 */
export function RecurringQuestion({ transaction: { categoryId, description } }: { transaction: Transaction }) {
  const t = useTexts();
  // Only the description is normalized here; the candidate's title is compared as it stands.
  // Candidates must therefore carry titles in the same normalized form, or nothing would match.
  const title = normalizePatternTitle(description);
  // Category and title must both agree: the same title under another category is no match. The
  // first candidate that fits is taken.
  const pattern = useAtomValue(recurringCandidatesProvider).find(
    (candidate) => candidate.categoryId === categoryId && candidate.title === title,
  );
  if (!pattern) return null;
  return (
    <AppCard
      id="tx-recurring-question"
      onPress={() => void openRecurringPatternReview([pattern])}
      padding="flex items-center gap-8 px-12 py-10"
      raised={false}
      variant="primary"
    >
      <Icon className="text-primary" name="auto_awesome" size={18} />
      <span className="min-w-0 grow text-caption font-semibold">
        {t('این تراکنش تکرارشونده است؟', 'Is this transaction recurring?', 'هل هذه المعاملة متكررة؟')}
      </span>
      <Icon className="text-icon-muted" name="chevron_right" size={18} />
    </AppCard>
  );
}
