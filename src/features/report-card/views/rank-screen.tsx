// The person's rank in full: what it is, why, and the way on.
import { useAtom, useAtomValue } from 'jotai';
import { AnswerView } from '#core/live/answer-view.tsx';
import { currentRankProvider, rankProvider } from '#core/live/rank.ts';
import { type Rank, rankNames, rankProgress } from '#core/model/rank.ts';
import { useTexts } from '#core/state/language.ts';
import { PullToRefresh } from '#core/ui/lists/pull-to-refresh.tsx';
import { EmptyStateView } from '#core/ui/messages/state-panels.tsx';
import { HeroHeader } from '#core/ui/pages/hero-header.tsx';
import { RankBadge } from '#core/ui/rank/rank-badge.tsx';
import { useColors } from '#core/ui/theme/accent-tone.tsx';
import { groupColor } from '#features/stories/index.ts';
import { BenefitsCard, PathCard, RiskCard, WhyCard } from './rank-cards.tsx';
import { PrivacyNote, pointsText, RankBar } from './rank-parts.tsx';

/**
 * Reads the rank snapshot once and hands the same `rank` value to the header and to the cards
 * below it, so both parts of the page tell of one and the same state. `Hero` draws the badge, the
 * points and the way to the next rank; the cards tell what earned the rank, what puts it at risk
 * and what to do next. The cards are passed to `AnswerView` as a function, which falls back to an
 * empty state when there is no rank. Pulling down and trying again both renew that one snapshot.
 */
export function RankScreen() {
  const t = useTexts();
  const colors = useColors();
  const [snapshot, renew] = useAtom(rankProvider);
  const isShown = useAtomValue(currentRankProvider) !== null;
  // Two conditions must hold: the snapshot has a rank, and `currentRankProvider` is not null. A
  // rank that is still in the snapshot is therefore held back as soon as the other turns null. The
  // `|| null` makes one "nothing" out of `false` and `undefined`.
  const rank = (isShown && snapshot.value?.rank) || null;
  return (
    <>
      <HeroHeader
        accent={groupColor('karnameh', colors)}
        fallbackRoute="/app/eshterak/karnameh"
        title={t('درجه‌ی من', 'My rank', 'درجتي')}
      >
        {rank && <Hero rank={rank} />}
      </HeroHeader>
      <div className="flex flex-col gap-16 p-16 pb-safe-32">
        <PullToRefresh onRefresh={() => renew('now')}>
          <AnswerView notOfferedText="" onRetry={() => void renew('now')} snapshot={snapshot}>
            {() =>
              rank ? (
                <div className="flex flex-col gap-16">
                  <WhyCard earned={rank.earned} unused={rank.unused} />
                  {rank.risk && <RiskCard risk={rank.risk} />}
                  {rank.plan && <PathCard plan={rank.plan} rank={rank} />}
                  <BenefitsCard benefits={rank.benefits} />
                  <PrivacyNote />
                </div>
              ) : (
                <EmptyStateView
                  icon="military_tech"
                  message={t(
                    'برای حسابت هنوز درجه‌ای حساب نشده است.',
                    'No rank has been worked out for your account yet.',
                    'لم تُحسب درجة لحسابك بعد.',
                  )}
                  title={t('درجه‌ی وارنو', 'Varnu rank', 'درجة وارنو')}
                />
              )
            }
          </AnswerView>
        </PullToRefresh>
      </div>
    </>
  );
}

/**
 * Without a next rank the bar is left out here, unlike on the summary card, which then draws it
 * towards the rank already held.
 */
function Hero({ rank }: { rank: Rank }) {
  const t = useTexts();
  return (
    <div className="flex flex-col items-center gap-6 pt-20 text-center">
      <span className="rounded-full shadow-[0_0_20px_rgb(255_255_255/30%)]">
        <RankBadge rank={rank.rank} shines size={92} />
      </span>
      <p className="pt-6 text-display-small font-black">{t(...rankNames[rank.rank])}</p>
      <p className="text-body opacity-85">{pointsText(t, rank.points, rank.windowDays)}</p>
      {rank.next && (
        <div className="w-full max-w-320 pt-8">
          <RankBar from={rank.rank} to={rank.next} value={rankProgress(rank)} />
        </div>
      )}
    </div>
  );
}
