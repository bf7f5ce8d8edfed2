// The words of a text that tell what it is about, as they are compared: without the small ones that stand in every sentence.
import { formsOf } from './words/endings.ts';
import { isGivenName } from './words/people.ts';
import { wordSet, wordsOf } from './words/spelling.ts';

const small = wordSet(
  [
    'از به در با برای برا واسه تا که را رو و یا هم این اون آن یه یک من تو ما شما او خودم خودمون اگه اگر آیا لطفا لطفاً سلام',
    'است هست بود شد شده میشه می‌شه می‌شود میشود باید دارم داریم دارد داره کرد کردم کردیم کن کنم کنیم بکنم کنید بگو ببین',
    'چیست چیه چی چه چطور چطوری چجوری چگونه چقدر چقد چند کی کجا کدام کدوم چرا',
    'the a an of to in on at for from with and or is are was were be do does did have has i we you it my our this that',
    'how what when where which who why can could should much many please',
    'من إلى الى في على عن مع و أو هل ما ماذا كيف متى أين كم هذا هذه ذلك أنا نحن لي لنا كان يمكن أريد',
  ].join(' '),
);

export const tellingWords = (text: string): readonly string[] =>
  wordsOf(text).flatMap(({ word }) => (small.has(word) ? [] : word));

/** "عدالتم" is "عدالت", and "رضایی" another than رضا. */
const nearForms = (word: string): readonly string[] =>
  formsOf(word).filter((form) => form === word || !(word.endsWith('ی') && isGivenName(form)));

export const isAmong = (known: readonly string[], word: string): boolean =>
  nearForms(word).some((form) => known.includes(form)) || known.some((one) => nearForms(one).includes(word));

/** A name or a note that has all the words. */
export const isCalled = (name: string, said: string): boolean => {
  const [own, words] = [tellingWords(name), tellingWords(said)];
  return words.length > 0 && words.every((word) => isAmong(own, word));
};

const earning = /(?<!\p{L})(?:درآمد|درامد|دخل|در ?می\u200c?[اآ]ر|earn|income|نكسب|نجني)/iu;
const spending = /(?<!\p{L})(?:خرج|هزینه|spen[dt]|expenses|[نأت]صرف|صرفنا|مصروف|مصاريف|إنفاق|ننفق)/iu;

/** "Do we spend more than we earn?" holds one against the other. */
export const speaksOfBoth = (text: string): boolean => earning.test(text) && spending.test(text);
