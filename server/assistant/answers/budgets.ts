// Budgets: what is left of them, which are exceeded, and which would suit.

import { runoutOf, safeDailySpend } from '#core/model/budgets/month-figures.ts';
import { placeInMonth } from '#core/model/budgets/month-place.ts';
import { restOfBudgets } from '#core/model/budgets/rest.ts';
import { suggestBudgets } from '#core/model/budgets/suggestions.ts';
import { equal } from '#core/model/equal.ts';
import { type YearMonth, yearMonthOf } from '#core/model/jalali.ts';
import { isHomeCurrency, tomanCurrencyId } from '#core/model/money.ts';
import { factsFor } from '#server/features/advice/advice.ts';
import { budgetsInMonth } from '#server/features/budgets/budgets.ts';
import type { Basis } from '#server/features/plan/basis.ts';
import { usualOf } from '../books/usual.ts';
import { type Answer, type Asked, formRows, type Row, type SlotName, type Tell } from '../form.ts';
import { linksTo } from '../pages.ts';
import { listed, nothing, yesOrNo } from '../say.ts';
import { tellingWords } from '../telling.ts';

/**
 * Taken from what budgetsInMonth returns, so a changed field there shows up here as a type error
 * and not as a second definition to keep in step.
 */
type Budget = ReturnType<typeof budgetsInMonth>[number];

/**
 * A budget over all spending has null as its category, finds no entry in the map and gets the
 * general words. Just the category id is asked for, so that the ideas in advise can be named by
 * the same function.
 */
const nameOf = ({ categories, t }: Basis, { categoryId }: Pick<Budget, 'categoryId'>): string =>
  categories.get(categoryId ?? '')?.name ?? t('همه‌ی خرج‌ها', 'All spending', 'كل الإنفاق');

/**
 * An amount whose currency has no rate counts as 0, so sums stay numbers and leave that amount
 * out.
 */
const rialsOf = ({ rates }: Basis, amount: number, currencyId: string): number =>
  rates.inRials(amount, currencyId) ?? 0;

/** The one under which a thing counts: pizza has that of restaurants, and where there is none, that of the category above. */
function budgetsFor({ basis, slots }: Asked, all: readonly Budget[], said: string): readonly Budget[] {
  // The word may name several categories, and then budgets of each of them count.
  const named = slots.named(said, 'category');
  // When no category bears the word, the one under which such a thing is usually booked stands in.
  // That id may be undefined.
  const ids = named.length > 0 ? named.map(({ id }) => id) : [usualOf({ basis, slots }, 'hazine', said).categoryId];
  // The null of a budget over all spending is turned into undefined here, so it matches when
  // usualOf knows no category for the word either.
  const own = all.filter(({ categoryId }) => ids.includes(categoryId ?? undefined));
  // One step up and no further: a budget two levels above the category is not found.
  const above = ids.map((id) => basis.categories.get(id ?? '')?.parentId);
  // Budgets over all spending are kept out of this fallback, since a category at the top has no
  // parent and must not be matched with them by a missing id.
  return own.length > 0 ? own : all.filter(({ categoryId }) => categoryId !== null && above.includes(categoryId));
}

/** Those that lie in no other one: what the supermarket costs counts under the budget for food, too. */
function outermost({ categories }: Basis, all: readonly Budget[]): readonly Budget[] {
  // A budget over all spending contains the others, so where one exists it alone goes into the
  // sum.
  const ofAll = all.filter(({ categoryId }) => categoryId === null);
  const isWithin = ({ categoryId }: Budget) => {
    // Looks at the direct parent alone. With 100 for food and 30 for the supermarket beneath it,
    // the supermarket is dropped and the sum is 100, not 130.
    const above = categories.get(categoryId ?? '')?.parentId;
    return above !== undefined && all.some((other) => other.categoryId === above);
  };
  return ofAll.length > 0 ? ofAll : all.filter((one) => !isWithin(one));
}

/**
 * In the budget's own currency, and negative once it is exceeded. A budget of 500 with 500 spent
 * has 0 left and does not count as over.
 */
const leftOf = ({ amount, spentAmount }: Budget): number => amount - spentAmount;
const isOver = (one: Budget): boolean => leftOf(one) < 0;

function lineOf(basis: Basis, budget: Budget): string {
  const { t, money } = basis;
  const { amount, currencyId } = budget;
  const left = leftOf(budget);
  // The sign is dropped because the wording carries it: 620 spent of 500 leaves -120 and reads
  // "120 over 500".
  const [rest, cap] = [money.own(Math.abs(left), currencyId), money.own(amount, currencyId)];
  return `${nameOf(basis, budget)}: ${left >= 0 ? t(`${rest} از ${cap} مانده`, `${rest} of ${cap} is left`, `بقي ${rest} من ${cap}`) : t(`${rest} بیشتر از ${cap} خرج شده`, `${rest} over ${cap}`, `تجاوز ${cap} بـ${rest}`)}`;
}

export const lasting =
  /(?<!\p{L})(?:می\u200c?رسه|می\u200c?رسد|بس\p{L}*|کافی\p{L}*|کفاف\p{L}*|به\s?اندازه\p{L}*|last|enough|[يت]?كفي\p{L}*|كاف\p{L}*)(?!\p{L})/iu;

const budget: Tell = (asked) => {
  const { basis, slots } = asked;
  const { t, now, db, owner } = basis;
  const period = slots.period();
  // Budgets are read for a single month: a period that spans several is answered for the month in
  // which it begins.
  const month = yearMonthOf(period?.from ?? now);
  // The period is put in front when it lies in another month, so that old figures are not taken
  // for those of today.
  const then = period && !equal(month, yearMonthOf(now)) ? `${period.name}: ` : '';
  // Inactive budgets are dropped before anything else, so a household that has no others is told
  // it has no budget.
  const all = budgetsInMonth(db, owner, month).filter(({ isActive }) => isActive);
  const links = linksTo(basis, 'budget');
  if (all.length === 0)
    return nothing(t('هنوز بودجه‌ای نداری.', 'You have no budget yet.', 'لا ميزانية لديك بعد.'), links);
  // Who spent it of one that all have, no budget tells.
  // "And Layan's?", where the ear marked nothing
  const isOfOne = (word: string) => slots.isWritten(word) && budgetsFor(asked, all, word).length === 1;
  // A mark counts when its words stand in this very sentence; otherwise the words of the sentence
  // are tried first.
  const isHeard = slots.naming('what', 'who').some((mark) => asked.text.includes(mark.said));
  // The word must lead to exactly one budget. One that fits none or several is passed over, and
  // the marks decide.
  const unheard = isHeard ? undefined : tellingWords(asked.text).find(isOfOne);
  const said = unheard ? [unheard] : slots.has('what') ? slots.all('what', 'what2') : slots.all('who');
  // Cafés and restaurants may have one together.
  const named = [...new Set(said.flatMap((one) => budgetsFor(asked, all, one)))];
  if (said.length > 0 && named.length === 0) {
    // With no budget to tell, what was spent is told instead, unless that answer is itself a
    // question back to the user.
    const spent = asked.answerAs('spent.sum');
    const name = said.join(' ');
    const none = t(`برای «${name}» بودجه‌ای نداری.`, `There is no budget for “${name}”.`, `لا ميزانية لـ«${name}».`);
    return { text: `${none} ${spent.ask ? '' : spent.text}`.trim(), facts: { rows: [] }, links };
  }
  const over = all.filter(isOver);
  // A budget that was named is told even when it is not exceeded. Without a name, a question about
  // exceeded ones is narrowed to those, and falls back to the whole list when there are none.
  const found = named.length > 0 ? named : /\.over$/.test(asked.form) && over.length > 0 ? over : all;
  const [only, ...others] = found;
  const { text, ...facts } =
    only && others.length === 0 ? ofOne(asked, only, month, named.length > 0) : ofMany(asked, found);
  const rows = found.map((one): Row => {
    const rials = rialsOf(basis, leftOf(one), one.currencyId);
    return { kind: 'budget', id: one.id, name: nameOf(basis, one), rials };
  });
  // The facts of the helper are spread last, so the "yes" of ofOne, which says whether a price
  // fits, replaces the one that says whether something is exceeded.
  return { text: then + text, facts: { yes: found.some(isOver), count: found.length, rows, ...facts }, links };
};

function ofMany({ basis, form }: Asked, found: readonly Budget[]) {
  const { t, money } = basis;
  // Summed in rials, since budgets may be in different currencies, and over the outermost ones,
  // while the lines below the head still show every budget found.
  const sumOf = (amountOf: (one: Budget) => number) =>
    outermost(basis, found).reduce((sum, one) => sum + rialsOf(basis, amountOf(one), one.currencyId), 0);
  const [cap, spent] = [sumOf(({ amount }) => amount), sumOf(({ spentAmount }) => spentAmount)];
  const [gone, whole, rest] = [spent, cap, cap - spent].map((rials) => money.ofRials(rials));
  const over = found.filter(isOver).length;
  const head = !form.endsWith('.over')
    ? t(
        `${gone} از ${whole} خرج شده و ${rest} مانده.`,
        `${gone} of ${whole} is spent, ${rest} is left.`,
        `أُنفق ${gone} من ${whole} وبقي ${rest}.`,
      )
    : over > 0
      ? t(`${over} بودجه رد شده:`, `${over} budgets are exceeded:`, `${over} ميزانيات تجاوزت الحد:`)
      : t('هیچ بودجه‌ای رد نشده.', 'No budget is exceeded.', 'لم تُتجاوز أي ميزانية.');
  // The figure handed on follows the question: the sum of the limits when the size was asked,
  // otherwise what remains, which is negative when overspent.
  return {
    text: `${head}\n\n${listed(found.map((one) => lineOf(basis, one)))}`,
    rials: form === 'budget.size' ? cap : cap - spent,
  };
}

function ofOne({ basis, form, slots, text }: Asked, only: Budget, month: YearMonth, isNamed: boolean) {
  const { t, money, now } = basis;
  const place = placeInMonth(month, now);
  const [limit, gone] = [only.amount, only.spentAmount].map((amount) => money.own(amount, only.currencyId));
  // In rials, to be compared with the price that was asked about.
  const left = rialsOf(basis, leftOf(only), only.currencyId);
  const price = slots.limit('amount');
  // With 300 left, a price of 200 fits and leaves 100, while 450 does not and is 150 over. The
  // verdict says which of the two it is.
  const after = money.ofRials(Math.abs(left - (price ?? 0)));
  // "Did we stay within budget?" is no question for a bare yes.
  const isWhether = form === 'budget.over' && isNamed && !/(?<!\p{L})چی شد|how did/iu.test(text);
  const ahead = runoutOf(only, place, restOfBudgets(factsFor(basis, now), [only], only.currencyId)).kind;
  // While nothing is spent there is no pace.
  const course = only.spentAmount > 0 ? ahead : '';
  // A price is answered first. Otherwise a yes-or-no question gets "Not yet" when the budget is
  // heading for its end, and else whether it is exceeded. With neither, the value is falsy and
  // drops out of the parts.
  const verdict = price
    ? left >= price
      ? t(`جا می‌شود و ${after} می‌ماند.`, `It fits, and ${after} is left.`, `يكفي ويبقى ${after}.`)
      : t(`جا نمی‌شود؛ ${after} بیشتر از سقف است.`, `No: ${after} over the limit.`, `لا يكفي؛ يتجاوز الحد بـ${after}.`)
    : isWhether && (course === 'runsOut' ? t('هنوز نه.', 'Not yet.', 'ليس بعد.') : `${yesOrNo(basis, isOver(only))}.`);
  const courses: Readonly<Record<string, string>> = {
    lasts: t('با این روند تا آخر ماه می‌رسد.', 'It should last until month end.', 'يكفي حتى نهاية الشهر.'),
    runsOut: t('با این روند تا آخر ماه نمی‌رسد.', 'It will not last until month end.', 'لا يكفي حتى نهاية الشهر.'),
  };
  const isSize = form === 'budget.size';
  const size = t(
    `سقف «${nameOf(basis, only)}» ${limit} است.`,
    `The budget for “${nameOf(basis, only)}” is ${limit}.`,
    `سقف «${nameOf(basis, only)}» هو ${limit}.`,
  );
  // Zero stands both for an exceeded budget and for a month that yields no daily figure, and in
  // either case the sentence about the daily sum is left out.
  const aDay = isOver(only) ? 0 : (safeDailySpend(only, place) ?? 0);
  const each = money.own(aDay, only.currencyId);
  const parts = [
    verdict,
    (isWhether || lasting.test(text)) && courses[course],
    isSize && size,
    `${lineOf(basis, only)}.`,
    t(`${gone} خرج شده.`, `${gone} is spent.`, `أُنفق ${gone}.`),
    aDay > 0 &&
      t(`تا آخر ماه روزی ${each}.`, `That is ${each} a day until month end.`, `أي ${each} يوميًا حتى نهاية الشهر.`),
  ];
  // Without a price nothing is spread, so the caller's own "yes" stays in force.
  return {
    text: parts.filter(Boolean).join(' '),
    rials: isSize ? rialsOf(basis, only.amount, only.currencyId) : left,
    ...(price && { yes: left >= price }),
  };
}

/** What would suit the household, from its habits. */
const advise: Tell = (asked): Answer => {
  const { basis, slots } = asked;
  const { t, money, now, db, owner, currency } = basis;
  const display = currency.displayCurrencyId;
  // Limits are proposed in a home currency: a household that displays a foreign one gets them in
  // toman.
  const currencyId = display && isHomeCurrency(display) ? display : tomanCurrencyId;
  const ideas = suggestBudgets(factsFor(basis, now), budgetsInMonth(db, owner, yearMonthOf(now)), currencyId);
  const ids = new Set(slots.all('what').flatMap((said) => slots.named(said, 'category').map(({ id }) => id)));
  const own = ideas.filter(({ categoryId }) => ids.has(categoryId));
  // What has a budget already, or is bought too seldom for one.
  const [thing] = slots.all('what');
  // Something was named but no idea exists for it. If it has a budget, the size of that is told
  // along with the usual spending, otherwise the usual spending alone.
  if (thing && own.length === 0) {
    const has = budgetsFor(asked, budgetsInMonth(db, owner, yearMonthOf(now)), thing).length > 0;
    const usual = asked.answerAs('spent.rate');
    return has ? { ...usual, text: `${asked.answerAs('budget.size').text} ${usual.text}` } : usual;
  }
  // Past the check above, an empty own means that nothing was named, so the whole list of ideas is
  // offered.
  const found = own.length > 0 ? own : ideas;
  if (found.length === 0)
    return nothing(t('پیشنهاد تازه‌ای ندارم.', 'I have none to propose.', 'لا أقترح جديدًا.'), linksTo(basis, 'budget'));
  const rows = found.map((idea) => {
    const rials = rialsOf(basis, idea.amount, idea.currencyId);
    return { kind: 'category', id: idea.categoryId, name: nameOf(basis, idea), rials } as const;
  });
  const lines = found.map((idea) => {
    const [cap, average] = [idea.amount, idea.average].map((amount) => money.own(amount, idea.currencyId));
    return t(
      `${nameOf(basis, idea)}: ${cap} (معمولاً ماهی ${average})`,
      `${nameOf(basis, idea)}: ${cap} (usually ${average} a month)`,
      `${nameOf(basis, idea)}: ${cap} (عادةً ${average} شهريًا)`,
    );
  });
  // The first row exists because an empty list has returned earlier, and its limit becomes the
  // figure of the answer.
  return {
    text: `${t('این سقف‌ها به خرجت می‌خورند:', 'These limits would fit your spending:', 'هذه الحدود تناسب إنفاقك:')}\n\n${listed(lines)}`,
    facts: { rials: rows[0]!.rials, rows },
    links: linksTo(basis, 'budget'),
  };
};

const uses: readonly SlotName[] = ['what', 'when'];

/**
 * Five forms share one teller, which tells them apart by their names: the ending ".over" and the
 * exact "budget.size" and "budget.over" are compared as strings, so renaming a form means changing
 * those tests too.
 */
export const budgetForms = {
  ...formRows('budget.left budget.over budget.size budgets.all budgets.over', {
    ...{ tell: budget, key: 'budgets', uses, source: 'list_budgets' },
    label: ['بودجه‌ها', 'Budgets', 'الميزانيات'],
  }),
  ...formRows('budget.advice', {
    ...{ tell: advise, key: 'budget_ideas', uses: ['what'], source: 'analyze_budget_health' },
    label: ['بودجه‌ی مناسب', 'A budget that would fit', 'ميزانية مناسبة'],
  }),
};
