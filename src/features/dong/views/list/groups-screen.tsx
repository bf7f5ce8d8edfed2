// The groups in which the person splits bills, and how they stand in all of them together.
import { useAtomValue } from 'jotai';
import { permissionSetProvider } from '#core/auth/index.ts';
import { words } from '#core/model/words.ts';
import { pushRoute } from '#core/navigation/index.ts';
import { useTexts } from '#core/state/language.ts';
import { usePageAction } from '#core/ui/buttons/page-action-button.tsx';
import { PullToRefresh } from '#core/ui/lists/pull-to-refresh.tsx';
import { LoadingSkeleton } from '#core/ui/messages/loading-skeleton.tsx';
import { EmptyStateView, NoAnswer } from '#core/ui/messages/state-panels.tsx';
import { guideToolbarAction, type ToolbarAction } from '#core/ui/pages/header-actions.tsx';
import { AppPinnedHeaderPage } from '#core/ui/pages/pinned-header-page.tsx';
import { TourTarget } from '#core/ui/pages/tour-target.tsx';
import { groupsProvider, renewGroups } from '../../store/groups.ts';
import { openGroupForm, openJoinSheet } from '../open.tsx';
import { dongText, newGroupText } from '../texts.ts';
import { exportGroups } from './export-groups.ts';
import { GroupRow } from './group-row.tsx';
import { SummaryCard } from './summary-card.tsx';

/**
 * The wrapper calls openGroupForm without arguments. Used directly as a press handler, that
 * function could receive the press event as its optional group and open as an edit.
 */
const addGroup = () => void openGroupForm();

/**
 * Sets up the page around the list: the main action, the toolbar and pulling to refresh. Groups
 * below reads the same provider for the content, so a refresh through renewGroups reaches both.
 */
export function GroupsScreen() {
  const t = useTexts();
  // Holds the length, not a boolean: undefined while loading and 0 for an empty list both hide the
  // export, so it is offered from one group on.
  const hasGroups = useAtomValue(groupsProvider).value?.length;
  // Governs both ways to found a group, the page action and the button of the empty state.
  const mayCreate = useAtomValue(permissionSetProvider).allows('dong_create');
  // The hook has to run on each render, so a missing permission is passed as undefined instead of
  // skipping the call.
  usePageAction(
    mayCreate
      ? { primary: { icon: 'add', label: newGroupText(t), tourKey: 'dong.fab', onPress: addGroup } }
      : undefined,
  );
  // An action that doesn't apply is held as false to keep the order readable in one literal. The
  // filter below removes it before the page gets the list.
  const actions: readonly (ToolbarAction | false)[] = [
    {
      icon: 'group_add',
      label: t('پیوستن با کد', 'Join with code', 'الانضمام برمز'),
      onPress: () => void openJoinSheet(),
    },
    hasGroups ? { icon: 'download', label: t(...words.export), onPress: () => void exportGroups() } : false,
    guideToolbarAction(t, 'dong'),
  ];
  return (
    <AppPinnedHeaderPage
      actions={actions.filter((action) => action !== false)}
      maxVisibleActions={2}
      title={dongText(t)}
    >
      <PullToRefresh onRefresh={() => renewGroups()}>
        <Groups onAdd={mayCreate ? addGroup : undefined} />
      </PullToRefresh>
    </AppPinnedHeaderPage>
  );
}

/**
 * An undefined onAdd removes the label of the empty state's button along with its handler.
 */
function Groups({ onAdd }: { onAdd: (() => void) | undefined }) {
  const t = useTexts();
  // Checks run from value to error, so a list already held stays on screen when a later refresh
  // sets an error. Only without a list does the error replace the page's content, with a retry.
  const { value: groups, error } = useAtomValue(groupsProvider);
  if (!groups) {
    if (!error) return <LoadingSkeleton padding="none" />;
    return <NoAnswer error={error} onRetry={() => void renewGroups()} />;
  }
  // An empty list is an answer, unlike undefined above. It returns before the summary card, which
  // therefore appears only with at least one group.
  if (groups.length === 0) {
    return (
      <EmptyStateView
        actionLabel={onAdd && newGroupText(t)}
        guideLabel={t(...words.howItWorks)}
        icon="groups"
        message={t(
          'یک گروه برای هزینه‌ی مشترک بسازید.',
          'Create a group to share an expense.',
          'أنشئ مجموعة لمصروف مشترك.',
        )}
        onAction={onAdd}
        onGuide={() => void pushRoute('/app/guide/dong')}
        title={t('گروه دنگی نیست', 'No Dong groups', 'لا توجد مجموعات دونغ')}
      />
    );
  }
  return (
    <div className="flex flex-col gap-14">
      <TourTarget stepKey="dong.hero">
        <SummaryCard />
      </TourTarget>
      <div>
        {groups.map((group) => (
          <GroupRow group={group} key={group.id} />
        ))}
      </div>
    </div>
  );
}
