// A payment, an income or a transfer that repeats.
import { amount, date, dateMust, flag, id, int, record, text, textOr, texts } from '../record.ts';

export const RecurringTransaction = record(
  'RecurringTransaction',
  {
    id,
    startDate: dateMust,
    nextRunAt: dateMust,
    title: text,
    transactionType: textOr('hazine'),
    mablagh: amount,
    currencyId: text,
    categoryId: text,
    hesabBankiId: text,
    hesabBankiMaghsadId: text,
    description: text,
    tags: texts(),
    includeInReport: flag(true),
    /** roozane (daily), haftegi (weekly), mahane (monthly) or salane (yearly) */
    interval: textOr('mahane'),
    intervalCount: int(1),
    endDate: date,
    lastRunAt: date,
    active: flag(true),
    /** auto: recorded on the due date without asking; manual: when the person confirms the payment. */
    confirmMode: textOr('auto'),
    /** fixed or variable */
    amountMode: textOr('fixed'),
  },
  [
    'title',
    'transactionType',
    'mablagh',
    'currencyId',
    'categoryId',
    'hesabBankiId',
    'hesabBankiMaghsadId',
    'description',
    'tags',
    'includeInReport',
    'interval',
    'intervalCount',
    'startDate',
    'nextRunAt',
    'endDate',
    'lastRunAt',
    'active',
    'confirmMode',
    'amountMode',
  ],
);
export type RecurringTransaction = ReturnType<typeof RecurringTransaction.read>;
