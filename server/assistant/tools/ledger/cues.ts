// What asks something of debts, beside the words of the lexicon. "~" stands for all forms of a verb, "_" joins a phrase.
import { formsOf } from '../../words/endings.ts';
import { spelled, spoken, type Word } from '../../words/spelling.ts';
import { verbOf } from '../../words/verbs.ts';
import type { Saying } from '../things/asked.ts';

/**
 * Each line holds one mark, a bar and its phrases with blanks between them, so a blank within a
 * phrase has to be written as "_". One mark may have phrases of any length.
 */
const rows = `
  weekday  | چند_شنبه چندشنبه چند_شنبس کدوم_روز_هفته چه_روز_هفته چه_روزی_از_هفته جمعه_بود~ تعطیلی تعطیله
  since    | چند_روزه چند_وقته چند_ماهه چند_هفتس چند_روز_گذشته چند_روز_عقب چند_روز_دیر چند_روز_تاخیر چقدر_عقب
  late     | معطل عقب عقب_افتاد~ عقب_انداخت~ دیر_شد~ دیر_شده موعدش_گذشت~ موعدش_گذشته سررسیدش_گذشت~ سررسیدش_گذشته وقتش_گذشت~ وقتش_گذشته ازش_گذشت~ ازش_گذشته تاخیر دیرکرد
  tardy    | دیر_کرد~ دیر_داد~ بدقول بدحساب خوش_حساب خوشحساب سر_وقت سروقت به_موقع سر_موقع
  forWhat  | مال_چی بابت_چی سر_چی واسه_چی برای_چی برا_چی بابت_همون بابت_چیه مال_کدوم بابت_کدوم مال_همون بابتشه مال بابت
  settled  | پاس_شد~ وصول_شد~ نقد_شد~ پاس_کرد~ وصول_کرد~ نقد_کرد~ برگشت_خورد~ خوابوند~ به_حساب_خوابید~
  wholly   | یکجا یه_جا یک_جا یهو تسویه_کرد~ تسویه_شد~ صاف_کرد~ صاف_شد~ خلاص_شد~ کل_بدهی
  covered  | تامین_شد~ بی_محل بیمحل تا_اون_موقع تا_اونموقع تا_اون_روز دارم_اینقد دارم_انقد دارم_اینقدر اینقد_دارم انقد_دارم اینقدر_دارم انقدر_دارم جواب_داد~ جوابگو کفاف_داد~ کم_اورد~ کم_اومد~ لنگ_موند~ لنگ_شد~ لنگ_نشم بس_بود~ بسه جور_شد~ پول_بود~ پولش_هست پولش_بود~ پول_هست پولشو_داشت~ میرسه_پولمون میرسه_پولم خالی_نباشه برنگرده برگشت_نخوره پول_کافی موجودی_کافی پوشش_داد~
  even     | بی_حساب بیحساب بی_حسابی بیحسابیم تسویه_ایم
  order    | کدوم_بدهی کدوم_قسط کدوم_وام کدومو_اول کدومشو_اول کدوم_رو_اول اول_کدوم عاقلانه بصرفه به_صرفه
  begun    | آغاز شروع_شد~ از_چه_ماهی از_چه_تاریخی
  lasts    | ادامه_داشت~ تا_چه_ماهی تا_چه_سالی آخرین_قسط
  fully    | کامل_داد~ کامل_پرداخت~ تمام_و_کمال
  deducted | کسر_شد~ کم_شد~ برداشت_شد~ کسر_کرد~ برداشت_کرد~
  original | در_اصل اصلش اصل_وام اصل_قرض اولش
  freed    | دست_باز دست_بازتر دستمون_باز دستمون_بازتر دستم_باز دستم_بازتر آزاد_شد~
  debtFree | بی_بدهی بی_قرض بی_قرضی فارغ از_شر_بدهی از_شر_قرض از_شر_قسط همه_قسطا_تموم همه_بدهیا_تموم
  who      | کسانی کسایی چه_کسایی نام_کسانی اسم_کسایی
  soonest  | زودتر_رسید~ زودتره نزدیکترین نزدیکتره زودترین
  inside   | توش توشه داخلش تو_اون_حساب تو_حسابش موجودیش موجودی_اون
  written  | چک_کشید~ چک_داد~ چک_نوشت~ چک_صادر_کرد~ چک_صادر چک_گرفت~
  statement | صورت_حساب صورتحساب حساب_کتاب حساب_و_کتاب
  accounts | کدوم_حساب کدوم_کارت کدوم_بانک از_کجا کدام_حساب کدام_کارت چه_حسابی چه_کارتی
  steps    | چند_تا چندتا چند_قسط چند_برج چند_ماه چند_دفعه چند_بار چنتا چن_تا چندمین
`;

interface Phrase {
  readonly mark: string;
  readonly words: readonly string[];
  /** What was said of its last word, whoever did it and when. */
  readonly verb: string | undefined;
}

/**
 * Built once when the module is loaded.
 */
const phrases = rows
  .trim()
  .split('\n')
  .flatMap((line) => {
    const [mark = '', said = ''] = line.split('|').map((part) => part.trim());
    return said.split(/\s+/).map((text): Phrase => {
      // The mark of a verb is taken off before the phrase is split. "پاس_شد~" becomes two words,
      // the last of which is also kept as the verb, in its written and not its spoken form.
      const words = text.replace('~', '').split('_').map(spelled);
      return { mark, words: words.map(spoken), verb: text.endsWith('~') ? words.at(-1) : undefined };
    });
  });

/**
 * The words of a phrase have to follow each other without a gap, starting at the given place.
 */
const fits = (words: readonly Word[], at: number, { words: own, verb }: Phrase) =>
  own.every((word, index) => {
    const said = words[at + index]?.word;
    // The sentence ends before the phrase does.
    if (said === undefined) return false;
    // Only the last word of a "~" phrase is compared as a verb. The others fit if the phrase's
    // word is among the forms of what was said, so endings may be on the said word but are not
    // added to the phrase.
    return verb !== undefined && index === own.length - 1 ? verbOf(said)?.verb === verb : formsOf(said).includes(word);
  });

/**
 * Tries every phrase at every word and keeps all that fit, even where they overlap: "مال چی" can
 * match both "مال_چی" and "مال". The end is exclusive, so two words found at 3 run from 3 to 5.
 * The result follows the order of the table, not that of the sentence.
 */
export const cuesIn = (words: readonly Word[]): readonly Saying[] =>
  phrases.flatMap((phrase) =>
    words.flatMap((_, at) =>
      fits(words, at, phrase)
        ? [{ marks: new Set([phrase.mark]), from: at, to: at + phrase.words.length, said: [] }]
        : [],
    ),
  );
