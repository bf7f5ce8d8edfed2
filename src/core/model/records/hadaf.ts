// A savings goal, and the money put into it or taken out.
import { amount, byServer, type Doc, date, dateMust, day, id, record, text, textOr, texts } from '../record.ts';

/** Money units need no id; a leftover of an earlier unit is not sent. */
function dropIdOfMoneyUnit(body: Doc, { vahedType }: { readonly vahedType: string }) {
  if (vahedType !== 'currency' && vahedType !== 'daraei') body.vahedId = null;
}

export const Hadaf = record(
  'Hadaf',
  {
    id,
    onvan: textOr(''),
    description: text,
    icon: textOr(''),
    tasvirId: text,
    /** In what the goal is counted: rial, toman, currency or daraei (a type of asset). */
    vahedType: textOr('rial'),
    vahedId: text,
    /** The target, in that unit. */
    meghdar: amount,
    /** The asset against which a goal in money measures inflation. */
    langarDaraeiTypeId: text,
    /** Prices of one unit in rials: the last known one and the one when the goal was set. */
    vahedGheymat: byServer(amount),
    vahedGheymatAt: byServer(date),
    vahedGheymatAvalie: byServer(amount),
    langarGheymat: byServer(amount),
    langarGheymatAvalie: byServer(amount),
    /** Saved so far, in rials. */
    pasAndaz: byServer(amount),
    pasAndazAt: byServer(date),
    tarikhHadaf: day,
    /** faal (active), takmil (reached) or laghv (given up) */
    vaziat: textOr('faal'),
    /** When the thing was bought, or what was saved became an asset: then the money is no longer there. */
    kharidAt: date,
    yadavariRuzha: texts(),
    /** What the person means to save each month, in the goal's money. */
    mahaneBarname: text,
  },
  {
    together: [
      ['meghdar', 'vahedType', 'vahedId'],
      ['mahaneBarname', 'vahedType'],
    ],
    finish: dropIdOfMoneyUnit,
  },
);
export type Hadaf = ReturnType<typeof Hadaf.read>;

export const HadafVariz = record(
  'HadafVariz',
  {
    id,
    hadafId: id,
    tarikh: dateMust,
    /** variz (in) or bardasht (out) */
    noe: textOr('variz'),
    vahedType: textOr('rial'),
    vahedId: text,
    meghdar: amount,
    /** The price of one unit at that time, in rials. */
    gheymatDarZaman: byServer(amount),
    description: text,
    transactionId: text,
    /** Who gave it, in a shared goal. */
    contributorId: byServer(text),
  },
  { together: [['meghdar', 'vahedType', 'vahedId']], finish: dropIdOfMoneyUnit },
);
export type HadafVariz = ReturnType<typeof HadafVariz.read>;
