import type { Marks, Meant } from './ways.ts';

/** The form of a sentence that asks the very same of something else: "و پارسال؟". */
export const sameAgain = 'same';

const isTold = (form: string) => /^[td]\./.test(form);

/** What the sentence before spoke of is still spoken of, where nothing else takes its place. */
export function goneOn(last: Meant | undefined, next: Meant): Meant {
  if (!last) return next;
  const form = next.form === sameAgain ? last.form : next.form;
  const { amount, each, count, when, due, ...things } = last.marks;
  const kept: Marks =
    next.form === sameAgain ? last.marks : isTold(form) ? things : { ...things, ...(when && { when }) };
  return { ...next, form, marks: { ...kept, ...next.marks } };
}
