// At most one question about an open plan.
import { useAtomValue } from 'jotai';
import { useState } from 'react';
import { permissionSetProvider } from '#core/auth/index.ts';
import { askInAWeek, stopAsking } from '#core/live/due-answers.ts';
import { isSettled } from '#core/model/installments/plan.ts';
import { matchingTransactions } from '#core/model/payment-matches.ts';
import type { Transaction } from '#core/model/records/transaction.ts';
import { words } from '#core/model/words.ts';
import { hiddenQuestionsProvider } from '#core/state/hidden-questions.ts';
import { useTexts } from '#core/state/language.ts';
import { todayProvider } from '#core/state/today.ts';
import { OptionQuestionCard } from '#core/ui/cards/option-question-card.tsx';
import { StatusChip } from '#core/ui/cards/status-chip.tsx';
import { SegmentedFilter } from '#core/ui/fields/segmented-filter.tsx';
import { showSaveFailure } from '#core/ui/messages/toast.tsx';
import { useSaving } from '#core/ui/messages/use-saving.ts';
import { pickAccount } from '#features/accounts/index.ts';
import { installmentMatchesProvider } from '#features/bank-sms/index.ts';
import { categoriesByIdProvider } from '#features/categories/index.ts';
import { LinkQuestion, OverdueQuestion, unclaimedTransactionsProvider } from '#features/transactions/index.ts';
import type { Party } from '../../logic/plan-form.ts';
import type { PlanView } from '../../logic/plan-view.ts';
import { awaitedPayment, choosePlanQuestion, matchKey, missingKey, sinceLastPayment } from '../../logic/questions.ts';
import { guessCounterparty } from '../../logic/setup.ts';
import { monthlyTermsText, parties, suggestedText } from '../../logic/texts.ts';
import { changePlan, linkPayment } from '../../store/changes.ts';
import { openPaymentSheet } from '../open.tsx';
import { celebratePayment } from '../payments/celebrate-payment.ts';
import type { PlanTabProps } from './plan-screen.tsx';
import { showTermsSheet } from './terms-sheet.tsx';

/**
 * Answers can record a payment or change the plan, so both permissions are required. The check
 * sits in a component of its own because hooks can't be called conditionally: without permission
 * Question isn't mounted and doesn't subscribe to transactions, matches or hidden questions.
 */
export function PlanQuestion({ view, mayPay }: PlanTabProps) {
  const mayEdit = useAtomValue(permissionSetProvider).allows('aghsat_update');
  return mayPay && mayEdit ? <Question view={view} /> : null;
}

interface QuestionProps {
  view: PlanView;
}

/**
 * Gathers the facts, lets choosePlanQuestion pick a single case, and renders the card for it. An
 * answer changes the stored plan or the hidden questions, which these providers read, rather than
 * any state kept here.
 */
function Question({ view }: QuestionProps) {
  // While the provider has no value the list is empty, so nothing matches yet, but questions that
  // need no transaction can still be chosen.
  const transactions = useAtomValue(unclaimedTransactionsProvider) ?? [];
  const categories = useAtomValue(categoriesByIdProvider);
  const isHidden = useAtomValue(hiddenQuestionsProvider);
  const today = useAtomValue(todayProvider);
  const awaited = awaitedPayment(view);
  // Without an awaited payment there is nothing to compare with, and the matching is skipped.
  const matches = awaited ? matchingTransactions(awaited, sinceLastPayment(view, transactions), today, categories) : [];
  // The message of the payment itself waits on this page.
  const isTold = useAtomValue(installmentMatchesProvider).some(({ planId }) => planId === view.plan.id);
  // When a bank message for this plan is already waiting, no match is offered, so the same payment
  // isn't asked about twice. Otherwise the first match not refused before is taken. Refusals are
  // keyed by plan and transaction together: if the first of two matches was refused, the second
  // one comes up.
  const match = isTold ? undefined : matches.find((found) => !isHidden(matchKey(view.plan, found)));
  // Only the existence of a match is passed in, not the transaction. The assertion in the
  // retroMatch case relies on that answer being given only when the flag is true.
  switch (choosePlanQuestion(view, match !== undefined, isHidden, today)) {
    case 'overdue':
      return <WasItPaid match={match} view={view} />;
    case 'retroMatch':
      return <WasItThis transaction={match!} view={view} />;
    case 'taraf':
      return <WhoseIsIt view={view} />;
    case 'terms':
      return <WhatTerms view={view} />;
    case 'account':
      return <WhichAccount view={view} />;
    default:
      return null;
  }
}

/**
 * Shared by the overdue and the retro question. It looks at the plan as it stands after linking,
 * so the celebration comes only when this payment settles it. The returned undo lets the card
 * offer to reverse the link. A failure isn't caught here and rejects to the card that called it.
 */
async function link({ plan }: PlanView, transaction: Transaction) {
  const paid = await linkPayment(plan, transaction);
  if (isSettled(paid.after)) celebratePayment(paid);
  return paid.undo;
}

/**
 * Works with or without a match. The extra answer, that another transaction paid it, gets a label
 * only when there is a match to contradict; it opens the same payment sheet as the plain "paid"
 * answer.
 */
function WasItPaid({ view, match }: QuestionProps & { match: Transaction | undefined }) {
  const { plan, next } = view;
  const t = useTexts();
  // Both assertions rest on the overdue case being chosen only for a plan whose next installment
  // has a date. The date also goes into the "not yet" answer, tying that delay to this installment
  // and not to the whole plan.
  const due = next!.dueDate!;
  const pay = () => void openPaymentSheet(plan);
  return (
    <OverdueQuestion
      due={due}
      extraLabel={
        match && t('پرداخت شد، ولی با تراکنشِ دیگری', 'Paid, but with another transaction', 'دُفع، لكن بمعاملة أخرى')
      }
      id="aghsat-q-overdue"
      link={(transaction) => link(view, transaction)}
      match={match}
      onExtra={pay}
      onNotYet={() => void askInAWeek({ kind: 'aghsat', id: plan.id, due: due.toISOString() })}
      onPaid={pay}
      title={t(
        `سررسیدِ قسطِ ${plan.title} گذشته — پرداخت شد؟`,
        `The ${plan.title} installment is overdue — was it paid?`,
        `فات موعد قسط ${plan.title} — هل دُفع؟`,
      )}
    />
  );
}

/**
 * Asks about one particular transaction. Refusing stores the same matchKey that Question tests
 * when it looks for a match, so the two must be built alike, or the refused transaction would come
 * back.
 */
function WasItThis({ view, transaction }: QuestionProps & { transaction: Transaction }) {
  const { plan } = view;
  const t = useTexts();
  return (
    <LinkQuestion
      id="aghsat-q-retro"
      link={() => link(view, transaction)}
      onSecondary={() => stopAsking(matchKey(plan, transaction))}
      title={t(
        `این برداشت قسطِ ${plan.title} بود؟`,
        `Was this debit the ${plan.title} installment?`,
        `هل كان هذا الخصم قسط ${plan.title}؟`,
      )}
      transaction={transaction}
    />
  );
}

/**
 * The guess is preselected but not stored until the user saves. Declining stops only this question
 * for this plan, through its own missingKey.
 */
function WhoseIsIt({ view: { plan } }: QuestionProps) {
  const t = useTexts();
  const guess = guessCounterparty(plan) ?? null;
  // Holds only what the user tapped. Keeping the guess out of this state lets the "suggested" chip
  // vanish at the first tap, even when the tapped option equals the guess.
  const [picked, setPicked] = useState<Party | null>(null);
  const { busy, save } = useSaving();
  // The user's pick wins over the guess. With neither, the value is null and the card gets no
  // primary action, so an empty answer can't be saved.
  const chosen = picked ?? guess;
  // Saves the guess as well as an explicit pick. The write runs through useSaving, whose busy flag
  // is handed to the card.
  const keep = () =>
    void save(
      () => changePlan(plan, { tarafNoe: chosen }),
      () => {},
    );
  return (
    <OptionQuestionCard
      body={t(
        'بانک، یک شخص یا فروشگاه؟ با این جواب، فشار و انعطافِ این قسط درست حساب می‌شود.',
        'A bank, a person or a store? This tells Varnu how pressing and flexible this installment is.',
        'بنك أم شخص أم متجر؟ بهذا الجواب نحسب ضغط هذا القسط ومرونته.',
      )}
      busy={busy}
      icon="help_outline"
      id="aghsat-q-taraf"
      onPrimary={chosen ? keep : undefined}
      onSecondary={() => stopAsking(missingKey('taraf', plan))}
      primaryIcon="check"
      primaryLabel={t(...words.save)}
      secondaryLabel={t(...words.noThanks)}
      title={t(`${plan.title} از کجاست؟`, `Who is ${plan.title} owed to?`, `لمن قسط ${plan.title}؟`)}
    >
      <SegmentedFilter onChanged={setPicked} segments={parties(t)} selectedKey={chosen} />
      {!picked && guess && (
        <div>
          <StatusChip label={suggestedText(t)} variant="primary" />
        </div>
      )}
    </OptionQuestionCard>
  );
}

/**
 * The body claims that values are suggested from the user's own payments, which can be true only
 * if there are some. Without payments it shows the general text instead. The answer itself is
 * given in the terms sheet, not on this card.
 */
function WhatTerms({ view: { plan, payments } }: QuestionProps) {
  const t = useTexts();
  return (
    <OptionQuestionCard
      body={
        payments.length === 0
          ? monthlyTermsText(t)
          : t(
              'مبلغِ هر ماه، روزِ سررسید و اصلِ بدهی — از پرداخت‌های خودت پیشنهاد داده‌ایم.',
              'Monthly amount, due day and principal — suggested from your own payments.',
              'المبلغ الشهري ويوم الاستحقاق وأصل الدين — اقترحناها من دفعاتك.',
            )
      }
      icon="calendar_month"
      id="aghsat-q-terms"
      onPrimary={() => void showTermsSheet(plan)}
      onSecondary={() => stopAsking(missingKey('terms', plan))}
      primaryIcon="edit"
      primaryLabel={t('تکمیل', 'Complete', 'إكمال')}
      secondaryLabel={t(...words.noThanks)}
      title={t(
        `قسطِ ماهانه‌ی ${plan.title} چقدر است؟`,
        `What’s the monthly installment for ${plan.title}?`,
        `كم القسط الشهري لـ ${plan.title}؟`,
      )}
    />
  );
}

/**
 * The answer is one field of the plan, chosen in the account picker. Declining hides the question
 * under a key of its own, so the other questions about this plan remain possible.
 */
function WhichAccount({ view: { plan } }: QuestionProps) {
  const t = useTexts();
  // Leaving the picker without a choice changes nothing, and the question isn't marked as answered
  // or refused.
  const choose = async () => {
    const hesabBankiId = await pickAccount({ title: t('انتخابِ حساب', 'Choose account', 'اختر الحساب') });
    // The catch is attached to the save itself, because choose is started with void and nobody
    // else would receive the rejection.
    if (hesabBankiId) await changePlan(plan, { hesabBankiId }).catch(showSaveFailure);
  };
  return (
    <OptionQuestionCard
      body={t(
        'یک بار بگو تا برداشت‌های همین حساب را با قسط تطبیق دهیم.',
        'Tell us once so we can match that account’s debits to the installment.',
        'أخبرنا مرة واحدة لنطابق سحوبات هذا الحساب مع القسط.',
      )}
      icon="account_balance_wallet"
      id="aghsat-q-account"
      onPrimary={() => void choose()}
      onSecondary={() => stopAsking(missingKey('account', plan))}
      primaryIcon="account_balance"
      primaryLabel={t('انتخابِ حساب', 'Choose account', 'اختر الحساب')}
      secondaryLabel={t(...words.noThanks)}
      title={t(
        `قسطِ ${plan.title} از کدام حساب کم می‌شود؟`,
        `Which account pays the ${plan.title} installment?`,
        `من أي حساب يُخصم قسط ${plan.title}؟`,
      )}
    />
  );
}
