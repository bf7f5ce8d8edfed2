// What the server does by itself, and the services beyond it.
import { useAtomValue } from 'jotai';
import { useState } from 'react';
import { TitledCard } from '#core/ui/cards/titled-card.tsx';
import { Icon } from '#core/ui/icons/icon.tsx';
import { readableColorOf } from '#core/ui/theme/palette.ts';
import { ReportView } from '../../../common/index.ts';
import type { Dependencies, Jobs } from '../../logic/reports.ts';
import { dependenciesOf, jobsOf } from '../../store/reports.ts';
import { DaysFilter } from '../pieces.tsx';
import { useWriting } from '../writing.ts';
import { JobsCard, QueuesCard } from './jobs.tsx';
import { MessagesCard } from './messages.tsx';
import { OutsideCard } from './outside.tsx';
import { SyncCard } from './sync-card.tsx';

/**
 * The chosen days pick both reports and are handed to SyncCard too, so everything on the tab
 * covers one period. Jobs and outside services have a ReportView each, so one can be shown while
 * the other is still missing.
 */
export function BackgroundTab() {
  const { t } = useWriting();
  const [days, setDays] = useState(7);
  // The same two reports are read here a second time, apart from their ReportViews, because the
  // summary needs both at once and is left out until both have a value. Jotai knows an atom by its
  // identity, so jobsOf and dependenciesOf must give the same atom for the same days on each
  // render.
  const [jobs, outside] = [useAtomValue(jobsOf(days)).value, useAtomValue(dependenciesOf(days)).value];
  return (
    <>
      <DaysFilter days={days} onChanged={setDays} />
      {jobs && outside && <Summary jobs={jobs} outside={outside} />}
      <ReportView report={jobsOf(days)} title={t('کارهای پس‌زمینه', 'Background jobs', 'مهام الخلفية')}>
        {(report) => (
          <>
            <JobsCard jobs={report} />
            {report.queue.length > 0 && <QueuesCard queues={report.queue} />}
          </>
        )}
      </ReportView>
      <SyncCard days={days} />
      <ReportView report={dependenciesOf(days)} title={t('سرویس‌های بیرونی', 'Outside services', 'الخدمات الخارجية')}>
        {(report) => (
          <>
            <OutsideCard services={report.dependencies} />
            <MessagesCard report={report} />
          </>
        )}
      </ReportView>
    </>
  );
}

/** Whatever is not as it should be has a sentence. */
function Summary({ jobs, outside }: { jobs: Jobs; outside: Dependencies }) {
  const { t } = useWriting();
  const { total, failing, overdue, never, queueLag } = jobs.summary;
  // Counts by the exact status word; a status that is not asked for below still counts in the
  // total of services.
  const having = (state: string) => outside.dependencies.filter(({ status }) => status === state).length;
  const [down, degraded] = [having('down'), having('degraded')];
  // Only idle services are taken off, so 6 services with 1 idle give 5. Down and unstable ones are
  // still in this number, which is fine because it is shown only in the healthy sentence, where
  // there are none of them.
  const answering = outside.dependencies.length - having('idle');
  // Each entry is either a sentence or false, and the filter leaves the sentences in this order.
  // The sums only ask whether any count is above zero; the sentence then names each count, zeros
  // included.
  const sentences = [
    failing + overdue + never > 0 &&
      t(
        `از ${total} کار پس‌زمینه: ${failing} در حال خطا، ${overdue} عقب‌افتاده، ${never} هرگز اجرا نشده.`,
        `Of ${total} background jobs, ${failing} fail, ${overdue} are late and ${never} have never run.`,
        `من أصل ${total} مهام في الخلفية: ${failing} تفشل، ${overdue} متأخرة، ${never} لم تعمل قط.`,
      ),
    down + degraded > 0 &&
      t(
        `سرویس‌های بیرونی: ${down} قطع، ${degraded} ناپایدار.`,
        `Outside services: ${down} down, ${degraded} unstable.`,
        `الخدمات الخارجية: ${down} متوقفة، ${degraded} غير مستقرة.`,
      ),
    queueLag > 0 && t('صف‌های کار عقب‌اند.', 'The work queues are behind.', 'طوابير الأعمال متأخرة.'),
  ].filter((sentence) => sentence !== false);
  const isHealthy = sentences.length === 0;
  // One failing job or one service that is down is enough for danger. Late jobs, jobs that never
  // ran, unstable services and slow queues alone stay a warning: 2 overdue with nothing failing or
  // down is a warning, and 1 failing on top makes it danger.
  const tone = isHealthy ? 'success' : failing + down > 0 ? 'danger' : 'warning';
  return (
    <TitledCard accentIcon icon="settings_suggest" title={t('کارها و سرویس‌ها', 'Jobs and services', 'المهام والخدمات')}>
      <p className="flex items-start gap-10 text-body font-bold">
        <Icon color={readableColorOf(tone)} name={isHealthy ? 'verified' : 'warning_amber'} size={22} />
        <span className="min-w-0">
          {isHealthy
            ? t(
                `همه‌ی ${total} کار پس‌زمینه سالم‌اند و ${answering} سرویس بیرونی پاسخ می‌دهد.`,
                `All ${total} background jobs are healthy, and ${answering} outside services can be reached.`,
                `كل مهام الخلفية (${total}) سليمة، وتجيب ${answering} خدمات خارجية.`,
              )
            : sentences.join(' ')}
        </span>
      </p>
    </TitledCard>
  );
}
