// A cheque that the person wrote or was given.
import { amount, byServer, day, dayMust, id, record, text, textOr, texts } from '../record.ts';

export const Chek = record(
  'Chek',
  {
    id,
    tarikhSarRasid: dayMust,
    /** pardakhti (written) or daryafti (received) */
    chekType: textOr('pardakhti'),
    mablagh: amount,
    currencyId: text,
    tarikhSodur: day,
    /** dar_entezar, dar_vosul, vosul_shode, bargashti, batel or kharj_shode */
    vaziat: textOr('dar_entezar'),
    bank: textOr('melli'),
    shobe: text,
    shomareChek: text,
    shenaseSayad: text,
    tarafHesabName: text,
    tarafHesabMobile: text,
    hesabBankiId: text,
    categoryId: text,
    description: text,
    dasteChekId: byServer(text),
    transactionId: text,
    tasvirId: text,
    /** On how many days before the due date to remind. */
    yadavariRuzha: texts('3', '1', '0'),
  },
  {
    together: [
      ['mablagh', 'currencyId'],
      ['vaziat', 'transactionId'],
    ],
  },
);
export type Chek = ReturnType<typeof Chek.read>;
