// Asks whether what is overdue was paid, and shows the recorded transaction that may have been it.
import { formatJalaliDateLong } from '#core/model/jalali.ts';
import type { Transaction } from '#core/model/records/transaction.ts';
import { words } from '#core/model/words.ts';
import { useLanguage, useTexts } from '#core/state/language.ts';
import { OptionQuestionCard, type OptionQuestionCardProps } from '#core/ui/cards/option-question-card.tsx';
import { LinkQuestion, type LinkQuestionProps } from './link-question.tsx';

/**
 * Chooses between two questions about something due, depending on whether a matching transaction
 * is given. With a match, LinkQuestion takes over and yes links that record; without one, a plain
 * card names the due day and yes calls onPaid. Both share the danger look and call onNotYet for
 * no.
 */
export interface OverdueQuestionProps
  extends Pick<OptionQuestionCardProps, 'id' | 'title' | 'extraLabel' | 'onExtra' | 'children'> {
  due: Date | string;
  match: Transaction | undefined;
  link: (transaction: Transaction) => ReturnType<LinkQuestionProps['link']>;
  /** It was paid, and is written down now. */
  onPaid: () => void;
  paidLabel?: string;
  onNotYet: () => void;
}

export function OverdueQuestion(props: OverdueQuestionProps) {
  const { due, match, link, onPaid, paidLabel, onNotYet, ...question } = props;
  const t = useTexts();
  const day = formatJalaliDateLong(due, useLanguage());
  // Spread into either card, where its icons replace the link icons that LinkQuestion would use by
  // default. The const assertion keeps the icon names as literal types instead of widening them to
  // string.
  const card = {
    ...question,
    icon: 'event_busy',
    danger: true,
    primaryIcon: 'check',
    secondaryLabel: t(...words.notYet),
    onSecondary: onNotYet,
  } as const;
  // In this branch onPaid, paidLabel and the due day go unused: LinkQuestion brings its own body
  // and handles yes through link.
  if (match) {
    return (
      <LinkQuestion
        {...card}
        link={() => link(match)}
        primaryLabel={t('بله، همینه', 'Yes, this one', 'نعم، هذه هي')}
        transaction={match}
      />
    );
  }
  return (
    <OptionQuestionCard
      {...card}
      body={t(
        `سررسید: ${day}. اگر پرداخت شده ثبتش کن؛ اگر نه، یک هفته‌ی دیگر دوباره می‌پرسیم.`,
        `Due ${day}. If it was paid, record it; if not, we’ll ask again in a week.`,
        `الاستحقاق: ${day}. إن دُفع فسجّله؛ وإلا فسنسأل مجددًا بعد أسبوع.`,
      )}
      onPrimary={onPaid}
      primaryLabel={paidLabel ?? t('بله، ثبت کن', 'Yes, record it', 'نعم، سجّله')}
    />
  );
}
