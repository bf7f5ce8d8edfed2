// "به رضا ۲ میلیون قرض دادم", "مینا پولمو پس داد": a loan between people, or its return. Both are written down in the form of debts,
// which the link opens with all that was said in it.

import { everydayThings } from '#core/model/filing/everyday-things.ts';
import { monthlyShare } from '#core/model/installments/monthly-purchase.ts';
import { isReceivable, monthlyAmount } from '#core/model/installments/plan.ts';
import { formatJalaliDateLong, formatJalaliDateShort } from '#core/model/jalali.ts';
import { Aghsat } from '#core/model/records/aghsat.ts';
import { Contract, contactName } from '#core/model/records/contract.ts';
import { Talab } from '#core/model/records/talab.ts';
import type { Basis } from '#server/features/plan/basis.ts';
import type { Named } from '../household.ts';
import { arabicVerb } from '../lexicon/arabic-verbs.ts';
import type { Mark } from '../lexicon/read.ts';
import type { Question } from '../question.ts';
import { isAccount } from '../reading.ts';
import { refundedIn } from '../refund.ts';
import { type Answer, tool } from '../tool.ts';
import { mayAsk } from '../whether.ts';
import type { SpokenAmount } from '../words/amounts.ts';
import { isGivenName, isRelative, isTitle } from '../words/people.ts';
import { spelled, wordsOf } from '../words/spelling.ts';
import { verbOf } from '../words/verbs.ts';
import { figuresIn, nearest, shareIn } from './deeds/figures.ts';
import { inRialsOf } from './due-query.ts';
import { asOne, type OpenDebt, openDebts, type Paid, paidOf } from './open-debts.ts';
import { owedFor } from './owed-for.ts';
import { payInstallment } from './plan-drafts.ts';
import { dayAhead, dayGone, inForeignMoney, momentOf, preparing, saidAmount, usually } from './proposing.ts';
import { titleOf } from './title.ts';
import { readingsOf, shop } from './title-runs.ts';
import { returnOfUnknown } from './unknown-loan.ts';
import { cameIn } from './which-way.ts';

const credit = spelled('نسیه');
const owed = new Set(['طلب', 'طلبکارم', 'بدهکاره', 'بدهکار'].map(spelled));
const isOwedToUs = /\bowes? (?:me|us)\b/i;
/** "Gave Reza 2 million more, he owes me 12 now" */
const gaveMore = /\b(?:gave|lent) (?!me\b|us\b).*\bowes? (?:me|us)\b/i;
const link = (route: string, order: Readonly<Record<string, string | number | undefined>>) => {
  const query = new URLSearchParams(
    Object.entries(order).flatMap(([name, value]) => (value === undefined ? [] : [[name, String(value)]])),
  );
  return `${route}?${query}`;
};

/** "از دایی امیر، رفت تو پس‌انداز": what is an account there, and no part of a name. */
export function accountNamed(question: Question): Named | undefined {
  const accounts = question.pieces.filter((piece) => isAccount(question.reading, piece));
  return accounts.length > 0 ? question.about(accounts).named('account') : undefined;
}

/** "کارت به کارت کرد واسه نرگس": to her account. */
export function accountOfWhom({ reading: { pieces, words, text } }: Question): Named | undefined {
  if (!/(?:کارت به کارت|واریز) کرد(?!\p{L})|(?<!\p{L})(?:ریخت|زد)(?!\p{L})/u.test(text)) return;
  const own = pieces
    .filter(({ from }) => /^(?:واسه|برای|برا)$/.test(words[from - 1]?.word ?? '') && isGivenName(words[from]!.word))
    .flatMap(({ parts }) => parts.filter(({ kind }) => kind === 'account'));
  return own.length === 1 ? own[0] : undefined;
}

/** "از کارت خرج خونه دادم" */
export function accountSaid(question: Question): { readonly id?: string; readonly said: string } {
  const { t } = question.basis;
  const account = accountNamed(question) ?? accountOfWhom(question);
  return account
    ? { id: account.id, said: t(`، حساب «${account.name}»`, `, account “${account.name}”`, `، حساب «${account.name}»`) }
    : { said: '' };
}

/** "از ممد", "به حاج اکبر": a first name behind a small word is whoever else it was. */
function somebodyIn({ reading: { words, text } }: Question): string | undefined {
  // "أمير دفع عني ٣٥٠ بالسوبر ماركت"
  const [first, second] = words;
  if (first && second && isGivenName(first.word) && arabicVerb(second.word)) return text.slice(first.from, first.to);
  const isTitled = (at: number) => isTitle(words[at]?.word ?? '') || words[at]?.word === 'حاج';
  for (const [at, { word }] of words.entries()) {
    const name = words[isTitled(at + 1) ? at + 2 : at + 1];
    if (/^(?:از|به)$/.test(word) && name && isGivenName(name.word)) return text.slice(words[at + 1]!.from, name.to);
  }
}

const filledIn = ({ t }: Basis) =>
  t('فرمش را پر کرده‌ام؛ باز کن و ثبتش کن.', 'I filled in the form: open it and save.', 'ملأت النموذج: افتحه واحفظه.');

/** "یه کیسه برنج نسیه بردم": nobody owes anything to the rice. */
export function boughtOnCredit({ reading: { words } }: Question, title: string): boolean {
  const own = wordsOf(title).map(({ word }) => word);
  const at = words.findIndex(({ word }) => word === own[0]);
  return (
    words.some(({ word }) => word === credit) &&
    !own.some((word) => shop.test(word)) &&
    !/^(?:از|به|پیش)$/.test(words[at - 1]?.word ?? '') &&
    everydayThings('hazine', own, readingsOf).some((thing) => thing.at === 0)
  );
}

function newDebt(question: Question): Answer | undefined {
  const { basis } = question;
  const { recordsOf } = basis;
  const inRials = inRialsOf(basis);
  const usual = recordsOf('talab', Talab).map(({ mablagh, currencyId }) => inRials(Number(mablagh), currencyId) ?? 0);
  const amount = saidAmount(question, usually(usual));
  if (amount === null) return inForeignMoney(basis);
  if (!amount) return;
  const person = question.named('person');
  const places = question.pieces.filter((piece) => isAccount(question.reading, piece));
  const isOfAccount = (at: number) => places.some(({ from, to }) => at >= from && at < to);
  const named = person?.name ?? somebodyIn(question);
  const title = named ?? titleOf(question, isOfAccount, []);
  const thing = !named && boughtOnCredit(question, title) ? title : undefined;
  const who = thing ? '' : title;
  const day = dayAhead(question);
  const account = accountSaid(question);
  const { words } = question.reading;
  // "رضا به من بدهکاره" tells of no deed, "از سوپری نسیه گرفتم" of no money.
  // "از ممد دستی گرفتم بنزین زدم": what was done with it changes nothing.
  const lentAt = words.findIndex(({ word }) => /^(?:قرض|دستی)$/.test(word));
  const [done] = words
    .flatMap(({ word }, at) =>
      /^(?:داد|گرفت)$/.test(verbOf(word)?.verb ?? '') ? [{ word, distance: Math.abs(at - lentAt) }] : [],
    )
    .sort((a, b) => a.distance - b.distance);
  const borrowed = lentAt < 0 || !done ? undefined : (verbOf(done.word)!.verb === 'گرفت') === done.word.endsWith('م');
  // "خانم شریفی نسیه برد": it was sold on credit.
  const isSold = /(?<!\p{L})نسیه\s(?:برد|بردن|گرفت|خرید|برداشت)(?!\p{L})/u.test(question.reading.text);
  const isGiven = gaveMore.test(question.reading.text) ? false : undefined;
  const deed = words.some(({ word }) => word === credit) ? undefined : (isGiven ?? borrowed ?? cameIn(question));
  const isOwn = isSold
    ? false
    : (deed ?? !(words.some(({ word }) => owed.has(word)) || isOwedToUs.test(question.reading.text)));
  question.takeAll();
  const why = owedFor(question.reading) ?? thing;
  const on = dayGone(question, day);
  return debtForm(basis, { isOwn, isLent: deed !== undefined, rials: amount, person, who, due: day, on, account, why });
}

interface NewDebt {
  /** The household owes it. */
  readonly isOwn: boolean;
  /** Money changed hands. */
  readonly isLent: boolean;
  readonly rials: number;
  readonly person: Pick<Named, 'id'> | undefined;
  readonly who: string;
  readonly due: Date | undefined;
  /** When money changed hands, if that was on a day before. */
  readonly on?: Date | undefined;
  /** From which account or to which it went. */
  readonly account: ReturnType<typeof accountSaid>;
  readonly why?: string | undefined;
  /** Under which its payments are filed. */
  readonly category?: string | undefined;
}

export function debtForm(
  basis: Basis,
  { isOwn, isLent, rials, person, due, on, account, why, category, ...said }: NewDebt,
): Answer {
  const { t, money, language } = basis;
  // "بنویس به من بدهکارن" does not say who.
  const who = /^(?:من|ما|کسی)$/u.test(said.who) ? '' : said.who;
  const called = basis.recordsOf('contract', Contract).filter((one) => contactName(one) === who);
  const known = person ?? (called.length === 1 ? called[0] : undefined);
  const sum = money.ofRials(rials);
  const until = due ? formatJalaliDateLong(due, language) : '';
  const by = until && t(`، تا ${until}`, `, until ${until}`, `، حتى ${until}`);
  const day = isLent && on ? formatJalaliDateLong(on, language) : '';
  const then = day && t(`، در ${day}`, ` on ${day}`, ` في ${day}`);
  const name = who ? `«${who}»` : t('کسی', 'somebody', 'أحدهم');
  const told = isOwn
    ? isLent
      ? t(`از ${name} ${sum} قرض گرفته‌ای`, `You borrowed ${sum} from ${name}`, `اقترضت ${sum} من ${name}`)
      : t(`به ${name} ${sum} بدهکاری`, `You owe ${name} ${sum}`, `عليك لـ${name} ${sum}`)
    : isLent
      ? t(`به ${name} ${sum} قرض داده‌ای`, `You lent ${name} ${sum}`, `أقرضت ${name} ${sum}`)
      : t(`${name} ${sum} به تو بدهکار است`, `${name} owes you ${sum}`, `${name} مدين لك بـ${sum}`);
  const route = link('/app/talab', {
    new: isOwn ? 'bedehi' : 'talab',
    amount: rials,
    who: known?.id,
    name: known ? undefined : who || undefined,
    due: due?.toISOString(),
    note:
      [known ? '' : who, why && t(`بابت ${why}`, `for ${why}`, `مقابل ${why}`)]
        .filter(Boolean)
        .join(t('، ', ', ', '، ')) || undefined,
    account: account.id,
    category,
    // Goods on credit move no money.
    moved: isLent && account.id ? 1 : undefined,
    on: isLent ? on?.toISOString() : undefined,
  });
  return {
    text: `${why ? t(`بابت «${why}»، `, '', '') : ''}${told}${why ? t('', ` for “${why}”`, ` مقابل «${why}»`) : ''}${then}${by}${account.said}. ${filledIn(basis)}`,
    links: [{ title: t('ثبت در بدهی و طلب', 'Record it under “Debts”', 'سجّله في «الديون»'), route }],
  };
}

/** For who asks whether it was paid, and for who tells it. */
function openText(basis: Basis, { id, who, isOwn, rials }: OpenDebt): string {
  const { t, money, now, language, recordsOf } = basis;
  const due = recordsOf('talab', Talab).find((one) => one.id === id)?.sarResid;
  const day = due ? formatJalaliDateShort(due, now, language) : '';
  const by = day && t(`، سررسید ${day}`, `, due ${day}`, `، يستحق ${day}`);
  const sum = money.ofRials(rials);
  return isOwn
    ? t(
        `بدهی‌ات به ${who} هنوز باز ثبت است: ${sum}${by}. اگر پس داده‌ای، فرمش را پر کرده‌ام؛ باز کن و ثبتش کن.`,
        `Your debt to ${who} is still recorded as open: ${sum}${by}. If you paid it, I filled in the form: open it and save.`,
        `دينك لـ${who} ما زال مسجلًا مفتوحًا: ${sum}${by}. إن دفعته فقد ملأت النموذج: افتحه واحفظه.`,
      )
    : t(
        `بدهی ${who} به تو هنوز باز ثبت است: ${sum}${by}. اگر پس داده، فرمش را پر کرده‌ام؛ باز کن و ثبتش کن.`,
        `What ${who} owes you is still recorded as open: ${sum}${by}. If it was paid, I filled in the form: open it and save.`,
        `دين ${who} لك ما زال مسجلًا مفتوحًا: ${sum}${by}. إن دُفع فقد ملأت النموذج: افتحه واحفظه.`,
      );
}

const eachFilledIn = ({ t }: Basis, { length }: readonly Paid[]) =>
  t(
    `این ${length} بدهیِ جداست و فرم هر کدام را پر کرده‌ام؛ یکی‌یکی باز کن و ثبتشان کن.`,
    `These are ${length} debts, and I filled in the form of each: open them one by one and save.`,
    `هذه ${length} ديون منفصلة، وملأت نموذج كل منها: افتحها واحدًا واحدًا واحفظها.`,
  );

/** What was paid back of it, or all that is left. */
export function repayment(
  question: Question,
  debt: OpenDebt,
  amount: number | undefined,
  account = accountSaid(question),
): Answer | undefined {
  const { basis } = question;
  const { t, money, language } = basis;
  const at = momentOf(question);
  if (!at) return;
  question.takeAll();
  const { who, isOwn, rials } = debt;
  const [sum, left, day] = [money.ofRials(amount ?? rials), money.ofRials(rials), formatJalaliDateLong(at, language)];
  const isAll = !amount || amount === rials;
  const rest = isAll ? '' : t(` از ${left}`, ` of ${left}`, ` من ${left}`);
  const told = isOwn
    ? t(
        `${sum}${rest} بدهی‌ات به ${who} را پس داده‌ای (${day}${account.said}).`,
        `You paid back ${sum}${rest} that you owe ${who} (${day}${account.said}).`,
        `سددت ${sum}${rest} من دينك لـ${who} (${day}${account.said}).`,
      )
    : t(
        `${who} ${sum}${rest} بدهی‌اش به تو را پس داده است (${day}${account.said}).`,
        `${who} paid you back ${sum}${rest} (${day}${account.said}).`,
        `ردّ لك ${who} ${sum}${rest} (${day}${account.said}).`,
      );
  const routeOf = (id: string, paid: number | undefined) =>
    link(`/app/talab/${encodeURIComponent(id)}`, {
      ...{ ask: 'paid', amount: paid, at: at.toISOString(), account: account.id },
    });
  const title = t('ثبت پرداخت', 'Record the payment', 'سجّل الدفعة');
  const parts = debt.parts ? paidOf(question.reading, debt, amount) : [];
  if (parts.length > 0) {
    const links = parts.map((one) => ({
      title: `${title}: ${money.ofRials(one.rials)}`,
      route: routeOf(one.debt.id, one.rials),
    }));
    return { text: `${told} ${parts.length > 1 ? eachFilledIn(basis, parts) : filledIn(basis)}`, links };
  }
  const isOpen = isAll && account.said === '' && mayAsk(question.reading);
  return {
    text: isOpen ? openText(basis, debt) : `${told} ${filledIn(basis)}`,
    links: [{ title, route: routeOf(debt.id, amount) }],
  };
}

const theirs = /^(?:قرض|بدهی)ش(?:و|ون|ونو|ان)?$/;
/** "رضا ۳ میلیون از قرضشو کارت به کارت کرد" */
const isOfTheirs = ({ reading: { words, amounts } }: Question) =>
  amounts.length > 0 && words.some(({ word }) => theirs.test(word));

/** What is open between them, if so much can have been paid of it, in that direction. */
function debtPaid(question: Question, personId: string, amount: number | undefined): OpenDebt | undefined {
  const isIn = isOfTheirs(question) || cameIn(question);
  const debt = asOne(
    openDebts(question.basis).filter((one) => one.personId === personId && (isIn === undefined || one.isOwn !== isIn)),
  );
  return debt && (amount ?? 0) <= debt.rials ? debt : undefined;
}

/** "قرض مینا" is also what her installments are called. */
const whoIsMeant = (question: Question): string | undefined =>
  question.named('person')?.id ??
  question.basis.recordsOf('aghsat', Aghsat).find(({ id }) => id === question.named('plan')?.id)?.contractId ??
  undefined;

/** "بدهی آسانسور رو دادم": what it was for tells whose it is. */
function debtFor({ basis, reading }: Question): OpenDebt | undefined {
  const said = new Set([
    ...reading.unknown.map(({ word }) => word),
    ...reading.pieces.flatMap((piece) => wordsOf(piece.said).map(({ word }) => word)),
  ]);
  const [found, ...others] = openDebts(basis).filter(({ note }) =>
    wordsOf(note).some(({ word }) => word.length > 3 && said.has(word)),
  );
  return others.length === 0 ? found : undefined;
}

/** "نصف پول پیتزا رو رضا داد": what somebody paid of a purchase closes no debt, unless that is what it was for. */
export const isOfPurchase = ({ reading: { pieces } }: Question, { note }: Pick<OpenDebt, 'note'>): boolean =>
  pieces.some(
    ({ said, titles, named, parts }) =>
      titles.length > 0 &&
      [...named, ...parts].every(({ kind }) => kind === 'category') &&
      !/^(?:پول|قرض|نصف|کارت|حساب)/u.test(said) &&
      !wordsOf(note).some(({ word }) => wordsOf(said).some((one) => one.word === word)),
  );

/** To the person, or from them: their one open debt tells which. */
function paidBack(question: Question): Answer | undefined {
  const personId = whoIsMeant(question);
  const held = personId ? debtPaid(question, personId, undefined) : debtFor(question);
  if (!held) return;
  const share = question.reading.amounts.length === 0 ? shareIn(question.reading) : undefined;
  if (share)
    return isOfPurchase(question, held) ? undefined : repayment(question, held, Math.round(held.rials * share));
  const amount = saidAmount(question, usually([held.rials / 100, held.rials]));
  if (amount === null) return inForeignMoney(question.basis);
  return amount && amount > held.rials ? undefined : repayment(question, held, amount);
}

const isInstallmentOf = (basis: Basis, personId: string, { rials, unclear }: SpokenAmount): boolean =>
  basis
    .recordsOf('aghsat', Aghsat)
    .filter((plan) => plan.contractId === personId && isReceivable(plan))
    .some((plan) => {
      const each = inRialsOf(basis)(monthlyAmount(plan) || monthlyShare(plan), plan.currencyId) ?? 0;
      return [rials, ...unclear].includes(each);
    });

/** "۶ و نیم مینا رو دادم" is just what is owed to her. */
export function exactlyOwed(question: Question): Answer | undefined {
  const { pieces, reading } = question;
  const people = pieces.flatMap(({ named, parts }) => [...named, ...parts].filter(({ kind }) => kind === 'person'));
  const [person] = people;
  const [amount] = reading.amounts;
  if (!person || reading.amounts.length !== 1 || !amount?.rials) return;
  // "موتور رضا رو خریدم ۴۵ تومن"
  if (question.has('bought')) return;
  const debt = debtPaid(question, person.id, undefined);
  // "مینا ۳ تومنشو ریخت" is what she pays back each month.
  if (!debt && cameIn(question) && isInstallmentOf(question.basis, person.id, amount)) return payInstallment(question);
  if (!debt || cameIn(question) === undefined) return;
  const meant = [amount.rials, ...amount.unclear];
  if (meant.includes(debt.rials)) return repayment(question, debt, debt.rials);
  // "رضا ۲ تومن از پول موتور رو ریخت": what it was for tells, too.
  const part = meant.findLast((rials) => rials <= debt.rials);
  const isOfDebt = debtFor(question)?.id === debt.id || isOnlyFromThem(question);
  return part && isOfDebt ? repayment(question, debt, part) : undefined;
}

/** "کاظمی ۴ تومن دیگه داد": who owes something and brings money, for nothing else, pays it back. */
function isOnlyFromThem(question: Question): boolean {
  const { pieces, reading } = question;
  const isTheirs = cameIn(question) === true && !reading.words.some(({ word }) => /^گرفت/.test(word));
  const isPlain = pieces.every(
    (piece) =>
      isAccount(reading, piece) ||
      [...piece.named, ...piece.parts].some(({ kind }) => kind === 'account' || kind === 'person'),
  );
  return isTheirs && isPlain && reading.unknown.length === 0;
}

/** "Lent Sara 2 million, she'll pay me back next month" tells of a loan, and by when it is to come back. */
function isToReturn(question: Question): boolean {
  const placeOf = (...said: readonly Mark[]) =>
    question.reading.heard.findIndex(({ marks }) => said.some((mark) => marks.includes(mark)));
  const lentAt = placeOf('lent', 'borrowed', 'gave');
  return lentAt >= 0 && lentAt < placeOf('gaveBack') && dayAhead(question) !== undefined;
}

const debtLinks = ({ t }: Basis) => [{ title: t('بدهی و طلب', 'Debts', 'الديون'), route: '/app/talab' }];

/** "حسین آقا پولو پس آورد", "پول سوپری رو صاف کردم" */
const whomSaid =
  /(?<!\p{L})(?:پول|بدهی|قرض|نسیه|حساب(?:م|مون|مو)?)(?: با)? (?!رو |را )(\S+?)(?:و|م|مو)? (?:رو |را )?(?:صاف|تسویه|پس|داد)/u;
const wePaid = /(?<!\p{L})(?:صاف|تسویه|پرداخت) کرد(?:م|یم)(?!\p{L})/u;
function personSaid({ reading: { words, text } }: Question): string {
  const at = words.findIndex(({ word }) => isGivenName(word) || isRelative(word));
  if (at < 0) return whomSaid.exec(text)?.[1] ?? '';
  // "زن داداشم"
  const from = /^(?:زن|شوهر|پسر|دختر|بچه|نوه)$/.test(words[at - 1]?.word ?? '') ? at - 1 : at;
  return text.slice(words[from]!.from, words[at]!.to);
}

/**
 * A loan was closed that nobody has written down: with its sum it can be recorded all the same.
 * @param isIn the money came back to us
 */
export function noSuchLoan(basis: Basis, who: string, isIn: boolean | undefined): Answer {
  const { t } = basis;
  const text =
    who === '' || isIn === undefined
      ? t(
          'قرضی که این پول مالِ آن باشد ثبت نشده است. بگو چقدر بود و با چه کسی، تا ثبتش کنم.',
          'No loan is recorded that this would close. Say how much it was and with whom, and I record it.',
          'لا قرض مسجلًا يخصه هذا المال. قل كم كان ومع من لأسجّله.',
        )
      : isIn
        ? t(
            `از «${who}» طلبی ثبت نشده است. بگو چقدر داد تا ثبتش کنم.`,
            `Nothing is recorded that “${who}” owes you. Say how much came, and I record it.`,
            `لا دين مسجلًا على «${who}». قل كم أعاد لأسجّله.`,
          )
        : t(
            `به «${who}» بدهی‌ای ثبت نشده است. بگو چقدر دادی تا ثبتش کنم.`,
            `No debt to “${who}” is recorded. Say how much you paid, and I record it.`,
            `لا دين مسجلًا لـ«${who}». قل كم دفعت لأسجّله.`,
          );
  return { text, links: debtLinks(basis), isAsking: true };
}

const paidBackTo =
  /(?<!\p{L})(?:بدهی|قرض|نسیه|دین)(?!ش?\s(?:داد|گرفت|کرد|دار|خر|بر|به\s))\S*\s(?:.*\s)?(?:(?:داد|ریخت|زد)(?:م|یم)|(?:پرداخت|صاف|تسویه|واریز)\s(?:کرد(?:م|یم)|شد)|رفت)(?!\p{L})|(?:داد|ریخت|زد|کرد)(?:م|یم)\s(?:.*\s)?(?:(?:از|جا|جای|بابت|برای)\s(?:\S+\s)?)?(?:بدهی|قرض|نسیه)(?:م|هام|\u200c?ام|\u200c?هام|مون|ش)(?:و|ونو)?(?!\p{L})|بدهکار بود(?:م|یم)/u;
const theyPaidBack =
  /(?<!\p{L})(?:بدهی|قرض|نسیه)\S{0,2}ش(?:و|ون|ونو)?\s(?:.*\s)?(?:داد|ریخت|زد|[آا]ورد|صاف کرد|تسویه کرد)(?!\p{L})/u;
/** "۱۵ تومن قرض زدم براش، خرداد برمی‌گردونه" */
const returning = /(?<!\p{L})(?:پس\s)?(?:می[\s\u200c]?ده|برمی[\s\u200c]?گردون\S*|برمی[\s\u200c]?گرداند)(?!\p{L})/u;
/** "نسیه بقالی رو دادم", "حمید بدهیشو داد": a debt that was never written down was paid, and none was made. */
export const isPaidOff = ({ reading: { text } }: Question): boolean =>
  !returning.test(text) && (paidBackTo.test(text) || theyPaidBack.test(text));

const usualReturn = 30_000_000;

export function loan(question: Question): Answer | undefined {
  // "به صندوق قرض‌الحسنه کمک کردم" names a fund.
  if (/صندوق قرض\s?\u200c?الحسنه/u.test(question.reading.text)) return;
  const { t } = question.basis;
  const links = debtLinks(question.basis);
  const isLent = gaveMore.test(question.reading.text);
  const isReturn = !isLent && question.has('gaveBack') && !isToReturn(question);
  // "به مینا بدهکارم" tells of no payment.
  const isPaid =
    !isLent &&
    (isReturn || isOfTheirs(question) || (!question.has('lent', 'borrowed') && cameIn(question) !== undefined));
  const answer =
    (isPaid ? paidBack(question) : undefined) ??
    (isReturn && whoIsMeant(question) ? payInstallment(question) : undefined) ??
    (isReturn || isPaidOff(question) ? undefined : newDebt(question));
  if (answer) return answer;
  if (!isReturn && isPaidOff(question)) return;
  // "فروشگاه ۴۵۰ بهم برگردوند" pays for what was returned.
  const isOfPerson = question.pieces.some(({ named }) =>
    named.some(({ kind }) => kind === 'person' || kind === 'plan'),
  );
  const isOfName =
    question.reading.unknown.some(({ word }) => isGivenName(word) || isRelative(word)) ||
    question.reading.words.some(({ word }) => isTitle(word));
  const { amounts, counts, words } = question.reading;
  const hasFigure = amounts.length + counts.length > 0;
  if (isReturn && !isOfPerson && !isOfName && hasFigure) return;
  const isIn = wePaid.test(question.reading.text) ? false : cameIn(question);
  const [who, figure] = [personSaid(question), figuresIn(question.reading, { from: 0, to: words.length })[0]];
  // "پول مامانم رو پس دادم ۲ تومن"
  if (isReturn && who && figure && isIn !== undefined)
    return returnOfUnknown(question, { who, isIn, rials: nearest(figure, usualReturn), account: undefined });
  question.takeAll();
  // "پول لباسو پس گرفتم، سایزش نخورد"
  if (isReturn && !isOfPerson && refundedIn(question.reading.text))
    return { text: t('چقدر پس گرفتی؟', 'How much did you get back?', 'كم استرددت؟'), isAsking: true };
  if (isReturn) return noSuchLoan(question.basis, who, isIn);
  return {
    text: t(
      'بگو چقدر بود و با چه کسی، مثلاً «به رضا ۲ میلیون قرض دادم».',
      'Say how much it was and with whom, such as “I lent Reza 2 million”.',
      'قل كم كان ومع من، مثل «أقرضت رضا مليونين».',
    ),
    links,
    isAsking: true,
  };
}

export const debtDrafts = { draft_debt: tool(preparing, ['draft_transaction'], loan, { drafts: true }) };
