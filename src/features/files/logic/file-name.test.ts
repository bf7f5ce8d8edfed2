import { expect, test } from 'vitest';
import { fileSizeText, photoFileName } from './file-name.ts';

const jpeg = new Uint8Array([0xff, 0xd8, 0xff, 0xe0]);
const png = new Uint8Array([0x89, 0x50, 0x4e, 0x47]);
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

test.each([
  [0, '0 KB', '۰ KB'],
  [350_000, '342 KB', '۳۴۲ KB'],
  [1_048_575, '1024 KB', '۱۰۲۴ KB'],
  [1_048_576, '1.0 MB', '۱٫۰ MB'],
  [1_600_000, '1.5 MB', '۱٫۵ MB'],
])('%i bytes', (bytes, english, persian) => {
  expect(fileSizeText(bytes, 'en')).toBe(english);
  expect(fileSizeText(bytes, 'fa')).toBe(persian);
});
