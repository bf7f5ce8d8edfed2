// Brings an article out, at once or at a time of its own, and takes it back.
import { useAtomValue } from 'jotai';
import { useState } from 'react';
import { onlyPublishers, useEditorState } from '#admin/editor/index.ts';
import { permissionSetProvider } from '#core/auth/index.ts';
import { formatPercent } from '#core/model/format.ts';
import { formatJalaliDateTime, timeOfDay } from '#core/model/jalali.ts';
import type { TextTriple } from '#core/model/language.ts';
import type { Article } from '#core/model/records/article.ts';
import { openOutside } from '#core/navigation/index.ts';
import type { ApiResult } from '#core/network/index.ts';
import { now } from '#core/platform/phone.ts';
import { useLanguage, useTexts } from '#core/state/language.ts';
import { AppButton } from '#core/ui/buttons/app-button.tsx';
import { AppCard } from '#core/ui/cards/app-card.tsx';
import { type AppBadgeVariant, StatusChip } from '#core/ui/cards/status-chip.tsx';
import { ProgressRing } from '#core/ui/charts/progress-ring.tsx';
import { showJalaliDatePicker } from '#core/ui/fields/jalali-date-picker.tsx';
import { showTimeOfDayPicker } from '#core/ui/fields/time-of-day-picker.tsx';
import { Icon, type IconName } from '#core/ui/icons/icon.tsx';
import { showConfirmSheet } from '#core/ui/messages/confirm-sheet.tsx';
import { AppSheetFrame } from '#core/ui/messages/sheet-frame.tsx';
import { showAppSheet, useCloseSheet } from '#core/ui/messages/sheets.ts';
import { showErrorToast, showToast } from '#core/ui/messages/toast.tsx';
import { useColors } from '#core/ui/theme/accent-tone.tsx';
import { tick } from '#core/ui/theme/motion.ts';
import { readableColorOf } from '#core/ui/theme/palette.ts';
import { type Check, checksOf, type Level, mayGoOut, scoreOf } from '../logic/readiness.ts';
import { publish, schedule, siteAddress, takeBack } from '../store/articles.ts';
import { picturesOf } from '../store/pictures.ts';
import type { Desk } from './desk.ts';

export const openPublishing = (desk: Desk) => showAppSheet<void>(() => <PublishSheet {...desk} />);

/**
 * Each change goes through run, which takes care of the busy state, the messages and the closing.
 * What it is given differs: saved alone, after(...) for a save followed by an action, or takeBack
 * directly. The checks are worked out from the draft on each render, so they follow the text
 * before it is saved.
 */
function PublishSheet({ editor }: Desk) {
  const t = useTexts();
  const language = useLanguage();
  const close = useCloseSheet();
  const state = useEditorState(editor);
  const { allows } = useAtomValue(permissionSetProvider);
  // Falls back to an empty list while there is no value, so until the pictures have arrived the
  // cover does not count as open.
  const { value: pictures = [] } = useAtomValue(picturesOf(state.record?.id ?? ''));
  const [isBusy, setBusy] = useState(false);
  const { draft, record, hasChanges } = state;
  // Says whether a cover is still expected. In an AI-generated article, slot 0 with any status but
  // "done" gives true; if only slots 1 and 2 are unfinished it is false, and so it is for an
  // article that is not AI-generated.
  const isCoverOpen =
    record?.aiGenerated === true && pictures.some(({ slot, status }) => slot === 0 && status !== 'done');
  // The cover id comes from the record and not from the draft, because a cover goes to the server
  // at once and is not part of what is being written. Without a record it is null.
  const checks = checksOf({ ...draft, coverId: record?.coverId ?? null }, isCoverOpen);
  const mayPublish = allows('article_publish');
  // Going out needs passing checks, the permission and no change under way. Taking back asks for
  // the last two alone, so an article whose checks fail can still be withdrawn.
  const canAct = mayGoOut(checks) && mayPublish && !isBusy;
  // An article without a record yet is treated as a draft.
  const status = record?.status ?? 'draft';

  // Turns the yes or no of saveAll into an ApiResult, so that run and after can handle a save like
  // any other request. The record is read from editor.state after the save, since the one from
  // this render may be missing or outdated by then.
  const saved = async (): Promise<ApiResult<Article>> => {
    if (await editor.saveAll()) return { ok: true, value: editor.state.record! };
    // If the save failed without leaving an error, an empty validation error takes its place,
    // because a failed ApiResult has to carry one.
    return { ok: false, error: editor.state.saveError ?? { kind: 'validation', fieldErrors: {} } };
  };
  // On failure the sheet stays open with its buttons enabled again, so the user can retry. The
  // sheet closes after success alone. The busy state is cleared before the answer is looked at,
  // which covers both outcomes.
  const run = async (done: string, change: () => Promise<ApiResult<Article>>) => {
    setBusy(true);
    const answer = await change();
    setBusy(false);
    if (!answer.ok) return showErrorToast(answer.error);
    tick('medium');
    showToast({ kind: 'success', title: done });
    close();
  };
  /** With the last word of the text; what is taken back does not wait for that. */
  const after = (action: (id: string) => Promise<ApiResult<Article>>) => async () => {
    // If the save fails, the action is not called and the save's own error goes back to run. An
    // article is thus not published or scheduled with older text than the one on screen.
    const answer = await saved();
    return answer.ok ? editor.act(action) : answer;
  };
  // Asks for a day, then a time, and schedules the article for that moment. The usual start relies
  // on setHours carrying over: hour 33 on 31 March becomes 09:00 on 1 April, in the device's local
  // time.
  const askForTime = async () => {
    // Tomorrow at nine.
    const usual = new Date(new Date(now()).setHours(24 + 9, 0, 0, 0));
    // Changing an existing schedule starts from its present day and time.
    const start = record?.scheduledAt ? new Date(record.scheduledAt) : usual;
    const day = await showJalaliDatePicker(start);
    // The time picker opens after a day has been chosen, and leaving either picker ends everything
    // without a message.
    const time = day && (await showTimeOfDayPicker(timeOfDay(start)));
    if (!time) return;
    // "14:30" becomes 14 and 30.
    const [hour, minute] = time.split(':').map(Number) as [number, number];
    // setHours changes day itself and returns milliseconds, hence the new Date around it. Seconds
    // and milliseconds are set to zero, so the article is due on the full minute.
    const moment = new Date(day.setHours(hour, minute, 0, 0));
    // Checked after both pickers have closed, as time passes while they are open. A moment equal
    // to the present is refused too. What is sent is the ISO form in UTC, so the local choice of
    // the user keeps its meaning on the server.
    if (+moment > now()) {
      const text = t('انتشار زمان‌بندی شد', 'Publishing scheduled', 'جُدول النشر');
      return run(
        text,
        after((id) => schedule(id, moment.toISOString())),
      );
    }
    showToast({ kind: 'danger', title: t('این زمان گذشته است', 'That time has already passed', 'لقد مضى هذا الوقت') });
  };
  // Asks first, since readers lose the page. Cancelling a schedule further down runs the same
  // takeBack without a question, as that article is not out yet.
  const unpublish = async () => {
    const isSure = await showConfirmSheet({
      title: t('این مقاله از سایت برداشته شود؟', 'Unpublish this article?', 'إلغاء نشر هذه المقالة؟'),
      message: t(
        'مقاله از سایت برداشته و دوباره پیش‌نویس می‌شود.',
        'The article leaves the site and goes back to draft.',
        'تُزال المقالة من الموقع وتعود مسودة.',
      ),
      confirmLabel: t('لغو انتشار', 'Unpublish', 'إلغاء النشر'),
      destructive: true,
    });
    // Unsaved changes are not sent along: takeBack is passed to the editor without after.
    // Declining leaves the publishing sheet as it was.
    if (isSure) {
      void run(t('انتشار مقاله لغو شد', 'Article unpublished', 'أُلغي نشر المقالة'), () => editor.act(takeBack));
    }
  };

  // The status picks the buttons. For a published article, changes go out with saved alone,
  // without calling publish again. For a scheduled one, saved likewise sends the changes without
  // calling schedule, and "Publish now" turns light so that "Save changes" stands out. Every
  // status other than published lands in the second branch, so a new article gets "Publish now"
  // and "Schedule" there.
  return (
    <AppSheetFrame title={t('انتشار مقاله', 'Publish article', 'نشر المقالة')}>
      <div className="flex flex-col gap-16">
        <Readiness checks={checks} />
        {status === 'scheduled' && record?.scheduledAt && (
          <AppCard padding="flex items-center gap-10 p-12 text-body" raised={false} variant="soft">
            <Icon name="schedule" size={20} />
            {t(
              `انتشار در ${formatJalaliDateTime(record.scheduledAt, language)}`,
              `Scheduled for ${formatJalaliDateTime(record.scheduledAt, language)}`,
              `مجدولة في ${formatJalaliDateTime(record.scheduledAt, language)}`,
            )}
          </AppCard>
        )}
        <Checklist checks={checks} />
        {!mayGoOut(checks) && (
          <p className="text-caption text-danger">
            {t(
              'برای انتشار، عنوان و متن لازم است.',
              'A title and body are required to publish.',
              'يلزم عنوان ونص للنشر.',
            )}
          </p>
        )}
        {!mayPublish && (
          <p className="text-caption text-text-muted">
            {status !== 'draft'
              ? t(...onlyPublishers)
              : t(
                  'انتشار با همکاری است که دسترسی آن را دارد.',
                  'A colleague who may publish brings it out.',
                  'ينشرها زميل لديه صلاحية النشر.',
                )}
          </p>
        )}
        <div className="flex flex-col gap-8">
          {status === 'published' ? (
            <>
              {hasChanges && (
                <AppButton
                  disabled={!canAct}
                  fullWidth
                  icon="cloud_upload"
                  label={t('انتشار تغییرات', 'Publish changes', 'نشر التغييرات')}
                  loading={isBusy}
                  onPress={() => void run(t('تغییرات منتشر شد', 'Changes published', 'نُشرت التغييرات'), saved)}
                />
              )}
              <AppButton
                fullWidth
                icon="open_in_new"
                label={t('دیدن در سایت', 'View on site', 'عرض في الموقع')}
                onPress={() => void openOutside(siteAddress(record!.slug))}
                variant="light"
              />
              {mayPublish && (
                <AppButton
                  color={readableColorOf('danger')}
                  disabled={isBusy}
                  fullWidth
                  icon="visibility_off"
                  label={t('لغو انتشار', 'Unpublish', 'إلغاء النشر')}
                  onPress={() => void unpublish()}
                  variant="ghost"
                />
              )}
            </>
          ) : (
            <>
              {status === 'scheduled' && hasChanges && (
                <AppButton
                  disabled={!canAct}
                  fullWidth
                  icon="check"
                  label={t('ذخیره‌ی تغییرات', 'Save changes', 'حفظ التغييرات')}
                  loading={isBusy}
                  onPress={() => void run(t('تغییرات ذخیره شد', 'Changes saved', 'حُفظت التغييرات'), saved)}
                />
              )}
              <AppButton
                disabled={!canAct}
                fullWidth
                icon="send"
                label={t('همین حالا منتشر کن', 'Publish now', 'انشر الآن')}
                loading={isBusy}
                onPress={() => void run(t('مقاله منتشر شد', 'Article published', 'نُشرت المقالة'), after(publish))}
                variant={status === 'scheduled' && hasChanges ? 'light' : 'primary'}
              />
              <AppButton
                disabled={!canAct}
                fullWidth
                icon="schedule"
                label={
                  status === 'scheduled'
                    ? t('تغییر زمان', 'Change time', 'تغيير الوقت')
                    : t('زمان‌بندی', 'Schedule', 'جدولة')
                }
                onPress={() => void askForTime()}
                variant="light"
              />
              {status === 'scheduled' && mayPublish && (
                <AppButton
                  color={readableColorOf('danger')}
                  disabled={isBusy}
                  fullWidth
                  icon="event_busy"
                  label={t('لغو زمان‌بندی', 'Cancel schedule', 'إلغاء الجدولة')}
                  onPress={() =>
                    void run(t('زمان‌بندی لغو شد', 'Schedule cancelled', 'أُلغيت الجدولة'), () => editor.act(takeBack))
                  }
                  variant="ghost"
                />
              )}
            </>
          )}
        </div>
        <p className="text-center text-caption text-text-muted">
          {t(
            'سایت چند ثانیه پس از انتشار به‌روز می‌شود.',
            'The website updates a few seconds after publishing.',
            'يُحدَّث الموقع بعد بضع ثوانٍ من النشر.',
          )}
        </p>
      </div>
    </AppSheetFrame>
  );
}

function Readiness({ checks }: { checks: readonly Check[] }) {
  const t = useTexts();
  const colors = useColors();
  // Runs on a scale to 100: the ring wants a fraction, so 85 is passed to it as 0.85, while
  // formatPercent gets 85 as it is.
  const score = scoreOf(checks);
  // Whether the article may go out is asked before the score, so it stays red however high the
  // score is. Once it may, 79 gives a warning and 80 counts as success.
  const tone = !mayGoOut(checks) ? 'danger' : score < 80 ? 'warning' : 'success';
  return (
    <div className="flex items-center gap-14">
      <ProgressRing color={colors[tone]} progress={score / 100} size={64}>
        <span className="text-label font-bold" style={{ color: readableColorOf(tone) }}>
          {formatPercent(score, useLanguage())}
        </span>
      </ProgressRing>
      <h3 className="text-title-medium">{t('آماده‌ی انتشار؟', 'Ready to publish?', 'جاهزة للنشر؟')}</h3>
    </div>
  );
}

/**
 * Typed by Level, so a level added there does not compile until it has a label and a colour here.
 */
const levels: Readonly<Record<Level, { readonly label: TextTriple; readonly variant: AppBadgeVariant }>> = {
  blocker: { label: ['لازم', 'Required', 'مطلوب'], variant: 'danger' },
  recommended: { label: ['پیشنهادی', 'Recommended', 'موصى به'], variant: 'warning' },
  tip: { label: ['نکته', 'Tip', 'نصيحة'], variant: 'neutral' },
};

/** What is still missing comes first. */
function Checklist({ checks }: { checks: readonly Check[] }) {
  // Number turns false into 0 and true into 1, which puts unmet checks on top. The sort is stable,
  // so within both groups the order of checksOf remains, and toSorted returns a new array, leaving
  // the shared readonly one untouched.
  const t = useTexts();
  return (
    <ul className="flex flex-col gap-10 text-body">
      {checks
        .toSorted((a, b) => Number(a.isPassed) - Number(b.isPassed))
        .map(({ key, level, isPassed, label }) => {
          // A passed check looks the same at every level. Among unmet ones a blocker gets a red
          // cross, while recommended and tip share the empty circle and are told apart by their
          // chip.
          const [icon, color]: readonly [IconName, string] = isPassed
            ? ['check_circle', 'text-success']
            : level === 'blocker'
              ? ['cancel', 'text-danger']
              : ['radio_button_unchecked', 'text-icon-muted'];
          // Icon and colour do not reach a screen reader, so unmet checks carry a hidden "Not
          // met:" before their label.
          return (
            <li className="flex items-center gap-10" key={key}>
              <Icon className={`shrink-0 ${color}`} name={icon} size={20} />
              {!isPassed && <span className="sr-only">{t('برقرار نیست:', 'Not met:', 'لم يتحقق:')}</span>}
              <span className={`whole-words ${isPassed ? 'text-text-muted' : ''}`}>{t(...label)}</span>
              {!isPassed && <StatusChip label={t(...levels[level].label)} variant={levels[level].variant} />}
            </li>
          );
        })}
    </ul>
  );
}
