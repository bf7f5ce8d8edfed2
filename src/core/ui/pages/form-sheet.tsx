// The sheet in which a record is written down or changed. It names what is missing, saves once, and closes only when that
// worked. While it is saving, "Cancel" alone reacts.
import type { ReactNode } from 'react';
import type { TourForm } from '#core/navigation/tour-keys.ts';
import { SaveCancelBar, type SaveCancelBarProps } from '../buttons/button-pair.tsx';
import { AppSheetFrame, type AppSheetFrameProps } from '../messages/sheet-frame.tsx';
import { useCloseSheet } from '../messages/sheets.ts';
import { type Change, useSaving } from '../messages/use-saving.ts';
import { TourTarget, tellTour } from './tour-target.tsx';

interface FormOptions<R> {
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
    Pick<SaveCancelBarProps, 'missing' | 'saveLabel'>,
    Pick<AppSheetFrameProps, 'steady'> {
  title: string;
  /** What somebody should see before they save; stands above the buttons. */
  hints?: ReactNode;
  children: ReactNode;
}

/** What every form in a sheet does, however it looks. */
export function useForm<R>({ save, onSaved, failed, tour }: FormOptions<R>) {
  const close = useCloseSheet();
  const saving = useSaving(failed);
  const finish = (result: R) => {
    if (tour) tellTour(`${tour}.saved`);
    close(result);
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

export function FormSheet<R>({ title, missing, saveLabel, hints, children, tour, steady, ...form }: FormSheetProps<R>) {
  const { busy, save, cancel } = useForm({ tour, ...form });
  return (
    <AppSheetFrame
      busy={busy}
      footer={
        <>
          <div className="flex flex-col gap-8 pb-8 empty:hidden" inert={busy}>
            {hints}
          </div>
          <TourTarget stepKey={tour && `${tour}.save`}>
            <SaveCancelBar missing={missing} onCancel={cancel} onSave={save} saveLabel={saveLabel} saving={busy} />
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
