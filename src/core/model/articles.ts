// What office, server and website agree on about an article: its address, how long one reads it, and its pictures.
import { countWords } from './markdown.ts';
import type { Article } from './records/article.ts';

/** In letters: a longer address opens nowhere. */
export const longestSlug = 200;

/** The end of an address: letters and digits of every script, with one hyphen between the words. */
export function slugify(text: string): string {
  const words = text
    .trim()
    .toLowerCase()
    .replace(/[^\p{L}\p{N}\s\-_\u200c]+/gu, '')
    .replace(/[\s\-_\u200c]+/g, '-')
    .replace(/^-/, '');
  return Array.from(words).slice(0, longestSlug).join('').replace(/-$/, '');
}

/** The one that a save will give it, but for a number behind one that another article has. */
export const slugOf = ({ title, typedSlug, slug, publishedAt }: Article): string =>
  slugify(typedSlug) || (publishedAt && slug) || slugify(title);

/** At 200 words a minute; 0 for an empty one. */
export function readingMinutesOf(content: string): number {
  const words = countWords(content);
  return words && Math.max(1, Math.floor((words + 100) / 200));
}

/** The place of a picture that is still to be made, by its number: 0 is the cover. */
const placeholder = /^ai-image:(\d+)$/;
export const openPictureIn = (address: string): number | undefined => {
  const number = placeholder.exec(address)?.[1];
  return number === undefined ? undefined : Number(number);
};

/** Where everybody can see a picture of an article. */
export const mediaPath = (id: string): string => `/article/media/${id}`;

/** The picture that the address names, wherever the app runs; undefined for one that lies elsewhere. */
export const mediaIn = (address: string): string | undefined => /\/article\/media\/([\w-]+)$/.exec(address)?.[1];
