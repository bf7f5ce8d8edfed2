// How long somebody worked, and which days were leave, as the record of work has it.
import { formatNumber } from '#core/model/format.ts';
import { Employment } from '#core/model/records/employment.ts';
import { WorkShift } from '#core/model/records/work-shift.ts';
import { entriesOf } from '../books/entries.ts';
import { formRows, hasSlot, markOf, type Tell } from '../form.ts';
import { read, refersBack } from '../referring-words.ts';
import { dayOf, isAnswer, joined, listed } from '../say.ts';
import { periodAround } from '../slots/calendar.ts';
import { isCalled, tellingWords } from '../telling.ts';
import { sumSaid } from './dearer.ts';
import { freeDays } from './foremost.ts';
import { lengths } from './sums.ts';

/**
 * Letter lookarounds stand in for \b, which knows no Persian or Arabic letters. The lookahead
 * after "hours" and "days" keeps countdowns out: "how many days until the trip" is no question
 * about work.
 */
const ofWork =
  /(?<!\p{L})(?:مرخصی\p{L}*|ساعت(?:ای|‌های)? (?:کار\p{L}*|اضافه\p{L}*)|(?:چند?|چقدر?) ساعت|ساعتی چ\p{L}+|چند روز(?:ش|شو)? (?:\p{L}+ ){0,2}(?:کار ن?کرد|سر ?کار|تعطیل بود|نرفتم سر)\p{L}*|(?:[كچ]م|شكد|كام) يوم (?:\p{L}+ ){0,2}[اأ]?شتغل\p{L}*|days? off|days? [^?.]*(?:earn|ma[dk]e) nothing|روز\p{L}* [^؟.]*(?:درآمد|کار)ی? ندا\p{L}*|(?:on|of|off|sick|annual|t[ao]ke?n?|took|had) (?:any )?leave|(?:how many|working|work) (?:hours|days)(?! (?:till|until|left|to|since|ago|before|in|are))|hourly (?:rate|wage|pay)|[إا]جاز(?:ة|ات|ته|تي)|ساع(?:ة|ات) (?:ال)?عمل|(?:كم|[شچج]م|شكد) ساع[ةه])(?!\p{L})/iu;
/** Days off and hours of work, whatever else that sounds like. */
export const isOfWork = (text: string): boolean => ofWork.test(text);

const ofHours = /(?<!\p{L})(?:ساعتی|هر ساعت|(?:an|per|each) hour|hourly|بالساعة|للساعة)(?!\p{L})/iu;
/** "At 350 an hour, what do they owe me?", after the hours */
export const isOfHours = (text: string): boolean => ofHours.test(text);

const ofLeave = /مرخصی|leave|days? off|[إا]جاز/iu;
/**
 * In milliseconds, as differences of Date.parse are.
 */
const hour = 3_600_000;

/**
 * Settles the period and the jobs meant, then tells for each job its leave, days, hours and pay.
 * Three cases return earlier: pay for the days just told and work known only from income, both
 * where no employment is recorded, and the question of when leave was last taken.
 */
const worked: Tell = (asked) => {
  const { basis, slots: typed, text, last } = asked;
  const { t, now, language, money, recordsOf } = basis;
  // "What did I make on those days?"
  const isOfThose = last?.form === 'work.days' && (!typed.has('when') || refersBack(text));
  const others = typed.marks.filter(({ slot }) => slot !== 'when');
  // "كم يوم اشتغلت بآذر": the day was heard with it.
  const times = typed.in('when').flatMap(({ said }) => typed.timesIn(said).flatMap((one) => markOf('when', one.said)));
  // What is said now wins over the earlier mark of the same slot. As "others" holds no "when", the
  // earlier period stays even if this sentence has a time of its own.
  const before = isOfThose ? last.marks.filter(({ slot }) => !hasSlot(others, slot)) : times;
  const slots = typed.with([...others, ...before]);
  // A sum counts as a rate only when the sentence speaks of an hour; otherwise the recorded rate
  // is used below.
  const each = isOfHours(text) ? sumSaid(asked)?.rials : undefined;
  const period = slots.period() ?? periodAround(now, 'month', language);
  // The start belongs to the period and the end does not, so a shift on the border is counted in
  // one period only.
  const isThen = ({ workDate }: WorkShift) =>
    Date.parse(workDate!) >= +period.from && Date.parse(workDate!) < +period.to;
  const shifts = recordsOf('work-shift', WorkShift).filter(isThen);
  // "How many hours did I teach at the school?"
  const all = recordsOf('employment', Employment);
  // Who drives a taxi worked whenever money came in.
  if (all.length === 0 && isOfThose && read(text).has('mean', 'amount'))
    return asked.answerAs('earned.sum', [...slots.marks, { slot: 'per', said: t(...lengths.day.name) }]);
  // This yields either a finished answer, which is passed on as it is, or entries from which the
  // free days are told.
  const own = all.length > 0 ? undefined : entriesOf({ ...asked, form: 'earned.sum', slots });
  if (own) return isAnswer(own) ? own : freeDays(basis, own);
  const named = all.filter((job) =>
    tellingWords(`${text} ${slots.all('who', 'what').join(' ')}`).some(
      (word) => slots.isCalled(job.employerName ?? '', word) || isCalled(job.employerName ?? '', word),
    ),
  );
  // "When did I last take leave?"
  const isLast = ofLeave.test(text) && read(text).has('when', 'newest') && (slots.period()?.kind ?? 'day') === 'day';
  const ids = (named.length > 0 ? named : all).map(({ id }) => id);
  // Taken from all shifts and not from those of the period, since the last leave may lie further
  // back; leave still to come is left out. Sorting as text follows time only while the dates are
  // written year first.
  const leaves = recordsOf('work-shift', WorkShift)
    .filter((one) => one.kind === 'leave' && Date.parse(one.workDate!) <= now && ids.includes(one.employmentId!))
    .map(({ workDate }) => workDate!)
    .sort();
  const day = isLast ? leaves.at(-1) : undefined;
  if (day) {
    // With a single leave on record at(-2) is undefined and drops out, so only one day is told.
    const days = [day, leaves.at(-2)].flatMap((one) => (one ? dayOf(basis, one) : []));
    const last = t('آخرین مرخصی', 'The last leave', 'آخر إجازة');
    const before = t('، پیش از آن ', ', before that ', '، وقبلها ');
    return { text: `${last}: ${days.join(before)}.`, facts: { day } };
  }
  // A missing rate becomes NaN or 0, and neither is above 0.
  const rated = all.filter(({ hourlyRate }) => Number(hourlyRate) > 0);
  // When pay by the hour is the point, jobs without a rate are dropped, unless that would leave
  // none. Employers named in the question go before this choice.
  const paid = rated.length > 0 && (each || refersBack(text)) ? rated : all;
  const jobs = (named.length > 0 ? named : paid).map(({ id, employerName, hourlyRate, currencyId }) => {
    const [days, leave] = ['work', 'leave'].map((kind) =>
      shifts.filter((one) => one.employmentId === id && one.kind === kind),
    ) as [WorkShift[], WorkShift[]];
    // A punch lacking its start or end adds 0, so that day still counts as worked but brings no
    // hours. From 08:00 to 12:30 is 16,200,000 ms, or 4.5 hours; at 100,000 rials an hour that
    // pays 450,000.
    const spent = days
      .flatMap(({ punches }) => punches)
      .map(({ checkIn, checkOut }) => (checkIn && checkOut ? Date.parse(checkOut) - Date.parse(checkIn) : 0));
    const hours = spent.reduce((sum, one) => sum + one, 0) / hour;
    // The rate just said goes before the recorded one; at 0 the pay is left out of the line.
    const rate = each ?? basis.rates.inRials(Number(hourlyRate), currencyId) ?? 0;
    // Rounded for display only: the pay is reckoned from the exact hours.
    const many = formatNumber(hours, { decimals: 1, language });
    const off = leave.map((one) => dayOf(basis, one.workDate!));
    const [pay, hourly] = [hours * rate, rate].map((rials) => money.ofRials(rials));
    const told = [
      leave.length > 0 &&
        t(`${leave.length} روز مرخصی`, `${leave.length} days of leave`, `${leave.length} أيام إجازة`) +
          ` (${joined(basis, off)})`,
      t(`${days.length} روز کار`, `${days.length} days of work`, `${days.length} أيام عمل`),
      t(`${many} ساعت`, `${many} hours`, `${many} ساعات`),
      rate > 0 && t(`${pay} (ساعتی ${hourly})`, `${pay} (${hourly} an hour)`, `${pay} (${hourly} في الساعة)`),
    ].filter(Boolean);
    return { rials: hours * rate, hours, line: `${employerName}: ${told.join(t('، ', ', ', '، '))}` };
  });
  // Totals run over the jobs told, and "count" carries hours, not days or shifts.
  const [rials, count] = (['rials', 'hours'] as const).map((of) => jobs.reduce((sum, one) => sum + one[of], 0));
  return {
    text:
      shifts.length > 0
        ? `${period.name}:\n\n${listed(jobs.map(({ line }) => line))}`
        : t(`${period.name} کاری ثبت نشده.`, `${period.name}: no work recorded.`, `${period.name}: لا عمل مسجلًا.`),
    facts: { rials, count },
    // "And what does that pay?" is asked of the same.
    ...(named.length === 1 && { own: [...slots.marks, ...markOf('what', named[0]!.employerName ?? '')] }),
    links: [{ title: t('حقوق و دستمزد', 'Payroll', 'الرواتب'), route: '/app/payroll' }],
  };
};

/**
 * The form name is compared with last.form in "worked" to recognise a follow-up, so both have to
 * change together.
 */
export const workForms = formRows('work.days', {
  ...{ tell: worked, key: 'wages', uses: ['when', 'who', 'what'], source: 'list_recurring' },
  label: ['کارکرد و مرخصی', 'Work and days off', 'العمل والإجازات'],
});
