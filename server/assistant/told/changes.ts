// "خرید اسنپ رو ۳۰۰ تومن کن", "قرض رضا رو پاک کن": a record is changed or deleted. What the app can do by itself is proposed; for the
// rest the answer leads to the record.
import type { SentDraft } from '#core/model/assistant-cards.ts';
import { startOfDay } from '#core/model/day-number.ts';
import { formatJalaliDateLong } from '#core/model/jalali.ts';
import { words } from '#core/model/words.ts';
import type { Basis } from '#server/features/plan/basis.ts';
import { type Entry, entriesOf } from '../books/entries.ts';
import { type Held, heldAs, isNoPayment, labelOf } from '../books/held.ts';
import { type Answer, type Asked, formRows, type Mark, type Row, type SlotName, type Tell } from '../form.ts';
import { dayOf, isAnswer, unknown } from '../say.ts';
import { type Money, nearestSum } from '../slots/money.ts';
import { Unclear } from '../slots/slots.ts';
import { field, inForeignMoney, momentOf, prepared, whichSum } from './card.ts';

/** The app changes and deletes these by itself; all others on their own pages. */
const drafted: Partial<Record<Held['kind'], string>> = { goal: 'savings_goal', cheque: 'cheque' };

const mostOptions = 6;

const lineOf = (basis: Basis, { name, rials, day }: Row): string =>
  [name, rials && basis.money.ofRials(rials), day && dayOf(basis, day)].filter(Boolean).join(basis.t('، ', ', ', '، '));

const rowOf = ({ transaction: { id, description, tarikh }, rials }: Entry): Row => ({
  ...{ kind: 'transaction', id, name: description ?? '', rials, day: tarikh! },
});

const naming = ['what', 'who', 'account'] as const;

/** Whatever says which one is meant: all but what is new. */
const meantBy = ({ slots }: Asked): readonly Mark[] => slots.naming(...naming);

/** "همون", "دومیش": what was just spoken of; else the latest that bears the name, on the day that was said. */
function entryOf(asked: Asked): Row | Answer | undefined {
  const { basis, slots, last } = asked;
  const chosen = slots
    .all('what')
    .find((said) => said.startsWith(byId))
    ?.slice(byId.length);
  const rows = (last?.facts.rows ?? []).filter(({ kind }) => kind === 'transaction');
  if (chosen) return rows.find(({ id }) => id === chosen);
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

function heldOf({ basis, slots, text, last }: Asked): Held | undefined {
  const said = slots.all(...naming).join(' ');
  const called = said || (last?.facts.rows?.[0]?.name ?? '');
  const [one, ...others] = heldAs(
    basis,
    called,
    text,
    slots.named(called, 'cheque', 'plan', 'goal', 'rule', 'reminder'),
  );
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
  if (name && then) {
    const none = t(
      `${then.name} «${name.said}» ثبت نشده است.`,
      `${then.name}: “${name.said}” is not recorded.`,
      `${then.name}: «${name.said}» غير مسجل.`,
    );
    return { text: none, links };
  }
  return name ? { ...unknown(asked.basis, name.said), links } : { text, ask: { slot: 'what' } };
};

const ledTo = ({ t }: Basis, { kind, name, route }: Held): Answer => {
  const called = `${labelOf(kind, t)} «${name}»`;
  return {
    text: t(
      `${called} را در صفحه‌ی خودش عوض کن یا بردار.`,
      `Change or remove it on its own page: ${called}.`,
      `غيّره أو أزله في صفحته: ${called}.`,
    ),
    links: [{ title: name, route }],
  };
};

/** On its own a held record is changed; what was paid once is an entry. */
const remove: Tell = (asked) => {
  const { basis } = asked;
  const { t } = basis;
  const held = heldOf(asked);
  if (held) {
    const type = drafted[held.kind];
    if (!type) return ledTo(basis, held);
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

const pages: Partial<Record<Row['kind'], string>> = { goal: 'hadaf', plan: 'aghsat', asset: 'daraei' };

/** A part of a larger record was written down: "۲ میلیون" put into a goal is changed where the goal shows it. */
function partSaved({ basis: { t }, last }: Asked): Answer | undefined {
  const [row] = last?.isSaved ? (last.facts.rows ?? []) : [];
  const page =
    row && /^t\.(?:put_aside|instalment|got_back|bought|sold)$/.test(last!.form) ? pages[row.kind] : undefined;
  return page === undefined
    ? undefined
    : {
        text: t(
          'آن را ثبت کرده‌ای؛ در صفحه‌ی خودش عوضش کن.',
          'You have saved that already. Change it on its own page.',
          'لقد سجّلت ذلك. غيّره في صفحته.',
        ),
        links: [{ title: row!.name, route: `/app/${page}/${encodeURIComponent(row!.id)}` }],
      };
}

/** The phone has just written it down; the books may not have heard of it yet. */
function justSaved({ last }: Asked): Held | undefined {
  const { id, kind, name, rials } = (last?.isSaved && last.facts.rows?.[0]) || {};
  return id && (kind === 'cheque' || kind === 'goal')
    ? { kind, id, name: name!, rials, route: `/app/${routes[kind]}/${id}` }
    : undefined;
}
const routes = { cheque: 'chek', goal: 'hadaf' };

const isSumOf = (said: Money | undefined, { rials }: Row): boolean =>
  said !== undefined && [said.rials, ...said.perhaps].includes(rials ?? 0);

/** "The taxi was 85 not 95", and neither is recorded: who knows which of them is right? */
function whichOfSums({ basis, slots }: Asked, row: Row, said: readonly Mark[]): Answer {
  const sums = said.flatMap((mark) => slots.with([mark]).money()?.rials ?? []);
  const ask = whichSum(basis, sums);
  const last = lineOf(basis, row);
  const none = basis.t(
    `با این مبلغ‌ها ثبت نشده است؛ آخرینش این است: ${last}.`,
    `None of these sums is recorded. This is the latest: ${last}.`,
    `لم يُسجل بأي من هذه المبالغ. هذا آخر ما سُجل: ${last}.`,
  );
  // "کاپشن ۲ و ۳۵۰ بود، ۲ و ۱۰۰ حساب کرد" was perhaps paid just now.
  return { ...ask, text: `${none} ${ask.text}`, rather: 't.expense', isEither: true };
}

const edit: Tell = (asked) => {
  const { basis, slots } = asked;
  const { t, money, language, now } = basis;
  // Of "از ۵ به ۸" the last one is new.
  const amount = slots.naming('amount').at(-1);
  const sum = amount && slots.with([amount]).money();
  if (sum?.rials === null) return inForeignMoney(asked, sum);
  const due = slots.period('due');
  // "ببر رو حساب امیر" says where it belongs, and not where it stands.
  const meant = { ...asked, slots: slots.with(slots.marks.filter(({ slot }) => !newParts.includes(slot))) };
  const part = meantBy(meant).length === 0 ? partSaved(asked) : undefined;
  if (part) return part;
  const held = (meantBy(meant).length === 0 ? justSaved(asked) : undefined) ?? heldOf(meant);
  if (held) {
    const type = drafted[held.kind];
    const rials = sum && nearestSum(sum, held.rials ?? sum.rials);
    if (!type || (!rials && !due)) return ledTo(basis, held);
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
  const wrong = slots.in('amount').find((mark) => isSumOf(slots.with([mark]).money(), row));
  const said = slots.in('amount').filter((mark) => mark !== wrong);
  if (said.length > 1) return whichOfSums(asked, row, said);
  const right = said[0] && slots.with(said).money();
  const rials = right?.rials ? nearestSum(right, row.rials ?? right.rials) : undefined;
  // "برای دیروز بود" after it moves it there.
  const at = meantBy(meant).length === 0 && slots.has('when') ? momentOf(slots, now).at : undefined;
  const [account] = slots.all('account', 'to').flatMap((said) => slots.named(said, 'account'));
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

const halfDay = 12 * 3_600_000;

const longestNote = 300;

const remember: Tell = ({ basis: { t }, text }) => ({
  text: t(
    'یادم می‌ماند. هر وقت خواستی از «چیزهایی که یادم هست» پاکش کن.',
    'I’ll remember that. You can delete it any time under “What I remember”.',
    'سأتذكر ذلك. يمكنك حذفه متى شئت من «ما أتذكره».',
  ),
  facts: {},
  note: text
    .replace(/^(?:یادت باشه|یادت بمونه|یادت باشد|remember(?: that)?|تذكر(?: أن)?)[\s،,:]+/iu, '')
    .trim()
    .slice(0, longestNote),
});

export const changeForms = {
  ...formRows('d.edit', {
    ...{ tell: edit, key: 'edit', uses: ['what', 'who'], source: 'find_transactions' },
    label: ['عوض‌کردن چیزی که ثبت شده', 'Change what is recorded', 'تغيير شيء مسجّل'],
  }),
  ...formRows('d.delete', {
    ...{ tell: remove, key: 'delete', uses: ['what', 'who'], source: 'find_transactions' },
    label: ['حذف چیزی که ثبت شده', 'Delete what is recorded', 'حذف شيء مسجّل'],
  }),
  ...formRows('d.remember', {
    ...{ tell: remember, key: 'remember', uses: [], source: 'remember_fact' },
    label: ['این را یادت بماند', 'Remember this', 'تذكّر هذا'],
  }),
};
