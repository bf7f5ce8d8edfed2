// What stands at the foot of the screen and must stay in reach, such as a Save button: messages appear above it.

const feet: HTMLElement[] = [];

const makeRoom = () =>
  document.documentElement.style.setProperty('--kept-clear', `${feet.at(-1)?.offsetHeight ?? 0}px`);

/** A ref for the foot of a sheet or a page, with the space below its buttons. The newest counts. */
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
