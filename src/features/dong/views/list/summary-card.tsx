// How the person stands in all groups together.
import { useAtomValue } from 'jotai';
import { standingOf } from '#core/model/dong/standing.ts';
import { Amount, SumCard } from '#core/money/index.ts';
import { useTexts } from '#core/state/language.ts';
import { summaryProvider } from '../../store/groups.ts';
import { useRials } from '../../store/money.ts';
import { owedToYouText, standingText, youOweText } from '../texts.ts';

/** Says nothing about who owes whom while nobody knows. */
const unknown = '–';

export function SummaryCard() {
  const t = useTexts();
  const rials = useRials();
  const { value: summary } = useAtomValue(summaryProvider);
  const groups = summary?.groups ?? [];
  const title = t('وضعیت دنگ', 'Dong status', 'حالة الدونغ');
  const standing = summary && standingOf(summary.net);
  const words = standing && { creditor: owedToYouText(t), debtor: youOweText(t), settled: standingText(t, 'settled') };
  return (
    <SumCard
      sum={summary ? rials(Math.abs(summary.net)) : unknown}
      title={words ? `${title}: ${words[standing]}` : title}
    >
      {summary && (
        <>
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
