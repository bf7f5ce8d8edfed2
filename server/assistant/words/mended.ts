// "تخم مرغ ۹۰، نه ببخشید ۲۹۰", "سه تومن و خورده‌ای، بزن ۳۱۵۰": who puts a figure right in the same breath means the last one.
import { numberAt } from './numbers.ts';
import { listed, type Word } from './spelling.ts';
import { isCounted } from './units.ts';

interface Placed {
  readonly from: number;
  readonly to: number;
}

const no = listed('نه نخیر no لا');
const instead = listed('not مو مش ليس');
const regrets = listed(`
  ببخشید ببخش ببخشین پوزش اشتباه یعنی منظورم درواقع دقیقا دقیقش دقیقترش بزن بنویس بنویسش بزنش تخفیف تخفیفش بدم بدیم سهم سهمم سهممون دنگ دنگم دنگمون sorry oops mean actually make عفوا قصدي أقصد أعني يعني`);
/** Around them: "نه اشتباه گفتم", "و خورده‌ای". */
const beside = listed(
  'خورد با من ما میشه شد بود گفتم کردم نوشتم الان صبر کن وایسا که همون اون و خوردی خورده خردی خرده ای هم i wait it was that',
);

/** Which words were taken back, with those that say so. */
export function takenBack(words: readonly Word[], amounts: readonly Placed[]): readonly Placed[] {
  const isIn = (at: number) => (one: Placed) => at >= one.from && at < one.to;
  const figures: Placed[] = [...amounts];
  for (let at = 0; at < words.length; ) {
    const length = amounts.some(isIn(at)) || no.has(words[at]!.word) ? 0 : (numberAt(words, at)?.length ?? 0);
    if (length > 0 && !isCounted(words[at + length]?.word ?? '')) figures.push({ from: at, to: at + length });
    at += Math.max(length, 1);
  }
  figures.sort((a, b) => a.from - b.from);
  // "یه میلیون شد، پونصدشو نقد دادم" names a part of it.
  const isPart = ({ to }: Placed) => /(?:صد|دویست|پنجاه|تومن|تومان)(?:ش|شو)$/.test(words[to - 1]!.word);
  const parts = figures.slice(1).filter(isPart);
  const mended = figures.flatMap((figure, index) => {
    const next = figures[index + 1];
    if (!next) return [];
    const between = words.slice(figure.to, next.from).map(({ word }) => word);
    const last = between.findLastIndex((word) => !no.has(word) && !regrets.has(word) && !beside.has(word));
    const isRegretted = between.slice(last + 1).some((word) => regrets.has(word));
    // "۳۵۰ بود نه ۳۰۰" takes back the second one, and so does whoever names nothing before.
    const isDenied =
      no.has(between.at(-1) ?? '') && !/^(?:بود|شد|است|هست)$/.test(between.at(-2) ?? '') && figure.from > 0;
    // "نه ۴۳۰ نه ۳۴۰", "ببخشید ۴۳۰ نه ۳۴۰", "430 not 340": the first holds.
    const isOnlyMended = words.slice(0, figure.from).every(({ word }) => no.has(word) || regrets.has(word));
    const isFirst = no.has(words[figure.from - 1]?.word ?? '') || isOnlyMended;
    if (between.length === 1 && (instead.has(between[0]!) || (isDenied && isFirst)))
      return [{ from: figure.to, to: next.to }];
    if (!isRegretted && !isDenied) return [];
    return [figure, { from: figure.to + last + 1, to: next.from }];
  });
  return [...mended, ...parts];
}
