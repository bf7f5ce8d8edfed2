// A small card that holds the screen while a long task runs which cannot be left half-done.
import { useEffect } from 'react';
import { Dialog } from 'react-aria-components/Dialog';
import { Modal, ModalOverlay } from 'react-aria-components/Modal';
import { onBack } from '#core/navigation/index.ts';
import { BusySpinner } from './busy-spinner.tsx';

export interface BusyDialogProps {
  message: string;
  /** A second, smaller line. */
  note?: string;
}

/** Shown as long as it is rendered: `{saving && <BusyDialog message={…} />}`. */
export function BusyDialog({ message, note }: BusyDialogProps) {
  useEffect(() => onBack(() => true), []);
  return (
    <ModalOverlay
      className="fixed inset-0 z-50 flex items-center justify-center bg-scrim"
      isKeyboardDismissDisabled
      isOpen
    >
      <Modal className="mx-48 rounded-20 bg-surface px-28 py-24">
        <Dialog aria-label={message} className="flex flex-col items-center text-center outline-none">
          <BusySpinner size={42} stroke={4} />
          <p className="mt-16 font-bold text-body-large">{message}</p>
          {note && <p className="mt-4 text-caption text-text-muted">{note}</p>}
        </Dialog>
      </Modal>
    </ModalOverlay>
  );
}
