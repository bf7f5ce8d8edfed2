// "مینا این ماهم سه تومنشو ریخت", "از باجناقم ده میلیون گرفتم دو ماهه": money that goes to and fro between people. Who owes what tells
// whether it is paid back; where nothing is recorded, whatever was said of its return makes it a loan.
import { isPaid, isReceivable, isSettled, monthlyAmount, planRemaining } from '#core/model/installments/plan.ts';
import { addMonths, jalaliToDate, toJalali } from '#core/model/jalali.ts';
import { readAmount } from '#core/model/money.ts';
import { Aghsat } from '#core/model/records/aghsat.ts';
import { Contract, contactName } from '#core/model/records/contract.ts';
import type { Named } from '../../household.ts';
import { isFiller } from '../../lexicon/read.ts';
import type { Question } from '../../question.ts';
import { isAccount, type Reading } from '../../reading.ts';
import { isCancelled } from '../../refund.ts';
import type { Answer } from '../../tool.ts';
import { isGivenName, isRelative, isTitle } from '../../words/people.ts';
import { wordsOf } from '../../words/spelling.ts';
import {
  accountNamed,
  accountOfWhom,
  accountSaid,
  debtForm,
  isOfPurchase,
  isPaidOff,
  noSuchLoan,
  repayment,
} from '../debt-drafts.ts';
import { inRialsOf } from '../due-query.ts';
import { asOne, openDebts } from '../open-debts.ts';
import { owedFor } from '../owed-for.ts';
import { installmentDraft, orAsked } from '../plan-drafts.ts';
import { dayGone, halfDay, momentOf, monthsBeginIn, nextWeekEnd, paydayIn, saidAmount, usually } from '../proposing.ts';
import { returnOfUnknown } from '../unknown-loan.ts';
import { type Clause, clausesOf, onlyOf, withNext } from './clauses.ts';
import { type Figure, figuresIn, nearest, shareIn } from './figures.ts';

const giving = /^(?:داد|ریخت|زد|فرستاد|پرداخت|برگردوند|اورد|نشوند)$/;
/** "واریز کرد", "کارت به کارت کرد", "حساب کرد" */
const givingNouns = /^(?:واریز|کارت|حواله|پرداخت|حساب|انتقال|تقدیم)$/;

/** "زنگ زد", "سر زد" */
const noMoney = /^(?:زنگ|سر|حرف|پیام|تلفن|قول|خبر|جواب|اجازه|گوش)$/;

/** Whether money came to us by what the clause tells; undefined where it tells of none. */
export function cameBy({ deed }: Clause): boolean | undefined {
  if (deed?.tense !== 'then' || deed.isNot || noMoney.test(deed.noun)) return;
  const isOurs = deed.who === 'me';
  if (deed.verb === 'گرفت' || (deed.verb === 'کرد' && deed.noun === 'قرض')) return isOurs;
  return giving.test(deed.verb) || (deed.verb === 'کرد' && givingNouns.test(deed.noun)) ? !isOurs : undefined;
}

/** The one of whom the household has records. */
export function knownPerson({ pieces }: Reading): Named | undefined {
  const people = pieces.flatMap(({ named, parts }) => [...named, ...parts].filter(({ kind }) => kind === 'person'));
  const [person, ...others] = new Map(people.map((one) => [one.id, one])).values();
  return others.length === 0 ? person : undefined;
}

/** "قرض مینا رو پس دادیم": her installments are called so, too. */
function borrowerIn({ basis: { recordsOf }, reading: { pieces } }: Question): Named | undefined {
  const ids = pieces.flatMap(({ named }) => named.flatMap(({ kind, id }) => (kind === 'plan' ? id : [])));
  const plan = recordsOf('aghsat', Aghsat).find(({ id }) => ids.includes(id));
  const person = recordsOf('contract', Contract).find(({ id }) => id === plan?.contractId);
  return person && { kind: 'person', id: person.id, name: contactName(person) };
}

const helpers = /^(?:شاگرد|کارگر|راننده|صاحبخونه|صابخونه|صاحبخانه|سرایدار|مستاجر|نونوا|بقال|قصاب|مغازه|سوپری|همسایه)/;
const isSomebody = (word: string) => isRelative(word) || isTitle(word) || isGivenName(word) || helpers.test(word);
/** "همسایه پایینی", "شاگردم مهدی" */
const ends = /^(?:رو|را|که|از|به|تا|تو|توی|با|برای|واسه|برا|بابت|و|یه|یک)$/;

/** "شوهر خواهرم", "نوه عموم حاج کریم": whose. */
const kin = /^(?:شوهر|زن|پسر|دختر|نوه|بچه|داماد|عروس|مادر|پدر|دوست|رفیق|همکار|صاحب|خواهر|برادر)$/;
/** "داداشم" is who speaks of him; in the books he is "داداش". */
const withoutMine = (who: string): string =>
  who.replace(
    /(?<=(?:^|\s)(?:داداش|خواهر|برادر|مامان|بابا|مادر|پدر|پسر|دختر|همسر|شوهر|خانم|زن|همکار|دوست|رفیق|عمو|دایی|باجناق))م$/u,
    '',
  );

/** "همسایه بالایی" */
const where = /^(?:بالایی|پایینی|بغلی|روبرویی|روبهرویی|قدیمی)$/;

/** Who it was, as it was typed. */
export function whoIn({ words, text, times, amounts, counts, unknown }: Reading, { from, to }: Clause): string {
  const placeOf = (isMeant: (word: string, at: number) => boolean) =>
    words.findIndex(({ word }, at) => at >= from && at < to && isMeant(word, at));
  // "همسایه‌ی طبقه‌ی بالا، خانم رحیمی"
  const named = placeOf((word, at) => isTitle(word) && /[،,]\s*$/.test(text.slice(0, words[at]!.from)));
  const said = named < 0 ? placeOf(isSomebody) : named;
  if (said < 0) return '';
  let first = said;
  while (first > from && kin.test(words[first - 1]!.word)) first--;
  const isFigure = (at: number) => [...times, ...amounts, ...counts].some((one) => at >= one.from && at < one.to);
  let last = said;
  while (last + 1 < to && !isFigure(last + 1)) {
    const next = words[last + 1]!;
    const isPartOfName =
      isSomebody(next.word) || where.test(next.word) || (unknown.includes(next) && !isFiller(next.word));
    if (ends.test(next.word) || !isPartOfName) break;
    last++;
  }
  return withoutMine(text.slice(words[first]!.from, words[last]!.to));
}

/** "عید پسش میدم", "قبل عید میده" */
const atNowruz = /(?<!\p{L})(?:عید|نوروز)\s(?:\S+\s){0,2}(?:پس|می\u200c?\s?د|برمی|می\u200c?\s?ریز|می\u200c?\s?زن)/u;

/** "آخر ماه باید ۳ میلیون به مینا بدم", said on its last day; "امروز قرض گرفتم" tells when that was. */
const isStillToPay = /^(?!.*(?<!\p{L})(?:گرفت|داد|خرید|قرض)).*(?<!\p{L})باید(?!\p{L})/u;

const lately = 60 * 2 * halfDay;
const returns =
  /(?<!\p{L})(?:تا|سر|پس|قرار\S*|قول|گفت\S*|موعد\S*|سررسید\S*|برای|واسه|برا|برمی\S*|برگرد\S*|می\s?\u200c?(?:د|ریز|زن|آر|ار|یار|فرست)\S*|ب(?:ده|دم|دن|یاره))(?!\p{L})/u;

/** "دو ماهه", "سر برج میده", "تا آخر بهمن": by when it is to come back. */
export function dueIn({ basis }: Pick<Question, 'basis'>, { text, times, counts }: Reading): Date | undefined {
  const { now } = basis;
  if (atNowruz.test(text)) return new Date(+jalaliToDate(toJalali(now).year + 1, 1, 1) - halfDay);
  const payday = paydayIn(basis, text);
  if (payday) return payday;
  // "۲۵ آذر به رضا قرض دادم" tells when that was.
  const isBefore = ({ period }: Reading['times'][number]) =>
    period.ahead !== undefined && now - +period.from < lately && !returns.test(text);
  const ahead = times
    .filter((time) => !isBefore(time))
    .map(({ period }) => period.ahead ?? period)
    .find(({ to, from }) => +to > now && (isStillToPay.test(text) || !(+from <= now && +to - now < 2 * halfDay)));
  if (ahead) return new Date(+ahead.to - halfDay);
  const weekend = nextWeekEnd(
    times.map(({ period }) => period),
    now,
  );
  if (weekend) return new Date(+weekend.to - halfDay);
  const months = counts.find(({ unit }) => /^ماه/.test(unit))?.value;
  if (!months) return monthsBeginIn(now, text);
  const { year, month, day } = toJalali(now);
  const then = addMonths({ year, month }, months);
  return new Date(+jalaliToDate(then.year, then.month, Math.min(day, 29)) + halfDay);
}

/** "پول آسانسور تسویه شد", "بدهی رضا صاف شد": who paid whom is told by the one open debt between them. */
const isCleared = ({ deed }: Clause): boolean =>
  deed?.tense === 'then' && !deed.isNot && deed.verb === 'شد' && /^(?:تسویه|صاف)$/.test(deed.noun);

/** "۳ تومن مینا اومد رو کارت خونه" */
const isArrived = ({ deed }: Clause): boolean =>
  deed?.tense === 'then' && !deed.isNot && /^(?:اومد|رسید|نشست)$/.test(deed.verb);
const ontoCard = /(?:^|\s)(?:رو|روی|به|تو|توی)\s(?:کارت|حساب)/u;
/** "۳ مینا اومد ملت" */
const isOntoAccount = ({ pieces, words, heard }: Reading): boolean =>
  pieces.some(
    (piece) => isAccount({ heard }, piece) && /^(?:اومد|آمد|امد|رسید|نشست)$/.test(words[piece.from - 1]?.word ?? ''),
  );

function cameByDebt(basis: Question['basis'], person: Named | undefined): boolean | undefined {
  const debt = asOne(openDebts(basis).filter(({ personId }) => personId === person?.id));
  return debt && !debt.isOwn;
}

/** Said of what was owed, and of no present or purchase. */
const ofDebt = /^(?:بدهی|قرض|طلب|پس|تسویه|صاف|سهم|علی|علیالحساب|قسط|دینم|بدهکار)/;

function ofKnown(question: Question, clause: Clause, person: Named, isIn: boolean): Answer | undefined {
  const { basis, reading } = question;
  const inRials = inRialsOf(basis);
  const [figure, ...others] = figuresIn(reading, clause);
  if (others.length > 0) return;
  const plan = basis
    .recordsOf('aghsat', Aghsat)
    .find((one) => one.contractId === person.id && !isSettled(one) && isReceivable(one) === isIn);
  const debt = asOne(openDebts(basis).filter((one) => one.personId === person.id && one.isOwn !== isIn));
  const told = question.within(onlyOf(reading, [clause]));
  // Between people there is no plan: the last payment was as much as one pays.
  const before = plan?.items.filter(isPaid).at(-1)?.mablagh;
  const monthly = plan && inRials(monthlyAmount(plan) || readAmount(before), plan.currencyId);
  const rest = plan && (inRials(planRemaining(plan), plan.currencyId) ?? 0);
  const paid = monthly && (figure ? nearest(figure, monthly) : monthly);
  if (plan && paid && rest && paid <= rest && !debt) {
    const at = momentOf(told);
    if (!at) return;
    const account = accountNamed(told) ?? accountNamed(question) ?? accountOfWhom(question);
    const answer = installmentDraft(basis, plan, { amount: paid, at, account });
    return account ? answer : orAsked(question, plan, answer);
  }
  if (!debt) return;
  // "سهم ما دو میلیون و ۱۵۰ بود که به آقای فتحی دادم" tells its figure elsewhere.
  const [elsewhere] = figure ? [] : figuresIn(reading, { from: 0, to: reading.words.length });
  if (elsewhere && nearest(elsewhere, debt.rials) !== debt.rials) return;
  if (!figure && isOfPurchase(question, debt)) return;
  // "دو سوم" are no two millions.
  const isPart = /^(?:سوم|چهارم)$/.test(reading.words[figure?.to ?? -1]?.word ?? '');
  const share = figure && !isPart ? undefined : shareIn(reading);
  const rials = share ? Math.round(debt.rials * share) : figure && nearest(figure, debt.rials);
  // "کل پول موتور رو داد", "پول آقای فتحی رو دادم"
  const isAll = isIn && reading.words.some(({ word }) => /^(?:کل|همه|پول)/.test(word));
  const isTheirs = !figure && /(?:^|\s)پول\s.*\s(?:رو|را)\s/u.test(reading.text);
  const isOfDebt = isAll || isTheirs || reading.words.some(({ word }) => ofDebt.test(word)) || rials === debt.rials;
  // "به مینا ۵۰۰ دادم" may have been for anything.
  if ((!isIn && !isOfDebt) || (rials ?? 0) > debt.rials || (!rials && !isOfDebt)) return;
  // "از کارت خرج خونه بنویس" names it behind another verb.
  const { id, said } = accountSaid(told);
  return repayment(told, debt, rials, id ? { id, said } : accountSaid(question));
}

const usualLoan = 30_000_000;
/** "از سوپری شیر نسیه گرفتم ۱۲۰" */
const usualPurchase = 5_000_000;
/** "دستی", "مساعده": it is to come back, whoever had it. */
const lent = /^(?:قرض|قرضی|دستی|مساعده|نسیه|امانت)$/;
/** "برگردوند", and no "تا آخر دی برگرداند" */
const returned = /^برگرد[وا]ند(?:م|یم)?$/u;
const must = /^(?:باید|قراره|قرار)$/;
const toMe = /^(?:بهم|بهمون)$/;
const toThem = /^(?:بهش|بهت|بهتون|بهشون|ایشان|ایشون)$/;
/** "برگردونم", "برمی‌گرداند" */
const isReturning = ({ deed }: Clause): boolean => deed?.verb === 'برگردوند' && !deed.isNot;

/** "ازم گرفته بود", "بهش داده بودم": it went the other way before. */
const hadTaken = /(?:^|\s)(?:ازم|از من|ازمون|بهش|قرض|دستی)\s(?:گرفته|برده|داده)\s?(?:بود|بودم|بودیم|بودن)(?!\p{L})/u;
/** "دو تومنشو": a part of what is known between them. */
const theirSum =
  /(?:تومن|تومان|میلیون|هزار|هزارتومن)(?:ش|شو|شون|شونو)\s(?:رو\s)?(?:داد|ریخت|زد|اورد|آورد|فرستاد|کارت)/u;

/** "۲ تومن از داداشم گرفتم تا سر برج" */
const untilThen =
  /(?:گرفت|داد)(?:م|یم|ن|ند)?\s(?:\S+\s){0,3}تا\s(?:(?:سر|آخر|اخر|اول|وسط|دهم|پونزدهم)\s)?(?:برج|ماه|هفته|حقوق|عید)(?!\p{L})/u;

interface Loan {
  readonly isOwn: boolean;
  readonly isLent: boolean;
  readonly figure: Figure;
}

const owing = /^بدهکار(?:م|یم)$/;
/** "علی یه تومن ازم طلب داره", "از علی یه تومن طلب دارم" */
const claiming = /(?:^|\s)طلب(?:کاره| داره| دارن)(?=\s|$)/u;
const claimed = /(?:^|\s)(?:طلب(?:کار| دار)(?:م|یم)|بدهکار(?:ه|ن))(?=\s|$)/u;

/** What is still to be given: "باید یه تومن بهش بدم", "همکارم حساب کرد، باید بهش بدم". */
function owedBy({ reading }: Question, clauses: readonly Clause[]): Loan | undefined {
  const all = figuresIn(reading, { from: 0, to: reading.words.length });
  for (const clause of clauses) {
    const words = reading.words.slice(clause.from, clause.to).map(({ word }) => word);
    const isBack = words.some((word) => toThem.test(word)) || clause.deed?.noun === 'پس' || isReturning(clause);
    const [figure = isBack && all.length === 1 ? all[0] : undefined] = figuresIn(reading, clause);
    const said = words.join(' ');
    if (figure && (words.some((word) => owing.test(word)) || claiming.test(said)))
      return { isOwn: true, isLent: false, figure };
    if (figure && claimed.test(said)) return { isOwn: false, isLent: false, figure };
    // "سرویس کرد ۹۰۰ تومن، گفتم آخر ماه بهت میدم"
    const isPromised =
      clause.deed?.verb === 'داد' && clause.deed.tense === 'now' && clause.deed.who === 'me' && !clause.deed.isNot;
    const isLater = isPromised && words.some((word) => toThem.test(word)) && figuresIn(reading, clause).length === 0;
    if (figure && isLater) return { isOwn: true, isLent: false, figure };
    if (!figure || !words.some((word) => must.test(word))) continue;
    const isToMe = words.some((word) => toMe.test(word));
    const isGiving = clause.deed?.verb === 'داد' || isReturning(clause);
    const isMine = isGiving && clause.deed?.who === 'me' && clause.deed.tense === 'wish';
    if (isToMe || isMine) return { isOwn: !isToMe, isLent: false, figure };
  }
}

/** What people agree on: a debt that is put off, parted or forgiven is changed on its page. */
const agreed = /مهلت|قرار شد|قرار گذاشت|توافق|نوبت|بخشید|عقب انداخت|سوخت شد|بیخیالش|کم کن|تهاتر/u;

/** "یک میلیون دیگر قرض دادم و قرار شد آخر دی پس بدهد" is one more loan. */
const lentAnew = /(?<!\p{L})قرض\s(?:داد|گرفت)(?:م|یم|ه[\s\u200c]?(?:ام|ایم))(?!\p{L})(?!.*کم کن)/u;

export function debtAgreed(question: Question): Answer | undefined {
  const { basis, reading } = question;
  const { t, money } = basis;
  const person = knownPerson(reading);
  const isNew = reading.amounts.length > 0 && lentAnew.test(reading.text);
  if (!person || isNew || !agreed.test(reading.text)) return;
  const [debt, ...others] = openDebts(basis).filter(({ personId }) => personId === person.id);
  if (!debt || others.length > 0) return;
  // "دو میلیون از رضا گرفتم از قرضش کم کن"
  const paid = /(?<!\p{L})(?:گرفتم|گرفتیم|داد|ریخت|زد|دریافت کردم)(?!\p{L}).*کم کن/u.test(reading.text) && !debt.isOwn;
  const amount = paid ? saidAmount(question, usually([debt.rials / 100, debt.rials])) : undefined;
  if (amount && amount <= debt.rials) return repayment(question, debt, amount);
  const sum = money.ofRials(debt.rials);
  return {
    text: debt.isOwn
      ? t(
          `${sum} به ${debt.who} بدهکاری. این را در صفحه‌ی همان بدهی عوض کن.`,
          `You owe ${debt.who} ${sum}. Change that on the page of the debt.`,
          `عليك لـ${debt.who} ${sum}. غيّر ذلك في صفحة الدين.`,
        )
      : t(
          `${debt.who} ${sum} به تو بدهکار است. این را در صفحه‌ی همان طلب عوض کن.`,
          `${debt.who} owes you ${sum}. Change that on the page of the debt.`,
          `${debt.who} مدين لك بـ${sum}. غيّر ذلك في صفحة الدين.`,
        ),
    links: [{ title: debt.who, route: `/app/talab/${encodeURIComponent(debt.id)}` }],
  };
}

/** "امیر ۵ تومن به داداشش داد": who of the household did it, and with whom. */
function memberIn({ pieces, words }: Reading) {
  const [member] = pieces;
  const isMember =
    member?.from === 0 &&
    member.to === 1 &&
    member.named.length === 0 &&
    member.parts.some(({ kind }) => kind === 'account') &&
    isGivenName(words[0]!.word);
  if (!isMember) return;
  const isOther = (word = '') => isSomebody(word) || (ofTheirs.test(word) && !/^(?:کارت|حساب|جیب|حقوق|پول)/.test(word));
  const link = words.findIndex(({ word }, at) => /^(?:به|از)$/.test(word) && isOther(words[at + 1]?.word));
  return link > 0 ? { said: member.said, whomAt: link + 1 } : undefined;
}
const ofTheirs = /^(\S{3,}?)ش$/u;

export function betweenPeople(question: Question): Answer | undefined {
  const { basis, reading } = question;
  if (reading.words.some(({ word }) => /^چک/.test(word)) || isCancelled(reading.text)) return;
  const clauses = clausesOf(reading);
  const isPlaced = ontoCard.test(reading.text) ? reading.amounts.length === 1 : isOntoAccount(reading);
  const arrived = isPlaced ? clauses.find(isArrived) : undefined;
  const told = withNext(
    clauses,
    clauses.find((clause) => cameBy(clause) !== undefined) ?? arrived ?? clauses.find(isCleared),
  );
  const person = knownPerson(reading) ?? borrowerIn(question);
  const member = memberIn(reading);
  const came = told && (cameBy(told) ?? (arrived ? true : undefined));
  // "امیر به برادرش قرض داد": what one of the household does, the household does.
  const isIn = member && came !== undefined && told?.deed?.who !== 'me' ? !came : (came ?? cameByDebt(basis, person));
  const due = dueIn(question, reading);
  const typed = (at: number) => reading.text.slice(reading.words[at]!.from, reading.words[at]!.to);
  // "به خواهرش فرزانه"
  const nameBehind = (at: number) => (isGivenName(reading.words[at + 1]?.word ?? '') ? `${typed(at + 1)}، ` : '');
  // "پولی را که قرض گرفته بود پس داد" tells of no new loan.
  const isBack = clauses.some(
    ({ deed }) =>
      deed && !deed.isNot && ((deed.tense === 'then' && deed.noun === 'پس') || (!due && returned.test(typed(deed.at)))),
  );
  // "النگومو گذاشتم پیش زن داداشم، ده تومن گرفتم"
  const isPledged = /(?:^|\s)گذاشتم\s(?:پیش|گرو)\s/u.test(reading.text);
  // "قرض نیست، هدیه‌ست"
  const isNoLoan = /(?<!\p{L})قرض\sن(?:یس|بود)/u.test(reading.text);
  const isLent = isPledged || (!isNoLoan && reading.words.some(({ word }) => lent.test(word)));
  const isOff = isPaidOff(question);
  const isLoan = isLent && !isBack && !isOff;
  if (told && isIn !== undefined && person && !isLoan) return ofKnown(question, told, person, isIn);
  const names = clauses.map((clause) => whoIn(reading, clause));
  // "به خانم همسایه، خانم اکبری، یک میلیون قرض دادم"
  const calledNext = names.find(
    (name, at) =>
      name &&
      names[at - 1] &&
      !clauses[at - 1]!.deed &&
      reading.text.startsWith(name, reading.words[clauses[at]!.from]!.from),
  );
  const who =
    person?.name ??
    (member
      ? nameBehind(member.whomAt) + typed(member.whomAt).replace(ofTheirs, `$1 ${member.said}`)
      : (calledNext ??
        names.find((name) => wordsOf(name).some(({ word }) => isTitle(word))) ??
        names.find(Boolean) ??
        ''));
  const why = owedFor(reading);
  // "به من ۹۵۰ تومن بدهکارن بابت قفل در" names nobody.
  const ofNobody =
    !who && why && /(?<!\p{L})(?:بدهکار|طلب)/u.test(reading.text) ? owedBy(question, clauses) : undefined;
  if (ofNobody) {
    const rials = nearest(ofNobody.figure, usualLoan);
    return debtForm(basis, { ...ofNobody, rials, person, who, due, account: accountSaid(question), why });
  }
  if (!who) return;
  // "خانم رحیمی پانصد تومن را پس آورد"
  const isReturn = isIn === true && told?.deed?.noun === 'پس' && reading.amounts.length === 1;
  // "قرض دادم به باجناقم ۷ میلیون دو ماهه پس میده": there is but one.
  const figures = figuresIn(reading, { from: 0, to: reading.words.length });
  const figure = (told && figuresIn(reading, told)[0]) ?? (figures.length === 1 ? figures[0] : undefined);
  const broughtBack = () =>
    figure && isIn !== undefined
      ? returnOfUnknown(question, {
          ...{ who, isIn, rials: nearest(figure, usualLoan) },
          account: accountNamed(question) ?? accountOfWhom(question),
        })
      : noSuchLoan(basis, who, isIn);
  if ((isLent || isReturn) && isBack) return person ? undefined : broughtBack();
  // "نسیه بقالی رو دادم"
  if (isOff && !person && told) return broughtBack();
  // "اون ۵۰۰ تومنی که ازم گرفته بود آورد داد", "عباس دو تومنشو داد"
  const isTheirs = told !== undefined && theirSum.test(reading.text);
  if (isIn && !person && !due && (hadTaken.test(reading.text) || isTheirs)) return broughtBack();
  const owed = owedBy(question, clauses);
  // "از باجناقم ده میلیون گرفتم دو ماهه"
  const isReturned = clauses.some(
    ({ deed }) =>
      /^(?:داد|برگردوند)$/.test(deed?.verb ?? '') &&
      // "به مامان هر ماه ۲ میلیون میدیم" speaks of no return.
      (deed!.tense === 'now' ? isIn === (deed!.who === 'me') : deed!.tense === 'wish' && deed!.who !== 'me') &&
      !deed!.isNot &&
      (due !== undefined || deed!.noun === 'پس'),
  );
  const isTerm = reading.counts.some(({ unit }) => unit === 'ماهه') || untilThen.test(reading.text);
  const loan =
    owed ??
    (told && isIn !== undefined && figure && (isLoan || isReturned || isTerm)
      ? { isOwn: isIn, isLent: true, figure }
      : undefined);
  if (!loan) return;
  const rials = nearest(loan.figure, reading.words.some(({ word }) => word === 'نسیه') ? usualPurchase : usualLoan);
  const on = dayGone(question, due);
  return debtForm(basis, { ...loan, rials, person, who, due, on, account: accountSaid(question), why });
}
