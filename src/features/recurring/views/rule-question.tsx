// At most one question about a payment that waits for its person: whether it was paid already, or is not paid any more.
import { useAtomValue } from 'jotai';
import { useState } from 'react';
import { stopAsking } from '#core/live/due-answers.ts';
import { matchingTransactions } from '#core/model/payment-matches.ts';
import type { RecurringTransaction } from '#core/model/records/recurring-transaction.ts';
import type { Transaction } from '#core/model/records/transaction.ts';
import { now } from '#core/platform/phone.ts';
import { hiddenQuestionsProvider } from '#core/state/hidden-questions.ts';
import { useTexts } from '#core/state/language.ts';
import { OptionQuestionCard } from '#core/ui/cards/option-question-card.tsx';
import { showSaveFailure } from '#core/ui/messages/toast.tsx';
import { showUndoMessage } from '#core/ui/messages/undo.tsx';
import { tick } from '#core/ui/theme/motion.ts';
import { categoriesByIdProvider } from '#features/categories/index.ts';
import { LinkQuestion, unclaimedTransactionsProvider } from '#features/transactions/index.ts';
import {
  awaitedPayment,
  chooseRecurringQuestion,
  matchKey,
  stillPayingKey,
  unpaidOccurrenceCount,
} from '../logic/questions.ts';
import { linkOccurrence, setRuleActive } from '../store/changes.ts';

/**
 * Turns the rule into an awaited payment, looks for transactions that fit it, and lets
 * chooseRecurringQuestion pick what is asked. The answer is a single card or nothing, so the two
 * questions do not stand side by side.
 */
export function RuleQuestion({ rule }: { rule: RecurringTransaction }) {
  // Until the provider has a value the list counts as empty, so no match is found and the match
  // question stays away.
  const transactions = useAtomValue(unclaimedTransactionsProvider) ?? [];
  const categories = useAtomValue(categoriesByIdProvider);
  const isHidden = useAtomValue(hiddenQuestionsProvider);
  // Taken once when the component mounts. Later renders reuse this moment, so the awaited payment,
  // the choice of question and the unpaid count are judged by the same time.
  const [moment] = useState(() => new Date(now()));
  const awaited = awaitedPayment(rule, moment);
  const matches = awaited ? matchingTransactions(awaited, transactions, moment, categories) : [];
  // Waving away one transaction does not end the search: if the first of three matches is hidden,
  // the second is offered.
  const match = matches.find((found) => !isHidden(matchKey(rule, found)));
  const question = chooseRecurringQuestion(rule, match !== undefined, isHidden, moment);
  if (question === 'stillPaying') return <StillPaying count={unpaidOccurrenceCount(rule, moment)} rule={rule} />;
  // The check of match narrows its type for WasItThis, which needs a real transaction.
  return match && question === 'match' ? <WasItThis rule={rule} transaction={match} /> : null;
}

/**
 * A title of blanks counts as missing, so the description takes its place. With neither, the name
 * is an empty string.
 */
const nameOf = ({ title, description }: RecurringTransaction) => title?.trim() || description?.trim() || '';

/**
 * A yes links this transaction to the rule. The second answer silences the pair of rule and
 * transaction, so RuleQuestion can move on to another match.
 */
function WasItThis({ rule, transaction }: { rule: RecurringTransaction; transaction: Transaction }) {
  const t = useTexts();
  const name = nameOf(rule);
  return (
    <LinkQuestion
      id="recurring-q-match"
      link={() => linkOccurrence(rule, transaction)}
      onSecondary={() => stopAsking(matchKey(rule, transaction))}
      title={t(
        `این تراکنش همان نوبتِ «${name}» بود؟`,
        `Was this transaction the “${name}” payment?`,
        `هل هذه المعاملة هي دفعة «${name}»؟`,
      )}
      transaction={transaction}
    />
  );
}

function StillPaying({ rule, count }: { rule: RecurringTransaction; count: number }) {
  const t = useTexts();
  const name = nameOf(rule);
  // Saves the rule as inactive first and offers the undo after that, so a failed save shows its
  // error and no "Paused" message.
  const pause = async () => {
    tick();
    try {
      const undo = await setRuleActive(rule, false);
      showUndoMessage({
        text: t('مکث شد', 'Paused', 'أُوقف مؤقتًا'),
        icon: 'pause_circle_outline',
        tone: 'neutral',
        // This runs when the person taps undo, long after the try block has been left, so the undo
        // needs its own catch.
        onAction: () => undo().catch(showSaveFailure),
      });
    } catch (error) {
      showSaveFailure(error);
    }
  };
  return (
    <OptionQuestionCard
      body={t(
        `${count} نوبت پرداخت‌نشده مانده. اگر دیگر نمی‌پردازی مکثش کن تا در حساب‌ها نیاید.`,
        `${count} occurrences are unpaid. If you’ve stopped, pause it so it stops counting.`,
        `${count} دفعات غير مدفوعة. إن توقفت، أوقفه مؤقتًا كي لا يُحتسب.`,
      )}
      danger
      icon="help_outline"
      id="recurring-q-still"
      onPrimary={() => void pause()}
      onSecondary={() => stopAsking(stillPayingKey(rule))}
      primaryIcon="pause_circle_outline"
      primaryLabel={t('مکث', 'Pause', 'إيقاف مؤقت')}
      secondaryLabel={t('ادامه', 'Keep', 'متابعة')}
      title={t(`هنوز «${name}» را پرداخت می‌کنی؟`, `Are you still paying “${name}”?`, `هل ما زلت تدفع «${name}»؟`)}
    />
  );
}
