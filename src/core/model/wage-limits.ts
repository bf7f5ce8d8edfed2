// What the wage rules may say: a slip in them would stand in everybody's payslip.
import type { TextTriple } from './language.ts';
import type { TaxBracket, WagePolicy } from './records/wage-policy.ts';

/**
 * Checks the figures of a wage policy and answers with a complaint in three languages, or with
 * undefined where a figure will do. Ranges are turned into checks once, gathered by field name,
 * and run one after the other until the first complaint; tax brackets come last, since their ends
 * also have to fit each other.
 */
type Limit = (value: number) => TextTriple | undefined;

/**
 * Both ends belong to the range. NaN fails either comparison, so it is refused too.
 */
const within =
  (least: number, most: number, ...otherwise: TextTriple): Limit =>
  (value) =>
    value >= least && value <= most ? undefined : otherwise;

/**
 * Shares are fractions: 0.07 passes, while 7 written for 7% is refused.
 */
export const shareLimit = within(
  0,
  1,
  '۰٫۰۷ یعنی ۷٪؛ بیشتر از ۱ نمی‌شود.',
  '0.07 means 7%. It can’t be more than 1.',
  '0٫07 تعني 7%، ولا يمكن أن تتجاوز 1.',
);
const amount = within(
  0,
  Number.MAX_SAFE_INTEGER,
  'مبلغ نمی‌تواند منفی باشد.',
  'An amount can’t be negative.',
  'لا يمكن أن يكون المبلغ سالبًا.',
);

/**
 * The order here decides which complaint comes first when several figures are wrong.
 */
export const wageLimits = {
  year: within(
    1300,
    1500,
    'سال شمسی را بنویس، مثل ۱۴۰۵.',
    'Write a Persian year, such as 1405.',
    'اكتب سنة فارسية، مثل 1405.',
  ),
  minMonthlyBase: amount,
  minDailyWage: amount,
  housingAllowance: amount,
  foodAllowance: amount,
  seniorityDaily: amount,
  childAllowancePerChild: amount,
  taxExemptionMonthly: amount,
  hourlyDivisor: within(
    1,
    744,
    'ساعت‌های کاری یک ماه را بنویس، مثل ۲۲۰.',
    'Write the working hours of a month, such as 220.',
    'اكتب ساعات العمل في الشهر، مثل 220.',
  ),
  dailyHours: within(
    1,
    24,
    'ساعت‌های کاری یک روز را بنویس، مثل ۷٫۳۳.',
    'Write the working hours of a day, such as 7.33.',
    'اكتب ساعات العمل في اليوم، مثل 7٫33.',
  ),
  overtimeMult: within(
    1,
    3,
    '۱٫۴ یعنی ۴۰٪ بیشتر از ساعت عادی؛ از ۱ تا ۳ می‌شود.',
    '1.4 means 40% more than a usual hour. It can be from 1 to 3.',
    '1٫4 تعني 40% أكثر من الساعة العادية، ويمكن أن تكون من 1 إلى 3.',
  ),
  nightPct: shareLimit,
  fridayPct: shareLimit,
  holidayPct: shareLimit,
  shiftTwoPct: shareLimit,
  shiftThreePct: shareLimit,
  shiftNightPct: shareLimit,
  overtimeTaxFlat: shareLimit,
  insuranceEmployeePct: shareLimit,
  insuranceEmployerPct: shareLimit,
} satisfies Partial<Record<keyof WagePolicy, Limit>>;

const endsTooSoon: TextTriple = [
  'پایان پله باید بیشتر از آغاز آن باشد.',
  'A bracket has to end above where it begins.',
  'يجب أن تنتهي الشريحة فوق بدايتها.',
];

/**
 * An upper end of null leaves the bracket open, so only its lower end and rate are checked. Equal
 * ends are refused: from 100 to 100 nothing would be taxed.
 */
export const bracketProblem = ({ lower, upper, rate }: TaxBracket): TextTriple | undefined =>
  amount(lower) ?? (upper !== null && !(upper > lower) ? endsTooSoon : shareLimit(rate));

/** The first thing that nobody's wages may be worked out with. */
export function wageProblem(policy: WagePolicy): TextTriple | undefined {
  // Object.entries gives plain strings as keys; the cast restores the field names, so that
  // policy[name] is known to be a number.
  const limits = Object.entries(wageLimits) as [keyof typeof wageLimits, Limit][];
  for (const [name, limit] of limits) {
    const problem = limit(policy[name]);
    if (problem) return problem;
  }
  // Brackets that fit give undefined, which find passes over; without brackets the answer is
  // undefined as well.
  return policy.taxBrackets.map(bracketProblem).find(Boolean);
}
