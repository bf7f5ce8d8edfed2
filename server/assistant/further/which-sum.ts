// "اون هشت تومنی که نهم اومده چیه", "این ۷۲۰ تومن بابت چی بود": a sum that somebody sees on an account, and what it was.

import { chequeInRials, chequeName, isChequeReceived } from '#core/model/cheques.ts';
import { startOfDay } from '#core/model/day-number.ts';
import { formatJalaliDateShort } from '#core/model/jalali.ts';
import { rialsOf } from '#core/model/money.ts';
import { Chek } from '#core/model/records/chek.ts';
import { HesabBanki } from '#core/model/records/hesab-banki.ts';
import { transactionsBetween } from '#server/features/transactions/transactions.ts';
import { isAccount, type Reading } from '../reading.ts';
import type { Outcome, Talk } from '../talk.ts';
import { listed } from '../tool.ts';
import { figuresIn } from '../tools/deeds/figures.ts';
import { lineOf } from '../tools/spending.ts';
import { clearingOf, movedFor } from '../tools/things/clearing.ts';
import { layers } from '../turns.ts';

/**
 * The question has to close the sentence: after it there is room for one short word of up to four
 * characters and the question marks, so a longer sentence that merely contains «چیه» does not
 * match.
 */
const asksWhat =
  /(?<!\p{L})(?:(?:بابت|برای|واسه|مال|سر)\s(?:چی|چیه|چیست|چه)(?:\sبوده?)?|(?:مال|از)\s(?:کی|کیه|کیست|چه کسی)|چیه|چیست|چی\s(?:بود|بوده|هست)|چه\s(?:بود|بوده|است))(?!\p{L})\s*(?:دادم\s)?\S{0,4}\s*[؟?]*$/u;
const pointing = /(?<!\p{L})(?:این|اون|آن|همون|همین|\S+ی\sکه)(?!\p{L})/u;
/** "به کارتم آمده", "واریزی پنج میلیونی", "از حساب کم شده" */
const came =
  /(?<!\p{L})(?:واریز|درآمد(?!ن)|دریافت)|(?<!\p{L})(?:به|تو|توی|در)\s(?:این\s)?(?:حساب|کارت)\S*\s(?:.*\s)?(?:آمد|اومد|ریخت|نشست)/u;
const went = /(?<!\p{L})(?:برداشت|کسر|کم\sشد|از\s(?:این\s)?(?:حساب|کارت))/u;
const lately = 60;
const longer = 366;
const near = 0.01;
/**
 * Both are shares of the meant sum, and the edges count. For 80,000,000 rials, near accepts
 * 79,200,000 to 80,800,000, and alike accepts 64,000,000 to 96,000,000.
 */
const alike = 0.2;

export function whichSum(talk: Talk, reading: Reading): Outcome | undefined {
  const { text, words, pieces, times } = reading;
  // "این ۸ تومن واریز چک"
  const titles = pieces.flatMap((piece) => (piece.named.length + piece.parts.length === 0 ? piece.titles : []));
  // A piece is tolerated if it is an account or shares one of the titles gathered above. Anything
  // else makes the sentence about something other than a sum on an account, and the function steps
  // back.
  const isOther = pieces.some(
    (piece) => !isAccount(reading, piece) && !piece.titles.some((one) => titles.includes(one)),
  );
  // Both can be true, and both can be false. Either way the direction is unclear, which is why the
  // code below compares the two with each other instead of testing one alone.
  const [isIn, isOut] = [came.test(text), went.test(text)];
  if (!asksWhat.test(text) || !(pointing.test(text) || isIn || isOut) || isOther) return;
  const { basis } = talk.listener;
  const { t, db, owner, now, rates, recordsOf } = basis;
  const [time, ...others] = times;
  // A figure that overlaps the words of the time belongs to the date and is dropped. Spans are
  // half-open, so a figure that begins where the time ends still counts.
  const [figure, ...more] = figuresIn(reading, { from: 0, to: words.length }).filter(
    ({ from, to }) => !time || to <= time.from || from >= time.to,
  );
  // Exactly one figure and at most one time may be left, since nothing here could choose between
  // two. A time that has not begun yet has no entry to explain.
  if (!figure || others.length + more.length > 0 || (time && +time.period.from > now)) return;
  // The start of tomorrow is the excluded end, so a cheque due today is still found.
  const until = startOfDay(now, 1);
  const places = pieces
    .filter((piece) => isAccount(reading, piece))
    .flatMap(({ named, parts }) => [...named, ...parts].flatMap(({ kind, id }) => (kind === 'account' ? [id] : [])));
  // Entries pass if title, direction, account and sum all fit; a part that was not said lets all
  // of them through. With a direction, just the opposite type is shut out, so a type that is
  // neither hazine nor daramad passes both ways. An account fits on either side of the entry. The
  // days matter only when no time was named. The newest come first, five at most.
  const within = (share: number, days = lately) =>
    transactionsBetween(db, owner, time?.period.from ?? startOfDay(now, -days), time?.period.to ?? until)
      .filter(
        (one) =>
          (titles.length === 0 || titles.includes(one.description ?? '')) &&
          (isIn === isOut || one.transactionType !== (isIn ? 'hazine' : 'daramad')) &&
          (places.length === 0 ||
            [one.hesabBankiId, one.hesabBankiMaghsadId].some((id) => id && places.includes(id))) &&
          figure.meant.some((rials) => Math.abs((rialsOf(one, rates) ?? 0) - rials) <= rials * share),
      )
      .toSorted((a, b) => Date.parse(b.tarikh ?? '') - Date.parse(a.tarikh ?? ''))
      .slice(0, 5);
  const newest = within(near);
  // What comes in is little, and looked for longer.
  const latest = newest.length === 0 && isIn && !isOut ? within(near, longer) : newest;
  const [one] = latest;
  // Cheques are searched only after the transactions gave nothing. The due date decides whether
  // one lies within the time, and its worth in rials is held against the figure with the narrow
  // share.
  const cashed = one
    ? undefined
    : recordsOf('chek', Chek).find(
        (cheque) =>
          cheque.vaziat === 'vosul_shode' &&
          (isIn === isOut || isChequeReceived(cheque) === isIn) &&
          Date.parse(cheque.tarikhSarRasid) >= +(time?.period.from ?? startOfDay(now, -lately)) &&
          Date.parse(cheque.tarikhSarRasid) < +(time?.period.to ?? until) &&
          figure.meant.some((rials) => Math.abs(chequeInRials(cheque, rates.inRials) - rials) <= rials * near),
      );
  if (cashed) {
    const name = chequeName(cashed);
    // It was matched by its worth in rials, but is told in its own amount and currency.
    const sum = basis.money.own(Number(cashed.mablagh), cashed.currencyId);
    const day = formatJalaliDateShort(cashed.tarikhSarRasid, now, basis.language);
    return {
      answer: {
        text: t(
          `بابت چک «${name}» بود: ${sum}، سررسید ${day}.`,
          `That was the “${name}” cheque: ${sum}, due ${day}.`,
          `كان ذلك شيك «${name}»: ${sum}، استحق ${day}.`,
        ),
        links: [{ title: name, route: `/app/chek/${encodeURIComponent(cashed.id)}` }],
      },
      ...{ sources: ['find_transactions'], layer: layers.intent, reason: 'matched', intent: 'spent' },
    };
  }
  // A clear direction makes "nothing is recorded" an answer of its own, with the similar sums
  // beside it. Without a direction the function gives up at the bare return below.
  if (!one && isIn !== isOut) {
    const close = within(alike, isIn ? longer : lately);
    const sum = basis.money.ofRials(figure.meant[0]!);
    // These names have to agree with the days searched: longer stands behind the year, lately
    // behind the two months. If a constant changes, the sentence must change too.
    const when = time
      ? time.period.name
      : isIn
        ? t('یک سال گذشته', 'the last year', 'خلال السنة الماضية')
        : t('دو ماه گذشته', 'the last two months', 'خلال الشهرين الماضيين');
    const none = isIn
      ? t(
          `${when} درآمد یا واریزی به مبلغ ${sum} ثبت نشده است`,
          `${when}: nothing of ${sum} that came in is recorded`,
          `${when}: لا شيء بمبلغ ${sum} دخل مسجّل`,
        )
      : t(
          `${when} خرج یا برداشتی به مبلغ ${sum} ثبت نشده است`,
          `${when}: nothing of ${sum} that went out is recorded`,
          `${when}: لا شيء بمبلغ ${sum} خرج مسجّل`,
        );
    const closest = t('نزدیک‌ترین به آن:', 'closest to it:', 'الأقرب إليه:');
    return {
      answer: {
        text:
          close.length > 0
            ? `${none}${t('؛', ';', '؛')} ${closest}\n\n${listed(close.map((each) => lineOf(basis, each)))}`
            : `${none}.`,
        about: close.map(({ id }) => id),
      },
      ...{ sources: ['find_transactions'], layer: layers.intent, reason: 'matched', intent: isIn ? 'earned' : 'spent' },
    };
  }
  if (!one) return;
  // The transaction may be the movement of a cheque. In that case the cheque's own account of its
  // clearing is preferred to the plain line, though only when a single entry was found.
  const cheque = recordsOf('chek', Chek).find((open) => movedFor(basis, open)?.id === one.id);
  const account = recordsOf('hesab-banki', HesabBanki).find(({ id }) => id === one.hesabBankiId)?.name;
  const on = account ? t(`، حساب «${account}»`, `, account “${account}”`, `، حساب «${account}»`) : '';
  const lines = latest.map((each) => lineOf(basis, each));
  // Several matches are listed and all their ids go into about, while the link opens just the
  // newest, which is the first of them.
  return {
    answer: {
      text: latest.length > 1 ? listed(lines) : ((cheque && clearingOf(basis, cheque)) ?? `${lines[0]}${on}.`),
      about: latest.map(({ id }) => id),
      links: [
        {
          title: t('دیدن تراکنش', 'See the transaction', 'عرض المعاملة'),
          route: `/app/transactions?open=${encodeURIComponent(one.id)}`,
        },
      ],
    },
    ...{ sources: ['find_transactions'], layer: layers.intent, reason: 'matched', intent: 'spent' },
  };
}
