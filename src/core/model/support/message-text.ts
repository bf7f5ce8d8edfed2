// The text of a message where it stands outside its bubble: in a list, in a quote, on the clipboard, in a notification.
import type { Texts } from '../language.ts';
import { parseMarkdownBlocks } from '../markdown.ts';
import { stripMarkdown } from '../search-text.ts';

/** Names a photo that was sent along, by its storage key, where it stands inside a text. */
export const inlineScheme = 'varnu-att:';

export const inlinePhoto = (alt: string, storageKey: string): string => `![${alt}](${inlineScheme}${storageKey})`;

/** The storage keys of the photos inside a text, in its order. */
export const inlineKeysIn = (text: string): readonly string[] =>
  parseMarkdownBlocks(text).flatMap((block) =>
    block.kind === 'image' && block.address.startsWith(inlineScheme) ? [block.address.slice(inlineScheme.length)] : [],
  );

/** Without the photos inside it, which mean nothing elsewhere. */
export const withoutPhotos = (content: string | null): string =>
  (content ?? '').replace(/!\[[^\]\n]{0,200}\]\(varnu-att:[^)\s]{0,200}\)\n?/g, '').trim();

/** Plain text of at most so many characters. */
export function previewOf(content: string | null, longest = 90): string {
  // A preview needs only the beginning, however long a text somebody sent.
  // Where a mark stood before a comma, a blank is left.
  const plain = stripMarkdown((content ?? '').slice(0, longest * 20)).replace(/ ([،؛,.;:؟])/g, '$1');
  const characters = Array.from(plain);
  return characters.length > longest ? `${characters.slice(0, longest).join('')}…` : plain;
}

interface Said {
  readonly type: string;
  readonly content: string | null;
}

/** What stands for a message that has no words. */
export function snippetOf({ type, content }: Said, t: Texts): string {
  const preview = previewOf(content);
  if (preview) return preview;
  if (type === 'image' || content?.includes(`](${inlineScheme}`)) return t('عکس', 'Photo', 'صورة');
  return type === 'file' ? t('فایل', 'File', 'ملف') : '…';
}

/** Each line marked as somebody else's words. */
export const quoted = (content: string | null): string =>
  withoutPhotos(content)
    .split('\n')
    .map((line) => `> ${line}`)
    .join('\n');

/** Fills the names in braces; what is no name stays as it is. A name without a value leaves no gap behind. */
export const fillPlaceholders = (text: string, values: Readonly<Record<string, string>>): string =>
  text
    .replace(/\{([^{}\n]{1,24})\}/g, (whole, name: string) =>
      Object.hasOwn(values, name) ? values[name]!.trim() : whole,
    )
    .replace(/[ \t]{2,}/g, ' ')
    .replace(/ +([،,.!?؟])/g, '$1');
