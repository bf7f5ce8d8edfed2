// An alert that watches a value: a price, a balance, a budget, a goal.
import { amount, date, flag, id, int, record, text, textOr } from '../record.ts';

export const Hoshdar = record(
  'Hoshdar',
  {
    id,
    onvan: textOr(''),
    /** What is watched; marjaId names the watched thing where there are several. */
    manba: textOr('daraei_gheymat'),
    marjaId: text,
    /** bishtar (reaches), kamtar (falls below), roshd (rises by) or oft (falls by) the threshold */
    shart: textOr('bishtar'),
    astane: amount,
    /** yek_bar (once), har_bar (each time) or roozane (daily while it holds) */
    tekrar: textOr('har_bar'),
    faal: flag(true),
    vaziat: textOr('amade'),
    akharinMeghdar: amount,
    akharinMeghdarAt: date,
    akharinShellikAt: date,
    tedadShellik: int(),
    meghdarPaye: amount,
    meghdarPayeAt: date,
    vahedCurrencyId: text,
  },
  ['onvan', 'manba', 'marjaId', 'shart', 'astane', 'tekrar', 'faal'],
);
export type Hoshdar = ReturnType<typeof Hoshdar.read>;
