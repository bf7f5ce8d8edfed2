// What a sheet holds that only its Save button would keep: texts that were typed into its fields, and the choices that
// its form declares.
type TextInput = HTMLInputElement | HTMLTextAreaElement;

/** What one looks for is no work. */
const workInputs = 'textarea, input:not([inputmode=search])';

export class UnsavedWork {
  readonly #textsBefore = new Map<TextInput, string>();
  readonly #declared = new Set<symbol>();
  #onItsWay = 0;

  /** A ref for the content of the sheet. */
  readonly watch = (content: HTMLElement | null) => {
    content?.addEventListener('beforeinput', this.#rememberText);
    return () => content?.removeEventListener('beforeinput', this.#rememberText);
  };

  readonly #rememberText = ({ target }: Event) => {
    const input = target as TextInput;
    if (input.matches(workInputs) && !this.#textsBefore.has(input)) this.#textsBefore.set(input, input.value);
  };

  /** Counts as work until the returned function is called. */
  declare() {
    const choices = Symbol();
    this.#declared.add(choices);
    return () => void this.#declared.delete(choices);
  }

  /** It was saved: from here on only what is entered anew counts. */
  settle() {
    this.#textsBefore.clear();
    this.#declared.clear();
  }

  /** Until the returned function is called it is being saved, and no slip may close the sheet. */
  send() {
    this.#onItsWay++;
    return () => void this.#onItsWay--;
  }

  get isOnItsWay() {
    return this.#onItsWay > 0;
  }

  /** A field that has left the form, with an earlier step of it, counts with its last text. */
  get isThere() {
    return this.#declared.size > 0 || [...this.#textsBefore].some(([input, before]) => input.value !== before);
  }
}
