// A person's picture, or the first letter of the name.
import { useState } from 'react';
import { colorOf, readableColorOf } from '../theme/palette.ts';
import { scaled } from '../theme/scaled.ts';

export interface PersonAvatarProps {
  name: string;
  /** Where the picture is; a picture that cannot be shown gives way to the letter. */
  imageUrl?: string | undefined;
  radius: number;
  fontSize?: number;
  background?: string;
  foreground?: string;
}

export function PersonAvatar({
  name,
  imageUrl,
  radius,
  fontSize = 0.85 * radius,
  background = colorOf('primarySoft'),
  foreground = readableColorOf('primary'),
}: PersonAvatarProps) {
  const [brokenUrl, setBrokenUrl] = useState<string>();
  // Who is known by a number alone has no first letter.
  const initial = /\p{L}/u.exec(name)?.[0].toUpperCase() ?? '؟';
  return (
    <span
      aria-hidden="true"
      className="grid shrink-0 place-items-center overflow-clip rounded-full leading-none font-bold"
      style={{
        width: scaled(2 * radius),
        height: scaled(2 * radius),
        fontSize: scaled(fontSize),
        background,
        color: foreground,
      }}
    >
      {imageUrl && imageUrl !== brokenUrl ? (
        <img src={imageUrl} alt="" className="size-full object-cover" onError={() => setBrokenUrl(imageUrl)} />
      ) : (
        initial
      )}
    </span>
  );
}
