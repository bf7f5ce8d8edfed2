// One name in two alphabets: "Reza" is رضا, and the bank that the books call "melli" is ملی.

/** Letters, and behind them how they sound. */
const sounds = 'ب b پ p تط t ثسص s جژ j چ C خ X د d ذزضظ z ر r ش S غق G ف f ک k گ g ل l م m ن n هح h';
const soundOf = new Map(
  [...sounds.matchAll(/(\S+) (\S)/g)].flatMap(([, letters = '', sound = '']) =>
    [...letters].map((letter) => [letter, sound] as const),
  ),
);

export const isLatin = (word: string): boolean => /^[a-z]{3,}$/.test(word);

/** What is left without vowels, and without the letters that may be one. */
export const soundsOf = (word: string): string =>
  (isLatin(word)
    ? word
        .replace(/sh/g, 'S')
        .replace(/ch/g, 'C')
        .replace(/kh/g, 'X')
        .replace(/gh|q/g, 'G')
        .replace(/zh/g, 'j')
        .replace(/ph/g, 'f')
        .replace(/c/g, 'k')
        .replace(/[aeiouvwy]|h$/g, '')
    : [...word.replace(/ه$/, '')].map((letter) => soundOf.get(letter) ?? '').join('')
  ).replace(/(.)\1+/g, '$1');

const sameSound: readonly (readonly [RegExp, string])[] = [
  [/[ثص]/g, 'س'],
  [/ط/g, 'ت'],
  [/[ذضظ]/g, 'ز'],
  [/ح/g, 'ه'],
  [/غ/g, 'ق'],
  // "نرجس" is نرگس, and "بارسا" پارسا.
  [/پ/g, 'ب'],
  [/گ/g, 'ج'],
];

/** As it sounds: who writes "قصط" or "تلا" means an installment and gold. */
export const heardAs = (word: string): string =>
  sameSound.reduce((heard, [letters, sound]) => heard.replace(letters, sound), word);
