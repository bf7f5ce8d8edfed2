// "بودجه‌ی پیتزا": what has no category of its own is held by the budget of the one in which the household files it.
import { filingOf } from '#server/features/categories/filing.ts';
import type { Named } from '../household.ts';
import type { Question } from '../question.ts';

export function filedCategory(question: Question): Named | undefined {
  const { db, owner, categories } = question.basis;
  const [piece, ...others] = question.pieces.filter(({ titles }) => titles.length > 0);
  if (!piece || others.length > 0 || piece.named.length > 0) return;
  const filing = filingOf(db, owner, 365);
  const homes = [piece.said, ...piece.titles].map((title) => categories.get(filing.homeOf('hazine', title) ?? ''));
  const home = homes.find((category) => category !== undefined);
  return home && { kind: 'category', id: question.take(piece) && home.id, name: home.name };
}
