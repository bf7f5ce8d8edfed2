// The words of a text that tell what it is about, as they are compared: without the small ones that stand in every sentence.
import { formsOf } from './words/endings.ts';
import { givenNames, isGivenName } from './words/people.ts';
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

const earning =
  /(?<!\p{L})(?:درآمد|درامد|دخل|(?:ال)?مدخول|c[oa]mes? in|در ?می\u200c?[اآ]ر|earn|(?:makes?|made) (?:more|less)|br(?:ings?|ought) in|income|[بيت]{1,2}طلع [أا]ك[تث]ر|[بك]?[ينت](?:كسب|جني)|راتب|[ينتب]*دخّ?ل(?!ت)|[يتن]جيب|قبض)/iu;
const spending =
  /(?<!\p{L})(?:وال|و|ال)?(?:خرج|هزینه|spen[dt]|expenses|(?:go(?:es)?|went) out(?= than)|(?<=than .*)(?:goes|went) out|مصرف(?:نا|ي)|[نأت]صرف|صرفنا|(?<=دخل .*)طلع|مصروف|مصاريف|إنفاق|ننفق)/iu;

export const speaksOfSpending = (text: string): boolean => spending.test(text);
export const speaksOfEarning = (text: string): boolean => earning.test(text) && !spending.test(text);
/** "Only Snapp?" */
export const onlyThat = /(?<!\p{L})(?:فقط|تنها|only|just|بس)(?!\p{L})/iu;
/** "Do we spend more than we earn?" holds one against the other. */
export const speaksOfBoth = (text: string): boolean => earning.test(text) && spending.test(text);

/** "خبرم کن", "warn me": an alert. */
export const warning =
  /(?<!\p{L})(?:هشدار\p{L}*|خبر(?:م|مون) (?:کن|می\u200c?کن)\p{L}*|alerts?|warnings?|پیام اومد\p{L}* که خرج|(?:warn|alert|notify) (?:me|us)|(?:ال)?تنبيه\p{L}*|[تن]*نبه(?:ني|نا|يني))(?!\p{L})/iu;

const advising =
  /(?<!\p{L})(?:better|best time|(?:good|right) time|should (?:i|we)|worth (?:it|(?!includ|count)\w+ing)|wait|what do you (?:think|say)|(?:would|do) you (?:suggest|recommend|advise)|your opinion|بهتر\p{L}*|(?:به ?)?صرفه|صلاح\p{L}*|صبر|وقتش\p{L}*|وقت (?:خوبی|خرید|فروش)\p{L}*|(?:به )?نظرت|تو چی می\u200c?گی|پیشنهادت|(?<=(?:فروش|خر)\p{L}*\s.*)(?<!(?:چند|چقدر?)\s)می\u200c?\s?ارزه|[أا]حسن|[أا]فضل|[أن]نتظر|انتظر|[أن]صبر|وقت مناسب|يسوى(?= [أان](?!ل))|يستاهل|ر[أا]يك|[تب]+نصح\p{L}*)(?!\p{L})/iu;
/** Whether to buy, to sell or to wait: that hangs on the prices to come. */
export const asksAdvice = (text: string): boolean => advising.test(text);

const ownWage =
  /(?<!\p{L})(?:(?:حقوق|درآمد|دخل)(?:م|\s?من)|راتبي|معاشي|دخلي|my (?:wages?|salary|pay|income|paycheck))(?!\p{L})/iu;
export const saysOwnWage = (text: string): boolean => ownWage.test(text);

const asking =
  /[؟?]|چقد|چند(?:روز|ماه|بار|ساعت|هفته|تا|[هم](?!\p{L}))|(?<!\p{L})(?:چند|چن|چی|چیه|چه|کی|کیه|کجا|کدوم|کدام|آیا|چطور|چرا|how|what|which|when|where|who|why|did|do|does|is|are|has|have|[وب]?كم|ش[كگ]د|چم|جم|و?قديش|قداش|[اب]?شحال|كام|بكام|وش|[اإ]يش|(?:[إا]ي?)?متى|هل|ما|شو|شنو|وين|أين|مين|أي)(?!\p{L})/iu;

export const asksSomething = (text: string): boolean => asking.test(text);

const anyOf = (words: string) => `(?:${words.trim().split(/\s+/).join('|').replaceAll('_', '[\\s\\u200c]?')})`;
/** They name nobody of whom one could speak; "I want to know" says as little. */
const addressed =
  anyOf(`whoa wow hmm+ huh yikes ouch oops ah اِ عه آخ ای_وای وای عجب اوه واو راستش اتفاق[اً]+ على_فكرة by_the_way يا_سلام یا_خدا sir madam ma['’]am dude عزیزم جانم گلم جیگر قربونت عزیز_دلم (?:يا_)?(?:حبيب|عزيز)(?:ي|تي) (?:ا|أ)ستاذة?
  يا_(?:(?:أ|ا)خ(?:ي|وي|ت|تي)|بنتي|ابني|ولدي|(?:أ|ا)مي|ماما|بابا|يمه|عمي?|خال(?:ي|تي)?|حاج|حجي|شيخ|باشا|معلم|ريس|زلمة|جماعة|شباب|صديقي|رفيقي|عيني|(?:أ|ا)ستاذ|دكتور)
  می_?خوا(?:م|ستم)_بدونم می_?خواهم_بدانم بگو_ببینم یادت(?:ه|_هست|_میاد) do_you_remember (?:can|could)_you_(?:please_)?(?:check|look|see|tell_me) می_?(?:شه|تونی)_(?:نگاه_کنی|ببینی|بگی|چک_کنی) (?:[بت]*[كقگ]دري?|ممكن|فيك[ي]?)_ت(?:شو[فو]|[كق]ول|حسب)\\p{L}* i(?:['’]d)?_(?:(?:just_)?want(?:ed)?|(?:would_)?like)_to_know
  (?:(?:أ|ا)ريد|(?:أ|ا)ب(?:ي|ا|ى|غى|غي)|نبي|بغيت|ودي|بدي|عا[ويي]زة?|حابة?)_(?:(?:أ|ا)ن_)?(?:(?:أ|ا)عرف|نعرف|(?:أ|ا)شوف)`);
/** Of these one speaks, too. */
const called = `${anyOf(`مادر پدر مامان مامانی بابا بابایی داداش آبجی عمو عمه خاله دایی مادربزرگ پدربزرگ ننه رفیق پسرم دخترم آقا خانم خانوم حاج_آقا حاج_خانم حاجی
  استاد برادر خواهر بیادر کاکا dear mate buddy pal bro sis mom mum mummy dad daddy grandma grandpa son boss friend ماما يمه يما يابه يبه ياخي خيي خويا خوي خوية`)}(?:[\\s\\u200c]?(?:جان|جون|عزیز|گرامی))?`;
const begin = '^(?:(?:hey|hi|hello|yo|oh|ok|سلام|الو|ای)[\\s،,]+)?';
const always = new RegExp(`${begin}${addressed}[\\s،,]+|[،,]?\\s+${addressed}(?=[\\s؟?.!]*$)`, 'giu');
const others = [...givenNames, 'بزرگ', 'زن', 'شوهر'].join('|');
const whereAsked = new RegExp(
  `${begin}${called}(?:\\s*[،,]\\s*|\\s+(?!(?:${others})(?!\\p{L})|.*[،,]))|(?:(?<=یم|[دتشر]م|شده?|بوده?|مونده|مانده|داره|چنده|چقدره|چیه)[\\s،]+|[،,]\\s*)${called}(?=[\\s؟?.!]*$|[،,])`,
  'giu',
);
/** "طیبه می‌پرسه تو کارتش چقدر مونده": who asks may own what is asked of, as any remark may tell. */
const whoAsks =
  /^((?:my\s)?[\p{L}\u200c]+\s(?:(?:داره|عم|قاعد) )?(?:(?:asked|asks|(?:is|keeps) asking|wants to know)(?: me)?|پرسید(?:ه)?|می\u200c?پرس(?:ه|د)|می\u200c?خواد بدونه|س[أا]لت?ني|[يت]س[أا]ل(?:ني)?))[\s،,:]+(?=.*(?:چقد|چند|کی|how|what|when|شگد|شكد|قديش|كم|متى))/iu;
const ofUs = /\p{L}(?:یم|مون|[دتش]م|نا)(?!\p{L})|(?<!\p{L})(?:we|us|our|i|my|جان|جون)(?!\p{L})|[،,]/iu;
/** "مامان چقدر بهش بدهکاریم" is about her. */
const ofThem = /(?<!\p{L})(?:بهش|ازش|براش|him|her|he|she)(?!\p{L})/iu;
/** "Can you believe I paid 900k for that?" tells something. */
const believing =
  /^(?:(?:can|would) you believe(?: that)?|باورت می\u200c?شه?(?: که)?|[مت]صدق(?:ين?)?(?: [أا]ن\p{L}*)?)[،,]?\s+((?:\S+\s){2}.+?)[؟?]*$/iu;
/** "این هفته چقدر خرج کردیم مادر": whom one speaks to is no part of what one says. */
export function withoutSpokenTo(text: string): string {
  // Nor does "my own card" say more than "my card".
  const bare =
    text
      .replace(whoAsks, '$1، ')
      // "چقدر پامون آب خورد" is no water, nor is "پولم مثل آب میره".
      .replace(/(?<!\p{L})(?:مثل|عین|like|زي)\s(?:آب|water|(?:ال)?م(?:ي|ا|اء|اي|ي[ةه]))(?!\p{L})/giu, '')
      .replace(/(?<=\s)(?:آب (?:خورد|می\u200c?خور)|از جیب\p{L}* (?:رفت|می\u200c?ر))\p{L}*/u, 'هزینه داشت')
      .replace(/(?<!\p{L})ماه به ماه(?!\p{L})/gu, 'هر ماه')
      // "گوشت آ مرغ", as it is said in Isfahan
      .replace(/(?<=\p{L}) آ (?=\p{L})(?!(?:چهار|سه|پنج)(?!\p{L}))/gu, ' و ')
      .replace(always, '')
      .replace(believing, '$1')
      .replace(/(?<=\b(?:my|our|his|her|the|that|this)\s)(?:own|bloody|damned?)\s/giu, '') || text;
  const isToThem = asking.test(bare) && ofUs.test(bare) && !ofThem.test(bare);
  return (isToThem && bare.replace(whereAsked, '')) || bare;
}

/** "Even if his cheque bounces", "if he does not pay" */
export const denied =
  /(?<!\p{L})(?:برگشت\p{L}*|ن(?:یا?د|دی?م|ده|دن|دهد|دهند|شه|شد|رسه|رسید)|(?:does|did|wo)n['’]t|not|never|bounces?|(?<=(?:لو|[إا]ذا) (?:\S+ )?)ما|لم|لا)(?!\p{L})/iu;
