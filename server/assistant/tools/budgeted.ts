// "بودجه‌ی پیتزا": what has no category of its own is held by the budget of the one in which the household files it.
import type { Basis } from '#server/features/plan/basis.ts';
import type { Named } from '../household.ts';
import { filingOfYear } from '../once.ts';
import type { Question } from '../question.ts';
import { filedAs } from './movements/filed-as.ts';

export interface Filed extends Named {
  readonly said: string;
}

export function filedCategory(question: Question): Filed | undefined {
  const { basis, pieces } = question;
  const { categories } = basis;
  if (pieces.length === 0) {
    const [pick, ...more] = filedAs(question, 'hazine');
    return pick?.id && more.length === 0
      ? { kind: 'category', id: pick.id, name: pick.name, said: pick.unsaid ?? '' }
      : undefined;
  }
  const [piece, ...others] = pieces.filter(({ titles }) => titles.length > 0);
  if (!piece || others.length > 0 || piece.named.length > 0) return;
  const filing = filingOfYear(basis);
  const homes = [piece.said, ...piece.titles].map((title) => categories.get(filing.homeOf('hazine', title) ?? ''));
  const home = homes.find((category) => category !== undefined);
  if (!home) return;
  return { kind: 'category', id: home.id, name: home.name, said: question.take(piece).said };
}

export const notApart = ({ t }: Basis, { said }: Filed): string =>
  t(`«${said}» بودجه‌ی جدا ندارد. `, `“${said}” has no budget of its own. `, `لا ميزانية مستقلة لـ«${said}». `);
