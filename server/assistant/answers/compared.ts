// What was spent or earned beside another time, another thing, another person or all of it; what took most, and what grew.
import { dayNumber, startOfDay } from '#core/model/day-number.ts';
import { formatPercent } from '#core/model/format.ts';
import { addJalaliMonths, toJalali } from '#core/model/jalali.ts';
import type { TextTriple } from '#core/model/language.ts';
import { HesabBanki } from '#core/model/records/hesab-banki.ts';
import { booksFor } from '#server/features/advice/advice.ts';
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
  picksOf,
  rowOf,
  sumOf,
  titleOf,
} from '../books/entries.ts';
import { ofAccount, type Picked } from '../books/picked.ts';
import { recorded, type Stretch } from '../books/recorded.ts';
import { accountsCalled, rulesOfFlow } from '../books/usual.ts';
import { type Answer, type Asked, formRows, type Mark, type Row, type SlotName, type Tell } from '../form.ts';
import { dayOf, inOwnMoney, inTime, isAnswer, listed, midway } from '../say.ts';
import { type Period, periodAround, periodBeside, periodFrom, spanOf } from '../slots/calendar.ts';
import { isGivenName } from '../words/people.ts';
import { wordsOf } from '../words/spelling.ts';
import { rulesOf } from './payment.ts';
import { wholeMonths } from './sums.ts';

const back: Readonly<Record<Period['kind'], (date: Date, length: number) => Date>> = {
  day: (date) => startOfDay(date, -1),
  week: (date) => startOfDay(date, -7),
  month: (date) => addJalaliMonths(date, -1),
  year: (date) => addJalaliMonths(date, -12),
  span: (date, length) => startOfDay(date, -length),
};

const day = 86_400_000;
const endOf = ({ to }: Stretch, now: number): Date => new Date(Math.min(+to, +startOfDay(now, 1)));

/** The same part of the time before: of a month that runs only as many days as are over. */
function before({ kind, from, to }: Period, now: number): Stretch {
  const end = endOf({ from, to }, now);
  const length = Math.round((+end - +from) / day);
  return { from: back[kind](from, length), to: +end === +to ? back[kind](to, length) : back[kind](end, length) };
}

/** The month, week or year that runs. */
const running = (kind: Period['kind'], now: number, language: Basis['language']): Period =>
  periodAround(now, kind === 'week' || kind === 'year' ? kind : 'month', language);

const longMonth = 40;
/** "خرجمون از تابستون بیشتر شده؟" is asked of as many months. */
function asLong(basis: Basis, { from, to }: Period): Period | undefined {
  const length = (+to - +from) / day;
  if (length < longMonth || length > 300) return;
  const span = wholeMonths(basis, Math.round(length / 30.4));
  return periodFrom(span.from, span.to, basis.now, basis.language);
}

/** "از مهر تا حالا" begins with a month, "از پارسال" with a year: then it was otherwise. */
function beginOf({ kind, from, to }: Period, now: number, language: Basis['language']): Period | undefined {
  const { month, day: first } = toJalali(from);
  if (kind !== 'span' || +to !== +startOfDay(now, 1) || first !== 1) return;
  return periodAround(+from, month === 1 ? 'year' : 'month', language);
}

interface Two {
  readonly later: Period;
  readonly earlier: Period;
  /** Of which only the same part counts. */
  readonly whole?: Period;
}

/** The two times that are held against each other: one of them, or both, may be unsaid. */
function timesOf({ basis, slots }: Asked): Two {
  const { now, language } = basis;
  const [said, against] = [slots.period(), slots.period('when2')];
  // "تابستان پارسال بیشتر بود؟" is held against this summer, "از پارسال تا حالا" against this year.
  const since = said && !against ? beginOf(said, now, language) : undefined;
  const past = since ?? (said && !against && toJalali(said.from).year < toJalali(now).year ? said : undefined);
  const same = past && !since ? spanOf(past, running('year', now, language), now, language) : undefined;
  const present = same && +same.from <= now ? same : undefined;
  const isPast = past !== undefined && (since !== undefined || present !== undefined);
  const one = isPast
    ? (present ?? running(past.kind, now, language))
    : (said ?? (against && asLong(basis, against)) ?? running(against?.kind ?? 'month', now, language));
  const other = isPast ? past : against;
  const [later, former] = other && +other.from > +one.from ? [other, one] : [one, other];
  const whole = former ?? periodBeside(later, { unit: undefined, steps: -1 }, now, language);
  // Eleven days of this month are not held against all of another.
  const days = dayNumber(now) + 1 - dayNumber(later.from);
  const end = startOfDay(whole.from, days);
  const isRunning = whole.kind === later.kind && +later.to > +startOfDay(now, 1) && +end < +whole.to;
  return isRunning ? { later, earlier: periodFrom(whole.from, end, now, language), whole } : { later, earlier: whole };
}

const timesBefore = 6;
const units: Readonly<Record<Period['kind'], TextTriple>> = {
  day: ['روز', 'days', 'أيام'],
  week: ['هفته‌ی', 'weeks', 'أسابيع'],
  month: ['ماه', 'months', 'أشهر'],
  year: ['سال', 'years', 'سنوات'],
  span: ['دوره‌ی', 'such times', 'مرات'],
};

/** What the same part of the last months or weeks came to on average; undefined where none was written down. */
function usually({ basis }: Asked, found: Found, period: Period) {
  const { now } = basis;
  const { came } = booksFor(basis, now);
  const earlier: Stretch[] = [];
  for (let one = before(period, now); earlier.length < timesBefore; one = before({ ...period, ...one }, now)) {
    if (came !== null && +one.from < +startOfDay(came, -1)) break;
    earlier.push(one);
  }
  if (earlier.length === 0) return;
  const rials = earlier.reduce((sum, one) => sum + sumOf(found.within(one)), 0) / earlier.length;
  return { rials: Math.round(rials / 1e4) * 1e4, count: earlier.length };
}

/** More or less than it mostly is. */
function beyondUsual(asked: Asked, found: Found): Answer {
  const { basis, slots, form } = asked;
  const { t, money, now, language } = basis;
  const period = slots.period() ?? periodAround(now, 'month', language);
  const usual = usually(asked, found, period);
  const entries = found.within({ ...period, to: endOf(period, now) });
  const rials = sumOf(entries);
  if (!usual || rials + usual.rials === 0) return noneThen(basis, found);
  const isMore = rials > usual.rials;
  const percent = usual.rials > 0 ? ` (${formatPercent(Math.abs(rials / usual.rials - 1) * 100, language)})` : '';
  const isSpent = flowOf(form) === 'hazine';
  const isPart = +period.to > +startOfDay(now, 1);
  const [amount, mostly, difference] = [rials, usual.rials, Math.abs(rials - usual.rials)].map((one) =>
    money.ofRials(one),
  );
  const unit = t(...units[period.kind]);
  const text = t(
    `${period.name} ${difference}${percent} ${isMore ? 'بیشتر' : 'کمتر'} از معمول${found.name} ${isSpent ? 'خرج شد' : 'درآمد بود'}: ${amount}، در برابر میانگین ${mostly}${isPart ? ' تا همین روز' : ''} در ${usual.count} ${unit} پیش از آن.`,
    `${period.name}: ${difference}${percent} ${isMore ? 'more' : 'less'} than usual ${isSpent ? 'was spent' : 'came in'}${found.name}: ${amount}, against ${mostly} on average${isPart ? ' by this day' : ''} in the ${usual.count} ${unit} before.`,
    `${period.name}: ${isSpent ? 'صُرف' : 'دخل'} ${difference}${percent} ${isMore ? 'أكثر' : 'أقل'} من المعتاد${found.name}: ${amount} مقابل متوسط ${mostly}${isPart ? ' حتى مثل هذا اليوم' : ''} في ${usual.count} ${unit} قبله.`,
  );
  return {
    text: found.note + text,
    facts: { rials, yes: isMore, count: entries.length, rows: entries.map(rowOf) },
  };
}

/** More or less than at another time. */
const compare: Tell = (asked) => {
  const { basis, form, slots } = asked;
  const { t, money, now, language } = basis;
  // "درآمد نرگس بیشتره یا امیر" names no second time, but a second person.
  if (!slots.has('when2') && slots.all('who', 'who2').length > 1) return versus(asked);
  const against = slots.told('when2');
  // "برق این دوره از دوره‌ی قبل بیشتر شد؟" is about two bills, whenever they came.
  const isOfTurns = against && !against.period && !against.beside && !against.isUsual;
  // So is a wage that rose: what it brought in nine months tells little of that.
  const isOfWage = form === 'earned.compare' && slots.has('what') && rulesOf(asked).length === 1;
  if ((isOfTurns && slots.has('what')) || isOfWage) return asked.answerAs('thing.dearer');
  const found = entriesOf(asked);
  if (isAnswer(found)) return found;
  if (against?.isUsual) return beyondUsual(asked, found);
  const { later, earlier, whole } = timesOf(asked);
  const [entries, old] = [found.within({ ...later, to: endOf(later, now) }), found.within(earlier)];
  const [rials, then] = [sumOf(entries), sumOf(old)];
  if (rials + then === 0) return noneThen(basis, found);
  const [amount, sumThen, difference] = [rials, then, Math.abs(rials - then)].map((one) => money.ofRials(one));
  const isMore = rials > then;
  const percent = then > 0 ? ` (${formatPercent(Math.abs(rials / then - 1) * 100, language)})` : '';
  const isSpent = flowOf(form) === 'hazine';
  const text = t(
    `${later.name} ${difference}${percent} ${isMore ? 'بیشتر' : 'کمتر'}${found.name} ${isSpent ? 'خرج شد' : 'درآمد بود'}: ${amount}، در برابر ${sumThen} در ${earlier.name}.`,
    `${later.name}: ${difference}${percent} ${isMore ? 'more' : 'less'} ${isSpent ? 'was spent' : 'came in'}${found.name}: ${amount}, against ${sumThen} ${inTime(earlier.name)}.`,
    `${later.name}: ${isSpent ? 'صُرف' : 'دخل'} ${difference}${percent} ${isMore ? 'أكثر' : 'أقل'}${found.name}: ${amount} مقابل ${sumThen} في ${earlier.name}.`,
  );
  const all = whole && money.ofRials(sumOf(found.within(whole)));
  const ofWhole = all
    ? t(` کل ${whole.name} ${all} بود.`, ` All of ${midway(whole.name)} was ${all}.`, ` كل ${whole.name} كان ${all}.`)
    : '';
  return {
    text: found.note + text + ofWhole,
    facts: { rials, yes: isMore, count: entries.length, rows: entries.map(rowOf) },
  };
};

/** Two things, persons or accounts beside each other; without a name all accounts. */
const versus: Tell = (asked) => {
  const { basis, form, slots } = asked;
  const { t, money, recordsOf, now, language } = basis;
  const flow = flowOf(form);
  if (slots.has('when2')) return compare(asked);
  const names = slots.marks.filter(({ slot }) => ['what', 'what2', 'who', 'who2', 'account', 'to'].includes(slot));
  const picks: Picked[] = [];
  for (const mark of names) {
    const found = picksOf({ ...asked, slots: slots.with([mark]) }, flow);
    if (isAnswer(found)) return found;
    picks.push(...found);
  }
  // "خرج نرگس بیشتره یا امیر", "کدوممون بیشتر خرج می‌کنیم"
  const isOfPeople = picks.length === 0 || (picks.length === 1 && picks[0]!.kind === 'account');
  const accounts = recordsOf('hesab-banki', HesabBanki).map(ofAccount);
  // Which of them, and not which account: what all pay from belongs to nobody.
  const own = slots.has('account')
    ? []
    : accounts.filter(({ name }) => wordsOf(name).some(({ word }) => isGivenName(word)));
  const all = isOfPeople ? (own.length > 1 ? own : accounts) : picks;
  if (all.length === 1) return compare(asked);
  const span = slots.period() ?? wholeMonths(basis);
  const sums = all
    .map((pick) => {
      const found = entriesWith(asked, flow, [pick]);
      return { pick, entries: pick.isJourney && found.isOpen ? found.entries : found.within(span) };
    })
    .map(({ pick, entries }) => ({ name: pick.name, rials: sumOf(entries), count: entries.length }))
    .filter(({ rials }) => !isOfPeople || rials > 0)
    .sort((a, b) => b.rials - a.rials);
  const [most] = sums;
  const time = slots.period()?.name ?? periodFrom(span.from, span.to, now, language).name;
  if (!most || most.rials === 0)
    return {
      text: t(
        `${time} برای هیچ‌کدام چیزی ثبت نشده.`,
        `${time}: nothing is recorded for either.`,
        `${time}: لا شيء مسجل لأي منهما.`,
      ),
      facts: { rials: 0, count: 0 },
    };
  const head = t(
    `${time} «${most.name}» بیشتر بود:`,
    `${time}: “${most.name}” was more:`,
    `${time}: «${most.name}» أكثر:`,
  );
  return {
    text: `${head}\n\n${listed(sums.map(({ name, rials }) => `${name}: ${money.ofRials(rials)}`))}`,
    facts: { rials: most.rials, count: most.count, rows: sums.map(({ name, rials }) => namedRow(name, rials)) },
  };
};

const namedRow = (name: string, rials: number): Row => ({ kind: 'category', id: name, name, rials });

/** Which part of what came in, and of what was spent. */
const share: Tell = (asked) => {
  const { basis, slots } = asked;
  const { t, money, language } = basis;
  // "از حقوق امیر چند درصدش میره برای خوراک" is a share of his alone.
  const wageIds = new Set(rulesOfFlow(basis, 'daramad').map(({ id }) => id));
  const isWage = ({ slot, said }: Mark) =>
    (slot === 'who' && accountsCalled({ basis, slots: slots.with([]) }, said).length > 0) ||
    (slot === 'what' && slots.named(said, 'rule').some(({ id }) => wageIds.has(id)));
  const found = entriesOf({ ...asked, slots: slots.with(slots.marks.filter((mark) => !isWage(mark))) }, 'hazine');
  if (isAnswer(found)) return found;
  // "حقوقم" is that of who asks.
  const ownOf = ({ slot, said }: Mark): Mark => {
    const [rule, ...others] = slot === 'what' ? slots.named(said, 'rule') : [];
    return { slot, said: rule && others.length === 0 ? rule.name : said };
  };
  const whose = picksOf({ ...asked, slots: slots.with(slots.marks.filter(isWage).map(ownOf)) }, 'daramad');
  const wages = isAnswer(whose) ? [] : whose;
  const [wage] = wages.map(({ name }) => t(` «${name}»`, ` of “${name}”`, ` «${name}»`));
  const span = found.isOpen ? wholeMonths(basis) : found.period;
  const months = wholeMonths(basis).months.length;
  const time = found.isOpen
    ? t(`در ${months} ماه گذشته`, `In the last ${months} months`, `في آخر ${months} أشهر`)
    : found.period.name;
  const [own, spent, earned] = [
    sumOf(found.within(span)),
    sumOf(entriesWith(asked, 'hazine', []).within(span)),
    sumOf(entriesWith(asked, 'daramad', wages).within(span)),
  ];
  if (own === 0) return noneThen(basis, found);
  const percent = (of: number) => formatPercent((own / of) * 100, language);
  const amount = money.ofRials(own);
  const ofEarned =
    earned > 0
      ? t(
          `${percent(earned)} درآمد${wage ?? ''}`,
          `${percent(earned)} of the income${wage ?? ''}`,
          `${percent(earned)} من الدخل${wage ?? ''}`,
        )
      : '';
  const ofSpent = found.name
    ? t(`${percent(spent)} خرج‌ها`, `${percent(spent)} of all spending`, `${percent(spent)} من المصاريف`)
    : '';
  const both = [ofEarned, ofSpent].filter(Boolean).join(t(' و ', ' and ', ' و'));
  const text = t(
    `${time} ${both}${found.name} ${found.name ? 'رفت' : 'خرج شد'}: ${amount}.`,
    `${time} ${both} went${found.name}: ${amount}.`,
    `${time} ذهب ${both}${found.name}: ${amount}.`,
  );
  return { text: found.note + text, facts: { rials: own } };
};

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
  const shown = groups.slice(0, mostSlices);
  const percent = (sum: number) => formatPercent((sum / rials) * 100, language);
  const amount = money.ofRials(most.rials);
  const head = t(
    `${period.name} بیشتر از همه «${most.name}» بود: ${amount}، ${percent(most.rials)} از کل.`,
    `${period.name}: most of all “${most.name}”, ${amount}, ${percent(most.rials)} of all.`,
    `${period.name}: أكثر شيء «${most.name}»: ${amount}، أي ${percent(most.rials)} من المجموع.`,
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

/** The largest or the smallest single payments. */
const largest: Tell = (asked) => {
  const { basis, form, slots } = asked;
  const { t } = basis;
  const of = entriesOf(asked);
  if (isAnswer(of)) return of;
  const found = ofLongerTime(asked, of);
  const isLargest = form === 'spent.largest';
  // The rent is named once.
  const byTitle = Map.groupBy(
    found.entries.toSorted((a, b) => (isLargest ? b.rials - a.rials : a.rials - b.rials)),
    ({ transaction }) => titleOf(basis, transaction),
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
  const isWithin = found.isOfThing;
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
          `${later.name} ${amount} بیشتر از ${earlier.name} خرج شد. بیشتر از همه این‌ها زیاد شد:`,
          `${later.name}: ${amount} more was spent than ${inTime(earlier.name)}. These grew most:`,
          `${later.name}: صُرف ${amount} أكثر من ${earlier.name}. زاد أكثر شيء:`,
        )
      : t(
          `${later.name} ${amount} کمتر از ${earlier.name} خرج شد. با این حال این‌ها زیاد شد:`,
          `${later.name}: ${amount} less was spent than ${inTime(earlier.name)}. Still, these grew:`,
          `${later.name}: صُرف ${amount} أقل من ${earlier.name}. ومع ذلك زادت هذه:`,
        );
  const lines = changes.slice(0, fewLines).map(({ name, more, rials }) => {
    const [plus, sum] = [money.ofRials(more, { signed: true }), money.ofRials(rials)];
    return t(`${name}: ${plus} (${sum})`, `${name}: ${plus} (${sum})`, `${name}: ${plus} (${sum})`);
  });
  return {
    text: lines.length > 0 ? `${head}\n\n${listed(lines)}` : head.replace(/[.؛] [^.]*:$/u, '.'),
    facts: { rials: difference, yes: difference > 0, rows: changes.map(({ name, more }) => namedRow(name, more)) },
  };
};

/** What happens once, and stands out. */
const unusual: Tell = (asked) => {
  const { basis } = asked;
  const { t } = basis;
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

export const comparedForms = {
  ...formRows('spent.compare', {
    ...{ tell: compare, key: 'compare', uses, source: 'compare_months' },
    label: ['بیشتر شده یا کمتر', 'More or less than before', 'أكثر أم أقل من قبل'],
  }),
  ...formRows('earned.compare', {
    ...{ tell: compare, key: 'compare', uses, source: 'compare_months' },
    label: ['درآمد بیشتر شده یا کمتر', 'More or less income than before', 'الدخل أكثر أم أقل من قبل'],
  }),
  ...formRows('spent.versus', {
    ...{ tell: versus, key: 'compare', uses: [...uses, 'what2', 'who2'], source },
    label: ['کدام بیشتر بوده', 'Which one was more', 'أيّهما أكثر'],
  }),
  ...formRows('spent.share', {
    ...{ tell: share, key: 'dues_share', uses, source },
    label: ['چه سهمی از درآمد و خرج', 'Which share of it', 'ما حصته'],
  }),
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
