// What a month of work pays: the net, and every line that leads to it.
import { useAtomValue } from 'jotai';
import { useState } from 'react';
import { FirstFetch } from '#core/live/first-fetch-view.tsx';
import { localizedDigits } from '#core/model/format.ts';
import { addMonths, formatJalaliMonthYear, type YearMonth, yearMonthOf } from '#core/model/jalali.ts';
import type { Employment } from '#core/model/records/employment.ts';
import type { WagePolicy } from '#core/model/records/wage-policy.ts';
import { Amount, currencyRatesProvider, SumCard, useMoney } from '#core/money/index.ts';
import { pushRoute } from '#core/navigation/index.ts';
import { useLanguage, useTexts } from '#core/state/language.ts';
import { todayProvider } from '#core/state/today.ts';
import { AppButton } from '#core/ui/buttons/app-button.tsx';
import { TitledCard } from '#core/ui/cards/titled-card.tsx';
import { SegmentedFilter } from '#core/ui/fields/segmented-filter.tsx';
import { EmptyStateView } from '#core/ui/messages/state-panels.tsx';
import { PeriodNavigator } from '#core/ui/pages/period-navigator.tsx';
import { AppPinnedHeaderPage } from '#core/ui/pages/pinned-header-page.tsx';
import { usualCurrencyProvider } from '#features/transactions/index.ts';
import { openJobs } from '../logic/job-form.ts';
import { type Payslip, payslipOf } from '../logic/payslip.ts';
import { barePolicy, policyForYear, policyIn } from '../logic/wage-policy.ts';
import { hoursText } from '../logic/work-time.ts';
import {
  type DatedShift,
  holidaysProvider,
  jobsProvider,
  shiftsOfMonth,
  shiftsProvider,
  wagePoliciesProvider,
} from '../store/payroll.ts';
import { exportPayslip, recordAsIncome } from './payslip-actions.ts';
import { firstJobText, firstShiftText, hoursUnit, lineName, newJobText, payslipTitle } from './texts.ts';

/**
 * Lets the user step through months and shows the payslip that the shifts of one job give in the
 * chosen one. PayslipScreen gathers jobs, shifts, wage policies and holidays and narrows shifts
 * and policy to the month. PayslipOfMonth picks job, currency and rules and has payslipOf
 * calculate, and PayslipCards writes the result and offers export and recording. The payslip is
 * worked out anew on each render and not stored, so it follows changes of its sources. Month and
 * job are the two choices kept in local state.
 */
export function PayslipScreen() {
  const t = useTexts();
  const language = useLanguage();
  const present = yearMonthOf(useAtomValue(todayProvider));
  // Undefined stands for the present month, not for a missing choice.
  const [chosenMonth, setMonth] = useState<YearMonth>();
  const month = chosenMonth ?? present;
  // The year decides first: month 12 of 1403 is past when the present is month 1 of 1404, though
  // 12 is greater than 1. It also limits the forward button, so stepping ends at the present
  // month.
  const isPast = month.year < present.year || (month.year === present.year && month.month < present.month);
  const jobs = useAtomValue(jobsProvider);
  const shifts = useAtomValue(shiftsProvider);
  const policies = useAtomValue(wagePoliciesProvider);
  const holidays = useAtomValue(holidaysProvider);
  // Undefined marks a source that has not arrived. An empty list or set is truthy and counts as
  // ready, so having no holidays does not keep the page loading.
  const isReady = jobs && shifts && policies && holidays;
  // The present month is followed, so that the page shows the right one on the 1st.
  const step = (count: number) => {
    const next = addMonths(month, count);
    // From month 12 of 1403, with month 1 of 1404 as the present, a step forward stores undefined.
    // Storing the month itself would hold the page there after the next one has begun.
    setMonth(next.year === present.year && next.month === present.month ? undefined : next);
  };
  return (
    <AppPinnedHeaderPage title={payslipTitle(t)}>
      <div className="flex flex-col gap-12">
        <PeriodNavigator
          canGoNext={isPast}
          label={formatJalaliMonthYear(month, language)}
          onNext={() => step(1)}
          onPrevious={() => step(-1)}
        />
        {isReady && jobs.length > 0 ? (
          <PayslipOfMonth
            holidays={holidays}
            jobs={openJobs(jobs)}
            month={month}
            policy={policyForYear(policies, month.year)}
            shifts={shiftsOfMonth(shifts, month)}
          />
        ) : (
          <FirstFetch loading={!isReady}>
            <EmptyStateView
              actionLabel={newJobText(t)}
              icon="work"
              message={firstJobText(t)}
              onAction={() => void pushRoute('/app/payroll/jobs')}
              title={t('شغلی برای محاسبه نیست', 'No job to calculate', 'لا توجد وظيفة للحساب')}
            />
          </FirstFetch>
        )}
      </div>
    </AppPinnedHeaderPage>
  );
}

interface PayslipOfMonthProps {
  jobs: readonly Employment[];
  /**
   * Already those of the month, but of all jobs; the job is filtered out below.
   */
  shifts: readonly DatedShift[];
  month: YearMonth;
  /**
   * May belong to another year than the month, or be missing altogether. Neither stops the
   * calculation, but both bring up the warning.
   */
  policy: WagePolicy | undefined;
  holidays: ReadonlySet<string>;
}

/**
 * The choice is kept as an id and looked up on each render, so an edited job shows its new terms
 * and an id no longer offered gives way to the first job. The filter for jobs appears from two
 * jobs on.
 */
function PayslipOfMonth({ jobs, shifts, month, policy, holidays }: PayslipOfMonthProps) {
  const t = useTexts();
  const [chosenId, choose] = useState<string>();
  const job = jobs.find(({ id }) => id === chosenId) ?? jobs[0]!;
  const usualCurrencyId = useAtomValue(usualCurrencyProvider);
  // With `||` an empty currency falls back to the usual one too; `??` would keep it.
  const currencyId = job.currencyId || usualCurrencyId;
  const rates = useAtomValue(currencyRatesProvider);
  // Policy amounts are brought to the currency of the job before they meet its pay. Rules of 1403
  // for a month of 1404 are used, with the warning; with no rules the year compared is undefined,
  // the warning shows as well, and barePolicy of the month's year takes their place.
  const rules = policy && policyIn(policy, currencyId, rates);
  // With no shift at this job in the month the empty panel stands here and payslipOf is not
  // called, whatever the pay basis of the job.
  const worked = shifts.filter(({ employmentId }) => employmentId === job.id);
  return (
    <>
      {jobs.length > 1 && (
        <SegmentedFilter
          onChanged={choose}
          segments={jobs.map(({ id, employerName }) => ({ key: id, label: employerName }))}
          selectedKey={job.id}
        />
      )}
      {rules?.year !== month.year && (
        <p className="rounded-12 bg-warning-soft p-12 text-body text-warning">
          {t(
            'سیاست حقوقِ این سال تعریف نشده؛ محاسبه ناقص است',
            'This year’s wage rules are not known yet; the calculation is incomplete',
            'قواعد أجور هذه السنة غير معروفة بعد؛ الحساب غير مكتمل',
          )}
        </p>
      )}
      {worked.length > 0 ? (
        <PayslipCards
          currencyId={currencyId}
          job={job}
          month={month}
          payslip={payslipOf(holidays, job, worked, rules ?? barePolicy(month.year))}
        />
      ) : (
        <EmptyStateView
          icon="event_busy"
          message={firstShiftText(t)}
          title={t('این ماه شیفتی ثبت نشده', 'No working days this month', 'لا توجد أيام عمل هذا الشهر')}
        />
      )}
    </>
  );
}

interface PayslipCardsProps {
  payslip: Payslip;
  job: Employment;
  month: YearMonth;
  currencyId: string;
}

/**
 * Calculates nothing itself, so the figures on the page, in the export and in the recorded income
 * come from the same payslip. Recording is offered when the job has syncTransaction set and the
 * net is above 0; a net of 0 or less cannot become an income here.
 */
function PayslipCards({ payslip, job, month, currencyId }: PayslipCardsProps) {
  const { earnings, deductions, gross, net } = payslip;
  const t = useTexts();
  const language = useLanguage();
  const money = useMoney();
  // One currency for every amount on the page, the same one that is passed on to export and
  // recording.
  const written = (amount: number) => money.own(amount, currencyId);
  const hours = (minutes: number) => `${hoursText(minutes, 1, language)} ${hoursUnit(t)}`;
  // Pairs of label and minutes. `as const` keeps them as pairs; as plain arrays their members
  // would be typed as text or number, and `hours` would not accept them.
  const times = [
    [t('ساعت عادی', 'Regular hours', 'الساعات العادية'), payslip.regularMinutes],
    [t('اضافه‌کاری', 'Overtime', 'العمل الإضافي'), payslip.overtimeMinutes],
    [t('شب‌کاری', 'Night work', 'العمل الليلي'), payslip.nightMinutes],
    [t('جمعه/تعطیل', 'Friday and holidays', 'الجمعة والعطل'), payslip.fridayHolidayMinutes],
  ] as const;
  // Regular hours are listed even at 0, the other kinds from one minute on: 9600, 120, 0 and 0
  // minutes give two lines, followed by the days worked. Deductions are negated where they are
  // written and their card is left out when there are none, while the card of earnings always
  // stands.
  return (
    <>
      <SumCard sum={written(net)} title={t('خالص پرداختی', 'Net pay', 'صافي الأجر')}>
        <span>{t('ناخالص', 'Gross', 'الإجمالي')}</span>
        <Amount className="font-bold" text={written(gross)} />
      </SumCard>
      <TitledCard icon="schedule" title={t('کارکرد', 'Work done', 'العمل المنجز')}>
        {times.map(([label, minutes], index) =>
          index === 0 || minutes > 0 ? <Line key={label} label={label} value={hours(minutes)} /> : null,
        )}
        <Line
          label={t('روزهای کارکرد', 'Days worked', 'أيام العمل')}
          value={localizedDigits(String(payslip.workedDays), language)}
        />
      </TitledCard>
      <TitledCard icon="trending_up" title={t('دریافتی‌ها', 'Earnings', 'المستحقات')}>
        {earnings.map(({ key, amount }) => (
          <Line key={key} label={lineName(t, key)} value={written(amount)} />
        ))}
      </TitledCard>
      {deductions.length > 0 && (
        <TitledCard icon="trending_down" title={t('کسورات', 'Deductions', 'الاستقطاعات')}>
          {deductions.map(({ key, amount }) => (
            <Line key={key} label={lineName(t, key)} value={written(-amount)} />
          ))}
        </TitledCard>
      )}
      <AppButton
        fullWidth
        icon="share"
        label={t('خروجی فیش', 'Export payslip', 'تصدير القسيمة')}
        onPress={() => void exportPayslip(payslip, job, month, currencyId)}
        variant="ghost"
      />
      {job.syncTransaction && net > 0 && (
        <AppButton
          fullWidth
          icon="add_card"
          label={t('ثبت به‌عنوان تراکنش درآمد', 'Record as income', 'تسجيل كمعاملة دخل')}
          onPress={() => recordAsIncome(net, job, month, currencyId)}
        />
      )}
    </>
  );
}

/**
 * Takes text that is already formatted, so it serves hours, days and amounts alike. A long label
 * pushes the value onto a second line.
 */
const Line = ({ label, value }: { label: string; value: string }) => (
  <p className="flex flex-wrap justify-between gap-x-12 py-6 text-body">
    <span className="text-text-secondary">{label}</span>
    <Amount className="font-semibold" text={value} />
  </p>
);
