// At most one question about an open cheque.
import { useAtomValue } from 'jotai';
import { stopAsking } from '#core/live/due-answers.ts';
import { awaitedCashing, chequeName } from '#core/model/cheques.ts';
import { matchingTransactions } from '#core/model/payment-matches.ts';
import type { Chek } from '#core/model/records/chek.ts';
import type { Transaction } from '#core/model/records/transaction.ts';
import { words } from '#core/model/words.ts';
import { hiddenQuestionsProvider } from '#core/state/hidden-questions.ts';
import { useTexts } from '#core/state/language.ts';
import { todayProvider } from '#core/state/today.ts';
import { AppButton } from '#core/ui/buttons/app-button.tsx';
import { OptionQuestionCard } from '#core/ui/cards/option-question-card.tsx';
import { showSaveFailure } from '#core/ui/messages/toast.tsx';
import { pickAccount } from '#features/accounts/index.ts';
import { categoriesByIdProvider } from '#features/categories/index.ts';
import { LinkQuestion, OverdueQuestion, unclaimedTransactionsProvider } from '#features/transactions/index.ts';
import { accountKey, chooseChequeQuestion, matchKey } from '../logic/questions.ts';
import { changeCheque, linkCheque } from '../store/changes.ts';
import { markBounced, putOffCheque } from './cheque-actions.ts';
import { openCashing, settleOverdueCheque } from './open-cheque.tsx';

/**
 * Works out which question, if any, an open cheque deserves and draws its card. Transactions that
 * may be the awaited cashing are searched first, because whether one was found is part of what
 * `chooseChequeQuestion` decides by. The chosen card then links the transaction, changes the
 * cheque, opens a further step or asks for no more such questions.
 */
export function ChequeQuestion({ cheque }: { cheque: Chek }) {
  // With no list there yet, the cheque is treated as having no candidates, so the other questions
  // can still be chosen.
  const transactions = useAtomValue(unclaimedTransactionsProvider) ?? [];
  const categories = useAtomValue(categoriesByIdProvider);
  const isHidden = useAtomValue(hiddenQuestionsProvider);
  const today = useAtomValue(todayProvider);
  const awaited = awaitedCashing(cheque);
  // A cheque with no awaited cashing skips the search and simply has no match.
  const matches = awaited ? matchingTransactions(awaited, transactions, today, categories) : [];
  // Questions are hidden per pair of cheque and transaction, not per cheque. If the first of two
  // matches has been hidden, the second is offered instead of nothing.
  const match = matches.find((found) => !isHidden(matchKey(cheque, found)));
  // Gets only the fact that a match exists, not the match itself. The cards below receive the
  // transaction directly.
  const question = chooseChequeQuestion(cheque, match !== undefined, isHidden, today);
  if (question === 'overdue') return <WhatBecameOfIt cheque={cheque} match={match} />;
  // The `!` rests on 'cleared' being chosen only when a match was reported. Keep that rule in
  // `chooseChequeQuestion`, or the card gets an undefined transaction.
  if (question === 'cleared') return <WasItThis cheque={cheque} transaction={match!} />;
  return question === 'account' ? <WhichAccount cheque={cheque} /> : null;
}

/**
 * The match is optional here, since a cheque can be overdue with no transaction that fits. Each
 * answer takes its own path: linking the match, marking the cheque bounced, putting it off, or
 * opening the cashing step. The small link below starts the guided way through
 * `settleOverdueCheque` instead.
 */
function WhatBecameOfIt({ cheque, match }: { cheque: Chek; match: Transaction | undefined }) {
  const t = useTexts();
  const name = chequeName(cheque);
  return (
    <OverdueQuestion
      due={cheque.tarikhSarRasid}
      extraLabel={t('برگشت خورد', 'Bounced', 'ارتدّ')}
      id="chek-q-overdue"
      link={(transaction) => linkCheque(cheque, transaction)}
      match={match}
      onExtra={() => void markBounced(cheque)}
      onNotYet={() => void putOffCheque(cheque)}
      onPaid={() => void openCashing(cheque)}
      paidLabel={t('پاس شد', 'Cleared', 'صُرف')}
      title={t(
        `سررسیدِ چکِ ${name} گذشته — پاس شد؟`,
        `Cheque ${name} is past due — did it clear?`,
        `مضى استحقاق شيك ${name} — هل صُرف؟`,
      )}
    >
      <div>
        <AppButton
          id="chek-q-overdue-guided"
          label={t('قدم‌به‌قدم', 'Step by step', 'خطوة بخطوة')}
          onPress={() => void settleOverdueCheque(cheque)}
          size="xs"
          variant="link"
        />
      </div>
    </OverdueQuestion>
  );
}

/**
 * Saying yes links this transaction to the cheque. The other answer uses the same `matchKey` that
 * `ChequeQuestion` filters its matches with, so it concerns this pair and leaves other candidates
 * open.
 */
function WasItThis({ cheque, transaction }: { cheque: Chek; transaction: Transaction }) {
  const t = useTexts();
  const name = chequeName(cheque);
  return (
    <LinkQuestion
      id="chek-q-cleared"
      link={() => linkCheque(cheque, transaction)}
      onSecondary={() => stopAsking(matchKey(cheque, transaction))}
      title={t(`چکِ ${name} پاس شد؟`, `Did cheque ${name} clear?`, `هل صُرف شيك ${name}؟`)}
      transaction={transaction}
    />
  );
}

/**
 * Asks for the account so that it can be stored on the cheque. Turning it down uses a key made
 * from the cheque alone, as no transaction is involved.
 */
function WhichAccount({ cheque }: { cheque: Chek }) {
  const t = useTexts();
  // Runs from a press that ignores the returned promise, so a failed save has to be dealt with in
  // here.
  const choose = async () => {
    const title = t('انتخابِ حساب', 'Choose account', 'اختر الحساب');
    // Nothing is written until the picker has answered. An empty answer ends the matter and leaves
    // the cheque and the question as they were.
    const hesabBankiId = await pickAccount({ title });
    // Sends just the one changed field. The catch covers the save alone and tells the user it
    // failed; without it the rejection would go unhandled.
    if (hesabBankiId) await changeCheque(cheque, { hesabBankiId }).catch(showSaveFailure);
  };
  return (
    <OptionQuestionCard
      body={t(
        'یک‌بار بگو تا وقتی پاس شد، تراکنشش را خودمان پیدا کنیم.',
        'Tell us once so we can spot its transaction when it clears.',
        'أخبرنا مرة لنعرف معاملته عند صرفه.',
      )}
      icon="account_balance_wallet"
      id="chek-q-account"
      onPrimary={() => void choose()}
      onSecondary={() => stopAsking(accountKey(cheque))}
      primaryIcon="account_balance"
      primaryLabel={t('انتخابِ حساب', 'Choose account', 'اختر الحساب')}
      secondaryLabel={t(...words.noThanks)}
      title={t('این چک از کدام حساب است؟', 'Which account is this cheque from?', 'من أي حساب هذا الشيك؟')}
    />
  );
}
