// What screens tell the guided tour: where a control is, that something was done, and whether a field is filled.
import type { ReactNode } from 'react';
import type { TourKey } from '#core/navigation/tour-keys.ts';
import { Signal } from '#core/platform/phone.ts';

export type TourMark = TourKey | readonly TourKey[];

export interface TourTargetProps {
  /** The key by which a step of the tour points here, or several. */
  stepKey: TourMark | undefined;
  children: ReactNode;
}

export function TourTarget({ stepKey, children }: TourTargetProps) {
  if (!stepKey) return children;
  return (
    <div data-tour={[stepKey].flat().join(' ')} className="contents">
      {children}
    </div>
  );
}

/** The marked control if it can be seen; of several with one key the last. */
export function findTourTarget(stepKey: TourKey): Element | undefined {
  const marks = document.querySelectorAll(`[data-tour~="${CSS.escape(stepKey)}"]`);
  return (
    [...marks].map((mark) => mark.firstElementChild).findLast((control) => control?.checkVisibility()) ?? undefined
  );
}

/** Something that a step may wait for was done; carries its key, such as "transaction.form.saved". */
export const tourEvents = new Signal<TourKey>();
export const tellTour = (event: TourKey) => tourEvents.send(event);

const filledFields = new Set<TourKey>();
/** A required field was filled or emptied; carries its key. */
export const tourFieldChanged = new Signal<TourKey>();
export const isTourFieldFilled = (field: TourKey) => filledFields.has(field);

export function setTourFieldFilled(field: TourKey, filled: boolean) {
  if (filled === filledFields.has(field)) return;
  if (filled) filledFields.add(field);
  else filledFields.delete(field);
  tourFieldChanged.send(field);
}
