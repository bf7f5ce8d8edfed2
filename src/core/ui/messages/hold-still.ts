// A sheet slides in, and stands on the lower edge of the screen, where whatever comes into it lifts all above. Not while a
// finger is on it, or the tap would miss what it was meant for.

/** A ref for the sheet, whose body gives way meanwhile. */
export function holdStill(sheet: HTMLElement | null) {
  if (!sheet) return;
  const listening = new AbortController();
  const { signal } = listening;
  const held: Animation[] = [];
  const hold = () => {
    sheet.style.height = `${sheet.offsetHeight}px`;
    for (const movement of document.getAnimations()) {
      if (movement.playState !== 'running' || !moves(movement, sheet)) continue;
      stop(movement);
      held.push(movement);
    }
  };
  // The click comes right after the finger has gone.
  const letGo = () =>
    setTimeout(() => {
      sheet.style.height = '';
      // One that a closing sheet has broken off stays so.
      for (const movement of held.splice(0)) if (movement.playState === 'paused') movement.play();
    });
  sheet.addEventListener('pointerdown', hold, { signal });
  for (const end of ['pointerup', 'pointercancel']) addEventListener(end, letGo, { signal });
  return () => listening.abort();
}

/** Where it is: by itself it goes on until the next frame, which early on is a whole row. */
function stop(movement: Animation) {
  const { currentTime } = movement;
  movement.pause();
  movement.currentTime = currentTime;
}

const moves = ({ effect }: Animation, sheet: HTMLElement) =>
  effect instanceof KeyframeEffect && !!effect.target?.contains(sheet);
