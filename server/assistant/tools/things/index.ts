// One answer for whatever is asked of one thing: the thing is found by its name, and what is asked by its words.
import type { Question } from '../../question.ts';
import { type Answer, tool } from '../../tool.ts';
import { wordsOf } from '../../words/spelling.ts';
import type { SpokenTime } from '../../words/times.ts';
import { isOfHome } from '../movements/into-home.ts';
import { findAble, findAccount } from './accounts.ts';
import { findAlert } from './alerts.ts';
import { findAllCheques } from './all-cheques.ts';
import { askedBy, type Saying, sayingsOf } from './asked.ts';
import { findAwaited } from './awaited.ts';
import { findBudget } from './budgets.ts';
import { findCheque } from './cheques.ts';
import { findCompared } from './compared.ts';
import { findCutBack } from './cut-back.ts';
import { findDebt } from './debts.ts';
import { findDuesTogether } from './dues-together.ts';
import { findEarlierPrice } from './earlier-prices.ts';
import { findGoal } from './goals.ts';
import { findGroups } from './groups.ts';
import { findLoan } from './loans.ts';
import { findOwned } from './owned.ts';
import { findGrowth, findMissing, findPart } from './part.ts';
import { heldOn, isAffordable, isEnough } from './purse.ts';
import { findAtPrice, findQuantity, findSoldAt } from './quantities.ts';
import { findReminder } from './reminders.ts';
import { findRule } from './rules.ts';
import { findShare } from './shares.ts';
import { type Fact, type Finder, type Found, linkTo, saidWith, type Thing } from './thing.ts';
import { findUsualDays } from './usual-days.ts';
import { findMonthlyRest, findOneWage, findWageLeft } from './wage-left.ts';
import { findAfterDebts, findBankDebt, findWithout } from './without.ts';

/**
 * Answers a question about recorded things by trying these finders in turn, or just the one that
 * `args.of` picks. A finder gives the things and the pieces of the question that named them; the
 * sayings that are not part of the name go to `covered`, `told` and `confirmed`, in that order of
 * preference. The first reading that leaves nothing over by `leftBut` wins, and its pieces are
 * then taken from the question. Whatever falls short passes to the next reading and then to the
 * next finder, so the order here decides who answers when two finders could.
 */
const finders: readonly Finder[] = [
  findWithout,
  findBankDebt,
  findAfterDebts,
  findUsualDays,
  findWageLeft,
  findMonthlyRest,
  findOneWage,
  findCutBack,
  findPart,
  findGrowth,
  findAwaited,
  findCompared,
  findAlert,
  findAtPrice,
  findSoldAt,
  findQuantity,
  findEarlierPrice,
  findShare,
  findGroups,
  findDuesTogether,
  findCheque,
  findAllCheques,
  findBudget,
  findLoan,
  findDebt,
  findGoal,
  findAccount,
  findOwned,
  findReminder,
  findRule,
  findMissing,
];

/** Each word asks for one fact. */
function factsOf({ facts }: Thing, sayings: readonly Saying[]) {
  const used = new Set<Saying>();
  const sums: number[] = [];
  // Facts are tried in the order the thing lists them, and a saying spent on one is hidden from
  // the rest. Where `tell` has no text, its words stay unspent, so a later fact may still answer
  // them.
  const texts = facts.flatMap(([asked, tell, rials]) => {
    const by = askedBy(
      asked,
      sayings.filter((saying) => !used.has(saying)),
    );
    const text = by && tell();
    if (!by || !text) return [];
    for (const saying of by) used.add(saying);
    if (rials !== undefined) sums.push(rials);
    return [text];
  });
  return { texts, used, sums };
}

/** "وام قرض‌الحسنه" is no debt between people. */
const isOfName = ({ reading: { words } }: Question, { from, to }: Saying, things: readonly Thing[]) =>
  things.every(({ title }) => {
    // Each word of the saying has to stand in the title of every thing found; with two loans, a
    // word from one title alone still counts as asking.
    const own = new Set(wordsOf(title).map(({ word }) => word));
    return words.slice(from, to).every(({ word }) => own.has(word));
  });

/** "الان", "تا حالا": all is told as it stands now. */
const isPresent =
  ({ basis: { now } }: Question) =>
  ({ period: { kind, from, to } }: SpokenTime): boolean =>
    +from === 0 || (kind === 'day' && +from <= now && +to > now);

/**
 * A sum is a run of four or more signs that starts with a digit: "8,000" counts, "12" and "850" do
 * not. So a day or a small count of installments does not make two texts look alike.
 */
const figuresIn = (text: string) => text.match(/\p{N}[\p{N}٬,]{3,}/gu) ?? [];
/** "چقد بود و تا کی", "چی شد، چقدش مونده": of two facts that tell the same sum, the one that says more says it all. */
const withoutRepeated = (texts: readonly string[]) =>
  texts.filter((text, at) => {
    const figures = figuresIn(text);
    const before = texts.slice(0, at).flatMap(figuresIn);
    const isIn = (others: readonly string[]) => figures.every((figure) => others.includes(figure));
    const isToldLater = texts.slice(at + 1).some((later) => {
      const others = figuresIn(later);
      // "More figures" has to be strict: of two texts with the same figures, each would otherwise
      // drop the other and nothing would be told. As it is, the earlier one stays.
      return others.length > figures.length && isIn(others);
    });
    // With "8,000 is left" before "12,000 in all; 8,000 is left", the first goes, as the second
    // holds its figure and one more. A text without figures stays.
    return figures.length === 0 || !(isIn(before) || isToldLater);
  });

interface Told {
  readonly texts: readonly string[];
  /**
   * Pieces of the question that the texts answer: words, amounts and times alike, matched as
   * objects and not by their text.
   */
  readonly said: readonly object[];
}

const asksForMoney =
  'enough/missing/lacks/gap/balance/can/wholly/outlook/own ?can ?may ?sum ?own ?gaveBack ?paid ?bought ?wholly ?if ?ends ?account ?owing ?must !when !left !last !which';

const toCover = 'enough/missing/lacks/can/wholly/outlook';

/** "موجودی ملی برای چک مدرسه کافیه؟", "با پس‌انداز می‌شود وام را یکجا تسویه کرد؟" */
function covered(question: Question, found: Found, sayings: readonly Saying[]): Told | undefined {
  const [thing, ...more] = found.things;
  const held = heldOn(question, sayings);
  // "اگه یکجا بدیم چقدر میشه" asks for the sum.
  const isOfSum = saidWith(sayings, 'sum').length > 0 && saidWith(sayings, 'can', 'enough').length === 0;
  // Paying all at once needs a word for it, and then either money that was named or a question of
  // whether it can be done.
  const isWhole =
    saidWith(sayings, 'wholly', 'ends').length > 0 &&
    (held !== undefined || (!isOfSum && saidWith(sayings, 'can', 'may').length > 0));
  // "طلاها رو بفروشیم چند میشه" pays for nothing.
  const isItself = held?.said.some((one) => found.said.includes(one)) === true;
  if (!thing?.price || more.length > 0 || isItself || !(held || isWhole)) return;
  // "بعد از چک مدرسه چقدر تو حساب میمونه"
  const asked = askedBy('after left ?sum ?may ?own ?account', sayings) ?? askedBy(asksForMoney, sayings) ?? [];
  // "برای سفر چقدر پس‌انداز شده" asks for no account.
  if (!isWhole && !held?.isNamed && !askedBy(toCover, sayings)) return;
  // For a loan with five installments of 8 million left, the whole is 40 million and the next is 8
  // million.
  const rials = isWhole ? thing.price.whole : thing.price.next;
  // With no money named, the code gets here just for a whole payment, which `isAffordable` judges
  // without an account.
  return {
    texts: [held ? isEnough(question.basis, held, rials, thing.title) : isAffordable(question.basis, rials)],
    said: [...[...asked, ...saidWith(sayings, 'account')].flatMap(({ said }) => said), ...(held?.said ?? [])],
  };
}

function told({ basis: { t, money } }: Question, { things }: Found, sayings: readonly Saying[]): Told {
  const all = things.map((thing) => factsOf(thing, sayings));
  const sums = all.flatMap((one) => one.sums);
  const total = money.ofRials(sums.reduce((sum, rials) => sum + rials, 0));
  // A total or a comparison needs a sum from each thing; if one of two gives none, the texts are
  // told without a head.
  const isTogether = things.length > 1 && sums.length === things.length;
  // With sums of 30 and 80 the largest is at index 1, so the second thing is named; in a tie it is
  // the first. With no sums the index is -1 and the title undefined, but then no head is told.
  const top = things[sums.indexOf(Math.max(...sums))]?.title;
  const isCompared = saidWith(sayings, 'or', 'more', 'most', 'which').length > 0;
  const head = isCompared
    ? t(`«${top}» بیشتر.`, `“${top}” more.`, `«${top}» أكثر.`)
    : t(`روی هم ${total}.`, `${total} altogether.`, `${total} إجمالًا.`);
  return {
    texts: [...(isTogether ? [head] : []), ...all.flatMap(({ texts }) => texts)],
    said: all.flatMap(({ used }) => [...used].flatMap(({ said }) => said)),
  };
}

/**
 * Share of the recorded figure by which a spoken one may differ. Against 8,000,000, 7,950,000
 * passes (50,000 off, 80,000 allowed) and 7,900,000 does not.
 */
const near = 0.01;

/** "چک رضا ۸ میلیون بود؟": what was said is held against the figure in the books. */
function confirmed(
  { basis: { t }, reading }: Question,
  { things }: Found,
  sayings: readonly Saying[],
): Told | undefined {
  const [amount, ...others] = reading.amounts;
  const [thing, ...more] = things;
  const figures = thing?.facts.filter(([, , rials]) => rials !== undefined) ?? [];
  if (!amount || !thing || others.length + more.length > 0 || !confirming.test(reading.text)) return;
  // An amount that can be read in several ways brings all its readings, and one that fits is
  // enough for a yes.
  const meant = amount.unclear.length > 0 ? amount.unclear : [amount.rials ?? 0];
  const isMeant = ([, , rials = 0]: Fact) => meant.some((one) => Math.abs(one - rials) <= rials * near);
  const said = (askedBy('?own ?left ?sum ?paid ?list ?came ?issued ?got ?owing', sayings) ?? []).flatMap(
    (one) => one.said,
  );
  // A figure that agrees comes first, whatever was asked. Failing that, the one the words ask for
  // is told with a no, and last of all the final figure in the list.
  const fact = figures.find(isMeant) ?? figures.find(([asked]) => askedBy(asked, sayings)) ?? figures.at(-1);
  const text = fact?.[1]();
  if (!fact || !text) return;
  const head = isMeant(fact) ? t('بله.', 'Yes.', 'نعم.') : t('نه.', 'No.', 'لا.');
  return { texts: [head, text], said: [amount, ...said] };
}
/**
 * Without one of these signs an amount is not taken as something to confirm. There is no `g` flag,
 * so `test` keeps no position between calls.
 */
const confirming = /[؟?]|دیگه|درسته/;

function aboutThing(question: Question): Answer | undefined {
  const { reading } = question;
  if (isOfHome(reading.text)) return;
  const sayings = sayingsOf(reading);
  // With any other `of`, or none, the lookup gives undefined and all finders are tried.
  const only = { goal: findGoal, budget: findBudget, source: findAble }[String(question.args.of)];
  for (const find of only ? [only] : finders) {
    const found = find(question, sayings);
    if (!found) continue;
    // "چند قسط دیگه" asks for their number.
    const isNaming = (saying: Saying) =>
      !saying.marks.has('stepsLeft') &&
      (saying.said.some((one) => found.said.includes(one)) || isOfName(question, saying, found.things));
    // Words that belong to the name must not ask for a fact as well, or a title holding such a
    // word would bring an answer nobody wanted.
    const [naming, others] = [sayings.filter(isNaming), sayings.filter((saying) => !isNaming(saying))];
    // "تا کی باید بدیم اینو" after it.
    const pointing = question.args.isSame ? saidWith(sayings, 'that') : [];
    const named = [
      ...found.said,
      ...[...naming, ...pointing].flatMap(({ said }) => said),
      ...reading.times.filter(isPresent(question)),
    ];
    // All three are worked out before the first is checked, so none of them may take anything from
    // the question.
    for (const { texts, said } of [
      covered(question, found, others),
      told(question, found, others),
      confirmed(question, found, others),
    ].filter((one) => one !== undefined)) {
      const used = [...named, ...said];
      if (texts.length === 0) continue;
      // A word that nobody answered rejects this reading, however good its text. `take` comes
      // after this check, so a rejected reading takes nothing here.
      if (question.leftBut(used).length > 0) continue;
      for (const one of used) question.take(one);
      return {
        text: withoutRepeated(texts).join(' '),
        links: found.things.map(linkTo),
        sources: [found.source],
      };
    }
  }
}

export const thingTools = {
  tell_of_thing: tool(['آنچه ثبت کرده‌ای', 'your records', 'سجلاتك'], [], aboutThing),
};
