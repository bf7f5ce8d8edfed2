// One loan, or whatever else is paid off in parts, as each question wants to know it.
import { dayNumber } from '#core/model/day-number.ts';
import { remainingLoanValue } from '#core/model/installments/early-payoff.ts';
import { isPaid, isSettled, planRemaining, planTotal } from '#core/model/installments/plan.ts';
import { buildInstallmentSchedule } from '#core/model/installments/schedule.ts';
import { type When, yearMonthOf } from '#core/model/jalali.ts';
import { readAmount } from '#core/model/money.ts';
import type { Aghsat } from '#core/model/records/aghsat.ts';
import type { Basis } from '#server/features/plan/basis.ts';
import { allDues, dayOfDue, isLate, sumOfDues } from '../books/dues.ts';
import type { Answer, Asked, Row } from '../form.ts';
import { dayOf } from '../say.ts';
import { periodAround } from '../slots/calendar.ts';

export const loansRoute = '/app/aghsat';

export const rialsOf = ({ rates }: Basis, plan: Aghsat, amount: number): number =>
  rates.inRials(amount, plan.currencyId) ?? 0;

export const linkTo = ({ id, title }: Aghsat) => ({ title, route: `${loansRoute}/${encodeURIComponent(id)}` });

/** What is known of one loan, as each question needs it. */
export function factsOf(basis: Basis, plan: Aghsat) {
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
  const [left, paid] = [planRemaining(plan), planTotal(plan) - planRemaining(plan)].map(own);
  return openCount > 0
    ? t(
        `${left} از «${plan.title}» هنوز مانده است، در ${openCount} قسط؛ ${paid} پرداخت شده.`,
        `${left} of “${plan.title}” is still left, in ${openCount} installments; ${paid} is paid.`,
        `بقي ${left} من «${plan.title}»، في ${openCount} أقساط؛ والمدفوع ${paid}.`,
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

/** Whether the installment of this month, or of the time that was named, is paid, and what is left all the same. */
function paidThen(asked: Asked, plan: Aghsat, facts: Facts): Answer {
  const { basis, slots } = asked;
  const { t, now } = basis;
  const { from, name } = slots.period() ?? periodAround(now, 'month', basis.language);
  const month = yearMonthOf(from);
  const isOfMonth = (at: string | null) => {
    const own = at ? yearMonthOf(at) : undefined;
    return own?.year === month.year && own.month === month.month;
  };
  const paid = plan.items.find((item) => isPaid(item) && isOfMonth(item.tarikhPardakht));
  const row = { kind: 'plan', id: plan.id, name: plan.title } as const;
  const left = leftOf(basis, plan, facts);
  if (paid) {
    const [sum, day] = [facts.own(readAmount(paid.mablagh)), dayOf(basis, paid.tarikhPardakht!)];
    const was = t(
      `بله، قسط «${plan.title}» ${day} پرداخت شد: ${sum}.`,
      `Yes, the installment of “${plan.title}” was paid on ${day}: ${sum}.`,
      `نعم، دُفع قسط «${plan.title}» في ${day}: ${sum}.`,
    );
    const rials = rialsOf(basis, plan, readAmount(paid.mablagh));
    return { text: `${was} ${left}`, facts: { yes: true, day: paid.tarikhPardakht!, rials, rows: [row] } };
  }
  const last = facts.paid?.tarikhPardakht;
  const before = last
    ? t(
        `آخرین پرداخت ${dayOf(basis, last)} بود.`,
        `The last payment was on ${dayOf(basis, last)}.`,
        `آخر دفعة في ${dayOf(basis, last)}.`,
      )
    : '';
  const none = t(
    `نه، ${name} پرداختی برای «${plan.title}» ثبت نشده است.`,
    `No. ${name}: no payment of “${plan.title}” is recorded.`,
    `لا. ${name}: لم تُسجَّل دفعة من «${plan.title}».`,
  );
  return {
    text: [none, lateOf(basis, facts), before, nextOf(basis, plan, facts), left].filter(Boolean).join(' '),
    facts: { yes: false, ...(facts.next && { day: facts.next.date }), rows: [row] },
  };
}

export function ofOne(asked: Asked, plan: Aghsat): Answer {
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
  const { last, each = 0, openCount, paidCount } = facts;
  const then = slots.period('due') ?? slots.period('when', true);
  // "و بعدش؟" is the one behind that which was just told.
  const told = asked.last?.form === 'loan.next' ? asked.last.facts.day : undefined;
  const isMeant = (date: When) =>
    then !== undefined &&
    (told ? +new Date(date) > +new Date(told) : dayNumber(date) >= dayNumber(then.from) && +new Date(date) < +then.to);
  const next =
    allDues(basis).find(({ kind, id, date }) => kind === 'aghsat' && id === plan.id && isMeant(date)) ?? facts.next;
  if (form === 'loan.next')
    return {
      text: [nextOf(basis, plan, { ...facts, next }), lateOf(basis, facts), leftOf(basis, plan, facts)]
        .filter(Boolean)
        .join(' '),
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
    const spent = facts.own(readAmount(plan.mablaghPardakhtShode));
    const [left, whole] = [planRemaining(plan), planTotal(plan)].map(facts.own);
    const counts = t(
      `${paidCount} قسط از «${plan.title}» پرداخت شده (${spent}) و ${openCount} قسط مانده است: ${left} از ${whole}.`,
      `${paidCount} installments of “${plan.title}” are paid (${spent}), ${openCount} are left: ${left} of ${whole}.`,
      `المدفوع من «${plan.title}» ${paidCount} أقساط (${spent})، والباقي ${openCount}: ${left} من ${whole}.`,
    );
    return {
      text: [counts, lateOf(basis, facts), endOf(basis, plan, facts)].filter(Boolean).join(' '),
      facts: { count: form === 'loan.left_count' ? openCount : paidCount, rials: row.rials!, rows },
      links,
    };
  }
  if (form === 'loan.end') {
    // "تا عید تموم میشه؟"
    const yes = then && last ? last < then.to : undefined;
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
