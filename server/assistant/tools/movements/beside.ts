// One sum held against another, as one would say it: "پاییز ۱۰ میلیون (۴٪) کمتر از تابستان خرج شده."
import { formatPercent } from '#core/model/format.ts';
import type { Question } from '../../question.ts';
import type { Heard } from '../../reading.ts';
import { type Answer, listed } from '../../tool.ts';
import { isAskedIn } from '../../words/asking.ts';
import { verbOf } from '../../words/verbs.ts';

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
function supposed({ words }: Question['reading']): 'more' | 'less' | undefined {
  // "چرا انقدر کم آوردیم" speaks of what was missing, and not of what was spent.
  const isMissing = (at: number) => /^(?:اورد|آورد|اومد)/.test(words[at + 1]?.word ?? '');
  const [isUp, isDown] = [up, down].map((all) => words.some(({ word }, at) => all.test(word) && !isMissing(at)));
  return isUp === isDown ? undefined : isUp ? 'more' : 'less';
}

/** "زیاد شده؟" is answered by yes or no first, and so is "چرا انقدر زیاد شد؟" where it did not. */
function confirmed({ reading, basis: { t } }: Question, isMore: boolean, isSame: boolean): string {
  const { heard, words, text } = reading;
  const way = supposed(reading);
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
}

/** "More than last year", but "more than Azar". */
const lowered = (text: string) =>
  text.replace(/^(?:This|Last|The|A|Today|Yesterday|Spring|Summer|Autumn|Winter)(?= |$)/, (word) => word.toLowerCase());
const unquoted = (name: string) => name.replace(/[«»“”]/g, '');

export function beside(question: Question, one: Side, other: Side, { on = '', note = '', when = '' }: Told): Answer {
  const { t, money, language } = question.basis;
  const [first, second, gap] = [one.rials, other.rials, Math.abs(one.rials - other.rials)].map((rials) =>
    money.ofRials(rials),
  );
  const isMore = one.rials > other.rials;
  const share =
    other.rials > 0 ? ` (${formatPercent((Math.abs(one.rials - other.rials) / other.rials) * 100, language)})` : '';
  const time = when && `${when}${t('، ', ', ', '، ')}`;
  const then = lowered(other.name);
  const text =
    one.rials === other.rials
      ? t(
          `${time}${one.name} و ${other.name}${on} یک اندازه‌اند: ${first}`,
          `${time}${one.name} and ${then} are the same${on}: ${first}`,
          `${time}${one.name} و${other.name}${on} متساويان: ${first}`,
        )
      : isMore
        ? t(
            `${time}${one.name}${on} ${gap}${share} بیشتر از ${other.name} است`,
            `${time}${one.name}${on}: ${gap}${share} more than ${then}`,
            `${time}${one.name}${on} أكثر بـ${gap}${share} من ${other.name}`,
          )
        : t(
            `${time}${one.name}${on} ${gap}${share} کمتر از ${other.name} است`,
            `${time}${one.name}${on}: ${gap}${share} less than ${then}`,
            `${time}${one.name}${on} أقل بـ${gap}${share} من ${other.name}`,
          );
  const yes = confirmed(question, isMore, one.rials === other.rials);
  return {
    text: [
      `${yes}${yes ? lowered(text) : text}${note}.`,
      listed([`${unquoted(one.name)}: ${first}`, `${unquoted(other.name)}: ${second}`]),
    ].join('\n\n'),
    links: [{ title: t('گزارش‌ها', 'Reports', 'التقارير'), route: '/app/reports' }],
  };
}
