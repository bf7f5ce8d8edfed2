/*
 * Checks that a photo's bytes, not its given name, decide the ending, and that a blank name gives
 * way to the fallback.
 */
import { expect, test } from 'vitest';
import { photoFileName } from './file-name.ts';

const jpeg = new Uint8Array([0xff, 0xd8, 0xff, 0xe0]);
const png = new Uint8Array([0x89, 0x50, 0x4e, 0x47]);
/**
 * Not enough to tell the type, so no ending is added.
 */
const halfWebp = new Uint8Array([0x52, 0x49, 0x46, 0x46]);

test.each([
  [png, 'IMG_1.jpg', 'IMG_1.png'],
  [jpeg, '', 'receipt.jpg'],
  [halfWebp, '  scan ', 'scan'],
  [halfWebp, ' ', 'receipt'],
  [jpeg, 'a.b.heic', 'a.b.jpg'],
])('the photo %s called "%s" is saved as "%s"', (bytes, name, saved) => {
  expect(photoFileName(bytes, name, 'receipt')).toBe(saved);
});
