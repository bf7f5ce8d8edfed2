// "خرید اسنپ رو ۳۰۰ تومن کن", "قرض رضا رو پاک کن": a record is changed or deleted. What the app can do by itself is proposed; for the
// rest the answer leads to the record.
import type { SentDraft } from '#core/model/assistant-cards.ts';
import { isChequeSettled } from '#core/model/cheques.ts';
import { startOfDay } from '#core/model/day-number.ts';
import { addJalaliMonths, formatJalaliDateLong, type When } from '#core/model/jalali.ts';
import { readAmount } from '#core/model/money.ts';
import { Chek } from '#core/model/records/chek.ts';
import { Transaction } from '#core/model/records/transaction.ts';
import { words } from '#core/model/words.ts';
import { booksFor } from '#server/features/advice/advice.ts';
import type { Basis } from '#server/features/plan/basis.ts';
import { meantIn } from '../answers/cheques.ts';
import { allDues } from '../books/dues.ts';
import { type Entry, entriesOf } from '../books/entries.ts';
import { type Held, type HeldKind, heldAs, isNoPayment, kindsSaid, labelOf } from '../books/held.ts';
import { accountsNamed, isTheirs } from '../books/usual.ts';
import {
  type Answer,
  type Asked,
  inSlot,
  type Mark,
  markOf,
  type Row,
  type SlotName,
  type Tell,
  textBefore,
  unmarked,
} from '../form.ts';
import { linksTo } from '../pages.ts';
import { dayOf, isAnswer, unknown } from '../say.ts';
import { isIn } from '../slots/calendar.ts';
import { type Money, nearestSum, sumsIn } from '../slots/money.ts';
import { comparable } from '../slots/same-things.ts';
import { type Slots, Unclear } from '../slots/slots.ts';
import { plainWords } from '../slots/time-said.ts';
import { cardForms, field, halfDay, inForeignMoney, momentOf, onItsPage, prepared, whichSum } from './card.ts';
import { isPaidBy, tellsBalance } from './direction.ts';
import { paidByI } from './marks.ts';

/** The app changes and deletes these by itself; all others on their own pages. */
const drafted: Partial<Record<Held['kind'], string>> = { goal: 'savings_goal', cheque: 'cheque' };

const mostOptions = 6;

export const lineOf = (basis: Basis, { name, rials, day }: Omit<Row, 'kind' | 'id'>): string =>
  [name, rials && basis.money.ofRials(rials), day && dayOf(basis, day)].filter(Boolean).join(basis.t('، ', ', ', '، '));

const rowOf = ({ transaction: { id, description, tarikh }, rials }: Entry): Row => ({
  ...{ kind: 'transaction', id, name: description ?? '', rials, day: tarikh! },
});

/** Whatever says which one is meant: all but what is new. */
const meantBy = ({ slots }: Asked): readonly Mark[] => slots.naming('what', 'who', 'account');

/** "همون", "دومیش": what was just spoken of; else the latest that bears the name, on the day that was said. */
function entryOf(asked: Asked): Row | Answer | undefined {
  const { basis, slots, last } = asked;
  const chosen = slots.all('what').find((said) => said.startsWith(byId));
  const rows = (last?.facts.rows ?? []).filter(({ kind }) => kind === 'transaction');
  if (chosen) return rows.find(({ id }) => byId + id === chosen);
  if (meantBy(asked).length === 0 && !slots.has('when')) return rows[0];
  // Its sum may be wrong: that is why it is to be changed.
  const isTwice = ({ slot, said }: Mark) => slot === 'who' && slots.all('what').some((one) => one.includes(said));
  const old = slots.marks.filter((mark) => !/^(?:amount|most)$/.test(mark.slot) && !isTwice(mark));
  const named = { ...asked, slots: slots.with(old) };
  const found = (['hazine', 'daramad'] as const).map((flow) => entriesOf(named, flow));
  const entries = found.flatMap((one) => {
    if (isAnswer(one)) return [];
    const lately = { from: startOfDay(basis.now, -365), to: startOfDay(basis.now, 1) };
    return slots.has('when') ? one.entries : one.within(lately);
  });
  // "گوشت مو مليونين، مليونين ونص": a sum that was said may be the wrong one.
  const sums = slots
    .naming('amount')
    .flatMap(({ said }) => slots.with([{ slot: 'amount', said }]).money()?.rials ?? []);
  const exact = entries.filter(({ rials }) => sums.includes(rials));
  // "پیتزای هفته پیش ۸۹۰ بود نه ۷۹۰" may have been on Monday.
  const isElsewhen = entries.length === 0 && slots.has('when') && sums.length > 1;
  if (isElsewhen) return entryOf({ ...asked, slots: slots.with(slots.marks.filter(({ slot }) => slot !== 'when')) });
  const among = (exact.length > 0 ? exact : entries).map(rowOf);
  const isSame = new Set(among.map(({ name }) => name)).size === 1;
  if (among.length < 2 || isSame) return among[0];
  const options = among.slice(0, mostOptions).map((row) => ({ said: byId + row.id, label: lineOf(basis, row) }));
  return {
    text: basis.t('کدام یکی؟', 'Which one?', 'أيّها؟'),
    facts: { rows: among.slice(0, mostOptions) },
    ask: { slot: 'what', options },
  };
}
/** Stands before the id of an option that was chosen. */
export const byId = '#';

const titleLengths = [5, 4, 3, 2, 1];
/** "خرج شب یلدا رو پاک کن", "delete today's Snapp home": a title that stands there word by word, whatever was heard of it. */
function titled({ slots, text }: Pick<Asked, 'slots' | 'text'>): Slots | undefined {
  const named = slots.naming('what', 'who', 'account');
  // «حساب دسته‌چک» is no cheque.
  const isHeld = kindsSaid(unmarked(text, accountsIn(slots, text))).length > 0;
  if (isHeld || named.some(({ said }) => said.startsWith(byId))) return;
  // "قرص قندی که امروز نوشتم"
  const words = text.replace(/ی(?=\sکه\s)/u, '').match(/[\p{L}\p{M}\p{N}\u200c'’-]+/gu) ?? [];
  // "راننده ها" is «راننده‌ها».
  const joined = (said: string) => comparable(said).replaceAll(' ', '');
  const isTitle = (run: string) => slots.titles(run).some((title) => joined(title) === joined(run));
  const title = titleLengths
    .slice(0, named.length > 0 ? -1 : undefined)
    .flatMap((length) => words.slice(length - 1).map((_, at) => words.slice(at, at + length).join(' ')))
    .find((run) => isTitle(run) && !slots.all('what2', 'to').some((said) => said.includes(run)));
  // A payment has no other day than its own.
  const others = inSlot(slots.marks, 'due', 'when').filter(({ said }) => !title?.includes(said));
  return title ? slots.with([{ slot: 'what', said: title }, ...others]) : undefined;
}

/** "چک اجاره" is for the rent. */
export const withoutKind = (said: string) => said.replace(/^(?:چک|شيك|صك|چك|جك|cheque|check)(?:\s|$)/iu, '').trim();

/** Those that may be meant, also by the day on which they are due: "چک زرباف که مال هفتم بود". */
export function openCheques(asked: Asked): readonly Chek[] | Answer {
  const { basis, slots, text } = asked;
  const all = basis.recordsOf('chek', Chek);
  // "امروز پاس شد" says when it was cashed, and not when it was due.
  const heard = slots.in('what', 'who', 'account', 'amount', 'due');
  const named = heard.flatMap(({ slot, said }) => markOf(slot, slot === 'what' ? withoutKind(said) : said));
  const chosen = all.filter(({ id }) => named.some(({ said }) => said === byId + id));
  const found = chosen.length > 0 ? chosen : meantIn({ ...asked, slots: slots.with(named) }, all);
  if (isAnswer(found)) return found;
  const open = found.filter((one) => !isChequeSettled(one));
  const days = slots.timesIn(text).flatMap(({ period }) => [period, period.ahead ?? []].flat());
  const ofDay = open.filter(({ tarikhSarRasid }) => days.some((day) => isIn(day, tarikhSarRasid)));
  return ofDay.length > 0 ? ofDay : open;
}

const dueOf = (basis: Basis, { id }: Held) => allDues(basis).find((due) => due.id === id)?.date;

/** One of several may bear the same name. */
const lineOfHeld = (basis: Basis, held: Held, name = held.name): string =>
  held.kind === 'cheque' ? lineOf(basis, { name, rials: held.rials!, day: dueOf(basis, held)! }) : name;

const putsOff =
  /(?<!\p{L})(?:عقب|دیرتر|تمدید|back|postpon\p{L}*|delay\p{L}*|later|و?[أا]ج[ّ]?ل\p{L}*|مدد\p{L}*)(?!\p{L})/iu;
/** "یه ماه عقب", "ماه بعدش": so much after that day. */
export function laterThan(day: When, said: string): Date | undefined {
  const [, count = '1', unit] = /^(?:(\d+) )?(day|week|month)(?: hence| after its|$)/.exec(plainWords(said)) ?? [];
  const days = unit === 'week' ? 7 * +count : +count;
  if (!unit) return;
  return unit === 'month' ? addJalaliMonths(day, +count) : new Date(+startOfDay(day, days) + halfDay);
}

/** "چکش رو یه ماه عقب انداخت" */
function putOff({ basis, slots, text }: Asked, held: Held): Date | undefined {
  const due = putsOff.test(text) ? dueOf(basis, held) : undefined;
  const said = [...slots.all('due'), ...slots.timesIn(text).map((time) => time.said)];
  return due ? said.flatMap((one) => laterThan(due, one) ?? [])[0] : undefined;
}

function heldOf(asked: Asked): Held | undefined {
  const { basis, slots, text, last } = asked;
  const said = meantBy(asked)
    .map((mark) => mark.said)
    .join(' ');
  const called = said || (last?.facts.rows?.[0]?.name ?? '');
  // What is new tells nothing of what is there.
  const due = slots.in('due');
  const old = { slots: slots.with(slots.marks.filter((mark) => !due.includes(mark))), text: unmarked(text, due) };
  const isCheque = (said || !called) && kindsSaid(text).includes('cheque');
  const cheques = isCheque ? openCheques({ ...asked, ...old }) : [];
  const known = called.startsWith(byId) ? [{ id: called.slice(byId.length) }] : isAnswer(cheques) ? [] : cheques;
  const named = known.length > 0 ? known : slots.named(called, 'cheque', 'plan', 'goal', 'rule', 'reminder');
  const [one, ...others] = heldAs(basis, known.map(({ id }) => id).join(' ') || called, text, named);
  if (others.length === 0) return one;
  const options = [one!, ...others].slice(0, mostOptions).map((held) => ({
    ...{ said: byId + held.id, label: lineOfHeld(basis, held, `${labelOf(held.kind, basis.t)} «${held.name}»`) },
  }));
  throw new Unclear(said, { slot: 'what', options });
}

const notFound = (asked: Asked): Answer => {
  const { t } = asked.basis;
  const then = asked.slots.period();
  const links = [{ title: t(...words.transactions), route: '/app/transactions' }];
  const [name] = meantBy(asked);
  const text = t('کدام را؟ اسمش را هم بگو.', 'Which one? Say its name, too.', 'أيّها؟ اذكر اسمه أيضًا.');
  if (!name) return { text, ask: { slot: 'what' } };
  const none = unknown(asked.basis, name.said);
  return { ...none, text: then ? `${then.name}: ${none.text}` : none.text, links };
};

/** On its own a held record is changed; what was paid once is an entry. */
const remove: Tell = (typed) => {
  const { basis } = typed;
  const slots = titled(typed);
  const asked = slots ? { ...typed, slots, text: '' } : typed;
  const held = slots ? undefined : heldOf(asked);
  if (held) {
    const type = drafted[held.kind];
    if (!type) return onItsPage(basis, held.name, held.route);
    const fields = field(labelOf(held.kind, basis.t), lineOfHeld(basis, held));
    return prepared(basis, { type: `delete_${type}`, summary: held.name, payload: { id: held.id }, fields }, {});
  }
  const row = isNoPayment(asked.text) ? undefined : entryOf(asked);
  if (!row) return notFound(asked);
  if (isAnswer(row)) return row;
  const fields = field(basis.t('تراکنش', 'Transaction', 'المعاملة'), lineOf(basis, row));
  const draft: SentDraft = { type: 'delete_transaction', summary: row.name, payload: { id: row.id }, fields };
  return prepared(basis, draft, { rows: [row] });
};

const newParts: readonly SlotName[] = ['account', 'to', 'what2'];

const pages: Partial<Record<string, string>> = { goal: 'hadaf', cheque: 'chek', plan: 'aghsat', asset: 'daraei' };

/** The phone has just written it down; the books may not have heard of it yet. */
function justSaved({ last }: Asked): Held | undefined {
  const { id, kind = '', name = '', rials } = (last?.isSaved && last.facts.rows?.[0]) || {};
  return id && pages[kind]
    ? { kind: kind as HeldKind, id, name, rials, route: `/app/${pages[kind]}/${id}` }
    : undefined;
}

const isSumOf = (said: Money | undefined, { rials }: Pick<Row, 'rials'>): boolean =>
  said !== undefined && [said.rials, ...said.perhaps].includes(rials ?? 0);

/** What is recorded, and where it is put right. */
function heldNow(asked: Asked): Answer | undefined {
  const { basis, slots, text, last } = asked;
  const { t, money } = basis;
  if (!tellsBalance(text) || !slots.has('amount')) return;
  const before = last?.marks.flatMap((mark) => (mark.slot === 'account' ? mark.said : [])) ?? [];
  const said = [slots.accountIn(text) ?? [], before, t('نقد', 'cash', 'نقد')].flat();
  const [account] = said.flatMap((one) => accountsNamed({ basis, slots }, one));
  if (!account) return;
  const held = booksFor(basis, basis.now).balances.get(account.id) ?? 0;
  const rials = nearestSum(slots.money()!, held);
  const [recorded, right] = [held, rials].map((one) => money.ofRials(one));
  return {
    text: t(
      `در «${account.name}» ${recorded} ثبت شده است. اگر ${right} است، حساب را باز کن و «اصلاح موجودی حساب» را بزن.`,
      `“${account.name}” has ${recorded} by the records. If it is ${right}, open the account and choose “Correct account balance”.`,
      `في «${account.name}» ${recorded} حسب السجلات. إن كان ${right} فافتح الحساب واختر «تصحيح رصيد الحساب».`,
    ),
    facts: { rials, rows: [{ kind: 'account', id: account.id, name: account.name, rials: held }] },
    links: linksTo(basis, 'account', [account]),
  };
}

/** "نه" may be nine, too. */
const denying = /(?<=بود[،,]?\s|[،,]\s)نه\s/u;
const isDenied = (text: string, said: string): boolean =>
  /(?:^|\s)(?:not|نه|مو|مش)\s+(?:(?:from|از|من)\s+(?:the\s+)?)?$/iu.test(textBefore(text, said));
/** Of several the ear may have heard only a part. */
function sumsOf({ slots, text }: Pick<Asked, 'slots' | 'text'>): readonly Mark[] {
  const [heard, plain] = [slots.naming('amount'), text.replace(denying, 'not ')];
  const rest = heard.length > 0 ? plain : unmarked(plain, slots.marks);
  const said = sumsIn(rest).flatMap(({ from, to }) => markOf('amount', rest.slice(from, to)));
  return heard.length !== 1 && said.length === Math.max(heard.length, 2) ? said : heard;
}

function accountsIn(slots: Slots, text: string): readonly Mark[] {
  const said = slots.accountIn(text);
  return said ? [{ slot: 'account', said }, ...accountsIn(slots, text.replace(said, ' , '))] : [];
}

const otherwise = /(?<!\p{L})(?:نه|نبود|not|was(?:n['’]t)|مو|مش|ما كان\p{L}*)(?!\p{L})/iu;
/** "دکتر قلب از کارت حقوق نبود، از کیف پول دادم": the books have it just so, and it was otherwise. */
export function isPutRight(said: Pick<Asked, 'basis' | 'slots' | 'text'>): boolean {
  const { basis, slots, text } = said;
  const [title] = (otherwise.test(text) && titled(said)?.all('what')) || [];
  if (!title) return false;
  const sums = sumsOf(said).flatMap((mark) => slots.with([mark]).money() ?? []);
  const places = accountsIn(slots, text).flatMap((mark) => accountsNamed(said, mark.said));
  return basis.recordsOf('transaction', Transaction).some(({ description, mablagh, currencyId, hesabBankiId }) => {
    if (comparable(description ?? '') !== comparable(title)) return false;
    const rials = basis.rates.inRials(readAmount(mablagh), currencyId ?? '') ?? 0;
    const isSum = sums.length > 1 && sums.some((sum) => isSumOf(sum, { rials }));
    return isSum || (places.length > 1 && places.some(({ id }) => id === hesabBankiId));
  });
}

const edit: Tell = (typed) => {
  const paidFor = titled(typed);
  const asked = paidFor ? { ...typed, slots: paidFor } : typed;
  const { basis, slots, text } = asked;
  const { t, money, language } = basis;
  const balance = heldNow(asked);
  if (balance) return balance;
  const sums = sumsOf(asked);
  // Of "از ۵ به ۸" the last one is new, and of "8, not 5" the first.
  const amount = sums.findLast(({ said }) => !isDenied(text, said)) ?? sums.at(-1);
  const sum = amount && slots.with([amount]).money();
  if (sum?.rials === null) return inForeignMoney(asked, sum);
  const due = slots.period('due');
  // "ببر رو حساب امیر" says where it belongs, and not where it stands.
  // Nor does "پیتزا رو امیر از کارت خودش داد" call it his.
  const isOwn = slots.all('account').some(isTheirs);
  const payer = slots
    .all('who')
    .find((who) => (isOwn || isPaidBy(text, who)) && accountsNamed({ basis, slots }, who).length === 1);
  const old = slots.marks.filter(({ slot, said }) => !newParts.includes(slot) && said !== payer);
  // "پیتزای دیروز مال دو روز پیش بود": it stands on the first day, and was on the last.
  const [first = '', last = '', ...others] = slots.in('when').flatMap(({ said }) => said.split(/\s+مال\s+/u));
  const right =
    last && others.length === 0 && slots.has('what') ? slots.with([{ slot: 'when', said: last }]) : undefined;
  const stands: readonly Mark[] = right
    ? [...old.filter(({ slot }) => slot !== 'when'), { slot: 'when', said: first }]
    : old;
  const meant = { ...asked, slots: slots.with(stands), text: paidFor ? '' : text };
  const saved = meantBy(meant).length === 0 ? justSaved(asked) : undefined;
  // "صف هستي كان ٤٣٢٠ مو ٤٢٣٠": what was paid tells more than a goal that bears her name.
  const paid = sums.length > 1 ? entryOf(meant) : undefined;
  const isPaid = paid && !isAnswer(paid) && sums.some((mark) => isSumOf(slots.with([mark]).money(), paid));
  const held = saved ?? (isPaid || paidFor ? undefined : heldOf(meant));
  if (held) {
    // "۲ میلیون" put into a goal is changed where the goal shows it.
    const isPart = saved !== undefined && /^t\.(?!cheque)/.test(asked.last!.form);
    const type = isPart ? undefined : drafted[held.kind];
    const rials = sum && nearestSum(sum, held.rials ?? sum.rials);
    const day = putOff(asked, held) ?? (due && new Date(+due.to - halfDay));
    if (!type || (!rials && !day)) return onItsPage(basis, held.name, held.route);
    const dated = held.kind === 'goal' ? { dateIso: day?.toISOString() } : { dueIso: day?.toISOString() };
    const payload = { id: held.id, ...(rials && { amount: rials }), ...(day && dated) };
    const fields = [
      ...field(labelOf(held.kind, t), lineOfHeld(basis, held)),
      ...field(t('مبلغ تازه', 'New amount', 'المبلغ الجديد'), rials && money.ofRials(rials)),
      ...field(t('روز تازه', 'New day', 'اليوم الجديد'), day && formatJalaliDateLong(day, language)),
    ];
    return prepared(basis, { type: `edit_${type}`, summary: held.name, payload, fields }, { ...(rials && { rials }) });
  }
  const row = isNoPayment(asked.text) ? undefined : entryOf(meant);
  if (!row) return notFound(meant);
  if (isAnswer(row)) return row;
  const wrong = sums.find((mark) => isSumOf(slots.with([mark]).money(), row));
  const said = sums.filter((mark) => mark !== wrong);
  // "The taxi was 85 not 95", and neither is recorded: it was perhaps paid just now.
  const sizes = said.flatMap((mark) => slots.with([mark]).money()?.rials ?? []);
  if (said.length > 1) return { ...whichSum(basis, sizes), rather: 't.expense', isEither: true };
  const now = said[0] && slots.with(said).money();
  const rials = now?.rials ? nearestSum(now, row.rials ?? now.rials) : undefined;
  // "برای دیروز بود" after it moves it there.
  const moved = right ?? (meantBy(meant).length === 0 && slots.has('when') ? slots : undefined);
  const at = moved && momentOf(moved, basis.now).at;
  const whose = payer ?? (paidByI(text) ? t('من', 'me', 'أنا') : '');
  const places = [...markOf('account', whose), ...slots.in('account', 'to')];
  // "از کارتخوان نبود، از حساب دسته‌چک رفت": where it stands by now was the wrong one.
  const before = basis.recordsOf('transaction', Transaction).find(({ id }) => id === row.id)?.hesabBankiId;
  const [account] = [...places, ...accountsIn(slots, unmarked(text, places))].flatMap(({ said }) =>
    isDenied(text, said) ? [] : accountsNamed({ basis, slots }, said).filter(({ id }) => id !== before),
  );
  // "بزن تو سوپرمارکت" files it there, "ماهی بود" calls it so.
  const [called] = slots.all('what2');
  const [category, ...more] = called ? slots.named(called, 'category') : [];
  const filed = more.length === 0 ? category : undefined;
  const title = filed ? undefined : called;
  if (!rials && !at && !account && !called)
    return { text: t('چه چیزش عوض شود؟', 'What is to change?', 'ما الذي يتغير؟'), ask: { slot: 'amount' } };
  const payload = {
    ...{ id: row.id, ...(rials && { amount: rials }) },
    ...(at && { dateIso: at.toISOString() }),
    ...(account && { accountId: account.id }),
    ...(filed && { categoryId: filed.id }),
    ...(title && { description: title }),
  };
  const fields = [
    ...field(t('تراکنش', 'Transaction', 'المعاملة'), lineOf(basis, row)),
    ...field(t('مبلغ تازه', 'New amount', 'المبلغ الجديد'), rials && money.ofRials(rials)),
    ...field(t('روز تازه', 'New day', 'اليوم الجديد'), at && formatJalaliDateLong(at, language)),
    ...field(t('حساب تازه', 'New account', 'الحساب الجديد'), account?.name),
    ...field(t('دسته‌ی تازه', 'New category', 'الفئة الجديدة'), filed?.name),
    ...field(t('عنوان تازه', 'New title', 'العنوان الجديد'), title),
  ];
  const draft: SentDraft = { type: 'edit_transaction', summary: row.name, payload, fields };
  return prepared(basis, draft, { ...(rials && { rials }), rows: [row] });
};

const longestNote = 300;

const remember: Tell = ({ basis: { t }, text }) => ({
  text: t('یادم می‌ماند.', 'I’ll remember that.', 'سأتذكر ذلك.'),
  facts: {},
  note: text
    .replace(/^(?:یادت باشه|یادت بمونه|یادت باشد|remember(?: that)?|تذكر(?: أن)?)[\s،,:]+/iu, '')
    .trim()
    .slice(0, longestNote),
});

export const changeForms = {
  ...cardForms(
    { uses: ['what', 'who'], source: 'find_transactions' },
    {
      'd.edit': [edit, 'edit', 'عوض‌کردن چیزی که ثبت شده', 'Change what is recorded', 'تغيير شيء مسجّل'],
      'd.delete': [remove, 'delete', 'حذف چیزی که ثبت شده', 'Delete what is recorded', 'حذف شيء مسجّل'],
    },
  ),
  ...cardForms(
    { uses: [], source: 'remember_fact' },
    { 'd.remember': [remember, 'remember', 'این را یادت بماند', 'Remember this', 'تذكّر هذا'] },
  ),
};
