// "ماه دیگه چک و قسط و اجاره روی هم چقدر میشه": what is due of several kinds, with the rent among them.
import { dayNumber, startOfDay } from '#core/model/day-number.ts';
import type { OpenDue } from '#core/model/dues.ts';
import type { Piece } from '../household.ts';
import { duesUntil } from '../once.ts';
import type { Question } from '../question.ts';
import type { Answer } from '../tool.ts';
import { linesOf } from './due-lines.ts';
import { sumOfDues } from './due-query.ts';

const isOf =
  (due: OpenDue) =>
  ({ named, parts }: Piece): boolean =>
    due.kind === 'recurring' &&
    (named.length > 0 ? named : parts).some(({ id }) => id === due.id || id === due.record.categoryId);

/** Undefined where nothing is named beside them that is paid again and again. */
export function dueTogether(question: Question): Answer | undefined {
  const { basis, pieces, coming: period } = question;
  const { t, money, now } = basis;
  if (!period || +period.to <= now || pieces.length === 0) return;
  const all = duesUntil(basis, startOfDay(period.to, -1)).filter(
    ({ flow, date }) => flow === 'out' && dayNumber(date) >= dayNumber(period.from),
  );
  if (!pieces.every((piece) => all.some((due) => isOf(due)(piece)))) return;
  const isOfKind = { aghsat: question.has('loans'), chek: question.has('cheques') };
  const dues = all.filter(
    (due) => (due.kind in isOfKind && isOfKind[due.kind as keyof typeof isOfKind]) || pieces.some(isOf(due)),
  );
  pieces.forEach(question.take);
  const sum = money.ofRials(sumOfDues(basis, dues));
  const head = t(
    `${period.name} روی هم ${sum} باید بپردازی.`,
    `${period.name}: ${sum} to pay in all.`,
    `${period.name}: عليك دفع ${sum} إجمالًا.`,
  );
  return {
    text: [head, linesOf(basis, dues)].join('\n\n'),
    links: [{ title: t('تقویم سررسیدها', 'Calendar of payments due', 'تقويم الاستحقاقات'), route: '/app/calendar' }],
  };
}
