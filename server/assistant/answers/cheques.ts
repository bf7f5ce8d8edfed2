// Cheques: those that were given and those that were got, when one is due, and whether it was cashed.

import { linksOf } from '#core/model/advice/meaning.ts';
import { awaitedCashing, chequeInRials, chequeName, isChequeReceived, isChequeSettled } from '#core/model/cheques.ts';
import { dayNumber } from '#core/model/day-number.ts';
import { toLatinDigits } from '#core/model/format.ts';
import { matchingTransactions } from '#core/model/payment-matches.ts';
import { Chek } from '#core/model/records/chek.ts';
import { HesabBanki } from '#core/model/records/hesab-banki.ts';
import type { Transaction } from '#core/model/records/transaction.ts';
import { booksFor } from '#server/features/advice/advice.ts';
import type { Basis } from '#server/features/plan/basis.ts';
import { dayOfDue } from '../books/dues.ts';
import { type Answer, type Asked, formRows, type Row, type SlotName, type Tell } from '../form.ts';
import { read } from '../referring-words.ts';
import { dayOf, isAnswer, listed, unknown } from '../say.ts';

const rialsOf = ({ rates }: Basis, cheque: Chek): number => chequeInRials(cheque, rates.inRials.bind(rates));

const linkTo = ({ t }: Basis, cheque: Chek) => ({
  title: t(`چک «${chequeName(cheque)}»`, `Cheque “${chequeName(cheque)}”`, `شيك «${chequeName(cheque)}»`),
  route: `/app/chek/${encodeURIComponent(cheque.id)}`,
});

const toList = ({ t }: Basis) => [{ title: t('چک‌ها', 'Cheques', 'الشيكات'), route: '/app/chek' }];

const rowOf = (basis: Basis, cheque: Chek): Row => ({
  ...{ kind: 'cheque', id: cheque.id, name: chequeName(cheque) },
  ...{ rials: rialsOf(basis, cheque), day: cheque.tarikhSarRasid },
});

/** What came in or went out for one that is still open in the books. */
function movedFor(basis: Basis, cheque: Chek): Transaction | undefined {
  const awaited = awaitedCashing(cheque);
  if (!awaited) return;
  const books = booksFor(basis, basis.now);
  const links = linksOf(books);
  const free = books.transactions.filter(({ id }) => !links.has(id));
  return matchingTransactions(awaited, free, basis.now, basis.categories)[0];
}

/** "چک شماره ۴۱۸۸۰۲": the ear takes the number for a name, for a sum or for nothing. */
function numbered({ text, slots }: Asked, among: readonly Chek[]): readonly Chek[] {
  const said = [text, ...slots.marks.map((mark) => mark.said)].join(' ');
  const numbers: readonly string[] = toLatinDigits(said).match(/\d{4,}/g) ?? [];
  return among.filter(({ shomareChek }) => shomareChek && numbers.includes(shomareChek));
}

/** By number, by name, by sum or by the day on which it is due. */
export function meantIn(asked: Asked, among: readonly Chek[]): readonly Chek[] | Answer {
  const { basis, slots } = asked;
  const { t } = basis;
  if (among.length === 0)
    return {
      text: t('هیچ چکی ثبت نشده است.', 'No cheque is recorded.', 'لا شيك مسجلًا.'),
      facts: { rials: 0, count: 0, rows: [] },
      links: toList(basis),
    };
  const ofNumber = numbered(asked, among);
  if (ofNumber.length > 0) {
    slots.in('what', 'who', 'amount', 'count');
    return ofNumber;
  }
  const said = slots.naming('what', 'who');
  const called = said.flatMap((one) => slots.named(one.said, 'cheque', 'person'));
  // One that was recorded for a contact bears the name alone.
  const found =
    said.length === 0
      ? among
      : among.filter((one) => called.some(({ id, name }) => id === one.id || name === one.tarafHesabName));
  if (found.length === 0)
    return unknown(
      basis,
      said.map((one) => one.said).join(' '),
      among.filter((one) => !isChequeSettled(one)).map(chequeName),
    );
  const sum = slots.money();
  const exact = sum ? found.filter((one) => [sum.rials, ...sum.perhaps].includes(rialsOf(basis, one))) : [];
  const due = slots.period('due') ?? slots.period('when', true);
  const isThen = ({ tarikhSarRasid }: Chek) =>
    due !== undefined && +new Date(tarikhSarRasid) >= +due.from && +new Date(tarikhSarRasid) < +due.to;
  const then = found.filter(isThen);
  return exact.length > 0 ? exact : due ? then : found;
}

const settledAs: Readonly<Record<string, (basis: Basis, name: string) => string>> = {
  vosul_shode: ({ t }, name) =>
    t(`چک «${name}» وصول شده است.`, `The cheque “${name}” was cashed.`, `صُرف شيك «${name}».`),
  bargashti: ({ t }, name) => t(`چک «${name}» برگشت خورده است.`, `The cheque “${name}” bounced.`, `رُدّ شيك «${name}».`),
  batel: ({ t }, name) => t(`چک «${name}» باطل شده است.`, `The cheque “${name}” was cancelled.`, `أُلغي شيك «${name}».`),
  kharj_shode: ({ t }, name) =>
    t(`چک «${name}» خرج شده است.`, `The cheque “${name}” was passed on.`, `صُرف شيك «${name}» لغيرك.`),
};

function ofOne({ basis, form }: Asked, cheque: Chek): Answer {
  const { t, money } = basis;
  const name = chequeName(cheque);
  const row = rowOf(basis, cheque);
  // "And the one after?"
  const isAfter = (one: Chek) =>
    !isChequeSettled(one) && isChequeReceived(one) === isChequeReceived(cheque) && byDay(one, cheque) > 0;
  const after = basis.recordsOf('chek', Chek).filter(isAfter).toSorted(byDay);
  const facts = {
    rials: row.rials!,
    day: cheque.tarikhSarRasid,
    rows: [row, ...after.map((one) => rowOf(basis, one))],
  };
  const links = [linkTo(basis, cheque)];
  const sum = money.own(cheque.mablagh, cheque.currencyId);
  const end = settledAs[cheque.vaziat];
  if (end) {
    const said = end(basis, name);
    const account = basis.recordsOf('hesab-banki', HesabBanki).find(({ id }) => id === cheque.hesabBankiId);
    const parts = [
      sum,
      dayOf(basis, cheque.tarikhSarRasid),
      account && t(`«${account.name}»`, `“${account.name}”`, `«${account.name}»`),
    ];
    return {
      text: `${said} ${parts.filter(Boolean).join(t('، ', ', ', '، '))}.`,
      facts: { ...facts, yes: cheque.vaziat === 'vosul_shode' },
      links,
    };
  }
  const moved = movedFor(basis, cheque);
  const day = dayOfDue(basis, cheque.tarikhSarRasid);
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
  const not =
    form === 'cheque.cashed' ? t('نه، هنوز وصول نشده.', 'No, it was not cashed yet.', 'لا، لم يُصرف بعد.') : '';
  return { text: [not, open].filter(Boolean).join(' '), facts: { ...facts, ...(not && { yes: false }) }, links };
}

const lineOf = (basis: Basis, cheque: Chek): string =>
  `${chequeName(cheque)}: ${basis.money.own(cheque.mablagh, cheque.currencyId)}${basis.t('، ', ', ', '، ')}${(isChequeSettled(cheque) ? dayOf : dayOfDue)(basis, cheque.tarikhSarRasid)}`;

function ofMany({ basis }: Asked, cheques: readonly Chek[], isReceived: boolean): Answer {
  const { t, money } = basis;
  const rials = cheques.reduce((sum, one) => sum + rialsOf(basis, one), 0);
  const sum = money.ofRials(rials);
  const head = isReceived
    ? t(
        `${cheques.length} چک باز به تو می‌رسد، روی هم ${sum}:`,
        `${cheques.length} open cheques come to you, ${sum} in all:`,
        `لك ${cheques.length} شيكات مفتوحة، المجموع ${sum}:`,
      )
    : t(
        `${cheques.length} چک باز داده‌ای، روی هم ${sum}:`,
        `You gave ${cheques.length} open cheques, ${sum} in all:`,
        `عليك ${cheques.length} شيكات مفتوحة، المجموع ${sum}:`,
      );
  return {
    text: `${head}\n\n${listed(cheques.map((one) => lineOf(basis, one)))}`,
    facts: {
      rials,
      count: cheques.length,
      day: cheques[0]!.tarikhSarRasid,
      rows: cheques.map((one) => rowOf(basis, one)),
    },
    links: toList(basis),
  };
}

/** Sums of debts are without them. */
export function chequesBeside(basis: Basis): string {
  const given = basis.recordsOf('chek', Chek).filter((one) => !isChequeReceived(one) && !isChequeSettled(one));
  if (given.length === 0) return '';
  const sum = basis.money.ofRials(given.reduce((all, one) => all + rialsOf(basis, one), 0));
  return basis.t(`چک‌هایی که داده‌ای: ${sum} دیگر.`, `Cheques you gave: another ${sum}.`, `وشيكات عليك: ${sum} أخرى.`);
}

const latest = 5;
export const bounced = /برگشت(?:ی|\s?خورد)|bounced|مرتجع|راجع|مردود|[اإ]رتد/iu;

/** "چک برگشتی داریم؟": how all of them went. */
function howTheyWent({ basis }: Asked, all: readonly Chek[]): Answer {
  const { t } = basis;
  const [bounced, cashed, open] = [
    all.filter(({ vaziat }) => vaziat === 'bargashti'),
    all.filter(({ vaziat }) => vaziat === 'vosul_shode').slice(-latest),
    all.filter((one) => !isChequeSettled(one)),
  ];
  const part = (head: string, some: readonly Chek[]) =>
    some.length > 0 ? `${head}\n\n${listed(some.map((one) => lineOf(basis, one)))}` : '';
  const none = t('هیچ چکی برگشت نخورده است.', 'No cheque bounced.', 'لم يُردّ أي شيك.');
  return {
    text: [
      part(t('برگشت خورده:', 'Bounced:', 'المردودة:'), bounced) || none,
      part(t('وصول شده:', 'Cashed:', 'المصروفة:'), cashed),
      part(t('هنوز باز:', 'Still open:', 'ما زالت مفتوحة:'), open),
    ]
      .filter(Boolean)
      .join('\n\n'),
    facts: { yes: bounced.length > 0, count: bounced.length, rows: bounced.map((one) => rowOf(basis, one)) },
    links: toList(basis),
  };
}

const byDay = (a: Chek, b: Chek) => dayNumber(a.tarikhSarRasid) - dayNumber(b.tarikhSarRasid);

const cheque: Tell = (asked) => {
  const { basis, form, slots } = asked;
  const { t } = basis;
  const all = basis.recordsOf('chek', Chek).toSorted(byDay);
  const found = meantIn(asked, all);
  if (isAnswer(found)) return found;
  const isNamed = found.length < all.length;
  const isOfBounced = form === 'cheque.cashed' || bounced.test(asked.text);
  if (isOfBounced && !isNamed && all.length > 1) return howTheyWent(asked, all);
  const open = found.filter((one) => !isChequeSettled(one));
  const given = open.filter((one) => !isChequeReceived(one));
  const got = open.filter(isChequeReceived);
  const period = slots.period('due') ?? slots.period('when', true);
  const next = all.find((one) => !isChequeSettled(one) && dayNumber(one.tarikhSarRasid) >= dayNumber(basis.now));
  if (period && found.length === 0 && next) {
    const line = lineOf(basis, next);
    return {
      text: t(
        `${period.name} چکی نداری. بعدی: ${line}.`,
        `${period.name}: no cheque is due. Next: ${line}.`,
        `${period.name}: لا شيك مستحقًا. التالي: ${line}.`,
      ),
      facts: { rials: 0, count: 0, day: next.tarikhSarRasid, rows: [] },
      links: toList(basis),
    };
  }
  const none: Answer = {
    text: t('هیچ چکی باز نیست.', 'You have no open cheque.', 'لا شيك مفتوح لديك.'),
    facts: { rials: 0, count: 0, rows: [] },
    links: toList(basis),
  };
  const isList = form.startsWith('cheques.');
  // "Which cheques come to me?" "When is the nearest of them cashed?"
  const isOfGot = asked.last?.form === 'cheques.got' && got.length > 0 && read(asked.text).has('soonest');
  const wanted = form === 'cheques.got' || isOfGot ? got : isList || given.length > 0 ? given : got;
  if (isNamed && (open.length > 0 ? open : found).length === 1) return ofOne(asked, (open[0] ?? found[0])!);
  if (wanted.length > 0) {
    // "چک بعدیم کیه؟" is after one, "چه چک‌هایی دادم" after all.
    const answer = isList || isNamed ? ofMany(asked, wanted, isChequeReceived(wanted[0]!)) : ofOne(asked, wanted[0]!);
    const others = isList ? (form === 'cheques.got' ? given : got) : [];
    if (others.length === 0) return answer;
    return { ...answer, text: `${answer.text}\n\n${ofMany(asked, others, form !== 'cheques.got').text}` };
  }
  return isNamed && found[0] ? ofOne(asked, found.at(-1)!) : none;
};

const uses: readonly SlotName[] = ['what', 'who', 'amount'];
const source = 'list_cheques';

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
