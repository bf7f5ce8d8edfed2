// Words as they are typed or pasted: those that are finished, and the one that somebody is still at.

export interface TypedWords {
  readonly finished: readonly string[];
  readonly typed: string;
}

const together = (words: readonly string[]) => [...new Set(words.map((word) => word.trim()).filter(Boolean))];

export const wordsIn = ({ finished, typed }: TypedWords): readonly string[] => together([...finished, typed]);

/** A comma or a line break ends a word. */
export function typeWords(finished: readonly string[], text: string): TypedWords {
  const words = text.split(/[,،\n]/);
  const typed = words.pop()!;
  return { finished: together([...finished, ...words]), typed };
}
