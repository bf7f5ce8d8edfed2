// What screens tell the guided tour: where a control is, that something was done, and whether a field is filled.
import type { ReactNode } from 'react';
import { Signal } from '#core/platform/phone.ts';

export interface TourTargetProps {
  /** The key by which a step of the tour points here, such as "transaction.form.amount"; several with blanks between. */
  stepKey: string | undefined;
  children: ReactNode;
}

export function TourTarget({ stepKey, children }: TourTargetProps) {
  if (!stepKey) return children;
  return (
    <div data-tour={stepKey} className="contents">
      {children}
    </div>
  );
}

/** The marked control if it can be seen; of several with one key the last. */
export function findTourTarget(stepKey: string): Element | undefined {
  const marks = document.querySelectorAll(`[data-tour~="${CSS.escape(stepKey)}"]`);
  return (
    [...marks].map((mark) => mark.firstElementChild).findLast((control) => control?.checkVisibility()) ?? undefined
  );
}

/** Something that a step may wait for was done; carries its key, such as "transaction.form.saved". */
export const tourEvents = new Signal<string>();
export const tellTour = (event: string) => tourEvents.send(event);

const filledFields = new Set<string>();
/** A required field was filled or emptied; carries its key. */
export const tourFieldChanged = new Signal<string>();
export const isTourFieldFilled = (field: string) => filledFields.has(field);

export function setTourFieldFilled(field: string, filled: boolean) {
  if (filled === filledFields.has(field)) return;
  if (filled) filledFields.add(field);
  else filledFields.delete(field);
  tourFieldChanged.send(field);
}
