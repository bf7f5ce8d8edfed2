/*
 * Reports how full the disk is and when it may be full, which tables take the most room, and how
 * well the cache does. StorageCard reads one report and hands its disk, tables and cache to
 * Forecast, TableRow and CachePart. These parts share no state and turn missing figures into an
 * absent text or section, so that null does not pass for zero.
 */
import { TitledCard } from '#core/ui/cards/titled-card.tsx';
import { Icon } from '#core/ui/icons/icon.tsx';
import { PartHeading } from '#core/ui/pages/headings.tsx';
import { colorOf, readableColorOf, tintOf } from '#core/ui/theme/palette.ts';
import { ReportView } from '../../../common/index.ts';
import type { Disk, Storage, TableSize } from '../../logic/reports.ts';
import { bytesText, errorsText, percentText, rowsText, toneOf } from '../../logic/texts.ts';
import { storageOf } from '../../store/reports.ts';
import { Latin, Nothing, Row, Rows, TonePill } from '../pieces.tsx';
import { useWriting } from '../writing.ts';

const days = 30;

/**
 * The first ten tables are taken in the order of the report, so the heading is true as long as the
 * report puts the largest first.
 */
export function StorageCard() {
  const writing = useWriting();
  const { t } = writing;
  const title = t('ذخیره‌سازی', 'Storage', 'التخزين');
  return (
    <TitledCard accentIcon icon="storage" title={title}>
      <ReportView report={storageOf(days)} title={title}>
        {(report) => (
          <div className="flex flex-col gap-14">
            <Forecast disk={report.disk} />
            <section>
              <PartHeading>{t('بزرگ‌ترین جدول‌ها', 'Largest tables', 'أكبر الجداول')}</PartHeading>
              {report.tables.length === 0 && <Nothing />}
              <Rows>
                {report.tables.slice(0, 10).map((table) => (
                  <TableRow key={table.table} table={table} />
                ))}
              </Rows>
            </section>
            <CachePart cache={report.cache} />
          </div>
        )}
      </ReportView>
    </TitledCard>
  );
}

/** A day and a night. */
const enoughSamples = 12;

/**
 * A known daysLeft gives the forecast sentence however few samples there are. Without it the
 * samples decide: 12 or more mean that the disk is not filling up, fewer mean that it is too early
 * to tell.
 */
function Forecast({ disk: { samples, percent, freeBytes, bytesPerDay, daysLeft } }: { disk: Disk }) {
  const writing = useWriting();
  const { t } = writing;
  // Judged on the exact figure, not the rounded one: 3.4 days read as “about 3” but are a warning,
  // while exactly 3 is danger. From just above 14 days on it is success.
  const tone = daysLeft === null ? 'textMuted' : daysLeft <= 3 ? 'danger' : daysLeft <= 14 ? 'warning' : 'success';
  // The 0 merely keeps the type a number; the sentence that uses it is chosen only when daysLeft
  // is not null.
  const left = Math.round(daysLeft ?? 0);
  const free = freeBytes === null ? '' : bytesText(freeBytes, writing);
  // Whoever has just cleaned up sees nothing fill up.
  const daily = bytesPerDay !== null && bytesPerDay > 0 ? bytesText(Math.round(bytesPerDay), writing) : '';
  // Unknown facts become false or an empty string and are filtered out before joining, so no stray
  // dot is left. The percentage is compared with null because 0 is a figure too.
  const facts = [
    free && t(`${free} آزاد`, `${free} free`, `${free} متاحة`),
    percent !== null && percentText(percent, writing),
    daily && t(`روزانه حدود ${daily} پر می‌شود`, `about ${daily} more each day`, `نحو ${daily} إضافية كل يوم`),
  ];
  return (
    <div className="flex items-start gap-10 rounded-12 p-12" style={{ background: tintOf(colorOf(tone), 8) }}>
      <Icon color={readableColorOf(tone)} name="sd_storage" size={20} />
      <div className="min-w-0">
        <p className="text-body font-bold">
          {daysLeft !== null
            ? t(
                `با این روند، دیسک حدود ${left} روز دیگر پر می‌شود.`,
                `At this rate the disk will be full in about ${left} days.`,
                `بهذا المعدل يمتلئ القرص خلال نحو ${left} أيام.`,
              )
            : samples >= enoughSamples
              ? t('دیسک رو به پر شدن نیست.', 'The disk isn’t filling up.', 'القرص لا يمتلئ.')
              : t(
                  'پیش‌بینی دیسک بعد از یک شبانه‌روز می‌آید.',
                  'A forecast for the disk comes after a day and a night.',
                  'يأتي توقع القرص بعد يوم وليلة.',
                )}
        </p>
        <p className="text-caption text-text-muted">{facts.filter(Boolean).join(' • ')}</p>
      </div>
    </div>
  );
}

/**
 * Zero growth and shrinking show no figure at the end of the row; the sign in front is fixed text
 * and fits growth alone.
 */
function TableRow({ table: { table, rows, bytes, prevBytes, growthBytes } }: { table: TableSize }) {
  const writing = useWriting();
  // A reported growth goes first, even when it is 0. Otherwise it is worked out: 500 bytes now and
  // 420 before give 80. With neither figure it stays null.
  const growth = growthBytes ?? (prevBytes === null ? null : bytes - prevBytes);
  return (
    <Row
      detail={[rows !== null && rowsText(rows, writing), bytesText(bytes, writing)].filter(Boolean).join(' • ')}
      title={<Latin>{table}</Latin>}
      trailing={
        growth !== null &&
        growth > 0 && <span className="text-caption font-bold text-warning">+{bytesText(growth, writing)}</span>
      }
    />
  );
}

/** Only for a server that has one. */
function CachePart({ cache }: Pick<Storage, 'cache'>) {
  const writing = useWriting();
  const { t } = writing;
  // No cache at all leaves out the whole section, while a cache without a hit rate keeps its
  // heading and shows Nothing.
  if (!cache) return null;
  const { hits, misses, errors, hitRate } = cache;
  // The hit rate is a fraction, so 0.92 is shown as 92 percent.
  const rate = hitRate === null ? '' : percentText(hitRate * 100, writing);
  // The tone is judged by the share of misses, because the higher figure must be the worse one: a
  // hit rate of 0.4 gives 60, which lies between the limits 50 and 80.
  return (
    <section>
      <PartHeading>{t('کش', 'Cache', 'الذاكرة المؤقتة')}</PartHeading>
      {hitRate === null ? (
        <Nothing />
      ) : (
        <Row
          detail={[
            t(`${hits} اصابت`, `${hits} found`, `وُجد ${hits}`),
            t(`${misses} نبود`, `${misses} missing`, `غير موجود ${misses}`),
            errorsText(errors, writing),
          ].join(' • ')}
          title={t('نرخ اصابت', 'Found', 'نسبة الإصابة')}
          trailing={<TonePill tone={toneOf((1 - hitRate) * 100, 50, 80)}>{rate}</TonePill>}
        />
      )}
    </section>
  );
}
