// What was spent or earned beside another time, another thing, another person or all of it.
import { dayMs, dayNumber, startOfDay } from '#core/model/day-number.ts';
import { formatPercent } from '#core/model/format.ts';
import { booksFor } from '#server/features/advice/advice.ts';
import {
  accountCalled,
  dayNames,
  entriesOf,
  entriesWith,
  type Found,
  flowAsked,
  movedAs,
  noneThen,
  ofPaying,
  type Part,
  picksOf,
  restOf,
  rowOfSum,
  sourcesIn,
  sumOf,
  sumsListed,
  toldOf,
  weekdayOf,
} from '../books/entries.ts';
import { childrenOf, isOfLoan } from '../books/matters.ts';
import { wholeMonths } from '../books/months.ts';
import { joining, tellingWords } from '../books/names.ts';
import { ofAccount, type Picked } from '../books/picked.ts';
import { accountsNamed, accountsOf, rulesCalled } from '../books/usual.ts';
import { type Answer, type Asked, inSlot, type Mark, rowsUsing, type SlotName, type Tell, unmarked } from '../form.ts';
import { read } from '../referring-words.ts';
import { dayOf, isAnswer, joined, midway } from '../say.ts';
import { periodFrom } from '../slots/calendar.ts';
import { saysOwnWage, speaksOfEarning } from '../telling.ts';
import { isGivenName, isSelf } from '../words/people.ts';
import { spelled, wordsOf } from '../words/spelling.ts';
import { rulesOf, wageOf } from './payment.ts';
import { isFee, saysUsual } from './sums.ts';
import { beside, during, endOf, timesOf, units, usually, weekdaysIn, wholeWeek } from './two-times.ts';

/** More or less than it mostly is. */
function beyondUsual(asked: Asked, found: Found): Answer {
  const { basis } = asked;
  const [{ t, now }, { period }] = [basis, found];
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
export const either = /(?<!\p{L})(?:or|یا|أو|لو|ولا)(?!\p{L})/iu;
/** "Do taxis cost us more than petrol?", "haircuts or colouring?", where the ear marked only one of them, or none. */
export function withOther({ slots, text }: Asked): readonly Mark[] {
  const things = slots.in('what', 'what2');
  const isOfOthers = slots.marks.some(({ slot, said }) => slot.startsWith('who') && !isSelf(said));
  if (slots.has('when2') || isOfOthers || things.length > 1 || !or.test(text) || saysUsual(text)) return slots.marks;
  // "بیشتر کرپ خریدیم یا مخمل"
  const isKnown = (word: string) =>
    !ofPaying.test(word) && (slots.named(word, 'category').length === 1 || slots.titles(word).length > 0);
  const words = text.split(either.test(text) ? either : or).map((part) => restOf(part, slots.marks));
  const sides = [words[0]!.slice(-3).findLast(isKnown), words[1]!.slice(0, 2).find(isKnown)];
  const others = sides.flatMap((said): Mark | [] => (said ? { slot: 'what2', said } : []));
  return things.length + others.length === 2 ? [...slots.marks, ...others] : slots.marks;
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
  const isOfAll = all.length === wholeWeek.length;
  const span = then ? { from: then.from, to: endOf(then, basis.now) } : wholeMonths(basis, isOfAll ? 12 : undefined);
  const each = Array.from({ length: dayNumber(span.to) - dayNumber(span.from) }, (_, at) =>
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
  // Of all seven the dearest comes first.
  if (isOfAll) sums.sort((a, b) => b.rials - a.rials);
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
  // "More on travel than on clothes this year?", while "آب و برق" are held against last year together.
  const [one = 0, other = 0] = slots.in('what', 'what2').map(({ said }) => asked.text.indexOf(said));
  const isOfThings = or.test(asked.text.slice(Math.min(one, other), Math.max(one, other)));
  // "درآمد نرگس بیشتره یا امیر" names no second time, but a second person.
  const isOfTwo = isOfThings || slots.all('who', 'who2').length > 1 || asksWhoOfUs(asked.text);
  if (!isOfTwo || (slots.has('when') && slots.has('when2'))) return withOtherTime(asked);
  // "Did I spend more than Amir last month?" is asked of that month alone.
  return versus({ ...asked, slots: slots.with(inSlot(slots.marks, 'when2', 'when')) });
};

/** What was paid or earned, beside another time or what is usual. */
const withOtherTime: Tell = (asked) => {
  const { basis, form, slots } = asked;
  const { t, money, now } = basis;
  const against = slots.told('when2');
  // "برق این دوره از دوره‌ی قبل بیشتر شد؟" is about two bills, whenever they came, and a wage that rose about two wages.
  const isOfTurns = against && !against.period && !against.beside && !against.isUsual;
  const isOfPrice = form === 'earned.compare' || asked.last?.form.startsWith('thing.') === true;
  const days = weekdaysIn(asked);
  if (days.length > 1) return byWeekday(asked, days);
  const found = entriesOf(asked);
  const isOfFee = !isAnswer(found) && found.isOfThing && isFee(found, now);
  const isOfWage = isOfPrice && (rulesOf(asked).length === 1 || isOfFee);
  if (slots.has('what') ? isOfTurns || isOfWage : isOfWage && ofWages.test(asked.text))
    return asked.answerAs('thing.dearer');
  if (isAnswer(found)) return found;
  // "نسبت به ماه‌های دیگه" is about no month to come.
  if ((against ? against.isUsual : saysUsual(asked.text)) || +(against?.period?.from ?? 0) > now)
    return beyondUsual(asked, found);
  const { later, earlier, whole } = timesOf(asked);
  const until = { ...later, to: endOf(later, now) };
  const [entries, old] = [found.within(until), found.within(earlier)];
  const [rials, then] = [sumOf(entries), sumOf(old)];
  const ofAll = whole ? sumOf(found.within(whole)) : 0;
  if (rials + then + ofAll === 0) return noneThen(basis, found);
  const { came } = booksFor(basis, now);
  if (came !== null && +earlier.from < +startOfDay(came, -1)) {
    // Nobody knows whether that is more, but of last year's fertilizer so much is there.
    const [day, known] = [dayOf(basis, came), periodFrom(startOfDay(came), earlier.to, now, basis.language)];
    const [sum, old] = [rials, then].map((one) => money.ofRials(one));
    const told = t(
      `${later.name} ${sum}${found.name} ${found.went}. دفترت از ${day} شروع شده.`,
      `${later.name}: ${sum} ${found.went}${found.name}. But your records begin on ${day}.`,
      `${later.name}: ${found.went} ${sum}${found.name}. لكن سجلاتك تبدأ في ${day}.`,
    );
    return toldOf(basis, found, then > 0 ? `${told} ${known.name}: ${old}.` : told, entries);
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
  if (!what || others.length === 0 || owners.length === 0) return [];
  slots.in('who', 'who2');
  return [...owners, ...others].map((who) => ({ slot: 'what', said: `${what} ${who}` }));
}

/** Those whose accounts may be compared: what all pay from belongs to nobody. */
function payersIn(asked: Asked): readonly Picked[] {
  const own = asked.slots.members.flatMap((said) => accountCalled(asked, { slot: 'who', said }) ?? []);
  return own.length > 1 && !read(asked.text).has('account') ? own : accountsOf(asked.basis).map(ofAccount);
}

const whoOfUs =
  /(?<!\p{L})و?(?:who|which (?:one )?of us|چه کسی|کی(?= (?:بیشتر|کمتر))|کدام ?\u200c?(?:مان|یک از ما)|کدوم(?:مون|یکی ?مون)|مين|منو|أي منا)(?!\p{L})/iu;
export const asksWhoOfUs = (text: string): boolean => whoOfUs.test(text);

const leftAccount =
  /(?<!\p{L})(?:which|what|کدوم|کدام|[أا]ي|يا|أنو) (?:bank )?(?:account|card|حساب|کارت|بطاقة|كارت)(?!\p{L}).*(?<!\p{L})(?:spen[dt]|spending|went|gone|leaves?|left|go(?:es)?|خرج|رفته?|برداشت|کم شد\p{L}*|نزل|طلع\p{L}*|راح\p{L}*|[ان]?صرف\p{L}*|[اإ]?نسحب)(?!\p{L})/iu;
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

/** "Who has more money, me or Mehran?" */
const hasMoney = /(?<!\p{L})(?:has (?:\w+ )?money|پول (?:\p{L}+ )?دار\p{L}*|عند\p{L}* فلوس)(?!\p{L})/iu;

export const ofWages = /حقوق|مزد|wage|salar|paid|ر(?:ا|وا)تب|معاش/iu;
/** Two things, persons or accounts beside each other; without a name all accounts. */
function versus(asked: Asked, flow = flowAsked(asked)): Answer {
  const { basis, slots } = asked;
  const { t, now, language } = basis;
  if (asksWhoOfUs(asked.text) && hasMoney.test(asked.text)) return asked.answerAs('balance.most');
  slots.tellApart();
  // "سعید چی، تاکسی؟", and then "کدوممون بیشتر درآورده؟"
  const isOfAll = flow === 'daramad' && asksWhoOfUs(asked.text);
  const isMeant = ({ slot, said }: Mark) =>
    ofNames.has(slot) && (slot === 'account' ? !asksWhichAccount(asked.text) : !isOfAll || asked.text.includes(said));
  const marks = sidesOf(asked, withOther(asked).filter(isMeant));
  const [named = marks] = [childrenIn(asked, marks), withOwners(asked, marks)].filter(({ length }) => length > 1);
  const each: Picked[] = [];
  for (const mark of named) {
    const found = picksOf({ ...asked, slots: slots.with([mark]) }, flow);
    // "دیوارچینی بیشتر پول آورده یا گچ‌کاری" names what came in.
    if (isAnswer(found)) return flow === 'hazine' ? versus(asked, 'daramad') : found;
    each.push(...found);
  }
  const things = each.filter(({ kind }) => kind !== 'account');
  const payers = each.filter(({ kind }) => kind === 'account');
  // "Which of us spends more on taxis?"
  if (things.length === 1 && payers.length === 0 && !asksWhoOfUs(asked.text)) return withOtherTime(asked);
  // "من بیشتر قهوه خریدم یا همسرم" is about two people, "taxis or petrol, only mine" about two things.
  const isOfThings = things.length > 1 && payers.length < 2;
  const [all, of] = isOfThings ? [things, payers] : [payers.length > 1 ? payers : payersIn(asked), things];
  // "What did I earn more with?", where it all came to the account of another
  const common = isOfThings && !all.some((pick) => entriesWith(asked, flow, [...of, pick]).last) ? [] : of;
  // The tyres were bought in spring, the clutch in autumn.
  const isOld = (pick: Picked) => entriesWith(asked, flow, [...common, pick]).within(wholeMonths(basis)).length === 0;
  const span = slots.period() ?? wholeMonths(basis, isOfThings && all.some(isOld) ? 12 : undefined);
  const sums = all
    .map((pick) => {
      const found = entriesWith(asked, flow, [...common, pick]);
      return { name: pick.name, rials: sumOf(pick.isJourney ? found.entries : found.within(span)) };
    })
    .filter(({ rials }) => each.length > 0 || rials > 0)
    .sort((a, b) => b.rials - a.rials);
  const [{ name, rials } = { name: '', rials: 0 }] = sums;
  if (!rials) return noneThen(basis, entriesWith(asked, flow, [...all, ...common]));
  const time = slots.period()?.name ?? periodFrom(span.from, span.to, now, language).name;
  const head = t(`${time} «${name}» بیشتر بود:`, `${time}: “${name}” was more:`, `${time}: «${name}» أكثر:`);
  return { text: `${head}\n\n${sumsListed(basis, sums)}`, facts: { rials, rows: sums.map(rowOfSum) } };
}

/** "حقوق من و امیره", "my and Amir's salary": all whose wages they are, though only one was heard. */
export function wagesIn(asked: Asked, others: readonly Mark[]): Answer['facts'] {
  const { basis, slots, text } = asked;
  if (!ofWages.test(text)) return;
  const words = wordsOf(unmarked(text, others)).map(({ word }) => word);
  const all = [...words, ...(saysOwnWage(text) || words.includes('my') ? [basis.t('من', 'me', 'أنا')] : [])];
  const people = [...new Set(all.flatMap((said) => slots.memberCalled(said) ?? []))];
  slots.in('who', 'who2', 'account');
  const marks = people.map((said, at): Mark => ({ slot: at ? 'who2' : 'who', said }));
  return wageOf({ ...asked, form: 'earned.wage', slots: slots.with(marks) }).facts;
}

/** Of a month: all installments, whether or not a transaction paid them, of the income, or a bill such as the rent of the wages. */
function shareOfMonth(asked: Asked, others: readonly Mark[], wages: Answer['facts']): Answer | undefined {
  const { basis, slots } = asked;
  const { t, money, language, advice, now } = basis;
  const isRunning = ({ slot }: Mark) => slot === 'when' && +(slots.period()?.to ?? 0) > now;
  const [thing, ...more] = others.filter((mark) => !isRunning(mark));
  if (more.length > 0 || !thing) return;
  const [bill, ...bills] = wages ? rulesCalled({ basis, slots: slots.with([thing]) }, 'hazine') : [];
  if (bills.length > 0 || (!bill && ((!wages && slots.marks.length > 1) || !isOfLoan(spelled(thing.said))))) return;
  const own = bill
    ? wageOf({ ...asked, form: 'thing.last', slots: slots.with([thing]) }).facts?.rials
    : advice.regularDues.installments;
  const income = wages ? wages.rials : advice.plan.monthlyIncome;
  if (!own || !income) return;
  slots.in('what', 'when');
  const percent = formatPercent((own / income) * 100, language);
  const [sum, whole] = [own, income].map((rials) => money.ofRials(rials));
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
  if (movedAs(asked)) return asked.answerAs('thing.last');
  // "20 percent of Narges's salary" names the part itself.
  const { has, number } = read(asked.text);
  if (has('percent') && number) return asked.answerAs('earned.wage');
  const { basis, slots } = asked;
  const { t, money, language } = basis;
  // "Amir's share of our spending" is what he paid.
  const isOfIncome = speaksOfEarning(asked.text) || ofWages.test(asked.text);
  const isWage = ({ slot, said }: Mark) =>
    slot.startsWith('who') ? isOfIncome && accountsNamed({ basis, slots }, said).length > 0 : ofWages.test(said);
  const [others, earning] = [slots.marks.filter((mark) => !isWage(mark)), slots.marks.filter(isWage)];
  const wages = wagesIn(asked, others);
  const ofMonth = shareOfMonth(asked, others, wages);
  if (ofMonth) return ofMonth;
  // "چند درصد درآمد آذرمون": the time was not heard.
  const [time, ...times] = slots.has('when') ? [] : slots.timesIn(asked.text);
  if (time && times.length === 0)
    return asked.answerAs(asked.form, [...slots.marks, { slot: 'when', said: time.said }]);
  // "چند درصد درآمدمون رو الهام درمیاره"
  const isOfEarner = isOfIncome && !ofWages.test(asked.text) && others.every(({ slot }) => slot.startsWith('when'));
  const found = isOfEarner ? entriesOf(asked, 'daramad') : entriesOf({ ...asked, slots: slots.with(others) }, 'hazine');
  if (isAnswer(found)) return found;
  // "چند درصد درآمد تاکسیم میره بنزین"
  const named = wages?.rows?.map(({ name }) => name) ?? (isOfIncome ? sourcesIn(asked) : []);
  const marks = [...named.map((said): Mark => ({ slot: 'what', said })), ...(wages ? [] : earning)];
  const rest = unmarked(asked.text, slots.marks);
  const whose = picksOf({ ...asked, text: rest, slots: slots.with(isOfEarner ? [] : marks) }, 'daramad');
  const { name, within } = entriesWith(asked, 'daramad', isAnswer(whose) ? [] : whose);
  const isEarned = found.flow === 'daramad';
  const span = found.isOpen ? wholeMonths(basis) : found.period;
  const [rials, spent, earned] = [
    sumOf(found.within(span)),
    sumOf(entriesWith(asked, 'hazine', []).within(span)),
    sumOf(within(span)),
  ];
  // His wage has not come yet: what he spent is no share of it.
  if (rials === 0 || (!found.name && earned === 0)) return asked.answerAs('spent.sum');
  const months = wholeMonths(basis).months.length;
  const then = found.isOpen
    ? t(`در ${months} ماه گذشته`, `In the last ${months} months`, `في آخر ${months} أشهر`)
    : found.period.name;
  const part = (of: number) => formatPercent((rials / of) * 100, language);
  const both = [
    earned > 0 &&
      t(`${part(earned)} درآمد${name}`, `${part(earned)} of the income${name}`, `${part(earned)} من الدخل${name}`),
    found.name &&
      !isEarned &&
      t(`${part(spent)} خرج‌ها`, `${part(spent)} of all spending`, `${part(spent)} من المصاريف`),
  ].filter(Boolean);
  const [parts, amount] = [both.join(t(' و ', ' and ', ' و')), money.ofRials(rials)];
  const text = t(
    `${then} ${parts}${found.name} ${isEarned ? 'بود' : found.went}: ${amount}.`,
    `${then} ${parts} ${isEarned ? 'came' : 'went'}${found.name}: ${amount}.`,
    `${then} ${isEarned ? 'جاء' : 'ذهب'} ${parts}${found.name}: ${amount}.`,
  );
  return { text: found.note + text, facts: { rials } };
};

const uses: readonly SlotName[] = ['what', 'what2', 'who', 'who2', 'account', 'when', 'when2', 'without'];
const row = rowsUsing('find_transactions', ...uses);
const pair = rowsUsing('compare_months', ...uses);

export const comparedForms = {
  ...pair('spent.compare', compare, 'compare', ['بیشتر شده یا کمتر', 'More or less than before', 'أكثر أم أقل من قبل']),
  ...pair('earned.compare', compare, 'compare', [
    'درآمد بیشتر شده یا کمتر',
    'More or less income than before',
    'الدخل أكثر أم أقل من قبل',
  ]),
  ...row('spent.versus', (asked) => versus(asked), 'compare', ['کدام بیشتر بوده', 'Which one was more', 'أيّهما أكثر']),
  ...row('spent.share', share, 'dues_share', ['چه سهمی از درآمد و خرج', 'Which share of it', 'ما حصته']),
};
