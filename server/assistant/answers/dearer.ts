// Whether a thing that is paid for again and again became dearer.
import { dayNumber, startOfDay } from '#core/model/day-number.ts';
import { formatPercent } from '#core/model/format.ts';
import { entriesOf, type Found, lineOf, noneThen, rowOf, titleOf } from '../books/entries.ts';
import type { Stretch } from '../books/recorded.ts';
import { type Asked, formRows, type Tell } from '../form.ts';
import { dayOf, isAnswer, missing } from '../say.ts';
import type { NamedKind } from '../slots/names.ts';
import { rulesOf } from './payment.ts';

const year = 365;
const nearlyYear = 300;

const theOneBefore = /(?<!\p{L})(?:قبلی|دفعه|previous|(?:one|time) before|last time|السابق|المرة|اللي قبل)/iu;

/** What it was before: in the time that was named, else a year earlier, else the time before. */
function earlierOf({ slots, text }: Asked, found: Found, now: number): { rials: number; day: string } | undefined {
  const { last } = found;
  // Mince is held against mince, and not against chicken, as long as there was any.
  const within = (span: Stretch) => {
    const all = found.within(span);
    const alike = all.filter(({ transaction }) => transaction.description === last?.transaction.description);
    return alike.length > 0 ? alike : all;
  };
  const said = slots.period();
  const against = slots.period('when2') ?? (said && +said.to <= now ? said : undefined);
  const all = against ? within(against) : [];
  // "از تابستون تا حالا" begins with what it was then.
  const then = all[0]?.transaction.id === last?.transaction.id ? all.slice(-1) : all;
  if (then[0]) return { rials: then[0].rials, day: then[0].transaction.tarikh! };
  if (!last) return;
  const day = startOfDay(last.transaction.tarikh!);
  const end = against && +against.to < +day ? against.to : day;
  const before = within({ from: startOfDay(end, -2 * year), to: end });
  const old = before.find(({ transaction }) => dayNumber(transaction.tarikh!) <= dayNumber(day) - nearlyYear);
  // "Higher than the one before?"
  const one = slots.has('when2') || against || theOneBefore.test(text) ? before[0] : (old ?? before[0]);
  return one && { rials: one.rials, day: one.transaction.tarikh! };
}

const ofCosts = /(?<!\p{L})(?:خرج|هزینه|مخارج|costs?|spen[dt]|مصر?وف|مصاريف)/iu;

const dearer: Tell = (asked) => {
  const { basis, slots } = asked;
  const { t, money, now, language } = basis;
  if (!slots.has('what', 'who')) return missing(t('چه چیزی؟', 'Which one?', 'ما هو؟'), 'what');
  const names = slots.marks.filter(({ slot }) => slot !== 'when' && slot !== 'when2');
  // "اینترنت" is the bill that comes again, and not whatever else is filed there.
  const [rule, ...others] = rulesOf(asked);
  const said = rule?.title && others.length === 0 ? [{ slot: 'what' as const, said: rule.title }] : names;
  const found = entriesOf({ ...asked, slots: slots.with(said) });
  // Of land and gold it is the worth that rises.
  const isOf = (kind: NamedKind) => slots.all('what').some((one) => slots.named(one, kind).length > 0);
  if (isAnswer(found))
    return isOf('belonging') ? asked.answerAs('asset.profit') : isOf('asset') ? asked.answerAs('price.change') : found;
  // "Has the car gone up?", where nobody speaks of what it costs to run
  if (found.isOfMatter)
    return asked.answerAs(isOf('belonging') && !ofCosts.test(asked.text) ? 'asset.profit' : 'spent.compare');
  const { last, note } = found;
  const before = earlierOf(asked, found, now);
  if (!last) return noneThen(basis, found);
  if (!before) {
    const line = lineOf(basis, last);
    const once = t(`فقط یک بار پرداخت شده: ${line}.`, `It was paid only once: ${line}.`, `دُفع مرة واحدة فقط: ${line}.`);
    return { text: once, facts: { rials: last.rials, rows: [rowOf(last)] } };
  }
  const share = (last.rials / before.rials - 1) * 100;
  const [amount, then] = [last.rials, before.rials].map((rials) => money.ofRials(Math.round(rials / 1e4) * 1e4));
  const [day, earlier] = [dayOf(basis, last.transaction.tarikh!), dayOf(basis, before.day)];
  const percent = formatPercent(Math.abs(share), language);
  const yes = share >= 1;
  const verdict = yes
    ? t(`بله، ${percent} بیشتر`, `Yes, ${percent} more`, `نعم، أكثر بنسبة ${percent}`)
    : share <= -1
      ? t(`نه، ${percent} کمتر`, `No, ${percent} less`, `لا، أقل بنسبة ${percent}`)
      : t('نه، همان است', 'No, it is the same', 'لا، كما هو');
  const title = titleOf(basis, last.transaction);
  const text = t(
    `${verdict}: «${title}» ${day} ${amount} بود، در برابر ${then} در ${earlier}.`,
    `${verdict}: “${title}” was ${amount} on ${day}, against ${then} on ${earlier}.`,
    `${verdict}: «${title}» كان ${amount} في ${day}، مقابل ${then} في ${earlier}.`,
  );
  return { text: note + text, facts: { rials: last.rials, yes, day: last.transaction.tarikh!, rows: [rowOf(last)] } };
};

export const dearerForms = formRows('thing.dearer', {
  ...{ tell: dearer, key: 'compare', uses: ['what', 'who', 'when'], source: 'find_transactions' },
  label: ['گران‌تر شده یا نه', 'Whether it became dearer', 'هل صار أغلى'],
});
