// A title typed with one slip of the finger: a letter too many, too few, wrong, or two that changed places.

/** Shorter words are too often another word: «کتاب» is no «کباب». */
const shortest = 5;

/** @returns false for equal titles, and for those that a number tells apart */
export function isSlipOf(typed: string, title: string): boolean {
  const [short, long] = typed.length <= title.length ? [typed, title] : [title, typed];
  if (short === long || short.length < shortest || long.length - short.length > 1 || /\d/.test(long)) return false;
  let from = 0;
  while (short[from] === long[from]) from++;
  if (short.length < long.length) return short.slice(from) === long.slice(from + 1);
  const isSwapped = short[from] === long[from + 1] && short[from + 1] === long[from];
  return short.slice(from + (isSwapped ? 2 : 1)) === long.slice(from + (isSwapped ? 2 : 1));
}
