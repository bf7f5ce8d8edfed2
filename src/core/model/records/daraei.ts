// Assets: what was bought of a type of asset, and what was sold again.
import { amount, byServer, date, id, raw, record, text, textOr, texts } from '../record.ts';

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
    /** The purchases that became part of this one. */
    edghamShode: byServer(texts()),
    /** What it was worth on its day, in rials: what was paid, or without an amount the price of that day. */
    arzeshRooz: byServer(text),
    currentValue: byServer(text),
    profitLoss: byServer(text),
    profitLossPct: byServer(text),
    /** The type as it was when the server answered. */
    daraeiType: byServer(raw),
  },
  { together: [['meghdar', 'mablaghKharid', 'kharidCurrencyId']] },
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
    /** The same of what was sold. */
    arzeshRooz: byServer(text),
    daraeiType: byServer(raw),
  },
  { together: [['meghdar', 'mablaghForoush', 'foroushCurrencyId']] },
);
export type DaraeiForoush = ReturnType<typeof DaraeiForoush.read>;
