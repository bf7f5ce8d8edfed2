// One name in two alphabets: "Reza" is رضا, and the bank that the books call "melli" is ملی.

/** Letters, and behind them how they sound. */
const sounds = 'ب b پ p تط t ثسص s جژ j چ C خ X د d ذزضظ z ر r ش S غق G ف f ک k گ g ل l م m ن n هح h';
const soundOf = new Map(
  [...sounds.matchAll(/(\S+) (\S)/g)].flatMap(([, letters = '', sound = '']) =>
    [...letters].map((letter) => [letter, sound] as const),
  ),
);

export const isLatin = (word: string): boolean => /^[a-z]{3,}$/.test(word);

const latinSounds = new Map(
  [...'sh S ch C kh X gh G q G zh j ph f c k'.matchAll(/(\S+) (\S)/g)].map(([, one, sound]) => [one, sound]),
);

/** What is left without vowels, and without the letters that may be one. */
export const soundsOf = (word: string): string =>
  (isLatin(word)
    ? word.replace(/[sckgzp]h|[qc]/g, (letters) => latinSounds.get(letters)!).replace(/[aeiouvwy]|h$/g, '')
    : [...word.replace(/ه$/, '')].map((letter) => soundOf.get(letter) ?? '').join('')
  ).replace(/(.)\1+/g, '$1');

/** "نرجس" is نرگس, and "بارسا" پارسا. */
const sameSound = new Map('ثس صس طت ذز ضز ظز حه غق پب گج'.split(' ').map(([letter, sound]) => [letter, sound]));

/** As it sounds: who writes "قصط" or "تلا" means an installment and gold. */
export const heardAs = (word: string): string => [...word].map((letter) => sameSound.get(letter) ?? letter).join('');
