// One campaign: what it is, what it would do, and whether it worked.
import { useAtom, useAtomValue } from 'jotai';
import { permissionSetProvider } from '#core/auth/index.ts';
import { AnswerView } from '#core/live/answer-view.tsx';
import { noteChange } from '#core/live/revisions.ts';
import { isEditable } from '#core/model/campaigns.ts';
import type { Campaign } from '#core/model/records/campaign.ts';
import { words } from '#core/model/words.ts';
import { goBack, usePage } from '#core/navigation/index.ts';
import { tr, useTexts } from '#core/state/language.ts';
import { PullToRefresh } from '#core/ui/lists/pull-to-refresh.tsx';
import { showConfirmSheet } from '#core/ui/messages/confirm-sheet.tsx';
import { showErrorToast, showToast } from '#core/ui/messages/toast.tsx';
import { colorOf } from '#core/ui/theme/palette.ts';
import { afterChange, apiOf, openRecordForm, StaffPage } from '../../../common/index.ts';
import { campaignOf, previewOf, resultsOf, table } from '../../store/campaigns.ts';
import { campaigns } from '../campaigns.tsx';
import { PreviewCard } from './preview-card.tsx';
import { ResultsCard } from './results-card.tsx';
import { StatusActions } from './status-actions.tsx';
import { SummaryCard } from './summary-card.tsx';

/**
 * The route's id selects one atom, and its snapshot feeds two consumers. The header actions and
 * the title read the value directly and so must cope with there being none yet, while the body
 * gets it through AnswerView and can rely on it. Preview and results are separate reports under
 * the same id, each loaded and shown by its own card.
 */
export function CampaignScreen() {
  const t = useTexts();
  const { id = '' } = usePage().params;
  // The setter doubles as the retry: AnswerView calls it with 'now'. Pull to refresh goes another
  // way and notes a change on the table instead of renewing this one atom.
  const [snapshot, renew] = useAtom(campaignOf(id));
  const { allows } = useAtomValue(permissionSetProvider);
  const { value: campaign } = snapshot;
  // Needs a loaded campaign, a state that isEditable accepts and the permission, in that order;
  // without a campaign the result is falsy and the button is left out.
  const mayEdit = campaign && isEditable(campaign) && allows('campaign_update');
  // Only a draft can be deleted from here. The optional chaining makes this false while no
  // campaign is there, which also lets deleteDraft take a definite campaign.
  const mayDelete = campaign?.status === 'draft' && allows('campaign_delete');
  return (
    <StaffPage
      actions={[
        ...(mayEdit
          ? [
              {
                icon: 'edit' as const,
                label: t(...words.edit),
                onPress: () => void openRecordForm(campaigns, campaign),
              },
            ]
          : []),
        ...(mayDelete
          ? [
              {
                icon: 'delete_outline' as const,
                color: colorOf('danger'),
                label: t('حذف پیش‌نویس', 'Delete draft', 'حذف المسودة'),
                onPress: () => void deleteDraft(campaign),
              },
            ]
          : []),
      ]}
      fallbackRoute="/app/admin/campaigns"
      {...(campaign && { title: campaign.title })}
    >
      <PullToRefresh onRefresh={async () => noteChange(table)}>
        <AnswerView
          notOfferedText={t('این کمپین نیست', 'No such campaign', 'لا توجد هذه الحملة')}
          onRetry={() => void renew('now')}
          snapshot={snapshot}
        >
          {(value) => (
            <div className="flex flex-col gap-14 pt-4">
              <SummaryCard campaign={value} />
              {allows('campaign_update') && <StatusActions campaign={value} />}
              {/* One that is over writes to nobody any more. */}
              {value.status !== 'done' && <PreviewCard report={previewOf(id)} />}
              <ResultsCard report={resultsOf(id)} />
            </div>
          )}
        </AnswerView>
      </PullToRefresh>
    </StaffPage>
  );
}

/**
 * Runs from a press handler and not during render, so it takes its texts from tr and not from the
 * useTexts hook.
 */
async function deleteDraft({ id }: Campaign) {
  const label = tr('حذف پیش‌نویس', 'Delete draft', 'حذف المسودة');
  const isSure = await showConfirmSheet({
    title: label,
    message: tr(
      'این پیش‌نویس برای همیشه حذف می‌شود.',
      'This draft will be deleted for good.',
      'ستُحذف هذه المسودة نهائيًا.',
    ),
    confirmLabel: label,
    destructive: true,
  });
  // Dismissing the sheet ends here, before any request is made.
  if (!isSure) return;
  try {
    // The await has to come first: leaving the screen and the success toast follow only when the
    // deletion went through. On failure control jumps to the catch, so the user stays on the draft
    // and sees the error.
    await afterChange(table, apiOf(campaigns).delete(id));
    goBack('/app/admin/campaigns');
    showToast({ kind: 'success', title: tr(...campaigns.deleting.done) });
  } catch (error) {
    showErrorToast(error);
  }
}
