// One loan, or whatever else is paid off in parts, as each question wants to know it.
import { remainingLoanValue } from '#core/model/installments/early-payoff.ts';
import { asPaid, isPaid, isSettled, planRemaining, planTotal, sumItemAmounts } from '#core/model/installments/plan.ts';
import { buildInstallmentSchedule } from '#core/model/installments/schedule.ts';
import type { Aghsat, AghsatItem } from '#core/model/records/aghsat.ts';
import type { Basis } from '#server/features/plan/basis.ts';
import { allDues, dayOfDue, daysAhead, isLate, saysLate, sumOfDues } from '../books/dues.ts';
import { type Answer, type Asked, markOf, type Row } from '../form.ts';
import { focusOf } from '../just-told.ts';
import { linksTo } from '../pages.ts';
import { read } from '../referring-words.ts';
import { dayOf, sentenceOf } from '../say.ts';
import { isIn, periodAround } from '../slots/calendar.ts';
import { nearestSum } from '../slots/money.ts';
import { amountIn, leftAfter, monthlySaid, saysIf } from './supposed.ts';

/**
 * Turns an amount in the plan's currency into rials. Where the rates give nothing for that
 * currency the result is 0, so sums built on it stay numbers.
 */
export const rialsOf = ({ rates }: Basis, plan: Aghsat, amount: number): number =>
  rates.inRials(amount, plan.currencyId) ?? 0;

/** What is known of one loan, as each question needs it. @param many how many are paid at a time */
export function factsOf(basis: Basis, plan: Aghsat, many = 1) {
  const open = buildInstallmentSchedule(plan, basis.now).filter(({ state }) => state !== 'paid');
  const dues = allDues(basis).filter(({ kind, id }) => kind === 'aghsat' && id === plan.id);
  // With several paid at a time the plan ends sooner: 10 open installments paid two at a time take
  // ceil(10 / 2) = 5 rounds, so the date is that of index 4. With none open the index is -1 and
  // the day stays undefined.
  const last = open[Math.ceil(open.length / many) - 1]?.dueDate ?? undefined;
  const rials = rialsOf(basis, plan, planRemaining(plan));
  // The next due is the first that is not late. When all are late the first of them stands in, and
  // without dues it is undefined. The row gets a day only where a last date is known.
  return {
    dues,
    late: dues.filter((due) => isLate(basis, due)),
    next: dues.find((due) => !isLate(basis, due)) ?? dues[0],
    ...{ last, openCount: open.length, each: open[0]?.amount ?? 0 },
    row: { kind: 'plan', id: plan.id, name: plan.title, rials, ...(last && { day: last }) } satisfies Row,
  };
}

type Facts = ReturnType<typeof factsOf>;

/** All that can be told of it; each question takes what it wants to know first. */
function partsOf(basis: Basis, plan: Aghsat, { late, next, last, openCount, each }: Facts) {
  const { t, now, money } = basis;
  const { title, tedadAghsatPardakhtShode: paidCount } = plan;
  const value = remainingLoanValue(plan, now);
  const remaining = planRemaining(plan);
  // The names on the left follow the order of the amounts in the list, so both must change
  // together. A missing next due or payoff value becomes 0 here, and its sentence below is then
  // not told.
  const [left, whole, paid, one, coming, today] = [
    ...[remaining, planTotal(plan), planTotal(plan) - remaining, each, next?.amount ?? 0, value?.today ?? 0],
  ].map((amount) => money.own(amount, plan.currencyId));
  const overdue = money.ofRials(sumOfDues(basis, late));
  const nextDay = next && dayOfDue(basis, next.date) + daysAhead(basis, next.date);
  const lastDay = last && dayOf(basis, last);
  // The parts late and early may be false or undefined instead of text, so whoever joins them
  // filters first. Paying off early is told only where aghsatBanki is set and more than 1 percent
  // is saved: 98.5 million today against 100 million on plan is told, 99.5 million is not.
  return {
    left: t(
      `${left} از «${title}» هنوز مانده است، در ${openCount} قسط؛ ${paid} پرداخت شده.`,
      `${left} of “${title}” is still left, in ${openCount} installments; ${paid} is paid.`,
      `بقي ${left} من «${title}»، في ${openCount} أقساط؛ والمدفوع ${paid}.`,
    ),
    late:
      late.length > 0 &&
      t(
        `${late.length} قسط هم عقب افتاده: ${overdue}.`,
        `${late.length} installments are overdue: ${overdue}.`,
        `و${late.length} أقساط متأخرة: ${overdue}.`,
      ),
    next: nextDay
      ? t(
          `قسط بعدی «${title}»: ${coming}، ${nextDay}.`,
          `Next installment of “${title}”: ${coming}, ${nextDay}.`,
          `القسط القادم من «${title}»: ${coming}، ${nextDay}.`,
        )
      : t('روز قسط بعدی ثبت نشده است.', 'No next day is recorded.', 'لا يوم مسجل للقسط القادم.'),
    end: lastDay
      ? t(
          `آخرین قسط «${title}» ${lastDay} است.`,
          `The last installment of “${title}” is on ${lastDay}.`,
          `آخر قسط من «${title}» في ${lastDay}.`,
        )
      : t(`روز پایان «${title}» معلوم نیست.`, `Nobody knows when “${title}” ends.`, `لا يُعرف متى ينتهي «${title}».`),
    size: t(`هر قسط «${title}» ${one} است.`, `Installments of “${title}” are ${one}.`, `كل قسط من «${title}» ${one}.`),
    counts: t(
      `${paidCount} قسط از «${title}» پرداخت شده (${paid}) و ${openCount} قسط مانده است، هر کدام ${one}: ${left} از ${whole}.`,
      `${paidCount} installments of “${title}” are paid (${paid}), ${openCount} are left, ${one} each: ${left} of ${whole}.`,
      `المدفوع من «${title}» ${paidCount} أقساط (${paid})، والباقي ${openCount}، كل منها ${one}: ${left} من ${whole}.`,
    ),
    early:
      value &&
      value.onPlan - value.today > 0.01 * value.onPlan &&
      plan.aghsatBanki &&
      t(`تسویه‌ی یک‌جا امروز حدود ${today} است.`, `Paid off today: about ${today}.`, `سداده اليوم نحو ${today}.`),
  };
}

type Part = keyof ReturnType<typeof partsOf>;

/**
 * The order in a list is the order of the sentences. A form without an entry, such as loan.left,
 * gets left, late, end and early in ofOne.
 */
const wanted: Readonly<Record<string, readonly Part[]>> = {
  'loan.next': ['next', 'late', 'left'],
  'loan.size': ['size', 'next'],
  'loan.paid_count': ['counts', 'late', 'end'],
  'loan.left_count': ['counts', 'late', 'end'],
  'loan.end': ['end', 'size', 'left'],
};

/** Whether the installment of this month, or of the time that was named, is paid, and what is left all the same. */
function paidThen({ basis, slots, text }: Asked, plan: Aghsat, facts: Facts): Answer {
  const { t, now, money, language } = basis;
  const period = slots.period() ?? periodAround(now, 'month', language);
  const { late, next, left } = partsOf(basis, plan, facts);
  const dayOfItem = ({ tarikhPardakht: day }: AghsatItem) => +new Date(day ?? 0);
  const payments = asPaid(plan.items).toSorted((a, b) => dayOfItem(b) - dayOfItem(a));
  const inTime = payments.filter((one) => isIn(period, one.tarikhPardakht));
  // The first is the newest payment inside the period, even if it covers only a part; the second
  // is the newest of any time that passes isPaid. With partial payments alone in the period the
  // verdict is "Only a part".
  const [paid, last] = [inTime[0], payments.find(isPaid)];
  const yes = inTime.some(isPaid);
  // "How much did we pay?" wants no "yes".
  const [all, part] = [t('بله، ', 'Yes, ', 'نعم، '), t('فقط بخشی از آن: ', 'Only a part: ', 'جزء منه فقط: ')];
  const verdict = read(text).has('amount', 'when') ? '' : yes ? all : part;
  const at = (paid ?? last)?.tarikhPardakht;
  // All payments of the period are added up, but the day is that of the newest: 3 million on the
  // 2nd and 2 million on the 9th are told as 5 million on the 9th.
  const [sum, day] = [money.own(sumItemAmounts(inTime), plan.currencyId), at && dayOf(basis, at)];
  const was = paid
    ? t(
        `${verdict}قسط «${plan.title}» ${day} پرداخت شد: ${sum}.`,
        `${verdict}the installment of “${plan.title}” was paid on ${day}: ${sum}.`,
        `${verdict}دُفع قسط «${plan.title}» في ${day}: ${sum}.`,
      )
    : t(
        `نه، ${period.name} پرداختی برای «${plan.title}» ثبت نشده است.`,
        `No. ${period.name}: no payment of “${plan.title}” is recorded.`,
        `لا. ${period.name}: لم تُسجَّل دفعة من «${plan.title}».`,
      );
  const before = day && t(`آخرین پرداخت ${day} بود.`, `The last payment was on ${day}.`, `آخر دفعة في ${day}.`);
  const rows = [{ kind: 'plan', id: plan.id, name: plan.title } as const];
  const then = paid ? at : facts.next?.date;
  return {
    text: paid ? `${sentenceOf(was)} ${left}` : [was, late, before, next, left].filter(Boolean).join(' '),
    facts: {
      yes,
      rows,
      ...(then && { day: then }),
      ...(paid && { rials: rialsOf(basis, plan, sumItemAmounts(inTime)) }),
    },
  };
}

/** "می‌خوام ۲۰ تومن بریزم رو وام ماشین" */
const toPay = /(?<!\p{L})(?:بریز(?:م|یم)|بد(?:م|یم)|pay|put|[أن]دفع)(?!\p{L})/iu;

/** "اگه دو تا دو تا بدم کی تموم میشه؟", "if I pay two installments a month" */
function atATime({ form, text }: Asked): number | undefined {
  const [, twice, each = ''] = (/\.(?:end|next)$/.test(form) && saysIf(text) && parts.exec(text)) || [];
  // A doubled number is enough by itself, while a single "two installments" counts only beside a
  // word for monthly.
  return read(twice ?? (monthlySaid.test(text) ? each : '')).number;
}
/**
 * The first branch wants the same word twice through \1, as in "دو تا دو تا", and fills the first
 * group; the second takes one word before its noun and fills the other. Lookarounds on \p{L} mark
 * the word borders, since \b does not know Persian or Arabic letters.
 */
const parts =
  /(?<!\p{L})(\S+?)\s?تا\s\1\s?تا(?!\p{L})|(?<!\p{L})(\S+?)\s?(?:تا|قسط|installments|payments|[أا]قساط)(?!\p{L})/iu;

/**
 * The first branch that fits gives the answer, so their order matters: a settled plan, lateness,
 * past payments, a supposed payment, a payoff from an account, and last the sentences of partsOf.
 * The later branches can thus count on a plan that is not settled.
 */
export function ofOne(asked: Asked, plan: Aghsat): Answer {
  const { basis, form, slots, last: before } = asked;
  const { t, money } = basis;
  const many = atATime(asked);
  const known = factsOf(basis, plan, many);
  const { row, last, each, openCount } = known;
  const links = linksTo(basis, 'plan', [row]);
  if (isSettled(plan)) {
    const text = t(`«${plan.title}» تمام شده است.`, `“${plan.title}” is paid off.`, `«${plan.title}» سُدّد بالكامل.`);
    return { text, facts: { yes: true, rials: 0, count: 0, rows: [row] }, links };
  }
  // "متأخر لو لا؟"
  if (!/_count$/.test(form) && saysLate.test(asked.text))
    return asked.answerAs('due.late', [{ slot: 'what', said: plan.title }]);
  // "آخرین قسط یخچال کی بود؟" is over, unlike the last of all.
  const isOver = form === 'loan.end' && /(?<!\p{L})(?:بود|دادیم|was|did|كان)(?!\p{L})/iu.test(asked.text);
  if (form === 'loan.paid' || isOver) return { ...paidThen(asked, plan, known), links };
  // "If I pay 10 million off it now, what is left?"
  const isOfRest = form === 'loan.left' || (!many && !read(asked.text).has('when'));
  const isPaidOff = isOfRest && (saysIf(asked.text) || toPay.test(asked.text));
  const part = isPaidOff ? slots.with(amountIn(asked.text)).money() : undefined;
  const paidNow = part && nearestSum(part, row.rials);
  // With 100 million left and 10 million paid, 90 million is told. A sum that reaches the whole
  // rest is not answered here and goes on to the usual sentences.
  if (paidNow && paidNow < row.rials) {
    const [now, rest] = [paidNow, row.rials - paidNow].map((rials) => money.ofRials(rials));
    return {
      text: t(`بعد از ${now}، ${rest} می‌ماند.`, `After ${now}, ${rest} is left.`, `بعد ${now} يبقى ${rest}.`),
      facts: { rials: row.rials - paidNow, rows: [row] },
      links,
    };
  }
  // "If I paid it off from there, what would be left?", of the account that was just told
  const isGone = form === 'loan.left' && /^(?:loan|plan)/.test(asked.heard) && !part && saysIf(asked.text);
  const there = isGone ? focusOf(asked.told) : undefined;
  if (there?.kind === 'account') return leftAfter(asked, there.name, row.rials);
  const then = slots.period('due') ?? slots.period('when', true);
  // "و بعدش؟" is the one behind that which was just told.
  const told = before?.form === 'loan.next' ? before.facts.day : undefined;
  // Without a named time no due fits, and known.next stays. Right after a loan.next answer the day
  // told then is the bound instead of the period: if that was the 5th of this month, a due on the
  // 5th of the next one fits.
  const isMeant = ({ date }: (typeof known.dues)[number]) =>
    then !== undefined && (told ? +new Date(date) > +new Date(told) : isIn(then, date));
  const next = known.dues.find(isMeant) ?? known.next;
  const parts = partsOf(basis, plan, { ...known, next });
  // "تا عید تموم میشه؟", but "از این ماه" is when it begins.
  const isUntil = !slots.all('when').some((said) => /^(?:از|from|من)\s/iu.test(said));
  // Stays undefined unless the end is asked for, a time is named and the last day is known; false
  // is a real "no". The comparison is strict, so a last day exactly at then.to gives "no".
  const yes = form === 'loan.end' && isUntil && then && last ? last < then.to : undefined;
  const verdict = yes === undefined ? '' : yes ? t('بله.', 'Yes.', 'نعم.') : t('نه.', 'No.', 'لا.');
  const day = form === 'loan.next' ? next?.date : last;
  const sum = form === 'loan.next' ? (next?.amount ?? 0) : form === 'loan.size' ? each : undefined;
  // "… and does Amir's account cover it?"
  const account = form === 'loan.next' ? slots.all('account')[0] : undefined;
  const isThere =
    account && asked.answerAs('due.covered', [...markOf('account', account), ...markOf('what', plan.title)]).text;
  // Empty, false and undefined parts drop out before joining. The facts hold a count only for
  // forms ending in _count, and no day for those or for loan.size.
  return {
    text: [
      verdict,
      ...(wanted[form] ?? (['left', 'late', 'end', 'early'] as const)).map((part) => parts[part]),
      isThere,
    ]
      .filter(Boolean)
      .join(' '),
    facts: {
      rials: sum === undefined ? row.rials : rialsOf(basis, plan, sum),
      ...(/_count$/.test(form) && { count: form === 'loan.left_count' ? openCount : plan.tedadAghsatPardakhtShode }),
      ...(day && !/_count$|size$/.test(form) && { day }),
      ...(yes !== undefined && { yes }),
      rows: [row],
    },
    links,
  };
}
