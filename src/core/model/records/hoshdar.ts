// An alert that watches a value: a price, a balance, a budget, a goal.
import { amount, byServer, date, flag, id, int, record, text, textOr } from '../record.ts';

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
    vaziat: byServer(textOr('amade')),
    akharinMeghdar: byServer(amount),
    akharinMeghdarAt: byServer(date),
    akharinShellikAt: byServer(date),
    tedadShellik: byServer(int()),
    meghdarPaye: byServer(amount),
    meghdarPayeAt: byServer(date),
    vahedCurrencyId: byServer(text),
  },
  { together: [['manba', 'marjaId', 'shart', 'astane']] },
);
export type Hoshdar = ReturnType<typeof Hoshdar.read>;
