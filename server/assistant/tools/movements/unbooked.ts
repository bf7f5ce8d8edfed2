// Installments and cheques that were paid and stand among no transactions: who looks for a payment by its sum finds them, too.
import { isChequeReceived, isChequeSettled } from '#core/model/cheques.ts';
import { formatJalaliDateShort } from '#core/model/jalali.ts';
import { Aghsat } from '#core/model/records/aghsat.ts';
import { Chek } from '#core/model/records/chek.ts';
import type { Period } from '../../words/spans.ts';
import { entriesOf, type Query } from './query.ts';

/**
 * A payment from either source in one shape, so that installments and cheques go through the same
 * filters and the same line of text. A sum that has no rate becomes 0 rials and a missing date an
 * empty text; neither stops the search.
 */
interface Unbooked {
  readonly name: string;
  readonly rials: number;
  readonly date: string;
}

const weekMs = 7 * 86_400_000;

/**
 * Both lists are narrowed to what was paid but has no transaction linked, then held against the
 * asked sum and period, and at last against the entries, so that nothing is told twice.
 */
export function unbookedIn(query: Query, { from, to }: Period): readonly Unbooked[] {
  const { basis, flow, picks, without, least, most } = query;
  const { recordsOf, rates, t } = basis;
  // Only a search by sum alone gets through. With least 0 and most infinite no sum was said, and
  // every unlinked payment would fit.
  if (flow !== 'hazine' || picks.length + without.length > 0 || (least === 0 && most === Number.POSITIVE_INFINITY))
    return [];
  // One linked transaction is enough to leave an installment out; an empty list of them counts as
  // unlinked.
  const installments = recordsOf('aghsat', Aghsat)
    .filter(({ jahat }) => jahat === 'bedehi')
    .flatMap(({ title, items, currencyId }) =>
      items
        .filter(({ status, transactions }) => status === 'paid' && !transactions.some((one) => one.transactionId))
        .map(({ mablagh, tarikhPardakht }) => ({
          name: t(`قسط «${title}»`, `the installment of “${title}”`, `قسط «${title}»`),
          rials: rates.inRials(Number(mablagh), currencyId) ?? 0,
          date: tarikhPardakht ?? '',
        })),
    );
  const cheques = recordsOf('chek', Chek)
    .filter((cheque) => !isChequeReceived(cheque) && isChequeSettled(cheque) && !cheque.transactionId)
    .map(({ tarafHesabName: name, mablagh, currencyId, tarikhSarRasid }) => ({
      name: t(`چک «${name}»`, `the cheque to “${name}”`, `شيك «${name}»`),
      rials: rates.inRials(Number(mablagh), currencyId) ?? 0,
      date: tarikhSarRasid ?? '',
    }));
  // Both sums are inclusive, while the end of the period is not. A date that cannot be parsed
  // gives NaN, fails both comparisons and drops out here, before isBooked would reckon with it.
  const isMeant = ({ rials, date }: Unbooked) =>
    rials >= least && rials <= most && Date.parse(date) >= +from && Date.parse(date) < +to;
  /** Somebody wrote it down by hand, on the day or near it. */
  const isBooked = ({ rials, date }: Unbooked) => {
    // This window stands in for the asked period, so an entry of the same sum six days earlier
    // counts even if it lies in the month before.
    const near = { from: new Date(Date.parse(date) - weekMs), to: new Date(Date.parse(date) + weekMs) };
    return entriesOf({ ...query, least: rials, most: rials }, near).length > 0;
  };
  return [...installments, ...cheques].filter((one) => isMeant(one) && !isBooked(one));
}

const lineOf = ({ t, money, now, language }: Query['basis'], { name, rials, date }: Unbooked) =>
  `${name}: ${money.ofRials(rials)}${t('، ', ', ', '، ')}${formatJalaliDateShort(date, now, language)}`;

/** "۴ و نیم میلیون بابت چی رفت": the installment of just that sum. */
export function unbookedOne(query: Query, period: Period): string | undefined {
  // The middle of the bounds is taken for the sum that was said: 4,400,000 and 4,600,000 give
  // 4,500,000. An open upper bound gives Infinity, which no payment equals.
  const said = Math.round((query.least + query.most) / 2);
  const [one, ...others] = unbookedIn(query, period).filter(({ rials }) => rials === said);
  // Two payments of the same sum leave it open which was meant, so neither is named.
  return one && others.length === 0 ? `${lineOf(query.basis, one)}.` : undefined;
}

/** "بالای ۵ تومن چی رفته آذر": the cheque that was cashed then. */
export function unbookedText(query: Query, period: Period): string {
  const { t } = query.basis;
  const lines = unbookedIn(query, period).map((one) => lineOf(query.basis, one));
  const head = t(
    'بیرون از تراکنش‌ها هم پرداخت شده:',
    'Also paid, outside the transactions:',
    'دُفع أيضًا خارج المعاملات:',
  );
  return lines.length > 0 ? [head, ...lines.map((line) => `- ${line}`)].join('\n') : '';
}
