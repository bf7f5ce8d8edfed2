// What has to be paid and what others owe: the dues of the calendar, loans, cheques, debts and shared bills.
import { readBooks } from '#core/model/advice/figures.ts';
import { isChequeReceived } from '#core/model/cheques.ts';
import { dayNumber, startOfDay } from '#core/model/day-number.ts';
import { isDebtOwed, repaymentProgress } from '#core/model/debts.ts';
import type { Due } from '#core/model/due.ts';
import { dueOfCheque, duesOf } from '#core/model/dues.ts';
import { debtFreeDayOf } from '#core/model/installments/debt-free-day.ts';
import { upcomingDuesByMonth } from '#core/model/installments/due-months.ts';
import { isReceivable, isSettled, monthlyAmount, planRemaining } from '#core/model/installments/plan.ts';
import { remainingSummaryOf } from '#core/model/installments/remaining-summary.ts';
import { formatJalaliDateShort, jalaliMonthStart } from '#core/model/jalali.ts';
import type { TextTriple } from '#core/model/language.ts';
import { readAmount } from '#core/model/money.ts';
import { expectedAmount } from '#core/model/occurrences.ts';
import { Aghsat } from '#core/model/records/aghsat.ts';
import { Chek } from '#core/model/records/chek.ts';
import { contactName } from '#core/model/records/contract.ts';
import { RecurringTransaction } from '#core/model/records/recurring-transaction.ts';
import { Talab, TalabPardakht } from '#core/model/records/talab.ts';
import { isRuleEnded } from '#core/model/recurring.ts';
import { booksFor } from '#server/features/advice/advice.ts';
import type { Basis } from '#server/features/plan/basis.ts';
import { type Answer, listed, type Question, tool } from '../tool.ts';

const inRialsOf = ({ rates }: Basis) => rates.inRials.bind(rates);

const kindNames: Readonly<Record<string, TextTriple>> = {
  aghsat: ['قسط', 'Installment', 'قسط'],
  chek: ['چک', 'Cheque', 'شيك'],
  talab: ['بدهی', 'Debt', 'دين'],
  recurring: ['پرداخت تکراری', 'Recurring payment', 'دفعة متكررة'],
  buildingCharge: ['شارژ ساختمان', 'Building charge', 'رسوم المبنى'],
};

const nameOfDue = ({ t }: Basis, { kind, title }: Due): string => {
  const of = t(...(kindNames[kind] ?? kindNames.recurring!));
  return title ? `${of} «${title}»` : of;
};

/** When, as the list of dues says it: late ones first. */
function dayOfDue({ t, now, language }: Basis, date: Due['date']): string {
  const days = dayNumber(date) - dayNumber(now);
  if (days === 0) return t('امروز', 'today', 'اليوم');
  const day = formatJalaliDateShort(date, now, language);
  if (days > 0) return day;
  return t(
    `${day}، ${-days} روز عقب`,
    `${day}, ${-days === 1 ? '1 day' : `${-days} days`} late`,
    `${day}، متأخر ${-days} أيام`,
  );
}

const usualView = 30;

function dueSoon({ basis, period, args }: Question): Answer {
  const { t, money, now } = basis;
  const isLate = args.about === 'late';
  const until = isLate ? startOfDay(now) : period && +period.to > now ? period.to : startOfDay(now, usualView + 1);
  const dues = duesOf(readBooks(booksFor(basis, now)), now, startOfDay(until, -1)).filter(
    ({ date, flow }) =>
      flow !== 'none' && (!period || dayNumber(date) >= dayNumber(period.from) || dayNumber(date) < dayNumber(now)),
  );
  const out = dues.filter(({ flow }) => flow === 'out');
  const inRials = inRialsOf(basis);
  const sum = money.ofRials(
    out.reduce((total, due) => total + (inRials(due.amount ?? 0, due.currencyId ?? null) ?? 0), 0),
  );
  const links = [{ title: t('تقویم سررسیدها', 'Calendar of dues', 'تقويم الاستحقاقات'), route: '/app/calendar' }];
  const when = isLate
    ? t('از قبل', 'From before', 'من قبل')
    : (period?.name ?? t('تا ۳۰ روز آینده', 'Within the next 30 days', 'خلال الأيام الثلاثين القادمة'));
  if (dues.length === 0) {
    return { text: t(`${when} سررسیدی نداری.`, `${when}: nothing is due.`, `${when}: لا استحقاقات.`), links };
  }
  const lines = dues.slice(0, 8).map((due) => {
    const amount = due.amount === undefined ? '' : ` ${money.own(due.amount, due.currencyId)}`;
    const sign = due.flow === 'in' ? t('، دریافتی', ', to you', '، لك') : '';
    return `${nameOfDue(basis, due)}:${amount}، ${dayOfDue(basis, due.date)}${sign}`;
  });
  const more =
    dues.length > lines.length
      ? t(
          `و ${dues.length - lines.length} مورد دیگر`,
          `And ${dues.length - lines.length} more`,
          `و${dues.length - lines.length} غيرها`,
        )
      : '';
  return {
    text: [
      out.length > 0
        ? t(`${when} ${sum} باید بپردازی.`, `${when} you have ${sum} to pay.`, `${when} عليك دفع ${sum}.`)
        : t(`${when} چیزی برای پرداخت نیست.`, `${when} there is nothing to pay.`, `${when} لا شيء للدفع.`),
      listed([...lines, ...(more ? [more] : [])]),
    ].join('\n\n'),
    links,
  };
}

const plansOf = ({ recordsOf }: Basis) => recordsOf('aghsat', Aghsat).filter((plan) => !isReceivable(plan));
const planRoute = (id: string) => `/app/aghsat/${encodeURIComponent(id)}`;
const toPlans = ({ t }: Basis) => ({ title: t('اقساط', 'Installments', 'الأقساط'), route: '/app/aghsat' });

function installments(question: Question): Answer | undefined {
  const { basis, args, period } = question;
  const { t, money, now, language } = basis;
  const named = question.named('plan');
  const plans = plansOf(basis).filter(({ id }) => !named || id === named.id);
  const open = plans.filter((plan) => !isSettled(plan));
  const links = [named ? { title: named.name, route: planRoute(named.id) } : toPlans(basis)];
  if (open.length === 0) {
    return { text: t('قسطی برای پرداخت نداری.', 'You have no installments to pay.', 'لا أقساط عليك.'), links };
  }
  const { months } = upcomingDuesByMonth(open, inRialsOf(basis), now);
  const left = money.ofRials(remainingSummaryOf(open, inRialsOf(basis)).totalRemaining);
  if (args.about === 'end') {
    const end = debtFreeDayOf(open, now);
    return {
      text: end
        ? t(
            `آخرین قسطت ${formatJalaliDateShort(end.lastDueDate, now, language)} است؛ هنوز ${left} مانده.`,
            `Your last installment is on ${formatJalaliDateShort(end.lastDueDate, now, language)}; ${left} is still to be paid.`,
            `آخر قسط لك في ${formatJalaliDateShort(end.lastDueDate, now, language)}؛ بقي ${left}.`,
          )
        : t(
            `تاریخ پایان قسط‌هایت معلوم نیست؛ ${left} مانده.`,
            `Nobody knows yet when they end; ${left} is left.`,
            `موعد انتهاء أقساطك غير معروف؛ بقي ${left}.`,
          ),
      links,
    };
  }
  if (args.about === 'month' || period) {
    const month = months.find((own) => !period || +jalaliMonthStart(own) === +period.from);
    if (period && (period.kind !== 'month' || +period.to <= now)) return;
    const total = money.ofRials(month?.total ?? 0);
    const name = period?.name ?? t('این ماه', 'This month', 'هذا الشهر');
    const lines = (month?.dues ?? []).map(
      ({ plan, item }) => `${plan.title}: ${money.own(item.left, plan.currencyId)}، ${dayOfDue(basis, item.dueDate)}`,
    );
    return {
      text: [
        t(`${name} ${total} قسط داری.`, `${name}: ${total} in installments.`, `${name}: أقساط بقيمة ${total}.`),
        listed(lines),
      ]
        .filter(Boolean)
        .join('\n\n'),
      links,
    };
  }
  const [next] = months.flatMap(({ dues }) => dues);
  const head = next
    ? t(
        `قسط بعدی «${next.plan.title}» است: ${money.own(next.item.left, next.plan.currencyId)}، ${dayOfDue(basis, next.item.dueDate)}.`,
        `The next one is “${next.plan.title}”: ${money.own(next.item.left, next.plan.currencyId)}, ${dayOfDue(basis, next.item.dueDate)}.`,
        `القسط القادم «${next.plan.title}»: ${money.own(next.item.left, next.plan.currencyId)}، ${dayOfDue(basis, next.item.dueDate)}.`,
      )
    : '';
  const rest = t(`روی هم ${left} قسط مانده است.`, `${left} is left to pay in all.`, `المتبقي إجمالًا ${left}.`);
  return {
    text: `${head} ${rest}`.trim(),
    links,
    followups: [t('کی از قسط‌هام آزاد میشم؟', 'When will I be free of my installments?', 'متى سأتحرر من أقساطي؟')],
  };
}

interface Owed {
  readonly name: string;
  readonly rials: number;
  /** What it costs to wait, in percent a year. */
  readonly interest: number;
}

function debtsOf(basis: Basis): readonly Owed[] {
  const { recordsOf, t, now } = basis;
  const inRials = inRialsOf(basis);
  const paid = Map.groupBy(recordsOf('talab-pardakht', TalabPardakht), ({ talabId }) => talabId);
  const { owes } = booksFor(basis, now).groups;
  return [
    ...plansOf(basis)
      .filter((plan) => !isSettled(plan))
      .map((plan) => ({
        name: plan.title,
        rials: inRials(planRemaining(plan), plan.currencyId) ?? 0,
        interest: readAmount(plan.aghsatBanki?.soodDarsad),
      })),
    ...recordsOf('talab', Talab)
      .filter(isDebtOwed)
      .map((debt) => ({
        name: debt.mokhatab ? contactName(debt.mokhatab) : t('بدهی', 'Debt', 'دين'),
        rials: inRials(repaymentProgress(debt, paid.get(debt.id) ?? []).remaining, debt.currencyId) ?? 0,
        interest: 0,
      })),
    { name: t('سهم دنگ', 'Shared bills', 'حصتي من الفواتير'), rials: owes, interest: 0 },
  ].filter(({ rials }) => rials > 0);
}

function debts({ basis, args }: Question): Answer {
  const { t, money, language } = basis;
  const all = debtsOf(basis);
  const total = money.ofRials(all.reduce((sum, { rials }) => sum + rials, 0));
  const links = [toPlans(basis), { title: t('بدهی و طلب', 'Debts', 'الديون'), route: '/app/talab' }];
  if (all.length === 0)
    return { text: t('بدهی بازی نداری.', 'You have no open debts.', 'لا ديون مفتوحة عليك.'), links };
  if (args.about !== 'order') {
    const lines = all
      .toSorted((a, b) => b.rials - a.rials)
      .map(({ name, rials }) => `${name}: ${money.ofRials(rials)}`);
    return {
      text: [t(`روی هم ${total} بدهی داری.`, `You owe ${total} in all.`, `مجموع ديونك ${total}.`), listed(lines)].join(
        '\n\n',
      ),
      links,
    };
  }
  // What costs most first; of equal ones the smallest, since it is soon done with.
  const ordered = all.toSorted((a, b) => b.interest - a.interest || a.rials - b.rials);
  const lines = ordered.map(({ name, rials, interest }, index) => {
    const cost = interest > 0 ? t(`، سود ${interest}٪`, `, ${interest}% interest`, `، فائدة ${interest}٪`) : '';
    const number = t(`${index + 1}`, `${index + 1}`, `${index + 1}`);
    return `${language === 'en' ? index + 1 : number}. ${name}: ${money.ofRials(rials)}${cost}`;
  });
  return {
    text: [
      t(
        'اول آن که سودش بیشتر است، بعد آن که زودتر تمام می‌شود. قسط‌های بقیه را هم سر وقت بده.',
        'First what costs the most interest, then what is soonest done. Keep paying the others on time.',
        'ابدأ بالأعلى فائدة، ثم بما ينتهي أسرع. وادفع أقساط البقية في وقتها.',
      ),
      lines.join('\n'),
    ].join('\n\n'),
    links,
  };
}

function cheques({ basis, args, period }: Question): Answer {
  const { t, money, now, advice } = basis;
  const links = [{ title: t('چک‌ها', 'Cheques', 'الشيكات'), route: '/app/chek' }];
  const open = basis
    .recordsOf('chek', Chek)
    .flatMap((cheque) => {
      const due = dueOfCheque(cheque);
      const isMeant = !period || (due && +period.from <= +new Date(due.date) && +new Date(due.date) < +period.to);
      return due && isMeant && !isChequeReceived(cheque) ? [due] : [];
    })
    .sort((a, b) => dayNumber(a.date) - dayNumber(b.date));
  const [first] = open;
  if (!first)
    return { text: t('چکی برای پرداخت نداری.', 'You have no cheques to pay.', 'لا شيكات عليك دفعها.'), links };
  if (args.about === 'cover') {
    const { payables, atHand, toPayThisMonth } = advice;
    const month = payables.filter(({ kind, day }) => kind === 'chek' && day <= dayNumber(startOfDay(now, 31)));
    const sum = money.ofRials(month.reduce((total, { rials }) => total + rials, 0));
    const own = atHand.rials - atHand.setAside;
    const [has, needs] = [money.ofRials(Math.max(own, 0)), money.ofRials(toPayThisMonth)];
    return {
      text:
        own >= toPayThisMonth
          ? t(
              `بله. چک‌هایت ${sum} است و همه‌ی سررسیدهای این ماه ${needs}؛ ${has} در دسترس داری.`,
              `Yes. Your cheques come to ${sum} and all dues of this month to ${needs}; you have ${has} at hand.`,
              `نعم. شيكاتك ${sum} وكل استحقاقات هذا الشهر ${needs}؛ ولديك ${has}.`,
            )
          : t(
              `نه. همه‌ی سررسیدهای این ماه ${needs} است و ${has} در دسترس داری.`,
              `No. All dues of this month come to ${needs}, and you have ${has} at hand.`,
              `لا. كل استحقاقات هذا الشهر ${needs} ولديك ${has}.`,
            ),
      links,
    };
  }
  const lines = open
    .slice(0, 6)
    .map(
      (due) =>
        `${due.title || t('چک', 'Cheque', 'شيك')}: ${money.own(due.amount, due.currencyId)}، ${dayOfDue(basis, due.date)}`,
    );
  const name = first.title ? `«${first.title}»` : '';
  return {
    text: [
      t(
        `نزدیک‌ترین چک ${name} است: ${money.own(first.amount, first.currencyId)}، ${dayOfDue(basis, first.date)}.`,
        `The next cheque ${name} is for ${money.own(first.amount, first.currencyId)}, ${dayOfDue(basis, first.date)}.`,
        `أقرب شيك ${name}: ${money.own(first.amount, first.currencyId)}، ${dayOfDue(basis, first.date)}.`,
      ),
      open.length > 1 ? listed(lines) : '',
    ]
      .filter(Boolean)
      .join('\n\n'),
    links,
  };
}

/** What leaves every month whatever happens. */
function commitments({ basis }: Question): Answer {
  const { recordsOf, t, money, now } = basis;
  const inRials = inRialsOf(basis);
  const payments = Map.groupBy(
    booksFor(basis, now).transactions,
    ({ recurringTransactionId }) => recurringTransactionId,
  );
  const rules = recordsOf('recurring-transaction', RecurringTransaction)
    .filter(
      (rule) =>
        rule.transactionType === 'hazine' &&
        !isRuleEnded(rule) &&
        rule.interval === 'mahane' &&
        rule.intervalCount <= 1,
    )
    .map((rule) => {
      const { amount, currencyId } = expectedAmount(rule, payments.get(rule.id) ?? []);
      return {
        name: rule.title?.trim() || t('پرداخت تکراری', 'Recurring payment', 'دفعة متكررة'),
        rials: inRials(amount, currencyId) ?? 0,
      };
    });
  const plans = plansOf(basis).map((plan) => ({
    name: plan.title,
    rials: inRials(monthlyAmount(plan), plan.currencyId) ?? 0,
  }));
  const all = [...rules, ...plans].filter(({ rials }) => rials > 0).sort((a, b) => b.rials - a.rials);
  const links = [
    { title: t('تراکنش‌های تکرارشونده', 'Recurring transactions', 'المعاملات المتكررة'), route: '/app/recurring' },
  ];
  if (all.length === 0)
    return {
      text: t('تعهد ماهانه‌ای ثبت نکرده‌ای.', 'You have no monthly commitments recorded.', 'لا التزامات شهرية مسجلة.'),
      links,
    };
  const sum = money.ofRials(all.reduce((total, { rials }) => total + rials, 0));
  return {
    text: [
      t(
        `هر ماه ${sum} تعهد ثابت داری.`,
        `You have ${sum} of fixed commitments a month.`,
        `التزاماتك الثابتة ${sum} شهريًا.`,
      ),
      listed(all.slice(0, 8).map(({ name, rials }) => `${name}: ${money.ofRials(rials)}`)),
    ].join('\n\n'),
    links,
  };
}

const asksOwnDebts = /بدهکارم|بدهکاریم|بدهی دارم|\bdo (?:i|we) owe\b|من له علي/iu;
const asksOthers = /بهم|به من|به ما|طلب|\bowes? (?:me|us)\b|مدين لي|لي عليه/iu;

function standings(question: Question): Answer {
  const { basis, text: asked } = question;
  const [ownOnly, othersOnly] = [
    asksOwnDebts.test(asked) && !asksOthers.test(asked),
    asksOthers.test(asked) && !asksOwnDebts.test(asked),
  ];
  const { recordsOf, t, money, now } = basis;
  const person = question.named('person');
  const paid = Map.groupBy(recordsOf('talab-pardakht', TalabPardakht), ({ talabId }) => talabId);
  const open = recordsOf('talab', Talab).flatMap((debt) => {
    const { remaining } = repaymentProgress(debt, paid.get(debt.id) ?? []);
    const name = debt.mokhatab ? contactName(debt.mokhatab) : '';
    const amount = money.own(remaining, debt.currencyId);
    if (remaining <= 0 || (person && debt.mokhatab?.id !== person.id)) return [];
    if (!person && (isDebtOwed(debt) ? othersOnly : ownOnly)) return [];
    return isDebtOwed(debt)
      ? t(`به ${name} ${amount} بدهکاری`, `You owe ${name} ${amount}`, `عليك لـ${name} ${amount}`)
      : t(`${name} ${amount} به تو بدهکار است`, `${name} owes you ${amount}`, `${name} مدين لك بـ${amount}`);
  });
  const { owes, isOwed } = booksFor(basis, now).groups;
  const groups = [
    owes > 0 &&
      !othersOnly &&
      t(
        `در دنگ‌ها ${money.ofRials(owes)} بدهکاری`,
        `You owe ${money.ofRials(owes)} in shared bills`,
        `عليك ${money.ofRials(owes)} في الفواتير المشتركة`,
      ),
    isOwed > 0 &&
      !ownOnly &&
      t(
        `در دنگ‌ها ${money.ofRials(isOwed)} طلب داری`,
        `Others owe you ${money.ofRials(isOwed)} in shared bills`,
        `لك ${money.ofRials(isOwed)} في الفواتير المشتركة`,
      ),
  ].filter((line) => line !== false);
  const lines = person ? open : [...open, ...groups];
  const nothing = person
    ? t(`با ${person.name} حساب بازی نداری.`, `You and ${person.name} are even.`, `لا حساب مفتوح مع ${person.name}.`)
    : ownOnly
      ? t('به کسی بدهکار نیستی.', 'You owe nobody anything.', 'لست مدينًا لأحد.')
      : othersOnly
        ? t('کسی به تو بدهکار نیست.', 'Nobody owes you anything.', 'لا أحد مدين لك.')
        : t('با کسی حساب بازی نداری.', 'Nobody owes anybody anything.', 'لا حساب مفتوح مع أحد.');
  return {
    text: lines.length > 0 ? listed(lines) : nothing,
    links: [
      { title: t('بدهی و طلب', 'Debts', 'الديون'), route: '/app/talab' },
      { title: t('دنگ', 'Shared bills', 'الفواتير المشتركة'), route: '/app/dong' },
    ],
  };
}

const duesLabel = ['سررسیدها', 'due dates', 'الاستحقاقات'] as const;

export const dueTools = {
  list_upcoming_dues: tool(duesLabel, ['list_upcoming_dues'], dueSoon, { times: 'one' }),
  list_installments: tool(['اقساط', 'installments', 'الأقساط'], ['list_installments'], installments, {
    names: ['plan'],
    times: 'one',
  }),
  analyze_debt_plan: tool(['برنامه‌ی بدهی', 'debt plan', 'خطة الديون'], ['analyze_debt_plan'], debts),
  list_cheques: tool(['چک‌ها', 'cheques', 'الشيكات'], ['list_cheques'], cheques, { times: 'one' }),
  list_recurring: tool(['تکرارشونده‌ها', 'recurring payments', 'المتكررة'], ['list_recurring'], commitments),
  list_dong_balances: tool(
    ['حساب‌وکتاب با دیگران', 'what people owe', 'الحساب مع الآخرين'],
    ['list_dong_balances'],
    standings,
    { names: ['person'] },
  ),
};
