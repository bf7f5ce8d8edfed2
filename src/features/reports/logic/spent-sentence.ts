// What a period came to in one sentence, and a word for what follows.
import { formatJalaliMonthYear, jalaliMonthName } from '#core/model/jalali.ts';
import { textsIn } from '#core/model/language.ts';
import type { Wording } from '#core/model/wording.ts';
import type { Totals } from '#features/transactions/index.ts';
import { leadingCategory } from './chapters.ts';
import type { JudgedFigures } from './judged-figures.ts';
import { weekDaysText } from './period.ts';

export interface SpentSentence {
  readonly headline: string;
  readonly advice: string;
}

/**
 * The two sentences are chosen separately from the same figures; both test count === 0 first, so
 * an empty period gets a fitting pair.
 */
export function spentSentence(figures: JudgedFigures, wording: Wording): SpentSentence {
  return { headline: headlineOf(figures, wording), advice: adviceOf(figures, wording) };
}

/**
 * English and Arabic bring their own preposition, as the phrase opens the sentence; Persian leaves
 * it out because headlineOf writes it in front.
 */
function timeOf({ period, months, isThisYear }: JudgedFigures, { language }: Wording): string {
  const t = textsIn[language];
  if (period.kind === 'week') {
    const days = weekDaysText(period, language);
    return t(`هفته‌ی ${days}`, `In the week of ${days}`, `في أسبوع ${days}`);
  }
  // With isThisYear the bare month name will do; otherwise the year is written too. A period of
  // one month yields the same text twice, which the comparison below turns into a single name.
  const [first, last] = [months[0]!, months.at(-1)!].map((month) =>
    isThisYear ? jalaliMonthName(month.month, language) : formatJalaliMonthYear(month, language),
  );
  return first === last
    ? t(last!, `In ${last}`, `في ${last}`)
    : t(`${first} تا ${last}`, `From ${first} to ${last}`, `من ${first} إلى ${last}`);
}

function headlineOf(figures: JudgedFigures, wording: Wording): string {
  const t = textsIn[wording.language];
  const time = timeOf(figures, wording);
  const { count, expense, says } = figures;
  if (count === 0) {
    return t(
      `تو ${time} هنوز تراکنشی ثبت نکردی.`,
      `${time} you have logged no transaction yet.`,
      `${time} لم تسجل أي معاملة بعد.`,
    );
  }
  const spent = wording.amount(expense);
  // Overspending is told first; says.left is looked at only when beyond is null, and where that is
  // null too the sentence names the spending alone.
  if (says.beyond !== null) {
    const gap = wording.amount(says.beyond);
    return t(
      `تو ${time}، ${spent} خرج کردی که ${gap} بیشتر از درآمدت بوده.`,
      `${time} you spent ${spent}, which is ${gap} more than you earned.`,
      `${time} أنفقت ${spent}، أي أكثر من دخلك بـ ${gap}.`,
    );
  }
  if (says.left === null) {
    return t(`تو ${time}، ${spent} خرج کردی.`, `${time} you spent ${spent}.`, `${time} أنفقت ${spent}.`);
  }
  const rest = wording.amount(says.left.left);
  return t(
    `تو ${time}، ${spent} خرج کردی و ${rest} برایت ماند.`,
    `${time} you spent ${spent} and had ${rest} left.`,
    `${time} أنفقت ${spent} وبقي لك ${rest}.`,
  );
}

/** In rials; what rates round off is nothing to tell. */
const leastTold = 10_000;

interface Judged extends Totals {
  readonly intoAssets: number;
  readonly paidEarlier: number;
}

/** Why more or less is left in the books than the sentence says; undefined where both agree. */
export function besidesIncome(judged: Judged, booked: Totals, wording: Wording): string | undefined {
  // Installments paid earlier get a sentence of their own and are taken out of the booked expense
  // first, or they would be explained twice. With 3,500,000 booked, 3,000,000 judged, equal
  // incomes and 500,000 paidEarlier, the rest comes to 0 and only the installments are mentioned.
  const { paidEarlier } = judged;
  const others = besidesEarlier(judged, { ...booked, expense: booked.expense - paidEarlier }, wording);
  // Even when too small to be told, paidEarlier has been subtracted above.
  if (paidEarlier < leastTold) return others;
  const t = textsIn[wording.language];
  const paid = wording.amount(paidEarlier);
  const earlier = t(
    `${paid} قسط هم پیش از آمدنت به وارنو داده بودی.`,
    `Another ${paid} in installments was paid before you came to Varnu.`,
    `ودفعت أيضًا ${paid} أقساطًا قبل قدومك إلى وارنو.`,
  );
  return others ? `${earlier} ${others}` : earlier;
}

function besidesEarlier(judged: Judged, booked: Totals, { language, amount }: Wording): string | undefined {
  // What the books have left minus what the sentence has left. Booked 50,000,000 in and 30,000,000
  // out against judged 45,000,000 and 30,000,000 gives 20,000,000 − 15,000,000 = 5,000,000, above
  // 0 as more remained than was told.
  const more = booked.income - booked.expense - (judged.income - judged.expense);
  // Also ends here when income and expense are off by the same sum, since what is left then
  // agrees.
  if (Math.abs(more) < leastTold) return;
  const t = textsIn[language];
  const size = amount(Math.abs(more));
  // Gaps keep their sign, so this holds only if the books exceed the judged figures on both sides.
  // With 8,000,000 more in and 3,000,000 more out, size is the net 5,000,000, so the texts below
  // speak of the accounts altogether.
  const isBoth = [booked.income - judged.income, booked.expense - judged.expense].every((gap) => gap >= leastTold);
  // Neither of the two came to what is left of them.
  if (isBoth) {
    return more > 0
      ? t(
          `جز این، روی هم ${size} به حساب‌ها آمد؛ پس‌انداز، دارایی، قرض و پولِ برگشتی نه درآمد است و نه خرج.`,
          `Besides that, the accounts gained ${size} altogether: savings, assets, loans and refunds are neither income nor spending.`,
          `وعدا ذلك زادت الحسابات ${size} إجمالًا؛ فالادخار والأصول والقروض والمبالغ المستردة ليست دخلًا ولا إنفاقًا.`,
        )
      : t(
          `جز این، روی هم ${size} از حساب‌ها رفت؛ پس‌انداز، دارایی، قرض و پولِ برگشتی نه درآمد است و نه خرج.`,
          `Besides that, the accounts lost ${size} altogether: savings, assets, loans and refunds are neither income nor spending.`,
          `وعدا ذلك نقصت الحسابات ${size} إجمالًا؛ فالادخار والأصول والقروض والمبالغ المستردة ليست دخلًا ولا إنفاقًا.`,
        );
  }
  // Savings and assets are named as the reason only if intoAssets makes up at least half of the
  // outflow. For more = −6,000,000, an intoAssets of 2,000,000 is under 3,000,000 and gives this
  // text; 3,000,000 or above goes on to the last one.
  if (more < 0 && judged.intoAssets < -more / 2) {
    return t(
      `${size} هم از حساب رفت که خرج نیست، مثل قرض، سهم دوستان یا خریدی که پس دادی.`,
      `Another ${size} went out and is not spending, such as a loan, friends’ shares or a purchase you returned.`,
      `وخرج أيضًا ${size} ليس إنفاقًا، مثل قرض أو حصص الأصدقاء أو مشتريات أعدتها.`,
    );
  }
  return more > 0
    ? t(
        `${size} هم آمده که درآمد به حساب نیامد، مثل قرض، فروشِ دارایی یا پولِ بی‌دسته.`,
        `Another ${size} came in that does not count as income, such as loans, assets you sold or money without a category.`,
        `ودخل أيضًا ${size} لا يُحسب دخلًا، مثل القروض أو بيع الأصول أو ما لا فئة له.`,
      )
    : t(
        `${size} هم صرفِ پس‌انداز، دارایی یا بدهی شده که خرج به حساب نیامد.`,
        `Another ${size} went into savings, assets or debts, which does not count as spent.`,
        `وذهب أيضًا ${size} إلى الادخار أو الأصول أو الديون، ولا يُحسب إنفاقًا.`,
      );
}

/** The same where nothing is said of incomes. */
export const besidesSpent = (judged: Judged, booked: Totals, wording: Wording): string | undefined =>
  booked.expense > judged.expense
    ? besidesIncome({ ...judged, income: 0 }, { ...booked, income: 0 }, wording)
    : undefined;

/**
 * The first branch that fits wins, from missing data through praise and caution to a plain
 * statement, so their order matters.
 */
function adviceOf(figures: JudgedFigures, { language, categoryName }: Wording): string {
  const t = textsIn[language];
  const { count, expense, categoryShares, says } = figures;
  const leading = leadingCategory(figures);
  const top = leading && categoryName(leading.categoryId);
  if (count === 0) {
    return t(
      'وقتی چند تراکنش ثبت کنی، همین‌جا برایت می‌نویسم که با پولت چه کردی.',
      'Once you have logged a few transactions, this is where you read what you did with your money.',
      'عندما تسجل بعض المعاملات، ستقرأ هنا ما فعلته بمالك.',
    );
  }
  // Past this test, a missing top can only mean that categoryShares is empty; the last return
  // builds on that.
  if (categoryShares.length > 0 && !top) {
    return t(
      'بخش بزرگی از خرجت هنوز دسته ندارد؛ دسته‌اش را که بگویی، اینجا حرف بیشتری هست.',
      'A large part of what you spent has no category yet. Once it has, there is more to tell here.',
      'جزء كبير من إنفاقك بلا فئة بعد؛ حدد فئته ليكون هنا ما يُقال.',
    );
  }
  if (says.praisedLeft && !says.more) {
    return t(
      'عالی داری پیش می‌روی. همین روند را نگه دار و ماهِ بعد کمی بیشتر کنار بگذار.',
      'You are doing great. Carry on like this and put a little more aside next month.',
      'أنت تسير بشكل رائع. حافظ على هذا النهج وادخر أكثر قليلًا الشهر القادم.',
    );
  }
  // Quotes top without a test of its own, so mayCut has to come with a leading category; the same
  // goes for mayCap below.
  if (says.praisedLeft && says.mayCut) {
    return t(
      `در کل خوب بودی. اگر روی «${top}» کمی دست‌ودلبازیِ کمتری کنی، پس‌اندازت محسوس بیشتر می‌شود.`,
      `You did well overall. A little less for “${top}” and you will save noticeably more.`,
      `كنت جيدًا إجمالًا. لو خففت قليلًا من «${top}» لزاد ادخارك بوضوح.`,
    );
  }
  if (says.beyond !== null && says.mayCap) {
    return t(
      `نگران نباش. یک سقفِ ساده برای «${top}» بگذار تا ماهِ بعد ورق برگردد.`,
      `Don’t worry. Set a simple limit for “${top}”, and next month will look different.`,
      `لا تقلق. ضع سقفًا بسيطًا لـ«${top}» وسيتغير الحال الشهر القادم.`,
    );
  }
  // Catches what the cases above leave, such as overspending without mayCap.
  if (top) {
    return t(
      `بیشترین خرج روزمره‌ات «${top}» بود.`,
      `Your largest everyday expense was “${top}”.`,
      `أكبر إنفاقك اليومي كان على «${top}».`,
    );
  }
  // No everyday category is left to name here: spending above 0 is put down to dues, while a
  // period with nothing but incomes gets the second text.
  return expense > 0
    ? t('همه‌اش صرفِ سررسیدها شد.', 'All of it went into what was due.', 'ذهب كله إلى المستحقات.')
    : t('خرجِ روزمره‌ای ثبت نشده است.', 'No everyday expenses were logged.', 'لم تُسجَّل أي مصروفات يومية.');
}
