// "یه وام ۲۰۰ میلیونی ۳۶ ماهه با ۲۳ درصد بگیرم قسطش چنده": the installment of a loan that nobody has taken yet, as the form of the
// loans works it out.
import { formatPercent } from '#core/model/format.ts';
import { estimateBankLoan } from '#core/model/installments/loan-estimate.ts';
import type { Question } from '../../question.ts';
import type { Reading } from '../../reading.ts';
import { numberAt } from '../../words/numbers.ts';
import { wordSet } from '../../words/spelling.ts';

const months = wordSet('ماه ماهه ماهی قسط قسطه قسطی month months installment installments شهر أشهر شهرا قسطا');
const years = wordSet('سال ساله year years سنة سنوات سنين سنه');
const percents = wordSet('درصد درصدی percent ٪ % بالمئة بالمية بالمائة');
/**
 * Saying that it is free of interest stands for a rate of 0, and so does a bare "قسطی" or
 * "اقساطی".
 */
const free =
  /(?:بدون|بی) ?(?:سود|بهره|کارمزد)|قرض ?الحسنه|(?<!\p{L})(?:قسطی|اقساطی)(?!\p{L})|interest.?free|without interest|بدون فائدة|بلا فائدة/u;

/**
 * The principal is in rials and count is in months. Undefined means that it was not said, which
 * for the rate differs from 0, a loan without interest.
 */
interface Offer {
  readonly principal: number;
  readonly count: number | undefined;
  readonly rate: number | undefined;
}

/** The number before such a word. */
function figureBefore({ words, text }: Reading, kinds: ReadonlySet<string>): number | undefined {
  // Goes on word by word until a number has one of the kinds right after it: "36 ماهه" gives 36
  // for months. An ordinal does not count here, so "the third month" is no length of three months.
  for (let at = 0; at < words.length; at++) {
    const number = numberAt(words, at);
    const next = number && words[at + number.length];
    if (number && !number.isOrdinal && next && kinds.has(next.word)) return number.value;
    // "۲۳٪" is one word.
    if (number && kinds === percents && /^\s?[%٪]/.test(text.slice(words[at + number.length - 1]!.to)))
      return number.value;
  }
}

export function offerIn(reading: Reading): Offer | undefined {
  // Where an amount is unclear, the last of its possible readings is taken before rials.
  const [sum, ...others] = reading.amounts.map(({ rials, unclear }) => unclear.at(-1) ?? rials ?? 0);
  // Two amounts leave open which one is the loan, and a sum of 0 is no loan, so neither makes an
  // offer.
  if (!sum || others.length > 0) return;
  const inYears = figureBefore(reading, years);
  // Years win over months: "3 ساله" gives a count of 36, and the months are not looked for. A
  // percentage that was said wins over the words for no interest.
  return {
    principal: sum,
    count: inYears ? inYears * 12 : figureBefore(reading, months),
    rate: figureBefore(reading, percents) ?? (free.test(reading.text) ? 0 : undefined),
  };
}

/** What a loan with all its terms would cost each month, in rials. */
export function monthlyOfOffer(reading: Reading): number | undefined {
  const offer = offerIn(reading);
  // The rate is compared with undefined because 0 is a valid rate, while a count of 0 is as good
  // as none.
  return offer?.count && offer.rate !== undefined
    ? estimateBankLoan(offer.principal, offer.rate, offer.count)?.monthly
    : undefined;
}

export function installmentOf({ basis }: Question, { principal, count, rate }: Offer): string {
  const { t, money, language } = basis;
  // Null where a term is lacking, and also where the estimate itself gives nothing; both end in
  // the request for the terms.
  const loan = count && rate !== undefined ? estimateBankLoan(principal, rate, count) : null;
  if (!loan || !count)
    return t(
      'بگو چند ماهه است و با چند درصد سود، مثلاً «وام ۲۰۰ میلیونی ۳۶ ماهه با ۲۳ درصد».',
      'Say over how many months and at what interest, such as “a loan of 200 million over 36 months at 23 percent”.',
      'قل على كم شهر وبأي فائدة، مثل «قرض ٢٠٠ مليون على ٣٦ شهرًا بفائدة ٢٣ بالمئة».',
    );
  // To the thousand tomans: nobody knows it better.
  const [each, total, interest] = [loan.monthly, loan.total, loan.interest].map((sum) =>
    money.ofRials(Math.round(sum / 10_000) * 10_000),
  );
  // The rate is surely there: without it loan would be null and the function would have returned
  // above.
  const percent = formatPercent(rate!, language);
  const head = t(`قسطش ماهی حدود ${each} می‌شود.`, `That is about ${each} a month.`, `القسط نحو ${each} شهريًا.`);
  if (loan.interest === 0) return head;
  return `${head} ${t(
    `با سود ${percent} در ${count} ماه روی هم ${total} پس می‌دهی که ${interest} آن سود است؛ عدد قطعی را بانک می‌گوید.`,
    `At ${percent} over ${count} months you pay back ${total}, of which ${interest} is interest; only the bank knows the exact figure.`,
    `بفائدة ${percent} على ${count} شهرًا تسدد ${total}، منها ${interest} فائدة؛ الرقم الدقيق لدى البنك.`,
  )}`;
}
