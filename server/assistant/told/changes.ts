// "خرید اسنپ رو ۳۰۰ تومن کن", "قرض رضا رو پاک کن": a record is changed or deleted. What the app can do by itself is proposed; for the
// rest the answer leads to the record.
import type { SentDraft } from '#core/model/assistant-cards.ts';
import { startOfDay } from '#core/model/day-number.ts';
import { formatJalaliDateLong } from '#core/model/jalali.ts';
import { words } from '#core/model/words.ts';
import { booksFor } from '#server/features/advice/advice.ts';
import type { Basis } from '#server/features/plan/basis.ts';
import { type Entry, entriesOf } from '../books/entries.ts';
import { type Held, type HeldKind, heldAs, isNoPayment, labelOf } from '../books/held.ts';
import { accountsNamed, isTheirs } from '../books/usual.ts';
import { type Answer, type Asked, type Mark, markOf, type Row, type SlotName, type Tell, textBefore } from '../form.ts';
import { linksTo } from '../pages.ts';
import { dayOf, isAnswer, unknown } from '../say.ts';
import { type Money, nearestSum, sumsIn } from '../slots/money.ts';
import { Unclear } from '../slots/slots.ts';
import { cardForms, field, halfDay, inForeignMoney, momentOf, onItsPage, prepared, whichSum } from './card.ts';
import { isPaidBy, tellsBalance } from './direction.ts';
import { paidByI } from './marks.ts';

/** The app changes and deletes these by itself; all others on their own pages. */
const drafted: Partial<Record<Held['kind'], string>> = { goal: 'savings_goal', cheque: 'cheque' };

const mostOptions = 6;

const lineOf = (basis: Basis, { name, rials, day }: Row): string =>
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
  const named = { ...asked, slots: slots.with(slots.marks.filter(({ slot }) => slot !== 'amount' && slot !== 'most')) };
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
const byId = '#';

function heldOf(asked: Asked): Held | undefined {
  const { basis, slots, text, last } = asked;
  const said = meantBy(asked)
    .map((mark) => mark.said)
    .join(' ');
  const called = said || (last?.facts.rows?.[0]?.name ?? '');
  const named = slots.named(called, 'cheque', 'plan', 'goal', 'rule', 'reminder');
  const [one, ...others] = heldAs(basis, called, text, named);
  const { t } = basis;
  if (others.length === 0) return one;
  const options = [one!, ...others].slice(0, mostOptions).map(({ kind, name }) => {
    const label = `${labelOf(kind, t)} «${name}»`;
    return { said: label, label };
  });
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
const remove: Tell = (asked) => {
  const { basis } = asked;
  const { t } = basis;
  const held = heldOf(asked);
  if (held) {
    const type = drafted[held.kind];
    if (!type) return onItsPage(basis, held.name, held.route);
    const fields = field(labelOf(held.kind, t), held.name);
    return prepared(basis, { type: `delete_${type}`, summary: held.name, payload: { id: held.id }, fields }, {});
  }
  const row = isNoPayment(asked.text) ? undefined : entryOf(asked);
  if (!row) return notFound(asked);
  if (isAnswer(row)) return row;
  const fields = field(t('تراکنش', 'Transaction', 'المعاملة'), lineOf(basis, row));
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

const isSumOf = (said: Money | undefined, { rials }: Row): boolean =>
  said !== undefined && [said.rials, ...said.perhaps].includes(rials ?? 0);

/** "The taxi was 85 not 95", and neither is recorded: who knows which of them is right? */
function whichOfSums({ basis, slots }: Asked, row: Row, said: readonly Mark[]): Answer {
  const sums = said.flatMap((mark) => slots.with([mark]).money()?.rials ?? []);
  const ask = whichSum(basis, sums);
  const last = lineOf(basis, row);
  const none = basis.t(
    `این‌ها ثبت نشده؛ آخرینش: ${last}.`,
    `Neither is recorded; the latest: ${last}.`,
    `غير مسجل؛ آخرها: ${last}.`,
  );
  // "کاپشن ۲ و ۳۵۰ بود، ۲ و ۱۰۰ حساب کرد" was perhaps paid just now.
  return { ...ask, text: `${none} ${ask.text}`, rather: 't.expense', isEither: true };
}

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
const denying = /(?<=بود[،,]?\s)نه\s/u;
const isDenied = (text: string, said: string): boolean =>
  /(?:^|\s)(?:not|نه|مو|مش)\s+(?:(?:from|از|من)\s+(?:the\s+)?)?$/iu.test(textBefore(text, said));
/** Of several the ear may have heard only a part. */
function sumsOf({ slots, text }: Asked): readonly Mark[] {
  const [heard, plain] = [slots.naming('amount'), text.replace(denying, 'not ')];
  const said = sumsIn(plain).flatMap(({ from, to }) => markOf('amount', plain.slice(from, to)));
  return heard.length > 1 && said.length === heard.length ? said : heard;
}

const edit: Tell = (asked) => {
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
  const meant = { ...asked, slots: slots.with(stands) };
  const saved = meantBy(meant).length === 0 ? justSaved(asked) : undefined;
  // "صف هستي كان ٤٣٢٠ مو ٤٢٣٠": what was paid tells more than a goal that bears her name.
  const paid = sums.length > 1 ? entryOf(meant) : undefined;
  const isPaid = paid && !isAnswer(paid) && sums.some((mark) => isSumOf(slots.with([mark]).money(), paid));
  const held = saved ?? (isPaid ? undefined : heldOf(meant));
  if (held) {
    // "۲ میلیون" put into a goal is changed where the goal shows it.
    const isPart = saved !== undefined && /^t\.(?!cheque)/.test(asked.last!.form);
    const type = isPart ? undefined : drafted[held.kind];
    const rials = sum && nearestSum(sum, held.rials ?? sum.rials);
    if (!type || (!rials && !due)) return onItsPage(basis, held.name, held.route);
    const day = due && new Date(+due.to - halfDay);
    const dated = held.kind === 'goal' ? { dateIso: day?.toISOString() } : { dueIso: day?.toISOString() };
    const payload = { id: held.id, ...(rials && { amount: rials }), ...(day && dated) };
    const fields = [
      ...field(labelOf(held.kind, t), held.name),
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
  if (said.length > 1) return whichOfSums(asked, row, said);
  const now = said[0] && slots.with(said).money();
  const rials = now?.rials ? nearestSum(now, row.rials ?? now.rials) : undefined;
  // "برای دیروز بود" after it moves it there.
  const moved = right ?? (meantBy(meant).length === 0 && slots.has('when') ? slots : undefined);
  const at = moved && momentOf(moved, basis.now).at;
  const whose = payer ?? (paidByI(text) ? t('من', 'me', 'أنا') : '');
  const [account] = [...markOf('account', whose), ...slots.in('account', 'to')].flatMap(({ said }) =>
    isDenied(text, said) ? [] : accountsNamed({ basis, slots }, said),
  );
  // "بزن تو سوپرمارکت" files it there, "ماهی بود" calls it so.
  const [other] = slots.all('what2');
  const [category, ...more] = other ? slots.named(other, 'category') : [];
  const filed = more.length === 0 ? category : undefined;
  const title = filed ? undefined : other;
  if (!rials && !at && !account && !other)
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
