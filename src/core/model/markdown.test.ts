/*
 * Checks the Markdown reader from whole blocks down to single spans, then the links and word
 * counts drawn from them, and last the time that long lines take. Most expectations are short
 * notes, made by turning blocks and spans into text, so that a row of a table can hold them.
 */
import { cpuUsage } from 'node:process';
import { expect, test } from 'vitest';
import { countWords, markdownLinks, parseMarkdownBlocks, parseMarkdownSpans } from './markdown.ts';
import { stripMarkdown } from './search-text.ts';

/** A short note of a text's blocks, with its spans as "text/style". */
const blocksOf = (text: string) =>
  parseMarkdownBlocks(text).map((block) => {
    const { kind, ...rest } = block;
    // Only members called "spans" are shortened; lists and tables keep theirs under other names
    // and are compared as objects further down.
    return `${kind} ${JSON.stringify(rest, (key, value) => (key === 'spans' ? textOf(value) : value))}`;
  });
/**
 * Styles stand in the order in which they were added, outermost first, and the link comes last:
 * bold "c" leading to "/app/home" reads "c/bold//app/home".
 */
const textOf = (spans: ReturnType<typeof parseMarkdownSpans>) =>
  spans.map(({ text, link, ...style }) => [text, ...Object.keys(style), ...(link ? [link] : [])].join('/')).join('|');

// The order of the checks matters: "- - -" also fits the bullet pattern and is a rule only because
// rules are tried first.
test.each([
  ['#word', ['paragraph {"spans":"#word"}']],
  ['## خانه ##', ['heading {"level":2,"spans":"خانه"}']],
  [' # a', ['paragraph {"spans":"# a"}']],
  ['***\n- - -\n___', ['rule {}', 'rule {}', 'rule {}']],
  ['a\nb\n\nc', ['paragraph {"spans":"a\\nb"}', 'paragraph {"spans":"c"}']],
  ['>\n> a', ['quote {"spans":"\\na"}']],
  ['``` js\n\nx', ['code {"text":"\\nx"}']],
  ['~~~\n```\n~~~\na', ['code {"text":"```"}', 'paragraph {"spans":"a"}']],
  ['![ خانه ](a.png "t")', ['image {"alt":"خانه","address":"a.png"}']],
  ['۱. a', ['paragraph {"spans":"۱. a"}']],
  ['a\n---', ['paragraph {"spans":"a"}', 'rule {}']],
  ['a | b\n--|--', ['paragraph {"spans":"a | b\\n--|--"}']],
  ['\n\n', []],
])('%j is read line by line', (text, blocks) => expect(blocksOf(text)).toEqual(blocks));

test('lists end where another kind begins, tables where no cell is left', () => {
  // The sign after a number may change within a list, and only the first number is kept, as its
  // start.
  expect(parseMarkdownBlocks('3. a\n7) b\n- c')).toMatchObject([
    { kind: 'list', start: 3, items: [[{ text: 'a' }], [{ text: 'b' }]] },
    { kind: 'list', items: [[{ text: 'c' }]] },
  ]);
  // A row with fewer cells than the header is not filled up.
  expect(parseMarkdownBlocks('| a | b |\n|---|---|\n| 1 |\nend')).toMatchObject([
    { kind: 'table', header: [[{ text: 'a' }], [{ text: 'b' }]], rows: [[[{ text: '1' }]]] },
    { kind: 'paragraph' },
  ]);
});

// A label cannot hold brackets, so of two nested links the inner one wins and the outer stays
// plain text.
test.each([
  ['`a` b **c**', 'a/code| b |c/bold'],
  ['**a *b* [c](/app/home)**', 'a /bold|b/bold/italic| /bold|c/bold//app/home'],
  ['a_b_c', 'a|b/italic|c'],
  ['* a*', '* a*'],
  ['~~a~~', 'a/strike'],
  ['[a](b c)', '[a](b c)'],
  ['![x](y)', 'x/y'],
  ['[a [b](x)](y)', '[a |b/x|](y)'],
  ['به https://varnu.ir/help، بعد', 'به |https://varnu.ir/help/https://varnu.ir/help|، بعد'],
])('%s inside a line', (text, spans) => expect(textOf(parseMarkdownSpans(text))).toBe(spans));

test('the links of a text are told once each', () => {
  const text = '# [a](x)\n[b **c**](y) and [d](y)\n```\n[e](z)\n```\n- [f](w)\n\n|[g](v)|\n|---|';
  // "b " and "c" are two neighbouring spans with one address and give a single "y"; the second "y"
  // is the link of "d", which other text parts from them.
  expect(markdownLinks(text)).toEqual(['x', 'y', 'y', 'w', 'v']);
});

test('only words are counted', () => {
  expect(['**دو**  کلمه', '![عکس](a.png)', ''].map(countWords)).toEqual([2, 0, 0]);
});

test('hostile lines cost no more than others', () => {
  const blanks = ' '.repeat(20_000);
  // Processor time, unlike the clock, does not grow while other programs hold the machine.
  const began = cpuUsage();
  for (const line of [`# a${blanks}x`, `- - -${blanks}x`, `a|b\n---${blanks}x`, `- ${blanks}x`])
    parseMarkdownBlocks(line);
  // Each sign fills about 200,000 characters, where work growing with the square would take some
  // 40 billion steps. The closing x keeps a run of dots from ending the address, so the pattern
  // for closing signs has to fail on it quickly.
  for (const sign of ['[', '![', '](', '[a](b', '`a ', '**a', 'https://', '.']) {
    const line = `https://${sign.repeat(200_000 / sign.length)}x`;
    parseMarkdownBlocks(line);
    stripMarkdown(line);
  }
  // The usage is in microseconds, so the limit is two seconds for all the lines together.
  expect(cpuUsage(began).user / 1000).toBeLessThan(2000);
});
