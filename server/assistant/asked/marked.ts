// What was spent, as it is typed and with its words marked: said again in plain words, it has to be answered rightly.
import { inPlainWords } from '../plain/index.ts';
import type { Books } from './books.ts';
import type { Checked } from './checked.ts';

/** "[what اجاره] چند درصد حقوقمه" in the words of the assistant. */
function said(form: string, marked: string): string {
  // Strips the brackets and the mark names, so "[what اجاره] چند درصد" leaves "اجاره چند درصد".
  // The bare sentence is also what gets asked when inPlainWords has nothing to give.
  const text = marked.replace(/\[\S+ ([^\]]*)\]/g, '$1');
  // A second mark of the same name would overwrite the first here, where plain joins the two with
  // a space, so a sentence has to use each name once.
  const marks = Object.fromEntries([...marked.matchAll(/\[(\S+) ([^\]]*)\]/g)].map(([, name, words]) => [name, words]));
  return inPlainWords({ form: `spent.${form}`, marks, text }) ?? text;
}

/**
 * Each row is a question followed by what its answer has to say. The restaurant row sets this
 * month against days(9, 1, 11) because the clock in testTables stands on the 11th of Dey: eleven
 * days are compared with eleven, not with the whole of Azar.
 */
export function marked(books: Books): readonly Checked[] {
  // Figures taken through these follow the books they are given, while those written out, such as
  // 53_534_375, have to be changed by hand when the records change.
  const { days, lastMonth, month, months, spent, spentFor, spentFrom, thisMonth, thisYear } = books;
  return [
    [said('sum', 'خرج [when آذر] بدون [what اجاره]'), 53_534_375],
    [said('sum', '[when پاییز ۱۴۰۴] چقد خرج شد'), spent(months(7, 9, 1404))],
    [said('sum', 'برق [when از مهر] تا حالا، [what برق مغازه] رو میگم'), spent(months(7, 10), 'برق'), 'مغازه'],
    [said('sum', '[who شوهرم] [when این ماه] چقد خرید کرده'), spentFrom(thisMonth, 'حقوق امیر')],
    [said('list', '[what دارو] [when از اول مهر تا آخر آذر] یکی یکی'), spent(months(7, 9), 'دارو')],
    [said('top', 'غیر از [what اجاره]، [when ماه پیش] پول کجا رفت'), 'سوپرمارکت', spent(lastMonth, 'سوپرمارکت')],
    [
      said('compare', '[what رستوران] از [when ماه پیش] کمتره؟'),
      spent(thisMonth, 'رستوران'),
      spent(days(9, 1, 11), 'رستوران'),
    ],
    [
      said('months', 'هر ماه برا [who هستی] چقد دادیم [when از مهر]'),
      spentFor(month(7), 'هستی'),
      spentFor(month(8), 'هستی'),
    ],
    [said('months', 'کدوم ماه [when پاییز] کمتر خرج کردیم'), 'کمترین', spent(lastMonth)],
    [said('share', '[what اجاره] چند درصد حقوق [who امیر] میشه'), 47],
    [said('share', 'چند درصد حقوقم میره پای [what اجاره]'), 61],
    [said('rise', 'از [when پارسال] چی بیشتر گرون شده'), spent(thisYear, 'اجاره'), 137_800_000],
    [said('why', 'چرا [when این ماه] انقد خرج کردیم'), spent(thisMonth), 'خرید ماهانه'],
    [said('find', 'اون [amount ۲۲ میلیون] [when ۵ دی] چی بود'), 'اجاره'],
    [said('find', 'اون [amount ۸ تومنی] که [when ۹ دی] اومد به حساب چی بود'), 'واریز چک'],
    [said('twice', '[what پیتزا] رو دوبار نزدم؟'), 'نه', '10 دی'],
    [said('twice', '[what پیتزای] [when دیشب] رو زدم؟'), 'بله', 1_730_000],
    [said('twice', '[what کلاس شنا] رو ثبت کردم؟'), 'نه', 'کلاس شنا'],
  ];
}
