// Loans and whatever else is paid off in parts: what is left, what one part is, when the next comes and when it is over.
import { formatPercent } from '#core/model/format.ts';
import { debtFreeDayOf } from '#core/model/installments/debt-free-day.ts';
import { interestRateOf } from '#core/model/installments/loan-estimate.ts';
import { isPaid, isReceivable, isSettled, planRemaining, planTotal } from '#core/model/installments/plan.ts';
import { remainingSummaryOf } from '#core/model/installments/remaining-summary.ts';
import { buildInstallmentSchedule } from '#core/model/installments/schedule.ts';
import { readAmount } from '#core/model/money.ts';
import { Aghsat } from '#core/model/records/aghsat.ts';
import type { Basis } from '#server/features/plan/basis.ts';
import { allDues, isLate, sumOfDues } from '../books/dues.ts';
import { type Answer, type Asked, formRows, markOf, type Row, type SlotName, type Tell } from '../form.ts';
import { linksTo } from '../pages.ts';
import { read } from '../referring-words.ts';
import { dayOf, inAll, isAnswer, listed, nothing, only, yesOrNo } from '../say.ts';
import { isIn, type Period, periodAround } from '../slots/calendar.ts';
import { isBank, type Slots } from '../slots/slots.ts';
import { tellingWords } from '../telling.ts';
import { factsOf, ofOne, rialsOf } from './one-loan.ts';
import { amountIn, leftThere, monthlySaid } from './supposed.ts';

/**
 * Answers questions about loans and installment plans: what is left, what falls due or was paid in
 * a time, what the interest costs and which to pay off first. Most questions enter through the
 * loan tell, which finds the plans meant and hands them to a single loan's answer, to the sums
 * over all of them, to the payments of a period or to the schedule of a month. Plans may be in
 * different currencies, so sums across them are made in rials, while several lists show a plan's
 * remainder in its own currency. Plans that others pay to the owner are kept out unless they are
 * named.
 */
const owed = ({ recordsOf }: Basis): readonly Aghsat[] =>
  recordsOf('aghsat', Aghsat).filter((plan) => !isReceivable(plan));

/** Of "what do we owe the bank" the shops are left out. */
function ofBanks(slots: Slots, plans: readonly Aghsat[]): readonly Aghsat[] {
  // Only the last word of each mark is tested, so a longer phrase that ends in a bank still
  // counts.
  const own = slots.marks.some(({ said }) => isBank(said.split(' ').at(-1)!))
    ? plans.filter(({ aghsatType }) => aghsatType === 'banki')
    : [];
  // When no bank plan is among them, all plans are kept, so the filter does not turn a question
  // into an empty answer.
  return own.length > 0 ? own : plans;
}

/**
 * Shared by the tells that can end up without any plan, so that they say it in the same words and
 * with the same link.
 */
const noLoan = (basis: Basis): Answer =>
  nothing(basis.t('هیچ وام یا قسطی باز نیست.', 'You have no open loan.', 'لا قرض مفتوح لديك.'), linksTo(basis, 'plan'));

/** Of all of them together: what comes next, what is left, when all is over. */
function ofAll({ basis, form, slots }: Asked, plans: readonly Aghsat[]): Answer {
  const { t, money, now, rates } = basis;
  const links = linksTo(basis, 'plan');
  // The converter is handed over as a bare function, so it is bound to keep access to its rates.
  const { rows, totalRemaining: rials } = remainingSummaryOf(plans, rates.inRials.bind(rates));
  // The facts of each plan are worked out once here and serve the lines, the rows and the forms
  // below.
  const all = rows.map(({ plan }) => ({ plan, ...factsOf(basis, plan) }));
  const sum = money.ofRials(rials);
  const left = t(`روی هم ${sum} مانده است.`, `${sum} is left in all.`, `بقي ${sum} إجمالًا.`);
  const lines = all.map(({ plan, last, openCount }) => {
    const until = last && dayOf(basis, last);
    // Parts that do not apply are false or empty and are filtered out: a plan with nothing open
    // shows neither a count nor, without a last day, an end.
    const parts = [
      money.own(planRemaining(plan), plan.currencyId),
      openCount > 0 && t(`${openCount} قسط`, `${openCount} installments`, `${openCount} أقساط`),
      until && t(`تا ${until}`, `until ${until}`, `حتى ${until}`),
    ];
    return `${plan.title}: ${parts.filter(Boolean).join(t('، ', ', ', '، '))}`;
  });
  if (form === 'loan.end') {
    // "کدوم قسطا تا عید تموم میشن؟"
    const by = slots.period('due') ?? slots.period('when', true);
    // The end of the period is exclusive: a plan whose last installment falls exactly on it is not
    // done by then. Plans without a last day are left out, and the row's day becomes the end of
    // the plan.
    const done = by ? all.flatMap(({ row, last }) => (last && last < by.to ? { ...row, day: last } : [])) : [];
    const ends = done.map(({ name, day }) => {
      const last = dayOf(basis, day);
      return t(`${name} ${last} تمام می‌شود`, `${name} ends on ${last}`, `${name} ينتهي في ${last}`);
    });
    // If nothing ends by that time, the answer goes on to the day when all of them are over.
    if (done.length > 0)
      return { text: listed(ends), facts: { count: done.length, day: done.at(-1)!.day, rows: done }, links };
    const day = debtFreeDayOf(plans, now)?.lastDueDate;
    const last = day && dayOf(basis, day);
    // Without such a day this block returns nothing, and the general count at the bottom answers
    // instead.
    if (day)
      return {
        text: `${t(`${last} آخرین قسط است و بعد از آن قسطی نداری.`, `The last installment is on ${last}. After that you have none.`, `آخر قسط في ${last}، وبعده لا أقساط عليك.`)} ${left}\n\n${listed(lines)}`,
        facts: { day, rials, rows: all.map(({ row }) => row) },
        links,
      };
  }
  if (form === 'loan.size') {
    // Here a row carries the size of one installment in rials and not what is left, so that the
    // facts agree with the question.
    const parts = all.map(({ plan, row, each }) => ({ ...row, rials: rialsOf(basis, plan, each) }));
    const whole = parts.reduce((total, one) => total + one.rials, 0);
    const lines = parts.map((one) => `${one.name}: ${money.ofRials(one.rials)}`);
    return { text: inAll(basis, money.ofRials(whole), lines), facts: { rials: whole, rows: parts }, links };
  }
  // Reached by all other forms, and by the question for the end when no day is known.
  const count = t(`${all.length} وام و قسط باز داری.`, `${all.length} open loans.`, `لديك ${all.length} قروض مفتوحة.`);
  const facts = { rials, count: all.length, rows: all.map(({ row }) => row) };
  return { text: `${count} ${left}\n\n${listed(lines)}`, facts, links };
}

/** What was paid in a time, of each loan, also where no transaction tells of it. */
function paidIn({ basis }: Asked, plans: readonly Aghsat[], period: Period): Answer {
  const { t, money } = basis;
  const { name } = period;
  const parts = plans.flatMap((plan) => {
    // Goes by the day of payment and not by the due day, so an installment paid late counts in the
    // month in which the money left.
    const paid = plan.items.filter((item) => isPaid(item) && isIn(period, item.tarikhPardakht));
    const rials = paid.reduce((sum, { mablagh }) => sum + rialsOf(basis, plan, readAmount(mablagh)), 0);
    // A plan without payments in the period yields an empty list, which flatMap drops, so it gets
    // no line of zero.
    return paid.length > 0 ? { id: plan.id, name: plan.title, rials, count: paid.length } : [];
  });
  const rials = parts.reduce((sum, one) => sum + one.rials, 0);
  const count = parts.reduce((sum, one) => sum + one.count, 0);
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
  // Of several it is what was paid that is compared, and not what is left.
  const rows = parts.map(({ count: _, ...row }): Row => ({ kind: parts.length > 1 ? 'sum' : 'plan', ...row }));
  // Without payments the list is empty and only the headline remains.
  return {
    text: [head, listed(lines)].filter(Boolean).join('\n\n'),
    facts: { rials, count, rows },
    links: linksTo(basis, 'plan'),
  };
}

/**
 * Narrows step by step: an account first, then the plans by name, then a past or coming time, and
 * only then one loan or all of them. Moving a step changes which reading wins, as each returns at
 * once.
 */
const loan: Tell = (asked) => {
  const { basis, slots } = asked;
  // Matches the forms for what is left, for the count left and for the size. The count of paid
  // ones and loans.all do not get this check.
  const there = /\.(?:left(?:_count)?|size)$/.test(asked.form) ? leftThere(asked) : undefined;
  if (there) return there;
  // With a name, all plans are searched, also those that others pay; without one, only what is
  // owed. So money lent is found when asked for but does not slip into a general answer.
  const isNamed = slots.naming('what', 'who', 'account').length > 0;
  const named = only(asked, isNamed ? basis.recordsOf('aghsat', Aghsat) : owed(basis), ({ title }) => title, 'plan');
  // "And the rent?", after the next installment
  const isRule = asked.form === 'loan.next' && slots.all('what').some((said) => slots.named(said, 'rule').length > 0);
  // A rule such as the rent is tried only when no plan matched, so a loan of the same name goes
  // first.
  if (isAnswer(named)) return isRule ? asked.answerAs('thing.next') : named;
  // "قرض مینا چند قسط مونده؟" is asked of what others pay.
  const own = named.filter((plan) => !isReceivable(plan));
  // What the owner owes goes before what others owe. Only when nothing of the former was found do
  // the latter stay.
  const found = own.length > 0 ? ofBanks(slots, own) : named;
  const then = asked.form === 'loan.paid_count' ? slots.period() : undefined;
  // A period that has begun is asked about the past. One that starts later cannot hold payments,
  // and the question goes on as if none were named.
  if (then && +then.from <= basis.now) return paidIn(asked, found, then);
  const open = found.filter((plan) => !isSettled(plan));
  // Open plans are preferred, but a loan that is paid off is still told when nothing open was
  // found, instead of being denied.
  const [first, ...others] = open.length > 0 ? open : found;
  if (!first) return noLoan(basis);
  // "چقدر باید تا آخر سال قسط بدیم"
  const isOfTime = /^loans\.all$|_count$/.test(asked.form) || !read(asked.text).has('left', 'when');
  const ahead = isOfTime && !/\.(?:next|end|paid)$/.test(asked.form) ? slots.dueTime() : undefined;
  // Only a time that has not ended yet leads to the schedule of that time.
  if (ahead && +ahead.to > basis.now) return month(asked);
  // "وام پژو رو ماهی ده تومن بدم کی تموم میشه؟"
  const monthly = asked.form === 'loan.end' && monthlySaid.test(asked.text) ? amountIn(asked.text) : [];
  // A supposed monthly sum needs exactly one loan to be reckoned with. The title is handed on as
  // the mark, so the other form finds the same loan.
  if (monthly.length > 0 && others.length === 0)
    return asked.answerAs('plan.when_sum', [...markOf('what', first.title), ...monthly]);
  if (others.length === 0) return ofOne(asked, first);
  if (asked.form === 'loan.next') {
    // With several loans the next due among all installments is asked for, instead of comparing
    // the plans here.
    const next = asked.answerAs('due.next', markOf('what', 'قسط'));
    const called = basis.t('قسط بعدی', 'Next installment', 'القسط القادم');
    // Only the opening word is changed, and only when a quoted title follows it; the facts stay as
    // they were.
    return { ...next, text: next.text.replace(/^(?:قسط|Installment)(?=\s[«“])/u, called) };
  }
  // "قسطو دادیم؟" is asked of all that a month brings.
  return asked.form === 'loan.paid' ? monthPaid(asked) : ofAll(asked, open);
};

/** How much all installments of a month come to: paid, late and still to come. */
const month: Tell = (asked) => {
  // Also checked here, because loans.month comes straight to this tell and does not pass through
  // loan.
  const there = leftThere(asked);
  if (there) return there;
  const { basis, slots } = asked;
  const { t, money, now } = basis;
  // "اجاره و قسطا روی هم ماهی چقدر میشه"
  const isOfRent =
    (!slots.has('when', 'due') || isIn(slots.period() ?? slots.dueTime()!, now)) &&
    tellingWords(asked.text).some((word) => slots.named(word, 'rule').length === 1);
  // Needs a word that names exactly one rule, and either no time at all or one that includes now.
  // For another month the installments are told alone.
  if (isOfRent) return asked.answerAs('due.fixed');
  // Without any time in the question, the current month is meant.
  const period = slots.dueTime() ?? periodAround(now, 'month', basis.language);
  const { name } = period;
  const plans = only(asked, owed(basis), ({ title }) => title, 'plan');
  if (isAnswer(plans)) return plans;
  // One row for each installment and not for each plan, so a plan with two due days in the period
  // appears twice. The extra left field holds what is still open in rials and is forced to zero
  // once paid; monthPaid relies on it.
  const parts = ofBanks(slots, plans).flatMap((plan) =>
    buildInstallmentSchedule(plan, now)
      // What is paid off without terms has no days but those on which it was paid.
      .map((one) => ({ ...one, day: one.dueDate ?? (one.paidAt ? new Date(one.paidAt) : null) }))
      .filter(({ day }) => isIn(period, day))
      .map(({ amount, left, day, state }): Row & { readonly left: number } => ({
        ...{ kind: 'plan', id: plan.id, name: plan.title, rials: rialsOf(basis, plan, amount), day: day! },
        left: state === 'paid' ? 0 : rialsOf(basis, plan, left),
      })),
  );
  if (parts.length === 0)
    return nothing(t(`${name} قسطی نداری.`, `${name}: no installment falls due.`, `${name}: لا قسط عليك.`));
  // Counts the paid ones, too: of 10 million due with 4 already paid, this is 10 and the open sum
  // below is 6.
  const sum = parts.reduce((all, { rials }) => all + rials!, 0);
  const left = parts.reduce((all, one) => all + one.left, 0);
  const [whole, open] = [sum, left].map((rials) => money.ofRials(rials));
  // Three cases: nothing open, some of it open, or all of it open. In the last one nothing is
  // added, as the sum would only be repeated.
  const rest =
    left === 0
      ? t('همه‌اش پرداخت شده.', 'All of it is paid.', 'دُفع كله.')
      : left < sum
        ? t(`${open} از آن مانده.`, `${open} of it is still open.`, `بقي منها ${open}.`)
        : '';
  // What is left until then is late, too.
  const late = allDues(basis).filter((due) => plans.some(({ id }) => id === due.id) && isLate(basis, due));
  const overdue = money.ofRials(sumOfDues(basis, late));
  // Overdue sums are mentioned only for a period that is the rest of a longer one, and they are
  // told beside the total without being added to it.
  const beside =
    period.isRest &&
    late.length > 0 &&
    t(`${overdue} هم عقب افتاده.`, `${overdue} is overdue, too.`, `و${overdue} متأخرة.`);
  // The word "paid" on single lines helps only in a mixed list. If all is paid, the sentence above
  // already says so.
  const isMixed = left > 0 && parts.some((one) => one.left === 0);
  const lines = parts.map(({ name, rials, day, left: rest }) => {
    const paid = isMixed && rest === 0 && t('پرداخت شده', 'paid', 'مدفوع');
    return `${name}: ${[money.ofRials(rials!), dayOf(basis, day!), paid].filter(Boolean).join(t('، ', ', ', '، '))}`;
  });
  // Sentences that do not apply are false or empty and drop out before joining. The rows keep
  // their left field for monthPaid.
  return {
    text: `${[t(`${name} روی هم ${parts.length} قسط داری: ${whole}.`, `${name}: ${parts.length} installments, ${whole} in all.`, `${name}: ${parts.length} أقساط، المجموع ${whole}.`), rest, beside].filter(Boolean).join(' ')}\n\n${listed(lines)}`,
    facts: { rials: sum, count: parts.length, rows: parts },
    links: linksTo(basis, 'plan'),
  };
};

/**
 * Puts a yes or no before the answer of the month. One row with anything open makes it a no, even
 * if it is paid in part. Without rows there is nothing to judge, and the answer stays as it came.
 */
function monthPaid(asked: Asked): Answer {
  const told = month(asked);
  const { rows = [] } = told.facts ?? {};
  const yes = !rows.some((row) => 'left' in row && row.left !== 0);
  return rows.length === 0
    ? told
    : { ...told, text: `${yesOrNo(asked.basis, yes)}. ${told.text}`, facts: { ...told.facts, yes } };
}

/** What a loan costs beyond what was borrowed. */
const cost: Tell = (asked) => {
  const { basis } = asked;
  const { t, language } = basis;
  // The interest is no loan.
  asked.slots.in('what');
  // Words for interest would be searched as the name of a loan and find none, so their marks are
  // removed before the plans are picked.
  const slots = asked.slots.with(asked.slots.marks.filter(({ said }) => !/سود|بهره|interest|فائد|فوائد/iu.test(said)));
  const found = only({ basis, slots }, owed(basis), ({ title }) => title, 'plan');
  if (isAnswer(found)) return found;
  const all = found.flatMap((plan) => {
    const [lent, count] = [readAmount(plan.aghsatBanki?.mablaghVam), plan.aghsatBanki?.teadadAghsat ?? 0];
    // The recorded rate goes first. If it is zero or missing, the rate is estimated from what was
    // lent, the total to pay and the number of installments.
    const rate = readAmount(plan.aghsatBanki?.soodDarsad) || interestRateOf(lent, planTotal(plan), count);
    const share = rate && formatPercent(rate, language);
    // What is paid in all less what was borrowed: 100 million paid back in 12 parts of 10 million
    // costs 20 million.
    const interest = planTotal(plan) - lent;
    // Without a recorded loan sum the whole total would pass for interest, so such a plan gets no
    // line; neither does one that costs nothing extra.
    if (!(lent > 0 && interest > 0)) return [];
    const sum = basis.money.own(interest, plan.currencyId);
    const yearly = share ? t(`، سالی ${share}`, `, ${share} a year`, `، ${share} سنويًا`) : '';
    return {
      rials: rialsOf(basis, plan, interest),
      text: t(
        `سود «${plan.title}» روی هم ${sum} است${yearly}.`,
        `“${plan.title}” costs ${sum} of interest in all${yearly}.`,
        `فائدة «${plan.title}» إجمالًا ${sum}${yearly}.`,
      ),
    };
  });
  // Compared in rials, since the sums in the texts may be in different currencies.
  const lines = all.toSorted((a, b) => b.rials - a.rials);
  const rows = found.map(({ id, title }): Row => ({ kind: 'plan', id, name: title }));
  const links = linksTo(basis, 'plan', rows);
  const none = t('شرایط و سود این وام ثبت نشده است.', 'Its terms are not recorded.', 'شروطه غير مسجلة.');
  // When no plan yields a cost, the missing terms are stated and the count of paid installments is
  // told along with it, so the answer still says something about the loan.
  if (lines.length === 0) return { text: `${none} ${asked.answerAs('loan.paid_count').text}`, links };
  const rials = lines.reduce((sum, one) => sum + one.rials, 0);
  return { text: listed(lines.map(({ text }) => text)), facts: { rials, rows }, links };
};

/** The dearest first; of equal ones the smallest, so that one is soon gone. */
const order: Tell = ({ basis }) => {
  const { t, money, language } = basis;
  const open = owed(basis).filter((plan) => !isSettled(plan));
  if (open.length === 0) return noLoan(basis);
  // Uses the recorded rate alone and does not estimate one as the cost tell does.
  const rateOf = (plan: Aghsat) => readAmount(plan.aghsatBanki?.soodDarsad);
  // The remainder decides only between equal rates. With 18% and 50 million left, 23% and 90
  // million, and 18% and 20 million, the order is 23%, then the 20 million, then the 50 million.
  // Remainders are compared in rials, as currencies may differ.
  const sorted = open.toSorted(
    (a, b) => rateOf(b) - rateOf(a) || rialsOf(basis, a, planRemaining(a)) - rialsOf(basis, b, planRemaining(b)),
  );
  // The lines follow the sorted order, which is the advice itself; the rows in the facts keep the
  // same order for follow-ups.
  const lines = sorted.map((plan) => {
    const share = rateOf(plan) > 0 && formatPercent(rateOf(plan), language);
    const interest = share
      ? t(`سود ${share}`, `${share} interest`, `فائدة ${share}`)
      : t('بی‌سود', 'no interest', 'بلا فائدة');
    return `${plan.title}: ${interest}${t('، ', ', ', '، ')}${money.own(planRemaining(plan), plan.currencyId)}`;
  });
  return {
    text: `${t('اول آن که سودش بیشتر است، بعد آن که زودتر تمام می‌شود:', 'First the one with the most interest, then the one that is soonest gone:', 'ابدأ بالأعلى فائدة، ثم بما ينتهي أسرع:')}\n\n${listed(lines)}`,
    facts: { rows: sorted.map((plan) => factsOf(basis, plan).row) },
    links: linksTo(basis, 'plan'),
  };
};

/**
 * Shared by the forms that may name a loan or a person; the forms for all loans or for a month
 * declare only the time.
 */
const uses: readonly SlotName[] = ['what', 'who'];
const source = 'list_installments';

/**
 * The single loan and loans.all share one tell, which tests the form name by pattern. A renamed
 * form can therefore change its path without any type error.
 */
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
