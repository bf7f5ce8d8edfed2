// The days worked, the newest first, and what they come to this month.
import { useAtomValue } from 'jotai';
import { permissionSetProvider } from '#core/auth/index.ts';
import { FirstFetch } from '#core/live/first-fetch-view.tsx';
import { useRecordSyncState } from '#core/live/sync-marks.tsx';
import { localizedDigits } from '#core/model/format.ts';
import { isoDateText, yearMonthOf } from '#core/model/jalali.ts';
import type { Employment } from '#core/model/records/employment.ts';
import { RecordRow } from '#core/money/index.ts';
import { pushRoute } from '#core/navigation/index.ts';
import { useLanguage, useTexts } from '#core/state/language.ts';
import { todayProvider, useDayText } from '#core/state/today.ts';
import { laterDeletion } from '#core/storage/index.ts';
import { usePageAction } from '#core/ui/buttons/page-action-button.tsx';
import { AppCard } from '#core/ui/cards/app-card.tsx';
import { IconTile } from '#core/ui/cards/icon-tile.tsx';
import { IncrementalListView } from '#core/ui/lists/incremental-list-view.tsx';
import { EmptyStateView } from '#core/ui/messages/state-panels.tsx';
import { guideToolbarAction } from '#core/ui/pages/header-actions.tsx';
import { DayHeading } from '#core/ui/pages/headings.tsx';
import { AppPinnedHeaderPage } from '#core/ui/pages/pinned-header-page.tsx';
import { SyncedContent } from '#features/sync-centre/index.ts';
import { hoursText, minutesOfShifts } from '../logic/work-time.ts';
import { type DatedShift, jobsProvider, shiftsOfMonth, shiftsProvider } from '../store/payroll.ts';
import { openShiftForm } from './open-forms.tsx';
import {
  dayKindName,
  firstJobText,
  firstShiftText,
  hoursUnit,
  jobsTitle,
  newJobText,
  newShiftText,
  noJobText,
  payrollTitle,
  payslipTitle,
} from './texts.ts';

/**
 * Groups the recorded shifts by date under a card that sums the current month, and leads on to the
 * jobs, the payslip and the shift form. PayrollScreen reads jobs and shifts from the store and
 * passes them down once there is a job and the shifts have arrived. WorkedDays then groups them,
 * MonthCard adds up the month, and WorkedDay and ShiftRow draw a date and its records. No
 * component here keeps state of its own: edits go through the form and deletions through
 * laterDeletion.
 */
const openJobs = () => void pushRoute('/app/payroll/jobs');

/**
 * Undefined jobs or shifts mean that the first read is still running. If the jobs are there but
 * the shifts are not, the loading branch is taken and not WorkedDays, which would take a missing
 * list for an empty one and say that nothing is recorded.
 */
export function PayrollScreen() {
  const t = useTexts();
  const permissions = useAtomValue(permissionSetProvider);
  const jobs = useAtomValue(jobsProvider);
  const shifts = useAtomValue(shiftsProvider);
  // False for an empty list as well as for one not read yet, so the buttons for recording, payslip
  // and jobs stay away in both cases.
  const hasJobs = !!jobs?.length;
  const add = { icon: 'add', label: newShiftText(t), onPress: () => void openShiftForm() } as const;
  // A shift points to its job by employmentId, so recording is offered once there is a job to
  // point to, and then only with the permission.
  usePageAction(hasJobs && permissions.allows('work_shift_create') ? { primary: add } : undefined);
  const payslip = {
    icon: 'receipt_long',
    label: payslipTitle(t),
    onPress: () => void pushRoute('/app/payroll/payslip'),
  } as const;
  return (
    <AppPinnedHeaderPage
      actions={[
        ...(hasJobs ? [payslip] : []),
        ...(hasJobs && permissions.allows('employment_list')
          ? [{ icon: 'work', label: jobsTitle(t), onPress: openJobs } as const]
          : []),
        guideToolbarAction(t, 'payroll'),
      ]}
      title={payrollTitle(t)}
    >
      <SyncedContent>
        {jobs?.length && shifts ? (
          <WorkedDays jobs={jobs} shifts={shifts} />
        ) : (
          <FirstFetch loading={!jobs || !shifts}>
            <EmptyStateView
              actionLabel={newJobText(t)}
              icon="work"
              message={firstJobText(t)}
              onAction={openJobs}
              title={noJobText(t)}
            />
          </FirstFetch>
        )}
      </SyncedContent>
    </AppPinnedHeaderPage>
  );
}

interface WorkedDaysProps {
  /**
   * Not narrowed to the jobs still running: an old shift needs the name of its employer after the
   * job has ended.
   */
  jobs: readonly Employment[];
  /**
   * Expected newest first, because nothing below sorts them.
   */
  shifts: readonly DatedShift[];
}

/**
 * The list runs over the days of all months, while the card above it gets the shifts of today's
 * month alone. With no days at all the footer carries the empty panel, and the card still stands
 * above it.
 */
function WorkedDays({ jobs, shifts }: WorkedDaysProps) {
  const t = useTexts();
  const today = useAtomValue(todayProvider);
  // Groups come out in the order in which their date is first met, so the order of the shifts
  // becomes the order of the days. The key is text because a Map compares objects by identity.
  // Shifts dated 5, 5 and 4 give two groups, of two and of one; a group is never empty.
  const days = [...Map.groupBy(shifts, ({ workDate }) => isoDateText(workDate)).values()];
  // Built once per render, so that the rows look a name up by id and need not search the jobs for
  // every shift.
  const employers = new Map(jobs.map(({ id, employerName }) => [id, employerName]));
  return (
    <IncrementalListView
      footer={
        days.length === 0 && (
          <EmptyStateView
            icon="schedule"
            message={firstShiftText(t)}
            title={t('شیفتی ثبت نشده', 'No working days recorded', 'لا توجد أيام عمل مسجّلة')}
          />
        )
      }
      header={<MonthCard shifts={shiftsOfMonth(shifts, yearMonthOf(today))} />}
      itemBuilder={(day) => <WorkedDay employers={employers} shifts={day} />}
      items={days}
    />
  );
}

/**
 * Counts records, not days: two shifts on one date read as '2 shifts' in English. A month without
 * shifts still gets the card, with a count of 0.
 */
function MonthCard({ shifts }: { shifts: readonly DatedShift[] }) {
  const t = useTexts();
  const language = useLanguage();
  // The digits are put into the script of the language first, then set into the sentence; the
  // choice between singular and plural uses the number itself.
  const count = localizedDigits(String(shifts.length), language);
  return (
    <AppCard>
      <p className="text-body text-text-muted">{t('این ماه', 'This month', 'هذا الشهر')}</p>
      <div className="flex flex-wrap items-baseline gap-x-4 pt-8">
        <span className="text-display text-primary">{hoursText(minutesOfShifts(shifts), 1, language)}</span>
        <span className="grow text-title text-text-muted">{hoursUnit(t)}</span>
        <span className="text-body text-text-muted">
          {t(`${count} شیفت`, shifts.length === 1 ? '1 shift' : `${count} shifts`, `نوبات العمل: ${count}`)}
        </span>
      </div>
    </AppCard>
  );
}

interface WorkedDayProps {
  /** All of one day, at least one. */
  shifts: readonly DatedShift[];
  /**
   * Employer names by job id. An id that is missing here makes the row show a dash.
   */
  employers: ReadonlyMap<string, string>;
}

/**
 * The first shift gives the date of the heading, which holds because the grouping never yields an
 * empty day. A day whose minutes add up to 0 shows its date without a total.
 */
function WorkedDay({ shifts, employers }: WorkedDayProps) {
  const t = useTexts();
  const language = useLanguage();
  const dayText = useDayText();
  const minutes = minutesOfShifts(shifts);
  return (
    <section>
      <DayHeading>
        {dayText(shifts[0]!.workDate)}
        {minutes > 0 && (
          <span>
            {hoursText(minutes, 2, language)} {hoursUnit(t)}
          </span>
        )}
      </DayHeading>
      {shifts.map((shift) => (
        <ShiftRow employer={employers.get(shift.employmentId)} key={shift.id} shift={shift} />
      ))}
    </section>
  );
}

/**
 * Working time is written as hours, any other kind of day by its name. minutesOfShifts takes a
 * list, so the single shift is wrapped in one and counted by the same function as the totals
 * above.
 */
function ShiftRow({ shift, employer }: { shift: DatedShift; employer: string | undefined }) {
  const { id, kind } = shift;
  const t = useTexts();
  const language = useLanguage();
  const permissions = useAtomValue(permissionSetProvider);
  const dayText = useDayText();
  return (
    <RecordRow
      canDelete={permissions.allows('work_shift_delete')}
      chip={
        <span className="text-body font-bold">
          {kind === 'work'
            ? `${hoursText(minutesOfShifts([shift]), 2, language)} ${hoursUnit(t)}`
            : dayKindName(t, kind)}
        </span>
      }
      deletedMessage={t('شیفت حذف شد', 'Working day deleted', 'تم حذف يوم العمل')}
      icon={<IconTile icon="schedule" />}
      id={id}
      name={
        <>
          {employer ?? '—'}
          {/* Its day stands in the heading. */}
          <span className="sr-only"> {dayText(shift.workDate)}</span>
        </>
      }
      onDelete={laterDeletion(['remove', 'work-shift', [id]])}
      onPress={() => void openShiftForm(shift)}
      syncState={useRecordSyncState('work-shift', id)}
    />
  );
}
