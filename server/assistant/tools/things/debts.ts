// Of what is owed between the household and somebody: until when, for what, and whether it was paid back.
import { dayNumber } from '#core/model/day-number.ts';
import { isDebtOwed, repaymentProgress } from '#core/model/debts.ts';
import { isReceivable } from '#core/model/installments/plan.ts';
import { formatJalaliDateShort } from '#core/model/jalali.ts';
import { readAmount } from '#core/model/money.ts';
import { Aghsat } from '#core/model/records/aghsat.ts';
import { contactName } from '#core/model/records/contract.ts';
import { HesabBanki } from '#core/model/records/hesab-banki.ts';
import { Talab, TalabPardakht } from '#core/model/records/talab.ts';
import type { Basis } from '#server/features/plan/basis.ts';
import type { Question } from '../../question.ts';
import { formsOf } from '../../words/endings.ts';
import { wordsOf } from '../../words/spelling.ts';
import type { SpokenTime } from '../../words/times.ts';
import { inRialsOf } from '../due-query.ts';
import { goesTo, lentIn } from '../ledger/meant.ts';
import type { Saying } from './asked.ts';
import { loanOf } from './loan-facts.ts';
import { howSaid } from './loans.ts';
import { type Fact, type Found, namedHere, saidWith, type Thing } from './thing.ts';

/** "سررسیدش ۶ بهمنه؟" begins with yes or no. */
function isOnDay({ t }: Basis, date: string, { period }: SpokenTime): string {
  // Days are compared, not moments, and the end of a period is outside it. Either the period as
  // read or its `ahead` counterpart may hold the day.
  const day = dayNumber(date);
  const isThen = [period, period.ahead ?? period].some(({ from, to }) => dayNumber(from) <= day && day < dayNumber(to));
  return isThen ? t('بله.', 'Yes.', 'نعم.') : t('نه.', 'No.', 'لا.');
}

/** When it has to be paid, or since when that is late. */
function untilDue({ t, now }: Basis, date: string, day: string): string {
  // Whole days, so a debt due today gives 0 and is still told as due, not as late.
  const late = dayNumber(now) - dayNumber(date);
  return late > 0
    ? t(
        `سررسیدش ${day} بود، ${late} روز پیش.`,
        `It was due on ${day}, ${late === 1 ? '1 day' : `${late} days`} ago.`,
        `كان استحقاقه في ${day}، قبل ${late} أيام.`,
      )
    : t(`سررسیدش ${day} است.`, `It is due on ${day}.`, `استحقاقه في ${day}.`);
}

/**
 * `isAsked` adds the yes-or-no answer about payment, `isMore` the plain answer of what is left.
 * `onDay` is the day asked about, and puts a yes or no before the due date. The texts are made in
 * functions, so only a fact that is called builds its own.
 */
export function debtThing(basis: Basis, debt: Talab, isAsked: boolean, isMore: boolean, onDay?: SpokenTime): Thing {
  const { t, money, now, language, recordsOf } = basis;
  const name = debt.mokhatab ? contactName(debt.mokhatab) : '';
  const payments = recordsOf('talab-pardakht', TalabPardakht).filter(({ talabId }) => talabId === debt.id);
  // What is left, paid and settled comes from the debt together with its own repayments, and the
  // answers below share these values so that they cannot disagree.
  const { remaining, paid, settled } = repaymentProgress(debt, payments);
  // Sums are told in the currency of the debt, those of its repayments too.
  const own = (amount: number | string) => money.own(String(amount), debt.currencyId);
  const isOut = isDebtOwed(debt);
  const title = isOut
    ? t(`بدهی به ${name}`, `your debt to ${name}`, `دينك لـ${name}`)
    : t(`طلب از ${name}`, `what ${name} owes you`, `دين ${name} لك`);
  const due = debt.sarResid && formatJalaliDateShort(debt.sarResid, now, language);
  // The same rule as in `untilDue`: on the due day itself it is not past yet.
  const isPast = debt.sarResid !== null && dayNumber(debt.sarResid) < dayNumber(now);
  const [left, whole] = [own(remaining), own(debt.mablagh)];
  const isSettled = t(`${title} تسویه شده است.`, `It is settled: ${title}.`, `سُدّد ${title} بالكامل.`);
  // Settled has to be asked first, because a settled debt may have repayments too and would then
  // be told as partly paid. The due day is added only where nothing was paid.
  const wasPaid = () => {
    if (settled) return t(`بله، ${title} تسویه شده است.`, `Yes, ${title} is settled.`, `نعم، ${title} سُدّد بالكامل.`);
    if (paid > 0)
      return t(
        isOut
          ? `${own(paid)} از ${title} پرداخت شده و ${left} مانده است.`
          : `${name} از ${whole} ${own(paid)} پس داده و ${left} مانده است.`,
        `${own(paid)} of ${title} is paid, ${left} is left.`,
        isOut ? `دُفع ${own(paid)} من ${title} وبقي ${left}.` : `أعاد ${name} ${own(paid)} من ${whole} وبقي ${left}.`,
      );
    return [
      t(
        `نه، ${title} هنوز مانده است: ${left}.`,
        `No, ${title} is still open: ${left}.`,
        `لا، ${title} ما زال قائمًا: ${left}.`,
      ),
      due && untilDue(basis, debt.sarResid!, due),
    ]
      .filter(Boolean)
      .join(' ');
  };
  // A settled debt is told as settled, whatever its date. Otherwise a missing date is said openly,
  // together with what is left.
  const whenDue = () =>
    settled
      ? isSettled
      : due
        ? isPast
          ? t(
              `سررسید ${title} ${due} بود: ${left}.`,
              `${title} was due on ${due}: ${left}.`,
              `كان استحقاق ${title} في ${due}: ${left}.`,
            )
          : t(
              `سررسید ${title} ${due} است: ${left}.`,
              `${title} is due on ${due}: ${left}.`,
              `استحقاق ${title} في ${due}: ${left}.`,
            )
        : t(
            `${left} از ${title} مانده است و سررسیدی برایش ثبت نشده است.`,
            `${left} of ${title} is left, and no day is recorded for it.`,
            `بقي ${left} من ${title} ولم يُسجَّل له موعد.`,
          );
  // "پولی که رضا پس داد رفت کدوم حساب"
  const [latest] = payments.toSorted((a, b) => +new Date(b.tarikh) - +new Date(a.tarikh));
  // Without a repayment, or with one whose account is not among the records, nothing is found, and
  // `whereTo` then gives no answer instead of half of one.
  const account = recordsOf('hesab-banki', HesabBanki).find(({ id }) => id === latest?.hesabBankiId);
  const whereTo = () => {
    if (!latest || !account) return;
    const [sum, day] = [own(latest.mablagh), formatJalaliDateShort(latest.tarikh, now, language)];
    return isOut
      ? t(
          `${sum} برای ${title} از «${account.name}» رفت، ${day}.`,
          `${sum} for ${title} went from “${account.name}” on ${day}.`,
          `خرج ${sum} لـ${title} من «${account.name}»، ${day}.`,
        )
      : t(
          `${sum} از ${title} به «${account.name}» آمد، ${day}.`,
          `${sum} of ${title} came into “${account.name}” on ${day}.`,
          `وصل ${sum} من ${title} إلى «${account.name}»، ${day}.`,
        );
  };
  // Ends the sentence about the original sum, which alone might sound as if all of it were still
  // open. For 10 million with 4 million paid it adds that 6 million is left; with nothing paid it
  // adds nothing.
  const rest = settled
    ? t('، که تسویه شده است', ', which is settled', '، وقد سُدّد')
    : paid > 0
      ? t(`؛ ${left} مانده است`, `; ${left} is left`, `؛ بقي ${left}`)
      : '';
  // Five facts are there for each debt; the two in the conditional spreads depend on `isAsked` and
  // `isMore`. A fact may give undefined, as the one about the reason does for a debt without a
  // note.
  const facts: readonly Fact[] = [
    [
      'target/original ?total ?sum ?got ?lent ?borrowed ?owing ?owed ?own !left !paid !gave !came !gaveBack',
      () =>
        isOut
          ? t(
              `از اول ${whole} به ${name} بدهکار بودی${rest}.`,
              `At first you owed ${name} ${whole}${rest}.`,
              `كان عليك لـ${name} في البداية ${whole}${rest}.`,
            )
          : t(
              `${name} از اول ${whole} به تو بدهکار بود${rest}.`,
              `At first ${name} owed you ${whole}${rest}.`,
              `كان لك عند ${name} في البداية ${whole}${rest}.`,
            ),
    ],
    [
      'which/where gaveBack/came/paid/gave/account ?which ?where ?account ?paid ?came ?gaveBack ?gave ?got ?last ?list',
      whereTo,
    ],
    [
      'paid/came/gaveBack/gave sum/howMany ?share ?sum !left !must !when',
      () =>
        paid === 0
          ? t(
              isOut
                ? `هنوز چیزی از ${title} پرداخت نشده؛ ${left} مانده است.`
                : `${name} هنوز چیزی پس نداده؛ ${left} مانده است.`,
              `Nothing of ${title} is paid yet; ${left} is left.`,
              `لم يُدفع شيء من ${title} بعد؛ بقي ${left}.`,
            )
          : t(
              isOut ? `${own(paid)} از ${title} پرداخت شده است.` : `${name} ${own(paid)} پس داده است.`,
              `${own(paid)} of ${title} is paid.`,
              `دُفع ${own(paid)} من ${title}.`,
            ),
    ],
    ...(isAsked
      ? ([
          [
            'paid/came/gaveBack/settled/gave/got ?share ?shared ?list !when !sum !last ?or ?left ?not ?owing ?owed',
            wasPaid,
          ],
        ] as const)
      : []),
    [
      'reason/why/where/whose ?must ?may ?dues ?owing ?owed ?sum ?list',
      () =>
        debt.tozihat
          ? t(
              `${title} (${left}) بابت «${debt.tozihat}» است.`,
              `The reason for ${title} (${left}): “${debt.tozihat}”.`,
              `سبب ${title} (${left}): «${debt.tozihat}».`,
            )
          : undefined,
    ],
    [
      'when/planned/dues/ends ?ends ?when ?planned ?dues ?must ?may ?collect ?owing ?owed ?gaveBack !last !came !paid !gave',
      () => [onDay && debt.sarResid && isOnDay(basis, debt.sarResid, onDay), whenDue()].filter(Boolean).join(' '),
    ],
    ...(isMore
      ? ([
          [
            'left/sum/list/how/owing/owed ?left ?sum ?list ?how ?own ?owing ?owed ?must ?may ?share',
            () =>
              settled
                ? isSettled
                : t(
                    isOut ? `${left} از ${title} مانده است.` : `${name} هنوز ${left} بدهکار است.`,
                    `${left} of ${title} is left.`,
                    `بقي ${left} من ${title}.`,
                  ),
          ],
        ] as const)
      : []),
  ];
  // What is left, not the original sum. If it cannot be turned into rials it counts as 0.
  const rials = inRialsOf(basis)(remaining, debt.currencyId ?? '') ?? 0;
  // Only a debt of the household has a price. It has no instalments here, so the next payment and
  // the whole are the same sum.
  return { title, route: '/app/talab', facts, ...(isOut && { price: { next: rials, whole: rials } }) };
}

/** "دادم", and not "داد". */
const isOwnDoing = ({ reading: { words } }: Question, { to }: Saying) => words[to - 1]!.word.endsWith('م');

/** What a debt was for, by the words that only its note has. */
function notedIn({ reading: { words, pieces, unknown, heard } }: Question, debts: readonly Talab[]) {
  // Both the length and the forms count: a word shorter than `leastLetters` finds no debt, and a
  // longer one finds those whose note has a word with that form.
  const ofDebt = (word: string) =>
    debts.filter(({ tozihat }) =>
      wordsOf(tozihat ?? '').some((one) => word.length >= leastLetters && formsOf(one.word).includes(word)),
    );
  const found = words.flatMap(({ word }, at) => {
    // A word that is in the notes of two debts points to neither, even if both are with the same
    // person. A debt without a person is passed over as well.
    const [debt, ...others] = ofDebt(word);
    return debt?.mokhatab && others.length === 0 ? [{ id: debt.mokhatab.id, at }] : [];
  });
  // `from` is inside the range and `to` is not, so a range from 2 to 4 holds the words at 2 and 3.
  const isThere = ({ from, to }: { readonly from: number; readonly to: number }) =>
    found.some(({ at }) => at >= from && at < to);
  // The person leads to the debts, and `said` tells which parts of the question the note
  // explained, so that they do not count as something else.
  return {
    ids: new Set(found.map(({ id }) => id)),
    said: [
      ...pieces.filter(isThere),
      ...heard.filter(isThere),
      ...unknown.filter((word) => found.some(({ at }) => words[at] === word)),
    ],
  };
}
/**
 * Shorter words would turn up in too many notes to point to one debt.
 */
const leastLetters = 4;

/** Open ones first; a settled one where nothing is open. */
export function findDebt(question: Question, sayings: readonly Saying[]): Found | undefined {
  // First one person is settled on, by name, by a note or by a sum. Then the direction of the debt
  // is read from who did what, and the debts of that person are narrowed down by it.
  const { basis } = question;
  const person = namedHere(question, 'person');
  // Loans and cheques are records of another kind, even where a person is named with them.
  if (saidWith(sayings, 'loans', 'cheques').length > 0) return;
  const all = basis.recordsOf('talab', Talab);
  // "کادوی تولد امیر چند شد" asks for no debt.
  const isOfDebt =
    person.ids.size > 0 || saidWith(sayings, 'owing', 'owed', 'shared', 'gaveBack', 'must', 'dues').length > 0;
  // Where nobody is named every debt passes, so a note alone can lead to its person.
  const isTheirDebt = ({ mokhatab }: Talab) => person.ids.size === 0 || person.ids.has(mokhatab?.id ?? '');
  // Notes are searched only once the question is about a debt. Otherwise a common word in a note
  // would draw in questions about spending.
  const noted = notedIn(question, isOfDebt ? all.filter(isTheirDebt) : []);
  // "بدهی ۳ میلیونی به کیه"
  const [amount, ...amounts] = question.reading.amounts;
  const inRials = inRialsOf(basis);
  const ofSum = all.filter(({ mablagh, currencyId, mokhatab }) => {
    // A debt may be in another currency, so its sum is turned into rials before it is compared
    // with the spoken one.
    const own = inRials(readAmount(mablagh), currencyId ?? '');
    const isOfPerson = person.ids.size === 0 || person.ids.has(mokhatab?.id ?? '');
    // The spoken sum may also be short by a factor of a thousand: 5,000 rials as read fits a debt
    // of 5,000,000. With two amounts in the question it is not clear which is meant, and none
    // fits.
    return isOfPerson && amounts.length === 0 && amount?.rials && (amount.rials === own || amount.rials * 1000 === own);
  });
  // Two debts of the same sum leave the person open, so only a single match counts.
  const bySum = new Set(isOfDebt && ofSum.length === 1 ? ofSum.map(({ mokhatab }) => mokhatab?.id ?? '') : []);
  // "۵ تومنی که رضا پس داد"
  const wasPaid = basis.recordsOf('talab-pardakht', TalabPardakht).some(({ mablagh }) => {
    // The recorded amount is multiplied by ten to compare it in rials: 500 is looked for as 5,000,
    // also among the other readings of an unclear amount. A match names nobody; it only lets the
    // amount count as understood.
    const own = readAmount(mablagh) * 10;
    return amounts.length === 0 && [amount?.rials, ...(amount?.unclear ?? [])].includes(own);
  });
  // "بدهی آسانسور" is that to Mr Fathi.
  const ids = [person.ids, noted.ids, bySum].find(({ size }) => size > 0) ?? person.ids;
  // The amounts are reported as understood only where a debt or a repayment bore them out. An
  // amount that fits nothing stays unexplained.
  const pieces = [...person.pieces, ...noted.said, ...(bySum.size > 0 || wasPaid ? question.reading.amounts : [])];
  // With two people named, or nobody found, there is no one whose debts could be told.
  if (ids.size !== 1) return;
  // "تولد مینا چقد کادو دادیم" is about what was bought.
  const isBought = question.reading.pieces.some(
    (piece) => !person.pieces.includes(piece) && piece.parts.some(({ kind }) => kind === 'category'),
  );
  // "سهم کادو رو به مینا دادیم؟" is.
  const isShare = noted.ids.size > 0 && question.reading.words.some(({ word }) => /^(?:پول|سهم)$/.test(word));
  // A category beside the person makes it a purchase, unless a note shows that the share of it is
  // meant, or the words speak of owing, paying back or what is left.
  if (isBought && !isShare && saidWith(sayings, 'owing', 'owed', 'gaveBack', 'left').length === 0) return;
  // "حساب مینا با ما" is all that is open with her.
  const isAccountAsked = saidWith(sayings, 'which').length > 0;
  // “Which account” asks where the money went and may go on, as may a question that names one of
  // the accounts. Any other mention of an account ends here.
  if (saidWith(sayings, 'account').length > 0 && !isAccountAsked && namedHere(question, 'account').ids.size === 0)
    return;
  const payments = Map.groupBy(basis.recordsOf('talab-pardakht', TalabPardakht), ({ talabId }) => talabId);
  const ofPerson = all.filter(({ mokhatab }) => ids.has(mokhatab?.id ?? ''));
  // Repayments are grouped once above, so each debt looks up its own. One without any gets an
  // empty list and not undefined.
  const open = ofPerson.filter((debt) => !repaymentProgress(debt, payments.get(debt.id) ?? []).settled);
  const { isAsked } = howSaid(question);
  // "مینا پول داد؟" is about what she owes, "پول فتحی رو دادم؟" about what is owed to him.
  const { words } = question.reading;
  // "داده" is what she did, "پرداخت شده" may be anybody.
  // "با فتحی تسویه کردن" may be either's doing.
  const isTheirs =
    saidWith(sayings, 'came', 'gaveBack').some(
      (saying) => !saying.marks.has('wholly') && !isOwnDoing(question, saying),
    ) ||
    saidWith(sayings, 'got').some((saying) => isOwnDoing(question, saying)) ||
    saidWith(sayings, 'paid', 'gave').some(({ to }) => /^داد(?:ه|ن|ند)?$/.test(words[to - 1]!.word));
  // "فتحی پولش رو گرفته؟" is about what he was to get.
  const isOurs =
    saidWith(sayings, 'paid', 'gave', 'gaveBack').some((saying) => isOwnDoing(question, saying)) ||
    saidWith(sayings, 'got').some((saying) => !isOwnDoing(question, saying));
  // "مینا چقدر قرض گرفته"
  const [lent] = lentIn(words);
  // The clearest sign goes first: words of lending, then money that goes to somebody, then whose
  // doing it was. “Out” is what the household owes. If both sides seem to act, or neither,
  // `isTheirs` equals `isOurs` and the side stays open.
  const side = lent ?? (goesTo(question.reading) ? 'out' : isTheirs === isOurs ? undefined : isOurs ? 'out' : 'in');
  // Where nothing is open, only the first settled debt in the order of the records is taken. The
  // side is applied after that, so the result may be empty though the person has debts.
  const meant = (open.length > 0 ? open : ofPerson.slice(0, 1)).filter(
    (debt) => side === undefined || isDebtOwed(debt) === (side === 'out'),
  );
  // What she pays back month by month.
  const plans = basis
    .recordsOf('aghsat', Aghsat)
    .filter((plan) => isReceivable(plan) && ids.has(plan.contractId ?? ''));
  const [time, ...times] = question.reading.times;
  // A day is checked only in a yes-or-no question about the due date with a single time in it.
  // “When” asks for the date itself.
  const isDayAsked =
    isAsked &&
    saidWith(sayings, 'dues', 'planned').length > 0 &&
    saidWith(sayings, 'when').length === 0 &&
    times.length === 0;
  // One day can be held against one due date only; with several debts a yes or no would not tell
  // which it is about.
  const onDay = isDayAsked && meant.length === 1 ? time : undefined;
  // Loans that the person pays back stand in only where no debt is meant and the money is to come
  // in. The day counts as understood only if it was really checked, so otherwise it stays
  // unexplained.
  return {
    source: 'list_dong_balances',
    things:
      meant.length === 0 && side === 'in'
        ? plans.map((plan) => loanOf(basis, plan, howSaid(question)))
        : meant.map((debt) =>
            debtThing(basis, debt, isAsked, question.args.isSame === true || noted.ids.size > 0, onDay),
          ),
    said: [...pieces, ...(onDay ? [onDay] : [])],
  };
}
