/*
 * Draws the scheduled jobs and the work queues out of a Jobs report that the caller has already
 * loaded. Each job becomes a row with a strip of its days, and a press hands that same job to a
 * sheet with the details, so the sheet asks for nothing and keeps showing the job as it was when
 * pressed. Row and sheet colour their days by one function and explain them with one legend, which
 * have to change together. The queues share only the card style and the titles with the jobs, and
 * are judged late by the clock at the time of drawing.
 */
import { useState } from 'react';
import { TitledCard } from '#core/ui/cards/titled-card.tsx';
import { ColorStrip } from '#core/ui/charts/color-strip.tsx';
import { Icon } from '#core/ui/icons/icon.tsx';
import { AppSheetFrame } from '#core/ui/messages/sheet-frame.tsx';
import { showAppSheet } from '#core/ui/messages/sheets.ts';
import { PartHeading } from '#core/ui/pages/headings.tsx';
import { colorOf, readableColorOf } from '#core/ui/theme/palette.ts';
import { FigureTile, TileGrid } from '../../../common/index.ts';
import { healthLook, jobTitle } from '../../logic/kinds.ts';
import type { Job, Jobs, Queue } from '../../logic/reports.ts';
import {
  agoText,
  barText,
  countText,
  durationText,
  errorsText,
  unknownFigure,
  workTimeText,
} from '../../logic/texts.ts';
import { Latin, Remark, Row, Rows, TonePill } from '../pieces.tsx';
import { useWriting } from '../writing.ts';

/**
 * No runs has to be tested first, as a day without runs has no failures either and would pass for
 * a success. With 10 runs, 0 failures give success, 3 give warning and 10 give danger. Null leaves
 * the cell without a colour of its own.
 */
const dayColor = ({ runs, failures }: Job['days'][number]) =>
  runs === 0 ? null : colorOf(failures === 0 ? 'success' : failures < runs ? 'warning' : 'danger');

/**
 * Reads the language through useWriting, so it is a hook itself and must be called at the top of a
 * component, before any condition. The words describe the cases of dayColor.
 */
const useDaysLegend = () =>
  useWriting().t(
    'هر خانه یک روز است: سبز سالم، زرد بخشی خطا، قرمز همه خطا، خاکستری بدون اجرا',
    'A cell is a day: green went well, yellow failed partly, red failed each time, grey had no run',
    'كل خانة يوم: الأخضر سليم، الأصفر فشل جزئيًا، الأحمر فشل كليًا، الرمادي بلا تشغيل',
  );

/**
 * The report has a list named jobs within it, hence the nested unpacking. The number in the corner
 * is the total of the summary and not the length of the list. Names are the keys of the rows, so
 * each job may come only once.
 */
export function JobsCard({ jobs: { jobs, summary } }: { jobs: Jobs }) {
  const writing = useWriting();
  const { t } = writing;
  const legend = useDaysLegend();
  return (
    <TitledCard
      accentIcon
      icon="schedule"
      subtitle={t('آخرین اجرا و ۳۰ روز گذشته', 'The last run and the last 30 days', 'آخر تشغيل وآخر 30 يومًا')}
      title={t('کارهای زمان‌بندی‌شده', 'Scheduled jobs', 'المهام المجدولة')}
      trailing={<span className="text-caption font-bold text-text-muted">{countText(summary.total, writing)}</span>}
    >
      <Rows>
        {jobs.map((job) => (
          <JobRow job={job} key={job.name} />
        ))}
      </Rows>
      <Remark>{legend}</Remark>
    </TitledCard>
  );
}

/**
 * The pill is left out for a job in order, since the icon already shows its health. A late job
 * gets the length of its delay in place of the general label, as that says more.
 */
function JobRow({ job }: { job: Job }) {
  const writing = useWriting();
  const { t } = writing;
  const { name, everySeconds, health, overdueSeconds, running, lastStartedAt, days } = job;
  const { icon, tone, label } = healthLook(health);
  const every = durationText(everySeconds, writing);
  // Worked out for each job but shown only when its health is overdue, so the value does not
  // matter for the others.
  const late = durationText(overdueSeconds, writing);
  // An interval of 0 means that the job has no fixed rhythm, and the duration text above is then
  // not used.
  const rhythm =
    everySeconds > 0 ? t(`هر ${every}`, `every ${every}`, `كل ${every}`) : t('رویدادی', 'when needed', 'عند الحاجة');
  // Running is asked first, because a job under way may well have a start time too and would
  // otherwise read as a past run. Only a job with no start at all is called not run yet.
  const last = running
    ? t('در حال اجرا', 'running', 'قيد التشغيل')
    : lastStartedAt
      ? agoText(lastStartedAt, writing)
      : t('هنوز اجرا نشده', 'not run yet', 'لم تعمل بعد');
  return (
    <div className="pb-8">
      <Row
        detail={`${rhythm} • ${last}`}
        leading={<Icon color={readableColorOf(tone)} name={icon} size={20} />}
        onPress={() => void showAppSheet(() => <JobSheet job={job} />)}
        title={t(...jobTitle(name))}
        trailing={
          health !== 'ok' && (
            <TonePill tone={tone}>
              {health === 'overdue' ? t(`${late} عقب`, `${late} late`, `متأخرة ${late}`) : t(...label)}
            </TonePill>
          )
        }
      />
      <ColorStrip colors={days.map(dayColor)} height={12} label={t(...jobTitle(name))} />
    </div>
  );
}

/**
 * Works on the job it is given and keeps only the selected day as state. Average and longest time
 * are shown as unknown when there were no runs, since a figure there would look like a measured
 * one. The error section appears only when there is a text for it, apart from the tile with its
 * time.
 */
function JobSheet({ job }: { job: Job }) {
  const writing = useWriting();
  const { t } = writing;
  const legend = useDaysLegend();
  // Null means that no day is selected. 0 is the first day, so the checks compare with null and do
  // not rely on truthiness. Selecting the same day again sets it back to null, which brings the
  // legend back.
  const [selected, setSelected] = useState<number | null>(null);
  const { name, health, runs, failures, days, lastError, lastErrorAt } = job;
  const { icon, tone, label } = healthLook(health);
  // Undefined when nothing is selected and also when the index is outside the days. The remark
  // tests this before it describes the selected day, which is what makes the non-null assertion
  // there hold.
  const day = selected === null ? undefined : days[selected];
  // Takes just the two counts, so that it serves a single day as well as the totals of the job.
  const countsOf = (counts: { runs: number; failures: number }) =>
    [
      t(`${counts.runs} اجرا`, `${counts.runs} runs`, `التشغيل: ${counts.runs}`),
      errorsText(counts.failures, writing),
    ].join(' • ');
  // Used by the strip and by the remark under it, so both word a day alike. It expects an index
  // within the days and would throw on another.
  const describe = (index: number) => `${barText(days[index]!.label, writing)}: ${countsOf(days[index]!)}`;
  return (
    <AppSheetFrame title={t(...jobTitle(name))}>
      <div className="flex flex-col gap-16">
        <p className="flex flex-wrap items-center gap-8">
          <Icon color={readableColorOf(tone)} name={icon} size={20} />
          <TonePill tone={tone}>{t(...label)}</TonePill>
          <Latin className="ms-auto text-caption text-text-muted">{name}</Latin>
        </p>
        <TileGrid>
          <FigureTile
            icon="schedule"
            title={t('آخرین بار', 'Last time', 'آخر مرة')}
            value={agoText(job.lastStartedAt, writing)}
          />
          <FigureTile
            icon="check"
            judged
            title={t('آخرین اجرای موفق', 'Last success', 'آخر نجاح')}
            tone="success"
            value={agoText(job.lastOkAt, writing)}
          />
          <FigureTile
            icon="error_outline"
            judged={lastErrorAt !== null}
            title={t('آخرین خطا', 'Last error', 'آخر خطأ')}
            tone={lastErrorAt ? 'danger' : undefined}
            value={agoText(lastErrorAt, writing)}
          />
          <FigureTile
            icon="timer"
            title={t('مدت آخرین اجرا', 'Last run took', 'مدة آخر تشغيل')}
            value={workTimeText(job.lastDurationMs, writing)}
          />
          <FigureTile
            icon="timelapse"
            title={t('میانگین مدت', 'On average', 'في المتوسط')}
            value={runs > 0 ? workTimeText(job.avgMs, writing) : unknownFigure}
          />
          <FigureTile
            icon="hourglass_bottom"
            title={t('بیشترین مدت', 'At most', 'على الأكثر')}
            value={runs > 0 ? workTimeText(job.maxMs, writing) : unknownFigure}
          />
        </TileGrid>
        <p className="text-body">{countsOf({ runs, failures })}</p>
        {lastError && (
          <section>
            <PartHeading>{t('آخرین خطا', 'Last error', 'آخر خطأ')}</PartHeading>
            <p className="mt-6 rounded-12 bg-danger-soft p-12 font-mono text-[0.6875rem] select-text" dir="ltr">
              {lastError}
            </p>
          </section>
        )}
        <section>
          <PartHeading>{t('۳۰ روز اخیر', 'Last 30 days', 'آخر 30 يومًا')}</PartHeading>
          <div className="pt-8">
            <ColorStrip
              colors={days.map(dayColor)}
              describe={describe}
              label={t('روزها', 'Days', 'الأيام')}
              onSelect={(index) => setSelected(index === selected ? null : index)}
              selectedIndex={selected}
            />
          </div>
          <Remark>{day ? describe(selected!) : legend}</Remark>
        </section>
      </div>
    </AppSheetFrame>
  );
}

/** So long may something wait without a word. */
const patienceMs = 11 * 60_000;

/**
 * Each row shows how much waits, how much failed if anything did, and the age of the oldest
 * waiting entry if there is one. The name is the key of the row, and its title is looked up among
 * the job titles under the prefix 'queue.'.
 */
export function QueuesCard({ queues }: { queues: readonly Queue[] }) {
  const writing = useWriting();
  const { t } = writing;
  return (
    <TitledCard accentIcon icon="low_priority" title={t('صف‌های کار', 'Work queues', 'طوابير الأعمال')}>
      <Rows>
        {queues.map(({ name, pending, failed, oldestPendingAt }) => {
          // Late from exactly 11 minutes on: an entry that has waited 10 minutes and 59 seconds is
          // still in time. An empty queue has no oldest entry and cannot be late. A date that
          // cannot be parsed gives NaN, and the comparison is then false. The clock is read on
          // drawing, so the colour does not change until the next render.
          const isLate = oldestPendingAt !== null && Date.now() - Date.parse(oldestPendingAt) >= patienceMs;
          const oldest = agoText(oldestPendingAt, writing);
          return (
            <Row
              detail={
                oldestPendingAt && (
                  <span className={isLate ? 'text-warning' : ''}>
                    {t(`قدیمی‌ترین: ${oldest}`, `Oldest: ${oldest}`, `الأقدم: ${oldest}`)}
                  </span>
                )
              }
              key={name}
              title={t(...jobTitle(`queue.${name}`))}
              trailing={
                <>
                  <TonePill tone="info">
                    {t(`${pending} در انتظار`, `${pending} waiting`, `بالانتظار: ${pending}`)}
                  </TonePill>
                  {failed > 0 && (
                    <TonePill tone="danger">{t(`${failed} ناموفق`, `${failed} failed`, `فشل: ${failed}`)}</TonePill>
                  )}
                </>
              }
            />
          );
        })}
      </Rows>
    </TitledCard>
  );
}
