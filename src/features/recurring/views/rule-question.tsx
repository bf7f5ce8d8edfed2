// At most one question about a payment that waits for its person: whether it was paid already, or is not paid any more.
import { useAtomValue, useSetAtom } from 'jotai';
import { useState } from 'react';
import { localizedDigits } from '#core/model/format.ts';
import type { RecurringTransaction } from '#core/model/records/recurring-transaction.ts';
import type { Transaction } from '#core/model/records/transaction.ts';
import { now } from '#core/platform/phone.ts';
import { hiddenQuestionsProvider } from '#core/state/hidden-questions.ts';
import { tr, useLanguage, useTexts } from '#core/state/language.ts';
import { collections } from '#core/storage/index.ts';
import { OptionQuestionCard } from '#core/ui/option-question-card.tsx';
import { tick } from '#core/ui/theme/motion.ts';
import { showSaveFailure } from '#core/ui/toast.tsx';
import { showUndoMessage } from '#core/ui/undo.tsx';
import { transactionsProvider, VarnuPickTransactionCard } from '#features/transactions/index.ts';
import {
  chooseRecurringQuestion,
  matchingTransactions,
  matchKey,
  stillPayingKey,
  unpaidOccurrenceCount,
} from '../logic/questions.ts';
import { linkOccurrence, setRuleActive } from '../store/changes.ts';

export function RuleQuestion({ rule }: { rule: RecurringTransaction }) {
  const transactions = useAtomValue(transactionsProvider) ?? [];
  const isHidden = useAtomValue(hiddenQuestionsProvider);
  const [moment] = useState(() => new Date(now()));
  const match = matchingTransactions(rule, transactions, moment).find((found) => !isHidden(matchKey(rule, found)));
  const question = chooseRecurringQuestion(rule, match !== undefined, isHidden, moment);
  if (question === 'stillPaying') return <StillPaying count={unpaidOccurrenceCount(rule, moment)} rule={rule} />;
  return match && question === 'match' ? <WasItThis rule={rule} transaction={match} /> : null;
}

function useHideQuestion() {
  const answer = useSetAtom(hiddenQuestionsProvider);
  return (question: string) => {
    void answer(question, 'forGood');
    showUndoMessage({
      text: tr('باشه، دیگر نمی‌پرسیم', "OK, we won't ask again", 'حسنًا، لن نسأل مجددًا'),
      icon: 'visibility_off',
      tone: 'neutral',
      onAction: () => void answer(question, 'no'),
    });
  };
}

const nameOf = ({ title, description }: RecurringTransaction) => title?.trim() || description?.trim() || '';

function WasItThis({ rule, transaction }: { rule: RecurringTransaction; transaction: Transaction }) {
  const t = useTexts();
  const hide = useHideQuestion();
  const [busy, setBusy] = useState(false);
  const name = nameOf(rule);
  const link = async () => {
    tick();
    setBusy(true);
    try {
      const undo = await linkOccurrence(rule, transaction);
      showUndoMessage({
        text: t(
          'وصل شد — تراکنشِ تازه‌ای ساخته نشد',
          'Linked — no new transaction was created',
          'تم الربط — لم تُنشأ معاملة جديدة',
        ),
        icon: 'link',
        tone: 'success',
        onAction: () => undo().catch(showSaveFailure),
      });
    } catch (error) {
      showSaveFailure(error);
    } finally {
      setBusy(false);
    }
  };
  return (
    <OptionQuestionCard
      body={t(
        'وارنو این تراکنشِ ثبت‌شده را پیدا کرد. اگر همین است فقط وصلش می‌کنیم — تراکنشِ تازه‌ای ساخته نمی‌شود.',
        "Varnu found this recorded transaction. If it's the one, we just link it — no new transaction is created.",
        'وجد وارنو هذه المعاملة المسجّلة. إن كانت هي فسنربطها فقط — دون إنشاء معاملة جديدة.',
      )}
      busy={busy}
      icon="link"
      id="recurring-q-match"
      onPrimary={() => void link()}
      onSecondary={() => hide(matchKey(rule, transaction))}
      primaryIcon="link"
      primaryLabel={t('بله، وصلش کن', 'Yes, link it', 'نعم، اربطها')}
      secondaryLabel={t('نه', 'No', 'لا')}
      title={t(
        `این تراکنش همان نوبتِ «${name}» بود؟`,
        `Was this transaction the “${name}” payment?`,
        `هل هذه المعاملة هي دفعة «${name}»؟`,
      )}
    >
      <VarnuPickTransactionCard transaction={transaction} />
    </OptionQuestionCard>
  );
}

function StillPaying({ rule, count }: { rule: RecurringTransaction; count: number }) {
  const t = useTexts();
  const digits = localizedDigits(String(count), useLanguage());
  const hide = useHideQuestion();
  const name = nameOf(rule);
  const pause = async () => {
    tick();
    try {
      await setRuleActive(rule, false);
    } catch (error) {
      showSaveFailure(error);
      return;
    }
    showUndoMessage({
      text: t('مکث شد', 'Paused', 'أُوقف مؤقتًا'),
      icon: 'pause_circle_outline',
      tone: 'neutral',
      onAction: () => collections['recurring-transaction'].save(rule).catch(showSaveFailure),
    });
  };
  return (
    <OptionQuestionCard
      body={t(
        `${digits} نوبت پرداخت‌نشده مانده. اگر دیگر نمی‌پردازی مکثش کن تا در حساب‌ها نیاید.`,
        `${digits} occurrences are unpaid. If you've stopped, pause it so it stops counting.`,
        `${digits} دفعات غير مدفوعة. إن توقفت، أوقفه مؤقتًا كي لا يُحتسب.`,
      )}
      danger
      icon="help_outline"
      id="recurring-q-still"
      onPrimary={() => void pause()}
      onSecondary={() => hide(stillPayingKey(rule))}
      primaryIcon="pause_circle_outline"
      primaryLabel={t('مکث', 'Pause', 'إيقاف مؤقت')}
      secondaryLabel={t('ادامه', 'Keep', 'متابعة')}
      title={t(`هنوز «${name}» را پرداخت می‌کنی؟`, `Are you still paying “${name}”?`, `هل ما زلت تدفع «${name}»؟`)}
    />
  );
}
