// Which loan ends first, which goal is near, which land is worth most: things of one kind, put in order by what is asked.
import { readBooks } from '#core/model/advice/figures.ts';
import { dayNumber, startOfDay } from '#core/model/day-number.ts';
import { duesOf } from '#core/model/dues.ts';
import { formatPercent } from '#core/model/format.ts';
import { isReached } from '#core/model/goals/value.ts';
import { monthlyShare } from '#core/model/installments/monthly-purchase.ts';
import { isReceivable, isSettled, monthlyAmount, planRemaining } from '#core/model/installments/plan.ts';
import { formatJalaliMonthYear, yearMonthOf } from '#core/model/jalali.ts';
import type { TextTriple } from '#core/model/language.ts';
import { readAmount } from '#core/model/money.ts';
import { expectedAmount } from '#core/model/occurrences.ts';
import { costOf, hasEstimate, profitOf, worthOf } from '#core/model/property-worth.ts';
import { Aghsat } from '#core/model/records/aghsat.ts';
import { AssetType } from '#core/model/records/asset-type.ts';
import { Property } from '#core/model/records/property.ts';
import { RecurringTransaction } from '#core/model/records/recurring-transaction.ts';
import { isRuleEnded } from '#core/model/recurring.ts';
import { tradedName } from '#core/model/traded-names.ts';
import { booksFor } from '#server/features/advice/advice.ts';
import { goalsFor } from '#server/features/advice/goals.ts';
import { budgetsInMonth } from '#server/features/budgets/budgets.ts';
import { belongings } from '#server/features/market/portfolio.ts';
import { findType, sentType } from '#server/features/market/types.ts';
import type { Basis } from '#server/features/plan/basis.ts';
import type { Question } from '../../question.ts';
import { dayOfDue, inRialsOf } from '../due-query.ts';
import { categoryName } from '../movements/naming.ts';
import { askedBy, type Saying } from './asked.ts';
import { type Fact, type Found, saidWith } from './thing.ts';

interface Ranked {
  readonly name: string;
  readonly value: number;
  readonly text: string;
}

/** What is asked, and the things by it: the one meant by "most" has the highest value. */
type Measure = readonly [asked: string, rank: () => readonly Ranked[]];

interface Kind {
  readonly title: TextTriple;
  readonly route: string;
  readonly source: string;
  readonly measures: readonly Measure[];
}

const farAhead = 3650;

function loans(basis: Basis, isInstallment: boolean): Kind {
  const { recordsOf, now, money, language, t } = basis;
  const open = recordsOf('aghsat', Aghsat).filter((plan) => !isReceivable(plan) && !isSettled(plan));
  const dues = duesOf(readBooks(booksFor(basis, now)), now, startOfDay(now, farAhead));
  const inRials = (plan: Aghsat, amount: number) => inRialsOf(basis)(amount, plan.currencyId) ?? 0;
  const bySum = (sumOf: (plan: Aghsat) => number) => () =>
    open.map((plan) => {
      const rials = inRials(plan, sumOf(plan));
      return { name: plan.title, value: rials, text: money.ofRials(rials) };
    });
  return {
    title: ['اقساط', 'Installments', 'الأقساط'],
    route: '/app/aghsat',
    source: 'list_installments',
    measures: [
      [
        'ends/soonest/latest ?ends ?when ?future',
        () =>
          open.flatMap((plan) => {
            const last = dues.findLast(({ kind, id }) => kind === 'aghsat' && id === plan.id);
            const end = last && formatJalaliMonthYear(yearMonthOf(last.date), language);
            return last && end ? [{ name: plan.title, value: dayNumber(last.date), text: end }] : [];
          }),
      ],
      [
        'profit',
        () =>
          open.flatMap(({ title, aghsatBanki }) => {
            const value = readAmount(aghsatBanki?.soodDarsad);
            const text = formatPercent(value, language);
            return value > 0
              ? [{ name: title, value, text: t(`سالی ${text}`, `${text} a year`, `${text} سنويًا`) }]
              : [];
          }),
      ],
      ...(isInstallment
        ? ([['most/more/least/less !left !owing', bySum((plan) => monthlyAmount(plan) || monthlyShare(plan))]] as const)
        : []),
      ['most/more/least/less ?left ?owing', bySum(planRemaining)],
    ],
  };
}

function goals(basis: Basis): Kind {
  const { now, money, language } = basis;
  const open = goalsFor(basis, now).filter(({ value }) => !isReached(value));
  return {
    title: ['هدف‌ها', 'Goals', 'الأهداف'],
    route: '/app/hadaf',
    source: 'list_savings_goals',
    measures: [
      [
        'soonest/latest/ends/arrives ?ends ?arrives ?enough ?when ?late',
        () =>
          open.flatMap(({ goal, paceWith }) => {
            const { date } = paceWith();
            return date
              ? [{ name: goal.onvan, value: +date, text: formatJalaliMonthYear(yearMonthOf(date), language) }]
              : [];
          }),
      ],
      [
        'most/more/least/less ?saved ?left',
        () =>
          open.map(({ goal, value }) => ({
            name: goal.onvan,
            value: value.target,
            text: money.ofRials(value.target),
          })),
      ],
    ],
  };
}

function budgets(basis: Basis): Kind {
  const { db, owner, now, money } = basis;
  const all = budgetsInMonth(db, owner, yearMonthOf(now)).filter(({ isActive }) => isActive);
  const by = (sumOf: (budget: (typeof all)[number]) => number) => () =>
    all.map((budget) => ({
      name: categoryName(basis, budget.categoryId) ?? '',
      value: sumOf(budget),
      text: money.own(sumOf(budget), budget.currencyId),
    }));
  return {
    title: ['بودجه‌ها', 'Budgets', 'الميزانيات'],
    route: '/app/budgets',
    source: 'list_budgets',
    measures: [
      ['left', by(({ amount, spentAmount }) => amount - spentAmount)],
      ['most/more/least/less !spending !exceeded', by(({ amount }) => amount)],
    ],
  };
}

/** @param ids of those that were meant by a name for many, such as "ملک" */
function owned(basis: Basis, ids: ReadonlySet<string>): Kind {
  const { db, owner, now, money, language, recordsOf, rates } = basis;
  const isMeant = (id: string) => ids.size === 0 || ids.has(id);
  const properties = recordsOf('property', Property)
    .filter(({ id }) => isMeant(id))
    .map((one) => ({ ...one, name: one.title ?? one.propertyType }));
  const held = belongings(db, owner, now)
    .portfolioAt(now)
    .holdings.filter(({ typeId, quantity }) => quantity > 0 && isMeant(typeId))
    .map((holding) => {
      const type = findType(db, owner, holding.typeId);
      return { ...holding, name: tradedName(AssetType.read(type ? sentType(type) : {}).name ?? '', language) };
    });
  const percent = (name: string, value: number, rials: number): Ranked => ({
    name,
    value,
    text: `${money.ofRials(rials, { signed: true })} (${formatPercent(Math.abs(value), language)})`,
  });
  return {
    title: ['دارایی‌ها', 'Assets', 'الأصول'],
    route: '/app/daraei',
    source: 'list_assets',
    measures: [
      [
        'profit/compare ?profit ?compare ?paid ?bought',
        () => [
          ...properties.flatMap((one) => {
            const gain = profitOf(one);
            return gain === undefined
              ? []
              : [percent(one.name, (gain / costOf(one)) * 100, rates.inRials(gain, one.currencyId) ?? 0)];
          }),
          ...held.flatMap(({ name, profit, profitPercent }) =>
            profit === null || profitPercent === null ? [] : [percent(name, profitPercent, profit)],
          ),
        ],
      ],
      [
        'most/more/least/less ?worthIt ?price',
        () => [
          ...properties.filter(hasEstimate).map((one) => {
            const rials = rates.inRials(worthOf(one), one.currencyId) ?? 0;
            return { name: one.name, value: rials, text: money.ofRials(rials) };
          }),
          ...held
            .filter(({ unknown }) => !unknown)
            .map(({ name, value }) => ({ name, value, text: money.ofRials(value) })),
        ],
      ],
    ],
  };
}

/** What is owed to people, by when it has to be paid back. */
function debts(basis: Basis): Kind {
  const { now, money } = basis;
  const due = duesOf(readBooks(booksFor(basis, now)), now, startOfDay(now, farAhead)).filter(
    ({ kind, flow }) => flow === 'out' && (kind === 'talab' || kind === 'aghsat'),
  );
  const first = [...new Map(due.toReversed().map((one) => [one.id, one])).values()];
  return {
    title: ['بدهی و طلب', 'Debts', 'الديون'],
    route: '/app/talab',
    source: 'list_dong_balances',
    measures: [
      [
        'soonest/latest ?must ?may ?who ?when',
        () =>
          first.map((one) => ({
            name: one.title ?? '',
            value: dayNumber(one.date),
            text: `${money.own(one.amount, one.currencyId)}، ${dayOfDue(basis, one.date)}`,
          })),
      ],
    ],
  };
}

/** What is paid again and again. */
function rules(basis: Basis): Kind {
  const { recordsOf, now, money } = basis;
  const payments = Map.groupBy(booksFor(basis, now).transactions, ({ recurringTransactionId: id }) => id);
  return {
    title: ['تراکنش‌های تکرارشونده', 'Recurring transactions', 'المعاملات المتكررة'],
    route: '/app/recurring',
    source: 'list_recurring',
    measures: [
      [
        'most/more/least/less ?recurring ?aMonth ?spending ?dues',
        () =>
          recordsOf('recurring-transaction', RecurringTransaction)
            .filter((rule) => rule.transactionType === 'hazine' && !isRuleEnded(rule))
            .map((rule) => {
              const { amount, currencyId } = expectedAmount(rule, payments.get(rule.id) ?? []);
              return {
                name: rule.title?.trim() ?? '',
                value: inRialsOf(basis)(amount, currencyId) ?? 0,
                text: money.own(amount, currencyId),
              };
            }),
      ],
    ],
  };
}

const most = 3;
const loss = /ضرر|loss|lost|خسار/;
const orders = ['most', 'more', 'least', 'less', 'soonest', 'latest'];

export function findCompared(question: Question, sayings: readonly Saying[]): Found | undefined {
  const { basis, reading, args } = question;
  const has = (...marks: readonly string[]) => saidWith(sayings, ...marks).length > 0;
  const isWorst = loss.test(reading.text);
  if (!(has(...orders) && has('which', 'most', 'least', 'soonest', 'latest')) && !(isWorst && has('which'))) return;
  const asked = new Set(sayings.flatMap(({ said }) => said));
  const pieces = reading.pieces.filter((piece) => !asked.has(piece));
  const named = pieces.flatMap((piece) => piece.named);
  // "ملک" is the name of all of them.
  const isGroup = pieces.length === 1 && named.length > 1 && named.every(({ kind }) => kind === 'belonging');
  if ((pieces.length > 0 && !isGroup) || reading.times.length + reading.amounts.length > 0 || args.isSame) return;
  const isInstallment = /قسط|اقساط|instal/.test(reading.text);
  const kinds: readonly (readonly [marks: readonly string[], kindOf: () => Kind])[] = [
    [['loans'], () => loans(basis, isInstallment)],
    [['goal'], () => goals(basis)],
    [['budget'], () => budgets(basis)],
    [['owing'], () => debts(basis)],
    [['recurring'], () => rules(basis)],
    [['assets', 'profit', 'own'], () => owned(basis, new Set())],
  ];
  const [marks, kindOf] = isGroup
    ? [[], () => owned(basis, new Set(named.map(({ id }) => id)))]
    : (kinds.find(([words]) => has(...words)) ?? []);
  if (!marks || !kindOf) return;
  const kind = kindOf();
  const word = saidWith(sayings, ...marks.filter((mark) => mark !== 'profit'));
  const others = sayings.filter((saying) => !word.includes(saying));
  const measure = kind.measures.find(([needs]) => askedBy(needs, others));
  if (!measure) return;
  const [needs, rank] = measure;
  // The soonest and the cheapest stand at the low end.
  const isLow = has('least', 'less', 'soonest') || isWorst;
  const tell = () => {
    const [first, ...rest] = rank().toSorted((a, b) => (isLow ? a.value - b.value : b.value - a.value));
    if (!first) return;
    const lines = rest.slice(0, most - 1).map(({ name, text }) => `- ${name}: ${text}`);
    const head =
      isWorst && first.value >= 0
        ? basis.t(
            'هیچ‌کدام ضرر نداده؛ کمترین سود: ',
            'None has lost anything. Least gained: ',
            'لم يخسر أي منها؛ أقلها ربحًا: ',
          )
        : '';
    return [`${head}«${first.name}»: ${first.text}`, lines.join('\n')].filter(Boolean).join('\n\n');
  };
  const facts: readonly Fact[] = [
    [`${needs} ${orders.map((mark) => `?${mark}`).join(' ')} ?which ?list ?own ?sum ?all`, tell],
  ];
  return {
    things: [{ title: basis.t(...kind.title), route: kind.route, facts }],
    source: kind.source,
    said: [...word.flatMap(({ said }) => said), ...(isGroup ? pieces : [])],
  };
}
