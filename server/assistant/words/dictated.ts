// Who dictates gets another word that sounds alike: "قصد ماشین چقدره" is about an installment.
import type { Word } from './spelling.ts';

const installment = /^(?:قصد|قسد|غصد)(?=(?:ای?|های?|ا?م|ا?ش|ا?مون|هامون|و|مو|شو|ی)?$)/;
/** "قصد دارم", "قصد خرید": what somebody means to do. */
const meaning = /^(?:دار|داش|ندار|نداش|کرد|نکرد|خرید|فروش|سفر|ازدواج|رفتن|داریم|دارم)/;

export const asMeant = (words: readonly Word[]): readonly Word[] =>
  words.map((one, at) =>
    installment.test(one.word) && !words.slice(at + 1).some(({ word }) => meaning.test(word))
      ? { ...one, word: one.word.replace(installment, 'قسط') }
      : one,
  );
