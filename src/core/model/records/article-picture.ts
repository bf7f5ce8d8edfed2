// A picture that an article is to have: what it shows, from what it is made, and the one that it has by now.
import { numberOrNull } from '../json.ts';
import { lenient, lenientTextOr, yes } from '../lenient-fields.ts';
import { byServer, record } from '../record.ts';

const trimmedText = lenient((value) => (typeof value === 'string' && value.trim()) || null);

export const ArticlePicture = record('ArticlePicture', {
  id: lenientTextOr(''),
  articleId: byServer(lenientTextOr('')),
  /** Its number: 0 is the cover. */
  slot: byServer(lenient((value) => Math.trunc(numberOrNull(value) ?? 0))),
  placement: byServer(trimmedText),
  purpose: byServer(lenientTextOr('')),
  alt: lenientTextOr(''),
  prompt: byServer(lenientTextOr('')),
  promptEn: byServer(lenientTextOr('')),
  textInImage: byServer(trimmedText),
  /** The model itself draws the words of the cover. */
  textByModel: byServer(yes),
  status: byServer(lenient((value) => (value === 'done' ? 'done' : 'pending'))),
  attachmentId: byServer(trimmedText),
  headline: byServer(trimmedText),
  /** The part of the headline that stands out. */
  highlight: byServer(trimmedText),
  subtitle: byServer(trimmedText),
  template: byServer(trimmedText),
  /** What lies below the words of the cover; without it they lie on a drawn ground. */
  rawAttachmentId: byServer(trimmedText),
  model: byServer(trimmedText),
  source: byServer(lenient((value) => (value === 'ai' || value === 'upload' ? value : null))),
  /** Why it could not be made last time. */
  error: byServer(trimmedText),
});
export type ArticlePicture = ReturnType<typeof ArticlePicture.read>;

export const coverLayouts = ['side', 'card', 'band'] as const;
export type CoverLayout = (typeof coverLayouts)[number];
