// Puts the picture of a slot into the text of an article.
import { mediaIn } from '#core/model/articles.ts';

export interface Placing {
  /** Its number among the pictures of the article. */
  readonly slot: number;
  /** The one that it takes the place of. */
  readonly earlierId: string | null;
  readonly address: string;
  readonly alt: string;
}

/** Any address in the markup of a picture, with a title behind it or not. */
const pictures = /(!\[[^\]]*\]\()([^)\s]+)((?:\s+"[^"]*")?\))/g;

const inAlt = (text: string) => text.replaceAll('[', '(').replaceAll(']', ')').trim();
export const pictureMarkup = (alt: string, address: string): string => `![${inAlt(alt)}](${address})`;

/** Where neither its place nor the earlier one is left in the text, it comes last. */
export function placePicture(
  text: string,
  { slot, earlierId, address, alt }: Placing,
): { text: string; isAppended: boolean } {
  const isPlace = (found: string) => found === `ai-image:${slot}`;
  const isEarlier = (found: string) => earlierId !== null && mediaIn(found) === earlierId;
  for (const isMeant of [isPlace, isEarlier]) {
    let isPlaced = false;
    const next = text.replace(pictures, (whole, start: string, found: string, end: string) => {
      if (isPlaced || !isMeant(found)) return whole;
      isPlaced = true;
      return start + address + end;
    });
    if (isPlaced) return { text: next, isAppended: false };
  }
  return { text: `${text.trimEnd()}\n\n${pictureMarkup(alt, address)}\n`, isAppended: true };
}
