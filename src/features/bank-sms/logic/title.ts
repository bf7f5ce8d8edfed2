// A short title for a transaction that a bank told. It is all of a message that ever leaves the phone.
import { toLatinDigits } from '#core/model/format.ts';
import type { Texts, TextTriple } from '#core/model/language.ts';
import type { Direction } from './message.ts';
import { withoutLongGaps, withPersianWords } from './reading/plain-text.ts';
import { speaksOfMachine, transfer } from './reading/says.ts';

/** Undefined when the message says nothing that would help to recognise the transaction. */
export function titleOfMessage(body: string, direction: Direction, t: Texts): string | undefined {
  const text = withoutLongGaps(withPersianWords(toLatinDigits(body)))
    .replaceAll('ي', 'ی')
    .replaceAll('ك', 'ک');
  const isIncome = direction === 'daramad';
  if (speaksOfMachine(text)) return t('خودپرداز', 'Cash machine', 'الصراف الآلي');
  if (isIncome && text.includes('خرید') && /برگشت|لغو|استرداد/.test(text)) {
    return t('برگشتِ خرید', 'Purchase refund', 'استرداد شراء');
  }
  if (text.includes('قبض')) return t('پرداختِ قبض', 'Bill payment', 'دفع فاتورة');
  if (!isIncome && text.includes('خرید')) return purchaseTitle(text, t);
  if (!transfer.test(text)) {
    const purpose = purposes.find(([, word]) => word.test(text))?.[0];
    return purpose && t(...purpose);
  }

  const card = otherCard(text, isIncome);
  if (isIncome) {
    return card
      ? t(`کارت به کارت از ${card}`, `Card transfer from ${card}`, `تحويل من البطاقة ${card}`)
      : t('واریزِ انتقال', 'Incoming transfer', 'تحويل وارد');
  }
  return card
    ? t(`کارت به کارت به ${card}`, `Card transfer to ${card}`, `تحويل إلى البطاقة ${card}`)
    : t('انتقالِ وجه', 'Money transfer', 'تحويل أموال');
}

/** Which bill was paid, as far as the message says: each has a category of its own. */
export const billIn = (body: string): string | undefined =>
  /قبض[\s:]+(?:موبایل|تلفن|برق|گاز|آب|اینترنت)(?![آ-ی])/.exec(body.replaceAll('ي', 'ی'))?.[0];

const whole = (word: string) => new RegExp(`(?<![آ-ی])(?:${word})(?![آ-ی])`);
/** What money comes in for, or goes out, where the message names neither a shop nor a card. */
const purposes: readonly (readonly [title: TextTriple, word: RegExp])[] = [
  [['آزادشدنِ وجهِ مسدود', 'Blocked money released', 'تحرير مبلغ محجوز'], /رفع\s*(?:مسدود|انسداد)/],
  [['وجهِ مسدودشده', 'Blocked money', 'مبلغ محجوز'], /مسدود/],
  [['قسطِ وام', 'Loan installment', 'قسط قرض'], whole('قسط|اقساط')],
  [['حقوق', 'Salary', 'راتب'], whole('حقوق')],
  [['یارانه', 'Subsidy', 'دعم حكومي'], whole('یارانه')],
  [['مستمری', 'Pension', 'معاش'], whole('مستمری|بازنشستگی')],
  [['سودِ سپرده', 'Interest', 'فائدة الوديعة'], whole('سود')],
  [['بیمه', 'Insurance', 'تأمين'], whole('بیمه')],
  [['مالیات و عوارض', 'Taxes and tolls', 'ضرائب ورسوم'], whole('مالیات|عوارض')],
  [['چک', 'Cheque', 'شيك'], whole('چک')],
  [['کارمزدِ بانک', 'Bank fee', 'رسوم البنك'], whole('کارمزد')],
];

function purchaseTitle(text: string, t: Texts): string {
  const shop = shopOf(text);
  if (shop) return t(`خرید از ${shop}`, `Purchase from ${shop}`, `شراء من ${shop}`);
  return /اینترنتی|آنترنتی/.test(text)
    ? t('خرید اینترنتی', 'Online purchase', 'شراء عبر الإنترنت')
    : t('خرید با کارت', 'Card purchase', 'شراء بالبطاقة');
}

/** On one line with the shop: from here on it speaks of something else. */
const nextWords = /(?:^|\s+)(?:(?:به|در|با)\s+)?(?:مبلغ|مانده|موجودی|تاریخ|ساعت|کارت|حساب|لغو|برگشت|و)(?![آ-ی]).*$/;
const longestName = 30;

/** Whole words only. */
const shortened = (name: string) =>
  name.length <= longestName
    ? name
    : name
        .slice(0, longestName + 1)
        .replace(/\s+\S*$/, '')
        .slice(0, longestName);

function shopOf(text: string): string | undefined {
  const found = text.match(/(?:پذیرنده|فروشگاه|خرید\s+از)\s*[:：]?\s*([^\n\d:：.،]{2,60})/);
  const name = found?.[1]?.trim().replace(nextWords, '');
  // "خرید از حساب شما" names no shop.
  return name && !/^(?:حساب|کارت|سپرده)/.test(name) ? shortened(name) : undefined;
}

/** The first and last four digits of the card on the other side: 6104…7890. */
function otherCard(text: string, isIncome: boolean): string | undefined {
  const lead = isIncome ? 'از' : 'به';
  const card = String.raw`(\d{4})[\s-]?\d{2}[\d\s*xX-]{2,8}[\s-]?(\d{4})(?!\d)`;
  const found = text.match(new RegExp(String.raw`${lead}\s*(?:کارت|شماره\s*کارت)?\s*[:：]?\s*${card}`));
  return found ? `${found[1]}…${found[2]}` : undefined;
}
