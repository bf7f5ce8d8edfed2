// A picture as a small tile. It is drawn once at that size: ten photos at full size would fill a phone's memory.
import { useEffect, useEffectEvent, useRef } from 'react';

export interface SmallPictureProps {
  picture: Blob;
  /** Of the tile, in px. */
  size: number;
  /** The picture cannot be read. */
  onBroken?: () => void;
}

export function SmallPicture({ picture, size, onBroken }: SmallPictureProps) {
  const canvas = useRef<HTMLCanvasElement>(null);
  const pixels = Math.round(size * Math.min(3, devicePixelRatio));
  const tellBroken = useEffectEvent(() => onBroken?.());
  useEffect(() => {
    let isWanted = true;
    createImageBitmap(picture).then(
      (bitmap) => {
        if (isWanted) drawMiddle(canvas.current!, bitmap, pixels);
        bitmap.close();
      },
      () => isWanted && tellBroken(),
    );
    return () => {
      isWanted = false;
    };
  }, [picture, pixels]);
  return <canvas className="size-full" height={pixels} ref={canvas} width={pixels} />;
}

/** Fills the square; what does not fit is cut off on both sides. */
function drawMiddle(canvas: HTMLCanvasElement, bitmap: ImageBitmap, side: number) {
  const scale = side / Math.min(bitmap.width, bitmap.height);
  const [width, height] = [bitmap.width * scale, bitmap.height * scale];
  const brush = canvas.getContext('2d')!;
  brush.imageSmoothingQuality = 'high';
  brush.drawImage(bitmap, (side - width) / 2, (side - height) / 2, width, height);
}
