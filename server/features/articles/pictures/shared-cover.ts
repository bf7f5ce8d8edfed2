// The cover for those who share an article: messengers and social networks show photos, and no drawings.

import { coverLayouts } from '#core/model/records/article-picture.ts';
import { pngOf } from '#server/http/png.ts';
import { addAttachment, attachmentsOf, removeAttachment } from '#server/store/attachments.ts';
import type { Database } from '#server/store/database.ts';
import { boxOpacity, type Cover, coverSize, planCover, type Word } from './cover.ts';
import { coverOf, findPicture, type Picture, placeOf } from './files.ts';
import { lettersOf } from './letters.ts';
import { boxOutline, circleOutline, type Outline, Raster } from './raster.ts';
import { slotsOf } from './slots.ts';

/**
 * Picks the image that stands for an article when it is shared. sharedCover tries its sources in
 * order: the cover itself unless it is an SVG, then the raw attachment of slot 0, then a PNG
 * painted by paintCover. That PNG is stored under the article's share place with the cover's id as
 * its file name, which is how later calls find it. paintCover fills outlines on one Raster from
 * back to front, so the order of its fills decides what lies on top.
 */
const isPhoto = ({ mime }: Picture) => mime !== 'image/svg+xml';

/** It is painted when somebody first asks for it, and kept as long as the cover is the same. */
export function sharedCover(db: Database, articleId: string): Picture | undefined {
  const coverId = coverOf(db, articleId);
  const cover = coverId && findPicture(db, coverId);
  // An empty cover id ends here as well, and the last part turns it into undefined.
  if (!cover || isPhoto(cover)) return cover || undefined;
  const slot = slotsOf(db, articleId).find((one) => one.slot === 0);
  const ground = slot?.rawAttachmentId ? findPicture(db, slot.rawAttachmentId) : undefined;
  if (ground && isPhoto(ground)) return ground;
  const place = placeOf(articleId, 'share');
  const kept = attachmentsOf(db, place);
  const known = kept.find(({ fileName }) => fileName === coverId);
  if (known) return findPicture(db, known.id);
  const { headline, highlight, subtitle, template } = slot ?? {};
  const bytes = paintCover({
    layout: coverLayouts.find((layout) => layout === template) ?? 'side',
    seed: articleId,
    headline: headline ?? '',
    highlight: highlight ?? '',
    subtitle: subtitle ?? '',
  });
  // One transaction, so that the PNGs of earlier covers go only if the new one is stored.
  db.transaction(() => {
    for (const { id } of kept) removeAttachment(db, id);
    addAttachment(db, place, null, coverId!, bytes);
  });
  return { mime: 'image/png', bytes };
}

export function paintCover(cover: Cover): Uint8Array {
  const { deep, light, accent, circles, box, lines } = planCover(cover);
  const raster = new Raster(coverSize.width, coverSize.height);
  raster.fill([boxOutline({ x: 0, y: 0, ...coverSize })], deep);
  for (const { x, y, radius, opacity } of circles) raster.fill([circleOutline(x, y, radius)], light, opacity);
  if (box) raster.fill([boxOutline(box)], deep, boxOpacity);
  for (const { words, x, y, size, opacity } of lines) {
    // Indexed by position in the joined line. marksOf gives each word one entry more than its
    // length, for the space after it: "ab" and "c" give 3 + 2 entries, and the c of "ab c" is
    // found at 3.
    const isMarked = marksOf(words);
    for (const { at, outlines } of lettersOf(words.map(({ text }) => text).join(' '), size)) {
      if (outlines.length === 0) continue;
      // Outlines are relative to the start of the line, so its x and y are added to each point.
      const placed = outlines.map((outline): Outline => outline.map(([left, down]) => [x + left, y + down]));
      raster.fill(placed, isMarked[at] ? accent : '#fff', opacity);
    }
  }
  return pngOf(raster);
}

/** For each letter of the line. */
const marksOf = (words: readonly Word[]) =>
  words.flatMap(({ text, isMarked }) => Array.from({ length: text.length + 1 }, () => isMarked));
