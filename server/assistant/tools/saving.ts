// Where a household can spend less, and how much it can put aside.
import { within } from '#core/model/advice/compare.ts';
import { sentences } from '#core/model/advice/sentences.ts';
import type { SentDriver, SentStep } from '#core/model/assistant-advice.ts';
import { dayMs, dayNumber } from '#core/model/day-number.ts';
import { formatNumber } from '#core/model/format.ts';
import { words } from '#core/model/words.ts';
import { factsFor } from '#server/features/advice/advice.ts';
import type { Question } from '../question.ts';
import { type Answer, inTomans, tool } from '../tool.ts';
import { isAhead, thisMonth } from '../words/times.ts';
import { toBudgets } from './budgets.ts';
import { costOf } from './cost.ts';
import { categoryName } from './movements/naming.ts';
import { forNowruz } from './nowruz.ts';
import { roomThisMonth } from './put-aside.ts';
import { monthlyFlows, savedBy } from './saving-sums.ts';

/**
 * An average month in milliseconds. Dividing a span by it and rounding gives a count of months in
 * capacity: 91 days / 30.4 is 2.99, so 3.
 */
const monthLength = 30.4 * dayMs;

/** "حداکثر چقدر قسط میتونیم بدیم": what a month leaves over has room for a new one. */
function forInstallment({ basis }: Question): Answer | undefined {
  // Answers undefined when no capacity is known, so that capacity can go on to its other answers.
  const { t, money, advice } = basis;
  if (advice.capacity === null) return;
  // The map keeps the order, so room and present line up with the two sums. The clamp to 0 is
  // never seen in a text, since room is printed only where capacity is above zero.
  const [room, present] = [Math.max(advice.capacity, 0), advice.regularDues.installments].map((sum) =>
    money.ofRials(sum),
  );
  return {
    text:
      advice.capacity > 0
        ? t(
            `قسط تازه تا ماهی ${room} جا دارد: همین‌قدر به‌طور میانگین از درآمدت می‌ماند. الان ماهی ${present} قسط می‌دهی.`,
            `There is room for up to ${room} a month in new installments: that is what your income leaves over. Now you pay ${present} a month.`,
            `يمكنك تحمّل أقساط جديدة حتى ${room} شهريًا: هذا ما يبقى من دخلك. تدفع الآن ${present} شهريًا.`,
          )
        : t(
            `برای قسط تازه جایی نیست؛ از درآمدت چیزی نمی‌ماند. الان ماهی ${present} قسط می‌دهی.`,
            `There is no room for new installments: nothing of your income is left. Now you pay ${present} a month.`,
            `لا مجال لأقساط جديدة؛ لا يبقى من دخلك شيء. تدفع الآن ${present} شهريًا.`,
          ),
    links: [{ title: t('اقساط', 'Installments', 'الأقساط'), route: '/app/aghsat' }],
  };
}

/**
 * Tries the special readings in turn and ends with a general answer, so it returns a text for
 * every question. The order matters: Nowruz and installments are chosen by args.of, then this
 * month's room, then what was saved in the past, and only then the average capacity from the
 * advice. A helper that returns undefined passes the question on.
 */
function capacity(question: Question): Answer {
  const nowruz = question.args.of === 'nowruz' ? forNowruz(question) : undefined;
  if (nowruz) return nowruz;
  const installment = question.args.of === 'loans' ? forInstallment(question) : undefined;
  if (installment) return installment;
  const { now, language } = question.basis;
  const [time, ...times] = question.reading.times;
  // True for exactly one time in the question, ending when the current month ends. The unary plus
  // compares moments as numbers, because === on two Date objects would compare identity and fail.
  const isThisMonth = time && times.length === 0 && +time.period.to === +thisMonth(now, language).to;
  const room = isThisMonth ? roomThisMonth(question) : undefined;
  if (room) {
    // Taken only once roomThisMonth has an answer. Without one the time stays untouched for the
    // branches below.
    question.take(time!);
    return room;
  }
  // The cost to be reached, read only for "until" questions. Zero stands for no goal, and the
  // branches below test for it.
  const wanted = question.args.of === 'until' ? (costOf(question.reading) ?? 0) : 0;
  // The numbers of the question have gone into the goal, so they are handed to take here.
  if (wanted) [...question.reading.amounts, ...question.reading.counts].forEach(question.take);
  // A goal looks ahead, so it skips the sums of the past. Otherwise savedBy has the first word,
  // and monthlyFlows is asked only if it gives nothing.
  const summed = wanted ? undefined : (savedBy(question) ?? monthlyFlows(question));
  if (summed) return summed;
  const { basis } = question;
  const { t, money, advice } = basis;
  const links = [{ title: t('برنامه‌ی ماه', 'Plan of the month', 'خطة الشهر'), route: '/app/plan' }];
  // Null means that capacity is not known, unlike 0 or a negative number, which are results and
  // are answered further down. From here on it can be used as a number.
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
  // The sign is dropped because the wording carries it: the last answer has one text for money
  // left over and another for overspending.
  const sum = money.ofRials(Math.abs(advice.capacity));
  // "Until Nowruz" adds up.
  const { coming } = question;
  // "ماه بعد" is that month alone.
  const isWhole = coming?.kind === 'month' || coming?.kind === 'year';
  // A coming month or year is counted from its own start, any other span from now. A year of 365
  // days that starts in 60 days gives 365 / 30.4, so 12 months; counted from now it would be 425 /
  // 30.4, so 14. If the span already runs, Math.max leaves out the part that is over.
  const months = coming && Math.round((+coming.to - (isWhole ? Math.max(+coming.from, now) : now)) / monthLength);
  // A span that rounds to one month or less gains nothing from adding up, and without a positive
  // capacity there is nothing to add. Both fall through to the monthly answer at the end.
  if (coming && months && months > 1 && advice.capacity > 0) {
    // With 5 million a month, 4 months and a goal of 32 million, all is 20 million and rest is 12
    // million. The absolute value is harmless when the goal is covered, because rest is printed
    // only when it is not.
    const [all, goal, rest] = [advice.capacity * months, wanted, Math.abs(wanted - advice.capacity * months)].map(
      (rials) => money.ofRials(rials),
    );
    const text = t(
      `${coming.name} حدود ${all} می‌توانی کنار بگذاری؛ ماهی ${sum}.`,
      `${coming.name} you can put aside about ${all}: ${sum} a month.`,
      `${coming.name} يمكنك ادخار نحو ${all}: ${sum} شهريًا.`,
    );
    // "چک ۳۲ میلیونه، تا بهمن چقدر جمع می‌کنیم؟"
    const against =
      wanted === 0
        ? ''
        : advice.capacity * months >= wanted
          ? t(` ${goal} جور می‌شود.`, ` That covers ${goal}.`, ` وهذا يغطي ${goal}.`)
          : t(` برای ${goal}، ${rest} کم است.`, ` ${rest} is missing for ${goal}.`, ` ينقص ${rest} لـ${goal}.`);
    // Projects the savings at hand forward by the same sum as above, so both sentences agree.
    // Shown only if the question speaks of savings.
    const { savings } = advice.atHand;
    const [own, grown] = [savings, savings + advice.capacity * months].map((rials) => money.ofRials(rials));
    const held = question.has('savings')
      ? t(
          ` پس‌اندازت از ${own} به ${grown} می‌رسد.`,
          ` Your savings grow from ${own} to ${grown}.`,
          ` تنمو مدخراتك من ${own} إلى ${grown}.`,
        )
      : '';
    return {
      text: text + against + held,
      links,
    };
  }
  // The average answer, reached when no span longer than a month applies or when capacity is zero
  // or below.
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

/** A fifth less is felt, and can be kept. */
const lessByFifth = 0.8;
/**
 * The step in rials to which a proposed cap is rounded up, so that the budget is a round sum.
 */
const fullAmount = 1_000_000;

/** Where everyday money goes that a household can steer: what it wants and pays every month, the largest first. */
function cutDown(question: Question): Answer | undefined {
  // Gathers habits, keeps the three largest, and builds one advice from them: drivers show all
  // three, while the title and the cap deal with the first alone.
  const { basis } = question;
  const { t, money, now } = basis;
  // "ماه آینده کمتر خرج کنیم" begins with the same habits.
  const isAsked = question.reading.times.every(({ period }) => isAhead(period, now)) && question.periods.length < 2;
  // Of the remaining questions only those about the current month are answered. For any other time
  // the habits of today would be the wrong reply.
  if (!isAsked && !question.isNow('month')) return;
  const facts = factsFor(basis, now);
  const month = thisMonth(now, basis.language);
  // What went to each category this month. It feeds only the amount shown beside the usual one;
  // the ranking below goes by the usual amount.
  const spentOn = new Map(
    facts
      .flowIn({ isWeek: false, first: month.from, last: month.from })
      .categories.map(({ categoryId, amount }) => [categoryId, amount] as const),
  );
  // flatMap filters and maps at once: habits without a category, and those for which cutIt gives
  // null, yield an empty list and vanish. A habit with nothing spent this month stays, with 0
  // rials.
  const wants = [...facts.habits.keys()]
    .flatMap((id) => {
      const usual = id === null ? null : sentences.cutIt(facts, id);
      return id !== null && usual !== null ? [{ id, usual, rials: spentOn.get(id) ?? 0 }] : [];
    })
    .sort((a, b) => b.usual - a.usual)
    .slice(0, 3);
  const links = toBudgets(basis);
  // Undefined when no habit survived, which is the case answered next. Below that, top can be
  // relied on.
  const [top] = wants;
  if (!top) {
    return {
      text: t(
        'خرج همیشگی‌ای پیدا نکردم که نیاز نباشد؛ اگر دسته‌ها را نیاز یا خواسته بنامی، دقیق‌تر می‌گویم.',
        'I found no habit that is not a need. Say which categories are needs and wants, and I can tell more.',
        'لم أجد عادة إنفاق ليست ضرورية. حدّد أي الفئات ضرورات وأيها رغبات لأكون أدق.',
      ),
      links: [...links, { title: t(...words.categories), route: '/app/categories' }],
    };
  }
  // The ids of the habits shown, so that the evidence counts purchases from these categories and
  // no others.
  const steered = new Set(wants.map(({ id }) => id));
  const { toldMonths, movements } = basis.advice;
  // Purchases in the told months that belong to the habits shown. Their number becomes the
  // evidence count, while refs carries the last ten ids at most.
  const bought = toldMonths
    .flatMap((span) => within(movements, span))
    .filter(({ meaning, categoryId }) => meaning === 'consumption' && steered.has(categoryId ?? ''))
    .map(({ transactionId }) => transactionId);
  const told = toldMonths.length;
  const months = t(`${told} ماه اخیر`, `the last ${told} months`, `آخر ${told} أشهر`);
  const name = categoryName(basis, top.id);
  const title = t(
    `از «${name}» شروع کن: معمولاً ماهی ${money.ofRials(top.usual)}.`,
    `Start with “${name}”: usually ${money.ofRials(top.usual)} a month.`,
    `ابدأ بـ«${name}»: عادةً ${money.ofRials(top.usual)} شهريًا.`,
  );
  // A usual 12,300,000 becomes 9,840,000 after the fifth is taken off, and is rounded up to
  // 10,000,000. Rounding up keeps the cap from being stricter than a fifth less.
  const cap = Math.ceil((top.usual * lessByFifth) / fullAmount) * fullAmount;
  // Rounding up can lift the cap of a small habit above what is spent: 900,000 gives 720,000 and
  // then 1,000,000. Such a cap would save nothing, so the step is left out. It also keeps the
  // step's effect, usual minus cap, above zero.
  const canCap = sentences.capIt(facts, top.id) !== null && cap < top.usual;
  return {
    text: title,
    advice: {
      family: 'spend',
      code: 'spend.cut_down',
      title,
      explain: [],
      drivers: wants.map(
        ({ id, rials, usual }): SentDriver => ({
          label: categoryName(basis, id),
          amount: inTomans(rials),
          usual: inTomans(usual),
        }),
      ),
      plan: [
        ...(canCap
          ? [
              {
                n: 1,
                title: t(
                  `برای «${name}» ماهی ${money.ofRials(cap)} سقف بگذار`,
                  `Cap “${name}” at ${money.ofRials(cap)} a month`,
                  `ضع حدًا لـ«${name}» قدره ${money.ofRials(cap)} شهريًا`,
                ),
                effect: inTomans(top.usual - cap),
                action: {
                  kind: 'draft',
                  draft: {
                    type: 'create_budget',
                    summary: name,
                    payload: { categoryId: top.id, amount: cap },
                    fields: [{ label: t(...words.category), value: name }],
                  },
                },
              } satisfies SentStep,
            ]
          : []),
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
      evidence: bought.length > 0 ? { count: bought.length, period: months, refs: bought.slice(-10) } : undefined,
      honesty: [
        t(
          'نیازها حساب نشده‌اند؛ فقط خرج‌هایی که دست خودت است.',
          'Needs are left out: this is only spending you can change.',
          'الضروريات غير محسوبة: هذا فقط ما يمكنك التحكم فيه.',
        ),
      ],
    },
    links,
  };
}

/** Where money helps most that nobody reckoned with: first what presses, then what costs, then what is still missing. */
function extraMoney({ basis }: Question): Answer {
  // Works from the advice alone and takes no amount from the question, so it gives an order of
  // uses and does not divide a sum.
  const { t, money, advice, now } = basis;
  const { reserve, lacking, monthEnd } = advice;
  // Day numbers are compared strictly, so what is due today is not overdue yet.
  const late = advice.payables.filter(({ day }) => day < dayNumber(now)).reduce((sum, { rials }) => sum + rials, 0);
  // A negative monthEnd is a shortfall, hence the minus. The larger of the two counts, not their
  // sum: lacking 2 million with monthEnd at -5 million gives 5 million. With neither, the 0 drops
  // the line.
  const short = Math.max(lacking, -monthEnd, 0);
  // The order of this array is the order of the advice. A condition that fails leaves false, which
  // the filter removes; the last line has no condition, so the list is never empty.
  const lines = [
    late > 0 &&
      t(
        `سررسیدهای عقب‌افتاده را بده: ${money.ofRials(late)}`,
        `Pay what is overdue: ${money.ofRials(late)}`,
        `ادفع المتأخر: ${money.ofRials(late)}`,
      ),
    short > 0 &&
      t(
        `کسری تا آخر ماه را بپوشان: ${money.ofRials(short)}`,
        `Cover what is missing until month end: ${money.ofRials(short)}`,
        `غطِّ النقص حتى نهاية الشهر: ${money.ofRials(short)}`,
      ),
    (reserve === null || reserve < enoughReserve) &&
      t(
        'پس‌اندازت را به اندازه‌ی سه ماه نیازهایت برسان',
        'Build a reserve for the needs of three months',
        'اجعل احتياطيك يكفي حاجات ثلاثة أشهر',
      ),
    t(
      'بقیه را برای نزدیک‌ترین هدفت کنار بگذار یا بدهی سوددار را زودتر صاف کن',
      'Put the rest into your nearest goal, or pay off a debt that costs interest',
      'ضع الباقي في أقرب أهدافك أو سدّد دينًا بفائدة',
    ),
  ].filter((line) => line !== false);
  // Numbers are given after the filter, so they run from 1 without gaps whichever lines were
  // dropped.
  return {
    text: [
      t('به این ترتیب بیشتر به کارت می‌آید:', 'In this order it helps most:', 'بهذا الترتيب يفيدك أكثر:'),
      lines.map((line, index) => `${index + 1}. ${line}`).join('\n'),
    ].join('\n\n'),
    links: [{ title: t('هدف‌های پس‌انداز', 'Savings goals', 'أهداف التوفير'), route: '/app/hadaf' }],
  };
}

/** In months of what the household needs. */
const enoughReserve = 3;

/** How long the household could live on what it has put aside. */
function reserve({ basis, reading }: Question): Answer {
  // Reads the reserve as a count of months, and puts the savings in money before it if the
  // question asks for a sum.
  const { t, language, advice, money } = basis;
  const links = [{ title: t('هدف‌های پس‌انداز', 'Savings goals', 'أهداف التوفير'), route: '/app/hadaf' }];
  // Without known needs there is nothing to divide by, so null gets its own text instead of a
  // count of 0 months.
  if (advice.reserve === null) {
    return {
      text: t(
        'هنوز نمی‌دانم نیازهای یک ماهت چقدر است؛ بعد از یک ماه کامل می‌گویم.',
        'I don’t know yet what a month’s needs cost you. After a whole month I can tell.',
        'لا أعرف بعد كم تكلف حاجات شهر. بعد شهر كامل أستطيع إخبارك.',
      ),
      links,
    };
  }
  const months = formatNumber(advice.reserve, { decimals: 1, language });
  const text = t(
    `اگر درآمدی نباشد، پولت حدود ${months} ماه برای نیازهایت کافی است.`,
    `Without any income, your money would cover your needs for about ${months} months.`,
    `من دون أي دخل، يكفي مالك حاجاتك نحو ${months} أشهر.`,
  );
  // "برای روز مبادا چقدر پس‌انداز داریم؟"
  const { savings } = advice.atHand;
  // The sum in front needs three things: savings above zero, a word for how much, and no mention
  // of months. "How much is in our reserve" gets it; "how much do we have, in months" gets the
  // count alone.
  const held =
    savings > 0 && /چق|چند|how much|كم/iu.test(reading.text) && !/ماه|month|شهر/iu.test(reading.text)
      ? t(
          `${money.ofRials(savings)} در پس‌اندازت هست. `,
          `Your savings hold ${money.ofRials(savings)}. `,
          `في مدخراتك ${money.ofRials(savings)}. `,
        )
      : '';
  const advised = t(
    'سه ماه خیال آدم را راحت می‌کند.',
    'Three months let you sleep well.',
    'ثلاثة أشهر تمنحك راحة البال.',
  );
  // The advice is added only below three months: 2.5 gets it, exactly 3 does not.
  return { text: `${held}${text}${advice.reserve < enoughReserve ? ` ${advised}` : ''}`, links };
}

/**
 * Binds tool names to the functions above. capacity, extraMoney and reserve reply to every
 * question, while cutDown may return undefined. forInstallment has no entry of its own and is
 * reached through capacity with args.of set to "loans".
 */
export const savingTools = {
  get_reserve: tool(['پس‌انداز اضطراری', 'emergency savings', 'احتياطي الطوارئ'], ['analyze_savings_capacity'], reserve),
  use_extra_money: tool(
    ['ظرفیت پس‌انداز', 'saving capacity', 'القدرة على الادخار'],
    ['analyze_savings_capacity'],
    extraMoney,
  ),
  analyze_savings_capacity: tool(
    ['ظرفیت پس‌انداز', 'saving capacity', 'القدرة على الادخار'],
    ['analyze_savings_capacity'],
    capacity,
  ),
  cut_spending: tool(['روند خرج', 'spending trend', 'اتجاه الإنفاق'], ['analyze_spending_trends'], cutDown),
};
