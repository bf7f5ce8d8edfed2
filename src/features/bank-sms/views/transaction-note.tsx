// What the form of a recorded transaction says of the bank: whose figures it has, and why it may count in nothing.
import type { Transaction } from '#core/model/records/transaction.ts';
import { asWritten, isJoined } from '#core/model/statement/as-written.ts';
import { usePlainMoney } from '#core/money/index.ts';
import { useTexts } from '#core/state/language.ts';
import { AppButton } from '#core/ui/buttons/app-button.tsx';
import { RecordNote } from '#core/ui/cards/record-note.tsx';
import { useCloseSheet } from '#core/ui/messages/sheets.ts';
import { showSaveFailure } from '#core/ui/messages/toast.tsx';
import { takeApart } from '../store/take-apart.ts';

/**
 * The order of the tests matters: a joined transaction gets its own note even if it also has a
 * bankState. Of the rest, one without a bankState gets no note, 'twice' gets the note on double
 * writing, and any other state is told as still waiting for the bank.
 */
export function TransactionNote({ transaction }: { transaction: Transaction }) {
  const t = useTexts();
  if (isJoined(transaction)) return <JoinedNote transaction={transaction} />;
  if (!transaction.bankState) return null;
  return (
    <RecordNote icon="schedule">
      {transaction.bankState === 'twice'
        ? t(
            'همین پول یک بارِ دیگر هم نوشته شده؛ این یکی در موجودی و جمع‌ها نیست.',
            'The same money is written down once more; this one is in no balance and no sum.',
            'المبلغ نفسه مكتوب مرة أخرى؛ هذا غير محسوب في الرصيد والمجاميع.',
          )
        : t(
            'بانک هنوز از این چیزی نگفته؛ تا آن وقت در موجودی و جمع‌ها نیست.',
            'The bank has told nothing of this yet; until then it is in no balance and no sum.',
            'لم يذكر البنك شيئًا عن هذا بعد؛ وحتى ذلك الحين لا يُحسب في الرصيد والمجاميع.',
          )}
    </RecordNote>
  );
}

/**
 * Tells that the entry and the bank's message are one, and lets the person split them again.
 */
function JoinedNote({ transaction }: { transaction: Transaction }) {
  const t = useTexts();
  const money = usePlainMoney();
  const close = useCloseSheet();
  // These are the figures as the person wrote them, which may differ from those the transaction
  // carries now.
  const { mablagh, currencyId } = asWritten(transaction);
  const written = money.own(mablagh, currencyId);
  // Both amount and currency must agree. If 500,000 was written and the transaction now has
  // 505,000, the note names the 500,000; an equal amount in another currency is named too.
  const isSame = mablagh === transaction.mablagh && currencyId === transaction.currencyId;
  // The sheet is closed before the work starts, so a failure is reported through showSaveFailure
  // and not in the form. The catch is needed because the button does not wait for the promise.
  const apart = async () => {
    close();
    await takeApart(transaction).catch(showSaveFailure);
  };
  return (
    <div className="flex flex-wrap items-center gap-8">
      <RecordNote icon="link">
        {isSame
          ? t('با پیامکِ بانک یکی است.', 'One with the bank’s message.', 'مطابق لرسالة البنك.')
          : t(
              `با پیامکِ بانک یکی است؛ نوشته بودی ${written}.`,
              `One with the bank’s message; you wrote down ${written}.`,
              `مطابق لرسالة البنك؛ كنت قد كتبت ${written}.`,
            )}
      </RecordNote>
      <AppButton label={t('جدا کن', 'Take apart', 'افصلهما')} onPress={() => void apart()} size="sm" variant="ghost" />
    </div>
  );
}
