// What somebody asks of debts: the words of the lexicon, the cues, and what only the whole sentence tells.
import type { Basis } from '#server/features/plan/basis.ts';
import type { Piece } from '../../household.ts';
import type { Reading } from '../../reading.ts';
import { type Saying, sayingsOf } from '../things/asked.ts';
import { saidWith } from '../things/thing.ts';
import { cuesIn } from './cues.ts';
import { flowsIn } from './meant.ts';

const listed = (marks: string): readonly string[] => marks.trim().split(/\s+/);

/** Of one debt these are asked so that no other answer would do. */
const exact = listed(`
  weekday covered worry late forWhat either wholly inside tardy matched even fully deducted freed lasts begun original net hasMoney ofThat
  aside gotBack returned settled fate theirs confirm accounts left toGet soFar original toUs`);
/** And these of several. */
const exactOfAll = listed(
  'both written ofWage paidThen debtFree heavier sorted former toUs ofAMonth newLoan offer worry',
);

/** Who tells something without asking gets no figures for it. */
const asking = listed(`
  sum total count howMany steps when whenIs which where who why list or reason forWhat ofThat weekday since stepsLeft accounts sorted
  most least soonest how number whose heavier telling lender lasts confirm even debtFree worry fate offer`);

/** These change what is asked, wherever they stand. */
const binding = listed('howTo if without above below remind note delete set edit');

const has = (sayings: readonly Saying[], marks: readonly string[]) => saidWith(sayings, ...marks).length > 0;
export const asksExactly = (sayings: readonly Saying[]): boolean => has(sayings, exact);
export const asksExactlyOfAll = (sayings: readonly Saying[]): boolean => has(sayings, exactOfAll);
export const isAsking = ({ text }: Reading, sayings: readonly Saying[]): boolean =>
  /[؟?]|(?<!\p{L})یا (?:نه|هنوز)(?!\p{L})/u.test(text) || has(sayings, asking);
/** "بی‌حساب" and "بی‌خوابی" leave out nothing. */
export const isBound = ({ words }: Reading, sayings: readonly Saying[]): boolean =>
  saidWith(sayings, ...binding).some(({ from }) => words[from]?.word !== 'بی');

/** "۱۴ تومن بود یا ۱۵", "۶ و نیم باید بدیم، درسته؟" */
function figureAsked({ amounts, counts, words }: Reading): readonly string[] {
  const behind = [...amounts, ...counts.filter(({ unit }) => unit === '')].flatMap(({ to }) =>
    words.slice(to, to + 2).map(({ word }) => word),
  );
  if (behind.includes('یا')) return ['either', 'figure'];
  return behind.some((word) => /^(?:بود|نبود|درسته|دیگه)$/.test(word)) ? ['figure'] : [];
}

/** "از اول سال چقدر قسط داده‌ایم؟", and not what is still to be paid. */
const isPaidThen = ({ times, words, pieces }: Reading, now: number): boolean => {
  // "اجاره و قسط" are a matter of spending.
  const isOther = ({ said, named }: Piece) =>
    !/^(?:قسط|اقساط)/.test(said) && named.some(({ kind }) => kind === 'category');
  const isPast = times.length > 0 && times.every(({ period: { from } }) => +from > 0 && +from <= now);
  // "این ماه قسطا چقدر شد" asks for those that are still open, too.
  const isOver = times.every(({ period: { kind, to } }) => +to <= now || kind === 'year');
  const paid = isOver ? /^(?:(?:داد|پرداخت|ریخت|کرد)(?:م|هام)|شد|رفت|بود)$/ : /^(?:داد|پرداخت|ریخت)(?:م|هام)$/;
  return isPast && !pieces.some(isOther) && words.some(({ word }) => paid.test(word));
};

/** "شش ماه پیش"; "بهمن" may be the next one. */
export const isFormer = ({ times: [time, ...others] }: Reading, now: number): boolean =>
  time !== undefined &&
  others.length === 0 &&
  +time.period.from > 0 &&
  +time.period.to <= now &&
  time.period.ahead === undefined;

const isOffered =
  /بگیر(?:م|یم)|(?:ماهه|ساله|درصد)|[%٪]|\b(?:would|months|years|percent)\b|(?<!\p{L})(?:لو|إذا|شهر|أشهر|سنوات)(?!\p{L})/u;
const asksInstallment = /(?:قسط|اقساط)(?:ش|شو|اش)?\s*[؟?]?$|ماهی|\binstallments?\b|القسط/u;
const hasCleared = /(?:پاس|وصول|نقد)\s?شد/u;
/** "تا حالا چقدر داده", and not "داده‌ایم" */
const hasGiven = /(?<!\p{L})تا\s?(?:حالا|الان|امروز|کنون|اینجا) .*(?:داده|ریخته|پرداخته|برگردونده)(?![\p{L}\u200c])/u;
const isReceived =
  /(?<!\p{L})از\s.*گرفت(?:م|یم|ه ?ایم|ه ?ام)(?!\p{L})|\b(?:got|get|received?) .*\bfrom\b|(?:استلمنا|أخذنا|استلمت) من/u;
/** "چقدر پول میره و چقدر میاد", "چی میاد چی میره" */
const comesAndGoes =
  /(?:چق[دذ]|چند|چی).*(?:می[\s\u200c]?ره.*(?:چق[دذ]|چند|چی).*می[\s\u200c]?(?:اد|آد|رسه)|می[\s\u200c]?(?:اد|آد|رسه).*(?:چق[دذ]|چند|چی).*می[\s\u200c]?ره)(?!\p{L})/u;
const theyGive = /(?<!\p{L})(?:پس )?(?:بده|بدهد|بدن|بدهند|بپردازد|بپردازه|بریزه|بریزد)(?!\p{L})/u;
const clearsAhead =
  /(?:پاس|وصول|نقد)\s?(?:(?:ن|)می[\s\u200c]?(?:شه|شود|شن|شوند|کن\S*)|بشه|بشود|خواهد شد)|برگشت\s?(?:نمی|نخور|می[\s\u200c]?خور)|\bwill\b.*\bche(?:que|ck)s?\b.*\b(?:clear|bounce|go through)\b|شيك.*(?:راح|رح|سوف) ?(?:يُ?صرف|ينصرف|يرجع)/u;

export function sayingsIn(reading: Reading, { now, categories }: Basis): readonly Saying[] {
  const own = sayingsOf(reading);
  const { pieces, times, amounts, text } = reading;
  const [isOfLoans, isOfSum] = [has(own, ['loans']), has(own, ['sum'])];
  const isOfWage = pieces.some(({ named }) => named.some(({ id }) => categories.get(id)?.type === 'daramad'));
  // "یخچال چقدر ازش دادیم" goes but one way.
  const isOfPlan = pieces.some(({ named }) => named.some(({ kind }) => kind === 'plan'));
  const isBare = pieces.length + amounts.length === 0;
  const told: readonly (readonly [mark: string, isSaid: boolean])[] = [
    ['both', amounts.length === 0 && ((!isOfPlan && flowsIn(reading, own).size > 1) || comesAndGoes.test(text))],
    ['amount', amounts.length > 0],
    // "برای چک‌های این دو ماه چقدر کم داریم؟"
    ['worry', pieces.length === 0 && has(own, ['lacks']) && has(own, ['cheques', 'loans'])],
    // "مینا باید این ماه چقدر بده"
    ['toUs', isOfSum && has(own, ['must', 'planned']) && pieces.length === 1 && theyGive.test(text)],
    ['onDay', times.length > 0],
    // "مینا سه تومنشو ریخته؟"
    ['matched', amounts.length > 0 && /[؟?]/.test(text)],
    ['paidThen', isOfLoans && isOfSum && isPaidThen(reading, now)],
    // "بدهیم نسبت به شش ماه پیش کمتر شده؟"
    ['former', pieces.length === 0 && has(own, ['owing']) && isFormer(reading, now)],
    // "هر ماه چقد میره واسه قسط؟"
    ['ofAMonth', isBare && times.length === 0 && isOfLoans && isOfSum && has(own, ['aMonth'])],
    // "از حقوقمون ماهی چقدش میره پای قسط"
    ['ofWage', isOfWage && isOfLoans],
    // "وام ۲۰۰ میلیونی ۳۶ ماهه بگیرم قسطش چنده"
    [
      'offer',
      isOfLoans &&
        /وام|loan|قرض|قسطی|اقساطی/iu.test(text) &&
        amounts.length === 1 &&
        isOffered.test(text) &&
        (isOfSum || asksInstallment.test(text)),
    ],
    // "واسه چک مدرسه چقدر باید بریزم تو خرج خونه"
    ['covered', has(own, ['cheques']) && isOfSum && /بریز(?:م|یم)|بذار(?:م|یم) (?:تو|توی|به)/u.test(text)],
    // "از مینا تا الان چقدر گرفتیم"
    [
      'soFar',
      isOfSum && ((pieces.length === 1 && isReceived.test(text)) || (pieces.length < 2 && hasGiven.test(text))),
    ],
    // "چک مدرسه پاس میشه"
    ...(has(own, ['cheques']) && !has(own, ['when', 'whenIs']) && clearsAhead.test(text) && !hasCleared.test(text)
      ? ([
          ['covered', true],
          ['list', true],
        ] as const)
      : []),
  ];
  const marks = [...figureAsked(reading), ...told.flatMap(([mark, isSaid]) => (isSaid ? [mark] : []))];
  return [
    ...own,
    ...cuesIn(reading.words),
    ...marks.map((mark) => ({ marks: new Set([mark]), from: 0, to: 0, said: [] })),
  ];
}
