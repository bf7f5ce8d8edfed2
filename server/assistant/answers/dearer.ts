// Whether a thing that is paid for again and again became dearer.
import { dayNumber, startOfDay } from '#core/model/day-number.ts';
import { formatPercent } from '#core/model/format.ts';
import type { Basis } from '#server/features/plan/basis.ts';
import { type Entry, entriesOf, type Found, lineOf, noneThen, sumOf, titleOf, toldOf } from '../books/entries.ts';
import type { Stretch } from '../books/recorded.ts';
import { type Answer, type Asked, formRows, type Tell } from '../form.ts';
import { dayOf, inTime, isAnswer, missing } from '../say.ts';
import { periodFrom } from '../slots/calendar.ts';
import type { NamedKind } from '../slots/names.ts';
import { askedApart, rulesOf } from './payment.ts';

const year = 365;
const nearlyYear = 300;

const theOneBefore = /(?<!\p{L})(?:قبلی|دفعه|previous|(?:one|time) before|last (?:time|one)|السابق|المرة|اللي قبل)/iu;

/** What it was before: in the time that was named, else a year earlier, else the time before. */
function earlierOf({ slots, text }: Asked, last: Entry, within: Found['within'], now: number): Entry | undefined {
  // Mince is held against mince, and not against chicken, as long as there was any.
  const before = (span: Stretch) => {
    const all = within(span).filter(({ transaction }) => transaction.id !== last.transaction.id);
    const alike = all.filter(({ transaction }) => transaction.description === last.transaction.description);
    return alike.length > 0 ? alike : all;
  };
  const said = slots.period();
  const against = slots.period('when2') ?? (said && +said.to <= now ? said : undefined);
  const then = against ? before(against) : [];
  const day = startOfDay(last.transaction.tarikh!);
  // "از تابستون تا حالا" begins with what it was then.
  if (then[0]) return against && +against.to > +day ? then.at(-1) : then[0];
  const all = before({ from: startOfDay(day, -2 * year), to: against && +against.to < +day ? against.to : day });
  const old = all.find(({ transaction }) => dayNumber(transaction.tarikh!) <= dayNumber(day) - nearlyYear);
  // "Higher than the one before?"
  return slots.has('when2') || against || theOneBefore.test(text) ? all[0] : (old ?? all[0]);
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
  const line = t(
    ` آخرین بار: ${lineOf(basis, last)}.`,
    ` The last time: ${lineOf(basis, last)}.`,
    ` آخر مرة: ${lineOf(basis, last)}.`,
  );
  return toldOf(basis, found, text + line, [last], { rials: mean, yes: share >= 1 });
}

function verdictOf({ t, language }: Basis, share: number): string {
  const percent = formatPercent(Math.abs(share), language);
  if (Math.abs(share) < 1) return t('نه، همان است', 'No, it is the same', 'لا، كما هو');
  return share > 0
    ? t(`بله، ${percent} بیشتر`, `Yes, ${percent} more`, `نعم، أكثر بنسبة ${percent}`)
    : t(`نه، ${percent} کمتر`, `No, ${percent} less`, `لا، أقل بنسبة ${percent}`);
}

/** "اجاره از کی شده ۲۱ و ۸۰۰": the first day of the price that has held since. */
function sinceWhen(basis: Basis, { within }: Found, last: Entry): string {
  const all = within({ from: startOfDay(basis.now, -2 * year), to: startOfDay(basis.now, 1) }).filter(
    ({ transaction }) => transaction.description === last.transaction.description,
  );
  const first = all[all.findIndex(({ rials }) => rials !== last.rials) - 1];
  if (!first || first.transaction.id === last.transaction.id) return '';
  const day = dayOf(basis, first.transaction.tarikh!);
  return basis.t(` از ${day} همین است.`, ` It has been so since ${day}.`, ` وهو كذلك منذ ${day}.`);
}

const ofCosts = /(?<!\p{L})(?:خرج|هزینه|مخارج|costs?|spen[dt]|مصر?وف|مصاريف)/iu;

const dearer: Tell = (asked) => {
  const { basis, slots } = asked;
  const { t, money, now } = basis;
  if (!slots.has('what', 'who')) return missing(t('چه چیزی؟', 'Which one?', 'ما هو؟'), 'what');
  const apart = askedApart(asked);
  if (apart) return apart;
  const names = slots.marks.filter(({ slot }) => slot !== 'when' && slot !== 'when2');
  // "اینترنت" is the bill that comes again, and not whatever else is filed there.
  const bills = rulesOf(asked);
  const [rule, ...others] = bills.length > 0 ? bills : rulesOf({ ...asked, form: 'earned.wage' });
  const said = rule?.title && others.length === 0 ? [{ slot: 'what' as const, said: rule.title }] : names;
  const found = entriesOf({ ...asked, slots: slots.with(said) });
  // Of land and gold it is the worth that rises.
  const isOf = (kind: NamedKind) => slots.all('what').some((one) => slots.named(one, kind).length > 0);
  if (isAnswer(found))
    return isOf('belonging') ? asked.answerAs('asset.profit') : isOf('asset') ? asked.answerAs('price.change') : found;
  // "Has the car gone up?", where nobody speaks of what it costs to run
  if (found.isOfMatter)
    return asked.answerAs(isOf('belonging') && !ofCosts.test(asked.text) ? 'asset.profit' : 'spent.compare');
  const mostly = theOneBefore.test(asked.text) ? undefined : onAverage(asked, found);
  if (mostly) return mostly;
  const { last } = found;
  if (!last) return noneThen(basis, found);
  const before = earlierOf(asked, last, found.within, now);
  if (!before) {
    const line = lineOf(basis, last);
    const once = t(`فقط یک بار پرداخت شده: ${line}.`, `It was paid only once: ${line}.`, `دُفع مرة واحدة فقط: ${line}.`);
    return toldOf(basis, found, once, [last]);
  }
  const share = (last.rials / before.rials - 1) * 100;
  const [amount, then] = [last, before].map(({ rials }) => money.ofRials(Math.round(rials / 1e4) * 1e4));
  const [day, earlier] = [last, before].map(({ transaction }) => dayOf(basis, transaction.tarikh!));
  const verdict = verdictOf(basis, share);
  const title = titleOf(basis, last.transaction);
  const text = t(
    `${verdict}: «${title}» ${day} ${amount} بود، در برابر ${then} در ${earlier}.`,
    `${verdict}: “${title}” was ${amount} on ${day}, against ${then} on ${earlier}.`,
    `${verdict}: «${title}» كان ${amount} في ${day}، مقابل ${then} في ${earlier}.`,
  );
  return toldOf(basis, found, text + sinceWhen(basis, found, last), [last], { yes: share >= 1 });
};

export const dearerForms = formRows('thing.dearer', {
  ...{ tell: dearer, key: 'compare', uses: ['what', 'who', 'when'], source: 'find_transactions' },
  label: ['گران‌تر شده یا نه', 'Whether it became dearer', 'هل صار أغلى'],
});
