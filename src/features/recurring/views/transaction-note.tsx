// What the form of a recorded transaction says about recurring payments: which one it came from, or whether it is one.
import { useAtomValue } from 'jotai';
import type { Transaction } from '#core/model/records/transaction.ts';
import { normalizePatternTitle } from '#core/model/search-text.ts';
import { useTexts } from '#core/state/language.ts';
import { AppCard } from '#core/ui/cards/app-card.tsx';
import { RecordNote } from '#core/ui/cards/record-note.tsx';
import { Icon } from '#core/ui/icons/icon.tsx';
import { recurringCandidatesProvider, recurringRulesProvider } from '../store/rules.ts';
import { openRecurringPatternReview } from './open-pattern-review.ts';

/**
 * The stored link decides: a transaction with a rule id names that rule, and one without it may
 * get the question whether it recurs. An empty id counts as no link.
 */
export const TransactionNote = ({ transaction }: { transaction: Transaction }) =>
  transaction.recurringTransactionId ? (
    <RuleBanner ruleId={transaction.recurringTransactionId} />
  ) : (
    <PatternQuestion transaction={transaction} />
  );

/**
 * Looks the rule up by its id in the current list, so a renamed rule shows its new title here.
 */
function RuleBanner({ ruleId }: { ruleId: string }) {
  const t = useTexts();
  const rule = useAtomValue(recurringRulesProvider).find(({ id }) => id === ruleId);
  // Two different gaps are covered: a rule that is found but has no title gets the general name,
  // while an id that matches no rule in the list is shown as deleted.
  const name = rule
    ? rule.title || t('تراکنشِ تکرارشونده', 'Recurring transaction', 'معاملة متكررة')
    : t('قاعده‌ی حذف‌شده', 'Deleted rule', 'قاعدة محذوفة');
  return (
    <RecordNote icon="autorenew">
      {t('از قانونِ تکرارشونده: ', 'From recurring rule: ', 'من قاعدة متكررة: ')}
      {name}
    </RecordNote>
  );
}

/** Asks about a transaction that has come back again and again. */
function PatternQuestion({ transaction: { categoryId, description } }: { transaction: Transaction }) {
  const t = useTexts();
  // The candidate's title is compared exactly, so the description has to pass through the same
  // kind of normalizing first; the raw text could miss its own pattern.
  const title = normalizePatternTitle(description);
  // Both category and title must agree. The same title under another category is a different
  // pattern and brings up no question.
  const pattern = useAtomValue(recurringCandidatesProvider).find(
    (candidate) => candidate.categoryId === categoryId && candidate.title === title,
  );
  // Without a matching pattern the form shows nothing in this place.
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
      <span className="whole-words text-caption font-semibold">
        {t('این تراکنش تکرارشونده است؟', 'Is this transaction recurring?', 'هل هذه المعاملة متكررة؟')}
      </span>
      <Icon className="text-icon-muted" name="chevron_right" size={18} />
    </AppCard>
  );
}
