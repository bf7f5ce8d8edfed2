// Says at the foot of an editor where the text stands, beside small facts about it.
import type { ReactNode } from 'react';
import type { Texts } from '#core/model/language.ts';
import { words } from '#core/model/words.ts';
import { errorMessageOf } from '#core/network/index.ts';
import { useTexts } from '#core/state/language.ts';
import { AppButton } from '#core/ui/buttons/app-button.tsx';
import { Icon, type IconName } from '#core/ui/icons/icon.tsx';
import { BusySpinner } from '#core/ui/messages/busy-spinner.tsx';
import { keepClear } from '#core/ui/messages/keep-clear.ts';
import type { EditorState } from '../logic/text-editor.ts';

/**
 * Saving and plain unsaved changes come without an icon; for saving, the bar draws a spinner
 * instead.
 */
interface Look {
  readonly icon?: IconName;
  readonly text: string;
  readonly color: string;
}

/**
 * The first match wins, so the order is the rule: a running save hides an earlier error, and an
 * error hides everything about changes. Moving the hasChanges check up would let a failed save
 * read as something milder.
 */
function lookOf(state: EditorState<unknown>, t: Texts): Look | undefined {
  const { isSaving, saveError, record, wasSaved, hasChanges, canBeSaved, isOut } = state;
  const muted = 'text-text-muted';
  if (isSaving) return { text: t('در حال ذخیره…', 'Saving…', 'جارٍ الحفظ…'), color: muted };
  if (saveError) return { icon: 'cloud_off', text: t('ذخیره نشد', 'Not saved', 'لم تُحفظ'), color: 'text-danger' };
  // With nothing changed, an existing record reads as saved, in green only if wasSaved is set and
  // muted otherwise. A new text that nobody has touched has no record and gets no look at all,
  // which leaves the status empty.
  if (!hasChanges) {
    const color = wasSaved ? 'text-success' : muted;
    return record === undefined ? undefined : { icon: 'cloud_done', text: t('ذخیره شد', 'Saved', 'تم الحفظ'), color };
  }
  if (!canBeSaved) {
    const text = t(
      'برای ذخیره، عنوان و متن لازم است',
      'A title and some text are needed to save',
      'يلزم عنوان ونص للحفظ',
    );
    return { icon: 'info_outline', text, color: muted };
  }
  // Changes to a text that is out get the warning colour, matching useTextEditor, which asks
  // before leaving in just this case.
  return isOut
    ? {
        icon: 'edit_note',
        text: t('تغییرات هنوز منتشر نشده', 'Changes not published yet', 'التغييرات لم تُنشر بعد'),
        color: 'text-warning',
      }
    : { text: t('تغییرات ذخیره نشده', 'Unsaved changes', 'تغييرات غير محفوظة'), color: muted };
}

export interface SaveStatusBarProps {
  state: EditorState<unknown>;
  onRetry: () => void;
  /** Such as how many words it has. */
  children: ReactNode;
}

/**
 * A network error shows only the short status and the retry button. Errors of another kind also
 * get their message on a full line above, announced as an alert.
 */
export function SaveStatusBar({ state, onRetry, children }: SaveStatusBarProps) {
  const t = useTexts();
  const look = lookOf(state, t);
  return (
    <footer
      className="sticky bottom-0 z-10 flex min-h-44 flex-wrap items-center gap-12 border-divider border-t bg-surface px-16 pt-8 pb-safe-8 text-caption text-text-muted"
      ref={keepClear}
    >
      {state.saveError && state.saveError.kind !== 'network' && (
        <p className="basis-full leading-[1.7] text-danger" role="alert">
          {errorMessageOf(t, state.saveError)}
        </p>
      )}
      {children}
      <span className={`ms-auto flex min-w-0 items-center gap-6 ${look?.color ?? ''}`} role="status">
        {state.isSaving && <BusySpinner size={14} />}
        {look?.icon && <Icon className="shrink-0" name={look.icon} size={16} />}
        <span className="truncate">{look?.text}</span>
      </span>
      {state.saveError && <AppButton label={t(...words.retry)} onPress={onRetry} size="sm" variant="ghost" />}
    </footer>
  );
}
