// "از پس‌انداز ۵ تومن بردار", "۵ تومن از سفر کیش بردار": money is to leave an account or a goal, and neither of them is to be deleted.
import type { Question } from '../../question.ts';
import type { Reading } from '../../reading.ts';
import type { Answer } from '../../tool.ts';
import { isAskedIn } from '../../words/asking.ts';
import { deedOf } from '../../words/verbs.ts';
import { figuresIn, nearest } from './figures.ts';
import { heldBy } from './held.ts';

/**
 * A sentence with one of these says where the money goes, and is then no plain withdrawal.
 */
const elsewhere = /(?<!\p{L})(?:بذار|بزار|بگذار|بریز|بزن|ببر|به|تو|توی|رو|روی)(?!\p{L})/u;

/**
 * Has to be there besides two named goals for isBetweenGoals; prepositions such as "به" are not
 * enough.
 */
const moving = /(?<!\p{L})(?:بذار|بزار|بگذار|بریز|بزن|ببر|منتقل کن|انتقال بده)(?!\p{L})/u;

/** The goals that were named, in that order. */
const goalsSaid = ({ pieces }: Pick<Reading, 'pieces'>) => [
  ...new Map(
    pieces.flatMap(({ named, parts }) =>
      (named.length > 0 ? named : parts).filter(({ kind }) => kind === 'goal').map((one) => [one.id, one] as const),
    ),
  ).values(),
];

/** "یه تومن از لپ تاپ بذار رو کیش" */
const isBetweenGoals = (reading: Reading) => moving.test(reading.text) && goalsSaid(reading).length === 2;

/**
 * Needs a figure and the separate word "از", and must not be a question; after that either of two
 * forms will do.
 */
export const takesOut = (reading: Reading): boolean => {
  const { text, words, amounts, counts } = reading;
  if (amounts.length + counts.length === 0 || !words.some(({ word }) => word === 'از') || isAskedIn(text)) return false;
  // Has to come before the test of elsewhere: "یه تومن از لپ تاپ بذار رو کیش" contains "بذار" and
  // "رو", which would refuse it there.
  if (isBetweenGoals(reading)) return true;
  const isOrder = words.some(({ word }) => {
    const deed = deedOf(word);
    return deed?.verb === 'برداشت' && deed.tense === 'wish' && deed.who === 'you' && !deed.isNot;
  });
  return isOrder && !elsewhere.test(text);
};

const usualSum = 50_000_000;

/**
 * Changes nothing itself: for goals it points to their pages, and for an account it asks where the
 * money went. Goals are tried first, then the account, and with neither the result is undefined.
 */
export function takenOut(question: Question): Answer | undefined {
  const { basis, reading } = question;
  const { t, money } = basis;
  // The empty list leaves figure undefined, so one check covers both a sentence of another kind
  // and one without a readable sum.
  const [figure] = takesOut(reading) ? figuresIn(reading, { from: 0, to: reading.words.length }) : [];
  if (!figure) return;
  const sum = money.ofRials(nearest(figure, usualSum));
  const called = goalsSaid(reading);
  // Keeps the order in which the goals were said; one that heldBy does not return drops out, so
  // two named goals may leave only one here.
  const goals = called.flatMap(({ id }) => heldBy(basis).filter((one) => one.kind === 'goal' && one.id === id));
  const [held, other] = goals;
  if (held && other) {
    const source = reading.words.findIndex(({ word }) => word === 'از');
    const [behind] = goalsSaid({ pieces: reading.pieces.filter(({ from: at }) => at > source) });
    // The first goal behind "از" is the source, whatever the order of the sentence. In "بذار رو
    // کیش از لپ تاپ" held is "کیش" and behind is "لپ تاپ", so the two are swapped. With no goal
    // behind "از" the spoken order stands.
    const [from, to] = behind?.id === other.id ? [other, held] : [held, other];
    return {
      text: t(
        `${sum} را اول در صفحه‌ی «${from.name}» برداشت بزن و بعد به «${to.name}» اضافه کن.`,
        `First withdraw ${sum} on the page of “${from.name}”, then add it to “${to.name}”.`,
        `اسحب ${sum} أولًا في صفحة «${from.name}» ثم أضفه إلى «${to.name}».`,
      ),
      links: [from, to].map(({ name, route }) => ({ title: name, route })),
    };
  }
  if (held)
    return {
      text: t(
        `برداشت ${sum} از هدف «${held.name}» را در صفحه‌ی خودش ثبت کن.`,
        `Record the withdrawal of ${sum} on the page of the goal “${held.name}”.`,
        `سجّل سحب ${sum} من هدف «${held.name}» في صفحته.`,
      ),
      links: [{ title: held.name, route: held.route }],
    };
  const account = question.named('account');
  if (!account) return;
  return {
    text: t(
      `${sum} از «${account.name}» به کدام حساب برود؟ اگر خرج شده، بگو برای چه.`,
      `To which account should ${sum} go from “${account.name}”? If it was spent, say what for.`,
      `إلى أي حساب يذهب ${sum} من «${account.name}»؟ وإن صُرف فقل على ماذا.`,
    ),
    isAsking: true,
  };
}
