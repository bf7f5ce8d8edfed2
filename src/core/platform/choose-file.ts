// The phone's own way to choose a file.

export interface FileWish {
  /** As "image/*"; any file without it. */
  readonly accept?: string;
  readonly fromCamera?: boolean;
}

/** Must follow a tap at once: the browser opens its picker only then. Undefined when the person turned back. */
export function chooseFile({ accept = '', fromCamera = false }: FileWish = {}): Promise<File | undefined> {
  const input = document.createElement('input');
  input.type = 'file';
  input.accept = accept;
  if (fromCamera) input.capture = 'environment';
  input.hidden = true;
  // Some browsers forget an input that is not on the page.
  document.body.append(input);
  const { promise, resolve } = Promise.withResolvers<File | undefined>();
  input.addEventListener('change', () => resolve(input.files?.[0]));
  input.addEventListener('cancel', () => resolve(undefined));
  input.click();
  return promise.finally(() => input.remove());
}
