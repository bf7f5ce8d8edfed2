// Help with writing by plain rules, for when there is no language model. It mends and leaves out; it never makes up a word.
import { stripMarkdown } from '#core/model/search-text.ts';

/** Links, code and numbers are right as they stand. */
const untouched =
  /\uE000|```[\s\S]*?```|`[^`\n]*`|\]\((?:(?!\]\()[^)\n])*\)|https?:\/\/[^\s)]+|(?<![\p{L}\d])\/[\w/?=&.#%-]+|(?<![\d۰-۹٠-٩])[\d۰-۹٠-٩]+(?:[.,٫٬:/][\d۰-۹٠-٩]+)+/gu;
const held = '\uE000';
const halfSpace = '\u200c';

const isArabic = (text: string) => !/[پچژگیک]/.test(text) && /[ةى]|(?:^|\s)ال\S+\s(?:.*\s)?ال/.test(text);

const persian = 'آ-ۀپچژکگی';
/** In their order. */
const mendings: readonly (readonly [RegExp, string])[] = [
  // "می" after a number is May; before a verb it belongs to it.
  [
    new RegExp(`(?<=^|[\\s(«"])(?<![\\d۰-۹${held}]\\s*)(ن?می) (?=[${persian}]{1,}[میدت](?![${persian}]))`, 'gmu'),
    `$1${halfSpace}`,
  ],
  [new RegExp(`(?<=[${persian}]) (?=ها(?:ی|یی|یم|یت|یش|یمان|یتان|یشان)?(?![${persian}]))`, 'gu'), halfSpace],
  [new RegExp(`(?<=ه) (?=ی(?![${persian}]))`, 'gu'), halfSpace],
  [new RegExp(`(?<=[${persian}] ?),(?=\\s|$)`, 'gmu'), '،'],
  [new RegExp(`(?<=[${persian}] ?);(?=\\s|$)`, 'gmu'), '؛'],
  [new RegExp(`(?<=[${persian}] ?)\\?(?=\\s|$)`, 'gmu'), '؟'],
  [/(?<=\S)[ \t]+(?=[،؛؟.:!»)](?!\[))/gu, ''],
  [new RegExp(`([،؛؟])(?=[${persian}\\w])`, 'gu'), '$1 '],
  [/(?<=\S) {2,}(?=\S)/g, ' '],
];

/** Letters, half-spaces, blanks and punctuation. */
export function polished(text: string): string {
  const kept: string[] = [];
  let mended = text.replace(untouched, (piece) => {
    kept.push(piece);
    return held;
  });
  if (!isArabic(text)) mended = mended.replace(/ي/g, 'ی').replace(/ك/g, 'ک');
  for (const [wrong, right] of mendings) mended = mended.replace(wrong, right);
  const pieces = kept.values();
  return mended.replaceAll(held, () => pieces.next().value!);
}

const sentencesOf = (paragraph: string) => paragraph.split(/(?<=[.!?؟…])\s+/);
/** Whoever reads only this must not miss when, how much and where. */
const fact =
  /\d|[۰-۹٠-٩]|\]\(|https?:|فروردین|اردیبهشت|خرداد|تیر|مرداد|شهریور|مهر|آبان|آذر|بهمن|اسفند|شنبه|جمعه|امروز|فردا/;

/** The first sentence of each paragraph, and every one with a number, a date or a link. Lists and headings stay. */
export const shortened = (text: string): string =>
  text
    .split(/\n{2,}/)
    .map((block) =>
      /^\s*(?:[#>|`*+-]|[\d۰-۹]+[.)])/.test(block)
        ? block
        : sentencesOf(block)
            .filter((sentence, place) => place === 0 || fact.test(sentence))
            .join(' '),
    )
    .join('\n\n');

function cutAtWord(text: string, most: number): string {
  const letters = Array.from(text);
  if (letters.length <= most) return text;
  const cut = letters.slice(0, most - 1).join('');
  return `${cut.slice(0, cut.lastIndexOf(' ') > 0 ? cut.lastIndexOf(' ') : undefined).replace(/[\s،,:;؛.]+$/, '')}…`;
}

const firstWords = (text: string) => stripMarkdown(text.split(/\n{2,}/).find((block) => stripMarkdown(block)) ?? '');

/** What the text itself says first, and its first heading. */
export function titlesFor(text: string): readonly string[] {
  const heading = /^#{1,6}\s+(.+)$/m.exec(text)?.[1] ?? '';
  const first = sentencesOf(firstWords(text))[0]!.replace(/(?<![.،؛:])[.،؛:]+$/, '');
  const titles = [heading, first].map((title) => cutAtWord(polished(stripMarkdown(title)), 70));
  return [...new Set(titles.filter(Boolean))];
}

/** Whole sentences from the beginning, as many as fit. */
export function summaryOf(text: string, most = 160): string {
  const blocks = text.split(/\n{2,}/).filter((block) => !/^\s*(?:#|```|!\[)/.test(block));
  const sentences = sentencesOf(polished(blocks.map(stripMarkdown).filter(Boolean).join(' ')));
  let summary = sentences[0]!;
  for (const next of sentences.slice(1)) {
    if (Array.from(`${summary} ${next}`).length > most) break;
    summary += ` ${next}`;
  }
  return cutAtWord(summary, most);
}
