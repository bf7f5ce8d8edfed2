// Of a cheque: its day, amount and bank, for whom it was, and whether it was cashed.
import { bankNames } from '#core/model/bank-names.ts';
import { chequeInRials, chequeName, isChequeReceived, isChequeSettled } from '#core/model/cheques.ts';
import { dayNumber } from '#core/model/day-number.ts';
import { formatJalaliDateShort } from '#core/model/jalali.ts';
import { memberOf } from '#core/model/json.ts';
import type { TextTriple } from '#core/model/language.ts';
import { readAmount } from '#core/model/money.ts';
import { Chek } from '#core/model/records/chek.ts';
import { HesabBanki } from '#core/model/records/hesab-banki.ts';
import { booksFor } from '#server/features/advice/advice.ts';
import type { Basis } from '#server/features/plan/basis.ts';
import type { Question } from '../../question.ts';
import { inRialsOf } from '../due-query.ts';
import type { Saying } from './asked.ts';
import { cashingLink, clearingOf } from './clearing.ts';
import { isEnough } from './purse.ts';
import { type Fact, type Found, namedHere, saidWith, type Thing } from './thing.ts';

/**
 * Keyed by the state stored on the cheque. A state that is absent here is told as not cashed yet,
 * so a new final state needs an entry.
 */
const ended: Readonly<Record<string, TextTriple>> = {
  vosul_shode: ['وصول شده', 'has been cashed', 'صُرف'],
  bargashti: ['برگشت خورده', 'bounced', 'رُدّ'],
  batel: ['باطل شده', 'was cancelled', 'أُلغي'],
  kharj_shode: ['خرج شده', 'was passed on', 'جُيّر'],
};

/** @param isMore it was spoken of before */
export function chequeThing(basis: Basis, cheque: Chek, isMore: boolean): Thing {
  // Everything the facts share is worked out first, and the texts are built when a fact is told.
  // Whether the cheque was spoken of before matters for one fact alone, the one about cover on the
  // account.
  const { t, money, now, language, recordsOf } = basis;
  const name = chequeName(cheque);
  const title = t(`چک «${name}»`, `the “${name}” cheque`, `شيك «${name}»`);
  const sum = money.own(cheque.mablagh, cheque.currencyId);
  const dayOf = (date: string) => formatJalaliDateShort(date, now, language);
  const day = dayOf(cheque.tarikhSarRasid);
  // Compared by whole days, so a cheque due today is not past and is spoken of in the present.
  const isPast = dayNumber(cheque.tarikhSarRasid) < dayNumber(now);
  const due = isPast
    ? t(`سررسید ${title} ${day} بود.`, `The day of ${title} was ${day}.`, `كان استحقاق ${title} في ${day}.`)
    : t(`سررسید ${title} ${day} است.`, `The day of ${title} is ${day}.`, `استحقاق ${title} في ${day}.`);
  // Looked up for open cheques only. Its result serves twice: as the answer of settled and as the
  // condition for the step at the end.
  const cleared = isChequeSettled(cheque) ? undefined : clearingOf(basis, cheque);
  // Three sources in order: a clearing that was found, then a final state, then the plain answer
  // that it is not cashed yet. The clearing has to come first, because the stored state of such a
  // cheque is still open.
  const settled = (): string => {
    if (cleared) return cleared;
    const end = ended[cheque.vaziat];
    if (end) {
      const how = t(...end);
      return t(`${title} (${sum}) ${how} است.`, `${title} (${sum}) ${how}.`, `${title} (${sum}) ${how}.`);
    }
    return isPast
      ? t(
          `نه، ${title} (${sum}) هنوز وصول نشده؛ سررسیدش ${day} بود.`,
          `No, ${title} (${sum}) is not cashed yet. Its day was ${day}.`,
          `لا، لم يُصرف ${title} (${sum}) بعد؛ كان استحقاقه ${day}.`,
        )
      : t(
          `نه، ${title} (${sum}) هنوز وصول نشده؛ سررسیدش ${day} است.`,
          `No, ${title} (${sum}) is not cashed yet. Its day is ${day}.`,
          `لا، لم يُصرف ${title} (${sum}) بعد؛ استحقاقه ${day}.`,
        );
  };
  // The English title begins with a small "the" to fit inside sentences, so its first letter is
  // raised where it opens one. The title has fixed words around the name, so a first letter exists
  // even if the name is empty.
  const dayAndSum = () =>
    isPast
      ? t(
          `${title} ${sum} است؛ سررسیدش ${day} بود.`,
          `${title[0]!.toUpperCase()}${title.slice(1)} is for ${sum}; its day was ${day}.`,
          `${title} بمبلغ ${sum}؛ كان استحقاقه في ${day}.`,
        )
      : t(
          `${title} ${sum} است، برای ${day}.`,
          `${title[0]!.toUpperCase()}${title.slice(1)} is for ${sum}, due on ${day}.`,
          `${title} بمبلغ ${sum}، استحقاقه في ${day}.`,
        );
  // "چک مدرسه برا کیه" may ask for the day, too.
  const of = () => {
    // The description is optional; without one the brackets vanish together with it.
    const why = cheque.description ? ` (${cheque.description})` : '';
    return isChequeReceived(cheque)
      ? t(
          `این چک را «${name}» داده است${why}: ${sum}، ${day}.`,
          `“${name}” gave you this cheque${why}: ${sum}, ${day}.`,
          `هذا الشيك من «${name}»${why}: ${sum}، ${day}.`,
        )
      : t(
          `این چک برای «${name}» است${why}: ${sum}، ${day}.`,
          `This cheque is for “${name}”${why}: ${sum}, ${day}.`,
          `هذا الشيك لـ«${name}»${why}: ${sum}، ${day}.`,
        );
  };
  // A known bank is given in the reader's language, and any other is shown as it was recorded.
  const known = memberOf(bankNames, cheque.bank);
  const called = known ? t(...known) : cheque.bank;
  const bank = () => {
    return t(`${title} از بانک ${called} است.`, `${title} is from ${called} Bank.`, `${title} من بنك ${called}.`);
  };
  // The same field means two things: for a received cheque the account it was paid into, for an
  // issued one the account it is drawn on. Without a matching account there is no text.
  const account = () => {
    const held = recordsOf('hesab-banki', HesabBanki).find(({ id }) => id === cheque.hesabBankiId);
    if (held && isChequeReceived(cheque))
      return t(
        `${title} به «${held.name}» گذاشته شده است.`,
        `${title} was paid into “${held.name}”.`,
        `${title} أودع في «${held.name}».`,
      );
    return (
      held &&
      t(
        `${title} از «${held.name}» است، بانک ${called}.`,
        `${title} is from “${held.name}”, ${called} Bank.`,
        `${title} من «${held.name}»، بنك ${called}.`,
      )
    );
  };
  // The amount in rials, as the common measure for balances, for the facts that state a sum and
  // for the price.
  const rials = chequeInRials(cheque, inRialsOf(basis));
  /** "پولش تو حساب هست؟": on the account from which it is taken. */
  const covered = () => {
    // Balances are those of now. A received cheque takes nothing from an account, and one without
    // a matching account cannot be checked, so both give undefined. An account that has no balance
    // counts as holding zero.
    const { accounts, balances } = booksFor(basis, now);
    const from = accounts.find(({ id }) => id === cheque.hesabBankiId);
    if (!from || isChequeReceived(cheque)) return;
    const held = { name: from.name, rials: balances.get(from.id) ?? 0, isNamed: true, said: [] };
    return isEnough(basis, held, rials, title);
  };
  // Needs parted by a space must all be met, those joined by a slash just once. So "when/whenIs
  // sum" wants a day and an amount together and tells both, while "sum" alone tells the amount.
  // Some texts can be undefined, such as the day of issue when none is recorded. The third value,
  // where present, is the amount in rials.
  const facts: readonly Fact[] = [
    [
      'when issued',
      () =>
        cheque.tarikhSodur
          ? t(
              `${title} را ${dayOf(cheque.tarikhSodur)} کشیده‌اند.`,
              `${title} was written on ${dayOf(cheque.tarikhSodur)}.`,
              `حُرّر ${title} في ${dayOf(cheque.tarikhSodur)}.`,
            )
          : undefined,
    ],
    ['lender', bank],
    ['bank which/list/sum', bank],
    ['account which ?missing ?issued ?paid', account],
    ...(isMore
      ? ([['account/balance/enough ?account ?balance ?enough ?own ?missing !which !when', covered]] as const)
      : []),
    [
      'number ?sum ?list',
      () =>
        cheque.shomareChek
          ? t(
              `شماره‌ی ${title} ${cheque.shomareChek} است.`,
              `The number of ${title} is ${cheque.shomareChek}.`,
              `رقم ${title} هو ${cheque.shomareChek}.`,
            )
          : t(`شماره‌ی ${title} ثبت نشده است.`, `No number is recorded for ${title}.`, `لم يُسجَّل رقم ${title}.`),
    ],
    [
      'owing/owed/left ?owing ?owed ?left ?sum ?may ?must ?own ?list !when',
      () =>
        isChequeSettled(cheque)
          ? settled()
          : t(
              `${title}: ${sum}، ${day}.`,
              `${title[0]!.toUpperCase()}${title.slice(1)}: ${sum}, ${day}.`,
              `${title}: ${sum}، ${day}.`,
            ),
    ],
    // "Has the cheque that was due on the 8th been cashed?"
    ['settled/collect dues/planned ?settled ?collect ?not ?came ?got ?gave ?paid !when !whenIs', settled],
    // "چک مبلی چنده و کی"
    [
      'when/whenIs/planned sum ?dues ?planned ?own ?must !settled !collect !paid !came !account !balance !enough !bank',
      dayAndSum,
      rials,
    ],
    // "چک یخچال کی پاس شد"
    ['when/whenIs settled/collect ?came ?dues', () => (isChequeSettled(cheque) ? `${settled()} ${due}` : undefined)],
    [
      'when/whenIs/dues/or ?bought ?planned ?issued ?account ?can ?may ?own ?or ?settled ?collect ?must ?paid ?came ?bank',
      () => due,
    ],
    [
      'where ?may ?can ?must ?enough ?came',
      () => {
        // An account is named if it could pay the whole cheque by itself: for a cheque of 50,
        // balances of 80 and 50 qualify and 20 does not. Smaller balances are not added together.
        // A received cheque gives undefined, since its money does not come from these accounts.
        const { accounts, balances } = booksFor(basis, now);
        const able = accounts.filter(({ id }) => (balances.get(id) ?? 0) >= rials).map(({ name: own }) => `«${own}»`);
        return able.length > 0 && !isChequeReceived(cheque)
          ? t(
              `پول ${title} (${sum}) در ${able.join('، ')} هست.`,
              `The money for ${title} (${sum}) is on ${able.join(', ')}.`,
              `مال ${title} (${sum}) موجود في ${able.join('، ')}.`,
            )
          : undefined;
      },
    ],
    // "چکی که مینا داده مال کیه": whose it is, or for which day.
    ['whose ?paid ?issued ?came ?gave ?got', dayAndSum],
    // "مینا یه چک داده بود، مبلغش چقد بود"
    ['sum came/gave/paid ?came ?gave ?paid ?own !settled !collect', dayAndSum, rials],
    ['settled/fate/collect/came/paid/bounced ?not ?late ?why', settled],
    ['reason/who/why ?paid ?issued', of],
    [
      'sum ?account ?must ?own ?may',
      () => t(`مبلغ ${title} ${sum} است.`, `${title} is for ${sum}.`, `مبلغ ${title} ${sum}.`),
      rials,
    ],
  ];
  // Only an open cheque that one has to pay has a price. It is paid in one go, so the next payment
  // and the whole are the same sum.
  const price = isChequeReceived(cheque) || isChequeSettled(cheque) ? undefined : { next: rials, whole: rials };
  // The link is made only if a clearing was found. Spreading an undefined value adds no key, so
  // the thing has no empty step or price.
  const step = cleared && cashingLink(basis, cheque);
  return { title, route: '/app/chek', facts, ...(step && { step }), ...(price && { price }) };
}

/** By its name, its amount or its day, or because it is the next one. */
export function findCheque(question: Question, sayings: readonly Saying[]): Found | undefined {
  // Narrows the recorded cheques by name, amount and day, then prefers the open ones. A result
  // that is still ambiguous gives undefined.
  const { basis, reading } = question;
  const word = saidWith(sayings, 'cheques');
  const { ids, pieces, isClear } = namedHere(question, 'cheque');
  // "از مبل فروشی چقدر مونده بدیم": nothing else is open with them.
  const isOwed =
    pieces.length > 0 &&
    pieces.every(({ named }) => named.length > 0 && named.every(({ kind }) => kind === 'cheque')) &&
    saidWith(sayings, 'owing', 'owed', 'left').length > 0;
  // Without the word for cheque, the names must point to nothing but cheques and something must be
  // said of owing; otherwise a name alone would claim questions about other things.
  if (word.length === 0 && !isOwed) return;
  // "۲۹ بهمنه یا اسفند" asks for the day.
  // "تا حالا" is no day of a cheque.
  const [time, ...others] = reading.times.filter(({ period }) => +period.from > 0);
  const { amounts } = reading;
  const inRials = inRialsOf(basis);
  // The first day is included and the last is not, so a cheque due on the day a period ends
  // belongs to the next one.
  const isThen = ({ tarikhSarRasid }: Chek, { from, to }: { readonly from: Date; readonly to: Date }) =>
    dayNumber(from) <= dayNumber(tarikhSarRasid) && dayNumber(tarikhSarRasid) < dayNumber(to);
  const next = saidWith(sayings, 'next');
  // Without any piece all cheques stay in play. With pieces that name no cheque, ids is empty and
  // nothing remains.
  const called = basis.recordsOf('chek', Chek).filter((cheque) => pieces.length === 0 || ids.has(cheque.id));
  // Both sides are compared in rials. An amount read as 240000 matches a cheque of 240000 and, by
  // the factor of a thousand, one of 240000000. An amount without a value in rials matches none.
  const isOfSum = ({ mablagh, currencyId }: Chek) =>
    // "چک ۲۴ تومنی" is one of millions.
    amounts.some(({ rials }) => {
      const own = inRials(readAmount(mablagh), currencyId ?? '');
      return rials !== null && (rials === own || rials * 1000 === own);
    });
  // "چک رضا ۹ میلیون بود؟" is his, though the amount is another.
  const bySum = amounts.length > 0 && (pieces.length === 0 || called.some(isOfSum));
  // An amount filters by itself, but beside a name only if one of the named cheques has it. A
  // single time filters by day, in its plain or its ahead reading; several times filter nothing.
  // The sort puts the earliest first, on which the slice for the next cheque relies.
  const meant = called
    .filter((cheque) => !bySum || isOfSum(cheque))
    .filter(
      (cheque) =>
        !time || others.length > 0 || isThen(cheque, time.period) || isThen(cheque, time.period.ahead ?? time.period),
    )
    .sort((a, b) => Date.parse(a.tarikhSarRasid) - Date.parse(b.tarikhSarRasid));
  // "حساب ملی برای چک دی کافیه؟" is about what one has to pay.
  const isOut = saidWith(sayings, 'enough').length > 0 && meant.some((cheque) => !isChequeReceived(cheque));
  // When cover is asked about and at least one issued cheque is meant, received ones are dropped,
  // as no account has to cover them.
  const open = meant.filter((cheque) => !isChequeSettled(cheque) && !(isOut && isChequeReceived(cheque)));
  // Candidates for the next cheque to pay: issued, open and due today or later, so an overdue one
  // is not called next.
  const ahead = open.filter(
    (cheque) => !isChequeReceived(cheque) && dayNumber(cheque.tarikhSarRasid) >= dayNumber(basis.now),
  );
  // Asking for the next one takes at most one and does not fall back to others. Otherwise open
  // cheques win, and settled ones are used when none is open, so that a cashed cheque can still be
  // asked about.
  const all = next.length > 0 ? ahead.slice(0, 1) : open.length > 0 ? open : meant;
  const isNarrowed = pieces.length + amounts.length + next.length + reading.times.length > 0;
  // Several cheques are returned only when more than one piece was named and the naming is clear.
  // Without any name, amount, time or "next" even a sole recorded cheque is not assumed to be the
  // one meant.
  if (all.length === 0 || (all.length > 1 && !(isClear && pieces.length > 1)) || !isNarrowed) return;
  // Amounts are claimed only if they helped to choose the cheque. One that differs from the
  // recorded sum stays unclaimed, because nothing here has used it.
  return {
    things: all.map((cheque) => chequeThing(basis, cheque, question.args.isSame === true)),
    source: 'list_cheques',
    said: [...[...word, ...next].flatMap(({ said }) => said), ...pieces, ...(bySum ? amounts : []), ...reading.times],
  };
}
