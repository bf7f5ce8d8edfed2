// Fills outlines with colour, pixel by pixel and with soft edges.

export type Point = readonly [x: number, y: number];
/** Closed by itself; where several run the same way, they fill together. */
export type Outline = readonly Point[];

/** Each row of pixels is looked at so often. */
const fineness = 4;

export class Raster {
  readonly width: number;
  readonly height: number;
  /** Red, green and blue of each. */
  readonly pixels: Uint8Array;

  constructor(width: number, height: number) {
    this.width = width;
    this.height = height;
    this.pixels = new Uint8Array(width * height * 3);
  }

  /** @param color as "#rrggbb" or "#rgb" */
  fill(outlines: readonly Outline[], color: string, opacity = 1) {
    const [left, right] = this.#reach(outlines, 0, this.width);
    const [top, bottom] = this.#reach(outlines, 1, this.height);
    const digits = color.length === 4 ? color.slice(1).replace(/./g, '$&$&') : color.slice(1);
    const ink = [0, 2, 4].map((at) => Number.parseInt(digits.slice(at, at + 2), 16));
    const covered = new Float32Array(Math.max(0, right - left));
    for (let y = top; y < bottom; y++) {
      covered.fill(0);
      for (let part = 0; part < fineness; part++) cover(covered, left, outlines, y + (part + 0.5) / fineness);
      for (let x = left; x < right; x++) {
        const share = covered[x - left]! * opacity;
        if (share === 0) continue;
        const at = (y * this.width + x) * 3;
        for (let part = 0; part < 3; part++) this.pixels[at + part]! += (ink[part]! - this.pixels[at + part]!) * share;
      }
    }
  }

  /** From where to where they go, as far as that is in the picture. */
  #reach(outlines: readonly Outline[], side: 0 | 1, most: number): readonly [number, number] {
    let [from, to] = [most, 0];
    for (const outline of outlines) {
      for (const point of outline) {
        from = Math.min(from, point[side]);
        to = Math.max(to, point[side]);
      }
    }
    return [Math.max(0, Math.floor(from)), Math.min(most, Math.ceil(to))];
  }
}

/** Adds how much of each pixel lies inside, along one line through the row that begins at `left`. */
function cover(covered: Float32Array, left: number, outlines: readonly Outline[], y: number) {
  const crossings: { x: number; way: number }[] = [];
  for (const outline of outlines) {
    for (let at = 0; at < outline.length; at++) {
      const [[ax, ay], [bx, by]] = [outline[at]!, outline[(at + 1) % outline.length]!];
      if (ay <= y !== by <= y) crossings.push({ x: ax + ((y - ay) / (by - ay)) * (bx - ax), way: ay < by ? 1 : -1 });
    }
  }
  crossings.sort((a, b) => a.x - b.x);
  let inside = 0;
  for (const [place, { x, way }] of crossings.entries()) {
    inside += way;
    if (inside === 0) continue;
    const [from, to] = [x, crossings[place + 1]?.x ?? x].map((one) =>
      Math.min(Math.max(one - left, 0), covered.length),
    );
    for (let at = Math.floor(from!); at < to!; at++) {
      covered[at]! += (Math.min(at + 1, to!) - Math.max(at, from!)) / fineness;
    }
  }
}

const corner = (x: number, y: number, radius: number, start: number): Outline =>
  Array.from({ length: 13 }, (_, step) => {
    const angle = start + (step / 12) * (Math.PI / 2);
    return [x + radius * Math.cos(angle), y + radius * Math.sin(angle)];
  });

interface RoundBox {
  readonly x: number;
  readonly y: number;
  readonly width: number;
  readonly height: number;
  readonly radius?: number;
}

export const boxOutline = ({ x, y, width, height, radius = 0 }: RoundBox): Outline => [
  ...corner(x + width - radius, y + height - radius, radius, 0),
  ...corner(x + radius, y + height - radius, radius, Math.PI / 2),
  ...corner(x + radius, y + radius, radius, Math.PI),
  ...corner(x + width - radius, y + radius, radius, 1.5 * Math.PI),
];

export const circleOutline = (x: number, y: number, radius: number): Outline =>
  Array.from({ length: 120 }, (_, step) => {
    const angle = (step / 60) * Math.PI;
    return [x + radius * Math.cos(angle), y + radius * Math.sin(angle)];
  });
