// Divides a rectangle into parts of given areas that are as square as possible: rows are laid along the shorter side
// for as long as that improves their shapes.
import type { Rect, Size } from './drawing.ts';

const none: Rect = { x: 0, y: 0, width: 0, height: 0 };
const sumOf = (areas: readonly number[]) => areas.reduce((sum, area) => sum + area, 0);

/** The longest shape in a row along a side, as the ratio of its sides. */
function worstAspect(row: readonly number[], side: number): number {
  const sum = sumOf(row);
  const smallest = Math.min(...row);
  if (row.length === 0 || side <= 0 || sum <= 0 || smallest <= 0) return Number.POSITIVE_INFINITY;
  return Math.max((side ** 2 * Math.max(...row)) / sum ** 2, sum ** 2 / (side ** 2 * smallest));
}

/** One rectangle an area, in the same order. */
export function squarify(areas: readonly number[], { width, height }: Size): readonly Rect[] {
  const placed: Rect[] = [];
  let free: Rect = { x: 0, y: 0, width, height };
  let row: number[] = [];
  const layRow = () => {
    const laid = layOut(row, free);
    placed.push(...laid.parts);
    free = laid.rest;
    row = [];
  };
  for (const area of areas) {
    const side = Math.min(free.width, free.height);
    if (row.length > 0 && worstAspect([...row, area], side) > worstAspect(row, side)) layRow();
    row.push(area);
  }
  if (row.length > 0) layRow();
  return placed;
}

function layOut(row: readonly number[], free: Rect): { parts: readonly Rect[]; rest: Rect } {
  const { x, y, width, height } = free;
  const sum = sumOf(row);
  const short = Math.min(width, height);
  if (short <= 0 || sum <= 0) return { parts: row.map(() => none), rest: free };
  const thickness = Math.min(sum / short, Math.max(width, height));
  let offset = 0;
  if (width >= height) {
    const parts = row.map((area) => {
      const part = { x, y: y + offset, width: thickness, height: (area / sum) * height };
      offset += part.height;
      return part;
    });
    return { parts, rest: { x: x + thickness, y, width: Math.max(width - thickness, 0), height } };
  }
  const parts = row.map((area) => {
    const part = { x: x + offset, y, width: (area / sum) * width, height: thickness };
    offset += part.width;
    return part;
  });
  return { parts, rest: { x, y: y + thickness, width, height: Math.max(height - thickness, 0) } };
}
