import { useState } from 'react';
import { Icon } from '#core/ui/icons/icon.tsx';
import { pictureAddress } from '../../store/articles.ts';

interface PictureProps {
  /** Of the picture; nothing where there is none yet. */
  id: string | null;
  alt?: string;
}

/** Fills its place; an icon stands there while there is none. */
export function ArticlePictureView({ id, alt = '' }: PictureProps) {
  const [broken, setBroken] = useState<string>();
  if (!id || broken === id) {
    return (
      <span className="grid size-full place-items-center bg-surface-muted text-icon-muted">
        <Icon name={id ? 'broken_image' : 'article'} size={22} />
      </span>
    );
  }
  return (
    <img
      alt={alt}
      className="size-full object-cover"
      loading="lazy"
      onError={() => setBroken(id)}
      src={pictureAddress(id)}
    />
  );
}

export const Thumbnail = ({ id }: Pick<PictureProps, 'id'>) => (
  <span className="block h-52 w-80 shrink-0 overflow-hidden rounded-12">
    <ArticlePictureView id={id} />
  </span>
);
