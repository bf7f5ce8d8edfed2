// Loans between people, cheques and installments told in the plain words of the assistant (plainly-told.ts): the names in them are
// looked for in the books, and who is not there is said to be missing.

import type { TextTriple } from '#core/model/language.ts';
import { Aghsat } from '#core/model/records/aghsat.ts';
import { Chek } from '#core/model/records/chek.ts';
import { Contract, contactName } from '#core/model/records/contract.ts';
import { Talab } from '#core/model/records/talab.ts';
import type { Basis } from '#server/features/plan/basis.ts';
import type { Question } from '../question.ts';
import type { Answer, Tool } from '../tool.ts';
import { debtDrafts, debtForm, repayment } from './debt-drafts.ts';
import { depositOf } from './deposited.ts';
import { inRialsOf } from './due-query.ts';
import { categoryFor } from './filed-under.ts';
import { type Entry, entriesOf } from './ledger/entries.ts';
import { isNamed, loansCalled, withWhom } from './ledger/whose.ts';
import { accountCalled, type PlainlyTold, plainlyTold } from './plainly-told.ts';
import { installmentDraft, planDrafts } from './plan-drafts.ts';
import { dayAhead, inForeignMoney, momentOf, paydayIn, saidAmount, usually } from './proposing.ts';
import { chequeDraft, clearedAs, loanDraft, recordDrafts } from './record-drafts.ts';
import { returnOfUnknown } from './unknown-loan.ts';

/**
 * A teller that returns undefined leaves the question unanswered: withPlain does not fall back to
 * the tool's own answer after a teller was chosen.
 */
type Teller = (question: Question, told: PlainlyTold) => Answer | undefined;

const ask = ({ t }: Basis, ...text: TextTriple): Answer => ({ text: t(...text), isAsking: true });
const howMuch = (basis: Basis) =>
  ask(basis, 'چقدر بود؟ مبلغش را هم بگو.', 'How much was it? Say the amount, too.', 'كم كان؟ اذكر المبلغ أيضًا.');

/**
 * Gives the account as an id for the draft and as words to hang on a sentence, hence the leading
 * comma. Without a name, or with one that accountCalled finds no account for, there is no id and
 * the words are empty, so the draft goes on without an account.
 */
function placeSaid(question: Question, name: string | undefined) {
  const { t } = question.basis;
  const account = name ? accountCalled(question, name) : undefined;
  return account
    ? { id: account.id, said: t(`، حساب «${account.name}»`, `, account “${account.name}”`, `، حساب «${account.name}»`) }
    : { said: '' };
}

/** In rials. */
const [leastInstallment, leastLoan, thousandToman] = [1_000_000, 10_000_000, 10_000];

/**
 * Money given, received or bought on credit. The person stands at the far end of the money and the
 * account at the near end, so from and to change places with the direction; repaid and newCheque
 * read them the same way.
 */
const lent: Teller = (question, { deed, isOut, from, to, thing }) => {
  const { basis } = question;
  const [who = '', place] = isOut ? [to, from] : [from, to];
  const before = basis
    .recordsOf('talab', Talab)
    .map(({ mablagh, currencyId }) => inRialsOf(basis)(Number(mablagh), currencyId) ?? 0);
  // "۴۵ تومن از دایی" are millions.
  const distance = (rials: number) => {
    // Weighs a possible reading of the sum in rials. Below 1,000,000 it is infinitely far; from
    // 100,000,000 up to, but not including, 1,000,000,000 it is 1, so 45 million toman, which is
    // 450,000,000 rials, lands there. Other sums are measured against the loans already in the
    // books.
    if (rials < leastLoan / 10) return Number.POSITIVE_INFINITY;
    return rials >= 10 * leastLoan && rials < 100 * leastLoan ? 1 : usually(before)(rials);
  };
  const rials = saidAmount(question, distance);
  // Null must be looked at before the plain falsy test: both would pass that one, and foreign
  // money would then be asked for its amount instead of getting its own answer.
  if (rials === null) return inForeignMoney(basis);
  if (!rials) return howMuch(basis);
  const known = basis
    .recordsOf('contract', Contract)
    .map((one) => ({ id: one.id, name: contactName(one) }))
    .filter(({ name }) => isNamed(name, who));
  // Only a single match is taken as the person. With two contacts of the same name none is chosen,
  // and the name goes into the form as it was told.
  const person = known.length === 1 ? known[0] : undefined;
  const account = placeSaid(question, place);
  return debtForm(basis, {
    // What was paid for somebody is owed, and was not lent.
    ...{ isOwn: !isOut, isLent: !thing, rials, person, who: person?.name ?? who },
    ...{ due: dayAhead(question) ?? paydayIn(basis, question.text), account, why: thing || undefined },
    // Paying for it later is what it costs.
    category: deed === 'نسیه' && !isOut ? categoryFor(question, 'hazine', thing) : undefined,
  });
};

const debtsLink = ({ t }: Basis) => ({ title: t('بدهی و طلب', 'Debts', 'الديون'), route: '/app/talab' });

/**
 * The answer when repaid finds no open entry. With a sum it is handed on as the return of a loan
 * the books do not know; without one there is nothing to draft, so the text only explains what to
 * record first.
 */
function nothingOpen(question: Question, who: string, isOut: boolean, place: string | undefined): Answer {
  const { t } = question.basis;
  const rials = saidAmount(question, usually([leastLoan, 10 * leastLoan]));
  const account = place ? accountCalled(question, place) : undefined;
  if (rials) return returnOfUnknown(question, { who, isIn: !isOut, rials, account });
  return {
    text: isOut
      ? t(
          `به «${who}» بدهی‌ای ثبت نشده است، پس این پول به بدهی‌ای بسته نشد. اگر خرج بود، بگو بابت چه؛ اگر قرض بود، خودِ آن را اول در «بدهی و طلب» ثبت کن.`,
          `No debt to “${who}” is recorded, so this money closes none. If it was an expense, say what for; if it was a loan, record that first under “Debts”.`,
          `لا دين مسجلًا لـ«${who}»، فلم يُغلق هذا المال دينًا. إن كان مصروفًا فقل مقابل ماذا؛ وإن كان قرضًا فسجّله أولًا في «الديون».`,
        )
      : t(
          `از «${who}» طلبی ثبت نشده است، پس این پول به قرضی بسته نشد. خودِ قرض را در «بدهی و طلب» ثبت کن و پس گرفتنش را همان‌جا بنویس.`,
          `Nothing is recorded that “${who}” owes you, so this money closes no loan. Record the loan under “Debts”, and its return there.`,
          `لا دين مسجلًا على «${who}»، فلم يُربط هذا المال بقرض. سجّل القرض في «الديون» وردّه هناك.`,
        ),
    links: [debtsLink(question.basis)],
  };
}

/**
 * The entry has to stand for a record of Aghsat, as its id is looked up there and the result is
 * taken to exist.
 */
function installmentOf(question: Question, entry: Entry, place: string | undefined): Answer {
  const { basis } = question;
  const plan = basis.recordsOf('aghsat', Aghsat).find(({ id }) => id === entry.id)!;
  // The first due is the installment meant. It also guides the reading of the sum told, and stands
  // in for it when none was told; with no dues left it counts as 0.
  const due = inRialsOf(basis)(entry.dues[0]?.amount ?? 0, entry.dues[0]?.currencyId) ?? 0;
  const amount = saidAmount(question, usually([due])) || due;
  const at = momentOf(question);
  if (!at) return ask(basis, 'چه روزی بود؟', 'On which day was it?', 'في أي يوم كان؟');
  return installmentDraft(basis, plan, { amount, at, account: place ? accountCalled(question, place) : undefined });
}

const repaid: Teller = (question, { isOut, from, to, thing }) => {
  const { basis } = question;
  const [who = '', place] = isOut ? [to, from] : [from, to];
  // Cheques are kept out, as they have tellers of their own. Money going out can only settle what
  // flows out, and money coming in only what flows in.
  const all = entriesOf(basis).filter(({ kind, flow }) => kind !== 'cheque' && flow === (isOut ? 'out' : 'in'));
  const open = (name: string) => withWhom(all, name).filter(({ isOpen }) => isOpen);
  // The name together with the thing is tried first, being narrower; the name alone is the
  // fallback. If several open entries match, the first one is used.
  const both = thing ? open(`${who} ${thing}`) : [];
  const [entry] = both.length > 0 ? both : open(who);
  if (!entry) return nothingOpen(question, who, isOut, place);
  if (entry.kind === 'loan') return installmentOf(question, entry, place);
  const { id, left, name } = entry;
  // A sum near the whole rest or near a hundredth of it is expected: with 50,000,000 rials left,
  // those are 50,000,000 and 500,000. Null and 0 become undefined, which below means that the
  // whole rest was paid.
  const amount = saidAmount(question, usually([left / 100, left])) || undefined;
  const debt = { id, personId: '', who: entry.who ?? name, isOwn: isOut, rials: left, note: '' };
  // With 50,000,000 left, 60,000,000 is asked again, while exactly 50,000,000 passes and settles
  // the whole.
  if (amount && amount > left) {
    const sum = basis.money.ofRials(left);
    return {
      text: basis.t(
        `از این حساب با ${debt.who} فقط ${sum} مانده است. مبلغ را درست بگو.`,
        `Only ${sum} is left between you and ${debt.who}. Say the right amount.`,
        `لم يبق بينك وبين ${debt.who} إلا ${sum}. اذكر المبلغ الصحيح.`,
      ),
      links: [debtsLink(basis)],
      isAsking: true,
    };
  }
  return repayment(question, debt, amount ?? left, placeSaid(question, place));
};

/** In rials: nobody writes a cheque of 50 thousand toman. */
const leastCheque = 5_000_000;

const newCheque: Teller = (question, { isOut, from, to, thing }) => {
  const { basis } = question;
  // Every reading from 5,000,000 rials up weighs the same, so size decides nothing among them;
  // smaller ones are infinitely far.
  const amount = saidAmount(question, (rials) => (rials < leastCheque ? Number.POSITIVE_INFINITY : 1));
  if (!amount) return howMuch(basis);
  // The day is asked for only once the amount is known, so the person gets one question at a time.
  const day = dayAhead(question);
  if (!day) return ask(basis, 'سررسید چک چه روزی است؟', 'On which day is the cheque due?', 'في أي يوم يستحق الشيك؟');
  const [who = '', place] = isOut ? [to, from] : [from, to];
  const account = place ? accountCalled(question, place) : undefined;
  return chequeDraft(basis, { amount, day, isIn: !isOut, who, why: thing, account });
};

/** "مدرسه", "۳۲ میلیونی": by the name, the sum or as the only one. */
const ended: Teller = (question, { deed, thing, from, to }) => {
  const { basis } = question;
  const { t, money } = basis;
  // Closed cheques stay in the list, so that one called by its name can be answered as already
  // cleared. The bare word for a cheque names none, and then only the open ones are meant.
  const all = entriesOf(basis).filter(({ kind }) => kind === 'cheque');
  const named = thing === 'چک' ? all.filter(({ isOpen }) => isOpen) : withWhom(all, thing);
  const amount = saidAmount(question, usually(all.map(({ left }) => left)));
  // The sum narrows the choice but never empties it: of two cheques with the same name,
  // 320,000,000 picks the one that has this sum, and if neither has it both remain and the person
  // is asked.
  const exactly = named.filter(({ sums }) => amount && sums.includes(amount));
  const [entry, ...others] = exactly.length > 0 ? exactly : named;
  const links = [{ title: t('چک‌ها', 'Cheques', 'الشيكات'), route: '/app/chek' }];
  // None and several both end here with the list of all open cheques; whether there is an entry
  // decides which of the two texts is said.
  if (!entry || others.length > 0) {
    const known = all.filter(({ isOpen }) => isOpen).map(({ name, left }) => `«${name}» ${money.ofRials(left)}`);
    const list = known.join(t('، ', ', ', '، '));
    const text = entry
      ? t(`کدام چک؟ ${list}`, `Which cheque? ${list}`, `أي شيك؟ ${list}`)
      : t(
          `چکی به نام «${thing}» ثبت نشده است. چک‌های باز: ${list}`,
          `No cheque called “${thing}” is recorded. Open ones: ${list}`,
          `لا شيك مسجلًا باسم «${thing}». المفتوحة: ${list}`,
        );
    return { text, links, isAsking: true };
  }
  const cheque = basis.recordsOf('chek', Chek).find(({ id }) => id === entry.id)!;
  const page = { title: entry.name, route: `/app/chek/${encodeURIComponent(entry.id)}` };
  // This return keeps a cheque that is no longer open from being drafted as cleared again.
  if (!entry.isOpen)
    return { text: t('وصول آن ثبت شده است.', 'It is recorded as cleared.', 'تحصيله مسجل.'), links: [page] };
  // A bounced cheque gets no draft here; the answer only leads to its page, where the person
  // records it.
  if (deed === 'برگشت') {
    const sum = money.ofRials(entry.left);
    return {
      text: t(
        `چک ${sum} «${entry.name}» هنوز باز ثبت است. در صفحه‌اش «برگشت خورد» را بزن تا برگشتی ثبت شود.`,
        `The cheque of ${sum}, “${entry.name}”, is still recorded as open. Choose “Bounced” on its page.`,
        `شيك ${sum} «${entry.name}» ما زال مسجلًا مفتوحًا. اختر «ارتدّ» في صفحته.`,
      ),
      links: [page],
    };
  }
  // No person is looked for in these deeds, so whichever side was told is tried as the account.
  const place = from ?? to;
  const account = place ? accountCalled(question, place) : undefined;
  // depositOf has the first word; the clearing, for what is left of the cheque, is drafted only
  // when it gives nothing.
  return depositOf(question, cheque) ?? clearedAs(basis, { cheque, rials: entry.left }, account, true);
};

const installment: Teller = (question, { thing, from }) => {
  const { basis } = question;
  const { t } = basis;
  const loans = loansCalled(basis, entriesOf(basis), thing).filter(({ flow }) => flow === 'out');
  const open = loans.filter(({ isOpen }) => isOpen);
  // Goes on only with exactly one open loan. Otherwise the person chooses among the open ones that
  // match, or, if none does, sees all open loans that are paid out.
  const [entry, ...others] = open;
  if (entry && others.length === 0) return installmentOf(question, entry, from);
  const known = entriesOf(basis).filter(({ kind, isOpen, flow }) => kind === 'loan' && isOpen && flow === 'out');
  const names = (open.length > 0 ? open : known).map(({ name }) => `«${name}»`).join(t('، ', ', ', '، '));
  const text =
    open.length > 0
      ? t(`قسط کدام یکی؟ ${names}`, `Of which one? ${names}`, `قسط أيّها؟ ${names}`)
      : t(
          `وام یا قسطی به نام «${thing}» ثبت نشده است. این‌ها ثبت شده: ${names}.`,
          `No loan called “${thing}” is recorded. There are: ${names}.`,
          `لا قرض مسجل باسم «${thing}». المسجل: ${names}.`,
        );
  return { text, links: [{ title: t('اقساط', 'Installments', 'الأقساط'), route: '/app/aghsat' }], isAsking: true };
};

/** Of these nothing is taken for it. */
const isFree = /قرض[\s\u200c]?(?:ال)?حسن|بدون (?:سود|بهره)|صندوق خانواد/u;
/**
 * An interest-free loan can match this too, through the word for a loan, so newLoan tests isFree
 * first and lets it win.
 */
const ofBank = /وام|بانک|صندوق|تسهیلات|قرض/u;

/** "۴ و ۸۰۰ وام «کولر» ۱۰ قسط": so much is each of them. */
const newLoan: Teller = (question, { thing }) => {
  const { basis, reading } = question;
  // An amount at the very start is the installment, and a later one is the principal. Among
  // unclear readings the first of at least 1,000,000 rials is preferred to the plain value.
  const figures = reading.amounts.map(({ from, rials, unclear }) => ({
    isFirst: from === 0,
    rials: unclear.find((one) => one >= leastInstallment) ?? rials ?? 0,
  }));
  // A bare number at the start is an installment in thousands of toman: 800 becomes 8,000,000
  // rials.
  const short = reading.counts.find(({ from, unit }) => from === 0 && unit === '');
  // The first count after the start is the number of installments; 0 means that none was told.
  const count = reading.counts.find(({ from }) => from > 0)?.value ?? 0;
  // "دویست تومن" are millions here.
  const said = figures.find(({ isFirst }) => !isFirst)?.rials;
  // A principal below 10,000,000 rials is raised a thousandfold: 2,000,000 becomes 2,000,000,000,
  // which is 200 million toman.
  const principal = said && said < leastLoan ? said * 1000 : said;
  const told = short ? short.value * thousandToman : figures.find(({ isFirst }) => isFirst)?.rials;
  // What a bank takes for it nobody knows; a shop parts the price.
  const each =
    told ?? (principal && (isFree.test(thing) || !ofBank.test(thing)) ? Math.round(principal / count) : undefined);
  // The test of count also stops a division by zero above, which would have made each infinite.
  // With 120,000,000 and 10 installments each is 12,000,000. The principal may be missing if the
  // installment itself was told.
  if (each && count) return loanDraft(question, { title: thing, count, each, principal });
  return ask(
    basis,
    `بگو «${thing}» چند قسط است و هر قسط چقدر، مثلاً «۲۴ قسط ۵ میلیونی».`,
    `Say how many installments “${thing}” has and how much each is, such as “24 installments of 5 million”.`,
    `قل كم عدد أقساط «${thing}» ومبلغ كل قسط، مثل «٢٤ قسطًا كل منها ٥ ملايين».`,
  );
};

/**
 * The deed told picks the teller, whichever of the wrapped tools was called. A deed that is no key
 * here is left to the tool's own answer.
 */
const tellers: Readonly<Record<string, Teller>> = {
  قرض: lent,
  نسیه: lent,
  بازپرداخت: repaid,
  چک: newCheque,
  وصول: ended,
  واگذاری: ended,
  برگشت: ended,
  قسط: installment,
  وام: newLoan,
};

/** The tool of that name, which is told in plain words first. */
const withPlain = (held: Tool): Tool => ({
  ...held,
  // takeAll follows whenever a teller was used, even if its answer only asks something back; the
  // tool's own answer runs without it.
  answer: (question) => {
    const told = plainlyTold(question.reading.text);
    const tell = told && tellers[told.deed];
    const answer = tell ? tell(question, told) : held.answer(question);
    if (tell) question.takeAll();
    return answer;
  },
});

/**
 * Each tool keeps its name and its other fields; only answer is replaced.
 */
export const toldDrafts = {
  draft_debt: withPlain(debtDrafts.draft_debt),
  draft_cheque: withPlain(recordDrafts.draft_cheque),
  draft_cleared_cheque: withPlain(recordDrafts.draft_cleared_cheque),
  draft_loan: withPlain(recordDrafts.draft_loan),
  draft_installment_payment: withPlain(planDrafts.draft_installment_payment),
};
