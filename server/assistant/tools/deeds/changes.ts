// "سرویس طلا رو بیخیال شدم، حذفش کن", "سفر کیش رو بنداز خرداد": a record is to be changed or deleted. What the app can do by itself
// is proposed; for the rest the answer leads to the record.
import type { SentDraft } from '#core/model/assistant-cards.ts';
import { startOfDay } from '#core/model/day-number.ts';
import { formatJalaliDateLong } from '#core/model/jalali.ts';
import { rialsOf as inRials } from '#core/model/money.ts';
import type { Transaction } from '#core/model/records/transaction.ts';
import { words } from '#core/model/words.ts';
import type { Basis } from '#server/features/plan/basis.ts';
import type { Question } from '../../question.ts';
import type { Reading } from '../../reading.ts';
import type { Answer } from '../../tool.ts';
import { isAskedIn } from '../../words/asking.ts';
import { categoryFor, monthOf } from '../filed-under.ts';
import { categoryName } from '../movements/naming.ts';
import { field, halfDay, sure } from '../proposing.ts';
import { lineOf } from '../spending.ts';
import { titleOf } from '../title.ts';
import { nameIn } from './called.ts';
import { proposeCap } from './caps.ts';
import { type Clause, clausesOf, isIn, onlyOf, withNext } from './clauses.ts';
import { type Figure, factorIn, figuresIn, nearest } from './figures.ts';
import { formsSaid, type Held, heldAs, heldBy, labelOf } from './held.ts';
import { kindsSaid } from './kinds.ts';
import { sumsTold } from './mistaken.ts';
import { mendsSum, type Order, orderIn } from './orders.ts';
import { recordedAs } from './recorded.ts';

/** What of a record is to become different, in rials and as a moment. */
interface Change {
  readonly order: Order;
  readonly rials?: number | undefined;
  readonly day?: Date | undefined;
}

/**
 * The values complete the draft types, as in "delete_savings_goal" or "edit_cheque". A kind
 * without an entry here cannot be drafted that way: budgets go through proposeCap, and the rest
 * are led to their pages.
 */
const drafted = { goal: 'savings_goal', cheque: 'cheque' } as const;
const isDrafted = (kind: string): kind is keyof typeof drafted => kind in drafted;

const called = ({ basis: { t } }: Question, { kind, name }: Held): string => {
  const of = labelOf(kind, t);
  return t(`${of} «${name}»`, `${of} “${name}”`, `${of} «${name}»`);
};

/** The app changes these on their own pages alone. */
export function ledTo(question: Question, held: Held, { order, rials, day }: Change): Answer {
  // Proposes nothing: the answer is a sentence and a link. Removing a rule means pausing it, so
  // its link carries the question and the id of the rule; for other kinds it is the plain route.
  const { t, money, language } = question.basis;
  const name = called(question, held);
  const isPaused = held.kind === 'rule' && order === 'remove';
  const route = isPaused ? `${held.route}?ask=paused&rule=${encodeURIComponent(held.id)}` : held.route;
  // Either part may be missing. With neither, the joined text is empty and the shorter sentence is
  // chosen.
  const to = [rials && money.ofRials(rials), day && formatJalaliDateLong(day, language)]
    .filter(Boolean)
    .join(t('، ', ', ', '، '));
  const text =
    order === 'remove'
      ? isPaused
        ? t(`بازش کن تا ${name} دیگر ثبت نشود.`, `Open it to stop: ${name}.`, `افتحها لإيقاف: ${name}.`)
        : t(`${name} را از صفحه‌ی خودش حذف کن.`, `Delete it on its own page: ${name}.`, `احذفه من صفحته: ${name}.`)
      : to
        ? t(
            `${name} را در صفحه‌ی خودش عوض کن: ${to}.`,
            `Change it on its own page: ${name}, ${to}.`,
            `غيّره في صفحته: ${name}، ${to}.`,
          )
        : t(`${name} را در صفحه‌ی خودش عوض کن.`, `Change it on its own page: ${name}.`, `غيّره في صفحته: ${name}.`);
  return { text, links: [{ title: held.name, route }] };
}

const into = /^(?:رو|روی|تو|توی|به|واسه|برای|برا|هدف)$/;
const intoIt = /^(?:توش|روش|بهش|براش|واسش)$/;

/** "۵۰۰ بنداز رو لپ‌تاپ" adds to it, "لپ‌تاپ رو بکن ۷۰" changes it. */
function isPutInto({ reading: { words } }: Question, { calls }: Held): boolean {
  // A name may consist of several words, so the place of its first word is looked for. If it is
  // not found the index is -1, and only a word like "توش" can still make this true.
  const isName = ({ word }: (typeof words)[number]) => formsSaid(word).some((form) => calls.includes(form));
  const called = words.findIndex(isName);
  // "روی پول لپ‌تاپ"
  const first = /^(?:پول|قلک|صندوق)$/.test(words[called - 1]?.word ?? '') ? called - 1 : called;
  // "هدف سفر کیش رو بکن ۱۰۰"
  const behind = words.slice(called).find((word) => !isName(word))?.word ?? '';
  const isBehind = first > 0 && into.test(words[first - 1]!.word) && !/^(?:رو|را)$/.test(behind);
  return isBehind || words.some(({ word }) => intoIt.test(word));
}

/**
 * Turns a record that was found into a draft, a link or nothing. Undefined means that neither a
 * sum nor a day was understood for a kind that could have been changed here.
 */
export function changed(question: Question, held: Held, change: Change): Answer | undefined {
  const { basis } = question;
  const { t, money, language } = basis;
  const { order, rials, day } = change;
  const { kind, id, name, isDone } = held;
  // Stands before the orders on purpose: for a cleared cheque neither a change nor a deletion is
  // proposed.
  if (isDone && kind === 'cheque')
    return {
      text: t(
        `وصول ${called(question, held)} ثبت شده است.`,
        `${called(question, held)} is recorded as cleared.`,
        `تحصيل ${called(question, held)} مسجل.`,
      ),
      links: [{ title: name, route: held.route }],
    };
  const of = field(t('برای', 'Of', 'لـ'), called(question, held));
  if (order === 'remove') {
    if (!isDrafted(kind)) return ledTo(question, held, change);
    return sure(basis, { type: `delete_${drafted[kind]}`, summary: name, payload: { id }, fields: of });
  }
  const isLed = !isDrafted(kind) && kind !== 'budget';
  // Kinds that are only led to their page need no sum or day, since the link helps without them.
  if (!rials && !day && !isLed) return;
  if (kind === 'budget' && rials) return proposeCap(basis, question.reading, { category: held, rials });
  // Also reached by a budget with a day but no sum, and by a goal or cheque that has no sum to
  // compare with.
  if (!isDrafted(kind) || (rials && held.rials === undefined)) return ledTo(question, held, change);
  // An explicit "change" is kept out, because it is about the target of the goal and not about
  // money paid into it.
  if (kind === 'goal' && rials && order !== 'change' && isPutInto(question, held))
    return sure(basis, {
      ...{ type: 'create_goal_contribution', summary: name },
      payload: { hadafId: id, amount: rials, dateIso: new Date(basis.now).toISOString() },
      fields: field(t('هدف', 'Goal', 'الهدف'), name),
    });
  // The two drafts name their date differently: a goal takes dateIso, a cheque dueIso.
  const due = kind === 'goal' ? { dateIso: day?.toISOString() } : { dueIso: day?.toISOString() };
  // Only what was said goes into the payload, so a new day alone leaves the sum out.
  return sure(basis, {
    type: `edit_${drafted[kind]}`,
    summary: name,
    payload: { id, ...(rials && { amount: rials }), ...(day && due) },
    fields: [
      ...of,
      ...field(t('قبلاً', 'Before', 'سابقًا'), rials && held.rials && money.ofRials(held.rials)),
      ...field(t('تا', 'By', 'حتى'), day && formatJalaliDateLong(day, language)),
    ],
  });
}

const links = /^(?:به|تا|رو|روی|برای|واسه|برا|مال)$/;
const denied = /^(?:نه|از|بجای|جای)$/;

/** "از ۵ به ۸", "سه‌شنبه نه امروز": the new one stands behind "to", and not behind "not". */
function newOne<T extends { readonly from: number; readonly to: number }>(
  { reading: { words: said } }: Question,
  all: readonly T[],
): T | undefined {
  const wordBefore = ({ from }: T) => said[from - 1]?.word ?? '';
  const meant = all.filter((one) => !denied.test(wordBefore(one)) && said[one.to]?.word !== 'نبود');
  return meant.find((one) => links.test(wordBefore(one))) ?? meant.at(-1);
}

/**
 * What may name a record: the words of the clause without its verb and without times, sums and
 * counts. Positions are those of the whole reading, which is why it is filtered and not sliced
 * first.
 */
const wordsIn = ({ reading }: Question, clause: Clause): readonly string[] =>
  reading.words.flatMap(({ word }, at) => {
    const isSaid = [...reading.times, ...reading.amounts, ...reading.counts].some(
      ({ from, to }) => at >= from && at < to,
    );
    return at >= clause.from && at < clause.to && at !== clause.deed?.at && !isSaid ? [word] : [];
  });

/**
 * Counted in rials, like all sums here: ten thousand tomans are 100,000 rials.
 */
const tenThousandTomans = 1e5;

/** "۵۰۰ تومن زیادش کن" adds to it, "زیادش کن به ۵ میلیون" names what it is to be. */
function rialsOf(question: Question, { order }: Change, clause: Clause, usual: number): number | undefined {
  // A factor needs a known sum to work on and gives way to any amount that was said. The product
  // is rounded to ten thousand tomans: 12,340,000 rials by 1.1 are 13,574,000 and become
  // 13,600,000.
  const factor =
    usual > 0 && !question.reading.amounts.length ? factorIn(question.reading, order === 'less') : undefined;
  if (factor) return Math.round((usual * factor) / tenThousandTomans) * tenThousandTomans;
  const figures = figuresIn(question.reading, clause);
  const figure = newOne(question, figures);
  if (!figure) return;
  const rials = nearest(figure, usual);
  // With "more" or "less" the figure is a difference, unless "to" stands right before it. With
  // every other order it is the new sum itself.
  const isWhole =
    /^(?:به|تا|روی)$/.test(question.reading.words[figure.from - 1]?.word ?? '') ||
    (order !== 'more' && order !== 'less');
  if (isWhole) return rials;
  // A figure can be meant in several sizes. Taken is the smallest that is more than a fiftieth of
  // the usual sum, and never more than the nearest one. With 70,000,000 usual and the readings
  // 5,000 and 5,000,000, the first is too small to be a difference, so the second is added or
  // taken off. If none is large enough, the nearest one stays.
  const part = Math.min(...figure.meant.filter((one) => one * 50 > usual), rials);
  return order === 'more' ? usual + part : usual - part;
}

/** The held one of which the clause speaks, or the clauses around it, the nearest first. */
function heldFor(question: Question, clauses: readonly Clause[], at: number): readonly Held[] {
  const all = heldBy(question.basis);
  // The half makes a clause before the order win over one equally far behind it: around clause 1,
  // clause 0 is at distance 1 and clause 2 at 1.5. The clause of the order itself comes first with
  // 0.
  const near = clauses.map((clause, index) => ({ clause, far: index > at ? index - at + 0.5 : at - index }));
  for (const { clause } of near.toSorted((a, b) => a.far - b.far)) {
    const figures = figuresIn(question.reading, clause).flatMap(({ meant }) => meant);
    const found = heldAs(all, wordsIn(question, clause), figures);
    // The first clause that finds anything ends the search and gives all its matches, so more than
    // one result means that the words fit several records.
    if (found.length > 0) return found;
  }
  return [];
}

/**
 * Today counts as well, since its period began before now. Weeks and months do not, because an
 * entry is looked for on a day.
 */
const past = ({ basis: { now }, reading: { times } }: Question) =>
  times.filter(({ period }) => period.kind === 'day' && +period.from <= now);

/**
 * Stricter than nearly: it decides whether whichOne may say that no entry has this sum.
 */
const near = 0.01;
/** Nobody remembers a price to the last toman. */
const nearly = 0.03;

/**
 * The margin is three per cent of the recorded sum, so an entry of 4,800,000 rials is met by
 * anything within 144,000 of it. An entry that cannot be converted counts as 0.
 */
export const isOfSum = ({ rates }: Basis, one: Transaction, { meant }: Figure): boolean => {
  const rials = inRials(one, rates) ?? 0;
  return meant.some((sum) => Math.abs(sum - rials) <= rials * nearly);
};

/** @param said the sum that it should have */
export function whichOne(question: Question, all: readonly Transaction[], said?: Figure): Answer {
  // With a sum given, the list must not be empty, as the first entry decides in which size that
  // sum is shown.
  const { basis } = question;
  const sums = all.map((one) => inRials(one, basis.rates) ?? 0);
  const isOther = said && !sums.some((rials) => said.meant.some((one) => Math.abs(one - rials) <= rials * near));
  const sum = basis.money.ofRials(isOther ? nearest(said, sums[0]!) : 0);
  const prompt = isOther
    ? basis.t(
        `خرجی به مبلغ ${sum} با این نام ثبت نشده است. کدام یکی؟`,
        `Nothing of that name is recorded with ${sum}. Which one?`,
        `لا شيء بهذا الاسم مسجل بمبلغ ${sum}. أيّها؟`,
      )
    : basis.t('کدام یکی؟', 'Which one?', 'أيّها؟');
  // The options and the ids in about are cut to the same first six, so that both speak of the same
  // entries.
  const options = all
    .slice(0, 6)
    .map((one) => ({ kind: 'transaction' as const, id: one.id, label: lineOf(basis, one) }));
  return { text: prompt, about: all.slice(0, 6).map(({ id }) => id), choose: { prompt, options } };
}

/** An expense that was recorded. */
const wrongly = /نادرست|اشتباه|غلط|صفر اضاف|صفر زیاد|(?:درست|صحیح) (?:است|ه|اینه)|بود(?:ه)? نه |درستش کن|اصلاح/u;

/** It speaks of what was written down, and not of what is to be. */
const ofEntry = /ثبت|زدی|زدم|نوشت|خرید|خرج|تراکنش|هزینه|پرداخت/u;
/**
 * Amounts put aside or repeated belong to a plan, so changedEntry leaves them alone unless the
 * order or a past day makes it sure.
 */
const ofPlan = /کنار|روزی|ماهی(?!\p{L})|هر (?:ماه|روز|هفته)|همیشه/u;

/** These name no expense: "اصلاح" is no repair. */
const ofMistake = /^(?:اصلاح|تصحیح|درستش?|صحیح|اشتباه\S*|غلط\S*|گفتم|رسید|(?:این|اون|همین|همون)و?)$/;

/** "دو بار ثبت کردم" */
const twice = /(?<!\p{L})دو\s?بار(?!\p{L})/u;

/**
 * Looks for a recorded transaction and proposes to delete it, or to change its sum or day. The
 * words of all clauses search for it, while the new value is sought first in the clause of the
 * order. Undefined means that the sentence is not about an entry, that none was found, or that no
 * new value was understood.
 */
function changedEntry(question: Question, clauses: readonly Clause[], at: number, order: Order): Answer | undefined {
  // Deleting, changing or naming a past day is sign enough. Any other order needs words about an
  // entry or a mistake, and none about a plan.
  const isSure = order === 'remove' || order === 'change' || past(question).length > 0;
  const { text } = question.reading;
  if (!isSure && (!(ofEntry.test(text) || wrongly.test(text)) || ofPlan.test(text))) return;
  const { basis, chosen, reading } = question;
  const { t, money, language } = basis;
  // "چک کابینت رو عقب بنداز" is about no transaction, whether that cheque is recorded or not.
  if (order !== 'remove' && /^چک/.test(reading.words[0]!.word)) return;
  const own = clauses[at]!;
  const figures = figuresIn(reading, { from: 0, to: reading.words.length });
  // "بنزین دیروز ۱۳۰ بود" is about that day, "بزنش برای سه‌شنبه" moves it there.
  const days = reading.times.filter(isIn(own));
  // "خرید سوپر دیروز مال پریروز بود، تاریخشو درست کن" says both before it.
  const moved = days.length === 0 && past(question).length > 1 ? reading.times : days;
  // A day is the new value only if there is no figure and nothing is deleted. In "بنزین دیروز ۱۳۰
  // بود" the 130 is new, so yesterday serves to find the entry.
  const target = figures.length > 0 || order === 'remove' ? undefined : newOne(question, moved);
  // The day to search is a past one that is not the target; without this the entry would be looked
  // for on the day it is to be moved to.
  const [time] = past(question).filter((one) => one !== target);
  const said = clauses.flatMap((clause) => wordsIn(question, clause)).filter((word) => !ofMistake.test(word));
  const { right, mistaken } = sumsTold(reading, figures);
  // "تاکسی صبح" was today.
  const isToday = reading.times.length === 0 && reading.words.some(({ word }) => /^صبح?$/.test(word));
  const today = { from: startOfDay(basis.now), to: startOfDay(basis.now, 1) };
  const called = recordedAs(question, said, isToday ? today : time?.period, mistaken ? [mistaken] : figures);
  // The wrong sum that was told must fit the entry, unless the user has already picked one from
  // the list.
  const found = mistaken && !chosen ? called.filter((one) => isOfSum(basis, one, mistaken)) : called;
  // The name fits but the sum does not: asking is better than changing an entry of another amount.
  if (mistaken && called.length > 0 && found.length === 0) return whichOne(question, called, mistaken);
  const one = found.find(({ id }) => id === chosen?.id) ?? found[0];
  if (!one) return;
  // Entries with the same description are not asked about; the first one found is taken. Different
  // descriptions need a choice.
  const isSame = found.every(({ description }) => description === one.description);
  if (!isSame && !chosen) return whichOne(question, found, order === 'remove' ? figures[0] : undefined);
  const propose = (draft: Pick<SentDraft, 'type' | 'payload'>, ...more: SentDraft['fields']) =>
    sure(basis, {
      ...{ ...draft, summary: one.description ?? '' },
      fields: [...field(t('تراکنش', 'Transaction', 'المعاملة'), lineOf(basis, one)), ...more],
    });
  // Who deletes the second one would lose the only one.
  if (order === 'remove' && twice.test(text) && found.length === 1)
    return {
      text: t(
        `فقط یک بار ثبت شده است: ${lineOf(basis, one)}. اگر همین را هم نمی‌خواهی، بگو پاکش کن.`,
        `It is recorded only once: ${lineOf(basis, one)}. If you do not want that either, tell me to delete it.`,
        `مسجّل مرة واحدة فقط: ${lineOf(basis, one)}. إن كنت لا تريده أيضًا فقل احذفه.`,
      ),
      about: [one.id],
    };
  if (order === 'remove') return propose({ type: 'delete_transaction', payload: { id: one.id } });
  // Ten times the recorded figure, to compare it in rials with the figures that were said.
  const usual = Number(one.mablagh) * 10;
  const whole = { ...own, from: 0, to: reading.words.length };
  // A pair of right and wrong sums settles it. Otherwise the clause of the order is read first,
  // and the whole text only if that clause gives nothing.
  const rials =
    mistaken && right
      ? nearest(right, usual)
      : (rialsOf(question, { order }, own, usual) ?? rialsOf(question, { order }, whole, usual));
  // Half a day after the start of the period, so that the new moment lies well inside the day.
  const dateIso = target && new Date(+target.period.from + halfDay).toISOString();
  if (!rials && !dateIso) return;
  return propose(
    { type: 'edit_transaction', payload: { id: one.id, ...(rials && { amount: rials }), ...(dateIso && { dateIso }) } },
    ...field(t('مبلغ تازه', 'New amount', 'المبلغ الجديد'), rials && money.ofRials(rials)),
    ...field(t('روز تازه', 'New day', 'اليوم الجديد'), dateIso && formatJalaliDateLong(dateIso, language)),
  );
}

/** "خرید سوپر دیروز مال پریروز بود": a day that was taken for another. */
export const mendsDay = ({ text, times }: Reading): boolean =>
  times.length === 2 &&
  times.every(({ period }) => period.kind === 'day') &&
  !isAskedIn(text) &&
  /(?:مال|برای|واسه)\s.*بود|تاریخ(?:ش|شو|شون)?\s/u.test(text);

/**
 * In "خرید سوپر دیروز مال پریروز بود" the day behind "مال" becomes the target and yesterday finds
 * the entry. The order is given as "change", which lets changedEntry go on without further signs.
 */
export function dayPutRight(question: Question): Answer | undefined {
  const clauses = clausesOf(question.reading);
  return mendsDay(question.reading) ? changedEntry(question, clauses, clauses.length - 1, 'change') : undefined;
}

/** "لباس نبود، اسباب‌بازی بود": where an expense belongs. */
export function filedAnew(question: Question): Answer | undefined {
  const { basis, reading, chosen } = question;
  const { t } = basis;
  const clauses = clausesOf(reading);
  const isWas = ({ deed }: Clause) => deed?.verb === 'بود' && deed.tense === 'then';
  // Both halves are needed in this order: first what it was not, then what it was. A figure in the
  // second half makes it a matter of sums, and this function steps back.
  const wrong = clauses.findIndex((clause) => isWas(clause) && clause.deed!.isNot);
  const right = clauses.find((clause, at) => at > wrong && isWas(clause) && !clause.deed!.isNot);
  if (wrong < 0 || !right || figuresIn(reading, right).length > 0) return;
  // The category is read from the second clause alone; otherwise the wrong one, named before it,
  // could be taken again.
  const told = question.within(onlyOf(reading, [right]));
  const categoryId = categoryFor(
    told,
    'hazine',
    titleOf(told, () => false),
  );
  if (!categoryId) return;
  // The entry is looked for by the words up to and including the denied clause, since the new
  // category says nothing about what was recorded.
  const before = clauses.slice(0, wrong + 1).flatMap((clause) => wordsIn(question, clause));
  const found = recordedAs(question, before, past(question)[0]?.period, []);
  const one = found.find(({ id }) => id === chosen?.id) ?? found[0];
  if (!one) return notFound(question, clauses, wrong, 'set');
  // Stricter than changedEntry: even entries with the same description are asked about here.
  if (found.length > 1 && !chosen) return whichOne(question, found);
  return sure(basis, {
    ...{ type: 'edit_transaction', summary: one.description ?? '', payload: { id: one.id, categoryId } },
    fields: [
      ...field(t('تراکنش', 'Transaction', 'المعاملة'), lineOf(basis, one)),
      ...field(t('دسته‌ی تازه', 'New category', 'الفئة الجديدة'), categoryName(basis, categoryId)),
    ],
  });
}

/** "بودجه هدیه رو بکن ۴ تومن", where there was none. */
function newBudget(question: Question, clause: Clause): Answer | undefined {
  const { basis, reading } = question;
  // The name may stand anywhere in the text, but the sum is read from the given clause only.
  const whole = { ...clause, from: 0, to: reading.words.length };
  const [named] = reading.pieces.flatMap((piece) => piece.named.filter(({ kind }) => kind === 'category'));
  // "برای پوشاک بچه‌ها"
  const id = named?.id ?? categoryFor(question, 'hazine', nameIn(reading, whole));
  const category = basis.categories.get(id ?? '');
  const figure = newOne(question, figuresIn(reading, clause));
  if (!category || !figure) return;
  // The size of the figure is judged by what monthOf gives for the category; where that is
  // nothing, by usualBudget.
  const amount = nearest(figure, monthOf(basis, category.id) || usualBudget);
  return proposeCap(basis, reading, { category, rials: amount });
}
/**
 * In rials: three million tomans.
 */
const usualBudget = 30_000_000;

/** "ببخشید، اشتباه نوشتم. خرما ۳۲۰ بود" */
const miswritten = /(?<!\p{L})(?:اشتباه|غلط)ی?\s(?:نوشت|زد|(?:ثبت|وارد) کرد)(?:م|یم)(?!\p{L})/u;

/** "فیلیمو رو لغو کردم، دیگه ننویسش": nothing of that name is recorded. */
function notFound(question: Question, clauses: readonly Clause[], at: number, order: Order): Answer | undefined {
  // Says that nothing of that name is recorded, but only where the sentence is clearly about a
  // record. Deleting always is; other orders need a past day or words of an entry, and without
  // them the result is undefined.
  const { t } = question.basis;
  const isOfEntry =
    past(question).length > 0 ||
    miswritten.test(question.reading.text) ||
    (order !== 'set' && /ثبت|خرید|تراکنش/u.test(question.text));
  if (order !== 'remove' && !isOfEntry) return;
  // The clause of the order is tried first, then those before it, from the nearest back. The first
  // name that is not empty is used.
  const name = [clauses[at]!, ...clauses.slice(0, at).toReversed()]
    .map((clause) => nameIn(question.reading, clause))
    .find(Boolean);
  if (!name) return;
  if (/^چک/.test(question.reading.words[0]!.word))
    return {
      text: t(`چکی به نام «${name}» ثبت نشده است.`, `No cheque “${name}” is recorded.`, `لا شيك مسجلًا باسم «${name}».`),
      links: [{ title: t('چک‌ها', 'Cheques', 'الشيكات'), route: '/app/chek' }],
    };
  // "تاکسی دیروز" may have been on another day.
  const day = past(question).length === 1 ? `${past(question)[0]!.period.name} ` : '';
  return {
    text: t(`${day}«${name}» ثبت نشده است.`, `${day}“${name}” is not recorded.`, `${day}«${name}» غير مسجل.`),
    links: [{ title: t(...words.transactions), route: '/app/transactions' }],
  };
}

/** "مبلغ دارو نادرست بود، ۴۸۰ درست است نه ۸۴۰" */
export function putRight(question: Question): Answer | undefined {
  const { reading } = question;
  if (!(wrongly.test(reading.text) || mendsSum(reading)) || reading.corrected) return;
  const clauses = clausesOf(reading);
  // In "۴۸۰ درست است نه ۸۴۰" the 840 stands behind "نه" and is dropped, so 480 leads to the clause
  // in which the change is looked for. Without a figure no clause is found and the result is
  // undefined.
  const figure = newOne(question, figuresIn(reading, { from: 0, to: reading.words.length }));
  const at = clauses.findIndex((clause) => figure && isIn(clause)(figure));
  return at < 0 ? undefined : (changedEntry(question, clauses, at, 'set') ?? notFound(question, clauses, at, 'set'));
}

/** "موعد رضا رو بکن ۱۵ بهمن", who gave a cheque and owes money, too. */
function whichHeld(question: Question, all: readonly Held[]): Answer | undefined {
  const { t } = question.basis;
  const [first] = all;
  // The question shows kinds beside one common name. Records with different names are not asked
  // about here.
  if (!all.every(({ name }) => name === first!.name)) return;
  const names = all.map((held) => called(question, held)).join(t(' یا ', ' or ', ' أو '));
  return { text: t(`کدام را؟ ${names}`, `Which one? ${names}`, `أيّهما؟ ${names}`), isAsking: true };
}

/** "سررسید رضا رو بنداز ۱۵ بهمن" is about no payment that was made. */
const ofDueDay = /(?<!\p{L})(?:سررسید|موعد|مهلت|وعده)/u;

/**
 * A factor, compared as a logarithm so that it holds both ways. For a record of 20,000,000 rials,
 * a sum above 100,000,000 or below 4,000,000 is taken for a single payment, unless a kind was
 * named or the record is a goal.
 */
const far = 5;

/**
 * Tries in turn what the order may be about: a record that is held, a new budget, then a
 * transaction. The first clause with an order leads, and a "keep" in any clause stops everything
 * before a record is looked up.
 */
export function changeOf(question: Question): Answer | undefined {
  const { reading, basis } = question;
  const clauses = clausesOf(reading);
  const at = clauses.findIndex((clause) => orderIn(clause, reading) !== undefined);
  const clause = clauses[at];
  const order = clause && orderIn(clause, reading);
  if (!order || !clause) return;
  // "پاکش نکن" after it.
  if (clauses.some((one) => orderIn(one, reading) === 'keep'))
    return { text: basis.t('باشد؛ چیزی حذف نمی‌شود.', 'All right: nothing is deleted.', 'حسنًا، لن يُحذف شيء.') };
  const kinds = kindsSaid(clauses.flatMap((one) => wordsIn(question, one)));
  // A past day without a named kind or a word for a due day points to a payment already made, so
  // the held records are not searched at all.
  const isEntry = kinds.length === 0 && past(question).length > 0 && !ofDueDay.test(reading.text);
  const found = isEntry ? [] : heldFor(question, clauses, at);
  // Deleting something that merely shares its name with a budget must not delete the budget; that
  // word has to be said.
  const meant = found.filter(({ kind }) => kind !== 'budget' || order !== 'remove' || kinds.includes('budget'));
  const [held, ...others] = meant;
  const isMonthly = order === 'set' && /این ماه|ماهی(?!\p{L})|ماهانه/u.test(reading.text);
  if (!held && kinds.includes('budget') && order === 'remove') return notFound(question, clauses, at, order);
  const budget =
    !held && (kinds.includes('budget') || isMonthly) ? newBudget(question, withNext(clauses, clause)) : undefined;
  // Once a budget was spoken of, the search ends here even without a result, so that no
  // transaction is changed in its place.
  if (budget || (!held && kinds.includes('budget'))) return budget;
  if (!held) return changedEntry(question, clauses, at, order) ?? notFound(question, clauses, at, order);
  const isOfDay = reading.times.length > 0 && reading.amounts.length === 0;
  // Several records fit. Only a new day leads to a question; for sums and deletions nothing is
  // proposed.
  if (others.length > 0) return isOfDay && order !== 'remove' ? whichHeld(question, meant) : undefined;
  const span = withNext(clauses, clause);
  // What is put into a goal is much smaller than its target, so a tenth of the target is the
  // measure: 70,000,000 for a goal of 700,000,000.
  const usual = (held.rials ?? 0) / (held.kind === 'goal' && isPutInto(question, held) ? 10 : 1);
  const rials = held.rials === undefined ? undefined : rialsOf(question, { order }, span, usual);
  // "سوپر رو بکن ۸۰۰" speaks of what was paid, and not of a month.
  if (rials && usual && held.kind !== 'goal' && kinds.length === 0 && Math.abs(Math.log(rials / usual)) > Math.log(far))
    return changedEntry(question, clauses, at, order);
  // "۱۰ تومن اومد، نصفشو بذار رو سفر کیش"
  const isHalf = rials && reading.amounts.length > 0 && reading.words.some(({ word }) => /^نصف/.test(word));
  const time = newOne(question, reading.times.filter(isIn(span)))?.period;
  const ahead = time?.ahead ?? time;
  // Half a day before the end of the period, so a month such as "خرداد" means its last day. A
  // period that is over gives no day.
  const day = ahead && +ahead.to > basis.now ? new Date(+ahead.to - halfDay) : undefined;
  return changed(question, held, { order, rials: isHalf ? rials / 2 : rials, day });
}
