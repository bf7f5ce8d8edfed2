// One sum held against another, as one would say it: "پاییز ۱۰ میلیون (۴٪) کمتر از تابستان خرج شده."
import { formatPercent } from '#core/model/format.ts';
import type { Question } from '../../question.ts';
import type { Heard } from '../../reading.ts';
import { type Answer, listed } from '../../tool.ts';
import { isAskedIn } from '../../words/asking.ts';
import { verbOf } from '../../words/verbs.ts';
import { isOfThen } from './against.ts';
import type { Query } from './query.ts';

export interface Side {
  readonly name: string;
  readonly rials: number;
}

const up =
  /^(?:بیشتر|زیاد|گرون|گران|بالا|رشد|افزایش|اضافه|پرید|جهش|more|higher|dearer|pricier|up|risen|increased|expensive|اکثر|ازید|زاد|زید|ارتفع|اغلی|غال)/;
const down =
  /^(?:کمتر|کم$|ارزون|ارزان|پایین|کاهش|افت|less|lower|cheaper|down|fallen|decreased|اقل|نقص|قل$|انخفض|نزل|ارخص)/;
const isOpen = ({ marks }: Heard) =>
  marks.some((mark) => ['sum', 'count', 'list', 'which', 'how', 'why', 'or', 'share'].includes(mark));

const howMuch = /^(?:چق|چند)/;

/** Which way somebody thinks that it went; undefined for who does not say. */
function supposed(words: Question['reading']['words']): 'more' | 'less' | undefined {
  // "چرا انقدر کم آوردیم" speaks of what was missing, and not of what was spent.
  const isMissing = (at: number) => /^(?:اورد|آورد|اومد)/.test(words[at + 1]?.word ?? '');
  const [isUp, isDown] = [up, down].map((all) => words.some(({ word }, at) => all.test(word) && !isMissing(at)));
  return isUp === isDown ? undefined : isUp ? 'more' : 'less';
}

/** "زیاد شده؟" is answered by yes or no first, and so is "چرا انقدر زیاد شد؟" where it did not. */
export function confirmed(question: Question, isMore: boolean, isSame: boolean): string {
  const {
    reading,
    basis: { t },
  } = question;
  // "نسبت به ماه قبلش بیشتر شده؟" after how much it was
  const { text, laterAt = 0 } = reading;
  const [heard, words] = [reading.heard.filter(({ from }) => from >= laterAt), reading.words.slice(laterAt)];
  const way = supposed(words);
  if (!way) return '';
  const isSo = !isSame && (way === 'more') === isMore;
  // "چرا انقدر زیاد شد؟", "چقدر گرون‌تر شده؟"
  if (heard.some(({ marks }) => marks.includes('why')) || words.some(({ word }) => howMuch.test(word)))
    return isSo ? '' : t('در واقع ', 'In fact, ', 'في الواقع ');
  if (heard.some(isOpen)) return '';
  // "زیاد نشده؟"
  const isDenied = isAskedIn(text) && words.some(({ word }) => verbOf(word)?.isNot);
  if (!isSo) return t('نه، ', 'No, ', 'لا، ');
  return isDenied ? t('چرا، ', 'Yes, ', 'بلى، ') : t('بله، ', 'Yes, ', 'نعم، ');
}

interface Told {
  /** " برای «برق»"; empty for all money. */
  readonly on?: string;
  readonly note?: string;
  /** At which time both were. */
  readonly when?: string;
  /** What both are of: then it became more or less itself. */
  readonly thing?: string;
  /** Whether money was spent or came in. */
  readonly flow?: Query['flow'];
}

/** "هذا العام", but "في آذر" */
const duringArabic = (name: string) =>
  /^(?:هذ|أمس|اليوم|قبل|آخر|خلال|منذ|من |حتى)|الماضي/.test(name) ? name : `في ${name}`;

/** "زاد إنفاقك على «كهرباء» هذا العام عن العام الماضي بمقدار …" */
function inArabic(one: Side, other: Side, { on = '', when = '', flow }: Told, gap: string): string {
  const isMore = one.rials > other.rials;
  const isSame = one.rials === other.rials;
  const isSpent = flow === 'hazine';
  // "أنفقت على «تاكسي» أكثر من «بنزين»"
  if (/^«/.test(one.name)) {
    const head = [when && `${when}،`, isSpent && 'أنفقت على'].filter(Boolean).join(' ');
    const than = isSame ? `و${other.name} المبلغ نفسه: ` : `${isMore ? 'أكثر' : 'أقل'} من ${other.name} بـ`;
    return `${head} ${one.name} ${than}${gap}`.trim();
  }
  const money = `${isSpent ? 'إنفاقك' : 'دخلك'}${on}`;
  if (isSame) return `${money} ${duringArabic(one.name)} مثل ${other.name}: ${gap}`;
  return `${isMore ? 'زاد' : 'قلّ'} ${money} ${duringArabic(one.name)} عن ${other.name} بمقدار ${gap}`;
}

/** "More than last year", but "more than Azar". */
const lowered = (text: string) =>
  text.replace(/^(?:This|Last|The|A|Today|Yesterday|Spring|Summer|Autumn|Winter)(?= |$)/, (word) => word.toLowerCase());
const unquoted = (name: string) => name.replace(/[«»“”]/g, '');

const ofPrice = /گر[وا]ن|ارز[وا]ن|dearer|cheaper|pricier|expensive|[أا]غلى|[أا]رخص/iu;

const ofLess = /ارز[وا]ن|cheaper|[أا]رخص/iu;
const ofAmount = /(?:بیشتر|زیاد\S*) (?:می[\s\u200c]?)?خرید/u;
/** "گرون شده یا بیشتر خریدیم؟" */
const priceOrAmount = ({ basis: { t }, text }: Question): string =>
  ofPrice.test(text) && ofAmount.test(text)
    ? t(
        'مقدار خریدها نوشته نشده، پس معلوم نیست قیمت عوض شده یا مقدار.',
        'Nobody wrote down how much was bought, so it may be the price or the quantity.',
        'لم تُكتب الكميات، فلا يُعرف أهو السعر أم الكمية.',
      )
    : '';

/** "«قبض گاز» ۱۸۲٬۰۰۰ تومان (۳۴٪) گران‌تر شده است" */
function changed({ basis: { t }, text }: Question, thing: string, gap: string, isMore: boolean): string {
  // A bill that is less became no cheaper.
  const isPrice = (isMore ? ofPrice : ofLess).test(text) && !ofAmount.test(text);
  return isMore
    ? isPrice
      ? t(`${thing} ${gap} گران‌تر شده است`, `${thing} became ${gap} dearer`, `ارتفع سعر ${thing} بمقدار ${gap}`)
      : t(`${thing} ${gap} بیشتر شده است`, `${thing}: ${gap} more`, `زاد مبلغ ${thing} بمقدار ${gap}`)
    : isPrice
      ? t(`${thing} ${gap} ارزان‌تر شده است`, `${thing} became ${gap} cheaper`, `انخفض سعر ${thing} بمقدار ${gap}`)
      : t(`${thing} ${gap} کمتر شده است`, `${thing}: ${gap} less`, `نقص مبلغ ${thing} بمقدار ${gap}`);
}

export function beside(question: Question, one: Side, other: Side, told: Told): Answer {
  const { on = '', note = '', when = '', thing = '' } = told;
  const { t, money, language } = question.basis;
  const [first, second, gap] = [one.rials, other.rials, Math.abs(one.rials - other.rials)].map((rials) =>
    money.ofRials(rials),
  );
  const isMore = one.rials > other.rials;
  const percent = other.rials > 0 ? (Math.abs(one.rials - other.rials) / other.rials) * 100 : 0;
  const share = percent >= 0.5 ? ` (${formatPercent(percent, language)})` : '';
  const time = when && `${when}${t('، ', ', ', '، ')}`;
  const then = lowered(other.name);
  const text =
    thing && one.rials === other.rials
      ? t(`${thing} همان ${first} است`, `${thing}: still ${first}`, `بقي مبلغ ${thing} كما هو: ${first}`)
      : one.rials === other.rials
        ? t(
            `${time}${one.name} و ${other.name}${on} یک اندازه‌اند: ${first}`,
            `${time}${one.name} and ${then} are the same${on}: ${first}`,
            inArabic(one, other, told, first!),
          )
        : thing
          ? changed(question, thing, `${gap}${share}`, isMore)
          : isMore
            ? t(
                `${time}${one.name}${on} ${gap}${share} بیشتر از ${other.name} است`,
                `${time}${one.name}${on}: ${gap}${share} more than ${then}`,
                inArabic(one, other, told, `${gap}${share}`),
              )
            : t(
                `${time}${one.name}${on} ${gap}${share} کمتر از ${other.name} است`,
                `${time}${one.name}${on}: ${gap}${share} less than ${then}`,
                inArabic(one, other, told, `${gap}${share}`),
              );
  // "گوشت پارسال ارزون‌تر بود؟": what became dearer was cheaper then.
  const isTurned = thing !== '' && isOfThen(question);
  const yes = confirmed(question, isMore !== isTurned, one.rials === other.rials);
  return {
    text: [
      `${yes}${yes ? lowered(text) : text}${note}.`,
      listed([`${unquoted(one.name)}: ${first}`, `${unquoted(other.name)}: ${second}`]),
      priceOrAmount(question),
    ]
      .filter(Boolean)
      .join('\n\n'),
    links: [{ title: t('گزارش‌ها', 'Reports', 'التقارير'), route: '/app/reports' }],
  };
}
