// Loans and whatever else is paid off in parts: what is left, what one part is, when the next comes and when it is over.
import { formatPercent } from '#core/model/format.ts';
import { debtFreeDayOf } from '#core/model/installments/debt-free-day.ts';
import { remainingLoanValue } from '#core/model/installments/early-payoff.ts';
import { interestRateOf } from '#core/model/installments/loan-estimate.ts';
import { isPaid, isReceivable, isSettled, planRemaining, planTotal } from '#core/model/installments/plan.ts';
import { remainingSummaryOf } from '#core/model/installments/remaining-summary.ts';
import { buildInstallmentSchedule } from '#core/model/installments/schedule.ts';
import { yearMonthOf } from '#core/model/jalali.ts';
import { readAmount } from '#core/model/money.ts';
import { Aghsat } from '#core/model/records/aghsat.ts';
import type { Basis } from '#server/features/plan/basis.ts';
import { allDues, dayOfDue, isLate, lineOfDue, rowOfDue, sumOfDues } from '../books/dues.ts';
import { type Answer, type Asked, formRows, type Row, type SlotName, type Tell } from '../form.ts';
import { dayOf, isAnswer, listed, only } from '../say.ts';
import { periodAround } from '../slots/calendar.ts';

const route = '/app/aghsat';

const owed = ({ recordsOf }: Basis): readonly Aghsat[] =>
  recordsOf('aghsat', Aghsat).filter((plan) => !isReceivable(plan));

const rialsOf = ({ rates }: Basis, plan: Aghsat, amount: number): number => rates.inRials(amount, plan.currencyId) ?? 0;

const linkTo = ({ id, title }: Aghsat) => ({ title, route: `${route}/${encodeURIComponent(id)}` });

/** What is known of one loan, as each question needs it. */
function factsOf(basis: Basis, plan: Aghsat) {
  const { now, money } = basis;
  const schedule = buildInstallmentSchedule(plan, now);
  const open = schedule.filter(({ state }) => state !== 'paid');
  const paid = plan.items
    .filter(isPaid)
    .toSorted((a, b) => +new Date(b.tarikhPardakht ?? 0) - +new Date(a.tarikhPardakht ?? 0));
  const dues = allDues(basis).filter(({ kind, id }) => kind === 'aghsat' && id === plan.id);
  return {
    own: (amount: number) => money.own(amount, plan.currencyId),
    next: dues.find((due) => !isLate(basis, due)) ?? dues[0],
    late: dues.filter((due) => isLate(basis, due)),
    last: open.at(-1)?.dueDate ?? undefined,
    ...{ openCount: open.length, paidCount: plan.tedadAghsatPardakhtShode, paid: paid[0], each: open[0]?.amount },
  };
}

type Facts = ReturnType<typeof factsOf>;

const leftOf = ({ t }: Basis, plan: Aghsat, { own, openCount }: Facts): string => {
  const left = own(planRemaining(plan));
  return openCount > 0
    ? t(
        `${left} از «${plan.title}» مانده است، در ${openCount} قسط.`,
        `${left} of “${plan.title}” is left, in ${openCount} installments.`,
        `بقي ${left} من «${plan.title}»، في ${openCount} أقساط.`,
      )
    : t(
        `${left} از «${plan.title}» مانده است.`,
        `${left} of “${plan.title}” is left.`,
        `بقي ${left} من «${plan.title}».`,
      );
};

const lateOf = (basis: Basis, { late }: Facts): string => {
  const { t, money } = basis;
  const sum = money.ofRials(sumOfDues(basis, late));
  return late.length === 0
    ? ''
    : t(
        `${late.length} قسط هم عقب افتاده: ${sum}.`,
        `${late.length} installments are overdue: ${sum}.`,
        `و${late.length} أقساط متأخرة: ${sum}.`,
      );
};

const nextOf = (basis: Basis, plan: Aghsat, { own, next }: Facts): string => {
  const { t } = basis;
  if (!next) return t('روز قسط بعدی ثبت نشده است.', 'No next day is recorded.', 'لا يوم مسجل للقسط القادم.');
  const [sum, day] = [own(next.amount), dayOfDue(basis, next.date)];
  return t(
    `قسط بعدی «${plan.title}»: ${sum}، ${day}.`,
    `Next installment of “${plan.title}”: ${sum}, ${day}.`,
    `القسط القادم من «${plan.title}»: ${sum}، ${day}.`,
  );
};

const endOf = (basis: Basis, { title }: Aghsat, { last }: Facts): string => {
  const { t } = basis;
  return last
    ? t(
        `آخرین قسط «${title}» ${dayOf(basis, last)} است.`,
        `The last installment of “${title}” is on ${dayOf(basis, last)}.`,
        `آخر قسط من «${title}» في ${dayOf(basis, last)}.`,
      )
    : t(`روز پایان «${title}» معلوم نیست.`, `Nobody knows when “${title}” ends.`, `لا يُعرف متى ينتهي «${title}».`);
};

/** Whether the installment of this month, or of the time that was named, is paid. */
function paidThen(asked: Asked, plan: Aghsat, facts: Facts): Answer {
  const { basis, slots } = asked;
  const { t, now } = basis;
  const month = yearMonthOf(slots.period()?.from ?? now);
  const isOfMonth = (at: string | null) => {
    const own = at ? yearMonthOf(at) : undefined;
    return own?.year === month.year && own.month === month.month;
  };
  const paid = plan.items.find((item) => isPaid(item) && isOfMonth(item.tarikhPardakht));
  const row = { kind: 'plan', id: plan.id, name: plan.title } as const;
  if (paid) {
    const [sum, day] = [facts.own(readAmount(paid.mablagh)), dayOf(basis, paid.tarikhPardakht!)];
    return {
      text: t(
        `بله، قسط «${plan.title}» ${day} پرداخت شد: ${sum}.`,
        `Yes, the installment of “${plan.title}” was paid on ${day}: ${sum}.`,
        `نعم، دُفع قسط «${plan.title}» في ${day}: ${sum}.`,
      ),
      facts: {
        yes: true,
        day: paid.tarikhPardakht!,
        rials: rialsOf(basis, plan, readAmount(paid.mablagh)),
        rows: [row],
      },
    };
  }
  const last = facts.paid?.tarikhPardakht;
  const before = last
    ? t(
        `آخرین پرداخت ${dayOf(basis, last)} بود.`,
        `The last payment was on ${dayOf(basis, last)}.`,
        `آخر دفعة في ${dayOf(basis, last)}.`,
      )
    : '';
  const { name } = slots.period() ?? periodAround(now, 'month', basis.language);
  const none = t(
    `${name} پرداختی برای «${plan.title}» ثبت نشده است.`,
    `${name}: no payment of “${plan.title}” is recorded.`,
    `${name}: لم تُسجَّل دفعة من «${plan.title}».`,
  );
  return {
    text: [none, lateOf(basis, facts), before, nextOf(basis, plan, facts)].filter(Boolean).join(' '),
    facts: { yes: false, ...(facts.next && { day: facts.next.date }), rows: [row] },
  };
}

function ofOne(asked: Asked, plan: Aghsat): Answer {
  const { basis, form, slots } = asked;
  const { t, now } = basis;
  const facts = factsOf(basis, plan);
  const links = [linkTo(plan)];
  const row: Row = { kind: 'plan', id: plan.id, name: plan.title, rials: rialsOf(basis, plan, planRemaining(plan)) };
  const rows = [facts.last ? { ...row, day: facts.last } : row];
  if (form === 'loan.paid' && !isSettled(plan)) return { ...paidThen(asked, plan, facts), links };
  if (isSettled(plan)) {
    const text = t(`«${plan.title}» تمام شده است.`, `“${plan.title}” is paid off.`, `«${plan.title}» سُدّد بالكامل.`);
    return { text, facts: { yes: true, rials: 0, count: 0, rows }, links };
  }
  const { next, last, each = 0, openCount, paidCount } = facts;
  if (form === 'loan.next')
    return {
      text: [nextOf(basis, plan, facts), lateOf(basis, facts), leftOf(basis, plan, facts)].filter(Boolean).join(' '),
      facts: { ...(next && { rials: rialsOf(basis, plan, next.amount), day: next.date }), rows },
      links,
    };
  if (form === 'loan.size')
    return {
      text: `${t(`هر قسط «${plan.title}» ${facts.own(each)} است.`, `One installment of “${plan.title}” is ${facts.own(each)}.`, `كل قسط من «${plan.title}» ${facts.own(each)}.`)} ${nextOf(basis, plan, facts)}`,
      facts: { rials: rialsOf(basis, plan, each), rows },
      links,
    };
  if (form === 'loan.paid_count' || form === 'loan.left_count') {
    const counts = t(
      `${paidCount} قسط از «${plan.title}» پرداخت شده و ${openCount} قسط مانده است: ${facts.own(planRemaining(plan))}.`,
      `${paidCount} installments of “${plan.title}” are paid, ${openCount} are left: ${facts.own(planRemaining(plan))}.`,
      `المدفوع من «${plan.title}» ${paidCount} أقساط، والباقي ${openCount}: ${facts.own(planRemaining(plan))}.`,
    );
    return {
      text: [counts, lateOf(basis, facts), endOf(basis, plan, facts)].filter(Boolean).join(' '),
      facts: { count: form === 'loan.left_count' ? openCount : paidCount, rials: row.rials!, rows },
      links,
    };
  }
  if (form === 'loan.end') {
    // "تا عید تموم میشه؟"
    const by = slots.period('due') ?? slots.period('when', true);
    const yes = by && last ? last < by.to : undefined;
    const said = yes === undefined ? '' : yes ? t('بله. ', 'Yes. ', 'نعم. ') : t('نه. ', 'No. ', 'لا. ');
    return {
      text: `${said}${endOf(basis, plan, facts)} ${leftOf(basis, plan, facts)}`,
      facts: { ...(last && { day: last }), ...(yes !== undefined && { yes }), rows },
      links,
    };
  }
  const value = form === 'loan.cost' ? undefined : remainingLoanValue(plan, now);
  const early =
    value && value.onPlan - value.today > 0.01 * value.onPlan && plan.aghsatBanki
      ? t(
          `اگر امروز یک‌جا تسویه کنی حدود ${facts.own(value.today)} است.`,
          `Paid off today it would be about ${facts.own(value.today)}.`,
          `لو سددته اليوم لكان حوالي ${facts.own(value.today)}.`,
        )
      : '';
  return {
    text: [leftOf(basis, plan, facts), lateOf(basis, facts), endOf(basis, plan, facts), early]
      .filter(Boolean)
      .join(' '),
    facts: { rials: row.rials!, ...(last && { day: last }), rows },
    links,
  };
}

const loanList = [{ title: ['اقساط', 'Installments', 'الأقساط'] as const, route }];
const toList = ({ t }: Basis) => loanList.map(({ title, route: to }) => ({ title: t(...title), route: to }));

const noLoan = (basis: Basis): Answer => ({
  text: basis.t('هیچ وام یا قسطی باز نیست.', 'You have no open loan.', 'لا قرض مفتوح لديك.'),
  facts: { rials: 0, count: 0, rows: [] },
  links: toList(basis),
});

/** Of all of them together: what comes next, what is left, when all is over. */
function ofAll(asked: Asked, plans: readonly Aghsat[]): Answer {
  const { basis, form, slots } = asked;
  const { t, money, now, rates } = basis;
  const ids = new Set(plans.map(({ id }) => id));
  const dues = allDues(basis).filter(({ kind, id }) => kind === 'aghsat' && ids.has(id));
  const ahead = dues.filter((due) => !isLate(basis, due));
  const [next] = ahead.length > 0 ? ahead : dues;
  const { rows, totalRemaining } = remainingSummaryOf(plans, rates.inRials.bind(rates));
  const all = rows.map(({ plan, remaining }): Row => {
    const { last } = factsOf(basis, plan);
    return { kind: 'plan', id: plan.id, name: plan.title, rials: remaining ?? 0, ...(last && { day: last }) };
  });
  const left = t(
    `روی هم ${money.ofRials(totalRemaining)} مانده است.`,
    `${money.ofRials(totalRemaining)} is left in all.`,
    `بقي ${money.ofRials(totalRemaining)} إجمالًا.`,
  );
  const links = toList(basis);
  if (form === 'loan.end') {
    // "کدوم قسطا تا عید تموم میشن؟"
    const by = slots.period('due') ?? slots.period('when', true);
    const done = by ? all.filter(({ day }) => day && +new Date(day) < +by.to) : [];
    if (done.length > 0)
      return {
        text: listed(
          done.map(({ name, day }) => {
            const last = dayOf(basis, day!);
            return t(`${name} ${last} تمام می‌شود`, `${name} ends on ${last}`, `${name} ينتهي في ${last}`);
          }),
        ),
        facts: { count: done.length, day: done.at(-1)!.day!, rows: done },
        links,
      };
    const free = debtFreeDayOf(plans, now);
    if (free)
      return {
        text: `${t(`${dayOf(basis, free.lastDueDate)} آخرین قسط است و بعد از آن قسطی نداری.`, `The last installment is on ${dayOf(basis, free.lastDueDate)}. After that you have none.`, `آخر قسط في ${dayOf(basis, free.lastDueDate)}، وبعده لا أقساط عليك.`)} ${left}`,
        facts: { day: free.lastDueDate, rials: totalRemaining, rows: all },
        links,
      };
  }
  if (form === 'loan.size') {
    const parts = plans.map((plan) => ({ plan, rials: rialsOf(basis, plan, factsOf(basis, plan).each ?? 0) }));
    const rials = parts.reduce((sum, one) => sum + one.rials, 0);
    return {
      text: `${t(`روی هم ${money.ofRials(rials)}:`, `${money.ofRials(rials)} in all:`, `المجموع ${money.ofRials(rials)}:`)}\n\n${listed(parts.map(({ plan, rials: each }) => `${plan.title}: ${money.ofRials(each)}`))}`,
      facts: {
        rials,
        rows: parts.map(({ plan, rials: each }) => ({ kind: 'plan', id: plan.id, name: plan.title, rials: each })),
      },
      links,
    };
  }
  if (form === 'loan.next' || form === 'loan.paid') {
    if (next)
      return {
        text: `${t('قسط بعدی: ', 'Next installment: ', 'القسط القادم: ')}${lineOfDue(basis, next)}. ${left}`,
        facts: {
          rials: sumOfDues(basis, [next]),
          day: next.date,
          rows: ahead.slice(0, all.length).map((due) => rowOfDue(basis, due)),
        },
        links,
      };
  }
  const lines = rows.map(({ plan }) => {
    const { last } = factsOf(basis, plan);
    const until = last
      ? t(`، تا ${dayOf(basis, last)}`, `, until ${dayOf(basis, last)}`, `، حتى ${dayOf(basis, last)}`)
      : '';
    return `${plan.title}: ${money.own(planRemaining(plan), plan.currencyId)}${until}`;
  });
  const count = t(
    `${rows.length} وام و قسط باز داری.`,
    `${rows.length} loans are open.`,
    `لديك ${rows.length} قروض مفتوحة.`,
  );
  return {
    text: `${count} ${left}\n\n${listed(lines)}`,
    facts: { rials: totalRemaining, count: rows.length, rows: all },
    links,
  };
}

const loan: Tell = (asked) => {
  const { basis } = asked;
  const plans = owed(basis);
  const found = only(asked, plans, ({ title }) => title, 'plan');
  if (isAnswer(found)) return found;
  const open = found.filter((plan) => !isSettled(plan));
  const [first, ...others] = open.length > 0 ? open : found;
  if (!first) return noLoan(basis);
  return others.length === 0 ? ofOne(asked, first) : ofAll(asked, open);
};

/** How much all installments of a month come to: paid, late and still to come. */
const month: Tell = (asked) => {
  const { basis, slots } = asked;
  const { t, money, now } = basis;
  const { from, to, name } =
    slots.period('when', true) ?? slots.period('due') ?? periodAround(now, 'month', basis.language);
  const isThen = (date: Date | null) => date !== null && +date >= +from && +date < +to;
  const parts = owed(basis).flatMap((plan) =>
    buildInstallmentSchedule(plan, now)
      // What is paid off without terms has no days but those on which it was paid.
      .map((one) => ({ ...one, day: one.dueDate ?? (one.paidAt ? new Date(one.paidAt) : null) }))
      .filter(({ day }) => isThen(day))
      .map(({ amount, left, day, state }): Row & { readonly left: number } => ({
        ...{ kind: 'plan', id: plan.id, name: plan.title, rials: rialsOf(basis, plan, amount), day: day! },
        left: state === 'paid' ? 0 : rialsOf(basis, plan, left),
      })),
  );
  if (parts.length === 0)
    return {
      text: t(`${name} قسطی نداری.`, `${name}: no installment falls due.`, `${name}: لا قسط عليك.`),
      facts: { rials: 0, count: 0, rows: [] },
    };
  const sum = parts.reduce((all, { rials }) => all + rials!, 0);
  const left = parts.reduce((all, one) => all + one.left, 0);
  const [whole, open] = [sum, left].map((rials) => money.ofRials(rials));
  const rest =
    left === 0
      ? t('همه‌اش پرداخت شده.', 'All of it is paid.', 'دُفع كله.')
      : left < sum
        ? t(`${open} از آن مانده.`, `${open} of it is still open.`, `بقي منها ${open}.`)
        : '';
  const lines = parts.map(
    ({ name, rials, day }) => `${name}: ${money.ofRials(rials!)}${t('، ', ', ', '، ')}${dayOf(basis, day!)}`,
  );
  return {
    text: `${[t(`${name} قسط‌ها روی هم ${whole} است.`, `${name}: the installments come to ${whole}.`, `${name}: الأقساط ${whole}.`), rest].filter(Boolean).join(' ')}\n\n${listed(lines)}`,
    facts: { rials: sum, count: parts.length, rows: parts },
    links: toList(basis),
  };
};

/** What a loan costs beyond what was borrowed. */
const cost: Tell = (asked) => {
  const { basis } = asked;
  const { t, language } = basis;
  const found = only(asked, owed(basis), ({ title }) => title, 'plan');
  if (isAnswer(found)) return found;
  const all = found.flatMap((plan) => {
    const [lent, count] = [readAmount(plan.aghsatBanki?.mablaghVam), plan.aghsatBanki?.teadadAghsat ?? 0];
    const rate = readAmount(plan.aghsatBanki?.soodDarsad) || interestRateOf(lent, planTotal(plan), count);
    const interest = planTotal(plan) - lent;
    if (!(lent > 0 && interest > 0)) return [];
    const sum = basis.money.own(interest, plan.currencyId);
    const yearly = rate
      ? t(
          `، سالی ${formatPercent(rate, language)}`,
          `, ${formatPercent(rate, language)} a year`,
          `، ${formatPercent(rate, language)} سنويًا`,
        )
      : '';
    return {
      rials: rialsOf(basis, plan, interest),
      text: t(
        `سود «${plan.title}» روی هم ${sum} است${yearly}.`,
        `“${plan.title}” costs ${sum} of interest in all${yearly}.`,
        `فائدة «${plan.title}» إجمالًا ${sum}${yearly}.`,
      ),
    };
  });
  const lines = all.toSorted((a, b) => b.rials - a.rials);
  if (lines.length === 0)
    return {
      text: t('شرایط و سود این وام ثبت نشده است.', 'Its terms are not recorded.', 'شروطه غير مسجلة.'),
      links: found.map(linkTo).slice(0, 1),
    };
  return {
    text: listed(lines.map(({ text }) => text)),
    facts: {
      rials: lines.reduce((sum, { rials }) => sum + rials, 0),
      rows: found.map(({ id, title }) => ({ kind: 'plan', id, name: title })),
    },
    links: found.length === 1 ? found.map(linkTo) : toList(basis),
  };
};

/** The dearest first; of equal ones the smallest, so that one is soon gone. */
const order: Tell = ({ basis }) => {
  const { t, money, language } = basis;
  const open = owed(basis).filter((plan) => !isSettled(plan));
  if (open.length === 0) return noLoan(basis);
  const rateOf = (plan: Aghsat) => readAmount(plan.aghsatBanki?.soodDarsad);
  const sorted = open.toSorted(
    (a, b) => rateOf(b) - rateOf(a) || rialsOf(basis, a, planRemaining(a)) - rialsOf(basis, b, planRemaining(b)),
  );
  const lines = sorted.map((plan) => {
    const rate = rateOf(plan);
    const interest =
      rate > 0
        ? t(
            `سود ${formatPercent(rate, language)}`,
            `${formatPercent(rate, language)} interest`,
            `فائدة ${formatPercent(rate, language)}`,
          )
        : t('بی‌سود', 'no interest', 'بلا فائدة');
    return `${plan.title}: ${interest}${t('، ', ', ', '، ')}${money.own(planRemaining(plan), plan.currencyId)}`;
  });
  return {
    text: `${t('اول آن که سودش بیشتر است، بعد آن که زودتر تمام می‌شود:', 'First the one with the most interest, then the one that is soonest gone:', 'ابدأ بالأعلى فائدة، ثم بما ينتهي أسرع:')}\n\n${listed(lines)}`,
    facts: {
      rows: sorted.map((plan) => ({
        kind: 'plan',
        id: plan.id,
        name: plan.title,
        rials: rialsOf(basis, plan, planRemaining(plan)),
      })),
    },
    links: toList(basis),
  };
};

const uses: readonly SlotName[] = ['what', 'who'];
const source = 'list_installments';

export const loanForms = {
  ...formRows('loan.next loan.left loan.left_count loan.paid_count loan.size loan.paid loan.end:debt_free', {
    ...{ tell: loan, key: 'next_installment', uses, source },
    label: ['وام و قسط', 'A loan and its installments', 'قرض وأقساطه'],
  }),
  ...formRows('loans.all', {
    ...{ tell: loan, key: 'debts', uses: [], source },
    label: ['همه‌ی وام‌ها', 'All loans', 'كل القروض'],
  }),
  ...formRows('loans.month', {
    ...{ tell: month, key: 'installments_of_month', uses: ['when'], source },
    label: ['قسط‌های یک ماه', 'The installments of a month', 'أقساط شهر'],
  }),
  ...formRows('loan.cost', {
    ...{ tell: cost, key: 'debt_order', uses, source },
    label: ['سود وام', 'What a loan costs', 'كلفة القرض'],
  }),
  ...formRows('loans.order', {
    ...{ tell: order, key: 'debt_order', uses: [], source: 'analyze_debt_plan' },
    label: ['ترتیب تسویه‌ی بدهی‌ها', 'Which loan to pay off first', 'أي قرض يُسدد أولًا'],
  }),
};
