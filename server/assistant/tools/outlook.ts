// Whether the money lasts, how the household stands, and how the month is divided.

import { leftAtMonthEnd, purseOf, spendingAnswer } from '#core/model/advice/may-spend.ts';
import type { SentAdvice, SentStep } from '#core/model/assistant-advice.ts';
import { dayNumber, startOfDay } from '#core/model/day-number.ts';
import type { OpenDue } from '#core/model/dues.ts';
import { formatNumber, formatPercent } from '#core/model/format.ts';
import { addMonths, formatJalaliDateShort, jalaliMonthStart, toJalali, yearMonthOf } from '#core/model/jalali.ts';
import { RecurringTransaction } from '#core/model/records/recurring-transaction.ts';
import { booksFor } from '#server/features/advice/advice.ts';
import { monthPlanOf } from '#server/features/plan/month-plan.ts';
import { transactionsBetween } from '#server/features/transactions/transactions.ts';
import type { Question } from '../question.ts';
import { type Answer, inTomans, listed, tool } from '../tool.ts';
import { accountAhead } from './account-ahead.ts';
import { betterOff } from './better-off.ts';
import { dayOfDue, findDues, nameOfDue } from './due-query.ts';
import { earlier } from './earlier-money.ts';
import { whoseIn } from './incomes/whose.ts';
import { monthEndText, perDayText } from './lasting.ts';
import { monthAhead } from './months-ahead.ts';
import { withoutHabits } from './spared.ts';
import { whatIf } from './what-if.ts';

/**
 * Answers four kinds of question: whether the money lasts, when income comes, how the household
 * stands and how the month is divided. The forecast and the health summary build the same purse
 * from `advice`, so both speak of the same sum left at month end; the income answer reads the next
 * income from `advice` too, while the division comes from the month plan. Narrower questions, such
 * as one about an account, a supposition or wages already received, go to helpers before the
 * general answer is built. A question about a time that an answer does not cover yields undefined.
 * The handlers are registered at the bottom.
 */
const hadMoney = /(?<!\p{L})(?:پول|موجودی).*(?<!\p{L})(?:داشت(?:م|یم)|بود)(?!\p{L})/u;
/** Whether the money lasts, and what a day may cost: the sentences of home, with what drives them and one thing to do. */
function outlook(question: Question): Answer | undefined {
  // Final for accounts: even an undefined result does not go on to the forecast of the household.
  if (question.args.of === 'account') return accountAhead(question);
  // "اول سال چقدر پول داشتم؟", asked on that day.
  if (hadMoney.test(question.text)) return earlier(question);
  // The order decides who answers: a supposition first, then spending without some habits, then a
  // month ahead. The general forecast is reached only when none of them has an answer.
  const supposed = whatIf(question) ?? withoutHabits(question);
  if (supposed) return supposed;
  const ahead = monthAhead(question);
  if (ahead) return ahead;
  const { basis, args, period } = question;
  const { t, money, advice, now, language } = basis;
  // It looks ahead to the end of this month, and at today; of other times it knows nothing.
  const monthEnd = +jalaliMonthStart(addMonths(yearMonthOf(now), 1));
  // Ends of periods that are accepted as they stand: the start of next month, which closes this
  // one, and the start of tomorrow, which closes today.
  const known = [monthEnd, +startOfDay(now, 1)];
  // "پولمون تا بیستم میرسه؟": if it lasts until the month's end, it does so until then.
  const isWithin = period && +period.to > now && +period.to < monthEnd;
  // Leaves when a period was named that fits none of the cases. Asked on the 10th, "until the
  // 20th" is within the month and goes on, while a period ending in the middle of next month is
  // declined unless its `ahead` starts exactly at the month's end. A missing `ahead` counts as 0,
  // which cannot equal that moment.
  if (period && !isWithin && !known.includes(+period.to) && +(period.ahead?.from ?? 0) !== monthEnd) return;
  const purse = purseOf(advice, true);
  // Two ready sentences, one for the month and one for a day; the code below allows for the second
  // being absent.
  const { month, day } = spendingAnswer(purse, { language, amount: money.ofRials });
  const left = leftAtMonthEnd(purse);
  const { toPayThisMonth, usual, usualThisMonth, comingThisMonth, nextIncome, atHand } = advice;
  // A question about a day that also names the month is treated as one about the month.
  const isOfDay = args.about === 'day' && args.of !== 'month';
  // The leading sentence becomes the text and sets the tone; the other is kept for the
  // explanation. Without a sentence for the day, the month leads even when the day was asked for.
  const [first, second] = isOfDay && day ? [day, month] : [month, day];
  // A more exact text replaces the first sentence where there is one. The tone is still read from
  // `first`, so the plan below does not depend on this choice.
  const text = (isOfDay ? perDayText(question, purse) : monthEndText(question, purse)) ?? first.text;
  // What the result rests on, in tomans. Money set aside is subtracted from what is at hand, and
  // amounts of zero or less are dropped at the end, so the list may be empty.
  const drivers = [
    { label: t('در دسترس', 'At hand', 'المتاح'), amount: inTomans(atHand.rials - atHand.setAside) },
    {
      label: t('سررسیدهای این ماه', 'Payments due this month', 'استحقاقات هذا الشهر'),
      amount: inTomans(toPayThisMonth),
    },
    {
      label: t('خرج همیشگی تا آخر ماه', 'Usual spending until month end', 'الإنفاق المعتاد حتى نهاية الشهر'),
      amount: inTomans(usualThisMonth),
    },
    {
      label: t('درآمدی که تا آخر ماه می‌رسد', 'Income until month end', 'الدخل حتى نهاية الشهر'),
      amount: inTomans(comingThisMonth),
    },
  ].filter(({ amount }) => amount > 0);
  // The uncertainty lies in the usual spending still to come, 15 percent of it either way. With
  // 20,000,000 rials of it left and 10,000,000 expected at month end, the range runs from
  // 7,000,000 to 13,000,000 rials. It narrows as that spending shrinks, and is nil when there is
  // none.
  const spread = usualThisMonth * 0.15;
  // The look at payments due is offered only if some are due this month; the hint about spending
  // less does not depend on that. The whole plan is left out further down when the tone is 'ok'.
  const plan: readonly SentStep[] = [
    ...(toPayThisMonth > 0
      ? [
          {
            n: 1,
            title: t('سررسیدهای پیشِ رو را ببین', 'Look at what is due next', 'انظر إلى الاستحقاقات القادمة'),
            action: { kind: 'link', route: '/app/calendar' },
          } satisfies SentStep,
        ]
      : []),
    {
      n: 2,
      title: t('ببین کجا می‌شود کمتر خرج کرد', 'See where you could spend less', 'انظر أين يمكنك تقليل الإنفاق'),
      action: { kind: 'ask', question: t('چطور کمترش کنم؟', 'How can I cut this down?', 'كيف أقلّل هذا؟') },
    },
  ];
  const links = [
    { title: t('تقویم سررسیدها', 'Calendar of payments due', 'تقويم الاستحقاقات'), route: '/app/calendar' },
  ];
  // Where nothing was ever recorded, one sentence says all there is.
  if (!purse.hasHistory && toPayThisMonth === 0) return { text: first.text };
  // An unknown usual spending (`usual` is null) shows twice: `wide` marks the range, and `honesty`
  // says that only payments due were counted. The payday is asked for only if the books hold none
  // and the next income has no better source than the month's end.
  const advised: SentAdvice = {
    family: 'cash',
    code: 'cash.month_end',
    title: text,
    explain: second ? [second.text] : [],
    drivers,
    plan: first.tone === 'ok' ? [] : plan,
    range: {
      of:
        comingThisMonth > 0
          ? t(
              'مانده‌ی آخر ماه، با درآمدی که تا آن روز می‌رسد',
              'Left at month end, with the income until then',
              'المتبقي في نهاية الشهر، مع الدخل حتى ذلك اليوم',
            )
          : t('مانده‌ی آخر ماه', 'Left at month end', 'المتبقي في نهاية الشهر'),
      low: inTomans(left - spread),
      mid: inTomans(left),
      high: inTomans(left + spread),
      unit: 'toman',
      wide: usual === null ? true : undefined,
    },
    honesty:
      usual === null
        ? [
            t(
              'هنوز نمی‌دانم معمولاً چقدر خرج می‌کنی؛ فقط سررسیدها حساب شده‌اند.',
              'I don’t know yet what you usually spend; only payments due are counted.',
              'لا أعرف بعد إنفاقك المعتاد؛ حُسبت الاستحقاقات فقط.',
            ),
          ]
        : [],
    needs:
      booksFor(basis, now).payday === null && nextIncome.source === 'monthEnd'
        ? [
            {
              key: 'payday_day',
              type: 'number',
              question: t(
                'حقوقت روز چندم ماه می‌آید؟',
                'On which day of the month does your salary come?',
                'في أي يوم من الشهر يصل راتبك؟',
              ),
            },
          ]
        : undefined,
  };
  return { text, advice: advised, links };
}

/** "حقوقم کی واریز شد": the last of each wage that comes again and again. */
function lastWages({ basis }: Question): Answer | undefined {
  // Matches recurring incomes to recorded transactions by title.
  const { db, owner, now, money, language, recordsOf, t } = basis;
  const wages = recordsOf('recurring-transaction', RecurringTransaction).filter(
    ({ transactionType, title }) => transactionType === 'daramad' && title,
  );
  // Seventy days back, so that a monthly wage is still found when its latest payment is late; the
  // end at the start of tomorrow includes today.
  const recent = transactionsBetween(db, owner, startOfDay(now, -70), startOfDay(now, 1));
  // The description must equal the title exactly, and the first match in the list is taken. A wage
  // without a match is dropped, and if none has one there is no answer.
  const last = wages.flatMap(({ title }) => recent.find((one) => one.description === title) ?? []);
  if (last.length === 0) return;
  const lines = last.map(
    ({ description, mablagh, currencyId, tarikh }) =>
      `${description}: ${formatJalaliDateShort(tarikh!, now, language)}${t('، ', ', ', '، ')}${money.own(mablagh, currencyId)}`,
  );
  return { text: listed(lines), about: last.map(({ id }) => id), links: [] };
}

/** When money comes in next, and how anybody knows. */
const asksMonthDay = /چندم|چه روزی|what day|which day|أي يوم|يا يوم/iu;

const mostComing = 3;

/** "تا حقوق امیر چند روز مانده؟", "حقوق نرگس چندم می‌آید؟" */
function comingOn({ basis, text }: Question, due: OpenDue): string {
  // Builds the sentence for a single coming income.
  const { t, now, language } = basis;
  const { title = '', date } = due;
  // Counts calendar days, not hours: late in the evening, an income of tomorrow is still 1 day
  // away.
  const days = dayNumber(date) - dayNumber(now);
  // "In so many days" does not fit a date that is today or past, and the longer sentences need a
  // title, so both cases get the plain form of name and day.
  if (!title || days <= 0) return `${nameOfDue(basis, due)}: ${dayOfDue(basis, date)}`;
  const day = formatJalaliDateShort(date, now, language);
  const left = t(`${days} روز دیگر`, `in ${days === 1 ? '1 day' : `${days} days`}`, `بعد ${days} أيام`);
  // Only an income that comes every single month has a fixed day to name. One with an interval
  // count of 2 gets the sentence with the date alone, even if the day of the month was asked for.
  const isMonthly = due.kind === 'recurring' && due.record.interval === 'mahane' && due.record.intervalCount === 1;
  if (!isMonthly || !asksMonthDay.test(text))
    return t(
      `«${title}» ${left} می‌آید، ${day}.`,
      `“${title}” comes ${left}, on ${day}.`,
      `«${title}» يصل ${left}، في ${day}.`,
    );
  // The day is taken from the Jalali date of the next payment, not from a Gregorian one.
  const { day: each } = toJalali(date);
  return t(
    `«${title}» روز ${each} هر ماه می‌آید؛ بعدی ${day} است، ${left}.`,
    `“${title}” comes on day ${each} of each month. The next one is on ${day}, ${left}.`,
    `«${title}» يصل في اليوم ${each} من كل شهر؛ القادم في ${day}، ${left}.`,
  );
}

/**
 * Three ways in: money that already came goes to `lastWages`, a question with pieces left is
 * matched to recurring incomes, and the rest is answered from the next income in `advice`. The
 * first two are final, even where they find nothing.
 */
function comingIncome(question: Question): Answer | undefined {
  const { basis } = question;
  if (question.has('came', 'got')) return lastWages(question);
  if (question.pieces.length > 0) {
    const found = findDues(question, ['recurring'], true, 'in');
    const { earners } = whoseIn(question);
    // Tells by the title alone whether an income belongs to a named earner.
    const isTheirs = ({ title = '' }: OpenDue) => earners.some(({ name }) => title.includes(name));
    // "حقوقا کی میان"
    const all = found?.late[0] ? [found.late[0]] : (found?.dues ?? []);
    // If something is late, `all` holds only the first late one, since that is what is being
    // waited for. Incomes of the named earners push out the others, but only if at least one title
    // mentions them; otherwise all stay. At most three are shown.
    const coming = (all.some(isTheirs) ? all.filter(isTheirs) : all).slice(0, mostComing);
    if (coming.length === 0) return;
    return { text: listed(coming.map((due) => comingOn(question, due))), links: [] };
  }
  const { t, now, advice, language } = basis;
  // `source` tells how the date was found and has to be looked at before the date is used.
  const { date, days, source } = advice.nextIncome;
  const day = formatJalaliDateShort(date, now, language);
  const links = [
    { title: t('تراکنش‌های تکرارشونده', 'Recurring transactions', 'المعاملات المتكررة'), route: '/app/recurring' },
  ];
  // Here the date is merely the end of the month and no known payday, so the answer asks for a
  // recurring income to be recorded instead of naming a day.
  if (source === 'monthEnd') {
    return {
      text: t(
        'هنوز نمی‌دانم حقوقت کی می‌آید. آن را تکرارشونده ثبت کن تا یادم بماند.',
        'I don’t know yet when your salary comes. Record it as a recurring income, and I will.',
        'لا أعرف بعد متى يصل راتبك. سجّله دخلًا متكررًا لأتذكره.',
      ),
      links,
    };
  }
  // An expected date of today or earlier means the income is not recorded yet. This has to come
  // before the last answer, which speaks of days still to go.
  if (dayNumber(date) <= dayNumber(now)) {
    return {
      text: t(
        `درآمد بعدی‌ات باید ${day} برسد؛ هنوز ثبت نشده.`,
        `Your next income was due on ${day}; it is not recorded yet.`,
        `كان موعد دخلك القادم ${day}؛ لم يُسجَّل بعد.`,
      ),
      links,
    };
  }
  return {
    text: t(
      `درآمد بعدی‌ات ${day} می‌آید، ${days} روز دیگر.`,
      `Your next income comes on ${day}, in ${days === 1 ? '1 day' : `${days} days`}.`,
      `يصل دخلك القادم في ${day}، بعد ${days} أيام.`,
    ),
    links,
  };
}

/**
 * Comparisons go to `betterOff`, and the summary itself is given only for the present month, as
 * its figures describe the current state.
 */
function health(question: Question): Answer | undefined {
  if (question.args.of === 'compared') return betterOff(question);
  if (!question.isNow('month')) return;
  const { basis } = question;
  const { t, money, advice, language } = basis;
  const { capacity, reserve, plan, isAllWell, netWorth } = advice;
  const purse = purseOf(advice, true);
  // An empty household is not praised.
  if (!purse.hasHistory && advice.toPayThisMonth === 0)
    return { text: spendingAnswer(purse, { language, amount: money.ofRials }).month.text };
  // The same figure as in the forecast; below zero it is the amount that will be missing.
  const left = leftAtMonthEnd(purse);
  const share = plan.duesShare;
  const months = formatNumber(reserve ?? 0, { decimals: 1, language });
  // Figures that are unknown (null) turn into `false` and are filtered out at the end, so the list
  // has between two and five lines. Negative amounts are negated for the wording: -3,000,000 reads
  // as 3,000,000 missing. A capacity of exactly 0 counts as money left, and a share of 0.35 is
  // shown as 35 percent.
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
        `${formatPercent(share * 100, language)} of your income goes to payments due`,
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
  // The opening sentence depends on `isAllWell` alone, not on the lines, so it can be cheerful
  // above a line that reports a shortage.
  return {
    text: [
      isAllWell
        ? t(
            'اوضاع خوب است: چیزی عقب نیفتاده و بودجه‌ای رد نشده.',
            'All is well: nothing is late and no budget is exceeded.',
            'الوضع جيد: لا شيء متأخر ولم تُتجاوز أي ميزانية.',
          )
        : t('چند چیز مراقبت می‌خواهد.', 'A few things need attention.', 'بعض الأمور تحتاج إلى انتباه.'),
      listed(lines),
    ].join('\n\n'),
    links: [{ title: t('گزارش‌ها', 'Reports', 'التقارير'), route: '/app/reports' }],
    followups: [t('تا آخر ماه کم می‌آورم؟', 'Will I run short before month end?', 'هل سينقصني المال قبل نهاية الشهر؟')],
  };
}

/**
 * Lists the parts of the month plan with their amounts, for the present month only.
 */
function plan(question: Question): Answer | undefined {
  if (!question.isNow('month')) return;
  const { basis } = question;
  const { t, money } = basis;
  const { income, lines, shortfall } = monthPlanOf(basis);
  const links = [{ title: t('برنامه‌ی ماه', 'Plan of the month', 'خطة الشهر'), route: '/app/plan' }];
  // Without income there is nothing to divide, so the answer says what has to be recorded first.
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
  // An empty string when nothing is missing; `filter(Boolean)` below removes it, so no blank
  // paragraph trails the text.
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

/**
 * Ties the name of each tool to its handler, with a label in three languages. The second argument
 * need not repeat the key: the next income lists `list_recurring`, and the month plan lists two
 * names.
 */
export const outlookTools = {
  analyze_cashflow_forecast: tool(
    ['پیش‌بینی نقدینگی', 'cash-flow forecast', 'توقع السيولة'],
    ['analyze_cashflow_forecast'],
    outlook,
  ),
  get_next_income: tool(['تکرارشونده‌ها', 'recurring income', 'الدخل المتكرر'], ['list_recurring'], comingIncome),
  get_financial_health: tool(['سلامت مالی', 'financial health', 'الصحة المالية'], ['get_financial_health'], health),
  get_month_plan: tool(['برنامه‌ی ماه', 'monthly plan', 'خطة الشهر'], ['get_month_report', 'list_savings_goals'], plan),
};
