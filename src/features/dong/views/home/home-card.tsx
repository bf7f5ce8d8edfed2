// How the person stands in the groups, on home.
import { useAtomValue } from 'jotai';
import { type ReactNode, useId } from 'react';
import { Button } from 'react-aria-components/Button';
import type { DongSummary } from '#core/model/records/dong.ts';
import { Amount } from '#core/money/index.ts';
import { useOwnWorth, useRials } from '#core/money/rials.ts';
import { type HomeCardProps, pushRoute } from '#core/navigation/index.ts';
import { useTexts } from '#core/state/language.ts';
import { AppCard } from '#core/ui/cards/app-card.tsx';
import { CountBadge } from '#core/ui/cards/count-badge.tsx';
import { EmptyCardRow } from '#core/ui/cards/empty-card-row.tsx';
import { SkeletonBar } from '#core/ui/messages/loading-skeleton.tsx';
import { groupById, openShareCountProvider, summaryProvider } from '../../store/groups.ts';
import { owedToYouText, standingText, unpaidSharesText, youOweText } from '../texts.ts';

/**
 * The void operator drops the result of pushRoute, so a press handler gets nothing back to wait
 * for.
 */
const openPage = () => void pushRoute('/app/dong');
/**
 * Caps the lines on the larger card, not the sums above them. With six groups, four lines are
 * drawn while the totals still come from the whole summary.
 */
const mostGroups = 4;

/**
 * Picks one of four outcomes in a fixed order: no summary yet, no groups, the small card, the full
 * card. The later branches read summary.groups and the totals without a guard, so the check for a
 * missing summary has to stay first.
 */
export function GroupsHomeCard({ card }: HomeCardProps) {
  const t = useTexts();
  // The value is tested before the error, so a summary that is present stays on the card even if
  // an error is set beside it.
  const { value: summary, error } = useAtomValue(summaryProvider);
  if (!summary) {
    // Without a summary, the error alone tells waiting from failing: no error gives the skeleton,
    // an error gives the row that asks for a connection.
    if (!error) return <SkeletonBar height={82} radius={16} />;
    const text = t(
      'برای دیدن دنگ به اینترنت وصل شو',
      'Connect to the internet to see your groups',
      'اتصل بالإنترنت لرؤية مجموعاتك',
    );
    return <EmptyCardRow icon="cloud_off" onPress={openPage} text={text} />;
  }
  // Stands before the size check, so a person without groups gets this row on either size of card.
  if (summary.groups.length === 0) {
    return (
      <EmptyCardRow
        action={t('ساخت گروه', 'Create a group', 'إنشاء مجموعة')}
        icon="groups"
        onPress={openPage}
        text={t('گروه دنگی نیست', 'No Dong groups', 'لا توجد مجموعات دونغ')}
      />
    );
  }
  // The small card is one press target for the whole page. The full card below has no onPress of
  // its own, because each group line there carries a button to its own group.
  if (card.size === 'small') {
    return (
      <AppCard onPress={openPage}>
        <Totals summary={summary} />
      </AppCard>
    );
  }
  return (
    <AppCard>
      <div className="flex flex-col gap-10">
        <Totals summary={summary} />
        {summary.groups.slice(0, mostGroups).map(({ dongId, net }) => (
          <GroupLine groupId={dongId} key={dongId} net={net} />
        ))}
      </div>
    </AppCard>
  );
}

function Totals({ summary }: { summary: DongSummary }) {
  const t = useTexts();
  // Drives the badge on what the person owes. At 0 the comparison yields false, so neither the
  // badge nor its spoken label is rendered.
  const openShares = useAtomValue(openShareCountProvider);
  return (
    <div className="capped-growth flex flex-wrap gap-10">
      <Total color="text-success" label={owedToYouText(t)} rials={summary.totalBestankarMablagh} />
      <Total
        badge={
          openShares > 0 && (
            <span aria-label={unpaidSharesText(t, openShares)} className="absolute -end-4 -top-4" role="img">
              <CountBadge count={openShares} />
            </span>
          )
        }
        color="text-danger"
        label={youOweText(t)}
        rials={summary.totalBedehkarMablagh}
      />
    </div>
  );
}

interface TotalProps {
  label: string;
  rials: number;
  /**
   * Applies only while rials is above zero; a total of 0 is written in the muted colour instead.
   */
  color: string;
  /**
   * Rendered inside the relative box of Total, so an absolutely positioned badge is placed against
   * that box's corner.
   */
  badge?: ReactNode;
}

function Total({ label, rials, color, badge }: TotalProps) {
  const write = useRials();
  // A second way to write the same sum. The line for it is left out when the hook returns nothing
  // to show.
  const ownWorth = useOwnWorth(rials);
  return (
    <div className="relative min-w-fit flex-1 rounded-12 bg-surface-muted px-12 py-10">
      <span className="block text-caption text-text-muted">{label}</span>
      <Amount className={`text-body font-bold ${rials > 0 ? color : 'text-text-muted'}`} text={write(rials)} />
      {ownWorth && (
        <span className="block text-caption text-text-muted">
          <Amount text={ownWorth} />
        </span>
      )}
      {badge}
    </div>
  );
}

/**
 * The sign of net is shown by colour alone, since the amount is written without it: -250000
 * becomes 250000 in the danger colour, 250000 the same figure in the success colour. Exactly 0 is
 * replaced by the settled text.
 */
function GroupLine({ groupId, net }: { groupId: string; net: number }) {
  const t = useTexts();
  const write = useRials();
  // Ties the button to the title. The button has no content of its own, so without this id it
  // would have no name for a screen reader.
  const nameId = useId();
  // May have no value for this id. The dash then stands in for the title, as it does for an empty
  // one, while net still comes from the summary.
  const group = useAtomValue(groupById(groupId));
  return (
    <div className="relative">
      <Button
        aria-labelledby={nameId}
        className="absolute inset-0 rounded-8"
        onPress={() => void pushRoute(`/app/dong/${encodeURIComponent(groupId)}`)}
      />
      <p className="stretched-button-content relative flex min-h-28 flex-wrap items-center gap-x-8 text-body font-bold">
        <span className="line-clamp-2 whole-words basis-[5rem]" id={nameId}>
          {group?.title || '—'}
        </span>
        {net === 0 ? (
          <span className="text-text-muted">{standingText(t, 'settled')}</span>
        ) : (
          <Amount className={net < 0 ? 'text-danger' : 'text-success'} text={write(Math.abs(net))} />
        )}
      </p>
    </div>
  );
}
