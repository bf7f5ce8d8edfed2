// "این هفته کی چی خریده", "هرکی چقدر خرج کرده": nobody writes down who paid, but from whose account it went.
import { joinedList } from '#core/model/language.ts';
import { HesabBanki } from '#core/model/records/hesab-banki.ts';
import type { Question } from '../../question.ts';
import { type Answer, listed } from '../../tool.ts';
import { thisMonth } from '../../words/times.ts';
import { linkTo, titleOf } from './naming.ts';
import { groupsOf } from './parts.ts';
import { purchasesOf } from './purchases.ts';
import { entriesOf, type Query } from './query.ts';

/**
 * The lookbehind keeps "کی" from being found at the end of a longer word, so "یکی چی خریده" does
 * not match. In "این هفته کی چی خریده", "کی", a space and "چی" match first, and then "خرید" inside
 * "خریده".
 */
const who =
  /(?<!\p{L})(?:کی|کیا|چه کسی|چه کسانی|هر ?کی|هر ?کس|هر ?کدوم(?:مون)?|هر ?کدام)\s(?:چی|چیا|چه|چق\S*|چند)(?!\p{L}).*(?:خرید|خرج)/u;
const mostNamed = 6;

export function byAccount(question: Question, query: Query): Answer | undefined {
  const { basis, reading } = question;
  const { t, money, now, language } = basis;
  // Whatever is not asked this way is turned down before has and take are called below.
  if (!who.test(reading.text) || query.picks.length > 0 || query.flow !== 'hazine' || reading.times.length > 1) return;
  const period = question.period ?? thisMonth(now, language);
  const entries = purchasesOf({
    question,
    basis,
    query,
    period,
    entries: entriesOf(query, period),
    on: '',
    isSpent: true,
  });
  if (entries.length === 0) return;
  question.has('who', 'when', 'list', 'sum', 'bought', 'spending', 'paid', 'which');
  // The pattern has already understood "هرکی", so an unknown word that begins so is taken as well.
  for (const word of reading.unknown) if (/^هر/.test(word.word)) question.take(word);
  const names = new Map(basis.recordsOf('hesab-banki', HesabBanki).map(({ id, name }) => [id, name]));
  // Payments without an account share one key. The filter below needs the same fallback, or their
  // line would name no titles.
  const lines = groupsOf(entries, ({ transaction }) => transaction.hesabBankiId ?? '').map(({ key, rials }) => {
    const own = entries.filter(({ transaction }) => (transaction.hesabBankiId ?? '') === key);
    // The Set keeps the first of equal titles, so they stand by their largest single payment and
    // not by their sum: 80 once comes before 50 twice.
    const titles = [...new Set(own.toSorted((a, b) => b.rials - a.rials).map((entry) => titleOf(basis, entry)))];
    const shown = joinedList(t, titles.slice(0, mostNamed));
    const more = titles.length > mostNamed ? t(' و …', ' …', ' و…') : '';
    // An id without a record gets this name, too.
    const name = names.get(key) ?? t('بدون حساب', 'No account', 'بلا حساب');
    return `${name}: ${money.ofRials(rials)} (${shown}${more})`;
  });
  const head = t(
    `${period.name} از هر حساب این‌ها رفته؛ چه کسی پرداخته، ثبت نشده است.`,
    `${period.name}, by account. Who paid is not recorded.`,
    `${period.name} حسب الحساب؛ من دفع غير مسجّل.`,
  );
  return { text: [head, listed(lines)].join('\n\n'), links: [linkTo(query, period, entries)] };
}
