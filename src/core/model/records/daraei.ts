// Assets: what was bought of a type of asset, and what was sold again.
import { amount, date, id, raw, record, text, textOr } from '../record.ts';

export const DaraeiKarbari = record(
  'DaraeiKarbari',
  {
    id,
    daraeiTypeId: textOr(''),
    /** The quantity, in the unit of the type. */
    meghdar: amount,
    /** What all of it cost. */
    mablaghKharid: text,
    kharidCurrencyId: text,
    tarikhKharid: date,
    description: text,
    currentValue: text,
    profitLoss: text,
    profitLossPct: text,
    /** The type as it was when the server answered. */
    daraeiType: raw,
  },
  ['daraeiTypeId', 'meghdar', 'mablaghKharid', 'kharidCurrencyId', 'tarikhKharid', 'description'],
);
export type DaraeiKarbari = ReturnType<typeof DaraeiKarbari.read>;

export const DaraeiForoush = record(
  'DaraeiForoush',
  {
    id,
    daraeiTypeId: textOr(''),
    meghdar: amount,
    mablaghForoush: text,
    foroushCurrencyId: text,
    tarikhForoush: date,
    description: text,
    daraeiType: raw,
  },
  ['daraeiTypeId', 'meghdar', 'mablaghForoush', 'foroushCurrencyId', 'tarikhForoush', 'description'],
);
export type DaraeiForoush = ReturnType<typeof DaraeiForoush.read>;
