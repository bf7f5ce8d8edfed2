// One picture of the viewer, on its page and as a small one below.
import { useState } from 'react';
import { Button } from 'react-aria-components/Button';
import { BusySpinner } from '../messages/busy-spinner.tsx';
import { SmallPicture } from './small-picture.tsx';
import { useBlobUrl } from './use-blob-url.ts';
import type { LoadedPicture } from './use-loaded-pictures.ts';
import { ImageLoadErrorView } from './viewer-parts.tsx';
import type { Zoom } from './zoom.ts';
import { ZoomedPicture } from './zoomed-picture.tsx';

interface ViewerPageProps {
  picture: LoadedPicture;
  label: string;
  quarterTurns: number;
  zoom: Zoom;
  isHeld: boolean;
  onRetry: () => void;
}

/**
 * Decides in this order: a failed load, bytes the browser could not show, the picture, the
 * spinner. The hooks stand before the first return because React needs them to run in every
 * render.
 */
export function ViewerPage({ picture, onRetry, ...look }: ViewerPageProps) {
  const url = useBlobUrl(picture instanceof Blob ? picture : undefined);
  // Keeps the broken address, not a mere flag: when another picture brings a new address, the two
  // no longer match and the error goes away by itself.
  const [brokenUrl, setBrokenUrl] = useState<string>();
  if (picture === 'failed') return <ImageLoadErrorView onRetry={onRetry} />;
  // The load itself succeeded here, so no retry is offered, unlike above.
  if (url && url === brokenUrl) return <ImageLoadErrorView />;
  // The spinner covers the wait for the load and also the short moment between the arrival of the
  // Blob and the making of its address.
  return url ? (
    <ZoomedPicture {...look} onBroken={() => setBrokenUrl(url)} url={url} />
  ) : (
    <div className="absolute inset-0 grid place-items-center">
      <BusySpinner color="white" size={28} />
    </div>
  );
}

interface ThumbnailProps {
  picture: LoadedPicture;
  label: string;
  /**
   * When false, aria-current is left out altogether.
   */
  isCurrent: boolean;
  onPress: () => void;
}

/**
 * While the picture is on its way, or after it failed, the tile is empty but can still be pressed,
 * so its page stays within reach.
 */
export const Thumbnail = ({ picture, label, isCurrent, onPress }: ThumbnailProps) => (
  <Button
    aria-current={isCurrent || undefined}
    aria-label={label}
    className={`block size-52 overflow-clip rounded-8 border-2 bg-white/20 transition-[border-color] duration-150 ${isCurrent ? 'border-white' : 'border-transparent'}`}
    onPress={onPress}
  >
    <span className={`block size-full ${isCurrent ? '' : 'opacity-60'}`}>
      {picture instanceof Blob && <SmallPicture picture={picture} size={52} />}
    </span>
  </Button>
);
