// The browser leaves what the keyboard reaches where it is as soon as a part of it is in sight.
import { isPointerDown } from '../buttons/stray-taps.ts';

/** For the focus events of whatever scrolls: what has the focus is seen whole, clear of headers and footers. */
export function showWhole({ target, currentTarget }: Pick<FocusEvent, 'target' | 'currentTarget'>) {
  if (!(target instanceof Element) || target === currentTarget || isPointerDown()) return;
  // A text is as long as it is, and is in sight where one writes.
  if (target.matches(':focus-visible:not(input:not([type=checkbox], [type=radio]), textarea, [contenteditable])'))
    (target.closest('label') ?? target).scrollIntoView({ block: 'nearest', inline: 'nearest' });
}
