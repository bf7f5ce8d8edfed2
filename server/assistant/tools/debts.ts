// What is owed in all, what leaves every month whatever happens, and in what order to be free of it.
import { wealthOf } from '#core/model/advice/figures.ts';
import { chequeInRials, chequeName, isChequeReceived, isChequeSettled } from '#core/model/cheques.ts';
import { isDebtOwed, repaymentProgress } from '#core/model/debts.ts';
import { formatPercent } from '#core/model/format.ts';
import { monthlyShare } from '#core/model/installments/monthly-purchase.ts';
import { isReceivable, isSettled, monthlyAmount, planRemaining } from '#core/model/installments/plan.ts';
import { readAmount } from '#core/model/money.ts';
import { expectedAmount } from '#core/model/occurrences.ts';
import { Aghsat } from '#core/model/records/aghsat.ts';
import { Chek } from '#core/model/records/chek.ts';
import { contactName } from '#core/model/records/contract.ts';
import { RecurringTransaction } from '#core/model/records/recurring-transaction.ts';
import { Talab } from '#core/model/records/talab.ts';
import { isRuleEnded } from '#core/model/recurring.ts';
import { booksFor } from '#server/features/advice/advice.ts';
import type { Basis } from '#server/features/plan/basis.ts';
import type { Question } from '../question.ts';
import { type Answer, listed, tool } from '../tool.ts';
import { inRialsOf } from './due-query.ts';
import { paymentsOfDebts, standings } from './standings.ts';

/**
 * What the household pays off itself; receivable plans are money coming in and would turn the sums
 * round. Settled plans still pass, so a caller that counts open balances has to drop them, as
 * debtsOf does.
 */
const plansOf = ({ recordsOf }: Basis) => recordsOf('aghsat', Aghsat).filter((plan) => !isReceivable(plan));

/**
 * One shape for plans, debts between people, shared bills and cheques, so that they can be added
 * up, sorted and listed together.
 */
interface Owed {
  /** Of the loan or of the person. */
  readonly id: string;
  /**
   * A plan is "bank" if it carries aghsatBanki and "loan" otherwise. Cheques come in as "person"
   * too, which keeps them in the answer when only people are asked about.
   */
  readonly kind: 'bank' | 'loan' | 'person' | 'shared';
  readonly name: string;
  /**
   * What is still left to pay, not what was first borrowed.
   */
  readonly rials: number;
  /** What it costs to wait, in percent a year. */
  readonly interest: number;
}

/**
 * Gathers every open debt in rials, in no useful order: callers sort for themselves. An amount
 * that cannot be converted counts as 0, and the filter at the end drops it together with whatever
 * has been paid in full. Cheques are not in here; debts() adds them when they are asked for.
 */
export function debtsOf(basis: Basis): readonly Owed[] {
  const { recordsOf, t, now } = basis;
  const inRials = inRialsOf(basis);
  // Looked up once for all debts and read by debt id below. A debt without payments gets an empty
  // list, so nothing is taken off it.
  const paid = paymentsOfDebts(basis);
  // One figure for all shared bills together, which is why its row has neither an id nor a
  // person's name.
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

/** "به اشخاص چقدر بدهکاریم" asks for no bank loan. */
export const speaksOfPeople = (text: string): boolean =>
  /(?<!\p{L})(?:اشخاص|افراد|مردم|آدم\s?\u200c?(?:ا|ها)|دیگران|سایرین|people)(?!\p{L})/u.test(text);

/**
 * Answers two questions from the same rows: how much is owed, largest first, or in what order to
 * pay it, if args.about is "order".
 */
function debts(question: Question): Answer {
  const { basis, args } = question;
  const { t, money } = basis;
  const isOfPeople = speaksOfPeople(question.reading.text);
  // Cheques join only when the question speaks of them. The filter runs over both lists, so a
  // question about people loses bank loans and other plans but keeps shared bills.
  const all = [...debtsOf(basis), ...(question.has('cheques') ? chequesOf(basis) : [])].filter(
    ({ kind }) => !isOfPeople || kind === 'person' || kind === 'shared',
  );
  // Added up after the filter, so the total agrees with the rows listed under it.
  const total = money.ofRials(all.reduce((sum, { rials }) => sum + rials, 0));
  const links = [
    { title: t('اقساط', 'Installments', 'الأقساط'), route: '/app/aghsat' },
    { title: t('بدهی و طلب', 'Debts', 'الديون'), route: '/app/talab' },
  ];
  if (all.length === 0)
    return { text: t('هیچ بدهی‌ای باز نیست.', 'You have no open debts.', 'لا ديون مفتوحة عليك.'), links };
  if (args.about !== 'order') {
    // Sorted into a copy, which also serves both extremes: of 5, 2 and 9 million it holds 9, 5, 2,
    // so "most" takes 9 and "least", from the reversed copy, takes 2. If both are heard, "most"
    // wins; if neither, top stays undefined and the head tells the total.
    const largest = all.toSorted((a, b) => b.rials - a.rials);
    const lines = largest.map(({ name, rials }) => `${name}: ${money.ofRials(rials)}`);
    // "بزرگترین بدهیمون کدومه"
    const [top] = question.has('most') ? largest : question.has('least') ? largest.toReversed() : [];
    const head = top
      ? t(
          `«${top.name}»: ${money.ofRials(top.rials)}.`,
          `“${top.name}”: ${money.ofRials(top.rials)}.`,
          `«${top.name}»: ${money.ofRials(top.rials)}.`,
        )
      : isOfPeople
        ? t(`روی هم ${total} به دیگران بدهکاری.`, `You owe others ${total} in all.`, `عليك للآخرين ${total} إجمالًا.`)
        : t(`روی هم ${total} بدهی داری.`, `You owe ${total} in all.`, `مجموع ديونك ${total}.`);
    return { text: [head, listed(lines)].join('\n\n'), links };
  }
  // What costs most first; of equal ones the smallest, since it is soon done with.
  const ordered = all.toSorted((a, b) => b.interest - a.interest || a.rials - b.rials);
  // With 50 million at 23%, 8 million at 0% and 3 million at 0%, the numbered lines run 50, 3, 8:
  // interest decides first, and size only between equals.
  const lines = ordered.map(({ name, rials, interest }, index) => {
    // Debts to people, shared bills and cheques carry 0, so their lines leave interest out.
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
  // Assets, goals and deposits are emptied so that the figure left over is only what others owe;
  // with them in, savings would be weighed against debts.
  const owed = wealthOf({ ...books, assets: 0, goals: [], deposits: [] }).assets;
  // The same rows as in debts(), but without cheques, so the two answers can differ for a question
  // that names cheques.
  const owing = debtsOf(basis).reduce((sum, { rials }) => sum + rials, 0);
  // The difference loses its sign here, and the choice of sentence below gives it back: 12 million
  // owed to us against 5 million owing reads as 7 million more for us.
  const [mine, yours, rest] = [owing, owed, Math.abs(owed - owing)].map((rials) => money.ofRials(rials));
  // When both sides are equal the first sentence is used, with a difference of 0.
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
  // Grouped once, so that each rule finds its own payments by id. Transactions that belong to no
  // rule end up under a key that no rule asks for.
  const payments = Map.groupBy(
    booksFor(basis, now).transactions,
    ({ recurringTransactionId }) => recurringTransactionId,
  );
  // Only expenses that come every single month count. A weekly rule or one for every third month
  // is left out, not spread over the months.
  const rules = recordsOf('recurring-transaction', RecurringTransaction)
    .filter(
      (rule) =>
        rule.transactionType === 'hazine' &&
        !isRuleEnded(rule) &&
        rule.interval === 'mahane' &&
        rule.intervalCount <= 1,
    )
    .map((rule) => {
      // The amount is worked out from the rule together with its past payments; a rule not paid
      // yet passes an empty list.
      const { amount, currencyId } = expectedAmount(rule, payments.get(rule.id) ?? []);
      return {
        name: rule.title?.trim() || t('پرداخت تکراری', 'Recurring payment', 'دفعة متكررة'),
        rials: inRials(amount, currencyId) ?? 0,
      };
    });
  // The fallback needs || and not ??, since a monthly amount of 0 must also give way to the
  // monthly share.
  const plans = plansOf(basis).map((plan) => ({
    name: plan.title,
    rials: inRials(monthlyAmount(plan) || monthlyShare(plan), plan.currencyId) ?? 0,
  }));
  // Rules and plans are sorted together, largest first; the cut to eight lines below relies on
  // that order.
  const all = [...rules, ...plans].filter(({ rials }) => rials > 0).sort((a, b) => b.rials - a.rials);
  const links = [
    { title: t('تراکنش‌های تکرارشونده', 'Recurring transactions', 'المعاملات المتكررة'), route: '/app/recurring' },
  ];
  if (all.length === 0)
    return {
      text: t('تعهد ماهانه‌ای ثبت نکرده‌ای.', 'You have no monthly commitments recorded.', 'لا التزامات شهرية مسجلة.'),
      links,
    };
  // Taken over all commitments, while only the eight largest are listed, so with more than eight
  // the lines add up to less than this sum.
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
  // The shares come ready-made from the advice, with no period to choose, so a question about any
  // other time gets no answer here.
  if (!question.isNow('month')) return;
  // "چند درصد حقوقم"
  for (const piece of question.pieces)
    if (piece.named.some(({ id }) => basis.categories.get(id)?.type === 'daramad')) question.take(piece);
  // Installments alone are meant only if fixed dues are not mentioned as well; with both, the
  // wider share is told.
  const isLoans = question.has('loans') && !question.has('dues');
  const share = isLoans ? plan.pressure : plan.duesShare;
  // Null means there is no income to measure against, which is not the same as a share of 0: that
  // one is a real answer and goes on to be told as a percentage.
  if (share === null) {
    return {
      text: t(
        'هنوز درآمدِ منظمی ثبت نشده است که با آن بسنجم.',
        'No regular income is recorded yet to hold them against.',
        'لم يُسجَّل دخل منتظم بعد للمقارنة به.',
      ),
    };
  }
  // The share is a fraction, so 0.35 is told as 35 percent.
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

/**
 * The second argument of weigh_debts and get_dues_share names another key of this table, so
 * renaming list_dong_balances or list_recurring has to reach those entries too.
 */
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
