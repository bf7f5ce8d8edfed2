// Covers: a few words over a picture or over a drawn ground, in one of three layouts. What stands where is worked out once, for
// pages and for those who show no drawings.
import { Chance } from '#core/model/chance.ts';
import type { CoverLayout } from '#core/model/records/article-picture.ts';
import { escaped } from '../site/markup.ts';
import { type PictureSize, sizeOfPicture } from '../site/picture-size.ts';
import type { Picture } from './files.ts';

/**
 * Each may be empty. The box appears as soon as there is a headline or a subtitle; a highlight
 * alone brings none.
 */
export interface CoverWords {
  readonly headline: string;
  /** A part of the headline. */
  readonly highlight: string;
  readonly subtitle: string;
}

/** The corner of the site's name; undefined without it. */
export type Watermark = 'bottom_left' | 'bottom_right' | undefined;

/**
 * What composeCover needs for a whole cover. planCover uses only the layout, the seed and the
 * words.
 */
export interface Cover extends CoverWords {
  readonly watermark?: Watermark;
  readonly layout: CoverLayout;
  /** Gives each article colours and shapes of its own. */
  readonly seed: string;
  /**
   * When given, it fills the whole cover in place of the drawn ground. The colours of the plan
   * still serve the box and the marked words.
   */
  readonly ground?: Picture | undefined;
}

/**
 * The boxes below are laid out for exactly these numbers: "side" ends at 640 + 640 = 1280, "band"
 * at 450 + 270 = 720. Another size needs other boxes.
 */
export const coverSize: PictureSize = { width: 1280, height: 720 };
const { width, height } = coverSize;

/**
 * In each row: deep for ground and box, light for the circles, accent for the highlight. The seed
 * picks the row, so a changed list can give an article other colours when its cover is composed
 * again.
 */
const palettes = [
  ['#0b5d43', '#7fd1a8', '#f4d58d'],
  ['#27407d', '#9db7ef', '#ffd08a'],
  ['#7a3f25', '#f0bd8c', '#fff0c2'],
  ['#4d2f6f', '#c3a5e8', '#ffd9a0'],
  ['#1f5566', '#8fcfdc', '#ffe09a'],
] as const;

/**
 * x and y are its upper left corner, in the units of coverSize.
 */
interface Box {
  readonly x: number;
  readonly y: number;
  readonly width: number;
  readonly height: number;
  readonly radius?: number;
}

interface Circle {
  readonly x: number;
  readonly y: number;
  readonly radius: number;
  readonly opacity: number;
}

interface Line {
  readonly words: readonly Word[];
  /** Of its right end. */
  readonly x: number;
  /**
   * The baseline of the letters, not their upper edge.
   */
  readonly y: number;
  readonly size: number;
  readonly opacity: number;
}

/**
 * Everything that is worked out about a cover but not yet written as SVG, so that another way of
 * drawing can start from the same numbers.
 */
interface Plan {
  readonly deep: string;
  readonly light: string;
  readonly accent: string;
  /** On the drawn ground. */
  readonly circles: readonly Circle[];
  /** Below the words; none without them. */
  readonly box: Box | undefined;
  readonly lines: readonly Line[];
}

export const boxOpacity = 0.86;

/** Where the words stand. */
const boxes: Readonly<Record<CoverLayout, Box>> = {
  side: { x: 640, y: 0, width: 640, height },
  card: { x: 140, y: 130, width: 1000, height: 460, radius: 36 },
  band: { x: 0, y: 450, width, height: 270 },
};

/**
 * The same seed gives the same plan, as all chance comes from it. The seed is folded into a whole
 * number, kept to 32 bits by "| 0": for "ab", 7 * 31 + 97 = 314, then 314 * 31 + 98 = 9832. The
 * order in which chance is asked is part of the result: the palette first, then x, y, radius and
 * opacity of each circle. Another order changes the look of every cover.
 */
export function planCover({ layout, seed, headline, highlight, subtitle }: Cover): Plan {
  const chance = new Chance([...seed].reduce((sum, letter) => (sum * 31 + letter.codePointAt(0)!) | 0, 7));
  const [deep, light, accent] = chance.pick(palettes);
  const circles = Array.from({ length: 5 }, () => {
    const [x, y, radius] = [chance.between(0, width), chance.between(0, height), chance.between(90, 330)].map(
      Math.round,
    ) as [number, number, number];
    return { x, y, radius, opacity: chance.between(0.12, 0.32) };
  });
  const box = headline || subtitle ? boxes[layout] : undefined;
  return { deep, light, accent, circles, box, lines: box ? linesIn(box, { headline, highlight, subtitle }) : [] };
}

/**
 * Writes the plan as SVG. What comes later in the text is painted above what came before: ground,
 * box, words, and the name of the site last.
 */
export function composeCover(cover: Cover): Uint8Array {
  const { deep, light, accent, circles, box, lines } = planCover(cover);
  const drawnGround = () =>
    `<rect width="${width}" height="${height}" fill="${deep}"/>${circles
      .map(
        ({ x, y, radius, opacity }) =>
          `<circle cx="${x}" cy="${y}" r="${radius}" fill="${light}" opacity="${opacity.toFixed(2)}"/>`,
      )
      .join('')}`;
  const back = cover.ground ? imageOf(cover.ground, coverSize) : drawnGround();
  const texts = lines.map(
    ({ words, x, y, size, opacity }) =>
      `<text x="${x}" y="${Math.round(y)}" font-size="${size}" fill="#fff" fill-opacity="${opacity}">${drawn(words, accent)}</text>`,
  );
  // Inside the right-to-left group a text starts at its right end, so x is the right edge of each
  // line without any text-anchor. Taking the direction away would push the words out of the box.
  const words = box
    ? `<rect x="${box.x}" y="${box.y}" width="${box.width}" height="${box.height}" rx="${box.radius ?? 0}" fill="${deep}" opacity="${boxOpacity}"/><g direction="rtl" font-family="Vazirmatn, Segoe UI, Tahoma, sans-serif" font-weight="700">${texts.join('')}</g>`
    : '';
  return svgOf(coverSize, back + words + markOf(coverSize, cover.watermark));
}

/** The name of the site in a corner, whatever lies below it. */
function markOf(size: PictureSize, corner: Watermark): string {
  if (!corner) return '';
  // Everything about the mark follows from the height, so it looks alike on any picture. At 1280
  // by 720 the letters are 28 high, they stand 28 from the edges (x is 28 or 1252, y is 692) and
  // their outline is 3.5 wide.
  const letters = Math.round(size.height / 26);
  const isLeft = corner === 'bottom_left';
  return `<text x="${isLeft ? letters : size.width - letters}" y="${size.height - letters}" text-anchor="${isLeft ? 'start' : 'end'}" font-family="Vazirmatn, Segoe UI, Tahoma, sans-serif" font-size="${letters}" font-weight="700" fill="#fff" stroke="#0006" stroke-width="${letters / 8}" paint-order="stroke">وارنو</text>`;
}

/** The picture with the name of the site on it. */
export function withWatermark(picture: Picture, corner: Watermark): Uint8Array {
  const size = sizeOfPicture(picture.bytes);
  // A picture whose size cannot be read is given back unchanged, without the name.
  if (!corner || !size) return picture.bytes;
  // From here on it is an SVG with the first picture inside, so the type the picture had no longer
  // fits these bytes.
  return svgOf(size, imageOf(picture, size) + markOf(size, corner));
}

/**
 * The bytes travel inside the SVG, which then needs no second file. "slice" fills the whole size
 * and cuts off what stands over: 1536 by 1024 on a cover is scaled to 1280 by 853, and loses about
 * 67 above and below.
 */
const imageOf = ({ mime, bytes }: Picture, size: PictureSize) =>
  `<image href="data:${mime};base64,${Buffer.from(bytes).toString('base64')}" width="${size.width}" height="${size.height}" preserveAspectRatio="xMidYMid slice"/>`;

const svgOf = (size: PictureSize, content: string) =>
  new TextEncoder().encode(
    `<svg xmlns="http://www.w3.org/2000/svg" viewBox="0 0 ${size.width} ${size.height}" width="${size.width}" height="${size.height}">${content}</svg>`,
  );

/** So wide is a letter, measured by its height; a guess that is on the safe side. */
const letterWidth = 0.56;

export interface Word {
  readonly text: string;
  readonly isMarked: boolean;
}

/** The words of the highlight are marked, also where a line ends between them. */
function wordsOf(text: string, highlight = ''): readonly Word[] {
  // Whole words are compared, so spaces and line breaks between them do not matter, while a
  // highlight that is only a part of a word marks nothing. Only the first place counts: in "a b c
  // b c", the highlight "b c" marks the second and third words.
  const [words, marked] = [text, highlight].map((one) => one.split(/\s+/).filter(Boolean)) as [string[], string[]];
  const from = words.findIndex(
    (_, place) => marked.length > 0 && marked.every((word, at) => words[place + at] === word),
  );
  return words.map((word, place) => ({
    text: word,
    isMarked: from >= 0 && place >= from && place < from + marked.length,
  }));
}

/** As many words a line as fit. */
function linesOf(words: readonly Word[], room: number, size: number): readonly (readonly Word[])[] {
  // Counted in letters, and at least 4. In the "side" box 640 - 112 = 528 is free, so size 72
  // gives 528 / 40.32, which is 13 letters.
  const most = Math.max(4, Math.floor(room / (size * letterWidth)));
  const lines: Word[][] = [];
  for (const word of words) {
    const last = lines.at(-1);
    // Each word counts with one space after it. With room for 13, a word of 5 and one of 7 share a
    // line: 6 + 7 = 13. The first word always opens a line, and one that is too long gets a line
    // of its own and is not broken.
    const length = last?.reduce((sum, { text }) => sum + text.length + 1, 0) ?? most;
    if (last && length + word.text.length <= most) last.push(word);
    else lines.push([word]);
  }
  return lines;
}

function linesIn(box: Box, words: CoverWords): readonly Line[] {
  const [padding, room] = [56, box.width - 112];
  // Breaks the words anew for each size, the largest first, as smaller letters also need fewer
  // lines. The subtitle has half the size of the headline.
  const fitting = [72, 60, 50, 42, 34].map((size) => ({
    size,
    head: linesOf(wordsOf(words.headline, words.highlight), room, size),
    sub: linesOf(wordsOf(words.subtitle), room, size * 0.5),
  }));
  const heightOf = ({ size, head, sub }: (typeof fitting)[number]) =>
    head.length * size * 1.5 + sub.length * size * 0.85;
  // The largest size that leaves the padding free is taken; if none does, the smallest, even when
  // it stands over. Two lines of headline and one of subtitle need 277.2 at size 72, which fits
  // the "card" box (404) but not "band" (214), where size 50 with 192.5 is the first to fit.
  const chosen = fitting.find((one) => heightOf(one) <= box.height - padding) ?? fitting.at(-1)!;
  const { size, head, sub } = chosen;
  // Centres the block in the box. One size is added because y is a baseline: in "card", the block
  // of 277.2 begins at 130 + 91.4, so its first line stands at 293.4.
  let y = box.y + (box.height - heightOf(chosen)) / 2 + size;
  const x = box.x + box.width - padding;
  // Moves y on with each call, so the lines have to be made from top to bottom, headline before
  // subtitle.
  const line = (text: readonly Word[], fontSize: number, step: number, opacity: number): Line => {
    const placed = { words: text, x, y, size: fontSize, opacity };
    y += step;
    return placed;
  };
  return [
    ...head.map((text) => line(text, size, size * 1.5, 1)),
    ...sub.map((text) => line(text, size * 0.5, size * 0.85, 0.8)),
  ];
}

/**
 * Each word is escaped by itself, before the tags are put around it; escaping the finished line
 * would spoil the tags.
 */
const drawn = (line: readonly Word[], accent: string) =>
  line
    .map(({ text, isMarked }) => (isMarked ? `<tspan fill="${accent}">${escaped(text)}</tspan>` : escaped(text)))
    .join(' ');
