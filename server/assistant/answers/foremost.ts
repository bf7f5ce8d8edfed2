// What took most: categories, single payments, days, and what grew or stood out.
import { dayNumber, startOfDay } from '#core/model/day-number.ts';
import { formatPercent } from '#core/model/format.ts';
import type { Basis } from '#server/features/plan/basis.ts';
import {
  type Entry,
  entriesOf,
  entriesWith,
  type Found,
  flowOf,
  lineOf,
  linkTo,
  noneThen,
  rowOf,
  sumOf,
  titleOf,
} from '../books/entries.ts';
import type { Picked } from '../books/picked.ts';
import { recorded } from '../books/recorded.ts';
import { rulesOfFlow } from '../books/usual.ts';
import { type Asked, formRows, type Row, type SlotName, type Tell } from '../form.ts';
import { dayOf, inOwnMoney, inTime, isAnswer, listed } from '../say.ts';
import type { Period } from '../slots/calendar.ts';
import { byCategory } from './sums.ts';
import { endOf, timesOf } from './two-times.ts';

export const namedRow = (name: string, rials: number): Row => ({ kind: 'category', id: name, name, rials });

const mostSlices = 5;

interface Group {
  readonly key: string;
  readonly name: string;
  readonly rials: number;
}

/** By category; within one by title. */
function groupsOf(basis: Basis, entries: readonly Entry[], isWithin: boolean): readonly Group[] {
  const none = basis.t('بی‌دسته', 'Without category', 'بلا فئة');
  const keyOf = ({ transaction }: Entry) => (isWithin ? titleOf(basis, transaction) : (transaction.categoryId ?? ''));
  return [...Map.groupBy(entries, keyOf)]
    .map(([key, all]) => ({
      ...{ key, rials: sumOf(all) },
      name: isWithin ? key : (basis.categories.get(key)?.name ?? none),
    }))
    .sort((a, b) => b.rials - a.rials);
}

/** "کمترین قبض گازمون" is asked of a year, while "بیشترین خرج" is this month's. */
function ofLongerTime({ basis }: Asked, found: Found): Found {
  if (!found.isOpen || !found.isOfThing) return found;
  const { t, now } = basis;
  const name = t('در یک سال گذشته', 'In the last year', 'في السنة الأخيرة');
  const period: Period = { kind: 'span', from: startOfDay(now, -365), to: startOfDay(now, 1), name };
  const entries = found.within(period);
  return { ...found, entries, rials: sumOf(entries), period };
}

/** Where the money went. */
const top: Tell = (asked) => {
  const { basis, form } = asked;
  const { t, money, language } = basis;
  const flow = flowOf(form);
  const of = entriesOf(asked);
  if (isAnswer(of)) return of;
  const found = ofLongerTime(asked, of);
  const { entries, rials, period, name, isOfThing } = found;
  if (entries.length === 0) return noneThen(basis, found);
  const groups = groupsOf(basis, entries, isOfThing);
  const [most] = groups as [Group];
  const shown = groups.slice(0, asked.slots.count() ?? (byCategory.test(asked.text) ? groups.length : mostSlices));
  const percent = (sum: number) => formatPercent((sum / rials) * 100, language);
  const [amount, whole] = [most.rials, rials].map((sum) => money.ofRials(sum));
  const head = t(
    `${period.name} بیشتر از همه «${most.name}» بود: ${amount}، ${percent(most.rials)} از ${whole}.`,
    `${period.name}: most of all “${most.name}”, ${amount}, ${percent(most.rials)} of ${whole}.`,
    `${period.name}: أكثر شيء «${most.name}»: ${amount}، أي ${percent(most.rials)} من ${whole}.`,
  );
  const rest = rials - sumOfGroups(shown);
  const others =
    rest > 0
      ? [{ label: t('بقیه', 'The rest', 'الباقي'), value: inOwnMoney(basis, rest), percent: (rest / rials) * 100 }]
      : [];
  return {
    text: `${found.note}${head}\n\n${listed(shown.map((one) => `${one.name}: ${money.ofRials(one.rials)}`))}`,
    facts: { rials: most.rials, rows: groups.map((one) => namedRow(one.name, one.rials)) },
    links: [linkTo(basis, flow, found)],
    ...(groups.length > 1 &&
      name === '' && {
        visuals: [
          {
            ...{
              kind: 'donut',
              title: t('خرج‌ها', 'Spending', 'المصاريف'),
              subtitle: period.name,
              drill: 'transactions',
              flow,
            },
            ...{ total: inOwnMoney(basis, rials), from: period.from.toISOString(), to: period.to.toISOString() },
            points: [
              ...shown.map((one) => ({
                ...{ label: one.name, value: inOwnMoney(basis, one.rials), percent: (one.rials / rials) * 100 },
                ...(one.key && { key: one.key }),
              })),
              ...others,
            ],
          },
        ],
      }),
  };
};
const sumOfGroups = (groups: readonly Group[]) => groups.reduce((sum, { rials }) => sum + rials, 0);

const fewLines = 3;

const ofPurchases = /(?<!\p{L})(?:خرید|bought|buy|purchase|[اإ]?شتر|شري|مشتر)/iu;
/** "The dearest thing we bought" is neither the rent nor a bill, but may be gold. */
function bought(asked: Asked, found: Found, bills: ReadonlySet<string | null>): Found {
  if (found.isOfThing || !ofPurchases.test(asked.text)) return found;
  const { movements } = recorded(asked.basis, found.period);
  const isDue = (id: string) => movements.get(id)?.some(({ meaning }) => /^(?:due|debt)/.test(meaning));
  const fits: Picked['fits'] = ({ id, description }) => !bills.has(description) && !isDue(id);
  return { ...found, entries: entriesWith(asked, 'hazine', [{ kind: 'title', name: '', fits }]).entries };
}

/** The largest or the smallest single payments. */
const largest: Tell = (asked) => {
  const { basis, form, slots } = asked;
  const { t } = basis;
  const of = entriesOf(asked);
  if (isAnswer(of)) return of;
  const bills = new Set(rulesOfFlow(basis, 'hazine').map(({ title }) => title));
  const found = bought(asked, ofLongerTime(asked, of), bills);
  const isLargest = form === 'spent.largest';
  // The rent is named once.
  const byTitle = Map.groupBy(
    found.entries.toSorted((a, b) => (isLargest ? b.rials - a.rials : a.rials - b.rials)),
    ({ transaction: { id, description } }) => (bills.has(description) ? description : id),
  );
  const sorted = [...byTitle.values()].map(([one]) => one!);
  const [most] = sorted;
  if (!most) return noneThen(basis, found);
  const shown = sorted.slice(0, slots.count() ?? fewLines);
  const { name, period } = found;
  const line = lineOf(basis, most);
  const head = t(
    `${period.name} ${isLargest ? 'بزرگ‌ترین' : 'کوچک‌ترین'} خرج${name} این بود: ${line}.`,
    `${period.name}: the ${isLargest ? 'largest' : 'smallest'} payment${name} was ${line}.`,
    `${period.name}: ${isLargest ? 'أكبر' : 'أصغر'} مصروف${name} كان ${line}.`,
  );
  const next = shown.slice(1).map((one) => lineOf(basis, one));
  const others =
    next.length > 0
      ? `${t('بعد از آن:', 'After that:', 'وبعده:')}${next.length > 1 ? '\n\n' : ' '}${listed(next)}`
      : '';
  return {
    text: found.note + [head, others].filter(Boolean).join(' '),
    facts: { rials: most.rials, day: most.transaction.tarikh!, rows: sorted.slice(0, 10).map(rowOf) },
    links: [linkTo(basis, flowOf(form), { ...found, entries: shown })],
  };
};

/** On which day most was spent, and for what. */
const dearestDay: Tell = (asked) => {
  const { basis } = asked;
  const { t, money } = basis;
  const found = entriesOf(asked);
  if (isAnswer(found)) return found;
  const { entries, period, name, note } = found;
  // "The most yesterday" was a payment.
  if (period.kind === 'day') return asked.answerAs('spent.largest');
  const byDay = [...Map.groupBy(entries, ({ transaction }) => dayNumber(transaction.tarikh!)).values()]
    .map((all) => ({ all, rials: sumOf(all), day: all[0]!.transaction.tarikh! }))
    .sort((a, b) => b.rials - a.rials);
  const [most, least] = [byDay[0], byDay.at(-1)];
  if (!most || !least) return noneThen(basis, found);
  const [amount, day] = [money.ofRials(most.rials), dayOf(basis, most.day)];
  const [little, other] = [money.ofRials(least.rials), dayOf(basis, least.day)];
  const head = t(
    `${period.name} بیشترین خرج${name} ${day} بود: ${amount}.`,
    `${period.name}: most was spent${name} on ${day}: ${amount}.`,
    `${period.name}: أكثر إنفاق${name} كان في ${day}: ${amount}.`,
  );
  const tail =
    least === most
      ? ''
      : t(
          ` کمترین ${other} بود: ${little}.`,
          ` The least was on ${other}: ${little}.`,
          ` والأقل في ${other}: ${little}.`,
        );
  const lines = most.all
    .toSorted((a, b) => b.rials - a.rials)
    .slice(0, fewLines)
    .map((one) => `${titleOf(basis, one.transaction)}: ${money.ofRials(one.rials)}`);
  return {
    text: `${note}${head}${tail}${most.all.length > 1 ? `\n\n${listed(lines)}` : ''}`,
    facts: { rials: most.rials, day: most.day, count: most.all.length, rows: most.all.map(rowOf) },
    links: [linkTo(basis, flowOf(asked.form), { ...found, entries: most.all })],
  };
};

/** What grew most since the time before: that is why it was more. */
const grown: Tell = (asked) => {
  const { basis } = asked;
  const { t, money, now } = basis;
  const found = entriesOf(asked, 'hazine');
  if (isAnswer(found)) return found;
  const { later, earlier } = timesOf(asked);
  const [own, old] = [found.within({ ...later, to: endOf(later, now) }), found.within(earlier)];
  if (own.length + old.length === 0) return noneThen(basis, found);
  const { isOfThing: isWithin, name } = found;
  const then = new Map(groupsOf(basis, old, isWithin).map(({ key, rials }) => [key, rials]));
  const changes = groupsOf(basis, own, isWithin)
    .map((one) => ({ ...one, more: one.rials - (then.get(one.key) ?? 0) }))
    .filter(({ more }) => more > 0)
    .sort((a, b) => b.more - a.more);
  const difference = sumOf(own) - sumOf(old);
  const amount = money.ofRials(Math.abs(difference));
  const head =
    difference > 0
      ? t(
          `${later.name} ${amount} بیشتر از ${earlier.name}${name} خرج شد. بیشتر از همه این‌ها زیاد شد:`,
          `${later.name}: ${amount} more was spent${name} than ${inTime(earlier.name)}. These grew most:`,
          `${later.name}: صُرف${name} ${amount} أكثر من ${earlier.name}. زاد أكثر شيء:`,
        )
      : t(
          `${later.name} ${amount} کمتر از ${earlier.name}${name} خرج شد. با این حال این‌ها زیاد شد:`,
          `${later.name}: ${amount} less was spent${name} than ${inTime(earlier.name)}. Still, these grew:`,
          `${later.name}: صُرف${name} ${amount} أقل من ${earlier.name}. ومع ذلك زادت هذه:`,
        );
  const lines = changes.slice(0, fewLines).map(({ name: own, more, rials }) => {
    const [plus, sum] = [money.ofRials(more, { signed: true }), money.ofRials(rials)];
    return `${own}: ${plus} (${sum})`;
  });
  return {
    text: lines.length > 0 ? `${head}\n\n${listed(lines)}` : head.replace(/[.؛] [^.]*:$/u, '.'),
    facts: { rials: difference, yes: difference > 0, rows: changes.map((one) => namedRow(one.name, one.more)) },
  };
};

/** What happens once, and stands out. */
const unusual: Tell = (asked) => {
  const { basis } = asked;
  const { t } = basis;
  // "Unnecessary" is what one could do without.
  if (/غیر\s?\u200c?ضروری|unnecessary|غير (?:ال)?ضروري/iu.test(asked.text)) return asked.answerAs('plan.less');
  const found = entriesOf(asked, 'hazine');
  if (isAnswer(found)) return found;
  const { movements } = recorded(basis, found.period);
  const own = found.entries.filter(({ transaction: { id } }) =>
    movements.get(id)?.some(({ meaning }) => meaning === 'spike'),
  );
  const { name } = found.period;
  if (own.length === 0)
    return {
      text: t(`${name} خرج غیرعادی نداشتی.`, `${name}: nothing unusual was spent.`, `${name}: لا مصروف غير معتاد.`),
      facts: { yes: false, count: 0 },
    };
  const head = t(`${name} این‌ها غیرعادی بود:`, `${name}: these stood out:`, `${name}: هذه غير معتادة:`);
  return {
    text: `${head}\n\n${listed(own.map((one) => lineOf(basis, one)))}`,
    facts: { yes: true, rials: sumOf(own), count: own.length, day: own[0]!.transaction.tarikh!, rows: own.map(rowOf) },
  };
};

const uses: readonly SlotName[] = ['what', 'who', 'account', 'when'];
const source = 'find_transactions';

export const foremostForms = {
  ...formRows('spent.top', {
    ...{ tell: top, key: 'spent', uses, source: 'get_category_breakdown' },
    label: ['پول کجا رفته', 'Where the money went', 'أين ذهب المال'],
  }),
  ...formRows('spent.largest', {
    ...{ tell: largest, key: 'largest', uses, source },
    label: ['بزرگ‌ترین خرج', 'The largest payment', 'أكبر مصروف'],
  }),
  ...formRows('spent.smallest', {
    ...{ tell: largest, key: 'largest', uses, source },
    label: ['کوچک‌ترین خرج', 'The smallest payment', 'أصغر مصروف'],
  }),
  ...formRows('spent.day', {
    ...{ tell: dearestDay, key: 'largest', uses, source },
    label: ['پرخرج‌ترین روز', 'The day on which most was spent', 'أكثر يوم إنفاقًا'],
  }),
  ...formRows('spent.why spent.rise', {
    ...{ tell: grown, key: 'compare', uses, source: 'compare_months' },
    label: ['چه چیزی زیاد شده', 'What grew', 'ما الذي زاد'],
  }),
  ...formRows('spent.unusual', {
    ...{ tell: unusual, key: 'unusual', uses, source: 'analyze_anomalies' },
    label: ['خرج غیرعادی', 'Unusual spending', 'مصاريف غير معتادة'],
  }),
};
