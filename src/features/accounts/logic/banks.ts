// The Iranian banks: how they are called, the colour of their cards, and the digits with which their cards begin.
import type { Texts, TextTriple } from '#core/model/language.ts';

type Bank = readonly [name: TextTriple, color: string, ...cardPrefixes: string[]];

const banks = {
  melli: [['ملی', 'Melli', 'ملي'], '#1b5e20', '603799'],
  sepah: [['سپه', 'Sepah', 'سبه'], '#283593', '589210', '604932'],
  maskan: [['مسکن', 'Maskan', 'مسكن'], '#ad1457', '628023'],
  keshavarzi: [['کشاورزی', 'Keshavarzi', 'كشاورزي'], '#2e7d32', '603770', '639217'],
  sanat_madan: [['صنعت و معدن', 'Sanat o Madan', 'صنعت ومعدن'], '#9b814c', '627961'],
  tose_saderat: [['توسعه صادرات', 'Tose’e Saderat', 'توسعه صادرات'], '#006d08', '627648', '207177'],
  refah: [['رفاه', 'Refah', 'رفاه'], '#173576', '589463'],
  post_bank: [['پست بانک', 'Post Bank', 'بست بنك'], '#14763e', '627760'],
  tose_taavon: [['توسعه تعاون', 'Tose’e Ta’avon', 'توسعه تعاون'], '#0e7fc0', '502908'],
  mellat: [['ملت', 'Mellat', 'ملت'], '#c62828', '610433', '991975'],
  tejarat: [['تجارت', 'Tejarat', 'تجارت'], '#00838f', '627353', '585983'],
  saderat: [['صادرات', 'Saderat', 'صادرات'], '#1565c0', '603769'],
  parsian: [['پارسیان', 'Parsian', 'بارسيان'], '#b71c1c', '622106', '627884', '639194'],
  pasargad: [['پاسارگاد', 'Pasargad', 'باسارغاد'], '#e65100', '502229', '639347'],
  eghtesad_novin: [['اقتصاد نوین', 'Eghtesad Novin', 'اقتصاد نوين'], '#662892', '627412'],
  saman: [['سامان', 'Saman', 'سامان'], '#00695c', '621986'],
  sina: [['سینا', 'Sina', 'سينا'], '#277eb5', '639346'],
  karafarin: [['کارآفرین', 'Karafarin', 'كارآفرين'], '#0c730a', '627488', '502910'],
  ayandeh: [['آینده', 'Ayandeh', 'آينده'], '#8a4527', '636214'],
  day: [['دی', 'Day', 'دي'], '#008b9a', '502938'],
  iran_zamin: [['ایران زمین', 'Iran Zamin', 'إيران زمين'], '#4c2a93', '505785'],
  gardeshgari: [['گردشگری', 'Gardeshgari', 'غردشغري'], '#0098b5', '505416'],
  khavarmianeh: [['خاورمیانه', 'Khavarmianeh', 'خاورميانه'], '#e68a00', '505809', '585947'],
  shahr: [['شهر', 'Shahr', 'شهر'], '#d8262c', '502806', '504706'],
  ansar: [['انصار', 'Ansar', 'أنصار'], '#aa1a1f', '627381'],
  mehr_iran: [['مهر ایران', 'Mehr Iran', 'مهر إيران'], '#1e8e1a', '606373'],
  resalat: [['رسالت', 'Resalat', 'رسالت'], '#009bc4', '504172'],
  mellal: [['ملل', 'Melal', 'ملل'], '#37389a', '606256'],
  noor: [['نور', 'Noor', 'نور'], '#002263', '507677'],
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

export function bankName(t: Texts, bank: BankType): string {
  const name: TextTriple = banks[bank][0];
  return t(...name);
}

export const bankLabel = (t: Texts, bank: BankType | undefined): string => {
  if (!bank) return t('بانک ثبت‌نشده', 'No bank set', 'بنك غير مسجل');
  const name = bankName(t, bank);
  return t(`بانک ${name}`, `${name} Bank`, `بنك ${name}`);
};

export const bankBrandColor = (bank: BankType | undefined): string => (bank ? banks[bank][1] : '#607d8b');
