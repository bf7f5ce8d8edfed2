// The jobs of the household, with their terms.
import { useAtomValue } from 'jotai';
import { permissionSetProvider } from '#core/auth/index.ts';
import { FirstFetch } from '#core/live/first-fetch-view.tsx';
import { useRecordSyncState } from '#core/live/sync-marks.tsx';
import type { Employment } from '#core/model/records/employment.ts';
import { KeyFigure, RecordRow, useMoney } from '#core/money/index.ts';
import { useTexts } from '#core/state/language.ts';
import { laterDeletion } from '#core/storage/index.ts';
import { usePageAction } from '#core/ui/buttons/page-action-button.tsx';
import { IconTile } from '#core/ui/cards/icon-tile.tsx';
import { StatusChip } from '#core/ui/cards/status-chip.tsx';
import { EmptyStateView } from '#core/ui/messages/state-panels.tsx';
import { AppPinnedHeaderPage } from '#core/ui/pages/pinned-header-page.tsx';
import { SyncBanner } from '#features/sync-centre/index.ts';
import { rateOf } from '../logic/job-form.ts';
import { jobsProvider } from '../store/payroll.ts';
import { openJobForm } from './open-forms.tsx';
import { contractTypeName, firstJobText, jobsTitle, newJobText, noJobText, payBasisName } from './texts.ts';

/**
 * Draws one row for each job in the store, from which it can be opened for editing or deleted, and
 * offers the form for a new one. The list comes from jobsProvider and is not copied into local
 * state, so whatever that provider holds is what stands here. An undefined list has not arrived
 * yet and keeps FirstFetch loading; an empty one leads to the panel that invites to add a first
 * job.
 */
const addJob = () => void openJobForm();

export function JobsScreen() {
  const t = useTexts();
  const jobs = useAtomValue(jobsProvider);
  // Decides both ways to a new job: the page button and the label of the button in the empty
  // panel. Without the permission neither is given.
  const mayCreate = useAtomValue(permissionSetProvider).allows('employment_create');
  usePageAction(mayCreate ? { primary: { icon: 'add', label: newJobText(t), onPress: addJob } } : undefined);
  return (
    <AppPinnedHeaderPage title={jobsTitle(t)}>
      <SyncBanner />
      {jobs?.length ? (
        jobs.map((job) => <JobRow job={job} key={job.id} />)
      ) : (
        <FirstFetch loading={!jobs}>
          <EmptyStateView
            actionLabel={mayCreate ? newJobText(t) : undefined}
            icon="work"
            message={firstJobText(t)}
            onAction={addJob}
            title={noJobText(t)}
          />
        </FirstFetch>
      )}
    </AppPinnedHeaderPage>
  );
}

/**
 * A component of its own because it calls hooks, one of them for the sync state of a single
 * record; React does not allow that inside a map over a list that changes length. The detail line
 * drops a repeat by comparing translated names, not codes: 'saati' and 'hourly' differ as codes,
 * yet both read 'Hourly' in English.
 */
function JobRow({ job }: { job: Employment }) {
  const { id, employerName, contractType, payBasis, currencyId, isActive } = job;
  const t = useTexts();
  const money = useMoney();
  const permissions = useAtomValue(permissionSetProvider);
  // A rate of 0 hands the row false as its amount, so no zero figure is drawn.
  const rate = rateOf(job);
  return (
    <RecordRow
      amount={rate > 0 && <KeyFigure of="record" text={money.own(rate, currencyId)} />}
      canDelete={permissions.allows('employment_delete')}
      chip={!isActive && <StatusChip label={t('غیرفعال', 'Inactive', 'غير نشط')} />}
      deletedMessage={t('شغل حذف شد', 'Job deleted', 'تم حذف الوظيفة')}
      // Hourly work that is paid by the hour says so once.
      detail={[...new Set([contractTypeName(t, contractType), payBasisName(t, payBasis)])].join(' • ')}
      icon={<IconTile icon="work" />}
      id={id}
      name={employerName}
      onDelete={laterDeletion(['remove', 'employment', [id]])}
      onPress={() => void openJobForm(job)}
      standing={isActive ? 'open' : 'over'}
      syncState={useRecordSyncState('employment', id)}
    />
  );
}
