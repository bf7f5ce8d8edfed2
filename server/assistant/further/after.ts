// "خب الان چقدر موند؟" after a payment or a transfer that was told and is not in the books yet: what is left with it.

import { dayNumber } from '#core/model/day-number.ts';
import type { Basis } from '#server/features/plan/basis.ts';
import type { Piece } from '../household.ts';
import { sameWord } from '../lexicon/same-words.ts';
import { countedName, thingOf } from '../owning/estate.ts';
import { isAccount, type Reading } from '../reading.ts';
import { goingOnWith, type Outcome, type Spoken, type Talk } from '../talk.ts';
import type { Answer } from '../tool.ts';
import { accountsOf, linkTo } from '../tools/accounts.ts';
import { type Entry, entriesOf } from '../tools/ledger/entries.ts';
import { sayingsIn } from '../tools/ledger/said.ts';
import { openDebts } from '../tools/open-debts.ts';
import { saidWith, linkTo as thingLink } from '../tools/things/thing.ts';
import { readFor } from '../understand.ts';
import { isPartOfDebt } from './debts.ts';
import { openForm } from './open-form.ts';

/**
 * Works out what remains once a proposal that is still open is carried out: of a debt or loan, on
 * an account, or of a thing that was sold. The functions read the open form's answer, take the
 * effect from its action or its first link, and apply it to the figures in the books without
 * writing anything. The exported afterwards tries a sale and the other creditors first, then
 * decides between the debt that was paid and the account that was touched. owedWithIt stands apart
 * and adds a newly told debt to those already recorded. Undefined means that the question is not
 * of this kind.
 */
interface Payment {
  readonly id: string;
  /** Undefined where all of it was paid. */
  readonly rials: number | undefined;
}

/** Debts are paid in a form to which the answer leads, installments by what it proposes. */
function paymentIn({ action, links = [] }: Answer): Payment | undefined {
  if (action?.type === 'create_installment_payment')
    return { id: String(action.payload.aghsatId), rials: Number(action.payload.amount) };
  // Only the first link is looked at. Without an amount in its query the payment stands for the
  // whole debt, which is why rials stays undefined and does not become zero.
  const [, id, query] = /^\/app\/talab\/([^?]+)\?(.*ask=paid.*)$/.exec(links[0]?.route ?? '') ?? [];
  if (!id) return;
  const amount = new URLSearchParams(query).get('amount');
  return { id: decodeURIComponent(id), rials: amount === null ? undefined : Number(amount) };
}

/**
 * Says what is left of a debt after the payment, worded by whether it is a loan, owed to us or
 * owed by us.
 */
function leftOf({ t, money, now }: Basis, { kind, flow, name, left, payments }: Entry, paid: Payment): string {
  // A payment of the same sum on the same day is taken as this one already saved; without this
  // check it would be subtracted twice.
  const isSaved = payments.some(({ at, rials }) => rials === paid.rials && dayNumber(at) === dayNumber(now));
  // With 500 left, a payment of 200 leaves 300, one without a sum leaves 0, and one of 600 also
  // leaves 0 because the result never goes below zero.
  const rials = isSaved ? left : Math.max(left - (paid.rials ?? left), 0);
  const rest = money.ofRials(rials);
  if (rials === 0)
    return kind === 'loan'
      ? t(
          `با این پرداخت چیزی از «${name}» نمی‌ماند.`,
          `With this payment nothing of “${name}” is left.`,
          `بهذه الدفعة لا يبقى شيء من «${name}».`,
        )
      : t(
          `با این پرداخت با ${name} بی‌حسابی.`,
          `With this payment you and ${name} are even.`,
          `بهذه الدفعة لا يبقى حساب مع ${name}.`,
        );
  if (kind === 'loan')
    return t(
      `با این پرداخت ${rest} از «${name}» می‌ماند.`,
      `With this payment ${rest} of “${name}” is left.`,
      `بهذه الدفعة يبقى ${rest} من «${name}».`,
    );
  return flow === 'in'
    ? t(
        `با این پرداخت ${name} هنوز ${rest} بدهکار است.`,
        `With this payment ${name} still owes you ${rest}.`,
        `بهذه الدفعة يبقى على ${name} ${rest}.`,
      )
    : t(
        `با این پرداخت هنوز ${rest} به ${name} بدهکاری.`,
        `With this payment you still owe ${name} ${rest}.`,
        `بهذه الدفعة يبقى عليك ${rest} لـ${name}.`,
      );
}

/** What the proposal takes from each account, or puts there. */
function changesIn({ action }: Answer): ReadonlyMap<string, number> {
  // Money leaving an account is negative and money arriving is positive: a transfer of 100 gives
  // -100 for the source and 100 for the target. Any other kind of action gives an empty map, so
  // balanceAfter finds no account to speak of.
  const { accountId, toAccountId, amount, kind } = action?.payload ?? {};
  const rials = Number(amount);
  if (action?.type === 'create_transfer')
    return new Map([
      [String(accountId), -rials],
      [String(toAccountId), rials],
    ]);
  const isRecord = action?.type === 'create_transaction' && accountId;
  return new Map(isRecord ? [[String(accountId), kind === 'daramad' ? rials : -rials]] : []);
}

/** "عباس دو تومنشو داد" pays back what nobody wrote down. */
function unrecorded({ t }: Basis, { action }: Answer, { words }: Reading): Answer | undefined {
  // The words are those of the message that opened the form, not of the present question, since it
  // is there that paying back was mentioned.
  const { description: name } = action?.payload ?? {};
  if (action?.type !== 'create_transaction' || !name || !words.some(({ word }) => isPartOfDebt(word))) return;
  const text = t(
    `برای «${name}» طلب یا بدهی ثبت نشده است.`,
    `No debt is recorded with “${name}”.`,
    `لا دين مسجل مع «${name}».`,
  );
  return { text, links: [{ title: t('طلب و بدهی', 'Debts', 'الديون'), route: '/app/talab' }] };
}

function balanceAfter(basis: Basis, reading: Reading, told: Answer): Answer | undefined {
  const { t, money } = basis;
  const changes = changesIn(told);
  // Collects the ids that were named and that the proposal touches; the set keeps an account named
  // twice from counting as two.
  const named = new Set(
    reading.pieces.flatMap((piece) =>
      [...piece.named, ...piece.parts].flatMap(({ id }) => (changes.has(id) ? id : [])),
    ),
  );
  // Two touched accounts leave it open which one is meant, and a question that names only
  // something else is not about this proposal.
  if (named.size > 1 || (reading.pieces.length > 0 && named.size === 0)) return;
  // With no account named, the first change decides, which for a transfer is the account the money
  // leaves.
  const [id] = named.size === 1 ? named : changes.keys();
  const account = accountsOf(basis).find((one) => one.id === id);
  // "الان کلا چقدر داریم؟" is about all of them.
  const isOfAll = reading.heard.some(({ marks }) => marks.includes('all') || marks.includes('total'));
  if (!account || isOfAll) return;
  const rials = account.rials + changes.get(account.id)!;
  // The first figure is the size of the new balance, the second what the account holds now. With
  // 300 there and 500 to be paid the new balance is -200, told as 300 held and 200 missing.
  const [rest, has] = [Math.abs(rials), account.rials].map((sum) => money.ofRials(sum));
  const text =
    rials < 0
      ? t(
          `کافی نیست: در «${account.name}» ${has} هست و ${rest} کم می‌آید.`,
          `It is not enough: “${account.name}” holds ${has}, ${rest} would be missing.`,
          `لا يكفي: في «${account.name}» ${has} وينقص ${rest}.`,
        )
      : t(
          `وقتی ثبتش کنی، در «${account.name}» ${rest} می‌ماند.`,
          `Once you have saved it, “${account.name}” holds ${rest}.`,
          `بعد حفظه يبقى في «${account.name}» ${rest}.`,
        );
  return { text, links: [linkTo(account)] };
}

/** "چندتا سکه موند؟" after some were sold. */
function keptAfterSale(talk: Talk, { text, heard }: Reading, last: Spoken): Outcome | undefined {
  const isAsked = heard.some(({ marks }) => marks.some((mark) => mark === 'left' || mark === 'own')) && many.test(text);
  const { action } = (isAsked ? openForm(talk)?.answer : undefined) ?? {};
  if (action?.type !== 'create_asset_sale') return;
  const { basis } = talk.listener;
  const { t } = basis;
  const { assetTypeId, quantity } = action.payload;
  const thing = thingOf(basis, String(assetTypeId));
  if (!thing?.quantity) return;
  // The books still count the sold pieces, so they are taken off here: 10 coins less 3 sold gives
  // 7, and never fewer than 0.
  const rest = countedName(basis, thing, Math.max(thing.quantity - Number(quantity), 0));
  const answer = t(
    `وقتی ثبتش کنی، ${rest} می‌ماند.`,
    `Once you have saved it, ${rest} is left.`,
    `بعد حفظه يبقى ${rest}.`,
  );
  return goingOnWith(last, 'holding', { text: answer }, 'list_assets');
}
const many = /(?<!\p{L})(?:چند|چقد|چن)\p{L}*|how (?:many|much)|كم/iu;

/** "دیگه به کی بدهکارم؟" after one of them was paid. */
function othersOwed(talk: Talk, { text, pieces, times, heard }: Reading, last: Spoken): Outcome | undefined {
  const isAsked = heard.some(({ marks }) => marks.includes('owing')) && anybody.test(text);
  const form = isAsked && pieces.length + times.length === 0 ? openForm(talk) : undefined;
  const { basis } = talk.listener;
  const paid = form && paymentIn(form.answer);
  // Only a debt of our own fits, since the question is whom we still owe.
  const entry = paid && entriesOf(basis).find(({ id, flow }) => id === paid.id && flow === 'out');
  const told = entry && talk.askedAt([], text).answer;
  if (!entry || !told) return;
  // The general answer comes from the books and may still list this creditor at the old sum. Those
  // lines are dropped, and the sentence from leftOf stands in their place at the top.
  const lines = told.text.split('\n').filter((line) => !line.includes(entry.name));
  return goingOnWith(last, 'who_owes', {
    ...told,
    text: [leftOf(basis, entry, paid), lines.join('\n')].filter(Boolean).join('\n\n'),
  });
}
const anybody = /(?<!\p{L})(?:کسی|کی|کیا|هیچ\s?کس|کس\s?دیگه)(?!\p{L})|anybody|anyone|who|أحد|لمن/iu;

/**
 * The three parameters must stand in just this order in the route, and the person is compared as
 * written there, without decoding.
 */
const newDebt = /[?&]new=(talab|bedehi)&amount=(\d+)&who=([^&]+)/;
const asksDebt = /(?:چقد|چند|جمع|کل).*(?:بدهکار|طلب|می\s?\u200c?ش|شد)|(?:بدهکار|طلب).*(?:چقد|چند|جمع|کل)/u;

/** "کلا چقدر بهش بدهکارم؟" after a loan that was just told and is not in the books yet. */
export function owedWithIt(talk: Talk, { text, times, amounts }: Reading, last: Spoken): Outcome | undefined {
  const form = asksDebt.test(text) && times.length + amounts.length === 0 ? openForm(talk) : undefined;
  const [, kind, sum, person] = newDebt.exec(form?.answer.links?.[0]?.route ?? '') ?? [];
  const { basis } = talk.listener;
  const isOwn = kind === 'bedehi';
  // Debts in the other direction are left out, so what the person owes us is never added to what
  // we owe them.
  const known = openDebts(basis).filter((debt) => debt.personId === person && debt.isOwn === isOwn);
  const [one] = known;
  // With nothing recorded before, there is no total to build and the question is left to others.
  if (!one) return;
  const { t, money } = basis;
  // The sum starts from the new debt: 200 and 300 in the books and 100 just told make 600. The
  // list after it names the new one last, without a note.
  const all = money.ofRials(known.reduce((total, { rials }) => total + rials, Number(sum)));
  const each = [
    ...known.map(({ note, rials }) => [money.ofRials(rials), note && `(${note})`].filter(Boolean).join(' ')),
    money.ofRials(Number(sum)),
  ].join(t(' و ', ' and ', ' و'));
  const answer = isOwn
    ? t(
        `با این یکی روی هم ${all} به ${one.who} بدهکاری: ${each}.`,
        `With this one you owe ${one.who} ${all}: ${each}.`,
        `مع هذا الدين عليك لـ${one.who} ${all}: ${each}.`,
      )
    : t(
        `با این یکی ${one.who} روی هم ${all} به تو بدهکار است: ${each}.`,
        `With this one ${one.who} owes you ${all}: ${each}.`,
        `مع هذا الدين على ${one.who} ${all}: ${each}.`,
      );
  return goingOnWith(last, 'ledger', { text: answer });
}

/**
 * Marks of questions that may also speak of what is left but want something else, such as a number
 * of steps, a date or a budget; one of them is enough for afterwards to step back.
 */
const otherwise = 'steps howMany stepsLeft count when whenIs budget aDay spending if ends without omit who'.split(' ');

/** "الان چقد دیگه باید بده" */
const stillToPay = /(?<!\p{L})(?:چقد\S*|چند\S*)\s(?:\S+\s)?(?:دیگه|دیگر|هنوز)\s(?:\S+\s)?باید(?!\p{L})/u;

export function afterwards(talk: Talk, reading: Reading, last: Spoken): Outcome | undefined {
  const more = keptAfterSale(talk, reading, last) ?? othersOwed(talk, reading, last);
  if (more) return more;
  const { basis } = talk.listener;
  const sayings = sayingsIn(reading, basis);
  const isAsked =
    stillToPay.test(reading.text) || saidWith(sayings, 'left', 'even', 'owing', 'owed', 'balance').length > 0;
  // The only time allowed is a day that contains the present moment. Tomorrow is refused, and so
  // is a whole month even if today lies in it.
  const isLater = reading.times.some(
    ({ period: { kind, from, to } }) => kind !== 'day' || +from > basis.now || +to <= basis.now,
  );
  const isNot = isLater || reading.amounts.length > 0 || saidWith(sayings, ...otherwise).length > 0;
  const form = isAsked && !isNot ? openForm(talk) : undefined;
  if (!form) return;
  const { answer: told, turn } = form;
  const paid = paymentIn(told);
  const entry = paid && entriesOf(basis).find(({ id }) => id === paid.id);
  // "دیگه جز مینا به کسی بدهکار نیستیم؟" is about others.
  const isOther = ({ from, to }: Piece) =>
    !reading.words.slice(from, to).some(({ word }) => entry?.called.has(sameWord(word)));
  // A piece that is no account and shares no word with the names of the paid debt is about
  // somebody else.
  if (entry && reading.pieces.some((piece) => !isAccount(reading, piece) && isOther(piece))) return;
  // Without a debt in the books, or when the question names nothing but accounts, the answer is a
  // balance. A missing debt is mentioned first, because a new balance would hide that nothing was
  // paid off.
  if (!entry || (reading.pieces.length > 0 && reading.pieces.every((piece) => isAccount(reading, piece)))) {
    const answer = unrecorded(basis, told, readFor(talk.listener, turn.question)) ?? balanceAfter(basis, reading, told);
    return answer && goingOnWith(last, 'balances', answer);
  }
  return goingOnWith(last, 'ledger', { text: leftOf(basis, entry, paid), links: [thingLink(entry.thing)] });
}
