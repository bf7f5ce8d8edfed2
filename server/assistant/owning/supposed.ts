// "طلا ۱۰ درصد بریزه چقدر ضرر می‌کنیم؟": what is held, at a price that may come.
import { formatPercent } from '#core/model/format.ts';
import type { Reading } from '../reading.ts';
import { numberAt } from '../words/numbers.ts';
import { sumOf, type Tell, told } from './told.ts';

const percent = /^(?:درصد|٪|%|percent|بالمئة|بالمية)/;
/**
 * The lookarounds stand in for \b, which knows only ASCII letters: without them "شه" would match
 * inside "شهر". A percentage without such a verb tells of a change that took place, and shiftIn
 * then gives undefined.
 */
const toCome =
  /(?<!\p{L})(?:بریزه|بریزد|بشه|بشود|شه|شود|بره|برود|بیاد|بیاید|بیفته|بیفتد|بکنه|بکند|کنه|کند|بخوره|falls?|drops?|rises?|goes|نزل|صعد)(?!\p{L})/iu;
/**
 * Searched in the whole sentence, so a question about "ضرر" is a fall too, whatever its verb.
 */
const fall = /بریز|پایین|ارز[وا]ن|کمتر|(?<!\p{L})کم |افت|سقوط|ضرر|بیفت|fall|drop|down|lose|نزل|خسار/iu;

/** By how many percent a price would change; undefined where it did so already. */
export function shiftIn({ words, text }: Reading): number | undefined {
  const at = words.findIndex(({ word }, index) => percent.test(word) && numberAt(words, index - 1) !== undefined);
  // The check of at also covers the -1 of findIndex. The number is sure to be there, as the search
  // has just asked for it at the same place.
  const value = at > 0 && toCome.test(text) ? numberAt(words, at - 1)!.value : undefined;
  // "طلا ۱۰ درصد بریزه" gives -10. A spoken zero comes back as 0 and not as undefined, so shifted
  // still answers it.
  return value && (fall.test(text) ? -value : value);
}

export const shifted: Tell = ({ basis, things, frame }) => {
  const { t, money, language } = basis;
  const held = things.filter(({ isTraded, quantity }) => isTraded && quantity > 0);
  const share = shiftIn(frame.reading);
  if (held.length === 0 || share === undefined) return;
  const worth = sumOf(held.map((thing) => thing.worth));
  // One share is laid on the sum of all things held. With a worth of 200 million and a share of
  // -10, gap is 20 million and rest 180 million. Share and gap lose their sign because the
  // sentence itself says "less" or "more".
  const [by, gap, rest] = [
    formatPercent(Math.abs(share), language),
    money.ofRials(Math.abs((worth * share) / 100)),
    money.ofRials(worth * (1 + share / 100)),
  ];
  const names = held.map(({ name }) => `«${name}»`).join(t(' و ', ' and ', ' و'));
  return told(
    share < 0
      ? t(
          `اگر ${names} ${by} ارزان شود، آنچه داری ${gap} کمتر می‌ارزد: ${rest}.`,
          `If ${names} falls by ${by}, what you hold is worth ${gap} less: ${rest}.`,
          `إذا انخفض ${names} ${by} يساوي ما لديك أقل بـ${gap}: ${rest}.`,
        )
      : t(
          `اگر ${names} ${by} گران شود، آنچه داری ${gap} بیشتر می‌ارزد: ${rest}.`,
          `If ${names} rises by ${by}, what you hold is worth ${gap} more: ${rest}.`,
          `إذا ارتفع ${names} ${by} يساوي ما لديك أكثر بـ${gap}: ${rest}.`,
        ),
    held,
  );
};
