// Each purchase and sale of a thing, by its day.
import { formatJalaliDateShort } from '#core/model/jalali.ts';
import { DaraeiForoush, DaraeiKarbari } from '#core/model/records/daraei.ts';
import { listed } from '../tool.ts';
import { quantityOf } from './estate.ts';
import { type Tell, told } from './told.ts';

/**
 * Caps one reply, cutting from the end of the sorted deals: of 15, the three oldest are dropped.
 * The sign lastTime leaves just the newest.
 */
const most = 12;

export const history: Tell = ({ basis, things, frame }) => {
  const { t, money, now, language, recordsOf } = basis;
  // Zero stands for no lower bound. A period that has not begun yet also falls back to it.
  const from = frame.time && +frame.time.from < now ? +frame.time.from : 0;
  const to = frame.time ? +frame.time.to : now;
  // With neither sign, or with both, purchases and sales are both read. If just isSold holds, the
  // first list stays empty and the second is filled.
  const [isBought, isSold] = [
    frame.signs.has('buy') || frame.signs.has('bought'),
    frame.signs.has('sell') || frame.signs.has('sold'),
  ];
  const deals = things.flatMap((thing) => [
    ...(isBought || !isSold
      ? recordsOf('daraei', DaraeiKarbari)
          .filter(({ daraeiTypeId }) => daraeiTypeId === thing.id)
          .map(({ tarikhKharid, meghdar, mablaghKharid, kharidCurrencyId }) => ({
            ...{ thing, isSale: false, day: tarikhKharid, quantity: Number(meghdar) },
            sum: mablaghKharid && money.own(mablaghKharid, kharidCurrencyId),
          }))
      : []),
    ...(isSold || !isBought
      ? recordsOf('daraei-foroush', DaraeiForoush)
          .filter(({ daraeiTypeId }) => daraeiTypeId === thing.id)
          .map(({ tarikhForoush, meghdar, mablaghForoush, foroushCurrencyId }) => ({
            ...{ thing, isSale: true, day: tarikhForoush, quantity: Number(meghdar) },
            sum: mablaghForoush && money.own(mablaghForoush, foroushCurrencyId),
          }))
      : []),
  ]);
  // An undated deal gets 0, so it sorts before those after 1970 and stays only while from is 0. A
  // day that Date.parse cannot read gives NaN, fails the comparison with the end and drops out.
  // The sort is stable, so deals of one day keep purchases before sales for the same thing.
  const then = deals
    .map((deal) => ({ ...deal, at: deal.day ? Date.parse(deal.day) : 0 }))
    .filter(({ at }) => (from === 0 || at >= from) && at <= Math.max(to, 0))
    .toSorted((one, other) => one.at - other.at);
  if (things.length === 0) return;
  const names = things.map(({ name }) => `«${name}»`).join(t('، ', ', ', '، '));
  // An empty result is still an answer; returning undefined here would send answerOwning on to
  // unrecorded.
  if (then.length === 0)
    return told(
      t(
        `در این زمان خرید و فروشی از ${names} ثبت نشده است.`,
        `No purchase or sale of ${names} is recorded for that time.`,
        `لا شراء ولا بيع مسجل من ${names} في تلك المدة.`,
      ),
      things,
    );
  // "آخرین خرید طلا چند گرم بود"
  const lines = then.slice(frame.signs.has('lastTime') ? -1 : -most).map(({ thing, isSale, day, quantity, sum }) => {
    const when = day ? formatJalaliDateShort(day, now, language) : t('بی‌تاریخ', 'No date', 'بلا تاريخ');
    const what = isSale ? t('فروش', 'sold', 'بيع') : t('خرید', 'bought', 'شراء');
    // A single thing is already named in the heading, so its lines leave the name out.
    const of = things.length > 1 ? ` ${thing.name}` : '';
    return `${when}: ${what} ${quantityOf(basis, thing, quantity)}${of}${sum ? t('، ', ', ', '، ') + sum : ''}`;
  });
  return told(
    [t(`خرید و فروش ${names}:`, `Purchases and sales of ${names}:`, `شراء وبيع ${names}:`), listed(lines)].join('\n\n'),
    things,
  );
};
