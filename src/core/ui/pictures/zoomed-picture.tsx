// A picture that fits into the box around it, turned by quarter turns and brought nearer by the fingers.
import type { Zoom } from './zoom.ts';

export interface ZoomedPictureProps {
  url: string;
  /** For screen readers. */
  label: string;
  quarterTurns: number;
  zoom: Zoom;
  /** The picture follows a finger, so it must not lag behind. */
  isHeld: boolean;
  onBroken?: () => void;
}

export function ZoomedPicture({ url, label, quarterTurns, zoom, isHeld, onBroken }: ZoomedPictureProps) {
  const liesOnSide = quarterTurns % 2 === 1;
  return (
    <div
      className={`absolute inset-0 origin-[0_0] transition-transform ease-out-cubic ${isHeld ? 'duration-0' : 'duration-240'}`}
      style={{ transform: `translate(${zoom.x}px, ${zoom.y}px) scale(${zoom.scale})`, containerType: 'size' }}
    >
      <img
        alt={label}
        className="pointer-events-none absolute max-w-none object-contain select-none"
        onError={onBroken}
        src={url}
        style={{
          left: '50%',
          top: '50%',
          translate: '-50% -50%',
          rotate: `${quarterTurns * 90}deg`,
          width: liesOnSide ? '100cqh' : '100cqw',
          height: liesOnSide ? '100cqw' : '100cqh',
        }}
      />
    </div>
  );
}
