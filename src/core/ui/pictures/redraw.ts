// Pictures drawn anew, with nothing left in them but what one sees: no place where they were taken, no hidden parts.

export interface LargestSize {
  /** In px. */
  readonly width: number;
  readonly height?: number;
}

const asPhoto = { type: 'image/jpeg', quality: 0.85 };
/** In bytes: what a weak line still carries. */
const heaviest = 4 * 1024 * 1024;

/** How much smaller the picture must become to fit. */
const fittingScale = ({ width, height }: ImageBitmap, largest: LargestSize) =>
  Math.min(1, largest.width / width, (largest.height ?? Number.POSITIVE_INFINITY) / height);

/** As a JPEG, upright, at most so large. Fails for what this browser cannot read as a picture. */
export async function redrawn(picture: Blob, largest: LargestSize): Promise<Blob> {
  const bitmap = await createImageBitmap(picture);
  const scale = fittingScale(bitmap, largest);
  const [width, height] = [Math.round(bitmap.width * scale), Math.round(bitmap.height * scale)];
  const [canvas, brush] = canvasOf(width, height);
  // What was see-through would become black.
  brush.fillStyle = '#fff';
  brush.fillRect(0, 0, width, height);
  brush.drawImage(bitmap, 0, 0, width, height);
  bitmap.close();
  return canvas.convertToBlob(asPhoto);
}

/** Turned clockwise by quarter turns, at its full size; without a loss, unless that would make it too heavy. */
export async function turned(picture: Blob, quarterTurns: number): Promise<Blob> {
  const turns = quarterTurns % 4;
  if (turns === 0) return picture;
  const bitmap = await createImageBitmap(picture);
  const { width, height } = bitmap;
  const [canvas, brush] = turns === 2 ? canvasOf(width, height) : canvasOf(height, width);
  brush.translate(canvas.width / 2, canvas.height / 2);
  brush.rotate((turns * Math.PI) / 2);
  brush.drawImage(bitmap, -width / 2, -height / 2);
  bitmap.close();
  const lossless = await canvas.convertToBlob({ type: 'image/png' });
  return lossless.size <= heaviest ? lossless : canvas.convertToBlob(asPhoto);
}

function canvasOf(width: number, height: number) {
  const canvas = new OffscreenCanvas(width, height);
  const brush = canvas.getContext('2d')!;
  brush.imageSmoothingQuality = 'high';
  return [canvas, brush] as const;
}
