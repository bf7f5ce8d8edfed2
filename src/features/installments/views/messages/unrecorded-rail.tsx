// On the installments page: what the bank took already and nobody recorded.
import { useAtomValue } from 'jotai';
import { useState } from 'react';
import { formatJalaliDateLong } from '#core/model/jalali.ts';
import { useMoney } from '#core/money/index.ts';
import { useLanguage, useTexts } from '#core/state/language.ts';
import { SuggestionRail } from '#core/ui/cards/suggestion-rail.tsx';
import { colorOf } from '#core/ui/theme/palette.ts';
import { bankAccountsByIdProvider } from '#features/accounts/index.ts';
import { installmentMatchesProvider } from '#features/bank-sms/index.ts';
import { declineMatch, recordMatch } from './answer-match.ts';

/**
 * Shows the matches of all accounts as one rail of suggestions, with the same two answers as the
 * message cards. The rail knows only plain items, so the match's key serves as the item's id and
 * matchOf leads from it back to the match. The date of an item is when the message was received.
 */
export function UnrecordedRail() {
  const t = useTexts();
  const language = useLanguage();
  const money = useMoney();
  const accounts = useAtomValue(bankAccountsByIdProvider);
  const matches = useAtomValue(installmentMatchesProvider);
  // The key of the match being recorded, or undefined when none is; it marks that one item as
  // busy.
  const [busyKey, setBusyKey] = useState<string>();
  // The assertion relies on ids coming from the items built out of this same list of matches.
  const matchOf = (key: string) => matches.find((match) => match.key === key)!;
  const record = async (key: string) => {
    // One recording at a time for the whole rail: while one runs, the action of every other item
    // is ignored too.
    if (busyKey) return;
    setBusyKey(key);
    await recordMatch(matchOf(key));
    setBusyKey(undefined);
  };
  return (
    <SuggestionRail
      items={matches.map(({ key, planTitle, message }) => ({
        id: key,
        title: planTitle,
        icon: 'credit_score',
        color: colorOf('primary'),
        detail: [formatJalaliDateLong(message.receivedAt, language), accounts.get(message.accountId)?.name]
          .filter(Boolean)
          .join(' • '),
        value: money.ofRials(message.amount),
        actionLabel: t('ثبت', 'Record', 'تسجيل'),
        busy: key === busyKey,
      }))}
      onAction={({ id }) => void record(id)}
      onDismiss={({ id }) => declineMatch(matchOf(id))}
      subtitle={t('از پیامک‌های بانکی‌ات', 'From your bank SMS', 'من رسائل البنك')}
      title={t('قسطِ ثبت‌نشده', 'Unrecorded installment', 'قسط غير مسجّل')}
    />
  );
}
