// What is asked of accounts beside what lies on them: at which bank they are, and whether the books agree with what somebody counted.

import { bankNames } from '#core/model/bank-names.ts';
import { memberOf } from '#core/model/json.ts';
import type { TextTriple } from '#core/model/language.ts';
import { HesabBanki } from '#core/model/records/hesab-banki.ts';
import type { Question } from '../question.ts';
import { type Answer, listed } from '../tool.ts';
import { amountsIn } from '../words/amounts.ts';

/**
 * Matches a question about how many accounts there are or at which bank they lie. Both "کدوم" and
 * "کدام" are accepted.
 */
const whichBank =
  /چند ?(?:تا )?حساب (?:بانکی )?(?:دار|ثبت|هست)|how many (?:bank )?accounts|كم حساب|(?:کد[وا]م|چه) بانک|which banks?|(?:أي|اي|يا) بنك/iu;

/** "چند تا حساب داریم و مال کدوم بانکن" */
export function banksOf(question: Question): Answer | undefined {
  const { basis } = question;
  // A question with a time in it is about something else, and undefined lets the caller go on to
  // its other answers.
  if (!whichBank.test(question.text) || question.reading.times.length > 0) return;
  const { t } = basis;
  const accounts = basis.recordsOf('hesab-banki', HesabBanki);
  if (accounts.length === 0) return;
  // Everything is taken only after the last way out, so a question that is handed back is still
  // untouched for the next reader.
  question.takeAll();
  const lines = accounts.map(({ name, bank, noe }) => {
    // An account whose bank is not in the list falls through to cash, and after that to "no bank
    // recorded".
    const called = memberOf<TextTriple>(bankNames, bank ?? '');
    const place = called
      ? t(`بانک ${called[0]}`, `${called[1]} Bank`, `بنك ${called[2]}`)
      : noe === 'cash'
        ? t('نقدی', 'cash', 'نقدًا')
        : t('بانکش ثبت نشده', 'no bank recorded', 'بنكه غير مسجّل');
    return `${name}: ${place}`;
  });
  const { length } = accounts;
  return {
    text: [
      t(`${length} حساب ثبت شده است:`, `${length} accounts are recorded:`, `${length} حسابات مسجّلة:`),
      listed(lines),
    ].join('\n\n'),
  };
}

const tomanRials = 10;
/**
 * In rials. A balance of 168,400,000 rounds to 17 of these, so "۱۷ میلیون" is confirmed as about
 * right.
 */
const million = 10_000_000;
/**
 * The lookarounds with \p{L} mark the edges of words, because \b does not recognise Persian or
 * Arabic letters.
 */
const agrees =
  /می[\s\u200c]?خ(?:وا|و|ا)?ن(?:ه|د)|(?:میلیون|هزار|توما?ن|تومن) (?:هست|است)(?!\p{L})|(?<!\p{L})(?:درسته?|جوره|شمرد(?:م|یم))(?!\p{L})|correct|is that right|match|صحيح|مطابق/iu;

/** "تو کارت خونه ۱۷ میلیون هست، درسته؟" */
export function agreementOf(question: Question, { name, rials }: { name: string; rials: number }): Answer | undefined {
  const { basis, reading } = question;
  const { t, money } = basis;
  // Of a claim that ends with "درسته؟" only the words are left.
  const [amount, ...others] = reading.amounts.length > 0 ? reading.amounts : amountsIn(reading.words, tomanRials);
  // Only a single amount together with a word of agreement makes a claim to check. With two
  // amounts it would be open which one is meant for the balance.
  if (!amount || others.length > 0 || !agrees.test(question.text)) return;
  const away = (sum: number) => Math.abs(sum - rials);
  // An amount may have several readings, and the one nearest to the balance is believed. Against
  // 168,000,000 rials, a choice between 170,000 and 170,000,000 falls on the second.
  const [said = 0] = [amount.rials ?? 0, ...amount.unclear].toSorted((a, b) => away(a) - away(b));
  question.takeAll();
  const [held, gap] = [money.ofRials(rials), money.ofRials(away(said))];
  // "۱۷ میلیون" was rounded.
  if (said !== rials && Math.round(rials / million) * million === said)
    return {
      text: t(
        `بله، تقریباً: موجودی «${name}» ${held} است.`,
        `Yes, about that: “${name}” holds ${held}.`,
        `نعم، تقريبًا: رصيد «${name}» ${held}.`,
      ),
    };
  if (said === rials)
    return {
      text: t(
        `بله، در «${name}» همان ${held} است.`,
        `Yes, “${name}” holds just ${held}.`,
        `نعم، في «${name}» ${held} تمامًا.`,
      ),
    };
  // The gap has no sign, so the comparison picks the words: 20 million said against 17.2 million
  // held is told as 2.8 million less.
  return {
    text:
      said > rials
        ? t(
            `نه، موجودی «${name}» در دفتر ${held} است، ${gap} کمتر از آنچه گفتی.`,
            `No, by the books “${name}” holds ${held}, ${gap} less than you said.`,
            `لا، رصيد «${name}» في الدفتر ${held}، أقل بـ${gap} مما قلت.`,
          )
        : t(
            `نه، موجودی «${name}» در دفتر ${held} است، ${gap} بیشتر از آنچه گفتی.`,
            `No, by the books “${name}” holds ${held}, ${gap} more than you said.`,
            `لا، رصيد «${name}» في الدفتر ${held}، أكثر بـ${gap} مما قلت.`,
          ),
  };
}
