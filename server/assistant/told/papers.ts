// Cheques that were given, got or cashed, loans that were taken and installments that were paid.
import { chequeName, isChequeReceived } from '#core/model/cheques.ts';
import { dayNumber } from '#core/model/day-number.ts';
import { formatNumber, toLatinDigits } from '#core/model/format.ts';
import { monthNumber, openDuesOf } from '#core/model/installments/due-months.ts';
import { isReceivable, isSettled, monthlyAmount, planRials } from '#core/model/installments/plan.ts';
import { addJalaliMonths, formatJalaliDateLong, toJalali } from '#core/model/jalali.ts';
import { readAmount } from '#core/model/money.ts';
import { Aghsat } from '#core/model/records/aghsat.ts';
import { Chek } from '#core/model/records/chek.ts';
import { words } from '#core/model/words.ts';
import type { Basis } from '#server/features/plan/basis.ts';
import { bounced, rowOf } from '../answers/cheques.ts';
import { accountSaid, accountsNamed } from '../books/usual.ts';
import { type Answer, type Asked, inSlot, type Mark, type Meant, type Tell, textBefore, unmarked } from '../form.ts';
import { read } from '../referring-words.ts';
import { replaced } from '../replaced.ts';
import { isAnswer, joined, missing, only, unknown } from '../say.ts';
import { readPer } from '../slots/when.ts';
import {
  around,
  asUnlisted,
  cardForms,
  dayField,
  field,
  howMuch,
  ifWritten,
  isChosen,
  isPerson,
  momentOf,
  nameOf,
  oneOf,
  orAsked,
  prepared,
  sumOf,
  sumSaid,
  whichOf,
  whichSum,
  withNext,
} from './card.ts';
import { byId, lineOf, openCheques, withoutKind } from './changes.ts';
import { isPaidByMe } from './direction.ts';

/**
 * Both places in instalment that can name no plan, a title it does not recognise and a list with
 * nothing open, send the reader here, so the link is built once. Only t is taken from the basis,
 * for the title.
 */
const loanList = ({ t }: Basis) => ({ title: t('قسط‌ها', 'Installments', 'الأقساط'), route: '/app/aghsat' });

/** In rials: cheques are written for larger sums. */
const usualCheques = [50_000_000, 3_000_000_000];

/** "مبل‌فروشی" is whom the cheque was given to, "مبل" what for. */
const isSomebody = (said: string): boolean =>
  /فروش|مغازه|شرکت|مدرسه|دبستان|صاحب|بانک|company|shop|store|school|محل|شركة|مدرسة/iu.test(said) || isPerson(said);

/** "چک دادم به دندونپزشکی", "در وجه تعمیرگاه" */
const isPayee = (text: string, said: string): boolean =>
  /(?:^|\s)(?:به|وجه|to)\s+(?:the\s+)?$/iu.test(textBefore(text, said));

/** "شماره‌ی ۴۱۸۸۰۴", "number 418804" */
export const numberIn = (text: string): string | undefined =>
  /(?:شماره|number|رقم)\P{N}{0,8}?(\d{4,})/iu.exec(toLatinDigits(text))?.[1];

/**
 * One such word settles whose cheque it is, so cheque offers the opposite direction only where
 * none is found. The letter lookarounds stand in for \b, which knows only Latin letters and would
 * miss the edges of Persian and Arabic words. The Arabic ل needs three more letters behind it, or
 * many short words beginning with it would count.
 */
const saysWay =
  /(?<!\p{L})(?:از|به|وجه|برای?|واسه|داد\p{L}*|گرفت\p{L}*|کشید\p{L}*|نوشت\p{L}*|from|to|for|gave|got|wrote|received|من|[أا]?عط\p{L}*|استلم\p{L}*|كتب\p{L}*|ل\p{L}{3,})(?!\p{L})/iu;

/** "آرش از فارس‌سازه یه چک گرفت": whoever keeps these books is not the other side. */
function otherSide({ basis, slots, text }: Asked): Meant | undefined {
  // This applies only when exactly one person was heard and that name leads to one of the
  // accounts. With two names, or a stranger, the marks stay as they were heard.
  const [heard, ...more] = slots.all('who');
  if (!heard || more.length > 0 || accountsNamed({ basis, slots }, heard).length === 0) return;
  const names = read(unmarked(text, slots.marks)).names;
  const party = names.find(({ behind }) => /^(?:از|from|من|به|to|ل)$/iu.test(behind));
  const form = /^(?:از|from|من)$/iu.test(party?.behind ?? '') ? 't.cheque_got' : 't.cheque_given';
  return party && { form, marks: replaced(slots.marks, [{ slot: 'who', said: party.said }]) };
}

/**
 * Tells of a cheque in either direction; the form alone says which. The steps go from doubt to
 * card: whose side it is, the sum of one cheque, a due day that is not past, then names and
 * number. Each of the first three may end the method early with a question or another answer, so
 * the card below can rely on whole and due.
 */
const cheque: Tell = (asked) => {
  const side = otherSide(asked);
  // The same direction with a corrected "who" is simply answered again with the new marks. If the
  // direction differs as well, the card is still built as asked, and the other reading goes along
  // with it as "rather" near the end.
  if (side?.form === asked.form) return { ...asked.answerAs(side.form, side.marks), own: side.marks };
  const { basis, form, slots } = asked;
  const { t, money, language, recordsOf } = basis;
  const isIn = form === 't.cheque_got';
  // One entry for each recorded cheque, in the order of the records: isSame looks the sum up by
  // position. Filtering or sorting this list in place would compare a cheque with the sum of
  // another, which is why the next line uses toSorted, which makes a new array.
  const before = recordsOf('chek', Chek).map((one) => rowOf(basis, one).rials!);
  const usual = [...before, ...usualCheques].toSorted((a, b) => a - b);
  const count = slots.count() ?? 1;
  const each = sumSaid(asked, usual, 'each');
  // From here on this is the sum of one cheque, not of all of them. For two cheques and a bare 50
  // million the question offers 50 million each, a hundred together, or 25 million each, fifty
  // together.
  const whole = each ?? sumOf(asked, usual);
  // "دو تا چک ۵۰ میلیونی" may come to fifty or a hundred.
  if (count > 1 && each === undefined) return whichSum(basis, [whole, whole / count], 'each');
  // "برای خرداد" names no day.
  const period = slots.period('due') ?? slots.period('when', true);
  const due = period?.kind === 'day' ? period.from : period?.day;
  // Days are compared, not hours, so a cheque due today passes whatever the time is, and one due
  // yesterday brings the question again.
  if (!due || dayNumber(due) < dayNumber(basis.now))
    return missing(t('سررسید چک چه روزی است؟', 'On which day is the cheque due?', 'متى يستحق الشيك؟'), 'due');
  // The whole text comes first, so a number found there wins over one in the "what" marks. At
  // least four digits must follow the word for number closely; "شماره ۱۲" gives none.
  const number = numberIn([asked.text, ...slots.all('what')].join(' '));
  // A phrase that holds the cheque number would otherwise turn up as what the cheque was for.
  // Phrases of which nothing is left once the kind is removed are dropped too.
  const things = slots
    .all('what', 'what2')
    .filter((said) => !numberIn(said))
    .map((said) => nameOf(basis, withoutKind(said)))
    .filter(Boolean);
  const people = slots.all('who').map((said) => nameOf(basis, said));
  // A person that was heard comes first. Only without one may a thing become the other side,
  // either by its own wording or by the "به" or "وجه" before it. The empty string means nobody,
  // and is turned into undefined for the payload.
  const who = people[0] ?? things.find((said) => isSomebody(said) || isPayee(asked.text, said)) ?? '';
  // The thing that became the other side is left out here, or it would be named twice. On a
  // received cheque the bank that was said is kept as words in the description, as no account is
  // looked up for it.
  const why = joined(basis, [...things.filter((said) => said !== who), ...(isIn ? slots.all('account') : [])]);
  // Drawn on a bank of theirs, it is on none of our accounts.
  const account = isIn ? undefined : accountSaid(asked);
  const isSame = (one: Chek, at: number) => before[at] === whole && isChequeReceived(one) === isIn;
  // A cheque counts as already written when sum, direction and due day all agree. One without a
  // due date falls on day zero of the epoch, which cannot match, as due is today or later by now.
  const written = recordsOf('chek', Chek)
    .filter(isSame)
    .find((one) => dayNumber(one.tarikhSarRasid ?? 0) === dayNumber(due));
  const card = prepared(
    basis,
    {
      ...{ type: 'create_cheque', summary: money.ofRials(whole) },
      payload: {
        ...{ amount: whole, dateIso: due.toISOString(), kind: isIn ? 'daryafti' : 'pardakhti' },
        ...{ counterparty: who || undefined, description: why || undefined, accountId: account?.id, number },
      },
      fields: [
        ...field(
          t('چک', 'Cheque', 'الشيك'),
          isIn ? t('دریافتی', 'Received', 'مستلم') : t('پرداختی', 'Written by you', 'صادر منك'),
        ),
        ...field(isIn ? t('از', 'From', 'من') : t('به', 'To', 'إلى'), who),
        ...field(t('بابت', 'For', 'مقابل'), why),
        ...field(t('حساب', 'Account', 'الحساب'), account?.name),
        ...field(t('شماره', 'Number', 'الرقم'), number),
        ...field(t('سررسید', 'Due', 'الاستحقاق'), formatJalaliDateLong(due, language)),
      ],
    },
    { rials: whole, day: due },
    ...ifWritten(basis, written?.tarikhSarRasid),
  );
  if (side) return { ...card, rather: side.form, ratherMarks: side.marks };
  // "چک ۱۲ میلیونی مینا" may be ours or hers.
  const isOpen = who !== '' && asked.text.includes(who) && !saysWay.test(asked.text);
  if (isOpen) return { ...card, rather: isIn ? 't.cheque_given' : 't.cheque_got', isEither: true };
  // Each further cheque needs a due day of its own, so that mark is not carried over, while the
  // other marks are. The count goes down by one each time: three cheques leave "2", then "1", and
  // at one nothing follows.
  const rest = slots.marks.filter(({ slot }) => slot !== 'due' && slot !== 'count');
  return withNext(form, card, count > 1 ? [{ slot: 'count', said: `${count - 1}` }, ...rest] : []);
};

/** Its page asks from which account it went, and whether it bounced. */
const cashed: Tell = (asked) => {
  const { basis } = asked;
  const { t, money } = basis;
  const open = openCheques(asked);
  if (isAnswer(open)) return open;
  const [one, ...others] = open;
  if (!one)
    return {
      text: t('وضعیتش ثبت شده است.', 'That is recorded already.', 'حالته مسجلة بالفعل.'),
      links: [{ title: t('چک‌ها', 'Cheques', 'الشيكات'), route: '/app/chek' }],
    };
  if (others.length > 0) {
    // The choice carries the id of the cheque instead of its name, so two cheques with the same
    // person and sum can still be told apart.
    const options = open.map((cheque) => ({ said: byId + cheque.id, label: lineOf(basis, rowOf(basis, cheque)) }));
    return { text: t('کدام چک؟', 'Which cheque?', 'أي شيك؟'), ask: { slot: 'who', options } };
  }
  const account = accountSaid(asked);
  const sum = money.own(one.mablagh, one.currencyId);
  const name = chequeName(one) || sum;
  const route = `/app/chek/${encodeURIComponent(one.id)}`;
  const links = [
    {
      title: t(isChequeReceived(one) ? 'وصول شد' : 'پاس شد', 'It was cashed', 'صُرف'),
      route: `${route}?pay=1${account ? `&account=${encodeURIComponent(account.id)}` : ''}`,
    },
    { title: t('برگشت خورد', 'It bounced', 'ارتدّ'), route: `${route}?ask=bounced` },
  ];
  // reverse() turns the array itself around, and the same array is returned below. So when the
  // text speaks of bouncing, that link comes first in the list and its title is also the one
  // quoted in the sentence.
  const [{ title }] = (bounced.test(asked.text) ? links.reverse() : links) as [(typeof links)[0]];
  const still = t(
    `چک ${sum} («${name}») باز است.`,
    `The cheque of ${sum} (${name}) is open.`,
    `شيك ${sum} («${name}») مفتوح.`,
  );
  return {
    text: `${still} ${t(`برای ثبتش «${title}» را بزن.`, `To change that, choose “${title}”.`, `لتسجيل ذلك اختر «${title}».`)}`,
    facts: { rials: rowOf(basis, one).rials!, rows: [rowOf(basis, one)] },
    links,
  };
};

/**
 * The dates are sorted as text, which is also their order in time as long as they are ISO strings
 * of one form. Items without a payment date fall out, and a plan with no payments gives undefined.
 * flatMap has made a new array, so sorting leaves the plan's items alone.
 */
const lastPaid = ({ items }: Aghsat): string | undefined =>
  items
    .flatMap(({ tarikhPardakht }) => tarikhPardakht ?? [])
    .sort()
    .at(-1);

/** What is due next; between people without a plan, as much as was paid the last time. */
function dueOf({ rates, now }: Basis, plan: Aghsat): number {
  // inRials is handed on as a bare function below, and without bind it would lose the rates object
  // it belongs to.
  const inRials = rates.inRials.bind(rates);
  const paid = plan.items.filter(({ status }) => status === 'paid').at(-1)?.mablagh;
  // The first open due wins. Where there is none, the monthly amount is taken, and || rather than
  // ?? lets a monthly amount of zero fall through to the last paid one.
  return openDuesOf(plan, inRials, now)[0]?.rials ?? planRials(plan, monthlyAmount(plan) || readAmount(paid), inRials);
}

/** An installment that we paid, or that somebody paid us. */
function instalmentPaid(asked: Asked, plan: Aghsat): Answer {
  const { basis, slots } = asked;
  const { t, money } = basis;
  const due = dueOf(basis, plan);
  const count = slots.count() ?? 1;
  const said = sumSaid(asked, around(due));
  // "قسط ۳۵ ماشین" is the 35th.
  const rials = said ?? due * (count <= mostAtOnce && Number.isInteger(count) ? count : 1);
  // Reached when no sum was said and the plan gives none either; a payment of zero is never
  // prepared.
  if (!rials) return howMuch(basis);
  // "Paid off the fridge" may be all that was left of it.
  const dues = openDuesOf(plan, basis.rates.inRials.bind(basis.rates), basis.now);
  const left = dues.reduce((sum, one) => sum + one.rials, 0);
  // With 4 million due and 12 million left in all, "paid off" could mean either, so both are
  // offered. On the last installment the two are equal and nothing needs asking.
  if (!said && paysOff.test(asked.text) && left > rials) return whichSum(basis, [rials, left]);
  // "با ۵۰ جریمه" is not the installment.
  if (said && due && said < due / 3 && !isChosen(slots)) return whichSum(basis, [due, due + said, said]);
  const moment = momentOf(slots, basis.now);
  // Somebody's name may stand for their account, so "who" is tried once "account" has given
  // nothing.
  const account = accountSaid(asked) ?? accountSaid(asked, 'who');
  const last = lastPaid(plan);
  // Months are Jalali ones: payments on 25 March and 15 April both fall in Farvardin and count as
  // the same month. Only then is the earlier date passed on to the card.
  const isOfMonth = last !== undefined && monthNumber(toJalali(last)) === monthNumber(toJalali(moment.at));
  const card = prepared(
    basis,
    {
      ...{ type: 'create_installment_payment', summary: money.ofRials(rials) },
      payload: { aghsatId: plan.id, amount: rials, dateIso: moment.at.toISOString(), accountId: account?.id },
      fields: [
        ...field(t('قسط', 'Installment', 'القسط'), plan.title),
        ...field(t('حساب', 'Account', 'الحساب'), account?.name),
        ...dayField(basis, moment),
      ],
    },
    { rials, day: moment.at, rows: [{ kind: 'plan', id: plan.id, name: plan.title, rials }] },
    ...ifWritten(basis, isOfMonth ? last : undefined),
  );
  // "قسط مینا رو دادم", where she is the one who pays: it may be what we owe her.
  if (!isReceivable(plan) || !isPaidByMe(asked.text)) return card;
  return { ...card, rather: 't.paid_back', ratherMarks: inSlot(slots.marks, 'what', 'who'), isEither: true };
}
/**
 * A whole count up to this multiplies the due sum: two installments of 4 million make 8 million. A
 * larger or broken count is no number of payments, and 35 leaves it at one installment.
 */
const mostAtOnce = 6;
const paysOff = /\b(?:paid|cleared|settled)\b.*\boff\b|تسویه|صاف (?:کرد|شد)|تموم (?:کرد|شد)|خل[ّ]?صت/iu;

/**
 * Finds the plan that was meant among those not settled, then leaves the payment to
 * instalmentPaid. Words for the thing come before the person: "who" is used only when no thing was
 * said. Several plans named together are taken one after another, and several that fit without
 * that lead to a question. A single open plan of our own needs no name at all.
 */
const instalment: Tell = (asked) => {
  const { basis, slots } = asked;
  const { t, recordsOf } = basis;
  // Nobody has written that loan down: its money went all the same.
  const unlisted = asUnlisted(slots);
  if (unlisted) return asked.answerAs('t.expense', unlisted);
  const open = recordsOf('aghsat', Aghsat).filter((plan) => !isSettled(plan));
  const parts = slots.all('what', 'what2');
  // Who paid it names no loan, unless it is theirs.
  const whose = slots.all('who').flatMap((said) => slots.named(said, 'plan', 'person').map(({ id }) => id));
  const theirs = open.filter(({ id, contractId }) => whose.includes(id) || whose.includes(contractId ?? ''));
  const found = parts.length > 0 ? only(asked, open, ({ title }) => title, 'plan', ['what', 'what2']) : theirs;
  if (isAnswer(found)) {
    if (!slots.has('amount')) return { ...found, links: [loanList(basis)] };
    // The word for installment is put back in the label below, so it is taken off here: "قسط
    // یخچال" would otherwise read "قسط قسط یخچال".
    const said = parts.map((part) => part.replace(/^(?:ال)?قسط\s+/u, '')).join(' ');
    const which = t('کدام قسط؟', 'Which installment?', 'أي قسط؟');
    const text = `${unknown(basis, said).text} ${which}`;
    const titles = open.flatMap((plan) => (isReceivable(plan) ? [] : plan.title));
    return whichOf(basis, text, t(`قسط ${said}`, `Installment: ${said}`, `قسط ${said}`), titles);
  }
  const isNamed = found.length > 0;
  const placeOf = ({ id }: Aghsat) => parts.findIndex((said) => slots.named(said, 'plan').some((one) => one.id === id));
  // Plans are put in the order in which they were said, since the first is answered now and the
  // others wait. Plans found through a person all get the place -1, and the stable sort keeps them
  // as they are recorded.
  const named = isNamed ? found.toSorted((a, b) => placeOf(a) - placeOf(b)) : open;
  // Unnamed, "the installment" is one that we pay. A plan on which others pay us has to be named,
  // by its title or by its person.
  const own = isNamed ? named : named.filter((plan) => !isReceivable(plan));
  const [plan, ...others] = own;
  if (!plan)
    return { text: t('قسط بازی نیست.', 'No installments are open.', 'لا أقساط مفتوحة.'), links: [loanList(basis)] };
  // "قسط ماشین و یخچال رو دادم"
  if (others.length > 0 && isNamed && parts.length > 1) {
    // The sum that was said belongs to the first plan only, so it is not handed to the next ones;
    // each of them starts from what it has due itself. The spoken names give way to the full
    // titles in next.
    const beside = slots.marks.filter(({ slot }) => slot !== 'what' && slot !== 'what2' && slot !== 'amount');
    const next = others.map(({ title }): Mark => ({ slot: 'what', said: title }));
    return withNext(
      't.instalment',
      orAsked(() => instalmentPaid(asked, plan)),
      [...next, ...beside],
    );
  }
  if (others.length === 0) return instalmentPaid(asked, plan);
  const titles = own.map(({ title }) => title);
  return oneOf(t('کدام قسط؟', 'Which installment?', 'أي قسط؟'), titles);
};

/** In rials: what is paid a month. */
const usualInstalments = [5_000_000, 300_000_000];
const usualPrincipals = [100_000_000, 10_000_000_000];
const monthsOfYear = 12;

/** "سه ساله" are 36, "۴۸ ماهه" 48. */
function countOf({ slots }: Asked): number | undefined {
  const count = slots.count();
  const [said = ''] = slots.all('count');
  // A count that is missing or zero passes through unchanged, and newLoan then asks for it.
  // Rounding keeps the result whole: one and a half years become 18.
  return count && Math.round(count * (readPer(said)?.per === 'year' ? monthsOfYear : 1));
}

const newLoan: Tell = (asked) => {
  const { basis, slots } = asked;
  const { t, money, language, now } = basis;
  const each = sumSaid(asked, usualInstalments, 'each');
  const whole = sumSaid(asked, usualPrincipals);
  // Without a spoken count it is derived only when the division leaves nothing over: 60 million at
  // 5 million each makes 12 installments, while 62 million leads to the question.
  const count = countOf(asked) ?? (each && whole && whole % each === 0 ? whole / each : undefined);
  const title = joined(basis, slots.all('what', 'what2')) || t('وام', 'Loan', 'قرض');
  if (!count || count < 2) return missing(t('در چند قسط؟', 'In how many installments?', 'على كم قسط؟'), 'count');
  if (!each) return missing(t('هر قسط چقدر است؟', 'How much is each installment?', 'كم كل قسط؟'), 'each');
  // "۴ قسط از اول بهمن"
  const ahead =
    slots.has('due') || read(asked.text).has('newest') ? undefined : slots.aheadIn(unmarked(asked.text, slots.marks));
  // The word for "from" is cut off, so that "از اول بهمن" is read as the day "اول بهمن". What is
  // still ahead in the text is preferred to the "due" mark.
  const said = ahead ?? slots.all('due')[0]?.replace(/^(?:من|از|since|from|starting|beginning)\s+/iu, '');
  const begin = slots.with(said ? [{ slot: 'due', said }] : []);
  const first = begin.day('due') ?? addJalaliMonths(new Date(now), 1);
  // A sum no larger than one installment cannot be what was borrowed, so it is left out. The total
  // below is always installment times count, also beside a principal: 12 times 10 million is 120
  // million, even if 100 million was borrowed.
  const principal = whole && whole > each ? whole : undefined;
  return prepared(
    basis,
    {
      ...{ type: 'create_installment', summary: title },
      payload: {
        ...{ title, headline: title, total: each * count },
        plan: {
          ...{ installmentCount: count, installmentAmount: each, firstDueDateIso: first.toISOString() },
          ...(principal && { principal }),
        },
      },
      fields: [
        ...field(
          t('قسط‌ها', 'Installments', 'الأقساط'),
          `${formatNumber(count, { language })} × ${money.ofRials(each)}`,
        ),
        ...field(t(...words.amount), principal && money.ofRials(principal)),
        ...field(t('اولین قسط', 'First one', 'القسط الأول'), formatJalaliDateLong(first, language)),
      ],
    },
    {
      ...{ rials: each * count, count, day: first },
      shown: [{ slot: 'due', said: formatJalaliDateLong(first, language) }],
    },
  );
};

/**
 * Each form is tied to the method that answers it, an action name and its label in Persian,
 * English and Arabic. Both cheque forms share one method, which reads the direction from the
 * form's name, so renaming a key here means changing the comparisons there. The "as const" parts
 * keep their fixed length when they are spread into one tuple.
 */
export const paperForms = {
  ...cardForms(
    { uses: ['what', 'who', 'amount', 'due', 'account'], source: 'draft_cheque' },
    {
      't.cheque_given': [cheque, 'create_cheque', 'چکی که دادی', 'A cheque that you wrote', 'شيك حررته'],
      't.cheque_got': [cheque, 'create_cheque', 'چکی که گرفتی', 'A cheque that you got', 'شيك استلمته'],
    },
  ),
  ...cardForms(
    { uses: ['what', 'who', 'account'], source: 'list_cheques' },
    {
      't.cheque_cashed': [
        ...([cashed, 'clear_cheque'] as const),
        ...(['وصول یا برگشت یک چک', 'A cheque was cashed or bounced', 'صرف شيك أو ارتداده'] as const),
      ],
    },
  ),
  ...cardForms(
    { uses: ['what', 'who', 'amount', 'account', 'when'], source: 'draft_installment_payment' },
    { 't.instalment': [instalment, 'pay_installment', 'قسطی که پرداختی', 'An installment that was paid', 'قسط دُفع'] },
  ),
  ...cardForms(
    { uses: ['what', 'who', 'amount'], source: 'list_installments' },
    { 't.new_loan': [newLoan, 'create_loan', 'وام یا خرید قسطی', 'A new loan or installments', 'قرض أو أقساط جديدة'] },
  ),
};
