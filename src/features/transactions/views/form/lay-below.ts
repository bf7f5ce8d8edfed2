// Where the list of known titles lies while one types: below the next field, which neither moves nor loses a tap to it. With
// large text and the keyboard there is room for one of the two, and the list is seen right below the title.

const gap = 6;

/** @param list stands in the frame of the title */
export function layBelow(list: HTMLElement, nextField: Element) {
  const title = list.parentElement!;
  const body = list.closest('[data-sheet-body]') ?? document.documentElement;
  const next = nextField.closest('[class~="group/field"]') ?? nextField;
  const place = () => {
    const end = next.getBoundingClientRect().bottom - title.getBoundingClientRect().top + gap;
    const hasRoom = end + list.firstElementChild!.clientHeight < body.clientHeight;
    list.style.top = `${hasRoom ? end : title.offsetHeight + gap}px`;
    if (!hasRoom) title.scrollIntoView({ block: 'start' });
  };
  const observer = new ResizeObserver(place);
  observer.observe(body);
  return () => observer.disconnect();
}
