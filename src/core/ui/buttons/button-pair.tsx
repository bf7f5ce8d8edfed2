// The two buttons at the foot of forms and questions: the main one wide, the other beside it.
import { type ReactNode, useId } from 'react';
import { joinedList } from '#core/model/language.ts';
import { words } from '#core/model/words.ts';
import { useTexts } from '#core/state/language.ts';
import { type TourMark, TourTarget } from '../pages/tour-target.tsx';
import { ActsOn } from './acts-on.ts';
import { AppButton } from './app-button.tsx';

export function ButtonPair({ first, second }: { first: ReactNode; second: ReactNode }) {
  return (
    <div className="capped-growth flex w-full flex-wrap items-center gap-10">
      {/* With large text they stand one below the other. */}
      <div className="flex min-w-0 flex-7 basis-[7rem]">{first}</div>
      <div className="flex max-w-1/2 min-w-min flex-3">{second}</div>
    </div>
  );
}

export interface SaveCancelBarProps {
  onSave: () => void;
  /** Without it there is no cancel button. */
  onCancel?: () => void;
  saveLabel?: string | undefined;
  cancelLabel?: string | undefined;
  /** Names what has to be given before one can save; false where nothing is missing. */
  missing?: readonly (string | false)[] | undefined;
  /** What would be saved, guesses too. Who sees the form sees it; who hears it may have come past some of its fields. */
  summary?: string | undefined;
  /** The main button leads on to the next step and saves nothing yet. */
  leadsOn?: boolean;
  saving?: boolean;
  /** Marks the main button for the tour. */
  saveKey?: TourMark | undefined;
  cancelEnabled?: boolean;
}

export function SaveCancelBar({
  onSave,
  onCancel,
  saveLabel,
  cancelLabel,
  missing = [],
  summary,
  leadsOn = false,
  saving = false,
  saveKey,
  cancelEnabled = true,
}: SaveCancelBarProps) {
  const t = useTexts();
  const missingId = useId();
  const summaryId = useId();
  const missingNames = joinedList(
    t,
    missing.filter((name) => name !== false),
  );
  // A button that does something else than save says so itself.
  const saves = saveLabel === undefined || saveLabel === t(...words.save);
  const save = (
    <TourTarget stepKey={saveKey}>
      <ActsOn value={summary && !missingNames ? summaryId : undefined}>
        <AppButton
          label={saveLabel ?? t(...words.save)}
          fullWidth
          glow
          disabled={missingNames !== ''}
          loading={saving}
          onPress={onSave}
          reason={missingId}
        />
      </ActsOn>
    </TourTarget>
  );
  const cancel = onCancel && (
    <AppButton
      label={cancelLabel ?? t(...words.cancel)}
      variant="ghost"
      fullWidth
      disabled={!cancelEnabled}
      onPress={onCancel}
    />
  );
  return (
    <div className="flex w-full flex-col gap-8" data-saves="">
      {missingNames && (
        <p className="text-caption text-text-muted" id={missingId}>
          {leadsOn
            ? t(
                `برای ادامه لازم است: ${missingNames}`,
                `Needed to go on: ${missingNames}`,
                `مطلوب للمتابعة: ${missingNames}`,
              )
            : saves
              ? t(
                  `برای ذخیره لازم است: ${missingNames}`,
                  `Needed to save: ${missingNames}`,
                  `مطلوب للحفظ: ${missingNames}`,
                )
              : t(`هنوز لازم است: ${missingNames}`, `Still needed: ${missingNames}`, `ما زال مطلوبًا: ${missingNames}`)}
        </p>
      )}
      <p hidden id={summaryId}>
        {summary}
      </p>
      {cancel ? <ButtonPair first={save} second={cancel} /> : save}
    </div>
  );
}
