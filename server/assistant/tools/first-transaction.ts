// Before anything was written down, there is nothing to find, to change or to delete.
import type { Question } from '../question.ts';
import type { Answer } from '../tool.ts';

/** What a household is told that has no transaction yet; undefined for all others. */
export function beforeTheFirst(question: Question): Answer | undefined {
  const { basis } = question;
  const { db, owner } = basis;
  const any = db.sql.get`
    SELECT 1 FROM record WHERE owner = ${owner} AND kind = 'transaction' AND deletedAt IS NULL LIMIT 1`;
  if (any) return;
  question.takeAll();
  return {
    text: basis.t(
      'هنوز تراکنشی ثبت نشده است. اولی را همین‌جا بگو؛ مثلاً «۲۵۰ هزار تومان ناهار خوردم».',
      'No transaction is recorded yet. Tell me the first one here, such as “I spent 250 thousand toman on lunch”.',
      'لم تُسجَّل أي معاملة بعد. أخبرني بالأولى هنا، مثل «أنفقت ٢٥٠ ألف تومان على الغداء».',
    ),
  };
}
