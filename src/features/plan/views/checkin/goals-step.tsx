// How each goal kept to its share of the week.
import type { CheckinGoalStatus } from '#core/model/enums.ts';
import { formatPercent, localizedDigits } from '#core/model/format.ts';
import type { TextTriple } from '#core/model/language.ts';
import type { WeekGoal } from '#core/model/plan/checkin.ts';
import { useMoney, useServerText } from '#core/money/index.ts';
import { useLanguage, useTexts } from '#core/state/language.ts';
import { ShadowPanel } from '#core/ui/cards/accent-surfaces.tsx';
import { HeroIconBadge } from '#core/ui/cards/hero-icon-badge.tsx';
import { ProgressRing } from '#core/ui/charts/progress-ring.tsx';
import { ProgressTrack } from '#core/ui/charts/progress-track.tsx';
import { withAlpha } from '#core/ui/theme/color.ts';
import { darkColors } from '#core/ui/theme/palette.ts';
import { keptOf } from '../../logic/checkin.ts';
import { CheckinPage, NextButton, type StepProps } from './checkin-page.tsx';

/**
 * Limits the rows only. The ring counts the whole list, so with 6 goals it speaks for all 6 while
 * 4 rows and "and 2 more" stand below it.
 */
const shownGoals = 4;
/**
 * The unfilled part of the rings, the large one in the hero and the small one in each row.
 */
const track = withAlpha(darkColors.onHero, 0.18);
/**
 * Stands apart from the looks because the hero ring uses it too: the words under its fraction and
 * the label of an on_track row stay the same.
 */
const onTrackLabel: TextTriple = ['در مسیر', 'On track', 'على المسار'];
/** The step is always dark. */
const looks: Readonly<Record<CheckinGoalStatus, { readonly label: TextTriple; readonly color: string }>> = {
  on_track: { label: onTrackLabel, color: darkColors.success },
  behind: { label: ['عقب', 'Behind', 'متأخر'], color: darkColors.warning },
  reached: { label: ['رسیدی', 'Reached', 'تحقق'], color: darkColors.gold },
  no_plan: { label: ['بی‌برنامه', 'No plan', 'بلا خطة'], color: '#cfcfcf' },
};

/**
 * The hero sums up the goals through keptOf, while each row judges its own goal by the status that
 * came with it. The two are worked out separately.
 */
export function GoalsStep({ checkin, onNext }: StepProps) {
  const { goals, adherence } = checkin;
  const t = useTexts();
  const language = useLanguage();
  const textOf = useServerText();
  // Both numbers come from the full list, before it is cut to the shown rows. A planned count of 0
  // has to be caught before the ring is drawn, since kept / planned would divide by zero; the flag
  // badge takes its place.
  const { kept, planned } = keptOf(goals);
  // Negative when there are fewer goals than rows, such as -1 for 3 goals, hence the test for more
  // than 0 before it is told.
  const others = goals.length - shownGoals;
  // With 3 kept of 4 planned the ring fills to 0.75 in the info colour and reads 3/4; only when
  // the two are equal does it turn to the success colour. The fraction is set left to right, so
  // that the kept count stays in front in Persian and Arabic as well.
  return (
    <CheckinPage
      checkin={checkin}
      footer={<NextButton onPress={onNext} />}
      hero={
        planned === 0 ? (
          <HeroIconBadge icon="outlined_flag" />
        ) : (
          <ProgressRing
            color={kept === planned ? darkColors.success : darkColors.info}
            progress={kept / planned}
            size={132}
            strokeWidth={12}
            trackColor={track}
          >
            <span className="flex flex-col items-center">
              <bdi className="text-headline font-black" dir="ltr">
                {localizedDigits(`${kept}/${planned}`, language)}
              </bdi>
              <span className="text-label-small opacity-80">{t(...onTrackLabel)}</span>
            </span>
          </ProgressRing>
        )
      }
      title={t('هدف‌ها در برابر برنامه', 'Goals vs plan', 'الأهداف مقابل الخطة')}
      {...(adherence?.text && { body: textOf(adherence.text) })}
    >
      {goals.length === 0 && (
        <ShadowPanel>
          {t(
            'هنوز هدف فعالی نداری؛ از «هدف‌ها» یکی بساز.',
            'No active goal yet; create one in Goals.',
            'لا يوجد هدف نشط بعد؛ أنشئ واحدًا من الأهداف.',
          )}
        </ShadowPanel>
      )}
      {goals.slice(0, shownGoals).map((goal) => (
        <GoalRow goal={goal} key={goal.hadafId} />
      ))}
      {others > 0 && (
        <p className="text-caption opacity-80">
          {t(`و ${others} هدف دیگه`, `and ${others} more`, `و${others} أهداف أخرى`)}
        </p>
      )}
    </CheckinPage>
  );
}

/**
 * Shows two measures side by side: the ring has the goal's pct, which runs to 100 and is divided
 * down to a fraction, and the bar has this week's deposit against this week's plan. They can
 * differ widely.
 */
function GoalRow({ goal }: { goal: WeekGoal }) {
  const { title, pct, weekDepositRial: deposited, planWeekRial: planned, status } = goal;
  const t = useTexts();
  const language = useLanguage();
  const money = useMoney();
  const textOf = useServerText();
  // The status alone picks the colour, and ring, label and bar share it; the amounts have no say
  // in it.
  const { label, color } = looks[status];
  const [put, plan] = [money.ofRials(deposited), money.ofRials(planned)];
  // A plan under 1 rial counts as none, which also keeps the bar from dividing by zero: it is then
  // full for any deposit of at least 1 rial and empty otherwise, and the text names the deposit
  // alone. With a plan of 2,000,000 and a deposit of 500,000 the bar stands at 0.25.
  return (
    <ShadowPanel>
      <div className="capped-growth flex flex-wrap items-center gap-12 text-start">
        <ProgressRing color={color} progress={pct / 100} size={54} strokeWidth={6} trackColor={track}>
          <span className="text-label-small font-extrabold">{formatPercent(pct, language)}</span>
        </ProgressRing>
        <div className="flex min-w-0 grow basis-[8rem] flex-col gap-6">
          <span className="flex flex-wrap items-start gap-x-8">
            <span className="line-clamp-2 min-w-0 grow basis-[5rem] text-body font-extrabold">{textOf(title)}</span>
            <span className="shrink-0 text-label-small font-extrabold" style={{ color }}>
              {t(...label)}
            </span>
          </span>
          <ProgressTrack color={color} height={6} value={planned < 1 ? Number(deposited >= 1) : deposited / planned} />
          <span className="text-caption opacity-80">
            {planned < 1
              ? t(`واریز هفته: ${put}`, `Deposited for the week: ${put}`, `إيداع الأسبوع: ${put}`)
              : t(`${put} از ${plan} برنامه‌ی هفته`, `${put} of the week’s ${plan}`, `${put} من ${plan} للأسبوع`)}
          </span>
        </div>
      </div>
    </ShadowPanel>
  );
}
