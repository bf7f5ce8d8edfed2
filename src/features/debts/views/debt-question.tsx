// At most one question about an open debt.
import { useAtomValue } from 'jotai';
import { askInAWeek, stopAsking } from '#core/live/due-answers.ts';
import { isDebtOwed } from '#core/model/debts.ts';
import { matchingTransactions } from '#core/model/payment-matches.ts';
import type { Talab } from '#core/model/records/talab.ts';
import type { Transaction } from '#core/model/records/transaction.ts';
import { words } from '#core/model/words.ts';
import { hiddenQuestionsProvider } from '#core/state/hidden-questions.ts';
import { useTexts } from '#core/state/language.ts';
import { todayProvider } from '#core/state/today.ts';
import { OptionQuestionCard } from '#core/ui/cards/option-question-card.tsx';
import { showJalaliDatePicker } from '#core/ui/fields/jalali-date-picker.tsx';
import { showSaveFailure } from '#core/ui/messages/toast.tsx';
import { categoriesByIdProvider } from '#features/categories/index.ts';
import { LinkQuestion, OverdueQuestion, unclaimedTransactionsProvider } from '#features/transactions/index.ts';
import { awaitedRepayment, chooseDebtQuestion, dueDateKey, matchKey } from '../logic/questions.ts';
import { linkRepayment, setDebtDueDate } from '../store/changes.ts';
import { debtorNameProvider, debtProgressProvider } from '../store/debts.ts';
import { openDebtPayment } from './open-debt.tsx';

/**
 * Asks about a debt by first working out which repayment is awaited, then looking for a
 * transaction that could be it, and last letting chooseDebtQuestion settle on one question or
 * none. The answers are written by the three components below: they link a transaction, open the
 * payment form, set a due date, or put the question off. Questions put aside are filtered by key,
 * so the keys used when declining have to be the ones asked about here.
 */
export function DebtQuestion({ debt }: { debt: Talab }) {
  // Transactions that are still undefined count as none, so no match is offered until they are
  // there.
  const transactions = useAtomValue(unclaimedTransactionsProvider) ?? [];
  const categories = useAtomValue(categoriesByIdProvider);
  const isHidden = useAtomValue(hiddenQuestionsProvider);
  const today = useAtomValue(todayProvider);
  const progress = useAtomValue(debtProgressProvider)(debt);
  const name = useAtomValue(debtorNameProvider)(debt);
  // Without an awaited repayment the search is skipped and the list of matches stays empty.
  const awaited = awaitedRepayment(debt, progress, today);
  const matches = awaited ? matchingTransactions(awaited, transactions, today, categories) : [];
  // Takes the first match that has not been turned down. The key is made from the debt and the
  // transaction together, so with matches A and B and A declined, B is offered next.
  const match = matches.find((found) => !isHidden(matchKey(debt, found)));
  // The match goes in only as a yes or no; which transaction it is stays here and is passed on to
  // the question.
  const question = chooseDebtQuestion(debt, progress, match !== undefined, isHidden, today);
  if (question === 'overdue') return <WasItPaid debt={debt} match={match} name={name} />;
  // The assertion rests on chooseDebtQuestion answering 'match' only when its third argument was
  // true. If that changes, WasItThis would get undefined.
  if (question === 'match') return <WasItThis debt={debt} name={name} transaction={match!} />;
  return question === 'dueDate' ? <WhenWillItBe debt={debt} name={name} /> : null;
}

interface QuestionProps {
  debt: Talab;
  name: string;
}

/**
 * Overdue debts have three ways out: linkRepayment with the transaction that the card hands back,
 * the payment form for a payment not found among the transactions, or being asked again in a week.
 * The match may be undefined here, unlike in WasItThis.
 */
function WasItPaid({ debt, name, match }: QuestionProps & { match: Transaction | undefined }) {
  const t = useTexts();
  // The assertion holds only while this question is chosen for debts that have a due date. The
  // date is also passed to askInAWeek, together with the id of the debt.
  const due = debt.sarResid!;
  return (
    <OverdueQuestion
      due={due}
      id="talab-q-overdue"
      link={(transaction) => linkRepayment(debt, transaction)}
      match={match}
      onNotYet={() => void askInAWeek({ kind: 'talab', id: debt.id, due })}
      onPaid={() => void openDebtPayment(debt)}
      title={
        isDebtOwed(debt)
          ? t(
              `سررسیدِ بدهی به ${name} گذشته — پرداخت شد؟`,
              `Your debt to ${name} is overdue — was it paid?`,
              `مضى استحقاق دينك لـ ${name} — هل دُفع؟`,
            )
          : t(
              `سررسیدِ طلب از ${name} گذشته — وصول شد؟`,
              `What ${name} owes you is overdue — did you receive it?`,
              `مضى استحقاق ما لك عند ${name} — هل استلمته؟`,
            )
      }
    />
  );
}

/**
 * The transaction is settled before this is drawn, so link takes no argument. Declining stores the
 * same matchKey that DebtQuestion filters by, which puts aside this one pairing and not the other
 * matches of the debt.
 */
function WasItThis({ debt, name, transaction }: QuestionProps & { transaction: Transaction }) {
  const t = useTexts();
  return (
    <LinkQuestion
      id="talab-q-match"
      link={() => linkRepayment(debt, transaction)}
      onSecondary={() => stopAsking(matchKey(debt, transaction))}
      title={
        isDebtOwed(debt)
          ? t(`این همون بدهی به ${name} بود؟`, `Was this your payment to ${name}?`, `هل كانت هذه دفعتك لـ ${name}؟`)
          : t(
              `این همون طلب از ${name} بود؟`,
              `Was this the money ${name} owed you?`,
              `هل كان هذا المال الذي لك عند ${name}؟`,
            )
      }
      transaction={transaction}
    />
  );
}

/**
 * Writes the chosen date straight to the debt, with no form in between. Declining is kept under
 * dueDateKey, which is made from the debt alone.
 */
function WhenWillItBe({ debt, name }: QuestionProps) {
  const t = useTexts();
  const pick = async () => {
    const date = await showJalaliDatePicker();
    // Closing the picker without a date leaves the debt as it is. The failure of a save is caught
    // at this point because pick is started with void, so no caller would handle the rejection.
    if (date) await setDebtDueDate(debt, date).catch(showSaveFailure);
  };
  return (
    <OptionQuestionCard
      body={t(
        'با یک تاریخ، هم یادآوری می‌کنیم و هم پرداختش را خودمان می‌شناسیم.',
        'With a date we’ll remind you and recognise the payment ourselves.',
        'بتاريخٍ محدد نذكّرك ونتعرّف على الدفع بأنفسنا.',
      )}
      icon="calendar_today"
      id="talab-q-due"
      onPrimary={() => void pick()}
      onSecondary={() => stopAsking(dueDateKey(debt))}
      primaryIcon="calendar_today"
      primaryLabel={t('انتخاب تاریخ', 'Pick a date', 'اختر تاريخًا')}
      secondaryLabel={t(...words.noThanks)}
      title={
        isDebtOwed(debt)
          ? t(`کِی به ${name} پس می‌دهی؟`, `When will you pay ${name} back?`, `متى ستسدّد لـ ${name}؟`)
          : t(`${name} کِی پس می‌دهد؟`, `When will ${name} pay you back?`, `متى سيسدّد لك ${name}؟`)
      }
    />
  );
}
