// What stands at the foot of the screen and must stay in reach, such as a Save button: messages appear above it.

const feet: HTMLElement[] = [];

/** What is higher leaves no room for a message above it. */
const highest = 0.6;

function makeRoom() {
  const foot = feet.findLast(({ offsetHeight }) => offsetHeight <= innerHeight * highest);
  document.documentElement.style.setProperty('--kept-clear', `${foot?.offsetHeight ?? 0}px`);
}

/** A ref for the foot of a sheet or a page, with the space below its buttons, or for a whole sheet. The newest counts. */
export function keepClear(foot: HTMLElement | null) {
  if (!foot) return;
  feet.push(foot);
  const observer = new ResizeObserver(makeRoom);
  observer.observe(foot);
  return () => {
    observer.disconnect();
    feet.splice(feet.indexOf(foot), 1);
    makeRoom();
  };
}
