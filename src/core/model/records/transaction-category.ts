// A category of expenses, incomes or transfers; categories form a tree.
import { arranged, byServer, date, flag, id, int, record, text, textOr, unlessEmpty } from '../record.ts';

export const TransactionCategory = record('TransactionCategory', {
  id,
  name: textOr(''),
  icon: textOr('tag'),
  iconColor: textOr('#0F4D3F'),
  /** The kind of transaction that it is for. */
  type: textOr('hazine'),
  /** Provided for everyone, not owned by this household. */
  isPublic: flag(),
  templateId: byServer(text),
  parentId: text,
  /** A need rather than a want. */
  isNeed: flag(),
  isNeedSetAt: unlessEmpty(date),
  sortOrder: arranged(int()),
});
export type TransactionCategory = ReturnType<typeof TransactionCategory.read>;
