// Since when calls are counted, where a report reaches further back or is compared with what came before.
import { Note } from '../../common/index.ts';
import type { Coverage } from '../logic/reports.ts';
import { dayText } from '../logic/texts.ts';
import { useWriting } from './writing.ts';

/**
 * Explains gaps in the recorded history beside a report. It shows at most one note: that counting
 * began after the start of the period, or else that a comparison is still to come. With full
 * coverage it renders nothing.
 */
export interface CoverageNoteProps {
  window: Coverage;
  /** The report shows changes, too. */
  compares?: boolean;
}

export function CoverageNote({ window: { coverageFrom, partial, sufficient }, compares = false }: CoverageNoteProps) {
  const writing = useWriting();
  const { t } = writing;
  // Checked first, so a partly covered period gets this note whether or not the report compares.
  if (partial) {
    const since = dayText(coverageFrom, writing);
    return (
      <Note icon="hourglass_top" tone="info">
        {t(
          `آمار از ${since} جمع می‌شود؛ این بازه پیش از آن آغاز شده است.`,
          `Calls have been counted since ${since}; this period began before that.`,
          `تُحتسب الاستدعاءات منذ ${since}؛ وهذه الفترة بدأت قبل ذلك.`,
        )}
      </Note>
    );
  }
  // The second note concerns reports that show changes, hence `compares`, which is off unless the
  // caller sets it.
  if (!compares || sufficient) return null;
  return (
    <Note icon="compare_arrows" tone="info">
      {t(
        'مقایسه با بازه‌ی قبل وقتی می‌آید که آن بازه هم کامل ثبت شده باشد.',
        'A comparison with the previous period comes once that was recorded in full, too.',
        'تظهر المقارنة بالفترة السابقة حين تكون مسجّلة كاملة أيضًا.',
      )}
    </Note>
  );
}
