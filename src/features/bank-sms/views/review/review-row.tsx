// One message of the list, with the category that it will get.
import { useAtomValue } from 'jotai';
import { Suspense } from 'react';
import { useTexts } from '#core/state/language.ts';
import { AppButton } from '#core/ui/buttons/app-button.tsx';
import { AppCard } from '#core/ui/cards/app-card.tsx';
import { StatusChip } from '#core/ui/cards/status-chip.tsx';
import { CategoryIconBadge, categoriesByIdProvider, categoryPathLabel } from '#features/categories/index.ts';
import { openTransactionForm, ProposalHints } from '#features/transactions/index.ts';
import type { BankMessage } from '../../logic/message.ts';
import { messagesRecorded, prefillOf, purseFor } from '../../store/record.ts';
import { MessageBody, MessageLine } from '../inbox/message-line.tsx';
import { doubtfulText, writtenText } from '../texts.ts';
import type { Review } from './review-state.ts';
import { TickBox } from './tick-box.tsx';

export interface ReviewRowProps {
  message: BankMessage;
  review: Review;
  onRecorded: () => void;
  /**
   * Undefined hides the button for another account. The property itself has to be passed, so a
   * caller can't forget it by accident.
   */
  onMove: ((message: BankMessage) => void) | undefined;
}

export function ReviewRow({ message, review, onRecorded, onMove }: ReviewRowProps) {
  const t = useTexts();
  const categories = useAtomValue(categoriesByIdProvider);
  // Either the sure category of this message or the usual one of its direction. It can change
  // while the row is on screen, when a lookup finishes or the default is changed in the settings.
  const categoryId = review.categoryOf(message);
  // True once the message has an entry of its own, whether from the lookup or from a choice in the
  // hints below. A usual category doesn't count.
  const isSure = review.hasSureCategory(message);
  const category = categories.get(categoryId ?? '');
  // Cash from a machine is not spent yet.
  const purse = message.says === 'cash' ? purseFor(message.accountId) : undefined;
  // The form opens with the same category that the row shows. The source comes last so that it
  // wins over one that prefillOf might give.
  const prefill = { ...prefillOf(message, { categoryId, isSure }), source: 'import' };
  const recordInForm = () =>
    openTransactionForm({
      prefill,
      // Runs only when the form was saved; closing it leaves the message in the list with its
      // tick.
      onSaved() {
        // The store is told first, then the list around this row, which passes the key on to its
        // own owner. The bulk path in ReviewList doesn't call this here, as it goes through
        // recordMessages.
        messagesRecorded([message]);
        onRecorded();
      },
    });
  // Pressing the card opens the form for this one message, while the box only ticks it for
  // recording together. For cash with a purse, the purse's name takes the place of the category. A
  // message that is both doubtful and written gets one warning chip, the one for written. The
  // hints load in a Suspense of their own without a fallback, so the rest of the row doesn't wait
  // for them.
  return (
    <AppCard onPress={() => void recordInForm()} padding="flex flex-col gap-10 p-14" raised={false}>
      <MessageLine
        isPlain
        message={message}
        trailing={
          <TickBox
            isTicked={review.isSelected(message)}
            label={t('انتخاب برای ثبت', 'Select for recording', 'اختيار للتسجيل')}
            onChanged={(isSelected) => review.select([message], isSelected)}
          />
        }
      />
      <div className="flex flex-wrap items-center gap-8 text-caption">
        <CategoryIconBadge category={category} size={22} />
        <span className="min-w-0 font-bold">
          {purse
            ? t(`به «${purse.name}»`, `To “${purse.name}”`, `إلى «${purse.name}»`)
            : category
              ? categoryPathLabel(category, categories)
              : t('بدون دسته', 'No category', 'بلا فئة')}
        </span>
        {(message.isDoubtful || message.isWritten) && (
          <StatusChip label={message.isWritten ? writtenText(t) : doubtfulText(t)} variant="warning" />
        )}
        {isSure && (
          <StatusChip icon="auto_awesome" label={t('پیشنهاد وارنو', 'Varnu’s pick', 'اقتراح وارنو')} variant="gold" />
        )}
        {onMove && (
          <span className="ms-auto">
            <AppButton
              label={t('حسابِ دیگر', 'Another account', 'حساب آخر')}
              onPress={() => onMove(message)}
              size="xs"
              variant="light"
            />
          </span>
        )}
      </div>
      <MessageBody isPlain message={message} />
      <Suspense>
        <ProposalHints onCategoryChosen={(id) => review.choose(message.key, id)} prefill={prefill} />
      </Suspense>
    </AppCard>
  );
}
