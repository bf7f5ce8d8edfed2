/*
 * Draws pictures that are known by id, at full size or as a small thumbnail. OwnPicture reads the
 * picture from its atom, turns it into a URL and shows a broken-image icon when either the loading
 * or the img fails.
 */
import { useAtomValue } from 'jotai';
import { useState } from 'react';
import { Icon } from '#core/ui/icons/icon.tsx';
import { useBlobUrl } from '#core/ui/pictures/use-blob-url.ts';
import { officePicture } from '../../store/pictures.ts';

interface PictureProps {
  /** Of the picture; nothing where there is none yet. */
  id: string | null;
  alt?: string;
}

/** Fills its place; an icon stands there while there is none. */
export const ArticlePictureView = ({ id, alt = '' }: PictureProps) =>
  id ? <OwnPicture alt={alt} className="size-full object-cover" id={id} key={id} /> : <NoPicture icon="article" />;

interface OwnPictureProps {
  id: string;
  alt: string;
  className: string;
}

export function OwnPicture({ id, alt, className }: OwnPictureProps) {
  const picture = useAtomValue(officePicture(id));
  const url = useBlobUrl(picture === 'failed' ? undefined : picture);
  // Nothing here sets this back to false. Whoever renders OwnPicture therefore gives it the id as
  // key, so that another id starts afresh.
  const [isBroken, setBroken] = useState(false);
  if (picture === 'failed' || isBroken) return <NoPicture icon="broken_image" />;
  // Until there is a URL nothing is drawn, not even an icon.
  return url && <img alt={alt} className={className} onError={() => setBroken(true)} src={url} />;
}

const NoPicture = ({ icon }: { icon: 'article' | 'broken_image' }) => (
  <span className="grid size-full place-items-center bg-surface-muted p-16 text-icon-muted">
    <Icon name={icon} size={22} />
  </span>
);

export const Thumbnail = ({ id }: Pick<PictureProps, 'id'>) => (
  <span className="block h-52 w-80 shrink-0 overflow-hidden rounded-12">
    <ArticlePictureView id={id} />
  </span>
);
