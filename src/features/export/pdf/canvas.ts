// One page on which boxes, lines and texts are drawn. Lengths are points, measured from the upper left corner.
import { hex } from './pdf-file.ts';
import type { TextLine } from './typesetter.ts';

export const paper = { width: 595.28, height: 841.89 };

export interface Box {
  readonly x: number;
  readonly y: number;
  readonly width: number;
  readonly height: number;
}

export interface BoxLook {
  readonly fill?: string;
  readonly border?: string;
  readonly borderWidth?: number;
  readonly radius?: number;
}

const amount = (value: number) => String(+value.toFixed(2));
const numbers = (...values: number[]) => values.map(amount).join(' ');

const fallbackColor = 0x0ba66b;

/** Red, green and blue from 0 to 1. Only the last six digits count. */
function pdfColorFromHex(text: string): string {
  const digits = text.replaceAll('#', '');
  const value = /^[\da-f]+$/i.test(digits) ? Number.parseInt(digits.slice(-6), 16) : fallbackColor;
  return [16, 8, 0].map((shift) => String(+(((value >> shift) & 0xff) / 255).toFixed(3))).join(' ');
}

/** How far the handles of a curve stand out for a quarter of a circle. */
const roundness = 0.5523;

function roundedPath(left: number, bottom: number, width: number, height: number, wanted: number): string {
  const radius = Math.min(wanted, width / 2, height / 2);
  const handle = radius * (1 - roundness);
  const [right, top] = [left + width, bottom + height];
  return [
    `${numbers(left + radius, bottom)} m`,
    `${numbers(right - radius, bottom)} l`,
    `${numbers(right - handle, bottom, right, bottom + handle, right, bottom + radius)} c`,
    `${numbers(right, top - radius)} l`,
    `${numbers(right, top - handle, right - handle, top, right - radius, top)} c`,
    `${numbers(left + radius, top)} l`,
    `${numbers(left + handle, top, left, top - handle, left, top - radius)} c`,
    `${numbers(left, bottom + radius)} l`,
    `${numbers(left, bottom + handle, left + handle, bottom, left + radius, bottom)} c h`,
  ].join('\n');
}

export class Canvas {
  readonly #steps: string[] = [];

  get content(): string {
    return this.#steps.join('\n');
  }

  box({ x, y, width, height }: Box, { fill, border, borderWidth = 1, radius = 0 }: BoxLook) {
    const bottom = paper.height - y - height;
    if (fill) this.#steps.push(`${pdfColorFromHex(fill)} rg`);
    if (border) this.#steps.push(`${pdfColorFromHex(border)} RG ${amount(borderWidth)} w`);
    this.#steps.push(
      radius ? roundedPath(x, bottom, width, height, radius) : `${numbers(x, bottom, width, height)} re`,
      fill && border ? 'B' : fill ? 'f' : 'S',
    );
  }

  /** A line through points, with round ends. */
  stroke(points: readonly (readonly [x: number, y: number])[], color: string, width: number) {
    const path = points.map(([x, y], index) => `${numbers(x, paper.height - y)} ${index ? 'l' : 'm'}`).join(' ');
    this.#steps.push(`q 1 J 1 j ${pdfColorFromHex(color)} RG ${amount(width)} w ${path} S Q`);
  }

  /** The line's upper left corner stands at the given place. */
  text({ glyphs, font, size, height }: TextLine, x: number, y: number, color: string) {
    const baseline = paper.height - (y + height / 2 + size * 0.28);
    let at = x;
    let codes = '';
    const steps = ['BT', `${pdfColorFromHex(color)} rg /${font} ${amount(size)} Tf`];
    const write = () => {
      if (codes) steps.push(`[<${codes}>] TJ`);
      codes = '';
    };
    const moveTo = (left: number, up = 0) => {
      write();
      steps.push(`1 0 0 1 ${numbers(left, baseline + up)} Tm`);
    };
    moveTo(at);
    for (const glyph of glyphs) {
      const isMoved = glyph.right !== 0 || glyph.up !== 0;
      if (isMoved) moveTo(at + glyph.right * size, glyph.up * size);
      codes += hex(glyph.code);
      at += glyph.advance * size;
      if (isMoved) moveTo(at);
      // The next one stands closer or further away than the drawing is wide.
      else if (Math.abs(glyph.advance - glyph.width) > 0.0005) {
        codes += `> ${amount((glyph.width - glyph.advance) * 1000)} <`;
      }
    }
    write();
    this.#steps.push(...steps, 'ET');
  }
}
