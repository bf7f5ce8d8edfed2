/*
 * Checks redrawing and turning in a real browser, whose canvas and decoders do the work. Pictures
 * with one marked corner are painted on the spot, changed, and read back as size, type and the
 * place of that corner.
 */
import { expect, test } from 'vitest';
import { redrawn, turned } from './redraw.ts';

/** White with one corner in colour, at the top left. */
async function picture(width: number, height: number, type = 'image/png') {
  const canvas = new OffscreenCanvas(width, height);
  const brush = canvas.getContext('2d')!;
  brush.fillStyle = '#fff';
  brush.fillRect(0, 0, width, height);
  brush.fillStyle = '#f00';
  brush.fillRect(0, 0, width / 4, height / 4);
  return canvas.convertToBlob({ type });
}

/** The size, the kind of file, and the corner in which the colour is. */
async function look(file: Blob) {
  const bitmap = await createImageBitmap(file);
  const { width, height } = bitmap;
  const brush = new OffscreenCanvas(width, height).getContext('2d')!;
  brush.drawImage(bitmap, 0, 0);
  // Reads green, which is 255 in white and 0 in red. The limit leaves room for what JPEG does to
  // colours. Corners are 0 or 1, so 1 leads to the last pixel.
  const isRed = (x: number, y: number) => brush.getImageData(x * (width - 1), y * (height - 1), 1, 1).data[1]! < 99;
  const corners = { 'top left': [0, 0], 'top right': [1, 0], 'bottom right': [1, 1], 'bottom left': [0, 1] } as const;
  const corner = Object.entries(corners).find(([, [x, y]]) => isRed(x, y))?.[0];
  return [width, height, file.type, corner];
}

test('a photo becomes small enough to be sent, and keeps its shape', async () => {
  expect(await look(await redrawn(await picture(4000, 3000), { width: 2000 }))).toEqual([
    2000,
    1500,
    'image/jpeg',
    'top left',
  ]);
  // Here the height decides: 1024 / 3000 of 300 is 102.4, rounded to 102.
  const high = await redrawn(await picture(300, 3000), { width: 1024, height: 1024 });
  expect(await look(high)).toEqual([102, 1024, 'image/jpeg', 'top left']);
  await expect(redrawn(new Blob(['no picture']), { width: 2000 })).rejects.toThrow();
});

// Odd turns swap the sides. Pictures this small stay under the weight limit, so a JPEG comes back
// as PNG.
test.each([
  [1, [150, 200, 'image/png', 'top right']],
  [2, [200, 150, 'image/png', 'bottom right']],
  [3, [150, 200, 'image/png', 'bottom left']],
])('%i quarter turns go clockwise', async (turns, seen) => {
  expect(await look(await turned(await picture(200, 150, 'image/jpeg'), turns))).toEqual(seen);
});

test('a photo that was turned all the way round is the very same file', async () => {
  // Four turns leave a remainder of 0, so the file is handed back before it is even decoded.
  const file = await picture(200, 150);
  expect(await turned(file, 4)).toBe(file);
});
