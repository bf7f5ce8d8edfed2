// What the person's own habits suggest for their reminders.
import { useAtomValue, useSetAtom } from 'jotai';
import type { ReminderSuggestionKind } from '#core/model/enums.ts';
import type { Texts } from '#core/model/language.ts';
import { useTexts } from '#core/state/language.ts';
import { type SuggestionItem, SuggestionRail } from '#core/ui/cards/suggestion-rail.tsx';
import { showSaveFailure } from '#core/ui/messages/toast.tsx';
import { colorOf } from '#core/ui/theme/palette.ts';
import type { ReminderSuggestion } from '../logic/suggestions.ts';
import { acceptSuggestion, dismissedRemindersProvider, reminderSuggestionsProvider } from '../store/suggestions.ts';

/**
 * Record over ReminderSuggestionKind makes the table complete: a kind added to that union fails
 * type checking until it has an entry here. Each entry builds everything the rail shows except the
 * id, which SuggestedReminders puts in from the suggestion itself.
 */
const looks: Readonly<
  Record<ReminderSuggestionKind, (t: Texts, suggestion: ReminderSuggestion) => Omit<SuggestionItem, 'id'>>
> = {
  // This entry takes only the texts, since its wording holds for every suggestion of its kind; the
  // value reads "Off" because it shows the state that accepting would change.
  enableDue: (t) => ({
    title: t('یادآور سررسید را روشن کن', 'Turn on the due-date reminder', 'شغّل تذكير الاستحقاق'),
    icon: 'notifications_active',
    color: colorOf('success'),
    value: t('خاموش', 'Off', 'مطفأ'),
    actionLabel: t('روشن کن', 'Turn on', 'تشغيل'),
  }),
  dueLead: (t) => ({
    title: t('۳ روز قبل از سررسید یادت بیندازم', 'Remind me 3 days before due dates', 'ذكّرني قبل ٣ أيام من الاستحقاق'),
    icon: 'event_available',
    color: colorOf('warning'),
    value: t('۳ روز', '3 days', '٣ أيام'),
    actionLabel: t('فعال کن', 'Enable', 'تفعيل'),
  }),
  // The only entry that reads the suggestion, since its value depends on the hour found for this
  // person.
  logHour: (t, { hour }) => {
    // Padding keeps two digits before the colon: hour 7 gives "07:00" and hour 21 gives "21:00".
    // Minutes are always zero, because the suggestion carries a whole hour.
    const time = `${String(hour).padStart(2, '0')}:00`;
    return {
      title: t('ساعتِ یادآور روزانه را هماهنگ کن', 'Match your daily reminder time', 'وائم وقت التذكير اليومي'),
      icon: 'schedule',
      color: colorOf('primary'),
      value: t(time, time, time),
      actionLabel: t('تنظیم', 'Set', 'ضبط'),
    };
  },
};

/**
 * Turns the suggestions into rail items through looks and sends the two answers back to the store:
 * accepting goes through acceptSuggestion, dismissing writes the id to dismissedRemindersProvider.
 */
export function SuggestedReminders() {
  const t = useTexts();
  const suggestions = useAtomValue(reminderSuggestionsProvider);
  const dismiss = useSetAtom(dismissedRemindersProvider);
  // The rail hands back its own item, which lacks the kind and hour, so the full suggestion is
  // found again by id. If it has left the list by then, the press does nothing.
  const accept = (item: SuggestionItem) => {
    const suggestion = suggestions.find(({ id }) => id === item.id);
    // Nobody awaits this promise, so a failed save has to be caught here to reach the person as a
    // message.
    if (suggestion) acceptSuggestion(suggestion).catch(showSaveFailure);
  };
  return (
    <SuggestionRail
      items={suggestions.map((suggestion) => ({ id: suggestion.id, ...looks[suggestion.kind](t, suggestion) }))}
      onAction={accept}
      onDismiss={({ id }) => dismiss(id)}
      subtitle={t('از عادت‌های خودت', 'From your own habits', 'من عاداتك')}
      title={t('یادآورِ پیشنهادی', 'Suggested reminder', 'تذكير مقترح')}
    />
  );
}
