// What a month's cost, wage or installment would become: "اگه اجاره دو برابر بشه", "10% more", "if we paid it off"; and what a loan
// would cost that nobody has taken yet.
import { toLatinDigits } from '#core/model/format.ts';
import { estimateBankLoan } from '#core/model/installments/loan-estimate.ts';
import { kindsSaid } from '../books/held.ts';
import type { Answer, Asked } from '../form.ts';
import { read } from '../referring-words.ts';
import { missing } from '../say.ts';
import { type Money, nearestSum } from '../slots/money.ts';

/** Who asks first speaks of millions. In rials. */
export const usualPlan = 100_000_000;

const word = (words: string) => new RegExp(`(?<!\\p{L})(?:${words})(?!\\p{L})`, 'iu');
const rises = word(
  'زياد[ةه]|[إا]ضافي[ةه]?|[يت]?زاد|[يت]زيد|[يت]زود|[يت]?رتفع|[اإ]رتفع|[يت]غلى|rises?|rose|raised?|increases?d?|goes up|went up|go up|more|add|extra|higher|بیشتر|زیاد|زیادتر|اضافه|افزایش|گرون\\p{L}*|گران\\p{L}*|بالا',
);
export const saysIf = (text: string): boolean => /(?<!\p{L})(?:اگ[ره]|if|و?(?:لو|[إا]ذا))(?!\p{L})/iu.test(text);
export const saysBuy = (text: string): boolean =>
  /(?<!\p{L})(?:(?:ب|می\u200c?)?خر(?!ج)\p{L}*|(?:ب|می\u200c?)گیر\p{L}*|می\u200c?ش\p{L}+ گرفت|buy|bought|get|got|نشتر\p{L}*|[أا]شتر\p{L}*)(?!\p{L})/iu.test(
    text,
  );
export const saysMore = (text: string): boolean => rises.test(text);
const falls = word(
  'less|fewer|lower|cheaper|falls?|fell|drops? by|goes down|went down|cut by|کمتر|ارزون\\p{L}*|ارزان\\p{L}*|پایین|کاهش|کم (?:بشه|شود|شه)|أقل|[يت]نقص|[يت]نخفض|[اإ]نخفض|[يت]رخص',
);
const twice = word(
  'دو ?\\u200c?برابر\\p{L}*|دوبل\\p{L}*|doubles?d?|doubling|twice|(?:ال)?ضعف|[يت]تضاعف|[يت]ضاعف|قسطين|(?:دو|2) ?(?:تا )?قسط|two (?:instal{1,2}ments|payments)',
);
const percent = /([\d.]+)\s?(?:%|٪|درصد|per ?cent|بالم[ئي]?[ةه]|في الم[ئي]?[ةه])/iu;

const ofPiece = word('لیتری|کیلویی|گرمی|دونه\u200c?ای|(?:a|per) (?:litre|liter|kilo|gram)|(?:ال)?(?:لتر|كيلو)');

export function percentIn(text: string): number | undefined {
  const { has, number } = read(text);
  return Number(percent.exec(toLatinDigits(text))?.[1] ?? (has('percent') ? number : 0)) || undefined;
}

/** How many times as much as now, where that is said. */
function factorIn(text: string): number | undefined {
  const { has } = read(text);
  const told = percentIn(text);
  if (told) return 1 + (falls.test(text) ? -told : told) / 100;
  if (twice.test(toLatinDigits(text))) return 2;
  return has('half') ? 1 / 2 : undefined;
}

/**
 * In rials; undefined where it is only said that it rises or falls. What nothing is said of is dropped.
 * @param present what it is now
 */
export function becomes(text: string, present: number, told?: Money): number | undefined {
  const isLess = falls.test(text);
  // What a litre costs tells nothing of a month.
  if (ofPiece.test(text)) return;
  if (told?.rials) {
    const sum = nearestSum(told, present || usualPlan);
    // What rises to less than it is now rises by so much: "إذا زاد الإيجار ٥ مليون".
    if (sum < present && (isLess || rises.test(text))) return isLess ? present - sum : present + sum;
    return sum;
  }
  const factor = factorIn(text);
  if (factor !== undefined) return factor * present;
  return isLess || rises.test(text) ? undefined : 0;
}

const aLoan = word('(?:وام|تسهیلات)\\p{L}*|loan|mortgage|borrow\\p{L}*|(?:ال)?قرض|(?:ال)?سلف[ةه]');
const length = /(\d+)\s?\u200c?(?:(ماه|months?|شهر|أشهر|اشهر|قسط|instal)|سال|years?|سن[ةو])/iu;
/** Who asks first speaks of so much. In rials. */
const usualLoan = 1_000_000_000;

/** "۶ ماهه", "in 24 installments", "5 ساله" */
export function monthsSaid(text: string): number | undefined {
  const [, long, isOfMonths] = length.exec(toLatinDigits(text)) ?? [];
  return long ? Number(long) * (isOfMonths ? 1 : 12) : undefined;
}

/** "قسط وام ۳۰۰ میلیونی ۵ ساله با سود ۱۸ درصد چقدر میشه": as banks reckon. */
export function newLoan({ basis: { t, money }, slots, text }: Asked): Answer | undefined {
  const sum = slots.money();
  const rate = percent.exec(toLatinDigits(text))?.[1];
  if (!sum?.rials || !aLoan.test(text) || (!rate && slots.has('per', 'each'))) return;
  const months = monthsSaid(text);
  const rials = nearestSum(sum, usualLoan);
  const found = rate && months ? estimateBankLoan(rials, Number(rate), months) : undefined;
  if (!found)
    return missing(
      t(
        'هر قسطش چقدر است؟ اگر نمی‌دانی، سود و تعداد ماه‌ها را هم بگو.',
        'How much is each installment? If you don’t know, tell me its rate and how many months.',
        'كم كل قسط؟ إن كنت لا تعرف، فاذكر الفائدة وعدد الأشهر.',
      ),
      'each',
    );
  const [each, interest] = [found.monthly, found.interest].map((one) => money.ofRials(one));
  return {
    text: t(
      `هر قسطش حدود ${each} می‌شود؛ سودش روی هم ${interest}.`,
      `Each installment would be about ${each}, with ${interest} of interest in all.`,
      `يكون كل قسط نحو ${each}، والفائدة إجمالًا ${interest}.`,
    ),
    facts: { rials: found.monthly },
  };
}

/** Whatever else they owe us. */
export const owedTo = (answerAs: Asked['answerAs'], said: string): number =>
  (answerAs('owing.one', [{ slot: 'who', said }]).facts?.rows ?? []).reduce(
    (sum, { rials = 0 }) => sum + Math.max(-rials, 0),
    0,
  );

const many = /(?:s|یا|ای|ها\p{L}*|ام(?:ون|ان)|قروض|ديون|[أا]قساط|شيكات)$/u;
/** "Would the car cover the loans?": all of them. */
export function allCalled({ answerAs, slots, text }: Asked): number | undefined {
  const words = text.match(/[\p{L}\u200c]+/gu) ?? [];
  // "پول فتحی و مینا رو بدم"
  const people = new Set(words.flatMap((word) => slots.named(word, 'person').map(({ name }) => name)));
  const owed = [...people].reduce((sum, said) => sum + owedTo(answerAs, said), 0);
  slots.in('who');
  if (owed > 0) return owed;
  const [kind] = words.flatMap((word) => (many.test(word) || text.includes(`every ${word}`) ? kindsSaid(word) : []));
  const lists = { plan: 'loans.all', debt: 'owing.all', cheque: 'cheques.given' };
  return kind && kind in lists
    ? Math.abs(answerAs(lists[kind as keyof typeof lists], []).facts?.rials ?? 0)
    : undefined;
}
