// An installment plan: a loan from a bank, or a debt or credit with a person or a store that is paid in parts.
import { cutOr, numberOrNull, textOrNull } from '../json.ts';
import {
  amount,
  byServer,
  date,
  day,
  type Field,
  flag,
  id,
  int,
  isDoc,
  many,
  one,
  type RecordType,
  record,
  text,
  textOr,
  total,
  unlessEmpty,
} from '../record.ts';

/** An amount above 0, or none. */
const positiveAmount: Field<string | null> = {
  read(value) {
    const held = textOrNull(value);
    return (numberOrNull(held) ?? 0) > 0 ? held : null;
  },
};
const dayOfMonth: Field<number | null> = {
  read(value) {
    const day = cutOr(value);
    return day >= 1 ? day : null;
  },
};

const bankTerms = record('AghsatBanki', {
  teadadAghsat: int(),
  mablahgEachAghsat: amount,
  /** The principal. */
  mablaghVam: amount,
  /** Yearly interest in percent. */
  soodDarsad: amount,
  tarikhAvalinSarresid: day,
  /** mahane (every month) or roozane (every bazPardakhtValue days) */
  bazPardakhtType: textOr('mahane'),
  bazPardakhtValue: int(30),
  tarikhNextAghsat: byServer(day),
  enableReminder: flag(),
  paidInstallmentsCount: int(),
});
export type AghsatBanki = ReturnType<typeof bankTerms.read>;
/** Some servers spell the first due date with a capital letter. */
export const AghsatBanki: RecordType<AghsatBanki> = {
  ...bankTerms,
  read: (value) =>
    bankTerms.read(
      isDoc(value)
        ? { ...value, tarikhAvalinSarresid: value.tarikhAvalinSarresid ?? value.TarikhAvalinSarresid }
        : value,
    ),
};

export const AghsatShakhs = record('AghsatShakhs', {
  enableReminder: flag(),
  /** The next due date. */
  reminderDate: day,
  mablaghMahane: unlessEmpty(positiveAmount),
  ruzSarresid: unlessEmpty(dayOfMonth),
  /** The principal. */
  asl: unlessEmpty(positiveAmount),
});
export type AghsatShakhs = ReturnType<typeof AghsatShakhs.read>;

/** The part of a payment that one transaction carries. */
export const AghsatItemShare = record('AghsatItemShare', {
  id: text,
  mablagh: amount,
  createdAt: date,
  transactionId: text,
  /** Of a later part; the first one has the day of its item. */
  tarikhPardakht: unlessEmpty(date),
});
export type AghsatItemShare = ReturnType<typeof AghsatItemShare.read>;

/** A payment made: "paid" settles one installment, "pending" is a part of the present one. */
export const AghsatItem = record('AghsatItem', {
  id,
  tarikhPardakht: date,
  mablagh: total(amount),
  status: textOr('pending'),
  description: text,
  madrakCount: int(),
  transactions: many(() => AghsatItemShare),
});
export type AghsatItem = ReturnType<typeof AghsatItem.read>;

const parties = ['banki', 'shakhs', 'store'] as const;
const party: Field<(typeof parties)[number] | null> = {
  read: (value) => parties.find((known) => known === value) ?? null,
};

export const Aghsat = record(
  'Aghsat',
  {
    id,
    title: textOr(''),
    /** banki (with aghsatBanki) or shakhs (with aghsatShakhs) */
    aghsatType: textOr('banki'),
    /** Who the other side is. */
    tarafNoe: unlessEmpty(party),
    /** bedehi (the person owes) or talab (the person is owed) */
    jahat: textOr('bedehi'),
    contractId: text,
    hesabBankiId: text,
    mablaghKol: amount,
    tedadAghsatPardakhtShode: total(byServer(int())),
    mablaghPardakhtShode: total(byServer(amount)),
    /** Empty: amounts are not converted. */
    currencyId: textOr(''),
    /** Every payment also becomes a transaction. */
    syncTransaction: flag(),
    description: text,
    aghsatBanki: unlessEmpty(one(() => AghsatBanki)),
    aghsatShakhs: unlessEmpty(one(() => AghsatShakhs)),
    items: byServer(many(() => AghsatItem)),
  },
  {
    together: [['mablaghKol', 'currencyId']],
    finish: (body, plan) => {
      if (plan.aghsatType === 'banki') body.jahat = 'bedehi';
      else delete body.aghsatBanki;
      if (plan.aghsatType !== 'shakhs') delete body.aghsatShakhs;
      // No request tells of the installments that were paid before the plan was entered.
      const paidBefore = plan.items.filter(({ transactions }) => transactions.length === 0).length;
      if (body.aghsatBanki) body.aghsatBanki = { ...body.aghsatBanki, paidInstallmentsCount: paidBefore };
      // Payments move the due date of a monthly purchase, and some may still wait: it holds for what was paid by then.
      if (plan.aghsatShakhs?.mablaghMahane && body.aghsatShakhs) {
        body.aghsatShakhs = { ...body.aghsatShakhs, mablaghPardakhtShode: plan.mablaghPardakhtShode };
      }
      body.currencyId = plan.currencyId || null;
    },
  },
);
export type Aghsat = ReturnType<typeof Aghsat.read>;
