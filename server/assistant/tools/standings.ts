// What is open between the household and one person, or everybody.
import { wealthOf } from '#core/model/advice/figures.ts';
import { chequeInRials, chequeName, isChequeReceived, isChequeSettled } from '#core/model/cheques.ts';
import { isDebtOwed, repaymentProgress } from '#core/model/debts.ts';
import { nextDueDate } from '#core/model/installments/due-dates.ts';
import { isReceivable, isSettled, planRemaining } from '#core/model/installments/plan.ts';
import { formatJalaliDateShort } from '#core/model/jalali.ts';
import { Aghsat } from '#core/model/records/aghsat.ts';
import { Chek } from '#core/model/records/chek.ts';
import { Contract, contactName } from '#core/model/records/contract.ts';
import { Talab, TalabPardakht } from '#core/model/records/talab.ts';
import { booksFor } from '#server/features/advice/advice.ts';
import type { Basis } from '#server/features/plan/basis.ts';
import type { Named } from '../household.ts';
import type { Question } from '../question.ts';
import type { Heard } from '../reading.ts';
import { type Answer, listed } from '../tool.ts';
import { isTitle } from '../words/people.ts';
import { inRialsOf, nameOfDue } from './due-query.ts';
import { movedFor } from './things/clearing.ts';
import { lineOfShare, sharedWith } from './things/groups.ts';

/**
 * A debt nothing was paid on has no entry here, so callers read it with `?? []`. The map is built
 * anew on each call.
 */
export const paymentsOfDebts = ({ recordsOf }: Basis) =>
  Map.groupBy(recordsOf('talab-pardakht', TalabPardakht), ({ talabId }) => talabId);

/**
 * One listed mark is enough. `standings` looks up the last payment only when a payment is heard
 * and nothing that `isOpen` matches is heard with it.
 */
const isPayment = ({ marks }: Heard) => marks.some((mark) => ['came', 'gave', 'gaveBack'].includes(mark));

/**
 * Any one of these turns the question to what is still due, so it outweighs a payment heard in the
 * same words.
 */
const isOpen = ({ marks }: Heard) =>
  marks.some((mark) => ['sum', 'may', 'must', 'does', 'future', 'owed', 'owing'].includes(mark));

/** When money last went between the household and somebody, for what is still open or was settled since. */
function lastPaid({ basis, reading }: Question, { id, name }: Named): Answer | undefined {
  const { recordsOf, t, money, now, language } = basis;
  // Which way the money went: out if giving is heard or the word "i" is there, otherwise in. It
  // picks both the records to search and the sentence to answer with.
  const isOut =
    reading.heard.some(({ marks }) => marks.includes('gave')) || reading.words.some(({ word }) => word === 'i');
  const paid = paymentsOfDebts(basis);
  // Repayments of a debt the household owes go out, and those of a debt owed to it come in, so
  // debts must match `isOut` and receivable plans its opposite. Settled records are kept on
  // purpose, and plan items without a payment date give nothing. Sums are formatted at once in
  // their own currency, because only the dates are compared.
  const all = [
    ...recordsOf('talab', Talab)
      .filter((debt) => debt.mokhatab?.id === id && isDebtOwed(debt) === isOut)
      .flatMap((debt) =>
        (paid.get(debt.id) ?? []).map(({ tarikh, mablagh }) => ({
          at: tarikh,
          sum: money.own(mablagh, debt.currencyId),
        })),
      ),
    ...recordsOf('aghsat', Aghsat)
      .filter((plan) => plan.contractId === id && isReceivable(plan) !== isOut)
      .flatMap((plan) =>
        plan.items.flatMap(({ tarikhPardakht: at, mablagh }) =>
          at ? [{ at, sum: money.own(mablagh, plan.currencyId) }] : [],
        ),
      ),
  ].sort((a, b) => Date.parse(b.at) - Date.parse(a.at));
  // The newest comes first, and on equal dates a debt's repayment stands before an installment, as
  // the sort is stable.
  const [last] = all;
  // Without any payment `standings` goes on to what is still open.
  if (!last) return;
  const day = formatJalaliDateShort(last.at, now, language);
  return {
    text: isOut
      ? t(
          `آخرین بار ${day} به ${name} پول دادی: ${last.sum}.`,
          `You last paid ${name} on ${day}: ${last.sum}.`,
          `آخر مرة دفعت لـ${name} كانت ${day}: ${last.sum}.`,
        )
      : t(
          `${name} آخرین بار ${day} پول داد: ${last.sum}.`,
          `${name} last paid on ${day}: ${last.sum}.`,
          `آخر مرة دفع فيها ${name} كانت ${day}: ${last.sum}.`,
        ),
    links: [{ title: t('بدهی و طلب', 'Debts', 'الديون'), route: '/app/talab' }],
  };
}

/**
 * The text shows an amount in its own currency, so the same amount is kept in rials for adding up
 * in `totalOf`.
 */
interface Line {
  readonly text: string;
  readonly rials: number;
}

/** Cheques that are still to be cashed. */
const chequesHeld = (basis: Basis, person: Named | undefined): readonly Line[] =>
  basis
    .recordsOf('chek', Chek)
    .filter((cheque) => isChequeReceived(cheque) && !isChequeSettled(cheque) && !movedFor(basis, cheque))
    .filter((cheque) => !person || chequeName(cheque) === person.name)
    .map((cheque) => ({
      text: `${nameOfDue(basis, { kind: 'chek', title: chequeName(cheque) })}: ${basis.money.own(cheque.mablagh, cheque.currencyId)}`,
      rials: chequeInRials(cheque, inRialsOf(basis)),
    }));

/** "چقدر طلب داریم": all that the lines below come to. */
function totalOf(basis: Basis, isOthers: boolean, cheques: readonly Line[]): string {
  const { recordsOf, t, money, now } = basis;
  const books = booksFor(basis, now);
  const paid = paymentsOfDebts(basis);
  // The sum starts from what is owed in groups and not from 0: with 500 there and debts of 300 and
  // 200 left, it comes to 1000. What is left counts, not the first amount, and a debt that cannot
  // be turned into rials adds 0.
  const owing = recordsOf('talab', Talab)
    .filter(isDebtOwed)
    .map((debt) => inRialsOf(basis)(repaymentProgress(debt, paid.get(debt.id) ?? []).remaining, debt.currencyId) ?? 0)
    .reduce((sum, rials) => sum + rials, books.groups.owes);
  // The caller hands over an empty list unless cheques were asked about, and then this is 0.
  const held = cheques.reduce((sum, { rials }) => sum + rials, 0);
  // Assets, goals and deposits are emptied before the call, so that the household's own holdings
  // do not swell what others owe.
  const owed = wealthOf({ ...books, assets: 0, goals: [], deposits: [] }).assets + held;
  const sum = money.ofRials(isOthers ? owed : owing);
  return isOthers
    ? t(`روی هم ${sum} طلب داری.`, `Others owe you ${sum} in all.`, `لك ${sum} إجمالًا.`)
    : t(`روی هم ${sum} به دیگران بدهکاری.`, `You owe others ${sum} in all.`, `عليك للآخرين ${sum} إجمالًا.`);
}

/** "سر به سر": what is left once both sides are held against each other. */
export function evenWith(basis: Basis, { id, name }: Named): string {
  const { recordsOf } = basis;
  const inRials = inRialsOf(basis);
  const paid = paymentsOfDebts(basis);
  // What they owe counts above 0 and what is owed to them below it: 500 from them and 200 to them
  // give 500 - 200 = 300, which `netWith` words as their debt.
  const between = recordsOf('talab', Talab)
    .filter(({ mokhatab }) => mokhatab?.id === id)
    .map((debt) => {
      const rials = inRials(repaymentProgress(debt, paid.get(debt.id) ?? []).remaining, debt.currencyId) ?? 0;
      return isDebtOwed(debt) ? -rials : rials;
    });
  // Only plans that bring money in are added, so these can raise the net but stand for nothing the
  // household pays.
  const plans = recordsOf('aghsat', Aghsat)
    .filter((plan) => isReceivable(plan) && plan.contractId === id)
    .map((plan) => inRials(planRemaining(plan), plan.currencyId) ?? 0);
  return netWith(
    basis,
    name,
    [...between, ...plans].reduce((sum, rials) => sum + rials, 0),
  );
}

/** @param net above 0 for what they owe */
export function netWith({ t, money }: Basis, name: string, net: number): string {
  // The sentence says who owes whom, so the sign is dropped: -300 is told as 300 owed to them.
  const sum = money.ofRials(Math.abs(net));
  return net >= 0
    ? t(
        `سر به سر، ${name} ${sum} به تو بدهکار است.`,
        `All in all, ${name} owes you ${sum}.`,
        `بالمحصلة، ${name} مدين لك بـ${sum}.`,
      )
    : t(
        `سر به سر، به ${name} ${sum} بدهکاری.`,
        `All in all, you owe ${name} ${sum}.`,
        `بالمحصلة، عليك لـ${name} ${sum}.`,
      );
}

/**
 * Either something is to be given to us, or our money is in somebody's hands. The lookaheads for
 * letters keep "بده" from matching inside "بدهکار"; `\b` would not do, since it knows only Latin
 * letters.
 */
const toUs =
  /(?:(?:بهم|بهمون|به ما|به من)\s(?:\S+\s)*|(?:باید|قراره)\s(?:پس\s|پول\s)*)(?:بده|بدهد|بدن|بدهند|بپردازد|برگردون\S*)(?!\p{L})|(?<!\p{L})پول(?:م|مون|ام|امون|\sما|\sمن)\s(?:\S+\s)*(?:دست|پیش)\s/u;

/** "به مینا خانوم چقدر باید بدن", "به مینا چقدر بدهکارن": whoever gives it, it goes to her. */
const isDueTo = ({ text, pieces, words }: Question['reading'], id: string): boolean =>
  /(?<!\p{L})(?:باید|بدهکار\S*)(?!\p{L})/u.test(text) &&
  !/(?<!\p{L})(?:داد|گرفت|قرض)|(?:بهم|بهمون|به ما|به من)(?!\p{L})/u.test(text) &&
  pieces.some(
    ({ from, named, parts }) =>
      [...named, ...parts].some((one) => one.id === id) &&
      words.slice(0, from).findLast(({ word }) => !isTitle(word))?.word === 'به',
  );

/** "قرض‌هایی که داده‌ایم" are to come back. */
const haveLent = /(?<!\p{L})قرض\S*\s(?:که\s)?(?:به\s\S+\s)?داد(?:م|یم|ه[\s\u200c]?(?:ام|ایم))(?!\p{L})/u;

/**
 * Tied to the end of the text, so the verb of paying must close the question, with at most "یا نه"
 * and question marks after it.
 */
const hasPaid = /(?<!\p{L})(?:داد|ریخت|[آا]ورد|پرداخت|(?:پرداخت|واریز) کرد)ه?(?:\sیا نه)?[؟?\s]*$/u;

/** With one person, with all that owe something, or with all to whom something is owed. */
export function standings(question: Question): Answer | undefined {
  const { basis } = question;
  const { recordsOf, t, money, now, language } = basis;
  // Undefined means everybody, and much below depends on it: due days, notes and the net are for
  // one person, totals and shared bills for all.
  const person = question.named('person');
  // "رضا کی پول داد؟" is about what was, "کی میده" about what is to come.
  const { heard: saidHere, laterAt = 0 } = question.reading;
  // "چقدر بدهکاره" was asked before, and now "کی پول داد".
  const heard = saidHere.filter(({ from }) => from >= laterAt);
  // "When will Reza pay" also has a verb of paying, but must not be answered with his last
  // payment.
  const isAhead = /\bwill\b/i.test(question.text);
  const last =
    person && !isAhead && heard.some(isPayment) && !heard.some(isOpen) ? lastPaid(question, person) : undefined;
  if (last && question.has('last', 'when', 'came', 'gave', 'paid', 'got', 'gaveBack')) return last;
  const isWhen = person !== undefined && question.has('when', 'ends', 'dues');
  // "رضا قرضشو پس داد" asks for nothing.
  const isBack = person !== undefined && question.has('sum') && question.has('gaveBack', 'paid');
  // "دنگ مینا" is what is open with her.
  const isShared = question.has('shared') && person === undefined;
  // "طلبکارام" are those who want money.
  // "با مینا چند چندیم" asks for both sides.
  const isEven = /چند\s?چندی?م|\sیا\s/.test(question.text);
  const isLent = haveLent.test(question.text);
  const isToThem = person !== undefined && isDueTo(question.reading, person.id);
  // The side of what the household owes. Being due to the named person is enough; otherwise words
  // for owing count only where nothing is said of being owed.
  const isOwn = (isToThem || (question.has('owing', 'creditors') && !question.has('owed'))) && !isEven && !isLent;
  // "مینا چقدر دیگه باید بهمون بده"
  const isToUs = isLent || toUs.test(question.text);
  // Never true together with `isOwn`. When both are false, both sides are listed.
  const isOthers = (question.has('owed') || isToUs) && !isOwn && !isEven;
  const paid = paymentsOfDebts(basis);
  // "بدهی‌های این ماه": those that fall due then, and what is late besides.
  const period = question.reading.times.length > 0 ? question.coming : undefined;
  // "مینا پول این ماهشو داده؟" asks what she paid, and not what falls due.
  const isOfPayment = person !== undefined && hasPaid.test(question.text);
  // A period that is already over, or a question whether somebody has paid, is not about open
  // sums, so it gets no answer here.
  if (period && (+period.to <= now || isOfPayment)) return;
  // There is no lower bound, which lets late debts in. The end itself is outside, and a debt
  // without a due date is left out once a period is asked for.
  const isThen = (date: string | null) => !period || (date !== null && Date.parse(date) < +period.to);
  /** "مینا چقدر بدهکاره" leaves out what is owed to her, where she owes anything. */
  const owesOn = (isOut: boolean) =>
    (!isOut && recordsOf('aghsat', Aghsat).some((plan) => isReceivable(plan) && plan.contractId === person?.id)) ||
    recordsOf('talab', Talab).some((debt) => debt.mokhatab?.id === person?.id && isDebtOwed(debt) === isOut);
  // Keyed by the finished line, because the lists below hold nothing but text.
  const sums = new Map<string, number>();
  /** "کی بیشتر از همه بدهکاره" begins with the largest. */
  const worth = (text: string, amount: number, currencyId: string | null) => {
    sums.set(text, inRialsOf(basis)(amount, currencyId ?? '') ?? 0);
    // Handed back unchanged, so a line can be noted and returned in one step.
    return text;
  };
  const open = recordsOf('talab', Talab).flatMap((debt) => {
    const { remaining, paid: returned } = repaymentProgress(debt, paid.get(debt.id) ?? []);
    const name = debt.mokhatab ? contactName(debt.mokhatab) : '';
    const amount = money.own(remaining, debt.currencyId);
    // An empty string stands for "not asked" or "no date"; it passes through `day &&` below and
    // adds nothing to the sentence.
    const day = isWhen && debt.sarResid ? formatJalaliDateShort(debt.sarResid, now, language) : '';
    const back = isBack && returned > 0 ? money.own(returned, debt.currencyId) : '';
    const gone = back && t(`، ${back} پس داده شده`, `, ${back} was paid back`, `، سُدّد منه ${back}`);
    // The note is shown for one person only, which keeps the list of everybody short.
    const why = person && debt.tozihat ? ` (${debt.tozihat})` : '';
    const until = day && t(`، سررسید ${day}`, `, due ${day}`, `، يستحق ${day}`);
    // Dropped are settled debts, all debts when only shared bills are asked for, those outside the
    // period and those of other people.
    if (remaining <= 0 || isShared || !isThen(debt.sarResid) || (person && debt.mokhatab?.id !== person.id)) return [];
    const isOtherSide = isDebtOwed(debt) ? isOthers : isOwn;
    // For everybody the other side always goes. For one person it goes only if there is a record
    // on the side asked about: asked what Mina owes, "You owe Mina 200" stays where she has no
    // debt to us, and goes where she has one of 500.
    if (isOtherSide && (!person || owesOn(!isDebtOwed(debt)))) return [];
    const text = isDebtOwed(debt)
      ? t(
          `به ${name} ${amount} بدهکاری${gone}${until}${why}`,
          `You owe ${name} ${amount}${gone}${until}${why}`,
          `عليك لـ${name} ${amount}${gone}${until}${why}`,
        )
      : t(
          `${name} ${amount} به تو بدهکار است${gone}${until}${why}`,
          `${name} owes you ${amount}${gone}${until}${why}`,
          `${name} مدين لك بـ${amount}${gone}${until}${why}`,
        );
    // Ranked by what is left, so a large debt that is nearly paid back stands low.
    return worth(text, remaining, debt.currencyId);
  });
  const contacts = new Map(recordsOf('contract', Contract).map((one) => [one.id, contactName(one)]));
  // Money coming back in installments belongs to the others' side, so `isOwn` leaves it out. With
  // a period no plan is listed at all.
  const paidBack = recordsOf('aghsat', Aghsat)
    .filter((plan) => isReceivable(plan) && !isSettled(plan) && !isOwn && !isShared)
    .filter(({ contractId }) => !period && (!person || contractId === person.id))
    .map((plan) => {
      const amount = money.own(planRemaining(plan), plan.currencyId);
      const next = isWhen ? nextDueDate(plan) : null;
      const day = next ? formatJalaliDateShort(next, now, language) : '';
      const until = day && t(`، قسط بعدی ${day}`, `, next installment ${day}`, `، القسط القادم ${day}`);
      // A plan without a known contact is told by its title alone.
      const who = contacts.get(plan.contractId ?? '');
      const text = who
        ? t(
            `${who} ${amount} به تو بدهکار است («${plan.title}»)${until}`,
            `${who} owes you ${amount} (“${plan.title}”)${until}`,
            `${who} مدين لك بـ${amount} («${plan.title}»)${until}`,
          )
        : t(
            `از «${plan.title}» ${amount} به تو برمی‌گردد${until}`,
            `${amount} of “${plan.title}” is still to come back to you${until}`,
            `بقي لك ${amount} من «${plan.title}»${until}`,
          );
      return worth(text, planRemaining(plan), plan.currencyId);
    });
  // Each side is left out when the opposite one is asked for; with neither asked for, both are
  // fetched.
  const shared = [...(isOthers ? [] : sharedWith(basis, true)), ...(isOwn ? [] : sharedWith(basis, false))];
  const groups = shared.map((one) => lineOfShare(basis, one));
  // "کل طلبمون با چکا چقدره"
  const cheques = isOthers && question.has('cheques') ? chequesHeld(basis, person) : [];
  // Shared bills are not tied to the person or the period asked about, so they are listed only
  // when neither is given.
  const all = [...open, ...paidBack, ...(person || period ? [] : groups), ...cheques.map(({ text }) => text)];
  // Lines without a noted worth, such as shared bills and cheques, count as 0 and come after those
  // that have one. Equal lines keep their order.
  const lines = question.has('most') ? all.toSorted((a, b) => (sums.get(b) ?? 0) - (sums.get(a) ?? 0)) : all;
  // Nothing on that side or at that time is no "even".
  const isOpenWith =
    recordsOf('talab', Talab).some(
      (debt) => debt.mokhatab?.id === person?.id && repaymentProgress(debt, paid.get(debt.id) ?? []).remaining > 0,
    ) || recordsOf('aghsat', Aghsat).some((plan) => plan.contractId === person?.id && !isSettled(plan));
  if (person && lines.length === 0 && isOpenWith) return;
  const nothing = person
    ? t(`با ${person.name} بی‌حسابی.`, `You and ${person.name} are even.`, `لا حساب مفتوح مع ${person.name}.`)
    : isOwn
      ? t('به کسی بدهکار نیستی.', 'You owe nobody anything.', 'لست مدينًا لأحد.')
      : isOthers
        ? t('کسی به تو بدهکار نیست.', 'Nobody owes you anything.', 'لا أحد مدين لك.')
        : t('با همه بی‌حسابی.', 'Nobody owes anybody anything.', 'لا حساب مفتوح مع أحد.');
  // A total needs one side to add up and more than one line, since a single line already says its
  // sum.
  const isSummed = question.has('sum', 'total') && !person && !period && lines.length > 1 && (isOthers || isOwn);
  // With a single line there is nothing to hold against it. This needs a person and `isSummed`
  // needs none, so only one of them can head the answer.
  const even =
    person && lines.length > 1 && (isEven || question.has('compare', 'account')) ? evenWith(basis, person) : undefined;
  // When neither heading applies, `false` is filtered out and the list stands alone without blank
  // lines before it.
  return {
    text:
      lines.length > 0
        ? [even ?? (isSummed && totalOf(basis, isOthers, cheques)), listed(lines)].filter(Boolean).join('\n\n')
        : nothing,
    links: [
      { title: t('بدهی و طلب', 'Debts', 'الديون'), route: '/app/talab' },
      { title: t('دنگ', 'Shared bills', 'الفواتير المشتركة'), route: '/app/dong' },
    ],
  };
}
