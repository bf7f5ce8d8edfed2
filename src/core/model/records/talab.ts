// A debt to or from a person, and the payments that settle it.
import { amount, byServer, dateMust, day, flag, id, int, one, record, text, textOr } from '../record.ts';
import { Contract } from './contract.ts';

export const Talab = record(
  'Talab',
  {
    id,
    /** talab (they owe) or bedehi (the person owes them) */
    no: textOr('talab'),
    mablagh: amount,
    currencyId: text,
    mokhatabId: textOr(''),
    mokhatab: byServer(one(() => Contract)),
    sarResid: day,
    tozihat: text,
    categoryId: text,
    hesabBankiId: text,
    /** A transaction is recorded along with it. */
    sabtTarakonesh: flag(true),
    transactionId: text,
  },
  { together: [['mablagh', 'currencyId']] },
);
export type Talab = ReturnType<typeof Talab.read>;

export const TalabPardakht = record(
  'TalabPardakht',
  {
    id,
    talabId: id,
    tarikh: dateMust,
    mablagh: amount,
    tozihat: text,
    transactionId: text,
    hesabBankiId: text,
    categoryId: text,
    madrakCount: byServer(int()),
  },
  {
    finish: (body) => {
      // The app records the transaction itself; the server must not make a second one.
      body.sabtTarakonesh = false;
    },
  },
);
export type TalabPardakht = ReturnType<typeof TalabPardakht.read>;
