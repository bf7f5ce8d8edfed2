// Finds the one-time code in a text message.
import { toLatinDigits } from '#core/model/format.ts';

/** The first run of exactly six digits; a card or phone number has more and is none. */
export const extractSmsCode = (text: string) => /(?<!\d)\d{6}(?!\d)/.exec(toLatinDigits(text))?.[0];
