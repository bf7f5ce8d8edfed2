// "ماه پیش چیزی موند یا همش رفت", "دخل و خرج آذر جور دراومد؟": whether the income was enough is answered before the figures.
import type { Question } from '../question.ts';

const short = /کم (?:آورد|اورد|اومد|آمد)|کسری|منفی/u;
const howMuch = /چقد|چند|چن /u;
const moreThanCame =
  /از (?:درآمد|دخل|حقوق)\S* (?:بیشتر|زیادتر)|(?:بیشتر|زیادتر) از (?:خرج کرد\S* که )?(?:درآمد|دخل|حقوق|اون(?:ی|چه)? که|چیزی که)|more than (?:we|i) earn|[أا]كثر من (?:ال+ي |ما )?(?:ال)?دخل/u;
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

const either =
  /(?:دخل|در[آا]مد).*(?:بیشتر|کمتر).*(?:خرج|هزینه)|(?:خرج|هزینه).*(?:بیشتر|کمتر).*(?:دخل|در[آا]مد)|(?:دخل|در[آا]مد)\S* (?:یا|از) (?:خرج|هزینه).*(?:بیشتر|کمتر)|(?:خرج|هزینه)\S* (?:یا|از) (?:دخل|در[آا]مد).*(?:بیشتر|کمتر)/u;
/** "دخل این ماه بیشتره یا خرج" */
export function whichIsMore({ basis: { t }, text, has }: Question, left: number): string | undefined {
  if (!either.test(text) || !/(?<!\p{L})یا(?!\p{L})/u.test(text)) return;
  has('more', 'less', 'or', 'income', 'spending');
  return left < 0
    ? t('خرج بیشتر است.', 'Spending is more.', 'الإنفاق أكثر.')
    : t('درآمد بیشتر است.', 'Income is more.', 'الدخل أكثر.');
}

/** "این ماه بیشتر از درآمدمون خرج کردیم؟", while the month still runs. */
export function whetherMoreWent({ basis: { t, money }, text, has }: Question, left: number): string | undefined {
  if (!moreThanCame.test(text)) return;
  has('more', 'compare', 'came', 'income');
  const sum = money.ofRials(Math.abs(left));
  return left < 0
    ? t(
        `بله، تا امروز ${sum} بیشتر از درآمد خرج شده است.`,
        `Yes, so far ${sum} more was spent than came in.`,
        `نعم، أُنفق حتى اليوم ${sum} أكثر من الدخل.`,
      )
    : t(
        `نه، تا امروز ${sum} از درآمد مانده است.`,
        `No, so far ${sum} of the income is left.`,
        `لا، بقي حتى اليوم ${sum} من الدخل.`,
      );
}
