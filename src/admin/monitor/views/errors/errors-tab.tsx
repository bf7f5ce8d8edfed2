// What went wrong: how much, when, and each problem with what mends it.
import { useState } from 'react';
import { ReportView } from '../../../common/index.ts';
import { errorsOf } from '../../store/reports.ts';
import { CoverageNote } from '../coverage-note.tsx';
import { DaysFilter } from '../pieces.tsx';
import { useWriting } from '../writing.ts';
import { ErrorSummaryCard } from './error-summary.tsx';
import { ErrorTimeline } from './error-timeline.tsx';
import { type ProblemFilter, Problems } from './problems.tsx';

/**
 * The two choices live here, as the errors report depends on both: each change of days or filter
 * makes errorsOf name another report.
 */
export function ErrorsTab() {
  const { t } = useWriting();
  const [days, setDays] = useState(7);
  const [filter, setFilter] = useState<ProblemFilter>('open');
  // An index into errors.series, or null for none; choosing the same one again clears it. It is
  // passed on only while below the length of the series: with 7 entries, a kept 9 goes on as null.
  const [selected, setSelected] = useState<number | null>(null);
  // Dropped with the days, since the same index could mean another time in the new series. A
  // change of filter leaves it.
  const chooseDays = (next: number) => {
    setDays(next);
    setSelected(null);
  };
  return (
    <>
      <DaysFilter days={days} onChanged={chooseDays} />
      <ReportView report={errorsOf(days, filter)} title={t('خطاها', 'Errors', 'الأخطاء')}>
        {(errors) => (
          <>
            <CoverageNote window={errors.window} />
            <ErrorSummaryCard errors={errors} />
            <ErrorTimeline
              errors={errors}
              onSelect={(index) => setSelected(index === selected ? null : index)}
              selected={selected !== null && selected < errors.series.length ? selected : null}
            />
            <Problems errors={errors} filter={filter} onFilter={setFilter} />
          </>
        )}
      </ReportView>
    </>
  );
}
