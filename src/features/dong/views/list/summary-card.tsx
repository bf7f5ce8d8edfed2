// How the person stands in all groups together.
import { useAtomValue } from 'jotai';
import { standingOf } from '#core/model/dong/standing.ts';
import { Amount, SumCard } from '#core/money/index.ts';
import { useOwnWorth, useRials } from '#core/money/rials.ts';
import { useTexts } from '#core/state/language.ts';
import { pendingDeletionIdsProvider } from '#core/ui/messages/undo.tsx';
import { summaryProvider } from '../../store/groups.ts';
import { balanceText, owedToYouText, youOweText } from '../texts.ts';

/** Says nothing about who owes whom while nobody knows. */
const unknown = '–';

/**
 * The sum and the title split one signed figure between them: a net of -300000 is written as
 * 300000, and the title's text, chosen from the signed net, says which way it goes. Without a
 * summary the dash takes the sum's place and the title stands alone.
 */
export function SummaryCard() {
  const t = useTexts();
  const rials = useRials();
  const { value: summary } = useAtomValue(summaryProvider);
  const title = t('وضعیت دنگ', 'Dong status', 'حالة الدونغ');
  const deleted = useAtomValue(pendingDeletionIdsProvider);
  // Leaves out groups whose deletion is still pending, so the count drops at once: three groups
  // with one of them pending give 2.
  const groups = summary?.groups.filter(({ dongId }) => !deleted.has(dongId)) ?? [];
  // Hooks can't wait for the summary, so 0 is passed until it is there. The result is only shown
  // inside the block that requires a summary.
  const ownWorth = useOwnWorth(Math.abs(summary?.net ?? 0));
  return (
    <SumCard
      sum={summary ? rials(Math.abs(summary.net)) : unknown}
      title={summary ? `${title}: ${balanceText(t, standingOf(summary.net))}` : title}
    >
      {summary && (
        <>
          {ownWorth && (
            <span className="w-full pb-8">
              <Amount text={ownWorth} />
            </span>
          )}
          <span>
            {owedToYouText(t)} <Amount className="font-bold" text={rials(summary.totalBestankarMablagh)} />
          </span>
          <span>
            {youOweText(t)} <Amount className="font-bold" text={rials(summary.totalBedehkarMablagh)} />
          </span>
          <span className="w-full">
            {t(`${groups.length} گروه فعال`, `Active groups: ${groups.length}`, `المجموعات النشطة: ${groups.length}`)}
          </span>
        </>
      )}
    </SumCard>
  );
}
