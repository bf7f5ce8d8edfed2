// Cheques: those that were given and those that were got, when one is due, and whether it was cashed.

import { linksOf } from '#core/model/advice/meaning.ts';
import { bankNames } from '#core/model/bank-names.ts';
import { awaitedCashing, chequeInRials, chequeName, isChequeReceived, isChequeSettled } from '#core/model/cheques.ts';
import { dayNumber } from '#core/model/day-number.ts';
import { toLatinDigits } from '#core/model/format.ts';
import { memberOf } from '#core/model/json.ts';
import type { TextTriple } from '#core/model/language.ts';
import { matchingTransactions } from '#core/model/payment-matches.ts';
import { Chek } from '#core/model/records/chek.ts';
import { HesabBanki } from '#core/model/records/hesab-banki.ts';
import type { Transaction } from '#core/model/records/transaction.ts';
import { booksFor } from '#server/features/advice/advice.ts';
import type { Basis } from '#server/features/plan/basis.ts';
import { dayOfDue, daysAhead } from '../books/dues.ts';
import { kindsSaid } from '../books/held.ts';
import { type Answer, type Asked, formRows, markOf, type Row, type SlotName, type Tell } from '../form.ts';
import { focusOf } from '../just-told.ts';
import { linksTo } from '../pages.ts';
import { read } from '../referring-words.ts';
import { dayOf, isAnswer, listed, nothing, unknown } from '../say.ts';
import { isIn } from '../slots/calendar.ts';
import { isBank, isCash, type Slots } from '../slots/slots.ts';
import { isCalled, tellingWords } from '../telling.ts';
import { formsOf } from '../words/endings.ts';
import { isGivenName, isTitle } from '../words/people.ts';
import { areMany, behindThat } from './dues.ts';
import { mustMove } from './supposed.ts';

/**
 * The method is bound because chequeInRials receives it as a bare function and would otherwise
 * call it without its object.
 */
const rialsOf = ({ rates }: Basis, cheque: Chek): number => chequeInRials(cheque, rates.inRials.bind(rates));

/**
 * Rows carry the sum in rials and the due day, whatever the currency of the cheque, so that later
 * questions can work on them.
 */
export const rowOf = (basis: Basis, cheque: Chek): Row => ({
  ...{ kind: 'cheque', id: cheque.id, name: chequeName(cheque) },
  ...{ rials: rialsOf(basis, cheque), day: cheque.tarikhSarRasid },
});

/** What came in or went out for one that is still open in the books. */
function movedFor(basis: Basis, cheque: Chek): Transaction | undefined {
  // Nothing to wait for means nothing to look up, so such a cheque counts as not moved.
  const awaited = awaitedCashing(cheque);
  if (!awaited) return;
  const books = booksFor(basis, basis.now);
  const links = linksOf(books);
  // A transaction that is already linked in the books belongs to something else and must not be
  // taken as the cashing of this cheque too.
  const free = books.transactions.filter(({ id }) => !links.has(id));
  // The first match is taken as the payment. It is a guess, which is why the texts built on it say
  // "seems".
  return matchingTransactions(awaited, free, basis.now, basis.categories)[0];
}

/** "چک شماره ۴۱۸۸۰۲": the ear takes the number for a name, for a sum or for nothing. */
function numbered({ text, slots }: Asked, among: readonly Chek[]): readonly Chek[] {
  // The marks are searched along with the sentence, because the number may have ended up in one of
  // them.
  const said = [text, ...slots.marks.map((mark) => mark.said)].join(' ');
  // Persian digits are made Latin first, so «۴۱۸۸۰۲» is compared as 418802. Runs under four digits
  // are ignored, which keeps counts and days from being taken for cheque numbers.
  const numbers: readonly string[] = toLatinDigits(said).match(/\d{4,}/g) ?? [];
  // The whole number must agree: 4188 does not find 418802.
  return among.filter(({ shomareChek }) => shomareChek && numbers.includes(shomareChek));
}

/** "چکش", "the one he gave me" */
const ofTheirs =
  /(?<!\p{L})(?:چکش|دست(?:ش|شون|شان)|(?:his|her|their) che(?:que|ck)|(?:شيك|صك)(?:ه|ها|هم)|(?:به\s?(?:م|ما|من|مون|مان)|از(?:ش|شون|شان)) (?:داد|گرفت)\p{L}*|(?:gave|given) (?:me|us)|from (?:him|her|them)|[أا]?عطا?ت?(?:ني|نا))(?!\p{L})/iu;

/** One that was recorded for a contact bears the name alone. */
function calledSo(slots: Slots, among: readonly Chek[], ...said: readonly string[]): readonly Chek[] {
  // A word may name the cheque itself or a person. The first is matched by id, the second by the
  // name written on the cheque.
  const called = said.flatMap((one) => slots.named(one, 'cheque', 'person'));
  return among.filter((one) => called.some(({ id, name }) => id === one.id || name === one.tarafHesabName));
}

/** "سلطانی", and no «شرکت» or «آقای» */
const isOf = (name: string, word: string) => !isTitle(word) && name.split(' ').at(-1) === word;

/** By number, by name, by sum or by the day on which it is due. */
export function meantIn(asked: Asked, among: readonly Chek[]): readonly Chek[] | Answer {
  const { basis, slots } = asked;
  const { t } = basis;
  if (among.length === 0)
    return nothing(t('هیچ چکی ثبت نشده است.', 'No cheque is recorded.', 'لا شيك مسجلًا.'), linksTo(basis, 'cheque'));
  // A number is the most exact thing to say, so it settles the matter before names, sums and days
  // are looked at.
  const ofNumber = numbered(asked, among);
  if (ofNumber.length > 0) {
    slots.in('what', 'who', 'amount', 'count');
    return ofNumber;
  }
  // "مال مینا کی نقد میشه؟": that it is cashed is no name, and hers was passed over.
  const marked = slots.naming('what', 'who').filter((mark) => !isCash(mark.said));
  // "کی نقدش کنم؟", of the one just told, and "چکش کی نقد میشه؟", after Mina paid
  const isOfLast = (slots.has('what', 'who') && asked.last?.form.startsWith('cheque.')) || ofTheirs.test(asked.text);
  // For a follow-up without a name of its own, the marks of the question before are brought back.
  const before = isOfLast && asked.last ? slots.with(asked.last.marks).naming('what', 'who') : [];
  // Of those, just the ones that name a cheque or a person are of use here.
  const told = before.filter((mark) => slots.named(mark.said, 'cheque', 'person').length > 0);
  const isParty = (word: string) =>
    among.some((one) => (formsOf(word).some(isGivenName) ? slots.isCalled : isOf)(one.tarafHesabName ?? '', word));
  // "یه چک هم از مینا دستمه که گذاشتم لای دفتر": no mark tells whose
  const whole = among.flatMap(({ tarafHesabName: name }) => (name && isCalled(asked.text, name) ? name : []));
  const party = whole.length > 0 ? whole : tellingWords(asked.text).filter(isParty);
  // The first source that has anything wins: marks of this sentence, then those of the last one,
  // then names found in the text. The plain words are wrapped to look like marks.
  const said = [marked, told, party.map((said) => ({ said }))].find(({ length }) => length > 0) ?? [];
  const found = said.length === 0 ? among : calledSo(slots, among, ...said.map((one) => one.said));
  // Offered as a choice when the name that was said fits no cheque.
  const open = among.filter((one) => !isChequeSettled(one)).map(chequeName);
  if (found.length === 0) return unknown(basis, said.map((one) => one.said).join(' '), open);
  const sum = slots.money();
  // The sum is compared with its other possible readings as well. When no cheque has that sum it
  // is ignored, and the due day decides.
  const exact = sum ? found.filter((one) => [sum.rials, ...sum.perhaps].includes(rialsOf(basis, one))) : [];
  const due = slots.period('due') ?? slots.period('when', true);
  if (exact.length > 0) return exact;
  // What is open "until the end of the year" may be late already.
  const isMeant = (one: Chek) =>
    isIn(due!, one.tarikhSarRasid) ||
    (due!.isRest && !isChequeSettled(one) && +new Date(one.tarikhSarRasid) < +due!.to);
  const then = due ? found.filter(isMeant) : found;
  // The one that was named is told, whenever it is due.
  return then.length === 0 && said.length > 0 ? found : then;
}

/** "When is the first cheque coming in?" */
const comesToUs =
  /(?<!\p{L})(?:برام(?:ون|ان)?|دستم(?:ون)?|(?:می\u200c?|ب)گیر(?:م|یم)|دریافتی\p{L}*|com(?:es?|ing) (?:in|to (?:me|us))|(?:i|we)(?:['’]ll)? (?:get|receive)|[يت]?(?:جي|وصل)(?:ني|نا|لي|لنا)|[أنا]ستلم\p{L}*)(?!\p{L})/iu;

/**
 * Keyed by the state of the cheque. A state with no entry is told as still open, so a new way of
 * ending needs its words here as well as in isChequeSettled.
 */
const settledAs: Readonly<Record<string, TextTriple>> = {
  vosul_shode: ['وصول شده', 'was cashed', 'صُرف'],
  bargashti: ['برگشت خورده', 'bounced', 'رُدّ'],
  batel: ['باطل شده', 'was cancelled', 'أُلغي'],
  kharj_shode: ['خرج شده', 'was passed on', 'صُرف لغيرك'],
};

/**
 * A settled cheque is told by how it ended, an open one by a matching payment if there is one, and
 * otherwise by when it is due.
 */
function ofOne({ basis, form, text: typed }: Asked, cheque: Chek): Answer {
  const { t, money } = basis;
  const name = chequeName(cheque);
  const row = rowOf(basis, cheque);
  // "And the one after?"
  const isAfter = (one: Chek) =>
    !isChequeSettled(one) && isChequeReceived(one) === isChequeReceived(cheque) && byDay(one, cheque) > 0;
  const after = basis.recordsOf('chek', Chek).filter(isAfter).toSorted(byDay);
  // The cheque itself comes first and its followers in order of their days, so the second row is
  // the next one.
  const rows = [row, ...after.map((one) => rowOf(basis, one))];
  const facts = { rials: row.rials!, day: cheque.tarikhSarRasid, rows };
  const links = linksTo(basis, 'cheque', [row]);
  const sum = money.own(cheque.mablagh, cheque.currencyId);
  const end = settledAs[cheque.vaziat];
  // Returns before payments are searched: the recorded state is certain and needs no guess.
  if (end) {
    const was = t(...end);
    const said = t(`چک «${name}» ${was} است.`, `The cheque “${name}” ${was}.`, `شيك «${name}» ${was}.`);
    const account = basis.recordsOf('hesab-banki', HesabBanki).find(({ id }) => id === cheque.hesabBankiId);
    const place = account && t(`«${account.name}»`, `“${account.name}”`, `«${account.name}»`);
    const parts = [sum, dayOf(basis, cheque.tarikhSarRasid), place].filter(Boolean).join(t('، ', ', ', '، '));
    // "Yes" means cashed, so a cheque that bounced, was cancelled or was passed on answers with
    // no.
    return { text: `${said} ${parts}.`, facts: { ...facts, yes: cheque.vaziat === 'vosul_shode' }, links };
  }
  const moved = movedFor(basis, cheque);
  const day = dayOfDue(basis, cheque.tarikhSarRasid) + daysAhead(basis, cheque.tarikhSarRasid);
  const open = isChequeReceived(cheque)
    ? t(
        `چک «${name}» را ${day} می‌گیری: ${sum}.`,
        `The cheque “${name}” comes to you: ${sum}, ${day}.`,
        `شيك «${name}» يصلك: ${sum}، ${day}.`,
      )
    : t(
        `چک «${name}» را باید بدهی: ${sum}، ${day}.`,
        `The cheque “${name}” is to be paid: ${sum}, ${day}.`,
        `شيك «${name}» عليك: ${sum}، ${day}.`,
      );
  // The books still hold it as open although a fitting payment was found. The answer is yes, but
  // the text adds that the record was not changed.
  if (moved) {
    const [at, paid] = [dayOf(basis, moved.tarikh!), money.own(moved.mablagh, moved.currencyId)];
    return {
      text: t(
        `انگار چک «${name}» ${at} وصول شده: ${paid} جابه‌جا شد. خودِ چک هنوز باز ثبت است.`,
        `The cheque “${name}” seems to have cleared on ${at}: ${paid} moved. It is still recorded as open.`,
        `يبدو أن شيك «${name}» صُرف في ${at}: تحرّك ${paid}. وهو ما زال مسجلًا مفتوحًا.`,
      ),
      facts: { ...facts, yes: true },
      links,
    };
  }
  // Said only when the question was whether it was cashed. For other forms it is empty, and the
  // facts below get no "no" that nobody asked for.
  const not =
    form === 'cheque.cashed' ? t('نه، هنوز وصول نشده.', 'No, it was not cashed yet.', 'لا، لم يُصرف بعد.') : '';
  const number = cheque.shomareChek;
  const called = number && t(`شماره‌اش ${number} است.`, `Its number is ${number}.`, `رقمه ${number}.`);
  // "Of which bank is it?"
  const bank = tellingWords(typed).some(isBank) ? memberOf<TextTriple>(bankNames, cheque.bank) : undefined;
  const of = bank && t(`بانک ${bank[0]}.`, `${bank[1]} Bank.`, `بنك ${bank[2]}.`);
  const text = [of, not, open, called].filter(Boolean).join(' ');
  return { text, facts: { ...facts, ...(not && { yes: false }) }, links };
}

function lineOf(basis: Basis, cheque: Chek): string {
  const { t, money } = basis;
  // Settled cheques skip the search through the transactions, which would be repeated for every
  // line of a list.
  const isMoved = !isChequeSettled(cheque) && movedFor(basis, cheque) !== undefined;
  // A date that is over is written as a plain day, one still awaited in the wording for dues.
  const day = (isChequeSettled(cheque) || isMoved ? dayOf : dayOfDue)(basis, cheque.tarikhSarRasid);
  const cleared = isMoved && t('انگار وصول شده', 'it seems to have cleared', 'يبدو أنه صُرف');
  const end = settledAs[cheque.vaziat];
  // The recorded ending goes before the guess that it has cleared.
  const parts = [money.own(cheque.mablagh, cheque.currencyId), day, end ? t(...end) : cleared];
  return `${chequeName(cheque)}: ${parts.filter(Boolean).join(t('، ', ', ', '، '))}`;
}

/**
 * Expects at least one cheque, and cheques of a single direction, since the first decides whether
 * the head speaks of coming in or going out.
 */
function ofMany({ basis }: Asked, cheques: readonly Chek[]): Answer {
  const { t, money } = basis;
  const rials = cheques.reduce((sum, one) => sum + rialsOf(basis, one), 0);
  const rows = cheques.map((one) => rowOf(basis, one));
  const sum = money.ofRials(rials);
  const head = isChequeReceived(cheques[0]!)
    ? t(
        `${cheques.length} چک باز به تو می‌رسد، روی هم ${sum}:`,
        `${cheques.length} open cheques to come, ${sum} in all:`,
        `لك ${cheques.length} شيكات مفتوحة، المجموع ${sum}:`,
      )
    : t(
        `${cheques.length} چک باز داده‌ای، روی هم ${sum}:`,
        `You gave ${cheques.length} open cheques, ${sum} in all:`,
        `عليك ${cheques.length} شيكات مفتوحة، المجموع ${sum}:`,
      );
  // The day is that of the first cheque, which is the earliest because the lists passed in are
  // sorted by due day.
  return {
    text: `${head}\n\n${listed(cheques.map((one) => lineOf(basis, one)))}`,
    facts: { rials, count: cheques.length, day: cheques[0]!.tarikhSarRasid, rows },
    links: linksTo(basis, 'cheque'),
  };
}

/** Sums of debts are without them. @param names those of one person @param owed what is open with that one besides */
export function chequesBeside(basis: Basis, isGot = false, names?: readonly string[], owed = 0): string {
  // Cheques that seem to have cleared are left out, since their money has already moved. With
  // names given, a cheque that bears no name is left out too.
  const open = basis
    .recordsOf('chek', Chek)
    .filter((one) => isChequeReceived(one) === isGot && !isChequeSettled(one) && !movedFor(basis, one))
    .filter(({ tarafHesabName: name }) => !names || (name && names.includes(name)));
  // An empty text lets the caller append the result without a check of its own.
  if (open.length === 0) return '';
  const rials = open.reduce((all, one) => all + rialsOf(basis, one), 0);
  // The sign of the debt is ignored: cheques of 300 beside -200 owed make 500 in all.
  const [sum, whole] = [rials, rials + Math.abs(owed)].map((one) => basis.money.ofRials(one));
  // The whole is told for one person with something else open; without names there is no common
  // account to add up.
  const all = owed && names ? basis.t(` روی هم ${whole}.`, ` ${whole} in all.`, ` المجموع ${whole}.`) : '';
  const those = isGot
    ? basis.t(`چک‌هایی که گرفته‌ای: ${sum} دیگر.`, `Cheques you got: another ${sum}.`, `وشيكات لك: ${sum} أخرى.`)
    : basis.t(`چک‌هایی که داده‌ای: ${sum} دیگر.`, `Cheques you gave: another ${sum}.`, `وشيكات عليك: ${sum} أخرى.`);
  return those + all;
}

/** Whose open cheque it is that the sentence names. */
export const chequeFrom = ({ basis, text }: Asked): string | null | undefined =>
  basis
    .recordsOf('chek', Chek)
    .find((one) => isChequeReceived(one) && !isChequeSettled(one) && isCalled(text, one.tarafHesabName ?? ''))
    ?.tarafHesabName;

/**
 * How many settled cheques are told besides the bounced ones.
 */
const latest = 5;
/**
 * Endings may follow these words, as there is no check for a letter after them.
 */
const wentThrough = /(?<!\p{L})(?:(?:پاس|وصول|نقد) شد|cashed|cleared|[اإ]نصرف)/iu;
export const bounced = /برگشت(?:ی|\s?خورد)|bounced|مرتجع|راجع|مردود|[اإ]رتد/iu;

/** "چک برگشتی داریم؟": how the last ones went. */
function howTheyWent({ basis }: Asked, all: readonly Chek[]): Answer {
  const gone = all.filter(({ vaziat }) => vaziat === 'bargashti');
  const none = basis.t('هیچ چکی برگشت نخورده است.', 'No cheque bounced.', 'لم يُردّ أي شيك.');
  const [settled, open] = [all.filter(isChequeSettled), all.filter((one) => !isChequeSettled(one))];
  // Bounced ones come first, then the latest settled, then the open. They are filtered before the
  // cut so that bounced ones use up no place: of 2 bounced and 8 settled otherwise, both and the
  // last 5 are listed.
  const lines = [...gone, ...settled.filter((one) => !gone.includes(one)).slice(-latest), ...open];
  // Count and rows cover the bounced cheques alone, though the text lists others as well.
  return {
    text: `${gone.length > 0 ? '' : `${none}\n\n`}${listed(lines.map((one) => lineOf(basis, one)))}`,
    facts: { yes: gone.length > 0, count: gone.length, rows: gone.map((one) => rowOf(basis, one)) },
    links: linksTo(basis, 'cheque'),
  };
}

/**
 * Below zero when the first is due earlier, counted in whole days, so two on one day are equal and
 * keep their order when sorted.
 */
const byDay = (a: Chek, b: Chek) => dayNumber(a.tarikhSarRasid) - dayNumber(b.tarikhSarRasid);

const cheque: Tell = (heard) => {
  // "This one" is no day.
  const slots = heard.slots.with(heard.slots.marks.filter(({ said }) => said !== 'one'));
  heard.slots.in('when');
  // The helpers receive this copy, so they read the slots without the dropped mark.
  const asked = { ...heard, slots };
  const { basis, form } = asked;
  const { t } = basis;
  if (behindThat(asked)) return asked.answerAs('due.next');
  // "با چکی که دستش دارد روی هم چقدر می‌شود؟", of whoever was just told
  const focus = focusOf(asked.told);
  // Cheque and debts together make up a person's account, which is told elsewhere.
  const isOfBoth =
    kindsSaid(asked.text).includes('debt') || (focus?.kind === 'person' && read(asked.text).has('together'));
  // The name must fit exactly one person. Those in the sentence are tried before the one last
  // spoken of.
  const whom = [...slots.all('who'), focus?.name ?? ''].find((said) => slots.named(said, 'person').length === 1);
  if (isOfBoth && whom) return asked.answerAs('person.account', markOf('who', whom));
  // Much below relies on this order: findLast and at(-1) give the latest, the first of a list is
  // the earliest, and the filters in between keep it.
  const known = basis.recordsOf('chek', Chek).toSorted(byDay);
  // "Any cheque besides this one?"
  const without = slots.leftOut((said) => calledSo(slots, known, said));
  // Taken out before the search, so an excluded cheque can be neither found nor offered as the
  // next one.
  const all = known.filter((one) => !without.includes(one));
  const meant = meantIn(asked, all);
  if (isAnswer(meant)) return meant;
  const period = slots.period('due') ?? slots.period('when', true);
  // "Any cheques coming in in Bahman?", "این هفته چکی دارم که باید پاس بشود؟"
  const isOurs = form === 'cheques.given' && mustMove.test(asked.text);
  const isTheirs = (one: Chek) => !period || !(isOurs || form === 'cheques.got') || isChequeReceived(one) !== isOurs;
  const found = meant.filter(isTheirs);
  // True once a name, number, sum, day or direction has narrowed the list, not for a name alone.
  const isNamed = found.length < all.length;
  const isOfBounced = form === 'cheque.cashed' || bounced.test(asked.text);
  // "What was the last cheque that cleared?"
  const cleared = wentThrough.test(asked.text) && read(asked.text).has('newest');
  // The latest by due day among the cashed ones; the day of the cashing itself is not looked at.
  const last = cleared ? found.findLast(({ vaziat }) => vaziat === 'vosul_shode') : undefined;
  if (last) return ofOne(asked, last);
  // A general question with several cheques gets the overview. With just one, the code goes on and
  // tells that one.
  if ((isOfBounced || cleared) && !isNamed && all.length > 1) return howTheyWent(asked, all);
  const open = found.filter((one) => !isChequeSettled(one) && slots.isWithin(rialsOf(basis, one)));
  const given = open.filter((one) => !isChequeReceived(one));
  const got = open.filter(isChequeReceived);
  // Searched among all cheques and not among those found, so that an empty period can still be
  // answered with what comes next. One due today counts.
  const next = all.find(
    (one) => isTheirs(one) && !isChequeSettled(one) && dayNumber(one.tarikhSarRasid) >= dayNumber(basis.now),
  );
  // Instead of a bare no, the period is named and the next cheque is given.
  if (period && found.length === 0 && next) {
    const none = t('چکی نداری. بعدی', 'no cheque is due. Next', 'لا شيك مستحقًا. التالي');
    return nothing(`${period.name}${t(' ', ': ', ': ')}${none}: ${lineOf(basis, next)}.`, linksTo(basis, 'cheque'));
  }
  // "چقد مونده به موعد چک بعدی؟" is asked of one.
  const isOfNext = read(asked.text).has('after') && !period && !tellingWords(asked.text).some(areMany);
  // The dot matters: "cheque.when" does not start with "cheques.", so the prefix parts questions
  // about one from those about several.
  const isList = form.startsWith('cheques.') && !isOfNext;
  // "Which cheques come to me?" "When is the nearest of them cashed?"
  const isAfterGot = asked.last?.form === 'cheques.got' && form === 'cheque.when';
  const isOfGot = got.length > 0 && (isAfterGot || [comesToUs, ofTheirs].some((one) => one.test(asked.text)));
  // "چند تا چک دستش دارم" is heard as what he gave.
  const isGot = isOfGot || (form === 'cheques.got' && !(isNamed && got.length === 0));
  // Given ones go first by default; if there are none, the received ones take their place.
  const wanted = isGot || given.length === 0 ? got : given;
  // Narrowed down to one open cheque, or to a single settled one when none is open: that one is
  // told in detail.
  if (isNamed && (open.length > 0 ? open : found).length === 1) return ofOne(asked, (open[0] ?? found[0])!);
  if (wanted.length > 0) {
    // "چک بعدیم کیه؟" is after one, "چه چک‌هایی دادم" after all.
    // What came in before today may lie in the account already.
    const next = (wanted === got && got.find((one) => +new Date(one.tarikhSarRasid) > +basis.now)) || wanted[0]!;
    const answer = isList || isNamed ? ofMany(asked, wanted) : ofOne(asked, next);
    // A list shows the other direction too, but a question about one cheque does not.
    const others = isList ? (wanted === got ? given : got) : [];
    if (others.length === 0) return answer;
    // Just the text grows. Sum, count and rows remain those of the direction that was asked for.
    return { ...answer, text: `${answer.text}\n\n${ofMany(asked, others).text}` };
  }
  // "Was it cashed?" is asked of the only one there was, too.
  if ((isNamed || form.startsWith('cheque.')) && found.length > 0) return ofOne(asked, found.at(-1)!);
  return nothing(t('هیچ چکی باز نیست.', 'You have no open cheque.', 'لا شيك مفتوح لديك.'), linksTo(basis, 'cheque'));
};

const uses: readonly SlotName[] = ['what', 'who', 'amount'];
const source = 'list_cheques';

/**
 * Both groups use the same teller and source and differ in the slots they read; the teller goes by
 * the name of the form.
 */
export const chequeForms = {
  ...formRows('cheque.when cheque.amount cheque.cashed', {
    ...{ tell: cheque, key: 'cheques', uses, source },
    label: ['یک چک', 'A cheque', 'شيك'],
  }),
  ...formRows('cheques.given cheques.got', {
    ...{ tell: cheque, key: 'cheques', uses: ['who', 'when'], source },
    label: ['چک‌ها', 'The cheques', 'الشيكات'],
  }),
};
