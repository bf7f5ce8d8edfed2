// Debits that look like the installment that is due: each is asked about where the bank's messages are shown.
import { useAtomValue } from 'jotai';
import { useState } from 'react';
import { formatJalaliDateLong } from '#core/model/jalali.ts';
import { Amount, useMoney } from '#core/money/index.ts';
import { pushRoute, type Slots } from '#core/navigation/index.ts';
import { useLanguage, useTexts } from '#core/state/language.ts';
import { OptionQuestionCard } from '#core/ui/cards/option-question-card.tsx';
import { bankAccountsByIdProvider } from '#features/accounts/index.ts';
import { type InstallmentMatch, installmentMatchesProvider } from '#features/bank-sms/index.ts';
import { declineMatch, recordMatch } from './answer-match.ts';

/**
 * Asks about each matched debit with a card of its own wherever bank messages are shown. Given an
 * accountId, it keeps the matches of that account; with undefined it shows them all, and with no
 * match it renders nothing. MatchCard hands the answers to recordMatch and declineMatch, and keeps
 * for itself only whether a recording is under way.
 */
export function InstallmentMessageCards({ accountId }: Slots['bankMessages']) {
  const matches = useAtomValue(installmentMatchesProvider);
  return matches
    .filter(({ message }) => accountId === undefined || message.accountId === accountId)
    .map((match) => <MatchCard key={match.key} match={match} />);
}

function MatchCard({ match }: { match: InstallmentMatch }) {
  const { planId, planTitle, number, count, dueDate, message } = match;
  const t = useTexts();
  const money = useMoney();
  const date = formatJalaliDateLong(dueDate, useLanguage());
  // The account may be unknown; the body is then the installment line alone, without a trailing
  // bullet.
  const account = useAtomValue(bankAccountsByIdProvider).get(message.accountId)?.name;
  // Held by each card separately, so recording one match leaves the other cards usable.
  const [busy, setBusy] = useState(false);
  // Needs no try block: recordMatch reports a failed payment itself and resolves, so the busy
  // state ends either way and the person can try again.
  const record = async () => {
    setBusy(true);
    await recordMatch(match);
    setBusy(false);
  };
  // The date is when the installment is due, not when the bank's message came.
  const line = t(
    `قسط ${number} از ${count} • سررسید ${date}`,
    `Installment ${number} of ${count} • due ${date}`,
    `القسط ${number} من ${count} • الاستحقاق ${date}`,
  );
  return (
    <OptionQuestionCard
      body={account ? `${line} • ${account}` : line}
      busy={busy}
      extraLabel={t('دیدنِ این وام', 'See this loan', 'عرض هذا القرض')}
      icon="credit_score"
      id={`aghsat-message-${match.key}`}
      onExtra={() => void pushRoute(`/app/aghsat/${planId}`)}
      onPrimary={() => void record()}
      onSecondary={() => declineMatch(match)}
      primaryIcon="check"
      primaryLabel={t('ثبت به‌عنوان قسط', 'Record as installment', 'تسجيل كقسط')}
      secondaryLabel={t('نه، قسط نیست', 'No, not an installment', 'لا، ليس قسطًا')}
      title={t(
        `قسطِ «${planTitle}» از حسابت کسر شد؟`,
        `Was the “${planTitle}” installment debited from your account?`,
        `هل خُصم قسط «${planTitle}» من حسابك؟`,
      )}
    >
      <Amount className="text-body font-bold" text={money.ofRials(message.amount)} />
    </OptionQuestionCard>
  );
}
