// Money that was lent to somebody or borrowed, and what came or went back of it. Debts have no card: the link opens their form with
// all that was said in it.
import { formatJalaliDateLong } from '#core/model/jalali.ts';
import { Aghsat } from '#core/model/records/aghsat.ts';
import { Talab } from '#core/model/records/talab.ts';
import type { Basis } from '#server/features/plan/basis.ts';
import { type Open, openWith, openWithPeople } from '../books/people.ts';
import { accountSaid, accountsNamed, sizesOf } from '../books/usual.ts';
import { type Answer, type Asked, inSlot, type Row, type SlotName, type Tell } from '../form.ts';
import { joined, missing } from '../say.ts';
import { shareOf } from '../slots/money.ts';
import { isCalled } from '../telling.ts';
import { isSelf } from '../words/people.ts';
import { cardForms, dueOf, filledIn, momentOf, nameOf, oneOf, onItsPage, sumOf, sumSaid, whichSum } from './card.ts';
import {
  directionIn,
  isOfDebt,
  isPaidByMe,
  isYetToCome,
  mayBeGift,
  promises,
  remains,
  speaksOfDebt,
  tellsReturn,
} from './direction.ts';

const sumOfAll = (all: readonly Open[]): number => all.reduce((sum, { rials }) => sum + Math.abs(rials), 0);

/** What people lend each other, in rials. */
const usualLoans = [10_000_000, 200_000_000];

const lent: Tell = (asked) => {
  const { basis, form, slots } = asked;
  const { t, money, language } = basis;
  const isOwn = form === 't.borrowed';
  const people = slots.all('who', 'who2');
  // "Amir gave 3 million to his brother": he keeps these books himself.
  const isMember = (who: string) => accountsNamed({ basis, slots }, who).length > 0;
  const said = people.find((who) => !isMember(who)) ?? people[0];
  if (!said) return missing(isOwn ? t('از چه کسی؟', 'From whom?', 'ممّن؟') : t('به چه کسی؟', 'To whom?', 'لمن؟'), 'who');
  // "She still owes me 3 million, and paid 1 million today"
  const sums = slots.in('amount').flatMap((mark) => {
    const money = shareOf(mark.said) ? undefined : slots.with([mark]).money();
    return money ? (sizesOf(money, usualLoans)[0] ?? []) : [];
  });
  if (sums.length > 1) {
    const which = whichSum(basis, [...sums, Math.abs(sums[0]! - sums[1]!)]);
    // "به خواهرم ۱ تومن قرض داده بودم، ۴۰۰ شو داد"
    return { ...which, rather: isOwn ? 't.paid_back' : 't.got_back', isEither: true };
  }
  // "Lunch was 1.4 million, he owes me half"
  const whole = sums[0] ?? asked.last?.facts.rials ?? 0;
  const rials = whole * (shareSaid(asked) ?? 0) || sumOf(asked, usualLoans);
  const [known, ...others] = slots.named(said, 'person');
  const person = others.length === 0 ? known : undefined;
  const name = person?.name ?? nameOf(basis, said);
  const due = dueOf(slots, basis.now);
  const why = joined(basis, slots.all('what', 'what2'));
  // "From me" names nobody's account.
  const account = accountSaid({ basis, slots: slots.with(slots.marks.filter(({ said }) => !isSelf(said))) });
  const sum = money.ofRials(rials);
  const until = due ? formatJalaliDateLong(due, language) : '';
  const [by, of] = [until && t(`، تا ${until}`, `, until ${until}`, `، حتى ${until}`), why && ` (${why})`];
  const from = account && t(`، حساب «${account.name}»`, `, account “${account.name}”`, `، حساب «${account.name}»`);
  const at = slots.has('when') ? momentOf(slots, basis.now).at : undefined;
  const day = at ? formatJalaliDateLong(at, language) : '';
  const then = day && t(`، در ${day}`, `, on ${day}`, `، في ${day}`);
  // Of goods only what is owed can be said.
  const told =
    why || /sold|فروخت|بعت/iu.test(asked.text)
      ? isOwn
        ? t(`به «${name}» ${sum} بدهکاری`, `You owe ${name} ${sum}`, `عليك لـ«${name}» ${sum}`)
        : t(`«${name}» ${sum} به تو بدهکار است`, `${name} owes you ${sum}`, `لك على «${name}» ${sum}`)
      : isOwn
        ? t(`از «${name}» ${sum} قرض گرفته‌ای`, `You borrowed ${sum} from ${name}`, `اقترضت ${sum} من «${name}»`)
        : t(`به «${name}» ${sum} قرض داده‌ای`, `You lent ${name} ${sum}`, `أقرضت «${name}» ${sum}`);
  // Where the person is not chosen, the note still says who it was.
  const note = [person ? '' : name, why].filter(Boolean).join(t('، ', ', ', '، '));
  const order = {
    ...{ new: isOwn ? 'bedehi' : 'talab', amount: rials, who: person?.id, name: person ? undefined : name },
    ...{ due: due?.toISOString(), note, account: account?.id },
    // Goods on credit move no money.
    moved: account && 1,
    on: account && at?.toISOString(),
  };
  const rows: readonly Row[] = person ? [{ kind: 'person', id: person.id, name, rials }] : [];
  const facts = { rials, ...(due && { day: due }), rows };
  const title = t('ثبت در بدهی و طلب', 'Record it under “Debts”', 'سجّله في «الديون»');
  // "۲ تومن دادم به امیر": between those who keep these books money may only have moved.
  const isOurs = !why && slots.all('who', 'who2').length === 1 && accountsNamed({ basis, slots }, said).length === 1;
  const [theirs, ours] = isOwn ? (['account', 'to'] as const) : (['to', 'account'] as const);
  const slotOf = (slot: SlotName) => (slot === 'who' ? theirs : slot === 'account' ? ours : slot);
  const moved = isOurs && {
    ...({ rather: 't.transfer', isEither: true } as const),
    ratherMarks: slots.marks.map((mark) => ({ slot: slotOf(mark.slot), said: mark.said })),
  };
  const link = { title, route: '/app/talab', order };
  const answer = filledIn(basis, `${told}${of}${then}${by}${from ?? ''}.`, link, facts);
  // "۲ تومن از رضا گرفتم", who owes as much: it may have come back.
  const owed = openWithPeople(basis).filter(
    ({ rials, kind }) => kind !== 'group' && rials > 0 === isOwn && rials !== 0,
  );
  const isOpen = openWith(slots, owed, said).length > 0;
  const maySettle = isOpen && !why && !due && (mayBeGift(asked.text) || speaksOfDebt(asked.text));
  const settles = maySettle && ({ rather: isOwn ? 't.got_back' : 't.paid_back', isEither: true } as const);
  const rather = directionIn(asked.text, form);
  if (rather && rather !== form) return { ...answer, rather };
  const given =
    !due &&
    mayBeGift(asked.text) &&
    !promises(asked.text) &&
    !remains.test(asked.text) &&
    ({ rather: isOwn ? 't.income' : 't.expense', isEither: true } as const);
  return { ...answer, ...given, ...settles, ...moved };
};

/** Which of several debts were paid: that of just this sum, else the oldest first. */
function partsOf({ recordsOf }: Basis, debts: readonly Open[], rials: number) {
  const same = debts.find((open) => Math.abs(open.rials) === rials);
  if (same) return [{ open: same, rials }];
  const order = recordsOf('talab', Talab).map(({ id }) => id);
  let left = rials;
  return debts
    .toSorted((a, b) => order.indexOf(a.record) - order.indexOf(b.record))
    .flatMap((open) => {
      const part = Math.min(left, Math.abs(open.rials));
      left -= part;
      return part > 0 ? [{ open, rials: part }] : [];
    });
}

/** "نصفشو" is half of what is open. */
const shareSaid = ({ slots }: Asked): number | undefined =>
  slots.all('amount', 'count').flatMap((said) => shareOf(said) ?? [])[0];

/** @param all what is open with one person, in one direction */
function settled(asked: Asked, all: readonly Open[]): Answer {
  const { basis, slots } = asked;
  const { t, money, language, now } = basis;
  const said = slots.all('what', 'what2');
  const named = all.filter(({ why }) => said.some((one) => isCalled(why, one)));
  const among = named.length > 0 ? named : all;
  const share = shareSaid(asked);
  const owed = among.filter(({ kind }) => kind === 'debt');
  const total = sumOfAll(owed.length > 0 && share ? owed : among);
  const sum = share ? total * share : sumSaid(asked, [total / 20, total]);
  const exact = among.filter((open) => Math.abs(open.rials) === sum);
  const [first] = (exact.length > 0 ? exact : among).toSorted((a, b) => kinds.indexOf(a.kind) - kinds.indexOf(b.kind));
  const { name, kind, record, route, rials: open } = first!;
  const isOwn = open < 0;
  const plan = kind === 'plan' && basis.recordsOf('aghsat', Aghsat).find(({ id }) => id === record);
  if (plan) {
    const others = slots.marks.filter(({ slot }) => slot !== 'what' && slot !== 'what2');
    return asked.answerAs('t.instalment', [{ slot: 'what', said: plan.title }, ...others]);
  }
  const debts = among.filter((one) => one.kind === 'debt');
  const whole = sumOfAll(debts.length > 0 && kind !== 'group' ? debts : [first!]);
  const left = money.ofRials(whole);
  const facts = (rials: number) => ({ rials, rows: [{ kind: 'person', id: first!.id, name, rials } as const] });
  // Shared bills are settled where they stand.
  if (kind === 'group') return onItsPage(basis, first!.why || name, route, facts(whole).rows);
  const isMore = sum !== undefined && sum > whole;
  const rials = isMore ? whole : (sum ?? whole);
  const account = accountSaid(asked);
  const { at } = momentOf(slots, now);
  const day = formatJalaliDateLong(at, language);
  const place = account ? t(`، حساب «${account.name}»`, `, account “${account.name}”`, `، حساب «${account.name}»`) : '';
  const paid = money.ofRials(rials);
  const rest = rials === whole ? '' : t(` از ${left}`, ` of ${left}`, ` من ${left}`);
  const only = isMore ? t(`فقط ${left} باز است. `, `Only ${left} is open. `, `المفتوح ${left} فقط. `) : '';
  const told = isOwn
    ? t(
        `${paid}${rest} بدهی‌ات به ${name} را پس داده‌ای (${day}${place}).`,
        `You paid back ${paid}${rest} that you owe ${name} (${day}${place}).`,
        `سددت ${paid}${rest} من دينك لـ${name} (${day}${place}).`,
      )
    : t(
        `${name} ${paid}${rest} بدهی‌اش به تو را پس داده است (${day}${place}).`,
        `${name} paid you back ${paid}${rest} (${day}${place}).`,
        `استرددت من ${name} ${paid}${rest} (${day}${place}).`,
      );
  const forms = partsOf(basis, debts, rials).map((part, _, { length }) => {
    const title = t('ثبت پرداخت', 'Record the payment', 'سجّل الدفعة');
    const link = { title: length > 1 ? `${title}: ${money.ofRials(part.rials)}` : title, route: part.open.route };
    const order = { ask: 'paid', amount: part.rials, at: at.toISOString(), account: account?.id };
    return filledIn(basis, `${only}${told}`, { ...link, order }, facts(rials));
  });
  const answer = { ...forms[0]!, links: forms.flatMap(({ links = [] }) => links) };
  // "۳ میلیون دادم به فتحی" does not say that it was owed.
  const isAsked = /^(?:owing\.one|t\.paid_back)$/.test(asked.last?.form ?? '');
  const isOpen = isOwn && !isAsked && named.length === 0 && isPaidByMe(asked.text) && mayBeGift(asked.text);
  return isOpen ? { ...answer, rather: 't.expense', isEither: true } : answer;
}
/** A debt is paid back before a loan with a plan of its own, and shared bills come last. */
const kinds: readonly Open['kind'][] = ['debt', 'plan', 'group'];

const repaid: Tell = (asked) => {
  const { basis, form, slots } = asked;
  const { t } = basis;
  const isOwn = form === 't.paid_back';
  // "رضا ۵ تومن پس داد، بقیه‌شو بعداً میده"
  if (isYetToCome(asked.text)) return asked.answerAs('d.remind', inSlot(slots.marks, 'when', 'due'));
  const open = openWithPeople(basis).filter(({ rials }) => rials !== 0);
  const all = open.filter(({ rials }) => rials < 0 === isOwn);
  const people = slots.all('who', 'who2');
  const said = people.length > 0 ? people : slots.all('what');
  const found = said.length > 0 ? [...new Set(said.flatMap((one) => openWith(slots, all, one)))] : all;
  const names = [...new Set(found.map(({ name }) => name))];
  // "He gave one million of it back", where the loan itself still waits for a yes.
  const { last } = asked;
  const isOfWaiting = last?.form === (isOwn ? 't.borrowed' : 't.lent') && !last.isSaved;
  const isRecorded = found.some(({ kind, rials }) => kind === 'debt' && Math.abs(rials) === last?.facts.rials);
  const waiting = isOfWaiting && !isRecorded && last.marks.some((mark) => said.includes(mark.said)) ? last : undefined;
  if (waiting) {
    const who = nameOf(basis, said[0]!);
    return {
      ...asked.answerAs(waiting.form, waiting.marks),
      text: t(`اول قرض «${who}» را ثبت کن.`, `First record that loan (${who}).`, `سجّل أولًا القرض مع «${who}».`),
    };
  }
  if (names.length === 1) return settled(asked, found);
  if (names.length > 1 || said.length === 0) {
    return oneOf(isOwn ? t('به چه کسی؟', 'To whom?', 'لمن؟') : t('چه کسی؟', 'Who?', 'من؟'), names, 'who');
  }
  const who = nameOf(basis, said[0]!);
  const none = isOwn
    ? t(`به «${who}» بدهی‌ای ثبت نشده است.`, `No debt to ${who} is recorded.`, `لا دين مسجلًا لـ«${who}».`)
    : t(`از «${who}» طلبی ثبت نشده است.`, `Nothing is recorded that ${who} owes you.`, `لا دين مسجلًا على «${who}».`);
  // Money moved all the same; what went to somebody may be a new loan.
  // "امیر پول برق و داد": one of us paid for something.
  const isOurs = slots.has('what') && said.some((one) => accountsNamed({ basis, slots }, one).length > 0);
  const payment = slots.has('amount') ? asked.answerAs(isOwn || isOurs ? 't.expense' : 't.income') : undefined;
  if (payment)
    return {
      ...payment,
      text: `${none} ${payment.text}`,
      isUnfounded: true,
      ...(isOwn && !isOfDebt(asked.text) && !tellsReturn(asked.text) && { rather: 't.lent' }),
    };
  const ask = missing(`${none} ${t('چقدر بود؟', 'How much was it?', 'كم كان؟')}`, 'amount');
  return { ...ask, links: [{ title: t('بدهی و طلب', 'Debts', 'الديون'), route: '/app/talab' }], isUnfounded: true };
};

const uses: readonly SlotName[] = ['who', 'what', 'amount', 'account', 'when', 'due'];

export const loanBetweenForms = cardForms(
  { uses, source: 'draft_transaction' },
  {
    't.lent': [lent, 'lend', 'پولی که به کسی قرض دادی', 'Money that you lent', 'مال أقرضته'],
    't.borrowed': [lent, 'lend', 'پولی که قرض گرفتی', 'Money that you borrowed', 'مال اقترضته'],
    't.paid_back': [repaid, 'settled', 'بدهی‌ای که پس دادی', 'A debt that you paid back', 'دين سددته'],
    't.got_back': [repaid, 'settled', 'طلبی که پس گرفتی', 'Money that came back to you', 'مال رُدّ إليك'],
  },
);
