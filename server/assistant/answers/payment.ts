// One payment that comes again, a bill, a lesson or a wage: what it was the last time, when, whether it came, from which
// account, and when it comes next.
import { readBooks } from '#core/model/advice/figures.ts';
import { dayNumber, startOfDay } from '#core/model/day-number.ts';
import { addJalaliMonths, toJalali } from '#core/model/jalali.ts';
import { expectedAmount } from '#core/model/occurrences.ts';
import { Aghsat } from '#core/model/records/aghsat.ts';
import { Chek } from '#core/model/records/chek.ts';
import { HesabBanki } from '#core/model/records/hesab-banki.ts';
import type { RecurringTransaction } from '#core/model/records/recurring-transaction.ts';
import { Reminder } from '#core/model/records/reminder.ts';
import { booksFor } from '#server/features/advice/advice.ts';
import type { Basis } from '#server/features/plan/basis.ts';
import { allDues, daysAhead, sumOfDues } from '../books/dues.ts';
import { type Entry, entriesOf, entriesWith, flowOf, lineOf, noneThen, titleOf, toldOf } from '../books/entries.ts';
import { kindsSaid } from '../books/held.ts';
import { homesOf } from '../books/owned.ts';
import { ofTitles } from '../books/picked.ts';
import type { Stretch } from '../books/recorded.ts';
import { accountSaid, accountsNamed, rulesCalled, rulesOfFlow } from '../books/usual.ts';
import { orWhom } from '../conditions.ts';
import { type Answer, type Asked, formRows, type Mark, markOf, type SlotName, type Tell } from '../form.ts';
import { read } from '../referring-words.ts';
import { dayOf, isAnswer, listed, missing, nothing, yesOrNo } from '../say.ts';
import { isIn, periodAround } from '../slots/calendar.ts';
import { namesNothing } from '../slots/slots.ts';
import { isAmong, tellingWords } from '../telling.ts';
import { isSelf } from '../words/people.ts';
import { movedThere, putThere } from './accounts.ts';
import { chequeFrom } from './cheques.ts';
import { enoughForIt } from './covered.ts';
import { isIncome } from './dues.ts';
import { settledBy, spokenOf } from './people.ts';
import { monthlySaid, placeIn, saysBuy } from './supposed.ts';

const year = 365;
const yearTo = (now: number): Stretch => ({ from: startOfDay(now, -year), to: startOfDay(now, 1) });
const longestMonth = 45;
const fewest = 3;
const everBefore = /(?<!\p{L})(?:قبلاً?|تا حالا|before|ever|(?:من )?قبل)(?=\s*[؟?]|\s(?:هم|رفت|کرد|داشت|خرید))/iu;
const theFirst = /(?<!\p{L})(?:اولین|بار اول|first|[أا]ول مر[ةه])(?!\p{L})/iu;
const isOpenQuestion = /\.(?:paid|came)$/;
/** "Did I forget to pay it?" turns the yes, and "did I pay it or forget?" does not. */
const forgotten =
  /(?<!(?:یا|or|ولا|أو|لو) (?:\S+ ){0,2})(?<!\p{L})(?:forg[eo]t\p{L}*|یاد(?:م|مون|مان)? رفت\p{L}*|فراموش|نسي\p{L}*)(?!\p{L})/iu;

/** Its rule, where the household has one; of wages without a name all. */
export function rulesOf(asked: Asked): readonly RecurringTransaction[] {
  const { basis, form, slots } = asked;
  const flow = flowOf(form);
  // "حقوق نرگس از امیر کمتره؟" is about two.
  const [other] = slots.all('who2');
  if (other && flow === 'daramad') {
    const beside = slots.marks.map((mark) => (mark.slot === 'who' ? { slot: mark.slot, said: other } : mark));
    const each = [slots, slots.with(beside)].map((of) => rulesCalled({ basis, slots: of }, flow));
    if (each.every(({ length }) => length > 0)) return [...new Set(each.flat())];
  }
  if (slots.has('what', 'who', 'account') || flow === 'hazine') return rulesCalled(asked, flow);
  return rulesOfFlow(basis, flow);
}

function idsOf({ slots }: Asked, rules: readonly RecurringTransaction[]): ReadonlySet<string> {
  const said = slots.all('what', 'who').join(' ');
  const named = said ? slots.named(said, 'plan', 'reminder') : [];
  return new Set([...rules, ...named].map(({ id }) => id));
}

/** When it is due, or when one is reminded of it: "تمدید بیمه". */
function nextOf(asked: Asked, rules: readonly RecurringTransaction[]): Date | undefined {
  const { basis } = asked;
  const { now, recordsOf } = basis;
  const ids = idsOf(asked, rules);
  const days = [
    // What is paid for Elham's phone is no wage of hers.
    ...allDues(basis).flatMap(({ id, date, flow }) =>
      ids.has(id) && (flow === 'in' || flowOf(asked.form) === 'hazine') ? new Date(date) : [],
    ),
    ...recordsOf('reminder', Reminder).flatMap(({ id, at, doneAt }) =>
      ids.has(id) && at && !doneAt ? new Date(at) : [],
    ),
  ];
  return days.filter((day) => dayNumber(day) >= dayNumber(now)).sort((a, b) => +a - +b)[0];
}

const aheadText = (basis: Basis, next: Date | undefined): string => {
  const day = next && dayOf(basis, next);
  return day ? basis.t(` موعد بعدی ${day} است.`, ` It is due next on ${day}.`, ` الموعد التالي ${day}.`) : '';
};

/** A bill that comes every second month is paid until the next one comes. */
function isNotYetDue(all: readonly Entry[], now: number): boolean {
  const days = all.map(({ transaction }) => dayNumber(transaction.tarikh!));
  const gaps = days.slice(1).map((day, at) => days[at]! - day);
  return gaps.length >= fewest && Math.min(...gaps) > longestMonth && dayNumber(now) - days[0]! < Math.min(...gaps);
}

/** "اجاره رو امیر داده؟", "did we pay it in cash?": it may be paid all the same, from another account. */
function paidByWhom({ basis, slots, answerAs }: Asked): Answer | undefined {
  const isOfAccount = ({ slot, said }: Mark) => slot === 'account' || (slot === 'who' && slots.isMember(said));
  const others = slots.marks.filter((mark) => !isOfAccount(mark));
  const account = accountSaid({ basis, slots }) ?? accountSaid({ basis, slots }, 'who');
  if (!account || others.length === slots.marks.length || !others.some(({ slot }) => slot === 'what')) return;
  const paid = answerAs('thing.paid', others);
  return paid.facts?.yes ? answerAs('thing.account', [...others, ...markOf('account', account.name)]) : paid;
}

/** "شهریه رو من دادم یا امیر?" asks for the account, and "اجاره و شارژ رو دادیم؟" of each by itself. */
export function askedApart({ form, slots, text, answerAs }: Asked): Answer | undefined {
  const things = slots.marks.filter(({ slot, said }) => /^what2?$/.test(slot) && !namesNothing(said));
  const others = slots.marks.filter((mark) => !things.includes(mark));
  const isOfPeople = form === 'thing.paid' && things.length > 0 && others.some(({ said }) => slots.isMember(said));
  if (isOfPeople && orWhom.test(text)) {
    slots.in('who', 'who2', 'account');
    return answerAs('thing.account', things);
  }
  // "بنزین ماشین" is one, though each word may have been marked.
  const [one = '', other = ''] = things.map(({ said }) => said);
  const isList = /\s(?:و|and|or|یا)\s|\sو|[,،]/u.test(text.slice(text.indexOf(one) + one.length, text.indexOf(other)));
  if (!form.startsWith('thing.') || things.length < 2 || !(isList || slots.has('what2'))) return;
  const each = things.map(({ said }) => answerAs(form, [{ slot: 'what', said }, ...others]));
  const rows = each.flatMap(({ facts }) => facts?.rows ?? []);
  const yes = each.every(({ facts }) => facts?.yes);
  const rials = each.reduce((sum, { facts }) => sum + (facts?.rials ?? 0), 0);
  return { text: listed(each.map((one) => one.text)), facts: { rials, yes, rows } };
}

/** "اجاره": its last payment, as the rule was fulfilled or as it was written down. */
const payment: Tell = (asked) => {
  const { basis, form, slots } = asked;
  const { t, money, now, language } = basis;
  const apart = askedApart(asked);
  if (apart) return apart;
  // A wage is no debt.
  const [debtor] = tellingWords(asked.text).some((word) => isIncome(slots, word)) ? [] : settledBy(asked);
  if (debtor) return asked.answerAs(isOpenQuestion.test(form) ? 'owed.paid' : 'owed.back', markOf('who', debtor.name));
  // Who gave a cheque has paid once it is cashed.
  const cheque = isOpenQuestion.test(form) ? chequeFrom(asked) : undefined;
  if (cheque) return asked.answerAs('cheque.cashed', markOf('who', cheque));
  const moved = form === 'earned.came' && !slots.has('what') ? movedThere(asked) : undefined;
  if (moved) return moved;
  // "۵ تومن ریخته به حسابم، اومده؟"
  const ofSum = slots.marks.filter(({ slot }) => slot !== 'who');
  if (form === 'earned.came' && slots.has('amount')) return asked.answerAs('spent.find', ofSum);
  if (!slots.has('what', 'who', 'account')) {
    // "آخرین واریزی‌ها" are no wages alone.
    if (form === 'earned.last' && !slots.has('when'))
      return asked.answerAs('earned.list', [...slots.marks, { slot: 'count', said: '5' }]);
    if (flowOf(form) === 'daramad') return wageOf(asked);
    if (isOpenQuestion.test(form) || form === 'thing.when')
      return putThere(asked) ?? missing(t('چه چیزی؟', 'Which one?', 'ما هو؟'), 'what');
  }
  // Petrol is no car, and the building charge no flat.
  const isOwned = (said: string) => slots.named(said, 'belonging').length > 0;
  if (form === 'thing.when' && saysBuy(asked.text) && slots.all('what').some(isOwned))
    return asked.answerAs('asset.paid');
  const isOfRule = form === 'thing.last' && rulesOf(asked).length > 0;
  const whose = form === 'thing.paid' || isOfRule ? paidByWhom(asked) : undefined;
  if (whose) return whose;
  if (/^(?:thing|earned)\.last$/.test(form) && (slots.count() ?? 1) > 1)
    return asked.answerAs(flowOf(form) === 'hazine' ? 'spent.list' : 'earned.list');
  const rules = rulesOf(asked);
  // "شارژ ساختمان در سال جاری" is more than one month of it.
  const isOfYear =
    form === 'thing.last' && slots.period()?.kind === 'year' && !slots.has('per') && !read(asked.text).has('newest');
  if (rules.length > 0 && isOfYear && rules.every(({ transactionType }) => transactionType !== 'daramad')) {
    const all = asked.answerAs('spent.sum');
    // "What was the rent two years ago?" may ask for one month of it.
    return +slots.period()!.to <= now ? { ...all, text: `${wageOf(asked).text} ${all.text}` } : all;
  }
  if (rules.length > 0) return wageOf(asked);
  const wage = flowOf(form) === 'daramad' ? ownWage(asked) : undefined;
  if (wage) return wage;
  // "الهام ماهی چقد درمیاره", where no wage comes each month
  const isOfMonth = form === 'earned.wage' && (monthlySaid.test(asked.text) || !slots.has('what'));
  if (isOfMonth) return asked.answerAs('earned.sum', [...slots.marks, { slot: 'per', said: 'ماهی' }]);
  const found = entriesOf(asked);
  const next = nextOf(asked, []);
  // "Is the fridge paid off yet?"
  const isLoan = /^thing/.test(form) && slots.all('what').some((said) => slots.named(said, 'plan').length > 0);
  // What the fridge cost is what was paid for it and what is left.
  if (isLoan && (isAnswer(found) || !found.last))
    return asked.answerAs(form === 'thing.paid' ? 'loan.paid' : 'loan.paid_count');
  if (isAnswer(found)) return next ? { ...nextAnswer(asked, next), links: [] } : found;
  const isGoal = slots.all('what').some((said) => slots.named(said, 'goal').length > 0);
  if (found.note && isGoal && !read(asked.text).has('newest')) return asked.answerAs('goal.saved');
  // "قبض برق تابستون چقدر شد" are two bills.
  const prices = new Set(read(asked.text).has('newest') ? [] : found.entries.map(({ rials }) => rials));
  // "How much was my salary this year?": ten wages, though each was the same.
  const areWages = form === 'earned.wage' && found.entries.length > 1;
  if (/^(?:thing\.(?:last|paid)|earned\.(?:last|wage))$/.test(form) && !found.isOpen && (prices.size > 1 || areWages))
    return asked.answerAs(found.flow === 'hazine' ? 'spent.sum' : 'earned.sum');
  // "Have we had it repaired before?", "when did we go there first?"
  const ever = found.within({ from: new Date(0), to: startOfDay(now, 1) });
  const isWhether = everBefore.test(asked.text);
  const some = isWhether ? ever : theFirst.test(asked.text) ? ever.slice(-1) : [];
  const before = isWhether ? `${yesOrNo(basis, true)}:\n\n` : '';
  const lines = listed(some.map((one) => lineOf(basis, one)));
  if (ever.length > 1 && some.length > 0) return toldOf(basis, found, before + lines, some, { yes: true });
  const own = found.isOpen ? found.last : found.entries[0];
  const last = own ?? found.last;
  const period = slots.period() ?? periodAround(now, 'month', language);
  if (!last) return noneThen(basis, found);
  // "When did we pay it last year?"
  if (!found.isOpen && !own && +found.period.to <= now && !isOpenQuestion.test(form)) return noneThen(basis, found);
  const { tarikh } = last.transaction;
  const yes = isIn(period, tarikh) || (found.isOpen && isNotYetDue(found.within(yearTo(now)), now));
  const [title, day, amount] = [titleOf(basis, last.transaction), dayOf(basis, tarikh!), money.ofRials(last.rials)];
  const line = t(
    `آخرین «${title}» در ${day} بود: ${amount}.`,
    `The last “${title}” was on ${day}: ${amount}.`,
    `آخر «${title}» كان في ${day}: ${amount}.`,
  );
  const isThen = !found.isOpen && own !== undefined;
  const then = t(
    `${period.name} «${title}» ${amount} بود، در ${day}.`,
    `${period.name}: “${title}” was ${amount}, on ${day}.`,
    `${period.name}: «${title}» كان ${amount}، في ${day}.`,
  );
  // Of a thing that lies among others nobody knows whether it was paid.
  if (found.note) return toldOf(basis, found, isThen && !isOpenQuestion.test(form) ? then : line, [last]);
  if (!isOpenQuestion.test(form)) return toldOf(basis, found, isThen ? then : line, [last], { yes });
  const verdict = `${yesOrNo(basis, yes !== forgotten.test(asked.text))}${t('؛ ', '. ', '؛ ')}${line}${yes ? '' : aheadText(basis, next)}`;
  return toldOf(basis, found, verdict, [last], { yes });
};

/** What it was in a time before the last months. */
function lastIn(asked: Asked, { title, transactionType }: RecurringTransaction, span: Stretch): Entry | undefined {
  const flow = transactionType === 'daramad' ? 'daramad' : 'hazine';
  const found = title && entriesWith({ ...asked, slots: asked.slots.with([]) }, flow, [ofTitles(title, [title])]);
  return found ? found.within(span)[0] : undefined;
}

/** "زیاد شده؟" is often asked of a wage: beside what it is stands what it was a year ago. */
function yearBefore(asked: Asked, rule: RecurringTransaction, rials: number): string {
  const { t, money, now } = asked.basis;
  const before = lastIn(asked, rule, { from: startOfDay(now, -year - 31), to: startOfDay(now, -year + 1) });
  const sum = before && before.rials !== rials ? money.ofRials(before.rials) : '';
  return sum && t(` یک سال پیش ${sum} بود.`, ` A year ago it was ${sum}.`, ` قبل سنة كان ${sum}.`);
}

/** Paid without a word of its rule: "اجاره دی", written down by itself. */
const byHand = (basis: Basis, rule: RecurringTransaction, period: Stretch) =>
  booksFor(basis, basis.now).transactions.find(
    ({ categoryId, tarikh, mablagh }) =>
      categoryId !== null &&
      categoryId === rule.categoryId &&
      isIn(period, tarikh) &&
      Math.abs(Number(mablagh) / Number(rule.mablagh) - 1) < 0.05,
  );

/** What comes again and again, such as wages and the rent: how much, the last time and the next. */
export const wageOf: Tell = (asked) => {
  const { basis, form, slots } = asked;
  const { t, money, now, language, rates } = basis;
  const { payments } = readBooks(booksFor(basis, now));
  const period = slots.period() ?? periodAround(now, 'month', language);
  const all = rulesOf(asked).map((rule) => {
    const paid = payments.get(rule.id) ?? [];
    const linked = paid.find(({ tarikh }) => tarikh && Date.parse(tarikh) < +period.to);
    const last =
      (isIn(period, linked?.tarikh) ? linked : byHand(basis, rule, period)) ??
      linked ??
      (slots.has('when') ? lastIn(asked, rule, period)?.transaction : undefined);
    const { amount, currencyId } =
      slots.has('when') && last ? { amount: last.mablagh, currencyId: last.currencyId } : expectedAmount(rule, paid);
    return {
      ...{ rule, last, next: nextOf({ ...asked, slots: slots.with([]) }, [rule]) },
      ...{ amount: money.own(amount, currencyId), rials: rates.inRials(Number(amount), currencyId) ?? 0 },
      isIn: last !== undefined && Date.parse(last.tarikh!) >= +period.from,
    };
  });
  if (all.length === 0)
    return nothing(t('درآمد ثابتی ثبت نشده است.', 'No regular income is recorded.', 'لا دخل منتظم مسجل.'));
  const isSpent = flowOf(form) === 'hazine';
  const comma = t('، ', ', ', '، ');
  const lines = all.map(({ rule, amount, rials, last, next, isIn }) => {
    const [then, coming] = [last && dayOf(basis, last.tarikh!), next && dayOf(basis, next)];
    const before = then ? t(`آخرین بار ${then}`, `last on ${then}`, `آخر مرة ${then}`) : '';
    const after = coming ? t(`بعدی ${coming}`, `next on ${coming}`, `التالي ${coming}`) : '';
    const done =
      yesOrNo(basis, !forgotten.test(asked.text)) + (isSpent ? t('، پرداخت شده', ', it is paid', '، دُفع') : '');
    const yes = isOpenQuestion.test(form) ? (isIn ? done : t('هنوز نه', 'not yet', 'ليس بعد')) : '';
    const days = /\.(?:when|next)$/.test(form) && !isSpent ? [after, before] : [before, after];
    if (all.length === 1) {
      const verdict = yes && `${yes[0]!.toUpperCase()}${yes.slice(1)}. `;
      const what = t(`«${rule.title}» ${amount} است`, `“${rule.title}” is ${amount}`, `«${rule.title}» ${amount}`);
      if (slots.has('when') && then && isIn && +period.to <= now)
        return t(
          `${verdict}${period.name} «${rule.title}» ${amount} بود، در ${then}.`,
          `${verdict}${period.name}: “${rule.title}” was ${amount}, on ${then}.`,
          `${verdict}${period.name}: «${rule.title}» كان ${amount}، في ${then}.`,
        );
      const told = days.filter(Boolean).join(t('، ', ', ', '، '));
      const earlier = form === 'earned.wage' ? yearBefore(asked, rule, rials) : '';
      return `${verdict}${what}${told && t('؛ ', ': ', '؛ ')}${told}.${earlier}`;
    }
    return `${rule.title}: ${[yes, amount, ...days].filter(Boolean).join(comma)}`;
  });
  const rials = all.reduce((sum, one) => sum + one.rials, 0);
  const sum = money.ofRials(rials);
  // "How much more does Amir earn than I?" is asked in many words: of wages the sum and the difference are told.
  const [best, next] = form === 'earned.wage' ? all.toSorted((one, other) => other.rials - one.rials) : [];
  const more = best && next ? money.ofRials(best.rials - next.rials) : '';
  const head = best
    ? t(
        `«${best.rule.title}» ${more} بیشتر است؛ روی هم ${sum}:`,
        `“${best.rule.title}” is ${more} more; ${sum} in all:`,
        `«${best.rule.title}» أكثر بـ${more}؛ المجموع ${sum}:`,
      )
    : t(`روی هم ${sum}:`, `${sum} in all:`, `المجموع ${sum}:`);
  const total = all.length > 1 ? `${head}\n\n` : '';
  const day = /\.(?:when|next)$/.test(form) && !(form === 'thing.when') ? all[0]!.next : all[0]!.last?.tarikh;
  return {
    text: total + listed(lines),
    facts: {
      ...{ rials, yes: all.every(({ isIn }) => isIn), ...(day && { day }) },
      rows: all.map(({ rule, rials: own }) => ({ kind: 'rule', id: rule.id, name: rule.title ?? '', rials: own })),
    },
  };
};

function nextAnswer(asked: Asked, next: Date): Answer {
  const { basis, slots } = asked;
  const { t, money } = basis;
  const [day, name] = [dayOf(basis, next) + daysAhead(basis, next), slots.all('what', 'who').join(' ')];
  const ids = idsOf(asked, rulesOf(asked));
  const dues = allDues(basis).filter(({ id, date }) => ids.has(id) && dayNumber(date) === dayNumber(next));
  const rials = sumOfDues(basis, dues);
  const sum = rials > 0 ? `${t('؛ ', ': ', '؛ ')}${money.ofRials(rials)}` : '';
  return {
    text: t(`موعد «${name}» ${day} است${sum}.`, `“${name}” is due on ${day}${sum}.`, `موعد «${name}» في ${day}${sum}.`),
    facts: { day: next, ...(rials > 0 && { rials }) },
  };
}

/** Where it came on the same day of the month the last times, and each as long after the one before. */
function usualNext(all: readonly Entry[]) {
  // A bonus is no wage.
  const alike = all.filter(({ transaction }) => transaction.description === all[0]!.transaction.description);
  // What comes twice a month came next after the time before.
  const [odd, even] = [0, 1].map((rest) => nextAfter(alike.filter((_, at) => at % 2 === rest)));
  return nextAfter(alike) ?? (odd && even);
}

function nextAfter(all: readonly Entry[]) {
  const last = all.slice(0, fewest);
  const [day, ...others] = new Set(last.map(({ transaction }) => toJalali(transaction.tarikh!).day));
  const times = last.map(({ transaction }) => dayNumber(transaction.tarikh!));
  const [gap, ...gaps] = new Set(times.slice(1).map((time, at) => Math.round((times[at]! - time) / 30)));
  // Two alike a month apart tell it, too.
  const isAlike = gap === 1 && last.every(({ rials }) => rials === last[0]!.rials);
  if (last.length < (isAlike ? 2 : fewest) || !day || others.length > 0 || !gap || gaps.length > 0) return;
  return { day: addJalaliMonths(startOfDay(last[0]!.transaction.tarikh!), gap), months: gap };
}

/** "حقوقم اومده؟", where other money comes in on that card, too: what is called so. */
function ownWage(asked: Asked): Answer | undefined {
  const { basis, form, slots, answerAs } = asked;
  const isOfWage = slots.has('what') || /\.(?:when|wage)$/.test(form);
  if (!isOfWage || !slots.all('who').some(isSelf) || !slots.all('what').every((said) => isIncome(slots, said))) return;
  const others = [...slots.in('when'), ...markOf('what', 'حقوق')];
  const found = entriesOf({ ...asked, slots: slots.with(others) });
  const own = accountsNamed(asked, basis.t('من', 'me', 'أنا')).map(({ id }) => id);
  const isOwn = !isAnswer(found) && own.includes(found.last?.transaction.hesabBankiId ?? '');
  return isOwn ? answerAs(form, others) : undefined;
}

/** Who has no rule for the wage may have told its day. */
function toldPayday({ basis, slots }: Asked): Answer | undefined {
  const { advice, t } = basis;
  const { source, date } = advice.nextIncome;
  if (source !== 'payday' || !slots.all('what').every((said) => isIncome(slots, said))) return;
  const day = dayOf(basis, date);
  const text = t(`حقوق بعدی ${day} می‌آید.`, `The next wage comes on ${day}.`, `يصل الراتب القادم في ${day}.`);
  return { text, facts: { day: date } };
}

/** When it is due next. */
const coming: Tell = (asked) => {
  const { basis, slots } = asked;
  const { t } = basis;
  const debtor = asked.form === 'earned.when' ? spokenOf(asked).find(({ rials }) => rials > 0) : undefined;
  if (debtor) return asked.answerAs('owed.when', markOf('who', debtor.name));
  // "چکش کی سر می‌رسه؟"
  if (asked.form === 'earned.when' && kindsSaid(asked.text).includes('cheque')) return asked.answerAs('cheque.when');
  // "آخرین بار کی پولشو دادم؟"
  if (asked.form === 'earned.when' && slots.has('who', 'what') && read(asked.text).has('newest'))
    return asked.answerAs('earned.last');
  const rules = rulesOf(asked);
  // "When is payday?" "And the rent?", and "when is the next rent?", where a tenant pays it
  const other = flowOf(asked.form) === 'hazine' ? 'daramad' : 'hazine';
  if (rules.length === 0 && rulesCalled(asked, other).length > 0)
    return other === 'hazine' ? asked.answerAs('thing.next', slots.in('what', 'when')) : asked.answerAs('earned.when');
  const payday = flowOf(asked.form) === 'daramad' && rules.length === 0 && (toldPayday(asked) ?? ownWage(asked));
  if (payday) return payday;
  if (flowOf(asked.form) === 'daramad' && (rules.length > 0 || !slots.has('what', 'who'))) return wageOf(asked);
  if (!slots.has('what', 'who')) return asked.answerAs('due.next');
  const next = nextOf(asked, rules);
  // Its day tells whether it is in the time that was named.
  if (next && slots.in('when')) return nextAnswer(asked, next);
  const found = entriesOf(asked);
  // "When does the lease of the flat end?" stands in what was written down beside it.
  const words = tellingWords(asked.text);
  const isSaid = (one: string) => words.some((word) => isAmong(tellingWords(one), word));
  const noted = homesOf(basis).filter(({ note }) => note && isSaid(note));
  const home = noted.find(({ name }) => isSaid(name)) ?? (noted.length === 1 ? noted[0] : undefined);
  if (isAnswer(found)) return home ? asked.answerAs('asset.worth', [{ slot: 'what', said: home.name }]) : found;
  const { last, name } = found;
  const usual = usualNext(found.within(yearTo(basis.now)));
  // "How many days until the wedding?", for which is saved
  if (!usual && tellingWords(asked.text).some((word) => slots.named(word, 'goal').length === 1))
    return asked.answerAs('goal.when');
  if (!last) return noneThen(basis, found);
  const line = lineOf(basis, last);
  const day = usual
    ? t(
        `معمولاً هر ${usual.months > 1 ? `${usual.months} ماه` : 'ماه'} می‌آید؛ بعدی حدود ${dayOf(basis, usual.day)}.`,
        `It mostly comes every ${usual.months > 1 ? `${usual.months} months` : 'month'}: next about ${dayOf(basis, usual.day)}.`,
        `يأتي غالبًا كل ${usual.months > 1 ? `${usual.months} أشهر` : 'شهر'}؛ التالي نحو ${dayOf(basis, usual.day)}.`,
      )
    : t(`موعدی${name} ثبت نشده است.`, `No day is known for the next one${name}.`, `لا موعد معروف للتالية${name}.`);
  const before = t(` آخرین بار: ${line}.`, ` The last time: ${line}.`, ` آخر مرة: ${line}.`);
  return toldOf(basis, found, day + before, [last], usual && { day: usual.day });
};

/** From which account it was paid, or into which it came. */
const whence: Tell = (asked) => {
  const { basis, slots, last: before } = asked;
  const { t, recordsOf } = basis;
  const forIt = placeIn(asked) && !read(asked.text).has('paid') ? enoughForIt(asked) : undefined;
  if (forIt) return forIt;
  // "What is due next week?" "From which account?": each of several is asked by itself then.
  const isNew = ({ said }: Mark) => !before?.marks.some((one) => one.said === said);
  const isOfDues = !slots.in('what', 'what2', 'who').some(isNew) && /^(?:due|loans|cheques)\./.test(before?.form ?? '');
  const dues = (isOfDues && before?.facts.rows?.filter(({ kind }) => /^(?:plan|cheque|rule)$/.test(kind))) || [];
  if (dues.length > 0) {
    const each = dues.map(({ name }) => asked.answerAs('thing.account', markOf('what', name)));
    return { text: listed(each.map((one) => one.text)), facts: { rows: each.flatMap((one) => one.facts?.rows ?? []) } };
  }
  // "اینترنت" is the bill that comes again.
  const [rule, ...others] = rulesOf(asked);
  const said =
    rule?.title && others.length === 0
      ? [{ slot: 'what' as const, said: rule.title }, ...slots.in('when')]
      : slots.marks;
  const found = entriesOf({ ...asked, slots: asked.slots.with(said) });
  if (isAnswer(found)) return fromWherePaid(asked) ?? found;
  const last = found.entries[0] ?? found.last;
  const isUnsure = !last || found.note !== '';
  const recorded = isUnsure ? fromWherePaid(asked) : undefined;
  if (recorded) return recorded;
  if (!last)
    return { text: t('چنین پرداختی ثبت نشده است.', 'No such payment is recorded.', 'لا دفعة كهذه مسجلة.'), facts: {} };
  const account = recordsOf('hesab-banki', HesabBanki).find(({ id }) => id === last.transaction.hesabBankiId);
  const line = lineOf(basis, last);
  // "با کارت من؟"
  const own = slots.has('account') ? accountSaid({ basis, slots }) : undefined;
  const verdict = own && account ? `${yesOrNo(basis, own.id === account.id)}${t('؛ ', '. ', '؛ ')}` : '';
  return {
    text: account
      ? verdict + t(`«${account.name}»: ${line}.`, `“${account.name}”: ${line}.`, `«${account.name}»: ${line}.`)
      : t(`بدون حساب ثبت شده: ${line}.`, `It is recorded without an account: ${line}.`, `مسجل بلا حساب: ${line}.`),
    facts: {
      ...{ rials: last.rials, day: last.transaction.tarikh! },
      rows: account ? [{ kind: 'account', id: account.id, name: account.name }] : [],
    },
  };
};

/** Of a loan or a cheque that nobody paid yet by its name the account is known all the same. */
function fromWherePaid({ basis, slots }: Asked): Answer | undefined {
  const { t, recordsOf } = basis;
  const ids = slots.all('what').flatMap((said) => slots.named(said, 'plan', 'cheque').map(({ id }) => id));
  const plan = [...recordsOf('aghsat', Aghsat), ...recordsOf('chek', Chek)].find(({ id }) => ids.includes(id));
  const account = recordsOf('hesab-banki', HesabBanki).find(({ id }) => id === plan?.hesabBankiId);
  if (!plan || !account) return;
  const { name, id } = account;
  const title = 'title' in plan ? plan.title : plan.tarafHesabName;
  return {
    text: t(`«${title}»: حساب «${name}».`, `“${title}”: account “${name}”.`, `«${title}»: حساب «${name}».`),
    facts: { rows: [{ kind: 'account', id, name }] },
  };
}

const uses: readonly SlotName[] = ['what', 'who', 'when'];
const source = 'find_transactions';

export const paymentForms = {
  ...formRows('thing.last thing.when thing.paid', {
    ...{ tell: payment, key: 'spent_on', uses, source },
    label: ['آخرین پرداختش', 'Its last payment', 'آخر دفعة له'],
  }),
  ...formRows('earned.wage earned.last earned.came', {
    ...{ tell: payment, key: 'wages', uses, source: 'list_recurring' },
    label: ['آخرین باری که آمد', 'The last time it came', 'آخر مرة وصل فيها'],
  }),
  ...formRows('thing.account', {
    ...{ tell: whence, key: 'spent_on', uses, source },
    label: ['از کدام حساب', 'From which account', 'من أي حساب'],
  }),
  ...formRows('thing.next', {
    ...{ tell: coming, key: 'dues', uses, source: 'list_upcoming_dues' },
    label: ['موعد بعدی‌اش', 'When it is due next', 'موعده التالي'],
  }),
  ...formRows('earned.when', {
    ...{ tell: coming, key: 'next_income', uses, source: 'list_recurring' },
    label: ['کی می‌آید', 'When it comes', 'متى يصل'],
  }),
};
