// An answer as it is read aloud: without marks, with its numbers whole, each script by a voice that knows it.
import { toLatinDigits } from '#core/model/format.ts';
import type { AppLanguage } from '#core/model/language.ts';
import { stripMarkdown } from '#core/model/search-text.ts';

export interface SpokenPart {
  readonly language: AppLanguage;
  readonly text: string;
}

const persianLetters = /[پچژگکی]/;

/** Arabic and Persian share their letters, but for a few. */
function languageOfRun(run: string, language: AppLanguage): AppLanguage {
  if (/[a-z]/i.test(run)) return 'en';
  if (language === 'ar') return persianLetters.test(run) ? 'fa' : 'ar';
  return 'fa';
}

/** What covers a hidden amount, and what only guides the direction of writing, is not said. */
const unsaid = /[•\u200e\u200f\u2066-\u2069«»“”]/g;

/** The lines of a list are sentences. */
const inSentences = (text: string) =>
  text
    .split(/\n+/)
    .map((line) => stripMarkdown(line))
    .filter(Boolean)
    .map((line) => (/[.؟?!:؛]$/.test(line) ? line : `${line}.`))
    .join(' ');

export function spokenParts(text: string, language: AppLanguage): readonly SpokenPart[] {
  const plain = toLatinDigits(inSentences(text))
    .replace(unsaid, ' ')
    .replace(/(?<=\d)[٬,](?=\d{3})/g, '')
    .replace(/(?<=\d)٫(?=\d)/g, '.')
    .replace(/٪/g, '%');
  const parts: { language: AppLanguage; text: string }[] = [];
  // Numbers and marks belong to what stands before them, or to the language of the app.
  for (const run of plain.match(/[a-z'’]+[^\p{L}]*|[^\p{L}]+|(?:(?![a-z])\p{L}[\p{M}\u200c]*)+[^\p{L}]*/giu) ?? []) {
    const last = parts.at(-1);
    const own = /\p{L}/u.test(run) ? languageOfRun(run, language) : (last?.language ?? language);
    if (last?.language === own) last.text += run;
    else parts.push({ language: own, text: run });
  }
  return parts
    .map((part) => ({ ...part, text: part.text.replace(/\s+/g, ' ').trim() }))
    .filter((part) => /[\p{L}\d]/u.test(part.text));
}

/** What is read at one go, in letters: less than a second of work. */
const longestPiece = 250;
export type Piece = readonly SpokenPart[];

/** Up to the end of a sentence, or else of a word. */
const fitting = /\S(?:.{0,248}[.؟?!:؛](?=\s|$)|.{0,249}(?=\s|$)|.{0,249})/gsu;

export function inPieces(parts: readonly SpokenPart[]): readonly Piece[] {
  const pieces: SpokenPart[][] = [];
  let room = 0;
  for (const { language, text } of parts) {
    for (const [own] of text.matchAll(fitting)) {
      if (own.length > room) {
        pieces.push([]);
        room = longestPiece;
      }
      pieces.at(-1)!.push({ language, text: own });
      room -= own.length;
    }
  }
  return pieces;
}
