// An announcement as households read it; the office sees the same while writing.
import type { Announcement } from '#core/model/records/announcement.ts';
import { useTexts } from '#core/state/language.ts';
import { IconTile } from '../cards/icon-tile.tsx';
import { Icon } from '../icons/icon.tsx';
import type { ReadableColor } from '../theme/palette.ts';
import { FormattedText } from './formatted-text.tsx';

/**
 * Keys are the announcement types that have a colour of their own; note that 'error' is called
 * 'danger' in the palette.
 */
const tones: Readonly<Record<string, ReadableColor>> = { success: 'success', warning: 'warning', error: 'danger' };

/**
 * The type is a free string, so the lookup asks for own keys only: a plain `tones[type]` with
 * 'constructor' would find what every object inherits, not undefined. 'error' gives 'danger', an
 * unlisted 'news' gives 'neutral'.
 */
export const announcementTone = (type: string): ReadableColor =>
  Object.hasOwn(tones, type) ? tones[type]! : 'neutral';

export interface AnnouncementTextProps {
  announcement: Pick<Announcement, 'message' | 'contentFormat' | 'type' | 'pinned'>;
  /** When it came out. */
  time: string | undefined;
  /** Links are only shown. */
  isPreview?: boolean;
}

/**
 * Only the format 'markdown' is parsed; with any other the message stands literally, its line
 * breaks kept by `whitespace-pre-wrap` and its direction taken from its own first letter.
 * `isPreview` matters to the markdown branch alone, as plain text makes no links.
 */
export function AnnouncementText({ announcement, time, isPreview = false }: AnnouncementTextProps) {
  const { message, contentFormat, type, pinned } = announcement;
  const t = useTexts();
  return (
    <div className="flex flex-col gap-14">
      <div className="flex items-center gap-10 text-caption text-text-muted">
        <IconTile icon="campaign" size={36} tone={announcementTone(type)} />
        <span className="grow">{time}</span>
        {pinned && (
          <span className="flex items-center gap-4">
            <Icon name="push_pin" size={16} />
            {t('سنجاق‌شده', 'Pinned', 'مثبّت')}
          </span>
        )}
      </div>
      {contentFormat === 'markdown' ? (
        <FormattedText isPreview={isPreview} text={message} />
      ) : (
        <p className="text-body leading-[1.95] wrap-anywhere whitespace-pre-wrap" dir="auto">
          {message}
        </p>
      )}
    </div>
  );
}
