// The articles that the server was asked for. The list follows by itself: the server tells of each step.
import { useState } from 'react';
import { deletionOf, type StaffRecords, useRecords } from '#admin/common/index.ts';
import { useSecondsSince } from '#admin/editor/index.ts';
import { localizedDigits } from '#core/model/format.ts';
import { type QualityReport, stageOf, WritingJob } from '#core/model/records/article-writing.ts';
import { words } from '#core/model/words.ts';
import { pushRoute } from '#core/navigation/index.ts';
import type { ApiResult } from '#core/network/index.ts';
import { now } from '#core/platform/phone.ts';
import { useLanguage, useTexts } from '#core/state/language.ts';
import { AppButton } from '#core/ui/buttons/app-button.tsx';
import { AppCard } from '#core/ui/cards/app-card.tsx';
import { CollapsibleSection } from '#core/ui/cards/collapsible-section.tsx';
import { StatusChip } from '#core/ui/cards/status-chip.tsx';
import { usePagedListState } from '#core/ui/lists/paged-list-view.tsx';
import { SwipeToDelete } from '#core/ui/lists/swipe-to-delete.tsx';
import { LoadingSkeleton } from '#core/ui/messages/loading-skeleton.tsx';
import { EmptyNotice, NoAnswer } from '#core/ui/messages/state-panels.tsx';
import { showErrorToast } from '#core/ui/messages/toast.tsx';
import { readableColorOf } from '#core/ui/theme/palette.ts';
import { elapsedText } from '../../logic/elapsed.ts';
import { jobStatusLooks, stageTexts } from '../../logic/names.ts';
import { jobTable, orderJob } from '../../store/jobs.ts';

/**
 * One description serves the query, the deletion and the texts of the empty list, so the three
 * agree on path and table. The table name comes from the jobs store, where the orders are sent
 * from.
 */
const jobs: StaffRecords<WritingJob> = {
  path: 'admin/article/ai/job',
  right: { read: 'article_ai_menu', write: 'article_ai_generate' },
  table: jobTable,
  record: WritingJob,
  // The short form of a job. The cards in this view are drawn by JobCard and don't go by it.
  row: ({ topic }) => ({ face: 'article', title: topic }),
  empty: {
    icon: 'article',
    title: ['هنوز کاری نیست', 'No jobs yet', 'لا توجد مهام بعد'],
    message: [
      'یک موضوع بنویس تا مقاله‌اش نوشته شود.',
      'Enter a topic to have an article generated for you.',
      'أدخل موضوعًا لتُكتب لك مقالة.',
    ],
  },
  deleting: { done: ['کار حذف شد', 'Job deleted', 'حُذفت المهمة'] },
};

export function JobList() {
  const t = useTexts();
  // The minus sign asks for descending order, so the job asked for last stands first.
  const list = useRecords(jobs, { sort: '-createdAt' });
  const { items, error, loadedOnce } = usePagedListState(list);
  // The order of these checks matters. Jobs that are already here stay on screen even if a later
  // load fails. Without any, an error comes before the skeleton, since a failed first load would
  // otherwise look like endless loading. The empty notice is left for the case that a load has
  // really ended with nothing.
  if (items.length === 0) {
    if (error !== undefined) return <NoAnswer error={error} onRetry={list.loadInitial} />;
    if (!loadedOnce) return <LoadingSkeleton blocks={2} padding="none" />;
    return <EmptyNotice message={t(...jobs.empty.message)} title={t(...jobs.empty.title)} />;
  }
  // The name of a swiped row is taken from its heading: 'row-' and the id here must match the id
  // that JobCard puts on its h3. Change both together, or the row loses its label.
  return (
    <section aria-label={t('کارهای نوشتن', 'Writing jobs', 'مهام الكتابة')}>
      {items.map((job) => (
        <SwipeToDelete
          canDelete
          deletedMessage={t(...jobs.deleting.done)}
          itemId={job.id}
          key={job.id}
          labelledBy={`row-${job.id}`}
          onDelete={deletionOf(jobs, job.id)}
        >
          <JobCard job={job} />
        </SwipeToDelete>
      ))}
    </section>
  );
}

/**
 * What a card offers follows from the status alone. A conflict can be forced, a failed job
 * retried, and a queued or running one cancelled. Opening an article also needs its id, so a
 * succeeded job without one has no button.
 */
function JobCard({ job }: { job: WritingJob }) {
  const t = useTexts();
  // One flag is enough for three orders, because their buttons belong to different statuses and
  // are never shown together.
  const [isBusy, setBusy] = useState(false);
  const { id, topic, status, error, articleId, conflictArticleId, qualityReport } = job;
  // Looked up without a fallback, so each status that a job can have needs an entry in that table;
  // a missing one would throw while drawing.
  const { label, variant } = jobStatusLooks[status];
  // Takes an order that is already on its way, as the caller starts it in the press. A refused
  // order arrives as an answer with ok false and is shown as a toast. On success nothing is set
  // here: the card draws its status from the job it is given, and keeps the old one until a new
  // job comes in.
  const run = async (order: Promise<ApiResult<unknown>>) => {
    setBusy(true);
    const answer = await order;
    setBusy(false);
    if (!answer.ok) showErrorToast(answer.error);
  };
  const openArticle = (article: string) => void pushRoute(`/app/admin/articles/${article}`);
  // While a job runs, the chip names the stage in place of the general status. The row of buttons
  // hides itself when it is empty, so the gap of the card isn't spent on nothing. The quality
  // report needs both a success and a report, as a job may come without one.
  return (
    <AppCard padding="flex flex-col gap-8 p-14" raised={false}>
      <h3 className="line-clamp-2 text-body-large font-bold" dir="auto" id={`row-${id}`}>
        {topic}
      </h3>
      <div className="flex flex-wrap items-center gap-8">
        <StatusChip label={status === 'running' ? t(...stageText(job)) : t(...label)} variant={variant} />
        <Elapsed job={job} />
      </div>
      {status === 'conflict' && (
        <p className="text-caption">
          {t(
            'مقاله‌ای با همین موضوع هست.',
            'An article with the same intent already exists.',
            'توجد مقالة بالموضوع نفسه.',
          )}
        </p>
      )}
      {status === 'failed' && error && (
        <p className="text-caption text-danger" dir="auto">
          {error}
        </p>
      )}
      <div className="flex flex-wrap gap-8 empty:hidden">
        {status === 'succeeded' && articleId && (
          <AppButton
            label={t('باز کردن مقاله', 'Open article', 'فتح المقالة')}
            onPress={() => openArticle(articleId)}
            size="sm"
            variant="light"
          />
        )}
        {status === 'conflict' && conflictArticleId && (
          <AppButton
            label={t('دیدن مقاله‌ی موجود', 'View existing article', 'عرض المقالة الموجودة')}
            onPress={() => openArticle(conflictArticleId)}
            size="sm"
            variant="light"
          />
        )}
        {status === 'conflict' && (
          <AppButton
            color={readableColorOf('warning')}
            label={t('با این حال ادامه بده', 'Continue anyway', 'المتابعة على أي حال')}
            loading={isBusy}
            onPress={() => void run(orderJob('force', id))}
            size="sm"
            variant="ghost"
          />
        )}
        {status === 'failed' && (
          <AppButton
            label={t(...words.retry)}
            loading={isBusy}
            onPress={() => void run(orderJob('retry', id))}
            size="sm"
            variant="light"
          />
        )}
        {(status === 'queued' || status === 'running') && (
          <AppButton
            color={readableColorOf('danger')}
            label={t(...words.cancel)}
            loading={isBusy}
            onPress={() => void run(orderJob('cancel', id))}
            size="sm"
            variant="ghost"
          />
        )}
      </div>
      {status === 'succeeded' && qualityReport && <Quality report={qualityReport} />}
    </AppCard>
  );
}

/**
 * Gives the three languages in the order that t expects, as a tuple, so the caller can spread it
 * straight into t.
 */
function stageText(job: WritingJob) {
  const { name, detail } = stageOf(job);
  // A running job may not have named a stage yet; it then shows the text for writing.
  const [persian, english, arabic] = stageTexts[name ?? 'write'];
  // A detail of '2/5' turns a stage 'X' into 'X (2/5)'. Without one nothing is added, so no empty
  // brackets appear.
  const behind = detail ? ` (${detail})` : '';
  return [persian + behind, english + behind, arabic + behind] as const;
}

/**
 * Two components and not one condition inside a single one, since a hook mustn't be called
 * conditionally. Thus jobs that are queued or running tick, and a finished one costs no timer.
 * Running counts the seconds since 0 and multiplies by 1000, which gives a point in time in
 * milliseconds: 1700 seconds become 1,700,000. When the status changes, Running is taken away and
 * its ticking goes with it.
 */
function Elapsed({ job }: { job: WritingJob }) {
  const isRunning = job.status === 'queued' || job.status === 'running';
  return isRunning ? <Running job={job} /> : <Time at={now()} job={job} />;
}

/** Drawn anew each second. */
const Running = ({ job }: { job: WritingJob }) => <Time at={useSecondsSince(0) * 1000} job={job} />;

/**
 * Takes the moment from outside and keeps no clock, so the ticking and the still display share the
 * same wording and digits.
 */
const Time = ({ job, at }: { job: WritingJob; at: number }) => (
  <span className="text-caption text-text-muted">{localizedDigits(elapsedText(job, at), useLanguage())}</span>
);

function Quality({ report: { fixes, warnings, stats } }: { report: QualityReport }) {
  const t = useTexts();
  // Within this function words is the number of words in the article and hides the imported texts
  // of the same name. Something like words.retry can't be reached from here. The English label has
  // its own form for one: 1 gives '1 word', while 0 and 2 give '0 words' and '2 words'.
  const { words, internalLinks, images } = stats;
  return (
    <CollapsibleSection title={t('گزارش کیفیت', 'Quality report', 'تقرير الجودة')}>
      <div className="flex flex-col gap-8 text-caption">
        <div className="flex flex-wrap gap-6">
          <StatusChip label={t(`${words} کلمه`, words === 1 ? '1 word' : `${words} words`, `${words} كلمات`)} />
          <StatusChip
            label={t(
              `${internalLinks} لینک داخلی`,
              `Internal links: ${internalLinks}`,
              `روابط داخلية: ${internalLinks}`,
            )}
          />
          <StatusChip label={t(`${images} تصویر`, `Images: ${images}`, `الصور: ${images}`)} />
        </div>
        <Lines lines={fixes} title={t('اصلاح‌های خودکار', 'Automatic fixes', 'إصلاحات تلقائية')} />
        <Lines lines={warnings} title={t('هشدارها', 'Warnings', 'تحذيرات')} />
      </div>
    </CollapsibleSection>
  );
}

/**
 * Nothing is drawn for an empty list, not even the heading. The comparison matters: lines.length
 * on its own would put a 0 on the page, whereas false draws nothing. The text of a line is also
 * its key, so the lines of one list are expected to differ.
 */
const Lines = ({ title, lines }: { title: string; lines: readonly string[] }) =>
  lines.length > 0 && (
    <div>
      <h4 className="font-bold">{title}</h4>
      <ul className="list-disc ps-16">
        {lines.map((line) => (
          <li dir="auto" key={line}>
            {line}
          </li>
        ))}
      </ul>
    </div>
  );
