// The Iranian banks: how they are called, the colour of their cards, and the digits with which their cards begin.
import type { Texts } from '#core/model/language.ts';

type Bank = readonly [name: string, color: string, ...cardPrefixes: string[]];

const banks = {
  melli: ['ملی', '#1b5e20', '603799'],
  sepah: ['سپه', '#283593', '589210', '604932'],
  maskan: ['مسکن', '#ad1457', '628023'],
  keshavarzi: ['کشاورزی', '#2e7d32', '603770', '639217'],
  sanat_madan: ['صنعت و معدن', '#9b814c', '627961'],
  tose_saderat: ['توسعه صادرات', '#006d08', '627648', '207177'],
  refah: ['رفاه', '#173576', '589463'],
  post_bank: ['پست بانک', '#14763e', '627760'],
  tose_taavon: ['توسعه تعاون', '#0e7fc0', '502908'],
  mellat: ['ملت', '#c62828', '610433', '991975'],
  tejarat: ['تجارت', '#00838f', '627353', '585983'],
  saderat: ['صادرات', '#1565c0', '603769'],
  parsian: ['پارسیان', '#b71c1c', '622106', '627884', '639194'],
  pasargad: ['پاسارگاد', '#e65100', '502229', '639347'],
  eghtesad_novin: ['اقتصاد نوین', '#662892', '627412'],
  saman: ['سامان', '#00695c', '621986'],
  sina: ['سینا', '#277eb5', '639346'],
  karafarin: ['کارآفرین', '#0c730a', '627488', '502910'],
  ayandeh: ['آینده', '#8a4527', '636214'],
  day: ['دی', '#008b9a', '502938'],
  iran_zamin: ['ایران زمین', '#4c2a93', '505785'],
  gardeshgari: ['گردشگری', '#0098b5', '505416'],
  khavarmianeh: ['خاورمیانه', '#e68a00', '505809', '585947'],
  shahr: ['شهر', '#d8262c', '502806', '504706'],
  ansar: ['انصار', '#aa1a1f', '627381'],
  mehr_iran: ['مهر ایران', '#1e8e1a', '606373'],
  resalat: ['رسالت', '#009bc4', '504172'],
  mellal: ['ملل', '#37389a', '606256'],
  noor: ['نور', '#002263', '507677'],
} as const satisfies Record<string, Bank>;

/** The code of a bank, as accounts and cheques store it. */
export type BankType = keyof typeof banks;

/** In the order in which every list shows them. */
export const bankTypes = Object.keys(banks) as readonly BankType[];

const bankByPrefix = new Map<string, BankType>(
  bankTypes.flatMap((bank) => {
    const [, , ...prefixes] = banks[bank];
    return prefixes.map((prefix): [string, BankType] => [prefix, bank]);
  }),
);

/** The bank with exactly this code. */
export const detectBank = (code: string): BankType | undefined => bankTypes.find((bank) => bank === code);

/** Known from the sixth digit on. */
export const bankTypeFromCardNumber = (text: string): BankType | undefined =>
  bankByPrefix.get(text.replace(/[^0-9]/g, '').slice(0, 6));

/** The short name, the same in every language. */
export const persianBankName = (bank: BankType): string => banks[bank][0];

export const bankLabel = (t: Texts, bank: BankType | undefined): string => {
  if (!bank) return t('بانک ثبت‌نشده', 'No bank set', 'بنك غير مسجل');
  const name = persianBankName(bank);
  return t(`بانک ${name}`, `${name} Bank`, `بنك ${name}`);
};

export const bankBrandColor = (bank: BankType | undefined): string => (bank ? banks[bank][1] : '#607d8b');
