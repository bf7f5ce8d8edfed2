// How people rated the answers, and what the office made of it.
import { useAtomValue } from 'jotai';
import { useEffect, useState } from 'react';
import { RowCard, revisionOf } from '#admin/common/index.ts';
import { complaints } from '#core/model/assistant-complaints.ts';
import { type ReviewStatus, reviewStatuses } from '#core/model/records/answer-review.ts';
import { words } from '#core/model/words.ts';
import { useTexts } from '#core/state/language.ts';
import { useAgo } from '#core/state/today.ts';
import type { AppBadgeVariant } from '#core/ui/cards/status-chip.tsx';
import { StatusChip } from '#core/ui/cards/status-chip.tsx';
import { SegmentedFilter } from '#core/ui/fields/segmented-filter.tsx';
import { PagedListView, usePagedList } from '#core/ui/lists/paged-list-view.tsx';
import { EmptyStateView } from '#core/ui/messages/state-panels.tsx';
import { feedbackApi, feedbackTable, type Rated } from '../../store/feedback.ts';
import { openRated } from './rated-sheet.tsx';
import { statusTexts } from './status-texts.ts';
import { Thumb } from './thumb.tsx';

/**
 * Keyed by ReviewStatus, so a status added to that type fails to compile until it gets a tone
 * here.
 */
const tones: Readonly<Record<ReviewStatus, AppBadgeVariant>> = {
  new: 'warning',
  reviewing: 'info',
  resolved: 'success',
  wontfix: 'neutral',
};

/**
 * The chosen status drives both the request and the wording of the empty view: under 'all' an
 * empty list means that nobody has rated yet, under a status merely that nothing is in that state.
 */
export function FeedbackTab() {
  const t = useTexts();
  const [status, setStatus] = useState<ReviewStatus | 'all'>('all');
  // 'all' exists for the filter alone and is not sent: it gives {}, while 'resolved' gives {
  // status: 'resolved' }.
  const query = status === 'all' ? {} : { status };
  // The status goes in a second time, beside the fetch function, because it is what tells one list
  // from another when the filter changes.
  const list = usePagedList((page, limit) => feedbackApi.fetchPage(page, limit, query), status, 25);
  // Subscribing to the revision of the feedback table makes this tab render again when that
  // revision changes, which in turn sets off the effect below.
  const revision = useAtomValue(revisionOf(feedbackTable));
  // biome-ignore lint/correctness/useExhaustiveDependencies: what was changed is the reason to read again
  useEffect(() => {
    // Effects also run on mount. Without this check the tab would ask for a refresh before the
    // first load had finished.
    if (list.state.loadedOnce) void list.refresh();
  }, [list, revision]);
  return (
    <PagedListView
      controller={list}
      emptyView={
        <EmptyStateView
          icon="thumbs_up_down"
          message={
            status === 'all'
              ? t(
                  'هنوز هیچ کاربری به جواب‌های دستیار امتیاز نداده.',
                  'No user has rated an assistant answer yet.',
                  'لم يُقيّم أي مستخدم إجابات المساعد بعد.',
                )
              : t('در این وضعیت چیزی نیست.', 'Nothing has this status.', 'لا شيء بهذه الحالة.')
          }
          title={t('بازخوردی نیست', 'No feedback', 'لا توجد ملاحظات')}
        />
      }
      header={
        <div className="pb-12">
          <SegmentedFilter
            expand={false}
            label={t('وضعیت', 'Status', 'الحالة')}
            onChanged={setStatus}
            segments={[
              { key: 'all', label: t(...words.all) },
              ...reviewStatuses.map((key) => ({ key, label: t(...statusTexts[key]) })),
            ]}
            selectedKey={status}
          />
        </div>
      }
      itemBuilder={(rated) => (
        <div className="pb-8">
          <RatedRow rated={rated} />
        </div>
      )}
      onRefresh={list.refresh}
      padding="pt-4"
    />
  );
}

/**
 * A reason without an entry in complaints is shown as its raw key, repeated three times because t
 * takes one text for each language. An empty question gets a substitute title, and a row without
 * createdAt simply has no age chip. Pressing the row opens the sheet with this same record, which
 * serves there until the details arrive.
 */
function RatedRow({ rated }: { rated: Rated }) {
  const t = useTexts();
  const ago = useAgo();
  const { question, comment, reasons, status, createdAt, rating } = rated;
  return (
    <RowCard
      below={
        <div className="flex flex-wrap gap-6">
          <StatusChip label={t(...statusTexts[status])} variant={tones[status]} />
          {reasons.map((reason) => (
            <StatusChip key={reason} label={t(...(complaints[reason] ?? [reason, reason, reason]))} />
          ))}
          {createdAt && <StatusChip label={ago(createdAt)} />}
        </div>
      }
      detail={comment}
      face={{ view: <Thumb rating={rating} /> }}
      onPress={() => void openRated(rated)}
      title={question || t('بدون متن سؤال', 'Without the question', 'دون نص السؤال')}
    />
  );
}
