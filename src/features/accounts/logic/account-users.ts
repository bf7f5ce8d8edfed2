// The records that refer to an account. While there is one, the account stays: without it they would lose their place,
// and balances and reports would no longer be right.
import type { Texts } from '#core/model/language.ts';
import type { Doc } from '#core/model/record.ts';

export const accountUsers = [
  {
    kind: 'transaction',
    keys: ['hesabBankiId', 'hesabBankiMaghsadId'],
    text: (t: Texts) => t('تراکنش', 'transactions', 'معاملة'),
  },
  { kind: 'aghsat', keys: ['hesabBankiId'], text: (t: Texts) => t('قسط/وام', 'installments/loans', 'قسط/قرض') },
  { kind: 'chek', keys: ['hesabBankiId'], text: (t: Texts) => t('چک', 'cheques', 'شيك') },
  {
    kind: 'recurring-transaction',
    keys: ['hesabBankiId', 'hesabBankiMaghsadId'],
    text: (t: Texts) => t('تراکنش تکرارشونده', 'recurring transactions', 'معاملة متكررة'),
  },
  {
    kind: 'sms-sender',
    keys: ['hesabBankiId'],
    text: (t: Texts) => t('فرستنده‌ی پیامک', 'SMS senders', 'مرسِل رسائل'),
  },
] as const;

export type AccountUsers = (typeof accountUsers)[number];

export const countReferences = (records: readonly Doc[], keys: readonly string[], id: string): number =>
  records.filter((record) => keys.some((key) => record[key] === id)).length;
