// The words of a question as far as they say something, in one spelling for all ways in which people write them.
import { isSlipOf, plainWords } from './likeness.ts';

/** A word and what people write for it. */
const spellings = new Map(
  [
    'میتونم میتوانم میشود میتونیم',
    'چقدر چقد چقدره چقدرم چقده چقدری چند چنده چندتا چن چنتا',
    'مانده مونده مونه میمونه میماند بمونه موند ماند میمانه موندم باقیمانده',
    'تومان تومن تومنی تومنه',
    'کدام کدوم کدومه کدامه',
    'کجا کجاست کجاها کجاس',
    'کی کیه',
    'چطور چطوره چطوری چجوری چجوره چه‌طور',
    'خانه خونه خونم',
    'خرج هزینه هزینم خرجا مخارج خرجی خرجام هزینه‌ها خرجم خرجمو',
    'نان نون',
    'قسط اقساط اقساطم قسطا',
    'چک چکا چکهای',
    'بدهی بدهکار بدهکارم قرض قرضم بدهیا',
    'درآمد درامد درامدم درآمدم',
    'پول پولم پولام پولا',
    'موجودی موجودیم موجودیه',
    'تراکنش تراکنشا تراکنشام',
    'حذف پاک',
    'نمیاید نمیاد',
    'پیدا بگرد جستجو',
    'گذشته قبل پیش قبلی',
    'how hw',
    'what whats wat',
    'much many',
    'budget budgets',
    'transaction transactions',
    'account accounts',
    'spend spent spending expenses expense',
    'installment installments instalment instalments',
    'cheque cheques check checks',
    'delete remove',
    'owe owes',
    'earn earned income',
    'debt debts',
    'goal goals',
    'price prices',
    'asset assets',
  ].flatMap((line) => {
    const [word, ...others] = line.split(' ').map((part) => plainWords(part).join(''));
    return others.map((other) => [other, word!] as const);
  }),
);

/** Polite, joining and helping words, and endings that stand alone after a half-space. */
const saysNothing = new Set(
  plainWords(`
    و را رو از به در تو توی با برای برا واسه که این اون آن همین همون همان یه یک ی من منو ما مرا خودم خودمون هم همه یعنی
    ها های هام هایم هات هامو هاش هایمان هامون ام ات اش مان تان شان تر ترین ای می نمی
    است هست هستش بود بوده شد شده شده‌اند میشه میشود بشه شه نشده کردم کردیم کرده کرد کن کنم کنیم کنید میکنم میکنه میکند بکن دارم داریم داره دارد
    لطفا لطفاً ممنون مرسی بی زحمت سلام خب خوب الان حالا دیگه دیگر فقط راستی بگو بهم بده نشون نشان میخوام میخواهم خواستم ببینم بدونم میدونی لطف
    تا روی رویم باید داشتم داشته آیا ببین گفتی روند شما عزیز جان
    the a an of in on my me i is are was were do did does have has had been to for with at this that it you please can could would what s m ll im am and or be will am tell show hi hello thanks by from much up so far
    في من عن الي إلى ما هل لي هو هي أنا كم قد و لدي عندي من فضلك شكرا مرحبا أن ان هذه هذا هذي كان كانت
  `),
);

/** "می‌شه" and "میشه" are one word, and so is "چه قدر". The Arabic "on" is not Ali. */
export const plainSpokenText = (text: string) =>
  text
    .replace(/(?<=^|\s)(ن?می)[\u200c\s]+(?=\p{L})/gu, '$1')
    .replace(/(?<=^|\s)چه[\u200c\s]+قد(?=ر)/gu, 'چقد')
    .replace(/یادم\s+رفته?(?=$|\s)/gu, 'فراموش')
    .replace(/(?<=^|\s)(?:على|عليّ)(?=$|\s)/gu, ' ');

export const spokenWords = (text: string): readonly string[] =>
  plainWords(plainSpokenText(text))
    .map((word) => spellings.get(word) ?? word)
    .filter((word) => !saysNothing.has(word) && (word.length > 1 || /\d/.test(word)));

/** These turn a question round, or ask for something else: who does not know them must not answer. */
export const turning: ReadonlySet<string> = new Set(
  spokenWords(`
    چرا یا بدون جز بجز غیر مگر اگه اگر کاش نباید بالای زیر بالاتر بیشتر کمتر کمترین حداقل حداکثر
    نکردم نکردیم نکرده ندادم ندادیم نداده نخریدم نداشتم نداشتیم ندارم نداریم نیست نشد نشده نمیشه نمیتونم
    why not no or without except unless if above below over under than more less least didnt dont doesnt never
    لماذا بدون عدا سوى لم لا لو إذا أو أكثر أقل فوق تحت ليس
  `),
);

/** What a Persian word can end on; the longest first. */
const endings =
  /^(?:هایمان|هامون|هایم|هایت|هایش|هامو|هاتو|های|هام|هات|هاش|ها|یمان|مون|تون|شون|ایم|یم|یت|یش|امو|ام|ات|اش|مو|تو|شو|رو|ان|ای|ی|م|ت|ش|ه|ا|و|s|es)$/;

/** A word with one of its endings, such as "my" or "these", or with a slip of the finger. */
export const means = (word: string, meant: string): boolean =>
  word === meant ||
  (meant.length >= 2 && word.startsWith(meant) && endings.test(word.slice(meant.length))) ||
  isSlipOf(word, meant);
