// "به زهرا چیزی بدهکاریم؟": who is not in the books owes nothing and gets nothing, as far as they tell.
import type { Basis } from '#server/features/plan/basis.ts';
import type { Question } from '../../question.ts';
import { isGivenName, isRelative } from '../../words/people.ts';
import type { Saying } from '../things/asked.ts';
import { saidWith } from '../things/thing.ts';

const asking = ['sum', 'list', 'own', 'count', 'when', 'whenIs', 'who'];
const ofDebts = ['owing', 'owed', 'cheques', 'loans', 'lent', 'borrowed'];

export const nothingWith = ({ t }: Basis, name: string): string =>
  t(
    `با «${name}» نه بدهی ثبت شده است و نه طلب، چک یا قسط.`,
    `Nothing is recorded with “${name}”: no debt, no cheque and no installment.`,
    `لا شيء مسجل مع «${name}»: لا دين ولا شيك ولا قسط.`,
  );

export function strangerAnswer({ basis, reading }: Question, sayings: readonly Saying[]): string | undefined {
  const { words, unknown, text, amounts } = reading;
  const names = unknown.filter(({ word }) => isGivenName(word) || isRelative(word));
  const [first] = names;
  const isAsked = /[؟?]/.test(text) || saidWith(sayings, ...asking).length > 0;
  // "پسرخاله ۵ میلیون قرض می‌خواد" is still to be lent.
  if (!first || !isAsked || amounts.length > 0 || saidWith(sayings, ...ofDebts).length === 0) return;
  // "زهرا خواهرم" is one.
  const last = names.at(-1)!;
  const isOne = words.indexOf(last) - words.indexOf(first) === names.length - 1;
  const name = text.slice(first.from, (isOne ? last : first).to);
  return nothingWith(basis, name);
}
