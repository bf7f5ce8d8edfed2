// "اون هشت تومنی که نهم اومده چیه", "این ۷۲۰ تومن بابت چی بود": a sum that somebody sees on an account, and what it was.
import { startOfDay } from '#core/model/day-number.ts';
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

const asksWhat =
  /(?<!\p{L})(?:(?:بابت|برای|واسه|مال|سر)\s(?:چی|چیه|چه)|(?:مال|از)\s(?:کی|کیه|کیست|چه کسی)|چیه|چی\s(?:بود|بوده|هست)|چه\s(?:بود|بوده|است))(?!\p{L})\s*\S{0,4}\s*[؟?]*$/u;
const pointing = /(?<!\p{L})(?:این|اون|آن|همون|همین|\S+ی\sکه)(?!\p{L})/u;
const lately = 60;
const near = 0.01;

export function whichSum(talk: Talk, reading: Reading): Outcome | undefined {
  const { text, words, pieces, times } = reading;
  // "این ۸ تومن واریز چک"
  const titles = pieces.flatMap((piece) => (piece.named.length + piece.parts.length === 0 ? piece.titles : []));
  const isOther = pieces.some(
    (piece) => !isAccount(reading, piece) && !piece.titles.some((one) => titles.includes(one)),
  );
  if (!asksWhat.test(text) || !pointing.test(text) || isOther) return;
  const { basis } = talk.listener;
  const { t, db, owner, now, rates, recordsOf } = basis;
  const [time, ...others] = times;
  const [figure, ...more] = figuresIn(reading, { from: 0, to: words.length }).filter(
    ({ from, to }) => !time || to <= time.from || from >= time.to,
  );
  if (!figure || others.length + more.length > 0 || (time && +time.period.from > now)) return;
  const [from, to] = time ? [time.period.from, time.period.to] : [startOfDay(now, -lately), startOfDay(now, 1)];
  const found = transactionsBetween(db, owner, from, to).filter(
    (one) =>
      (titles.length === 0 || titles.includes(one.description ?? '')) &&
      figure.meant.some((rials) => Math.abs((rialsOf(one, rates) ?? 0) - rials) <= rials * near),
  );
  const latest = found.toSorted((a, b) => Date.parse(b.tarikh ?? '') - Date.parse(a.tarikh ?? '')).slice(0, 5);
  const [one] = latest;
  if (!one) return;
  const cheque = recordsOf('chek', Chek).find((open) => movedFor(basis, open)?.id === one.id);
  const account = recordsOf('hesab-banki', HesabBanki).find(({ id }) => id === one.hesabBankiId)?.name;
  const on = account ? t(`، حساب «${account}»`, `, account “${account}”`, `، حساب «${account}»`) : '';
  const lines = latest.map((each) => lineOf(basis, each));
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
