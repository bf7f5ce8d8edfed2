// The rank as the report card tells it: where the person stands, how far the next one is, and the first steps.
import { useAtomValue } from 'jotai';
import { Button } from 'react-aria-components/Button';
import { currentRankProvider, rankProvider } from '#core/live/rank.ts';
import { isHigherRank, type Rank, rankNames, rankProgress } from '#core/model/rank.ts';
import { words } from '#core/model/words.ts';
import { pushRoute } from '#core/navigation/index.ts';
import { useTexts } from '#core/state/language.ts';
import { todayProvider } from '#core/state/today.ts';
import { AppButton } from '#core/ui/buttons/app-button.tsx';
import { TitledCard } from '#core/ui/cards/titled-card.tsx';
import { Icon } from '#core/ui/icons/icon.tsx';
import { RankBadge } from '#core/ui/rank/rank-badge.tsx';
import { sourceIcon, sourceLabel, stepText } from '../logic/rank-sources.ts';
import { BenefitsCard } from './rank-cards.tsx';
import { PointsChip, PrivacyNote, pointsText, RankBar, RankNote, riskText, topText } from './rank-parts.tsx';
import { shareRank } from './share-rank.ts';

/**
 * Tells the rank in short on a page that has other things to show as well. `RankSummary` reads the
 * shared rank snapshot and is the gate: without a rank to show, none of the parts below it is
 * drawn, so `StandingCard` and `HowToCard` can count on a full `Rank`. Both of them lead to the
 * full rank page through `openRank`, and the share button goes to `shareRank` instead.
 */
const myRank = ['درجه‌ی من', 'My rank', 'درجتي'] as const;
/**
 * Needs no hook, so it can stand outside the components and serve both buttons; `void` drops the
 * result, because a press handler has no use for it.
 */
const openRank = () => void pushRoute('/app/eshterak/karnameh/rank');

/** Nothing for people whom the server shows no rank. */
export function RankSummary() {
  // Only the value is read, not the state of loading or the error: until a first answer is there,
  // the summary takes no room and shows no message of its own.
  const rank = useAtomValue(rankProvider).value?.rank;
  // Read before the early return, because React needs the same hooks in the same order on each
  // render.
  const isShown = useAtomValue(currentRankProvider) !== null;
  if (!rank || !isShown) return null;
  return (
    <>
      <StandingCard rank={rank} />
      <HowToCard rank={rank} />
      <BenefitsCard benefits={rank.benefits} />
      <PrivacyNote />
    </>
  );
}

/**
 * The button that opens the rank page covers the whole card, yet lies beside the content and not
 * around it, since HTML allows no button inside a button and the content has a share button of its
 * own.
 */
function StandingCard({ rank: held }: { rank: Rank }) {
  const t = useTexts();
  const today = useAtomValue(todayProvider);
  // Without a `next`, three places change together: the bar runs from the rank to itself, the gold
  // icon takes the place of the next badge, and the line below becomes `topText`. Keep them in
  // step when one is changed.
  const { rank, next, points, pointsToNext, windowDays, best, risk } = held;
  // Stays empty when there is no next rank. The line on missing points tests it along with
  // `pointsToNext !== null`; the test against null matters, since 0 points is a number to be told
  // and would be lost in a plain truth test.
  const nextName = next && t(...rankNames[next]);
  // Worked out each time, but shown only while `isHigherRank` puts the best rank above the present
  // one, so someone who stands at their best reads no such line.
  const bestName = t(...rankNames[best]);
  return (
    <section className="relative rounded-16 border border-border bg-surface">
      <Button
        aria-label={t(...myRank)}
        className="absolute inset-0 rounded-16 data-pressed:bg-primary-soft"
        onPress={openRank}
      />
      <div className="stretched-button-content relative flex flex-col gap-14 p-16">
        <div className="capped-growth flex flex-wrap items-center gap-12">
          <RankBadge rank={rank} shines size={64} />
          <div className="min-w-0 grow basis-[7rem]">
            <h2 className="text-caption text-text-muted">{t('درجه‌ی وارنو', 'Varnu rank', 'درجة وارنو')}</h2>
            <p className="text-title font-black">{t(...rankNames[rank])}</p>
            <p className="text-caption text-text-secondary">{pointsText(t, points, windowDays)}</p>
          </div>
          <AppButton
            icon="ios_share"
            label={t(...words.share)}
            onPress={() => void shareRank(rank)}
            size="sm"
            variant="ghost"
          />
        </div>
        <div className="flex items-center gap-8 text-primary">
          <RankBadge rank={rank} size={22} />
          <RankBar from={rank} to={next ?? rank} value={rankProgress(held)} />
          {next ? (
            <span className="opacity-55">
              <RankBadge rank={next} size={22} />
            </span>
          ) : (
            <Icon className="text-gold" name="workspace_premium" size={22} />
          )}
        </div>
        <p className="text-caption font-semibold text-text-secondary">
          {nextName && pointsToNext !== null
            ? t(
                `${pointsToNext} امتیاز تا ${nextName}`,
                `${pointsToNext} points to ${nextName}`,
                `${pointsToNext} نقطة حتى ${nextName}`,
              )
            : topText(t)}
        </p>
        {isHigherRank(best, rank) && (
          <p className="flex items-center gap-8 text-caption text-text-secondary">
            <RankBadge rank={best} size={18} />
            {t(
              `بهترین درجه‌ات تا امروز: ${bestName} — دوباره هم بهش می‌رسی`,
              `Your best rank so far: ${bestName} — you can get there again`,
              `أفضل درجة وصلت إليها: ${bestName} — يمكنك الوصول إليها مجددًا`,
            )}
          </p>
        )}
        {risk && <RankNote icon="hourglass_top">{riskText(t, risk, today)}</RankNote>}
      </div>
    </section>
  );
}

/**
 * Holds for each of the two lists by itself, so the card has four rows at most.
 */
const shownEach = 2;

function HowToCard({ rank: { earned, plan } }: { rank: Rank }) {
  const t = useTexts();
  // Done steps go before the cut, not after it: of the steps done, open, open, both open ones are
  // shown, while cutting first would leave just one. Without a plan the list is empty and only the
  // earned rows remain. The " next" in the row keys keeps a source that stands in both lists from
  // giving the same key twice.
  const open = plan?.steps.filter(({ done }) => !done).slice(0, shownEach) ?? [];
  return (
    <TitledCard icon="trending_up" title={t('چطور بالا برم؟', 'How do I rank up?', 'كيف أرتقي؟')}>
      <ul className="flex flex-col gap-12 pb-14">
        {earned.slice(0, shownEach).map(({ source, points, text }) => (
          <li className="capped-growth flex flex-wrap items-center justify-end gap-x-8 text-body" key={source}>
            <Icon className="text-primary" name={sourceIcon(source)} size={18} />
            <span className="whole-words">{sourceLabel(t, source, text)}</span>
            <PointsChip points={points} />
          </li>
        ))}
        {open.map((step) => (
          <li
            className="capped-growth flex flex-wrap items-center justify-end gap-x-8 text-body"
            key={`${step.source} next`}
          >
            <Icon className="text-text-secondary" name={sourceIcon(step.source)} size={18} />
            <span className="whole-words">{stepText(t, step)}</span>
            {step.points > 0 && <PointsChip points={step.points} variant="info" />}
          </li>
        ))}
      </ul>
      <AppButton label={t(...myRank)} onPress={openRank} size="sm" variant="outline" />
    </TitledCard>
  );
}
