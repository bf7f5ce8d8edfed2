// What a person says about a type of asset of their own, as it travels between a phone and the server.
import { int, record, text, textOr } from '../record.ts';

export const TypeTerms = record(
  'TypeTerms',
  {
    name: textOr(''),
    category: textOr(''),
    unit: textOr(''),
    /** The decimals in which it is counted. */
    meghdarPrecision: int(),
    /** Of one unit, in rials; none when nobody says. */
    currentPrice: text,
  },
  { together: [['unit', 'currentPrice']] },
);
export type TypeTerms = ReturnType<typeof TypeTerms.read>;
