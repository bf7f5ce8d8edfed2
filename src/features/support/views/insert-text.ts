/** Puts a text in the place of the selection, as if it were typed there; the caret comes to stand behind it. */
export function insertText(field: HTMLInputElement | HTMLTextAreaElement, text: string) {
  field.focus();
  field.setRangeText(text, field.selectionStart!, field.selectionEnd!, 'end');
  field.dispatchEvent(new Event('input', { bubbles: true }));
}
