// One of the app's own faces as a picture file, for whoever takes it instead of a photo.
import { paintAvatar } from './avatar-painter.ts';
import type { AvatarPreset } from './avatar-presets.ts';

const side = 512;

export async function avatarPicture(avatar: AvatarPreset): Promise<Blob> {
  const drawing = document.createElementNS('http://www.w3.org/2000/svg', 'svg');
  for (const [name, value] of Object.entries({ width: side, height: side, viewBox: `0 0 ${side} ${side}` })) {
    drawing.setAttribute(name, String(value));
  }
  paintAvatar(drawing, side, avatar);
  const text = new XMLSerializer().serializeToString(drawing);
  const image = new Image();
  image.src = `data:image/svg+xml,${encodeURIComponent(text)}`;
  await image.decode();
  const canvas = new OffscreenCanvas(side, side);
  canvas.getContext('2d')!.drawImage(image, 0, 0, side, side);
  return canvas.convertToBlob({ type: 'image/png' });
}
