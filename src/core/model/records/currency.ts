// A currency that amounts may be held in.
import { wholeOrZero } from '../json.ts';
import { type Field, id, record, textOr } from '../record.ts';

/** Comes as a number or as a text. */
const places: Field<number> = { read: wholeOrZero };

export const Currency = record('Currency', { id, name: textOr('ارز'), decimalPlaces: places });
export type Currency = ReturnType<typeof Currency.read>;
