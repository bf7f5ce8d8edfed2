// "ماه پیش چیزی موند یا همش رفت", "دخل و خرج آذر جور دراومد؟": whether the income was enough is answered before the figures.
import type { Question } from '../question.ts';

const short = /کم (?:آورد|اورد|اومد|آمد)|کسری|منفی/u;
const howMuch = /چقد|چند|چن /u;
const enough = /موند|ماند|اضافه|جور|کفاف|کفایت|کافی|رسید|پوشش|بس بود/u;

/** @param left in rials, below zero where more was spent than came in */
export function whetherLeft({ basis: { t, money }, text, has }: Question, left: number): string | undefined {
  const [isShort, isEnough] = [short.test(text), enough.test(text)];
  if (!isShort && !isEnough) return;
  has('left', 'list', 'or', 'all', 'paid', 'came', 'got', 'enough');
  const isSo = left >= 0 === isEnough;
  // "چقدر ماند" asks for the sum alone.
  const yes =
    isShort === isEnough || howMuch.test(text) ? '' : isSo ? t('بله، ', 'Yes, ', 'نعم، ') : t('نه، ', 'No, ', 'لا، ');
  const sum = money.ofRials(Math.abs(left));
  return left >= 0
    ? t(`${yes}${sum} ماند.`, `${yes}${sum} was left over.`, `${yes}بقي ${sum}.`)
    : t(
        `${yes}${sum} بیشتر از درآمدت خرج شد.`,
        `${yes}${sum} more was spent than came in.`,
        `${yes}أُنفق ${sum} أكثر من الدخل.`,
      );
}
