// Cheques, loans and debts, as people speak of them in passing: what decides nothing is passed over here, such as a reason or a
// feeling, once it is clear what is meant and what is asked of it.
import type { Basis } from '#server/features/plan/basis.ts';
import type { Question } from '../../question.ts';
import type { Reading } from '../../reading.ts';
import { type Answer, tool } from '../../tool.ts';
import { sumOfDues } from '../due-query.ts';
import { type Saying, sayingsOf } from '../things/asked.ts';
import { heldOn, isEnough } from '../things/purse.ts';
import { saidWith } from '../things/thing.ts';
import { coverageOf } from './covered.ts';
import { cuesIn } from './cues.ts';
import { type Entry, entriesOf } from './entries.ts';
import { toldOfAll } from './many.ts';
import { flowIn, flowsIn, isOfStranger, kindIn, kindsIn, type Meant, meantIn } from './meant.ts';
import { toldOf, toldOfPerson } from './one.ts';
import { strangerAnswer } from './strangers.ts';

/** These change what is asked, wherever they stand. */
/** And these are other matters. */
const elsewhere = ['aDay', 'spending', 'bought', 'price', 'priced', 'profit', 'budget', 'goal', 'worthIt'];
const binding = ['howTo', 'if', 'without', 'above', 'below', 'remind', 'note', 'delete', 'set', 'edit'];
/** Of one debt these are asked so that no other answer would do. */
const exact = [
  'weekday',
  'covered',
  'late',
  'forWhat',
  'either',
  'wholly',
  'inside',
  'tardy',
  'matched',
  'even',
  'fully',
  'deducted',
  'freed',
  'lasts',
  'begun',
  'original',
  'ofThat',
  'gotBack',
  'returned',
  'fate',
  'theirs',
  'confirm',
  'accounts',
  'left',
];
/** And these of several. */
const exactOfAll = [
  'both',
  'written',
  'ofWage',
  'paidThen',
  'debtFree',
  'heavier',
  'sorted',
  'former',
  'toUs',
  'ofAMonth',
];

const saying = (mark: string): Saying => ({ marks: new Set([mark]), from: 0, to: 0, said: [] });
/** "۱۴ تومن بود یا ۱۵", "۶ و نیم باید بدیم، درسته؟" */
const figureAsked = ({ amounts, counts, words }: Reading): readonly Saying[] => {
  const behind = [...amounts, ...counts.filter(({ unit }) => unit === '')].flatMap(({ to }) =>
    words.slice(to, to + 2).map(({ word }) => word),
  );
  if (behind.includes('یا')) return [saying('either'), saying('figure')];
  return behind.some((word) => /^(?:بود|نبود|درسته|دیگه)$/.test(word)) ? [saying('figure')] : [];
};

const sayingsIn = (reading: Reading): readonly Saying[] => [
  ...sayingsOf(reading),
  ...cuesIn(reading.words),
  ...figureAsked(reading),
  ...(reading.amounts.length === 0 && flowsIn(reading, sayingsOf(reading)).size > 1 ? [saying('both')] : []),
];

/** "توش چقدر هست؟" after a cheque is about that one. */
function spokenOf(reading: Reading, sayings: readonly Saying[], all: readonly Entry[]): Meant | undefined {
  const { before } = reading;
  const isWhole =
    reading.pieces.some(({ named, parts }) => named.length + parts.length > 0) ||
    saidWith(sayings, 'cheques', 'loans', 'owing', 'owed').length > 0;
  const own = meantIn(reading, sayings, all);
  const earlier = own || isWhole ? undefined : before && meantIn(before, sayingsIn(before), all);
  return own ?? (earlier && { ...earlier, times: reading.times });
}

/** "از اول سال چقدر قسط داده‌ایم؟", and not what is still to be paid. */
function isPaidThen(reading: Reading, now: number): boolean {
  const sayings = sayingsOf(reading);
  const isGone = reading.times.length > 0 && reading.times.every(({ period: { from } }) => +from > 0 && +from <= now);
  // "اجاره و قسط" are a matter of spending.
  const isOfMore = reading.pieces.some(({ named }) => named.some(({ kind }) => kind === 'category'));
  return (
    isGone &&
    !isOfMore &&
    saidWith(sayings, 'loans').length > 0 &&
    saidWith(sayings, 'sum').length > 0 &&
    reading.words.some(({ word }) => /^(?:داد|پرداخت|ریخت)(?:م|هام)$/.test(word))
  );
}

/** Who tells something without asking gets no figures for it. */
const asking =
  'sum total count howMany steps when whenIs which where who why list or reason forWhat ofThat weekday since stepsLeft accounts sorted most least soonest how number whose heavier telling lender lasts confirm even debtFree'.split(
    ' ',
  );
const isAsking = ({ text }: Reading, sayings: readonly Saying[]): boolean =>
  /[؟?]/.test(text) || saidWith(sayings, ...asking).length > 0;

/** "هر ماه چقد میره واسه قسط؟" */
const isMonthlySum = (reading: Reading): boolean =>
  reading.pieces.length + reading.times.length + reading.amounts.length === 0 &&
  ['loans', 'aMonth', 'sum'].every((mark) => saidWith(sayingsOf(reading), mark).length > 0);

/** "بدهیم نسبت به شش ماه پیش کمتر شده؟" */
const isFormer = (reading: Reading, now: number): boolean =>
  reading.times.length === 1 &&
  +reading.times[0]!.period.from > 0 &&
  // "بهمن" may be the next one.
  reading.times[0]!.period.ahead === undefined &&
  +reading.times[0]!.period.to <= now &&
  saidWith(sayingsOf(reading), 'owing').length > 0 &&
  reading.pieces.length === 0;

/** "مینا میگه ده تومن از قرضم مونده، درست میگه؟" */
function confirmed({ t }: Basis, { amounts }: Reading, { left, sums }: Entry, sayings: readonly Saying[]): string {
  const [amount] = amounts;
  if (!amount || saidWith(sayings, 'confirm').length === 0) return '';
  const meant = saidWith(sayings, 'left').length > 0 ? [left] : sums;
  const isRight = [amount.rials, ...amount.unclear].some((rials) => rials !== null && meant.includes(rials));
  return isRight ? t('بله. ', 'Yes. ', 'نعم. ') : t('نه. ', 'No. ', 'لا. ');
}

/** What was told of as paid just before, where it is less than all. */
function paidIn({ amounts, words, text }: Reading, { left }: Entry): number | undefined {
  const isTold = !/[؟?]/.test(text) && words.some(({ word }) => /^(?:داد|ریخت|پرداخت|واریز)/.test(word));
  const [amount] = isTold ? amounts : [];
  return amount && [amount.rials ?? 0, ...amount.unclear].findLast((rials) => rials > 0 && rials < left);
}

function aboutLedger(question: Question): Answer | undefined {
  const { basis, reading, args } = question;
  const { now, t } = basis;
  // "مینا سه تومنشو ریخته؟"
  const isMatched = reading.amounts.length > 0 && /[؟?]/.test(reading.text);
  // "از حقوقمون ماهی چقدش میره پای قسط"
  const isOfWage = reading.pieces.some(({ named }) =>
    named.some(({ id }) => basis.categories.get(id)?.type === 'daramad'),
  );
  const sayings = [
    ...sayingsIn(reading),
    ...(reading.amounts.length > 0 ? [saying('amount')] : []),
    ...(isMatched ? [saying('matched')] : []),
    ...(isPaidThen(reading, now) ? [saying('paidThen')] : []),
    ...(isFormer(reading, now) ? [saying('former')] : []),
    ...(isMonthlySum(reading) ? [saying('ofAMonth')] : []),
    ...(isOfWage && kindIn(sayingsOf(reading)) === 'loan' ? [saying('ofWage')] : []),
  ];
  if (!isAsking(reading, sayings)) return;
  const isOfAll = saidWith(sayings, ...exactOfAll).length > 0;
  if (args.isExact === true && !isOfAll && saidWith(sayings, ...exact).length === 0) return;
  const all = entriesOf(basis);
  const meant = spokenOf(reading, sayings, all);
  const [entry, ...others] = meant?.entries ?? [];
  const isOne = entry !== undefined && others.length === 0 && !heldOn(question, sayings);
  if (args.isExact === true && !isOne && (entry || !isOfAll)) return;
  const calendar = {
    title: t('تقویم سررسیدها', 'Calendar of payments due', 'تقويم الاستحقاقات'),
    route: '/app/calendar',
  };
  const coverage =
    saidWith(sayings, 'covered', ...(entry?.kind === 'cheque' ? ['enough'] : [])).length > 0 &&
    saidWith(sayings, 'aDay', 'howTo').length === 0
      ? coverageOf(basis, reading, [...sayings, ...(reading.before ? sayingsIn(reading.before) : [])], all, meant)
      : undefined;
  if (coverage) return { text: coverage, links: [calendar] };
  // "غیر از خانم صالحی، به چه کسانی بدهکاریم؟"
  const isWithout = saidWith(sayings, 'without').length > 0 && saidWith(sayings, 'who').length > 0;
  if (isWithout) {
    const entries = all.filter((one) => !meant?.entries.some(({ name }) => name === one.name));
    const text = toldOfAll({ question, sayings, entries, flow: flowIn(reading, sayings), periods: [], isAny: false });
    return text ? { text, links: [calendar] } : undefined;
  }
  const held = heldOn(question, sayings);
  // "پس از کسر قسط خودرو در حساب صادرات چه می‌ماند؟"
  if (held && entry && saidWith(sayings, 'left', 'after', 'own').length > 0) {
    const [next] = entry.dues;
    const isWhole = saidWith(sayings, 'wholly', 'all').length > 0;
    const isMeant = next !== undefined && entry.flow === 'out' && saidWith(sayings, 'left', 'after').length > 0;
    const text = isMeant
      ? isEnough(basis, held, isWhole ? entry.left : sumOfDues(basis, [next]), entry.thing.title)
      : undefined;
    return text ? { text, links: [calendar] } : undefined;
  }
  // "بی‌حساب" and "بی‌خوابی" leave out nothing.
  const isBound = saidWith(sayings, ...binding).some(({ from }) => reading.words[from]?.word !== 'بی');
  if (isBound || (entry && saidWith(sayings, ...elsewhere).length > 0)) return;
  if (meant && entry) {
    const isPresent = meant.times.every(({ period: { from, to } }) => +from <= now && +to > now);
    if (!isPresent && !meant.times.some(({ period }) => +period.to > now)) return;
    // "رو پول مینا تا عید چقدر میتونم حساب کنم؟"
    if (!isPresent) {
      const { entries } = meant;
      const flow = flowIn(reading, sayings) ?? (entries.some((one) => one.flow === 'in') ? 'in' : 'out');
      const text = toldOfAll({
        ...{ question, sayings, entries, flow, isAny: false },
        periods: meant.times.map(({ period }) => period),
      });
      return text ? { text, links: [calendar] } : undefined;
    }
    // "رضا ۲ تومن از بدهیش رو داد" and then "الان چقدش موند؟"
    const paidNow = reading.before && paidIn(reading.before, entry);
    if (paidNow && saidWith(sayings, 'left').length > 0 && saidWith(sayings, 'steps', 'howMany').length === 0) {
      const rest = basis.money.ofRials(entry.left - paidNow);
      return {
        text: t(
          `آن پرداخت را که ثبت کنی، ${rest} از ${entry.thing.title} می‌ماند.`,
          `Once you have saved that payment, ${rest} of ${entry.thing.title} is left.`,
          `بعد حفظ تلك الدفعة يبقى ${rest} من ${entry.thing.title}.`,
        ),
        links: [{ title: entry.thing.title, route: entry.thing.route }],
      };
    }
    const isPaidNow = reading.before?.amounts.some(({ rials, unclear }) => [rials, ...unclear].includes(entry.left));
    if (saidWith(sayings, 'even').length > 0 && isPaidNow)
      return {
        text: t(
          `آن پرداخت را که ثبت کنی، با ${entry.name} بی‌حسابی.`,
          `Once you have saved that payment, you and ${entry.name} are even.`,
          `بعد حفظ تلك الدفعة لا يبقى حساب مع ${entry.name}.`,
        ),
        links: [{ title: entry.thing.title, route: entry.thing.route }],
      };
    const text =
      others.length === 0
        ? toldOf(basis, entry, sayings, args.isExact === true)
        : toldOfPerson(basis, meant.entries, sayings);
    const head = others.length === 0 ? confirmed(basis, reading, entry, sayings) : '';
    return text ? { text: head + text, links: [{ title: entry.thing.title, route: entry.thing.route }] } : undefined;
  }
  const stranger = args.isExact === true ? undefined : strangerAnswer(question, sayings);
  if (stranger) return { text: stranger, links: [calendar] };
  const [kinds, flow] = [kindsIn(sayings), flowIn(reading, sayings)];
  const isOfDebts =
    kinds.length > 0 || flow === 'in' || saidWith(sayings, 'owing', 'owed', 'dues', 'both', 'toUs').length > 0;
  if (!isOfDebts || isOfStranger(reading)) return;
  const isOwing = saidWith(sayings, 'owing', 'owed').length > 0;
  const isAny = kinds.length === 0 && !isOwing;
  // "اعم از چک و قسط و قرض"
  const isOfKind = ({ kind }: Entry) =>
    kinds.length === 0 || kinds.includes(kind) || (kinds.length > 1 && isOwing && kind === 'debt');
  const text = toldOfAll({
    ...{ question, sayings, entries: all.filter(isOfKind), flow, isAny },
    periods: reading.times.map(({ period }) =>
      +period.to <= now && !isFormer(reading, now) ? (period.ahead ?? period) : period,
    ),
  });
  return text ? { text, links: [calendar] } : undefined;
}

export const ledgerTools = {
  tell_of_ledger: tool(
    ['چک، وام و بدهی', 'cheques, loans and debts', 'الشيكات والقروض والديون'],
    ['list_dong_balances'],
    aboutLedger,
  ),
};
