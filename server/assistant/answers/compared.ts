// What was spent or earned beside another time, another thing, another person or all of it.
import { dayMs, startOfDay } from '#core/model/day-number.ts';
import { formatPercent } from '#core/model/format.ts';
import { HesabBanki } from '#core/model/records/hesab-banki.ts';
import { booksFor } from '#server/features/advice/advice.ts';
import {
  dayNames,
  entriesOf,
  entriesWith,
  type Found,
  flowOf,
  noneThen,
  type Part,
  picksOf,
  rowOfSum,
  sumOf,
  sumsListed,
  toldOf,
  weekdayOf,
} from '../books/entries.ts';
import { childrenOf, isOfLoan } from '../books/matters.ts';
import { wholeMonths } from '../books/months.ts';
import { joining, tellingWords } from '../books/names.ts';
import { ofAccount, type Picked } from '../books/picked.ts';
import { accountsNamed, rulesCalled, rulesOfFlow } from '../books/usual.ts';
import { type Answer, type Asked, formRows, type Mark, type SlotName, type Tell, unmarked } from '../form.ts';
import { read } from '../referring-words.ts';
import { dayOf, isAnswer, joined, midway } from '../say.ts';
import { periodFrom } from '../slots/calendar.ts';
import { speaksOfBoth, speaksOfEarning } from '../telling.ts';
import { isGivenName } from '../words/people.ts';
import { spelled, wordsOf } from '../words/spelling.ts';
import { rulesOf, wageOf } from './payment.ts';
import { beside, during, endOf, timesOf, units, usually } from './two-times.ts';

/** More or less than it mostly is. */
function beyondUsual(asked: Asked, found: Found): Answer {
  const { basis } = asked;
  const { t, now } = basis;
  const { period } = found;
  const usual = usually(asked, found, period);
  const entries = found.within({ ...period, to: endOf(period, now) });
  const rials = sumOf(entries);
  if (!usual || rials + usual.rials === 0) return noneThen(basis, found);
  const count = `${usual.count} ${t(...units[period.kind])}`;
  const soFar = +period.to > +startOfDay(now, 1) ? t('تا همین روز ', 'by this day ', 'حتى مثل هذا اليوم ') : '';
  const against = t(
    `میانگین ${soFar}در ${count} پیش از آن`,
    `on average ${soFar}in the ${count} before`,
    `في المتوسط ${soFar}في ${count} قبله`,
  );
  const text = beside(basis, found, period.name, [rials, usual.rials], against);
  return toldOf(basis, found, text, entries, { yes: rials > usual.rials });
}

const or = /(?<!\p{L})(?:vs|versus|against|or|than|یا|از|أو|لو|ولا|من|عن)(?!\p{L})/iu;
/** "Do taxis cost us more than petrol?", where the ear marked only one of them. */
function withOther({ slots, text }: Asked): readonly Mark[] {
  if (slots.has('when2') || slots.in('what', 'what2').length !== 1 || !or.test(text)) return slots.marks;
  const words = tellingWords(unmarked(text, slots.marks)).map(({ word }) => word);
  const other = words.find((word) => slots.named(word, 'category').length === 1);
  return other ? [...slots.marks, { slot: 'what2', said: other }] : slots.marks;
}

const wholeWeek = [0, 1, 2, 3, 4, 5, 6];
/** "جمعه‌ها بیشتر خرج می‌کنیم یا پنجشنبه‌ها؟"; "آخر هفته‌ها" are held against the other days. */
export function weekdaysIn({ slots, text }: Asked): readonly (readonly number[])[] {
  const said = [...slots.in('when', 'when2').map((mark) => mark.said), ...wordsOf(text).map(({ word }) => word)];
  const named = said.map((one) => slots.weekdaysIn({ slot: 'without', said: one })).filter(({ length }) => length > 0);
  const [weekend] = named.filter(({ length }) => length > 1);
  if (weekend) return [weekend, wholeWeek.filter((day) => !weekend.includes(day))];
  return [...new Set(named.flat())].map((day) => [day]);
}

/** What such a day mostly costs. */
function byWeekday(asked: Asked, all: readonly (readonly number[])[]): Answer {
  const { basis, slots } = asked;
  const { t } = basis;
  const always = slots.marks.filter(({ slot }) => !slot.startsWith('when'));
  const found = entriesOf({ ...asked, slots: slots.with(always) });
  if (isAnswer(found)) return found;
  // "هالخريف"
  const then = slots.timesIn(asked.text).find(({ period }) => +period.to - +period.from > 7 * dayMs)?.period;
  const span = then ? { from: then.from, to: endOf(then, basis.now) } : wholeMonths(basis);
  const each = Array.from({ length: Math.round((+span.to - +span.from) / dayMs) }, (_, at) =>
    weekdayOf(startOfDay(span.from, at).toISOString()),
  );
  const entries = found.within(span);
  const sums = all.map((days) => {
    const own = entries.filter(({ transaction }) => days.includes(weekdayOf(transaction.tarikh!)));
    const rials = Math.round(sumOf(own) / each.filter((day) => days.includes(day)).length / 1e4) * 1e4;
    return { name: dayNames(basis, days).join(t('، ', ', ', '، ')), rials };
  });
  const time = (then ?? periodFrom(span.from, span.to, basis.now, basis.language)).name;
  const { name } = found;
  const text = t(`${time}، میانگین هر روز${name}:`, `${time}, an average day${name}:`, `${time}، متوسط اليوم${name}:`);
  const [one, other] = sums as [Part, Part];
  return {
    text: `${found.note}${text}\n\n${sumsListed(basis, sums)}`,
    facts: { rials: one.rials, yes: one.rials > other.rials, rows: sums.map(rowOfSum) },
  };
}

/** More or less than at another time. */
const compare: Tell = (typed) => {
  const asked = { ...typed, slots: typed.slots.with(withOther(typed)) };
  const { slots } = asked;
  // "Did I spend more than Amir last month?" is asked of that month alone.
  const ofThen = slots.marks.map((mark) => (mark.slot === 'when2' ? { ...mark, slot: 'when' as const } : mark));
  // "More on travel than on clothes this year?", while "آب و برق" are held against last year together.
  const [one = 0, other = 0] = slots.in('what', 'what2').map(({ said }) => asked.text.indexOf(said));
  const isOfThings = !slots.has('when') && or.test(asked.text.slice(Math.min(one, other), Math.max(one, other)));
  if ((slots.has('who2') || isOfThings) && slots.has('when2')) return versus({ ...asked, slots: slots.with(ofThen) });
  // "درآمد نرگس بیشتره یا امیر" names no second time, but a second person.
  const isOfTwo = (slots.has('what2') && or.test(asked.text)) || slots.all('who', 'who2').length > 1;
  return !slots.has('when2') && isOfTwo ? versus(asked) : withOtherTime(asked);
};

/** What was paid or earned, beside another time or what is usual. */
const withOtherTime: Tell = (asked) => {
  const { basis, form, slots } = asked;
  const { t, money, now } = basis;
  const against = slots.told('when2');
  // "برق این دوره از دوره‌ی قبل بیشتر شد؟" is about two bills, whenever they came, and a wage that rose about two wages.
  const isOfTurns = against && !against.period && !against.beside && !against.isUsual;
  const isOfPrice = form === 'earned.compare' || asked.last?.form.startsWith('thing.') === true;
  const isOfWage = isOfPrice && rulesOf(asked).length === 1;
  if (slots.has('what') && (isOfTurns || isOfWage)) return asked.answerAs('thing.dearer');
  const days = weekdaysIn(asked);
  if (days.length > 1) return byWeekday(asked, days);
  const found = entriesOf(asked);
  if (isAnswer(found)) return found;
  // "نسبت به ماه‌های دیگه" is about no month to come.
  if (against?.isUsual || +(against?.period?.from ?? 0) > now) return beyondUsual(asked, found);
  const { later, earlier, whole } = timesOf(asked);
  const [entries, old] = [found.within({ ...later, to: endOf(later, now) }), found.within(earlier)];
  const [rials, then] = [sumOf(entries), sumOf(old)];
  const ofAll = whole ? sumOf(found.within(whole)) : 0;
  if (rials + then + ofAll === 0) return noneThen(basis, found);
  const { came } = booksFor(basis, now);
  if (came !== null && +earlier.from < +startOfDay(came, -1)) {
    const alone = slots.marks.filter(({ slot }) => slot !== 'when2');
    const own = asked.answerAs(found.flow === 'hazine' ? 'spent.sum' : 'earned.sum', alone);
    const day = dayOf(basis, came);
    const none = t(
      `با پیش از آن نمی‌شود مقایسه کرد: حساب و کتابت از ${day} شروع شده.`,
      `There is nothing before to compare it with: your records begin on ${day}.`,
      `لا يمكن مقارنته بما قبله: سجلاتك تبدأ في ${day}.`,
    );
    return { ...own, text: `${own.text} ${none}` };
  }
  const text = beside(basis, found, later.name, [rials, then], during(basis, earlier));
  const all = money.ofRials(ofAll);
  const ofWhole = whole
    ? t(` کل ${whole.name} ${all} بود.`, ` All of ${midway(whole.name)} was ${all}.`, ` كل ${whole.name} كان ${all}.`)
    : '';
  return toldOf(basis, found, text + ofWhole, entries, { yes: rials > then });
};

const ofNames: ReadonlySet<SlotName> = new Set(['what', 'what2', 'who', 'who2', 'account', 'to']);

/** "کدوم بچه بیشتر خرج داره" */
function childrenIn({ basis, slots }: Asked, [only, ...others]: readonly Mark[]): readonly Mark[] {
  const words = only && others.length === 0 ? tellingWords(only.said) : [];
  const isOfAll = words.length > 0 && words.every(({ word }) => slots.isCalled('بچه', word));
  return isOfAll ? [...childrenOf(basis)].map((said) => ({ slot: 'what', said })) : [];
}

/** "Whose birthday cost more, Hasti's or Amir's?", "کلاس هستی بیشتره یا پارسا" */
function withOwners({ slots }: Asked, marks: readonly Mark[]): readonly Mark[] {
  const [thing, ...more] = marks.filter(({ slot }) => slot.startsWith('what'));
  const words = thing && more.length === 0 ? thing.said.split(' ') : [];
  const owners = words.filter((word) => isGivenName(spelled(word)));
  const others = marks.flatMap(({ slot, said }) => (slot.startsWith('who') ? said : []));
  const what = words.filter((word) => !owners.includes(word)).join(' ');
  const each = what ? [...owners, ...others].map((who): Mark => ({ slot: 'what', said: `${what} ${who}` })) : [];
  const isOwn = others.length > 0 && owners.length > 0;
  if (isOwn) slots.in('who', 'who2');
  return isOwn ? each : [];
}

/** Those whose accounts may be compared: what all pay from belongs to nobody. */
function payersIn({ basis, text }: Asked): readonly Picked[] {
  const accounts = basis.recordsOf('hesab-banki', HesabBanki).map(ofAccount);
  const own = accounts.filter(({ name }) => wordsOf(name).some(({ word }) => isGivenName(word)));
  return own.length > 1 && !read(text).has('account') ? own : accounts;
}

const whoOfUs =
  /(?<!\p{L})و?(?:who|which (?:one )?of us|چه کسی|کی(?= (?:بیشتر|کمتر))|کدام ?\u200c?(?:مان|یک از ما)|کدوم(?:مون|یکی ?مون)|مين|منو|أي منا)(?!\p{L})/iu;
export const asksWhoOfUs = (text: string): boolean => whoOfUs.test(text);

const leftAccount =
  /(?<!\p{L})(?:which|what|کدوم|کدام|[أا]ي|يا|أنو) (?:bank )?(?:account|card|حساب|کارت|بطاقة|كارت)(?!\p{L}).*(?<!\p{L})(?:spen[dt]|spending|went|gone|leaves?|left|خرج|رفته?|برداشت|کم شد\p{L}*|نزل|طلع\p{L}*|راح\p{L}*|[ان]?صرف\p{L}*|[اإ]?نسحب)(?!\p{L})/iu;
/** "From which account did most go out last month?" */
export const asksWhichAccount = (text: string): boolean => leftAccount.test(text) && read(text).has('more', 'most');

/** "رستوران و کافه یا گوشت و مرغ" has two sides, "بین کافه و رستوران و سینما" three. */
function sidesOf({ text, slots }: Asked, marks: readonly Mark[]): readonly Mark[] {
  const isOfThing = ({ slot }: Mark) => slot.startsWith('what');
  const sides = text.split(or).flatMap((part): readonly Mark[] => {
    const own = marks.filter((mark) => isOfThing(mark) && part.includes(mark.said));
    const from = Math.min(...own.map(({ said }) => part.indexOf(said)));
    const to = Math.max(...own.map(({ said }) => part.indexOf(said) + said.length));
    return own.length > 0 ? [{ slot: 'what', said: part.slice(from, to) }] : [];
  });
  if (sides.length > 1 && !sides.some(({ said }) => /[،,]/.test(said)))
    return [...sides, ...marks.filter((mark) => !isOfThing(mark))];
  // "گوشت و مرغ" is one.
  return marks.flatMap(({ slot, said }) =>
    slots.named(said, 'category').length > 1
      ? said.split(joining).map((one) => ({ slot, said: one }))
      : [{ slot, said }],
  );
}

const ofWages = /حقوق|دستمزد|wage|salar|paid|راتب|معاش/iu;
/** "Who makes more, me or Narges?" is told by all that came in, and "whose salary is higher?" by these. */
export const asksWhoEarns = (text: string): boolean =>
  speaksOfEarning(text) && !ofWages.test(text) && read(text).has('more', 'most', 'fewer', 'least');

/** Two things, persons or accounts beside each other; without a name all accounts. */
const versus: Tell = (asked) => {
  const { basis, form, slots } = asked;
  const { t, now, language } = basis;
  const flow = speaksOfEarning(asked.text) ? 'daramad' : flowOf(form);
  const marks = sidesOf(
    asked,
    withOther(asked).filter(({ slot }) => ofNames.has(slot) && !(slot === 'account' && asksWhichAccount(asked.text))),
  );
  if (marks.length === 0 && speaksOfBoth(asked.text)) return asked.answerAs('plan.health');
  const [named = marks] = [childrenIn(asked, marks), withOwners(asked, marks)].filter(({ length }) => length > 1);
  const each: Picked[] = [];
  for (const mark of named) {
    const found = picksOf({ ...asked, slots: slots.with([mark]) }, flow);
    if (isAnswer(found)) return found;
    each.push(...found);
  }
  const things = each.filter(({ kind }) => kind !== 'account');
  const payers = each.filter(({ kind }) => kind === 'account');
  // "Which of us spends more on taxis?"
  if (things.length === 1 && payers.length === 0 && !asksWhoOfUs(asked.text)) return withOtherTime(asked);
  // "من بیشتر قهوه خریدم یا همسرم" is about two people, "taxis or petrol, only mine" about two things.
  const isOfThings = things.length > 1 && payers.length < 2;
  const [all, common] = isOfThings ? [things, payers] : [payers.length > 1 ? payers : payersIn(asked), things];
  const span = slots.period() ?? wholeMonths(basis);
  const sums = all
    .map((pick) => {
      const found = entriesWith(asked, flow, [...common, pick]);
      return { name: pick.name, rials: sumOf(pick.isJourney ? found.entries : found.within(span)) };
    })
    .filter(({ rials }) => each.length > 0 || rials > 0)
    .sort((a, b) => b.rials - a.rials);
  const [most] = sums;
  if (!most?.rials) return noneThen(basis, entriesWith(asked, flow, [...all, ...common]));
  const time = slots.period()?.name ?? periodFrom(span.from, span.to, now, language).name;
  const { name } = most;
  const head = t(`${time} «${name}» بیشتر بود:`, `${time}: “${name}” was more:`, `${time}: «${name}» أكثر:`);
  return {
    text: `${head}\n\n${sumsListed(basis, sums)}`,
    facts: { rials: most.rials, rows: sums.map(rowOfSum) },
  };
};

/** Of a month: all installments, whether or not a transaction paid them, of the income, or a bill such as the rent of the wages. */
function shareOfMonth(asked: Asked, isWage: (mark: Mark) => boolean): Answer | undefined {
  const { basis, slots, text } = asked;
  const { t, money, language, advice } = basis;
  const [thing, ...others] = slots.marks.filter((mark) => !isWage(mark));
  if (others.length > 0 || !thing) return;
  const [bill, ...more] = ofWages.test(text) ? rulesCalled({ basis, slots: slots.with([thing]) }, 'hazine') : [];
  if (more.length > 0 || (!bill && (slots.marks.length > 1 || !isOfLoan(spelled(thing.said))))) return;
  const wages = bill && wageOf({ ...asked, form: 'earned.wage', slots: slots.with(slots.marks.filter(isWage)) }).facts;
  const own = bill
    ? wageOf({ ...asked, form: 'thing.last', slots: slots.with([thing]) }).facts?.rials
    : advice.regularDues.installments;
  const income = wages ? wages.rials : advice.plan.monthlyIncome;
  if (!own || !income) return;
  slots.in('what');
  const [percent, sum, whole] = [
    formatPercent((own / income) * 100, language),
    money.ofRials(own),
    money.ofRials(income),
  ];
  const from = wages?.rows?.map(({ name }) => `«${name}»`) ?? [t('درآمد ماهانه', 'a month’s income', 'الدخل الشهري')];
  const [of, to] = [joined(basis, from), bill?.title ?? t('قسط', 'installments', 'الأقساط')];
  const told = t(
    `${percent} ${of} برای ${to} می‌رود: ${sum} از ${whole}.`,
    `${percent} of ${of} goes on ${to}: ${sum} of ${whole}.`,
    `${percent} من ${of} يذهب على ${to}: ${sum} من ${whole}.`,
  );
  return { text: told, facts: { rials: own } };
}

/** Which part of what came in, and of what was spent. */
const share: Tell = (asked) => {
  // "20 percent of Narges's salary" names the part itself.
  const { has, number } = read(asked.text);
  if (has('percent') && number) return asked.answerAs('earned.wage');
  const { basis, slots } = asked;
  const { t, money, language } = basis;
  // "از حقوق امیر چند درصدش میره برای خوراک" is a share of his alone.
  const wages = rulesOfFlow(basis, 'daramad').map(({ id }) => id);
  const wagesIn = (said: string) => slots.named(said, 'rule').filter(({ id }) => wages.includes(id));
  // "Amir's share of our spending" is what he paid.
  const isOfIncome = speaksOfEarning(asked.text) || ofWages.test(asked.text);
  const isWage = ({ slot, said }: Mark) =>
    slot.startsWith('who') ? isOfIncome && accountsNamed({ basis, slots }, said).length > 0 : wagesIn(said).length > 0;
  const ofMonth = shareOfMonth(asked, isWage);
  if (ofMonth) return ofMonth;
  const found = entriesOf({ ...asked, slots: slots.with(slots.marks.filter((mark) => !isWage(mark))) }, 'hazine');
  if (isAnswer(found)) return found;
  // "حقوقم" is that of who asks.
  const ownOf = ({ slot, said }: Mark): Mark => {
    const [own, ...others] = slot.startsWith('who') ? [] : wagesIn(said);
    return { slot, said: own && others.length === 0 ? own.name : said };
  };
  const whose = picksOf({ ...asked, slots: slots.with(slots.marks.filter(isWage).map(ownOf)) }, 'daramad');
  const earners = isAnswer(whose) ? [] : whose;
  const span = found.isOpen ? wholeMonths(basis) : found.period;
  const [own, spent, earned] = [
    sumOf(found.within(span)),
    sumOf(entriesWith(asked, 'hazine', []).within(span)),
    sumOf(entriesWith(asked, 'daramad', earners).within(span)),
  ];
  // His wage has not come yet: what he spent is no share of it.
  if (own === 0 || (!found.name && earned === 0)) return asked.answerAs('spent.sum');
  const months = wholeMonths(basis).months.length;
  const time = found.isOpen
    ? t(`در ${months} ماه گذشته`, `In the last ${months} months`, `في آخر ${months} أشهر`)
    : found.period.name;
  const part = (of: number) => formatPercent((own / of) * 100, language);
  const [wage = ''] = earners.map(({ name }) => t(` «${name}»`, ` of “${name}”`, ` «${name}»`));
  const both = [
    earned > 0 &&
      t(`${part(earned)} درآمد${wage}`, `${part(earned)} of the income${wage}`, `${part(earned)} من الدخل${wage}`),
    found.name && t(`${part(spent)} خرج‌ها`, `${part(spent)} of all spending`, `${part(spent)} من المصاريف`),
  ].filter(Boolean);
  const [parts, amount] = [both.join(t(' و ', ' and ', ' و')), money.ofRials(own)];
  const text = t(
    `${time} ${parts}${found.name} خرج شد: ${amount}.`,
    `${time} ${parts} went${found.name}: ${amount}.`,
    `${time} ذهب ${parts}${found.name}: ${amount}.`,
  );
  return { text: found.note + text, facts: { rials: own } };
};

const uses: readonly SlotName[] = ['what', 'what2', 'who', 'account', 'when', 'when2', 'without'];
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
};
