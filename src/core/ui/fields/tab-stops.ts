// Where the Tab key halts.
const takesFocus = 'input, textarea, button, a[href], [tabindex]';

export const tabStopsIn = (part: Element | null | undefined): readonly HTMLElement[] =>
  part
    ? [part, ...part.querySelectorAll(takesFocus)].filter(
        (stop): stop is HTMLElement =>
          stop instanceof HTMLElement &&
          stop.matches(takesFocus) &&
          stop.tabIndex >= 0 &&
          !stop.matches(':disabled') &&
          stop.checkVisibility(),
      )
    : [];
