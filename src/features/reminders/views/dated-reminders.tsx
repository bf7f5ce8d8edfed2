// The reminders for certain moments, with a way to hand them on as a report.
import { useAtomValue } from 'jotai';
import { formatJalaliDateTime } from '#core/model/jalali.ts';
import type { Reminder } from '#core/model/records/reminder.ts';
import { words } from '#core/model/words.ts';
import { now } from '#core/platform/phone.ts';
import { appStore } from '#core/state/app-store.ts';
import { localeControllerProvider, tr, useLanguage, useTexts } from '#core/state/language.ts';
import { AppButton } from '#core/ui/buttons/app-button.tsx';
import { StatusChip } from '#core/ui/cards/status-chip.tsx';
import { Icon } from '#core/ui/icons/icon.tsx';
import { SwipeToDelete } from '#core/ui/lists/swipe-to-delete.tsx';
import { LoadingSkeleton } from '#core/ui/messages/loading-skeleton.tsx';
import { EmptyNotice } from '#core/ui/messages/state-panels.tsx';
import { showReportExportSheet } from '#features/export/index.ts';
import { stateOf } from '../logic/dated.ts';
import { buildRemindersReport, stateLabels } from '../logic/report.ts';
import { datedReminders, datedRemindersProvider } from '../store/reminders.ts';
import { openDatedForm } from './open.tsx';
import { addDatedText, deletedText } from './texts.ts';

/**
 * The report is passed as a function, so language and time are read when it is built, not when the
 * button is pressed. Outside a component there are no hooks, hence the direct look into the store.
 */
const exportReminders = (reminders: readonly Reminder[]) =>
  showReportExportSheet(() => buildRemindersReport(reminders, appStore().get(localeControllerProvider), now()), {
    title: tr('خروجی یادآورها', 'Export reminders', 'تصدير التذكيرات'),
    presets: [],
    offerCharts: false,
  });

/**
 * Tells three answers apart: undefined is not read yet, 'failed' could not be read, and a list may
 * be empty. Adding is offered in the last two, so a failed reading does not stop a person from
 * setting a reminder; exporting needs at least one.
 */
export function DatedReminders() {
  const t = useTexts();
  const known = useAtomValue(datedRemindersProvider);
  // Only undefined ends here. An empty array and the word 'failed' both count as true in
  // JavaScript and go on to their own notices.
  if (!known) return <LoadingSkeleton blocks={1} padding="none" />;
  // A failure is treated as an empty list, so the length can be asked below. `known` is still
  // needed to choose the notice: without it, a failed reading would claim that there are no
  // reminders.
  const reminders = known === 'failed' ? [] : known;
  return (
    <div className="flex flex-col gap-10">
      <div className="flex flex-wrap gap-8">
        <AppButton icon="add" label={addDatedText(t)} onPress={() => void openDatedForm()} size="sm" />
        {reminders.length > 0 && (
          <AppButton
            icon="download"
            label={t(...words.export)}
            onPress={() => void exportReminders(reminders)}
            size="sm"
            variant="ghost"
          />
        )}
      </div>
      {reminders.length > 0 ? (
        <div>
          {reminders.map((reminder) => (
            <DatedReminder key={reminder.id} reminder={reminder} />
          ))}
        </div>
      ) : known === 'failed' ? (
        <EmptyNotice
          message={t(
            'وقتی اینترنت وصل شد دوباره امتحان کن.',
            'Try again once you are back online.',
            'أعد المحاولة عند عودة الاتصال.',
          )}
          title={t('یادآورها خوانده نشدند', 'The reminders couldn’t be loaded', 'تعذّرت قراءة التذكيرات')}
        />
      ) : (
        <EmptyNotice
          message={t(
            'برای سررسیدها و کارها یادآور بسازید.',
            'Create reminders for due dates and tasks.',
            'أنشئ تذكيرات للاستحقاقات والمهام.',
          )}
          title={t('یادآوری نیست', 'No reminders', 'لا توجد تذكيرات')}
        />
      )}
    </div>
  );
}

/**
 * A tap opens the form and a swipe deletes. While a deletion can still be undone,
 * `datedRemindersProvider` leaves the reminder out, so its row is gone before the deletion is
 * final and returns when it is undone.
 */
function DatedReminder({ reminder }: { reminder: Reminder }) {
  const t = useTexts();
  const language = useLanguage();
  // Both can be lacking: a title of nothing but spaces shows the word for untitled, and without a
  // date the second line is left out.
  const { id, title, at } = reminder;
  // An active reminder gets the coloured icon and no chip. Any other state is named by a chip,
  // with the labels that the report module exports, so a new state needs its label there.
  const state = stateOf(reminder);
  return (
    <SwipeToDelete
      deletedMessage={deletedText(t)}
      deletePolicy="undoOnly"
      itemId={id}
      onDelete={datedReminders.deletion(id)}
      onPress={() => void openDatedForm(reminder)}
    >
      <div className="capped-growth flex items-center gap-12 rounded-16 border border-border bg-surface px-14 py-12">
        <Icon className={state === 'active' ? 'text-primary' : 'text-icon-muted'} name="notifications" size={22} />
        <span className="whole-words">
          <span className="line-clamp-2 text-body font-semibold">{title.trim() || t(...words.untitled)}</span>
          {at && <span className="block text-caption text-text-muted">{formatJalaliDateTime(at, language)}</span>}
        </span>
        {state !== 'active' && <StatusChip label={t(...stateLabels[state])} />}
      </div>
    </SwipeToDelete>
  );
}
