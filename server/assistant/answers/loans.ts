// Loans and whatever else is paid off in parts: what is left, what one part is, when the next comes and when it is over.
import { formatPercent } from '#core/model/format.ts';
import { debtFreeDayOf } from '#core/model/installments/debt-free-day.ts';
import { interestRateOf } from '#core/model/installments/loan-estimate.ts';
import { isPaid, isReceivable, isSettled, planRemaining, planTotal } from '#core/model/installments/plan.ts';
import { remainingSummaryOf } from '#core/model/installments/remaining-summary.ts';
import { buildInstallmentSchedule } from '#core/model/installments/schedule.ts';
import type { When } from '#core/model/jalali.ts';
import { readAmount } from '#core/model/money.ts';
import { Aghsat } from '#core/model/records/aghsat.ts';
import type { Basis } from '#server/features/plan/basis.ts';
import { allDues, isLate, lineOfDue, rowOfDue, sumOfDues } from '../books/dues.ts';
import { type Answer, type Asked, formRows, type Row, type SlotName, type Tell } from '../form.ts';
import { read } from '../referring-words.ts';
import { dayOf, isAnswer, listed, only } from '../say.ts';
import { type Period, periodAround } from '../slots/calendar.ts';
import { isBank, type Slots } from '../slots/slots.ts';
import { factsOf, linkTo, loansRoute, ofOne, rialsOf } from './one-loan.ts';

const owed = ({ recordsOf }: Basis): readonly Aghsat[] =>
  recordsOf('aghsat', Aghsat).filter((plan) => !isReceivable(plan));

/** Of "what do we owe the bank" the shops are left out. */
function ofBanks(slots: Slots, plans: readonly Aghsat[]): readonly Aghsat[] {
  const own = slots.marks.some(({ said }) => isBank(said.split(' ').at(-1)!))
    ? plans.filter(({ aghsatType }) => aghsatType === 'banki')
    : [];
  return own.length > 0 ? own : plans;
}

const loanList = [{ title: ['اقساط', 'Installments', 'الأقساط'] as const, route: loansRoute }];
const toList = ({ t }: Basis) => loanList.map(({ title, route: to }) => ({ title: t(...title), route: to }));

const noLoan = (basis: Basis): Answer => ({
  text: basis.t('هیچ وام یا قسطی باز نیست.', 'You have no open loan.', 'لا قرض مفتوح لديك.'),
  facts: { rials: 0, count: 0, rows: [] },
  links: toList(basis),
});

/** Of all of them together: what comes next, what is left, when all is over. */
function ofAll(asked: Asked, plans: readonly Aghsat[]): Answer {
  const { basis, slots } = asked;
  const { t, money, now, rates } = basis;
  // "How much is the next installment?" is asked of one.
  const form = asked.form === 'loan.size' && read(asked.text).has('after') ? 'loan.next' : asked.form;
  const ids = new Set(plans.map(({ id }) => id));
  const dues = allDues(basis).filter(({ kind, id }) => kind === 'aghsat' && ids.has(id));
  const ahead = dues.filter((due) => !isLate(basis, due));
  const next = ahead[0] ?? dues[0];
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
    const late = ahead.length > 0 ? dues.filter((due) => isLate(basis, due)) : [];
    const lines = late.map((due) => lineOfDue(basis, due)).join(t('؛ ', '; ', '؛ '));
    const overdue = late.length > 0 ? `${t('عقب‌افتاده: ', 'Overdue: ', 'متأخر: ')}${lines}. ` : '';
    if (next)
      return {
        text: `${t('قسط بعدی: ', 'Next installment: ', 'القسط القادم: ')}${lineOfDue(basis, next)}. ${overdue}${left}`,
        facts: {
          rials: sumOfDues(basis, [next]),
          day: next.date,
          rows: ahead.slice(0, all.length).map((due) => rowOfDue(basis, due)),
        },
        links,
      };
  }
  const lines = rows.map(({ plan }) => {
    const { last, openCount } = factsOf(basis, plan);
    const count = openCount > 0 ? t(`، ${openCount} قسط`, `, ${openCount} installments`, `، ${openCount} أقساط`) : '';
    const until = last
      ? t(`، تا ${dayOf(basis, last)}`, `, until ${dayOf(basis, last)}`, `، حتى ${dayOf(basis, last)}`)
      : '';
    return `${plan.title}: ${money.own(planRemaining(plan), plan.currencyId)}${count}${until}`;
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

/** What was paid in a time, of each loan, also where no transaction tells of it. */
function paidIn({ basis }: Asked, plans: readonly Aghsat[], { from, to, name }: Period): Answer {
  const { t, money } = basis;
  const isThen = (day: When | null) => day !== null && +new Date(day) >= +from && +new Date(day) < +to;
  const parts = plans.flatMap((plan) => {
    const paid = plan.items.filter((item) => isPaid(item) && isThen(item.tarikhPardakht));
    const rials = paid.reduce((sum, { mablagh }) => sum + rialsOf(basis, plan, readAmount(mablagh)), 0);
    return paid.length > 0 ? { id: plan.id, name: plan.title, rials, count: paid.length } : [];
  });
  const [rials, count] = [
    parts.reduce((sum, one) => sum + one.rials, 0),
    parts.reduce((sum, one) => sum + one.count, 0),
  ];
  const all = money.ofRials(rials);
  const head =
    count === 0
      ? t(`${name} قسطی پرداخت نشده.`, `${name}: no installment was paid.`, `${name}: لم يُدفع أي قسط.`)
      : t(
          `${name} ${count} قسط پرداخت شده، روی هم ${all}:`,
          `${name}: ${count} installments were paid, ${all} in all:`,
          `${name}: المدفوع ${count} أقساط، المجموع ${all}:`,
        );
  const lines = parts.map(({ name: title, rials: sum, count: many }) => {
    const own = money.ofRials(sum);
    return t(`${title}: ${own} در ${many} قسط`, `${title}: ${own} in ${many}`, `${title}: ${own} في ${many}`);
  });
  return {
    text: [head, listed(lines)].filter(Boolean).join('\n\n'),
    // Of several it is what was paid that is compared, and not what is left.
    facts: {
      rials,
      count,
      rows: parts.map(({ count: _, ...row }) => ({ kind: parts.length > 1 ? 'sum' : 'plan', ...row })),
    },
    links: toList(basis),
  };
}

const ofDebts = /(?<!\p{L})(?:owe|owing|debts?|بده(?:ی|کار)\p{L}*|ديون\p{L}*|الدين)(?!\p{L})/iu;

const loan: Tell = (asked) => {
  const { basis, slots } = asked;
  const isNamed = slots.naming('what', 'who', 'account').length > 0;
  // "What do we still owe?": people, too.
  if (asked.form === 'loan.left' && slots.marks.length === 0 && ofDebts.test(asked.text))
    return asked.answerAs('owing.all');
  const named = only(asked, isNamed ? basis.recordsOf('aghsat', Aghsat) : owed(basis), ({ title }) => title, 'plan');
  if (isAnswer(named)) return named;
  // "قرض مینا چند قسط مونده؟" is asked of what others pay.
  const own = named.filter((plan) => !isReceivable(plan));
  const found = own.length > 0 ? ofBanks(slots, own) : named;
  const then = asked.form === 'loan.paid_count' ? slots.period() : undefined;
  if (then && +then.from <= basis.now) return paidIn(asked, found, then);
  const open = found.filter((plan) => !isSettled(plan));
  const [first, ...others] = open.length > 0 ? open : found;
  if (!first) return noLoan(basis);
  // "چقدر باید تا آخر سال قسط بدیم"
  const isOfTime = /^loans\.all$|_count$/.test(asked.form) || !read(asked.text).has('left', 'when');
  const ahead = isOfTime && !/\.(?:next|end|paid)$/.test(asked.form) ? slots.dueTime() : undefined;
  if (ahead && +ahead.to > basis.now) return month(asked);
  if (others.length === 0) return ofOne(asked, first);
  // "قسطو دادیم؟" is asked of all that a month brings.
  return asked.form === 'loan.paid' ? monthPaid(asked) : ofAll(asked, open);
};

/** How much all installments of a month come to: paid, late and still to come. */
const month: Tell = (asked) => {
  const { basis, slots } = asked;
  const { t, money, now } = basis;
  const { from, to, name } = slots.dueTime() ?? periodAround(now, 'month', basis.language);
  const isThen = (date: Date | null) => date !== null && +date >= +from && +date < +to;
  const plans = only(asked, owed(basis), ({ title }) => title, 'plan');
  if (isAnswer(plans)) return plans;
  const parts = ofBanks(slots, plans).flatMap((plan) =>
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
  const isMixed = left > 0 && parts.some((one) => one.left === 0);
  const lines = parts.map(({ name, rials, day, left: rest }) => {
    const paid = isMixed && rest === 0 && t('پرداخت شده', 'paid', 'مدفوع');
    return `${name}: ${[money.ofRials(rials!), dayOf(basis, day!), paid].filter(Boolean).join(t('، ', ', ', '، '))}`;
  });
  return {
    text: `${[t(`${name} روی هم ${parts.length} قسط داری: ${whole}.`, `${name}: ${parts.length} installments, ${whole} in all.`, `${name}: ${parts.length} أقساط، المجموع ${whole}.`), rest].filter(Boolean).join(' ')}\n\n${listed(lines)}`,
    facts: { rials: sum, count: parts.length, rows: parts },
    links: toList(basis),
  };
};

function monthPaid(asked: Asked): Answer {
  const told = month(asked);
  const { rows = [], count = 0 } = told.facts ?? {};
  if (count === 0) return told;
  const { t } = asked.basis;
  const open = rows.filter((row) => 'left' in row && row.left !== 0).length;
  const verdict =
    open === 0
      ? t('بله.', 'Yes.', 'نعم.')
      : open === count
        ? t('نه هنوز.', 'Not yet.', 'ليس بعد.')
        : t('نه همه‌اش.', 'Not all of them.', 'ليس كلها.');
  return { ...told, text: `${verdict} ${told.text}`, facts: { ...told.facts, yes: open === 0 } };
}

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
const order: Tell = ({ basis, slots }) => {
  const { t, money, language } = basis;
  const all = owed(basis).filter((plan) => !isSettled(plan));
  const ids = slots.marks.flatMap(({ said }) => slots.named(said, 'plan').map(({ id }) => id));
  const named = all.filter(({ id }) => ids.includes(id));
  // Of two loans that were named it is one of these.
  if (named.length > 1) slots.in('what', 'what2');
  const open = named.length > 1 ? named : all;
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
    ...{ tell: loan, key: 'debts', uses: ['when'], source },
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
