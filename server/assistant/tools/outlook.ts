// How things go and what to do: whether the money lasts, budgets, goals, the month's plan, and where to save.
import { weekBesideLast } from '#core/model/advice/compare.ts';
import { judge } from '#core/model/advice/judge.ts';
import { budgetToneOf, mostUsedFirst } from '#core/model/budgets/budget.ts';
import { paceOf, runoutOf, safeDailySpend } from '#core/model/budgets/month-figures.ts';
import { placeInMonth } from '#core/model/budgets/month-place.ts';
import { isExpense } from '#core/model/budgets/spending.ts';
import { suggestBudgets } from '#core/model/budgets/suggestions.ts';
import { dayNumber, startOfDay } from '#core/model/day-number.ts';
import { formatNumber, formatPercent } from '#core/model/format.ts';
import { isOpenGoal } from '#core/model/goals/goal.ts';
import { isReached } from '#core/model/goals/value.ts';
import {
  addMonths,
  formatJalaliDateShort,
  formatJalaliMonthYear,
  jalaliMonthEnd,
  jalaliMonthStart,
  yearMonthOf,
} from '#core/model/jalali.ts';
import { isHomeCurrency, tomanCurrencyId } from '#core/model/money.ts';
import { weekStart } from '#core/model/plan/week.ts';
import type { Doc } from '#core/model/record.ts';
import { totalsOf } from '#core/model/totals.ts';
import { booksFor } from '../../advice.ts';
import { budgetsInMonth } from '../../budgets.ts';
import { goalsOf } from '../../goals.ts';
import type { Basis } from '../../plan/basis.ts';
import { monthPlanOf } from '../../plan/month-plan.ts';
import { transactionsBetween } from '../../store/transactions.ts';
import { thisMonth } from '../spoken-periods.ts';
import { type Answer, listed, type Question, tool } from '../tool.ts';
import { amountsIn, categoryName, ringOf } from './spending.ts';

/** What is left at the month's end, as the pulse of home has it. */
const leftAtEnd = ({ monthEnd, comingThisMonth }: Basis['advice']) =>
  monthEnd < 0 ? monthEnd + comingThisMonth : monthEnd;

const toman = (rials: number) => Math.round(rials / 10);

/** Whether the money lasts: the sums of the pulse, with what drives them and one thing to do. */
function outlook({ basis }: Question): Answer {
  const { t, money, advice } = basis;
  const left = leftAtEnd(advice);
  const rest = money.ofRials(Math.abs(left));
  const { atHand, toPayThisMonth, usual, usualThisMonth, perDay, nextIncome } = advice;
  const text =
    left < 0
      ? t(`تا آخر ماه ${rest} کم می‌آوری.`, `You will be ${rest} short by month end.`, `سينقصك ${rest} حتى نهاية الشهر.`)
      : t(
          `کم نمی‌آوری؛ آخر ماه ${rest} می‌ماند.`,
          `You won’t run short; ${rest} is left at month end.`,
          `لن ينقصك المال؛ يبقى ${rest} في نهاية الشهر.`,
        );
  const daily = money.ofRials(perDay.rials);
  const isPossible = advice.lacking <= 0 && atHand.rials >= 0;
  const drivers = [
    { label: t('در دسترس', 'At hand', 'المتاح'), amount: toman(atHand.rials - atHand.setAside) },
    { label: t('سررسیدهای این ماه', 'Dues of this month', 'استحقاقات هذا الشهر'), amount: toman(toPayThisMonth) },
    {
      label: t('خرج همیشگی تا آخر ماه', 'Usual spending until month end', 'الإنفاق المعتاد حتى نهاية الشهر'),
      amount: toman(usualThisMonth),
    },
  ].filter(({ amount }) => amount > 0);
  const spread = usualThisMonth * 0.15;
  const plan = [
    ...(toPayThisMonth > 0
      ? [
          {
            n: 1,
            title: t('سررسیدهای پیشِ رو را ببین', 'Look at what is due next', 'انظر إلى الاستحقاقات القادمة'),
            effect: toman(toPayThisMonth),
            action: { kind: 'link', route: '/app/calendar' },
          },
        ]
      : []),
    {
      n: 2,
      title: t('ببین کجا می‌شود کمتر خرج کرد', 'See where you could spend less', 'انظر أين يمكنك تقليل الإنفاق'),
      action: { kind: 'ask', question: t('چطور کمترش کنم؟', 'How can I cut this down?', 'كيف أقلّل هذا؟') },
    },
  ];
  const advised: Doc = {
    family: 'cash',
    code: 'cash.month_end',
    title: text,
    explain: isPossible
      ? [
          t(
            `تا درآمد بعدی، ${nextIncome.days} روز دیگر، روزی ${daily} می‌توانی خرج کنی.`,
            `Until the next income, in ${nextIncome.days === 1 ? '1 day' : `${nextIncome.days} days`}, you can spend ${daily} a day.`,
            `حتى الدخل القادم بعد ${nextIncome.days} أيام يمكنك إنفاق ${daily} يوميًا.`,
          ),
        ]
      : [],
    drivers,
    plan: left < 0 || !advice.isAllWell ? plan : [],
    range: {
      low: toman(left - spread),
      mid: toman(left),
      high: toman(left + spread),
      unit: 'toman',
      ...(usual === null && { wide: true }),
    },
    honesty:
      usual === null
        ? [
            t(
              'هنوز نمی‌دانم معمولاً چقدر خرج می‌کنی؛ فقط سررسیدها حساب شده‌اند.',
              'I don’t know yet what you usually spend; only dues are counted.',
              'لا أعرف بعد إنفاقك المعتاد؛ حُسبت الاستحقاقات فقط.',
            ),
          ]
        : [],
    ...(booksFor(basis, basis.now).payday === null &&
      nextIncome.source === 'monthEnd' && {
        needs: [
          {
            key: 'payday_day',
            type: 'number',
            question: t(
              'حقوقت روز چندم ماه می‌آید؟',
              'On which day of the month does your salary come?',
              'في أي يوم من الشهر يصل راتبك؟',
            ),
          },
        ],
      }),
  };
  return {
    text,
    advice: advised,
    links: [{ title: t('تقویم سررسیدها', 'Calendar of dues', 'تقويم الاستحقاقات'), route: '/app/calendar' }],
  };
}

function health({ basis }: Question): Answer {
  const { t, money, advice, language } = basis;
  const { capacity, reserve, plan, isAllWell, netWorth } = advice;
  const left = leftAtEnd(advice);
  const share = plan.duesShare;
  const months = formatNumber(reserve ?? 0, { decimals: 1, language });
  const lines = [
    left < 0
      ? t(
          `آخر ماه ${money.ofRials(-left)} کم می‌آید`,
          `${money.ofRials(-left)} will be missing at month end`,
          `سينقص ${money.ofRials(-left)} في نهاية الشهر`,
        )
      : t(
          `آخر ماه ${money.ofRials(left)} می‌ماند`,
          `${money.ofRials(left)} is left at month end`,
          `يبقى ${money.ofRials(left)} في نهاية الشهر`,
        ),
    capacity !== null &&
      (capacity < 0
        ? t(
            `هر ماه به‌طور میانگین ${money.ofRials(-capacity)} بیشتر از درآمدت خرج می‌کنی`,
            `On average you spend ${money.ofRials(-capacity)} more than your income each month`,
            `تنفق شهريًا ${money.ofRials(-capacity)} أكثر من دخلك في المتوسط`,
          )
        : t(
            `هر ماه به‌طور میانگین ${money.ofRials(capacity)} از درآمدت می‌ماند`,
            `On average ${money.ofRials(capacity)} of your income is left each month`,
            `يبقى من دخلك شهريًا ${money.ofRials(capacity)} في المتوسط`,
          )),
    share !== null &&
      t(
        `${formatPercent(share * 100, language)} درآمدت به سررسیدها می‌رود`,
        `${formatPercent(share * 100, language)} of your income goes to dues`,
        `${formatPercent(share * 100, language)} من دخلك يذهب إلى الاستحقاقات`,
      ),
    reserve !== null &&
      t(
        `پس‌اندازت نیازهای ${months} ماه را می‌پوشاند`,
        `Your reserve covers the needs of ${months} months`,
        `يغطي احتياطيك حاجات ${months} أشهر`,
      ),
    t(
      `خالص دارایی‌ات ${money.ofRials(netWorth)} است`,
      `Your net worth is ${money.ofRials(netWorth)}`,
      `صافي ثروتك ${money.ofRials(netWorth)}`,
    ),
  ].filter((line) => line !== false);
  return {
    text: [
      isAllWell
        ? t(
            'اوضاع خوب است: چیزی عقب نیفتاده و بودجه‌ای رد نشده.',
            'Things stand well: nothing is late and no budget is exceeded.',
            'الوضع جيد: لا شيء متأخر ولم تُتجاوز أي ميزانية.',
          )
        : t('چند چیز مراقبت می‌خواهد.', 'A few things need an eye.', 'بعض الأمور تحتاج إلى انتباه.'),
      listed(lines),
    ].join('\n\n'),
    links: [{ title: t('گزارش‌ها', 'Reports', 'التقارير'), route: '/app/reports' }],
    followups: [t('تا آخر ماه کم می‌آورم؟', 'Will I run short before month end?', 'هل سينقصني المال قبل نهاية الشهر؟')],
  };
}

function capacity({ basis }: Question): Answer {
  const { t, money, advice } = basis;
  const links = [{ title: t('برنامه‌ی ماه', 'Plan of the month', 'خطة الشهر'), route: '/app/plan' }];
  if (advice.capacity === null) {
    return {
      text: t(
        'هنوز یک ماه کامل با درآمد و خرج ثبت نشده؛ بعد از آن می‌گویم.',
        'No whole month with income and spending is recorded yet. After that I can tell.',
        'لم يُسجَّل شهر كامل بالدخل والإنفاق بعد. بعدها أستطيع إخبارك.',
      ),
      links,
    };
  }
  const sum = money.ofRials(Math.abs(advice.capacity));
  return {
    text:
      advice.capacity > 0
        ? t(
            `ماهی حدود ${sum} می‌توانی پس‌انداز کنی؛ این میانگین چیزی است که از درآمدت مانده.`,
            `You can save about ${sum} a month: that is what your income left over on average.`,
            `يمكنك ادخار حوالي ${sum} شهريًا: هذا متوسط ما بقي من دخلك.`,
          )
        : t(
            `در ماه‌های اخیر ${sum} بیشتر از درآمدت خرج شده؛ فعلاً جایی برای پس‌انداز نیست.`,
            `Lately you spent ${sum} a month more than you earned; there is no room to save yet.`,
            `أنفقت مؤخرًا ${sum} شهريًا أكثر من دخلك؛ لا مجال للادخار الآن.`,
          ),
    links,
  };
}

/** Beside which time somebody wants to stand, not which time is asked about. */
const beside = /نسبت|مقایسه|compar|قارن/iu;

function compared({ basis, args, period, own, text: asked }: Question): Answer {
  const { t, money, now, advice, language } = basis;
  const isWeek = args.unit === 'week' || period?.kind === 'week';
  const isPast = period !== undefined && +period.to <= now && isWeek && !beside.test(asked);
  const today = isPast ? startOfDay(period.to, -1) : new Date(now);
  const month = yearMonthOf(today);
  const first = isWeek ? weekStart(today) : jalaliMonthStart(month);
  const last = isWeek ? startOfDay(first, 6) : jalaliMonthEnd(month);
  const books = booksFor(basis, now);
  const judging = {
    movements: advice.movements,
    diary: advice.diary,
    categories: books.categories,
    isAllWell: advice.isAllWell,
  };
  const { change, everyday } = judge(judging, { isWeek, first, last }, today);
  const names = isWeek
    ? [t('این هفته', 'This week', 'هذا الأسبوع'), t('هفته‌ی پیش', 'the week before', 'الأسبوع السابق')]
    : [t('این ماه', 'This month', 'هذا الشهر'), t('ماه پیش', 'the month before', 'الشهر السابق')];
  const [running, before] = isPast ? [period.name, names[1]!] : names;
  const spent = money.ofRials(everyday);
  const links = [{ title: t('گزارش‌ها', 'Reports', 'التقارير'), route: '/app/reports' }];
  if (!change) {
    return {
      text: t(
        `${running} ${spent} خرج روزمره داشتی. هنوز آن‌قدر ثبت نشده که با قبل مقایسه کنم.`,
        `${running}: ${spent} of everyday spending. Too little is recorded to compare it with before.`,
        `${running}: إنفاق يومي ${spent}. المسجل قليل للمقارنة بما قبله.`,
      ),
      links,
    };
  }
  const [now_, then] = [money.ofRials(change.now), money.ofRials(change.before)];
  const percent = formatPercent(Math.abs(change.share) * 100, language);
  const text =
    Math.abs(change.share) < 0.005
      ? t(
          `${running} خرج روزمره‌ات مثل ${before} است: ${now_} در برابر ${then} تا همین روز.`,
          `${running} your everyday spending is like ${before}: ${now_} against ${then} by the same day.`,
          `${running} إنفاقك اليومي مثل ${before}: ${now_} مقابل ${then} حتى اليوم نفسه.`,
        )
      : change.share > 0
        ? t(
            `${running} خرج روزمره‌ات ${percent} بیشتر از ${before} است: ${now_} در برابر ${then} تا همین روز.`,
            `${running} your everyday spending is ${percent} above ${before}: ${now_} against ${then} by the same day.`,
            `${running} إنفاقك اليومي أعلى بنسبة ${percent} من ${before}: ${now_} مقابل ${then} حتى اليوم نفسه.`,
          )
        : t(
            `${running} خرج روزمره‌ات ${percent} کمتر از ${before} است: ${now_} در برابر ${then} تا همین روز.`,
            `${running} your everyday spending is ${percent} below ${before}: ${now_} against ${then} by the same day.`,
            `${running} إنفاقك اليومي أقل بنسبة ${percent} من ${before}: ${now_} مقابل ${then} حتى اليوم نفسه.`,
          );
  const points = change.categories.map(({ categoryId, change: rials }) => ({
    label: categoryName(basis, categoryId),
    value: own(rials),
  }));
  return {
    text,
    ...(points.length > 0 && {
      visuals: [{ kind: 'delta' as const, title: t('چه چیزی عوض شد', 'What changed', 'ما الذي تغيّر'), points }],
    }),
    links,
  };
}

/** The month in a few lines, for whoever wants the whole of it. */
function review(question: Question): Answer {
  const { basis, period: asked } = question;
  const { t, money, now, db, owner, language } = basis;
  const period = asked && +asked.from <= now ? asked : thisMonth(now, language);
  const transactions = transactionsBetween(db, owner, period.from, period.to);
  const { income, expense, count } = totalsOf(transactions, amountsIn(basis));
  const links = [{ title: t('گزارش‌ها', 'Reports', 'التقارير'), route: '/app/reports' }];
  if (count === 0)
    return {
      text: t(
        `${period.name} چیزی ثبت نشده است.`,
        `${period.name}: nothing has been recorded.`,
        `${period.name}: لم يُسجَّل شيء.`,
      ),
      links,
    };
  const [came, went, left] = [income, expense, income - expense].map((rials) => money.ofRials(rials));
  const ring = ringOf(question, { transactions, period, of: '' }, 'expense');
  const isRunning = period.kind === 'month' && +period.to > now;
  return {
    text: [
      `## ${period.name}`,
      listed([
        t(`درآمد: ${came}`, `Income: ${came}`, `الدخل: ${came}`),
        t(`خرج: ${went}`, `Spending: ${went}`, `المصاريف: ${went}`),
        t(`تراز: ${left}`, `Balance: ${left}`, `الرصيد: ${left}`),
      ]),
      isRunning ? compared({ ...question, period: undefined, args: {} }).text : '',
    ]
      .filter(Boolean)
      .join('\n\n'),
    ...(ring && { visuals: [ring] }),
    links,
  };
}

/** Expenses far from what this household usually pays, as the movements mark them. */
function unusual({ basis }: Question): Answer {
  const { t, money, now, advice, db, owner } = basis;
  const { from, to } = thisMonth(now, basis.language);
  const ids = new Set(
    advice.movements
      .filter(({ meaning, day }) => meaning === 'spike' && day >= dayNumber(from))
      .map(({ transactionId }) => transactionId),
  );
  const found = transactionsBetween(db, owner, from, to).filter(({ id }) => ids.has(id));
  const links = [{ title: t('تراکنش‌ها', 'Transactions', 'المعاملات'), route: '/app/transactions' }];
  if (found.length === 0) {
    return {
      text: t(
        'این ماه خرج غیرعادی نداشتی.',
        'You had no unusual spending this month.',
        'لم يكن لديك إنفاق غير معتاد هذا الشهر.',
      ),
      links,
    };
  }
  const amountOf = amountsIn(basis);
  const lines = found.map(
    (one) => `${one.description || categoryName(basis, one.categoryId)}: ${money.ofRials(amountOf(one))}`,
  );
  return {
    text: [
      t(
        'این خرج‌ها از همیشه‌ات دورند:',
        'These are far from your usual spending:',
        'هذه المصاريف بعيدة عن المعتاد لديك:',
      ),
      listed(lines),
    ].join('\n\n'),
    about: found.map(({ id }) => id),
    links,
  };
}

const toBudgets = ({ t }: Basis) => [{ title: t('بودجه‌ها', 'Budgets', 'الميزانيات'), route: '/app/budgets' }];

function budgets(question: Question): Answer {
  const { basis, args, own } = question;
  const { t, money, now, db, owner } = basis;
  const place = placeInMonth(yearMonthOf(now), now);
  const named = question.named('category');
  const all = mostUsedFirst(budgetsInMonth(db, owner, yearMonthOf(now))).filter(({ isActive }) => isActive);
  const held = named ? all.filter(({ categoryId }) => categoryId === named.id) : all;
  const links = toBudgets(basis);
  if (held.length === 0) {
    return {
      text: named
        ? t(
            `برای «${named.name}» بودجه‌ای نداری.`,
            `You have no budget for “${named.name}”.`,
            `لا ميزانية لديك لـ«${named.name}».`,
          )
        : t('هنوز بودجه‌ای نگذاشته‌ای.', 'You have not set any budgets yet.', 'لم تضع أي ميزانية بعد.'),
      links,
      followups: [t('چه بودجه‌ای برام منطقیه؟', 'What budget makes sense for me?', 'ما الميزانية المناسبة لي؟')],
    };
  }
  const nameOf = (id: string | null) => categoryName(basis, id);
  const visuals = [
    {
      kind: 'progress' as const,
      title: t('بودجه‌های این ماه', 'Budgets of this month', 'ميزانيات هذا الشهر'),
      points: held.slice(0, 6).map(({ categoryId, amount, spentAmount, currencyId }) => {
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
    const left = first.amount - first.spentAmount;
    const [rest, daily] = [money.own(Math.abs(left), first.currencyId), safeDailySpend(first, place)];
    const perDay =
      daily === null
        ? ''
        : t(
            ` یعنی روزی ${money.own(daily, first.currencyId)}.`,
            ` That is ${money.own(daily, first.currencyId)} a day.`,
            ` أي ${money.own(daily, first.currencyId)} يوميًا.`,
          );
    return {
      text:
        left >= 0
          ? t(
              `از بودجه‌ی «${named.name}» ${rest} مانده است.${perDay}`,
              `${rest} is left of your “${named.name}” budget.${perDay}`,
              `بقي ${rest} من ميزانية «${named.name}».${perDay}`,
            )
          : t(
              `بودجه‌ی «${named.name}» ${rest} رد شده است.`,
              `Your “${named.name}” budget is exceeded by ${rest}.`,
              `تجاوزت ميزانية «${named.name}» بمقدار ${rest}.`,
            ),
      visuals,
      links,
    };
  }
  const exceeded = held.filter((budget) => budgetToneOf(budget) === 'exceeded');
  const fast = held.filter((budget) => budgetToneOf(budget) !== 'exceeded' && paceOf(budget, place)?.status === 'over');
  if (args.about === 'first') {
    const running = held
      .map((budget) => ({ budget, ...runoutOf(budget, place) }))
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
  const namesOf = (list: typeof held) => list.map(({ categoryId }) => `«${nameOf(categoryId)}»`).join('، ');
  const lines = [
    exceeded.length > 0 &&
      t(`رد شده: ${namesOf(exceeded)}`, `Exceeded: ${namesOf(exceeded)}`, `تم تجاوزها: ${namesOf(exceeded)}`),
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
        : t('نه، همه‌ی بودجه‌ها سر جایشان‌اند.', 'No, all budgets are on track.', 'لا، كل الميزانيات على المسار.'),
    visuals,
    links,
  };
}

const lookedBack = 3;

function budgetIdeas({ basis }: Question): Answer {
  const { t, money, now, db, owner, categories, rates, currency } = basis;
  const months = Array.from({ length: lookedBack }, (_, back) => {
    const month = addMonths(yearMonthOf(now), back + 1 - lookedBack);
    const expenses = transactionsBetween(
      db,
      owner,
      jalaliMonthStart(month),
      jalaliMonthStart(addMonths(month, 1)),
    ).filter(isExpense);
    return { expenses, place: placeInMonth(month, now) };
  });
  const display = currency.displayCurrencyId;
  const currencyId = display && isHomeCurrency(display) ? display : tomanCurrencyId;
  const ideas = suggestBudgets(months, {
    budgets: budgetsInMonth(db, owner, yearMonthOf(now)),
    categoriesById: categories,
    currencyId,
    rates,
  });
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

function goals(question: Question): Answer {
  const { basis, own, words } = question;
  const { t, money, now, db, owner, language } = basis;
  const named = question.named('goal');
  const open = goalsOf(db, owner, now).filter(({ goal }) => isOpenGoal(goal));
  const held = open.filter(({ goal }) => !named || goal.id === named.id);
  const links = named
    ? [{ title: named.name, route: `/app/hadaf/${encodeURIComponent(named.id)}` }]
    : [{ title: t('هدف‌های پس‌انداز', 'Savings goals', 'أهداف التوفير'), route: '/app/hadaf' }];
  if (held.length === 0) {
    return { text: t('هدف بازی نداری.', 'You have no open goals.', 'لا أهداف مفتوحة لديك.'), links };
  }
  const lineOf = ({ goal, value, paceWith }: (typeof held)[number]) => {
    if (!value.isPriced)
      return t(
        `${goal.onvan}: قیمت واحدش معلوم نیست`,
        `${goal.onvan}: the price of its unit is unknown`,
        `${goal.onvan}: سعر وحدته غير معروف`,
      );
    if (isReached(value)) return t(`${goal.onvan}: رسیدی`, `${goal.onvan}: reached`, `${goal.onvan}: تحقق`);
    const { date } = paceWith();
    const rest = money.ofRials(value.remaining);
    const day = date ? formatJalaliMonthYear(yearMonthOf(date), language) : '';
    return date
      ? t(
          `${goal.onvan}: ${rest} مانده؛ با این روند ${day} می‌رسی`,
          `${goal.onvan}: ${rest} to go; at this pace you get there in ${day}`,
          `${goal.onvan}: بقي ${rest}؛ تصل بهذه الوتيرة في ${day}`,
        )
      : t(
          `${goal.onvan}: ${rest} مانده؛ با روند فعلی تاریخی ندارد`,
          `${goal.onvan}: ${rest} to go; no date at the present pace`,
          `${goal.onvan}: بقي ${rest}؛ لا تاريخ بالوتيرة الحالية`,
        );
  };
  const missing =
    words.length > 0 && !named
      ? t(
          `هدفی به نام «${words.join(' ')}» پیدا نکردم. هدف‌هایت این‌هاست:`,
          `I found no goal called “${words.join(' ')}”. These are yours:`,
          `لم أجد هدفًا باسم «${words.join(' ')}». أهدافك هي:`,
        )
      : '';
  return {
    text: [missing, listed(held.map(lineOf))].filter(Boolean).join('\n\n'),
    visuals: [
      {
        kind: 'progress',
        title: t('هدف‌ها', 'Goals', 'الأهداف'),
        points: held
          .filter(({ value }) => value.isPriced)
          .map(({ goal, value }) => ({
            label: goal.onvan,
            value: own(value.current),
            cap: own(value.target),
            percent: value.progress * 100,
          })),
      },
    ],
    links,
  };
}

function plan({ basis }: Question): Answer {
  const { t, money } = basis;
  const { income, lines, shortfall } = monthPlanOf(basis);
  const links = [{ title: t('برنامه‌ی ماه', 'Plan of the month', 'خطة الشهر'), route: '/app/plan' }];
  if (income <= 0) {
    return {
      text: t(
        'وقتی درآمدِ یک ماهِ کامل ثبت شده باشد، برنامه می‌سازیم.',
        'Once the income of a whole month is recorded, there is a plan.',
        'تكون هناك خطة بعد تسجيل دخل شهر كامل.',
      ),
      links,
    };
  }
  const missing =
    shortfall > 0
      ? t(
          `${money.ofRials(shortfall)} کم است.`,
          `${money.ofRials(shortfall)} is missing.`,
          `ينقص ${money.ofRials(shortfall)}.`,
        )
      : '';
  return {
    text: [
      t(
        `درآمد این دوره ${money.ofRials(income)} است و این‌طور تقسیم می‌شود:`,
        `This cycle brings ${money.ofRials(income)}, divided like this:`,
        `دخل هذه الدورة ${money.ofRials(income)}، ويُقسَّم هكذا:`,
      ),
      listed(lines.map(({ title, rials }) => `${title}: ${money.ofRials(rials)}`)),
      missing,
    ]
      .filter(Boolean)
      .join('\n\n'),
    links,
  };
}

function checkin(question: Question): Answer {
  const { basis } = question;
  const { t, money, now, language } = basis;
  const last = weekBesideLast(basis.advice.diary, basis.advice.movements, basis.categories, new Date(now));
  const spent = money.ofRials(last.spent);
  const day = formatJalaliDateShort(weekStart(now), now, language);
  return {
    text: [
      t(
        `از شنبه، ${day}، ${spent} خرج روزمره داشتی.`,
        `Since Saturday, ${day}, you had ${spent} of everyday spending.`,
        `منذ السبت ${day} بلغ إنفاقك اليومي ${spent}.`,
      ),
      last.change === null ? '' : compared({ ...question, period: undefined, args: { unit: 'week' } }).text,
    ]
      .filter(Boolean)
      .join('\n\n'),
    links: [{ title: t('چکاپ هفتگی', 'Weekly check-in', 'الفحص الأسبوعي'), route: '/app/checkin' }],
  };
}

/** Where everyday money goes that a household can steer: the largest wants beside what they usually cost. */
function cutDown({ basis }: Question): Answer {
  const { t, money, now, advice, categories } = basis;
  const month = thisMonth(now, basis.language);
  const place = placeInMonth(yearMonthOf(now), now);
  const sumsOf = (from: number, to: number) => {
    const sums = new Map<string, number>();
    for (const { meaning, categoryId, day, rials } of advice.movements) {
      const isWant = categoryId && categories.get(categoryId)?.isNeed !== true;
      if (meaning === 'consumption' && isWant && day >= from && day < to)
        sums.set(categoryId, (sums.get(categoryId) ?? 0) - rials);
    }
    return sums;
  };
  const start = dayNumber(month.from);
  const present = sumsOf(start, dayNumber(month.to));
  const told = advice.toldMonths.slice(-3);
  const usualOf = (id: string) =>
    told.reduce((sum, { from, length }) => sum + (sumsOf(from, from + length).get(id) ?? 0), 0) /
    Math.max(told.length, 1);
  const largest = [...present]
    .filter(([, rials]) => rials > 0)
    .sort(([, a], [, b]) => b - a)
    .slice(0, 3)
    .map(([id, rials]) => ({ id, rials, usual: usualOf(id) }));
  const links = toBudgets(basis);
  const [top] = largest;
  if (!top) {
    return {
      text: t(
        'این ماه چیزی جز نیازها خرج نشده؛ جای زیادی برای کم کردن نیست.',
        'This month went on needs alone; there is little to cut.',
        'ذهب إنفاق هذا الشهر إلى الضروريات فقط؛ لا مجال كبير للتقليل.',
      ),
      links,
    };
  }
  const name = categoryName(basis, top.id);
  // A fifth less is felt, and can be kept.
  const goal = Math.max(top.usual, (top.rials / place.begun) * place.length) * 0.8;
  const cap = Math.ceil(goal / 1_000_000) * 1_000_000;
  const title = t(
    `از «${name}» شروع کن: این ماه ${money.ofRials(top.rials)} شده.`,
    `Start with “${name}”: ${money.ofRials(top.rials)} so far this month.`,
    `ابدأ بـ«${name}»: بلغ ${money.ofRials(top.rials)} هذا الشهر.`,
  );
  return {
    text: title,
    advice: {
      family: 'spend',
      code: 'spend.cut_down',
      title,
      explain: [],
      drivers: largest.map(({ id, rials, usual }) => ({
        label: categoryName(basis, id),
        amount: toman(rials),
        ...(usual > 0 && { usual: toman(usual) }),
      })),
      plan: [
        {
          n: 1,
          title: t(
            `برای «${name}» ماهی ${money.ofRials(cap)} سقف بگذار`,
            `Cap “${name}” at ${money.ofRials(cap)} a month`,
            `ضع حدًا لـ«${name}» قدره ${money.ofRials(cap)} شهريًا`,
          ),
          effect: toman(Math.max(goal / 0.8 - goal, 0)),
          action: {
            kind: 'draft',
            draft: {
              type: 'create_budget',
              summary: name,
              payload: { categoryId: top.id, amount: cap },
              fields: [{ label: t('دسته', 'Category', 'الفئة'), value: name }],
            },
          },
        },
        {
          n: 2,
          title: t(
            'پرداخت‌های تکراری‌ای را که لازم نداری قطع کن',
            'End recurring payments that you don’t need',
            'أوقف الدفعات المتكررة التي لا تحتاجها',
          ),
          action: { kind: 'link', route: '/app/recurring' },
        },
      ],
      honesty: [
        t(
          'نیازها حساب نشده‌اند؛ فقط خرج‌هایی که دست خودت است.',
          'Needs are left out: this is only what you can steer.',
          'الضروريات غير محسوبة: هذا فقط ما يمكنك التحكم فيه.',
        ),
      ],
    },
    links,
  };
}

const budgetLabel = ['بودجه‌ها', 'budgets', 'الميزانيات'] as const;
const goalsLabel = ['هدف‌ها', 'savings goals', 'الأهداف'] as const;

export const outlookTools = {
  analyze_cashflow_forecast: tool(
    ['پیش‌بینی نقدینگی', 'cash-flow forecast', 'توقع السيولة'],
    ['analyze_cashflow_forecast'],
    outlook,
  ),
  get_financial_health: tool(['سلامت مالی', 'financial health', 'الصحة المالية'], ['get_financial_health'], health),
  analyze_savings_capacity: tool(
    ['ظرفیت پس‌انداز', 'saving capacity', 'القدرة على الادخار'],
    ['analyze_savings_capacity'],
    capacity,
  ),
  compare_months: tool(['مقایسه‌ی ماه‌ها', 'month comparison', 'مقارنة الأشهر'], ['compare_months'], compared),
  get_month_report: tool(['گزارش ماه', 'monthly report', 'تقرير الشهر'], ['get_month_report'], review),
  analyze_anomalies: tool(['موارد غیرعادی', 'unusual items', 'عناصر غير معتادة'], ['analyze_anomalies'], unusual),
  analyze_budget_health: tool(budgetLabel, ['analyze_budget_health'], budgets, { names: ['category'] }),
  suggest_budgets: tool(budgetLabel, ['list_budgets', 'analyze_spending_trends'], budgetIdeas),
  analyze_goal_eta: tool(goalsLabel, ['analyze_goal_eta'], goals, { names: ['goal'], takes: 'names' }),
  get_month_plan: tool(['برنامه‌ی ماه', 'monthly plan', 'خطة الشهر'], ['get_month_report', 'list_savings_goals'], plan),
  get_weekly_checkin: tool(['هفته', 'the week', 'الأسبوع'], ['get_day_report'], checkin),
  cut_spending: tool(['روند خرج', 'spending trend', 'اتجاه الإنفاق'], ['analyze_spending_trends'], cutDown),
};
