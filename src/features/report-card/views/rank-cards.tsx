// Why the rank is what it is, what keeps it, and the way to the next one.
import { useAtomValue } from 'jotai';
import { formatJalaliDateShort } from '#core/model/jalali.ts';
import { type Rank, type RankPlan, type RankRisk, rankNames, rankProgress } from '#core/model/rank.ts';
import { useLanguage, useTexts } from '#core/state/language.ts';
import { todayProvider } from '#core/state/today.ts';
import { TitledCard } from '#core/ui/cards/titled-card.tsx';
import { ProgressTrack } from '#core/ui/charts/progress-track.tsx';
import { Icon } from '#core/ui/icons/icon.tsx';
import { sourceHint, sourceIcon, sourceLabel, sourceRoute } from '../logic/rank-sources.ts';
import { RankBar, RankNote, RouteRow, riskText, StepRow, topText } from './rank-parts.tsx';

/**
 * Lists what earned points, then sources not used yet as rows leading to their pages. A count of
 * zero leaves out the "times" part and shows points alone; a count of 1 reads "once" in English.
 * The share arrives in percent and the track takes a fraction, so 35 becomes 0.35. Sources serve
 * as keys, so each may appear only once within its list.
 */
export function WhyCard({ earned, unused }: Pick<Rank, 'earned' | 'unused'>) {
  const t = useTexts();
  // With nothing in either list the card would be a bare title, so it is left out. With only
  // unused sources it still appears, with an empty first list and the suggestions under it.
  if (earned.length + unused.length === 0) return null;
  return (
    <TitledCard icon="insights" title={t('چرا این درجه؟', 'Why this rank?', 'لماذا هذه الدرجة؟')}>
      <ul className="flex flex-col gap-14">
        {earned.map(({ source, points, count, sharePct, text }) => (
          <li className="flex flex-col gap-6" key={source}>
            <span className="flex flex-wrap items-center gap-x-8">
              <Icon className="text-primary" name={sourceIcon(source)} size={18} />
              <span className="min-w-0 grow text-body">{sourceLabel(t, source, text)}</span>
              <span className="text-caption text-text-secondary">
                {count > 0 && `${t(`${count} بار`, count === 1 ? 'once' : `${count} times`, `${count} مرات`)} — `}
                {t(`${points} امتیاز`, `${points} points`, `${points} نقطة`)}
              </span>
            </span>
            <ProgressTrack height={4} value={sharePct / 100} />
          </li>
        ))}
      </ul>
      {unused.length > 0 && (
        <>
          <p className="pt-16 text-caption text-text-muted">
            {t('می‌تونی از این‌ها هم شروع کنی', 'You can also start with these', 'يمكنك البدء من هذه أيضًا')}
          </p>
          {unused.map(({ source, text }) => (
            <RouteRow key={source} route={sourceRoute(source)}>
              <Icon className="text-icon-muted" name="add_circle_outline" size={18} />
              <span className="whole-words text-body text-text-secondary">{sourceHint(t, source, text)}</span>
            </RouteRow>
          ))}
        </>
      )}
    </TitledCard>
  );
}

/**
 * Shows what has to be earned to keep the rank, and under it the steps that give points. The
 * caller passes a risk that exists; there is no empty state here.
 */
export function RiskCard({ risk }: { risk: RankRisk }) {
  const t = useTexts();
  // Read from the provider, so the days left are counted anew when the day changes.
  const today = useAtomValue(todayProvider);
  return (
    <section className="rounded-16 border border-border bg-surface p-16">
      <RankNote icon="hourglass_top">{riskText(t, risk, today)}</RankNote>
      <div className="divide-y divide-divider pt-6">
        {risk.steps.map((step) => (
          <StepRow key={step.source} step={step} />
        ))}
      </div>
    </section>
  );
}

/**
 * Has three outcomes, tested in this order: a plain message for the holder of the crown, nothing
 * without a target, and otherwise the full path. The full path adds its notes one by one, each
 * only when its figure is there, and ends with the steps.
 */
export function PathCard({ rank, plan }: { rank: Rank; plan: RankPlan }) {
  const t = useTexts();
  const language = useLanguage();
  const today = useAtomValue(todayProvider);
  // expiring counts points that will lapse by horizonEnd; its note needs both a positive number
  // and a date, since the sentence names both.
  const { target, isCrown, pointsRemaining, expiring, horizonEnd, milestone, steps } = plan;
  // Has to come before the test for a target: a crown without a next rank would otherwise give no
  // card at all.
  if (isCrown) {
    return (
      <TitledCard icon="workspace_premium" title={t('نگه داشتنِ تاج', 'Keeping the crown', 'الحفاظ على التاج')}>
        <p className="text-body">
          {t(
            'درجه‌ات از همه بالاتره؛ همین روندِ خوب رو نگه دار تا تاج بمونه 👑',
            'Your rank is the highest there is — keep up the good habits to hold on to the crown 👑',
            'درجتك هي الأعلى؛ حافظ على عاداتك الجيدة لتبقى صاحب التاج 👑',
          )}
        </p>
      </TitledCard>
    );
  }
  // Besides hiding the card, this narrows target for the rest of the function, where it picks the
  // name and the end colour of the bar.
  if (!target) return null;
  const name = t(...rankNames[target]);
  // Formats relative to today and in the chosen language, so all dates in the card look alike.
  const dateOf = (date: Date) => formatJalaliDateShort(date, today, language);
  // A missing date passes through unformatted and hides its line further down. The order of the
  // three names must match the order of the three dates: end of the horizon, arrival at the
  // present pace, arrival with the plan.
  const [end, now, soon] = [horizonEnd, plan.etaNow, plan.etaPlan].map((date) => date && dateOf(date));
  // With no points remaining the heading turns into topText instead of "0 points to". The
  // milestone is compared with null and not tested for truth, so a milestone of 0 is still told;
  // its note appears only when the target is out of reach this month.
  return (
    <TitledCard icon="route" title={t(`مسیرِ رسیدن به ${name}`, `Path to ${name}`, `الطريق إلى ${name}`)}>
      <div className="flex flex-col gap-10 text-primary">
        <p className="text-body font-bold text-text">
          {pointsRemaining > 0
            ? t(
                `${pointsRemaining} امتیاز تا ${name}`,
                `${pointsRemaining} points to ${name}`,
                `${pointsRemaining} نقطة حتى ${name}`,
              )
            : topText(t)}
        </p>
        <RankBar from={rank.rank} to={target} value={rankProgress(rank)} />
        {expiring > 0 && end && (
          <RankNote icon="schedule">
            {t(
              `${expiring} امتیاز از این‌ها تا ${end} منقضی می‌شه، اگه دوباره جمعش نکنی`,
              `${expiring} of these points expire by ${end} unless you re-earn them`,
              `${expiring} نقطة من هذه ستنتهي صلاحيتها بحلول ${end} ما لم تكسبها مجددًا`,
            )}
          </RankNote>
        )}
        {now && (
          <p className="text-caption text-text-secondary">
            {t(`با روندِ فعلی: ${now}`, `At your current pace: ${now}`, `بوتيرتك الحالية: ${now}`)}
          </p>
        )}
        {soon && (
          <p className="text-caption font-bold text-text-secondary">
            {t(`با این برنامه: ${soon}`, `Following this plan: ${soon}`, `باتباع هذه الخطة: ${soon}`)}
          </p>
        )}
        {!plan.isReachableThisMonth && milestone !== null && (
          <RankNote icon="flag_circle">
            {t(
              `این ماه به ${name} نمی‌رسی؛ اما با همین برنامه تا پایانش ${milestone} امتیاز جمع می‌کنی`,
              `You won’t reach ${name} this month, but this plan gets you to ${milestone} points by month end`,
              `لن تصل إلى ${name} هذا الشهر، لكن هذه الخطة توصلك إلى ${milestone} نقطة بنهايته`,
            )}
          </RankNote>
        )}
      </div>
      {steps.length > 0 && (
        <>
          <p className="pt-16 text-caption text-text-muted">
            {t('کارهایی که امتیاز می‌سازن', 'Things that earn points', 'أشياء تكسبك نقاطًا')}
          </p>
          <div className="divide-y divide-divider">
            {steps.map((step) => (
              <StepRow key={step.source} step={step} />
            ))}
          </div>
        </>
      )}
    </TitledCard>
  );
}

/**
 * Active benefits get a green check mark, the others a lock and muted text, in the order received.
 * The text is also the key, so two benefits in one list must not read the same.
 */
export function BenefitsCard({ benefits }: Pick<Rank, 'benefits'>) {
  const t = useTexts();
  // Without benefits the title would stand alone, so nothing is drawn.
  if (benefits.length === 0) return null;
  return (
    <TitledCard icon="card_giftcard" title={t('مزایای درجه‌ات', 'Your rank benefits', 'مزايا درجتك')}>
      <ul className="flex flex-col gap-20">
        {benefits.map(({ text, isActive }) => (
          <li className={`flex items-center gap-10 text-body ${isActive ? '' : 'text-text-muted'}`} key={text}>
            <Icon
              className={isActive ? 'text-success' : 'text-icon-muted'}
              name={isActive ? 'check_circle' : 'lock_outline'}
              size={20}
            />
            {text}
          </li>
        ))}
      </ul>
    </TitledCard>
  );
}
