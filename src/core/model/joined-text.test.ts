/*
 * Checks how two changed versions of one text are joined. A table fixes the exact result for
 * typical meetings of changes, then random edits test the promise that holds for all of them: new
 * lines of either side survive, and a side that changed alone gets its text back unaltered.
 */
import { expect, test } from 'vitest';
import { Chance } from './chance.ts';
import { joinedText } from './joined-text.ts';

// The columns are before, mine, theirs, the joined text and isDoubled. Where both versions stay,
// theirs comes first. In 'one wrote on' the longer text holds the shorter and stands alone, yet it
// still counts as doubled.
test.each([
  ['other paragraphs', 'a\n\nb\n\nc', 'A\n\nb\n\nc', 'a\n\nb\n\nC', 'A\n\nb\n\nC', false],
  ['both at the end', 'a', 'a\n\nmine', 'a\n\ntheirs', 'a\n\ntheirs\n\nmine', false],
  ['both from nothing', '', 'mine', 'theirs', 'theirs\n\nmine', false],
  ['the same paragraph', 'a\n\nb one\n\nc', 'a\n\nb two\n\nc', 'a\n\nb three\n\nc', 'a\n\nb three\n\nb two\n\nc', true],
  ['the same words', 'a\n\nb', 'a\n\nB', 'a\n\nB', 'a\n\nB', false],
  ['one wrote on', 'a', 'a and more', 'a and', 'a and more', true],
  ['deleted and changed', 'a\n\nb\n\nc', 'a\n\nc', 'a\n\nB\n\nc', 'a\n\nB\n\nc', true],
  ['items of a list', '- a', '- b', '- c', '- c\n- b', true],
  ['only mine', 'a\nb', 'b\nc', 'a\nb', 'b\nc', false],
])('%s', (_name, before, mine, theirs, text, isDoubled) =>
  expect(joinedText(before, mine, theirs)).toEqual({ text, isDoubled }),
);

test('no word that somebody wrote is lost, whatever both did', () => {
  const chance = new Chance(7);
  // Runs on through all rounds, so no two written lines are the same.
  let count = 0;
  const change = (text: string, who: string) => {
    const lines = text.split('\n');
    for (let step = 0; step < 3; step++) {
      const at = Math.floor(chance.between(0, lines.length));
      const way = Math.floor(chance.between(0, 3));
      // 0 inserts a line, 1 replaces one and 2 removes one.
      lines.splice(at, way === 0 ? 0 : 1, ...(way === 2 ? [] : [`${who}${count++}`]));
    }
    return lines.join('\n');
  };
  for (let round = 0; round < 2000; round++) {
    const before = Array.from({ length: 6 }, (_, line) => (line % 2 ? '' : `line ${line}`)).join('\n');
    const [mine, theirs] = [change(before, 'm'), change(before, 't')];
    const { text } = joinedText(before, mine, theirs);
    // Blank lines and lines of the old text are left out, because the other side may rightly have
    // deleted them.
    const isNew = (line: string) => line !== '' && !before.includes(line);
    for (const line of [...mine.split('\n'), ...theirs.split('\n')].filter(isNew)) expect(text).toContain(line);
    // Nobody else changed anything.
    expect(joinedText(before, mine, before).text).toBe(mine);
    expect(joinedText(before, before, theirs).text).toBe(theirs);
  }
});
