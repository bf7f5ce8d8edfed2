// Budgets: how much of them is left, which end first, and what new ones would make sense.
import type { SentPoint, SentVisual } from '#core/model/assistant-cards.ts';
import { type Budget, budgetToneOf, mostUsedFirst } from '#core/model/budgets/budget.ts';
import { paceOf, runoutOf, safeDailySpend } from '#core/model/budgets/month-figures.ts';
import { placeInMonth } from '#core/model/budgets/month-place.ts';
import { restOfBudgets } from '#core/model/budgets/rest.ts';
import { roundUp, suggestBudgets } from '#core/model/budgets/suggestions.ts';
import { yearMonthOf } from '#core/model/jalali.ts';
import { joinedList } from '#core/model/language.ts';
import { isHomeCurrency, tomanCurrencyId } from '#core/model/money.ts';
import { factsFor } from '#server/features/advice/advice.ts';
import { budgetsInMonth } from '#server/features/budgets/budgets.ts';
import type { Basis } from '#server/features/plan/basis.ts';
import { signsIn } from '../gist/signs.ts';
import type { Named } from '../household.ts';
import type { Question } from '../question.ts';
import { type Answer, listed, tool } from '../tool.ts';
import { thisMonth } from '../words/times.ts';
import { filedCategory, notApart } from './budgeted.ts';
import { costOf } from './cost.ts';
import { itemized } from './movements/lists.ts';
import { lastMonths } from './movements/monthly.ts';
import { categoryName, namesOn } from './movements/naming.ts';
import { ofCategory } from './movements/pick.ts';
import { isOfPurchases } from './movements/purchases.ts';
import { entriesOf, type Query, sumOf } from './movements/query.ts';

export const toBudgets = ({ t }: Basis) => [{ title: t('بودجه‌ها', 'Budgets', 'الميزانيات'), route: '/app/budgets' }];

/** "بودجه‌ی رستوران تموم شده؟" and then "مگه چی خریدیم". */
function boughtFrom(question: Question, named: Pick<Named, 'id' | 'name'>): Answer | undefined {
  const { basis } = question;
  const everything = { without: [], least: 0, most: Number.POSITIVE_INFINITY };
  const query: Query = { basis, flow: 'hazine', picks: [ofCategory(basis, named)], ...everything };
  const period = thisMonth(basis.now, basis.language);
  const entries = isOfPurchases(question) ? entriesOf(query, period) : [];
  if (entries.length === 0) return;
  question.has('list', 'bought', 'paid', 'sum');
  return itemized({ question, basis, query, period, entries, on: namesOn(query), isSpent: true });
}

/** "رعایت کردیم؟" asks the other way round. */
const isOfKeeping = ({ reading }: Question): boolean => /رعایت/u.test(reading.text);

/** "بودجه‌ی رستوران رد شد؟": yes or no comes first. */
function headOf(question: Question, isWithin: boolean): string {
  const { t } = question.basis;
  const isOfExcess = question.has('exceeded') || signsIn(question.reading).has('exceeds');
  if (!isOfExcess) return '';
  return isWithin === isOfKeeping(question) ? t('بله، ', 'Yes, ', 'نعم، ') : t('نه، ', 'No, ', 'لا، ');
}

/** "ماه پیش کدام بودجه‌ها رد شد؟" */
function exceededThen(question: Question, all: readonly Budget[], month: string): Answer | undefined {
  const { basis } = question;
  const { t, money } = basis;
  if (all.length === 0 || !(question.has('exceeded') || signsIn(question.reading).has('exceeds'))) return;
  const lines = all
    .filter(({ amount, spentAmount }) => spentAmount > amount)
    .map(({ categoryId, amount, spentAmount, currencyId }) => {
      const name = categoryName(basis, categoryId);
      const [over, spent, cap] = [spentAmount - amount, spentAmount, amount].map((sum) => money.own(sum, currencyId));
      return t(
        `«${name}» ${over} رد شد: ${spent} از ${cap}`,
        `“${name}” by ${over}: ${spent} of ${cap}`,
        `«${name}» بمقدار ${over}: ${spent} من ${cap}`,
      );
    });
  const none = t(
    `${month} هیچ بودجه‌ای رد نشد.`,
    `${month}: no budget was exceeded.`,
    `${month}: لم تُتجاوز أي ميزانية.`,
  );
  const head = t(`${month}:`, `Exceeded, ${month}:`, `ما تم تجاوزه، ${month}:`);
  const text = lines.length > 0 ? [head, listed(lines)].join(lines.length > 1 ? '\n\n' : ' ') : none;
  return { text, links: toBudgets(basis) };
}

/** "بودجه‌ی رستوران ماه پیش رد شد؟" */
function budgetThen(question: Question): Answer | undefined {
  const { basis, period } = question;
  const { t, money, now, db, owner } = basis;
  if (period?.kind !== 'month' || +period.to > now) return;
  const named = question.named('category');
  const all = budgetsInMonth(db, owner, yearMonthOf(period.from)).filter(({ isActive }) => isActive);
  if (!named) return exceededThen(question, all, period.name);
  const [budget] = [named.id, basis.categories.get(named.id)?.parentId].flatMap(
    (id) => all.find(({ categoryId }) => categoryId === id) ?? [],
  );
  if (!budget) return;
  const rest = budget.amount - budget.spentAmount;
  const [left, spent, cap] = [Math.abs(rest), budget.spentAmount, budget.amount].map((sum) =>
    money.own(sum, budget.currencyId),
  );
  const name = categoryName(basis, budget.categoryId);
  const text =
    rest >= 0
      ? t(
          `${period.name} از بودجه‌ی «${name}» (${cap}) ${spent} خرج شد و ${left} ماند.`,
          `${period.name}: ${spent} of your “${name}” budget (${cap}) was spent, ${left} was left.`,
          `${period.name}: صُرف ${spent} من ميزانية «${name}» (${cap}) وبقي ${left}.`,
        )
      : t(
          `${period.name} بودجه‌ی «${name}» (${cap}) ${left} رد شد.`,
          `${period.name}: your “${name}” budget (${cap}) was exceeded by ${left}.`,
          `${period.name}: تجاوزت ميزانية «${name}» (${cap}) بمقدار ${left}.`,
        );
  return {
    text: headOf(question, rest >= 0) + text,
    links: toBudgets(basis),
  };
}

/** "چقد دیگه می‌تونم خرید کنم که از بودجه نزنه بیرون": no yes or no is asked for. */
const howMuchMore = /(?<!\p{L})چق\S*(?: \S+)? (?:می[\s\u200c]?(?:تو|شه|شود)|جا دار|مو?ند|ماند)/u;

function budgets(question: Question): Answer | undefined {
  if (!question.isNow('month')) return budgetThen(question);
  const { basis, args, own } = question;
  const { t, money, now, db, owner } = basis;
  const place = placeInMonth(yearMonthOf(now), now);
  const called = question.named('category');
  const filed = called ? undefined : filedCategory(question);
  const named = called ?? filed;
  const apart = filed ? notApart(basis, filed) : '';
  const all = mostUsedFirst(budgetsInMonth(db, owner, yearMonthOf(now))).filter(({ isActive }) => isActive);
  // What has no budget of its own is held by that of its parent.
  const capped = [named?.id, basis.categories.get(named?.id ?? '')?.parentId].find((id) =>
    all.some(({ categoryId }) => categoryId === id),
  );
  const held = named ? all.filter(({ categoryId }) => categoryId === capped) : all;
  const links = toBudgets(basis);
  if (held.length === 0) {
    // Who asks what is left of something may speak of a goal.
    if (named && !question.has('budget')) return;
    // Whatever it would cost.
    if (named) [...question.reading.amounts, ...question.reading.counts].forEach(question.take);
    const all = { basis, flow: 'hazine', without: [], least: 0, most: Number.POSITIVE_INFINITY } as const;
    const month = thisMonth(now, basis.language);
    const spent = named ? sumOf(entriesOf({ ...all, picks: [ofCategory(basis, named)] }, month)) : 0;
    const sum = money.ofRials(spent);
    const so =
      spent > 0
        ? t(`؛ این ماه ${sum} برایش خرج کردی`, `; you spent ${sum} on it this month`, `؛ أنفقت عليها ${sum} هذا الشهر`)
        : '';
    return {
      text: named
        ? t(
            `برای «${named.name}» بودجه‌ای نداری${so}.`,
            `You have no budget for “${named.name}”${so}.`,
            `لا ميزانية لديك لـ«${named.name}»${so}.`,
          )
        : t('هنوز بودجه‌ای نگذاشته‌ای.', 'You have not set any budgets yet.', 'لم تضع أي ميزانية بعد.'),
      links,
      followups: [t('چه بودجه‌ای برام منطقیه؟', 'What budget makes sense for me?', 'ما الميزانية المناسبة لي؟')],
    };
  }
  const nameOf = (id: string | null) => categoryName(basis, id);
  const visuals: readonly SentVisual[] = [
    {
      kind: 'progress',
      title: t('بودجه‌های این ماه', 'Budgets of this month', 'ميزانيات هذا الشهر'),
      points: held.slice(0, 6).map(({ categoryId, amount, spentAmount, currencyId }): SentPoint => {
        const rials = (value: number) => own(basis.rates.inRials(value, currencyId) ?? 0);
        return {
          label: nameOf(categoryId),
          value: rials(spentAmount),
          cap: rials(amount),
          percent: amount > 0 ? (spentAmount / amount) * 100 : 0,
        };
      }),
    },
  ];
  const [first] = held;
  if (named && first) {
    const name = nameOf(first.categoryId);
    const left = first.amount - first.spentAmount;
    const bought = boughtFrom(question, named);
    if (bought) return bought;
    const cost = costOf(question.reading);
    if (cost) {
      for (const figure of [...question.reading.amounts, ...question.reading.counts]) question.take(figure);
      const rest = (basis.rates.inRials(left, first.currencyId) ?? 0) - cost;
      const [sum, after] = [money.own(Math.abs(left), first.currencyId), money.ofRials(Math.abs(rest))];
      const fits =
        rest >= 0
          ? t(
              `جا می‌شود. از بودجه‌ی «${name}» ${sum} مانده و بعدش ${after} می‌ماند.`,
              `It fits. ${sum} is left of your “${name}” budget, and ${after} after that.`,
              `يتسع لها. بقي ${sum} من ميزانية «${name}»، وبعدها يبقى ${after}.`,
            )
          : t(
              `جا نمی‌شود. بودجه‌ی «${name}» ${after} رد می‌شود.`,
              `It does not fit. Your “${name}” budget would be exceeded by ${after}.`,
              `لا يتسع لها. تتجاوز ميزانية «${name}» بمقدار ${after}.`,
            );
      return { text: apart + fits, visuals, links };
    }
    const [rest, daily] = [money.own(Math.abs(left), first.currencyId), safeDailySpend(first, place)];
    const perDay =
      daily === null
        ? ''
        : t(
            ` یعنی روزی ${money.own(daily, first.currencyId)}.`,
            ` That is ${money.own(daily, first.currencyId)} a day.`,
            ` أي ${money.own(daily, first.currencyId)} يوميًا.`,
          );
    // "خرج خوراک از بودجه زده بالا؟"
    const head = howMuchMore.test(question.reading.text) ? '' : headOf(question, left >= 0);
    const text =
      left >= 0
        ? t(
            `از بودجه‌ی «${name}» ${rest} مانده است.${perDay}`,
            `${rest} is left of your “${name}” budget.${perDay}`,
            `بقي ${rest} من ميزانية «${name}».${perDay}`,
          )
        : t(
            `بودجه‌ی «${name}» ${rest} رد شده است.`,
            `your “${name}” budget is exceeded by ${rest}.`,
            `تجاوزت ميزانية «${name}» بمقدار ${rest}.`,
          );
    return {
      text: apart + head + text,
      visuals,
      links,
    };
  }
  // "از بودجه‌م چقدر مونده": of each.
  if (args.about !== 'first' && question.has('left') && !question.has('exceeded')) {
    const lines = held.map(({ categoryId, amount, spentAmount, currencyId }) => {
      const sum = money.own(Math.abs(amount - spentAmount), currencyId);
      const name = nameOf(categoryId);
      return amount >= spentAmount
        ? t(`${name}: ${sum} مانده`, `${name}: ${sum} left`, `${name}: بقي ${sum}`)
        : t(`${name}: ${sum} رد شده`, `${name}: exceeded by ${sum}`, `${name}: تجاوزت ${sum}`);
    });
    return { text: listed(lines), visuals, links };
  }
  const restOf = (budget: Budget) => restOfBudgets(factsFor(basis, basis.now), [budget], budget.currencyId);
  const exceeded = held.filter((budget) => budgetToneOf(budget) === 'exceeded');
  const nearly = held.filter((budget) => budgetToneOf(budget) === 'warning');
  const fast = held.filter(
    (budget) => ![...exceeded, ...nearly].includes(budget) && paceOf(budget, place, restOf(budget))?.status === 'over',
  );
  if (args.about === 'first') {
    const running = held
      .map((budget) => ({ budget, ...runoutOf(budget, place, restOf(budget)) }))
      .filter(({ kind }) => kind === 'runsOut' || kind === 'exceeded')
      .sort((a, b) => a.days - b.days);
    const [next] = running;
    const name = next && nameOf(next.budget.categoryId);
    return {
      text: !next
        ? t(
            'با این روند همه‌ی بودجه‌ها تا آخر ماه می‌رسند.',
            'At this pace all budgets last until the end of the month.',
            'بهذه الوتيرة تكفي كل الميزانيات حتى نهاية الشهر.',
          )
        : next.kind === 'exceeded'
          ? t(
              `بودجه‌ی «${name}» همین حالا تمام شده است.`,
              `The “${name}” budget is already used up.`,
              `انتهت ميزانية «${name}» بالفعل.`,
            )
          : t(
              `«${name}»؛ با این روند ${next.days} روز دیگر تمام می‌شود.`,
              `“${name}”: at this pace it runs out in ${next.days === 1 ? '1 day' : `${next.days} days`}.`,
              `«${name}»: تنتهي بهذه الوتيرة بعد ${next.days} أيام.`,
            ),
      visuals,
      links,
    };
  }
  const quoted = (id: string | null) => t(`«${nameOf(id)}»`, `“${nameOf(id)}”`, `«${nameOf(id)}»`);
  const namesOf = (list: typeof held) =>
    joinedList(
      t,
      list.map(({ categoryId }) => quoted(categoryId)),
    );
  const withRest = (list: typeof held) =>
    joinedList(
      t,
      list.map(
        ({ categoryId, amount, spentAmount, currencyId }) =>
          `${quoted(categoryId)} (${money.own(Math.abs(amount - spentAmount), currencyId)})`,
      ),
    );
  const lines = [
    exceeded.length > 0 &&
      t(`رد شده: ${withRest(exceeded)}`, `Exceeded: ${withRest(exceeded)}`, `تم تجاوزها: ${withRest(exceeded)}`),
    nearly.length > 0 &&
      t(
        `رو به تمام شدن، با آنچه مانده: ${withRest(nearly)}`,
        `Nearly used up, with what is left: ${withRest(nearly)}`,
        `توشك على النفاد، مع المتبقي: ${withRest(nearly)}`,
      ),
    fast.length > 0 &&
      t(
        `تندتر از ماه می‌رود: ${namesOf(fast)}`,
        `Going faster than the month: ${namesOf(fast)}`,
        `أسرع من الشهر: ${namesOf(fast)}`,
      ),
  ].filter((line) => line !== false);
  return {
    text:
      lines.length > 0
        ? listed(lines)
        : isOfKeeping(question)
          ? t('بله، همه‌ی بودجه‌ها سر جایشان‌اند.', 'Yes, all budgets are on track.', 'نعم، كل الميزانيات على المسار.')
          : t('نه، همه‌ی بودجه‌ها سر جایشان‌اند.', 'No, all budgets are on track.', 'لا، كل الميزانيات على المسار.'),
    visuals,
    links,
  };
}

/** "واسه لباس چقدر بودجه بذارم": what it usually costs. */
function ideaFor(question: Question): Answer | undefined {
  const { basis } = question;
  const { t, money, categories } = basis;
  const named = question.named('category') ?? filedCategory(question);
  if (!named) return;
  const { from, to } = lastMonths(basis);
  const all = { basis, flow: 'hazine', without: [], least: 0, most: Number.POSITIVE_INFINITY } as const;
  const spent = sumOf(entriesOf({ ...all, picks: [ofCategory(basis, named)] }, { from, to }));
  const mean = spent / monthsOfMean;
  if (mean <= 0) return;
  const [usual, cap] = [mean, roundUp(mean / 10) * 10].map((rials) => money.ofRials(Math.round(rials / 10) * 10));
  const name = categories.get(named.id)?.name ?? named.name;
  return {
    text: t(
      `برای «${name}» ${cap} خوب است؛ در شش ماه اخیر ماهی ${usual} برایش خرج کردی.`,
      `${cap} is a good budget for “${name}”: you spent ${usual} a month on it in the last six months.`,
      `${cap} ميزانية مناسبة لـ«${name}»: أنفقت عليها ${usual} شهريًا في آخر ستة أشهر.`,
    ),
    links: toBudgets(basis),
  };
}
const monthsOfMean = 6;

function budgetIdeas(question: Question): Answer {
  const one = question.args.of === 'one' ? ideaFor(question) : undefined;
  if (one) return one;
  const { basis } = question;
  const { t, money, now, db, owner, currency } = basis;
  const display = currency.displayCurrencyId;
  const currencyId = display && isHomeCurrency(display) ? display : tomanCurrencyId;
  const ideas = suggestBudgets(factsFor(basis, now), budgetsInMonth(db, owner, yearMonthOf(now)), currencyId);
  if (ideas.length === 0) {
    return {
      text: t(
        'فعلاً بودجه‌ی تازه‌ای پیشنهاد نمی‌کنم؛ یا همه بودجه دارند یا هنوز عادتی پیدا نیست.',
        'I have no new budget to propose: either all have one, or no habit shows yet.',
        'لا أقترح ميزانية جديدة الآن: إما أن لكل فئة ميزانية أو لا عادة ظاهرة بعد.',
      ),
      links: toBudgets(basis),
    };
  }
  const lines = ideas.map((idea) => {
    const [cap, average] = [idea.amount, idea.average].map((amount) => money.own(amount, idea.currencyId));
    return t(
      `${categoryName(basis, idea.categoryId)}: ${cap} (معمولاً ${average})`,
      `${categoryName(basis, idea.categoryId)}: ${cap} (usually ${average})`,
      `${categoryName(basis, idea.categoryId)}: ${cap} (عادةً ${average})`,
    );
  });
  return {
    text: [
      t(
        'از روی سه ماه اخیر، این سقف‌ها برایت منطقی‌اند:',
        'Going by the last three months, these caps make sense:',
        'استنادًا إلى آخر ثلاثة أشهر، هذه الحدود مناسبة لك:',
      ),
      listed(lines),
    ].join('\n\n'),
    links: toBudgets(basis),
  };
}

const label = ['بودجه‌ها', 'budgets', 'الميزانيات'] as const;

export const budgetTools = {
  analyze_budget_health: tool(label, ['analyze_budget_health'], budgets),
  suggest_budgets: tool(label, ['list_budgets', 'analyze_spending_trends'], budgetIdeas),
};
