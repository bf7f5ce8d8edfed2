// How long somebody worked, and which days were leave, as the record of work has it.
import { formatNumber } from '#core/model/format.ts';
import { Employment } from '#core/model/records/employment.ts';
import { WorkShift } from '#core/model/records/work-shift.ts';
import { formRows, type Tell } from '../form.ts';
import { read } from '../referring-words.ts';
import { dayOf, joined, listed } from '../say.ts';
import { periodAround } from '../slots/calendar.ts';
import { isCalled, tellingWords } from '../telling.ts';
import { sumSaid } from './dearer.ts';

const ofWork =
  /(?<!\p{L})(?:مرخصی\p{L}*|ساعت(?:ای|‌های)? (?:کار\p{L}*|اضافه\p{L}*)|(?:چند?|چقدر?) ساعت|ساعتی چ\p{L}+|days? off|(?:on|of|off|sick|annual|t[ao]ke?n?|took|had) (?:any )?leave|(?:how many|working|work) (?:hours|days)(?! (?:till|until|left|to|since|ago|before|in|are))|hourly (?:rate|wage|pay)|[إا]جاز(?:ة|ات|ته|تي)|ساع(?:ة|ات) (?:ال)?عمل|(?:كم|[شچج]م|شكد) ساع[ةه])(?!\p{L})/iu;
/** Days off and hours of work, whatever else that sounds like. */
export const isOfWork = (text: string): boolean => ofWork.test(text);

const ofHours = /(?<!\p{L})(?:ساعتی|هر ساعت|(?:an|per|each) hour|hourly|بالساعة|للساعة)(?!\p{L})/iu;
/** "At 350 an hour, what do they owe me?", after the hours */
export const isOfHours = (text: string): boolean => ofHours.test(text);

const ofLeave = /مرخصی|leave|days? off|[إا]جاز/iu;
const hour = 3_600_000;

const worked: Tell = (asked) => {
  const { basis, slots: own, text, last } = asked;
  const { t, now, language, money, recordsOf } = basis;
  const slots = isOfHours(text) && last && !own.has('when') ? own.with([...own.marks, ...last.marks]) : own;
  const each = isOfHours(text) ? sumSaid(asked)?.rials : undefined;
  const period = slots.period() ?? periodAround(now, 'month', language);
  const isThen = ({ workDate }: WorkShift) =>
    Date.parse(workDate!) >= +period.from && Date.parse(workDate!) < +period.to;
  const shifts = recordsOf('work-shift', WorkShift).filter(isThen);
  // "How many hours did I teach at the school?"
  const all = recordsOf('employment', Employment);
  const named = all.filter((job) =>
    tellingWords(`${text} ${slots.all('who', 'what').join(' ')}`).some(
      (word) => slots.isCalled(job.employerName ?? '', word) || isCalled(job.employerName ?? '', word),
    ),
  );
  // "When did I last take leave?"
  const isLast = ofLeave.test(text) && read(text).has('when', 'newest') && (slots.period()?.kind ?? 'day') === 'day';
  const ids = (named.length > 0 ? named : all).map(({ id }) => id);
  const leaves = recordsOf('work-shift', WorkShift)
    .filter((one) => one.kind === 'leave' && Date.parse(one.workDate!) <= now && ids.includes(one.employmentId!))
    .map(({ workDate }) => workDate!)
    .sort();
  const day = isLast ? leaves.at(-1) : undefined;
  if (day) {
    const days = leaves
      .slice(-2)
      .reverse()
      .map((one) => dayOf(basis, one));
    const [last, before] = [
      t('آخرین مرخصی', 'The last leave', 'آخر إجازة'),
      t('، پیش از آن ', ', before that ', '، وقبلها '),
    ];
    return { text: `${last}: ${days.join(before)}.`, facts: { day } };
  }
  const paid = each ? all.filter(({ hourlyRate }) => Number(hourlyRate) > 0) : all;
  const jobs = (named.length > 0 ? named : paid).map(({ id, employerName, hourlyRate, currencyId }) => {
    const [days, leave] = ['work', 'leave'].map((kind) =>
      shifts.filter((one) => one.employmentId === id && one.kind === kind),
    ) as [WorkShift[], WorkShift[]];
    const spent = days
      .flatMap(({ punches }) => punches)
      .map(({ checkIn, checkOut }) => (checkIn && checkOut ? Date.parse(checkOut) - Date.parse(checkIn) : 0));
    const hours = spent.reduce((sum, one) => sum + one, 0) / hour;
    const rate = each ?? basis.rates.inRials(Number(hourlyRate), currencyId) ?? 0;
    const [many, off] = [
      formatNumber(hours, { decimals: 1, language }),
      leave.map((one) => dayOf(basis, one.workDate!)),
    ];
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
  const [rials, count] = [jobs, jobs].map((some, at) =>
    some.reduce((sum, one) => sum + (at ? one.hours : one.rials), 0),
  );
  return {
    text:
      shifts.length > 0
        ? `${period.name}:\n\n${listed(jobs.map(({ line }) => line))}`
        : t(`${period.name} کاری ثبت نشده.`, `${period.name}: no work recorded.`, `${period.name}: لا عمل مسجلًا.`),
    facts: { rials, count },
    links: [{ title: t('حقوق و دستمزد', 'Payroll', 'الرواتب'), route: '/app/payroll' }],
  };
};

export const workForms = formRows('work.days', {
  ...{ tell: worked, key: 'wages', uses: ['when', 'who'], source: 'list_recurring' },
  label: ['کارکرد و مرخصی', 'Work and days off', 'العمل والإجازات'],
});
