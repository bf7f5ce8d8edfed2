// A sheet stands on the lower edge of the screen: whatever comes into it lifts all above. Not while a finger is on it, or
// the tap would miss what it was meant for.

/** A ref for the sheet, whose body gives way meanwhile. */
export function holdStill(sheet: HTMLElement | null) {
  if (!sheet) return;
  const listening = new AbortController();
  const { signal } = listening;
  const hold = () => {
    sheet.style.height = `${sheet.offsetHeight}px`;
  };
  // The click comes right after the finger has gone.
  const letGo = () =>
    setTimeout(() => {
      sheet.style.height = '';
    });
  sheet.addEventListener('pointerdown', hold, { signal });
  for (const end of ['pointerup', 'pointercancel']) addEventListener(end, letGo, { signal });
  return () => listening.abort();
}
