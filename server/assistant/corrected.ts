// "The groceries were 540k not 450k", "الغدا چان نقدي", "ناهار دیروز بود": what was written down is put right, and nothing is written down anew.
import type { AppLanguage } from '#core/model/language.ts';
import { isAccount, type Reading } from './reading.ts';
import { figuresIn } from './tools/deeds/figures.ts';
import { sumsTold } from './tools/deeds/mistaken.ts';

/**
 * How one language says that something was otherwise. The first four patterns are tried on the
 * typed text, `small` on single words as the reading spells them, which is why its Arabic words
 * are written with ک and ی.
 */
interface Tongue {
  readonly ordered: RegExp;
  readonly was: RegExp;
  readonly denied: RegExp;
  /** With one sum alone: "was actually 540k". */
  readonly after: RegExp;
  /** Words that name nothing. */
  readonly small: RegExp;
}

/**
 * An empty negative lookahead fails everywhere. Persian has it for three patterns, so there a
 * sentence must end in "بود" and can put right an account or a day, but no sum.
 */
const never = /(?!)/;

const tongues: Readonly<Record<AppLanguage, Tongue>> = {
  en: {
    ordered: /^(?:please )?(?:change|edit|correct|fix|update|make|move)\b/i,
    was: /(?<!^)\b(?:was|were|wasn['’]?t|weren['’]?t)\b/i,
    denied: /\bnot\b|\bwas ?n['’]?t\b|\bwere ?n['’]?t\b/i,
    after: /\b(?:actually|really)\b/i,
    small:
      /^(?:the|my|our|an?|was|were|wasnt|werent|t|is|it|its|i|we|paid|with|from|by|in|on|to|for|not|but|and|actually|really|sorry|oops|no|please|change|edit|correct|fix|update|make|move|cost|price|amount|of|out)$/,
  },
  ar: {
    ordered: /^(?:غي?ّ?ر|صل?ّ?ح|عدّ?ل|خل?ّ?ي)\s/u,
    was: /(?<!\p{L})(?:[كچ]ان(?:ت)?|طلع(?:ت)?)(?!\p{L})/u,
    denied: /(?<!\p{L})(?:مو|مش|موب|وليس|ليس)(?!\p{L})/u,
    after: /(?<!\p{L})(?:بالحقيقة|بالأصل)(?!\p{L})/u,
    small:
      /^(?:[کچ]انت?|طلعت?|مو|مش|موب|ولیس|لیس|لا|غیر|صلح|عدل|خلی|خلیه|خلیها|ل|الی|من|ب|علی|بل|سعر|السعر|مبلغ|المبلغ|دفعته|دفعتها|بالحقیقه|بالاصل)$/,
  },
  fa: {
    ordered: never,
    was: /(?<!\p{L})بود[.\s]*$/u,
    denied: never,
    after: never,
    small: /^(?:بود|از|با|تو|به|مال|رو|را)$/,
  },
};

/**
 * Numbers and units belong to a sum and are not part of the thing's name.
 */
const unit = /^(?:\d.*|k|m|thousand|million|tomans?|الف|ملیون|تومان|تومن)$/;

/**
 * The thing, and one of sum, day or place beside it.
 */
export interface Corrected {
  readonly thing: string;
  /** As it was typed. */
  readonly sum?: string;
  readonly day?: string;
  /**
   * The account's own name if one was found, else the words that were said.
   */
  readonly place?: string;
}

export function correctedIn(reading: Reading, language: AppLanguage, now: number): Corrected | undefined {
  const { ordered, was, denied, after, small } = tongues[language];
  const { text, words, times, pieces } = reading;
  const isOrdered = ordered.test(text);
  if (!isOrdered && !was.test(text)) return;
  const figures = figuresIn(reading, { from: 0, to: words.length });
  const accounts = pieces.filter((piece) => isAccount(reading, piece));
  // Positions count words and `to` is exclusive; the text is cut from the start of the first word
  // to the end of the last, so it stays as typed.
  const typed = ({ from, to }: { readonly from: number; readonly to: number }) =>
    text.slice(words[from]!.from, words[to - 1]!.to);
  const isTold = (at: number) => [...figures, ...accounts, ...times].some(({ from, to }) => at >= from && at < to);
  // "Not 450k" is no amount that somebody paid.
  const isDenied = denied.test(text) && words.some(({ word }, at) => /^\d/.test(word) && !isTold(at));
  const named = words.flatMap(({ word }, at) => (isTold(at) || small.test(word) || unit.test(word) ? [] : [at]));
  const [first] = named;
  // The name must be one to three words in a row. Words at 1 and 2 pass, since 2 - 1 is one less
  // than their number; words at 1 and 3 have something unknown between them and are refused.
  if (first === undefined || named.length > 3 || named.at(-1)! - first !== named.length - 1) return;
  const thing = typed({ from: first, to: first + named.length });
  if (figures.length > 0) {
    // Without an order, two sums need a denial ("540k not 450k") and a single one needs "actually"
    // or a denied number. Three are refused even then, and nothing falls through to an account or
    // a day.
    const isSum = isOrdered || isDenied || (figures.length === 2 ? denied : after).test(text);
    const { right } = sumsTold(reading, figures);
    return isSum && figures.length < 3 && right ? { thing, sum: typed(right) } : undefined;
  }
  const [place] = accounts;
  if (place) return times.length === 0 ? { thing, place: place.named[0]?.name ?? place.said } : undefined;
  // Only a day that has begun will do, as this is about what was already written down.
  const day = times.find(({ period }) => period.kind === 'day' && +period.from <= now);
  return day && { thing, day: typed(day) };
}
