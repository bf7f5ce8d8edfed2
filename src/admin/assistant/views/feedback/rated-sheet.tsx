// One rated answer in detail, and what becomes of the complaint.
import { useAtomValue, useSetAtom } from 'jotai';
import { Labelled } from '#admin/common/index.ts';
import { AnswerView } from '#core/live/answer-view.tsx';
import { complaints } from '#core/model/assistant-complaints.ts';
import { type AnswerReview, reviewStatuses } from '#core/model/records/answer-review.ts';
import { useServerText } from '#core/money/index.ts';
import { dataOrThrow } from '#core/network/index.ts';
import { tr, useTexts } from '#core/state/language.ts';
import { StatusChip } from '#core/ui/cards/status-chip.tsx';
import { AppTextField } from '#core/ui/fields/app-text-field.tsx';
import { SegmentedFilter } from '#core/ui/fields/segmented-filter.tsx';
import { useFormState } from '#core/ui/messages/form-state.ts';
import { AppSheetFrame } from '#core/ui/messages/sheet-frame.tsx';
import { showAppSheet } from '#core/ui/messages/sheets.ts';
import { showToast } from '#core/ui/messages/toast.tsx';
import { FormSheet } from '#core/ui/pages/form-sheet.tsx';
import { PartHeading } from '#core/ui/pages/headings.tsx';
import { type Rated, type RatedInDetail, ratedProvider, reviewAnswer } from '../../store/feedback.ts';
import { useMayTeach } from '../use-may-teach.ts';
import { statusTexts } from './status-texts.ts';
import { Thumb } from './thumb.tsx';

export const openRated = (rated: Rated) => showAppSheet<true>(() => <RatedSheet rated={rated} />);

/**
 * Holds the triage form for those who may teach, and the bare details for the others. The row that
 * was pressed fills the form at first, and the loaded record takes over as soon as it is there.
 */
function RatedSheet({ rated }: { rated: Rated }) {
  const t = useTexts();
  const mayTeach = useMayTeach();
  const { id } = rated;
  // Details below reads the same provider with the same id, so the form and the details above it
  // draw on one snapshot.
  const { value } = useAtomValue(ratedProvider(id));
  // The row already carries status and resolution, so the form has something to show while the
  // details load or if they fail.
  const { status, resolution } = value ?? rated;
  const before: AnswerReview = { status, resolution };
  // Holds just the fields that the user touched, not a full copy. If the details arrive after
  // typing has begun, untouched fields follow the loaded record and the typed ones stay.
  const [edits, setEdits] = useFormState<Partial<AnswerReview>>({});
  // Edits come last so that they win: status 'new' with resolution 'a', edited to { status:
  // 'resolved' }, gives 'resolved' with 'a'.
  const review = { ...before, ...edits };
  const title = t('جزئیات بازخورد', 'Feedback details', 'تفاصيل الملاحظة');
  // This return has to stay below the hooks above, as React needs them called in the same order on
  // each render.
  if (!mayTeach) {
    return (
      <AppSheetFrame title={title}>
        <Details id={id} />
      </AppSheetFrame>
    );
  }
  const statusLabel = t('تریاژ', 'Triage', 'الفرز');
  // Saving hands over both the state before and the edited review, and dataOrThrow turns a failed
  // result into a rejection of save, so onSaved is not reached as if all went well. Both fields
  // change the edits through the updater form, which keeps the other field's edit when one of them
  // changes.
  return (
    <FormSheet
      onSaved={() => showToast({ kind: 'success', title: tr('تریاژ ثبت شد', 'Triage saved', 'تم حفظ الفرز') })}
      save={async (signal) => dataOrThrow(await reviewAnswer(rated, before, review, { signal }))}
      saveLabel={t('ثبت تریاژ', 'Save triage', 'حفظ الفرز')}
      title={title}
    >
      <Details id={id} />
      <Labelled label={statusLabel}>
        <SegmentedFilter
          label={statusLabel}
          onChanged={(next) => setEdits((held) => ({ ...held, status: next }))}
          segments={reviewStatuses.map((key) => ({ key, label: t(...statusTexts[key]) }))}
          selectedKey={review.status}
        />
      </Labelled>
      <AppTextField
        label={t('توضیح (اختیاری، ثبت می‌ماند)', 'Note (optional, kept on record)', 'ملاحظة (اختياري، تبقى مسجَّلة)')}
        maxLines={3}
        minLines={3}
        onChanged={(next) => setEdits((held) => ({ ...held, resolution: next }))}
        value={review.resolution}
      />
    </FormSheet>
  );
}

/**
 * Reads and renews through one provider: the value feeds the view, and the setter, called with
 * 'now', serves the retry button.
 */
function Details({ id }: { id: string }) {
  const t = useTexts();
  const detail = useAtomValue(ratedProvider(id));
  const renew = useSetAtom(ratedProvider(id));
  return (
    <AnswerView
      notOfferedText={t('جزئیاتی نیست', 'No details', 'لا توجد تفاصيل')}
      onRetry={() => void renew('now')}
      snapshot={detail}
    >
      {(rated) => <Told rated={rated} />}
    </AnswerView>
  );
}

/**
 * Lays out the loaded record. The answer passes through useServerText before it is shown, while
 * the question and the comment appear as they were written.
 */
function Told({ rated }: { rated: RatedInDetail }) {
  const t = useTexts();
  const shown = useServerText();
  const { rating, userMobile, question, answer, comment, reasons, tools, source, telemetry } = rated;
  // Question and answer keep their place with a dash when empty. The other three spread an empty
  // array when there is nothing to tell, so they leave no bare label behind.
  const texts: readonly (readonly [string, string])[] = [
    [t('سؤال', 'Question', 'السؤال'), question || '—'],
    [t('پاسخ', 'Answer', 'الإجابة'), answer ? shown(answer) : '—'],
    ...(comment ? [[t('توضیح کاربر', 'User comment', 'تعليق المستخدم'), comment] as const] : []),
    ...(tools.length > 0
      ? [[t('ابزارهای استفاده‌شده', 'Tools used', 'الأدوات المستخدَمة'), tools.join('، ')] as const]
      : []),
    ...(source ? [[t('دانش مرتبط', 'Linked knowledge', 'المعرفة المرتبطة'), source] as const] : []),
  ];
  // The label is the React key, so two texts must not share one in any language. Each text sits in
  // a bdi, which keeps mixed right-to-left and left-to-right writing from reordering its
  // surroundings. Telemetry entries with an empty text are left out, and empty:hidden removes the
  // grey box when no entry is left in it.
  return (
    <div className="flex flex-col gap-14">
      <div className="flex items-center justify-between gap-8">
        <Thumb rating={rating} />
        <bdi className="text-caption text-text-muted" dir="ltr">
          {userMobile}
        </bdi>
      </div>
      {texts.map(([label, text]) => (
        <div key={label}>
          <p className="text-caption font-bold text-text-muted">{label}</p>
          <p className="pt-4 text-body wrap-anywhere whitespace-pre-line">
            <bdi>{text}</bdi>
          </p>
        </div>
      ))}
      <div className="flex flex-wrap gap-6 empty:hidden">
        {reasons.map((reason) => (
          <StatusChip key={reason} label={t(...(complaints[reason] ?? [reason, reason, reason]))} variant="warning" />
        ))}
      </div>
      <section className="flex flex-col gap-6">
        <PartHeading>{t('این نوبت', 'This turn', 'هذه الجولة')}</PartHeading>
        {telemetry.length === 0 && (
          <p className="text-caption text-text-muted">
            {t('چیزی برای این نوبت ثبت نشده.', 'Nothing was recorded for this turn.', 'لم يُسجَّل شيء لهذه الجولة.')}
          </p>
        )}
        <dl className="flex flex-col gap-4 rounded-12 bg-surface-muted p-10 text-caption empty:hidden">
          {telemetry
            .filter(([, text]) => text !== '')
            .map(([name, text]) => (
              <div className="flex gap-8" key={name}>
                <dt className="font-bold">{name}:</dt>
                <dd className="min-w-0 wrap-anywhere">
                  <bdi>{text}</bdi>
                </dd>
              </div>
            ))}
        </dl>
      </section>
    </div>
  );
}
