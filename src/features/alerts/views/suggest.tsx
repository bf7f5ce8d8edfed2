// Asks the server which alerts would be worth having, and offers them one by one.
import { useAtomValue } from 'jotai';
import { useState } from 'react';
import { awaitedText } from '#core/model/alerts/wording.ts';
import { tr, useTexts } from '#core/state/language.ts';
import { AppButton } from '#core/ui/buttons/app-button.tsx';
import { AppSheetFrame } from '#core/ui/messages/sheet-frame.tsx';
import { showAppSheet, useCloseSheet } from '#core/ui/messages/sheets.ts';
import { showErrorToast, showToast } from '#core/ui/messages/toast.tsx';
import { showUndoMessage } from '#core/ui/messages/undo.tsx';
import { tick } from '#core/ui/theme/motion.ts';
import { removeAlert } from '../store/changes.ts';
import { fetchSuggestions, type SuggestedAlert } from '../store/suggestions.ts';
import { alertWriterProvider } from '../store/wording.ts';
import { openAlertForm } from './open.tsx';
import { SourceTile } from './source-tile.tsx';

/**
 * Ends in one of three ways: a toast with the error, the sheet with the suggestions, or a toast
 * that nothing is needed. The sheet is therefore never opened on an empty list.
 */
export async function suggestAlerts() {
  tick();
  const answer = await fetchSuggestions();
  if (!answer.ok) return showErrorToast(answer.error);
  if (answer.value.length > 0) return showAppSheet<void>(() => <SuggestionsSheet suggestions={answer.value} />);
  showToast({
    kind: 'success',
    icon: 'check_circle',
    title: tr('فعلاً هشدار تازه‌ای لازم نداری 👌', 'No new alert needed right now 👌', 'لا حاجة إلى تنبيه جديد الآن 👌'),
  });
}

/**
 * `shart` is left out on purpose of the comparison's result: two suggestions with different
 * conditions on the same thing count as one, so accepting either takes both from the list. The row
 * keys do include it, because such a pair can stand side by side until then.
 */
const isSame = (one: SuggestedAlert, other: SuggestedAlert) =>
  one.manba === other.manba && one.marjaId === other.marjaId;

function SuggestionsSheet({ suggestions }: { suggestions: readonly SuggestedAlert[] }) {
  const t = useTexts();
  const close = useCloseSheet();
  // The prop is only the starting value. From here on the sheet keeps its own list, which shrinks
  // as suggestions are accepted.
  const [left, setLeft] = useState(suggestions);
  // The suggestion whose form is open, if any. While it is set, the buttons of all rows are
  // disabled, so only one can be handled at a time.
  const [adding, setAdding] = useState<SuggestedAlert>();
  // Marks the row, waits for the form, and takes the suggestion away only if an alert was really
  // saved. When the form is closed without saving, the row becomes usable again and stays.
  const add = async (suggestion: SuggestedAlert) => {
    setAdding(suggestion);
    const alert = await openAlertForm({ draft: suggestion });
    setAdding(undefined);
    if (!alert) return;
    // `left` is the list from the render in which the button was pressed. It is still current
    // after the wait, since no other row could be added meanwhile.
    const others = left.filter((other) => !isSame(other, suggestion));
    setLeft(others);
    showUndoMessage({
      text: t('هشدار ساخته شد', 'Alert created', 'تم إنشاء التنبيه'),
      icon: 'notifications_active',
      tone: 'success',
      // Undo deletes the alert that was just saved, but does not put the suggestion back. A failed
      // removal is shown as a toast instead of being lost.
      onAction: () => void removeAlert(alert).catch(showErrorToast),
    });
    // Checks `others` because `left` keeps its old value until the next render. After the last
    // suggestion the sheet has nothing more to offer.
    if (others.length === 0) close();
  };
  return (
    <AppSheetFrame title={t('چند هشدار پیشنهاد دارم', 'A few alerts worth setting', 'بعض التنبيهات التي تستحق الضبط')}>
      <div className="flex flex-col gap-10">
        <p className="text-body text-text-secondary">
          {t(
            'هر کدام را خواستی با «اضافه کن» بساز؛ فرمِ پُرشده باز می‌شود و عدد را می‌توانی عوض کنی.',
            'Tap “Add” on any of them; the form opens prefilled and you can change the number.',
            'اضغط «أضف» على أيٍّ منها؛ يُفتح النموذج معبّأً ويمكنك تغيير الرقم.',
          )}
        </p>
        {left.map((suggestion) => (
          <SuggestionRow
            isBusy={adding === suggestion}
            isIdle={!adding}
            key={`${suggestion.manba} ${suggestion.marjaId} ${suggestion.shart}`}
            onAdd={() => void add(suggestion)}
            suggestion={suggestion}
          />
        ))}
      </div>
    </AppSheetFrame>
  );
}

/**
 * The two flags give three looks. With no form open, `isIdle` holds for each row; once one is, its
 * own row shows a busy button and the others fade.
 */
interface SuggestionRowProps {
  suggestion: SuggestedAlert;
  isBusy: boolean;
  isIdle: boolean;
  onAdd: () => void;
}

function SuggestionRow({ suggestion, isBusy, isIdle, onAdd }: SuggestionRowProps) {
  const t = useTexts();
  const writer = useAtomValue(alertWriterProvider);
  return (
    <div
      className={`flex items-start gap-12 rounded-16 border border-border bg-surface p-12 ${isIdle || isBusy ? '' : 'opacity-55'}`}
    >
      <SourceTile source={suggestion.manba} />
      <div className="flex whole-words flex-col items-start gap-4">
        <p className="text-body font-bold">{suggestion.reason}</p>
        <p className="text-caption text-text-secondary">{awaitedText(suggestion, suggestion.marjaName, writer)}</p>
        <AppButton
          disabled={!isIdle}
          icon="add"
          label={t('اضافه کن', 'Add', 'أضف')}
          loading={isBusy}
          onPress={onAdd}
          size="xs"
          variant="tertiary"
        />
      </div>
    </div>
  );
}
