// "مستأجر فردیس اجاره‌اش را داده؟": what came for a flat that the household lets.
import { startOfDay } from '#core/model/day-number.ts';
import { formatJalaliDateShort } from '#core/model/jalali.ts';
import { Property } from '#core/model/records/property.ts';
import { transactionsBetween } from '#server/features/transactions/transactions.ts';
import { meaningsOf } from '../../lexicon/same-words.ts';
import type { Question } from '../../question.ts';
import { formsOf } from '../../words/endings.ts';
import { spelled, wordsOf } from '../../words/spelling.ts';
import type { Saying } from './asked.ts';
import { type Found, namedHere, saidWith } from './thing.ts';

/**
 * Days to look back, somewhat more than a year: a rent that came 390 days ago is still found.
 */
const year = 400;
/**
 * Put through spelled, so that it is written the same way as the meanings it is compared with.
 */
const rent = spelled('اجاره');
/**
 * Tries the forms of a word one by one, so that "rent" with an ending still counts. One form that
 * fits is enough.
 */
const isRent = (word: string) => formsOf(word).some((form) => form === 'کرایه' || meaningsOf(form).includes(rent));
const tenant = /^(?:مستاجر|مستأجر|tenant)/;
/** Until when it is let is written with the flat itself. */
const ofContract = /^(?:قرارداد|اجارنامه|اجارهنامه|contract|lease)/;

/**
 * Finds the one flat that is meant, then looks for the last income that seems to be its rent. More
 * than one possible flat gives no answer, as the rent of one could be told for the other.
 */
export function findRentReceived(question: Question, sayings: readonly Saying[]): Found | undefined {
  const { basis, reading } = question;
  const { t, now, language, money, db, owner, recordsOf } = basis;
  const { words, pieces, heard, unknown, times } = reading;
  // Questions about the contract or its end are turned down before any payment is looked for.
  if (words.some(({ word }) => ofContract.test(word)) || saidWith(sayings, 'ends').length > 0) return;
  const all = recordsOf('property', Property);
  const named = namedHere(question, 'belonging');
  const isOfTenant = words.some(({ word }) => tenant.test(word));
  const rents = pieces.filter(({ from, to }) => words.slice(from, to).some(({ word }) => isRent(word)));
  const places = all.filter(({ id }) => named.ids.has(id));
  // "مستأجر اجاره رو ریخته؟" is that of the one flat which is let.
  const rented = all.filter(({ description }) => wordsOf(description ?? '').some(({ word }) => isRent(word)));
  // A flat that is named goes first. The flats whose description speaks of rent are tried only
  // when none is named and the question mentions a tenant.
  const [place, ...others] = places.length > 0 ? places : isOfTenant ? rented : [];
  // The name of a flat alone does not make it a question about rent: a word for rent or for the
  // tenant is needed as well.
  if (!place || others.length > 0 || (rents.length === 0 && !isOfTenant)) return;
  const title = place.title || place.propertyType;
  // The first word of the title is left out, since it is often only the sort of property: of
  // "آپارتمان فردیس" just "فردیس" remains. A title of one word leaves the set empty, and then only
  // words for rent or tenant can match.
  const own = new Set(
    wordsOf(title)
      .slice(1)
      .map(({ word }) => word),
  );
  // Takes the first match as the last payment, so the transactions have to come newest first. The
  // span runs to the start of tomorrow, which lets in what came today. One fitting word in the
  // description of an income is enough.
  const [last] = transactionsBetween(db, owner, startOfDay(now, -year), startOfDay(now, 1)).filter(
    ({ transactionType, description }) =>
      transactionType === 'daramad' &&
      wordsOf(description ?? '').some(({ word }) => isRent(word) || own.has(word) || tenant.test(word)),
  );
  const tell = () => {
    // That nothing was recorded is an answer too, so a sentence is given here and not undefined.
    if (!last?.tarikh)
      return t(
        `هیچ اجاره‌ای از «${title}» ثبت نشده است.`,
        `No rent from “${title}” is recorded.`,
        `لا إيجار مسجل من «${title}».`,
      );
    const [day, sum] = [formatJalaliDateShort(last.tarikh, now, language), money.own(last.mablagh, last.currencyId)];
    return t(
      `آخرین اجاره‌ی «${title}» ${day} آمد: ${sum}.`,
      `The last rent from “${title}” came on ${day}: ${sum}.`,
      `آخر إيجار من «${title}» وصل في ${day}: ${sum}.`,
    );
  };
  // Here to is not included, as in slice: from 2 and to 4 cover the words 2 and 3.
  const isTenant = ({ from, to }: { readonly from: number; readonly to: number }) =>
    words.slice(from, to).some(({ word }) => tenant.test(word));
  return {
    things: [
      {
        title,
        route: `/app/property/${encodeURIComponent(place.id)}`,
        facts: [
          [
            'came/paid/gave/got/arrives/collect/took/when/last/sum/bought/not ?came ?paid ?gave ?got ?arrives ?collect ?took ?when ?last ?sum ?bought ?not ?account ?list ?which ?or ?contract ?aMonth ?does ?own',
            tell,
          ],
        ],
      },
    ],
    source: 'find_transactions',
    said: [
      ...named.pieces,
      ...rents,
      ...heard.filter(isTenant),
      ...unknown.filter(({ word }) => tenant.test(word)),
      ...times,
    ],
  };
}
