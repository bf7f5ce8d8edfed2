// Of a budget: its cap, what is spent of it and what is left.

import type { Budget } from '#core/model/budgets/budget.ts';
import { budgetTotals } from '#core/model/budgets/month-figures.ts';
import { dayMs, dayNumber } from '#core/model/day-number.ts';
import { formatPercent } from '#core/model/format.ts';
import type { Basis } from '#server/features/plan/basis.ts';
import { budgetsNow } from '../../once.ts';
import type { Question } from '../../question.ts';
import { listed } from '../../tool.ts';
import { thisMonth } from '../../words/times.ts';
import { filedCategory, notApart } from '../budgeted.ts';
import { categoryName } from '../movements/naming.ts';
import type { Saying } from './asked.ts';
import { type Fact, type Found, namedHere, saidWith } from './thing.ts';

/** "برای چه دسته‌هایی بودجه داریم", "بودجه‌ی ماه روی هم چقدر است": all of them. */
function allOf(basis: Basis, all: readonly Budget[], word: readonly Saying[]): Found | undefined {
  const { t, money, categories } = basis;
  // With no budgets there is nothing to add up, so the question is left unanswered here.
  if (all.length === 0) return;
  // The second argument looks up the parent of a category and gives undefined for an id that is
  // not known.
  const totals = budgetTotals(all, (id) => categories.get(id)?.parentId);
  const [cap, spent] = [totals.amount, totals.spentAmount].map((sum) => money.own(sum, totals.currencyId));
  // Each line is in the currency of its own budget, while the head above the list uses the one
  // currency of the totals.
  const lines = all.map(({ categoryId, amount, spentAmount, currencyId }) => {
    const [own, used] = [amount, spentAmount].map((sum) => money.own(sum, currencyId));
    const name = categoryName(basis, categoryId);
    return t(`${name}: ${own}، ${used} خرج شده`, `${name}: ${own}, ${used} spent`, `${name}: ${own}، صُرف ${used}`);
  });
  const head = t(
    `بودجه‌هایت روی هم ${cap} است؛ ${spent} از آن خرج شده.`,
    `Your budgets come to ${cap}; ${spent} of that is spent.`,
    `ميزانياتك ${cap} إجمالًا؛ صُرف منها ${spent}.`,
  );
  // One word for the whole or for a list is required. Asking what is left, exceeded, spent or paid
  // is refused here, as this answer gives caps and spending only.
  const facts: readonly Fact[] = [
    [
      'total/byCategory/all/list/aMonth/where ?byCategory ?all ?list ?where ?aMonth ?sum ?own ?total ?set ?saved ?which ?does !left !exceeded !can !may !spending !paid',
      () => [head, listed(lines)].join('\n\n'),
    ],
  ];
  return {
    things: [{ title: t('بودجه', 'Budget', 'الميزانية'), route: '/app/budgets', facts }],
    source: 'list_budgets',
    said: word.flatMap(({ said }) => said),
  };
}

/**
 * The space and the zero-width joiner are optional, so the verb is found however it is split. The
 * lookahead after "بس" keeps longer words that merely begin so, such as "بسته", from matching.
 */
const lasting = /می\s?\u200c?رس|برس|کفاف|بس(?:ه|مون|مان)?(?!\p{L})|دووم|دوام|کافی|\blast|\benough|ي?كفي|تكفي/u;
/** "تا آخر ماه چقدر؟" */
const until = /(?<!\p{L})تا(?!\p{L})|until|حتى/u;
/**
 * Questions that ask for a quantity. They decide further down whether an exceeded budget is
 * answered with "No" first.
 */
const howMuch = /چق|چند|how much|كم/iu;

/**
 * Settles on exactly one budget, prepares its figures once and offers them as facts. It returns
 * undefined when no budget or more than one is left to choose from.
 */
export function findBudget(question: Question, sayings: readonly Saying[]): Found | undefined {
  const { basis } = question;
  const { t, money, now, categories } = basis;
  const word = saidWith(sayings, 'budget');
  if (word.length === 0) return;
  const here = namedHere(question, 'category');
  const isPriced = question.reading.amounts.length > 0;
  // Tried only when no category is named and no amount is given. The category found this way
  // stands in for a named one, and all pieces of the question then count as used.
  const filed = here.ids.size === 0 && !isPriced ? filedCategory(question) : undefined;
  const { ids, pieces } = filed ? { ids: new Set([filed.id]), pieces: question.pieces } : here;
  const all = budgetsNow(basis);
  // Without a category the question is about all budgets, but only if it has no pieces; otherwise
  // something was named that is not understood here.
  if (ids.size === 0) return question.reading.pieces.length === 0 ? allOf(basis, all, word) : undefined;
  // What has no budget of its own is held by that of its parent.
  const parents = new Set([...ids].map((id) => categories.get(id)?.parentId));
  // If category 7 has a budget, that one is used. If it has none and its parent is 3, the next
  // line looks for the budget of 3.
  const own = all.filter(({ categoryId }) => categoryId !== null && ids.has(categoryId));
  const [budget, ...others] = own.length > 0 ? own : all.filter(({ categoryId }) => parents.has(categoryId));
  // Two candidates cannot share one answer, so the question is declined instead of picking one.
  if (!budget || others.length > 0) return;
  const { amount, spentAmount, currencyId } = budget;
  const title = t(
    `بودجه‌ی «${categoryName(basis, budget.categoryId)}»`,
    `the “${categoryName(basis, budget.categoryId)}” budget`,
    `ميزانية «${categoryName(basis, budget.categoryId)}»`,
  );
  // The rest is an absolute value: 1000 with 1300 spent gives 300. Each text that uses it has to
  // compare amount with spentAmount to know whether that is left or over.
  const [cap, spent, rest] = [amount, spentAmount, Math.abs(amount - spentAmount)].map((sum) =>
    money.own(sum, currencyId),
  );
  // "تا آخر ماه"
  const [time, ...times] = question.reading.times;
  // Holds for one single period that has not ended and begins by this time tomorrow at the latest.
  // The extra day lets in a period that is counted from tomorrow.
  const isThisMonth = time && times.length === 0 && +time.period.from <= now + dayMs && +time.period.to > now;
  // A budget of zero shows as 0 percent, which avoids dividing by it; 300 of 1200 gives 25.
  const share = formatPercent(amount > 0 ? (spentAmount / amount) * 100 : 0, basis.language);
  // "تا آخر ماه میرسه؟": as it went until now.
  const { from, to } = thisMonth(now, basis.language);
  // Today counts as a day gone, so on the first of the month gone is 1 and the division below
  // never meets zero. The end of the month is exclusive, so whole is its number of days.
  const [gone, whole] = [dayNumber(now) - dayNumber(from) + 1, dayNumber(to) - dayNumber(from)];
  // Spending is stretched evenly over the month. With 300 spent in 10 of 30 days it comes to 900,
  // which a cap of 1000 covers; 400 would come to 1200 and not last.
  const lasts = (spentAmount / gone) * whole <= amount;
  const untilEnd = () =>
    lasts
      ? t(
          `بله، با همین روند تا آخر ماه می‌رسد: ${rest} از ${title} مانده است.`,
          `Yes, at this pace it lasts until the end of the month: ${rest} of ${title} is left.`,
          `نعم، بهذا المعدل تكفي حتى نهاية الشهر: بقي ${rest} من ${title}.`,
        )
      : t(
          `نه، با این روند نمی‌رسد: در ${gone} روز ${spent} خرج شده و ${rest} برای ${whole - gone} روز مانده است.`,
          `No, not at this pace: ${spent} went in ${gone} days, and ${rest} is left for ${whole - gone}.`,
          `لا، ليس بهذا المعدل: صُرف ${spent} في ${gone} يومًا، وبقي ${rest} لـ${whole - gone} يومًا.`,
        );
  // "Is it enough?" gets a "No" before the excess, while "how much?" is a question that cannot be
  // answered with no.
  const no = howMuch.test(question.text) ? '' : t('نه، ', 'No, ', 'لا، ');
  // An exceeded budget is kept out because untilEnd speaks of what is left; the general fact for
  // "enough" then tells the excess.
  const isUntilEnd = isThisMonth && amount >= spentAmount && lasting.test(question.text);
  // The fact for "enough" accepts more words when the period fits: "left" and "arrives", and "sum"
  // too if the text says until. Its third value is the rest in rials, held at zero or above: 1000
  // with 1300 spent gives 0, as does a missing rate. The last fact allows "left" and "exceeded" in
  // a follow-up and otherwise forbids them.
  const facts: readonly Fact[] = [
    ...(isUntilEnd
      ? [['enough/arrives ?enough ?arrives ?can ?may ?left ?sum ?own ?ends ?list !spending !paid', untilEnd] as const]
      : []),
    [
      'share ?sum ?spending ?paid ?left',
      () =>
        t(
          `${share} ${title} خرج شده است: ${spent} از ${cap}.`,
          `${share} of ${title} is spent: ${spent} of ${cap}.`,
          `صُرف ${share} من ${title}: ${spent} من ${cap}.`,
        ),
    ],
    [
      `enough${isThisMonth ? `/left/arrives${until.test(question.text) ? '/sum' : ''}` : ''} ?can ?may ?left ?sum ?own ?arrives ?ends !spending !paid`,
      () =>
        amount >= spentAmount
          ? t(`${rest} از ${title} مانده است.`, `${rest} of ${title} is left.`, `بقي ${rest} من ${title}.`)
          : t(
              `${no}${rest} از ${title} رد شده است.`,
              `${no}${title} is exceeded by ${rest}.`,
              `${no}تجاوزت ${title} بمقدار ${rest}.`,
            ),
      Math.max(basis.rates.inRials(amount - spentAmount, currencyId) ?? 0, 0),
    ],
    [
      'spending/paid ?sum !left !exceeded',
      () =>
        t(
          `${spent} از ${title} (${cap}) خرج شده است.`,
          `${spent} of ${title} (${cap}) is spent.`,
          `صُرف ${spent} من ${title} (${cap}).`,
        ),
    ],
    [
      `sum/list/target${question.args.isSame ? '/left/exceeded ?left ?exceeded' : ' !left !exceeded'} !can !may !own !more !less !how`,
      () =>
        amount >= spentAmount
          ? t(
              `${title} ${cap} است؛ ${rest} از آن مانده.`,
              `${cap} is ${title}; ${rest} is left.`,
              `${title} هي ${cap}؛ بقي منها ${rest}.`,
            )
          : t(
              `${title} ${cap} است و ${rest} رد شده.`,
              `${cap} is ${title}, exceeded by ${rest}.`,
              `${title} هي ${cap} وتجاوزتها بمقدار ${rest}.`,
            ),
    ],
  ];
  // For a category found through filedCategory each text is prefixed with what notApart says, and
  // the value in rials is carried along unchanged. The time is claimed only if isThisMonth holds,
  // so a period that these figures do not answer stays unclaimed.
  return {
    things: [
      {
        title,
        route: '/app/budgets',
        facts: filed
          ? facts.map(([asked, tell, rials]) => [asked, () => notApart(basis, filed) + tell(), rials] as const)
          : facts,
      },
    ],
    source: 'list_budgets',
    said: [...word.flatMap(({ said }) => said), ...pieces, ...(isThisMonth ? [time] : [])],
  };
}
