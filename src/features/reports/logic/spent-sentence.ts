// What a period came to in one sentence, and a word for what follows.
import { formatJalaliMonthYear } from '#core/model/jalali.ts';
import { textsIn } from '#core/model/language.ts';
import type { JudgedFigures } from './judged-figures.ts';
import { weekDaysText } from './period.ts';

import type { Wording } from './wording.ts';

export interface SpentSentence {
  readonly headline: string;
  readonly advice: string;
}

export function spentSentence(figures: JudgedFigures, wording: Wording): SpentSentence {
  return { headline: headlineOf(figures, wording), advice: adviceOf(figures, wording) };
}

function timeOf({ period, months }: JudgedFigures, { language }: Wording): string {
  const t = textsIn[language];
  if (period.kind === 'week') {
    const days = weekDaysText(period, language);
    return t(`هفتهٔ ${days}`, `In the week of ${days}`, `في أسبوع ${days}`);
  }
  const [first, last] = [months[0]!, months.at(-1)!].map((month) => formatJalaliMonthYear(month, language));
  return first === last
    ? t(last!, `In ${last}`, `في ${last}`)
    : t(`${first} تا ${last}`, `From ${first} to ${last}`, `من ${first} إلى ${last}`);
}

function headlineOf(figures: JudgedFigures, wording: Wording): string {
  const t = textsIn[wording.language];
  const time = timeOf(figures, wording);
  const { count, income, expense, isIncomeAwaited } = figures;
  if (count === 0) {
    return t(
      `تو ${time} هنوز تراکنشی ثبت نکردی.`,
      `${time} you have logged no transaction yet.`,
      `${time} لم تسجل أي معاملة بعد.`,
    );
  }
  const spent = wording.amount(expense);
  if (isIncomeAwaited) {
    return t(`تو ${time}، ${spent} خرج کردی.`, `${time} you spent ${spent}.`, `${time} أنفقت ${spent}.`);
  }
  const rest = wording.amount(Math.abs(income - expense));
  return income >= expense
    ? t(
        `تو ${time}، ${spent} خرج کردی و ${rest} برایت ماند.`,
        `${time} you spent ${spent} and had ${rest} left.`,
        `${time} أنفقت ${spent} وبقي لك ${rest}.`,
      )
    : t(
        `تو ${time}، ${spent} خرج کردی که ${rest} بیشتر از درآمدت بوده.`,
        `${time} you spent ${spent}, which is ${rest} more than you earned.`,
        `${time} أنفقت ${spent}، أي أكثر من دخلك بـ ${rest}.`,
      );
}

function adviceOf(figures: JudgedFigures, { language, categoryName }: Wording): string {
  const t = textsIn[language];
  const { count, income, expense, categoryShares, change, mayPraise, isIncomeAwaited } = figures;
  const top = categoryShares[0] && categoryName(categoryShares[0].categoryId);
  if (count === 0) {
    return t(
      'وقتی چند تراکنش ثبت کنی، همین‌جا برایت می‌نویسم که با پولت چه کردی.',
      'Once you have logged a few transactions, this is where you read what you did with your money.',
      'عندما تسجل بعض المعاملات، ستقرأ هنا ما فعلته بمالك.',
    );
  }
  if (isIncomeAwaited) {
    return top
      ? t(`بیشترِ خرجت برای «${top}» بود.`, `Most of it went to “${top}”.`, `ذهب معظم إنفاقك إلى «${top}».`)
      : t('خرجی ثبت نشده است.', 'No expenses were logged.', 'لم تُسجَّل أي مصروفات.');
  }
  if (income > expense) {
    if ((change?.share ?? 0) <= 0 && mayPraise) {
      return t(
        'عالی داری پیش می‌روی. همین روند را نگه دار و ماهِ بعد کمی بیشتر کنار بگذار.',
        'You are doing great. Carry on like this and put a little more aside next month.',
        'أنت تسير بشكل رائع. حافظ على هذا النهج وادخر أكثر قليلًا الشهر القادم.',
      );
    }
    return top
      ? t(
          `در کل خوب بودی. اگر روی «${top}» کمی دست‌ودلبازیِ کمتری کنی، پس‌اندازت محسوس بیشتر می‌شود.`,
          `You did well overall. A little less for “${top}” and you will save noticeably more.`,
          `كنت جيدًا إجمالًا. لو خففت قليلًا من «${top}» لزاد ادخارك بوضوح.`,
        )
      : t(
          'در کل خوب بودی؛ فقط حواست به روندِ ماهِ آخر باشد.',
          'You did well overall; just keep an eye on the last month.',
          'كنت جيدًا إجمالًا؛ انتبه فقط إلى اتجاه الشهر الأخير.',
        );
  }
  return top
    ? t(
        `نگران نباش. یک سقفِ ساده برای «${top}» بگذار تا ماهِ بعد ورق برگردد.`,
        `Don’t worry. Set a simple cap for “${top}”, and next month will look different.`,
        `لا تقلق. ضع سقفًا بسيطًا لـ«${top}» وسيتغير الحال الشهر القادم.`,
      )
    : t(
        'نگران نباش. یک سقفِ ساده برای بزرگ‌ترین دسته‌ی خرجت بگذار تا ماهِ بعد ورق برگردد.',
        'Don’t worry. Set a simple cap for your largest category, and next month will look different.',
        'لا تقلق. ضع سقفًا بسيطًا لأكبر فئة إنفاق وسيتغير الحال الشهر القادم.',
      );
}
