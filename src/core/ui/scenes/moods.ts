// Faces, praise and good advice.
import type { VarnuStoryTone } from '#core/model/enums.ts';
import { around, type Brush, later, type Place, times } from './brush.ts';
import type { Scene } from './scene.ts';
import { star } from './things.ts';

const middle: Place = [50, 50];

function openEyes(brush: Brush, radius = 3) {
  for (const x of [41, 59]) brush.dot([x, 46.5], radius, brush.ink(0.95), [0.3, 0.6]);
}

/**
 * The type asks for an entry for each tone, so mood can look one up without a fallback. An arc is
 * a start and a sweep in degrees, with 90 pointing down: a mouth around 90 smiles, one around -90
 * turns down.
 */
const features: Readonly<Record<VarnuStoryTone, (brush: Brush) => void>> = {
  success(brush) {
    const { ink, highlight } = brush;
    // The upper halves of circles make laughing eyes, in place of the open ones that the other
    // tones draw.
    for (const x of [41, 59]) brush.arc([x, 47], 3.5, [180, 180], ink(0.95), 2, [0.3, 0.6]);
    for (const x of [35, 65]) brush.dot([x, 57], 3.2, highlight(0.55), [0.3, 0.6]);
    brush.arc([50, 53], 11, [17, 146], ink(0.95), 2.4, [0.45, 0.9]);
    brush.sparkle([84, 18], 5.5, highlight(0.95), [0.6, 1]);
    brush.sparkle([15, 30], 3.8, ink(0.85), [0.6, 1]);
    brush.sparkle([83, 80], 3.2, ink(0.7), [0.6, 1]);
  },
  neutral(brush) {
    openEyes(brush);
    for (const x of [35, 65]) brush.dot([x, 57], 2.8, brush.ink(0.2), [0.3, 0.6]);
    brush.arc([50, 50], 12, [34, 112], brush.ink(0.95), 2.4, [0.45, 0.9]);
  },
  warning(brush) {
    const { ink, highlight } = brush;
    openEyes(brush);
    brush.line('M55 37L64 35', ink(0.8), 1.6, [0.3, 0.6]);
    brush.line('M42 62H58', ink(0.95), 2.4, [0.45, 0.9]);
    brush.dot([80, 24], 6, highlight(0.9), [0.6, 1]);
    brush.label('!', [80, 24], 9, brush.on(highlight(1)), [0.6, 1]);
  },
  danger(brush) {
    const { ink, highlight } = brush;
    openEyes(brush);
    brush.line('M35 39L45 35M65 39L55 35', ink(0.85), 1.6, [0.3, 0.6]);
    // The centre lies below the mouth. Only the top of the circle is drawn, from -151 to -29
    // degrees, with its highest point at y 61.
    brush.arc([50, 71], 10, [-151, 122], ink(0.95), 2.4, [0.45, 0.9]);
    brush.area('M68 48Q63.5 56 68 58Q72.5 56 68 48Z', highlight(0.9), [0.6, 1]);
  },
};

export const mood: Scene = (brush, { tone = 'neutral' }) => {
  const { ink, accent, highlight } = brush;
  const halo = brush.fading([0, 0.5]);
  halo.dot(middle, 42, highlight(0.08));
  halo.ring(middle, 40, highlight(0.22), 1.2);
  halo.ring(middle, 35, highlight(0.32), 0.8);
  const face = brush.popping(middle, [0, 0.45], 0.6);
  face.dot(middle, 29, ink(0.12));
  face.dot(middle, 29, accent(0.38));
  face.ring(middle, 29, accent(0.95), 2.6);
  times(20, (index) => face.dot(around(middle, 25.5, 18 * index), 0.6, ink(0.3)));
  face.arc(middle, 22, [-149, 52], ink(0.5), 1.4);
  // Painted last, over the face, and through the plain brush: eyes and mouth keep their own times
  // and do not pop with the head.
  features[tone](brush);
};

export const medal: Scene = (brush) => {
  const { ink, accent } = brush;
  const ribbon = brush.fading([0, 0.3]);
  ribbon.area('M26 6H42L56 44L42 46Z', accent(0.75, -28));
  ribbon.area('M58 6H74L58 46L44 44Z', accent(0.85));
  ribbon.line('M34 6L48 44M66 6L52 44', ink(0.25), 1);
  const center: Place = [50, 63];
  // Painted after the ribbon, whose ends at y 44 to 46 disappear behind the disc.
  const disc = brush.dropping(16, [0, 0.55]);
  // Eighteen small discs 20 degrees apart close the circle. The large disc covers their inner
  // halves, which leaves a scalloped edge.
  times(18, (index) => disc.dot(around(center, 24, 20 * index), 3.5, accent(1)));
  disc.dot(center, 24.5, accent(1));
  disc.dot(center, 19, ink(0.1));
  disc.ring(center, 19, ink(0.45), 1.2);
  // Pops within the falling disc, so the star moves down with the medal while it grows.
  disc.popping(center, [0.35, 0.8]).area(star([50, 63.5], 11), ink(0.95));
  disc.arc(center, 21.5, [-155, 57], ink(0.55), 1.4);
  brush.sparkle([16, 50], 5.5, ink(0.9), [0.55, 1]);
  brush.sparkle([85, 40], 4, accent(0.95), [0.55, 1]);
  brush.sparkle([82, 86], 5, ink(0.8), [0.55, 1]);
  brush.sparkle([20, 86], 3, accent(0.9), [0.55, 1]);
};

/** So many weeks in a row; of seven and more each is not drawn any more. */
export const streak: Scene = (brush, { series = [], count = series.length }) => {
  const { ink, accent, highlight } = brush;
  // With a count the flame moves up to leave room for the row of weeks at y 89; without one it
  // stands nearer the middle.
  const top = count ? 2 : 12;
  // The flame grows from 68, the lowest point of its path, 45 + 23. That number belongs to the
  // path's own coordinates, before the shift by top.
  const flame = brush.placed([0, top], 1).rising(68, [0.15, 0.6]);
  brush.dot([50, 38 + top], 36, accent(0.14), [0, 0.4]);
  flame.area(
    'M50 2C55 18 73 26 73 45A23 23 0 0 1 27 45C27 35 33 29 36 20C40 24 42 28 43 32C47 25 51 15 50 2Z',
    highlight(1),
  );
  flame.area('M50 30C53 38 63 42 63 53A13 13 0 0 1 37 53C37 44 48 40 50 30Z', ink(0.16));
  // With a count of 0 neither the number nor the row appears.
  if (!count) return;
  brush.label(count, [50, 52], 19, brush.on(highlight(1)), [0.5, 0.8]);
  times(7, (week) => {
    const at: Place = [11 + 13 * week, 89];
    // A count of 3 gives three flames and four rings. With 9 all seven are flames, and only the
    // number tells the rest.
    if (week < count) brush.icon('local_fire_department', at, 14, accent(1), later([0, 0.3], 0.06 * week));
    else brush.ring(at, 3.5, ink(0.4), 1, later([0, 0.3], 0.06 * week));
  });
};

/** A bulb that goes on, and what came of it. */
export const idea: Scene = (brush) => {
  const { ink, accent } = brush;
  const bulb: Place = [46, 38];
  const glass = 'M36 64Q35 55 30 50A22 22 0 1 1 62 50Q57 55 56 64Z';
  brush.dot(bulb, 33, accent(0.12), [0.2, 0.7]);
  // Seven rays in steps of 30 degrees from 180 to 360 cover the upper half and leave the side of
  // the socket free.
  times(7, (index) => {
    brush.line(
      [around(bulb, 29, 180 + 30 * index), around(bulb, 35.5, 180 + 30 * index)],
      accent(0.9),
      2.2,
      [0.4, 0.9],
    );
  });
  brush.area(glass, ink(0.12));
  // The same glass again in colour, over the pale one that is there from the start: fading it in
  // is what lights the bulb.
  brush.area(glass, accent(0.8), [0.2, 0.7]);
  brush.line(glass, ink(0.5), 1.2);
  brush.arc(bulb, 16, [-160, 52], ink(0.6), 1.6);
  brush.line('M41 63V44L43.5 40L46 44L48.5 40L51 44V63', ink(0.95), 1.3, [0.1, 0.6]);
  brush.box([36, 64, 56, 78], 3, ink(0.8));
  brush.line('M36 68.5H56M36 73H56', accent(0.7), 1);
  brush.box([41.5, 78, 50.5, 83], 2, ink(0.6));
  const done = brush.popping([79, 80], [0.5, 0.95]);
  done.card([64, 70, 94, 90], 4, ink(0.16));
  done.dot([86.5, 80], 4.4, accent(0.95));
  done.tick([86.5, 80], 2.4, ink(0.95), [0.75, 1]);
  done.bar([68, 79], 77, 2, ink(0.7));
  done.bar([68, 75], 83, 2, ink(0.4));
  brush.sparkle([14, 82], 4.5, accent(0.9), [0.6, 1]);
};
