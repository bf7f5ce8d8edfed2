// Figures that every page tells of calls in the same way.
import { DeltaBadge } from '#core/ui/cards/status-chip.tsx';
import { readableColorOf } from '#core/ui/theme/palette.ts';
import { FigureTile } from '../../common/index.ts';
import { clockText, countText, msText, percentText, toneOf, unknownFigure } from '../logic/texts.ts';
import { useWriting } from './writing.ts';

/**
 * Small pieces that show call figures alike on several pages: tiles for errors and latency, a line
 * for one call, and a line on the period before. They only format and colour the numbers they get,
 * and hold no state. Latency is judged by the same limits, 800 and 2000 ms, in the p95 tile and
 * for a single call.
 */
interface AnswerTilesProps {
  /**
   * Also the divisor of the error rate: 3 errors in 60 calls give 5 percent, and a count of 0
   * shows the unknown figure instead of dividing by zero.
   */
  count: number;
  /**
   * Any error at all gives the tile the warning tone, whatever its share of the calls.
   */
  errorCount: number;
  avgDurationMs: number;
  p95DurationMs: number;
}

/** How often an answer was a failure, and how long answers took. */
export function AnswerTiles({ count, errorCount, avgDurationMs, p95DurationMs }: AnswerTilesProps) {
  const writing = useWriting();
  const { t } = writing;
  return (
    <>
      <FigureTile
        icon="error_outline"
        judged={errorCount > 0}
        title={t('نرخ خطا', 'Error rate', 'نسبة الخطأ')}
        tone={errorCount > 0 ? 'warning' : undefined}
        value={count > 0 ? percentText((100 * errorCount) / count, writing) : unknownFigure}
      />
      <FigureTile
        icon="timer"
        title={t('میانگین تأخیر', 'Average latency', 'متوسط التأخير')}
        value={msText(avgDurationMs, writing)}
      />
      <FigureTile
        icon="timelapse"
        judged
        title={t('تأخیر p95', 'Latency p95', 'التأخير p95')}
        tone={toneOf(p95DurationMs, 800, 2000)}
        value={msText(p95DurationMs, writing)}
      />
    </>
  );
}

/** How long one call took, and when it came. */
export function TookAt({ durationMs, createdAt }: { durationMs: number; createdAt: string | null }) {
  const writing = useWriting();
  return (
    <span className="text-caption text-text-muted">
      <span style={{ color: readableColorOf(toneOf(durationMs, 800, 2000)) }}>{msText(durationMs, writing)}</span>
      {` • ${clockText(createdAt, writing)}`}
    </span>
  );
}

interface PeriodBeforeProps {
  requests: number;
  prevRequests: number;
  /**
   * Comes ready from the caller and is not derived from the two counts here. Null goes on to the
   * badge unchanged.
   */
  deltaPct: number | null;
}

export function PeriodBefore({ requests, prevRequests, deltaPct }: PeriodBeforeProps) {
  const writing = useWriting();
  const before = countText(prevRequests, writing);
  return (
    <p className="flex items-center gap-6 text-caption text-text-muted">
      {writing.t(`در بازه‌ی قبل: ${before}`, `Period before: ${before}`, `الفترة السابقة: ${before}`)}
      <DeltaBadge compact percent={deltaPct} value={requests} />
    </p>
  );
}
