// The words of an answer. A table that says again what a chart beside it shows is folded away.

import type { MarkdownBlock } from '#core/model/markdown.ts';
import { normalizePersianText } from '#core/model/search-text.ts';
import { useServerText } from '#core/money/index.ts';
import { useLanguage, useTexts } from '#core/state/language.ts';
import { CollapsibleSection } from '#core/ui/cards/collapsible-section.tsx';
import { FormattedBlocks } from '#core/ui/text/formatted-text.tsx';
import { answerBlocks } from '../logic/dialect.ts';
import { directionOf, withNamesApart } from '../logic/names-apart.ts';

/**
 * Shows the text of an answer as formatted blocks and puts tables that repeat the chart into a
 * collapsible section. The text is prepared and split into blocks first; then the first column of
 * each table is compared with the chart's labels.
 */
const mostlySame = 0.6;

function repeats(block: MarkdownBlock, labels: readonly string[]): boolean {
  if (block.kind !== 'table') return false;
  // Both sides are normalized alike, so that spelling variants still match, and as sets they count
  // a repeated label once.
  const charted = new Set(labels.map(normalizePersianText).filter(Boolean));
  const named = new Set(
    block.rows.map(([first]) => normalizePersianText((first ?? []).map(({ text }) => text).join(''))),
  );
  const shared = [...charted].filter((label) => named.has(label)).length;
  // Of four labels three must be found, since 4 * 0.6 is 2.4. A chart with a single label folds
  // nothing.
  return charted.size > 1 && shared >= charted.size * mostlySame;
}

export function AnswerText({ text, chartLabels = [] }: { text: string; chartLabels?: readonly string[] }) {
  const t = useTexts();
  const read = useServerText();
  const language = useLanguage();
  const dir = directionOf(text, language);
  const blocks = answerBlocks(withNamesApart(read(text.trim()), language));
  const folded = blocks.filter((block) => repeats(block, chartLabels));
  return (
    <>
      <FormattedBlocks blocks={blocks.filter((block) => !folded.includes(block))} compact dir={dir} />
      {folded.length > 0 && (
        <CollapsibleSection icon="table_rows" title={t('نمایش اعداد', 'Show numbers', 'عرض الأرقام')}>
          <FormattedBlocks blocks={folded} compact dir={dir} />
        </CollapsibleSection>
      )}
    </>
  );
}
