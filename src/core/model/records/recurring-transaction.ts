// A payment, an income or a transfer that repeats.
import { advancing, amount, day, dayMust, flag, id, int, record, text, textOr, texts } from '../record.ts';

export const RecurringTransaction = record(
  'RecurringTransaction',
  {
    id,
    startDate: dayMust,
    nextRunAt: advancing(dayMust),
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
    endDate: day,
    lastRunAt: advancing(day),
    active: flag(true),
    /** auto: recorded on the due date without asking; manual: when the person confirms the payment. */
    confirmMode: textOr('auto'),
    /** fixed or variable */
    amountMode: textOr('fixed'),
  },
  {
    together: [
      ['mablagh', 'currencyId'],
      ['transactionType', 'hesabBankiId', 'hesabBankiMaghsadId'],
    ],
  },
);
export type RecurringTransaction = ReturnType<typeof RecurringTransaction.read>;
