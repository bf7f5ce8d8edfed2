// A text area is as high as what stands in it. Where the browser does not see to that by itself, as on many iPhones, this
// does.
import { type RefObject, useLayoutEffect } from 'react';

/** @param place has the text area in it */
export function useGrowingText(place: RefObject<HTMLElement | null>) {
  useLayoutEffect(() => {
    const area = place.current?.querySelector('textarea');
    if (!area || CSS.supports('field-sizing: content')) return;
    area.style.height = '0';
    // Out of sight it has none.
    const { scrollHeight } = area;
    area.style.height = scrollHeight > 0 ? `${scrollHeight}px` : '';
  });
}
