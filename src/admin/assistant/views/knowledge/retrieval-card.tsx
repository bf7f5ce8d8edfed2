// Which answers of the office would be found for a question, and how near they come.
import { formatPercent } from '#core/model/format.ts';
import { useLanguage, useTexts } from '#core/state/language.ts';
import { StatusChip } from '#core/ui/cards/status-chip.tsx';
import { PartHeading } from '#core/ui/pages/headings.tsx';
import { type Retrieval, testRetrieval } from '../../store/knowledge.ts';
import { AskCard } from '../ask-card.tsx';

/**
 * Has the same build as the matcher card: AskCard gets testRetrieval as its request and hands the
 * outcome to Found. This component keeps nothing between questions.
 */
export function RetrievalCard() {
  const t = useTexts();
  return (
    <AskCard
      ask={testRetrieval}
      detail={t(
        'سؤالی بپرس تا ببینی دستیار چه دانشی را با چه امتیازی بازیابی می‌کند؛ بدون صدا زدن خود مدل.',
        'Ask a question to see what knowledge the assistant would retrieve and with what score, without calling the model itself.',
        'اطرح سؤالًا لترى أي معرفة سيسترجعها المساعد وبأي درجة، دون استدعاء النموذج نفسه.',
      )}
      title={t('تست بازیابی', 'Retrieval test', 'اختبار الاسترجاع')}
    >
      {(retrieval) => <Found retrieval={retrieval} />}
    </AskCard>
  );
}

/**
 * Shows two kinds of knowledge apart: rows that are always active, which have no score here, and
 * hits, which come with score, method and matched words. Both are drawn in the order they arrive,
 * without sorting.
 */
function Found({ retrieval: { terms, hits, always } }: { retrieval: Retrieval }) {
  const t = useTexts();
  const language = useLanguage();
  // Only when both lists are empty is nothing found; one row that is always active is enough to go
  // on. The terms are not shown in this case either.
  if (hits.length + always.length === 0) {
    return (
      <p className="text-caption text-text-muted">
        {t('چیزی بازیابی نشد.', 'Nothing was retrieved.', 'لم يُسترجع شيء.')}
      </p>
    );
  }
  // Turns the name of a method into words. A method that isn't listed is shown by its own name.
  const methods: Readonly<Record<string, string>> = {
    words: t('واژه‌ها', 'words', 'الكلمات'),
    pieces: t('بردار', 'vectors', 'المتجهات'),
  };
  // The two lists are separate arrays to React, so a row that is in both may use the same id as
  // its key twice without a clash.
  return (
    <>
      {terms.length > 0 && (
        <p className="text-caption text-text-muted">
          {t('عبارت‌ها: ', 'Terms: ', 'العبارات: ')}
          {terms.join('، ')}
        </p>
      )}
      {always.length > 0 && <PartHeading>{t('همیشه فعال', 'Always active', 'مفعّلة دائمًا')}</PartHeading>}
      {always.map(({ id, question }) => (
        <p className="rounded-12 bg-surface-muted p-10 text-body font-semibold" dir="auto" key={id}>
          {question}
        </p>
      ))}
      {hits.length > 0 && <PartHeading>{t('نتایج', 'Results', 'النتائج')}</PartHeading>}
      {hits.map(({ id, question, score, method, matched }) => {
        // The score is taken as a fraction, so 0.42 is formatted as 42 percent. It is worked out
        // once because all three languages put it in their text.
        const share = formatPercent(score * 100, language);
        // A hit may have no matched words. The row for them is then empty and hides itself, so
        // that it adds no gap to the box.
        return (
          <div className="flex flex-col gap-6 rounded-12 bg-surface-muted p-10" key={id}>
            <p className="text-body font-semibold" dir="auto">
              {question}
            </p>
            <p className="text-caption text-text-muted">
              {t(`امتیاز ${share}`, `Score ${share}`, `الدرجة ${share}`)} · {t('روش: ', 'Method: ', 'الطريقة: ')}
              {methods[method] ?? method}
            </p>
            <div className="flex flex-wrap gap-4 empty:hidden">
              {matched.map((word) => (
                <StatusChip key={word} label={word} variant="info" />
              ))}
            </div>
          </div>
        );
      })}
    </>
  );
}
