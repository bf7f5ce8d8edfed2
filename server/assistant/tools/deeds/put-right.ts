// "آخرین خرجی که نوشتم ۲۶۰ بود نه ۶۲۰", "موجودی کیف پولم ۸۰۰ تومنه نه اینی که میگی": what was recorded last, or what lies on an account, is put right.
import { worthOf } from '#core/model/account-balance.ts';
import { startOfDay } from '#core/model/day-number.ts';
import { HesabBanki } from '#core/model/records/hesab-banki.ts';
import type { Transaction } from '#core/model/records/transaction.ts';
import { words as names } from '#core/model/words.ts';
import { transactionsBetween } from '#server/features/transactions/transactions.ts';
import type { Question } from '../../question.ts';
import { isAccount, type Reading } from '../../reading.ts';
import type { Answer } from '../../tool.ts';
import { isAskedIn } from '../../words/asking.ts';
import { deedOf, verbOf } from '../../words/verbs.ts';
import { field, sure } from '../proposing.ts';
import { lineOf } from '../spending.ts';
import { isPersian } from './clauses.ts';
import { type Figure, figuresIn, nearest } from './figures.ts';
import { sumsIn } from './mistaken.ts';
import { recordedAs } from './recorded.ts';

const last = /^(?:[آا]خر(?:ین|ی|یه|یو|یش|یشو)?|last|latest)$/;
const wrong = /^(?:غلط|اشتباه|نادرست|درستش|اصلاح|تصحیح|عوض|تغییر|wrong|mistake$|خطا$)/;
/** "۲۶۰ بود نه ۶۲۰", "نه اینی که میگی" */
const notThat = /(?:بود|بوده|است|[نم]ه|تومنه|تومانه)\s*[،,]?\s*نه\s/u;
const figuresOf = (reading: Reading) => figuresIn(reading, { from: 0, to: reading.words.length });
/** "۲۵۰ بود نوشتم ۲۰۵" */
const areTwo = (reading: Reading) => {
  const { right, mistaken } = sumsIn(reading);
  return right !== undefined && mistaken !== undefined;
};
const isWrong = (reading: Reading) =>
  notThat.test(reading.text) || reading.words.some(({ word }) => wrong.test(word)) || areTwo(reading);

/** "اونی که صبح زدم ۲۳۰ نبود ۳۲۰ بود": which one it was, the wrong amount tells. */
const isAmountDenied = (reading: Reading): boolean => {
  const { right, mistaken } = sumsIn(reading);
  const after = (figure: Figure | undefined) => reading.words[figure?.to ?? -1]?.word ?? '';
  return after(mistaken) === 'نبود' && /^(?:بود|بوده|است|درسته)$/.test(after(right));
};

/** "اون خرج آخری رو بکن ۳۲۰" */
const isSet =
  /(?<!\p{L})(?:خرج|خرید|تراکنش|هزینه)\S*\s(?:رو\s)?[آا]خر(?:ی|یه|یو)?\s(?:(?:رو|را)\s)?(?:بکن|بذار|بزار|بزن|کن)\S*\s(?=[\d۰-۹]|\p{L}+\s(?:تومن|میلیون|هزار|و\s))/u;

export const mendsLast = (reading: Reading): boolean =>
  !isAskedIn(reading.text) &&
  (isAmountDenied(reading) ||
    (reading.words.some(({ word }) => last.test(word)) && (isWrong(reading) || isSet.test(reading.text)))) &&
  figuresOf(reading).length > 0 &&
  reading.times.length === 0;

const spans = 60;
const near = 0.01;
/** In rials. */
const usualExpense = 5_000_000;

export function lastPutRight(question: Question): Answer | undefined {
  const { basis, reading, chosen } = question;
  const { t, money, db, owner, now, rates } = basis;
  if (!mendsLast(reading)) return;
  const { right, mistaken } = sumsIn(reading);
  if (!right) return;
  const words = reading.words.map(({ word }) => word).filter((word) => !last.test(word) && !wrong.test(word));
  const all = transactionsBetween(db, owner, startOfDay(now, -spans), startOfDay(now, 1)).filter(
    ({ transactionType }) => transactionType === 'hazine',
  );
  const rialsOf = ({ mablagh, currencyId }: Transaction) => rates.inRials(Number(mablagh), currencyId) ?? 0;
  const named = recordedAs(question, words, undefined, mistaken ? [mistaken] : []);
  // "کباب ۶۴۰ نبود ۴۶۰ بود" is not about some other purchase of 636.
  const share = named.length > 0 ? near : 0;
  const isDenied = (one: Transaction) =>
    mistaken?.meant.some((rials) => Math.abs(rials - rialsOf(one)) <= rials * share) === true;
  const among = named.length > 0 ? named : all;
  const isOfAmount = isAmountDenied(reading);
  const one = among.find(({ id }) => id === chosen?.id) ?? among.find(isDenied) ?? (isOfAmount ? undefined : among[0]);
  if (!one && isOfAmount && mistaken) {
    const sum = money.ofRials(nearest(mistaken, usualExpense));
    return {
      text: t(
        `خرجی به مبلغ ${sum} ثبت نیست. اگر با مبلغ دیگری ثبت شده، در «تراکنش‌ها» بازش کن و درستش کن.`,
        `No expense of ${sum} is recorded. If it stands there with another amount, open it under “Transactions” and correct it.`,
        `لا مصروف مسجلًا بمبلغ ${sum}. إن سُجّل بمبلغ آخر فافتحه في «المعاملات» وصحّحه.`,
      ),
      links: [{ title: t(...names.transactions), route: '/app/transactions' }],
    };
  }
  if (!one) return;
  const amount = nearest(right, rialsOf(one));
  return sure(basis, {
    ...{ type: 'edit_transaction', summary: one.description ?? '', payload: { id: one.id, amount } },
    fields: [
      ...field(t('تراکنش', 'Transaction', 'المعاملة'), lineOf(basis, one)),
      ...field(t('مبلغ تازه', 'New amount', 'المبلغ الجديد'), money.ofRials(amount)),
    ],
  });
}

const cash = /^(?:نقد|نقدی|نقدم|نقدمون|نقدیم|نقدیمون|جیبم|کشو|کشوم|کشومون)$/;

function accountIn({ basis, reading }: Pick<Question, 'basis' | 'reading'>): HesabBanki | undefined {
  const accounts = basis.recordsOf('hesab-banki', HesabBanki);
  const ids = reading.pieces
    .filter((piece) => isAccount(reading, piece))
    .flatMap(({ named, parts }) => (named.length > 0 ? named : parts))
    .flatMap(({ kind, id }) => (kind === 'account' ? id : []));
  const isCash = reading.words.some(({ word }) => cash.test(word));
  const found = accounts.filter(({ id, name }) => (ids.length > 0 ? ids.includes(id) : isCash && /نقد/.test(name)));
  return found.length === 1 ? found[0] : undefined;
}

/** "چطور درستش کنم" */
const isOfWay = (text: string) => /(?<!\p{L})(?:چطور|چجور|چه جور|چگونه)/u.test(text);

/** Somebody says how much there is, and not how much came or went. */
export const mendsBalance = (reading: Reading): boolean => {
  const { text, words, heard } = reading;
  const isNamed = heard.some(({ marks }) => marks.includes('balance'));
  const isOfBalance = isNamed || words.some(({ word }) => cash.test(word) || word === 'الان');
  const deeds = words.flatMap(({ word }) => deedOf(word) ?? []);
  const isDone = deeds.some(({ tense, verb }) => tense === 'then' && !/^(?:بود|شد|شمرد|نوشت)$/.test(verb));
  const isOrdered = deeds.some(
    ({ tense, who, verb }) => tense === 'wish' && who === 'you' && /^(?:کرد|گذاشت)$/.test(verb),
  );
  return (
    (!isAskedIn(text) || isOfWay(text)) &&
    isPersian(text) &&
    // "۲ میلیون به کیف پول نقدی منتقل کن"
    !/(?<!\p{L})(?:منتقل|انتقال|واریز|جابجا|جابه)/u.test(text) &&
    isOfBalance &&
    // "پول آرایشگاه ۲۰۰ نقدی ثبت کن"
    (isNamed || reading.pieces.every((piece) => isAccount(reading, piece))) &&
    (isNamed || !isDone) &&
    (isWrong(reading) || /نمی?\s?\u200c?خون|باید/u.test(text) || isOrdered) &&
    figuresOf(reading).length === 1 &&
    reading.times.length === 0
  );
};

const [tooLittle, tooMuch] = [/^(?:کم|کمه|کمتر|کمتره|کسر|کسری)$/, /^(?:بیشتر|بیشتره|زیاد|زیاده|زیادی|زیادیه|اضافه)$/];
/** "۳۰۰ تومن کمه" says by how much the books are wrong, and not how much there is: -1 for too little, 1 for too much. */
export function gapBehind({ words }: Pick<Reading, 'words'>, { to }: Pick<Figure, 'to'>): -1 | 0 | 1 {
  const [word = '', next = ''] = words.slice(to, to + 2).map((one) => one.word);
  // "۳۰۰ تومن بیشتر ندارم", "۳۰۰ بیشتر نیست"
  if (verbOf(next)?.isNot || /^نیست?$/.test(next)) return 0;
  return tooLittle.test(word) ? -1 : tooMuch.test(word) ? 1 : 0;
}

function heldNow(reading: Reading, figure: Figure, recorded: number): number {
  const sign = gapBehind(reading, figure);
  if (sign === 0) return nearest(figure, recorded);
  const gap = figure.meant.filter((rials) => rials <= recorded).toSorted((a, b) => b - a)[0] ?? figure.meant[0]!;
  return recorded + sign * gap;
}

export function balancePutRight(question: Question): Answer | undefined {
  const { basis, reading } = question;
  const { t, money, rates } = basis;
  const account = mendsBalance(reading) ? accountIn(question) : undefined;
  const [figure] = figuresOf(reading);
  if (!account || !figure) return;
  const present = worthOf(account, rates);
  const [is, was] = [heldNow(reading, figure, present), present].map((rials) => money.ofRials(rials));
  return {
    text: t(
      `موجودی «${account.name}» الان ${was} ثبت است. صفحه‌اش را باز کن، «اصلاح موجودی حساب» را بزن و ${is} بنویس.`,
      `The balance of “${account.name}” is recorded as ${was}. Open its page, tap “Correct account balance” and enter ${is}.`,
      `رصيد «${account.name}» مسجل ${was}. افتح صفحته واضغط «تصحيح رصيد الحساب» واكتب ${is}.`,
    ),
    links: [{ title: account.name, route: `/app/accounts/${encodeURIComponent(account.id)}` }],
  };
}
