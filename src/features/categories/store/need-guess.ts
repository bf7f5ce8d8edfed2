// What the server thinks of a category by its name: a need or a want.
import { isDoc } from '#core/model/record.ts';
import { ask } from '#core/network/index.ts';

const readAnswer = (value: unknown) => (isDoc(value) && typeof value.isNeed === 'boolean' ? value.isNeed : undefined);

/** True for a need, false for a want; undefined when the server does not know or cannot be asked. */
export async function guessCategoryNeed(categoryName: string): Promise<boolean | undefined> {
  const name = categoryName.trim();
  if (!name) return;
  const result = await ask(readAnswer, '/transaction-category/need-guess', { name });
  return result.ok ? result.value : undefined;
}
