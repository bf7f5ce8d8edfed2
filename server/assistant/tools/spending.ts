// What was spent and earned: the sums of the reports, for any time, category, account or shop.
import { isUnfiled } from '#core/model/advice/meaning.ts';
import { ymOf } from '#core/model/budgets/year-month.ts';
import { addMonths, formatJalaliMonthYear, jalaliMonthStart, yearMonthOf } from '#core/model/jalali.ts';
import { joinedList } from '#core/model/language.ts';
import { rialsOf } from '#core/model/money.ts';
import type { Transaction } from '#core/model/records/transaction.ts';
import { breakdownOf, totalsOf } from '#core/model/totals.ts';
import type { Basis } from '#server/features/plan/basis.ts';
import { transactionsBetween } from '#server/features/transactions/transactions.ts';
import type { Named } from '../names.ts';
import { searchTransactions } from '../search.ts';
import { isAhead, type Period, thisMonth } from '../spoken-periods.ts';
import { type Answer, type Question, tool, type Visual } from '../tool.ts';

export const amountsIn =
  ({ rates }: Basis) =>
  (transaction: Transaction): number =>
    rialsOf(transaction, rates) ?? 0;

export const categoryName = ({ categories, t }: Basis, id: string | null): string =>
  categories.get(id ?? '')?.name ?? t('بدون دسته', 'No category', 'بلا فئة');

/** The category and those directly below it, as its page lists them. */
const withBranch = ({ categories }: Basis, id: string): ReadonlySet<string> =>
  new Set([id, ...[...categories.values()].filter(({ parentId }) => parentId === id).map((child) => child.id)]);

export interface Slice {
  readonly transactions: readonly Transaction[];
  readonly period: Period;
  /** What they have in common; empty for all of them. */
  readonly of: string;
  /** The same as it stands in a sentence: " on “Café” from “Savings”". */
  readonly on: string;
}

/** The transactions of which the question asks. Without a time those of this month; what is looked for by name, of ever. */
export function sliceOf(question: Question): Slice | undefined {
  const { basis, words } = question;
  const { t } = basis;
  const [categories, accounts] = [question.allNamed('category'), question.allNamed('account')];
  const ever: Period = {
    kind: 'span',
    from: new Date(0),
    to: new Date(basis.now + 1),
    name: t('تا امروز', 'So far', 'حتى اليوم'),
  };
  const period = question.period ?? (words.length > 0 ? ever : thisMonth(basis.now, basis.language));
  if (isAhead(period, basis.now)) return;
  const all =
    words.length > 0
      ? searchTransactions(basis, words, period)
      : transactionsBetween(basis.db, basis.owner, period.from, period.to);
  const branches = new Set(categories.flatMap(({ id }) => [...withBranch(basis, id)]));
  const transactions = all.filter(
    ({ categoryId, hesabBankiId }) =>
      (categories.length === 0 || branches.has(categoryId ?? '')) &&
      (accounts.length === 0 || accounts.some(({ id }) => id === hesabBankiId)),
  );
  const namesOf = (all: readonly Named[]) => all.map(({ name }) => name).join(t(' و ', ' and ', ' و'));
  const [what, where] = [[...words, namesOf(categories)].filter(Boolean).join(' '), namesOf(accounts)];
  const on = [
    what && t(` برای «${what}»`, ` on “${what}”`, ` على «${what}»`),
    where && t(` از «${where}»`, ` from “${where}”`, ` من «${where}»`),
  ].join('');
  return { transactions, period, of: [what, where].filter(Boolean).join(' '), on };
}

const mostSlices = 5;

/** Where the money went, or came from, as a ring whose slices lead to their transactions. */
export function ringOf(
  question: Question,
  { transactions, period }: Pick<Slice, 'transactions' | 'period'>,
  metric: 'expense' | 'income',
): Visual | undefined {
  const { basis } = question;
  const { t, categories } = basis;
  const { total, groups } = breakdownOf(transactions, amountsIn(basis), metric);
  if (groups.length < 2) return;
  const parents = new Set([...categories.values()].map(({ parentId }) => parentId));
  const shown = groups.length > mostSlices + 1 ? groups.slice(0, mostSlices) : groups;
  const rest = groups.slice(shown.length).reduce((sum, { amount }) => sum + amount, 0);
  const points = shown.map(({ key, amount, share }) => ({
    label: categoryName(basis, key),
    value: question.own(amount),
    percent: share * 100,
    // A tap lists what is below a category, too: that is more than this slice.
    ...(key && categories.has(key) && !parents.has(key) && { key }),
  }));
  const others = { label: t('بقیه', 'The rest', 'الباقي'), value: question.own(rest), percent: (rest / total) * 100 };
  return {
    kind: 'donut',
    title: metric === 'expense' ? t('خرج‌ها', 'Spending', 'المصاريف') : t('درآمدها', 'Income', 'الدخل'),
    subtitle: period.name,
    total: question.own(total),
    points: rest > 0 ? [...points, others] : points,
    drill: 'transactions',
    from: period.from.toISOString(),
    to: period.to.toISOString(),
    flow: metric === 'expense' ? 'hazine' : 'daramad',
  };
}

const toTransactions = ({ t }: Basis) => ({
  title: t('دیدن تراکنش‌ها', 'See the transactions', 'عرض المعاملات'),
  route: '/app/transactions',
});

function spent(question: Question): Answer | undefined {
  const slice = sliceOf(question);
  if (!slice) return;
  const { basis, words } = question;
  const { t, money } = basis;
  const { transactions, period, on } = slice;
  const { expense } = totalsOf(transactions, amountsIn(basis));
  const { groups } = breakdownOf(transactions, amountsIn(basis), 'expense');
  const paid = transactions.filter(({ transactionType }) => transactionType === 'hazine');
  if (expense <= 0) {
    const text = on
      ? t(
          `${period.name} خرجی${on} پیدا نکردم.`,
          `${period.name}: I found no spending${on}.`,
          `${period.name}: لم أجد إنفاقًا${on}.`,
        )
      : t(
          `${period.name} خرجی ثبت نشده است.`,
          `${period.name}: no spending has been recorded.`,
          `${period.name}: لم يُسجَّل أي إنفاق.`,
        );
    return { text, links: [toTransactions(basis)] };
  }
  const sum = money.ofRials(expense);
  const first = on
    ? t(
        `${period.name} ${sum}${on} خرج کردی، در ${paid.length} تراکنش.`,
        `${period.name}: you spent ${sum}${on}, in ${paid.length} ${paid.length === 1 ? 'transaction' : 'transactions'}.`,
        `${period.name}: أنفقت ${sum}${on} في ${paid.length} معاملات.`,
      )
    : t(`${period.name} ${sum} خرج کردی.`, `${period.name}: you spent ${sum}.`, `${period.name}: أنفقت ${sum}.`);
  const [top] = groups;
  const share = Math.round((top?.share ?? 0) * 100);
  const second =
    groups.length > 1
      ? t(
          `بیشترش برای «${categoryName(basis, top!.key)}» بود: ${share}٪.`,
          `Most of it went on “${categoryName(basis, top!.key)}”: ${share}%.`,
          `ذهب أكثره إلى «${categoryName(basis, top!.key)}»: ${share}٪.`,
        )
      : '';
  const ring = ringOf(question, slice, 'expense');
  return {
    text: [first, second].filter(Boolean).join(' '),
    ...(ring && { visuals: [ring] }),
    links: [toTransactions(basis)],
    about: words.length > 0 ? paid.slice(0, 10).map(({ id }) => id) : [],
    followups: [
      t('خرج غیرعادی داشته‌ام؟', 'Have I had any unusual spending?', 'هل كان لدي إنفاق غير معتاد؟'),
      t('نسبت به ماه قبل چطور بودم؟', 'How did I do compared to last month?', 'كيف كان أدائي مقارنة بالشهر الماضي؟'),
    ],
  };
}

function earned(question: Question): Answer | undefined {
  const slice = sliceOf(question);
  if (!slice) return;
  const { t, money } = question.basis;
  const { income } = totalsOf(slice.transactions, amountsIn(question.basis));
  const sum = money.ofRials(income);
  const name = slice.period.name + (slice.of && t(`، «${slice.of}»`, `, “${slice.of}”`, `، «${slice.of}»`));
  const ring = ringOf(question, slice, 'income');
  return {
    text:
      income > 0
        ? t(`${name} ${sum} درآمد داشتی.`, `${name}: you earned ${sum}.`, `${name}: بلغ دخلك ${sum}.`)
        : t(`${name} درآمدی ثبت نشده است.`, `${name}: no income has been recorded.`, `${name}: لم يُسجَّل أي دخل.`),
    ...(ring && { visuals: [ring] }),
    links: [toTransactions(question.basis)],
  };
}

/** What came in less what went out, as the balance of the reports has it. */
function saved(question: Question): Answer | undefined {
  const slice = sliceOf(question);
  if (!slice) return;
  const { t, money } = question.basis;
  const { income, expense } = totalsOf(slice.transactions, amountsIn(question.basis));
  const { name } = slice.period;
  const [came, went, left] = [income, expense, Math.abs(income - expense)].map((rials) => money.ofRials(rials));
  const end =
    income >= expense
      ? t(`${left} مانده است.`, `${left} is left over.`, `بقي ${left}.`)
      : t(
          `${left} بیشتر از درآمدت خرج کرده‌ای.`,
          `You spent ${left} more than you earned.`,
          `أنفقت ${left} أكثر من دخلك.`,
        );
  return {
    text: t(
      `${name} ${came} درآمد و ${went} خرج داشتی؛ ${end}`,
      `${name}: ${came} came in and ${went} went out. ${end}`,
      `${name}: دخل ${came} وخرج ${went}. ${end}`,
    ),
    links: [{ title: t('گزارش ماه', 'Report of the month', 'تقرير الشهر'), route: '/app/reports' }],
  };
}

const shownMonths = 6;

/** The last months side by side. The running one is no whole one, and says so. */
function trend(question: Question): Answer | undefined {
  const { basis } = question;
  const { t, money, now, language } = basis;
  const present = yearMonthOf(now);
  const first = addMonths(present, 1 - shownMonths);
  const slice = sliceOf({
    ...question,
    period: { kind: 'span', from: jalaliMonthStart(first), to: new Date(now + 1), name: '' },
  });
  if (!slice) return;
  const byMonth = Map.groupBy(slice.transactions, ({ tarikh }) => ymOf(yearMonthOf(tarikh!)));
  const months = Array.from({ length: shownMonths }, (_, index) => {
    const month = addMonths(first, index);
    return { month, ...totalsOf(byMonth.get(ymOf(month)) ?? [], amountsIn(basis)) };
  });
  const told = months.slice(0, -1).filter(({ count }) => count > 0);
  if (told.length === 0) {
    return {
      text: t(
        'هنوز یک ماه کامل ثبت نشده است؛ تا آن وقت روندی نیست.',
        'No whole month has been recorded yet, so there is no trend to tell.',
        'لم يُسجَّل شهر كامل بعد، فلا اتجاه يمكن ذكره.',
      ),
    };
  }
  const mean = money.ofRials(Math.round(told.reduce((sum, { expense }) => sum + expense, 0) / told.length));
  const running = money.ofRials(months.at(-1)!.expense);
  const of = slice.of && t(` در «${slice.of}»`, ` in “${slice.of}”`, ` في «${slice.of}»`);
  return {
    text: t(
      `میانگین خرج ماه‌های کامل اخیرت${of} ${mean} است؛ این ماه تا امروز ${running}.`,
      `Your last whole months cost ${mean} on average${of}; this one ${running} so far.`,
      `متوسط إنفاقك في الأشهر الكاملة الأخيرة${of} ${mean}؛ وهذا الشهر ${running} حتى الآن.`,
    ),
    visuals: [
      {
        kind: 'bars',
        title: t('خرج ماه‌ها', 'Spending by month', 'الإنفاق حسب الشهر'),
        points: months.map(({ month, expense }) => ({
          label: formatJalaliMonthYear(month, language),
          value: question.own(expense),
        })),
      },
    ],
    links: [{ title: t('گزارش‌ها', 'Reports', 'التقارير'), route: '/app/reports' }],
  };
}

/** The largest expenses, each by itself. */
function largest(question: Question): Answer | undefined {
  const slice = sliceOf(question);
  if (!slice) return;
  const { basis } = question;
  const { t, money } = basis;
  const amountOf = amountsIn(basis);
  const found = slice.transactions
    .filter(({ transactionType }) => transactionType === 'hazine')
    .toSorted((a, b) => amountOf(b) - amountOf(a))
    .slice(0, 5);
  if (found.length === 0) return spent(question);
  const lines = found.map(
    (transaction) =>
      `- ${transaction.description || categoryName(basis, transaction.categoryId)}: ${money.ofRials(amountOf(transaction))}`,
  );
  const of = slice.of && t(` از «${slice.of}»`, ` from “${slice.of}”`, ` من «${slice.of}»`);
  const head = t(
    `بزرگ‌ترین خرج‌ها${of}، ${slice.period.name}:`,
    `The largest expenses${of}, ${slice.period.name.toLowerCase()}:`,
    `أكبر المصاريف${of}، ${slice.period.name}:`,
  );
  return { text: [head, ...lines].join('\n'), about: found.map(({ id }) => id), links: [toTransactions(basis)] };
}

/** What nobody filed, for whoever wants to put it in order. */
function unfiled(question: Question): Answer | undefined {
  const { basis } = question;
  const { t, categories } = basis;
  const slice = sliceOf({ ...question, words: [] });
  const found = (slice?.transactions ?? []).filter(
    ({ transactionType, categoryId }) => transactionType !== 'enteghal' && isUnfiled(categoryId, categories),
  );
  const names = joinedList(
    t,
    found.slice(0, 3).flatMap(({ description }) => (description ? [`«${description}»`] : [])),
  );
  return {
    text:
      found.length > 0
        ? t(
            `${found.length} تراکنش بی‌دسته است${names && `؛ مثل ${names}`}.`,
            `${found.length} ${found.length === 1 ? 'transaction has' : 'transactions have'} no category${names && `, such as ${names}`}.`,
            `${found.length} معاملات بلا فئة${names && `، مثل ${names}`}.`,
          )
        : t(
            'این ماه تراکنش بی‌دسته نداری؛ بقیه را در «مرتب‌سازی» ببین.',
            'Nothing is without a category this month. See the tidy-up page for the rest.',
            'لا معاملات بلا فئة هذا الشهر. انظر صفحة الترتيب للبقية.',
          ),
    about: found.slice(0, 10).map(({ id }) => id),
    links: [
      { title: t('مرتب‌سازی تراکنش‌ها', 'Tidy up transactions', 'ترتيب المعاملات'), route: '/app/transactions/tidy' },
    ],
  };
}

const label = ['تفکیک دسته‌ها', 'category breakdown', 'تفصيل الفئات'] as const;
const report = ['گزارش ماه', 'monthly report', 'تقرير الشهر'] as const;
const times = 'one';
const names = ['category', 'account'] as const;

export const spendingTools = {
  get_category_breakdown: tool(label, ['get_category_breakdown'], spent, {
    names,
    takes: 'names',
    times,
  }),
  get_income: tool(report, ['get_month_report'], earned, { names, times }),
  get_saved: tool(report, ['get_month_report'], saved, { times }),
  analyze_spending_trends: tool(['روند خرج', 'spending trend', 'اتجاه الإنفاق'], ['analyze_spending_trends'], trend, {
    names,
  }),
  list_largest: tool(['تراکنش‌ها', 'transactions', 'المعاملات'], ['find_transactions'], largest, {
    names,
    times,
  }),
  list_unfiled: tool(['تراکنش‌ها', 'transactions', 'المعاملات'], ['find_transactions'], unfiled, { times }),
};
