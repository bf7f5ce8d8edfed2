// Whether a thing that is paid for again and again became dearer.
import { dayNumber, startOfDay } from '#core/model/day-number.ts';
import { formatPercent } from '#core/model/format.ts';
import { jalaliToDate, toJalali } from '#core/model/jalali.ts';
import type { Basis } from '#server/features/plan/basis.ts';
import { type Entry, entriesOf, type Found, lineOf, noneThen, sumOf, titleOf, toldOf } from '../books/entries.ts';
import type { Stretch } from '../books/recorded.ts';
import { type Answer, type Asked, formRows, type Tell } from '../form.ts';
import { dayOf, inTime, isAnswer, missing } from '../say.ts';
import { periodFrom } from '../slots/calendar.ts';
import type { Money } from '../slots/money.ts';
import { numberAt } from '../words/numbers.ts';
import { wordsOf } from '../words/spelling.ts';
import { withOther } from './compared.ts';
import { rulesOf } from './payment.ts';

const year = 365;
const nearlyYear = 300;

const theOneBefore = /(?<!\p{L})(?:قبلی|دفعه|previous|(?:one|time) before|last (?:time|one)|السابق|المرة|اللي قبل)/iu;

const since = /^(?:از|since|من|منذ)\s/iu;
/** What it was before: in the time that was named, else a year earlier, else the time before. */
function earlierOf({ slots, text }: Asked, last: Entry, within: Found['within'], now: number): Entry | undefined {
  // Mince is held against mince, and not against chicken, as long as there was any.
  const before = (span: Stretch) => {
    const all = within(span).filter(({ transaction }) => transaction.id !== last.transaction.id);
    const alike = all.filter(({ transaction }) => transaction.description === last.transaction.description);
    return alike.length > 0 ? alike : all;
  };
  const [said, other] = [slots.period(), slots.period('when2')];
  const isSince = said && +said.from > +startOfDay(now, -year) && slots.in('when').some((one) => since.test(one.said));
  const beside = other ?? (said && (isSince || +said.to <= now) ? said : undefined);
  // "از پارسال تا حالا" is a year.
  const isYear = +(beside?.to ?? 0) > now && +beside!.from === +jalaliToDate(toJalali(now).year - 1, 1);
  const against = isYear ? undefined : beside;
  const then = against ? before(against) : [];
  const day = startOfDay(last.transaction.tarikh!);
  // "از تابستون تا حالا" begins with what it was then.
  if (then[0]) return against && +against.to > +day ? then.at(-1) : then[0];
  const all = before({ from: startOfDay(day, -2 * year), to: against && +against.to < +day ? against.to : day });
  const old = all.find(({ transaction }) => dayNumber(transaction.tarikh!) <= dayNumber(day) - nearlyYear);
  // "Higher than the one before?"
  // Where the books do not go back so far, the first of them tells.
  return (slots.has('when2') && !isYear) || against || theOneBefore.test(text) ? all[0] : (old ?? all.at(-1));
}

const oftenBought = 15;
const fewMonths = 91;

/** Of fruit one small bag tells nothing against a large one: what is bought often is compared by what it mostly costs. */
function onAverage({ basis, slots }: Asked, found: Found): Answer | undefined {
  const { last, name, within } = found;
  const { t, money, now, language } = basis;
  const lately = { from: startOfDay(now, -fewMonths), to: startOfDay(now, 1) };
  const said = slots.period('when2') ?? slots.period();
  // "Since summer" is held against its beginning.
  const first = said && +said.to > now ? startOfDay(said.from, fewMonths) : undefined;
  const against = first ? periodFrom(said!.from, new Date(Math.min(+first, +lately.from)), now, language) : said;
  const before = against ?? { from: startOfDay(lately.from, -year), to: startOfDay(lately.to, -year) };
  const [own, then] = [lately, before].map(within) as [readonly Entry[], readonly Entry[]];
  const isOften = within({ from: startOfDay(now, -year), to: lately.to }).length >= oftenBought;
  // The bus to school has a price of its own, among all that school costs.
  const isFixed = [...Map.groupBy(own, ({ transaction }) => transaction.description).values()].some(
    (all) => all.length > 2 && new Set(all.map(({ rials }) => rials)).size === 1,
  );
  if (!last || !isOften || isFixed || own.length < 2 || then.length < 2) return;
  const [mean, earlier] = [own, then].map((all) => Math.round(sumOf(all) / all.length / 1e4) * 1e4) as [number, number];
  const share = (mean / earlier - 1) * 100;
  const [amount, old, verdict] = [money.ofRials(mean), money.ofRials(earlier), verdictOf(basis, share)];
  const time = against?.name ?? t('همین وقت پارسال', 'the same time last year', 'مثل هذا الوقت من العام الماضي');
  const text = t(
    `${verdict}: در ۳ ماه گذشته هر بار میانگین ${amount}${name} خرج شد، در برابر ${old} در ${time}.`,
    `${verdict}: in the last 3 months ${amount} was spent${name} each time on average, against ${old} ${inTime(time)}.`,
    `${verdict}: في آخر ٣ أشهر صُرف ${amount}${name} كل مرة في المتوسط، مقابل ${old} في ${time}.`,
  );
  const line = ` ${t('آخرین بار', 'The last time', 'آخر مرة')}: ${lineOf(basis, last)}.`;
  return toldOf(basis, found, text + line, [last], { rials: mean, yes: share >= 1 });
}

function verdictOf({ t, language }: Basis, share: number): string {
  const percent = formatPercent(Math.abs(share), language);
  if (Math.abs(share) < 1) return t('نه، همان است', 'No, it is the same', 'لا، كما هو');
  return share > 0
    ? t(`بله، ${percent} بیشتر`, `Yes, ${percent} more`, `نعم، أكثر بنسبة ${percent}`)
    : t(`نه، ${percent} کمتر`, `No, ${percent} less`, `لا، أقل بنسبة ${percent}`);
}

const became =
  /(?<!\p{L})(?:شده?(?: به)?|رسیده?(?: به)?|(?:up|rose|risen|raised|increased?|jumped) to|bec[ao]me|صار\p{L}*|وصل\p{L}*|(?:since when|منذ? (?:متى|[إا]يمت[ىا])).*)\s*$/iu;
const when = /(?<!\p{L})(?:کی|when (?:did|has|was|is)|متى|[إا]يمت[ىا]|چه (?:وقت|موقع|تاریخ|ماه)ی?)(?!\p{L})/iu;
/** "اجاره از کی شد ۲۱ و ۸۰۰", "when did the rent go up to 21.8 million" */
export function asksSinceWhen(text: string): boolean {
  const words = wordsOf(text);
  const isPrice = (from: number, at: number) => numberAt(words, at) !== undefined && became.test(text.slice(0, from));
  return when.test(text) && words.some(({ from }, at) => isPrice(from, at));
}

const bothTimes =
  /(?<!\p{L})(?:this time|now|الان|(?<!تا )حالا|این (?:بار|دفعه|سری)|آخر(?:ین|ی)?|last|latest|الآن|هل[أق]|ه(?:ذه )?ال(?:مرة|نوبة)).*(?<!\p{L})(?:قبلی(?:ش|شم|ه)?|دفعه\S* قبل(?! از)|(?:one|time) before|previous one|السابقة?|اللي قبلها?|پارسال|last year)(?!\p{L})|(?<!\p{L})(?:پارسال|last year).*(?:الان|حالا|now)/iu;
/** "What did it cost this time, and what the time before?" */
export const asksBothPrices = (text: string): boolean => bothTimes.test(text);

/** The sum that is said, also where the ear marked none. */
export function sumSaid({ slots, text }: Asked): Money | undefined {
  const words = wordsOf(text);
  const first = words.find((_, at) => numberAt(words, at));
  slots.in('amount', 'most');
  return first && slots.with([{ slot: 'amount', said: text.slice(first.from) }]).money();
}

/** The first payment of the price that has held since, or of the one that was named, and the last one before it. */
function sinceWhen(asked: Asked, { within }: Found, last: Entry): readonly Entry[] {
  const { now } = asked.basis;
  const all = within({ from: startOfDay(now, -2 * year), to: startOfDay(now, 1) }).filter(
    ({ transaction }) => transaction.description === last.transaction.description,
  );
  const said = asksSinceWhen(asked.text) ? sumSaid(asked) : undefined;
  const price = all.find(({ rials }) => said && [said.rials, ...said.perhaps].includes(rials)) ?? last;
  const before = all.findIndex(({ rials }, at) => at > all.indexOf(price) && rials !== price.rials);
  return before > 0 ? all.slice(before - 1, before + 1) : [];
}

const rises =
  /الان|(?<!تا )حالا|الآن|هل[أق]|(?<!\p{L})now(?!\p{L})|گر[او]ن|ارز[او]ن|زیاد|بیشتر|کمتر|بالا|پایین|درصد|فرق|تغییر|اضافه|(?<!\p{L})(?:ris|rose|up|down|more|less|high|low|dear|expens|cheap|incr|chang|percent|[أا]?غل|زاد|زيد|رخص|[أا]رخص|[أا]?رتفع|[أا]كثر|[أا]قل|فرق)/iu;

const dearer: Tell = (asked) => {
  const { basis, slots } = asked;
  const { t, money, now } = basis;
  // "He wants more from next month on": nothing is held against a time to come.
  const past = slots.marks.filter(({ slot }) => slot !== 'when2');
  if (+(slots.period('when2')?.from ?? 0) > now) return asked.answerAs('thing.dearer', past);
  // "Is piano dearer than kindergarten?"
  const both = withOther(asked);
  if (both.length > slots.marks.length) return asked.answerAs('spent.versus', both);
  if (!slots.has('what', 'who')) return missing(t('چه چیزی؟', 'Which one?', 'ما هو؟'), 'what');
  // "What did the school bus cost last Mehr?" asks for no rise.
  const isOfThen = !slots.has('when2') && +(slots.period()?.to ?? Number.POSITIVE_INFINITY) <= now;
  if (isOfThen && asked.last?.form !== 'thing.dearer' && !rises.test(asked.text)) return asked.answerAs('thing.last');
  const names = slots.marks.filter(({ slot }) => slot !== 'when' && slot !== 'when2');
  // "اینترنت" is the bill that comes again, and not whatever else is filed there.
  const bills = rulesOf(asked);
  const [rule, ...others] = bills.length > 0 ? bills : rulesOf({ ...asked, form: 'earned.wage' });
  const said = rule?.title && others.length === 0 ? [{ slot: 'what' as const, said: rule.title }] : names;
  const found = entriesOf({ ...asked, slots: slots.with(said) });
  if (isAnswer(found)) return found;
  if (found.isOfMatter) return asked.answerAs('spent.compare');
  const mostly = theOneBefore.test(asked.text) ? undefined : onAverage(asked, found);
  if (mostly) return mostly;
  const { last } = found;
  if (!last) return noneThen(basis, found);
  const before = earlierOf(asked, last, found.within, now);
  if (!before) return toldOf(basis, found, `${lineOf(basis, last)}.`, [last]);
  const share = (last.rials / before.rials - 1) * 100;
  const [amount, then] = [last, before].map(({ rials }) => money.ofRials(Math.round(rials / 1e4) * 1e4));
  const [day, earlier] = [last, before].map(({ transaction }) => dayOf(basis, transaction.tarikh!));
  const verdict = verdictOf(basis, share);
  const title = titleOf(basis, last.transaction);
  const [first, old] = sinceWhen(asked, found, last);
  const since = first && dayOf(basis, first.transaction.tarikh!);
  if (first && old && when.test(asked.text)) {
    const [price, less] = [first, old].map(({ rials }) => money.ofRials(rials));
    const told = t(
      `«${title}» از ${since} ${price} شد؛ قبلش ${less} بود.`,
      `“${title}” went to ${price} on ${since}; before that it was ${less}.`,
      `صار «${title}» ${price} في ${since}، وكان قبلها ${less}.`,
    );
    return toldOf(basis, found, told, [first], { yes: first.rials > old.rials });
  }
  const text = t(
    `${verdict}: «${title}» ${day} ${amount} بود، در برابر ${then} در ${earlier}.`,
    `${verdict}: “${title}” was ${amount} on ${day}, against ${then} on ${earlier}.`,
    `${verdict}: «${title}» كان ${amount} في ${day}، مقابل ${then} في ${earlier}.`,
  );
  return toldOf(basis, found, text, [last], { yes: share >= 1 });
};

export const dearerForms = formRows('thing.dearer', {
  ...{ tell: dearer, key: 'compare', uses: ['what', 'who', 'when'], source: 'find_transactions' },
  label: ['گران‌تر شده یا نه', 'Whether it became dearer', 'هل صار أغلى'],
});
