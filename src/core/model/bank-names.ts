// How the Iranian banks are called, by the code with which accounts and cheques store them.
import type { TextTriple } from './language.ts';

/**
 * Each row is Persian, English, Arabic. The satisfies clause checks the rows yet leaves the keys
 * literal, which BankCode needs. Code and label are independent: mellal is shown as Melal, so
 * neither can be derived from the other.
 */
const names = {
  melli: ['ملی', 'Melli', 'ملي'],
  sepah: ['سپه', 'Sepah', 'سبه'],
  maskan: ['مسکن', 'Maskan', 'مسكن'],
  keshavarzi: ['کشاورزی', 'Keshavarzi', 'كشاورزي'],
  sanat_madan: ['صنعت و معدن', 'Sanat o Madan', 'صنعت ومعدن'],
  tose_saderat: ['توسعه صادرات', 'Tose’e Saderat', 'توسعه صادرات'],
  refah: ['رفاه', 'Refah', 'رفاه'],
  post_bank: ['پست بانک', 'Post Bank', 'بست بنك'],
  tose_taavon: ['توسعه تعاون', 'Tose’e Ta’avon', 'توسعه تعاون'],
  mellat: ['ملت', 'Mellat', 'ملت'],
  tejarat: ['تجارت', 'Tejarat', 'تجارت'],
  saderat: ['صادرات', 'Saderat', 'صادرات'],
  parsian: ['پارسیان', 'Parsian', 'بارسيان'],
  pasargad: ['پاسارگاد', 'Pasargad', 'باسارغاد'],
  eghtesad_novin: ['اقتصاد نوین', 'Eghtesad Novin', 'اقتصاد نوين'],
  saman: ['سامان', 'Saman', 'سامان'],
  sina: ['سینا', 'Sina', 'سينا'],
  karafarin: ['کارآفرین', 'Karafarin', 'كارآفرين'],
  ayandeh: ['آینده', 'Ayandeh', 'آينده'],
  day: ['دی', 'Day', 'دي'],
  iran_zamin: ['ایران زمین', 'Iran Zamin', 'إيران زمين'],
  gardeshgari: ['گردشگری', 'Gardeshgari', 'غردشغري'],
  khavarmianeh: ['خاورمیانه', 'Khavarmianeh', 'خاورميانه'],
  shahr: ['شهر', 'Shahr', 'شهر'],
  ansar: ['انصار', 'Ansar', 'أنصار'],
  mehr_iran: ['مهر ایران', 'Mehr Iran', 'مهر إيران'],
  resalat: ['رسالت', 'Resalat', 'رسالت'],
  mellal: ['ملل', 'Melal', 'ملل'],
  noor: ['نور', 'Noor', 'نور'],
} as const satisfies Record<string, TextTriple>;
/**
 * Taken from the keys, so a bank added above is at once a valid code.
 */
export type BankCode = keyof typeof names;

/**
 * The same object under a wider type: users see a TextTriple for each code, not the literal texts,
 * and a plain string must first be narrowed to BankCode.
 */
export const bankNames: Readonly<Record<BankCode, TextTriple>> = names;
