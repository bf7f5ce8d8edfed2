// "دلار رفت بالای ۱۷۰ خبرم کن": somebody wants to be told once a price, a balance or the spending of a month gets somewhere.
import type { Reading } from '../../reading.ts';
import { hourIn } from '../../words/clock.ts';
import { withoutOwner } from '../../words/endings.ts';
import { spelled } from '../../words/spelling.ts';
import { deedOf } from '../../words/verbs.ts';

const listed = (words: string): ReadonlySet<string> => new Set(words.trim().split(/\s+/).map(spelled));

/** Also "یه هشدار برای دلار ۱۷۰ بذار". */
const alarms = listed('هشدار هشداری الارم آلارم آلارمی alert alarm تنبیه تنبيه تنبيها');
const news = listed(
  'خبر خبرم خبری خبردار خبردارم باخبر باخبرم خبرمون اطلاع اطلاعم مطلع مطلعم پیام پیامک ندا زنگ بوق صدا صدام نوتیف',
);
const toldAbroad =
  /\b(?:(?:tell|message) (?:me|us)|let (?:me|us) know) (?:when|if|once|as soon)\b|\b(?:notify|alert|warn|ping) (?:me|us)\b|(?:^|\s)(?:خبرني|خبريني|أخبرني|اخبرني|نبهني|نبهيني|علمني|أعلمني|اعلمني|بلغني|قل لي|قولي|قوللي|احكيلي)(?=\s|$)/iu;

/** "خبرم کن", "بهم بگو", "مطلع شوم" */
function wantsNews({ text, words }: Reading): boolean {
  if (toldAbroad.test(text)) return true;
  const has = (all: ReadonlySet<string>) => words.some(({ word }) => all.has(word));
  return words.some(({ word }, at) => {
    const deed = deedOf(word);
    if (deed?.tense !== 'wish' || deed.isNot) return false;
    const noun = words[at - 1]?.word ?? '';
    if (deed.who === 'you') return deed.verb === 'گفت' || has(alarms) || news.has(noun) || news.has(withoutOwner(noun));
    return deed.who === 'me' && deed.verb === 'شد' && news.has(noun);
  });
}

const falling = listed(
  `زیر کمتر پایین پایینتر پایینتره ارزون ارزونتر ارزان ارزانتر افت کم نزول ریخت سقوط افتاد under below less drops drop falls fall cheaper
  dips down تحت أقل اقل نزل ينزل نزلت تنزل رخص يرخص انخفض ينخفض هبط`,
);
const rising = listed(
  `رد گذشت بگذره بگذرد بالا بالای بالاتر بیشتر بیش گرون گرونتر گران گرانتر رشد above over
  passes exceeds more rises rise climbs up فوق أكثر اكثر تجاوز يتجاوز ارتفع يرتفع صعد يصعد طلع يطلع غلي يغلى`,
);
/** From above or from below. */
const reaching = listed('رسید برسه برسد میرسه شد بشه شود روی reaches reach hits hit goes وصل يوصل يصل وصلت توصل');
/** "دلار بره ۱۵۵", "سکه بزنه ۱۵۰": said so of prices alone. */
const arriving = listed('بره برود رفت بزنه بزند زد بیاد بیاید اومد آمد');
const moving = listed(
  'ارزون ارزونتر ارزان ارزانتر گرون گرونتر گران گرانتر افت رشد نزول سقوط cheaper رخص يرخص غلي يغلى',
);
/** "اگه موجودیم کم شد" is no order to take anything off. */
const supposing = listed(
  'اگه اگر وقتی هروقت هرموقع موقعی هرگاه چنانچه بمحض if when once whenever إذا اذا لما عندما وقت بس',
);

/** "اگر قیمت سکه از حدی بالاتر رفت" */
const limit = /(?<!\p{L})(?:حدی|یه حد|یک حد|حد معینی|حد مشخصی|مبلغی|قیمتی|رقمی)(?!\p{L})/u;

export interface Watch {
  readonly isBelow: boolean;
  /** "ربع سکه برسه ۴۰": the present price tells whether it has to rise or to fall. */
  readonly isEitherWay: boolean;
}

/** "موجودی" and "حساب", whether or not an account is named. */
export const isOfBalance = ({ heard }: Reading): boolean =>
  heard.some(({ marks }) => marks.includes('account') || marks.includes('balance'));

/** "خرج این ماه از ۶۰ میلیون رد شد هشدار بده" */
export const isOfSpending = ({ heard, amounts, counts }: Reading): boolean =>
  heard.some(({ marks }) => marks.includes('spending')) && amounts.length + counts.length > 0;

/** Undefined for what is to be remembered on a day, whatever a price is called there. */
export function watchIn(reading: Reading): Watch | undefined {
  const { words, amounts, counts, times, pieces } = reading;
  if ((pieces.length === 0 && !isOfBalance(reading) && !isOfSpending(reading)) || !wantsNews(reading)) return;
  if (times.some(({ period }) => period.kind === 'day') || hourIn(words) !== undefined) return;
  const has = (all: ReadonlySet<string>) => words.some(({ word }) => all.has(word));
  const isBelow = has(falling);
  const hasFigure = amounts.length + counts.length > 0;
  const isOfPrice = pieces.some(({ named }) => named.some(({ kind }) => kind === 'asset'));
  const isReached = has(reaching) || (isOfPrice && has(arriving));
  const isExpected = isBelow || has(rising) || has(alarms) || isReached;
  const isEitherWay = isReached && !isBelow && !has(rising);
  const isOfLimit = has(supposing) && (isBelow || limit.test(reading.text));
  return isExpected && (hasFigure || has(moving) || isOfLimit) ? { isBelow, isEitherWay } : undefined;
}
