// The text of a message with the photos that stand in it. Only photos that came with the message are fetched: any other
// address would tell its owner who reads.
import { useAtomValue } from 'jotai';
import { useState } from 'react';
import { Button } from 'react-aria-components/Button';
import type { FetchedPicture } from '#core/live/pictures.ts';
import type { MessageAttachment } from '#core/model/records/conversation.ts';
import { inlineKeysIn, inlineScheme } from '#core/model/support/message-text.ts';
import { useTexts } from '#core/state/language.ts';
import { Icon } from '#core/ui/icons/icon.tsx';
import { BusySpinner } from '#core/ui/messages/busy-spinner.tsx';
import { openImageViewer } from '#core/ui/pictures/open-image-viewer.tsx';
import { useBlobUrl } from '#core/ui/pictures/use-blob-url.ts';
import { FormattedText } from '#core/ui/text/formatted-text.tsx';
import { inlineFileId, loadInline, ownPhoto, sentFileProvider } from '../../store/files.ts';

/**
 * Shared by messages that were sent and by texts still being written. Without attachments, a photo
 * can only come from what ownPhoto holds or from what the lookups give for undefined attachments.
 */
export interface SentTextProps {
  text: string;
  /** Left out for a text that is still being written or on its way. */
  attachments?: readonly MessageAttachment[] | undefined;
  compact?: boolean;
}

/**
 * The text goes to FormattedText, and the picture callback decides what stands in each photo's
 * place. A press on a photo leads back to openAt, which collects the photos of the whole text, so
 * that the viewer can hold them all and not just the pressed one.
 */
export function SentText({ text, attachments, compact = false }: SentTextProps) {
  const openAt = (chosen: string) => {
    // Keys for which loadInline gives nothing are dropped, so a place in items can differ from the
    // place in the text. With keys a, b and c, where b has no loader, c stands at index 1.
    const items = inlineKeysIn(text).flatMap((id) => {
      const load = loadInline(id, attachments);
      return load ? [{ id, load }] : [];
    });
    // findIndex gives -1 when the chosen photo was dropped above; the lower bound of 0 then opens
    // the viewer at its first photo.
    const start = Math.max(
      items.findIndex(({ id }) => id === chosen),
      0,
    );
    void openImageViewer({ items, start });
  };
  return (
    <FormattedText
      compact={compact}
      picture={({ alt, address }) => {
        // An address with another scheme gives undefined and a bare scheme gives an empty key.
        // Both end in NoPhoto, so no request goes out for them.
        const key = address.startsWith(inlineScheme) ? address.slice(inlineScheme.length) : undefined;
        return key ? (
          <InlinePhoto alt={alt} attachments={attachments} onOpen={() => openAt(key)} storageKey={key} />
        ) : (
          <NoPhoto caption={alt} />
        );
      }}
      text={text}
    />
  );
}

interface InlinePhotoProps {
  storageKey: string;
  alt: string;
  attachments: readonly MessageAttachment[] | undefined;
  onOpen: () => void;
}

/**
 * A photo held by ownPhoto wins over the attachment, so no fetch is started for it. Without either
 * one the caption takes its place.
 */
function InlinePhoto({ storageKey, alt, attachments, onOpen }: InlinePhotoProps) {
  const own = ownPhoto(storageKey);
  const id = inlineFileId(storageKey, attachments);
  if (own) return <Photo isInText label={alt} onPress={onOpen} picture={own} />;
  return id ? <SentPhoto id={id} isInText label={alt} onPress={onOpen} /> : <NoPhoto caption={alt} />;
}

interface PhotoLook {
  label: string;
  /** As wide as the text around it. */
  isInText?: boolean;
  onPress: () => void;
}

interface SentPhotoProps extends PhotoLook {
  /** Of the attachment. */
  id: string;
}

/**
 * A component of its own, because useAtomValue is a hook and has to run on each render, while
 * InlinePhoto has an id to read only in some cases.
 */
export const SentPhoto = ({ id, ...photo }: SentPhotoProps) => (
  <Photo {...photo} picture={useAtomValue(sentFileProvider(id))} />
);

interface PhotoProps extends PhotoLook {
  picture: FetchedPicture;
}

function Photo({ picture, label, isInText = false, onPress }: PhotoProps) {
  const t = useTexts();
  // The hook stands before the early returns and takes undefined for whatever is not a Blob, which
  // keeps the order of hooks the same on each render.
  const url = useBlobUrl(picture instanceof Blob ? picture : undefined);
  const [isBroken, setBroken] = useState(false);
  // Two ways to fail: the fetch reports 'failed', or the bytes arrived but the browser could not
  // show them, which onError records in isBroken.
  if (picture === 'failed' || isBroken) return <NoPhoto caption={label} />;
  if (!url) {
    return (
      <span
        className={`grid max-w-full place-items-center rounded-12 bg-surface-muted ${isInText ? 'aspect-[1.6]' : 'h-150 w-200'}`}
      >
        <BusySpinner size={22} />
      </span>
    );
  }
  return (
    <Button
      aria-label={label || t('عکس', 'Photo', 'صورة')}
      className={`block max-w-full cursor-pointer overflow-clip rounded-12 ${isInText ? 'w-full' : ''}`}
      onPress={onPress}
    >
      <img
        alt=""
        className={`block object-cover ${isInText ? 'max-h-320 w-full' : 'max-h-280 max-w-240'}`}
        onError={() => setBroken(true)}
        src={url}
      />
    </Button>
  );
}

function NoPhoto({ caption }: { caption: string }) {
  const t = useTexts();
  return (
    <span className="flex aspect-[1.6] max-w-240 flex-col items-center justify-center gap-6 rounded-12 bg-surface-muted p-12 text-center text-caption text-text-muted">
      <Icon className="text-icon-muted" name="broken_image" />
      {caption || t('عکس در دسترس نیست', 'Photo unavailable', 'الصورة غير متاحة')}
    </span>
  );
}
