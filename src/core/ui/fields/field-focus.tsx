// The road through a form: the keyboard's action key leads from field to field, an empty picker reached this way opens,
// behind the last one waits "Save", and a refused save leads to the first wrong field.
import { type KeyboardEvent, type ReactNode, useEffect, useRef } from 'react';
import { isTabStop, tabStopsIn } from './tab-stops.ts';

type Activate = () => Promise<boolean>;
const activations = new WeakMap<Element, Activate>();

const enterTarget = '[data-enter-target]';
const textInputs = 'input:not([type=checkbox],[type=radio],[type=range],[type=file],[type=hidden]), textarea';
const formScope = '[role=dialog], [role=alertdialog]';

export interface FieldEnterTargetProps {
  /** Opens the picker; true means that a value was chosen and the road goes on. Without it the road passes by. */
  onActivate?: Activate | undefined;
  children: ReactNode;
}

/** Wraps a picker (select, date, icon) so that the road through the form reaches it. */
export function FieldEnterTarget({ onActivate, children }: FieldEnterTargetProps) {
  const area = useRef<HTMLDivElement>(null);
  useEffect(() => {
    const element = area.current;
    if (!element || !onActivate) return;
    activations.set(element, onActivate);
    return () => {
      activations.delete(element);
    };
  }, [onActivate]);
  return (
    <div ref={area} data-enter-target="">
      {children}
    </div>
  );
}

/** What is typed then takes the place of a figure that stands there, as it does after the Tab key. */
export function enterField(field: HTMLElement | null | undefined, options?: FocusOptions) {
  field?.focus(options);
  if (field instanceof HTMLInputElement && /^(?:numeric|decimal)$/.test(field.inputMode)) field.select();
}

/** Moves on from a field; false when it was the last one. */
function focusNextField(field: HTMLElement): boolean {
  const from = field.closest<HTMLElement>(enterTarget) ?? field;
  const fields = [...scopeOf(from).querySelectorAll<HTMLElement>(`${textInputs}, ${enterTarget}`)].filter(
    (element) => element === from || takesPart(element),
  );
  const next = fields[fields.indexOf(from) + 1];
  if (!next || !fields.includes(from)) {
    leaveField(field);
    return false;
  }
  const focused = next.matches(enterTarget) ? next.querySelector<HTMLElement>('button') : next;
  enterField(focused);
  void activate(next);
  return true;
}

/**
 * The keyboard of a phone closes, and whoever has keys of their own goes on from "Save", or while something is missing from
 * the button behind the field. In a sheet one that only lost the focus would get it back.
 */
function leaveField(field: HTMLElement) {
  const frame = field.closest('[class~="group/field"]') ?? field;
  const save = scopeOf(field).querySelector('[data-saves] button');
  const behind =
    save && isTabStop(save) && save.ariaDisabled !== 'true'
      ? save
      : tabStopsIn(scopeOf(field)).find(
          (stop) => !frame.contains(stop) && frame.compareDocumentPosition(stop) & Node.DOCUMENT_POSITION_FOLLOWING,
        );
  if (behind) behind.focus();
  else field.blur();
}

const scopeOf = (element: Element | null) => element?.closest(formScope) ?? document.body;

function takesPart(element: HTMLElement) {
  if (!element.checkVisibility()) return false;
  if (element.matches(enterTarget)) return activations.has(element) && !element.querySelector('button:disabled');
  return !element.matches(':disabled, :read-only');
}

async function activate(target: HTMLElement) {
  const chosen = await activations.get(target)?.();
  if (!chosen) return;
  await focusReturns(target);
  focusNextField(target);
}

/** A closing sheet gives the focus back when it has left the screen; moving on before that would lose the focus. */
const focusReturns = (target: HTMLElement) =>
  new Promise((resolve) => {
    target.addEventListener('focusin', resolve, { once: true, signal: AbortSignal.timeout(2000) });
  });

/** The Enter key of a one-line field: the field's own submit, else the next field. */
export function handleFieldAction(event: KeyboardEvent<HTMLInputElement>, onSubmitted?: (text: string) => void) {
  if (event.key !== 'Enter' || event.nativeEvent.isComposing) return;
  event.preventDefault();
  if (onSubmitted) onSubmitted(event.currentTarget.value);
  else focusNextField(event.currentTarget);
}

const revealEvent = 'revealfielderror';

/** Lets a field know that its error shall be seen although nobody touched it yet. */
export const onRevealError = (field: Element, reveal: () => void) => {
  field.addEventListener(revealEvent, reveal);
  return () => field.removeEventListener(revealEvent, reveal);
};

/** After a refused save: every field of the form in hand shows its error, and the first wrong one takes the focus. */
export function showFieldErrors() {
  const form = scopeOf(document.activeElement);
  for (const field of form.querySelectorAll(textInputs)) field.dispatchEvent(new Event(revealEvent, { bubbles: true }));
  requestAnimationFrame(() => {
    const wrong = form.querySelector<HTMLElement>('[aria-invalid=true]');
    // A screen reader tells what is wrong when it comes to a field, not while it is there.
    if (wrong === document.activeElement) wrong?.blur();
    wrong?.focus();
  });
}
