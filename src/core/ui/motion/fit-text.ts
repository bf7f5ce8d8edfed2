// Keeps a text on one line: drawn smaller where its place is too narrow. The place keeps the width that the text wants,
// so that it can grow again. Give the element its text as its key, so that a new text is measured anew.

/** A ref for the only element in its place; a text that would get smaller than `smallest` takes two lines. */
const fitTo = (smallest: number) => (element: HTMLElement | null) => {
  const place = element?.parentElement;
  if (!element || !place) return;
  const { style } = element;
  const measure = () => {
    style.cssText = 'white-space: nowrap; width: max-content';
    place.style.overflowX = '';
    const share = place.clientWidth / element.offsetWidth;
    if (place.clientWidth === 0 || share >= 1) return;
    if (share >= smallest) {
      style.transformOrigin = getComputedStyle(place).direction === 'rtl' ? 'right' : 'left';
      style.scale = `${share}`;
      // In Firefox the page could be pushed aside by as much as the text was wider.
      place.style.overflowX = 'clip';
      return;
    }
    // Words that may be broken anywhere would never ask for more room.
    style.cssText = `font-size: ${smallest}em; overflow-wrap: normal`;
    const longestWord = place.clientWidth / element.scrollWidth;
    if (longestWord < 1) style.fontSize = `${smallest * longestWord}em`;
  };
  const sizeOfPlace = () => `${place.clientWidth} ${place.clientHeight}`;
  let fitted = '';
  const observer = new ResizeObserver(() => {
    // What the text changed by itself is no reason to measure again: it could go on for ever.
    if (sizeOfPlace() === fitted) return;
    measure();
    fitted = sizeOfPlace();
  });
  observer.observe(place);
  document.fonts.addEventListener('loadingdone', measure);
  return () => {
    observer.disconnect();
    document.fonts.removeEventListener('loadingdone', measure);
  };
};

export const fitText = fitTo(0.8);
/** Takes several lines, and gets smaller only where one word is longer than a line. */
export const fitWords = fitTo(1);
/** A number or a control is never broken. */
export const fitFigure = fitTo(0);
