// "از خرج خونه", "نه، دیروز بود", "۵۳۰ نه ۳۵۰": whatever is nothing but an account, a time or a sum puts right what was just told.
import { dayNumber } from '#core/model/day-number.ts';
import { toLatinDigits } from '#core/model/format.ts';
import { formatJalaliDateLong, jalaliToDate, toJalali } from '#core/model/jalali.ts';
import type { Basis } from '#server/features/plan/basis.ts';
import { accountsCalled } from './books/usual.ts';
import type { Facts, Mark, Meant, SlotName } from './form.ts';
import { forms } from './forms.ts';
import { changed, isCard, isWrittenOver, replaced } from './going-on.ts';
import type { Talk } from './respond.ts';
import { isSum, readCount } from './slots/money.ts';
import { Slots } from './slots/slots.ts';
import { isGivenName, isRelative } from './words/people.ts';
import { spelled } from './words/spelling.ts';

const list = (words: string) => words.replaceAll(' ', '|').replaceAll('_', '\\s+');

const no = 'نه نخیر na nah ببخشید ببخش اشتباه_شد اشتباه_گفتم no sorry oops لا عفوا عفوًا آسف آسفة';
const small = {
  fa: 'از با به تو توی تا برای برا واسه مال بابت تاریخش حدود بذارش بذار بزنش بکنش بکن بنویس',
  en: "make_it make_that change_it_to it_was that_was it’s it's from with by into in to on at for",
  ar: 'من على عن إلى الى في ب كان كانت',
};
const behind = {
  fa: 'بود بوده شد است هست دادم داد کشیدم کشید زدم ریختم رفت اومد کن بزن بذار بنویس بکن خریدم خریدیم خریدمش گرفتم گرفتیم رفتم رفتیم پس_میده میده رو را هم لطفا لطفاً تا عدد دونه کیلو نفر نفره نفری بودیم',
  en: 'please paid actually instead',
  ar: 'كان كانت دفعت لو_سمحت من_فضلك',
};
const opening = new RegExp(`^(?:${list([no, ...Object.values(small)].join(' '))})(?=[\\s،,.])[\\s،,.]+`, 'iu');
const closing = new RegExp(`[\\s،,.]+(?:${list(Object.values(behind).join(' '))})[\\s.!]*$`, 'iu');
/** Where it went, and not from where it came. */
const target = new RegExp(`^(?:(?:${list(no)})[\\s،,.]+)*(?:به|تو|توی|to|into|إلى|الى)\\s`, 'iu');
const between = /\s*(?:\s(?:نه|مو|مش|لا|not)(?:[،,]\s*|\s+)|[،,]\s*)/u;

const mostPieces = 20;

/** "۲۰ ام" is one of the month that was said before. */
const dayOnly = /^(?:the )?\d{1,2}\s?(?:st|nd|rd|th|م|ام)$/iu;

/** Without all that only links it to what was said before. */
function bare(text: string): string {
  const less = text.trim().replace(opening, '').replace(closing, '');
  return less === text ? text : bare(less);
}

/**
 * What a card gets for it; undefined for whatever says more than one value.
 * @param uses what the card has a place for
 */
function correctionIn(
  text: string,
  { basis, slots }: { readonly basis: Basis; readonly slots: Slots },
  { form, marks }: Meant,
  { uses, facts }: { readonly uses: readonly SlotName[]; readonly facts: Facts },
): Mark | undefined {
  const said = bare(text);
  const isFor = (slot: SlotName) => uses.includes(slot);
  if (!said || /[؟?]\s*$/.test(text)) return;
  const sums = said.split(between);
  if (isFor('amount') && form !== 'd.remind' && sums.every(isSum)) {
    const of = (sum: string) => slots.with([{ slot: 'amount', said: sum }]).money();
    const isOld = (sum: string) => {
      const money = of(sum);
      return [money?.rials, ...(money?.perhaps ?? [])].includes(facts.rials ?? 0);
    };
    const [sum, ...others] = sums.length > 1 ? sums.filter((one) => !isOld(one)) : sums;
    if (!sum || others.length > 0) return;
    // "١٢٠ دولار" are how many of them were sold.
    if (of(sum)?.rials === null) return isFor('count') ? { slot: 'count', said: sum } : undefined;
    // "نه، سه تا" after "دو تا دونه‌ای ۳۴۰"
    const isOfPieces = marks.some(({ slot }) => slot === 'each') && !marks.some(({ slot }) => slot === 'amount');
    const isCount = isOfPieces && readCount(sum).value <= mostPieces;
    return { slot: isCount ? 'count' : isOfPieces ? 'each' : 'amount', said: sum };
  }
  // "حقوق نرگس" is an account, and no payday.
  if (isFor('account') && accountsCalled({ basis, slots }, said).length === 1)
    return { slot: isFor('to') && target.test(text) ? 'to' : 'account', said };
  // "۸" is no day where a reminder has one.
  if (form === 'd.remind' && facts.day && /^\d{1,2}$/.test(toLatinDigits(said)))
    return { slot: 'due', said: `ساعت ${said}` };
  const day =
    facts.day && dayOnly.test(toLatinDigits(said)) && Number.parseInt(toLatinDigits(said).replace(/^the /i, ''), 10);
  if (day) {
    const { year, month } = toJalali(facts.day!);
    const then = formatJalaliDateLong(jalaliToDate(year, month, day), basis.language);
    return { slot: isFor('due') ? 'due' : 'when', said: then };
  }
  // "به علی", where nobody was named
  const isSomebody = /^\S+$/u.test(said) && (isGivenName(spelled(said)) || isRelative(spelled(said)));
  if (isSomebody && isFor('who') && !marks.some(({ slot }) => slot === 'who')) return { slot: 'who', said };
  if (!slots.isTime(said)) {
    // "دیروز نه، پریروز"
    const isNew = (time: string) => {
      const { from } = slots.with([{ slot: 'when', said: time }]).period() ?? {};
      return from && facts.day && dayNumber(from) !== dayNumber(facts.day);
    };
    const others = sums.length === 2 && sums.every(slots.isTime) ? sums.filter(isNew) : [];
    const said = /\s(?:نه|لا|مو)[،,]/u.test(text) ? others.at(-1) : others[0];
    return said ? { slot: isFor('when') ? 'when' : 'due', said } : undefined;
  }
  const then = slots.with([{ slot: 'when', said }]).period();
  // What is lent until the end of Bahman was not lent then.
  const isAhead = then && (+then.from > basis.now || then.isRest || (then.ahead !== undefined && then.kind !== 'day'));
  return { slot: isFor('due') && (isAhead || !isFor('when')) ? 'due' : 'when', said };
}

const times: readonly SlotName[] = ['due', 'when'];
const places: readonly SlotName[] = ['account', 'to'];

/** What was asked for is answered by a value of its kind. */
function asAnswer(mark: Mark, asked: SlotName): Mark | undefined {
  if ([times, places].some((kind) => kind.includes(asked) && kind.includes(mark.slot))) return { ...mark, slot: asked };
  return mark.slot === asked || !['what', 'who', 'amount', 'each', 'count'].includes(asked) ? mark : undefined;
}

const ofSaved: readonly SlotName[] = ['amount', 'account', 'when'];

/** The card before with what was put right, or each of those among which the person may choose. */
export function correctedBy(text: string, { listener, last, open = [] }: Talk): readonly Meant[] | undefined {
  const house = { basis: listener.basis, slots: new Slots(listener, []) };
  const correction = (meant: Meant, facts: Facts, uses = forms.get(meant.form)?.uses ?? []) =>
    isCard(meant.form) ? correctionIn(text, house, meant, { uses, facts }) : undefined;
  // A sum or a day is no answer to a question that may have been meant, too.
  const cards = open.filter(({ form }) => isCard(form));
  if (open.length > 0) {
    const all = cards.map((meant) => ({ meant, mark: correction(meant, {}) }));
    return all.length > 0 && all.every(({ mark }) => mark)
      ? all.map(({ meant, mark }) => ({ form: meant.form, marks: replaced(meant.marks, [mark!]) }))
      : undefined;
  }
  const { meant, facts = {}, ask } = last?.meant ?? {};
  if (!last || !meant) return;
  if (last.isSaved && !isWrittenOver(last)) {
    const mark = correction(meant, facts, facts.rows?.[0]?.kind === 'transaction' ? ofSaved : undefined);
    return mark && [{ form: 'd.edit', marks: [mark] }];
  }
  const said = correction(meant, facts);
  const mark = said && ask ? asAnswer(said, ask.slot) : said;
  // Money from a machine is still cash, whatever account it came from.
  const target = meant.form === 't.transfer' && mark?.slot === 'account' ? facts.rows?.[1]?.name : undefined;
  const isKept = target !== undefined && !meant.marks.some(({ slot }) => slot === 'to');
  return mark && [changed(last, meant, isKept ? [mark, { slot: 'to', said: target }] : [mark])];
}
