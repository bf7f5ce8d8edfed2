// What people owe each other, what leaves every month whatever happens, and in what order to be free of it.
import { wealthOf } from '#core/model/advice/figures.ts';
import { chequeInRials, chequeName, isChequeReceived, isChequeSettled } from '#core/model/cheques.ts';
import { isDebtOwed, repaymentProgress } from '#core/model/debts.ts';
import { formatPercent } from '#core/model/format.ts';
import { nextDueDate } from '#core/model/installments/due-dates.ts';
import { monthlyShare } from '#core/model/installments/monthly-purchase.ts';
import { isReceivable, isSettled, monthlyAmount, planRemaining } from '#core/model/installments/plan.ts';
import { formatJalaliDateShort } from '#core/model/jalali.ts';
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
import type { Named } from '../household.ts';
import type { Question } from '../question.ts';
import type { Heard } from '../reading.ts';
import { type Answer, listed, tool } from '../tool.ts';
import { inRialsOf } from './due-query.ts';

const plansOf = ({ recordsOf }: Basis) => recordsOf('aghsat', Aghsat).filter((plan) => !isReceivable(plan));
const paymentsOfDebts = ({ recordsOf }: Basis) =>
  Map.groupBy(recordsOf('talab-pardakht', TalabPardakht), ({ talabId }) => talabId);

interface Owed {
  /** Of the loan or of the person. */
  readonly id: string;
  readonly kind: 'bank' | 'loan' | 'person' | 'shared';
  readonly name: string;
  readonly rials: number;
  /** What it costs to wait, in percent a year. */
  readonly interest: number;
}

export function debtsOf(basis: Basis): readonly Owed[] {
  const { recordsOf, t, now } = basis;
  const inRials = inRialsOf(basis);
  const paid = paymentsOfDebts(basis);
  const { owes } = booksFor(basis, now).groups;
  return [
    ...plansOf(basis)
      .filter((plan) => !isSettled(plan))
      .map((plan) => ({
        id: plan.id,
        kind: plan.aghsatBanki ? ('bank' as const) : ('loan' as const),
        name: plan.title,
        rials: inRials(planRemaining(plan), plan.currencyId) ?? 0,
        interest: readAmount(plan.aghsatBanki?.soodDarsad),
      })),
    ...recordsOf('talab', Talab)
      .filter(isDebtOwed)
      .map((debt) => ({
        id: debt.mokhatab?.id ?? '',
        kind: 'person' as const,
        name: debt.mokhatab ? contactName(debt.mokhatab) : t('بدهی', 'Debt', 'دين'),
        rials: inRials(repaymentProgress(debt, paid.get(debt.id) ?? []).remaining, debt.currencyId) ?? 0,
        interest: 0,
      })),
    {
      id: '',
      kind: 'shared' as const,
      name: t('سهم دنگ', 'Shared bills', 'حصتي من الفواتير'),
      rials: owes,
      interest: 0,
    },
  ].filter(({ rials }) => rials > 0);
}

/** Cheques that are out, for whoever counts them among the debts. */
const chequesOf = (basis: Basis): readonly Owed[] =>
  basis
    .recordsOf('chek', Chek)
    .filter((cheque) => !isChequeReceived(cheque) && !isChequeSettled(cheque))
    .map((cheque) => ({
      id: cheque.id,
      kind: 'person',
      name: basis.t(`چک «${chequeName(cheque)}»`, `“${chequeName(cheque)}” cheque`, `شيك «${chequeName(cheque)}»`),
      rials: chequeInRials(cheque, inRialsOf(basis)),
      interest: 0,
    }));

function debts(question: Question): Answer {
  const { basis, args } = question;
  const { t, money } = basis;
  const all = [...debtsOf(basis), ...(question.has('cheques') ? chequesOf(basis) : [])];
  const total = money.ofRials(all.reduce((sum, { rials }) => sum + rials, 0));
  const links = [
    { title: t('اقساط', 'Installments', 'الأقساط'), route: '/app/aghsat' },
    { title: t('بدهی و طلب', 'Debts', 'الديون'), route: '/app/talab' },
  ];
  if (all.length === 0)
    return { text: t('هیچ بدهی‌ای باز نیست.', 'You have no open debts.', 'لا ديون مفتوحة عليك.'), links };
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
    return `${number}. ${name}: ${money.ofRials(rials)}${cost}`;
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

/** All that is owed to the household against all that it owes. */
function weighed({ basis }: Question): Answer {
  const { t, money, now } = basis;
  const books = booksFor(basis, now);
  const owed = wealthOf({ ...books, assets: 0, goals: [], deposits: [] }).assets;
  const owing = debtsOf(basis).reduce((sum, { rials }) => sum + rials, 0);
  const [mine, yours, rest] = [owing, owed, Math.abs(owed - owing)].map((rials) => money.ofRials(rials));
  const head =
    owed >= owing
      ? t(
          `طلبت ${rest} بیشتر از بدهی‌ات است.`,
          `Others owe you ${rest} more than you owe.`,
          `ما لك أكثر مما عليك بمقدار ${rest}.`,
        )
      : t(
          `بدهی‌ات ${rest} بیشتر از طلبت است.`,
          `You owe ${rest} more than others owe you.`,
          `ما عليك أكثر مما لك بمقدار ${rest}.`,
        );
  return {
    text: [
      head,
      listed([
        t(`بدهی: ${mine}`, `You owe: ${mine}`, `عليك: ${mine}`),
        t(`طلب: ${yours}`, `Others owe you: ${yours}`, `لك: ${yours}`),
      ]),
    ].join('\n\n'),
    links: [{ title: t('بدهی و طلب', 'Debts', 'الديون'), route: '/app/talab' }],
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
    rials: inRials(monthlyAmount(plan) || monthlyShare(plan), plan.currencyId) ?? 0,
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

/** What part of the income is promised before it comes. */
function duesShare(question: Question): Answer | undefined {
  const { basis } = question;
  const { t, money, language, advice } = basis;
  const { plan } = advice;
  if (!question.isNow('month')) return;
  // "چند درصد حقوقم"
  for (const piece of question.pieces)
    if (piece.named.some(({ id }) => basis.categories.get(id)?.type === 'daramad')) question.take(piece);
  const isLoans = question.has('loans') && !question.has('dues');
  const share = isLoans ? plan.pressure : plan.duesShare;
  if (share === null) {
    return {
      text: t(
        'هنوز درآمدِ منظمی ثبت نشده است که با آن بسنجم.',
        'No regular income is recorded yet to hold them against.',
        'لم يُسجَّل دخل منتظم بعد للمقارنة به.',
      ),
    };
  }
  const [part, income] = [formatPercent(share * 100, language), money.ofRials(plan.monthlyIncome)];
  return {
    text: isLoans
      ? t(
          `${part} درآمدت به قسط می‌رود (درآمد ماهانه ${income}).`,
          `${part} of your income goes to installments (a month brings ${income}).`,
          `${part} من دخلك يذهب إلى الأقساط (الدخل الشهري ${income}).`,
        )
      : t(
          `${part} درآمدت به تعهدهای ثابت می‌رود (درآمد ماهانه ${income}).`,
          `${part} of your income goes to fixed commitments (a month brings ${income}).`,
          `${part} من دخلك يذهب إلى الالتزامات الثابتة (الدخل الشهري ${income}).`,
        ),
    links: [{ title: t('برنامه‌ی ماه', 'Plan of the month', 'خطة الشهر'), route: '/app/plan' }],
  };
}

const isPayment = ({ marks }: Heard) => marks.some((mark) => ['came', 'gave', 'gaveBack'].includes(mark));

const isOpen = ({ marks }: Heard) =>
  marks.some((mark) => ['sum', 'may', 'must', 'does', 'future', 'owed', 'owing'].includes(mark));

/** When money last went between the household and somebody, for what is still open or was settled since. */
function lastPaid({ basis, reading }: Question, { id, name }: Named): Answer | undefined {
  const { recordsOf, t, money, now, language } = basis;
  const isOut =
    reading.heard.some(({ marks }) => marks.includes('gave')) || reading.words.some(({ word }) => word === 'i');
  const paid = paymentsOfDebts(basis);
  const all = [
    ...recordsOf('talab', Talab)
      .filter((debt) => debt.mokhatab?.id === id && isDebtOwed(debt) === isOut)
      .flatMap((debt) =>
        (paid.get(debt.id) ?? []).map(({ tarikh, mablagh }) => ({
          at: tarikh,
          sum: money.own(mablagh, debt.currencyId),
        })),
      ),
    ...recordsOf('aghsat', Aghsat)
      .filter((plan) => plan.contractId === id && isReceivable(plan) !== isOut)
      .flatMap((plan) =>
        plan.items.flatMap(({ tarikhPardakht: at, mablagh }) =>
          at ? [{ at, sum: money.own(mablagh, plan.currencyId) }] : [],
        ),
      ),
  ].sort((a, b) => Date.parse(b.at) - Date.parse(a.at));
  const [last] = all;
  if (!last) return;
  const day = formatJalaliDateShort(last.at, now, language);
  return {
    text: isOut
      ? t(
          `آخرین بار ${day} به ${name} پول دادی: ${last.sum}.`,
          `You last paid ${name} on ${day}: ${last.sum}.`,
          `آخر مرة دفعت لـ${name} كانت ${day}: ${last.sum}.`,
        )
      : t(
          `${name} آخرین بار ${day} پول داد: ${last.sum}.`,
          `${name} last paid on ${day}: ${last.sum}.`,
          `آخر مرة دفع فيها ${name} كانت ${day}: ${last.sum}.`,
        ),
    links: [{ title: t('بدهی و طلب', 'Debts', 'الديون'), route: '/app/talab' }],
  };
}

/** With one person, with all that owe something, or with all to whom something is owed. */
function standings(question: Question): Answer | undefined {
  const { basis } = question;
  const { recordsOf, t, money, now, language } = basis;
  const person = question.named('person');
  // "رضا کی پول داد؟" is about what was, "کی میده" about what is to come.
  const { heard } = question.reading;
  const last = person && heard.some(isPayment) && !heard.some(isOpen) ? lastPaid(question, person) : undefined;
  if (last && question.has('last', 'when', 'came', 'gave', 'paid', 'got', 'gaveBack')) return last;
  const isWhen = person !== undefined && question.has('when', 'ends', 'dues');
  // "رضا قرضشو پس داد" asks for nothing.
  const isBack = person !== undefined && question.has('sum') && question.has('gaveBack', 'paid');
  // "دنگ مینا" is what is open with her.
  const isShared = question.has('shared') && person === undefined;
  // "طلبکارام" are those who want money.
  // "با مینا چند چندیم" asks for both sides.
  const isEven = /چند\s?چندی?م|\sیا\s/.test(question.text);
  const isOwn = question.has('owing', 'creditors') && !question.has('owed') && !isEven;
  const isOthers = question.has('owed') && !isOwn && !isEven;
  const paid = paymentsOfDebts(basis);
  // "بدهی‌های این ماه": those that fall due then, and what is late besides.
  const period = question.reading.times.length > 0 ? question.coming : undefined;
  if (period && +period.to <= now) return;
  const isThen = (date: string | null) => !period || (date !== null && Date.parse(date) < +period.to);
  /** "مینا چقدر بدهکاره" leaves out what is owed to her, where she owes anything. */
  const owesOn = (isOut: boolean) =>
    (!isOut && recordsOf('aghsat', Aghsat).some((plan) => isReceivable(plan) && plan.contractId === person?.id)) ||
    recordsOf('talab', Talab).some((debt) => debt.mokhatab?.id === person?.id && isDebtOwed(debt) === isOut);
  const open = recordsOf('talab', Talab).flatMap((debt) => {
    const { remaining, paid: returned } = repaymentProgress(debt, paid.get(debt.id) ?? []);
    const name = debt.mokhatab ? contactName(debt.mokhatab) : '';
    const amount = money.own(remaining, debt.currencyId);
    const day = isWhen && debt.sarResid ? formatJalaliDateShort(debt.sarResid, now, language) : '';
    const back = isBack && returned > 0 ? money.own(returned, debt.currencyId) : '';
    const gone = back && t(`، ${back} پس داده شده`, `, ${back} was paid back`, `، سُدّد منه ${back}`);
    const why = person && debt.tozihat ? ` (${debt.tozihat})` : '';
    const until = day && t(`، سررسید ${day}`, `, due ${day}`, `، يستحق ${day}`);
    if (remaining <= 0 || isShared || !isThen(debt.sarResid) || (person && debt.mokhatab?.id !== person.id)) return [];
    const isOtherSide = isDebtOwed(debt) ? isOthers : isOwn;
    if (isOtherSide && (!person || owesOn(!isDebtOwed(debt)))) return [];
    return isDebtOwed(debt)
      ? t(
          `به ${name} ${amount} بدهکاری${gone}${until}${why}`,
          `You owe ${name} ${amount}${gone}${until}${why}`,
          `عليك لـ${name} ${amount}${gone}${until}${why}`,
        )
      : t(
          `${name} ${amount} به تو بدهکار است${gone}${until}${why}`,
          `${name} owes you ${amount}${gone}${until}${why}`,
          `${name} مدين لك بـ${amount}${gone}${until}${why}`,
        );
  });
  const paidBack = recordsOf('aghsat', Aghsat)
    .filter((plan) => isReceivable(plan) && !isSettled(plan) && !isOwn && !isShared)
    .filter(({ contractId }) => !period && (!person || contractId === person.id))
    .map((plan) => {
      const amount = money.own(planRemaining(plan), plan.currencyId);
      const next = isWhen ? nextDueDate(plan) : null;
      const day = next ? formatJalaliDateShort(next, now, language) : '';
      const until = day && t(`، قسط بعدی ${day}`, `, next installment ${day}`, `، القسط القادم ${day}`);
      return t(
        `از «${plan.title}» ${amount} به تو برمی‌گردد${until}`,
        `${amount} of “${plan.title}” is still to come back to you${until}`,
        `بقي لك ${amount} من «${plan.title}»${until}`,
      );
    });
  const { owes, isOwed } = booksFor(basis, now).groups;
  const groups = [
    owes > 0 &&
      !isOthers &&
      t(
        `در دنگ‌ها ${money.ofRials(owes)} بدهکاری`,
        `You owe ${money.ofRials(owes)} in shared bills`,
        `عليك ${money.ofRials(owes)} في الفواتير المشتركة`,
      ),
    isOwed > 0 &&
      !isOwn &&
      t(
        `در دنگ‌ها ${money.ofRials(isOwed)} طلب داری`,
        `Others owe you ${money.ofRials(isOwed)} in shared bills`,
        `لك ${money.ofRials(isOwed)} في الفواتير المشتركة`,
      ),
  ].filter((line) => line !== false);
  const lines = [...open, ...paidBack, ...(person || period ? [] : groups)];
  const nothing = person
    ? t(`با ${person.name} بی‌حسابی.`, `You and ${person.name} are even.`, `لا حساب مفتوح مع ${person.name}.`)
    : isOwn
      ? t('به کسی بدهکار نیستی.', 'You owe nobody anything.', 'لست مدينًا لأحد.')
      : isOthers
        ? t('کسی به تو بدهکار نیست.', 'Nobody owes you anything.', 'لا أحد مدين لك.')
        : t('با همه بی‌حسابی.', 'Nobody owes anybody anything.', 'لا حساب مفتوح مع أحد.');
  return {
    text: lines.length > 0 ? listed(lines) : nothing,
    links: [
      { title: t('بدهی و طلب', 'Debts', 'الديون'), route: '/app/talab' },
      { title: t('دنگ', 'Shared bills', 'الفواتير المشتركة'), route: '/app/dong' },
    ],
  };
}

export const debtTools = {
  weigh_debts: tool(['حساب‌وکتاب با دیگران', 'what people owe', 'الحساب مع الآخرين'], ['list_dong_balances'], weighed),
  get_dues_share: tool(['تکرارشونده‌ها', 'recurring payments', 'المتكررة'], ['list_recurring'], duesShare),
  analyze_debt_plan: tool(['برنامه‌ی بدهی', 'debt plan', 'خطة الديون'], ['analyze_debt_plan'], debts),
  list_recurring: tool(['تکرارشونده‌ها', 'recurring payments', 'المتكررة'], ['list_recurring'], commitments),
  list_dong_balances: tool(
    ['حساب‌وکتاب با دیگران', 'what people owe', 'الحساب مع الآخرين'],
    ['list_dong_balances'],
    standings,
  ),
};
