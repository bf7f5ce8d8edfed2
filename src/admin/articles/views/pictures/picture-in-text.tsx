/*
 * Draws one Markdown image of an article's text. The address decides what appears: a number from
 * openPictureIn gives a numbered placeholder with the alt text, a value from mediaIn is handed to
 * OwnPicture as its id, and any other address goes straight into an img. For the last two, an
 * empty alt adds a warning underneath.
 */
import { useState } from 'react';
import { mediaIn, openPictureIn } from '#core/model/articles.ts';
import { useTexts } from '#core/state/language.ts';
import { Icon } from '#core/ui/icons/icon.tsx';
import type { MarkdownImage } from '#core/ui/text/formatted-text.tsx';
import { OwnPicture } from './thumbnail.tsx';

const frame =
  'grid aspect-video place-items-center gap-6 rounded-16 border border-border bg-surface-muted p-16 text-center text-text-muted';

/** A picture of the text as readers will see it, or the place of one that is still to come. */
export function PictureInText({ image: { address, alt } }: { image: MarkdownImage }) {
  const t = useTexts();
  // Holds the address that failed, not a flag: when the image gets another address, the comparison
  // below no longer matches and the new one is tried.
  const [broken, setBroken] = useState<string>();
  const open = openPictureIn(address);
  const own = mediaIn(address);
  // Compared with undefined because 0 is a valid index, shown as "Image 1".
  if (open !== undefined) {
    return (
      <div className={frame}>
        <div>
          <Icon name="auto_awesome" />
          <p className="text-body">
            {t(`تصویر ${open + 1} هنوز نیامده`, `Image ${open + 1} pending`, `الصورة ${open + 1} معلّقة`)}
          </p>
          <p className="line-clamp-4 text-caption" dir="auto">
            {alt}
          </p>
        </div>
      </div>
    );
  }
  return (
    <figure className="flex flex-col gap-6">
      {own ? (
        <OwnPicture alt={alt} className="max-w-full rounded-16" id={own} key={own} />
      ) : broken === address ? (
        <div className={frame}>
          <Icon name="broken_image" />
        </div>
      ) : (
        <img alt={alt} className="max-w-full rounded-16" onError={() => setBroken(address)} src={address} />
      )}
      {alt === '' && (
        <figcaption className="flex items-center gap-6 text-caption text-warning">
          <Icon name="warning_amber" size={16} />
          {t('این تصویر متن جایگزین ندارد', 'This image has no alt text', 'ليس لهذه الصورة نص بديل')}
        </figcaption>
      )}
    </figure>
  );
}
