// Questions that nothing could answer, those of one matter together. What many ask comes first.
import { useState } from 'react';
import { openRecordForm, ReportView } from '#admin/common/index.ts';
import { formatJalaliDateLong } from '#core/model/jalali.ts';
import type { TextTriple } from '#core/model/language.ts';
import { words } from '#core/model/words.ts';
import { tr, useLanguage, useTexts } from '#core/state/language.ts';
import { useAgo } from '#core/state/today.ts';
import { AppButton } from '#core/ui/buttons/app-button.tsx';
import { AppCard } from '#core/ui/cards/app-card.tsx';
import { StatusChip } from '#core/ui/cards/status-chip.tsx';
import { SegmentedFilter } from '#core/ui/fields/segmented-filter.tsx';
import { IncrementalListView } from '#core/ui/lists/incremental-list-view.tsx';
import { showConfirmSheet } from '#core/ui/messages/confirm-sheet.tsx';
import { EmptyStateView } from '#core/ui/messages/state-panels.tsx';
import { showErrorToast, showToast } from '#core/ui/messages/toast.tsx';
import { dismissGap, type Gap, gapsProvider } from '../store/gaps.ts';
import { answering } from './knowledge/records.tsx';
import { useMayTeach } from './use-may-teach.ts';

/**
 * What the office reads about one reason for a gap: the name shown on the chip and filter, and the
 * way to mend it.
 */
interface Bucket {
  readonly label: TextTriple;
  readonly remedy: TextTriple;
}

/**
 * The keys are compared with gap.bucket, so they must match it letter for letter. Their order here
 * is also the order of the filter segments, which are made from these entries. 'all' must not
 * become a key, as the filter uses it for no restriction.
 */
const buckets: Readonly<Record<string, Bucket>> = {
  no_template: {
    label: ['قالب ندارد', 'No template', 'لا يوجد قالب'],
    remedy: ['راه‌حل: نوشتن قالب جواب', 'Fix: write an answer template', 'الحل: كتابة قالب إجابة'],
  },
  slots_declined: {
    label: ['پارامتر فهمیده نشد', 'Parameter not understood', 'المعامل غير مفهوم'],
    remedy: ['راه‌حل: افزودن واژه‌ی استخراج‌کننده', 'Fix: add an extractor word', 'الحل: إضافة كلمة استخراج'],
  },
  no_tool: {
    label: ['ابزار نداریم', 'No matching tool', 'لا توجد أداة'],
    remedy: [
      'راه‌حل: تصمیم محصول درباره‌ی افزودن ابزار',
      'Fix: a product decision to add a tool',
      'الحل: قرار منتج لإضافة أداة',
    ],
  },
  no_answer: {
    label: ['بی‌جواب', 'Unanswered', 'بلا إجابة'],
    remedy: ['راه‌حل: نوشتن دانش تازه', 'Fix: write new knowledge', 'الحل: كتابة معرفة جديدة'],
  },
};

/**
 * The windows in days that the filter offers. The initial choice in GapsTab, 30, has to be among
 * them, or no segment would be marked at first.
 */
const windows = [7, 30, 90] as const;
/** One person alone may just be typing. */
const enoughUsers = 2;

/**
 * Two filters work at different depths. The days choose which report is asked for, so a change
 * there reads another one; the bucket just sifts the report already at hand and needs no request.
 */
export function GapsTab() {
  const t = useTexts();
  const [days, setDays] = useState<number>(30);
  // A plain string, since the segments come from the keys of buckets with 'all' put in front.
  const [bucket, setBucket] = useState('all');
  // Segment keys are strings, so the days travel as '7', '30' or '90' and are turned back into a
  // number before they reach gapsProvider.
  return (
    <div className="flex flex-col gap-14">
      <p className="text-caption text-text-muted">
        {t(
          'سؤال‌هایی که هیچ دانش یا ابزاری نتوانست جوابشان را بدهد، بر اساس شباهت کنار هم؛ پرتکرارترین‌ها اول. این تخته شواهد را نشان می‌دهد؛ قضاوت اینکه ابزار کم است با توست.',
          'Questions nothing could answer, clustered by similarity; busiest first. This shows the evidence; whether a tool is actually missing is your call.',
          'أسئلة لم يستطع أي شيء الإجابة عنها، مُجمَّعة حسب التشابه؛ الأكثر تكرارًا أولًا. هذه اللوحة تعرض الأدلة؛ والحكم بأن الأداة ناقصة متروك لك.',
        )}
      </p>
      <SegmentedFilter
        label={t('بازه', 'Window', 'الفترة')}
        onChanged={(key) => setDays(Number(key))}
        segments={windows.map((count) => ({
          key: String(count),
          label: t(`${count} روز`, `${count} days`, `${count} يومًا`),
        }))}
        selectedKey={String(days)}
      />
      <SegmentedFilter
        expand={false}
        label={t('دلیل', 'Reason', 'السبب')}
        onChanged={setBucket}
        segments={[
          { key: 'all', label: t(...words.all) },
          ...Object.entries(buckets).map(([key, { label }]) => ({ key, label: t(...label) })),
        ]}
        selectedKey={bucket}
      />
      <ReportView report={gapsProvider(days)} title={t('بی‌جواب‌ها', 'Gaps', 'الفجوات')}>
        {(gaps) => {
          // A gap whose bucket has no entry in buckets fits none of the named segments, but still
          // appears under 'all'.
          const shown = gaps.filter((gap) => bucket === 'all' || gap.bucket === bucket);
          if (shown.length === 0) return <NoGaps />;
          // A gap stands for several questions and is known by the first of its ids. The resetKey
          // joins both filters, such as '30-no_tool', so that a change of either one marks the
          // items as a new list.
          return (
            <IncrementalListView
              itemBuilder={(gap) => (
                <div className="pb-12" key={gap.ids[0]}>
                  <GapCard gap={gap} />
                </div>
              )}
              items={shown}
              resetKey={`${days}-${bucket}`}
            />
          );
        }}
      </ReportView>
    </div>
  );
}

function NoGaps() {
  const t = useTexts();
  return (
    <EmptyStateView
      icon="help_outline"
      message={t(
        'در این بازه، سؤالی بی‌جواب نمانده.',
        'No question went unanswered in this window.',
        'لم يبقَ أي سؤال بلا إجابة في هذه الفترة.',
      )}
      title={t('شکافی نیست', 'No gaps', 'لا توجد فجوات')}
    />
  );
}

/**
 * Shows the evidence for one group of similar questions, and offers the two ways to settle it to
 * those who may teach.
 */
function GapCard({ gap }: { gap: Gap }) {
  const t = useTexts();
  const language = useLanguage();
  const ago = useAgo();
  const mayTeach = useMayTeach();
  const { question, variants, count, users, firstAskedAt, lastAskedAt } = gap;
  // The record type promises a Bucket for any string, but a key that is not listed gives undefined
  // at run time. The chip and the remedy are therefore guarded below and must stay so.
  const bucket = buckets[gap.bucket];
  // People count here, not askings: one user asking 9 times stays below the threshold, while two
  // users asking once each reach it, as 2 >= 2.
  const isMany = users >= enoughUsers;
  // A missing time stays as it is instead of being formatted. The range further down needs both
  // dates and compares the finished texts, so two askings that read as the same date give no
  // "from, to" line.
  const [first, last] = [firstAskedAt, lastAskedAt].map((time) => time && formatJalaliDateLong(time, language));
  // The colours of the two number chips trade places at the threshold: above it the users stand
  // out in 'danger' and the askings turn neutral, below it the askings carry the 'warning'. At
  // most two variants are shown, however many the gap holds.
  return (
    <AppCard padding="flex flex-col gap-10 p-14" raised={false} variant={isMany ? 'warning' : 'surface'}>
      <p className="line-clamp-4 text-body-large font-bold wrap-anywhere">
        <bdi>{question}</bdi>
      </p>
      <div className="flex flex-wrap gap-6">
        {bucket && <StatusChip label={t(...bucket.label)} variant="info" />}
        <StatusChip
          label={t(`${users} کاربر`, `${users} users`, `${users} مستخدمين`)}
          variant={isMany ? 'danger' : 'primary'}
        />
        <StatusChip
          label={t(`${count} بار پرسیده شد`, `asked ${count} times`, `سُئل ${count} مرات`)}
          variant={isMany ? 'neutral' : 'warning'}
        />
        {isMany && (
          <StatusChip icon="warning_amber" label={t('بالای آستانه', 'Over threshold', 'فوق الحدّ')} variant="danger" />
        )}
        {lastAskedAt && <StatusChip label={`${t('آخرین بار: ', 'Last asked: ', 'آخر مرة: ')}${ago(lastAskedAt)}`} />}
      </div>
      {bucket && <p className="text-caption text-text-secondary">{t(...bucket.remedy)}</p>}
      {first && last && first !== last && (
        <p className="text-caption text-text-secondary">
          {t(`از ${first} تا ${last}`, `From ${first} to ${last}`, `من ${first} إلى ${last}`)}
        </p>
      )}
      {variants.length > 0 && (
        <div className="text-caption">
          <p className="font-bold text-text-secondary">{t('نمونه سؤال‌ها', 'Sample questions', 'أمثلة الأسئلة')}</p>
          {variants.slice(0, 2).map((variant) => (
            <p className="line-clamp-2 pt-4 wrap-anywhere" key={variant}>
              <bdi>{variant}</bdi>
            </p>
          ))}
        </div>
      )}
      {mayTeach && (
        <div className="flex flex-wrap gap-8">
          <AppButton
            icon="school"
            label={t('تبدیل به دانش', 'Turn into knowledge', 'تحويل إلى معرفة')}
            onPress={() => void answer(gap)}
            size="sm"
          />
          <AppButton
            icon="close"
            label={t('رد کردن', 'Dismiss', 'تجاهل')}
            onPress={() => void dismiss(gap)}
            size="sm"
            variant="outline"
          />
        </div>
      )}
    </AppCard>
  );
}

/**
 * Turns a gap into a record and then takes it off the list. The order matters: dismissing first
 * would lose the gap if the form were closed without a result.
 */
async function answer(gap: Gap) {
  if (!(await openRecordForm(answering(gap.question)))) return;
  // The form is done by now, so a failure here concerns the gap alone. It is reported, and nothing
  // undoes what the form did.
  const seen = await dismissGap(gap);
  if (!seen.ok) showErrorToast(seen.error);
}

/**
 * Asks first, since one press removes every question gathered under this gap. It runs outside
 * rendering, where hooks are not allowed, so the texts come from tr and not from useTexts.
 */
async function dismiss(gap: Gap) {
  const isSure = await showConfirmSheet({
    title: tr('رد کردن', 'Dismiss', 'تجاهل'),
    message: tr(
      'این سؤال‌ها از فهرست بی‌جواب‌ها می‌روند. اگر دوباره پرسیده شوند، از نو ثبت می‌شوند.',
      'These questions leave the list of gaps. If they come up again, they are recorded again.',
      'تُزال هذه الأسئلة من قائمة الفجوات. وإذا طُرحت مرة أخرى فستُسجَّل من جديد.',
    ),
    confirmLabel: tr('رد کردن', 'Dismiss', 'تجاهل'),
  });
  if (!isSure) return;
  const seen = await dismissGap(gap);
  if (!seen.ok) return showErrorToast(seen.error);
  // The number comes from the answer to the dismissal, not from gap.count, which tells how often
  // the question was asked.
  const count = seen.value;
  showToast({ kind: 'success', title: tr(`${count} مورد رد شد`, `${count} dismissed`, `تم تجاهل ${count}`) });
}
