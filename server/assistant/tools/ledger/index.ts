// Cheques, loans and debts, as people speak of them in passing: what decides nothing is passed over here, such as a reason or a
// feeling, once it is clear what is meant and what is asked of it.
import { dayNumber } from '#core/model/day-number.ts';
import type { Question } from '../../question.ts';
import type { Reading } from '../../reading.ts';
import { type Answer, tool } from '../../tool.ts';
import type { SpokenTime } from '../../words/times.ts';
import { sumOfDues } from '../due-query.ts';
import { evenWith } from '../standings.ts';
import type { Saying } from '../things/asked.ts';
import { heldOn, isEnough } from '../things/purse.ts';
import { linkTo, saidWith } from '../things/thing.ts';
import { allOpen } from './all-open.ts';
import { coverageOf } from './covered.ts';
import { type Entry, entriesOf } from './entries.ts';
import { toldOfAll } from './many.ts';
import { flowIn, isOfStranger, kindsIn, type Meant, meantIn } from './meant.ts';
import { owedTogether } from './of-several.ts';
import { installmentOf, offerIn } from './offer.ts';
import { toldOf, toldOfPerson } from './one.ts';
import { payoffOf } from './payoff.ts';
import { asksExactly, asksExactlyOfAll, isAsking, isBound, isFormer, sayingsIn } from './said.ts';
import { strangerAnswer } from './strangers.ts';
import { isOutOfDebt } from './that-money.ts';

interface Spoken {
  readonly question: Question;
  readonly sayings: readonly Saying[];
  readonly all: readonly Entry[];
  readonly meant: Meant | undefined;
  /** Only what nothing else in the app would tell. */
  readonly isExact: boolean;
}

/** Null where it is clear that nobody here may answer; undefined where it is asked in another way. */
type Road = (spoken: Spoken) => string | null | undefined;

const isSaid = ({ sayings }: Spoken, ...marks: readonly string[]): boolean => saidWith(sayings, ...marks).length > 0;

/** "توش چقدر هست؟" after a cheque is about that one. */
function spokenOf(reading: Reading, sayings: readonly Saying[], all: readonly Entry[], question: Question) {
  const own = meantIn(reading, sayings, all);
  const isWhole =
    reading.pieces.some(({ named, parts }) => named.length + parts.length > 0) ||
    saidWith(sayings, 'cheques', 'loans', 'owing', 'owed').length > 0;
  const { before } = reading;
  const earlier = own || isWhole ? undefined : before && meantIn(before, sayingsIn(before, question.basis), all);
  return own ?? (earlier && { ...earlier, times: reading.times });
}

/** "بدهی مینا رو از طلبمون کم کن" */
const net: Road = (spoken) => {
  const { basis, pieces } = spoken.question;
  const named = pieces.flatMap((piece) => [...piece.named, ...piece.parts]);
  const person = isSaid(spoken, 'net') ? named.find(({ kind }) => kind === 'person') : undefined;
  return person && evenWith(basis, person);
};

const coverage: Road = (spoken) => {
  const { question, sayings, all, meant } = spoken;
  const { basis, reading } = question;
  const isOfCheque = meant?.entries[0]?.kind === 'cheque' && !isSaid(spoken, 'sum');
  const isWorried = isSaid(spoken, 'worry') && !isSaid(spoken, 'if');
  const isOfDebt = isOfCheque && isOutOfDebt.test(reading.text);
  const isAsked = isWorried || isOfDebt || isSaid(spoken, 'covered', ...(isOfCheque ? ['enough', 'hasMoney'] : []));
  const isOther = isSaid(spoken, 'aDay', 'howTo', 'accounts') || (isSaid(spoken, 'toUs') && !isOfDebt);
  if (!isAsked || isOther) return;
  // "برای خرید ماشین ۶۰۰ تومنی چقدر کم داریم" asks for no loan.
  const isPurchase = isSaid(spoken, 'bought') && isSaid(spoken, 'amount') && kindsIn(sayings).length === 0;
  if (isPurchase && meant?.entries[0]?.kind === 'loan') return null;
  // "چک مبل چقدر است و چه روزی باید پولش در حساب باشد"
  const isOfDay = isSaid(spoken, 'sum') && isSaid(spoken, 'when', 'whenIs', 'planned');
  if (isOfDay && meant?.entries[0]?.kind === 'cheque' && !isWorried) return;
  const before = reading.before ? sayingsIn(reading.before, basis) : [];
  return coverageOf(basis, reading, [...sayings, ...before], all, meant);
};

/** "غیر از خانم صالحی، به چه کسانی بدهکاریم؟" */
const butSome: Road = (spoken) => {
  const { question, sayings, all, meant } = spoken;
  const isWithout = isSaid(spoken, 'without') && isBound(question.reading, sayings);
  const [one] = meant?.entries ?? [];
  // "غیر از رضا کی به ما بدهکاره"
  if (isWithout && one && isSaid(spoken, 'owed')) return allOpen(question.basis, 'owed', one.who ?? one.name);
  if (!isWithout || !isSaid(spoken, 'who', 'owing')) return;
  const entries = all.filter((one) => !meant?.entries.some(({ name }) => name === one.name));
  return toldOfAll({ question, sayings, entries, flow: flowIn(question.reading, sayings), periods: [], isAny: false });
};

/** "پس از کسر قسط خودرو در حساب صادرات چه می‌ماند؟" */
const leftOnAccount: Road = (spoken) => {
  const { question, sayings, meant } = spoken;
  const [entry] = meant?.entries ?? [];
  // "میشه از پس‌انداز وام قرض الحسنه رو تموم کنیم؟"
  const isEnded = isSaid(spoken, 'ends') && isSaid(spoken, 'may') && isSaid(spoken, 'savings', 'account');
  const held = entry && (isEnded || isSaid(spoken, 'left', 'after', 'own')) ? heldOn(question, sayings) : undefined;
  if (!entry || !held) return;
  const [next] = entry.dues;
  if (!next || entry.flow === 'in' || !(isEnded || isSaid(spoken, 'left', 'after'))) return null;
  const rials = isEnded || isSaid(spoken, 'wholly', 'all') ? entry.left : sumOfDues(question.basis, [next]);
  return isEnough(question.basis, held, rials, entry.thing.title);
};

const elsewhere = ['aDay', 'spending', 'bought', 'price', 'priced', 'profit', 'budget', 'goal', 'worthIt'];
/** "لباس برای مینا چقدر شد": what was bought for somebody is no debt. */
function isBoughtFor({ words, pieces }: Reading): boolean {
  const isFor = ({ from, named }: Reading['pieces'][number]) =>
    named.some(({ kind }) => kind === 'person') && /^(?:برای|واسه|برا)$/.test(words[from - 1]?.word ?? '');
  return pieces.some(isFor) && pieces.some(({ named }) => named.some(({ kind }) => kind === 'category'));
}

const others: Road = (spoken) => {
  const { question, sayings, meant } = spoken;
  const { words, unknown } = question.reading;
  // "آسانسور خرجش چند شد": nothing was ever bought for it, and it stands in a debt.
  const isOnlyHere = [...(meant?.places ?? [])].some((at) => unknown.includes(words[at]!));
  const isGift = isBoughtFor(question.reading) && !isSaid(spoken, 'owing', 'owed', 'share');
  return isGift || isBound(question.reading, sayings) || (meant && !isOnlyHere && isSaid(spoken, ...elsewhere))
    ? null
    : undefined;
};

const paying = ['paid', 'gave', 'came', 'gaveBack'];
/** "مینا میگه ده تومن از قرضم مونده، درست میگه؟" */
function confirmed(spoken: Spoken, { left, sums, payments }: Entry): string {
  const { basis, reading } = spoken.question;
  const [amount, ...more] = reading.amounts;
  // Of two figures one is named, and neither denied.
  if (!amount || more.length > 0 || !isSaid(spoken, 'confirm')) return '';
  const returned = payments.map(({ rials }) => rials);
  const paid = [...returned, returned.reduce((sum, rials) => sum + rials, 0)];
  const meant = isSaid(spoken, 'left') ? [left] : isSaid(spoken, ...paying) ? paid : sums;
  const isRight = [amount.rials, ...amount.unclear].some((rials) => rials !== null && meant.includes(rials));
  return isRight ? basis.t('بله. ', 'Yes. ', 'نعم. ') : basis.t('نه. ', 'No. ', 'لا. ');
}

const ofNamed: Road = (spoken) => {
  const { question, sayings, meant, isExact } = spoken;
  const [entry, ...more] = meant?.entries ?? [];
  if (!meant || !entry) return;
  const { basis, reading } = question;
  const { entries, times } = meant;
  // "مینا تا آخر دی چقدر باید بده": what falls due until then.
  const isUntil = isSaid(spoken, 'must', 'toUs') && isSaid(spoken, 'sum') && !isSaid(spoken, 'left', 'stepsLeft');
  const isOther = ({ period: { from, to } }: SpokenTime) =>
    +from > basis.now || +to <= basis.now || (isUntil && dayNumber(to) > dayNumber(basis.now) + 1);
  if (times.some(isOther)) {
    if (!times.some(({ period }) => +period.to > basis.now)) return null;
    // "رو پول مینا تا عید چقدر میتونم حساب کنم؟"
    const flow = flowIn(reading, sayings) ?? (entries.some((one) => one.flow === 'in') ? 'in' : 'out');
    const periods = times.map(({ period }) => period);
    return toldOfAll({ question, sayings, entries, flow, periods, isAny: false }) ?? null;
  }
  // "کدوم حساب پول داره برا بدهی مینا": what is to be paid.
  const [toPay, ...others] = isSaid(spoken, 'accounts') ? entries.filter(({ flow }) => flow === 'out') : [];
  if (toPay && others.length === 0) return toldOf(basis, toPay, sayings, isExact) ?? null;
  if (more.length > 0) return toldOfPerson(basis, entries, sayings) ?? null;
  const text = toldOf(basis, entry, sayings, isExact);
  return text ? confirmed(spoken, entry) + text : null;
};

const ofAll: Road = (spoken) => {
  const { question, sayings, all } = spoken;
  const { basis, reading } = question;
  const kinds = kindsIn(sayings);
  const isOwing = isSaid(spoken, 'owing', 'owed');
  const isLate = isSaid(spoken, 'late') && isSaid(spoken, 'planned', 'who');
  const isOfDebts = kinds.length > 0 || isOwing || isLate || isSaid(spoken, 'dues', 'both', 'toUs');
  if (!isOfDebts || isOfStranger(reading)) return;
  // "اعم از چک و قسط و قرض"
  const isOfKind = ({ kind }: Entry) =>
    kinds.length === 0 || kinds.includes(kind) || (kinds.length > 1 && isOwing && kind === 'debt');
  // "آذر چقدر قسط دادیم" is the last one.
  const isGone = isSaid(spoken, 'paidThen');
  const isPast = isGone || (isFormer(reading, basis.now) && isOwing);
  return toldOfAll({
    ...{ question, sayings, entries: all.filter(isOfKind), flow: flowIn(reading, sayings) },
    periods: reading.times.map(({ period }) =>
      +period.to <= basis.now && !isPast ? (period.ahead ?? period) : period,
    ),
    isAny: kinds.length === 0 && !isOwing,
  });
};

const ofStrangers: Road = ({ question, sayings, isExact }) => (isExact ? undefined : strangerAnswer(question, sayings));

/** "اگه یخچال رو یه جا تسویه کنیم چقدر باید بدیم" */
const payoff: Road = (spoken) => {
  const [entry, ...more] = spoken.meant?.entries ?? [];
  const isOne = entry?.isOpen && entry.flow === 'out' && more.length === 0;
  // "اگه یخچال رو تسویه کنیم ماهی چقدر دستمون باز میشه"
  if (isOne && isSaid(spoken, 'freed')) return toldOf(spoken.question.basis, entry, spoken.sayings, true);
  const isAsked = isSaid(spoken, 'wholly') && isSaid(spoken, 'sum') && !isSaid(spoken, 'paid', 'without', 'freed');
  return isOne && isAsked ? payoffOf(spoken.question.basis, entry) : undefined;
};

const offer: Road = (spoken) => {
  const { question } = spoken;
  const found = isSaid(spoken, 'offer') ? offerIn(question.reading) : undefined;
  return found && installmentOf(question, found);
};

const supposing =
  /(?<!\p{L})(?:اگ[هر]|قصد|می[\s\u200c]?خوا).*(?<!\p{L})(?:ب?ده(?:م|یم|د|ند)|بده|بدم|بدیم|بپرداز|پرداخت کن|بریز|پس بده|پس بد)/u;
/** "اگر ده میلیون از وام خودرو را بدهیم چقدر می‌ماند؟" */
const afterPaying: Road = ({ question: { basis, reading }, meant }) => {
  const [entry, ...more] = meant?.entries ?? [];
  const [sum, ...others] = reading.amounts;
  const isOne = entry?.isOpen && more.length + others.length === 0;
  if (!isOne || !sum?.rials || sum.rials >= entry.left || !supposing.test(reading.text)) return;
  const { t, money } = basis;
  const [paid, left] = [sum.rials, entry.left - sum.rials].map((rials) => money.ofRials(rials));
  return t(
    `با پرداخت ${paid}، ${left} از ${entry.thing.title} می‌ماند.`,
    `After paying ${paid}, ${left} of ${entry.thing.title} is left.`,
    `بعد دفع ${paid} يبقى ${left} من ${entry.thing.title}.`,
  );
};

/** "به کی بدهکاریم و کی به ما بدهکاره" */
const bothWays: Road = (spoken) =>
  !spoken.meant && ['who', 'owed', 'owing'].every((mark) => isSaid(spoken, mark))
    ? [allOpen(spoken.question.basis, 'owed', ''), allOpen(spoken.question.basis, 'owing', '')].join('\n\n')
    : undefined;

const roads: readonly Road[] = [
  bothWays,
  offer,
  payoff,
  net,
  coverage,
  butSome,
  leftOnAccount,
  afterPaying,
  others,
  ofNamed,
  ofStrangers,
  ofAll,
];

function aboutLedger(question: Question): Answer | undefined {
  const { basis, reading, args } = question;
  const sayings = sayingsIn(reading, basis);
  const isExact = args.isExact === true;
  const isOfAll = asksExactlyOfAll(sayings);
  if (!isAsking(reading, sayings)) return;
  const together = owedTogether(basis, reading);
  if (together) return together;
  if (isExact && !isOfAll && !asksExactly(sayings)) return;
  const all = entriesOf(basis);
  const meant = spokenOf(reading, sayings, all, question);
  const [entry, ...more] = meant?.entries ?? [];
  const spoken: Spoken = { question, sayings, all, meant, isExact };
  const isOne = entry !== undefined && more.length === 0 && !heldOn(question, sayings);
  if (isExact && !isOne && !isSaid(spoken, 'net') && (entry || !isOfAll)) return;
  const { t } = basis;
  const link = entry
    ? linkTo(entry.thing)
    : { title: t('تقویم سررسیدها', 'Calendar of payments due', 'تقويم الاستحقاقات'), route: '/app/calendar' };
  for (const road of roads) {
    const text = road(spoken);
    if (text === null) return;
    if (text) return { text, links: [link] };
  }
}

export const ledgerTools = {
  tell_of_ledger: tool(
    ['چک، وام و بدهی', 'cheques, loans and debts', 'الشيكات والقروض والديون'],
    ['list_upcoming_dues'],
    aboutLedger,
  ),
};
