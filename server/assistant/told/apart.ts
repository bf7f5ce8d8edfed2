// Two things told in one breath that are written down in different ways: "به داداشم ۸۰۰ قرض دادم، ۲۵۰ هم شارژ گرفتم".
import { hear } from '../ear/hear.ts';
import type { Mark, Meant, Next, SlotName } from '../form.ts';
import { isSum, shareOf } from '../slots/money.ts';
import { ownShare } from './all-said.ts';

const cuts = /[،,؛;.]\s+(?:و\s+|and\s+)?|\sو\s|\sand\s|\sو(?=\p{L}{3})/gu;
const surelyHeard = 0.7;
const named: readonly SlotName[] = ['what', 'who', 'to'];
const isPrice = ({ slot, said }: Mark) => (slot === 'amount' || slot === 'each') && shareOf(said) === undefined;

/** Surely something told by itself, with its own sum. */
function toldIn(text: string): Meant | undefined {
  const { forms, marksFor } = hear(text);
  const { form, share } = forms[0]!;
  if (share < surelyHeard || !form.startsWith('t.')) return;
  const marks = marksFor(form);
  return marks.some(isPrice) && marks.some(({ slot }) => named.includes(slot)) ? { form, marks } : undefined;
}

/** What is of one kind is taken apart by its own function, which knows what holds for all of it. */
export function toldApart(text: string): { readonly first: string; readonly next: Next } | undefined {
  for (const { 0: cut, index } of text.matchAll(cuts)) {
    const [first, rest] = [text.slice(0, index), text.slice(index + cut.length)];
    // "۲ و ۴۰۰" and "۳ و نیم" are one sum, and "دنگ من ۱۶۰" is part of the one before.
    if (isSum(`${first.split(' ').at(-1)} و ${rest.split(' ', 1)[0]}`) || ownShare.test(rest)) continue;
    const one = toldIn(first);
    const other = one && toldIn(rest);
    if (!other || one.form === other.form) continue;
    const isDated = other.marks.some(({ slot }) => slot === 'when');
    const day = isDated ? [] : one.marks.filter(({ slot }) => slot === 'when');
    return { first, next: { text: rest, meant: { form: other.form, marks: [...other.marks, ...day] } } };
  }
}
