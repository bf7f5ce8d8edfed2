// "کدوم بیشتر بود؟" after what was spent for one and then for another, or in one month and then in another.
import { givenAt, goingOnWith, type Talk } from '../talk.ts';
import type { Turn } from '../turns.ts';
import { readFor } from '../understand.ts';
import type { Road } from './roads.ts';
import { firstSum, sumsIn, typed } from './told.ts';

const asksWhich =
  /^(?:(?:و|خب)\s)?(?:کدوم|کدام)(?:ش|شون|\s?یکی?(?:ش|شون)?|\sماه|\sسال)?\s(بیشتر|کمتر|بهتر|بدتر|گرو?ا?ن[\s\u200c]?تر|ارزو?ا?ن[\s\u200c]?تر)(?:ه|ست)?(?:\s(?:بود|بوده|شد|شده|است|هست))*[؟?.\s]*$/u;
const nothing = /ثبت نشده/u;

/** In rials; of what came in and went out, what is left. */
function toldBy(talk: Talk, turn: Turn): number | undefined {
  // Nothing recorded counts as 0 here, which firstSum could not give because it skips zeros; so a
  // month without spending can still be compared.
  const given = givenAt(talk, turn);
  const [head = ''] = (given?.answer?.text ?? '').split('\n');
  if (nothing.test(head)) return 0;
  // Only the first line is read for what came in and went out: 40 and 45 million give -5 million.
  // If either is lacking, the first sum of the answer serves.
  const [came, went] = turn.intent === 'saved' ? sumsIn(talk, { ...given!, answer: { text: head } }) : [];
  return came && went ? came - went : firstSum(talk, given);
}

/** By what the two questions differ: "دی" and "آذر", "پارسا" and "هستی". */
function differing(talk: Talk, turn: Turn, before: Turn): readonly [string, string] | undefined {
  const [now, then] = [turn, before].map(({ question }) => readFor(talk.listener, question));
  const names = (['times', 'pieces'] as const).flatMap((kind) => {
    const [[one, ...more], [other, ...others]] = [now![kind], then![kind]];
    // A kind is compared only when both questions have exactly one of it.
    return one && other && more.length + others.length === 0 ? [[typed(now!, one), typed(then!, other)] as const] : [];
  });
  // Pairs that read the same say nothing of the difference: the same shop in "دی" and in "آذر"
  // leaves the two months. If time and thing both differ, or neither does, there is no name to
  // tell them by.
  const [pair, ...rest] = names.filter(([one, other]) => one !== other);
  return rest.length === 0 ? pair : undefined;
}

export const moreOfTwo: Road = (talk, { text }, last) => {
  const [, way = ''] = asksWhich.exec(text) ?? [];
  const [turn, before] = talk.turns;
  // Both turns must be of one intent, or spending would be held against income.
  if (!way || !turn || !before || turn.intent !== before.intent || !/^(?:spent|earned|saved)/.test(turn.intent ?? ''))
    return;
  const names = turn.before.length > 0 ? differing(talk, turn, before) : undefined;
  const [one, other] = [toldBy(talk, turn), toldBy(talk, before)];
  // Equal sums have no "which", so they get no answer here.
  if (!names || one === undefined || other === undefined || one === other) return;
  const isSpent = turn.intent!.startsWith('spent');
  // For spending the smaller sum is the better one, for income and savings the larger. "کمتر" and
  // the words for cheaper ask for the smallest, the others for the largest.
  const isMost = way === 'بهتر' ? !isSpent : way === 'بدتر' ? isSpent : !/^(?:کمتر|ارز)/.test(way);
  const { t, money } = talk.listener.basis;
  const lines = [
    { name: names[0], rials: one },
    { name: names[1], rials: other },
  ].toSorted((a, b) => (isMost ? b.rials - a.rials : a.rials - b.rials));
  const isLeft = turn.intent === 'saved';
  const sumOf = (rials: number) => {
    const sum = money.ofRials(Math.abs(rials));
    // Below zero occurs when more went out than came in; the sign is told in words.
    if (rials < 0) return t(`${sum} کم`, `${sum} short`, `نقص ${sum}`);
    return isLeft ? t(`${sum} مانده`, `${sum} left`, `بقي ${sum}`) : sum;
  };
  const [first, second] = lines.map(({ name, rials }) => ({ name, sum: sumOf(rials) }));
  const told = t(
    `${first!.name} ${way} بود: ${first!.sum}؛ ${second!.name} ${second!.sum}.`,
    `${first!.name}: ${first!.sum}; ${second!.name}: ${second!.sum}.`,
    `${first!.name}: ${first!.sum}؛ ${second!.name}: ${second!.sum}.`,
  );
  // The first line is the one asked for, so "less" is said when the smaller was wanted. With signs
  // kept, 15 left and 5 short are 20 apart.
  const [apart, isMore] = [money.ofRials(Math.abs(one - other)), lines[0]!.rials > lines[1]!.rials];
  const gap = t(
    `یعنی ${apart} ${isMore ? 'بیشتر' : 'کمتر'}.`,
    `${apart} ${isMore ? 'more' : 'less'}.`,
    `أي ${apart} ${isMore ? 'أكثر' : 'أقل'}.`,
  );
  return goingOnWith(last, turn.intent, { text: `${told}\n\n${gap}` });
};
