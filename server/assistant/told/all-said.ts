// Whatever a card leaves out of what was said is asked or named, and never dropped: the last look at all that is written down.
import { dayNumber } from '#core/model/day-number.ts';
import { formatJalaliDateLong } from '#core/model/jalali.ts';
import { accountsNamed, accountsOf, whichAccount } from '../books/usual.ts';
import { type Answer, type Asked, type Mark, unmarked } from '../form.ts';
import { unknown } from '../say.ts';
import { isOfSum, nearestSum, sumsIn } from '../slots/money.ts';
import { isThing } from '../slots/same-things.ts';
import { tellsTime } from '../slots/when.ts';
import { isSelf } from '../words/people.ts';
import { whichSum } from './card.ts';

type Said = Pick<Asked, 'basis' | 'form' | 'slots' | 'text'>;

const isPrice = ({ slot }: Mark) => slot === 'amount' || slot === 'each';

/** What no mark holds. Undefined where one was chosen or put right since, and no longer stands in the text. */
function restOf({ slots, text }: Said, { next }: Answer): string | undefined {
  const marks = [...slots.marks, ...(next?.meant.marks ?? [])];
  const isWhole = marks.every((mark) => !isPrice(mark) || text.includes(mark.said));
  return isWhole ? unmarked(text, marks) : undefined;
}

const shared =
  /مناصفة|بالنص(?!\p{L})|نصف[ \u200c]?نصف|نصفا?نصف|\b(?:half and half|fifty[- ]fifty|went halves|split (?:.{1,20} )?with)\b/iu;
export const ownShare = /my (?:half|share|part)|(?:سهم|دنگ) (?:من|ما)|سهمم|دنگم|حصتي/iu;

/** "با ۵۰ جریمه", but "با ۱۲ نفر" */
const besides = /(?<!\p{L})(?:با|with|plus)\s+([\d۰-۹٠-٩]{2,})(?![\d.,/])(?!\s*(?:نفر|تا|people|kids|friends))/giu;

/** "با ۵۰ هزار تومن جریمه", "مناصفة مع أخي" */
function sumLeftOut(said: Said, answer: Answer): Answer | undefined {
  const { basis, slots } = said;
  const [rials, rest = ''] = [answer.facts?.rials, restOf(said, answer)];
  if (!rials) return;
  if (shared.test(rest) && !ownShare.test(rest)) return whichSum(basis, [rials / 2, rials]);
  const left = [
    ...sumsIn(rest).map(({ from, to }) => rest.slice(from, to)),
    ...[...rest.matchAll(besides)].map(([, one]) => one!),
    ...(ownShare.test(rest) ? (rest.match(/[\d۰-۹٠-٩]{2,}/gu) ?? []) : []),
  ];
  const sums = left.flatMap((one) => {
    const money = slots.with([{ slot: 'amount', said: one }]).money();
    return money?.rials ? nearestSum(money, rials) : [];
  });
  const others = sums.filter((sum) => sum !== rials);
  // "۱۵ تومنشو دادم" comes not on top of it.
  const all = left.some(isOfSum) ? [] : [others.reduce((sum, one) => sum + one, rials)];
  return others.length > 0 ? whichSum(basis, [rials, ...others, ...all]) : undefined;
}

const numbers =
  /(?:[\p{L}\p{M}\u200c]+\s)?(?<![\d۰-۹٠-٩.,/])[\d۰-۹٠-٩]{2,}(?![\d۰-۹٠-٩.,/\p{L}])(?:\s[\p{L}\p{M}\u200c]+)?/gu;

/** "با انعام ۵۰" may be part of the sum or come on top: whoever confirms the card has to know that it is not in it. */
function withNumbersNamed(said: Said, answer: Answer): Answer {
  const { slots, basis } = said;
  const left = [...(restOf(said, answer) ?? '').matchAll(numbers)].map(([around]) => around);
  const ofTime = (word: string) => tellsTime(word) && !isThing(word);
  const [first] = left.filter((one) => !(slots.isTime(one) && one.split(/\s/).some(ofTime)));
  const number = first?.match(/[\d۰-۹٠-٩]+/u)?.[0];
  if (!number) return answer;
  const note = basis.t(`«${number}» در این نیامده است.`, `“${number}” is not part of it.`, `«${number}» ليس ضمنه.`);
  return { ...answer, text: `${answer.text}\n\n${note}` };
}

/** "اجاره‌ی آذر" may have been paid in Azar, or today for it. */
function dayLeftOpen({ basis, slots, text }: Said, { facts }: Answer): Answer | undefined {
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
  return { text: t('چه روزی بود؟', 'On which day was it?', 'في أي يوم كان؟'), ask: { slot: 'when', options } };
}

/** "با کارت ملت", where the household has none. */
function accountLeftOut({ basis, slots }: Said, { action, links = [] }: Answer): Answer | undefined {
  const said = slots.all('account').filter((one) => !isSelf(one));
  const { accountId, toAccountId } = action?.payload ?? {};
  const isUsed = accountId || toAccountId || links.some(({ route }) => route.includes('account='));
  if (said.length === 0 || isUsed) return;
  const called = said.flatMap((one) => accountsNamed({ basis, slots }, one));
  const among = called.length > 0 ? called : accountsOf(basis);
  const which = basis.t('کدام حساب؟', 'Which account?', 'أي حساب؟');
  const none = called.length > 0 ? '' : `${unknown(basis, said[0]!).text} `;
  return among.length > 0 ? whichAccount(`${none}${which}`, 'account', among) : undefined;
}

export function withAllSaid(said: Said, answer: Answer): Answer {
  const isWritten =
    said.form.startsWith('t.') && !answer.ask && answer.facts && (answer.action ?? answer.links) !== undefined;
  if (!isWritten) return answer;
  const open = accountLeftOut(said, answer) ?? dayLeftOpen(said, answer) ?? sumLeftOut(said, answer);
  return open ?? withNumbersNamed(said, answer);
}
