// Offers once to look through what the banks wrote in the last three months.
import { useAtom } from 'jotai';
import { pushRoute } from '#core/navigation/index.ts';
import { smsHistoryImportDoneProvider } from '#core/state/choices.ts';
import { useTexts } from '#core/state/language.ts';
import { PromptCard } from '#core/ui/cards/prompt-card.tsx';

/**
 * Shows a card that leads to the import of older bank messages, until a shared flag says this is
 * done. The second button sets the flag and so removes the card. The first one just opens the
 * import page and leaves the flag alone, so opening the page does not by itself withdraw the
 * offer.
 */
export function HistoryOffer() {
  const t = useTexts();
  // The flag lives outside this component, so setting it elsewhere hides the card too.
  const [isDone, setDone] = useAtom(smsHistoryImportDoneProvider);
  // Rendering nothing lets the parent place the offer without checking the flag itself.
  if (isDone) return null;
  return (
    <PromptCard
      icon="history"
      message={t(
        'تراکنش‌های ثبت‌نشده‌ی این سه ماه را پیدا می‌کنیم و تو مرور و تأیید می‌کنی؛ تکراری‌ها خودکار کنار می‌روند.',
        'We find the unrecorded transactions of these three months and you review and confirm them; duplicates are skipped automatically.',
        'نجد المعاملات غير المسجّلة لهذه الأشهر الثلاثة وأنت تراجعها وتؤكدها؛ المكررات تُستبعد تلقائيًا.',
      )}
      onPrimary={() => void pushRoute('/app/sms-import')}
      onSecondary={() => setDone(true)}
      primaryLabel={t('پیدا کن', 'Find them', 'ابحث عنها')}
      secondaryLabel={t('نه، ممنون', 'No, thanks', 'لا، شكرًا')}
      title={t(
        'سه ماهِ گذشته‌ات در پیامک‌های بانکی است',
        'Your last three months are in your bank SMS',
        'أشهرك الثلاثة الماضية في رسائل البنك',
      )}
    />
  );
}
