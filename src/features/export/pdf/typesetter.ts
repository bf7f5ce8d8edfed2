// Sets texts in lines: mixed directions in the order in which people read them, broken where the room ends.
import { levelsOf, visualRuns } from '#core/model/visual-runs.ts';
import type { Glyph, Typeface } from './typeface.ts';

export interface Fonts {
  readonly regular: Typeface;
  readonly bold: Typeface;
}
export type FontName = keyof Fonts;

export interface TextStyle {
  readonly font: FontName;
  readonly size: number;
}

/** One line, ready to be drawn. */
export interface TextLine extends TextStyle {
  readonly glyphs: readonly Glyph[];
  readonly width: number;
  readonly height: number;
}

const lineHeight = 1.5;

export class Typesetter {
  readonly fonts: Fonts;
  /** The direction in which the page is read. */
  readonly rtl: boolean;

  constructor(fonts: Fonts, rtl: boolean) {
    this.fonts = fonts;
    this.rtl = rtl;
  }

  line(text: string, style: TextStyle, rtl = this.rtl): TextLine {
    return this.#set(text, levelsOf(text, rtl), style);
  }

  #set(text: string, levels: Uint8Array, { font, size }: TextStyle): TextLine {
    const glyphs = visualRuns(text, levels).flatMap((run) => this.fonts[font].shape(run.text, run.level % 2 === 1));
    const width = glyphs.reduce((sum, { advance }) => sum + advance, 0) * size;
    return { glyphs, width, height: size * lineHeight, font, size };
  }

  /** One line that is drawn smaller when it is too long: a figure must never lose its end. */
  fittedLine(text: string, style: TextStyle, room: number, rtl = this.rtl): TextLine {
    const line = this.line(text, style, rtl);
    return line.width <= room ? line : { ...line, width: room, size: (style.size * room) / line.width };
  }

  /** As many lines as the text needs. */
  lines(text: string, style: TextStyle, room: number): TextLine[] {
    return text.split(/\r\n|[\n\r\u2028\u2029]/).flatMap((paragraph) => {
      const levels = levelsOf(paragraph, this.rtl);
      const whole = this.#set(paragraph, levels, style);
      if (whole.width <= room) return whole;
      return this.#breaksOf(paragraph, style, room).map(({ start, end }) =>
        this.#set(paragraph.slice(start, end), levels.subarray(start, end), style),
      );
    });
  }

  #breaksOf(paragraph: string, style: TextStyle, room: number): Part[] {
    const space = this.line(' ', style).width;
    const lines: Part[] = [];
    for (const word of paragraph.matchAll(/\S+/g)) {
      for (const part of this.#fitting(word[0], word.index, style, room)) {
        const line = lines.at(-1);
        const width = line ? line.width + space + part.width : 0;
        if (line && width <= room) lines[lines.length - 1] = { start: line.start, end: part.end, width };
        else lines.push(part);
      }
    }
    return lines;
  }

  /** The word, in pieces when it is longer than a line. */
  #fitting(word: string, start: number, style: TextStyle, room: number): Part[] {
    const { width } = this.line(word, style);
    const parts = [{ start, end: start + word.length, width }];
    if (width <= room) return parts;
    let part = parts[0]!;
    part.width = 0;
    for (const { at, advance } of this.fonts[style.font].shape(word, false)) {
      const length = advance * style.size;
      if (part.width + length > room && start + at > part.start) {
        part.end = start + at;
        part = { start: start + at, end: start + word.length, width: 0 };
        parts.push(part);
      }
      part.width += length;
    }
    return parts;
  }
}

/** A piece of a paragraph, from one character to before another. */
interface Part {
  readonly start: number;
  readonly end: number;
  readonly width: number;
}
