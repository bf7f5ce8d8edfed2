/*
 * Runs text through typeWords on top of words already held, then through wordsIn, which adds the
 * unfinished last word.
 */
import { expect, test } from 'vitest';
import { typeWords, wordsIn } from './typed-words.ts';

test('words part at commas of both scripts and at line breaks, each once, and the last one counts as it is typed', () => {
  // In the second case, what follows the line break stays unfinished, so it is missing from the
  // third column and present in the fourth.
  const cases: [held: string[], text: string, finished: string[], all: string[]][] = [
    [[], 'طل', [], ['طل']],
    [['طلا'], 'سکه، نقره,\nدلار', ['طلا', 'سکه', 'نقره'], ['طلا', 'سکه', 'نقره', 'دلار']],
    [['طلا'], 'طلا', ['طلا'], ['طلا']],
    [['طلا'], 'طلا، ', ['طلا'], ['طلا']],
    [['طلا'], ' ،،', ['طلا'], ['طلا']],
  ];
  for (const [held, text, finished, all] of cases) {
    const typed = typeWords(held, text);
    expect(typed.finished, text).toEqual(finished);
    expect(wordsIn(typed), text).toEqual(all);
  }
});
