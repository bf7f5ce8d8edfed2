// The Iranian banks: the colour of their cards, and the digits with which their cards begin.
import { typeOfAccount } from '#core/model/account-type.ts';
import { type BankCode, bankNames } from '#core/model/bank-names.ts';
import type { Texts } from '#core/model/language.ts';
import type { HesabBanki } from '#core/model/records/hesab-banki.ts';

/**
 * The position carries the meaning: the colour comes first, and everything from the second element
 * on is a card prefix. Readers take `[0]` for the colour and skip it for the prefixes.
 */
type Bank = readonly [color: string, ...cardPrefixes: string[]];

/**
 * `as const` keeps the keys as literals, from which `BankType` is made, while `satisfies` demands
 * an entry for each `BankCode`. The order of the entries reaches the lists through `bankTypes`. A
 * prefix has to be exactly six digits long, since the lookup cuts a card number to six and
 * compares it whole.
 */
const banks = {
  melli: ['#1b5e20', '603799'],
  sepah: ['#283593', '589210', '604932'],
  maskan: ['#ad1457', '628023'],
  keshavarzi: ['#2e7d32', '603770', '639217'],
  sanat_madan: ['#9b814c', '627961'],
  tose_saderat: ['#006d08', '627648', '207177'],
  refah: ['#173576', '589463'],
  post_bank: ['#14763e', '627760'],
  tose_taavon: ['#0e7fc0', '502908'],
  mellat: ['#c62828', '610433', '991975'],
  tejarat: ['#00838f', '627353', '585983'],
  saderat: ['#1565c0', '603769'],
  parsian: ['#b71c1c', '622106', '627884', '639194'],
  pasargad: ['#e65100', '502229', '639347'],
  eghtesad_novin: ['#662892', '627412'],
  saman: ['#00695c', '621986'],
  sina: ['#277eb5', '639346'],
  karafarin: ['#0c730a', '627488', '502910'],
  ayandeh: ['#8a4527', '636214'],
  day: ['#008b9a', '502938'],
  iran_zamin: ['#4c2a93', '505785'],
  gardeshgari: ['#0098b5', '505416'],
  khavarmianeh: ['#e68a00', '505809', '585947'],
  shahr: ['#d8262c', '502806', '504706'],
  ansar: ['#aa1a1f', '627381'],
  mehr_iran: ['#1e8e1a', '606373'],
  resalat: ['#009bc4', '504172'],
  mellal: ['#37389a', '606256'],
  noor: ['#002263', '507677'],
} as const satisfies Record<BankCode, Bank>;

/** The code of a bank, as accounts and cheques store it. */
export type BankType = keyof typeof banks;

/** In the order in which every list shows them. */
export const bankTypes = Object.keys(banks) as readonly BankType[];

/**
 * Turns the table round once, when the module loads: mellat gives the two entries 610433 and
 * 991975, both leading to it. Were one prefix listed under two banks, the later bank would win
 * without any error.
 */
const bankByPrefix = new Map<string, BankType>(
  bankTypes.flatMap((bank) => {
    const [, ...prefixes] = banks[bank];
    return prefixes.map((prefix): [string, BankType] => [prefix, bank]);
  }),
);

/** The bank with exactly this code. */
export const detectBank = (code: string): BankType | undefined => bankTypes.find((bank) => bank === code);

/** Known from the sixth digit on. */
export const bankTypeFromCardNumber = (text: string): BankType | undefined =>
  bankByPrefix.get(text.replace(/[^0-9]/g, '').slice(0, 6));

export const bankName = (t: Texts, bank: BankType): string => t(...bankNames[bank]);

/**
 * A stored code that matches no bank arrives here from `keeperLabel` as undefined, so it reads the
 * same as an account without a bank.
 */
export const bankLabel = (t: Texts, bank: BankType | undefined): string => {
  if (!bank) return t('بانک ثبت‌نشده', 'No bank set', 'بنك غير مسجل');
  const name = bankName(t, bank);
  return t(`بانک ${name}`, `${name} Bank`, `بنك ${name}`);
};

/** Cash lies at no bank. */
export const keeperLabel = (t: Texts, account: HesabBanki): string =>
  typeOfAccount(account) === 'cash' ? t('نقد', 'Cash', 'نقد') : bankLabel(t, detectBank(account.bank));

/**
 * The grey stands in where no bank is known, so callers get a colour in either case.
 */
export const bankBrandColor = (bank: BankType | undefined): string => (bank ? banks[bank][0] : '#607d8b');
