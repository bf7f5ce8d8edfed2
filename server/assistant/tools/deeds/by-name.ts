// "خرج «نان» دیروز را به ۱۴۰ هزار تومان تغییر بده": said so, nothing is left to guess: what kind of record it is, what it is called, and
// what is to become of it.
import { startOfDay } from '#core/model/day-number.ts';
import { formatJalaliDateLong } from '#core/model/jalali.ts';
import { rialsOf } from '#core/model/money.ts';
import type { Transaction } from '#core/model/records/transaction.ts';
import { transactionsBetween } from '#server/features/transactions/transactions.ts';
import type { Named, Piece } from '../../household.ts';
import { isFiller } from '../../lexicon/read.ts';
import { thingOf } from '../../owning/estate.ts';
import type { Question } from '../../question.ts';
import type { Answer } from '../../tool.ts';
import { isGivenName, isRelative, isTitle } from '../../words/people.ts';
import type { Period } from '../../words/spans.ts';
import { wordsOf } from '../../words/spelling.ts';
import { categoryFor } from '../filed-under.ts';
import { categoryName } from '../movements/naming.ts';
import { field, halfDay, sure } from '../proposing.ts';
import { lineOf } from '../spending.ts';
import { changed, isOfSum, ledTo, whichOne } from './changes.ts';
import { onlyOf } from './clauses.ts';
import { type Figure, figuresIn, nearest } from './figures.ts';
import { formsSaid, heldAs, heldBy } from './held.ts';
import { type HeldKind, isKindWord } from './kinds.ts';
import { goalWanted, newRule } from './plans.ts';
import { type Quoted, quotedIn } from './quoted.ts';
import { recordedAs } from './recorded.ts';

/**
 * Carries out orders in a fixed wording that names the record between « and »: two patterns
 * recognise them, one for making and one for changing or removing. The places of the quote and of
 * the last "را" divide the words, so that what identifies a record is read apart from what it is
 * to become. An expense is looked for among transactions, other things among what the household
 * holds. The outcome is an Answer that asks for consent, asks which one is meant, leads to a page
 * or says that nothing is recorded; a text outside the patterns gives undefined.
 */
const kinds: Readonly<Record<string, readonly HeldKind[]>> = {
  خرج: [],
  چک: ['cheque'],
  بدهی: ['debt'],
  قسط: ['plan'],
  هدف: ['goal'],
  بودجه: ['budget'],
  یادآور: ['reminder'],
  هشدار: ['alert'],
  'پرداخت تکراری': ['rule'],
  دارایی: [],
};

/**
 * The keys of `kinds` are the alternatives here, so a word added there is accepted here as well.
 * Group 3 is filled only by "حذف": "خرج «نان» دیروز را به ۱۴۰ هزار تومان تغییر بده" gives "خرج",
 * "نان" and undefined, which makes it a change.
 */
const order = new RegExp(`^(${Object.keys(kinds).join('|')}) «([^»]+)».* را (?:(حذف) کن|به .+ تغییر بده)$`, 'u');

const making = /^(هدف|پرداخت تکراری) «([^»]+)».* بساز$/u;

/** The intent that carries it out. */
export const orderedByName = (text: string): 'deed' | 'reminder' | 'alert' | undefined =>
  order.test(text) || making.test(text)
    ? 'deed'
    : /یادم بنداز «[^»]+»$/u.test(text)
      ? 'reminder'
      : /^وقتی .+ هشدار بده$/u.test(text)
        ? 'alert'
        : undefined;

/** The words of a name, without those of the person whom it is for: "چک مدرسه هستی". */
function heldByName({ basis, reading }: Question, { from, to }: Quoted, all: readonly HeldKind[], kind: string) {
  const own = reading.words.slice(from, to).map(({ word }) => word);
  // An empty list in `kinds` stands for no limit but one: a budget is found only when it is asked
  // for as such.
  const among = heldBy(basis).filter((one) => (all.length > 0 ? all.includes(one.kind) : one.kind !== 'budget'));
  // The word for the kind joins the search, but only the quoted words are tested below, so it
  // cannot make a match fail.
  const [found] = heldAs(among, [...own, ...wordsOf(kind).map(({ word }) => word)]);
  // "شارژ بابا" is no charge of one's own building.
  const isOwner = (word: string) => isGivenName(word) && !all.includes('rule');
  // A quoted word that the record is not called by, and that is no filler, given name, title or
  // word for a kind. A relative counts even where the lexicon has it as filler. One such word
  // rejects the match: in "مدرسه هستی" the given name is passed over, while "مدرسه" has to be
  // among the calls.
  const isOther = (word: string) =>
    !(isFiller(word) && !isRelative(word)) &&
    !isOwner(word) &&
    !isTitle(word) &&
    !isKindWord(word) &&
    !formsSaid(word).some((form) => found!.calls.includes(form));
  return found && !own.some(isOther) ? found : undefined;
}

/** "هدف «سفر مشهد» ۳۰ میلیون تا عید بساز" */
export function madeByName(question: Question): Answer | undefined {
  const { basis, reading } = question;
  const { t, money, now } = basis;
  const [, kind, name = ''] = making.exec(reading.text) ?? [];
  const quoted = kind && quotedIn(reading);
  if (!quoted) return;
  // Read from behind the quote, so that a number within the name is not taken for the sum.
  const [figure] = figuresIn(reading, { from: quoted.to, to: reading.words.length });
  const [time] = reading.times.filter(({ from }) => from >= quoted.to).map(({ period }) => period.ahead ?? period);
  const isGoal = kind === 'هدف';
  const held = heldByName(question, quoted, [isGoal ? 'goal' : 'rule'], kind);
  // What is put aside each month is not what all of it costs.
  const isEach = isGoal && /» .*(?:ماهی|ماهانه|هفته\S*|روزی|سالی)\s/u.test(reading.text);
  const rials = held && figure && !isEach ? nearest(figure, held.rials ?? 0) : undefined;
  // A goal that exists is always treated as a change, even with no new sum. A repeated payment
  // needs a sum unlike its present one; without it the answer below just tells what is there.
  if (held && (isGoal || (rials && rials !== held.rials))) {
    // Half a day back from the end of the period falls inside it, not on its boundary. A period
    // that is over sets no day.
    const change = {
      order: 'change' as const,
      rials,
      day: time && +time.to > now ? new Date(+time.to - halfDay) : undefined,
    };
    return changed(question, held, change) ?? ledTo(question, held, change);
  }
  if (held) {
    const sum = money.ofRials(held.rials ?? 0);
    return {
      text: t(
        `این را داری: پرداخت تکراری «${held.name}»، هر بار ${sum}.`,
        `You have it: “${held.name}”, ${sum} each time.`,
        `هذه موجودة: «${held.name}»، ${sum} كل مرة.`,
      ),
      links: [{ title: held.name, route: held.route }],
    };
  }
  // Nothing of that name is held, so it is made new; where that yields no answer, the amount is
  // asked for.
  return (
    (isGoal ? goalWanted(question) : newRule(question)) ?? {
      text: t(`برای «${name}» چقدر؟ مبلغش را هم بگو.`, `How much for “${name}”?`, `كم لـ«${name}»؟`),
      isAsking: true,
    }
  );
}

/**
 * The order cut at "را". In "خرج «نان» دیروز را به ۱۴۰ هزار تومان تغییر بده" `at` is yesterday,
 * `sum` is undefined as no amount comes before "را", and `figure` is the 140 thousand after it.
 */
interface Ordered {
  readonly question: Question;
  readonly kind: string;
  readonly quoted: Quoted;
  /** Of the record itself. */
  readonly at: Period | undefined;
  readonly isRemoved: boolean;
  /** How much it was. */
  readonly sum: Figure | undefined;
  /** How it is to be. */
  readonly figure: Figure | undefined;
  readonly day: Period | undefined;
  readonly place: Piece | undefined;
  /**
   * Prepared beforehand, as it mentions the day that was searched.
   */
  readonly none: Answer;
}

function changedHeld({ question, quoted, kind, figure, day, isRemoved }: Ordered): Answer | undefined {
  // The `!` holds because `kind` was matched by a pattern built from the keys of this very record.
  const found = heldByName(question, quoted, kinds[kind]!, kind);
  if (!found) return;
  const ahead = day?.ahead ?? day;
  const change = {
    order: isRemoved ? ('remove' as const) : ('change' as const),
    rials: figure && nearest(figure, found.rials ?? 0),
    day: ahead && new Date(+ahead.to - halfDay),
  };
  return changed(question, found, change) ?? ledTo(question, found, change);
}

/** What a home or a car is worth is written on its own page. */
function revalued({ question: { basis, reading }, figure }: Ordered): Answer | undefined {
  const { t, money } = basis;
  const owned = reading.pieces
    .flatMap(({ named, parts }) => [...named, ...parts])
    .find(({ kind }) => kind === 'belonging');
  const thing = owned && thingOf(basis, owned.id);
  if (!thing || !figure) return;
  // The figure is read against the present worth, or the cost where no worth is noted. Nothing is
  // written; the answer only leads to the page.
  const sum = money.ofRials(nearest(figure, thing.worth ?? thing.cost ?? 0));
  return {
    text: t(
      `قیمت را خودت در صفحه‌ی «${thing.name}» بنویس: ${sum}.`,
      `Write ${sum} on the page of “${thing.name}” yourself.`,
      `اكتب ${sum} بنفسك في صفحة «${thing.name}».`,
    ),
    links: [{ title: thing.name, route: thing.route }],
  };
}

/** "به دسته‌ی کلاس شنا": what is no category belongs to one. */
function placeOf(question: Question): Pick<Named, 'id' | 'name'> | undefined {
  const { reading, basis } = question;
  const { words, text } = reading;
  const [, thing = ''] = /به دسته‌ی (.+) تغییر بده$/u.exec(text) ?? [];
  const from = words.findIndex((word) => thing !== '' && word.from >= text.lastIndexOf(thing));
  if (from < 0) return;
  // The two words left off at the end are "تغییر بده".
  const told = question.within(onlyOf(reading, [{ from, to: words.length - 2, deed: undefined }]));
  return basis.categories.get(categoryFor(told, 'hazine', thing) ?? '');
}

/**
 * Days looked back when the order names no day.
 */
const spans = 60;
/**
 * A share of the recorded amount: for 735,000 it allows 7,350, so 740,000 is near enough, while
 * for 732,000 it allows 7,320 and the gap of 8,000 is too wide.
 */
const near = 0.01;

/** "این ۷۴۰ سه‌شنبه"; what is nearly as much only where nothing is just that. */
function recordedOf({ basis }: Question, { meant }: Figure, at: Period | undefined): readonly Transaction[] {
  const { db, owner, now, rates } = basis;
  const { from, to } = at ?? { from: startOfDay(now, -spans), to: startOfDay(now, 1) };
  const all = transactionsBetween(db, owner, from, to);
  const within = (share: number) =>
    all.filter((transaction) => {
      const rials = rialsOf(transaction, rates) ?? 0;
      // One figure may mean several amounts, and a match with a single one of them is enough.
      return meant.some((one) => Math.abs(one - rials) <= rials * share);
    });
  const exact = within(0);
  return exact.length > 0 ? exact : within(near);
}

/** "خرج «میوه» ۴۱۶ تومن را حذف کن": the one of that sum, and all of them where none is. */
function entriesOf({ question, quoted, at, sum }: Ordered): readonly Transaction[] {
  const { reading, basis } = question;
  const { words } = reading;
  // The quote may hold an amount in place of a name; the entry is then sought by that amount alone
  // and `sum` is not looked at.
  const [name] = figuresIn(reading, quoted);
  if (name) return recordedOf(question, name, at);
  const own = words.slice(quoted.from, quoted.to).map(({ word }) => word);
  const called = recordedAs(question, own, at, [], true);
  const ofSum = called.filter((one) => sum?.meant.includes(rialsOf(one, basis.rates) ?? 0));
  // Handing back all of that name lets changedEntry ask which one is meant in a change, where an
  // empty list would read as not recorded.
  return ofSum.length > 0 ? ofSum : called;
}

function changedEntry(ordered: Ordered): Answer | undefined {
  const { question, at, isRemoved, sum, figure, day, place, none } = ordered;
  const { basis, reading, chosen } = question;
  const { t, money, now, language, rates } = basis;
  const found = entriesOf(ordered);
  // An entry picked earlier goes first, provided it is still among those found.
  const one = found.find(({ id }) => id === chosen?.id) ?? found[0];
  // Only without a day does the search go on to what is held: an order about "دیروز" speaks of an
  // entry of that day.
  if (!one) return (at ? undefined : changedHeld(ordered)) ?? none;
  const isOther = !isRemoved && sum !== undefined && !found.some((entry) => isOfSum(basis, entry, sum));
  if (!chosen && (isOther || found.some(({ description }) => description !== one.description)))
    return whichOne(question, found, sum);
  const record = field(t('تراکنش', 'Transaction', 'المعاملة'), lineOf(basis, one));
  const summary = one.description ?? '';
  if (isRemoved) return sure(basis, { type: 'delete_transaction', summary, payload: { id: one.id }, fields: record });
  // Read against the present amount, turned into rials first because the entry may be in another
  // currency.
  const amount = figure && nearest(figure, rates.inRials(Number(one.mablagh), one.currencyId) ?? 0);
  // A day that has not begun is ignored, as an entry records what has happened. Half a day is
  // added to move it off the boundary of the day.
  const dateIso = day && +day.from <= now ? new Date(+day.from + halfDay).toISOString() : undefined;
  const wanted = /به حساب/.test(reading.text) ? 'account' : 'category';
  // A new sum or day settles what changes, so a name after "را" is then not read as an account or
  // category.
  const named =
    figure || day ? undefined : [...(place?.named ?? []), ...(place?.parts ?? [])].find(({ kind }) => kind === wanted);
  const to = named ?? placeOf(question);
  // The entry exists but nothing new was understood, hence undefined and not `none`.
  if (!amount && !dateIso && !to) return;
  // Only what changes enters the payload: spreading an undefined value adds no key.
  return sure(basis, {
    type: 'edit_transaction',
    summary,
    payload: {
      id: one.id,
      ...(amount && { amount }),
      ...(dateIso && { dateIso }),
      ...(to && (wanted === 'account' ? { accountId: to.id } : { categoryId: to.id })),
    },
    fields: [
      ...record,
      ...field(t('مبلغ تازه', 'New amount', 'المبلغ الجديد'), amount && money.ofRials(amount)),
      ...field(t('روز تازه', 'New day', 'اليوم الجديد'), dateIso && formatJalaliDateLong(dateIso, language)),
      ...(wanted === 'account'
        ? field(t('حساب تازه', 'New account', 'الحساب الجديد'), to?.name)
        : field(t('دسته‌ی تازه', 'New category', 'الفئة الجديدة'), to && categoryName(basis, to.id))),
    ],
  });
}

export function changedByName(question: Question): Answer | undefined {
  const { basis, reading } = question;
  const { text, words, times, pieces } = reading;
  const [, kind = '', name = '', removing] = order.exec(text) ?? [];
  if (!name) return;
  // "تاکسی دیروز" may have been on another day.
  const notRecorded = (day = ''): Answer => ({
    text: basis.t(
      `${day}${kind} «${name}» ثبت نشده است.`,
      `${day}“${name}” is not recorded.`,
      `${day}«${name}» غير مسجل.`,
    ),
  });
  const quoted = quotedIn(reading);
  if (!quoted) return notRecorded();
  // The last one, because the name itself may contain "را".
  const then = words.findLastIndex(({ word }) => word === 'را');
  const at = times.find(({ from }) => from >= quoted.to && from < then)?.period;
  const none = notRecorded(at && `${at.name} `);
  const ordered: Ordered = {
    ...{ question, kind, quoted, at, none, isRemoved: removing !== undefined },
    sum: figuresIn(reading, { from: quoted.to, to: then })[0],
    figure: figuresIn(reading, { from: then, to: words.length })[0],
    day: times.find(({ from }) => from > then)?.period,
    place: pieces.findLast(({ from }) => from > then),
  };
  // Returned as it is, even undefined, since changedEntry gives `none` by itself; for the other
  // kinds an empty result turns into `none` below.
  if (kind === 'خرج') return changedEntry(ordered);
  return (kind === 'دارایی' ? revalued(ordered) : changedHeld(ordered)) ?? none;
}
