// Keeps a text on one line: it shrinks to the room it has. Give the element its text as its key, so that a new text is
// measured anew.

/** A ref for the element that holds the text; below `smallest` (a part of the usual size) it takes two lines. */
const fitTo = (smallest: number) => (element: HTMLElement | null) => {
  if (!element) return;
  const fit = () => {
    element.style.fontSize = '';
    element.style.whiteSpace = 'nowrap';
    const room = element.clientWidth / element.scrollWidth;
    if (room >= 1) return;
    element.style.fontSize = `${Math.max(room, smallest)}em`;
    if (room >= smallest) return;
    element.style.whiteSpace = 'normal';
    const longestWord = element.clientWidth / element.scrollWidth;
    if (longestWord < 1) element.style.fontSize = `${smallest * longestWord}em`;
  };
  const observer = new ResizeObserver(fit);
  observer.observe(element.parentElement ?? element);
  document.fonts.addEventListener('loadingdone', fit);
  return () => {
    observer.disconnect();
    document.fonts.removeEventListener('loadingdone', fit);
  };
};

export const fitText = fitTo(0.8);
/** A number is never broken. */
export const fitFigure = fitTo(0);
