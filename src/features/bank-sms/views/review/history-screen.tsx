// The last three months of bank messages that are on the phone: what of them was never recorded.
import { useAtomValue } from 'jotai';
import { useTexts } from '#core/state/language.ts';
import { AppPinnedHeaderPage } from '#core/ui/pages/pinned-header-page.tsx';
import { historyImportProvider } from '../../store/history-import.ts';
import { ReadingGate } from '../access/reading-gate.tsx';
import { importAllText } from '../texts.ts';
import { HistoryReview } from './history-review.tsx';

/**
 * The provider is read out here, above the gate, so this component follows it regardless of what
 * ReadingGate renders. Unlike HistoryStep, it passes on the messages of all accounts without a
 * filter, and gives no onEmptied, so this page itself does nothing when the list runs out.
 */
export function HistoryScreen() {
  const t = useTexts();
  const { found } = useAtomValue(historyImportProvider);
  return (
    <AppPinnedHeaderPage title={importAllText(t)}>
      <ReadingGate>
        <HistoryReview header={<FoundNote count={found.length} />} messages={found} offersBalance />
      </ReadingGate>
    </AppPinnedHeaderPage>
  );
}

/**
 * The count is the length of the same array that HistoryReview gets as messages, so it changes
 * whenever the provider gives a new list. With 12 messages in found it reads “We found 12
 * transactions”, however many of them are ticked.
 */
function FoundNote({ count }: { count: number }) {
  const t = useTexts();
  return (
    <div>
      <p className="text-title font-black">
        {t(`${count} تراکنش پیدا کردیم`, `We found ${count} transactions`, `وجدنا ${count} معاملة`)}
      </p>
      <p className="pt-4 text-caption text-text-secondary">
        {t(
          'از پیامک‌های بانکیِ سه ماهِ گذشته — تکراری‌ها و ثبت‌شده‌ها کنار رفته‌اند. وارنو خودش چیزی ثبت نمی‌کند؛ هرکدام را خواستی تیک بزن و یک‌جا ثبت کن.',
          'From the last three months of bank SMS — duplicates and already-recorded ones are left out. Varnu never records on its own; tick the ones you want and save them at once.',
          'من رسائل البنك للأشهر الثلاثة الماضية — استُبعدت المكررات والمسجّلة. لا يسجّل وارنو شيئًا من تلقاء نفسه؛ حدّد ما تريد واحفظه دفعة واحدة.',
        )}
      </p>
    </div>
  );
}
