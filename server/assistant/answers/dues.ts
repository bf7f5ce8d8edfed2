// What has to be paid or comes in: what is next, what is late, and how much it is.
import { isPast } from '#core/model/alerts/condition.ts';
import { thresholdUnitOf } from '#core/model/alerts/sources.ts';
import { awaitedText } from '#core/model/alerts/wording.ts';
import { dayNumber, startOfDay } from '#core/model/day-number.ts';
import type { OpenDue } from '#core/model/dues.ts';
import { readAmount, rialsOf } from '#core/model/money.ts';
import { Aghsat } from '#core/model/records/aghsat.ts';
import { Hoshdar } from '#core/model/records/hoshdar.ts';
import { RecurringTransaction } from '#core/model/records/recurring-transaction.ts';
import { Reminder } from '#core/model/records/reminder.ts';
import { tradedName } from '#core/model/traded-names.ts';
import { watchedAt } from '#server/features/alerts/values.ts';
import type { Basis } from '#server/features/plan/basis.ts';
import { transactionsBetween } from '#server/features/transactions/transactions.ts';
import { allDues, isLate, lineOfDue, rialsOfDue, rowOfDue, sumOfDues } from '../books/dues.ts';
import { type HeldKind, kindsSaid } from '../books/held.ts';
import { type Answer, type Asked, formRows, type Mark, type Row, type SlotName, type Tell, unmarked } from '../form.ts';
import { linksTo } from '../pages.ts';
import { saysNothing } from '../referring-words.ts';
import { dayOf, joined, listed, nothing, unknown } from '../say.ts';
import type { Period } from '../slots/calendar.ts';
import type { NamedKind } from '../slots/names.ts';
import { isThing } from '../slots/same-things.ts';
import { namesNothing, type Slots } from '../slots/slots.ts';
import { tellingWords, warning } from '../telling.ts';
import { asksWhom } from './which.ts';

/**
 * Serves as the default window when no time was said, and as the assumed length of a month when
 * payments are matched or projected forward.
 */
const usualDays = 30;
/**
 * Caps the lines of a list and the rows that go with a single next due. With 13 dues, ten are
 * written out and the last line says that 3 more follow.
 */
const most = 10;
/** More that are late are only counted. */
const few = 3;

/**
 * Records without this field give undefined and unset ones may give null, so a due without an
 * account drops out as soon as an account was named and found.
 */
export const accountOf = ({ record }: OpenDue): string | null | undefined =>
  'hesabBankiId' in record ? record.hesabBankiId : undefined;

/**
 * A kind that is missing here maps to undefined. That matches no due, yet it still counts in the
 * length tests below, so a question about such a kind alone narrows the dues to none instead of
 * leaving them all.
 */
const kindOf: Partial<Record<HeldKind, OpenDue['kind']>> = { plan: 'aghsat', cheque: 'chek', debt: 'talab' };

/**
 * Tells a word for wages or income from the name of a due, so that wages mentioned beside the
 * installments are not looked up as something to be paid.
 */
export const isIncome = (slots: Slots, said: string): boolean =>
  ['حقوق', 'درآمد'].some((one) => slots.isCalled(one, said));

/** In English these are all that has to be paid, and "قبض‌ها" only what the house uses. */
export const anyBills = /^(?:(?:the|my|our|all|any|what|which|other|next)\s+)*bills?$/i;

/**
 * A joining word must stand between spaces, or be the Arabic و written onto ال or أ. Without that
 * lookahead "وام" would lose its first letter, because it also begins with و. Commas split as
 * well.
 */
const and = String.raw`(?:^|\s+)(?:و|and)(?:\s+|$)|\s+و(?=ال|أ)|[،,]\s*`;
/** "اجاره و قسط‌ها" are the rent and all installments. */
export const partsOf = (said: string): readonly string[] => said.split(new RegExp(and, 'u')).filter(Boolean);

/** Those that bear the names; "قسط‌ها" are all of that kind. */
export function namedIn(asked: Asked, dues: readonly OpenDue[]): readonly OpenDue[] | Answer {
  // Three readings are tried in turn: several kinds in the sentence, then names, then kinds inside
  // the marked words. When nothing narrows the choice, the dues come back in full, and callers
  // compare lengths to notice that. An Answer comes back only when names were said and none of
  // them matched.
  const { basis, slots, text } = asked;
  // "قسط و چک و قرض، همه رو بگو بزنم رو یخچال" speaks of no fridge.
  const names = slots.marks.filter((mark) => !namesNothing(mark.said));
  // Only the words outside the marks are searched here, so a kind inside a marked name does not
  // count as one that was listed.
  const counted = kindsSaid(unmarked(text, names)).map((kind) => kindOf[kind]);
  // Two kinds are enough for a list when nothing is marked as a thing or person. Beside such a
  // mark it takes three, since the name may be what is really asked about.
  const isOfKinds = counted.length > (slots.naming('what', 'what2', 'who').length > 0 ? 2 : 1);
  if (isOfKinds) return dues.filter(({ kind }) => counted.includes(kind));
  // Each part keeps the slot of its mark, so "rent and installments" becomes two marks that are
  // judged separately: the first as a name, the second as a kind.
  const said = slots
    .in('what', 'what2', 'who')
    .flatMap((mark) => partsOf(mark.said).map((part) => ({ ...mark, said: part })));
  // "Are our wages enough for the installments" asks of these alone.
  const named = said.filter(
    (mark) => !namesNothing(mark.said) && !isIncome(slots, mark.said) && (said.length > 1 || !anyBills.test(mark.said)),
  );
  // Identity decides here: named holds the same objects as said, so a part taken as a name is not
  // read again as a kind. People never add a kind.
  const kinds = said.flatMap((mark) =>
    mark.slot === 'who' || named.includes(mark) ? [] : kindsSaid(mark.said).map((kind) => kindOf[kind]),
  );
  // "The rent and all cheques" needs both halves, so these are kept aside and joined with the dues
  // found by name further down.
  const ofKinds = dues.filter(({ kind }) => kinds.includes(kind));
  if (named.length === 0) return ofKinds.length > 0 ? ofKinds : dues;
  const byName = named.flatMap(({ said }) => {
    // «قرض مینا» is not all that is open with Mina.
    const of = [...slots.named(said, 'plan', 'cheque', 'rule', 'category', 'account'), ...slots.named(said, 'person')];
    // Records of several types share one set of ids, because a word may name the due itself, its
    // category, its person or its account.
    const ids = new Set(of.map(({ id }) => id));
    // One matching id is enough. The parent category is included, so naming a broad category also
    // finds a rule filed one level below it.
    return dues.filter((due) => {
      const category = due.kind === 'recurring' ? due.record.categoryId : undefined;
      const person = due.kind === 'talab' ? due.record.mokhatab?.id : undefined;
      const above = basis.categories.get(category ?? '')?.parentId;
      return [due.id, due.record.id, category, above, person, accountOf(due)].some((one) => one && ids.has(one));
    });
  });
  // Filtering the given dues through a set keeps their order and lists a due once, even if both
  // its name and its kind were said. Without any match by name the answer is "unknown", although
  // some kinds may have matched.
  const found = new Set([...ofKinds, ...byName]);
  return byName.length > 0
    ? dues.filter((due) => found.has(due))
    : unknown(basis, named.map(({ said }) => said).join(' '));
}

/** "قسطا" and "the cheques", while "چک" is one of them. */
export const areMany = (word: string): boolean =>
  /(?:s|ا|ای|ها\p{L}*|(?<=..)ام(?:ون|ان)?|قروض|د.ون|[أا]قساط|ش..ات)$/u.test(word) && kindsSaid(word).length > 0;

/** Rent, a subscription: paid every month, though perhaps no record says when it is due. */
function paidEachMonth({ db, owner, now, rates }: Basis) {
  // A hundred days are enough to hold about three monthly payments. Those without a description
  // are dropped, as the description is what groups them.
  const paid = transactionsBetween(db, owner, startOfDay(now, -100), new Date(now)).filter(
    ({ transactionType, description }) => transactionType === 'hazine' && description,
  );
  // The arithmetic below needs each group to run from the newest payment to the oldest: the first
  // entry is taken as the latest, and each gap is the newer day minus the older.
  return [...Map.groupBy(paid, ({ description }) => description!)].flatMap(([name, all]) => {
    const days = all.map(({ tarikh }) => dayNumber(tarikh!));
    const [rials = 0, before] = all.map((one) => rialsOf(one, rates) ?? 0);
    // Gaps of 28 to 32 days pass. Payments on days 100, 70 and 39 have gaps of 30 and 31 and count
    // as monthly, while a single gap of 33 rules the group out. One payment alone has no gaps and
    // passes here, but fails the next test.
    const isMonthly = days.slice(1).every((day, at) => Math.abs(days[at]! - day - usualDays) < 3);
    // Three payments may differ in amount; two must be equal, as two alike in timing only could be
    // chance. A single one has nothing before it and is dropped.
    const isUsual = all.length > 2 || rials === before;
    // After 45 days without a payment it is taken to have ended, so a cancelled subscription is
    // not expected again.
    return isMonthly && isUsual && dayNumber(now) - days[0]! < 45
      ? { kind: 'rule' as const, id: all[0]!.id, name, rials, last: all[0]! }
      : [];
  });
}

/** When it would be due next. */
function nextMonthly({ basis, slots }: Asked, said: string): OpenDue | undefined {
  // This is the fallback for something that no open due covers: the payments already made stand in
  // for a rule.
  const found = paidEachMonth(basis).find(({ name }) => slots.isCalled(name, said));
  if (!found) return;
  const { id, hesabBankiId, categoryId, tarikh, mablagh, currencyId } = found.last;
  // The date is the last payment plus 30 days. As that payment may be up to 44 days old, the date
  // can already lie behind today.
  const date = startOfDay(tarikh!, usualDays).toISOString();
  // This due exists only in memory and carries the id of the last payment. Its record gets the
  // account and category too, so that it can be matched and shown like a stored one.
  return {
    ...{ kind: 'recurring', id, title: found.name, date, amount: readAmount(mablagh), currencyId, flow: 'out' },
    record: RecurringTransaction.read({ id, startDate: date, nextRunAt: date, hesabBankiId, categoryId }),
  };
}

/** "The rent, the installments and the school cheque": the next of each that was named, the earliest first. */
export function nextOfEach(asked: Asked): readonly OpenDue[] {
  // Candidate words come from the marks and from the rest of the sentence. Each is looked up among
  // the cheques, then among all that has to be paid, and last among payments that merely look
  // monthly.
  const { basis, slots, text } = asked;
  const known = allDues(basis);
  const dues = known.filter(({ flow }) => flow === 'out');
  // Cheques are tried first when the question speaks of them, so that "the school cheque" does not
  // end up at the school's monthly fee.
  const cheques = kindsSaid(text).includes('cheque') ? dues.filter(({ kind }) => kind === 'chek') : [];
  // A name borne by something that comes in is not searched among the outgoing dues, apart from
  // cheques.
  const paysUs = (said: string) => known.some(({ flow, title }) => flow === 'in' && slots.isCalled(title ?? '', said));
  // Distinct names are counted, not records: five cheques with the same name still make the word
  // clear, while two different names make it too vague to use.
  const isOne = (word: string, ...kinds: readonly NamedKind[]) =>
    new Set(slots.named(word, ...kinds).map(({ name }) => name)).size === 1;
  const isKnown = (word: string) => isThing(word) || slots.isWritten(word) || isOne(word, 'person');
  // Unmarked words are weaker evidence, so one must point to a single name and must not be the
  // name of an account.
  const isDue = (word: string) =>
    slots.named(word, 'account').length === 0 &&
    ((cheques.length > 0 && isOne(word, 'cheque')) ||
      (isKnown(word) && isOne(word, 'rule', 'plan', 'cheque', 'person')));
  const words = tellingWords(unmarked(text, slots.marks)).filter((word) => areMany(word) || isDue(word));
  const marked = slots.marks.flatMap(({ slot, said }) => (/^(?:what2?|who)$/.test(slot) ? partsOf(said) : []));
  const all = [...marked, ...words];
  // Of "قسط ماشین" each word may be heard by itself.
  const isOfOther = (said: string) => namesNothing(said) && all.some((one) => text.includes(`${said} ${one}`));
  const found = all.flatMap((said) => {
    if (isOfOther(said)) return [];
    const of = (among: readonly OpenDue[]) => {
      // The text is emptied so that namedIn judges this one word. With the whole sentence, several
      // kinds in it would win over the name.
      const named = namedIn({ ...asked, text: '', slots: slots.with([{ slot: 'what', said }]) }, among);
      // An answer means the word is unknown, and an unchanged length means it narrowed nothing.
      // Either way it must not pull in every due.
      if ('text' in named || named.length === among.length) return [];
      // A plural gives the next due of each id. A later entry overwrites an earlier one in a Map,
      // so reversing first leaves the earliest: A1, A2, B1 yields A1 and B1. A singular takes just
      // the first. Both rely on dues that come in order of date.
      return areMany(said) ? [...new Map(named.toReversed().map((one) => [one.id, one])).values()] : named.slice(0, 1);
    };
    const each = [of(cheques), paysUs(said) ? [] : of(dues)].find(({ length }) => length > 0);
    return each ?? nextMonthly(asked, said) ?? [];
  });
  // Two words may lead to the same due, which the set then keeps once.
  return [...new Set(found)].toSorted((one, other) => dayNumber(one.date) - dayNumber(other.date));
}

/**
 * Gives an empty string when there is no next due or no line for it, so callers join it to a
 * sentence and trim the result.
 */
export const nextText = (basis: Basis, next: OpenDue | undefined): string => {
  const line = next && lineOfDue(basis, next);
  return line ? basis.t(`بعدی: ${line}.`, `Next: ${line}.`, `التالي: ${line}.`) : '';
};

/** What is overdue: nobody who asks for a forgotten bill wants to miss the installment that is late. */
function lateAmong({ basis, slots }: Asked, all: readonly OpenDue[]): Answer {
  // What was asked about is searched for late dues first. Only if none is late there does the
  // answer widen to everything outgoing, and the heading then says so.
  const { t, money } = basis;
  const own = all.filter((one) => isLate(basis, one));
  // The wider search leaves out money owed to the household, as only missed payments are worth a
  // warning nobody asked for.
  const late = own.length > 0 ? own : allDues(basis).filter((one) => one.flow === 'out' && isLate(basis, one));
  const sum = money.ofRials(sumOfDues(basis, late));
  const said = joined(basis, slots.all('what', 'what2', 'who')).replace(/(?<=ها)ی$/u, '');
  const head =
    own.length > 0
      ? t(`${sum} عقب افتاده:`, `${sum} is overdue:`, `${sum} متأخر:`)
      : t(
          `از «${said}» چیزی عقب نیفتاده، ولی ${sum} دیگر عقب افتاده:`,
          `Nothing of “${said}” is overdue, but ${sum} elsewhere is:`,
          `لا شيء متأخر من «${said}»، لكن ${sum} غيرها متأخرة:`,
        );
  const none = t('چیزی عقب نیفتاده.', 'Nothing is overdue.', 'لا شيء متأخر.');
  // The facts count only what was asked about, while the text and the rows also show late dues
  // from elsewhere. A count of 0 beside several rows is therefore intended.
  return {
    text:
      late.length > 0
        ? `${head}\n\n${listed(late.map((one) => lineOfDue(basis, one)))}`
        : `${none} ${nextText(basis, all[0])}`.trim(),
    facts: { rials: sumOfDues(basis, own), count: own.length, rows: late.map((one) => rowOfDue(basis, one)) },
    links: linksTo(basis, 'due'),
  };
}

/** "To see us through to payday": that is a time, though the ear marked none. */
export const timeIn = ({ slots, text }: Pick<Asked, 'slots' | 'text'>): Period | undefined =>
  slots.has('when', 'due')
    ? undefined
    : slots.timesIn(text).flatMap(({ period }) => period.ahead ?? (period.isRest ? period : []))[0];

/** "مینا باید این ماه چقدر بده" */
const theyPay = /(?<!\p{L})(?:بده|بدن|بدهد)(?!\p{L})/iu;
/** "چقدر پول دستم میاد" */
export const toUs =
  /(?<!\p{L})(?:pays? (?:me|us)|com(?:es?|ing) in|[يت](?:عطي|دفع|جي|وصل)\p{L}*(?:ني|نا|لي)|(?:باید|قراره?) (?:\S+ ){0,5}بگیر(?:م|یم)|(?:دست|حساب)م(?:ون|ان)? (?:ب|می\u200c?)(?:یاد|آید|رس\p{L}+)|(?:ب|می\u200c?)(?:یاد|آید|رس\p{L}+) (?:به )?(?:دست|حساب)م(?:ون|ان)?)(?!\p{L})/iu;

/**
 * Phrases for money that others owe us. Together with a question about lateness they make due pass
 * it on to the form for debts owed.
 */
const ofOurMoney =
  /(?<!\p{L})(?:(?:پول|طلب)(?:م|مون|مان|مو| (?:من|ما))|طلب دار\p{L}*|(?:my|our) money|owes? (?:me|us)|[بو]?(?:فلوس|مصاري)(?:ي|نا))(?!\p{L})/iu;

/** "Once the school's cheque is paid" */
export const saysBehind = /(?<!\p{L})و?(?:بعد(?:\s?از)?|پس از|after|once)\s+/iu;
/**
 * Consulted only when no word for "after" is found, so a sentence holding both is read as "after".
 */
const saysBefore = /(?<!\p{L})و?(?:قبل(?:\s?از)?|پیش از|before)\s+/iu;

/** "Which cheque comes after the school's?": all of that kind behind the one that is named, or the last before it. */
export function behindThat({ basis, heard, slots, text }: Asked): readonly OpenDue[] | undefined {
  // "What is left after the rent?" asks for none that is due.
  if (!/^(?:due\.(?:next|list)|loan\.next|which|cheques?)(?!.*covered)/.test(heard)) return;
  const isBefore = !saysBehind.test(text);
  // Without either word the match is null and the defaults leave rest empty. No name is found
  // then, and the function returns undefined.
  const { 0: after = '', index = 0 } = (isBefore ? saysBefore : saysBehind).exec(text) ?? {};
  const rest = after && text.slice(index + after.length);
  const known = allDues(basis);
  const dueOf = (said: string) => {
    const ids = slots.named(said, 'cheque', 'plan', 'rule').map(({ id }) => id);
    return known.find(({ id, record }) => ids.includes(id) || ids.includes(record.id));
  };
  // The first word behind "after" or "before" that leads to an open due becomes the fixed point;
  // words that lead to none are passed over.
  const name = tellingWords(rest).find((word) => !namesNothing(word) && dueOf(word));
  const named = name && dueOf(name);
  // Before payday is a time.
  if (!named || (named.kind === 'recurring' && named.flow === 'in')) return;
  // The name and all between it and the preposition are cut out, so only the kind that is asked
  // for remains. "Which cheque comes after the rent" leaves "Which cheque comes".
  const about = `${text.slice(0, index)} ${rest.slice(rest.indexOf(name) + name.length)}`;
  const kinds = kindsSaid(about).map((kind) => kindOf[kind]);
  // Dues on the same day as the named one are neither before nor after it, and are left out.
  const others = known.filter(({ date, kind }) => {
    const days = dayNumber(date) - dayNumber(named.date);
    return (isBefore ? days < 0 : days > 0) && (kinds.length === 0 || kinds.includes(kind));
  });
  // Behind an outgoing due other outgoing ones are meant, and incoming ones are used only if there
  // are none.
  const own = others.filter(({ flow }) => flow === named.flow);
  // "Before" keeps just the last one, which is the nearest because the dues run by date; "after"
  // keeps them all. An empty list is still a result, and is told as nothing being due.
  return (own.length > 0 ? own : others).slice(isBefore ? -1 : 0);
}

/** The first of them and the one behind it. @param late what is overdue, too */
function toldNext(basis: Basis, ahead: readonly OpenDue[], late = ''): Answer {
  // The text tells two dues at most, while the rows carry up to ten for whatever uses the facts.
  // The late part arrives as finished text and is appended even when nothing lies ahead.
  const { t } = basis;
  const [next, second] = ahead;
  const links = linksTo(basis, 'due');
  if (!next) return nothing(t('هیچ سررسیدی در پیش نیست.', 'Nothing is due.', 'لا شيء مستحق.') + late, links);
  const line = second && lineOfDue(basis, second);
  const rest = line ? t(` بعد از آن: ${line}.`, ` After that: ${line}.`, ` بعده: ${line}.`) : '';
  const rows = ahead.slice(0, most).map((one) => rowOfDue(basis, one));
  return {
    text: `${lineOfDue(basis, next)}.${rest}${late}`,
    facts: { rials: rialsOfDue(basis, next), day: next.date, rows },
    links,
  };
}

/**
 * Questions that belong to other forms are handed over first. The rest are narrowed by exclusions,
 * account and amount, then by name, then by direction, and finally split into late and ahead. The
 * order matters: the direction is read from what the names matched.
 */
const due: Tell = (asked) => {
  const { basis, form, slots } = asked;
  const { t, money, now } = basis;
  const known = allDues(basis);
  const behind = behindThat(asked);
  if (behind) slots.in('what', 'what2', 'who', 'when', 'due');
  if (behind) return toldNext(basis, behind);
  // What is to be left out is marked as a thing, so namedIn can resolve it like any other name. An
  // unknown name ends the answer here, because a sum that silently included it would mislead.
  const without = slots.in('without').map(({ said }): Mark => ({ slot: 'what', said }));
  const leftOut = without.length > 0 ? namedIn({ ...asked, slots: slots.with(without) }, known) : [];
  if ('text' in leftOut) return leftOut;
  // "What goes from the house account this month?"
  const accounts = slots.all('account').flatMap((said) => slots.named(said, 'account').map(({ id }) => id));
  const isThere = (one: OpenDue) => accounts.length === 0 || accounts.includes(accountOf(one) ?? '');
  const isMeant = (one: OpenDue) => !leftOut.includes(one) && isThere(one) && slots.isWithin(rialsOfDue(basis, one));
  const found = namedIn(asked, known.filter(isMeant));
  if ('text' in found) return found;
  // "Any cheques coming due?": those that come to us are cheques, too.
  const isOfCheques = slots.has('what', 'who') && found.length > 0 && found.every(({ kind }) => kind === 'chek');
  if (form === 'due.list' && isOfCheques && !slots.has('without', 'account')) return asked.answerAs('cheques.given');
  // The Persian verbs for "they pay" count only beside a person, while phrases about money
  // reaching us count by themselves.
  const isOfThem = toUs.test(asked.text) || (slots.has('who') && theyPay.test(asked.text));
  const isTheirs = isOfThem && found.some(({ flow }) => flow === 'in');
  const isIncoming = form === 'due.in' || isTheirs || found.every(({ flow }) => flow === 'in');
  const wanted = found.filter(({ flow }) => flow === (isIncoming ? 'in' : 'out'));
  const isOfLate = form === 'due.late';
  // "مين متأخر بفلوسي؟"
  if (isOfLate && (ofOurMoney.test(asked.text) || asksWhom(asked.text))) return asked.answerAs('owed.all', []);
  // A cheque that is late may be one that comes in.
  const isEither = isOfLate && found.length < known.length && !wanted.some((one) => isLate(basis, one));
  // If nothing runs in the expected direction, both directions are shown rather than an empty
  // answer.
  const all = isIncoming || (wanted.length > 0 && !isEither) ? wanted : found;
  // A question about lateness uses only a time that was marked; a time picked out of the loose
  // text is ignored for it.
  const period = slots.dueTime() ?? (isOfLate ? undefined : timeIn(asked));
  // Lateness together with a time still to come, such as next week, cannot mean overdue, so it
  // goes on as an ordinary list.
  if (isOfLate && !(period && +period.from > now)) return lateAmong(asked, all);
  // What fell due in a month that is over was spent.
  if (period && period.kind !== 'day' && +period.to <= now) return asked.answerAs('spent.sum');
  const [late, ahead] = [all.filter((one) => isLate(basis, one)), all.filter((one) => !isLate(basis, one))];
  // The end is excluded. The default therefore adds one day to the 30, so that a due exactly 30
  // days from today is still in.
  const [from, to] = period ? [period.from, period.to] : [startOfDay(now), startOfDay(now, usualDays + 1)];
  // Whole days are compared, so the hour at which a due or a period begins cannot push it out.
  // Late dues are already set apart and are not counted twice.
  const then = ahead.filter(({ date }) => dayNumber(date) >= dayNumber(from) && dayNumber(date) < dayNumber(to));
  const isNamed = found.length < known.length && slots.has('what', 'what2', 'who');
  // Of one thing the next is told, "قسط‌ها" are all of that time.
  const isOfNext = form === 'due.next' || (isNamed && !period && then.length < 2);
  const [rials, overdue] = [sumOfDues(basis, then), sumOfDues(basis, late)];
  const [sum, lateSum, whole] = [rials, overdue, rials + overdue].map((one) => money.ofRials(one));
  // The combined total makes sense only beside a sum for the period: with 30 ahead and 10 late,
  // the late part ends with "which makes 40".
  const withLate =
    then.length > 0 && !isOfNext ? t(`؛ روی هم ${whole}`, `, which makes ${whole}`, `؛ المجموع ${whole}`) : '';
  const lateText = t(
    `${late.length} سررسید هم عقب افتاده: ${lateSum}${withLate}.`,
    `${late.length} payments are overdue, too: ${lateSum}${withLate}.`,
    `و${late.length} استحقاقات متأخرة: ${lateSum}${withLate}.`,
  );
  const lateLines = late.length > few ? [] : late.map((one) => `\n- ${lineOfDue(basis, one)}`);
  const before = late.length > 0 ? `\n\n${lateText}${lateLines.join('')}` : '';
  const links = linksTo(basis, 'due');
  if (isOfNext) return toldNext(basis, ahead, before);
  const name = period?.name ?? t(`تا ${usualDays} روز آینده`, `Within ${usualDays} days`, `خلال ${usualDays} يومًا`);
  if (then.length === 0) {
    const none = isIncoming
      ? t(`${name} پولی قرار نیست برسد.`, `${name}: no money is expected.`, `${name}: لا مال متوقعًا.`)
      : t(`${name} سررسیدی نداری.`, `${name}: nothing is due.`, `${name}: لا شيء مستحق.`);
    // An empty period still points to the first due after it, so "nothing this week" does not
    // sound as if nothing were coming at all.
    const behind = ahead.find(({ date }) => dayNumber(date) >= dayNumber(to));
    return {
      text: `${none} ${nextText(basis, behind)}`.trim() + before,
      facts: { rials: 0, count: 0, rows: late.map((one) => rowOfDue(basis, one)), ...(behind && { day: behind.date }) },
      links,
    };
  }
  const others = then.length - most;
  const more = others > 0 ? [t(`… و ${others} مورد دیگر`, `… and ${others} more`, `… و${others} غيرها`)] : [];
  const head = isIncoming
    ? t(`${name} ${sum} به تو می‌رسد:`, `${name}: ${sum} comes in:`, `${name}: يصلك ${sum}:`)
    : t(`${name} ${sum} باید بدهی:`, `${name}: ${sum} is to be paid:`, `${name}: عليك دفع ${sum}:`);
  // The sum and the count cover the period alone. The rows start with the late dues and are not
  // cut at ten as the text is.
  return {
    text: `${head}\n\n${listed([...then.slice(0, most).map((one) => lineOfDue(basis, one)), ...more])}${before}`,
    facts: {
      ...{ rials, count: then.length, day: then[0]!.date },
      rows: [...late, ...then].map((one) => rowOfDue(basis, one)),
    },
    links,
  };
};

/** What is paid each month whatever happens. */
const fixed: Tell = (asked) => {
  const { basis, slots } = asked;
  // "How much is the rent every month?" asks of one of them.
  const [said, ...others] = slots.all('what', 'what2');
  // Zero stands for no name, several names or a word that says nothing. Between one and three
  // matches mean that a particular cost is asked about, and another form answers that.
  const count =
    said && others.length === 0 && !saysNothing(said) ? slots.named(said, 'rule', 'plan', 'category').length : 0;
  // More of them bear no name of their own: "our payments".
  if (count > 0 && count <= few)
    return asked.answerAs(slots.named(said!, 'plan').length > 0 ? 'loan.size' : 'spent.rate');
  const { t, money, advice } = basis;
  const { regularDues } = advice;
  const isPlan = ({ id }: { readonly id: string }) => basis.recordsOf('aghsat', Aghsat).some((plan) => plan.id === id);
  const without = slots.leftOut((one) => slots.named(one, 'rule', 'plan')).map(({ id }) => id);
  // A payment found by its rhythm is skipped when its name contains that of a known fixed cost.
  // "Rent for May" contains "Rent", so it is not added a second time.
  const isNew = ({ name }: { readonly name: string }) => !regularDues.parts.some((part) => name.includes(part.name));
  const known = [...regularDues.parts, ...paidEachMonth(basis).filter(isNew)].filter(({ id }) => !without.includes(id));
  // "The rent and the loans together": only these.
  const words = tellingWords(asked.text).filter((word) => kindsSaid(word).includes('plan') || isThing(word));
  const isSaid = (part: (typeof known)[number]) =>
    words.some((word) => (kindsSaid(word).includes('plan') ? isPlan(part) : slots.isCalled(part.name, word)));
  // It takes at least two telling words, one of them matching, to narrow the list. Otherwise the
  // whole is told, so a stray word cannot shrink the total.
  const parts = words.length > 1 && known.some(isSaid) ? known.filter(isSaid) : known;
  const sumOf = (some: typeof parts) => some.reduce((sum, { rials }) => sum + rials, 0);
  // The installments are a share of the total and not an addition to it, which is why the sentence
  // below says "of it".
  const [all, installments] = [sumOf(parts), sumOf(parts.filter(isPlan))];
  if (all === 0)
    return nothing(t('هیچ خرج ثابتی ثبت نشده است.', 'No fixed cost is recorded.', 'لا مصاريف ثابتة مسجلة.'));
  const [sum, part] = [all, installments].map((rials) => money.ofRials(rials));
  const ofLoans =
    installments > 0 && t(`${part} آن قسط است.`, `${part} of it are installments.`, `منها ${part} أقساط.`);
  const head = [
    t(`هر ماه ${sum} خرج ثابت داری.`, `${sum} is fixed each month.`, `لديك كل شهر ${sum} مصاريف ثابتة.`),
    ofLoans,
  ];
  const lines = parts.map(({ name, rials }) => `${name}: ${money.ofRials(rials)}`);
  return {
    text: `${head.filter(Boolean).join(' ')}\n\n${listed(lines)}`,
    facts: {
      rials: all,
      rows: parts.map(({ kind, id, name, rials }) => ({ kind, id, name, rials })),
    },
    links: linksTo(basis, 'rule'),
  };
};

/** When it goes off, and how far that is. */
function lineOfAlert(basis: Basis, alert: Hoshdar) {
  const { t, now, db, owner, language, currency, money } = basis;
  const title = t(`هشدار «${alert.onvan}»`, `Alert “${alert.onvan}”`, `تنبيه «${alert.onvan}»`);
  // With no value to compare, only the title is told. The alert then counts as not gone off, since
  // its state cannot be known.
  const { value, name } = watchedAt(db, owner, alert.manba, alert.marjaId ?? '', now) ?? {};
  if (value === undefined) return { text: title, rials: 0, isOver: false };
  const awaited = awaitedText(alert, tradedName(name!, language), { t, language, currency });
  // The distance is given only for thresholds in rials. For other units it stays 0, which also
  // drops the "it is now" part of the line.
  const rials = thresholdUnitOf(alert) === 'rial' ? Math.abs(readAmount(alert.astane) - value) : 0;
  const [held, left] = [value, rials].map((sum) => money.ofRials(sum));
  // The distance has no sign, so this test alone decides the wording: a threshold of 100 and a
  // value of 120 differ by 20, told as "20 past it" if the condition is met and "20 away" if not.
  const isOver = isPast(alert.shart, value, readAmount(alert.astane));
  const far = isOver
    ? t(`${left} از آن گذشته`, `${left} past it`, `أكثر بـ${left}`)
    : t(`${left} مانده`, `${left} away`, `بقي ${left}`);
  const there = t(`الان ${held} است، `, `it is ${held} now, `, `وهو الآن ${held}، `) + far;
  const parts = [awaited, rials > 0 && there].filter(Boolean);
  return { text: `${title}: ${parts.join(t('؛ ', '; ', '؛ '))}`, rials, isOver };
}

/** "What is that alert I got?" is one that went off. */
const cameToUs =
  /(?<!\p{L})(?:[اآ]مد\p{L}*|[اآ]?ومد\p{L}*|فرستاد\p{L}*|got|get|came|received?|sent|[اأ]?ج[اي]\p{L}*|وصل\p{L}*)(?!\p{L})/iu;

/**
 * Reminders with a date and alerts on a value share one list. A question that names an alert or
 * speaks of alerts leaves the reminders out; otherwise both are told, reminders first.
 */
const reminders: Tell = ({ basis, last, slots, text }) => {
  const { t, now, recordsOf } = basis;
  const all = recordsOf('hoshdar', Hoshdar).filter(({ faal }) => faal);
  // "هشدار دلار" is one of them, and so is what was told last: "how far are we from that?"
  const isSaid = ({ id, onvan }: Hoshdar) =>
    last?.form === 'reminders.all' && kindsSaid(text).length === 0
      ? last.facts.rows?.some((row) => row.id === id)
      : tellingWords(text).some((word) => slots.isCalled(onvan, word));
  const said = all.filter(isSaid);
  const isOfAlerts = said.length > 0 || warning.test(text) || kindsSaid(text).includes('alert');
  const own = (isOfAlerts ? [] : recordsOf('reminder', Reminder))
    .flatMap(({ id, title, at, active, doneAt }) => (active && !doneAt && at ? { id, title, at } : []))
    .toSorted((a, b) => +new Date(a.at) - +new Date(b.at));
  const known = (said.length > 0 ? said : all).map((one) => ({ ...one, ...lineOfAlert(basis, one) }));
  // Asking about an alert that came narrows the list to those past their threshold, but only if
  // there is one; otherwise the known alerts are all told.
  const alerts = cameToUs.test(text) && known.some((one) => one.isOver) ? known.filter((one) => one.isOver) : known;
  const lines = [
    ...own.map(({ title, at }) => `${title}${t('، ', ', ', '، ')}${dayOf(basis, at)}`),
    ...alerts.map((one) => one.text),
  ];
  // Reminders whose time has passed but which are not done stay in the list, while the day in the
  // facts is the first one still to come.
  const ahead = own.find(({ at }) => +new Date(at) > now);
  return {
    text: lines.length > 0 ? listed(lines) : t('یادآوری نداری.', 'You have no reminders.', 'لا تذكيرات لديك.'),
    facts: {
      ...{ count: lines.length, ...(ahead && { day: ahead.at }) },
      rows: [
        ...own.map(({ id, title, at }): Row => ({ kind: 'reminder', id, name: title, day: at })),
        ...alerts.map(({ id, onvan, rials }): Row => ({ kind: 'sum', id, name: onvan, rials })),
      ],
    },
    links: linksTo(basis, 'reminder'),
  };
};

const uses: readonly SlotName[] = ['what', 'who', 'when'];
const source = 'list_upcoming_dues';

/**
 * Several forms share the same teller, which branches on the form it was asked in. A new form for
 * it needs its own check there, or it is treated as a plain list of outgoing dues.
 */
export const dueForms = {
  ...formRows('due.list due.sum due.next due.late:late', {
    ...{ tell: due, key: 'dues', uses, source },
    label: ['پرداخت‌های پیش رو', 'What has to be paid', 'ما يجب دفعه'],
  }),
  ...formRows('due.in', {
    ...{ tell: due, key: 'dues', uses, source },
    label: ['پولی که می‌رسد', 'What will come in', 'ما سيصل من مال'],
  }),
  ...formRows('due.fixed', {
    ...{ tell: fixed, key: 'commitments', uses: ['what'], source: 'list_recurring' },
    label: ['خرج‌های ثابت ماهانه', 'Fixed monthly costs', 'المصاريف الشهرية الثابتة'],
  }),
  ...formRows('reminders.all', {
    ...{ tell: reminders, key: 'reminders', uses: [], source },
    label: ['یادآورها', 'Reminders', 'التذكيرات'],
  }),
};
