// A currency that amounts may be held in.
import { wholeOrZero } from '../json.ts';
import { lenientText, lenientTextOr } from '../lenient-fields.ts';
import { type Field, id, record, textOr } from '../record.ts';

/** Comes as a number or as a text. */
const places: Field<number> = { read: wholeOrZero };

export const Currency = record('Currency', { id, name: textOr('ارز'), decimalPlaces: places });
export type Currency = ReturnType<typeof Currency.read>;

/** As the office writes it down. */
export const OfficeCurrency = record('OfficeCurrency', {
  id,
  name: lenientTextOr(''),
  symbol: lenientText,
  decimalPlaces: places,
});
export type OfficeCurrency = ReturnType<typeof OfficeCurrency.read>;
