// Whatever a card leaves out of what was said is asked or named, and never dropped: the last look at all that is written down.
import { dayNumber } from '#core/model/day-number.ts';
import { formatJalaliDateLong } from '#core/model/jalali.ts';
import { accountsNamed, accountsOf } from '../books/usual.ts';
import { type Answer, type Asked, type Mark, unmarked } from '../form.ts';
import { isOfSum, isPhone, nearestSum, sumsIn } from '../slots/money.ts';
import { isThing } from '../slots/same-things.ts';
import { tellsTime } from '../slots/when.ts';
import { numberAt } from '../words/numbers.ts';
import { isSelf } from '../words/people.ts';
import { wordsOf } from '../words/spelling.ts';
import { ask, orAsked, theAccount, whichSum } from './card.ts';
import { remains } from './direction.ts';

type Said = Pick<Asked, 'basis' | 'form' | 'slots' | 'text'>;

const isPrice = ({ slot }: Mark) => slot === 'amount' || slot === 'each';

/** What no mark holds. Undefined where one was chosen or put right since, and no longer stands in the text. */
function restOf({ slots, text }: Said, { next }: Answer): string | undefined {
  const marks = [...slots.marks, ...(next?.meant.marks ?? [])];
  const isWhole = marks.every((mark) => !isPrice(mark) || text.includes(mark.said));
  return isWhole ? unmarked(text, marks) : undefined;
}

const shared =
  /دفعت ال?نص(?!\p{L})|(?<!\p{L})دو?نگی(?!\p{L})|مناصفة|بالنص(?!\p{L})|نصف[ \u200c]?نصف|نصفش (?:نقد|کارت|با کارت)|نصفا?نصف|\b(?:half and half|fifty[- ]fifty|went halves|(?:gave|paid|sent) (?:me |us )?(?:his|her|their) (?:half|share)|split (?:.{1,20} )?with|half (?:cash|card|on|now|today|up ?front|in advance))\b/iu;
export const ownShare = /my (?:half|share|part)|(?:سهم|دنگ) (?:من|ما|خودم)|سهمم|دنگم|حصتي/iu;

/** "با ۵۰ جریمه", but "با ۱۲ نفر" */
const besides = /(?<!\p{L})(?:با|with|plus)\s+([\d۰-۹٠-٩]{2,})(?![\d.,/])(?!\s*(?:نفر|تا|people|kids|friends))/giu;

/** "با ۵۰ هزار تومن جریمه", "مناصفة مع أخي" */
function askSumLeftOut(said: Said, answer: Answer): void {
  const { basis, slots } = said;
  const [rials, rest = ''] = [answer.facts?.rials, restOf(said, answer)];
  if (!rials) return;
  if (shared.test(rest) && !ownShare.test(rest)) ask(whichSum(basis, [rials / 2, rials]));
  const left = [
    ...sumsIn(rest).map(({ from, to }) => rest.slice(from, to)),
    ...[...rest.matchAll(besides)].map(([, one]) => one!),
    // "۱۲۰ش دارو بود"
    ...(rest.match(/[\d۰-۹]{2,}شو?(?!\p{L})/gu) ?? []),
    ...(ownShare.test(rest) ? (rest.match(/[\d۰-۹٠-٩]{2,}/gu) ?? []) : []),
  ];
  const sums = left.flatMap((one) => {
    const money = slots.with([{ slot: 'amount', said: one }]).money();
    return money?.rials ? nearestSum(money, rials) : [];
  });
  const others = sums.filter((sum) => sum !== rials);
  // "۱۵ تومنشو دادم" comes not on top of it.
  const isLess = left.some(isOfSum);
  const paid = isLess && remains.test(said.text) ? [rials - others[0]!] : [];
  const all = isLess ? paid : [others.reduce((sum, one) => sum + one, rials)];
  if (others.length > 0) ask(whichSum(basis, [rials, ...others, ...all]));
}

const numbers =
  /(?:[\p{L}\p{M}\u200c]+\s)?(?<![\d۰-۹٠-٩.,/])(?:[\d۰-۹٠-٩]{2,}|[\d۰-۹٠-٩](?=\s(?:of it|منها)))(?![\d۰-۹٠-٩.,/\p{L}])(?:\s[\p{L}\p{M}\u200c]+)?/gu;
/** "انعامم پنجاه" */
function spokenNumber(text: string): string | undefined {
  const words = wordsOf(text);
  for (const [at, { from }] of words.entries()) {
    const { value = 0, length = 1, isOrdinal, isDigits } = numberAt(words, at) ?? {};
    if (value >= leastSpoken && !isOrdinal && !isDigits) return text.slice(from, words[at + length - 1]!.to);
  }
}
const leastSpoken = 20;

/** "با انعام ۵۰" may be part of the sum or come on top: whoever confirms the card has to know that it is not in it. */
function withNumbersNamed(said: Said, answer: Answer): Answer {
  const { slots, basis } = said;
  const left = [...(restOf(said, answer) ?? '').matchAll(numbers)].map(([around]) => around);
  const ofTime = (word: string) => tellsTime(word) && !isThing(word);
  const [first] = left.filter((one) => !(slots.isTime(one) && one.split(/\s/).some(ofTime)));
  const number = first?.match(/[\d۰-۹٠-٩]+/u)?.[0] ?? spokenNumber(restOf(said, answer) ?? '');
  // "ميتين، ٢٠٠" says it twice.
  const money = number && !isPhone(number) ? slots.with([{ slot: 'amount', said: number }]).money() : undefined;
  const rials = answer.facts?.rials ?? 0;
  if (!number || (money?.rials && nearestSum(money, rials) === rials)) return answer;
  const note = basis.t(`«${number}» در این نیامده است.`, `“${number}” is not part of it.`, `«${number}» ليس ضمنه.`);
  return { ...answer, text: `${answer.text}\n\n${note}` };
}

/** "اجاره‌ی آذر" may have been paid in Azar, or today for it. */
function askDayLeftOpen({ basis, slots, text }: Said, { facts }: Answer): void {
  const { now, language, t } = basis;
  const period = facts?.day && slots.has('when') ? slots.period() : undefined;
  // So may "for last month", said of the card before.
  const isOpen = period?.ahead !== undefined || text === '';
  const isNamed = isOpen && (period?.kind === 'month' || period?.kind === 'year');
  if (!isNamed || dayNumber(facts!.day!) === dayNumber(now)) return;
  const options = [new Date(now), new Date(facts!.day!)].map((day) => {
    const said = formatJalaliDateLong(day, language);
    return { said, label: said };
  });
  ask({ text: t('چه روزی بود؟', 'On which day was it?', 'في أي يوم كان؟'), ask: { slot: 'when', options } });
}

/** "با کارت ملت", where the household has none. */
function askAccountLeftOut({ basis, form, slots }: Said, { action, links = [] }: Answer): void {
  const said = form === 't.cheque_got' ? [] : slots.all('account').filter((one) => !isSelf(one));
  const { accountId, toAccountId } = action?.payload ?? {};
  const isUsed = accountId || toAccountId || links.some(({ route }) => route.includes('account='));
  const named = said.flatMap((one) => accountsNamed({ basis, slots }, one));
  if (said.length > 0 && !isUsed && accountsOf(basis).length > 0) theAccount({ basis, slots }, named);
}

export function withAllSaid(said: Said, answer: Answer): Answer {
  const isWritten =
    said.form.startsWith('t.') && !answer.ask && answer.facts && (answer.action ?? answer.links) !== undefined;
  if (!isWritten) return answer;
  return orAsked(() => {
    askAccountLeftOut(said, answer);
    askDayLeftOpen(said, answer);
    askSumLeftOut(said, answer);
    return withNumbersNamed(said, answer);
  });
}
