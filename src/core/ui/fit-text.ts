// Keeps a short label on one line: it shrinks to the room it has, down to four fifths, and only then takes two lines.
const smallest = 0.8;

/** A ref for the element that holds the text. Give it the text as its key, so that a new text is measured anew. */
export function fitText(element: HTMLElement | null) {
  if (!element) return;
  const fit = () => {
    element.style.fontSize = '';
    element.style.whiteSpace = 'nowrap';
    const room = element.clientWidth / element.scrollWidth;
    if (room >= 1) return;
    element.style.fontSize = `${Math.max(room, smallest)}em`;
    if (room < smallest) element.style.whiteSpace = 'normal';
  };
  const observer = new ResizeObserver(fit);
  observer.observe(element.parentElement ?? element);
  document.fonts.ready.then(fit);
  return () => observer.disconnect();
}
