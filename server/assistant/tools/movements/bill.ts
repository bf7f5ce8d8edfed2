// Which of the payments under one name somebody means.
import type { Question } from '../../question.ts';
import { spelled } from '../../words/spelling.ts';
import type { Entry } from './query.ts';

const doctor = /^(?:دکتر|پزشک|متخصص|doctor|طبيب|دكتور)/i;
const visit = /دکتر|پزشک|متخصص|معاینه|ویزیت|doctor|طبيب/i;

/** "آخرین بار کی اینترنت دادیم" is about the line at home, which is paid again and again, not about what else is filed there. */
export function ofBill({ pieces }: Question, entries: readonly Entry[]): readonly Entry[] {
  // "دکتر آخرین بار چقدر گرفت" is about a visit, and no blood test, which is filed there, too.
  const isOfOthers = pieces.some(
    ({ said, named }) => !doctor.test(said) && named.some(({ kind }) => kind === 'category'),
  );
  const visits =
    !isOfOthers && pieces.some(({ said }) => doctor.test(said))
      ? entries.filter(({ transaction }) => visit.test(transaction.description ?? ''))
      : [];
  if (visits.length > 0) return visits;
  const [piece, ...others] = pieces;
  // "داروخانه آخرین بار چقدر شد": medicine from elsewhere is filed there, too.
  const isCalled = ({ transaction }: Entry) => spelled(transaction.description ?? '') === spelled(piece?.said ?? '');
  const called = others.length === 0 ? entries.filter(isCalled) : [];
  if (called.length > 0) return called;
  const isFiled = others.length === 0 && piece?.named.some(({ kind }) => kind === 'category');
  const [bill, ...more] = isFiled ? piece!.parts.filter(({ kind }) => kind === 'rule') : [];
  const own = more.length > 0 ? [] : entries.filter(({ transaction }) => transaction.description === bill?.name);
  return own.length > 0 ? own : entries;
}
