// The sheet in which a record is written down or changed. It names what is missing, saves once, and closes only when that
// worked. While it is saving, "Cancel" alone reacts.
import { type ReactNode, useSyncExternalStore } from 'react';
import type { TourForm } from '#core/navigation/tour-keys.ts';
import { isOnline, onlineChanged } from '#core/platform/phone.ts';
import { useTexts } from '#core/state/language.ts';
import { SaveCancelBar, type SaveCancelBarProps } from '../buttons/button-pair.tsx';
import { Spoken, sayUnlessTold } from '../messages/say.tsx';
import { AppSheetFrame, type AppSheetFrameProps } from '../messages/sheet-frame.tsx';
import { useCloseSheet } from '../messages/sheets.ts';
import { type Change, useSaving } from '../messages/use-saving.ts';
import { TourTarget, tellTour } from './tour-target.tsx';

interface FormOptions<R> extends Pick<SaveCancelBarProps, 'saveLabel'> {
  /**
   * Keeps what was entered; the sheet closes with what it gives. When it throws, the form says why and stays open. A
   * request takes the signal along, so that "Cancel" ends it.
   */
  save: Change<R>;
  /** Once it is saved and the form is closing. */
  onSaved?: (result: R) => void;
  /** What to say instead of "Save failed". */
  failed?: string | undefined;
  /** The name by which the tour knows the form, such as "budget.form". */
  tour?: TourForm | undefined;
}

export interface FormSheetProps<R>
  extends FormOptions<R>,
    Pick<SaveCancelBarProps, 'missing' | 'summary'>,
    Pick<AppSheetFrameProps, 'steady'> {
  title: string;
  /** What somebody should see before they save; stands above the buttons. */
  hints?: ReactNode;
  /** Only the server keeps it: without a connection one learns that before filling it in. */
  needsServer?: boolean;
  children: ReactNode;
}

/** What every form in a sheet does, however it looks. */
export function useForm<R>({ save, onSaved, failed, tour, saveLabel }: FormOptions<R>) {
  const t = useTexts();
  const close = useCloseSheet();
  const saving = useSaving(failed);
  const finish = (result: R) => {
    if (tour) tellTour(`${tour}.saved`);
    close(result);
    // Many forms say more, in a message that is read out, too.
    sayUnlessTold(saveLabel ? t('انجام شد', 'Done', 'تم') : t('ذخیره شد', 'Saved', 'تم الحفظ'));
    onSaved?.(result);
  };
  return {
    busy: saving.busy,
    save: () => void saving.save(save, finish),
    cancel: () => {
      saving.cancel();
      close();
    },
  };
}

function ConnectionNote() {
  const t = useTexts();
  const hasNetwork = useSyncExternalStore((changed) => onlineChanged.listen(changed), isOnline);
  const note = t(
    'آفلاینی؛ این یکی فقط با اینترنت ذخیره می‌شود.',
    'You’re offline: this one is only saved with a connection.',
    'أنت غير متصل؛ لا يُحفظ هذا إلا عبر الإنترنت.',
  );
  if (hasNetwork) return null;
  return (
    <p className="text-caption text-warning">
      <Spoken text={note} />
    </p>
  );
}

export function FormSheet<R>(props: FormSheetProps<R>) {
  const { title, missing, summary, saveLabel, hints, needsServer = false, children, tour, steady, ...form } = props;
  const { busy, save, cancel } = useForm({ tour, saveLabel, ...form });
  return (
    <AppSheetFrame
      busy={busy}
      footer={
        <>
          <div className="flex flex-col gap-8 pb-8 empty:hidden" inert={busy}>
            {hints}
            {needsServer && <ConnectionNote />}
          </div>
          <TourTarget stepKey={tour && `${tour}.save`}>
            <SaveCancelBar
              missing={missing}
              onCancel={cancel}
              onSave={save}
              saveLabel={saveLabel}
              saving={busy}
              summary={summary}
            />
          </TourTarget>
        </>
      }
      steady={steady}
      title={title}
    >
      <div className="flex flex-col gap-14">{children}</div>
    </AppSheetFrame>
  );
}
