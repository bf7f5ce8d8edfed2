// Where the Tab key halts.
export const takesFocus = 'input, textarea, button, a[href], [tabindex]';

/**
 * A tabindex of -1 matches the selector but is dropped here, since Tab passes over it.
 */
export const isTabStop = (part: Element): part is HTMLElement =>
  part instanceof HTMLElement &&
  part.matches(takesFocus) &&
  part.tabIndex >= 0 &&
  !part.matches(':disabled') &&
  part.checkVisibility();

/**
 * The part itself comes first, then its descendants in document order.
 */
export const tabStopsIn = (part: Element | null | undefined): readonly HTMLElement[] =>
  part ? [part, ...part.querySelectorAll(takesFocus)].filter(isTabStop) : [];
