/*
 * Checks the editing commands on texts that carry their selection inside them. The reader turns
 * such a text into a value with offsets, a command changes it, and the writer turns the result
 * back, so one comparison covers both the text and the place of the selection. New list lines and
 * typed addresses have tables of their own, as they may give undefined or take no selection.
 */
import { expect, test } from 'vitest';
import {
  insertBlock,
  insertLink,
  newListLine,
  type Selected,
  type TextCommand,
  toggleCode,
  toggleLines,
  toggleMark,
  wholeAddress,
} from './markdown-editing.ts';

/** The selection stands between < and >, a caret as |. */
function read(marked: string): Selected {
  const text = marked.replace(/[<|>]/g, '');
  // The signs are taken out of the text, so no sample can hold <, > or | as its own content.
  const from = marked.search(/[<|]/);
  // One less, because the < before it is gone from the text: in "a <b> c" the > is at 4, so the
  // selection runs from 2 to 3.
  const end = marked.indexOf('>') - 1;
  return { text, from, to: marked.includes('|') ? from : end };
}
const write = ({ text, from, to }: Selected) =>
  from === to
    ? `${text.slice(0, from)}|${text.slice(from)}`
    : `${text.slice(0, from)}<${text.slice(from, to)}>${text.slice(to)}`;

const bold = toggleMark('**', 'text');
/**
 * Each row holds a name, the command, the text before and the text after. In "bold typed to its
 * end" the line before the caret splits at the mark into two pieces, an even number, so the caret
 * counts as inside and steps over the closing mark.
 */
const commands: readonly (readonly [string, TextCommand, string, string])[] = [
  ['bold', bold, 'a |', 'a **<text>**'],
  ['bold around a word', bold, 'a <b> c', 'a **<b>** c'],
  ['bold again', bold, 'a **<b>** c', 'a <b> c'],
  ['bold typed to its end', bold, 'a **b|** c', 'a **b**| c'],
  ['bold with its marks selected', bold, '<**b**>', '<b>'],
  ['bold over two lines', bold, '<one\ntwo>', '<**one**\n**two**>'],
  ['code over two lines', toggleCode('text'), '<a\nb>', '<```\na\nb\n```>'],
  ['a heading', toggleLines('heading2'), 'Ti|tle', '## Title|'],
  ['another heading', toggleLines('heading3'), '## Title|', '### Title|'],
  ['no heading', toggleLines('heading2'), '## Title|', 'Title|'],
  ['numbers', toggleLines('numbered'), '<a\n\nb>', '1. a\n\n2. b|'],
  ['bullets from numbers', toggleLines('bullet'), '<1. a\n2. b>', '- a\n- b|'],
  ['a list in an empty text', toggleLines('bullet'), '|', '- |'],
  ['a list on a new line', toggleLines('bullet'), 'a\n|', 'a\n- |'],
  ['a rule', insertBlock('---'), 'abc|', 'abc\n\n---\n\n|'],
  ['a rule in an empty text', insertBlock('---'), '|', '---\n\n|'],
  [
    'a link over words',
    insertLink('', 'https://a.ir/طلا_(فلز)'),
    'see <[gold]>',
    'see [(gold)](https://a.ir/طلا_%28فلز%29)|',
  ],
  ['a link by its address', insertLink(' ', '/app/reports'), '|', '[/app/reports](/app/reports)|'],
];

test.each(commands)('%s', (_, command, before, after) => {
  expect(write(command(read(before)))).toBe(after);
});

// The text behind the caret moves to the new line, and a number goes up by one but keeps its own
// sign, as 3) and 4) show.
test.each([
  ['- milk|', '- milk\n- |'],
  ['3) step|', '3) step\n4) |'],
  ['- item|text', '- item\n- |text'],
  ['- one\n- |', '- one\n|'],
  ['plain|', undefined],
  ['- <milk>', undefined],
])('a new line after %j', (before, after) => {
  // Undefined has to pass by the writer, which would throw on taking it apart.
  const next = newListLine(read(before));
  expect(next && write(next)).toBe(after);
});

test('an address is made whole', () => {
  const typed = ['varnu.ir', ' /app/home ', 'support@varnu.ir', 't.me/@varnu', 'tel:+98', 'HTTP://a.ir', ''];
  expect(typed.map(wholeAddress)).toEqual([
    'https://varnu.ir',
    '/app/home',
    'mailto:support@varnu.ir',
    'https://t.me/@varnu',
    'tel:+98',
    'HTTP://a.ir',
    '',
  ]);
});
